"""Canvas, palette and light shared by all picture scripts of Tombrel.

A picture holds palette entries (ramp, level), so every pass can make a pixel
lighter or darker without leaving the palette. Level 0 is the darkest.
Soft light (glows, shadows, fog) is stored as plain (r, g, b, a).
"""
import math
import os
import random
import struct
import zlib

ROOT = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", ".."))
CONTENT = os.path.join(ROOT, "content")

# Dusk: every ramp starts in the same two violet inks and ends in warm light.
INK, DUSK = "17132a", "2b2444"
RAMPS = {name: [tuple(bytes.fromhex(c)) for c in (INK + " " + colours).split()] for name, colours in {
    "stone": DUSK + " 453f60 655f7e 8a8599 aeaab0 d0cbc3 efe8d2",
    "wall": DUSK + " 4a3d5a 6b5a6e 8e7b80 b09d93 cfbfa6 eadcba",
    "slate": "232547 333d66 4a5c85 6b82a3 97afbb c9d8cf",
    "wood": DUSK + " 4c3040 6f4743 976746 bd8e56 dfbb78 f6e2aa",
    "bark": DUSK + " 43364a 5f4f58 80706a a69780 cbbf9c",
    "grass": "1c2a44 22424a 2f5b4b 47774b 6c9350 9bb05c cfcb7a",
    "leaf": "1f2b45 2a4549 3e6147 5f7f46 8c9c4c bfb85e e9d987",
    "pine": "17253f 1d3a49 29524e 3d6d52 5f8b59 92ab68",
    "rust": "3c1f3f 66293f 97403e c5643f e39449 f6c469 fdeaa6",
    "earth": DUSK + " 443046 5f4549 7d6050 9d8160 bfa679 dccb9b",
    "iron": "26284a 3b415f 58627c 838fa0 b5c0c2 e6ebdf",
    "gold": "4c2640 86442f bf7434 e6a743 f9d468 fef3b4",
    "red": "3c1838 6b2040 9e2f42 cb4a45 e97d5c f9b98a",
    "blue": "232558 2f4484 4369ab 6497c6 98c5d7 d6ede0",
    "violet": "351f5a 563381 8051a6 ab7fc4 d6b3de f5e4f2",
    "green": "1c3550 1f5a58 2f8560 56ae63 97d075 dcf0a6",
    "bone": DUSK + " 5b4359 8b6c6c ba9880 dcc29b f2e1b9 fff8df",
    "skin": "3c2340 70404b a8655a d59373 f0c094 fde6bd",
    "dead": "26304a 3c4f5d 5d7568 879a75 b7c08e e0e0b4",
    "flame": "5c2240 b03e38 ee7a3a ffb648 ffe182 fffbdc",
}.items()}

# Towards the lamp of the evening sky: up, to the left, and to the viewer.
LIGHT = (-0.52, -0.62, 0.59)
BAYER = [[0, 8, 2, 10], [12, 4, 14, 6], [3, 11, 1, 9], [15, 7, 13, 5]]


def lit(nx, ny, nz):
    """How much light falls on a surface with this normal, 0 to 1."""
    length = math.sqrt(nx * nx + ny * ny + nz * nz) or 1.0
    dot = (nx * LIGHT[0] + ny * LIGHT[1] + nz * LIGHT[2]) / length
    return max(0.0, min(1.0, 0.42 + 0.58 * dot))


def noise(x, y, seed=0):
    """A fixed random number from 0 to 1 for a pair of integers."""
    n = (x * 374761393 + y * 668265263 + seed * 2147483647 + 1013904223) & 0xFFFFFFFF
    n = ((n ^ (n >> 13)) * 1274126177) & 0xFFFFFFFF
    n = ((n ^ (n >> 16)) * 2246822519) & 0xFFFFFFFF
    return ((n ^ (n >> 15)) & 0xFFFFFF) / 0xFFFFFF


