"""The people of Tombrel, put together from heads, clothes and limbs.

Each has the directions right, up and down; left is right, mirrored. All frames share a canvas of
40 x 56 whose lower edge is just below the feet. All but the keeper come in the parts that skins exchange.
"""
import math

from items import dots
from pixel import Picture, lit, noise

WIDTH, HEIGHT, GROUND, MIDDLE = 40, 56, 53, 20.5

HEADS = {
    "down": ["...hhhhhhh...", "..hhHHHHHHd..", ".hhHHHHHHHHd.", ".hHHsHHHssHd.", ".HHsssssssHd.", ".HsesssssesH.",
             ".ssesssssexx.", ".xsssssxssSx.", "..sssssssSx..", "..ssssmmsSx..", "...sssssSx...", ".....SSx....."],
    "right": ["...hhhhhhh...", "..hhHHHHHHd..", ".hhHHHHHHHHd.", ".hHHHHHHHsHd.", "hHHHHHHHssss.", "hHHHHxHssess.",
              "HHHHssxssesss", "dHHHxsssssssx", ".dHHHssssssx.", "..dHxssssmm..", "...dxsssssx..", "....xSSx....."],
    "up": ["...hhhhhhh...", "..hhHHHHHHd..", ".hhHHHHHHHHd.", ".hHHHHHHHHHd.", ".hHHHHHHHHHd.", ".hHHHHHHHHHd.",
           ".hHHHHHHHHdd.", ".sHHHHHHHHdx.", "..HHHHHHHHd..", "..dHHHHHHdd..", "...dddxddd...", ".....SSx....."],
}
# Rows of hats, with the rows of the head that they sit above; "r" is the ribbon.
HATS = {
    "brim": (5, ["......aab.abb.......", ".....aabbbbbcc......", ".....abbbbbbcc......", ".....abbbbbbcc......",
                 ".....rrrrrRRRR......", "..aaaabbbbbbbbbccc..", "aaabbbbbbbbbbbbbbccc", ".cccccccccccccccccc."]),
    "cap": (2, [".......aaaaa........", ".....aaabbbbbb......", "....aabbbbbbbbcc....", "....abbbbbbbbbcc....",
                "....rrrrrrRRRRRR...."]),
    "bonnet": (2, ["......aaaaaab.......", "....aaabbbbbbbcc....", "...aabbbbbbbbbbcc...", "...abrrrrrrRRRRcc...",
                   "...ab..........cc..."]),
    "straw": (4, [".........ab.........", ".......aaabbc.......", ".....aaabbbbbcc.....", "...aaarrrrrRRRRcc...",
                  ".aaabbbbbbbbbbbbbcc.", "..cccccccccccccccc.."]),
    "tall": (9, ["......aaabbbbc......", "......abbbbbcc......", "......abbbbbcc......", "......abbbbbcc......",
                 "......abbbbbcc......", "......abbbbbcc......", "......rrrrrRRR......", "......rrrrrRRR......",
                 "...aaabbbbbbbbbcc...", "....cccccccccccc...."]),
    "band": (-2, ["....rrrrrrrRRRRRR..."]),
}
BOOTS = {
    "front": [".443.", ".443.", "45432", "33221"],
    "flat": ["443....", "443....", "4445432", "3332221"],
    "push": ["44.....", "4443...", ".34443.", "...3322"],
}


class Person:
    """Colours and build of somebody.

    Colours are (ramp, change of light). `front` gives half the width of the clothes at rows below the neck,
    `side` how far they reach behind and before the middle.
    """

    def __init__(self, coat, trousers, boots, front, side, hem, sleeves=None, skin="skin", hair=("wood", 4), hat=None,
                 ribbon=None, scarf=None, mantle=False, apron=None, beard=False, dead=False, glasses=False, lantern=False):
        self.coat, self.trousers, self.boots, self.front, self.side, self.hem = coat, trousers, boots, front, side, hem
        self.sleeves, self.skin, self.hair, self.hat, self.ribbon = sleeves or coat, skin, hair, hat, ribbon
        self.scarf, self.mantle, self.apron, self.beard, self.dead = scarf, mantle, apron, beard, dead
        self.glasses, self.lantern = glasses, lantern


