"""Pieces of windows: content/sprites/gui/.

Pictures that are stretched have a border of a third of their width and height; what lies between
is the same along each side, so that it can be drawn out to any length.
"""
import math

from pixel import BAYER, Picture

WOOD = [("wood", 0), ("wood", 5), ("wood", 4), ("wood", 4), ("wood", 3), ("wood", 2), ("bone", 2)]
SHADE = [("wood", 0), ("wood", 2), ("wood", 3), ("wood", 3), ("wood", 3), ("wood", 4), ("bone", 2)]


def frame(width, height, light, dark, fill, round_by=0):
    """A rectangle with one colour for each step inwards; `light` holds above and at the left."""
    pic = Picture(width, height)
    for y in range(height):
        for x in range(width):
            left, top, right, low = x, y, width - 1 - x, height - 1 - y
            depth = min(left, top, right, low)
            if min(left, right) + min(top, low) < round_by:
                continue
            if round_by and min(left, right) + min(top, low) == round_by:
                depth = 0
            profile = light if depth in (left, top) else dark
            pic.put(x, y, *(profile[depth] if depth < len(profile) else fill))
    return pic


def corner_iron(pic):
    """Forged brackets with a nail at all four corners."""
    for right in (False, True):
        for low in (False, True):
            for y in range(14):
                for x in range(14):
                    if (x > 6 and y > 6) or x + y < 1 or max(x, y) - min(x, y) > 12:
                        continue
                    rim = min(x, y) == 0 or (x == 6 and y >= 6) or (y == 6 and x >= 6) or max(x, y) == 13 or \
                        max(x, y) - min(x, y) == 12
                    lit = (x == 1 and not right) or (y == 1 and not low)
                    level = 0 if rim else 5 if lit else 2 if x == 5 and y > 4 or y == 5 and x > 4 else 3
                    pic.put(pic.w - 1 - x if right else x, pic.h - 1 - y if low else y, "iron", level)
            for dx, dy, level in ((0, 0, 6), (1, 0, 4), (0, 1, 4), (1, 1, 2)):
                pic.put(pic.w - 5 + dx if right else 3 + dx, pic.h - 5 + dy if low else 3 + dy, "gold", level)


def panel_wood():
    pic = frame(48, 48, WOOD + [("bone", 4)], SHADE + [("bone", 6)], ("bone", 5))
    corner_iron(pic)
    return pic


def panel_dark():
    return frame(24, 24, WOOD[:5] + [("wood", 0)], SHADE[:5] + [("wood", 0)], ("wood", 1), 1)


def parchment():
    """A loose sheet: darker, slightly torn rim."""
    edge = [("bone", 1), ("bone", 4), ("bone", 5)]
    pic = frame(24, 24, [edge[0], ("bone", 7), ("bone", 6)], edge, ("bone", 6), 2)
    for x, y in ((4, 0), (20, 0), (0, 5), (23, 6), (6, 23), (19, 23), (0, 19), (23, 18)):
        pic.clear(x, y)
        pic.put(min(22, max(1, x)), min(22, max(1, y)), "bone", 2)
    return pic


def inset(fill=("bone", 4)):
    """A sunken field on parchment, for lists and groups."""
    return frame(24, 24, [("bone", 3), ("bone", 2)], [("bone", 7), ("bone", 5)], fill, 0)


def button(state):
    ramp, lift = {"normal": ("wood", 0), "hover": ("wood", 1), "pressed": ("wood", -1), "disabled": ("bark", -1)}[state]
    light = [(ramp, 0), (ramp, 6 + lift), (ramp, 5 + lift)]
    dark = [(ramp, 0), (ramp, 2 + max(0, lift)), (ramp, 3 + lift)]
    if state == "pressed":
        light, dark = [(ramp, 0), (ramp, 1), (ramp, 2)], [(ramp, 0), (ramp, 4), (ramp, 3)]
    pic = frame(24, 24, light, dark, (ramp, 4 + min(0, lift)), 2)
    if state == "hover":
        for i in range(24):
            for x, y in ((i, 0), (i, 23), (0, i), (23, i)):
                if pic.get(x, y):
                    pic.put(x, y, "gold", 4)
    return pic


def tab(active):
    pic = frame(24, 24, WOOD[:4] if not active else [("wood", 0), ("bone", 7), ("bone", 6)],
                SHADE[:4] if not active else [("wood", 0), ("bone", 4), ("bone", 5)], ("bone", 5) if active else ("wood", 3), 2)
    for y in range(16, 24):
        for x in range(24):
            pic.px[y][x] = pic.px[15][x]
    if not active:
        pic.rect(0, 23, 24, 1, "wood", 0)
    return pic


