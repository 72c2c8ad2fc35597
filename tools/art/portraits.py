"""Portraits of the keeper, the five neighbours and a woken worker, 48 x 48, in the colours of their figures."""
from people import HATS, KEEPER, NEIGHBOURS, ZOMBIE
from pixel import Picture, noise

# Half the width of the face, the slope of the brows, the curve of the mouth, and how far the hair hangs down.
FACES = {"player": (10, 0, 1, 6), "marrit": (9.5, -1, 0, 7), "osk": (12, -1, 1, 3), "brenna": (10, 1, 1, 17),
         "pell": (10, 0, 0, 7), "crake": (8.5, 1, -1, 14), "zombie": (10, -2, -1, 4)}


def hairy(pic, cx, cy, rx, ry, colour, keep=lambda x, y: True):
    ramp, tone = colour
    mass = Picture(48, 48)
    mass.ellipse(cx, cy, rx, ry, ramp, 0.6, 0)
    for y in range(48):
        for x in range(48):
            if mass.get(x, y) and keep(x, y):
                pic.put(x, y, ramp, tone + (x < cx - 3) - (x > cx + 4) - (noise(x, y // 5, 3) > 0.68))


def hat(pic, who):
    """The figure's own hat, twice as large and with a lit edge."""
    name, ramp = who.hat
    rise, rows = HATS[name]
    key = {"a": (ramp, 5), "b": (ramp, 4), "c": (ramp, 2), "r": (who.ribbon, 4), "R": (who.ribbon, 3)}
    top = 12 - rise * 2 + (5 if name == "tall" else 0)
    for x in range(13, 35):
        pic.add(x, top + len(rows) * 2, -1)
    for y in range(len(rows) * 2):
        for x in range(40):
            letter = rows[y // 2][x // 2]
            above = rows[y // 2 - 1][x // 2] if y > 1 else "."
            beside = rows[y // 2][x // 2 + (1 if x % 2 else -1)] if 1 < x < 38 else "."
            if letter in key and not (y % 2 == 0 and above == "." and beside == "."):
                pic.put(4 + x, top + y, key[letter][0], key[letter][1] + (y % 2 == 0 and above == "."))


def portrait(name, who):
    half, brow, smile, hair = FACES[name]
    pic = Picture(48, 48)
    hairy(pic, 24, 16 + hair / 2 + 2, half + 3, 9 + hair / 2, who.hair)
    pic.ellipse(24, 52, half + 10, 14, who.coat[0], 0.7, 0.5, who.coat[1])
    if who.apron:
        for x in (15, 30):
            pic.rect(x, 40, 3, 8, who.apron, 5 - (x > 24))
        pic.rect(15, 46, 18, 2, who.apron, 5)
    pic.ellipse(24, 38, 5, 4, who.skin, 0.5, 0, -0.2)
    if who.scarf:
        pic.ellipse(24, 40, 10, 3.6, who.scarf, 0.8, 0.3, -0.05)
    for side in (-1, 1):
        pic.ellipse(24 + side * half, 26, 2, 3, who.skin, 0.5, 0)
    pic.ellipse(24, 25, half, 12.5, who.skin, 0.2, 0, 0.06)
    hairy(pic, 24, 17, half + 1.5, 8, who.hair, lambda x, y: y < 15 + abs(x - 22) * 0.4 + noise(x // 2, 1, 5) * 2)
    if who.beard:
        hairy(pic, 24, 31, half, 10, who.hair, lambda x, y: y > 30 - max(0, abs(x - 23.5) - 5) * 1.3)
    for side, x in ((-1, 18), (1, 27)):
        pic.rect(x, 23, 3, 3, "bone", 7)
        pic.rect(x + (side < 0), 23, 1 if who.dead else 2, 3, "bone", 0)
        pic.put(x + (side < 0), 23, "bone", 5)
        pic.line(x + 1 - side * 2, 20 + brow * 0.6, x + 1 + side * 2, 20 - brow * 0.6, who.hair[0], max(1, who.hair[1] - 2))
        if not (who.beard or who.dead):
            pic.rect(x + side * 1.5, 29, 3, 1, "red", 5)
        if who.glasses:
            pic.art(x - 2, 21, (".ggggg.",) + ("g.....g",) * 5 + (".ggggg.",), {"g": ("gold", 4)})
            pic.rect(23, 23, 2, 1, "gold", 4)
    pic.rect(24, 26, 1, 3, who.skin, 3)
    pic.rect(22, 29, 3, 1, who.skin, 3)
    pic.rect(22, 33, 4, 1, who.skin, 1 + (not who.beard))
    for x in (21, 26):
        pic.put(x, 33 - smile, who.skin, 2)
    if who.hat:
        hat(pic, who)
    pic.outline()
    return pic


def voice_from_below():
    """Who speaks from the corner when a script names nobody: a hood with one red eye in it."""
    pic = Picture(48, 48)
    pic.ellipse(24, 50, 21, 15, "violet", 0.8, 0, -0.25)
    pic.ellipse(24, 22, 15, 18, "violet", 0.8, 0, -0.2)
    for y in range(11, 38):
        half = round(10 * (1 - ((y - 24) / 14) ** 2) ** 0.5)
        pic.rect(24 - half, y, half * 2, 1, "violet", 0)
    pic.ellipse(20, 23, 3, 2.2, "red", 1, 0, 0.2)
    pic.rect(20, 22, 1, 2, "flame", 6)
    pic.outline()
    return pic


def make():
    yield "ui_phone_call_red_eye", voice_from_below(), "frame"
    for name, who in {"player": KEEPER, **NEIGHBOURS, "zombie": ZOMBIE}.items():
        yield "char_" + name, portrait(name, who), "frame"