COAT = dict(hem=47, front=((0, 3), (2, 5), (11, 5.2), (13, 5.2), (22, 8.6)),
            side=((0, 2.5, 2.5), (3, 4.2, 3.8), (12, 3.8, 3.8), (22, 7, 5.2)))
DRESS = dict(hem=50, front=((0, 3), (2, 4.6), (11, 4.2), (14, 5.6), (25, 9)),
             side=((0, 2.5, 2.5), (3, 3.6, 4), (7, 3.4, 4.8), (12, 3.2, 3.4), (25, 7.6, 6.6)))
STOUT = dict(hem=41, front=((0, 3), (1, 4.4), (3, 6), (10, 6.7), (13, 6.5), (17, 7)),
             side=((0, 2.5, 2.5), (3, 4, 4), (10, 4, 6), (13, 4.2, 5.6), (17, 4.6, 5)))
SHIRT = dict(hem=40, front=((0, 3), (2, 5.4), (11, 4.8), (16, 5.6)),
             side=((0, 2.5, 2.5), (3, 4, 3.8), (12, 3.6, 3.6), (16, 4.2, 4.2)))
BROWN = ("bark", -0.12), ("wood", -1)  # trousers and boots

KEEPER = Person(("slate", -0.13), ("bark", -0.08), ("wood", -1), hair=("rust", 4), hat=("brim", "wood"), ribbon="red",
                scarf="red", mantle=True, lantern=True, **COAT)
VILLAGER = Person(("leaf", -0.12), *BROWN, sleeves=("bone", 0), hair=("gold", 3), hat=("cap", "slate"), ribbon="slate",
                  apron="wood", beard=True, **STOUT)
ZOMBIE = Person(("wall", -0.08), ("slate", -0.2), ("dead", -1), skin="dead", hair=("bark", 2), dead=True, hem=43,
                front=((0, 3.4), (2, 5.4), (4, 6.2), (12, 4.8), (17, 5.6)),
                side=((0, 4, 3), (3, 6, 3.6), (7, 5, 3.2), (12, 3.6, 3.4), (17, 4, 4.2)))
NEIGHBOURS = {
    "marrit": Person(("violet", -0.2), *BROWN, hair=("stone", 6), hat=("bonnet", "bone"), ribbon="blue", mantle=True, **DRESS),
    "osk": Person(("red", -0.18), *BROWN, sleeves=("bone", 0), hair=("bark", 3), apron="bone", beard=True, **STOUT),
    "brenna": Person(("iron", -0.1), *BROWN, sleeves=("skin", 0.05), hair=("rust", 3), hat=("band", "blue"), ribbon="blue",
                     apron="earth", **SHIRT),
    "pell": Person(("gold", -0.15), ("slate", -0.15), ("iron", -1), hair=("stone", 5), hat=("straw", "earth"), ribbon="green",
                   beard=True, **COAT),
    "crake": Person(("pine", -0.15), ("iron", -0.25), ("iron", -1), hair=("iron", 2), hat=("tall", "iron"), ribbon="violet",
                    scarf="violet", glasses=True, **COAT),
}
# By the numbers that skins name.
SETS = dict(enumerate(NEIGHBOURS.values(), 1)) | {
    11: VILLAGER,
    12: Person(("blue", -0.15), *BROWN, sleeves=("bone", 0), hair=("gold", 4), apron="bone", **DRESS),
    13: Person(("rust", -0.2), *BROWN, hair=("wood", 3), hat=("cap", "leaf"), ribbon="leaf", **SHIRT),
    14: Person(("leaf", -0.15), *BROWN, hair=("wood", 3), hat=("bonnet", "red"), ribbon="bone", **DRESS),
    15: Person(("wall", -0.1), *BROWN, hair=("stone", 6), beard=True, scarf="green", **COAT),
    16: Person(("bone", -0.15), ("blue", -0.25), ("wood", -1), hair=("rust", 4), hat=("straw", "wood"), ribbon="red", **SHIRT),
    20: ZOMBIE,
}


