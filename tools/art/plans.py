"""Small pictures, 24 x 24, of what is built, worked at and learned: content/sprites/items/.

`i_b_<object>` heads the window of a station and stands for its plan, `i_z_<object>` does so for what a script opens.
"""
import math

from houses import arch, flames
from items import dots, framed, legs, plate, rod
from material import masonry, plank

PICTURES = {}
METAL = {"i": ("iron", 6), "I": ("iron", 4), "j": ("iron", 2)}
SPARK = {"g": ("gold", 5), "G": ("bone", 7)}


def picture(name):
    def keep(draw):
        PICTURES[name] = draw
        return draw
    return keep


def wooden_table(pic, top):
    legs(pic, top + 5, 17 - top, 3, 18)
    plate(pic, [(3, top), (21, top), (23, top + 5), (1, top + 5)], "wood", 5)
    pic.rect(1, top + 5, 22, 2, "wood", 3)


def stone_table(pic, top, ramp):
    for x in (4, 16):
        plate(pic, [(x, top + 7), (x + 4, top + 7), (x + 4, 22), (x, 22)], ramp, 3)
    plate(pic, [(2, top), (22, top), (22, top + 6), (2, top + 6)], ramp, 5)
    pic.rect(2, top + 6, 20, 2, ramp, 3)


def bottle(pic, x, bottom, ramp, r):
    pic.rect(x - 1, bottom - 2 * r - 3, 2, 4, "blue", 6)
    pic.rect(x - 1, bottom - 2 * r - 4, 2, 1, "wood", 4)
    pic.ellipse(x, bottom - r, r, r, ramp, 1, 0, 0.05)


def open_book(pic, x, y, half, height):
    pic.rect(x - half - 1, y + 1, 2 * half + 2, height, "red", 2)
    for left, level in ((x - half, 7), (x, 6)):
        pic.rect(left, y, half, height, "bone", level)
        for line in range(y + 2, y + height - 1, 2):
            pic.rect(left + 1, line, half - 2, 1, "bone", 3)


def taper(pic, x, bottom, height):
    pic.rect(x, bottom - height, 2, height, "bone", 7)
    pic.rect(x + 1, bottom - height, 1, height, "bone", 5)
    dots(pic, {"f": ("flame", 4), "F": ("flame", 6)}, "f.", "Ff", "Ff", x=x, y=bottom - height - 3)


def quill(pic, x, y, size):
    """Its tip is at x, y."""
    at = [(x + size * a, y - size * b) for a, b in ((1, 1.1), (0.98, 0.7), (0.65, 0.35), (0.25, 0.28), (0.3, 0.62), (0.6, 0.98))]
    plate(pic, at, "bone", 6)
    pic.line(x, y, x + size * 0.8, y - size * 0.9, "bone", 3)


def spark(pic, x, y):
    dots(pic, SPARK, ".g.", "gGg", ".g.", x=x, y=y)


# ---- Stations and plans ----

@picture("b_furnace")
def furnace(pic):
    masonry(pic, 0, 0, 24, 24, "rust", 3, 3, 3, 5)
    for y in range(24):
        half = 3 if y < 7 else 9.4 * math.sqrt(1 - max(0, 16 - y) ** 2 / 100)
        for x in range(24):
            if y < 2 or y > 19 or abs(x - 11.5) > half:
                pic.clear(x, y)
            elif abs(x - 11.5) > half - 2:
                pic.add(x, y, 1 if x < 12 else -1)
    plate(pic, [(8, 1), (16, 1), (16, 3), (8, 3)], "stone", 5)
    plate(pic, [(2, 20), (22, 20), (22, 23), (2, 23)], "stone", 4)
    arch(pic, 12, 20, 5, 9, "stone", 5)
    arch(pic, 12, 20, 4, 8)
    flames(pic, 12, 19, 3, 6, 1)


@picture("b_saw_pit")
def saw_pit(pic):
    for x in (5, 18):
        rod(pic, x - 3, 23, x + 2, 13, 2, "wood")
        rod(pic, x + 3, 23, x - 2, 13, 2, "wood", -0.15)
    rod(pic, 1, 14, 21, 14, 7, "bark", 0.05)
    pic.ellipse(21, 14, 2, 3.5, "wood", 0.2, 0, 0.25)
    plate(pic, [(9, 3), (13, 3), (13, 13), (9, 13)], "iron", 5)
    for y in range(4, 12, 2):
        pic.put(13, y, "iron", 5)
    rod(pic, 6, 2.5, 16, 2.5, 3, "wood", 0.1)


