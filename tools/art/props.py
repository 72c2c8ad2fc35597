"""Things of the churchyard: fences, gate, lamp, well, benches, chest, boards, candles."""
import math

from material import masonry, moss, plank
from pixel import Picture, dice, lit, noise


def wooden_fence(variation):
    """One cell of paling; pieces stand side by side."""
    pic = Picture(32, 30)
    for y in (12, 21):
        plank(pic, 0, y, 32, 3, "wood", 3, y, upright=False)
        for x in (0, 31):
            pic.put(x, y + 1, "wood", 3)
    for i in range(4):
        x, top = 1 + i * 8, 5 + int(noise(i, variation, 7) * 4)
        broken = variation == 1 and i == 2
        plank(pic, x, 17 if broken else top, 5, 29 - (17 if broken else top), "wood", 4 + (noise(i, 3, variation) > 0.6), i + variation * 5)
        if not broken:
            for px in (x, x + 4):
                pic.clear(px, top)
            pic.put(x + 2, top - 1, "wood", 6)
            pic.put(x + 1, top, "wood", 6)
        pic.put(x + 2, 22, "iron", 4)
    return _edge(pic)


def _edge(pic):
    """An outline that stays open at the sides, so that pieces join."""
    wide = Picture(pic.w, pic.h + 2)
    wide.blit(pic, 0, 1)
    wide.outline()
    return wide


def fence_post():
    pic = Picture(10, 36)
    plank(pic, 2, 5, 6, 30, "wood", 4, 9)
    for x in range(2, 8):
        pic.put(x, 4, "wood", 7)
        pic.put(x, 3, "wood", 6)
    pic.outline()
    return pic


def side_rails(pic, x, foot, ramp, light):
    """Two thin rails that run away from the viewer to the next post, on either side of the posts. The nearer one
    passes before them, so that they don't look like links."""
    for y in range(foot - 34, foot - 18):
        if not pic.get(x + 4, y):
            pic.put(x + 4, y, ramp, 3)
            pic.put(x + 5, y, ramp, 1)
    for y in range(foot - 45, foot - 13):
        for side, level in ((-3, 1), (-2, light - 2 * (y == foot - 29)), (-1, light - 2), (0, 1)):
            pic.put(x + side, y, ramp, level)
    pic.rect(x - 3, foot - 13, 4, 1, ramp, 1)


def wooden_fence_side():
    """The same fence running away from the viewer: one cell deep, with its post in front."""
    pic = Picture(16, 56)
    plank(pic, 6, 36, 6, 18, "wood", 4, 9)
    pic.rect(6, 34, 6, 2, "wood", 6)
    pic.rect(7, 33, 4, 1, "wood", 7)
    pic.outline()
    side_rails(pic, 6, 54, "wood", 6)
    return pic


def bar(pic, x, y0, y1, spear=True):
    for y in range(y0, y1):
        pic.put(x, y, "iron", 4 if y % 9 else 5)
        pic.put(x + 1, y, "iron", 2)
    if spear:
        for dx, dy, level in ((0, -1, 5), (1, -1, 3), (-1, -2, 4), (0, -2, 6), (1, -2, 4), (2, -2, 2), (0, -3, 5), (1, -3, 3), (0, -4, 6)):
            pic.put(x + dx, y0 + dy, "iron", level)


def iron_fence():
    pic = Picture(32, 46)
    pic.rect(0, 41, 32, 1, "stone", 6)
    pic.rect(0, 42, 32, 4, "stone", 4)
    for x in range(0, 32, 16):
        pic.rect(x, 42, 1, 4, "stone", 2)
    pic.rect(0, 45, 32, 1, "stone", 2)
    for y in (13, 35):
        pic.rect(0, y, 32, 1, "iron", 5)
        pic.rect(0, y + 1, 32, 1, "iron", 2)
    for x in range(3, 32, 8):
        bar(pic, x, 8, 41)
    for x in range(7, 32, 8):
        bar(pic, x, 13, 41, False)
        for dx, dy in ((0, 0), (-1, 1), (2, 1), (-1, 2), (2, 2), (0, 3), (1, 3)):
            pic.put(x + dx, 17 + dy, "iron", 5 if dx < 1 else 3)
    return _edge(pic)


