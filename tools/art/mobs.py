"""What lives below the church, facing right, and what flies through the air."""
import math

from items import dots, plate
from material import plank
from people import ZOMBIE, bent, limb, person
from pixel import Picture
from props import body_on_table

ACTIONS = {"idle": 2, "walk": 4, "attack": 4, "die": 3}
LUNGE = (-2, -3, 5, 2)


EYE = ("red", 4)


def lighter(pic, steps):
    """For what has to be seen against the crypt's dark floor."""
    for y in range(pic.h):
        for x in range(pic.w):
            if pic.get(x, y) and pic.get(x, y)[0] in ("bark", "violet"):
                pic.add(x, y, steps)


def rat(action, i):
    pic = Picture(48, 24)
    x = 22 + (LUNGE[i] if action == "attack" else 0)
    y = 16 - (i % 2 if action != "die" else -i) - 2 * (action == "attack" and i == 2)
    for k in range(13):
        pic.put(x - 8 - k, y + 1 + math.sin(k * 0.5 + i * 1.5) * 1.6 * (action != "die"), "skin", 4 - k // 9)
    for foot, turn in ((-5, 0), (4, 2)):
        swing = (2, 0, -2, 0)[(i + turn) % 4] * (action == "walk")
        end = y - 7 if action == "die" and i else 21
        limb(pic, x + foot, y, x + foot + swing, end, 2, ("skin", -0.05))
    pic.ellipse(x, y, 9, 5 - (action == "die") * i * 0.6, "bark", 0.9, 0.7, -0.1)
    pic.ellipse(x + 9, y - 0.5, 5, 3.4, "bark", 0.9, 0.3)
    pic.ellipse(x + 6, y - 4.5, 2, 2.3, "skin", 0.4, 0, -0.1)
    lighter(pic, 2)
    pic.rect(x + 10, y - 2, 2, 1, *(("bark", 0) if action == "die" else EYE))
    pic.rect(x + 13, y - 1, 2, 2, "skin", 4)
    if action == "attack" and i:
        dots(pic, {"t": ("bone", 7), "m": ("rust", 1)}, "mmtmt", ".mmt.", x=x + 9, y=y + 1)
    pic.outline()
    return pic


def bat(action, i):
    pic = Picture(48, 44)
    x = 24 + (LUNGE[i] if action == "attack" else 0)
    y = 18 + (i % 2 if action in ("idle", "walk") else (-2, -4, 8, 4)[i] if action == "attack" else 6 + i * 7)
    flap = 2 if action == "die" else (-9, 5)[i] if action == "idle" else (-9, -2, 6, -1)[i]
    for side in (-1, 1):
        tip = (x + side * (16 - abs(flap) * 0.3), y + flap)
        plate(pic, [(x, y - 2), (x + side * 7, y - 4 + flap * 0.7), tip, (x + side * 11, y + 2 + flap * 0.6),
                    (x + side * 8, y + 5 + flap * 0.4), (x + side * 5, y + 2), (x, y + 4)], "violet", 3 - (side > 0))
        pic.polygon([(x + 1 + side, y - 5), (x + 1 + side * 3.5, y - 10), (x + 1 + side * 4, y - 4)], "bark", 4)
    pic.ellipse(x, y + 1, 3.6, 4.6, "bark", 1, 0.4, -0.15)
    pic.ellipse(x + 1, y - 3, 3.8, 3.2, "bark", 1, 0.2, -0.1)
    lighter(pic, 2)
    dots(pic, {"e": ("bark", 0) if action == "die" else EYE, "t": ("bone", 7)}, "e..e", "", ".tt.", x=x - 1, y=y - 4)
    pic.outline()
    return pic


SKULL = ("..bbbbbB..", ".bbbbbbbB.", "bbbbbbbbBB", "bbbbkkbkkB", "bbbbkgbkgB", "Bbbbbbkbb.", ".BBbbbbbB.", "...BtktkB.", "....BBBB..")
BONES = {"b": ("bone", 6), "B": ("bone", 4), "k": ("bone", 0), "g": ("green", 5), "t": ("bone", 7)}


def archer(action, i):
    pic = Picture(48, 56)
    bone, fall = ("bone", 0.05), (4, 13, 24)[i] if action == "die" else 0
    top = 24 + (i % 2 if action in ("idle", "walk") else 0) + fall
    for side in (0, 1):
        x = 23 + (side * 4 - 2) + ((4, 0, -4, 0)[(i + side * 2) % 4] if action == "walk" else fall * (side - 0.5) * 0.6)
        bent(pic, 23, min(top + 14, 51), x, 52, 8 - fall * 0.1, 1, 2.2, ("bone", side * 0.15 - 0.1))
        pic.rect(x - 1, 52, 4, 1, "bone", 5)
    if fall < 20:
        limb(pic, 17, top - 2, 20, top + 10, 3.6, ("wood", -0.15))
        pic.rect(15, top - 5, 3, 2, "red", 4)
        limb(pic, 22.5, top, 22.5, top + 13, 2, bone)
        for k, width in enumerate((7, 8, 7, 5)):
            pic.rect(21, top + 2 + k * 2, width, 1, "bone", 6 - k // 2)
        plate(pic, [(19, top + 11), (27, top + 11), (28, top + 17), (24, top + 15), (21, top + 19), (18, top + 15)], "red", 2)
    if not fall:
        draw = (2, 7, 0, 0)[i] if action == "attack" else 0
        bx, by = (34, top + 4) if action == "attack" else (31, top + 10)
        bent(pic, 24, top + 2, bx, by, 5.5, -1, 2, bone)
        for k in range(-12, 13):
            pic.rect(bx + 1 - (k / 12) ** 2 * 5, by + k, 2, 1, "wood", 5 - (k > 3))
        for end in (-12, 12):
            pic.line(bx - 4, by + end, bx - 4 - draw, by, "bone", 4)
        if draw:
            pic.line(bx - 4 - draw, by, bx + 12 - draw, by, "wood", 6)
        bent(pic, 22, top + 2, bx - 5 - draw, by, 5, -1, 2, bone)
    dots(pic, BONES, *SKULL, x=19 + fall // 4, y=top - 9 + (fall > 20) * 4)
    pic.outline(soft=False)
    return pic


def mimic(action, i):
    """At rest it is a chest, with a tooth that shows now and then."""
    pic = Picture(48, 48)
    gape = {"idle": (0, 1), "walk": (2, 5, 7, 3), "attack": (7, 12, 0, 3), "die": (9, 6, 3)}[action][i]
    hop = (0, 3, 5, 1)[i] if action == "walk" else 3 * (action == "attack" and i == 2)
    x, y = 9 + (LUNGE[i] if action == "attack" else 0), 30 - hop + (action == "die") * i
    pic.rect(x + 1, y - gape, 28, gape + 1, "red", 1)
    for top, rows in ((y - 15 - gape, 3), (y, 3)):
        for k in range(rows):
            plank(pic, x, top + k * 5, 30, 5, "wood", 4 + (top < y and k == 0) - (top == y), k + top, upright=False)
        for band in (3, 24):
            pic.rect(x + band, top, 3, 15, "iron", 4)
            pic.rect(x + band + 2, top, 1, 15, "iron", 2)
    for k in range(1, 27, 4) if gape else ():
        dots(pic, BONES, *("ttb", "tb.", ".b.")[:gape], x=x + k + 1, y=y - gape)
        if gape > 4:
            dots(pic, BONES, ".t.", "ttb", x=x + k + 2, y=y - 2)
    if gape > 2:
        limb(pic, x + 17, y - 1, x + 21, y + 6, 5, ("red", 0.05))
        for eye in (9, 18):
            pic.rect(x + eye, y - gape - 7, 3, 2, *(("wood", 1) if action == "die" else ("gold", 6)))
    else:
        pic.rect(x + 13, y - 3, 4, 6, "gold", 4)
    pic.outline()
    return pic


def arrow():
    pic = Picture(22, 7)
    pic.line(2, 3, 17, 3, "wood", 6)
    dots(pic, {"i": ("iron", 5), "f": ("red", 4)}, "ff.............i..", ".ff............iii", "ff.............i..", x=1, y=2)
    pic.outline()
    return pic


def bone_shot():
    pic = Picture(16, 8)
    dots(pic, BONES, "bb........bb", ".bbbbbbbbbb.", "bBBBBBBBBBbB", "BB........BB", x=2, y=2)
    pic.outline()
    return pic


def splash(i):
    pic = Picture(56, 40)
    for k in range(90):
        angle = k / 90 * math.tau
        if i < 2 or k % (8 - i) < 3:
            pic.put(28 + math.cos(angle) * (9 + i * 5), 29 + math.sin(angle) * (3 + i * 2), "blue", 6 - i // 2)
    for k in range(-3, 4) if i < 3 else ():
        rise = (10, 20, 13)[i] - abs(k) * 3 + k % 2 * 4
        limb(pic, 28 + k * (2 + i * 2), 28 - rise, 28 + k * (1.5 + i * 2), 28 - rise * (0, 0.6, 0.95)[i], 2.4, ("blue", 0.3))
    return pic


def lying(standing):
    standing = standing.cut()
    pic = Picture(standing.h, standing.w)
    pic.px = [[standing.px[x][standing.w - 1 - y] for x in range(pic.w)] for y in range(pic.h)]
    return pic


def make():
    for draw in (rat, bat, archer, mimic):
        for action, frames in ACTIONS.items():
            for i in range(frames):
                yield f"{draw.__name__}_{action}_{i}", draw(action, i), "step"
                if draw in (rat, bat) and action != "die":
                    yield f"{draw.__name__}_eyes_{action}_{i}", draw(action, i).shining("red"), "step"
    yield "arrow", arrow(), "tight"
    yield "bone_shot", bone_shot(), "tight"
    for i in range(4):
        yield f"splash_{i}", splash(i), "step"
    yield "body_carried", body_on_table(), "tight"
    yield "zombie_carried", lying(person(ZOMBIE, "right")), "tight"
