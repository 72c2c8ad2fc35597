"""Trees, bushes, grass tufts, flowers and the falling leaf."""
import math

from pixel import RAMPS, Picture, dice, lit, noise

LEAVES = [[(0, 0), (1, 0), (0, 1)], [(0, 0), (1, 0), (1, 1), (2, 1)], [(0, 1), (1, 0), (1, 1), (2, 0)],
          [(0, 0), (0, 1), (1, 1)], [(0, 0), (1, 0), (2, 0), (1, 1)], [(1, 0), (0, 1), (1, 1), (2, 1), (1, 2)]]


def clump(pic, rnd, blobs, ramp, centre, size, density=0.55, floor=2, top=None):
    """A crown of leaf clusters: each blob (x, y, radius) is a ball, all of them form one big ball."""
    top = top or len(RAMPS[ramp]) - 1
    for bx, by, r in blobs:
        for y in range(int(by - r) - 1, int(by + r) + 2):
            for x in range(int(bx - r) - 1, int(bx + r) + 2):
                d = math.hypot(x - bx, y - by)
                if d < r - 1.2 - 1.6 * noise(x // 2, y // 2, 5):
                    ny = (y - by) / r
                    pic.put(x, y, ramp, floor - 1 if ny > 0.25 else floor)
        stamps = []
        for _ in range(int(r * r * density)):
            angle, d = rnd.random() * math.tau, math.sqrt(rnd.random())
            nx, ny = math.cos(angle) * d, math.sin(angle) * d
            gx, gy = (bx + nx * r - centre[0]) / size[0], (by + ny * r - centre[1]) / size[1]
            gz = math.sqrt(max(0.0, 1 - gx * gx - gy * gy))
            nz = math.sqrt(max(0.0, 1 - d * d))
            light = 0.62 * lit(nx, ny, nz) + 0.42 * lit(gx, gy, gz) - 0.06
            light += (rnd.random() - 0.5) * 0.12
            stamps.append((light, bx + nx * r, by + ny * r))
        for light, x, y in sorted(stamps):
            level = floor - 1 + max(0.0, light) ** 1.5 * (top - floor + 1.2)
            for dx, dy in rnd.choice(LEAVES):
                pic.put(x + dx - 1, y + dy - 1, ramp, min(top, int(level)))


def limb(pic, rnd, x, y, angle, length, width, depth, tips, ramp="bark", bend=0.35):
    """A branch that tapers, bends and forks; its far ends are added to `tips`."""
    steps = max(2, int(length * 2))
    turn = (rnd.random() - 0.5) * bend
    for i in range(steps):
        w = width * (1 - 0.35 * i / steps)
        cx, cy = math.cos(angle), math.sin(angle)
        half = w / 2
        for k in range(int(-half * 2), int(half * 2) + 1):
            side = k / 2
            px, py = x - cy * side, y + cx * side
            n = side / max(half, 0.5)
            light = lit(-cy * n, cx * n, math.sqrt(max(0, 1 - n * n)))
            grain = 0.12 if noise(int(side * 1.3 + 40), int(i * 0.23), 3) > 0.62 else 0
            if w < 1.4:
                light, grain = 0.42, 0
            pic.shade(px, py, ramp, light * 0.82 - grain)
        x, y = x + cx * 0.5, y + cy * 0.5
        angle += turn / steps + (rnd.random() - 0.5) * 0.05
    if depth == 0 or width < 0.9:
        tips.append((x, y))
        return
    forks = 2 if rnd.random() < 0.75 else 3
    spread = 0.55 + rnd.random() * 0.35
    for k in range(forks):
        a = angle + spread * (k / (forks - 1) * 2 - 1) + (rnd.random() - 0.5) * 0.3
        a += 0.12 * (-math.pi / 2 - a)
        limb(pic, rnd, x, y, a, length * (0.62 + rnd.random() * 0.2), width * 0.64, depth - 1, tips, ramp, bend)


def roots(pic, rnd, cx, y, width):
    """The foot of a trunk: short roots that run into the ground."""
    for angle, size in ((2.75, 0.62), (0.4, 0.62), (2.2, 0.55), (0.95, 0.55), (1.55, 0.5)):
        side = math.cos(angle)
        limb(pic, rnd, cx + side * width * 0.24, y - 2.5, angle, width * size, width * 0.42, 0, [], bend=0.1)


def tree_full():
    rnd = dice("oak")
    pic = Picture(112, 128)
    tips = []
    limb(pic, rnd, 56, 125, -math.pi / 2, 34, 11, 2, tips)
    roots(pic, rnd, 56, 125, 11)
    blobs = [(56, 24, 17), (36, 33, 15), (77, 34, 15), (55, 41, 19), (22, 50, 14), (90, 51, 14), (38, 56, 17),
             (74, 57, 17), (28, 68, 12), (56, 64, 15), (85, 69, 11)]
    clump(pic, rnd, blobs, "leaf", (54, 46), (48, 42))
    pic.outline()
    return pic


def tree_birch(i):
    """Pale and slender, and already turning; the second is younger."""
    rnd = dice(f"birch {i}")
    pic = Picture(92, 136)
    tips = []
    limb(pic, rnd, 46, 131, -math.pi / 2 + 0.02, 62, 6.5, 0, tips, "bone", 0.1)
    for y in range(60, 131):
        for x in range(30, 62):
            if pic.get(x, y) and noise(x // 3, y, 4) > 0.86:
                pic.put(x, y, "bark", 2)
    roots(pic, rnd, 46, 131, 7)
    blobs = [(46, 18, 12), (36, 30, 12), (57, 31, 12), (45, 40, 15), (28, 48, 11), (64, 50, 12), (40, 58, 13), (56, 62, 12),
             (27, 66, 10), (68, 68, 10), (38, 78, 10), (55, 80, 10)]
    if i:
        blobs = [(47, 40, 11), (36, 52, 12), (58, 54, 11), (46, 64, 14), (31, 70, 10), (62, 72, 11), (45, 84, 12), (58, 88, 8)]
    clump(pic, rnd, blobs, "leaf", (44, 44 + i * 22), (34, 42), 0.55, 3)
    for _ in range(620):
        x, y = rnd.randrange(8, 84), rnd.randrange(4, 98)
        ramp, level = pic.get(x, y) or ("", 0)
        if ramp == "leaf" and level > 2:
            for dx, dy in rnd.choice(LEAVES):
                if pic.get(x + dx, y + dy):
                    pic.put(x + dx, y + dy, "gold", level - 2 + (level == 3))
    pic.outline()
    return pic


def tree_gnarled():
    """Long dead, hollow, and hung with moss."""
    rnd = dice("gnarled 7")
    pic = Picture(132, 120)
    tips = []
    limb(pic, rnd, 66, 113, -math.pi / 2 + 0.22, 20, 15, 0, [], bend=0.1)
    for angle, length, width in ((-2.5, 22, 8), (-0.62, 20, 8), (-1.7, 17, 7)):
        limb(pic, rnd, 70, 95, angle, length, width, 2, tips, bend=1.3)
    roots(pic, rnd, 66, 113, 15)
    pic.ellipse(68, 101, 3, 5, "bark", 0, 0, -1)
    pic.outline()
    for x, y in tips:
        away = math.atan2(y - 92, x - 68)
        for turn in (-0.5, 0.5):
            twig(pic, rnd, x, y, away + turn, 6 + rnd.random() * 7)
        for k in range(rnd.randrange(4, 13)):
            pic.put(x + k // 5 % 2, y + 2 + k, "pine", 3 - (k > 7))
            pic.put(x - 2, y + 2 + k * 0.6, "pine", 4 - (k > 5))
    return pic


def tree_bare():
    rnd = dice("bare 12")
    pic = Picture(140, 132)
    tips = []
    limb(pic, rnd, 70, 125, -math.pi / 2 - 0.06, 30, 10, 3, tips)
    roots(pic, rnd, 70, 125, 10)
    pic.outline()
    for x, y in tips:
        away = math.atan2(y - 78, x - 70)
        for turn in (-0.55, 0.05, 0.6):
            twig(pic, rnd, x, y, away + turn + (rnd.random() - 0.5) * 0.4, 9 + rnd.random() * 9)
    return pic


def twig(pic, rnd, x, y, angle, length):
    """A line one pixel wide that bends upwards and may fork."""
    for i in range(int(length)):
        if not pic.get(int(x), int(y)) or i > 1:
            pic.put(x, y, "bark", 2 if i < length * 0.6 else 3)
        angle += (-math.pi / 2 - angle) * 0.025 + (rnd.random() - 0.5) * 0.35
        x, y = x + math.cos(angle), y + math.sin(angle)
        if length > 6 and rnd.random() < 0.14:
            twig(pic, rnd, x, y, angle + rnd.choice((-0.8, 0.8)), length * 0.45)


def tree_pine():
    rnd = dice("pine")
    pic = Picture(92, 140)
    for y in range(108, 133):
        for x in range(-4, 4):
            pic.shade(46 + x, y, "bark", lit((x + 0.5) / 4, 0, 0.6) * 0.75 - (0.12 if noise(x, y // 4, 2) > 0.6 else 0))
    roots(pic, rnd, 46, 132, 8)
    tiers = 9
    for t in reversed(range(tiers)):
        top, reach, height = 5 + t * 11.3, 7 + t * 3.7, 18 + t * 0.8
        for x in range(-int(reach), int(reach) + 1):
            u = abs(x) / reach
            hem = height * (0.98 - 0.22 * u) + 3 * noise(x // 2, t, 9)
            for y in range(int(height * u * 0.95), int(hem)):
                pic.put(46 + x, top + y, "pine", 1 if y > hem - 4 or x > reach * 0.4 else 2)
        sprays = []
        for _ in range(int(reach * 5)):
            u, v = rnd.random() * 2 - 1, math.sqrt(rnd.random())
            light = lit(u * 0.95, v - 0.72, 0.55) - (0.2 if v > 0.85 else 0) + (rnd.random() - 0.5) * 0.12
            sprays.append((light, 46 + u * reach * v, top + v * height * 0.9 + abs(u) * 1.5 - 1, 1 if u > 0 else -1))
        for light, x, y, lean in sorted(sprays):
            for k in range(3 + rnd.randrange(2)):
                pic.put(x + lean * k * 0.5, y + k, "pine", 1 + light * 5.2 + (0.8 if k == 0 else 0))
    pic.outline()
    return pic


def stand_flat(pic, depth=5):
    """Leaves that reach the ground along a line, with grass before them, instead of ending in a ball."""
    ground = max(y for y in range(pic.h) if any(pic.px[y])) - depth
    for x in range(pic.w):
        for y in range(ground + 1, pic.h):
            pic.clear(x, y)
        if pic.get(x, ground):
            pic.put(x, ground, pic.get(x, ground)[0], 1)
            if noise(x // 2, 3, 8) > 0.45:
                pic.put(x, ground + 1, "grass", 2)
                for k in range(int(noise(x, 5, 8) * 4)):
                    pic.put(x, ground - k, "grass", 3 + k // 2)


def bush(name, ramp, blobs, berries=None, cut=5):
    rnd = dice(name)
    pic = Picture(56, 44)
    clump(pic, rnd, blobs, ramp, (27, 24), (25, 17), 0.6)
    if berries:
        for _ in range(13):
            x, y = rnd.randrange(8, 48), rnd.randrange(8, 36)
            if pic.get(x, y) and pic.get(x + 1, y + 1):
                pic.put(x, y, berries, 4)
                pic.put(x + 1, y, berries, 3)
                pic.put(x, y + 1, berries, 3)
                pic.put(x + 1, y + 1, berries, 2)
    pic.outline()
    stand_flat(pic, cut)
    return pic


def thicket(i):
    """The hedge around the parish: briars as high as a man's chest, too dense for anybody."""
    rnd = dice(f"thicket {i}")
    pic = Picture(116, 52)
    blobs = [(17 + k * 9.2, 29 + rnd.randrange(-4, 5), 11 + rnd.randrange(4)) for k in range(10)]
    blobs += [(13 + k * 13, 37, 10) for k in range(8)]
    clump(pic, rnd, sorted(blobs, key=lambda blob: blob[1]), "pine", (58, 32), (70, 24), 0.62, 1, 4)
    for _ in range(5):
        x, y, reach, rise = rnd.randrange(12, 80), rnd.randrange(26, 36), rnd.randrange(16, 30), rnd.randrange(9, 16)
        for k in range(reach):
            arch_y = y - math.sin(k / reach * math.pi) * rise
            pic.put(x + k, arch_y, "rust", 2 + (k % 5 == 2))
            if k % 4 == 1:
                pic.put(x + k, arch_y - 1, "leaf", 4)
    for _ in range(16):
        x, y = rnd.randrange(8, 108), rnd.randrange(18, 42)
        if pic.get(x, y) and pic.get(x + 1, y + 1):
            pic.art(x, y, ["ab", "bc"], {"a": ("red", 4), "b": ("red", 3), "c": ("red", 2)} if i % 2 else
                    {"a": ("leaf", 5), "b": ("leaf", 4), "c": ("leaf", 3)})
    pic.outline()
    stand_flat(pic, 6)
    return pic


def shaded(pic, tree, x, foot, dark):
    """Puts a tree into a picture, darker by so many steps; far ones lose their colour."""
    for j in range(tree.h):
        for k in range(tree.w):
            ramp, level = tree.px[j][k] or ("", 0)
            if ramp:
                pic.put(x - tree.w // 2 + k, foot - tree.h + j, "pine" if ramp == "leaf" and dark == 3 else ramp, max(0, level - dark))


def woods(i):
    """The great wood around the parish, in its own shade: nobody goes in, and nobody fells it."""
    trees = {"pine": tree_pine().cut("foot"), "full": tree_full().cut("foot")}
    order = ((("pine", 48, 142, 3), ("full", 108, 134, 3), ("pine", 164, 146, 3), ("full", 60, 168, 2), ("pine", 112, 176, 1),
              ("full", 156, 172, 2)), (("full", 58, 136, 3), ("pine", 104, 144, 3), ("full", 156, 138, 3), ("pine", 46, 172, 1),
              ("pine", 94, 180, 2), ("full", 148, 172, 2)), (("pine", 60, 140, 2),), (("full", 60, 140, 2),))
    pic = Picture(212 if i < 2 else 120, 184)
    for kind, x, foot, dark in order[i]:
        shaded(pic, trees[kind], x, foot, dark)
    return pic


def tuft(name, ramp="grass", blades=9, height=11, flower=None):
    """Grass blades fanning out of one foot; `flower` is a list of (ramp, level, heart ramp, heart level)."""
    rnd = dice(name)
    pic = Picture(32, 32)
    fan = sorted(((rnd.random() * 2 - 1) for _ in range(blades)), key=lambda u: -abs(u))
    heads = []
    for u in fan:
        length = height * (0.65 + 0.35 * rnd.random()) * (1.05 - 0.35 * abs(u))
        x, bright = 16 + u * 3, 3 + (1 if u < 0.1 else 0) + rnd.randrange(2)
        for i in range(int(length)):
            t = i / length
            bx = x + u * t * t * height * 0.65
            pic.put(bx, 29 - i, ramp, bright - 1 if t < 0.3 else bright + (1 if t > 0.75 else 0))
            if t < 0.45:
                pic.put(bx + 1, 29 - i, ramp, max(1, bright - 2))
        heads.append((int(bx), 29 - int(length)))
    if flower:
        for i, (x, y) in enumerate(sorted(heads, key=lambda p: p[1])[:len(flower)]):
            petal, level, heart, heart_level = flower[i]
            for dx, dy, step in ((0, -1, 1), (-1, 0, 0), (1, 0, -1), (0, 1, -1)):
                pic.put(x + dx, y + dy, petal, level + step)
            pic.put(x, y, heart, heart_level)
    return pic


def leaf(frame):
    pic = Picture(8, 8)
    shapes = [["..a.", ".ab.", "abc.", "bc..", "d..."], ["....", ".aab", "abbc", "dc..", "...."],
              ["a...", "ab..", ".bb.", ".bc.", "...d"], ["....", "aab.", "bbbc", "..cd", "...."]]
    pic.art(2, 1, shapes[frame], {"a": ("rust", 6), "b": ("rust", 5), "c": ("rust", 4), "d": ("bark", 3)})
    return pic


def sapling(ramp):
    pic = Picture(20, 24)
    pic.ellipse(10, 21, 6, 2, "earth", 0.6, 0, -0.1)
    pic.rect(9, 8, 2, 13, "bark", 4)
    for x, y in ((5.5, 14), (14.5, 11), (6.5, 8), (11, 4.5)):
        pic.ellipse(x, y, 3.6, 2.4, ramp, 1, 0, 0.1)
    pic.outline()
    return pic


def make():
    """All plants as (name, picture, how to cut it)."""
    white, red = ("bone", 6, "gold", 4), ("red", 4, "gold", 5)
    violet, gold = ("violet", 4, "gold", 5), ("gold", 4, "rust", 4)
    yield "tree_full", tree_full(), "foot"
    yield "tree_bare", tree_bare(), "foot"
    for i in range(2):
        yield f"tree_birch_{i}", tree_birch(i), "foot"
    yield "tree_gnarled", tree_gnarled(), "foot"
    yield "tree_pine", tree_pine(), "foot"
    for i in range(3):
        yield f"thicket_{i}", thicket(i), "foot"
    for i in range(4):
        yield f"woods_{i}", woods(i), "foot"
    yield "sapling_pine", sapling("pine"), "foot"
    yield "sapling", sapling("leaf"), "foot"
    yield "bush_round", bush("b1", "leaf", [(27, 16, 11), (16, 24, 11), (39, 24, 11), (19, 30, 11), (35, 30, 11)], cut=9), "foot"
    yield "bush_wide", bush("b2", "pine", [(18, 20, 10), (35, 18, 11), (12, 28, 9), (43, 28, 9), (27, 28, 12)]), "foot"
    yield "bush_berry", bush("b3", "grass", [(27, 17, 12), (16, 25, 10), (38, 26, 11), (27, 29, 12)], "red"), "foot"
    yield "grass_tuft_0", tuft("g0"), "foot"
    yield "grass_tuft_1", tuft("g1", blades=12, height=15), "foot"
    yield "grass_tuft_2", tuft("g2", blades=6, height=8), "foot"
    yield "grass_tuft_dry", tuft("g3", "earth", 10, 15), "foot"
    yield "flower_white", tuft("f0", blades=8, height=11, flower=[white, white, white]), "foot"
    yield "flower_red", tuft("f1", blades=8, height=12, flower=[red, red]), "foot"
    yield "flower_violet", tuft("f2", blades=9, height=13, flower=[violet, violet, violet]), "foot"
    yield "flower_gold", tuft("f3", blades=7, height=10, flower=[gold, gold]), "foot"
    for i in range(4):
        yield f"leaf_{i}", leaf(i), "frame"
