"""The ground tileset: content/maps/ground.png and ground.tsj, 16 tiles of 32 x 32 in a row.

Row 0 holds full tiles: grass 0-7, path 8-10, earth 11-13, tall grass 14, paving 15.
Then follow two rows for each of path, earth, tall grass, paving and water: the 16 ways in which this
ground can fill the corners of a grass tile, in two versions. Tile number = 1 (top left) + 2 (top
right) + 4 (bottom left) + 8 (bottom right), so 0 is plain grass and 15 is full.
Then come the corners in which a path meets paving or earth, with or without grass. In the last rows, paths,
earth and tall grass fill their corners by more or less, so that a lane can bend softly. The terrain brush leaves
these alone; replace them by hand, or paint over them.
"""
import functools
import itertools
import json
import math
import os

from pixel import CONTENT, Picture, dice, noise, smooth_noise

TILE = 32
KINDS = ("path", "earth", "tall grass", "paving", "water")
SOFT_ROW = 18
ROWS = SOFT_ROW + 3 * 14  # the maps number their next set from 1000 on
TUFTS = [[(0, 0, 1), (2, 0, 1), (0, 1, 1), (1, 1, -1), (2, 1, 0), (1, 2, -1)],
         [(1, -1, 1), (0, 0, 1), (1, 0, 1), (3, 0, 1), (1, 1, 0), (2, 1, -1), (3, 1, 0), (2, 2, -1)],
         [(0, 0, 1), (0, 1, 0), (1, 1, -1)], [(1, 0, 1), (0, 1, 1), (1, 1, -1)],
         [(0, 0, -1), (1, 0, -1), (1, 1, -1)], [(0, 0, 1), (1, 0, 1), (0, 1, -1), (1, 1, -1)]]


class Tile:
    """A field of pixels that wraps around, so that marks may cross its border."""

    def __init__(self, ramp, level):
        self.px = [[(ramp, level)] * TILE for _ in range(TILE)]

    def put(self, x, y, ramp, level):
        self.px[int(y) % TILE][int(x) % TILE] = (ramp, max(0, int(level)))


def scatter(name, variation, groups, each, reach, across=True):
    """Spots in loose groups. What touches the border is the same in all variations, or left out."""
    for crossing, rnd in ((True, dice(name)), (False, dice(f"{name} {variation}")))[not across:]:
        for _ in range(groups):
            cx, cy = rnd.randrange(TILE), rnd.randrange(TILE)
            for _ in range(each):
                x, y = int(cx + rnd.gauss(0, reach)) % TILE, int(cy + rnd.gauss(0, reach * 0.7)) % TILE
                if crossing == (x > TILE - 5 or y > TILE - 4 or x < 1 or y < 2):
                    yield x, y, rnd


def grass(variation):
    tile = Tile("grass", 4)
    for x, y, rnd in scatter("grass", variation, 6, 7, 4.5):
        for dx, dy, step in rnd.choice(TUFTS):
            tile.put(x + dx, y + dy, "grass", 4 + step)
    rnd = dice(f"extra {variation}")
    x, y = rnd.randrange(6, 20), rnd.randrange(6, 22)
    if variation == 3:
        for dx, dy, colour in ((0, 0, 7), (4, 2, 6), (1, 6, 7)):
            tile.put(x + dx, y + dy, "bone", colour)
            tile.put(x + dx, y + dy + 1, "grass", 3)
    elif variation == 5:
        for dx, dy, level in ((0, 0, 6), (1, 0, 5), (0, 1, 4), (1, 1, 3), (2, 1, 3), (6, 3, 5), (6, 4, 3)):
            tile.put(x + dx, y + dy, "stone", level)
    elif variation == 7:
        for dx, dy, level in ((0, 0, 5), (1, 0, 4), (1, 1, 3), (6, 4, 5), (7, 4, 4), (3, 8, 4)):
            tile.put(x + dx, y + dy, "rust", level)
    return tile


