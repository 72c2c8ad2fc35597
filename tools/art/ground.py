"""The ground tileset: content/maps/ground.png and ground.tsj, 16 tiles of 32 x 32 in a row.

Row 0 holds full tiles: grass 0-7, path 8-10, earth 11-13, tall grass 14, paving 15.
Then follow two rows for each of path, earth, tall grass, paving and water: the 16 ways in which this
ground can fill the corners of a grass tile, in two versions. Tile number = 1 (top left) + 2 (top
right) + 4 (bottom left) + 8 (bottom right), so 0 is plain grass and 15 is full.
"""
import json
import os

from pixel import CONTENT, Picture, dice, noise, smooth_noise

TILE = 32
KINDS = ("path", "earth", "tall grass", "paving", "water")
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


def trodden(variation, base, stones, name):
    """Path and bare earth: flat streaks, crumbs and a few single stones."""
    tile = Tile("earth", base)
    for x, y, rnd in scatter(name, variation, 5, 4, 14):
        step, size = rnd.choice((1, 1, -1)), rnd.randrange(2, 6)
        for i in range(size):
            tile.put(x + i, y, "earth", base + step)
            if 0 < i < size - 1 and size > 3:
                tile.put(x + i + 1, y + 1, "earth", base + step)
    for x, y, rnd in scatter(name + " stones", variation, stones, 1, 1, across=False):
        size = rnd.choice((1, 2, 2, 3))
        for i in range(size):
            tile.put(x + i, y, "wall", 6 if i == 0 else 5)
            if size > 1:
                tile.put(x + i, y + 1, "wall", 4 if i < size - 1 else 3)
            tile.put(x + i + 1, y + min(size, 2), "earth", base - 2)
    return tile


def paving(variation):
    """Worn flagstones; the joints run on from tile to tile."""
    tile = Tile("stone", 2)
    for top, height, cuts in ((0, 10, (0, 14, 24)), (10, 11, (6, 17, 30)), (21, 11, (1, 12, 23))):
        for k, left in enumerate(cuts):
            right = cuts[k + 1] if k + 1 < len(cuts) else cuts[0] + TILE
            wide = right - left
            seed = 91 + (variation if left > 2 and right < TILE else 0)
            tone = noise(left, top, seed)
            base = 4 - (tone < 0.3)
            for y in range(height - 1):
                for x in range(wide - 1):
                    level = base
                    if (x in (0, wide - 2)) and (y in (0, height - 2)):
                        continue
                    if y == 0 or x == 0:
                        level += 1
                    elif y == height - 2 or x == wide - 2:
                        level -= 1
                    elif noise((left + x) // 3, top + y, seed) > 0.93:
                        level -= 1
                    tile.put(left + x, top + y, "stone", level)
            for x in range(wide):
                if noise((left + x) % TILE // 3, top, 94) > 0.5:
                    tile.put(left + x, top + height - 1, "grass", 3)
    return tile


def water(variation):
    """Still and dark, with a few ripples that catch the sky."""
    tile = Tile("slate", 3)
    for x, y, rnd in scatter("water", variation, 3, 2, 12):
        size, level = rnd.randrange(3, 8), rnd.choice((2, 4, 4))
        for i in range(size):
            tile.put(x + i, y, "slate", level + (level == 4 and i == 1))
    return tile


def corner_set(fill, shadow, version):
    """The 16 tiles of one ground in grass. Their common border wanders alike at every tile edge."""
    under = grass(version)

    def wave(x, y):
        x, y = x % TILE, y % TILE
        common = smooth_noise(x, y, 8, 23, TILE) + 0.5 * smooth_noise(x, y, 4, 19, TILE)
        own = smooth_noise(x, y, 8, 37 + version, TILE) + 0.5 * smooth_noise(x, y, 4, 39 + version, TILE)
        inside = min(1.0, min(x, TILE - 1 - x, y, TILE - 1 - y) / 7)
        return common + (own - common) * inside - 0.75

    for number in range(16):
        corner = [number >> bit & 1 for bit in range(4)]

        def amount(x, y):
            u, v = (x + 0.5) / TILE, (y + 0.5) / TILE
            u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
            value = (corner[0] * (1 - u) + corner[1] * u) * (1 - v) + (corner[2] * (1 - u) + corner[3] * u) * v
            return value - 0.5 + (0.3 * wave(x, y) if 0 < number < 15 else 0)

        tile = Tile("grass", 4)
        for y in range(TILE):
            for x in range(TILE):
                here = amount(x, y) > 0
                colour = fill.px[y][x] if here else under.px[y][x]
                if 0 < number < 15:
                    if here and shadow[0] == "slate" and amount(x, y - 5) <= 0:
                        colour = ("slate", 5) if amount(x, y - 4) > 0 else ("earth", 3 - (amount(x, y - 2) > 0))
                    elif here and (amount(x, y - 1) <= 0 or amount(x - 1, y) <= 0 or
                                 (amount(x, y - 2) <= 0 and noise(x, 4, 3) > 0.5)):
                        colour = shadow
                    elif not here and (amount(x, y + 1) > 0 or (amount(x, y + 2) > 0 and noise(x, 5, 7) > 0.5)):
                        colour = ("grass", 3)
                    elif not here and (amount(x, y - 1) > 0 or (amount(x, y - 2) > 0 and noise(x, 6, 8) > 0.6)):
                        colour = ("grass", 5)
                tile.put(x, y, *colour)
        yield tile


def tiles():
    """(column, row, tile) of the whole set."""
    full = [grass(i) for i in range(8)]
    full += [trodden(i, 5, 2, "path") for i in range(3)] + [trodden(i, 3, 2, "soil") for i in range(3)]
    full += [tall_grass(1), paving(1)]
    for i, tile in enumerate(full):
        yield i, 0, tile
    shadows = (("earth", 3), ("earth", 2), ("grass", 2), ("stone", 2), ("slate", 5))
    fills = (full[8:10], full[11:13], [tall_grass(0)] * 2, [paving(0), paving(2)], [water(0), water(1)])
    for k, (fill, shadow) in enumerate(zip(fills, shadows)):
        for version in range(2):
            for i, tile in enumerate(corner_set(fill[version], shadow, version)):
                yield i, 1 + k * 2 + version, tile


def tileset():
    pic = Picture(16 * TILE, 11 * TILE)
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
    return {"type": "tileset", "version": "1.10", "name": "ground", "image": "ground.png", "imagewidth": 16 * TILE,
            "imageheight": 11 * TILE, "tilewidth": TILE, "tileheight": TILE, "columns": 16, "tilecount": 176,
            "margin": 0, "spacing": 0,
            "wangsets": [{"name": "ground", "type": "corner", "tile": 0, "colors": colours, "wangtiles": wang}]}


def write():
    tileset().save("maps/ground.png")
    with open(os.path.join(CONTENT, "maps/ground.tsj"), "w") as out:
        json.dump(terrains(), out, separators=(",", ":"))
        out.write("\n")
