"""The houses of the parish and what stands about them: cottage, tavern, forge, stall, fen hut, jetty and the cart."""
import math

from church import shingle
from items import dots, plate
from material import masonry, moss, nail, plank
from people import limb
from pixel import Picture, lit, noise, smooth_noise
from props import barrel, table


def darken(pic, x0, y0, w, h, steps=1):
    for y in range(int(y0), int(y0 + h)):
        for x in range(int(x0), int(x0 + w)):
            pic.add(x, y, -steps)


def boards(pic, x0, y0, w, h, ramp="wood", base=4, size=7, upright=True):
    for k in range(0, w if upright else h, size):
        tone = base - (noise(k, x0 + y0, 2) > 0.7)
        if upright:
            plank(pic, x0 + k, y0, min(size, w - k), h, ramp, tone, k)
        else:
            plank(pic, x0, y0 + k, w, min(size, h - k), ramp, tone, k, False)


def beam(pic, x0, y0, w, h):
    plank(pic, x0, y0, w, h, "wood", 3, x0 + y0, h > w)


def timbered(pic, x0, y0, w, h, posts):
    """Plaster between dark beams; the outer fields have a brace."""
    for y in range(y0, y0 + h):
        for x in range(x0, x0 + w):
            pic.put(x, y, "bone", 6 - (smooth_noise(x, y, 9, 4) + noise(x, y) * 0.25 > 0.8))
    for (a, b) in ((posts[0] + 3, posts[1]), (posts[-1], posts[-2] + 3)):
        if abs(a - b) < 26:
            limb(pic, x0 + a, y0 + h - 2, x0 + b, y0 + 3, 3.4, ("wood", -0.25))
    for post in posts:
        beam(pic, x0 + post, y0, 5, h)
        darken(pic, x0 + post + 5, y0, 1, h)
    for y in (y0, y0 + h - 4):
        beam(pic, x0, y, w, 4)


