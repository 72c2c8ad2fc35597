"""What lives in the mere and what takes it out, and the pictures of the fishing window."""
import math

from items import dots, framed, plate
from pixel import Picture, noise


def eye(pic, x, y):
    pic.put(x, y, "bone", 7)
    pic.put(x, y + 1, "bone", 0)


def eel(pic):
    for step in range(60, -1, -1):
        along = step / 60
        radius = 2.9 - 1.9 * along ** 2
        pic.ellipse(4.5 + 17 * along, 12 - 6 * math.sin(along * 7.4 + 0.5), radius, radius, "pine", 1, 0, 0.15)
    eye(pic, 3, 8)


def carp(pic):
    plate(pic, [(16, 13), (23, 6), (21, 13), (23, 20)], "rust", 3)
    plate(pic, [(7, 7), (11, 2), (16, 5), (16, 10)], "rust", 3)
    plate(pic, [(8, 18), (13, 18), (12, 22)], "rust", 3)
    pic.ellipse(10, 13, 8.8, 6.6, "gold", 1, 0, 0.05)
    for x in range(8, 17, 3):
        for y in range(9 + x % 2, 17, 3):
            pic.add(x, y, -1)
    eye(pic, 4, 11)


def pike(pic):
    plate(pic, [(18, 12), (23, 7), (22, 12), (23, 17)], "rust", 3)
    plate(pic, [(13, 9), (17, 5), (18, 11)], "rust", 3)
    pic.ellipse(11, 12.5, 9, 4, "leaf", 1, 0, 0.1)
    plate(pic, [(0, 11), (6, 9), (6, 13)], "leaf", 4)
    plate(pic, [(0, 15), (6, 13), (6, 16)], "leaf", 5)
    for x in range(9, 18, 2):
        pic.put(x, 11 + x % 3, "leaf", 7)
    eye(pic, 6, 10)


def fillet(pic):
    plate(pic, [(1, 15), (7, 8), (16, 6), (23, 9), (18, 15), (8, 19)], "red", 5)
    for x in range(6, 19, 3):
        pic.line(x, 10 - x // 8, x + 2, 16 - x // 6, "red", 6)
    pic.line(2, 16, 8, 19, "iron", 5)
    pic.line(8, 19, 18, 15, "iron", 4)


def lure(pic):
    pic.line(3, 2, 7, 6, "bone", 6)
    pic.ellipse(11, 10, 5.2, 5.2, "gold", 1, 0, 0.15)
    pic.ellipse(14, 13.5, 2.2, 2.2, "red", 1, 0, 0.1)
    dots(pic, {"i": ("iron", 5)}, "i.....", ".i....", "..i..i", "..i..i", "...ii.", x=15, y=15)


def bite():
    """Stands over the player's head while he can strike."""
    pic = Picture(12, 22)
    plate(pic, [(2, 1), (10, 1), (8, 14), (4, 14)], "gold", 5)
    plate(pic, [(4, 16), (8, 16), (8, 20), (4, 20)], "gold", 5)
    pic.outline(soft=False)
    return pic


def fish_shadow():
    pic = Picture(18, 6)
    for y in range(6):
        for x in range(18):
            if math.hypot((x - 8.5) / 9, (y - 2.5) / 3) < 1:
                pic.put_rgba(x, y, (23, 19, 42, 90))
    return pic


def water(width, height, ramp):
    """Darker with the depth, with ripples."""
    pic = Picture(width, height)
    for y in range(height):
        for x in range(width):
            pic.shade(x, y, ramp, 0.5 - 0.36 * y / height, 0.6)
    for y in range(1, height, 3):
        for x in range(width):
            if noise((x + y * 5) // 6, y, 3) < 0.1:
                pic.add(x, y, 1)
    return pic


def bobber():
    pic = Picture(9, 15)
    pic.rect(4, 1, 1, 4, "bone", 6)
    pic.ellipse(4.5, 8.5, 3.4, 4.6, "bone", 1, 0, 0.25)
    for y in range(4, 9):
        for x in range(9):
            if pic.get(x, y):
                pic.put(x, y, "red", 5 if x < 4 else 4)
    pic.outline(soft=False)
    return pic


def make():
    for name, draw in {"eel": eel, "carp": carp, "pike": pike, "fillet_fish": fillet, "lure": lure}.items():
        yield "i_" + name, framed(draw), "frame"
    yield "fish_bite", bite(), "frame"
    yield "fish_shadow", fish_shadow(), "frame"
    yield "fishing_back_mere", water(300, 44, "blue"), "frame"
    yield "fishing_track", water(26, 140, "blue"), "frame"
    yield "fishing_marker", bobber(), "frame"
