"""Surfaces that many things are made of: masonry, planks, slabs, moss."""
import bisect

from pixel import Picture, noise, smooth_noise


def plank(pic, x0, y0, w, h, ramp="wood", base=4, seed=0, upright=True):
    """One board with grain; its upper and left edges catch the light."""
    for y in range(h):
        for x in range(w):
            along, across = (y, x) if upright else (x, y)
            grain = noise(across, (along + int(noise(across, seed, 8) * 9)) // 7, seed)
            level = base - (1 if grain > 0.7 else 0) + (1 if grain < 0.1 else 0)
            if x == 0 or y == 0:
                level = base + 1
            if x == w - 1 or y == h - 1:
                level = base - 2
            pic.put(x0 + x, y0 + y, ramp, level)


def nail(pic, x, y):
    pic.put(x, y, "iron", 5)
    pic.put(x + 1, y + 1, "iron", 1)


def masonry(pic, x0, y0, w, h, ramp="wall", base=4, seed=0, row=8, block=14, period=0):
    """Rows of hewn blocks with mortar between them; `period` lets the rows repeat sideways."""
    for j in range((h + row - 1) // row):
        cuts, x = [], int(noise(j, 1, seed) * block * 0.8) - block
        while x < w + block:
            cuts.append(x)
            x += int(block * (0.7 + 0.6 * noise(x, j, seed + 1)))
        if period:
            cuts = [c for c in cuts if 0 <= c <= period - block * 0.6]
            cuts = [c - period for c in cuts] + cuts + [c + period for c in cuts]
        for left, right in zip(cuts, cuts[1:]):
            tone = noise((left + period * 8) % period if period else left, j, seed + 2)
            level = base + (1 if tone > 0.78 else -1 if tone < 0.2 else 0)
            for y in range(row):
                for x in range(left, right):
                    if not (0 <= x < w and 0 <= j * row + y < h):
                        continue
                    px, py = x - left, y
                    wide = right - left - 1
                    if px == wide or py == row - 1:
                        value = base - 2
                    elif (px in (0, wide - 1)) and py in (0, row - 2) and noise(left, j + px + py, seed) > 0.4:
                        value = base - 1
                    elif py == 0:
                        value = level + 1
                    elif px == wide - 1 or py == row - 2:
                        value = level - 1 if noise(x // 2, j * 9 + py, seed + 4) > 0.35 else level
                    elif px == 0:
                        value = level + (1 if noise(x, py + j, seed) > 0.5 else 0)
                    else:
                        grit = noise((left + px) // 2, (j * row + y), seed + 5)
                        value = level + (-1 if grit > 0.91 else 1 if grit < 0.05 else 0)
                    pic.put(x0 + x, y0 + j * row + y, ramp, value)


def slabs(pic, x0, y0, w, h, ramp, base, rows, period, seed=0, broken=0.0):
    """A floor of large flat stones. `rows` is a list of (height, where stones begin); it repeats after `period`
    pixels to the side and after its height. Stones that cross the period look alike for each seed, so that pieces of a
    floor can lie side by side. `broken` is the share of them that are cracked."""
    high = sum(height for height, _ in rows)
    for y in range(h):
        band, py, k = y // high, y % high, 0
        while py >= rows[k][0]:
            py, k = py - rows[k][0], k + 1
        height, cuts = rows[k]
        for x in range(w):
            wrap, px = divmod(x, period)
            i = bisect.bisect_right(cuts, px) - 1
            left = cuts[i] if i >= 0 else cuts[-1] - period
            wide = (cuts[i + 1] if i + 1 < len(cuts) else cuts[0] + period) - left
            crossing = left < 0 or left + wide > period
            stone = (i % len(cuts)) * 7 + k * 31 + (0 if crossing else seed * 101) + (0 if w == period else band * 997 + (wrap - (i < 0)) * 57)
            px -= left
            tone = noise(stone, 1, 3)
            level = base + (tone > 0.93) - (tone < 0.2)
            if px == wide - 1 or py == height - 1 or (px in (0, wide - 2) and py in (0, height - 2)):
                level = base - 2
            elif px == 0 or py == 0:
                level += 1
            elif px == wide - 2 or py == height - 2:
                level -= 1
            elif noise((left + px) // 3, band * high + y % high, stone) > 0.95:
                level -= 1
            if noise(stone, 5, 9) < broken and 0 < px < wide - 1 and py < height - 1:
                crack = wide * (0.3 + 0.4 * noise(stone, 2, 4)) + (py - height / 2) * (noise(stone, 3, 4) - 0.5) * 1.6
                crack += 2.4 * (noise(py // 3, stone, 6) - 0.5)
                corner = px + py if noise(stone, 6, 2) > 0.5 else wide - px + py
                if abs(px - crack) < 0.8 or corner < 3 + 4 * noise(stone, 7, 2):
                    level = base - 2 - (corner < 3)
                elif 0.8 <= px - crack < 1.8:
                    level += 1
            pic.put(x0 + x, y0 + y, ramp, max(1, level))


def moss(pic, ramp, amount, seed, foot=0.0, lift=0):
    """Moss on what is turned upwards, and `foot` more of it at the bottom; `lift` makes it lighter."""
    spots = []
    for y in range(pic.h):
        for x in range(pic.w):
            pixel = pic.get(x, y)
            if not pixel or len(pixel) != 2 or pixel[0] != ramp:
                continue
            edge = 0 if pic.get(x, y - 1) and pic.get(x, y - 2) and pic.get(x, y - 3) else 0.28
            low = foot * max(0.0, (y - pic.h * 0.7) / (pic.h * 0.3))
            if smooth_noise(x, y, 5, seed) + 0.15 * noise(x, y, seed) < amount + edge * amount * 2 + low:
                spots.append((x, y, min(5, max(2, pixel[1] - 1 + lift))))
    for x, y, level in spots:
        pic.put(x, y, "grass", level)


def slab(shape, thick, ramp, base, seed, wear=0):
    """A standing stone seen a little from above.

    `shape` is a list of rows: the half width at each height, from the top. `thick` is the height
    of the upper face. Wear from 0 to 2 breaks corners and adds cracks.
    """
    half, h = max(shape), len(shape)
    pic = Picture(int(half * 2) + 8, h + thick + 4)
    cx = pic.w / 2

    def inside(x, y):
        if not 0 <= y < h:
            return False
        reach = shape[y]
        if wear and y < h * 0.5 and x > cx:
            reach -= max(0, wear * 3.2 - y * 0.45) * (0.6 + noise(y // 2, 3, seed))
        return cx - reach <= x + 0.5 <= cx + reach

    for lift in range(thick, 0, -1):
        for y in range(h):
            for x in range(pic.w):
                if inside(x, y):
                    pic.put(x, y + thick - lift + 1, ramp, base + 2 if noise(x // 2, lift, seed) > 0.25 else base + 1)
    for y in range(h):
        for x in range(pic.w):
            if not inside(x, y):
                continue
            soft = smooth_noise(x, y, 6, seed) - 0.5
            level = base + (1 if soft > 0.22 else -1 if soft < -0.24 else 0)
            if noise(x, y, seed + 1) > 0.94:
                level -= 1
            if not inside(x + 1, y) or not inside(x + 2, y):
                level = base - 1 - (0 if inside(x + 1, y) else 1)
            elif not inside(x - 1, y):
                level = base + 1
            if y >= h - 3:
                level -= 1
            pic.put(x, y + thick + 1, ramp, level)
    for k in range(wear):
        x, y = int(cx - half * 0.5 + k * half * 0.8), thick + 3 + k * 7
        for i in range(int(h * 0.32)):
            if pic.get(x, y):
                pic.put(x, y, ramp, 1)
                if pic.get(x - 1, y):
                    pic.add(x - 1, y, 1)
            x += 1 if noise(i, k, seed) > 0.62 else -1 if noise(i, k, seed) < 0.25 else 0
            y += 1
    return pic


def carve(pic, x0, y0, rows, ramp, depth=2):
    """Cuts signs into a face: dark grooves with a lit lower edge."""
    for j, row in enumerate(rows):
        for i, letter in enumerate(row):
            if letter == "#" and pic.get(x0 + i, y0 + j):
                pic.add(x0 + i, y0 + j, -depth)
                if j + 1 == len(rows) or i >= len(rows[j + 1]) or rows[j + 1][i] != "#":
                    pic.add(x0 + i, y0 + j + 1, 1)