@picture("b_cooking_pot")
def cooking_pot(pic):
    rod(pic, 2, 23, 12.5, 1, 2, "wood")
    rod(pic, 22, 23, 11.5, 1, 2, "wood", -0.1)
    pic.line(12, 4, 12, 9, "iron", 4)
    flames(pic, 12, 22, 5, 5, 2)
    pic.ellipse(12, 14, 6.5, 5.5, "iron", 1, 0, -0.08)
    pic.ellipse(12, 11, 5.5, 2, "rust", 0.2, 0, 0.05)


@picture("b_pew")
def pew(pic):
    for y in (5, 9):
        plank(pic, 3, y, 18, 3, "wood", 4, y, upright=False)
    plate(pic, [(3, 13), (21, 13), (21, 17), (3, 17)], "red", 3)
    pic.rect(3, 17, 18, 2, "wood", 3)
    for x in (1, 20):
        plank(pic, x, 4, 3, 18, "wood", 4, x)
        pic.ellipse(x + 1.5, 3.5, 2, 2, "wood", 1, 0, 0.15)


@picture("b_candle_stand")
def candle_stand(pic):
    pic.ellipse(12, 21, 5.5, 2, "gold", 0.8, 0)
    rod(pic, 12, 12, 12, 21, 2.4, "gold")
    pic.ellipse(12, 16.5, 2.4, 1.8, "gold", 1, 0)
    rod(pic, 4, 13, 20, 13, 2, "gold", 0.05)
    for x, height in ((5, 5), (11, 8), (17, 5)):
        taper(pic, x, 12, height)


@picture("b_grave_lamp")
def grave_lamp(pic):
    pic.ellipse(12, 21.5, 6, 2, "grass", 0.6, 0)
    rod(pic, 12, 12, 12, 22, 2.4, "iron", -0.1)
    plate(pic, [(7, 5), (17, 5), (15.5, 13), (8.5, 13)], "flame", 4)
    pic.rect(11, 7, 2, 4, "flame", 6)
    dots(pic, METAL, ".....ii.....", "...iiIIjj...", ".iiIIIIIIjj.", "iIIIIIjjjjjj", x=6, y=1)
    dots(pic, METAL, "iIIIIjjj", ".IIjjjj.", x=8, y=12)


@picture("b_paling")
def paling(pic):
    for y in (10, 17):
        plank(pic, 1, y, 22, 2, "bark", 3, y, upright=False)
    for x in (2, 10, 18):
        plate(pic, [(x, 6), (x + 2, 2), (x + 4, 6), (x + 4, 22), (x, 22)], "wood", 5)
        for y in (10, 17):
            pic.put(x + 2, y, "iron", 2)


@picture("b_flower_bed")
def flower_bed(pic):
    pic.ellipse(12, 18, 11, 4.5, "earth", 0.7, 0, -0.15)
    for x, y, ramp in ((5, 9, "red"), (12, 5, "bone"), (18, 10, "violet")):
        pic.line(x, y, x, 18, "leaf", 4)
        dots(pic, {"l": ("leaf", 5), "L": ("leaf", 4)}, "l...L", ".l.L.", x=x - 2, y=14)
        dots(pic, {"p": (ramp, 5 + (ramp == "bone") * 2), "P": (ramp, 4 + (ramp == "bone")), "g": ("gold", 5)},
             ".ppp.", "pppPP", "ppgPP", "pPPPP", ".PPP.", x=x - 2, y=y - 2)


@picture("b_garden_empty")
def garden_bed(pic):
    plate(pic, [(3, 9), (21, 9), (23, 19), (1, 19)], "earth", 3)
    for y in (12, 16):
        pic.rect(3, y, 18, 1, "earth", 2)
        pic.rect(3, y + 1, 18, 1, "earth", 4)
    plank(pic, 1, 19, 22, 3, "wood", 4, 1, upright=False)
    for x, y in ((3, 6), (9, 10), (15, 5)):
        dots(pic, {"l": ("green", 5), "L": ("green", 4)}, "ll..ll", "lLlLLL", ".LLLL.", "..lL..", "..lL..", "..LL..", x=x, y=y)


