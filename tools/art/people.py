"""The people of Tombrel, put together from heads, clothes and limbs.

Each has the directions right, up and down; left is right, mirrored. All frames share a canvas of
40 x 56 whose lower edge is just below the feet.
"""
import math

from items import dots
from pixel import Picture, lit, noise

WIDTH, HEIGHT, GROUND, MIDDLE = 40, 56, 53, 20

HEADS = {
    "down": ["...hhhhhhh...", "..hhHHHHHHH..", ".hhHHHHHHHHd.", ".hHHsHHHsHHd.", ".hHsssssssHd.", ".Hsesssssexd.",
             ".ssesssssexx.", ".sssssxsssSx.", "..sssssssSx..", "..sssmmmsSx..", "...sssssSx...", ".....SSx....."],
    "right": ["..hhhhhhh....", ".hhHHHHHHHH..", ".hHHHHHHHHHd.", "hHHHHHHsssHd.", "hHHHHHssssss.", "hHHHxsssssess", "HHHxsssssses.",
              ".HHssssssssxx", ".dHHsssssssx.", "..dxsssssmm..", "...xsssssSx..", "....xSSx....."],
    "up": ["...hhhhhhh...", "..hhHHHHHHH..", ".hhHHHHHHHHd.", ".hHHHHHHHHHd.", ".hHHHHHHHHHd.", ".hHHHHHHHHHd.", ".hHHHHHHHHHd.",
           ".sHHHHHHHHdx.", "..HHHHHHHHd..", "..dHHHHHHdd..", "...ddxxxdd...", ".....SSx....."],
}
HAT = ["......aaaaaab.......", ".....aabbbbbbc......", ".....abbbbbbcc......", ".....rrrrrrRRR......", "..aaaabbbbbbbbccc...",
       ".aabbbbbbbbbbbbbccc.", "..ccccccccccccccc..."]


class Person:
    """Colours and build of somebody. Colours are (ramp, change of light)."""

    def __init__(self, coat, trousers, boots, skin="skin", hair=("wood", 4), hat=None, scarf=None, apron=None, hem=40,
                 flare=2.0, stoop=0, ragged=False, beard=False):
        self.coat, self.trousers, self.boots, self.skin, self.hair = coat, trousers, boots, skin, hair
        self.hat, self.scarf, self.apron, self.hem, self.flare = hat, scarf, apron, hem, flare
        self.stoop, self.ragged, self.beard = stoop, ragged, beard


PEOPLE = {
    "keeper": Person(("slate", -0.1), ("bark", -0.05), ("wood", -0.2), hair=("rust", 4), hat="wood", scarf="red", hem=43, flare=3.4),
    "villager": Person(("leaf", -0.12), ("wood", -0.1), ("bark", -0.1), hair=("gold", 3), apron="bone", hem=39, beard=True),
    "zombie": Person(("wall", -0.05), ("slate", -0.15), ("dead", -0.05), skin="dead", hair=("bark", 2), stoop=3, hem=38,
                     flare=1, ragged=True),
}


def limb(pic, x0, y0, x1, y1, width, colour):
    """An arm or a leg: a round stick shaded across."""
    ramp, light = colour
    steps = int(max(abs(x1 - x0), abs(y1 - y0)) * 2) + 1
    for i in range(steps + 1):
        cx, cy = x0 + (x1 - x0) * i / steps, y0 + (y1 - y0) * i / steps
        for k in range(int(width)):
            if i < 2 and k in (0, int(width) - 1):
                continue
            n = (k + 0.5) / width * 2 - 1
            pic.shade(cx - width / 2 + k + 0.5, cy, ramp, lit(n, 0, 0.75) * 0.85 + light)


def boot(pic, x, y, direction, colour):
    ramp, light = colour
    long = 3 if direction == "right" else 0
    for dy in range(4):
        for dx in range(-3, 3 + (long if dy > 1 else 0)):
            pic.shade(x + dx, y - 3 + dy, ramp, 0.62 - dy * 0.1 - (dx > 1) * 0.12 + light + (dy == 0) * 0.1)


