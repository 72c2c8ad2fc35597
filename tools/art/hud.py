"""What lies over the world, and the marks on cells: content/sprites/gui/."""
import math

import gui
import icons
from pixel import Picture

DIGITS = ["111101101101111", "010110010010111", "111001111100111", "111001011001111", "101101111001001",
          "111100111001111", "111100111101111", "111001010010010", "111101111101111", "111101111001111"]
SLOTS = {"axe": "axe", "pickaxe": "pickaxe", "shovel": "shovel", "sword": "sword", "hammer": "hammer",
         "fishingrod": "fishingrod", "headarmor": "check", "bodyarmor": "check"}
# The six signs of the week: a sleeping moon, a flame, an eye, a cup, a heart and a crown.
SIGNS = [("blue", ["  ###  ", " ##    ", "##     ", "##     ", "##    #", " ##  ##", "  #### "]),
         ("flame", ["   #   ", "  ##   ", "  ### #", "# #####", "#######", "### ###", " #   # "]),
         ("green", ["       ", "  ###  ", " #   # ", "#  #  #", " #   # ", "  ###  ", "       "]),
         ("rust", ["#######", "#######", " ##### ", "  ###  ", "   #   ", "   #   ", " ##### "]),
         ("red", [" ## ## ", "#######", "#######", "#######", " ##### ", "  ###  ", "   #   "]),
         ("violet", ["       ", "#  #  #", "## # ##", "#######", "#######", "       ", "#######"])]


def drawn(rows, key, outline=True):
    pic = Picture(len(rows[0]) + 2, len(rows) + 2)
    pic.art(1, 1, rows, key)
    if outline:
        pic.outline(False)
    return pic


def disc(size, paint):
    """A round picture; `paint` gives the colour for the way from its middle."""
    pic = Picture(size, size)
    for y in range(size):
        for x in range(size):
            dx, dy = x + 0.5 - size / 2, y + 0.5 - size / 2
            colour = paint(dx, dy, math.hypot(dx, dy)) if math.hypot(dx, dy) <= size / 2 else None
            if colour:
                pic.put(x, y, *colour) if len(colour) == 2 else pic.put_rgba(x, y, colour)
    return pic


def filled(width, height, colour):
    pic = Picture(width, height)
    pic.px = [[colour] * width for _ in range(height)]
    return pic


def focus_frame():
    pic = gui.frame(24, 24, [("gold", 3), ("gold", 6)], [("gold", 3), ("gold", 5)], ("gold", 0), 2)
    for y in range(2, 22):
        for x in range(2, 22):
            pic.clear(x, y)
    return pic


def plate(ramp):
    """What the icon of a station lies on."""
    return gui.frame(34, 34, gui.WOOD[:3] + [("wood", 0)], gui.SHADE[:3] + [("wood", 0)], (ramp, 5), 2)


def dial():
    """A wooden ring for the signs, open in the middle for the sky."""
    def paint(dx, dy, far):
        lit = dx + dy < 0
        for edge, colour in ((31, ("wood", 0)), (30, ("wood", 5 if lit else 3)), (17, ("wood", 2)),
                             (16, ("wood", 0)), (15, ("gold", 3 if lit else 5)), (14, ("wood", 0))):
            if far > edge:
                return colour
        return None
    return disc(64, paint)


def sky(night):
    def paint(dx, dy, far):
        if night:
            return ("bone", 6) if (int(dx + 20) * 7 + int(dy + 20) * 13) % 47 == 0 else ("slate", 1 + (dy > 5))
        return ("blue", 4 + (dy > 2) + (dy > 9))
    return disc(30, paint)


def sign(number, lit):
    ramp, rows = SIGNS[number]
    pic = disc(14, lambda dx, dy, far: ("wood", 0) if far > 6 else (ramp, 3) if lit else ("wood", 1))
    pic.art(3, 3, rows, {"#": ("bone", 7) if lit else (ramp, 4)})
    return pic


def tail(thought):
    """Hangs below a bubble; its upper row covers the bubble's rim."""
    key = {"#": ("bone", 7), "o": ("wood", 0)}
    rows = ["o########o", " o######o ", "  o####o  ", "   o##o   ", "    oo    ", "          ", "          ", "          "]
    if thought:
        rows = ["          ", "   oooo   ", "  o####o  ", "  o####o  ", "   oooo   ", "    oo    ", "   o##o   ", "    oo    "]
    pic = Picture(10, 8)
    pic.art(0, 0, rows, key)
    return pic


def make():
    gold, bone = {"#": ("gold", 5), "+": ("gold", 3)}, {"#": ("bone", 7)}
    pictures = {
        "white": filled(4, 4, (255, 255, 255, 255)), "focus_frame": focus_frame(), "cell_big": gui.cell("hover"),
        "craft_icon": plate("bone"), "craft_icon_grn": plate("green"), "dial_ring": dial(),
        "dial_day": sky(False), "dial_night": sky(True), "bubble_tail_talk": tail(False), "bubble_tail_think": tail(True),
        "dial_sun": disc(10, lambda dx, dy, far: ("gold", 4 if far > 3.8 else 6)),
        "dial_moon": disc(10, lambda dx, dy, far: ("bone", 7) if math.hypot(dx - 3, dy + 1) > 4 else None),
        "sin_glow": disc(24, lambda dx, dy, far: (255, 255, 255, int(255 * min(1, (12 - far) / 5)) // 32 * 32)),
        "cap_mark": drawn(["#######", "       ", "   #   ", "  ###  ", " ##### ", "   #   ", "   #   "], {"#": ("red", 5)}),
        "pointer_arrow": drawn(["    #####+    "] * 6 + [" " * i + "#" * (13 - 2 * i) + "+" + " " * i for i in range(7)], gold),
        "trash_can": drawn(["    ++++    ", "############", "            "] + [" #+##+##+## "] * 10 + ["  ########  "],
                           {"#": ("iron", 4), "+": ("iron", 2)}),
    }
    for number in range(6):
        pictures[f"sin_{number + 1}"] = sign(number, False)
        pictures[f"sin_{number + 1}_lit"] = sign(number, True)
    for digit, dots in enumerate(DIGITS):
        pictures[f"sprfont_{digit}"] = drawn([dots[i:i + 3].replace("1", "#") for i in range(0, 15, 3)], bone)
    signs = {name: picture.cut(how) for name, picture, how in icons.make()}
    for slot, name in SLOTS.items():
        pictures[f"icon_{slot}_equipped"] = signs[name]
    return [(name, picture, "frame") for name, picture in pictures.items()]
