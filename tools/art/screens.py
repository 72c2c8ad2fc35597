"""Pictures of single windows: the title, the touch controls, the tech tree and the map. content/sprites/screens/."""
import math

import font
import font_large
from pixel import Picture, dice, smooth_noise

SIGNS = {
    "hand": ["....##.......", "....##.......", "....##.......", "....##.##....", "....##.##.##.", ".##.########.", ".###########.",
             "..##########.", "..##########.", "...#########.", "...########..", "....#######..", "....#######.."],
    "hammer": ["....######...", "...#######...", "..#######....", ".########....", ".####.####...", ".###...####..", ".#......###..",
               "........####.", ".........###.", ".........####", "..........###"],
    "sword": ["..........###", ".........####", "........#####", ".......#####.", "......#####..", ".#...#####...", ".##.#####....",
              "..######.....", "...####......", "..######.....", ".###..###....", "###....#.....", "##..........."],
    "bag": ["...#######...", "....#####....", ".............", "....#####....", "..#########..", ".###########.", "#############",
            "######.######", "#####...#####", "######.######", ".###########.", "..#########.."],
    "menu": ["###########", "###########", "...........", "...........", "###########", "###########", "...........", "...........",
             "###########", "###########"],
    "cross": ["##.......##", "###.....###", ".###...###.", "..###.###..", "...#####...", "....###....", "...#####...", "..###.###..",
              ".###...###.", "###.....###", "##.......##"],
    "tick": ["...........##", "..........###", ".........###.", "........###..", "##.....###...", "###...###....", ".###.###.....",
             "..#####......", "...###......."],
    "turn": ["....#####...#", "..#########.#", ".###.....####", ".##......####", "##......#####", "##...........", "##...........",
             "##.........##", ".##.......##.", ".###.....###.", "..#########..", "....#####...."],
    "hook": [".......###..", ".......#.#..", ".......###..", "........##..", "........##..", "#.......##..", "##......##..", "###.....##..",
             "##......##..", "###....###..", ".########...", "..######...."],
    "fish": ["....#####....", "..#########.#", ".#.##########", "############.", ".############", "..#########.#", "....#####...."],
}


def disc(size, rim, fill, pressed=False):
    pic, middle = Picture(size, size), (size - 1) / 2
    for y in range(size):
        for x in range(size):
            depth = size / 2 - math.hypot(x - middle, y - middle)
            if depth > 0:
                in_light = (x + y < size) != pressed
                pic.put(x, y, *((rim, 0) if depth < 1 else (rim, 5 if in_light else 2) if depth < 3 else fill))
    return pic


def touch_sign(rows):
    pic = Picture(len(rows[0]) + 2, len(rows) + 2)
    for y, row in enumerate(rows):
        pic.art(1, y + 1, [row], {"#": ("bone", 7 if y < len(rows) / 2 else 6)})
    pic.outline(soft=False)
    return pic


def stick_base():
    pic = disc(88, "wood", ("wood", 1))
    for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)):
        for i in range(4):
            for k in range(-i - 1, i + 1):
                pic.put(int(43.5 + dx * (37.5 - i)) if dx else 44 + k, int(43.5 + dy * (37.5 - i)) if dy else 44 + k, "gold", 3)
    return pic


def star(lit):
    pic = Picture(25, 24)
    points = [(12.5 + math.sin(i * math.pi / 5) * (11.5 if i % 2 == 0 else 5), 13 - math.cos(i * math.pi / 5) * (11.5 if i % 2 == 0 else 5))
              for i in range(10)]
    ramp, level = ("gold", 4) if lit else ("bone", 3)
    pic.polygon(points, ramp, level)
    for y in range(24):
        for x in range(25):
            if x + y < 23 and lit:
                pic.add(x, y, 1)
    pic.outline()
    return pic


def line(lit):
    pic = Picture(4, 4)
    pic.rect(0, 0, 4, 4, *(("gold", 4) if lit else ("bone", 2)))
    return pic


def moon():
    pic = Picture(50, 50)
    pic.ellipse(25, 25, 22, 22, "bone", bulge=0.4, bias=0.25)
    for y in range(50):
        for x in range(50):
            if math.hypot(x - 35, y - 19) < 18:
                pic.clear(x, y)
    pic.outline()
    return pic


def hourglass():
    pic = Picture(28, 40)
    for y in range(4, 36):
        half = 2 + round(8 * math.sin(abs(y - 19.5) / 16 * math.pi / 2))
        pic.rect(14 - half, y, 2 * half, 1, "blue", 5)
        if 12 <= y < 20 or y > 30:
            pic.rect(15 - half, y, 2 * half - 2, 1, "gold", 5 if y in (12, 31) else 4)
    pic.rect(13, 20, 1, 11, "gold", 4)
    for y in (1, 36):
        pic.rect(1, y, 26, 3, "wood", 4)
        pic.rect(1, y, 26, 1, "wood", 6)
    pic.outline()
    return pic