class Pose:
    """What somebody does with the body. `hands` are two places, counted from the neck: the left and the right one of
    the picture, or from the side the far and the near one."""

    def __init__(self, hands=None, lean=0, crouch=0, stride=0):
        self.hands, self.lean, self.crouch, self.stride = hands, lean, crouch, stride


def along(points, row):
    """The values between the points of a profile at this row."""
    for (r0, *a), (r1, *b) in zip(points, points[1:]):
        if row <= r1:
            t = (row - r0) / (r1 - r0)
            return [u + (v - u) * t for u, v in zip(a, b)]
    return points[-1][1:]


def limb(pic, ax, ay, bx, by, width, colour):
    """A round stick between two points."""
    ramp, light = colour
    radius, length = width / 2, (bx - ax) ** 2 + (by - ay) ** 2 or 1
    for y in range(int(min(ay, by) - radius), int(max(ay, by) + radius) + 1):
        for x in range(int(min(ax, bx) - radius), int(max(ax, bx) + radius) + 1):
            px, py = x + 0.5, y + 0.5
            t = max(0, min(1, ((px - ax) * (bx - ax) + (py - ay) * (by - ay)) / length))
            dx, dy = (px - ax - (bx - ax) * t) / radius, (py - ay - (by - ay) * t) / radius
            if dx * dx + dy * dy <= 1:
                pic.shade(x, y, ramp, lit(dx, dy, 0.75) * 0.88 + light)


def bent(pic, ax, ay, bx, by, bone, bend, width, colour):
    """A limb of two bones of equal length; `bend` is the side its joint goes to."""
    dx, dy = bx - ax, by - ay
    reach = math.hypot(dx, dy) or 1
    out = math.sqrt(max(0, bone * bone - reach * reach / 4)) * bend
    jx, jy = ax + dx / 2 + dy / reach * out, ay + dy / 2 - dx / reach * out
    limb(pic, ax, ay, jx, jy, width, colour)
    limb(pic, jx, jy, bx, by, width - 0.4, colour)


def boot(pic, x, y, shape, colour, dark=0):
    ramp, tone = colour
    for j, row in enumerate(BOOTS[shape]):
        for i, level in enumerate(row):
            if level != ".":
                pic.put(x + i, y - 3 + j, ramp, int(level) + tone - dark)


def fill(pic, left, right, y, colour, top=0.0, folds=0.0):
    """One row of cloth around the body."""
    ramp, light = colour
    middle, half = (left + right) / 2, (right - left) / 2
    for x in range(math.ceil(left - 0.5), math.floor(right - 0.5) + 1):
        n = (x + 0.5 - middle) / (half + 0.5)
        crease = -0.13 * folds if math.sin(n * 7.5 + 0.6) > 0.72 else 0
        pic.shade(x, y, ramp, lit(n, -top, 0.75) * 0.9 + light + crease)