def tall_grass(variation):
    """Uncut grass in the shade of itself: darker ground, long lit blades."""
    tile = Tile("grass", 3)
    spots = sorted((y, x, rnd.randrange(3, 6), rnd.choice((-1, 0, 1)))
                   for x, y, rnd in scatter("tall", 0, 9, 6, 6))
    for y, x, height, lean in spots:
        for i in range(height):
            level = 4 + (i == height - 1 and lean < 1)
            tile.put(x + (lean if i > height // 2 else 0), y - i, "grass", level)
        tile.put(x + 1, y, "grass", 2)
        tile.put(x + 1, y - 1, "grass", 2)
    if variation:
        for x, y, level in ((12, 10, 6), (13, 15, 6), (18, 12, 5)):
            tile.put(x, y, "violet", level - 1)
            tile.put(x, y + 1, "violet", level - 2)
    return tile


def trodden(variation, base, name):
    """Path and bare earth: flat streaks and crumbs, and in one tile of three a single stone."""
    tile = Tile("earth", base)
    for x, y, rnd in scatter(name, variation, 5, 4, 14):
        step, size = rnd.choice((1, 1, -1)), rnd.randrange(2, 6)
        for i in range(size):
            tile.put(x + i, y, "earth", base + step)
            if 0 < i < size - 1 and size > 3:
                tile.put(x + i + 1, y + 1, "earth", base + step)
    if variation == 2:
        x, y = (21, 9) if name == "path" else (8, 20)
        for dx, dy, level in ((0, 0, 6), (1, 0, 5), (0, 1, 4), (1, 1, 3), (4, 3, 4)):
            tile.put(x + dx, y + dy, "wall", level)
        tile.put(x + 2, y + 2, "earth", base - 2)
    return tile


class Cobbles:
    """Small round stones around the given middles. With a period, they run on from tile to tile."""

    def __init__(self, middles, period=0):
        around = [-period, 0, period] if period else [0]
        self.middles = [(x + i, y + j, k) for k, (x, y) in enumerate(middles) for i in around for j in around]

    @functools.cache
    def at(self, x, y):
        """The stone that covers a pixel: its middle, its number, and how far its edge is."""
        near = sorted((math.hypot((x - mx) / 1.12, y - my), mx, my, k) for mx, my, k in self.middles
                      if abs(x - mx) < 12 and abs(y - my) < 12)
        return near[0][1:], near[1][0] - near[0][0]

    def colour(self, x, y, seed, lift=0):
        (mx, my, k), edge = self.at(x, y)
        if edge < 0.9:
            return ("wall", 3)
        tone = noise(k, seed, 91)
        level = 4 + lift + (tone > 0.3)
        level += (x - mx + y - my < -3.1 and tone > 0.8) - (x - mx + y - my > 2.6)
        return ("stone" if noise(k, seed, 17) > 0.55 else "wall"), level


SQUARE = Cobbles([((column + row % 2 / 2 + (noise(column, row, 5) - 0.5) * 0.5) * 6.4,
                   (row + 0.5 + (noise(column, row, 6) - 0.5) * 0.45) * TILE / 6)
                  for row in range(6) for column in range(5)], TILE)


def paving(variation):
    """The village's cobbles."""
    tile = Tile("wall", 2)
    for y in range(TILE):
        for x in range(TILE):
            (mx, my, _), _ = SQUARE.at(x, y)
            inside = 4 < mx < TILE - 4 and 4 < my < TILE - 4
            tile.put(x, y, *SQUARE.colour(x, y, variation if inside else 0))
    return tile


def whole_stone(x, y):
    """Where to ask whether a pixel is paved, so that no stone is cut. On a tile's edge both neighbours agree."""
    (mx, my, _), _ = SQUARE.at(x, y)
    return [0 if m < 4 else TILE if m > TILE - 4 else m for m in (mx, my)]


def water(variation):
    """Still and dark, with a few ripples that catch the sky."""
    tile = Tile("slate", 3)
    for x, y, rnd in scatter("water", variation, 3, 2, 12):
        size, level = rnd.randrange(3, 8), rnd.choice((2, 4, 4))
        for i in range(size):
            tile.put(x + i, y, "slate", level + (level == 4 and i == 1))
    return tile


def filled(corners, fill, under, version, shadow):
    """A tile with a ground in some of its corners, 1 or 0 or between. The border wanders, but not at the tile's edge."""
    full, none = min(corners) > 0.5, max(corners) < 0.5

    def wave(x, y):
        own = smooth_noise(x, y, 8, 37 + version) + 0.25 * smooth_noise(x, y, 4, 39 + version) - 0.62
        inside = min(1.0, min(x, TILE - 1 - x, y, TILE - 1 - y) / 6)
        return max(-0.19, min(0.19, 0.55 * own)) * max(0.0, inside) * (max(corners) - min(corners))

    def amount(x, y):
        u, v = (x + 0.5) / TILE, (y + 0.5) / TILE
        u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
        value = (corners[0] * (1 - u) + corners[1] * u) * (1 - v) + (corners[2] * (1 - u) + corners[3] * u) * v
        return value - 0.5 + wave(x, y)

    tile = Tile("grass", 4)
    for y in range(TILE):
        for x in range(TILE):
            here = full or not none and amount(*(whole_stone(x, y) if shadow[0] == "wall" else (x, y))) > 0
            colour = fill.px[y][x] if here else under.px[y][x]
            if shadow[0] == "wall" or full or none:
                pass
            elif here and shadow[0] == "slate" and amount(x, y - 5) <= 0:
                colour = ("slate", 5) if amount(x, y - 4) > 0 else ("earth", 3 - (amount(x, y - 2) > 0))
            elif here and (amount(x, y - 1) <= 0 or amount(x - 1, y) <= 0 or
                           (amount(x, y - 2) <= 0 and noise(x, 4, 3) > 0.5)):
                colour = shadow
            elif colour[0] != "grass":
                pass
            elif not here and (amount(x, y + 1) > 0 or (amount(x, y + 2) > 0 and noise(x, 5, 7) > 0.5)):
                colour = ("grass", 3)
            elif not here and (amount(x, y - 1) > 0 or (amount(x, y - 2) > 0 and noise(x, 6, 8) > 0.6)):
                colour = ("grass", 5)
            tile.put(x, y, *colour)
    return tile


SHADOWS = (("earth", 3), ("earth", 2), ("grass", 2), ("wall", 2), ("slate", 5))
# Where a path meets another ground: which of the two lies below, and which above.
MEETING = (("path", "paving"), ("earth", "path"))


def meetings():
    """(the kinds in the four corners) of all tiles in which a path meets paving or earth."""
    for pair in MEETING:
        for corners in itertools.product(("grass",) + pair, repeat=4):
            if set(pair) <= set(corners):
                yield pair, corners


SOFT, AMOUNTS = ("path", "earth", "tall grass"), (0, 0.3, 0.7, 1)


def soft_corners():
    """How much of each corner is filled, as places in AMOUNTS, for all tiles that are neither empty nor full."""
    return [steps for steps in itertools.product(range(4), repeat=4) if min(steps) < 2 <= max(steps)]


def tiles():
    """(column, row, tile) of the whole set."""
    full = [grass(i) for i in range(8)]
    full += [trodden(i, 5, "path") for i in range(3)] + [trodden(i, 3, "soil") for i in range(3)]
    full += [tall_grass(1), paving(1)]
    for i, tile in enumerate(full):
        yield i, 0, tile
    fills = (full[8:10], full[11:13], [tall_grass(0)] * 2, [paving(0), paving(2)], [water(0), water(1)])
    for k, (fill, shadow) in enumerate(zip(fills, SHADOWS)):
        for version in range(2):
            for number in range(16):
                corners = [number >> bit & 1 for bit in range(4)]
                yield number, 1 + k * 2 + version, filled(corners, fill[version], grass(version), version, shadow)
    for i, ((low, high), corners) in enumerate(meetings()):
        tile = grass(0)
        for kind, own in ((low, (low, high)), (high, (high,))):
            k = KINDS.index(kind)
            shadow = ("earth", 4) if (low, kind) == ("earth", "path") else SHADOWS[k]
            tile = filled([corner in own for corner in corners], fills[k][0], tile, 0, shadow)
        yield i % 16, 11 + i // 16, tile
    for k, kind in enumerate(SOFT):
        own = KINDS.index(kind)
        for i, steps in enumerate(soft_corners()):
            tile = filled([AMOUNTS[step] for step in steps], fills[own][i % 2], grass(i % 3), i, SHADOWS[own])
            yield i % 16, SOFT_ROW + k * 14 + i // 16, tile


def tileset():
    pic = Picture(16 * TILE, ROWS * TILE)
    for column, row, tile in tiles():
        for y in range(TILE):
            for x in range(TILE):
                pic.put(column * TILE + x, row * TILE + y, *tile.px[y][x])
    return pic


def terrains():
    """What the map editor needs to choose the right corners while one paints."""
    colours = [{"name": name, "color": colour, "probability": 1, "tile": tile} for name, colour, tile in
               zip(("grass",) + KINDS, ("#47774b", "#9d8160", "#5f4549", "#2f5b4b", "#8a8599", "#4a5c85"),
                   (0, 8, 11, 14, 15, 159))]
    wang = []
    for i, kind in enumerate([1] * 8 + [2] * 3 + [3] * 3 + [4, 5]):
        wang.append({"tileid": i, "wangid": [0, kind] * 4})
    for k in range(len(KINDS)):
        for version in range(2):
            for number in range(1, 16):
                top_left, top_right, low_left, low_right = (k + 2 if number >> bit & 1 else 1 for bit in range(4))
                wang.append({"tileid": (1 + k * 2 + version) * 16 + number,
                             "wangid": [0, top_right, 0, low_right, 0, low_left, 0, top_left]})
    for i, (_, corners) in enumerate(meetings()):
        top_left, top_right, low_left, low_right = (1 + (("grass",) + KINDS).index(corner) for corner in corners)
        wang.append({"tileid": 11 * 16 + i, "wangid": [0, top_right, 0, low_right, 0, low_left, 0, top_left]})
    return {"type": "tileset", "version": "1.10", "name": "ground", "image": "ground.png", "imagewidth": 16 * TILE,
            "imageheight": ROWS * TILE, "tilewidth": TILE, "tileheight": TILE, "columns": 16, "tilecount": ROWS * 16,
            "margin": 0, "spacing": 0,
            "wangsets": [{"name": "ground", "type": "corner", "tile": 0, "colors": colours, "wangtiles": wang}]}


def write():
    tileset().save("maps/ground.png")
    with open(os.path.join(CONTENT, "maps/ground.tsj"), "w") as out:
        json.dump(terrains(), out, separators=(",", ":"))
        out.write("\n")