def torso(pic, who, direction, cx, top, lean):
    ramp, light = who.coat
    narrow = 0.76 if direction == "right" else 1
    for y in range(top, who.hem + top - 23):
        t = (y - top) / (who.hem - 23)
        half = (7.2 + min(0, (t - 0.12) * 18) * 0.6 + who.flare * max(0, t - 0.45) * 1.6 - 0.8 * math.sin(t * math.pi)) * narrow
        end = who.hem + top - 23 - y
        for x in range(math.ceil(cx - half + lean * (1 - t)), int(cx + half + lean * (1 - t)) + 1):
            if who.ragged and end <= 1 + 3 * noise(x // 2, 7, 3):
                continue
            n = (x + 0.5 - cx - lean * (1 - t)) / (half + 0.5)
            fold = -0.12 if t > 0.5 and int(x - cx) % 5 == 0 else 0
            pic.shade(x, y, ramp, lit(n, -0.25 * (1 - t), 0.75) * 0.9 + light + fold)
    belt = top + 12
    reach = int(6 * narrow) + 1
    for x in range(int(cx - reach), int(cx + reach)):
        if pic.get(x, belt) and not who.ragged:
            pic.put(x, belt, "wood", 4 if x < cx else 3)
            pic.put(x, belt + 1, "wood", 2)
    if direction == "down":
        if who.apron:
            for y in range(top + 4, who.hem + top - 20):
                half = 3 if y < belt else 5
                for x in range(int(cx) - half, int(cx) + half + 1):
                    pic.put(x, y, who.apron, 6 - (x > cx + 1) - (x > cx + 3) - (y == belt) * 2 - (y > who.hem + top - 22))
        elif who.ragged:
            for x, y in ((-4, 6), (-3, 7), (-2, 7), (3, 10), (4, 11)):
                pic.put(cx + x, top + y, who.skin, 3)
        else:
            for y in range(top + 2, who.hem + top - 23):
                pic.put(cx, y, ramp, 1)
            for y in (4, 7, 10):
                pic.put(cx + 1, top + y, "gold", 5)
            pic.rect(cx - 1, belt, 3, 2, "gold", 4)


def head(pic, who, direction, x, y):
    ramp, tone = who.hair
    key = {"h": (ramp, tone + 1), "H": (ramp, tone), "d": (ramp, tone - 1), "s": (who.skin, 5), "S": (who.skin, 4),
           "x": (who.skin, 3), "e": ("bone", 0), "m": (who.skin, 2)}
    rows = HEADS[direction]
    if who.ragged:
        bald = {"h": "s", "H": "s", "d": "x"}
        rows = ["".join(c if noise(i // 2, j, 12) > (0.62 if j < 3 else 0.93) else bald.get(c, c) for i, c in enumerate(row))
                for j, row in enumerate(rows)]
    dots(pic, key, *rows, x=x, y=y)
    if who.beard and direction != "up":
        shift = 2 if direction == "right" else 0
        dots(pic, key, "H.......d", "HHhmmmHHd", ".HHHHHHd.", "..HHHdd..", x=x + 2 + shift, y=y + 8)
    if who.ragged and direction != "up":
        dots(pic, {"r": ("red", 3), "k": ("bone", 1)}, "k.k", ".r.", "k.k", x=x + (7 if direction == "down" else 5), y=y + 1)
        for ex in ((3, 9) if direction == "down" else (10,)):
            pic.put(x + ex, y + 5, "gold", 5)
    if who.hat:
        key = {"a": (who.hat, 5), "b": (who.hat, 4), "c": (who.hat, 2), "r": (who.scarf, 4), "R": (who.scarf, 3)}
        dots(pic, key, *HAT, x=x - 3 + (1 if direction == "right" else 0), y=y - 4)
    if who.scarf:
        for k in range(2):
            for dx in range(9 if direction != "right" else 7):
                pic.put(x + 2 + (direction == "right") + dx, y + 11 + k, who.scarf, 5 - k - (dx > 4))
        if direction != "up":
            for k in range(6):
                pic.put(x + 4 - (direction == "right") * 2, y + 13 + k, who.scarf, 4)
                pic.put(x + 5 - (direction == "right") * 2, y + 13 + k, who.scarf, 3)


def person(who, direction, stride=None, breath=0):
    """One frame; `stride` is the place in the step from 0 to 1, none when standing."""
    pic = Picture(WIDTH, HEIGHT)
    walking = stride is not None
    swing = math.sin(stride * math.tau) if walking else 0
    lift = math.cos(stride * math.tau) if walking else 0
    bob = round(abs(swing) * 1.4) if walking else breath
    cx, top = MIDDLE, 24 + bob + who.stoop // 2
    hand = (who.skin, 0.12)
    if direction == "right":
        reach = 5.5 * swing
        lean = 1 if walking else 0
        lean += who.stoop
        arms = ((-reach, "far"), (reach, "near"))
        if who.stoop:
            arms = ((7 + swing, "far"), (8 - swing, "near"))

        def arm(offset, side):
            dark = -0.14 if side == "far" else 0.03
            ramp, light = who.coat
            raised = 5 if who.stoop else abs(offset) * 0.25
            x, y = cx + lean + (1 if side == "far" else -1), top + 4
            limb(pic, x, y, x + offset, y + 10 - raised, 4, (ramp, light + dark))
            limb(pic, x + offset, y + 10 - raised, x + offset * 1.1, y + 12 - raised, 4, (hand[0], hand[1] + dark))

        arm(*arms[0])
        for side, forward, up in ((0, -reach, -lift), (1, reach, lift)):
            raised = max(0, up) * 3 if walking else 0
            ramp, light = who.trousers
            foot = cx + forward * 1.1 + (0 if walking else side * 2 - 1)
            limb(pic, cx - 1 + side, top + 13, foot - 0.5, GROUND - 4 - raised, 5, (ramp, light - 0.14 * (1 - side)))
            boot(pic, foot, GROUND - raised, direction, (who.boots[0], who.boots[1] - 0.1 * (1 - side)))
        torso(pic, who, direction, cx, top, lean)
        head(pic, who, direction, cx - 6 + lean, top - 12 + who.stoop // 2)
        arm(*arms[1])
    else:
        for side in (-1, 1):
            up = max(0, side * lift) * 2.6 if walking else 0
            near = side * swing * (1 if direction == "down" else -1) * 1.2
            limb(pic, cx + side * 3.5, top + 13, cx + side * 3.6, GROUND - 4 - up + near, 5, who.trousers)
            boot(pic, cx + side * 3.6 + (side > 0), GROUND - up + min(0, near), direction, who.boots)
        torso(pic, who, direction, cx, top, 0)
        for side in (-1, 1):
            move = -side * swing * 2.4
            ramp, light = who.coat
            x = cx + side * 6.9
            limb(pic, x, top + 1.5, x + side * 0.8, top + 12 + move, 4, (ramp, light + (0.04 if side < 0 else -0.1)))
            limb(pic, x + side * 0.8, top + 13 + move, x + side * 0.8, top + 14 + move, 4, (hand[0], hand[1] - 0.08 * (side > 0)))
        head(pic, who, direction, cx - 6, top - 12 + who.stoop // 2)
    pic.outline(soft=False)
    return pic


def make():
    for name, who in PEOPLE.items():
        for direction in HEADS:
            for i in range(2):
                yield f"{name}_{direction}_idle_{i}", person(who, direction, breath=i), "frame"
            for i in range(6):
                yield f"{name}_{direction}_walk_{i}", person(who, direction, stride=i / 6), "frame"
