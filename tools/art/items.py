"""Pictures of goods, 24 x 24: content/sprites/items/i_<item id>.png."""
import math

from graves import CROSS, SMALL_CROSS, pointed, rounded
from material import carve, moss, plank, slab
from pixel import Picture, lit, noise

ITEMS = {}


def item(*names):
    """Registers a function that draws on a canvas; with several names it also gets their number."""
    def keep(draw):
        for number, name in enumerate(names):
            ITEMS[name] = (draw, number if len(names) > 1 else None)
        return draw
    return keep


def bevel(pic, pixels, ramp):
    """Lights the upper left edge of a flat shape and darkens the lower right one."""
    shape = set(pixels)
    for x, y in pixels:
        if (x, y - 1) not in shape or (x - 1, y) not in shape:
            pic.add(x, y, 1)
        elif (x, y + 1) not in shape or (x + 1, y) not in shape:
            pic.add(x, y, -1)


def plate(pic, points, ramp, level):
    """A flat piece with bevelled edges."""
    covered = pic.polygon(points, ramp, level)
    bevel(pic, covered, ramp)
    return covered


def rod(pic, x0, y0, x1, y1, width, ramp, light=0.0):
    """A round stick from point to point."""
    length = math.hypot(x1 - x0, y1 - y0)
    ux, uy = (x1 - x0) / length, (y1 - y0) / length
    for y in range(24):
        for x in range(24):
            dx, dy = x + 0.5 - x0, y + 0.5 - y0
            along, side = dx * ux + dy * uy, -dx * uy + dy * ux
            if 0 <= along <= length and abs(side) <= width / 2:
                n = side / (width / 2 + 0.3)
                pic.shade(x, y, ramp, lit(-uy * n, ux * n, math.sqrt(1 - n * n)) * 0.9 + light)


def dots(pic, key, *rows, x=0, y=0):
    pic.art(x, y, rows, key)


METALS = (("stone", 5), ("iron", 4), ("gold", 4))


@item("axe_1", "axe_2", "axe_3")
def axe(pic, quality):
    rod(pic, 3, 21, 17, 6, 3, "wood")
    ramp, level = METALS[quality]
    plate(pic, [(12, 5), (15, 2), (18, 6), (23, 8), (22, 13), (17, 16), (15, 10)], ramp, level)
    pic.line(22, 8, 21, 12, ramp, 6)
    pic.line(21, 12, 17, 15, ramp, 6)
    _wrap(pic, quality, 6, 17)


def _wrap(pic, quality, x, y):
    """The better tools have a wound grip."""
    if quality:
        for i in range(3):
            pic.put(x - i, y + i, "red", 4)
            pic.put(x - i + 1, y + i, "red", 3)
            pic.put(x - i, y + i - 1, "red", 5)


@item("pickaxe_1", "pickaxe_2", "pickaxe_3")
def pickaxe(pic, quality):
    rod(pic, 3, 21, 17, 6, 3, "wood")
    ramp, level = METALS[quality]
    for i in range(41):
        t = i / 40
        angle = -2.3 + t * 2.65
        x, y = 10 + math.cos(angle) * 11, 13 + math.sin(angle) * 11
        thick = 3.4 * math.sin(0.25 + t * 2.6)
        for k in range(int(thick) + 1):
            inner = 1 - k / 11
            pic.put(10 + (x - 10) * inner, 13 + (y - 13) * inner, ramp, level + 1 - k)
    plate(pic, [(14, 4), (17, 3), (20, 6), (18, 9)], ramp, level - 1)
    _wrap(pic, quality, 6, 17)


@item("shovel_1", "shovel_2", "shovel_3")
def shovel(pic, quality):
    rod(pic, 10, 14, 20, 4, 3, "wood")
    rod(pic, 17, 2, 22, 7, 2.4, "wood", 0.1)
    ramp, level = METALS[quality]
    plate(pic, [(8, 10), (14, 16), (11, 20), (5, 22), (2, 22), (2, 19), (4, 13)], ramp, level)
    pic.line(5, 18, 9, 14, ramp, level - 2)
    pic.line(3, 20, 3, 21, ramp, 6)
    _wrap(pic, quality, 16, 8)


@item("hammer_1", "hammer_2", "hammer_3")
def hammer(pic, quality):
    rod(pic, 3, 21, 19, 5, 3, "wood")
    ramp, level = METALS[quality]

    def across(start, end, half, tone):
        """A piece of the head, which lies square on the shaft."""
        plate(pic, [(14 + i * 0.7 + j * 0.7, 9.5 + i * 0.7 - j * 0.7) for i, j in ((start, -half), (start, half), (end, half), (end, -half))],
              ramp, tone)

    across(-7.5, 7.5, 4, level)
    across(-4.5, 4.5, 4, level - 1)
    _wrap(pic, quality, 6, 17)


@item("sword_1", "sword_2", "sword_3")
def sword(pic, quality):
    ramp, level = METALS[quality] if quality else ("rust", 3)
    plate(pic, [(7, 14), (18, 3), (22, 1), (21, 6), (10, 17)], ramp, level)
    pic.line(9, 15, 20, 4, ramp, level + 2)
    rod(pic, 4, 11, 13, 20, 3, "gold" if quality else "iron")
    rod(pic, 3, 21, 8, 16, 2.6, "wood")
    pic.ellipse(3.5, 20.5, 2, 2, "gold" if quality else "iron", 1, 0)


@item("fishing_rod_1", "fishing_rod_2", "fishing_rod_3")
def fishing_rod(pic, quality):
    rod(pic, 2, 22, 9, 13, 3, ("wood", "red", "blue")[quality], 0.05)
    rod(pic, 8, 14, 20, 2, 1.8, "wood", 0.1)
    pic.ellipse(9.5, 16.5, 2.6, 2.6, "iron" if quality < 2 else "gold", 1, 0)
    for y in range(3, 17):
        pic.put(20 + (y > 6), y, "bone", 6)
    dots(pic, {"r": ("red", 4), "w": ("bone", 7), "i": ("iron", 5)}, ".r.", "rrr", "www", ".i.", ".i.", "ii.", x=20, y=15)