def iron_fence_side():
    """The same fence running away from the viewer: one cell deep, spear before spear, which hide their kerb."""
    spear = Picture(10, 16)
    bar(spear, 4, 6, 15)
    spear.outline(False)
    pic = Picture(10, 46)
    for y in range(-12, 46, 8):
        pic.blit(spear, 0, y)
    return pic


def pillar(pic, x0, y0, w, h):
    """A pillar of hewn stone with a cap and a ball on it."""
    masonry(pic, x0, y0 + 16, w, h - 16, "wall", 4, 7, 8, 9)
    for i, (grow, level) in enumerate(((0, 6), (2, 7), (2, 6), (2, 5), (1, 3))):
        pic.rect(x0 - grow, y0 + 12 + i, w + grow * 2, 1, "wall", level)
        pic.rect(x0 + w + grow - 2, y0 + 12 + i, 2, 1, "wall", level - 2)
    pic.ellipse(x0 + w / 2, y0 + 7, 5.5, 5.5, "wall", 1, 0.4)
    for i in range(3):
        pic.rect(x0 - i, y0 + h - 4 + i, w + i * 2, 2, "wall", 4 - i)
    for x in range(x0, x0 + w):
        for y in range(y0 + 16, y0 + h):
            if x > x0 + w - 4:
                pic.add(x, y, -1)


def gate_pillar():
    pic = Picture(26, 72)
    pillar(pic, 5, 1, 16, 68)
    moss(pic, "wall", 0.12, 5, 0.25)
    pic.outline()
    return pic


def open_gate_wing():
    """A wing of the gate, hinged at its left side and swung towards the viewer."""
    pic = Picture(16, 62)
    pic.line(5, 14, 5, 54, "iron", 3)
    for x in range(7):
        for y in (18, 34, 48):
            pic.put(2 + x, y + x, "iron", 5)
            pic.put(2 + x, y + 1 + x, "iron", 2)
    bar(pic, 2, 14, 51)
    bar(pic, 8, 8, 58)
    pic.outline()
    return pic


def gate_wing():
    """One wing of the closed gate, hinged at its left side."""
    pic = Picture(34, 62)
    for x in range(0, 30, 6):
        bar(pic, 2 + x, 18 - int(10 * math.sin(x / 30 * math.pi / 2)), 56)
    for y in (22, 40, 54):
        pic.rect(2, y, 30, 1, "iron", 5)
        pic.rect(2, y + 1, 30, 1, "iron", 2)
    for angle in range(0, 628, 12):
        for r, level in ((5.2, 5), (4.2, 2)):
            pic.put(17 + math.cos(angle / 100) * r, 31 + math.sin(angle / 100) * r, "iron", level)
    for y in range(27, 36):
        pic.put(17, y, "gold", 4)
    for x in range(15, 20):
        pic.put(x, 30, "gold", 4)
    pic.put(30, 39, "gold", 5)
    pic.put(30, 40, "gold", 3)
    pic.outline()
    return pic