def window(pic, x, y, w=18, h=18, shutters="blue", light="flame"):
    pic.rect(x - 1, y - 1, w + 2, h + 2, "wood", 2)
    for j in range(h):
        for i in range(w):
            bar = i in (w // 2 - 1, w // 2) or j == h // 2 - 1
            pic.put(x + i, y + j, *(("wood", 3) if bar else (light, 4 + (j > h * 0.3 and 1 < i < w - 2) - (j == 0))))
    for left in (x - 8, x + w + 1) if shutters else ():
        plank(pic, left, y - 1, 7, h + 2, shutters, 3, left)
    plank(pic, x - 3, y + h + 1, w + 6, 3, "wood", 5, x, False)


def door(pic, cx, bottom, w=26, h=46, ramp="wood"):
    x = cx - w // 2
    beam(pic, x - 4, bottom - h - 4, w + 8, h + 4)
    boards(pic, x, bottom - h, w, h, ramp, 4 - (ramp != "wood"), 6)
    darken(pic, x, bottom - h, w, 3, 2)
    for y in (bottom - h + 9, bottom - 11):
        pic.rect(x, y, w * 0.6, 1, "iron", 4)
        pic.rect(x, y + 1, w * 0.6, 1, "iron", 2)
    dots(pic, {"g": ("gold", 5), "G": ("gold", 3)}, ".g.", "g.G", ".G.", x=x + w - 6, y=bottom - h // 2)
    masonry(pic, x - 5, bottom - 3, w + 10, 3, "wall", 6, 3, 4, 20)


def thatch(pic, x0, y0, w, h, ramp="earth"):
    """Straw in thick layers, hipped at both ends."""
    for y in range(h + 3):
        inset = max(0, (h - y)) ** 1.25 * 0.13
        for x in range(int(inset), int(w - inset)):
            ragged = y + int(noise(x // 2, 3, 6) * 3) - int(math.sin(x / w * math.pi) * 3)
            if ragged >= h:
                continue
            fan = int(x + (x - w / 2) * (h - y) / h * 0.16)
            level = 6 - (noise(fan, ragged // 7, 5) > 0.62) - (x > w - inset - 16) - (ragged % 14 > 11) * 2 - (ragged % 14 < 2)
            pic.put(x0 + x, y0 + y, ramp, level + (x < inset + 9) - (ragged > h - 4) - (ramp != "earth") * 2)
    ridge = int(h ** 1.25 * 0.13)
    for x in range(ridge, w - ridge):
        for y in range(-2, 6 + abs(x % 10 - 5) // 2):
            pic.put(x0 + x, y0 + y, ramp, 6 - (y > 3) * 2 - (abs(x % 10 - 5) == y) * 2 - (ramp != "earth") * 2)


def slates(pic, x0, y0, w, h, ramp="slate"):
    roof = Picture(w, h)
    for y in range(h):
        for x in range(w):
            shingle(roof, x, y, 0, int(y < 7))
            roof.put(x, y, ramp, roof.get(x, y)[1] - (ramp != "slate"))
    pic.blit(roof, x0, y0)
    for x in (x0, x0 + w - 4):
        plank(pic, x, y0, 4, h, "wood", 4, x)
    for y in (y0 - 2, y0 + h - 2):
        plank(pic, x0, y, w, 4, "wood", 4, y, False)


def chimney(pic, x, y, h, w=18):
    masonry(pic, x, y + 6, w, h - 6, "wall", 4, x, 6, 9)
    darken(pic, x + w - 4, y + 6, 4, h - 6)
    pic.rect(x - 1, y, w + 2, 6, "wall", 6)
    pic.rect(x - 1, y + 6, w + 2, 2, "wall", 3)
    pic.rect(x + 3, y + 1, w - 6, 3, "wall", 0)
    darken(pic, x + w, y + 10, 4, h - 8)


def finished(pic):
    pic.outline()
    return pic


def flower_box(pic, x, y, flower):
    plank(pic, x, y, 24, 5, "wood", 4, x, False)
    for i in range(22):
        pic.put(x + 1 + i, y - 1 - noise(i, x + 3) * 3, *((flower, 5) if i % 4 == 1 else ("leaf", 4 + i % 2)))


def ivy(pic, x0, x1, bottom, height, seed):
    """It climbs a wall from its foot, thinner the higher it gets."""
    for x in range(x0, x1):
        top = height * (0.35 + 0.65 * smooth_noise(x, 3, 9, seed)) * min(1, (x - x0 + 6) / 14, (x1 - x + 6) / 14)
        for y in range(int(top)):
            if noise(x // 2, y // 2, seed) > 0.12 + 0.4 * y / height:
                pic.put(x, bottom - y, "leaf", 2 + (noise(x // 2, (y + 1) // 2, seed + 1) > 0.5) + (noise(x, y, seed) > 0.7))


def cottage(neighbour=None):
    """The keeper's own, or one of the neighbours'. Doors and windows are at the same place in all of them."""
    pic = Picture(176, 156)
    shutters, flower, front = {None: ("blue", "red", "wood"), "slate": ("green", "bone", "blue"), "tiled": ("red", "gold", "green"),
                               "ivy": ("violet", "violet", "wood")}[neighbour]
    if neighbour == "slate":
        masonry(pic, 14, 84, 148, 58, "wall", 5, 8, 7, 13)
    else:
        timbered(pic, 14, 84, 148, 58, (0, 26, 52, 91, 117, 143) if neighbour == "tiled" else (0, 52, 91, 143))
    masonry(pic, 13, 140, 150, 14, "wall", 4, 2, 7, 12)
    door(pic, 88, 154, ramp=front)
    for x in (33, 125):
        window(pic, x, 106, shutters=shutters)
        flower_box(pic, x - 3, 128, flower)
    darken(pic, 14, 88, 148, 9)
    if neighbour == "ivy":
        ivy(pic, 12, 30, 152, 66, 4)
        ivy(pic, 145, 164, 152, 52, 6)
    if neighbour in ("slate", "tiled"):
        slates(pic, 6, 24, 164, 66, "slate" if neighbour == "slate" else "rust")
    else:
        thatch(pic, 3, 18, 170, 74)
    if neighbour == "ivy":
        moss(pic, "earth", 0.2, 6, lift=1)
    chimney(pic, *((24, 8, 34) if neighbour == "slate" else (80, 2, 34) if neighbour == "tiled" else (120, 3, 36)))
    moss(pic, "wall", 0.12, 3, 0.25)
    return finished(pic)


def tavern():
    pic = Picture(240, 206)
    masonry(pic, 22, 138, 196, 66, "wall", 4, 5)
    door(pic, 120, 204, 32, 50, "red")
    for x in (46, 168):
        window(pic, x, 160, 26, 20, "green")
    darken(pic, 22, 138, 196, 7)
    timbered(pic, 17, 84, 206, 56, (0, 24, 76, 125, 177, 201))
    for x in (60, 111, 162):
        window(pic, x, 105, shutters=None)
    darken(pic, 17, 88, 206, 8)
    slates(pic, 10, 20, 220, 70, "rust")
    chimney(pic, 40, 2, 40)
    pic.rect(218, 148, 20, 2, "iron", 3)
    boards(pic, 221, 153, 17, 19, base=3, upright=False)
    dots(pic, {"f": ("bone", 7), "g": ("gold", 4), "i": ("iron", 4)}, "i..........i", "i..........i", "i..........i", "", "", "",
         "...fffff", "..fffffff", *["...gggggii", "...ggggg.i"] * 3, "...gggggii", x=224, y=150)
    moss(pic, "wall", 0.08, 4, 0.2)
    return finished(pic)


def flames(pic, cx, bottom, half, height, frame):
    for x in range(-half, half + 1):
        top = height * (1 - (x / (half + 1)) ** 2) * (0.55 + 0.45 * smooth_noise(x + 40, frame * 9, 3, 7))
        for y in range(int(top) + 1):
            pic.put(cx + x, bottom - y, "flame", 6.6 - y / (top + 1) * 3 - abs(x) / half * 1.6)


def arch(pic, cx, bottom, half, height, ramp="stone", level=0):
    for y in range(height):
        reach = half * math.sqrt(max(0, 1 - (max(0, half - y) / half) ** 2))
        pic.rect(round(cx - reach), bottom - height + y, round(reach) * 2, 1, ramp, level)


def forge():
    pic = Picture(184, 166)
    masonry(pic, 12, 92, 160, 72, "stone", 4, 8)
    pic.rect(22, 102, 84, 62, "stone", 1)
    masonry(pic, 36, 102, 54, 58, "rust", 2, 4, 5, 9)
    arch(pic, 63, 146, 17, 28)
    flames(pic, 63, 145, 14, 20, 0)
    masonry(pic, 32, 146, 62, 18, "stone", 4, 1, 6, 12)
    for x in (18, 104):
        beam(pic, x, 96, 6, 68)
    door(pic, 141, 164)
    dots(pic, {"i": ("iron", 5)}, "i...i", "i...i", "i...i", ".iii.", x=139, y=107)
    darken(pic, 12, 96, 160, 8)
    slates(pic, 4, 30, 176, 68)
    chimney(pic, 48, 2, 62, 28)
    return finished(pic)


def stall():
    pic = Picture(108, 96)
    for x in (8, 95):
        beam(pic, x, 24, 5, 70)
    table(pic, 8, 62, 92, 10, 20)
    boards(pic, 10, 76, 88, 18, base=3)
    for x, ramp in ((24, "red"), (46, "gold"), (68, "leaf")):
        for dx, dy in ((-5, 0), (0, -2), (5, 0), (-2, 2), (3, 2)):
            pic.ellipse(x + dx, 61 + dy, 3, 3, ramp)
        plank(pic, x - 9, 64, 18, 6, "wood", 5, x, False)
    for x in (83, 87, 91):
        pic.rect(x, 56 + x % 3, 2, 12 - x % 3, "bone", 7)
    for y in range(34):
        inset = max(0, 26 - y) * 0.2
        for x in range(int(inset), int(104 - inset)):
            along = (x - inset) / (104 - 2 * inset) * 9
            if y < 30 + math.sin(along % 1 * math.pi) * 3.5:
                ramp, level = (("red", 4), ("bone", 6))[int(along) % 2]
                pic.put(2 + x, 2 + y, ramp, level - (y > 25) - (y < 3) + (y == 25))
    return finished(pic)


def fen_hut():
    pic = Picture(152, 164)
    for x in (24, 52, 96, 122):
        plank(pic, x, 136, 6, 26, "bark", 3, x)
    boards(pic, 20, 84, 112, 58, "bark", 4, 8)
    door(pic, 76, 142, 24, 42, "violet")
    window(pic, 31, 106, 16, 14, None, "green")
    for x in (106, 113, 121):
        pic.line(x, 98, x, 105 + x % 5, "bone", 4)
        pic.ellipse(x, 110 + x % 5, 2.5, 5, ("leaf", "violet", "rust")[x % 3], 0.6, 1)
    plank(pic, 14, 140, 124, 5, "bark", 5, 1, False)
    for k in range(3):
        plank(pic, 60 - k, 145 + k * 6, 32 + k * 2, 5, "bark", 5, k, False)
    darken(pic, 20, 88, 112, 9)
    thatch(pic, 4, 14, 144, 78, "leaf")
    limb(pic, 108, 34, 112, 6, 7, ("iron", -0.15))
    plate(pic, [(105, 7), (112, 1), (119, 7)], "iron", 3)
    moss(pic, "bark", 0.16, 9, 0.2)
    return finished(pic)


def jetty():
    pic = Picture(136, 64)
    for x in range(8, 130, 38):
        plank(pic, x, 2, 6, 12, "bark", 5, x)
    boards(pic, 2, 10, 132, 38, "bark", 5, 8)
    plank(pic, 2, 47, 132, 4, "bark", 3, 0, False)
    for x in range(8, 130, 38):
        plank(pic, x, 40, 6, 21, "bark", 4, x)
        pic.rect(x, 39, 6, 2, "bark", 6)
        pic.rect(x - 2, 61, 10, 1, "blue", 5)
    for x in range(5, 130, 8):
        nail(pic, x, 13)
    return finished(pic)


def cart(frame, loaded):
    """The tombrel, bound for the right; nothing walks between its shafts."""
    pic = Picture(120, 64)
    rock = frame % 2
    for y in (29, 39):
        limb(pic, 76, y + rock, 114, y - 5, 3, ("bark", 0))
    boards(pic, 14, 12 + rock, 68, 18, "bark", 3, 5, False)
    if loaded:
        limb(pic, 32, 23 + rock, 72, 24 + rock, 11, ("bone", 0.12))
        pic.ellipse(24, 22 + rock, 6, 5.5, "bone", 0.8, 0.3, 0.1)
    boards(pic, 12, 27 + rock, 72, 18, "bark", 5, 6, False)
    for x in (12, 34, 58, 80):
        plank(pic, x, 24 + rock, 4, 22, "bark", 4, x)
    plank(pic, 80, 3 + rock, 3, 24, "bark", 4, 0)
    dots(pic, {"i": ("iron", 3), "f": ("green", 6), "F": ("green", 4)}, "iiiiii", "....i.", "...iii", "...ffF", "...ffF", "...fFF",
         "...iii", x=83, y=4 + rock)
    for k in range(8):
        angle = (k + frame / 4) / 8 * math.tau
        limb(pic, 47, 46, 47 + math.cos(angle) * 13, 46 + math.sin(angle) * 13, 2, ("wood", 0))
    for y in range(28, 64):
        for x in range(29, 66):
            d = math.hypot(x + 0.5 - 47, y + 0.5 - 46)
            if 12 < d < 16:
                pic.shade(x, y, "iron" if d > 14.8 else "wood", lit(x - 47, y - 46, 14) * 0.8)
    pic.ellipse(47, 46, 3.4, 3.4, "iron")
    return finished(pic)


def lych_gate():
    pic = Picture(112, 104)
    for x, side in ((14, 1), (91, -1)):
        limb(pic, x + 3, 58, x + 3 + side * 16, 38, 4, ("wood", -0.2))
        beam(pic, x, 34, 7, 54)
        masonry(pic, x - 4, 84, 15, 18, "wall", 4, x, 6, 8)
    slates(pic, 3, 6, 106, 32)
    moss(pic, "slate", 0.13, 2)
    return finished(pic)


def handcart():
    """Two wheels, and the last pumpkins of the day."""
    pic = Picture(92, 60)
    for x, y, r in ((30, 20, 8), (44, 17, 9), (57, 21, 7)):
        pumpkin(pic, x, y, r)
    boards(pic, 18, 24, 50, 16, base=4, size=5, upright=False)
    darken(pic, 18, 38, 50, 2)
    limb(pic, 67, 30, 88, 40, 3, ("wood", 0.05))
    limb(pic, 67, 35, 88, 44, 3, ("wood", -0.1))
    limb(pic, 76, 40, 76, 55, 3, ("wood", -0.2))
    for y in range(28, 58):
        for x in range(26, 58):
            d = math.hypot(x + 0.5 - 41, y + 0.5 - 43)
            spoke = abs(math.sin(math.atan2(y - 43, x - 41) * 3)) < 0.16 and d > 3
            if 10.5 < d < 13 or d < 3.4 or d < 12 and spoke:
                pic.shade(x, y, "iron" if d > 12 else "wood", lit(x - 41, y - 43, 12) * 0.8)
    return finished(pic)


def trough():
    """Stone, for thirsty horses, with flowers that live on what they spill."""
    pic = Picture(64, 34)
    masonry(pic, 6, 14, 50, 14, "wall", 4, 3, 7, 13)
    pic.rect(5, 8, 52, 7, "wall", 6)
    pic.rect(8, 9, 46, 5, "slate", 3)
    pic.rect(8, 9, 46, 1, "stone", 2)
    pic.rect(20, 12, 12, 1, "slate", 5)
    moss(pic, "wall", 0.14, 4, 0.4)
    for x in range(4, 60, 3):
        if noise(x, 3) > 0.4:
            pic.rect(x, 26 - noise(x, 4) * 3, 2, 4, "leaf", 4)
            pic.put(x, 25 - noise(x, 4) * 3, ("red", "bone")[x % 2], 5)
    return finished(pic)


def washing_line():
    """Sheets, stockings and a nightshirt; at dusk people take it for something else."""
    pic = Picture(120, 58)
    for x in (7, 109):
        beam(pic, x, 8, 4, 48)
        beam(pic, x - 3, 10, 10, 3)
    for x in range(11, 109):
        pic.put(x, 13 + math.sin((x - 11) / 98 * math.pi) * 5, "bone", 4)
    for left, wide, deep, ramp, level in ((17, 26, 26, "bone", 7), (49, 4, 14, "red", 4), (55, 4, 14, "red", 4), (65, 15, 23, "violet", 5), (85, 20, 20, "bone", 6)):
        for x in range(left, left + wide):
            top = 13 + math.sin((x - 11) / 98 * math.pi) * 5
            fold = math.sin((x - left) * 0.9) > 0.35
            hem = deep + math.sin(x * 0.5) * 1.3
            for y in range(int(hem)):
                pic.put(x, top + y, ramp, level - fold - (y < 1) - (x == left + wide - 1))
        pic.put(left, 13 + math.sin((left - 11) / 98 * math.pi) * 5 - 1, "wood", 6)
        pic.put(left + wide - 1, 13 + math.sin((left + wide - 12) / 98 * math.pi) * 5 - 1, "wood", 6)
    for side in (-1, 1):
        limb(pic, 72 + side * 6, 21, 72 + side * 11, 32, 4, ("violet", 0.1))
    return finished(pic)


def reeds(seed):
    pic = Picture(28, 36)
    for k in range(9):
        x, lean, height = 8 + k * 1.4, (k - 4) * 1.3 + noise(k, seed) * 3, 14 + noise(k, seed, 1) * 17
        pic.line(x, 35, x + lean, 35 - height, "leaf", 3 + k % 3)
        if k % 3 == seed % 3:
            limb(pic, x + lean, 35 - height + 1, x + lean * 0.85, 35 - height + 5, 2.6, ("wood", -0.15))
    return pic


def lily():
    pic = Picture(26, 14)
    for x, y, r in ((8, 6, 6), (18, 9, 5)):
        pic.ellipse(x, y, r, r * 0.55, "leaf", 0.2, 0, -0.1)
        pic.line(x, y, x + r - 2, y + 2, "leaf", 2)
    dots(pic, {"w": ("violet", 6), "g": ("gold", 5)}, "w.w.w", ".wgw.", x=5, y=2)
    return pic


def signpost():
    pic = Picture(36, 50)
    plank(pic, 16, 3, 5, 45, "wood", 3, 1)
    plate(pic, [(8, 7), (29, 7), (34, 11), (29, 15), (8, 15)], "wood", 5)
    plate(pic, [(28, 18), (7, 18), (2, 22), (7, 26), (28, 26)], "wood", 5)
    for x, y in ((11, 11), (17, 11), (23, 11), (9, 22), (15, 22), (21, 22)):
        pic.rect(x, y, 4, 1, "wood", 2)
    return finished(pic)


def pumpkin(pic, x, y, r, face=False):
    for dx in (-0.5, 0.5, 0):
        pic.ellipse(x + dx * r, y, r * 0.6, r * 0.8, "rust", 1, 0.2, -0.05)
    pic.rect(x - 1, y - r * 0.8 - 2, 2, 3, "leaf", 3)
    if face:
        dots(pic, {"f": ("flame", 6)}, ".f...f.", "ff...ff", "", "f.f.f.f", ".fffff.", x=x - 3, y=y - 2)


def harvest_lantern(kind):
    pic = Picture(36, 30)
    for x, y, r in (((18, 22, 8),), ((18, 20, 10),), ((11, 21, 8), (25, 23, 7)), ((18, 22, 9), (18, 11, 7)), ((18, 23, 7),))[kind]:
        pumpkin(pic, x, y, r, True)
    return finished(pic)


def scarecrow(coat):
    pic = Picture(44, 60)
    plank(pic, 20, 18, 4, 40, "wood", 3, 0)
    limb(pic, 3, 25, 41, 23, 3, ("gold", 0))
    plate(pic, [(7, 21), (37, 20), (36, 28), (29, 28), (31, 44), (25, 40), (21, 46), (14, 42), (15, 29), (8, 29)], coat, 3)
    pumpkin(pic, 22, 14, 8, True)
    plate(pic, [(10, 10), (18, 7), (22, 1), (27, 7), (34, 10)], "earth", 5)
    return finished(pic)


def sheet_ghost(on_a_pole=True):
    pic = Picture(32, 50)
    if on_a_pole:
        plank(pic, 15, 30, 3, 18, "wood", 3, 0)
    for y in range(3, 38):
        half = min(7 * math.sqrt(max(0, 1 - ((10 - y) / 8) ** 2)) if y < 10 else 99, 5 + y * 0.2)
        for x in range(int(16 - half), int(16 + half)):
            if y < 35 + math.sin(x * 0.9) * 2.5:
                pic.shade(x, y, "stone", lit((x - 16) / half, 0, 0.8) + 0.15 - (y > 18 and x % 5 == 0) * 0.15)
    dots(pic, {"k": ("stone", 0)}, "kk..kk", "kk..kk", "", "..kk", x=13, y=9)
    return finished(pic)


def harvest_heap():
    pic = Picture(56, 38)
    pic.blit(barrel().cut(), 24, 2)
    for x, y, r in ((15, 26, 10), (30, 31, 6), (45, 30, 7)):
        pumpkin(pic, x, y, r)
    return finished(pic)


def harvest_gate():
    pic = Picture(104, 84)
    for x in (10, 89):
        beam(pic, x, 16, 5, 66)
        pumpkin(pic, x + 2, 11, 8, True)
    for x in range(15, 89):
        y = 20 + math.sin((x - 15) / 74 * math.pi) * 9
        pic.put(x, y, "bone", 4)
        if x % 9 == 0:
            pic.polygon([(x, y + 1), (x + 7, y + 1), (x + 3.5, y + 9)], ("rust", "violet")[x % 2], 4)
    return finished(pic)


def make():
    for draw in (cottage, tavern, forge, stall, fen_hut, jetty, lych_gate, lily, signpost, handcart, trough, washing_line, sheet_ghost, harvest_heap, harvest_gate):
        yield draw.__name__, draw(), "foot"
    for draw, light in ((cottage, "flame"), (tavern, "flame"), (forge, "flame"), (fen_hut, "green")):
        yield f"{draw.__name__}_lit", draw().cut("foot").shining(light), "frame"
    for neighbour in ("slate", "tiled", "ivy"):
        yield "cottage_" + neighbour, cottage(neighbour), "foot"
    yield "night_ghost", sheet_ghost(False), "foot"
    for i in range(4):
        yield f"cart_{i}", cart(i, False), "frame"
        yield f"cart_loaded_{i}", cart(i, True), "frame"
    for i, coat in enumerate(("blue", "red", "green")):
        yield f"reeds_{i}", reeds(i), "foot"
        yield f"scarecrow_{i}", scarecrow(coat), "foot"
    for i in range(5):
        yield f"harvest_lantern_{i}", harvest_lantern(i), "foot"
