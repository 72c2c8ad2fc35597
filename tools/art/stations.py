"""What one works at and lives with. A station that moves has the frames NAME_work_0 to _2 on the canvas of NAME."""
import math

from houses import arch, beam, boards, darken, finished, flames
from items import dots, plate
from material import masonry, moss, nail, plank
from people import limb
from details import soot
from pixel import Picture, lit, noise
from props import candles, table

STILL, MOVING = [], []


def still(draw):
    STILL.append(draw)
    return draw


def moving(draw):
    """It is given the frame of its work, or none at rest."""
    MOVING.append(draw)
    return draw


def flask(pic, x, bottom, ramp, r=4):
    pic.rect(x - 1, bottom - r * 2 - 4, 2, 6, "blue", 6)
    pic.rect(x - 1, bottom - r * 2 - 6, 2, 2, "wood", 5)
    pic.ellipse(x, bottom - r, r, r, ramp, 1, 0.2)
    pic.put(x - 2, bottom - r - 2, "bone", 7)


def book(pic, x, y, w=18):
    pic.rect(x - 1, y + 1, w + 2, 10, "red", 2)
    for left, level in ((x, 7), (x + w // 2, 6)):
        pic.rect(left, y, w // 2, 9, "bone", level)
        for line in (2, 4, 6):
            pic.rect(left + 2, y + line, w // 2 - 3 - line // 5, 1, "bone", 3)


def stone_table(pic, x, y, w, ramp="stone"):
    for left in (x + 5, x + w - 17):
        masonry(pic, left, y + 20, 12, 14, ramp, 3, left, 7, 12)
    plate(pic, [(x, y), (x + w, y), (x + w, y + 18), (x, y + 18)], ramp, 5)
    pic.rect(x, y + 18, w, 4, ramp, 3)
    for k in range(w // 2):
        pic.add(x + 2 + noise(k, 1) * (w - 4), y + 2 + noise(k, 2) * 14, -1)


def smoke(pic, x, y, frame, ramp="stone"):
    for k in range(2):
        t = (frame / 3 + k) / 2
        pic.ellipse(x + math.sin(t * 5) * 2, y - t * 10, 2 + t * 1.5, 1.6 + t * 1.5, ramp, 0.4, 0, 0.1)


@moving
def furnace(frame):
    pic = Picture(56, 86)
    dome = Picture(56, 86)
    masonry(dome, 0, 0, 56, 86, "rust", 3, 3, 5, 8)
    for y in range(18, 72):
        half = 8 + 15 * math.sqrt(max(0, 1 - (max(0, 58 - y) / 26) ** 2))
        for x in range(int(28 - half), int(28 + half)):
            pic.put(x, y, "rust", dome.get(x, y)[1] + (x < 28 - half * 0.6) - (x > 28 + half * 0.45))
    pic.rect(19, 15, 18, 4, "stone", 5)
    pic.rect(22, 16, 12, 2, "stone", 0)
    arch(pic, 28, 72, 13, 23, "stone", 5)
    arch(pic, 28, 72, 10, 20)
    masonry(pic, 3, 72, 50, 12, "stone", 4, 1, 6, 11)
    if frame is not None:
        flames(pic, 28, 71, 8, 16, frame)
        smoke(pic, 28, 13, frame)
    return finished(pic)


@moving
def pyre(frame):
    pic = Picture(76, 76)
    for k in range(9):
        pic.ellipse(8 + k * 7.5, 70 + math.sin(k / 8 * math.pi) * 2, 4.5, 3, "stone")
    for row in range(3):
        y = 65 - row * 9
        limb(pic, 10 + row * 2, y, 66 - row * 2, y, 6, ("bark", -0.1))
        for x in range(16 + row * 2, 64 - row * 2, 13):
            pic.ellipse(x, y - 4.5, 3.4, 3, "wood", 0.2, 0, 0.1)
    if frame is not None:
        for x, half, height in ((26, 10, 30), (50, 10, 28), (38, 12, 46)):
            flames(pic, x, 50, half, height, frame + x)
    return finished(pic)


@moving
def saw_pit(frame):
    pic = Picture(84, 60)
    pic.ellipse(42, 52, 22, 5, "wood", 0.2, 1, 0.15)
    for x in (20, 62):
        limb(pic, x - 8, 56, x + 6, 26, 4, ("wood", -0.2))
    limb(pic, 8, 33, 74, 33, 13, ("bark", -0.05))
    pic.ellipse(77, 33, 3.5, 6.5, "wood", 0.1, 0, 0.15)
    for x in (20, 62):
        limb(pic, x + 8, 57, x - 5, 30, 4, ("wood", 0))
    y = 8 + ((0, 5, 9)[frame] if frame is not None else 2)
    for k in range(22 - y + 6):
        pic.rect(40, y + k, 4 + k % 2, 1, "iron", 5)
        pic.put(40, y + k, "iron", 6)
    pic.rect(41, 28, 1, 11, "bark", 1)
    plank(pic, 35, y - 3, 14, 4, "wood", 5, 0, False)
    return finished(pic)


@moving
def alchemy_table(frame):
    pic = Picture(68, 70)
    table(pic, 4, 36, 60, 12, 20, 3)
    for k in range(20):
        pic.put(18 + k, 22 - math.sin(k / 19 * math.pi) * 7 + k * 0.4, "gold", 4)
    flask(pic, 18, 40, "green", 7)
    flask(pic, 38, 43, "violet")
    flask(pic, 47, 45, "red", 3)
    pic.ellipse(57, 41, 5, 3.5, "stone")
    pic.line(57, 39, 61, 33, "wood", 6)
    pic.rect(13, 41, 11, 2, "iron", 2)
    if frame is not None:
        flames(pic, 18, 45, 3, 5, frame)
        smoke(pic, 38, 25, frame, "violet")
    return finished(pic)


@moving
def waking_table(frame):
    pic = Picture(84, 76)
    for x in (7, 77):
        limb(pic, x, 72, x, 22, 4, ("iron", -0.1))
        for y in range(26, 44, 3):
            pic.rect(x - 3, y, 6, 2, "gold", 4 - y % 2)
        pic.ellipse(x, 18, 5, 5, "green" if frame is not None else "iron")
    stone_table(pic, 11, 40, 62, "slate")
    for x in (24, 56):
        pic.rect(x, 40, 3, 22, "wood", 3)
        nail(pic, x, 57)
    finished(pic)
    for x in range(12, 72, 6) if frame is not None else ():
        pic.line(x, 12 + noise(x, frame) * 13, x + 6, 12 + noise(x + 6, frame) * 13, "green", 6)
    return pic


@moving
def cooking_pot(frame):
    pic = Picture(48, 56)
    for x in (6, 42):
        limb(pic, x, 53, 24, 8, 2.6, ("wood", -0.1))
    pic.line(24, 10, 24, 28, "iron", 4)
    for k in range(5):
        pic.ellipse(12 + k * 6, 51, 3.5, 2.6, "stone")
    pic.ellipse(24, 37, 11, 9, "iron", 1, 0.4, -0.2)
    pic.ellipse(24, 31, 9, 2.6, "rust", 0.1, 0, -0.1)
    if frame is not None:
        flames(pic, 24, 49, 8, 7, frame)
        smoke(pic, 29, 25, frame, "bone")
    return finished(pic)


@moving
def bell(frame):
    pic = Picture(64, 70)
    for x in (5, 54):
        beam(pic, x, 6, 6, 62)
    beam(pic, 2, 4, 61, 7)
    swing = (-0.3, 0, 0.3)[frame] if frame is not None else 0
    for y in range(12, 44):
        half = min(9 * math.sqrt((y - 11) / 7), 8 + ((y - 12) / 31) ** 3 * 8)
        for x in range(int(-half), int(half) + 1):
            light = lit(x / half, -0.1, 0.7) * 0.9 - (y in (20, 38)) * 0.2
            pic.shade(32 + x + math.floor(swing * (y - math.floor(swing * x) - 10)), y - math.floor(swing * x), "gold", light)
    if frame is not None:
        pic.ellipse(32 - swing * 6, 46, 3, 3, "iron")
    return finished(pic)


@still
def bed():
    pic = Picture(44, 74)
    boards(pic, 3, 4, 38, 16)
    pic.rect(4, 16, 36, 20, "bone", 5)
    pic.ellipse(22, 22, 13, 5.5, "bone", 0.6, 0.3, 0.15)
    for y in range(30, 62):
        for x in range(4, 40):
            ramp = ("red", "blue", "gold")[(x // 6 + y // 6 * 2) % 3] if y > 34 else "bone"
            pic.put(x, y, ramp, (3 if y > 34 else 6) + (x < 7) - (x > 35))
    boards(pic, 3, 58, 38, 11, size=6, upright=False)
    for x in (1, 39):
        for y, h in ((1, 20), (54, 18)):
            plank(pic, x, y, 4, h, "wood", 5, x)
    return finished(pic)


@still
def pulpit():
    pic = Picture(48, 48)
    boards(pic, 7, 16, 34, 27, base=3)
    plank(pic, 4, 41, 40, 5, "wood", 4, 0, False)
    boards(pic, 3, 6, 42, 12, base=5, size=4, upright=False)
    plate(pic, [(16, 18), (32, 18), (32, 34), (24, 39), (16, 34)], "violet", 3)
    dots(pic, {"g": ("gold", 5)}, "..gg..", "..gg..", "gggggg", *["..gg.."] * 7, x=21, y=22)
    book(pic, 15, 4)
    return finished(pic)


@still
def altar():
    pic = Picture(84, 76)
    stone_table(pic, 6, 40, 72, "wall")
    pic.rect(20, 40, 44, 26, "bone", 7)
    pic.rect(20, 58, 44, 8, "bone", 5)
    pic.rect(20, 64, 44, 2, "gold", 4)
    limb(pic, 42, 48, 42, 12, 4, ("gold", 0.05))
    limb(pic, 33, 22, 51, 22, 4, ("gold", 0.05))
    pic.ellipse(42, 49, 7, 2.6, "gold")
    finished(pic)
    for x in (5, 58):
        pic.blit(candles(x % 3), x, 27)
    return pic


@still
def pew():
    pic = Picture(72, 36)
    boards(pic, 5, 4, 62, 18, base=4, size=6, upright=False)
    plank(pic, 5, 24, 62, 4, "wood", 3, 1, False)
    for x in (2, 65):
        plank(pic, x, 3, 5, 31, "wood", 4, x)
        pic.ellipse(x + 2.5, 3, 3, 2.6, "wood")
    return finished(pic)


@still
def candle_stand():
    pic = Picture(28, 56)
    limb(pic, 14, 24, 14, 51, 2.6, ("gold", -0.1))
    pic.ellipse(14, 52, 7, 2.6, "gold", 1, 0, -0.1)
    pic.ellipse(14, 36, 3, 2, "gold")
    pic.ellipse(14, 25, 11, 2.4, "gold")
    finished(pic)
    pic.blit(candles(0), 3, 0)
    return pic


@still
def alms_box():
    pic = Picture(26, 40)
    plank(pic, 10, 20, 6, 16, "wood", 3, 0)
    plank(pic, 6, 35, 14, 3, "wood", 4, 0, False)
    plank(pic, 3, 3, 20, 7, "wood", 5, 0, False)
    boards(pic, 3, 10, 20, 13)
    pic.rect(9, 6, 8, 1, "wood", 0)
    dots(pic, {"g": ("gold", 5), "k": ("gold", 1)}, "gggg", "gkkg", "gkgg", "gggg", x=11, y=13)
    return finished(pic)


@moving
def study_desk(frame):
    pic = Picture(64, 46)
    table(pic, 4, 10, 56, 14, 21, 3)
    book(pic, 22, 11)
    for k, ramp in enumerate(("blue", "green", "red")):
        plank(pic, 7 + k % 2, 14 - k * 4, 11, 4, ramp, 3, k, False)
    limb(pic, 51, 18, 56, 21, 2, ("wood", -0.2))
    pic.ellipse(49, 16, 4, 3.5, "gold", 0.4, 0)
    pic.ellipse(49, 16, 2.6, 2.2, "blue", 0.4, 0, 0.25)
    if frame is not None:
        edge = (38, 32, 25)[frame]
        plate(pic, [(31, 11), (edge, 5 + frame % 2 * -2), (edge + 1, 14 + frame % 2 * -2), (31, 20)], "bone", 6)
    return finished(pic)


@moving
def writing_desk(frame):
    pic = Picture(52, 62)
    table(pic, 4, 26, 44, 14, 21, 3)
    beam(pic, 4, 10, 44, 16)
    for x in (7, 20, 33):
        pic.rect(x, 14, 12, 9, "wood", 1)
        for k in range(1 + x % 3):
            pic.ellipse(x + 2.5 + k * 3.5, 21 - k % 2 * 2, 2, 2, "bone", 0.6, 0, 0.1)
    plate(pic, [(16, 27), (32, 27), (33, 39), (15, 39)], "bone", 6)
    for line in range(2 if frame is None else 2 + frame):
        pic.rect(18, 29 + line * 2, 12 - line % 2 * 3, 1, "blue", 2)
    pic.rect(39, 32, 5, 4, "iron", 1)
    x, y = (41, 31) if frame is None else (22 + frame * 4, 31 + frame * 2)
    limb(pic, x, y, x + 5, y - 10, 2.4, ("bone", 0.25))
    pic.rect(8, 27, 3, 8, "bone", 6)
    pic.rect(7, 35, 5, 1, "gold", 4)
    flames(pic, 9, 26, 1, 4, frame or 0)
    return finished(pic)


@moving
def mortar(frame):
    pic = Picture(56, 52)
    table(pic, 4, 24, 48, 10, 17, 3)
    bowl = Picture(56, 52)
    bowl.ellipse(24, 18, 12, 12, "stone", 1, 0.4)
    bowl.px[:16] = Picture(56, 16).px
    pic.blit(bowl, 0, 0)
    pic.ellipse(24, 16, 12.5, 4.5, "stone", 0.1, 0, 0.2)
    pic.ellipse(24, 16, 9.5, 2.8, "stone", 0.1, 0, -0.45)
    pic.ellipse(24, 17, 6, 1.6, "green", 0.3, 0, -0.1)
    lean = 9 if frame is None else (-5, 0, 5)[frame]
    limb(pic, 24 + lean / 3, 15, 24 + lean, 4, 4, ("wood", 0.1))
    pic.ellipse(43, 28, 5, 3, "bone", 1, 0.3, 0.1)
    return finished(pic)


@moving
def embalming_table(frame):
    pic = Picture(76, 57)
    stone_table(pic, 4, 22, 68, "wall")
    pic.rect(9, 29, 58, 1, "wall", 3)
    for x, ramp in ((11, "gold"), (19, "green"), (64, "blue")):
        flask(pic, x, 26, ramp, 3)
        if frame is not None:
            smoke(pic, x, 12, (frame + x) % 3, ramp)
    return finished(pic)


@still
def body_slab():
    pic = Picture(68, 42)
    masonry(pic, 4, 22, 60, 18, "stone", 3, 2, 9, 20)
    plate(pic, [(2, 3), (66, 3), (66, 22), (2, 22)], "stone", 5)
    pic.rect(2, 22, 64, 3, "stone", 3)
    pic.ellipse(12, 12, 5, 6, "stone", 0.3, 0)
    return finished(pic)


@still
def anvil():
    pic = Picture(40, 36)
    boards(pic, 10, 20, 20, 14, "bark", 4, 5)
    pic.ellipse(20, 20, 10, 3.5, "wood", 0.1, 0)
    plate(pic, [(2, 6), (36, 5), (36, 11), (26, 13), (25, 17), (29, 21), (12, 21), (16, 17), (14, 12)], "iron", 3)
    plate(pic, [(2, 6), (12, 3), (36, 3), (36, 7), (12, 8)], "iron", 5)
    return finished(pic)


@still
def porter_post():
    pic = Picture(56, 66)
    boards(pic, 4, 48, 48, 12, base=5, size=4, upright=False)
    plank(pic, 4, 60, 48, 4, "wood", 3, 0, False)
    beam(pic, 8, 4, 5, 48)
    beam(pic, 6, 8, 34, 4)
    plate(pic, [(18, 14), (38, 14), (38, 36), (28, 31), (18, 36)], "green", 3)
    dots(pic, {"b": ("bone", 7)}, "......b..", "......bb.", "bbbbbbbbb", "......bb.", "......b..", x=23, y=19)
    return finished(pic)


@still
def pallet():
    pic = Picture(60, 30)
    for x in (4, 27, 50):
        plank(pic, x, 4, 6, 24, "wood", 3, x)
    for y in range(3, 22, 6):
        plank(pic, 2, y, 56, 5, "wood", 5, y, False)
    return finished(pic)


def block(ramp, level):
    pic = Picture(20, 19)
    plate(pic, [(2, 2), (18, 2), (18, 8), (2, 8)], ramp, level + 1)
    plate(pic, [(2, 8), (18, 8), (18, 17), (2, 17)], ramp, level - 1)
    return finished(pic)


@still
def building_site():
    pic = Picture(60, 40)
    for y in (8, 30):
        pic.line(5, y, 55, y, "bone", 5)
    for x in (4, 53):
        pic.line(x + 1, 8, x + 1, 30, "bone", 5)
        for y in (3, 25):
            plank(pic, x, y, 3, 12, "wood", 5, x)
    for k in range(3):
        plank(pic, 16 + k * 3, 22 - k * 4, 26, 4, "wood", 5, k, False)
    return finished(pic)


@still
def grave_plot():
    pic = Picture(40, 54)
    for y in (8, 47):
        pic.line(5, y, 35, y, "bone", 5)
    for x in (3, 34):
        pic.line(x + 1, 8, x + 1, 47, "bone", 5)
        for y in (3, 42):
            plank(pic, x, y, 3, 10, "wood", 5, x)
    return finished(pic)


@still
def cellar_hatch():
    """The stairs down to the mortuary."""
    pic = Picture(60, 66)
    masonry(pic, 3, 10, 54, 54, "wall", 4, 4, 7, 11)
    for y in range(10):
        pic.rect(2, 2 + y, 56, 1, "slate", (5, 4, 4, 2)[y % 4])
    arch(pic, 30, 64, 19, 47, "wall", 6)
    arch(pic, 30, 64, 16, 44)
    for k in range(4):
        pic.rect(14, 61 - k * 4, 32, 3, "stone", 5 - k)
    moss(pic, "wall", 0.14, 1, 0.2)
    return finished(pic)


@still
def garden_bed():
    pic = Picture(64, 40)
    for y in range(4, 34):
        for x in range(4, 60):
            pic.put(x, y, "earth", (4, 4, 3, 3, 3, 2, 2, 3, 4, 5)[y % 10] - (noise(x // 2, y) > 0.85))
    for x in (2, 59):
        plank(pic, x, 2, 3, 34, "wood", 4, x)
    for y, h in ((2, 3), (33, 5)):
        plank(pic, 2, y, 60, h, "wood", 4, y, False)
    return finished(pic)


def crop(kind, stage):
    """What grows on a bed, on a canvas with the same foot."""
    pic = Picture(64, 54)
    for y in (24, 34, 44):
        for x in range(11 + y % 4, 56, 13 if kind == "cabbage" else 8):
            if kind == "cabbage" and stage:
                pic.ellipse(x, y - 1, 2.5 + stage * 1.6, 1.5 + stage * 1.2, "leaf", 0.7, 0.5, -0.2)
                pic.ellipse(x, y - 2, stage * 1.7, stage * 1.6, "green", 1, 0.3, 0.05)
                continue
            height = 2 + stage * (6 if kind == "wheat" else 3)
            for lean in (-2, 0, 2):
                ripe = kind == "wheat" and stage == 2
                pic.line(x, y, x + lean, y - height + abs(lean) // 2, "gold" if ripe else "leaf", 4 + (lean < 0) - ripe)
                if ripe:
                    pic.rect(x + lean, y - height - 2 + abs(lean), 2, 4, "gold", 5)
            if kind == "carrot" and stage == 2:
                pic.rect(x - 1, y, 3, 2, "rust", 5)
    return pic


@still
def urn():
    pic = Picture(24, 30)
    pic.ellipse(12, 18, 9, 10, "rust", 1, 0.4, -0.22)
    pic.rect(7, 5, 10, 4, "rust", 2)
    pic.ellipse(12, 5, 7, 2.4, "rust", 0.3, 0, -0.1)
    pic.rect(9, 4, 6, 2, "rust", 0)
    darken(pic, 2, 15, 20, 2)
    return finished(pic)


@still
def bone_heap():
    pic = Picture(36, 22)
    for k in range(6):
        x, y = 6 + noise(k, 1) * 16, 12 + noise(k, 2) * 6
        limb(pic, x, y, x + 9, y + noise(k, 3) * 8 - 5, 2.2, ("bone", 0))
    pic.ellipse(17, 9, 5, 4.5, "bone", 1, 0, 0.1)
    dots(pic, {"k": ("bone", 0)}, "kk.kk", "kk.kk", "..k..", x=15, y=8)
    return finished(pic)


def make():
    yield "furnace_soot", soot(), "tight"
    for draw in STILL:
        yield draw.__name__, draw(), "foot"
    for draw in MOVING:
        yield draw.__name__, draw(None), "frame"
        for i in range(3):
            yield f"{draw.__name__}_work_{i}", draw(i), "frame"
    for draw, light in ((furnace, "flame"), (pyre, "flame"), (cooking_pot, "flame"), (bell, "gold")):
        for i in range(3):
            yield f"{draw.__name__}_lit_{i}", draw(i).shining(light), "frame"
    yield "candle_stand_lit", candle_stand().cut("foot").shining("flame"), "frame"
    yield "block_stone", block("stone", 4), "foot"
    yield "block_marble", block("bone", 6), "foot"
    for kind in ("wheat", "carrot", "cabbage"):
        for stage in range(3):
            yield f"crop_{kind}_{stage}", crop(kind, stage), "frame"