def street_lamp(burning):
    pic = Picture(28, 88)
    for y in range(26, 80):
        half = 1.6 if y < 62 else 1.6 + (y - 62) * 0.06
        for x in range(int(14 - half - 0.5), int(14 + half + 1)):
            pic.shade(x, y, "iron", lit((x + 0.5 - 14) / (half + 0.6), 0, 0.5) * 0.72)
    for y, half in ((40, 3), (41, 3), (62, 4), (63, 3), (78, 5), (79, 6), (80, 6), (81, 7), (82, 7)):
        for x in range(14 - half, 14 + half):
            pic.put(x, y, "iron", 5 if x < 14 - half / 2 else 3 if x < 14 + half / 2 else 2)
    for side in (-1, 1):
        for i in range(6):
            pic.put(14 + side * (2 + i) - (side > 0), 33 - int(math.sin(i / 5 * 2.4) * 4), "iron", 4 if side < 0 else 3)
    for y in range(10, 27):
        half = 7 - (y - 10) * 0.2
        for x in range(int(14 - half), int(14 + half)):
            d = math.hypot((x + 0.5 - 14) / 6, (y - 19) / 8)
            if burning:
                pic.put(x, y, "flame", 6 if d < 0.45 else 5 if d < 0.8 else 4)
            else:
                pic.put(x, y, "iron", 3 if x + y * 0.6 < 24 else 2)
    for y in range(10, 27):
        half = int(7 - (y - 10) * 0.2)
        for x, level in ((14 - half, 4), (14, 3), (13 + half, 1)):
            pic.put(x, y, "iron", level)
    if burning:
        for x, y in ((12, 18), (13, 16), (12, 20), (15, 19)):
            pic.put(x, y, "flame", 6)
    for y, half, level in ((3, 1, 5), (4, 1, 3), (5, 2, 5), (6, 4, 4), (7, 6, 4), (8, 8, 5), (9, 8, 3), (26, 6, 4), (27, 4, 3)):
        for x in range(14 - half, 14 + half):
            pic.put(x, y, "iron", level - (x > 14 + half * 0.3) * 2 + (x == 14 - half))
    pic.outline()
    return pic