def logo():
    """The name of the game in the letters of its titles, four times as large and gilded."""
    glyphs, scale = font.letters(font_large), 4
    pic, left = Picture(300, 70), 4
    for letter in "Tombrel":
        glyph = glyphs[letter]
        for y, row in enumerate(glyph.rows, glyph.top):
            for x in (x for x, mark in enumerate(row) if mark == "#"):
                pic.rect(left + x * scale, 8 + y * scale, scale, scale, "gold", 5 if y < 5 else 4 if y < 9 else 3)
        left += (glyph.width() + {"T": -1, "m": 0}.get(letter, 1)) * scale
    edges = [(x, y, 1 if not pic.get(x, y - 1) or not pic.get(x - 1, y) else -1 if not pic.get(x, y + 1) or not pic.get(x + 1, y) else 0)
             for y in range(pic.h) for x in range(pic.w) if pic.get(x, y)]
    for x, y, step in edges:
        pic.add(x, y, step)
    pic.outline(soft=False)
    pic.outline(soft=False)
    return pic


# ---- The map: each zone is a patch of colour with a few things drawn on it ----

def patch(width, height, ramp, level, seed):
    pic, near = Picture(width, height), [(width // 2, height // 2)]
    while near:  # from the middle outwards, so that no crumbs lie around it
        x, y = near.pop()
        out = (abs(2 * x / width - 1) ** 3 + abs(2 * y / height - 1) ** 3) ** (1 / 3) + smooth_noise(x, y, 9, seed) * 0.2
        if out < 1 and 0 <= x < width and 0 <= y < height and not pic.get(x, y):
            pic.put(x, y, ramp, level - 1 if out > 0.95 else level)
            near += (x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)
    return pic


def thing(pic, x, y, draw):
    """Draws something small with an outline; x and y are its foot."""
    small = Picture(40, 48)
    draw(small, 20, 45)
    small.outline()
    pic.blit(small, x - 20, y - 45)


def tree(pic, x, y):
    pic.rect(x - 1, y - 5, 2, 5, "wood", 3)
    pic.ellipse(x, y - 10, 6, 6, "leaf")


def pine(pic, x, y):
    pic.rect(x - 1, y - 3, 2, 3, "wood", 3)
    pic.polygon([(x, y - 19), (x + 6, y - 3), (x - 6, y - 3)], "pine", 4)
    pic.polygon([(x, y - 19), (x, y - 3), (x - 6, y - 3)], "pine", 5)


def rock(pic, x, y):
    pic.ellipse(x, y - 4, 7, 5, "stone")


def house(pic, x, y, roof="rust", half=9):
    pic.rect(x - half, y - 9, 2 * half, 9, "wall", 7)
    pic.rect(x - 2, y - 6, 3, 6, "wood", 3)
    pic.rect(x + 4, y - 6, 2, 2, "flame", 4)
    pic.polygon([(x - half + 2, y - 17), (x + half - 2, y - 17), (x + half + 2, y - 9), (x - half - 2, y - 9)], roof, 3)


def cottage(pic, x, y):
    pic.rect(x + 3, y - 22, 4, 8, "stone", 4)
    house(pic, x, y)
    for dx in (-9, -4, 8):
        pic.rect(x + dx, y - 9, 1, 9, "wood", 3)


def vault(pic, x, y):
    """The mortuary: low walls of stone around a dark door."""
    pic.rect(x - 13, y - 11, 26, 11, "stone", 5)
    pic.rect(x - 15, y - 14, 30, 3, "slate", 4)
    pic.polygon([(x, y - 22), (x + 14, y - 14), (x - 14, y - 14)], "slate", 3)
    pic.rect(x - 4, y - 8, 8, 8, "stone", 1)
    pic.rect(x - 3, y - 9, 6, 1, "stone", 1)


def shed(pic, x, y):
    for dx in (-11, 9):
        pic.rect(x + dx, y - 12, 2, 12, "wood", 4)
    pic.polygon([(x - 10, y - 19), (x + 10, y - 19), (x + 15, y - 11), (x - 15, y - 11)], "wood", 5)
    pic.rect(x - 6, y - 5, 12, 2, "wood", 6)
    pic.rect(x - 5, y - 3, 1, 3, "wood", 4)
    pic.rect(x + 4, y - 3, 1, 3, "wood", 4)


def furnace(pic, x, y):
    pic.polygon([(x - 3, y - 17), (x + 3, y - 17), (x + 7, y), (x - 7, y)], "rust", 3)
    pic.rect(x - 3, y - 6, 6, 6, "flame", 4)


def hut(pic, x, y):
    """The doctor's, on stilts."""
    for dx in (-8, 7):
        pic.rect(x + dx, y - 6, 1, 6, "bark", 3)
    pic.rect(x - 9, y - 15, 18, 10, "bark", 4)
    pic.rect(x - 2, y - 12, 4, 4, "violet", 6)
    pic.polygon([(x, y - 27), (x + 13, y - 14), (x - 13, y - 14)], "dead", 3)


def smithy(pic, x, y):
    pic.rect(x - 9, y - 24, 5, 10, "stone", 4)
    house(pic, x, y, "slate", 11)
    pic.rect(x - 8, y - 6, 6, 6, "flame", 4)


def tavern(pic, x, y):
    house(pic, x, y, "rust", 14)
    pic.rect(x - 11, y - 6, 2, 2, "flame", 4)
    pic.rect(x - 7, y - 6, 2, 2, "flame", 4)
    pic.rect(x - 14, y - 1, 28, 1, "stone", 4)


def stall(pic, x, y):
    for dx in (-8, 7):
        pic.rect(x + dx, y - 9, 1, 9, "wood", 4)
    pic.rect(x - 8, y - 4, 16, 4, "wood", 5)
    for dx in range(-9, 9, 3):
        pic.rect(x + dx, y - 13, 3, 5, "red" if dx % 2 else "bone", 4 if dx % 2 else 7)


def well(pic, x, y):
    pic.ellipse(x, y - 3, 6, 3.5, "stone")
    pic.ellipse(x, y - 4, 3.5, 1.6, "blue", 0)


def church(pic, x, y):
    house(pic, x - 3, y, "slate", 13)
    pic.rect(x + 8, y - 24, 9, 24, "wall", 6)
    pic.rect(x + 11, y - 21, 3, 5, "wall", 1)
    pic.polygon([(x + 12.5, y - 38), (x + 18, y - 24), (x + 7, y - 24)], "slate", 4)


def cross(pic, x, y):
    pic.rect(x - 1, y - 10, 2, 10, "stone", 6)
    pic.rect(x - 3, y - 8, 6, 2, "stone", 6)


def headstone(pic, x, y):
    pic.rect(x - 3, y - 6, 6, 6, "stone", 5)
    pic.rect(x - 2, y - 7, 4, 1, "stone", 6)


def logs(pic, x, y):
    for dx, dy in ((-5, -2), (0, -2), (5, -2), (-2, -6), (3, -6)):
        pic.ellipse(x + dx, y + dy, 2.6, 2.6, "wood", bias=0.2)


def bed(pic, x, y):
    pic.rect(x - 10, y - 4, 20, 4, "earth", 3)
    for dx in range(-8, 9, 4):
        pic.rect(x + dx, y - 6, 2, 3, "green", 5)


def reeds(pic, x, y):
    for dx, high in ((-3, 6), (0, 9), (3, 7)):
        pic.rect(x + dx, y - high, 1, high, "leaf", 6)


def jetty(pic, x, y):
    pic.rect(x - 14, y - 6, 28, 6, "wood", 5)
    for dx in range(-11, 14, 4):
        pic.rect(x + dx, y - 6, 1, 6, "wood", 4)


ZONES = {  # size, ground, and what stands there from back to front
    "wood": (200, 84, "leaf", 5, [(pine, 40, 30), (tree, 60, 26), (pine, 82, 28), (tree, 104, 27), (rock, 140, 26), (rock, 160, 34),
                                  (tree, 28, 50), (pine, 52, 50), (tree, 76, 48), (pine, 98, 50), (rock, 128, 46), (pine, 172, 58)]),
    "fen": (170, 84, "dead", 5, [(reeds, 36, 32), (reeds, 58, 24), (reeds, 126, 28), (hut, 88, 46), (reeds, 140, 48), (reeds, 44, 52)]),
    "mf_wood": (112, 76, "earth", 6, [(logs, 28, 32), (shed, 56, 38), (furnace, 86, 38)]),
    "home": (80, 64, "grass", 7, [(cottage, 38, 34)]),
    "garden": (96, 72, "leaf", 6, [(tree, 28, 36), (bed, 58, 24), (bed, 60, 33), (bed, 58, 42)]),
    "morgue": (96, 62, "stone", 5, [(vault, 48, 36)]),
    "graveyard": (150, 128, "grass", 6, [(church, 76, 52), (tree, 28, 46), (tree, 122, 50)] +
                  [((cross, headstone)[(i + k) % 2], 36 + 19 * i, 72 + 18 * k) for k in range(2) for i in range(5)]),
    "mere": (136, 120, "blue", 4, [(reeds, 96, 28), (reeds, 112, 44), (jetty, 26, 58), (reeds, 104, 96)]),
    "village": (200, 80, "earth", 6, [(tree, 28, 42), (stall, 52, 36), (smithy, 82, 34), (tavern, 122, 34), (well, 104, 48),
                                      (cottage, 156, 40), (tree, 180, 46)]),
}

# Its lanes, on the whole sheet: from, to, and how far they bend to the side.
LANES = [((-236, 56), (-150, 62), 6), ((-150, 62), (70, 104), 14), ((-150, 62), (-170, -20), -6), ((-170, -20), (-184, -100), 8),
         ((-170, -20), (-14, 10), 12), ((-14, 10), (-34, -104), 8), ((-14, 10), (180, 2), -12), ((-14, 10), (70, 104), -14),
         ((180, 2), (186, -100), 10), ((180, 2), (70, 104), 16)]


def lanes():
    pic = Picture(584, 284)
    for (ax, ay), (bx, by), bend in LANES:
        length = math.hypot(bx - ax, by - ay)
        for step in range(0, round(length), 6):
            t = step / length
            aside = bend * math.sin(math.pi * t) / length
            pic.rect(round(292 + ax + (bx - ax) * t - (by - ay) * aside), round(142 + ay + (by - ay) * t + (bx - ax) * aside), 3, 2, "wood", 4)
    return pic


def you():
    """The keeper's hat on a pin."""
    pic = Picture(25, 30)
    pic.polygon([(6, 17), (19, 17), (12.5, 28)], "gold", 4)
    pic.ellipse(12.5, 11, 10, 10, "gold", 0.3)
    pic.ellipse(12.5, 11, 8, 8, "slate", 0, 0, -0.2)
    pic.ellipse(12.5, 13.5, 4, 4, "skin", 0.2)
    pic.rect(8, 5, 9, 5, "wood", 5)
    pic.rect(8, 8, 9, 2, "red", 4)
    pic.rect(5, 10, 15, 2, "wood", 5)
    pic.outline()
    return pic


def zone(name):
    width, height, ramp, level, things = ZONES[name]
    pic, random = patch(width, height, ramp, level, len(name)), dice(name)
    for _ in range(width * height // 200):
        x, y = random.randrange(width), random.randrange(height)
        for dx in range(4 if ramp == "blue" else 2):
            pic.add(x + dx, y, 1 if ramp == "blue" else -1)
    for draw, x, y in things:
        thing(pic, x, y, draw)
    return pic


def cloud():
    pic = Picture(92, 46)
    for x, y, radius in ((34, 18, 15), (56, 19, 13), (17, 30, 12), (75, 30, 12), (36, 31, 12), (56, 32, 11)):
        for dy in range(-radius, radius + 1):
            for dx in range(-radius, radius + 1):
                if math.hypot(dx, dy) <= radius:
                    pic.put(x + dx, y + dy, "bone", 7 if math.hypot(dx + 1, dy + 3) < radius - 1 else 6 if dy < 0 else 4)
    return pic


def compass():
    pic = Picture(41, 41)
    for turn in range(4):
        along, across = (math.sin(turn * math.pi / 2), -math.cos(turn * math.pi / 2)), (math.cos(turn * math.pi / 2), math.sin(turn * math.pi / 2))
        for side in (-1, 1):
            corner = (20.5 + 4 * (along[0] + side * across[0]), 20.5 + 4 * (along[1] + side * across[1]))
            pic.polygon([(20.5, 20.5), (20.5 + 19 * along[0], 20.5 + 19 * along[1]), corner], "red" if turn == 0 else "bone", 3 if side > 0 else 4)
    pic.outline()
    return pic


def make():
    yield "title_logo", logo(), "tight"
    yield "rest_moon", moon(), "tight"
    yield "rest_hourglass", hourglass(), "tight"
    yield "touch_button", disc(48, "wood", ("wood", 3)), "frame"
    yield "touch_button_pressed", disc(48, "gold", ("wood", 2), pressed=True), "frame"
    yield "touch_stick_base", stick_base(), "frame"
    yield "touch_stick", disc(40, "gold", ("gold", 3)), "frame"
    for name, rows in SIGNS.items():
        yield "touch_" + name, touch_sign(rows), "frame"
    yield "rate_star", star(False), "frame"
    yield "rate_star_lit", star(True), "frame"
    yield "tech_line", line(False), "frame"
    yield "tech_line_act", line(True), "frame"
    for name in ZONES:
        yield "map_" + name, zone(name), "frame"
    yield "map_lanes", lanes(), "frame"
    yield "map_you", you(), "frame"
    yield "map_cloud", cloud(), "frame"
    yield "map_compass", compass(), "frame"