def clothes(pic, who, direction, cx, top, sway):
    """Coat or shirt, with what is worn over it."""
    waist = top + 12
    cloth = Picture(WIDTH, HEIGHT)
    for y in range(top, who.hem):
        row = y - top
        back, front = along(who.side, row) if direction == "right" else along(who.front, row) * 2
        shift = sway * max(0, row - 12) / 8
        fill(cloth, cx - back + shift, cx + front + shift, y, who.coat, max(0, 0.5 - row / 8), row > 13)
    if who.dead:
        for x in range(WIDTH):
            for y in range(who.hem - int(4 * noise(x // 2, 7, 3)), who.hem):
                cloth.clear(x, y)
    pic.blit(cloth, 0, 0)
    if who.dead:
        return rags(pic, direction, int(cx), top)
    if who.apron:
        return apron(pic, who, direction, cx, top)
    ramp = who.coat[0]
    for x in range(WIDTH):
        if pic.get(x, waist) and pic.get(x, waist)[0] == ramp:
            pic.put(x, waist, "wood", 5 if x < cx - 1 else 4)
            pic.put(x, waist + 1, "wood", 2)
            pic.add(x, who.hem - 1, -1)
    x = int(cx)
    if direction == "down":
        for y in range(top + 7, who.hem):
            pic.put(x, y, ramp, 1)
            for k in range(1, max(0, (y - waist - 3) // 4) + 1):
                pic.put(x + k - 1, y, ramp, 0)
        for y in (9, 15):
            pic.put(x + 1 + (y > 12), top + y, "gold", 5)
        pic.rect(x - 1, waist, 3, 2, "gold", 4)
        pic.put(x, waist, "gold", 5)
    elif direction == "up":
        for y in range(waist + 3, who.hem):
            pic.put(x, y, ramp, 1)
    if direction != "up" and who.lantern:
        dots(pic, {"i": ("iron", 3), "I": ("iron", 5), "f": ("flame", 5), "F": ("flame", 3)}, ".I.", "iii", "fFi", "fFi", "iii",
             x=x - (6 if direction == "down" else -1), y=waist + 1)


def rags(pic, direction, x, top):
    """Holes that show the ribs."""
    holes = {"down": ((-3, 7, 4), (-3, 9, 3), (-2, 11, 2)), "right": ((-4, 9, 3), (-3, 11, 2)), "up": ()}
    for dx, dy, w in holes[direction]:
        pic.rect(x + dx, top + dy, w, 1, "bone", 4)
        pic.rect(x + dx, top + dy + 1, w, 1, "bone", 1)


def apron(pic, who, direction, cx, top):
    x, waist = int(cx), top + 12
    if direction == "down":
        for y in range(top + 3, who.hem + 2):
            half = 3 if y < waist - 1 else 5
            for dx in range(-half, half + 1):
                pic.put(x + dx, y, who.apron, 5 - (dx > 1) - (y > who.hem) + (dx == -half))
        for side in (-3, 3):
            pic.rect(x + side, top + 1, 1, 2, who.apron, 5)
        pic.rect(x - 2, waist + 2, 5, 1, who.apron, 2)
    elif direction == "right":
        for y in range(top + 4, who.hem + 1):
            reach = along(who.side, y - top)[1]
            for dx in range(2 if y < waist else 0, 7):
                if dx <= reach:
                    pic.put(x + dx, y, who.apron, 5 - (dx > 3))
    for dx in range(-8, 9):
        pixel = pic.get(x + dx, waist)
        if pixel:
            pic.put(x + dx, waist, who.apron, 2 if pixel[0] == who.apron else 5 - (dx > 1))
    if direction == "up":
        dots(pic, {"a": (who.apron, 6), "b": (who.apron, 5)}, "aa.ab", ".aab.", "a..b.", "a...b", x=x - 2, y=waist - 1)


def mantle(pic, who, direction, cx, top):
    """A short cape over the shoulders."""
    ramp, light = who.coat
    for row in range(8):
        half = (3.2, 5, 6.3, 7.2, 7.8, 8.2, 8.4, 8.5)[row]
        back, front = (half * 0.72, half * 0.62) if direction == "right" else (half, half)
        fill(pic, cx - back, cx + front, top + row, (ramp, light + 0.13 - 0.1 * (row == 7)), 0.5 - row / 14)
    for x in range(WIDTH):
        pixel = pic.get(x, top + 8)
        if pixel and pixel[0] == ramp:
            pic.add(x, top + 8, -1)


def scarf(pic, who, direction, x, y, wave):
    """Wound around the neck; its end hangs down, and flies behind when seen from the side."""
    for k, (start, width) in enumerate(((3, 7), (2, 9), (3, 7))):
        for dx in range(width):
            pic.put(x + start + dx, y + k, who.scarf, 5 - k - (dx > width // 2))
    for k in range(7):
        if direction == "right":
            px, py = x + 2 - k, y + 2 + k * 0.5 + (math.sin(k * 0.9 - wave * math.tau) if wave is not None else k * 0.6)
            px += 0 if wave is not None else k * 0.6
        else:
            px, py = x + (4 if direction == "down" else 8), y + 2 + k
        pic.put(px, py, who.scarf, 4)
        pic.put(px + (direction != "right"), py + (direction == "right"), who.scarf, 3 - (k == 6))


def head(pic, who, direction, x, y):
    ramp, tone = who.hair
    key = {"h": (ramp, tone + 1), "H": (ramp, tone), "d": (ramp, tone - 1), "s": (who.skin, 5), "S": (who.skin, 4),
           "x": (who.skin, 3), "e": ("bone", 0), "m": (who.skin, 2)}
    rows = HEADS[direction]
    if who.dead:
        bald = {"h": "s", "H": "s", "d": "x"}
        tall, bare = (4, 0.5) if direction == "up" else (1, 0.93)
        rows = ["".join(c if noise(i // 2, j // tall, 12) > (0.55 if j < 3 else bare) else bald.get(c, c)
                        for i, c in enumerate(row)) for j, row in enumerate(rows)]
    dots(pic, key, *rows, x=x, y=y)
    if who.beard and direction == "down":
        dots(pic, key, "H.......d", "HHhhhHHHd", "HHHmmmHHd", ".HHHHHHd.", "..HHHdd..", x=x + 2, y=y + 7)
    elif who.beard and direction == "right":
        dots(pic, key, "H.......", "HH..hhhd", "HHHHHmmd", ".HHHHHHd", "..HHHHd.", x=x + 4, y=y + 7)
    key = {"k": (who.skin, 1), "g": ("gold", 5), "t": ("bone", 6)}
    if who.dead and direction == "down":
        dots(pic, key, "kk...kkk", "kg...kgk", "", "", ".ktktk..", x=x + 2, y=y + 5)
    elif who.dead and direction == "right":
        dots(pic, key, "kk.", "kg.", "", "", "ktk", x=x + 8, y=y + 5)
    if who.glasses and direction != "up":
        rims = ("ggg..ggg", "g.gggg.g", "ggg..ggg") if direction == "down" else ("...ggg", "gggg.g", "...ggg")
        dots(pic, {"g": ("gold", 4)}, *rims, x=x + (2 if direction == "down" else 5), y=y + 4)
    if who.hat:
        name, ramp = who.hat
        rise, rows = HATS[name]
        key = {"a": (ramp, 5), "b": (ramp, 4), "c": (ramp, 2), "r": (who.ribbon, 4), "R": (who.ribbon, 3)}
        for dx in range(13):
            pic.add(x + dx, y - rise + len(rows), -1)
        dots(pic, key, *rows, x=x - 4 + (direction == "right"), y=y - rise)


def step(phase):
    """Where a foot is in its step: how far before the body (-1 to 1) and how high (0 to 1)."""
    phase %= 1
    return (1 - phase * 4, 0) if phase < 0.5 else (phase * 4 - 3, math.sin((phase - 0.5) * math.tau))


def neck(who, phase=None, breath=0, pose=Pose()):
    return 24 + (phase % 0.5 == 0 if phase is not None else breath) + who.dead * 2 + pose.crouch


def person(who, direction, phase=None, breath=0, pose=Pose(), headless=False):
    """One frame; `phase` is the place in the step from 0 to 1, none when standing."""
    pic = Picture(WIDTH, HEIGHT)
    feet = [step(phase), step(phase + 0.5)] if phase is not None else [(-pose.stride, 0), (pose.stride, 0)]
    if who.dead:
        feet[1] = feet[1][0] * 0.6, feet[1][1] * 0.2
    draw = from_side if direction == "right" else from_front
    draw(pic, who, direction, neck(who, phase, breath, pose), feet, phase, pose, headless)
    pic.outline(soft=False)
    return pic


def head_alone(who, direction, lowered):
    """The head for a body that was drawn without one; the neck stays open."""
    pic = Picture(WIDTH, HEIGHT)
    y = neck(who, breath=lowered) - 12 + who.dead * 2
    head(pic, who, direction, int(MIDDLE) - 6 + who.dead * (1 + (direction == "right")), y)
    pic.outline(soft=False)
    for x in range(WIDTH):
        for below in range(y + 11 - bool(who.scarf) + (not who.scarf), HEIGHT):
            pic.clear(x, below)
    return pic


def from_side(pic, who, direction, top, feet, phase, pose, headless):
    cx, walking = MIDDLE, phase is not None
    lean = (1 if walking else 0) + who.dead * 2 + pose.lean

    def leg(side):
        (forward, lift), dark = feet[side], 1 - side
        x = cx + forward * 6 + (0 if walking else side * 2 - 1)
        y = GROUND - lift * 3.4
        ramp, light = who.trousers
        push = walking and (forward < -0.8 or lift > 0.5 and forward < 0)
        hip = top + 14
        bent(pic, cx - 0.5, hip, x - push, y - 3 - push, (GROUND - 2.8 - hip) / 2, 1, 4.8, (ramp, light - 0.14 * dark))
        boot(pic, round(x - 2.6) - push, round(y), "push" if push else "flat", who.boots, dark)

    def arm(side):
        swing = -feet[side][0] * 5.5 if walking else 0.6
        ramp, light = who.sleeves
        dark = 0.14 * (1 - side)
        x, y = cx - 1 + lean * 0.7 + (1 - side) * 1.5, top + 4.5
        hx, hy = x + swing + 0.5, y + 9 - abs(swing) * 0.3
        if who.dead:
            hx, hy = x + 9 - side, y + (3.5 if side else -2) + (feet[side][0] if walking else 0)
        if pose.hands:
            hx, hy = cx + pose.hands[side][0], top + pose.hands[side][1] - 1.3
        bent(pic, x, y, hx, hy, 5, -1, 4, (ramp, light - dark))
        limb(pic, hx, hy + 1 - who.dead, hx + 0.6 + who.dead, hy + 1.6, 3.2, (who.skin, 0.1 - dark))

    arm(0)
    leg(0)
    leg(1)
    clothes(pic, who, direction, cx + lean * 0.5, top, -feet[1][0] * 0.6 - walking)
    if not who.mantle:
        arm(1)
    if not headless:
        head(pic, who, direction, int(cx) - 6 + lean, top - 12 + who.dead * 2)
    if who.mantle:
        arm(1)
        mantle(pic, who, direction, cx + lean * 0.5, top)
    if who.scarf:
        scarf(pic, who, direction, int(cx) - 6 + lean, top - 1, phase)
    if pose.hands and pose.hands[1][1] < 9:
        arm(1)


def from_front(pic, who, direction, top, feet, phase, pose, headless):
    cx, near = MIDDLE, 1 if direction == "down" else -1
    weight = 0
    if phase is not None:
        weight = (feet[0][1] > 0.3) - (feet[1][1] > 0.3)
    for side in (0, 1):
        forward, lift = feet[side]
        sign = side * 2 - 1
        x = cx + sign * 3.3 + weight * 0.4
        y = GROUND + forward * near * 1.3 - lift * 2.6
        ramp, light = who.trousers
        behind = forward * near < -0.3
        limb(pic, cx + sign * 2.7, top + 14, x, y - 4, 5, (ramp, light - 0.1 * behind))
        boot(pic, round(x - 2.5), round(y), "front", who.boots, int(behind))

    def arm(side):
        sign, forward = side * 2 - 1, -feet[side][0] * near
        ramp, light = who.sleeves
        x, y = cx + weight * 0.5 + sign * (along(who.front, 3)[0] - 0.9), top + 4
        hx, hy = x + sign * (2 - max(0, forward) * 2), y + 9 + forward * 1.6
        if who.dead:
            hx, hy = x + sign * (0.3 if side else 1.2), y + (7 if side and near > 0 else 11) + forward
        if pose.hands:
            hx, hy = cx + pose.hands[side][0], top + pose.hands[side][1] - 1.6
        bent(pic, x, y, hx, hy, 0 if who.dead else 4.8, sign, 3.8, (ramp, light - 0.08 * side))
        limb(pic, hx, hy + 1.2, hx, hy + 2, 3.3, (who.skin, 0.1 - 0.08 * side))

    before = [side for side in (0, 1) if -feet[side][0] * near > -0.4]
    if pose.hands:
        before = []
    for side in (0, 1):
        if side not in before:
            arm(side)
    clothes(pic, who, direction, cx + weight * 0.5, top, -weight)
    for side in before:
        arm(side)
    if who.mantle:
        mantle(pic, who, direction, cx + weight * 0.5, top)
    if not headless:
        head(pic, who, direction, int(cx) - 6 + who.dead, top - 12 + who.dead * 2 + (pose.lean > 1))
    if who.scarf:
        scarf(pic, who, direction, int(cx) - 6, top - 1, phase)
    for side in (0, 1):
        if pose.hands and (near > 0 or abs(pose.hands[side][0]) > 6):
            arm(side)


def backpack(direction, load, lowered):
    """A wicker basket on a porter's back: empty, half full, full, or with a crate in its place."""
    pic = Picture(WIDTH, HEIGHT)
    top = neck(ZOMBIE, breath=lowered) + 1
    if direction == "down":
        for x in (16, 24):
            pic.rect(x, top + 2, 1, 9, "wood", 4)
        return pic
    x0, w = (7, 9) if direction == "right" else (13, 15)
    for i in range(0, w - 3, 4) if 0 < load < 3 else ():
        height = load * 4 - int(noise(i, load) * 3)
        limb(pic, x0 + 2.5 + i, top + 2, x0 + 2 + i, top + 2 - height, 3.6, ("bark", 0))
        pic.rect(x0 + 1 + i, top + 1 - height, 2, 1, "wood", 6)
    for y in range(14):
        for x in range((y > 10) * (load < 3), w - (y > 10) * (load < 3)):
            weave = (y % 4 == 3 or x in (0, w - 1)) if load == 3 else (x // 2 + y // 2) % 2
            pic.put(x0 + x, top + y, "wood", 5 - weave - (x > w * 0.7) + (y == 0))
    pic.outline(soft=False)
    return pic


def zombie_at_work(direction, frame):
    reach = (0, 2, 4, 2)[frame]
    hands = ((7 + reach, 6), (6 + reach, 8)) if direction == "right" else ((-4, 7 + reach), (4, 11 - reach))
    return person(ZOMBIE, direction, pose=Pose(hands, stride=0.3), headless=True)


def make():
    for direction in HEADS:
        for name, who in (("keeper", KEEPER), ("villager", VILLAGER), ("zombie", ZOMBIE)):
            for i in range(2):
                yield f"{name}_{direction}_idle_{i}", person(who, direction, breath=i), "step"
            for i in range(6):
                yield f"{name}_{direction}_walk_{i}", person(who, direction, phase=i / 6), "step"
        for number, who in SETS.items():
            for i in range(2):
                yield f"{number:03}_hed_{direction}_{i}", head_alone(who, direction, i), "step"
                yield f"{number:03}_bdy_{direction}_idle_{i}", person(who, direction, breath=i, headless=True), "step"
            for i in range(6):
                yield f"{number:03}_bdy_{direction}_walk_{i}", person(who, direction, i / 6, headless=True), "step"
        for i in range(4):
            yield f"020_bdy_{direction}_work_{i}", zombie_at_work(direction, i), "step"
            for lowered in range(2):
                yield f"{21 + i:03}_bkp_{direction}_{lowered}", backpack(direction, i, lowered), "step"
    for number, who in {0: KEEPER, **SETS}.items():
        yield f"{number:03}_hed_down", head_alone(who, "down", 0), "tight"