@picture("b_writing_desk")
def writing_desk(pic):
    wooden_table(pic, 11)
    plate(pic, [(5, 8), (13, 8), (14, 15), (4, 15)], "bone", 6)
    for y in (10, 12):
        pic.rect(6, y, 6, 1, "bone", 3)
    quill(pic, 16, 10, 7)
    dots(pic, {"b": ("blue", 3), "B": ("blue", 1)}, ".BB.", "bbBB", "bBBB", "BBBB", x=15, y=11)


@picture("b_study_desk")
def study_desk(pic):
    wooden_table(pic, 11)
    for k, ramp in enumerate(("blue", "green", "red")):
        plate(pic, [(2 + k % 2, 11 - k * 3), (9 + k % 2, 11 - k * 3), (9 + k % 2, 14 - k * 3), (2 + k % 2, 14 - k * 3)], ramp, 3)
    open_book(pic, 16, 7, 5, 7)


@picture("b_mortar")
def mortar(pic):
    plate(pic, [(8, 19), (16, 19), (18, 23), (6, 23)], "stone", 4)
    pic.ellipse(12, 13, 9, 8, "stone", 1, 0)
    for y in range(4, 10):
        for x in range(24):
            pic.clear(x, y)
    pic.ellipse(12, 10, 9.5, 3.2, "stone", 0.1, 0, 0.2)
    pic.ellipse(12, 10, 7, 1.8, "green", 0.1, 0, -0.3)
    rod(pic, 12, 11, 19, 2, 3.6, "wood", 0.1)


@picture("b_alchemy_table")
def alchemy_table(pic):
    wooden_table(pic, 13)
    for k in range(11):
        pic.put(7 + k, 3 - math.sin(k / 10 * math.pi) * 2 + k * 0.45, "gold", 4)
    bottle(pic, 7, 16, "green", 4.5)
    bottle(pic, 17, 17, "violet", 3)


@picture("b_embalming_table")
def embalming_table(pic):
    stone_table(pic, 11, "wall")
    for x, ramp, r in ((6, "gold", 3), (13, "green", 2.5), (19, "blue", 2)):
        bottle(pic, x, 15, ramp, r)


@picture("b_pyre")
def pyre(pic):
    flames(pic, 12, 13, 7, 14, 1)
    for k, y in enumerate((13.5, 17, 20.5)):
        rod(pic, 5 - 2 * k, y, 19 + 2 * k, y, 3.4, "bark")
        for x in range(7 - k * 2, 19 + k * 2, 5):
            dots(pic, {"w": ("wood", 6), "W": ("wood", 4)}, "ww", "wW", x=x, y=int(y) - 2)


@picture("z_church_pulpit")
def pulpit(pic):
    plank(pic, 6, 9, 12, 12, "wood", 3, 2)
    plank(pic, 4, 20, 16, 3, "wood", 4, 1, upright=False)
    plate(pic, [(4, 4), (20, 4), (22, 10), (2, 10)], "wood", 5)
    open_book(pic, 12, 1, 5, 6)
    plate(pic, [(8, 10), (16, 10), (16, 17), (12, 20), (8, 17)], "violet", 3)
    dots(pic, {"g": ("gold", 5)}, ".gg.", "gggg", ".gg.", ".gg.", ".gg.", x=10, y=12)


@picture("z_waking_table")
def waking_table(pic):
    stone_table(pic, 12, "slate")
    for x in (3, 21):
        rod(pic, x, 5, x, 22, 2, "iron")
        pic.rect(x - 1, 8, 2, 3, "gold", 4)
        pic.ellipse(x, 4.5, 2.5, 2.5, "iron", 1, 0, 0.15)
    zigzag = ((6, 4), (9, 2), (11, 7), (14, 2), (16, 6), (18, 4))
    for start, end in zip(zigzag, zigzag[1:]):
        pic.line(*start, *end, "green", 6)
    for x in (8, 15):
        pic.rect(x, 12, 1, 8, "wood", 3)


@picture("z_corpse_bed")
def slab(pic):
    masonry(pic, 2, 15, 20, 7, "stone", 3, 2, 4, 8)
    plate(pic, [(1, 8), (23, 8), (23, 15), (1, 15)], "stone", 4)
    rod(pic, 7, 10, 21, 10, 5, "bone", 0.15)
    pic.ellipse(5.5, 9, 3, 3, "bone", 1, 0, 0.15)
    pic.ellipse(19.5, 8, 1.6, 2.5, "bone", 1, 0, 0.15)