def ring(pic, cx, cy, rx, ry, height, ramp):
    """A round wall of stones seen from above, open in the middle."""
    for y in range(int(cy - ry), int(cy + ry + height) + 1):
        for x in range(int(cx - rx), int(cx + rx) + 1):
            dx = (x + 0.5 - cx) / rx
            if abs(dx) >= 1:
                continue
            low = cy + ry * math.sqrt(1 - dx * dx)
            if cy <= y + 0.5 <= low + height:
                around = math.asin(dx) / math.pi + 0.5
                band = int((y - low) // 6)
                block = (around * 9 + (band % 2) * 0.5)
                level = 2 + lit(dx, 0.1, math.sqrt(1 - dx * dx)) * 4 + (noise(int(block), band, 3) > 0.7)
                if block % 1 < 0.1 or (y - low) % 6 < 1:
                    level -= 2
                pic.put(x, y, ramp, level)
    for y in range(int(cy - ry) - 1, int(cy + ry) + 2):
        for x in range(int(cx - rx) - 1, int(cx + rx) + 2):
            dx, dy = (x + 0.5 - cx) / (rx + 0.6), (y + 0.5 - cy) / (ry + 0.6)
            d = dx * dx + dy * dy
            inner = ((x + 0.5 - cx) / (rx - 5)) ** 2 + ((y + 0.5 - cy) / (ry - 3.2)) ** 2
            if d <= 1 and inner > 1:
                angle = math.atan2(dy, dx) / math.tau * 14 % 1
                pic.put(x, y, ramp, 6 - (angle < 0.13) * 3 - (dx > 0.5) + (dx < -0.4 and dy < 0.3))
            elif inner <= 1:
                depth = (y + 0.5 - cy) / (ry - 3.2)
                pic.put(x, y, ramp, 3 if depth < -0.45 else 1 if depth < 0.1 else 0)


def well():
    pic = Picture(60, 82)
    for x in (9, 46):
        plank(pic, x, 20, 5, 40, "wood", 4 if x < 20 else 3, x)
    ring(pic, 30, 56, 22, 9, 14, "wall")
    for x in (9, 46):
        plank(pic, x, 22, 5, 33, "wood", 4 if x < 20 else 3, x)
    plank(pic, 7, 30, 46, 4, "wood", 4, 3, upright=False)
    for x in range(24, 36):
        for y in range(28, 36):
            pic.put(x, y, "bone", 5 - (y - 28) // 3 - (x % 3 == 0))
    for y in range(36, 50):
        pic.put(30, y, "bone", 5 if y % 2 else 3)
    for y in range(48, 57):
        for x in range(26, 35):
            pic.put(x, y, "wood" if y not in (50, 54) else "iron", 5 if x < 29 else 4 if x < 32 else 2)
    for y in range(5, 27):
        half = 8 + (y - 5) * 1.0
        for x in range(int(30 - half), int(30 + half)):
            row, shift = (y - 5) // 5, ((y - 5) // 5 % 2) * 4
            level = 4 - (x > 36) + (noise((x + shift) // 7, row, 4) > 0.7)
            if (y - 5) % 5 == 4 or (x + shift) % 7 == 0:
                level -= 2
            elif (y - 5) % 5 == 0:
                level += 1
            pic.put(x, y, "slate", level)
    plank(pic, 21, 3, 18, 3, "wood", 5, 2, upright=False)
    moss(pic, "wall", 0.1, 6, 0.3)
    pic.outline()
    return pic


def table(pic, x0, y0, w, deep, legs, base=4):
    """A table top of boards seen from above with its front edge and legs."""
    for x in (x0 + 2, x0 + w - 6):
        plank(pic, x, y0 + deep, 4, legs, "wood", base - 1, x)
    for k in range(0, deep, 4):
        plank(pic, x0, y0 + k, w, min(4, deep - k), "wood", base + 1, k + 3, upright=False)
    plank(pic, x0, y0 + deep, w, 4, "wood", base - 1, 8, upright=False)


def work_bench(frame=None):
    """At work, shavings fly off to both sides."""
    pic = Picture(68, 52)
    plank(pic, 7, 34, 52, 4, "wood", 2, 1, upright=False)
    table(pic, 4, 16, 58, 14, 20)
    for x, y, w, h in ((9, 10, 8, 8), (10, 18, 3, 3), (14, 18, 3, 3)):
        plank(pic, x, y, w, h, "wood", 5, x, upright=False)
    for i in range(13):
        pic.put(27 + i, 19 + i // 4, "iron", 6)
        pic.put(27 + i, 20 + i // 4, "iron", 4)
        if i % 2:
            pic.put(27 + i, 21 + i // 4, "iron", 3)
    for x, y in ((24, 18), (25, 17), (26, 18), (24, 20), (25, 21), (26, 20)):
        pic.put(x, y, "wood", 3)
    for i in range(9):
        pic.put(47 + i // 2, 26 - i, "wood", 5)
        pic.put(48 + i // 2, 26 - i, "wood", 3)
    for dx in range(8):
        for dy in range(4):
            pic.put(48 + dx, 15 + dy, "iron", 5 - dy if dx < 7 else 2)
    for x, y in ((19, 24), (34, 25), (40, 22), (21, 27), (37, 27)):
        pic.put(x, y, "wood", 7)
        pic.put(x + 1, y, "wood", 6)
    pic.outline()
    for k in range(5) if frame is not None else ():
        t = (frame / 3 + k / 5) % 1
        x, y = 33 + (-1) ** k * (9 + t * 17), 20 - 9 * math.sin(t * 2.6)
        pic.art(int(x), int(y), ["ww.", "W.w", ".WW"], {"w": ("wood", 7), "W": ("wood", 2)})
    return pic


def builder_desk():
    """A drawing desk with the plan of the churchyard pinned to it."""
    pic = Picture(56, 58)
    for x in (7, 43):
        plank(pic, x, 30, 5, 26, "wood", 3, x)
    plank(pic, 8, 46, 40, 4, "wood", 3, 2, upright=False)
    for k in range(5):
        plank(pic, 4, 12 + k * 5, 48, 5, "wood", 5 - k // 2, k, upright=False)
    plank(pic, 4, 37, 48, 4, "wood", 3, 9, upright=False)
    for y in range(14, 35):
        for x in range(11, 42):
            pic.put(x, y, "blue", 3 - (x == 41 or y == 34) + (x == 11 or y == 14))
    for x, y, w, h in ((15, 17, 12, 7), (30, 17, 3, 4), (35, 17, 3, 4), (30, 24, 3, 4), (35, 24, 3, 4), (15, 28, 9, 3)):
        for i in range(w):
            pic.put(x + i, y, "blue", 6)
            pic.put(x + i, y + h - 1, "blue", 6)
        for i in range(h):
            pic.put(x, y + i, "blue", 6)
            pic.put(x + w - 1, y + i, "blue", 6)
    for i in range(11):
        pic.put(43 + i // 3, 33 - i, "gold", 5)
        pic.put(44 + i // 3, 33 - i, "gold", 3)
    for x, y in ((5, 10), (6, 9), (7, 8), (8, 7), (9, 6), (10, 5)):
        pic.put(x, y + 1, "bone", 7)
        pic.put(x + 1, y + 1, "bone", 5)
    pic.rect(4, 10, 5, 4, "iron", 2)
    pic.rect(4, 10, 5, 1, "iron", 5)
    pic.outline()
    return pic


def autopsy_table(frame=None):
    """A slab of stone on two blocks, with a gutter around it. At work the gutter runs, and drips."""
    pic = Picture(72, 44)
    for x0 in (9, 49):
        masonry(pic, x0, 26, 14, 15, "stone", 3, x0, 7, 14)
    for y in range(4, 29):
        for x in range(4, 68):
            top = y < 23
            level = 5 + (y == 4 or x == 4) if top else 3 - (y > 27) + (y == 23)
            if top and (x in (7, 64) and 6 < y < 20 or y in (7, 19) and 6 < x < 65):
                level = 3
            elif noise(x // 3, y // 2, 8) > 0.92:
                level -= 1
            pic.put(x, y, "stone", level - (x > 65))
    for x, y, w in ((22, 12, 5), (24, 13, 6), (44, 15, 4), (46, 16, 2)):
        pic.rect(x, y, w, 1, "red", 2)
    pic.outline()
    if frame is not None:
        for x in range(7, 65):
            pic.put(x, 19, "red", 3 + ((x - frame * 2) % 6 < 2))
        pic.rect(64, 19, 1, 10, "red", 3)
        pic.rect(64, 30 + frame * 4, 2, 2, "red", 4)
    return pic


def body_on_table():
    """Somebody under a sheet, head to the left, with a label at the foot."""
    pic = Picture(60, 24)
    key = {"h": ("bark", 4), "H": ("bark", 3), "d": ("bark", 2), "s": ("skin", 5), "S": ("skin", 4), "x": ("skin", 3),
           "e": ("skin", 1), "m": ("red", 3)}
    pic.art(4, 6, [".....s......", "..hssss.ss..", ".hhsesssmss.", "hhHssssssSss", "hHHHsxSssSSS", "hHHHHxxsSSSS",
                   "dHHHHSSSSxSS", ".dHHHSSxx.xx", "..dddxx....."], key)
    for x in range(14, 49):
        t = (x - 14) / 34
        top = 7.5 - 2.6 * math.sin(min(1, t * 2.4) * math.pi) + 2.6 * t - 4.2 * max(0, t - 0.82) * 5
        hem = 19 + (math.sin(x * 0.9) > 0.3)
        for y in range(round(top), hem):
            fall = (y - top) / (hem - top)
            fold = 0.1 * math.sin(x * 0.75 + fall * 2.5) * (fall > 0.35)
            pic.shade(x, y, "bone", 0.98 - fall * 0.42 - 0.1 * t + fold)
    for y in range(8, 19):
        pic.put(15, y, "bone", 7)
        pic.put(17, y, "bone", 4)
    pic.art(25, 9, ["..ssss.", "ssSsSsS", ".xxSSx."], key)
    pic.art(48, 4, [".sS.", ".sSx", ".sSx", ".sSx", "ssSx", "sSSx", "sSx.", "Sxx."], key)
    pic.art(50, 12, ["b..", "bbb", "brb", "bbb"], {"b": ("bone", 7), "r": ("red", 3)})
    pic.outline()
    return pic


def chest(opened):
    pic = Picture(38, 40)
    if opened:
        for y in range(4, 17):
            for x in range(4, 34):
                pic.put(x, y, "wood", 2 + (y < 6) + (x < 6) - (y % 4 == 0))
        pic.rect(5, 16, 28, 5, "wood", 0)
        for x, y in ((9, 18), (12, 17), (15, 18), (20, 17), (24, 18), (27, 17)):
            pic.rect(x, y, 3, 2, "gold", 4)
            pic.put(x, y, "gold", 6)
    else:
        for y in range(8, 21):
            t = (y - 8) / 13
            for x in range(4, 34):
                level = 6 - int(t * 3.2) - ((y - 8) % 4 == 3) + (noise(x // 6, y // 4, 3) > 0.7)
                pic.put(x, y, "wood", level - (x > 31))
    for k in range(3):
        plank(pic, 4, 21 + k * 5, 30, 5, "wood", 4 - (k == 2), k, upright=False)
    top = 4 if opened else 8
    for x in (4, 30):
        for y in list(range(top, 17 if opened else 21)) + list(range(21, 36)):
            for i in range(4):
                pic.put(x + i, y, "iron", (5 if y < 14 else 4) - i + (y == 21))
        for y in (top + 3, 24, 32):
            pic.put(x + 1, y, "iron", 6)
    pic.rect(4, 21, 30, 1, "iron", 5)
    pic.rect(4, 22, 30, 1, "iron", 3)
    for y in range(19 if not opened else 22, 27):
        for x in range(16, 22):
            pic.put(x, y, "gold", 5 - (x - 16) // 2 - (y == 26))
    pic.rect(18, 23, 2, 2, "gold", 0)
    pic.outline()
    return pic


def paper(pic, x0, y0, w, h, seed, seal=None):
    for y in range(h):
        for x in range(w):
            pic.put(x0 + x, y0 + y, "bone", 7 - (x == w - 1) - (y == h - 1) - (noise(x // 2, y // 2, seed) > 0.85))
            if 1 < y < h - 2 and y % 2 == 0 and 0 < x < w - 2 - int(noise(y, seed, 2) * 4):
                pic.put(x0 + x, y0 + y, "bone", 3)
    pic.put(x0 + w // 2, y0, "iron", 2)
    if seal:
        pic.rect(x0 + w - 4, y0 + h - 4, 2, 2, seal, 4)


def notice_board():
    pic = Picture(52, 58)
    for x in (7, 40):
        plank(pic, x, 10, 5, 46, "wood", 3, x)
    for k in range(4):
        plank(pic, 4, 13 + k * 6, 44, 6, "wood", 4 - k % 2, k + 4, upright=False)
    for y, half in ((4, 18), (5, 20), (6, 22), (7, 24), (8, 25), (9, 25)):
        for x in range(26 - half, 26 + half):
            pic.put(x, y, "slate", 6 if y == 4 else 5 if x % 7 and y < 8 else 3 if y == 9 else 4)
    paper(pic, 8, 16, 11, 14, 1, "red")
    paper(pic, 22, 15, 9, 10, 2)
    paper(pic, 33, 18, 12, 15, 3, "blue")
    paper(pic, 21, 27, 10, 8, 4)
    pic.outline()
    return pic


def candles(frame):
    """Three candles in melted wax; the flames have three shapes."""
    pic = Picture(22, 26)
    for cx, top, half in ((5, 13, 2), (11, 8, 2), (16, 15, 2)):
        for y in range(top, 23):
            for x in range(cx - half, cx + half):
                pic.put(x, y, "bone", 7 - (x - cx + half) - (y > 20))
        pic.put(cx - 2, top + 3, "bone", 7)
        pic.put(cx - 1, top - 1, "bone", 1)
        lean = (-1, 0, 1)[(frame + cx) % 3]
        for dx, dy, level in ((-1, -2, 6), (-1, -3, 6), (-2, -2, 4), (0, -2, 4), (-1 + lean, -4, 5), (-1 + lean, -5, 3)):
            pic.put(cx + dx, top + dy, "flame", level)
    for x in range(2, 20):
        pic.put(x, 22, "bone", 5 - x // 8)
        pic.put(x, 23, "bone", 3)
    pic.outline()
    return pic


def bench():
    pic = Picture(56, 32)
    for x in (6, 44):
        plank(pic, x, 20, 5, 10, "wood", 3, x)
    for k, level in ((4, 4), (10, 5)):
        plank(pic, 3, k, 50, 5, "wood", level, k, upright=False)
    for k in (16, 19):
        plank(pic, 3, k, 50, 3, "wood", 5, k, upright=False)
    plank(pic, 3, 22, 50, 3, "wood", 3, 5, upright=False)
    pic.outline()
    return pic


def barrel():
    pic = Picture(28, 38)
    for y in range(8, 35):
        half = 10 + 2.2 * math.sin((y - 8) / 27 * math.pi)
        for x in range(int(14 - half), int(14 + half)):
            u = (x + 0.5 - 14) / half
            stave = int((math.asin(max(-1, min(1, u))) / math.pi + 0.5) * 9)
            level = 1 + lit(u, 0, math.sqrt(max(0, 1 - u * u))) * 4.6 + (noise(stave, 1, 5) > 0.6) * 0.8
            hoop = y in (12, 13, 29, 30)
            pic.put(x, y, "iron" if hoop else "wood", level + (y in (12, 29)) if hoop else level)
    for y in range(4, 13):
        for x in range(4, 25):
            d = ((x + 0.5 - 14) / 10) ** 2 + ((y + 0.5 - 8.5) / 3.8) ** 2
            if d <= 1:
                pic.put(x, y, "wood", 6 if d > 0.72 else 5 - (x % 5 == 0) * 2)
    pic.outline()
    return pic


def crate():
    pic = Picture(34, 36)
    for k in range(3):
        plank(pic, 3, 4 + k * 4, 28, 4, "wood", 5, k, upright=False)
    for k in range(4):
        plank(pic, 3 + k * 7, 16, 7, 17, "wood", 4 - k // 3, k + 4)
    for y in (16, 30):
        plank(pic, 3, y, 28, 3, "wood", 4, y, upright=False)
    for i in range(11):
        for k in range(3):
            pic.put(6 + i * 2 + k, 19 + i, "wood", 5 - k)
    pic.outline()
    return pic


def log_pile():
    pic = Picture(52, 38)
    rnd = dice("logs")
    for row, (y, count) in enumerate(((27, 5), (19, 4), (11, 3))):
        for i in range(count):
            cx = 26 + (i - (count - 1) / 2) * 9.4
            pic.ellipse(cx, y + 3, 5, 5, "bark", 1, 0)
            for dy in range(-5, 6):
                for dx in range(-5, 6):
                    d = math.hypot(dx + 0.2, dy + 0.2)
                    if d < 4.1:
                        pic.put(cx + dx, y + 3 + dy, "wood", 6 - (1.5 < d < 2.4) - (d < 0.8) * 2 - (dx + dy > 4))
            if rnd.random() < 0.4:
                pic.line(cx - 2, y + 2, cx + 1, y + 4, "wood", 3)
    pic.outline()
    return pic


def rock(name, w, h, ramp="stone", ore=None):
    """A boulder of flat faces: a foot, a shoulder and a crown, joined by facets that each have one light."""
    rnd = dice(name)
    pic = Picture(w, h)
    sides = 7 + (w > 30) * 2
    rings = []
    for reach, lift in ((1.0, 0.0), (0.74, 0.42), (0.36, 0.66)):
        ring_points = []
        for i in range(sides):
            angle = (i + 0.35 * (reach < 1) + (rnd.random() - 0.5) * 0.5) / sides * math.tau
            r = reach * (0.9 + rnd.random() * 0.18)
            x, y, z = math.cos(angle) * r, math.sin(angle) * r, lift * (0.85 + rnd.random() * 0.3)
            ring_points.append((x, y, z))
        rings.append(ring_points)

    def face(corners):
        (ax, ay, az), (bx, by, bz), (cx, cy, cz) = corners[:3]
        ux, uy, uz, vx, vy, vz = bx - ax, by - ay, bz - az, cx - ax, cy - ay, cz - az
        nx, ny, nz = uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx
        if nz < 0:
            nx, ny, nz = -nx, -ny, -nz
        flat = [((w / 2 - 2) * x + w / 2, h * 0.6 + (h * 0.36) * y - h * 0.36 * z) for x, y, z in corners]
        covered = pic.polygon(flat, ramp, max(1, round(lit(nx, ny * 0.9, nz * 0.9) * 6.4 - 0.3)))
        for x, y in covered:
            if noise(x // 3, y // 2, w) > 0.9:
                pic.add(x, y, -1)

    for low, high in ((0, 1), (1, 2)):
        for i in sorted(range(sides), key=lambda k: rings[low][k][1]):
            j = (i + 1) % sides
            face([rings[low][i], rings[low][j], rings[high][j]])
            face([rings[low][i], rings[high][j], rings[high][i]])
    face(rings[2])
    if ore:
        for _ in range(7):
            x, y = rnd.randrange(w // 5, w * 4 // 5), rnd.randrange(h // 3, h * 4 // 5)
            for dx, dy, level in ((0, 0, 5), (1, 0, 5), (2, 0, 4), (-1, 1, 4), (0, 1, 4), (1, 1, 3), (2, 1, 3), (0, 2, 2), (1, 2, 2)):
                if pic.get(x + dx, y + dy):
                    pic.put(x + dx, y + dy, ore, level)
    else:
        moss(pic, ramp, 0.1, w, 0.16)
    pic.outline()
    return pic


def stump():
    pic = Picture(34, 28)
    for y in range(10, 25):
        half = 10 + max(0, y - 18) * 0.7
        for x in range(int(17 - half), int(17 + half)):
            pic.shade(x, y, "bark", lit((x - 17) / half, 0, 0.6) * 0.75 - (noise(x, y // 5, 4) > 0.65) * 0.13)
    for y in range(4, 17):
        for x in range(6, 28):
            d = math.hypot((x + 0.5 - 17) / 10.4, (y + 0.5 - 10.5) / 5.6)
            if d <= 1:
                pic.put(x, y, "wood", 6 - (int(d * 6) % 2) - (d > 0.9) * 2)
    moss(pic, "bark", 0.2, 8, 0.3)
    pic.outline()
    return pic


def make():
    yield "fence_wood_0", wooden_fence(0), "tight"
    yield "fence_wood_1", wooden_fence(1), "tight"
    yield "fence_wood_side", wooden_fence_side(), "foot"
    yield "fence_wood_post", fence_post(), "foot"
    yield "fence_iron", iron_fence(), "tight"
    yield "fence_iron_side", iron_fence_side(), "foot"
    yield "gate_pillar", gate_pillar(), "foot"
    yield "gate_wing_closed", gate_wing(), "tight"
    yield "gate_wing_open", open_gate_wing(), "tight"
    yield "lamp_off", street_lamp(False), "foot"
    yield "lamp_on", street_lamp(True), "foot"
    yield "lamp_lit", street_lamp(True).cut("foot").shining("flame"), "frame"
    yield "well", well(), "foot"
    yield "work_bench", work_bench(), "foot"
    yield "builder_desk", builder_desk(), "foot"
    yield "autopsy_table", autopsy_table(), "foot"
    for draw in (work_bench, autopsy_table):
        for i in range(3):
            yield f"{draw.__name__}_work_{i}", draw(i), "foot"
    yield "body_autopsi", body_on_table(), "foot"
    yield "chest", chest(False), "foot"
    yield "chest_open", chest(True), "foot"
    yield "notice_board", notice_board(), "foot"
    yield "bench", bench(), "foot"
    yield "barrel", barrel(), "foot"
    yield "crate", crate(), "foot"
    yield "log_pile", log_pile(), "foot"
    yield "rock_small", rock("r1", 26, 22), "foot"
    yield "rock_big", rock("r5", 52, 42), "foot"
    yield "rock_iron", rock("r3", 48, 40, "stone", "rust"), "foot"
    yield "stump", stump(), "foot"
    for i in range(3):
        yield f"candles_{i}", candles(i), "frame"