@item("wood")
def log(pic):
    for x0, y0 in ((4, 9), (10, 13)):
        rod(pic, x0 + 2, y0 + 3, x0 + 11, y0 - 3, 8, "bark")
        pic.ellipse(x0 + 1.5, y0 + 3.5, 3.4, 4.4, "wood", 1, 0, 0.2)
        for dx, dy in ((0, 0), (-1, 1), (1, -1), (0, 3), (1, 2), (-1, -2)):
            pic.put(x0 + 1 + dx, y0 + 3 + dy, "wood", 3 if not dx else 4)


@item("plank")
def planks(pic):
    for k in range(2):
        x, y = 1 + k * 4.5, 14 + k * 4
        board = [(x, y), (x + 13, y - 12), (x + 17, y - 8.5), (x + 4, y + 3.5)]
        pic.polygon([(px + 0.5, py + 2) for px, py in board], "wood", 2)
        for px, py in plate(pic, board, "wood", 5):
            if noise(px + py, (px - py) // 6, k) > 0.74:
                pic.add(px, py, -1)


@item("stick")
def sticks(pic):
    for x0, y0, x1, y1 in ((3, 17, 19, 5), (5, 20, 21, 9), (4, 7, 18, 18)):
        rod(pic, x0, y0, x1, y1, 2.6, "bark", 0.1)
    rod(pic, 8, 9, 14, 17, 3, "bone")


@item("stone", "marble", "coal", "iron_ore", "stone_ore", "silver_ore", "gold_ore", "clay")
def lumps(pic, kind):
    ramp, shift, ore = (("stone", 0, None), ("bone", 1, None), ("iron", -2, None), ("stone", -1, "rust"),
                        ("wall", 0, "stone"), ("stone", -1, "iron"), ("stone", -1, "gold"), ("skin", -2, None))[kind]
    facets = (([(2, 14), (5, 8), (11, 10), (10, 16), (5, 20)], 4), ([(5, 8), (10, 4), (15, 7), (11, 10)], 6),
              ([(11, 10), (15, 7), (20, 11), (21, 16), (16, 14)], 4), ([(10, 16), (11, 10), (16, 14), (15, 20)], 3),
              ([(5, 20), (10, 16), (15, 20), (11, 21)], 2), ([(15, 20), (16, 14), (21, 16), (19, 20)], 2))
    for points, level in facets:
        pic.polygon(points, ramp, max(1, level + shift))
    if ore == "rust":
        for x, y, length in ((4, 12, 11), (5, 17, 13), (13, 8, 6)):
            for i in range(length):
                for below, level in enumerate((4, 3, 1)):
                    if pic.get(x + i, y + i // 3 + below):
                        pic.put(x + i, y + i // 3 + below, ore, level)
    elif ore:
        for x, y in ((6, 11), (12, 15), (16, 11), (7, 16)):
            dots(pic, {"a": (ore, 7), "b": (ore, 4), "c": (ore, 1)}, ".ab.", "abbc", "bbbc", ".cc.", x=x - 1, y=y - 1)
    if kind == 1:
        pic.line(6, 10, 12, 15, "bone", 4)
        pic.line(12, 9, 18, 15, "bone", 5)


@item("stone_block", "marble_block", "brick", "peat")
def block(pic, kind):
    ramp, level = (("stone", 4), ("bone", 5), ("rust", 3), ("earth", 3))[kind]
    plate(pic, [(2, 9), (12, 13), (12, 21), (2, 17)], ramp, level)
    plate(pic, [(12, 13), (22, 9), (22, 17), (12, 21)], ramp, level - 2)
    plate(pic, [(2, 9), (12, 4), (22, 9), (12, 13)], ramp, level + 2)
    if kind == 1:
        pic.line(4, 11, 9, 17, ramp, level - 1)
    if kind < 2:
        for x, y in ((6, 14), (16, 16), (9, 8), (14, 9)):
            pic.add(x, y, -1)


@item("iron_ingot", "silver_ingot", "gold_ingot")
def ingot(pic, kind):
    ramp, level = (("iron", 3), ("stone", 5), ("gold", 3))[kind]
    for x, y in ((7, 4), (1, 12), (12, 12)):
        plate(pic, [(x, y + 4), (x + 9, y + 4), (x + 10.5, y + 9), (x - 0.5, y + 9)], ramp, level)
        plate(pic, [(x + 2, y), (x + 8, y), (x + 9.5, y + 4), (x, y + 4)], ramp, level + 1)


@item("nail")
def nails(pic):
    for top, foot in ((5, 9), (19, 15), (12, 12)):
        y = 3 if top == 12 else 5
        rod(pic, top, y, foot, 21, 2.4, "iron", 0.08)
        pic.rect(top - 3, y - 1, 6, 1, "iron", 6)
        pic.rect(top - 3, y, 6, 1, "iron", 4)


@item("rope")
def rope(pic):
    for r in (8.4, 4.8):
        for i in range(int(r * 5)):
            a = i / int(r * 5) * math.tau
            x, y = 12 + math.cos(a) * r, 12 + math.sin(a) * r * 0.9
            pic.ellipse(x, y, 2.1, 2.1, "bone", 1, 0, -0.3 if i % 3 == 0 else 0.02)
    rod(pic, 15, 20, 22, 22, 3, "bone")


@item("cloth")
def cloth(pic):
    for k, level in enumerate((4, 5, 6)):
        y = 14 - k * 4
        pic.polygon([(3, y), (17, y), (21, y + 3), (21, y + 6), (7, y + 6), (3, y + 3)], "bone", level - 2)
        plate(pic, [(3, y), (16, y), (21, y + 3), (8, y + 3)], "bone", level)
    pic.line(5, 7, 18, 7, "red", 3)


@item("wax")
def wax(pic):
    plate(pic, [(3, 10), (12, 5), (21, 9), (21, 15), (12, 20), (3, 16)], "gold", 3)
    plate(pic, [(3, 10), (12, 5), (21, 9), (12, 14)], "gold", 5)
    pic.rect(12, 14, 1, 6, "gold", 2)


@item("candle")
def candle(pic):
    rod(pic, 12, 8, 12, 20, 6, "bone", 0.1)
    pic.ellipse(12, 20, 8, 2.6, "gold", 1, 0)
    dots(pic, {"a": ("flame", 3), "b": ("flame", 5), "c": ("flame", 6), "k": ("bone", 0)}, ".a.", ".b.", "abb", "bcb", ".c.", ".k.", x=10, y=2)


@item("body")
def body(pic):
    """Somebody in a shroud, hands folded, on the way to the churchyard."""
    for x, y in ((2.5, 19.5), (4.5, 21.5)):
        pic.ellipse(x, y, 1.7, 1.7, "skin", 0.5, 0, -0.1)
    for i in range(30):
        t = i / 29
        r = 2.2 + 2.6 * t
        pic.ellipse(5.5 + t * 7.5, 18.5 - t * 7, r, r, "bone", 0.4, 0, 0.14)
    pic.line(5, 15, 9, 19, "blue", 3)
    pic.line(9, 10, 11, 13, "bone", 4)
    pic.line(15, 15, 12, 14, "bone", 4)
    key = {"h": ("wood", 3), "H": ("wood", 2), "s": ("skin", 5), "S": ("skin", 4), "x": ("skin", 3), "e": ("skin", 2)}
    dots(pic, key, "Sx", "xS", x=11, y=12)
    dots(pic, key, "..hhhh..", ".hhhhhH.", "hsssshhH", "sssssshH", "seeseeSH", "sssssSSH", ".SSxSSx.", "..SSSx..", x=14, y=2)


@item("bone")
def bone(pic):
    rod(pic, 6, 18, 18, 6, 4, "bone", 0.1)
    for x, y in ((4, 17), (7, 20), (17, 4), (20, 7)):
        pic.ellipse(x, y, 3, 3, "bone", 1, 0, 0.15)


@item("skull")
def skull(pic):
    pic.ellipse(12, 10, 9, 8.4, "bone", 1, 0, 0.12)
    plate(pic, [(7, 15), (17, 15), (16, 21), (8, 21)], "bone", 5)
    for x in (8, 14):
        pic.ellipse(x + 0.5, 11.5, 2.6, 2.8, "bone", 0.1, 0, -1)
    dots(pic, {"k": ("bone", 1)}, ".k.", "k.k", x=10, y=14)
    for x in (9, 11, 13, 15):
        pic.rect(x, 18, 1, 3, "bone", 2)


@item("heart")
def heart(pic):
    pic.ellipse(8.5, 10, 6, 6, "red", 1, 0)
    pic.ellipse(15, 10, 6, 6, "red", 1, 0, -0.08)
    plate(pic, [(4, 13), (20, 13), (12, 22)], "red", 3)
    rod(pic, 11, 2, 12, 8, 4, "violet", 0)
    rod(pic, 16, 3, 14, 8, 3, "red", 0.1)
    pic.line(13, 12, 10, 18, "violet", 3)


@item("brain")
def brain(pic):
    pic.ellipse(8, 12, 6.4, 7.6, "skin", 1, 0, 0.08)
    pic.ellipse(16, 12, 6.4, 7.6, "skin", 1, 0, 0)
    for y in (7, 11, 15):
        for side in (-1, 1):
            for i in range(5):
                pic.put(12 + side * (2 + i) - (side > 0), y + (0, -1, -1, 0, 1)[i], "red", 4 if side < 0 else 3)
    pic.rect(12, 5, 1, 14, "red", 2)


@item("flesh")
def flesh(pic):
    plate(pic, [(3, 12), (7, 5), (15, 4), (21, 8), (20, 15), (13, 20), (6, 19)], "red", 3)
    plate(pic, [(5, 12), (8, 7), (15, 6), (18, 9), (17, 13), (12, 17), (7, 16)], "red", 4)
    pic.ellipse(11, 11, 3, 2.6, "bone", 1, 0, 0.1)
    pic.line(15, 8, 17, 12, "bone", 6)


@item("skin")
def skin(pic):
    plate(pic, [(4, 3), (9, 5), (15, 5), (20, 3), (21, 8), (18, 11), (20, 20), (15, 18), (9, 18), (4, 21), (6, 11), (3, 8)], "skin", 4)
    for x, y in ((8, 9), (14, 12), (10, 14)):
        pic.line(x, y, x + 3, y + 1, "skin", 3)


@item("fat")
def fat(pic):
    for x, y, r in ((9, 14, 6), (16, 13, 5), (12, 8, 5)):
        pic.ellipse(x, y, r, r * 0.85, "gold", 1, 0, 0.2)


@item("blood", "potion_green", "potion_violet", "holy_water", "wine", "oil")
def bottle(pic, kind):
    ramp = ("red", "green", "violet", "blue", "red", "gold")[kind]
    tall = kind in (4, 5)
    if tall:
        rod(pic, 12, 10, 12, 22, 9, ramp, -0.15)
        rod(pic, 12, 4, 12, 11, 4, ramp, -0.05)
        pic.rect(8, 14, 8, 4, "bone", 6)
        pic.rect(9, 15, 5, 1, "bone", 3)
    else:
        pic.ellipse(12, 14.5, 8, 7.5, "iron", 1, 0, 0.15)
        pic.ellipse(12, 15.5, 6.6, 5.6, ramp, 1, 0, 0.05)
        rod(pic, 12, 4, 12, 9, 5, "iron", 0.15)
    pic.rect(10, 2, 4, 3, "wood", 4)
    pic.rect(10, 2, 4, 1, "wood", 5)
    for x, y in ((8, 12), (8, 13), (9, 11)):
        pic.put(x, y, "bone", 7)


@item("water")
def bucket(pic):
    rod(pic, 12, 9, 12, 21, 14, "wood", 0)
    for y in (12, 18):
        pic.rect(5, y, 14, 1, "iron", 3)
    pic.ellipse(12, 8, 7.5, 3.5, "wood", 1, 0, 0.2)
    pic.ellipse(12, 8, 6, 2.4, "blue", 1, 0, 0.15)


def _stone(pic, made):
    small = made.cut()
    pic.blit(small, (24 - small.w) // 2, 23 - small.h)


@item("grave_cross_wood")
def wooden_cross(pic):
    plank(pic, 10, 2, 4, 20, "wood", 4, 3)
    plank(pic, 4, 7, 16, 4, "wood", 4, 5, upright=False)


@item("grave_stone_rough", "grave_stone_round", "grave_stone_gothic")
def small_stone(pic, kind):
    shape = (rounded(8, 14, 2.6, 6), rounded(7.5, 18), pointed(7, 15, 9) + [8.5] * 3)[kind]
    made = slab(shape, 2, "stone", 3 + kind, 11 + kind, 0)
    carve(made, made.w // 2 - (2 if kind else 1), 6 + kind, CROSS if kind else SMALL_CROSS, "stone", 2)
    if not kind:
        moss(made, "stone", 0.2, 12, 0.2)
    _stone(pic, made)


@item("grave_cross_stone")
def small_ring_cross(pic):
    for y in range(24):
        for x in range(24):
            dx, dy = x + 0.5 - 12, y + 0.5 - 9
            r = math.hypot(dx, dy)
            if 4.2 < r < 6.4 or (abs(dx) < 2 and -8 < dy < 11) or (abs(dy) < 2 and abs(dx) < 8) or (dy > 10 and abs(dx) < 6):
                pic.put(x, y, "stone", 5 - (4.2 < r < 6.4 and abs(dx) > 2 and abs(dy) > 2))
    bevel(pic, [(x, y) for y in range(24) for x in range(24) if pic.get(x, y)], "stone")


@item("grave_angel")
def small_angel(pic):
    for side in (-1, 1):
        for i in range(4):
            rod(pic, 12 + side * 2, 13 - i, 12 + side * (9 - i), 5 + i * 2.4, 2.4, "stone", 0.1 - (side > 0) * 0.15)
    rod(pic, 12, 8, 12, 19, 6, "stone", 0.12)
    pic.ellipse(12, 6.5, 3, 3.2, "stone", 1, 0, 0.2)
    plate(pic, [(5, 19), (19, 19), (19, 23), (5, 23)], "stone", 4)


@item("grave_fence_wood", "grave_fence_stone", "grave_fence_iron")
def small_fence(pic, kind):
    if kind == 0:
        for y in (10, 16):
            plank(pic, 1, y, 22, 3, "wood", 3, y, upright=False)
        for x in range(2, 22, 5):
            plank(pic, x, 6, 4, 15, "wood", 4, x)
    elif kind == 1:
        for y, shift in ((8, 0), (14, 5)):
            for x in range(1 + shift - 10, 23, 10):
                left, right = max(1, x), min(23, x + 10)
                if right > left:
                    plate(pic, [(left, y), (right, y), (right, y + 6), (left, y + 6)], "stone", 4)
        pic.rect(1, 7, 22, 2, "stone", 6)
    else:
        for y in (9, 18):
            pic.rect(1, y, 22, 1, "iron", 5)
            pic.rect(1, y + 1, 22, 1, "iron", 2)
        for x in range(2, 23, 5):
            pic.rect(x, 4, 1, 18, "iron", 5)
            pic.rect(x + 1, 5, 1, 17, "iron", 3)
            pic.put(x, 3, "gold", 5)


@item("bread")
def bread(pic):
    rod(pic, 5, 16, 18, 8, 10, "wood", 0.1)
    pic.ellipse(5.5, 15.5, 4.4, 4.6, "wood", 1, 0, 0.05)
    pic.ellipse(18, 8, 4.4, 4.6, "wood", 1, 0, 0.08)
    for x in (7, 11, 15):
        pic.line(x, 16 - (x - 7) * 0.6 - 5, x + 3, 16 - (x - 7) * 0.6 - 1, "wood", 7)


@item("apple")
def apple(pic):
    pic.ellipse(9, 14, 6.5, 7, "red", 1, 0, 0.05)
    pic.ellipse(15, 14, 6.5, 7, "red", 1, 0, -0.02)
    pic.line(12, 8, 13, 3, "bark", 3)
    plate(pic, [(13, 5), (17, 2), (20, 3), (17, 6)], "green", 4)
    pic.rect(6, 10, 2, 2, "red", 6)


@item("carrot")
def carrot(pic):
    for i in range(14):
        rod(pic, 17 - i, 7 + i, 16.4 - i, 7.6 + i, max(1.5, 7.5 - i * 0.45), "rust", 0.12)
    for x, y in ((19, 1), (22, 4), (16, 2), (22, 7)):
        rod(pic, 16, 8, x, y, 2, "green", 0.1)
    for x, y in ((12, 9), (10, 13), (7, 16)):
        pic.line(x, y, x + 2, y + 1, "rust", 3)


@item("cabbage")
def cabbage(pic):
    pic.ellipse(12, 13, 9.5, 8.6, "green", 1, 0, 0.05)
    for x0, y0, x1, y1 in ((12, 20, 12, 7), (12, 17, 6, 10), (12, 17, 18, 10), (12, 12, 8, 6), (12, 12, 16, 6)):
        pic.line(x0, y0, x1, y1, "green", 6)


@item("onion")
def onion(pic):
    pic.ellipse(12, 14, 8, 7, "rust", 1, 0, 0.18)
    rod(pic, 12, 3, 12, 9, 3, "rust", 0.25)
    for x in (8, 12, 16):
        pic.line(12 + (x - 12) * 0.4, 8, x, 18, "rust", 3)
    dots(pic, {"b": ("bone", 5)}, "b.b.b", ".b.b.", x=10, y=21)


@item("mushroom")
def mushroom(pic):
    rod(pic, 12, 11, 12, 21, 6, "bone", 0.12)
    for y in range(3, 13):
        half = 9.5 * math.sqrt(max(0, 1 - ((12.5 - y) / 10) ** 2))
        for x in range(int(12 - half), int(12 + half)):
            pic.shade(x, y, "rust", lit((x - 12) / 10, (y - 13) / 10, 0.7) * 0.85)
    for x, y in ((8, 6), (14, 5), (17, 9), (11, 9), (5, 10)):
        pic.rect(x, y, 2, 2, "bone", 6)


@item("fish", "unknown_fish")
def fish(pic, unknown):
    ramp = "iron" if unknown else "blue"
    pic.ellipse(10, 12, 8.5, 5.4, ramp, 1, 0, -0.25 if unknown else 0.1)
    plate(pic, [(16, 12), (22, 6), (21, 12), (22, 18)], ramp, 2 if unknown else 3)
    plate(pic, [(8, 7), (13, 3), (14, 8)], ramp, 2 if unknown else 3)
    if unknown:
        dots(pic, {"w": ("bone", 7)}, ".www.", "w...w", "...w.", "..w..", ".....", "..w..", x=7, y=9)
    else:
        pic.put(5, 11, "bone", 7)
        pic.put(5, 12, "bone", 0)
        for x in (9, 12, 14):
            pic.line(x, 9, x + 1, 14, ramp, 5)


@item("cheese")
def cheese(pic):
    plate(pic, [(2, 12), (22, 12), (22, 20), (2, 20)], "gold", 4)
    plate(pic, [(2, 12), (16, 4), (22, 12)], "gold", 5)
    for x, y, r in ((7, 16, 1.8), (14, 17, 2.2), (19, 14, 1.4), (14, 9, 1.6)):
        pic.ellipse(x, y, r, r, "gold", 0.2, 0, -0.45)


@item("pie")
def pie(pic):
    pic.ellipse(12, 15, 10.5, 6.5, "iron", 1, 0, 0)
    pic.ellipse(12, 12, 10, 6.5, "wood", 1, 0, 0.15)
    for x in (8, 12, 16):
        pic.line(x - 3, 7, x + 3, 17, "wood", 7)
    pic.ellipse(12, 11, 2.4, 1.8, "red", 1, 0)


@item("stew")
def stew(pic):
    for y in range(11, 21):
        half = 10 - max(0, y - 13) * 0.75
        for x in range(int(12 - half), int(12 + half)):
            pic.shade(x, y, "wood", lit((x - 12) / 10, (y - 13) / 9, 0.7) * 0.8)
    pic.ellipse(12, 10.5, 10, 4.4, "wood", 0.3, 0, 0.1)
    pic.ellipse(12, 10.5, 8, 3, "rust", 0.2, 0, -0.05)
    for x, y, ramp in ((8, 10, "green"), (13, 9, "gold"), (16, 11, "red"), (11, 12, "gold")):
        pic.rect(x, y, 2, 1, ramp, 4)
    for x in (9, 14):
        pic.line(x, 5, x + 1, 2, "bone", 5)


@item("ale")
def ale(pic):
    rod(pic, 10, 6, 10, 21, 13, "wood", 0.05)
    for y in (9, 18):
        pic.rect(4, y, 13, 2, "iron", 4)
    for x, y in ((5, 4), (9, 3), (13, 4), (7, 6), (12, 6)):
        pic.ellipse(x + 1, y + 1, 3, 2.6, "bone", 1, 0, 0.25)
    for x, y in ((17, 10), (18, 10), (19, 11), (20, 12), (20, 13), (20, 14), (20, 15), (19, 16), (18, 17), (17, 17)):
        pic.rect(x, y, 2, 2, "wood", 4)


@item("egg")
def egg(pic):
    for x, y in ((8, 14), (16, 15), (12, 10)):
        pic.ellipse(x, y, 4.6, 5.8, "bone", 1, 0, 0.16)


@item("honey")
def honey(pic):
    rod(pic, 12, 7, 12, 21, 14, "gold", 0.05)
    pic.rect(5, 5, 14, 3, "wood", 5)
    pic.rect(5, 7, 14, 1, "wood", 3)
    pic.rect(7, 12, 10, 5, "bone", 6)
    dots(pic, {"y": ("gold", 3), "k": ("bone", 1)}, "....yk.", "..kyky.", x=9, y=13)


@item("berry")
def berries(pic):
    for x, y in ((8, 14), (15, 14), (11, 18), (12, 10)):
        pic.ellipse(x, y, 4, 4, "violet", 1, 0, -0.02)
        pic.put(x - 2, y - 2, "violet", 6)
    plate(pic, [(11, 6), (6, 2), (4, 6), (8, 8)], "green", 4)
    plate(pic, [(12, 6), (18, 2), (20, 6), (15, 8)], "green", 3)


@item("wheat")
def wheat(pic):
    for top, foot in ((5, 10), (19, 14), (12, 12)):
        rod(pic, foot, 22, top, 6, 1.5, "gold", 0)
        for k in range(4):
            x, y = top + (foot - top) * k * 0.14, 3 + k * 2.6
            for side in (-1, 1):
                dots(pic, {"a": ("gold", 5 if side < 0 else 4), "b": ("gold", 3)}, "a", "a", "b", x=int(x + side), y=int(y))
        pic.put(top, 2, "gold", 6)
    rod(pic, 8, 17, 16, 17, 3, "red")


@item("seeds")
def seeds(pic):
    plate(pic, [(5, 9), (19, 9), (21, 20), (17, 22), (7, 22), (3, 20)], "bone", 4)
    plate(pic, [(7, 3), (17, 3), (18, 9), (6, 9)], "bone", 5)
    rod(pic, 6, 9, 18, 9, 2.4, "rust")
    dots(pic, {"g": ("green", 4), "G": ("green", 5)}, "GG.gg", ".GGg.", "..g..", "..g..", x=10, y=13)


@item("money")
def money(pic):
    for x, y, ramp in ((7, 8, "iron"), (16.5, 9, "rust"), (12, 15, "gold")):
        pic.ellipse(x + 0.3, y + 0.5, 7.7, 7.7, ramp, 1, 0, -1)
        pic.ellipse(x, y, 6.6, 6.6, ramp, 0.6, 0, 0)
        pic.ellipse(x, y, 4.6, 4.6, ramp, 0.2, 0, 0.2)
        pic.rect(x - 1, y - 2, 2, 5, ramp, 3)
        pic.rect(x - 2, y - 1, 4, 1, ramp, 3)


@item("faith")
def faith(pic):
    for i in range(12):
        a = i / 12 * math.tau
        rod(pic, 12 + math.cos(a) * 6, 12 + math.sin(a) * 6, 12 + math.cos(a) * (11 - i % 2 * 2), 12 + math.sin(a) * (11 - i % 2 * 2), 1.6, "flame", 0.25)
    pic.ellipse(12, 12, 6, 6, "gold", 1, 0, 0.15)
    pic.rect(11, 8, 2, 8, "bone", 7)
    pic.rect(9, 10, 6, 2, "bone", 7)


@item("r", "g", "b", "v")
def tech_point(pic, kind):
    ramp = ("red", "green", "blue", "violet")[kind]
    if kind == 0:
        for points, level in (([(12, 2), (12, 12), (3, 12)], 5), ([(12, 2), (21, 12), (12, 12)], 4),
                              ([(3, 12), (12, 12), (12, 22)], 3), ([(12, 12), (21, 12), (12, 22)], 2)):
            pic.polygon(points, ramp, level)
        pic.polygon([(12, 7), (16, 12), (12, 17), (8, 12)], ramp, 5)
    elif kind == 1:
        pic.ellipse(12, 12, 9, 9, ramp, 1, 0, 0.08)
    elif kind == 2:
        pic.ellipse(12, 14.5, 7.5, 7.5, ramp, 1, 0, 0.08)
        pic.polygon([(12, 1), (18, 11), (6, 11)], ramp, 4)
        pic.polygon([(12, 1), (12, 11), (6, 11)], ramp, 5)
    else:
        for y in range(24):
            for x in range(24):
                dx, dy = abs(x + 0.5 - 12) / 11, abs(y + 0.5 - 12) / 11
                if math.sqrt(dx) + math.sqrt(dy) < 1.02:
                    pic.put(x, y, ramp, 6 if dx + dy < 0.25 else 5 if x + y < 23 else 3)
    pic.rect(9, 9, 2, 2, ramp, 6)


@item("paper", "burial_paper")
def sheet(pic, sealed):
    plate(pic, [(5, 2), (19, 2), (19, 19), (16, 22), (5, 22)], "bone", 6)
    for y in range(6, 18, 3):
        pic.rect(8, y, 8 - (y % 2) * 2, 1, "bone", 3)
    pic.polygon([(16, 19), (19, 19), (16, 22)], "bone", 4)
    if sealed:
        pic.ellipse(12, 17, 3.4, 3.4, "red", 1, 0)
        pic.rect(11, 20, 1, 3, "red", 3)
        pic.rect(13, 20, 1, 3, "red", 2)


@item("exhume_permit")
def exhume_permit(pic):
    sheet(pic, False)
    pic.rect(11, 6, 2, 8, "wood", 3)
    pic.rect(9, 5, 6, 2, "wood", 4)
    pic.polygon([(9, 13), (15, 13), (15, 17), (12, 20), (9, 17)], "iron", 3)


@item("story")
def story(pic):
    sheet(pic, False)
    rod(pic, 14, 17, 21, 4, 3, "violet")
    pic.line(13, 19, 15, 15, "iron", 2)


@item("book", "sermon")
def book(pic, holy):
    ramp = "red" if holy else "blue"
    plate(pic, [(5, 4), (17, 2), (20, 17), (8, 20)], ramp, 3)
    pic.polygon([(8, 20), (20, 17), (20, 19), (8, 22)], "bone", 6)
    pic.line(5, 4, 8, 21, ramp, 1)
    if holy:
        pic.line(12, 6, 14, 15, "gold", 5)
        pic.line(9, 10, 16, 8, "gold", 5)
    else:
        pic.line(9, 7, 15, 6, "gold", 5)
        pic.line(9, 9, 15, 8, "gold", 4)


@item("bait")
def worm(pic):
    for i in range(34):
        t = i / 33
        x, y = 4 + t * 16, 12 + math.sin(t * 8) * 5
        pic.ellipse(x, y, 2, 2, "skin", 1, 0, -0.1 if i // 3 % 2 else 0.05)


@item("clapper")
def clapper(pic):
    rod(pic, 6, 6, 21, 21, 2.8, "iron")
    for i in range(40):
        a = i / 40 * math.tau
        for r in (2, 3):
            pic.put(4.5 + math.cos(a) * r, 4.5 + math.sin(a) * r, "iron", 5 if a > 3 else 3)
    for y in range(-5, 6):
        for x in range(-5, 6):
            if x * x + y * y <= 22:
                pic.put(15 + x, 15 + y, "gold", 5 if x + y < -3 else 4 if x + y < 1 else 3 if x + y < 5 else 2)


@item("key")
def key(pic):
    for i in range(60):
        a = i / 60 * math.tau
        for r in (3.4, 4.4, 5.2):
            pic.put(7 + math.cos(a) * r, 7 + math.sin(a) * r, "gold", 5 if a > 3 else 3)
    rod(pic, 10, 10, 21, 21, 2.8, "gold")
    rod(pic, 17, 19, 20, 16, 2.4, "gold")
    rod(pic, 14, 16, 17, 13, 2.4, "gold")


@item("flowers")
def flowers(pic):
    for x in (7, 12, 17):
        rod(pic, 12, 21, x, 8, 1.6, "green", 0.05)
    for x, y, ramp in ((6, 7, "violet"), (12, 5, "bone"), (18, 7, "red"), (9, 11, "red"), (15, 11, "violet")):
        for dx, dy in ((-2, 0), (2, 0), (0, -2), (0, 2)):
            pic.rect(x + dx * 0.8, y + dy * 0.8, 2, 2, ramp, 5 - (dx + dy > 0))
        pic.rect(x, y, 2, 2, "gold", 5)
    rod(pic, 8, 17, 16, 17, 3, "bone", 0.15)


@item("helmet", "armor")
def armour(pic, chest):
    if chest:
        plate(pic, [(3, 5), (8, 3), (12, 6), (16, 3), (21, 5), (21, 11), (18, 11), (18, 21), (6, 21), (6, 11), (3, 11)], "iron", 4)
        pic.line(12, 7, 12, 20, "iron", 2)
        pic.rect(6, 17, 12, 2, "wood", 3)
        pic.rect(11, 17, 2, 2, "gold", 5)
    else:
        pic.ellipse(12, 12, 9, 9, "iron", 1, 0, 0.05)
        pic.rect(2, 15, 20, 10, "iron", 0)
        for y in range(15, 24):
            for x in range(24):
                pic.clear(x, y)
        plate(pic, [(3, 14), (21, 14), (21, 20), (16, 21), (15, 16), (9, 16), (8, 21), (3, 20)], "iron", 3)
        pic.rect(11, 3, 2, 16, "gold", 4)


@item("lantern", "torch")
def lantern(pic, torch):
    if torch:
        rod(pic, 10, 22, 12, 11, 3.4, "wood")
        pic.ellipse(12, 9, 4.4, 4.6, "flame", 1, 0, 0.05)
        pic.polygon([(12, 1), (16, 9), (8, 9)], "flame", 3)
        pic.ellipse(12, 10, 2.4, 3, "flame", 1, 0, 0.5)
        return
    rod(pic, 12, 8, 12, 20, 11, "flame", 0.2)
    pic.ellipse(12, 14, 2.6, 4, "flame", 1, 0, 0.6)
    for x in (6, 12, 17):
        pic.rect(x, 8, 1, 12, "iron", 3)
    plate(pic, [(5, 8), (12, 4), (19, 8)], "iron", 4)
    plate(pic, [(5, 19), (19, 19), (19, 22), (5, 22)], "iron", 3)
    for x, y in ((10, 3), (11, 2), (12, 2), (13, 3), (13, 4), (10, 4)):
        pic.put(x, y, "iron", 5)


@item("box_goods")
def crate_of_goods(pic):
    plate(pic, [(5, 3), (19, 3), (22, 8), (2, 8)], "wood", 6)
    for k in range(3):
        plank(pic, 2, 8 + k * 5, 20, 5, "wood", 4, k, upright=False)
    for x in (2, 19):
        plank(pic, x, 8, 3, 15, "wood", 5, x)
    pic.rect(8, 3, 2, 20, "bone", 5)
    pic.rect(9, 8, 1, 15, "bone", 4)
    plate(pic, [(12, 11), (18, 11), (18, 18), (12, 18)], "bone", 6)
    dots(pic, {"r": ("red", 3)}, ".rr.", "rrrr", ".rr.", x=13, y=13)


@item("porter_backpack")
def basket(pic):
    for x, top in ((8, 1), (12, 3), (16, 2)):
        rod(pic, x, top, 12 + (x - 12) * 0.6, 9, 3.4, "bark", 0.1)
    for x, y in plate(pic, [(4, 8), (20, 8), (17, 23), (7, 23)], "gold", 3):
        pic.add(x, y, -((x // 2 + y // 2) % 2))
    rod(pic, 3, 8, 21, 8, 3, "wood", 0.1)
    for side in (-1, 1):
        rod(pic, 12 + side * 3, 9, 12 + side * 10, 15, 2, "red", -0.2)
        rod(pic, 12 + side * 10, 15, 12 + side * 5, 22, 2, "red", -0.3)


@item("coins")
def old_coins(pic):
    for k, y in enumerate(range(19, 5, -3)):
        x = 7.5 + k % 2
        pic.ellipse(x, y + 1.2, 6.4, 3, "wood", 0.2, 0, -0.45)
        pic.ellipse(x, y, 6.4, 2.6, "wood", 0.1, 0, 0.08)
    pic.ellipse(7.5, 7, 3.6, 1.3, "wood", 0.1, 0, -0.1)
    pic.ellipse(16.3, 16.3, 7.2, 7.2, "wood", 1, 0, -1)
    pic.ellipse(16, 16, 6.2, 6.2, "wood", 0.4, 0, 0.12)
    pic.ellipse(16, 16, 4.6, 4.6, "wood", 0.1, 0, -0.14)
    dots(pic, {"c": ("wood", 7)}, "c.cc.c", "cccccc", ".cccc.", ".cccc.", x=13, y=14)
    for x, y in ((18, 19), (3, 15)):
        dots(pic, {"v": ("green", 4), "V": ("green", 3)}, ".vV", "vV.", x=x, y=y)


@item("box_vegetables")
def vegetable_crate(pic):
    pic.ellipse(7, 8, 4.5, 4.5, "green", 1, 0)
    pic.ellipse(13, 7, 4, 4, "leaf", 1, 0, 0.15)
    rod(pic, 17, 11, 20, 3, 4, "flame", -0.15)
    for k in range(3):
        plank(pic, 2, 10 + k * 4, 20, 4, "wood", 4, k, upright=False)
    for x in (2, 18):
        plank(pic, x, 10, 4, 12, "wood", 5, x)


@item("zombie")
def zombie(pic):
    pic.ellipse(12, 10, 7.5, 8, "dead", 1, 0, 0.05)
    plate(pic, [(4, 18), (20, 18), (22, 23), (2, 23)], "bark", 4)
    pic.rect(9, 17, 6, 3, "dead", 3)
    for x in (8, 14):
        pic.rect(x, 9, 3, 3, "bone", 7)
        pic.put(x + 1, 10, "bone", 0)
    pic.rect(9, 14, 6, 1, "dead", 1)
    pic.put(11, 15, "bone", 6)
    for x in range(5, 19):
        pic.put(x, 3 + abs(x - 12) // 3, "bark", 2)
        pic.put(x, 4 + abs(x - 12) // 3, "bark", 3 if x % 3 else 2)
    pic.line(15, 5, 17, 8, "red", 3)


@item("additem")
def plus(pic):
    pic.rect(10, 5, 4, 14, "bone", 6)
    pic.rect(5, 10, 14, 4, "bone", 6)
    bevel(pic, [(x, y) for y in range(24) for x in range(24) if pic.get(x, y)], "bone")


@item("b_remove")
def remove(pic):
    rod(pic, 5, 5, 19, 19, 4, "red", 0.1)
    rod(pic, 19, 5, 5, 19, 4, "red", 0.1)


@item("b_hammer")
def build(pic):
    hammer(pic, 1)


@item("b_grave_place")
def place(pic):
    pic.ellipse(12, 17, 10, 5, "earth", 1, 0, 0.05)
    made = slab(rounded(6, 13), 2, "stone", 4, 21, 0).cut()
    pic.blit(made, 12 - made.w // 2, 1)


def legs(pic, y, h, *places):
    for x in places:
        plank(pic, x, y, 3, h, "wood", 3, x)


@item("b_working_table")
def small_bench(pic):
    legs(pic, 14, 8, 3, 18)
    plank(pic, 5, 18, 14, 2, "wood", 3, 2, upright=False)
    plate(pic, [(3, 8), (21, 8), (23, 13), (1, 13)], "wood", 5)
    for x in range(4, 22, 3):
        pic.put(x, 10, "wood", 4)
    pic.rect(1, 13, 22, 2, "wood", 3)
    pic.rect(1, 13, 22, 1, "wood", 4)
    dots(pic, {"i": ("iron", 6), "I": ("iron", 4), "j": ("iron", 2)}, "iiII..", ".jIIj.", "..Ij..", ".iIIj.", x=2, y=7)
    pic.line(12, 11, 17, 7, "rust", 4)
    pic.line(12, 12, 17, 8, "rust", 2)
    dots(pic, {"i": ("iron", 6), "I": ("iron", 4), "j": ("iron", 2)}, "ii..", "iIIi", ".jIj", "..j.", x=15, y=4)


@item("b_autopsi_table")
def small_slab(pic):
    for x in (4, 16):
        pic.rect(x, 16, 4, 6, "stone", 3)
        pic.rect(x, 18, 4, 1, "stone", 2)
        pic.rect(x, 16, 1, 6, "stone", 4)
    plate(pic, [(2, 7), (22, 7), (22, 14), (2, 14)], "stone", 5)
    pic.rect(2, 14, 20, 3, "stone", 3)
    pic.rect(2, 16, 20, 1, "stone", 2)
    dots(pic, {"s": ("skin", 5), "S": ("skin", 4), "h": ("bark", 3), "w": ("bone", 7), "b": ("bone", 6), "B": ("bone", 4)},
         "....ww........ss", ".hss.wwbbbb..bsS", "hhsSwwbbbbbbbbbS", "hhSSwbbbbbbbbbBB", ".hS.wbBbbBbbBbBB", "....BB.BB.BB.BB.", x=4, y=6)
    pic.rect(18, 14, 1, 3, "red", 3)


@item("b_chest")
def small_chest(pic):
    for y in range(5, 12):
        pic.rect(2 + (y == 5), y, 20 - 2 * (y == 5), 1, "wood", 6 - (y - 4) // 3)
    for y in (12, 16):
        plank(pic, 2, y, 20, 5, "wood", 4, y, upright=False)
    pic.rect(2, 11, 20, 1, "wood", 1)
    for x in (4, 17):
        for y in range(5, 21):
            pic.put(x, y, "iron", 6 if y < 8 else 5)
            pic.put(x + 1, y, "iron", 4 if y < 8 else 3)
    plate(pic, [(10, 9), (14, 9), (14, 15), (10, 15)], "gold", 4)
    pic.rect(11, 12, 2, 2, "gold", 0)


@item("z_builder_desk")
def small_desk(pic):
    legs(pic, 15, 7, 3, 18)
    plate(pic, [(4, 4), (20, 4), (23, 15), (1, 15)], "wood", 4)
    pic.rect(1, 15, 22, 2, "wood", 3)
    plate(pic, [(7, 5), (18, 5), (20, 13), (6, 13)], "blue", 3)
    dots(pic, {"l": ("blue", 5)}, "...l...", "..l.l..", ".l...l.", "lllllll", ".l.l.l.", ".l.l.l.", x=9, y=6)
    dots(pic, {"g": ("gold", 5), "G": ("gold", 3)}, "..g", ".gG", "gG.", x=19, y=2)


def framed(draw, *numbers):
    """The drawing with an outline, which may reach the border of the canvas."""
    pic = Picture(24, 24)
    draw(pic, *numbers)
    wide = Picture(26, 26)
    wide.blit(pic, 1, 1)
    wide.outline(soft=False)
    result = Picture(24, 24)
    result.blit(wide, -1, -1)
    return result


def make():
    for name, (draw, number) in ITEMS.items():
        yield "i_" + name, framed(draw) if number is None else framed(draw, number), "frame"