@picture("z_porter_post")
def porter_post(pic):
    plank(pic, 2, 19, 20, 4, "wood", 4, 1, upright=False)
    plank(pic, 3, 1, 3, 18, "wood", 4, 2)
    plank(pic, 2, 2, 19, 2, "wood", 5, 3, upright=False)
    plate(pic, [(8, 4), (20, 4), (20, 17), (14, 14), (8, 17)], "green", 3)
    dots(pic, {"b": ("bone", 7)}, ".....b..", ".....bb.", "bbbbbbbb", ".....bb.", ".....b..", x=10, y=6)


# ---- The branches of the tech tree, and what it gives for good ----

@picture("tbranch_1")
def anvil(pic):
    plate(pic, [(7, 18), (18, 18), (20, 22), (5, 22)], "iron", 3)
    plate(pic, [(9, 14), (16, 14), (15, 19), (10, 19)], "iron", 3)
    plate(pic, [(1, 9), (22, 9), (22, 13), (18, 15), (8, 15), (4, 13)], "iron", 4)
    pic.rect(3, 9, 18, 1, "iron", 6)
    plate(pic, [(10, 6), (17, 6), (18, 9), (9, 9)], "flame", 4)
    spark(pic, 4, 3)
    spark(pic, 18, 1)


@picture("tbranch_2")
def chapel(pic):
    plate(pic, [(10, 14), (22, 14), (22, 22), (10, 22)], "wall", 5)
    plate(pic, [(10, 9), (20, 9), (23, 15), (10, 15)], "slate", 3)
    plate(pic, [(3, 9), (11, 9), (11, 22), (3, 22)], "wall", 6)
    plate(pic, [(7, 0), (12, 10), (2, 10)], "slate", 4)
    arch(pic, 7, 22, 2, 6, "wood", 2)
    for x, y in ((6, 11), (14, 17), (18, 17)):
        pic.rect(x, y, 2, 3, "flame", 4)


@picture("tbranch_3")
def coffin(pic):
    plate(pic, [(9, 1), (15, 1), (19, 8), (16, 23), (8, 23), (5, 8)], "wood", 3)
    plate(pic, [(10, 3), (14, 3), (17, 8), (14.5, 21), (9.5, 21), (7, 8)], "wood", 4)
    pic.rect(11, 6, 2, 10, "bone", 7)
    pic.rect(9, 8, 6, 2, "bone", 7)


@picture("perk_smelter")
def crucible(pic):
    plate(pic, [(10, 18), (22, 18), (21, 23), (11, 23)], "stone", 4)
    pic.rect(12, 18, 8, 2, "flame", 4)
    rod(pic, 1, 17, 6, 9, 2, "wood")
    plate(pic, [(3, 5), (11, 1), (16, 9), (10, 13), (5, 11)], "iron", 3)
    rod(pic, 11.5, 2, 15.5, 8, 2.4, "flame", 0.15)
    rod(pic, 16, 7, 16, 19, 2, "flame", 0.25)
    spark(pic, 19, 12)


@picture("perk_penman")
def flourish(pic):
    plate(pic, [(2, 12), (19, 12), (21, 22), (3, 22)], "bone", 5)
    for k in range(44):
        pic.put(5 + k * 0.28 + math.cos(k * 0.45) * 1.4, 18 + math.sin(k * 0.45) * 1.8, "blue", 2)
    quill(pic, 10, 15, 13)
    pic.line(9, 16, 12, 13, "gold", 4)
    spark(pic, 3, 4)


@picture("perk_sure_footed")
def boot(pic):
    plate(pic, [(8, 3), (16, 3), (16, 13), (22, 16), (22, 20), (8, 20)], "wood", 3)
    plate(pic, [(7, 2), (17, 2), (17, 6), (7, 6)], "wood", 5)
    pic.rect(8, 20, 5, 2, "bark", 3)
    pic.rect(15, 20, 8, 2, "bark", 3)
    dots(pic, {"g": ("gold", 5)}, "ggg", "...", "ggg", "...", ".ggg", x=13, y=8)
    for y, length in ((9, 5), (13, 4), (17, 5)):
        pic.rect(6 - length, y, length, 1, "blue", 5)


def make():
    for name, draw in PICTURES.items():
        yield "i_" + name, framed(draw), "frame"
