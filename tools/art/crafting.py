"""What crafts, alchemy and the stations' windows show: content/sprites/crafting/."""
import math

import icons
from items import ITEMS, dots, framed, plate, rod
from pixel import Picture, noise

STUFFS = {"ash": "stone", "salt": "bone", "water": "blue", "oil": "gold", "green": "green", "violet": "violet"}


def powder(pic, ramp):
    plate(pic, [(2, 20), (7, 14), (11, 8), (13, 8), (17, 14), (22, 20), (17, 22), (7, 22)], ramp, 5)
    for y in range(9, 22):
        for x in range(3, 22):
            if pic.get(x, y) and (x > 8 + y // 3 or noise(x, y, 3) > 0.85):
                pic.add(x, y, -1)


def drop(pic, ramp):
    plate(pic, [(12, 1), (18, 13), (6, 13)], ramp, 4)
    pic.ellipse(12, 15, 7, 7, ramp, 1, 0, 0.1)
    pic.rect(8, 13, 1, 3, "bone", 7)


def essence(pic, ramp):
    for i in range(60):
        angle, reach = i * 0.2, 1 + i * 0.15
        pic.rect(int(11 + math.cos(angle) * reach), int(11 + math.sin(angle) * reach), 2, 2, ramp, 6 - i // 20)


def goo(pic, ramp):
    for x, y, rx, ry in ((12, 18, 10, 4), (10, 14, 6, 5), (17, 15, 3, 3), (15, 6, 2, 2)):
        pic.ellipse(x, y, rx, ry, ramp, 1, 0, -0.05)


def jar(pic, ramp):
    rod(pic, 12, 7, 12, 22, 13, ramp, -0.05)
    plate(pic, [(6, 3), (18, 3), (18, 7), (6, 7)], "wood", 4)
    pic.rect(8, 12, 8, 6, "bone", 6)
    dots(pic, {"k": ("bone", 2)}, ".kk.", "kkkk", ".kk.", ".kk.", x=10, y=13)


def slop(pic):
    pic.ellipse(12, 14, 10, 8, "wood", 1, 0)
    pic.ellipse(12, 10, 9, 4, "dead", 0.5, 0.5)


def fire(pic):
    for ramp_level, points in ((2, [(12, 1), (15, 8), (18, 5), (21, 15), (17, 22), (7, 22), (3, 15), (6, 8), (8, 11)]),
                               (3, [(12, 7), (17, 15), (15, 22), (9, 22), (6, 16)]), (5, [(12, 13), (15, 19), (12, 22), (9, 19)])):
        pic.polygon(points, "flame", ramp_level)


def chisel(pic):
    rod(pic, 13, 11, 21, 3, 5, "wood")
    plate(pic, [(11, 10), (14, 13), (5, 22), (2, 22), (2, 19)], "iron", 4)
    rod(pic, 12, 12, 14, 10, 6, "gold")


def unknown(pic):
    rows = (".gggg.", "gG..gg", "....gG", "...gG.", "..gG..", "..gG..", "......", "..gG..")
    dots(pic, {"g": ("gold", 5), "G": ("gold", 4)}, *["".join(c * 2 for c in row) for row in rows for _ in range(2)], x=6, y=4)


def stitches(pic):
    pic.ellipse(12, 12, 10, 8, "dead", 1, 0)
    pic.line(4, 15, 19, 9, "red", 2)
    for x in range(6, 19, 4):
        pic.line(x, 16 - x // 2 - 1, x + 1, 20 - x // 2, "bone", 7)


def inspired(pic):
    """A quill that shines."""
    plate(pic, [(21, 2), (20, 9), (14, 15), (8, 16), (9, 10), (14, 4)], "bone", 6)
    pic.line(3, 21, 17, 6, "gold", 3)
    for x, y in ((3, 4), (17, 17)):
        dots(pic, {"g": ("gold", 5)}, ".g.", "ggg", ".g.", x=x, y=y)


def brimming(pic):
    for ramp, x, y in (("red", 7, 16), ("green", 17, 16), ("blue", 12, 7)):
        pic.ellipse(x, y, 5, 5, ramp, 1, 0, 0.1)


def outlined(size, draw):
    pic = Picture(size + 2, size + 2)
    draw(pic)
    pic.outline(soft=False)
    return pic


def slot(ramp, level):
    """A dark socket with the shape of the skull that is to come."""
    pic = Picture(13, 12)
    pic.rect(0, 0, 13, 12, "bone", 2)
    pic.rect(1, 1, 11, 10, "bone", 1)
    for y, row in enumerate(icons.SKULL):
        for x, sign in enumerate(row):
            if sign in "56":
                pic.put(3 + x, 2 + y, ramp, level)
    return pic


def frame():
    pic = Picture(9, 9)
    pic.rect(0, 0, 9, 9, "gold", 3)
    pic.rect(1, 1, 7, 7, "gold", 5)
    for x in range(2, 7):
        for y in range(2, 7):
            pic.clear(x, y)
    return pic


def make():
    for name, ramp in STUFFS.items():
        kind, draw = {"ash": ("powder", powder), "salt": ("powder", powder), "water": ("drop", drop),
                      "oil": ("drop", drop)}.get(name, ("alchemy_3", essence))
        yield f"i_{kind}_{name}", framed(draw, ramp), "frame"
        yield "i_goo_" + name, framed(goo, ramp), "frame"
    yield "i_balm", framed(jar, "gold"), "frame"
    yield "i_lye", framed(jar, "dead"), "frame"
    for name, draw in (("i_slop", slop), ("i_fire", fire), ("i_chisel", chisel), ("i_unknown", unknown),
                       ("i_surgeon_mistake", stitches), ("b_buff_inspired", inspired), ("b_buff_brimming", brimming)):
        yield name, framed(draw), "frame"
    for tab, item in (("other", "book"), ("custom_alch", "potion_green"), ("wood", "plank"), ("iron", "nail"),
                      ("stone", "stone_block"), ("graves", "grave_cross_wood"), ("tools", "hammer_2"),
                      ("fish", "fish")):
        draw, number = ITEMS[item]
        yield "tab_" + tab, framed(draw) if number is None else framed(draw, number), "frame"
    for number, ramp in enumerate(("red", "green", "blue")):
        yield f"orb_{number}", outlined(6, lambda pic: pic.ellipse(4, 4, 3, 3, ramp, 1, 0, 0.25)), "frame"
    yield "mark_skull_white", icons.sign(*icons.SIGNS["skull"]), "tight"
    yield "mark_skull_red", icons.sign(*icons.SIGNS["rskull"]), "tight"
    yield "mark_slot_grey", slot("stone", 3), "frame"
    yield "mark_slot_red", slot("red", 1), "frame"
    yield "row_frame", frame(), "frame"
    plain = Picture(4, 4)
    plain.rect(0, 0, 4, 4, "bone", 7)
    yield "mark_plain", plain, "frame"
