"""Trees, bushes, grass tufts, flowers and the falling leaf."""
import math

from pixel import RAMPS, Picture, dice, lit, noise

LEAVES = [[(0, 0), (1, 0), (0, 1)], [(0, 0), (1, 0), (1, 1), (2, 1)], [(0, 1), (1, 0), (1, 1), (2, 0)],
          [(0, 0), (0, 1), (1, 1)], [(0, 0), (1, 0), (2, 0), (1, 1)], [(1, 0), (0, 1), (1, 1), (2, 1), (1, 2)]]


def clump(pic, rnd, blobs, ramp, centre, size, density=0.55, floor=2):
    """A crown of leaf clusters: each blob (x, y, radius) is a ball, all of them form one big ball."""
    top = len(RAMPS[ramp]) - 1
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


def bush(name, ramp, blobs, berries=None):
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
    yield "tree_pine", tree_pine(), "foot"
    yield "sapling_pine", sapling("pine"), "foot"
    yield "sapling", sapling("leaf"), "foot"
    yield "bush_round", bush("b1", "leaf", [(27, 16, 11), (17, 23, 11), (38, 23, 11), (27, 28, 13)]), "foot"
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
