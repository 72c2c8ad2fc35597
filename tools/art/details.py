"""What lies flat on the ground, for a tile layer above it: content/maps/details.png and details.tsj.

Each picture covers whole tiles, so it is laid in one piece; laid mirrored it looks like another.
"""
import json
import math
import os

from ground import TILE, Cobbles
from pixel import CONTENT, Picture, dice, noise, smooth_noise

COLUMNS = 16


def spots(name, columns, rows, count, reach=0.42):
    """Places that lie dense in the middle and thin out; none comes near the picture's border."""
    rnd, w, h = dice(name), columns * TILE, rows * TILE
    for _ in range(count):
        x, y = rnd.gauss(w / 2, w * reach / 2), rnd.gauss(h / 2, h * reach / 2)
        if 3 < x < w - 5 and 3 < y < h - 5:
            yield int(x), int(y), rnd


def worn(columns, rows, seed):
    """Grass that many feet have thinned: earth shows between the blades."""
    pic = Picture(columns * TILE, rows * TILE)
    for y in range(2, pic.h - 2):
        for x in range(2, pic.w - 2):
            d = math.hypot((x - pic.w / 2) / (pic.w / 2 - 3), (y - pic.h / 2) / (pic.h / 2 - 3))
            bare = 1.05 - d - 0.75 * smooth_noise(x, y, 7, seed) - 0.35 * noise(x // 2, y, seed)
            if bare > 0.16:
                pic.put(x, y, "earth", 5 if noise(x // 3, y, seed + 1) > 0.3 else 4)
            elif bare > -0.02:
                pic.put(x, y, "grass", 5 if noise(x // 2, y, seed + 2) > 0.45 else 3)
    return pic


def meadow(columns, rows, seed, level):
    """Grass that got more sun than the rest, or less: tufts that thin out towards the border."""
    pic, rnd = Picture(columns * TILE, rows * TILE), dice(f"meadow {seed}")
    for _ in range(columns * rows * 46):
        x, y = rnd.randrange(2, pic.w - 5), rnd.randrange(2, pic.h - 3)
        d = math.hypot((x - pic.w / 2) / (pic.w / 2), (y - pic.h / 2) / (pic.h / 2))
        if d + 0.7 * smooth_noise(x, y, 14, seed) < 0.55 + 0.6 * rnd.random():
            for dx, dy in rnd.choice((((0, 0), (1, 0), (1, 1)), ((0, 1), (1, 0), (2, 1)), ((0, 0), (0, 1), (2, 0)), ((0, 0), (1, 0), (3, 0), (2, 1)))):
                pic.put(x + dx, y + dy, "grass", level)
    return pic


def crumbs(columns, rows, name, count, colours, sizes=(1, 2)):
    """Loose small stuff: sawdust, soot, needles."""
    pic = Picture(columns * TILE, rows * TILE)
    for x, y, rnd in spots(name, columns, rows, count):
        ramp, level = rnd.choice(colours)
        pic.rect(x, y, rnd.choice(sizes), 1, ramp, level)
    return pic


def soot():
    return crumbs(3, 2, "soot", 480, [("stone", 1), ("stone", 2), ("earth", 2), ("iron", 2)], (1, 2, 3))


def straw():
    pic = Picture(2 * TILE, 2 * TILE)
    for x, y, rnd in spots("straw", 2, 2, 110):
        length, slope, level = rnd.randrange(3, 7), rnd.choice((-0.5, 0, 0.5, 1)), rnd.randrange(5, 8)
        pic.line(x, y, x + length, y + slope * length, "earth" if level < 6 else "wood", level)
    return pic


def leaves(seed, count, colours=(("rust", 4), ("rust", 5), ("rust", 3), ("gold", 3))):
    pic = Picture(2 * TILE, 2 * TILE)
    for x, y, rnd in spots(f"leaves {seed}", 2, 2, count, 0.5):
        ramp, level = rnd.choice(colours)
        for dx, dy, step in rnd.choice((((0, 0, 0), (1, 0, 0), (1, 1, -1)), ((0, 1, 0), (1, 0, 1), (1, 1, -1)), ((0, 0, 0), (1, 0, -1)))):
            pic.put(x + dx, y + dy, ramp, level + step)
    return pic


def blossoms(seed, count, ramp, level, heart):
    """A low carpet of flowers in its own leaves."""
    pic = Picture(2 * TILE, 2 * TILE)
    places = sorted((y, x, rnd.random()) for x, y, rnd in spots(f"flowers {seed}", 2, 2, count, 0.46))
    for y, x, _ in places:
        for dx, dy, step in ((-2, 1, 3), (-1, 2, 2), (0, 1, 3), (2, 1, 5), (1, 2, 2), (3, 2, 3), (0, 2, 5)):
            pic.put(x + dx, y + dy, "grass", step)
    for y, x, size in places:
        pic.put(x, y, ramp, level)
        if size > 0.35:
            for dx, dy, step in ((-1, 0, 0), (1, 0, -1), (0, -1, 1), (0, 1, -1)):
                pic.put(x + dx, y + dy, ramp, level + step)
            pic.put(x, y, *heart)
    return pic


def ruts(columns, rows):
    """Two tracks of the cart; they fade out at both ends."""
    pic = Picture(columns * TILE, rows * TILE)
    length = max(pic.w, pic.h)
    for track, width in ((9, 4), (21, 4)):
        for along in range(3, length - 3):
            fade = min(along, length - along) / 26
            wander = track + round(2.4 * (smooth_noise(along, track, 16, 5) - 0.5))
            for across in range(width):
                if noise(along // 3, across, track) > min(0.8, fade) or across in (0, 3) and noise(along // 4, across, 7) > 0.5:
                    continue
                level = 4 if across < 3 else 6
                x, y = (along, wander + across) if columns > rows else (wander + across, along)
                pic.put(x, y, "earth", level)
    return pic


def puddle():
    pic = Picture(2 * TILE, TILE)
    for y in range(pic.h):
        for x in range(pic.w):
            d = math.hypot((x - 32) / 24, (y - 16) / 10) + 0.5 * (smooth_noise(x, y, 8, 6) - 0.5)
            if d < 0.86:
                pic.put(x, y, "slate", 3 if d > 0.76 and y < 16 else 5 if d > 0.78 else 4)
            elif d < 1:
                pic.put(x, y, "earth", 3 if y < 17 else 4)
    pic.rect(27, 13, 9, 1, "slate", 6)
    pic.rect(33, 18, 5, 1, "slate", 5)
    return pic


def toadstools():
    """A ring in which nobody steps."""
    pic = Picture(2 * TILE, 2 * TILE)
    for k in range(11):
        angle = k / 11 * math.tau + noise(k, 1) * 0.3
        x, y = int(32 + math.cos(angle) * 21), int(32 + math.sin(angle) * 15)
        red = noise(k, 2) > 0.35
        for dx, dy, ramp, level in ((0, 2, "bone", 6), (1, 2, "bone", 4), (0, 3, "bone", 5), (1, 3, "bone", 3)):
            pic.put(x + dx, y + dy, ramp, level)
        pic.rect(x - 1, y, 4, 2, "red" if red else "bone", 4 if red else 5)
        pic.rect(x, y - 1, 2, 1, "red" if red else "bone", 5 if red else 6)
        pic.put(x, y, "bone", 7)
        pic.put(x + 2, y + 1, "red" if red else "bone", 3)
        pic.rect(x - 1, y + 4, 4, 1, "grass", 2)
    return pic


def stepping_stones(columns, rows):
    pic = Picture(columns * TILE, rows * TILE)
    count = max(columns, rows) * 2
    for k in range(count):
        along, aside = (k + 0.5) * TILE / 2, 16 + (k % 2 * 2 - 1) * 4
        x, y = (along, aside) if columns > rows else (aside, along)
        for dy, rx, ramp, level in ((1.5, 6.6, "grass", 2), (0.8, 6, "wall", 3), (0, 6, "wall", 5)):
            for j in range(-5, 6):
                half = rx * math.sqrt(max(0, 1 - (j / 4.6) ** 2)) * (0.92 + 0.16 * noise(j // 2, k))
                pic.rect(round(x - half), round(y + j + dy), round(half * 2), 1, ramp, level)
        pic.rect(x - 3, y - 3, 4, 1, "wall", 6)
        pic.rect(x, y + 1, 3, 1, "wall", 4)
    return pic


def well_ring():
    """Cobbles laid in rings around the village's well; the outermost lie among the others."""
    columns, rows = 8, 7
    cx, cy, middles, ring_of = columns * TILE / 2, rows * TILE / 2, [], []
    for ring in range(2, 19):
        r = ring * 6.4
        count = int(math.tau * r / 7.2)
        for k in range(count):
            angle = (k + 0.5 * (ring % 2) + 0.2 * (noise(k, ring, 4) - 0.5)) / count * math.tau
            middles.append((cx + math.cos(angle) * r, cy + math.sin(angle) * r * 0.84))
            ring_of.append(ring)
    stones, pic = Cobbles(middles), Picture(columns * TILE, rows * TILE)
    for y in range(pic.h):
        for x in range(pic.w):
            if math.hypot(x - cx, (y - cy) / 0.84) > 118:
                continue
            (_, _, k), edge = stones.at(x, y)
            ring = ring_of[k]
            if ring > 16 or (ring > 14 and noise(k, 8) > 0.5):
                continue
            if ring in (8, 14):
                pic.put(x, y, "wall", 2 if edge < 0.9 else 5 + (noise(k, 2) > 0.6))
            else:
                pic.put(x, y, *stones.colour(x, y, 3, int(ring < 8)))
    return pic


def church_slabs():
    """Pale stones before the church's door, sunk into the grass. They are those of its floor."""
    pic = Picture(5 * TILE, 2 * TILE)
    middles = [(8 + i * 17 + j % 2 * 8 + 4 * noise(i, j), 6 + j * 13 + 3 * noise(i, j, 2)) for j in range(-1, 6) for i in range(-1, 11)]
    stones = Cobbles([(x * 12 / 17, y * 12 / 13) for x, y in middles])
    for y in range(pic.h):
        for x in range(pic.w):
            (mx, my, k), edge = stones.at(x * 12 / 17, y * 12 / 13)
            far = math.hypot((mx * 17 / 12 - 80) / 74, (my * 13 / 12 - 8) / 46)
            if far < 0.82 + 0.3 * (noise(k, 4) - 0.5) and edge > 1:
                level = 5 + (noise(k, 5) > 0.6) + (x * 12 / 17 - mx + y - my < -5) - (x * 12 / 17 - mx + y * 12 / 13 - my > 5)
                pic.put(x, y, "wall", min(6, level) - (noise(x // 3, y, k) > 0.93))
            elif far < 0.8:
                pic.put(x, y, "grass", 3 if noise(x, y, 3) > 0.5 else 2)
    return pic


def sill():
    """Long dressed stones on which a lane from the north ends, where it meets a square at its corner."""
    pic, x = Picture(4 * TILE, 2 * TILE), 4
    stones = []
    for k, w in enumerate((13, 17, 14, 18, 15, 17, 14)):
        stones.append((x, 44 + (noise(k, 3) > 0.7), w, 9))
        x += w
    stones += [(107, 31, 9, 14), (109, 15, 9, 16)]
    for k, (x, y, w, h) in enumerate(stones):
        tone = 5 + (noise(k, 1) > 0.6)
        pic.rect(x, y, w, h, "wall", 2)
        pic.rect(x, y, w - 1, h - 1, "wall", tone - 1)
        pic.rect(x, y, w - 2, h - 2, "wall", tone)
        pic.rect(x + 1, y, w - 4, 1, "wall", tone + 1)
        for i in range(3):
            pic.put(x + 2 + int(noise(i, k) * (w - 5)), y + 2 + int(noise(k, i) * (h - 5)), "wall", tone - 1)
    return pic


def make():
    """(name, picture) of everything; a name tells what to search for in the editor."""
    sawdust = [("wood", 7), ("wood", 6), ("wood", 6), ("wood", 5)]
    needles = [("bark", 3), ("rust", 2), ("earth", 3), ("earth", 4), ("pine", 2)]
    yield "worn_big", worn(4, 3, 5)
    yield "worn", worn(3, 2, 8)
    yield "worn_small", worn(2, 2, 11)
    yield "sunny", meadow(6, 4, 3, 5)
    yield "sunny_small", meadow(4, 3, 4, 5)
    yield "shady", meadow(5, 4, 6, 3)
    yield "sawdust", crumbs(3, 2, "sawdust", 420, sawdust)
    yield "soot", soot()
    yield "needles", crumbs(4, 3, "needles", 620, needles, (2, 3, 1))
    yield "straw", straw()
    yield "leaves", leaves(1, 34)
    yield "leaves_dense", leaves(2, 90)
    yield "daisies", blossoms(1, 22, "bone", 7, ("gold", 4))
    yield "violets", blossoms(2, 20, "violet", 4, ("violet", 6))
    yield "poppies", blossoms(3, 13, "red", 4, ("red", 1))
    yield "buttercups", blossoms(4, 22, "gold", 4, ("gold", 5))
    yield "ruts_across", ruts(4, 1)
    yield "ruts_along", ruts(1, 4)
    yield "puddle", puddle()
    yield "toadstools", toadstools()
    yield "stepping_stones_along", stepping_stones(1, 2)
    yield "stepping_stones_across", stepping_stones(2, 1)
    yield "church_slabs", church_slabs()
    yield "well_ring", well_ring()
    yield "sill", sill()
    yield "dust", crumbs(4, 3, "dust", 560, [("earth", 5), ("earth", 5), ("earth", 5), ("earth", 6), ("earth", 4)], (3, 5, 7))


def laid_out():
    """(name, picture, first column, first row): side by side, in rows as high as their highest."""
    column = row = height = 0
    for name, pic in sorted(make(), key=lambda entry: -entry[1].h):
        columns, rows = pic.w // TILE, pic.h // TILE
        if column + columns > COLUMNS:
            column, row, height = 0, row + height, 0
        yield name, pic, column, row
        column, height = column + columns, max(height, rows)


def write():
    entries = list(laid_out())
    rows = max(row + pic.h // TILE for _, pic, _, row in entries)
    sheet = Picture(COLUMNS * TILE, rows * TILE)
    for _, pic, column, row in entries:
        sheet.blit(pic, column * TILE, row * TILE)
    sheet.save("maps/details.png")
    names = [{"name": name, "type": "string", "value": f"column {column}, row {row}, {pic.w // TILE} x {pic.h // TILE} tiles"}
             for name, pic, column, row in entries]
    with open(os.path.join(CONTENT, "maps/details.tsj"), "w") as out:
        json.dump({"type": "tileset", "version": "1.10", "name": "details", "image": "details.png", "imagewidth": sheet.w,
                   "imageheight": sheet.h, "tilewidth": TILE, "tileheight": TILE, "columns": COLUMNS,
                   "tilecount": COLUMNS * rows, "margin": 0, "spacing": 0, "properties": names}, out, indent=0)
        out.write("\n")
