"""The church in pieces. Wall pieces are 64 wide and stand side by side; the roof sits on them."""
import math

from material import masonry, moss, nail
from pixel import Picture, noise

WALL = 100


def wall(seed=1):
    """Hewn stone on a plinth, with a frieze of small arches below the roof."""
    pic = Picture(64, WALL)
    masonry(pic, 0, 0, 64, WALL, "wall", 4, seed, 8, 14, 64)
    for y in range(14):
        for x in range(64):
            arch = math.hypot((x % 16) - 7.5, y - 12)
            if y < 4:
                level = (7, 6, 5, 3)[y]
            elif arch < 5.5:
                level = 2 if arch < 4.6 else 3
            else:
                level = 5 if arch < 6.6 else 4
            pic.put(x, y, "wall", level)
    for y in range(WALL - 17, WALL):
        for x in range(64):
            row = y - (WALL - 17)
            level = (7, 6, 4)[row] if row < 3 else 4 - (row > 9)
            if row >= 3 and ((x + (row > 9) * 11) % 21 == 0 or row in (9, 16)):
                level = 2
            elif row in (3, 10):
                level += 1
            elif noise(x // 2, row, 5) > 0.93:
                level -= 1
            pic.put(x, y, "wall", level)
    return pic


def arch_half(y, half, rise):
    """Half the width of a pointed arch, `y` below its top."""
    if y >= rise:
        return half
    radius = (half * half + rise * rise) / (2 * half)
    return max(0.0, math.sqrt(max(0.0, radius * radius - (rise - y) ** 2)) - (radius - half))


def surround(pic, cx, top, half, rise, bottom):
    """Dressed stones around an opening."""
    for y in range(top - 6, bottom):
        for x in range(int(cx - half) - 6, int(cx + half) + 7):
            dx = abs(x + 0.5 - cx)
            outer, inner = arch_half(y - top + 6, half + 5, rise + 5), arch_half(y - top, half, rise) if y >= top else 0
            if inner <= dx < outer:
                along = (y - top) // 7 if y - top > rise else int(math.atan2(y - top - rise, x - cx) * 5)
                level = 6 - (x > cx) - (noise(along, x > cx, 4) > 0.6)
                if dx > outer - 1.2:
                    level = 3 if x > cx else 5
                elif dx < inner + 1.2:
                    level = 2 if x < cx else 4
                pic.put(x, y, "wall", level)
                if y - top > rise and (y - top) % 7 == 0:
                    pic.put(x, y, "wall", 3)


def glass(pic, cx, top, half, rise, bottom):
    """Leaded glass with the candle light of the nave behind it and a rose at the top."""
    rose_y = top + rise * 0.9
    for y in range(top, bottom):
        reach = arch_half(y - top, half, rise)
        for x in range(int(cx - half) - 1, int(cx + half) + 1):
            dx = x + 0.5 - cx
            if abs(dx) >= reach:
                continue
            rose = math.hypot(dx, y + 0.5 - rose_y) / half
            glow = math.hypot(dx / half, (y - bottom + (bottom - top) * 0.36) / (bottom - top) * 1.7)
            ramp, level = "flame", 5 if glow < 0.55 else 4 if glow < 1.05 else 3
            if abs(dx) > reach - 3:
                ramp, level = ("red", 4) if (y - top) // 4 % 2 else ("blue", 3)
            if rose < 0.52:
                petal = int((math.atan2(dx, y + 0.5 - rose_y) / math.tau + 0.5) * 8) % 2
                ramp, level = ("flame", 6) if rose < 0.2 else ("blue", 4) if petal else ("red", 4)
            elif rose < 0.66 or (abs(dx) < 1 and y > rose_y):
                ramp, level = "wall", 3 if dx > 0 else 5
            elif (x + y) % 6 == 0 or (x - y) % 6 == 0:
                level -= 1
            pic.put(x, y, ramp, level)


def wall_window():
    pic = wall(2)
    surround(pic, 32, 25, 12, 16, 76)
    glass(pic, 32, 25, 12, 16, 75)
    for i, level in enumerate((7, 6, 4, 2)):
        pic.rect(14 + (i == 3), 75 + i, 36 - 2 * (i == 3), 1, "wall", level)
    return pic


def wall_plain():
    pic = wall(1)
    moss(pic, "wall", 0.06, 8, 0.24)
    return pic


def wall_door():
    pic = wall(3)
    top, half, rise = 30, 15, 19
    surround(pic, 32, top, half + 3, rise + 3, WALL - 4)
    for y in range(top, WALL - 4):
        reach = arch_half(y - top, half, rise)
        for x in range(32 - half - 1, 32 + half + 1):
            if abs(x + 0.5 - 32) < reach:
                board = (x - 17) // 5
                level = 4 - (noise(board, 2, 6) > 0.5) - ((x - 17) % 5 == 4) * 2 + ((x - 17) % 5 == 0)
                level -= noise(x, y // 9, 7) > 0.75
                shadow = abs(x + 0.5 - 32) > reach - 2 and x < 32
                pic.put(x, y, "wood", max(1, level - shadow * 2))
    for y in (54, 84):
        for x in range(19, 45):
            if abs(x - 31.5) > 1.5:
                pic.put(x, y, "iron", 5)
                pic.put(x, y + 1, "iron", 3)
        for x in (20, 25, 37, 42):
            nail(pic, x, y)
        for x, dy in ((28, -1), (28, 2), (35, -1), (35, 2)):
            pic.put(x, y + dy, "iron", 4)
    for y in range(top + 2, WALL - 4):
        pic.put(32, y, "wood", 1)
    for angle in range(0, 63, 4):
        pic.put(36.5 + math.cos(angle / 10) * 2.4, 70 + math.sin(angle / 10) * 2.4, "gold", 5 if angle > 30 else 3)
    for i in range(4):
        pic.rect(11, WALL - 4 + i, 42, 1, "wall", (7, 5, 4, 2)[i])
    moss(pic, "wall", 0.03, 10, 0.14)
    return pic


def steps():
    """Two worn steps before the door."""
    pic = Picture(56, 16)
    for y0, half in ((1, 21), (7, 26)):
        for y in range(7):
            for x in range(28 - half, 28 + half):
                level = 6 if y < 4 else 3
                if y == 0 or y == 3:
                    level = 7 if y == 0 else 6
                if (x + y0 * 5) % 17 == 0:
                    level -= 2
                elif noise(x // 3, y + y0, 8) > 0.9:
                    level -= 1
                pic.put(x, y0 + y, "wall", level - (x > 28 + half - 3))
    pic.outline()
    return pic


def buttress():
    """A stepped pier that hides the joint between two wall pieces."""
    pic = Picture(26, 112)
    for top, x0, w, end in ((8, 7, 12, 50), (44, 5, 16, 84), (84, 3, 20, 109)):
        masonry(pic, x0, top, w, end - top, "wall", 5, top, 8, 11)
        for y in range(top, end):
            for k in range(3):
                pic.add(x0 + w - 1 - k, y, -1)
            pic.put(x0, y, "wall", 6)
        for i in range(9 if top < 84 else 3):
            for x in range(x0 - 1, x0 + w + 1):
                level = 6 - (i // 3) - (x > x0 + w - 4) - (i % 3 == 2)
                pic.put(x, top - 2 + i, "wall" if top == 84 else "slate", level + (top == 84))
    moss(pic, "wall", 0.04, 12, 0.24)
    pic.outline()
    return pic


def shingle(pic, x, y, column_shift=0, dark=0):
    """One pixel of slates laid in rows of 7."""
    row = y // 7
    column = (x + column_shift + (row % 2) * 4) // 8
    px, py = (x + column_shift + (row % 2) * 4) % 8, y % 7
    first, gap = int(noise(row, 1, 21) * 8), 3 + int(noise(row, 2, 21) * 3)
    level = 3 + (column % 8 in (first, (first + gap) % 8))
    if py == 6 or px == 7:
        level = 2
    elif py == 5 and px in (0, 6):
        level = 2
    elif py == 0:
        level -= 1
    elif py == 5 or px == 0:
        level += 1
    pic.put(x, y, "slate", level - dark)


def roof():
    """Slates, 64 wide; pieces stand side by side."""
    pic = Picture(64, 70)
    for y in range(70):
        for x in range(64):
            shingle(pic, x, y + 4, 0, int(y < 7))
    for i, level in enumerate((6, 5, 4, 2)):
        pic.rect(0, i, 64, 1, "wall", level)
    for x in range(0, 64, 16):
        pic.rect(x, 0, 1, 3, "wall", 3)
    for i, level in enumerate((6, 4, 3, 1)):
        pic.rect(0, 66 + i, 64, 1, "wood", level)
    return pic


def roof_end():
    """The stone coping that closes the roof at the left; mirror it for the right."""
    pic = Picture(16, 82)
    for y in range(4, 79):
        for x in range(3, 13):
            level = 6 if x < 6 else 5 if x < 11 else 3
            if (y - 4) % 12 == 0:
                level -= 2
            elif noise(x // 2, y // 2, 14) > 0.9:
                level -= 1
            pic.put(x, y, "wall", level)
    for y, half, level in ((1, 2, 7), (2, 4, 7), (3, 5, 6), (4, 6, 5), (5, 6, 3)):
        for x in range(8 - half, 8 + half):
            pic.put(x, y, "wall", level - (x > 10))
    for y, level in ((74, 6), (75, 5), (76, 4), (77, 4), (78, 2)):
        pic.rect(2, y, 12, 1, "wall", level)
    pic.outline()
    return pic


def pinnacle(pic, x0, top):
    """A small pointed turret on a corner of the tower; it also hides where the roof ends."""
    for y in range(42):
        half = min(4, 1 + y // 4) if y < 14 else 3 + (y in (14, 15, 39, 40, 41))
        for x in range(4 - half, 4 + half):
            side = (x - 3.5) / half
            if y < 14:
                level = 6 if side < -0.3 else 4 if side < 0.4 else 2
                level -= y % 4 == 3
            else:
                level = 6 if side < -0.5 else 5 if side < 0.4 else 3
                level += (y in (14, 39)) - (y in (16, 25, 33)) * 2
            pic.put(x0 + x, top + y, "slate" if y < 14 else "wall", level)
    pic.put(x0 + 3, top - 1, "gold", 5)
    pic.put(x0 + 4, top - 1, "gold", 3)


def tower():
    """The bell tower with its spire."""
    pic = Picture(100, 262)
    left, right = 14, 86
    for y in range(40, 120):
        half = (y - 38) * 0.52
        for x in range(int(50 - half), int(50 + half)):
            side = (x - 50) / max(1, half)
            face = 0 if side < -0.38 else 1 if side < 0.42 else 2
            shingle(pic, x, y, int(-side * 4) + 64, (0, 0, 2)[face] if face else -1)
            if abs(side + 0.38) * half < 0.8 or abs(side - 0.42) * half < 0.8:
                pic.put(x, y, "slate", 6 if face < 2 else 3)
    masonry(pic, left, 116, right - left, 142, "wall", 4, 15, 8, 14)
    for top in (116, 178, 244):
        for i, level in enumerate((7, 6, 5, 4, 2)):
            grow = 4 - max(0, i - 2)
            pic.rect(left - grow, top + i, right - left + 2 * grow, 1, "wall", level)
            pic.rect(right + grow - 5, top + i, 5, 1, "wall", max(1, level - 2))
    for x0 in (left - 2, right - 8):
        for y in range(121, 258):
            for x in range(10):
                level = 5 + ((y // 8) % 2 and x < 8) - (x > 7) * 2 - (y % 8 == 7) * 2 - (x0 > 50)
                pic.put(x0 + x, y, "wall", level)
    for cx in (38, 62):
        surround(pic, cx, 130, 7, 11, 168)
        for y in range(130, 168):
            for x in range(cx - 8, cx + 8):
                if abs(x + 0.5 - cx) < arch_half(y - 130, 7, 11):
                    slat = (y - 130) % 6
                    pic.put(x, y, "wood", 4 if slat == 0 and y > 140 else 3 if slat == 1 and y > 140 else 0)
    surround(pic, 50, 194, 8, 12, 236)
    glass(pic, 50, 194, 8, 12, 235)
    for i, level in enumerate((7, 5, 3)):
        pic.rect(37, 235 + i, 26, 1, "wall", level)
    for y in range(121, 258):
        for x in range(73 - (y // 8) % 2 * 3, right + 2):
            pic.add(x, y, -1 if pic.get(x, y) and pic.get(x, y)[0] == "wall" else 0)
    for x0 in (8, 84):
        pinnacle(pic, x0, 74)
    for y in range(8, 42):
        pic.put(49, y, "gold", 5)
        pic.put(50, y, "gold", 3)
    for x in range(42, 58):
        pic.put(x, 16, "gold", 5)
        pic.put(x, 17, "gold", 3)
    pic.ellipse(50, 38, 4, 4, "gold", 1, 0)
    moss(pic, "wall", 0.01, 23, 0.2)
    pic.outline()
    return pic


def make():
    yield "church_wall", wall_plain(), "tight"
    yield "church_wall_window", wall_window(), "tight"
    yield "church_wall_door", wall_door(), "tight"
    yield "church_steps", steps(), "foot"
    yield "church_buttress", buttress(), "foot"
    yield "church_roof", roof(), "tight"
    yield "church_roof_end", roof_end(), "foot"
    yield "church_tower", tower(), "foot"
    yield "church_wall_window_lit", wall_window().shining("flame", "red", "blue"), "frame"
    yield "church_tower_lit", tower().cut("foot").shining("flame", "red", "blue"), "frame"
