"""Gravestones in three stages of wear, grave mounds, covers and grave fences."""
import math

from material import carve, moss, nail, plank, slab
from pixel import Picture, dice, lit, noise, smooth_noise

CROSS = ["..#..", "..#..", "#####", "..#..", "..#..", "..#.."]
SMALL_CROSS = [".#.", "###", ".#.", ".#."]
LINES = ["########", "", ".######.", "", "..####.."]
SKULL = [".#####.", "#######", "#..#..#", "#..#..#", "###.###", ".#####.", ".#.#.#."]
ROSE = ["..##..", ".#..#.", ".#.##.", "..##..", "...#..", ".#.#..", "..##.#", "...##."]


def rounded(half, h, power=2.0, rise=None):
    """Half widths of a slab with a round top."""
    rise = rise or half
    return [half * (1 - max(0, (rise - y - 0.5) / rise) ** power) ** (1 / power) for y in range(h)]


def pointed(half, h, rise):
    return [half * min(1, math.sin(min(1, (y + 1) / rise) * math.pi / 2) ** 0.85) for y in range(h)]


def wooden_cross(wear):
    pic = Picture(28, 40)
    tilt = wear * 2
    plank(pic, 12, 3 + tilt, 5, 35 - tilt, "wood" if wear < 2 else "bark", 4, 3)
    plank(pic, 4, 11 + tilt, 21 - wear * 2, 5, "wood" if wear < 2 else "bark", 4, 5, upright=False)
    for x in (12, 15):
        nail(pic, x, 12 + tilt)
    if wear:
        moss(pic, "bark" if wear == 2 else "wood", 0.12 * wear, 4, 0.2)
    pic.outline()
    return pic