def smooth_noise(x, y, cell, seed=0, period=0):
    """Soft noise with lumps of `cell` pixels; repeats after `period` pixels if given."""
    fx, fy = x / cell, y / cell
    ix, iy = math.floor(fx), math.floor(fy)
    tx, ty = fx - ix, fy - iy
    tx, ty = tx * tx * (3 - 2 * tx), ty * ty * (3 - 2 * ty)
    wrap = period // cell if period else 0

    def at(i, j):
        return noise(i % wrap if wrap else i, j % wrap if wrap else j, seed)

    top = at(ix, iy) * (1 - tx) + at(ix + 1, iy) * tx
    low = at(ix, iy + 1) * (1 - tx) + at(ix + 1, iy + 1) * tx
    return top * (1 - ty) + low * ty


class Picture:
    """A small canvas; pixels outside it are ignored."""

    def __init__(self, width, height):
        self.w, self.h = width, height
        self.px = [[None] * width for _ in range(height)]

    def get(self, x, y):
        return self.px[y][x] if 0 <= x < self.w and 0 <= y < self.h else None

    def put(self, x, y, ramp, level):
        """Sets a pixel to a level of a ramp; levels beyond its ends are cut."""
        x, y = int(x), int(y)
        if 0 <= x < self.w and 0 <= y < self.h:
            self.px[y][x] = (ramp, max(0, min(len(RAMPS[ramp]) - 1, int(level))))

    def put_rgba(self, x, y, colour):
        if 0 <= x < self.w and 0 <= y < self.h:
            self.px[y][x] = colour

    def clear(self, x, y):
        if 0 <= x < self.w and 0 <= y < self.h:
            self.px[y][x] = None

    def shade(self, x, y, ramp, light, dither=0.0):
        """Sets a pixel by an amount of light from 0 to 1."""
        x, y = int(x), int(y)
        top = len(RAMPS[ramp]) - 1
        level = light * top + (BAYER[y % 4][x % 4] / 16 - 0.47) * dither
        self.put(x, y, ramp, max(1, math.floor(level + 0.5)))

    def add(self, x, y, steps):
        """Makes a ramp pixel lighter or darker."""
        pixel = self.get(int(x), int(y))
        if pixel and len(pixel) == 2:
            self.put(x, y, pixel[0], pixel[1] + steps)

    def rect(self, x0, y0, w, h, ramp, level):
        for y in range(int(y0), int(y0 + h)):
            for x in range(int(x0), int(x0 + w)):
                self.put(x, y, ramp, level)

    def line(self, x0, y0, x1, y1, ramp, level):
        steps = max(1, int(max(abs(x1 - x0), abs(y1 - y0))))
        for i in range(steps + 1):
            self.put(round(x0 + (x1 - x0) * i / steps), round(y0 + (y1 - y0) * i / steps), ramp, level)

    def ellipse(self, cx, cy, rx, ry, ramp, bulge=1.0, dither=0.5, bias=0.0):
        """A lit round body; `bulge` below 1 makes it flatter."""
        for y in range(math.floor(cy - ry), math.ceil(cy + ry) + 1):
            for x in range(math.floor(cx - rx), math.ceil(cx + rx) + 1):
                dx, dy = (x + 0.5 - cx) / rx, (y + 0.5 - cy) / ry
                d = dx * dx + dy * dy
                if d <= 1:
                    nz = math.sqrt(1 - d) + (1 - bulge)
                    self.shade(x, y, ramp, lit(dx, dy, nz) + bias, dither)

    def polygon(self, points, ramp, level):
        """Fills a polygon with one level; returns the pixels it covered."""
        covered = []
        for y in range(int(min(p[1] for p in points)), int(max(p[1] for p in points)) + 1):
            for x in range(int(min(p[0] for p in points)), int(max(p[0] for p in points)) + 1):
                inside = False
                for (xa, ya), (xb, yb) in zip(points, points[1:] + points[:1]):
                    if (ya > y + 0.5) != (yb > y + 0.5) and x + 0.5 < (xb - xa) * (y + 0.5 - ya) / (yb - ya) + xa:
                        inside = not inside
                if inside:
                    self.put(x, y, ramp, level)
                    covered.append((x, y))
        return covered

    def art(self, x0, y0, rows, key):
        """Draws text rows; `key` maps a letter to (ramp, level). Unknown letters stay empty."""
        for j, row in enumerate(rows):
            for i, letter in enumerate(row):
                if letter in key:
                    self.put(x0 + i, y0 + j, *key[letter])

    def blit(self, other, x0, y0, mirrored=False):
        for y in range(other.h):
            for x in range(other.w):
                pixel = other.px[y][other.w - 1 - x if mirrored else x]
                if pixel and 0 <= x0 + x < self.w and 0 <= y0 + y < self.h:
                    self.px[y0 + y][x0 + x] = pixel

    def outline(self, soft=True):
        """Adds a dark line around everything; where light falls it takes the colour of the body."""
        edge = []
        for y in range(self.h):
            for x in range(self.w):
                if self.px[y][x]:
                    continue
                low, right = self.get(x, y - 1), self.get(x - 1, y)
                top, left = self.get(x, y + 1), self.get(x + 1, y)
                if low or right:
                    edge.append((x, y, (low or right)[0], 0))
                elif top or left:
                    edge.append((x, y, (top or left)[0], 1 if soft else 0))
        for x, y, ramp, level in edge:
            self.put(x, y, ramp, level)

    def cut(self, how="tight"):
        """The picture without empty borders.

        "foot" keeps the middle column in the middle, for what stands on its foot; "step" keeps the lower edge
        too, for frames whose feet leave the ground; "frame" leaves the picture as it is.
        """
        if how == "frame":
            return self
        rows = [y for y in range(self.h) if any(self.px[y])]
        cols = [x for x in range(self.w) if any(row[x] for row in self.px)]
        left, right = min(cols), max(cols)
        if how in ("foot", "step"):
            margin = min(left, self.w - 1 - right)
            left, right = margin, self.w - 1 - margin
        bottom = self.h - 1 if how == "step" else max(rows)
        result = Picture(right - left + 1, bottom - min(rows) + 1)
        result.px = [row[left:right + 1] for row in self.px[min(rows):bottom + 1]]
        return result

    def shining(self, *ramps):
        """What shines by itself, on the same foot as this picture, to stand in front of it and need no light."""
        result = Picture(self.w, self.h)
        result.px = [[p if p and p[0] in ramps and p[1] > 1 else None for p in row] for row in self.px]
        top = min(y for y in range(self.h) if any(result.px[y]))
        margin = min(min(x, self.w - 1 - x) for row in result.px for x in range(self.w) if row[x])
        result.px = [row[margin:self.w - margin] for row in result.px[top:]]
        result.w, result.h = self.w - 2 * margin, self.h - top
        return result

    def rgba(self):
        return [[(0, 0, 0, 0) if not p else p if len(p) == 4 else RAMPS[p[0]][p[1]] + (255,) for p in row]
                for row in self.px]

    def save(self, path):
        """Writes the picture below content/."""
        write_png(os.path.join(CONTENT, path), self.rgba())


def write_png(path, rows):
    """Writes rows of (r, g, b, a), with a palette where that is enough."""
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    colours = sorted({p for row in rows for p in row}, key=lambda c: (c[3], c))
    if len(colours) <= 256:
        index = {c: i for i, c in enumerate(colours)}
        kind, lines = 3, [bytes(index[p] for p in row) for row in rows]
        extra = chunk(b"PLTE", b"".join(bytes(c[:3]) for c in colours))
        alphas = bytes(c[3] for c in colours if c[3] < 255)
        extra += chunk(b"tRNS", alphas) if alphas else b""
    else:
        kind, extra, lines = 6, b"", [b"".join(bytes(p) for p in row) for row in rows]
    header = struct.pack(">IIBBBBB", len(rows[0]), len(rows), 8, kind, 0, 0, 0)
    data = zlib.compress(b"".join(b"\0" + line for line in lines), 9)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "wb") as out:
        out.write(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + extra + chunk(b"IDAT", data) + chunk(b"IEND", b""))


def dice(name):
    """A random generator that always gives the same row for the same name."""
    return random.Random(name)
