"""What stays with the player for a while, 24 x 24: content/sprites/buffs/b_<buff id>.png."""
import math

from items import dots, framed


def tired(pic):
    """A moon, and somebody snores."""
    for y in range(24):
        for x in range(24):
            dark = math.hypot(x - 13.5, y - 10)
            if math.hypot(x - 9, y - 13.5) < 8.3 and dark > 7:
                pic.put(x, y, "gold", 5 if x < 5 else 4 if dark < 9 else 3 if y > 19 else 4 + (x + y < 14))
    for x, y, rows in ((10, 10, ("zzz", ".z.", "zzz")), (14, 5, ("zzzz", "..z.", ".z..", "zzzz")),
                       (18, 0, ("zzzzz", "...z.", "..z..", ".z...", "zzzzz"))):
        dots(pic, {"z": ("blue", 5)}, *rows, x=x, y=y + 1)


def cheerful(pic):
    """Two notes of a dance."""
    for x in (8, 19):
        pic.rect(x, 5 - (x > 8) * 2, 2, 14, "red", 3)
        pic.rect(x, 5 - (x > 8) * 2, 1, 14, "red", 4)
    for x in range(8, 21):
        for k in range(4):
            pic.put(x, 5 - (x - 8) // 5 + k, "red", (5, 4, 4, 3)[k])
    for cx, cy in ((6.5, 19), (17.5, 17)):
        pic.ellipse(cx, cy, 4, 3, "red", 1, 0, 0.05)
    for x, y in ((3, 5), (13, 9)):
        dots(pic, {"g": ("gold", 5), "G": ("gold", 4)}, ".g.", "gGg", ".g.", x=x - 1, y=y)


def make():
    yield "b_buff_tired", framed(tired), "frame"
    yield "b_buff_cheerful", framed(cheerful), "frame"