def field_stone(wear):
    shape = [w + 1.2 * noise(i // 2, 5, 5) for i, w in enumerate(rounded(9, 20, 2.6, 8))]
    pic = slab(shape, 3, "stone", 3, 11, wear)
    carve(pic, pic.w // 2 - 2, 10, SMALL_CROSS, "stone", 2)
    moss(pic, "stone", 0.2 + 0.07 * wear, 12, 0.2)
    pic.outline()
    return pic


def round_slab(wear):
    pic = slab(rounded(10, 28), 3, "stone", 4, 21, wear)
    carve(pic, pic.w // 2 - 3, 9, CROSS, "stone", 2)
    carve(pic, pic.w // 2 - 4, 18, LINES, "stone", 1)
    moss(pic, "stone", 0.1 + 0.1 * wear, 22, 0.12)
    pic.outline()
    return pic


def gothic_slab(wear):
    shape = pointed(11, 32, 13) + [12.5] * 4
    pic = slab(shape, 3, "stone", 5, 31, wear)
    carve(pic, pic.w // 2 - 4, 13, SKULL, "stone", 2)
    carve(pic, pic.w // 2 - 4, 23, LINES, "stone", 1)
    moss(pic, "stone", 0.06 + 0.11 * wear, 32, 0.1)
    pic.outline()
    return pic


def ring_cross(wear):
    pic = Picture(36, 50)
    for y in range(50):
        for x in range(36):
            dx, dy = x + 0.5 - 18, y + 0.5 - 15
            ring = 7.2 < math.hypot(dx, dy) < 10.4
            arm = abs(dx) < 3.1 + max(0, abs(dy) - 9) * 0.25 and -13 < dy < 24
            bar = abs(dy) < 3.1 + max(0, abs(dx) - 9) * 0.25 and abs(dx) < 13.5
            foot = dy >= 22 and abs(dx) < 9 + (dy > 28) * 2.5 and dy < 33
            if wear == 2 and dx > 7 and dy < 2 and not foot:
                continue
            if not (ring or arm or bar or foot):
                continue
            level = 5 + (smooth_noise(x, y, 5, 41) > 0.72) - (smooth_noise(x, y, 5, 41) < 0.28)
            pic.put(x, y, "stone", level - (ring and not arm and not bar))
    _bevel(pic, "stone")
    carve(pic, 16, 8, ["#..#", ".##.", "#..#", ".##.", "#..#", ".##.", "#..#", "", ".##.", "#..#", ".##.", "#..#", ".##."],
          "stone", 1)
    moss(pic, "stone", 0.05 + 0.1 * wear, 42, 0.14)
    pic.outline()
    return pic


def _bevel(pic, ramp):
    """Lights the upper and left edges of what is drawn so far and darkens the others."""
    steps = []
    for y in range(pic.h):
        for x in range(pic.w):
            if pic.get(x, y):
                if not pic.get(x, y - 1):
                    steps.append((x, y, 2))
                elif not pic.get(x, y + 1) or not pic.get(x + 1, y):
                    steps.append((x, y, -2))
                elif not pic.get(x - 1, y):
                    steps.append((x, y, 1))
    for x, y, step in steps:
        pic.add(x, y, step)


def marble_angel(wear):
    """A mourning angel on a pedestal, the finest stone one can set."""
    pic = Picture(52, 66)
    cx = 26
    for side in (-1, 1):
        for feather in reversed(range(8)):
            angle = 0.3 + feather * 0.2
            length = 24 - feather * 1.8
            if wear == 2 and side > 0:
                length *= 0.55
            for i in range(int(length)):
                x = cx + side * (3 + math.sin(angle) * i * 0.8)
                y = 25 + feather * 0.9 - math.cos(angle) * i + i * i * 0.012
                light = (6 if side < 0 else 4) - (feather % 2) + (i > length * 0.7)
                for k in range(3):
                    pic.put(x, y + k, "stone", light - k)
    for y in range(21, 52):
        half = 4.6 + (y - 22) * 0.13 + (1.2 if 25 < y < 32 else 0)
        for x in range(math.ceil(cx - half), int(cx + half)):
            fold = math.sin((x - cx) * (1.5 - (y - 22) * 0.016) + y * 0.05) * 0.16
            pic.shade(x, y, "stone", lit((x + 0.5 - cx) / half, -0.3, 0.7) - 0.06 + fold * (y > 34))
    face = ["...776...", ".7766544.", "776665443", "765666433", "765777533", "765373523", "766776523", "566775622", ".56646532",
            "..46653..", "...443..."]
    for j, row in enumerate(face):
        for i, level in enumerate(row):
            if level != ".":
                pic.put(cx - 5 + i, 12 + j, "stone", int(level))
    for i in range(6):
        pic.put(cx - 6 + i, 32 - i * 0.6, "stone", 7)
        pic.put(cx + 5 - i, 32 - i * 0.6, "stone", 6)
        pic.put(cx - 6 + i, 33 - i * 0.6, "stone", 3)
        pic.put(cx + 5 - i, 33 - i * 0.6, "stone", 2)
    for y, half, level in ((50, 12, 7), (51, 12, 6), (52, 10, 4), (53, 10, 5), (54, 10, 5), (55, 10, 5), (56, 10, 4),
                           (57, 10, 5), (58, 10, 5), (59, 12, 7), (60, 12, 6), (61, 12, 5), (62, 12, 4)):
        for x in range(cx - half, cx + half):
            pic.put(x, y, "stone", level + (x == cx - half) - (x > cx + half - 3) * 2)
    carve(pic, cx - 4, 54, ["########", "", ".######."], "stone", 2)
    if wear:
        moss(pic, "stone", 0.11 * wear, 52, 0.1)
    pic.outline()
    return pic


def clods(pic, rnd, count, where):
    """Lumps of earth: a lit crown and a shadow below, only where `where(x, y)` gives an amount of light."""
    lumps = sorted((rnd.randrange(pic.h), rnd.randrange(pic.w)) for _ in range(count))
    for y, x in lumps:
        light = where(x, y)
        if light is None:
            continue
        level = 1 + light * 6
        size = rnd.randrange(2, 5)
        for dx in range(size):
            if where(x + dx, y) is not None and where(x + dx, y + 1) is not None:
                pic.put(x + dx, y, "earth", level + (dx < size - 1))
                pic.put(x + dx, y + 1, "earth", level - (dx == size - 1))
                if 0 < dx and where(x + dx, y + 2) is not None:
                    pic.put(x + dx, y + 2, "earth", level - 2)


def mound(fresh):
    """A low heap over a grave: bare earth, or grown over with grass. Grass hides its foot."""
    rnd = dice("mound")
    pic = Picture(46, 54)

    def light(x, y):
        dx, dy = (x + 0.5 - 23) / 17, (y + 0.5 - 27) / 22
        d = (abs(dx) ** 4 + abs(dy) ** 4) ** 0.25 + 0.07 * noise(x // 3, y // 3, 3)
        if d >= 1:
            return None
        steep = max(0.0, d - 0.62) * 2.6
        return lit(dx * steep, dy * steep, 1 - steep * 0.45) * 0.72 - 0.05

    for y in range(pic.h):
        for x in range(pic.w):
            if light(x, y) is not None:
                pic.shade(x, y, "earth", light(x, y))
    clods(pic, rnd, 150, light)
    spots = [(x, y) for y in range(pic.h) for x in range(pic.w) if pic.get(x, y)]
    if not fresh:
        for x, y in spots:
            rim = any(light(x + dx, y + dy) is None for dx, dy in ((-3, 0), (3, 0), (0, -3), (0, 4)))
            if not rim or smooth_noise(x, y, 5, 65) > 0.62:
                pic.put(x, y, "grass", 2 + light(x, y) * 5.8)
        for x, y in sorted((rnd.choice(spots) for _ in range(120)), key=lambda p: p[1]):
            if pic.get(x, y)[0] == "grass" and pic.get(x, y - 1):
                level = pic.get(x, y)[1]
                pic.put(x, y, "grass", level - 1)
                pic.put(x, y - 1, "grass", level + 1)
                pic.put(x - 1, y - 1 - rnd.randrange(2), "grass", level + 1)
    for x, y in spots:
        low, side = not pic.get(x, y + 1), not pic.get(x + 1, y) or not pic.get(x - 1, y)
        if (low or side) and rnd.random() < (0.8 if low else 0.45):
            for i in range(rnd.randrange(2, 5)):
                pic.put(x, y + 1 - i, "grass", 3 + (i > 1) + (i > 2))
    return pic


def open_grave():
    """With its heap as wide as the five cells of the plot."""
    rnd = dice("pit")
    pic = Picture(56, 56)

    def rim(x, y):
        dx, dy = (x + 0.5 - 22) / 18.5, (y + 0.5 - 28) / 23
        d = (abs(dx) ** 5 + abs(dy) ** 5) ** 0.2 + 0.08 * noise(x // 2, y // 2, 4)
        return 0.5 if d < 1 else None

    def heap(x, y):
        dx, dy = (x + 0.5 - 43) / 8.5, (y + 0.5 - 29) / 20
        d = math.hypot(dx, dy) + 0.1 * noise(x // 3, y // 3, 6)
        return None if d >= 1 else lit(dx * d * 1.5, dy * d * 1.5, 1.1 - d * 0.6) * 0.78 - 0.05

    for part, lumps in ((rim, 150), (heap, 150)):
        for y in range(pic.h):
            for x in range(pic.w):
                if part(x, y) is not None:
                    pic.shade(x, y, "earth", part(x, y), 0 if part is rim else 0.3)
        clods(pic, rnd, lumps, part)
        if part is rim:
            _pit(pic)
    pic.outline(soft=False)
    return pic


def _pit(pic):
    """The hole itself: a far wall of soil layers that sinks into the dark."""
    for y in range(11, 46):
        for x in range(9, 35):
            if (x in (9, 34)) and (y in (11, 45)):
                continue
            depth = y - 11 + int(2 * noise(x // 3, 1, 9))
            if depth < 14:
                level = 4 - depth // 4 - (noise(x // 3, depth // 2, 9) > 0.75)
                pic.put(x, y, "earth", max(0, level))
            else:
                pic.put(x, y, "earth", 1 if x < 12 else 0)
            if x > 32 and depth > 2:
                pic.put(x, y, "earth", 3 if depth < 14 else 2)
    for i in range(5):
        pic.line(12 + i * 5, 12, 13 + i * 5 - i % 2 * 2, 15 + i % 3 * 2, "bark", 4)


def grave_fence(kind, wear):
    """A low frame around the mound, open where the stone stands."""
    pic = Picture(50, 52)
    if kind == "wood":
        for y in range(8, 38, 6):
            for x in (2, 43):
                plank(pic, x, y, 4, 15, "wood" if wear < 2 else "bark", 4, x + y)
                pic.rect(x, y, 4, 1, "wood" if wear < 2 else "bark", 6)
                pic.rect(x, y + 5, 4, 1, "wood", 2)
        plank(pic, 2, 42, 45, 5, "wood", 4, 7, upright=False)
        for i, x in enumerate(range(2, 47, 7)):
            drop = 3 if wear and i == 4 else 0
            if not (wear == 2 and i == 2):
                plank(pic, x, 36 + drop, 4, 14 - drop, "wood" if wear < 2 else "bark", 4 + i % 2, x)
    elif kind == "stone":
        for y in range(6, 44, 6):
            for x in (1, 42):
                _curb(pic, x, y, 6, 7, wear)
        for x in range(1, 46, 8):
            if not (wear == 2 and x == 25):
                _curb(pic, x, 42 - (x % 3 == 0), 8 if x < 41 else 7, 8, wear)
    else:
        for x in (3, 45):
            for y in range(8, 46):
                place = (y - 8) % 6
                pic.put(x, y, *(("gold" if not wear else "rust", 4) if not place and y < 32 else ("iron", 4 - (place == 5) * 2)))
                pic.put(x + 1, y, "iron", 0 if not place else 2 - (place == 5))
        for i, x in enumerate(range(3, 48, 6)):
            lean = 1 if wear == 2 and i in (3, 4) else 0
            for y in range(33 + lean * 3, 50):
                pic.put(x + (lean if y < 40 else 0), y, "iron", 4)
                pic.put(x + 1 + (lean if y < 40 else 0), y, "iron", 2)
            pic.put(x + lean, 32 + lean * 3, "gold" if not wear else "rust", 4)
        for y in (37, 46):
            pic.rect(3, y, 44, 1, "iron", 5 if not wear else 4)
            pic.rect(3, y + 1, 44, 1, "iron", 1)
        if wear:
            for x in range(50):
                for y in range(52):
                    if pic.get(x, y) and smooth_noise(x, y, 4, 81) < 0.22 * wear:
                        pic.put(x, y, "rust", min(4, pic.get(x, y)[1]))
    if wear and kind != "iron":
        moss(pic, {"wood": "wood", "stone": "stone"}[kind], 0.12 * wear, 82, 0.1)
    pic.outline()
    return pic


def _curb(pic, x0, y0, w, h, wear):
    tone = int(noise(x0, y0, 83) > 0.6)
    for y in range(h):
        for x in range(w):
            level = 5 + tone if y < h - 4 else 3 + tone
            if x == w - 1 or y == h - 1:
                level = 2
            elif y == 0 or (x == 0 and y < h - 4):
                level = 6 + tone
            if wear and noise(x0 + x, y0 + y, 84) > 0.97 - wear * 0.06:
                level -= 2
            pic.put(x0 + x, y0 + y, "stone", level)


def unbuilt(top):
    """What marks a part that is paid for but not set up yet: stakes and a cord."""
    pic = Picture(40, 30) if top else Picture(50, 50)
    stakes = [(8, 8), (30, 8)] if top else [(3, 8), (44, 8), (3, 36), (44, 36)]
    ropes = [(0, 1)] if top else [(0, 2), (2, 3), (3, 1)]
    for a, b in ropes:
        (xa, ya), (xb, yb) = stakes[a], stakes[b]
        for i in range(41):
            t = i / 40
            sag = 3 * math.sin(t * math.pi) if ya == yb else 0
            pic.put(xa + 1 + (xb - xa) * t, ya + 3 + (yb - ya) * t + sag, "bone", 5 if i % 3 else 3)
    for x, y in stakes:
        plank(pic, x, y, 3, 12, "wood", 4, x)
    pic.outline()
    return pic


STONES = {"grave_cross_wood": wooden_cross, "grave_stone_rough": field_stone, "grave_stone_round": round_slab,
          "grave_stone_gothic": gothic_slab, "grave_cross_stone": ring_cross, "grave_angel": marble_angel}


def make():
    for name, draw in STONES.items():
        for wear in range(3):
            yield f"{name}_stg_{wear + 1}", draw(wear), "foot"
    for kind in ("wood", "stone", "iron"):
        for wear in range(3):
            yield f"grave_fence_{kind}_stg_{wear + 1}", grave_fence(kind, wear), "foot"
    yield "grave_mound", mound(True), "foot"
    yield "grave_mound_old", mound(False), "foot"
    yield "grave_open", open_grave(), "tight"
    yield "grave_top_building_1_stg_1", unbuilt(True), "foot"
    yield "grave_bot_building_1_stg_1", unbuilt(False), "foot"