def cell(state):
    """The frame of an item; 30 x 30 holds an icon of 24."""
    fill = {"normal": ("wood", 2), "hover": ("wood", 3), "selected": ("wood", 3), "disabled": ("bark", 1)}[state]
    pic = frame(30, 30, [("wood", 0), ("wood", 1), ("wood", 1)], [("wood", 0), ("wood", 5), ("wood", 3)], fill, 1)
    if state in ("hover", "selected"):
        tone = 5 if state == "selected" else 3
        for i in range(1, 29):
            for x, y in ((i, 1), (i, 28), (1, i), (28, i)):
                pic.put(x, y, "gold", tone)
    return pic


def bar(ramp):
    """The filling of a bar, stretched or cut at its right end."""
    pic = Picture(24, 9)
    for y in range(9):
        pic.rect(0, y, 24, 1, ramp, (5, 5, 4, 4, 4, 3, 3, 3, 2)[y])
    pic.rect(0, 1, 24, 1, ramp, 6)
    return pic


def trough(w, h):
    return frame(w, h, [("wood", 0), ("wood", 1)], [("wood", 0), ("wood", 4)], ("wood", 2), 1)


def thumb(w, h, grooves):
    pic = frame(w, h, [("gold", 0), ("gold", 6), ("gold", 5)], [("gold", 0), ("gold", 2), ("gold", 3)], ("gold", 4), 2)
    for i in range(-1, 2):
        if grooves == "across":
            pic.rect(4, h // 2 + i * 3, w - 8, 1, "gold", 2)
        elif grooves == "along":
            pic.rect(w // 2 + i * 2, 4, 1, h - 8, "gold", 2)
    return pic


def checkbox(on):
    pic = frame(15, 15, [("wood", 0), ("wood", 2)], [("wood", 0), ("wood", 5)], ("bone", 6), 1)
    if on:
        for x, y in ((3, 7), (4, 8), (5, 9), (6, 8), (7, 7), (8, 6), (9, 5), (10, 4), (11, 3)):
            pic.put(x, y, "green", 4)
            pic.put(x, y + 1, "green", 3)
            pic.put(x, y + 2, "green", 2)
    return pic


def arrow(direction):
    pic = Picture(15, 15)
    for i in range(6):
        for k in range(-i, i + 1):
            x, y = {"left": (4 + i, 7 + k), "right": (10 - i, 7 + k), "up": (7 + k, 4 + i), "down": (7 + k, 10 - i)}[direction]
            pic.put(x, y, "gold", 5 if k < 0 else 4 if k == 0 else 3)
    pic.outline()
    return pic


def cursor(kind):
    if kind == "hand":
        rows = ["...ww.......", "...wW.......", "...wW.......", "...wWwW.....", "...wWwWwWw..", ".w.wWwWwWwW.", ".wWwwwwwwwW.",
                "..Wwwwwwwww.", "..Wwwwwwwww.", "...Wwwwwww..", "...WWwwwwW..", "....WWWWW..."]
    else:
        rows = ["w...........", "ww..........", "www.........", "wwww........", "wwwww.......", "wwwwww......", "wwwwwww.....",
                "wwwwwwww....", "wwwwwWWW....", "wwWww.......", "wW.Www......", "W...ww......", "....WW......"]
    pic = Picture(15, 16)
    pic.art(1, 1, rows, {"w": ("bone", 7), "W": ("bone", 5)})
    pic.outline(soft=False)
    return pic


def close():
    pic = button("normal")
    for i in range(9):
        for k in range(2):
            pic.put(7 + i + k, 7 + i, "bone", 7 if i < 5 else 6)
            pic.put(16 - i + k - 1, 7 + i, "bone", 7 if i < 5 else 6)
    return pic


def divider():
    """A line between groups with a small diamond; stretched only at its ends."""
    pic = Picture(48, 9)
    for x in range(48):
        pic.put(x, 4, "bone", 2)
        pic.put(x, 5, "bone", 7)
    for y in range(9):
        for x in range(-4, 5):
            if abs(x) + abs(y - 4) <= 4:
                pic.put(24 + x, y, "gold", 1 if abs(x) + abs(y - 4) == 4 else 5 if x + y < 4 else 3)
    return pic


def bubble():
    return frame(24, 24, [("bone", 0), ("bone", 7)], [("bone", 0), ("bone", 5)], ("bone", 7), 3)


def bubble_tail():
    pic = Picture(11, 8)
    for y in range(7):
        half = 5 - y
        for x in range(11):
            d = abs(x - 5)
            if d < half:
                pic.put(x, y, "bone", 7 if x < 6 else 6)
            elif d == half:
                pic.put(x, y, "bone", 0)
    return pic


def tooltip():
    return frame(24, 24, [("wood", 0), ("gold", 3), ("wood", 1)], [("wood", 0), ("gold", 2), ("wood", 1)], ("wood", 1), 1)


def star(quality):
    """The quality of an item in the corner of its cell."""
    ramp = ("rust", "iron", "gold")[quality - 1]
    pic = Picture(11, 11)
    rows = ["....6....", "....6....", "...665...", "666655444", ".5665544.", "..55444..", "..55.44..", ".55...44."]
    pic.art(1, 1, rows, {str(i): (ramp, i) for i in range(8)})
    pic.outline(soft=False)
    return pic


def quest_mark():
    """What flies to a place where something is to be done."""
    pic = Picture(13, 17)
    rows = ["..555..", ".56664.", ".56654.", ".56654.", ".55554.", "..554..", "..554..", "..544..", "..44...", ".......", "..554..", ".55544.", "..443.."]
    pic.art(3, 2, rows, {str(i): ("gold", i) for i in range(8)})
    pic.outline(soft=False)
    return pic


def ring():
    """A round gauge, filled clockwise by the game."""
    pic = Picture(33, 33)
    for y in range(33):
        for x in range(33):
            d = math.hypot(x - 16, y - 16)
            if 9.5 < d <= 16.4:
                pic.put(x, y, "gold", 1 if d > 15.3 or d < 10.6 else 5 if x + y < 28 else 4 if x + y < 38 else 3)
    return pic


def shade_edge():
    """Where a dark slab ends: its pixels thin out to the right, and it repeats downwards."""
    pic = Picture(96, 64)
    for y in range(pic.h):
        for x in range(pic.w):
            finer = [[0, 2], [3, 1]][y // 4 % 2][x // 4 % 2]
            if (x + 0.5) / pic.w * 64 < BAYER[y % 4][x % 4] * 4 + finer + 0.5:
                pic.put_rgba(x, y, (255, 255, 255, 255))
    return pic


def make():
    yield "shade_edge", shade_edge(), "frame"
    yield "panel_wood", panel_wood(), "frame"
    yield "panel_dark", panel_dark(), "frame"
    yield "panel_parchment", parchment(), "frame"
    yield "panel_inset", inset(), "frame"
    yield "tooltip", tooltip(), "frame"
    yield "bubble", bubble(), "frame"
    yield "bubble_tail", bubble_tail(), "tight"
    for state in ("normal", "hover", "pressed", "disabled"):
        yield "button_" + state, button(state), "frame"
    for state in ("normal", "hover", "selected", "disabled"):
        yield "cell_" + state, cell(state), "frame"
    yield "tab", tab(False), "frame"
    yield "tab_active", tab(True), "frame"
    yield "input", frame(24, 24, [("wood", 0), ("bone", 4), ("bone", 5)], [("wood", 0), ("bone", 7)], ("bone", 6), 1), "frame"
    yield "input_selected", frame(24, 24, [("gold", 1), ("gold", 5), ("bone", 5)], [("gold", 1), ("gold", 4)], ("bone", 7), 1), "frame"
    yield "slider_track", trough(24, 9), "frame"
    yield "slider_thumb", thumb(13, 17, "along"), "frame"
    yield "scroll_track", trough(9, 24), "frame"
    yield "scroll_thumb", thumb(9, 24, "across"), "frame"
    yield "bar_back", trough(24, 15), "frame"
    for name, ramp in (("red", "red"), ("blue", "blue"), ("violet", "violet"), ("green", "green"), ("gold", "gold")):
        yield "bar_" + name, bar(ramp), "frame"
    yield "gauge", ring(), "frame"
    yield "checkbox_off", checkbox(False), "frame"
    yield "checkbox_on", checkbox(True), "frame"
    for direction in ("left", "right", "up", "down"):
        yield "arrow_" + direction, arrow(direction), "tight"
    yield "close", close(), "frame"
    yield "divider", divider(), "frame"
    yield "icon_quest_mark_small", quest_mark(), "tight"
    yield "cursor", cursor("arrow"), "tight"
    yield "cursor_hand", cursor("hand"), "tight"
    for quality in (1, 2, 3):
        yield f"item_star_{quality}", star(quality), "tight"
