"""The rooms, each one picture of back wall and floor with the way out in the middle of its lower edge, and the pieces
that the crypt is laid of."""
from church import glass, surround
from ground import TILE
from houses import arch, beam, boards, darken, finished, flames, timbered, window
from items import dots
from material import masonry, moss, plank, slabs
from mobs import BONES, SKULL
from pixel import Picture, noise

WALL, RIM = 80, 8


# Each place has a stone of its own: the rows of its floor, and after how many pixels they repeat.
PALE_SLABS = [(21, (0, 34, 62)), (19, (18, 50, 79)), (24, (6, 38, 70))], 96
SMALL_TILES = [(8, (0, 8, 16, 24)), (8, (4, 12, 20, 28))], 32
OLD_SLABS = [(17, (0, 19)), (15, (9, 25))], 32


def coloured_light(pic, x0, y0, w, h):
    """What a stained window lays on the floor: its panes, drawn out and pale."""
    for y in range(h):
        for x in range(w):
            u, v = x - w / 2 - (y - h / 2) * 0.35, y / h
            if abs(u) > w * 0.36 or abs(u) > w * 0.36 * min(1, (1.08 - v) * 5) or int(u + 99) % 9 == 0 or y % 13 == 0:
                continue
            pane = int(u + 99) // 9 + y // 13 * 3
            if (x + y) % 2 == 0 and pic.get(x0 + x, y0 + y)[0] == "wall":
                pic.put(x0 + x, y0 + y, ("gold", "red", "blue", "gold", "violet", "flame")[pane % 6], (4, 4, 4, 3, 4, 4)[pane % 6])


def carpet(pic, x0, y0, w, h, ramp):
    for y in range(h):
        for x in range(w):
            edge = min(x, y, w - 1 - x, h - 1 - y)
            diamond = abs((x - w // 2 + 8) % 16 - 8) + abs(y % 16 - 8) == 4 and edge > 5
            pic.put(x0 + x, y0 + y, *(("gold", 3) if edge == 3 else (ramp, 3 - (edge == 0) - diamond)))


def room(columns, rows, draw):
    """`draw` paints wall and floor; around them comes the cut through the walls."""
    w, h = columns * TILE, rows * TILE
    inside = Picture(w, WALL + h)
    draw(inside, w, h)
    darken(inside, 0, WALL, w, 4)
    darken(inside, 0, 0, 5, WALL + h)
    darken(inside, 0, 0, w, 5)
    pic = Picture(w + RIM * 2, WALL + h + RIM * 2)
    masonry(pic, 0, 0, pic.w, pic.h, "stone", 2, 1, 8, 16)
    pic.blit(inside, RIM, RIM)
    for k in range(RIM):
        pic.rect(pic.w // 2 - 20, pic.h - RIM + k, 40, 1, "wall", (6, 5, 5, 3)[k % 4])
    return pic


def cottage(pic, w, h):
    timbered(pic, 0, 0, w, WALL, (0, 84, 166, w - 5))
    boards(pic, 0, 54, w, 26, base=3)
    for x in (34, w - 54):
        window(pic, x, 22, 20, 20, "red", "blue")
    masonry(pic, w // 2 - 26, 0, 52, WALL, "wall", 4, 3, 7, 11)
    arch(pic, w // 2, WALL, 16, 32)
    flames(pic, w // 2, WALL - 3, 10, 18, 1)
    plank(pic, w // 2 - 12, WALL - 4, 24, 4, "bark", 3, 0, False)
    plank(pic, w // 2 - 30, 38, 60, 5, "wood", 5, 0, False)
    for y in range(0, h, 8):
        for x in range(-int(noise(y, 1) * 60), w, 64):
            pic.rect(x, WALL + y, 64, 8, "wood", 3)
            pic.rect(x + 1, WALL + y, 63, 7, "wood", 4)
            pic.rect(x + 4 + noise(x, y) * 30, WALL + y + 1 + y % 5, 14, 1, "wood", 5)
    carpet(pic, w // 2 - 40, WALL + 48, 80, 52, "blue")


def nave(pic, w, h):
    masonry(pic, 0, 0, w, WALL, "wall", 5, 6)
    for cx in range(w // 2 - 128, w, 128):
        surround(pic, cx, 16, 11, 14, 62)
        glass(pic, cx, 16, 11, 14, 62)
    for cx in range(w // 2 - 192, w + 1, 128):
        masonry(pic, cx - 8, 0, 16, WALL, "wall", 6, cx, 10, 30)
        darken(pic, cx + 5, 0, 7, WALL)
    slabs(pic, 0, WALL, w, h, "wall", 5, *PALE_SLABS)
    slabs(pic, 0, WALL, w, 85, "wall", 6, *PALE_SLABS, 3)
    pic.rect(0, WALL + 85, w, 4, "wall", 3)
    carpet(pic, w // 2 - 24, WALL + 89, 48, h - 89, "red")
    for cx in (w // 2 - 128, w // 2 + 128):
        coloured_light(pic, cx - 8, WALL + 92, 56, 78)


def niche(pic, cx, bottom):
    arch(pic, cx, bottom, 9, 18, "stone", 1)
    dots(pic, BONES | {"g": ("bone", 0)}, *SKULL, x=cx - 5, y=bottom - 9)
    pic.rect(cx - 10, bottom, 20, 2, "stone", 5)


def drain(pic, cx, cy):
    """An iron grating, to which gutters lead from both sides."""
    for x in range(cx - 120, cx + 121):
        for y, level in ((-1, 2), (0, 1), (1, 2), (2, 5)):
            pic.put(x, cy + y, "stone", level)
    pic.rect(cx - 13, cy - 9, 26, 19, "stone", 5)
    pic.rect(cx - 11, cy - 7, 22, 15, "stone", 0)
    for x in range(cx - 10, cx + 11, 4):
        pic.rect(x, cy - 7, 2, 15, "iron", 4)
        pic.rect(x + 1, cy - 7, 1, 15, "iron", 2)
    pic.rect(cx - 11, cy, 22, 1, "iron", 3)


def mortuary(pic, w, h):
    masonry(pic, 0, 0, w, WALL, "stone", 4, 9)
    for cx in range(48, w, 80):
        arch(pic, cx, WALL, 30, 66, "stone", 5)
        recess = Picture(w, WALL)
        arch(recess, cx, WALL, 26, 62)
        back = Picture(w, WALL)
        masonry(back, cx - 26, 0, 52, WALL, "stone", 3, cx, 6, 10)
        recess.px = [[b if a else None for a, b in zip(*rows)] for rows in zip(recess.px, back.px)]
        pic.blit(recess, 0, 0)
        niche(pic, cx, 50)
    moss(pic, "stone", 0.06, 2)
    slabs(pic, 0, WALL, w, h, "stone", 4, *SMALL_TILES)
    drain(pic, w // 2, WALL + h * 5 // 8)


def crypt_floor(version):
    pic = Picture(TILE, TILE)
    slabs(pic, 0, 0, TILE, TILE, "stone", 2, *OLD_SLABS, version, 0.6)
    if version == 2:
        dots(pic, BONES, "B.....B", ".BbbbB.", "B.....B", x=9, y=14)
    if version == 3:
        moss(pic, "stone", 0.2, 5)
    return pic


def crypt_wall(kind):
    """A block of one cell: its top, and its face below that, which the next block to the south covers.
    A low one stands at the southern edge, and the dark that is beyond it covers its face."""
    pic = Picture(TILE, TILE + 28)
    masonry(pic, 0, 0, TILE, TILE, "stone", 2, 4, 16, 16, TILE)
    darken(pic, 0, 0, TILE, TILE)
    if kind == "low":
        return pic
    masonry(pic, 0, TILE, TILE, 28, "wall", 4, 2 + kind, 7, 11, TILE)
    pic.rect(0, TILE - 1, TILE, 1, "stone", 4)
    darken(pic, 0, TILE + 24, TILE, 4)
    if kind == 1:
        niche(pic, 16, TILE + 21)
    if kind == 2:
        plank(pic, 15, TILE + 11, 3, 10, "wood", 4, 0)
        pic.rect(13, TILE + 13, 7, 2, "iron", 3)
        flames(pic, 16, TILE + 10, 3, 11, 2)
    return pic


def crypt_door(way):
    """Stairs that lead up or down, or the barred door in the mortuary."""
    pic = Picture(60, 68)
    masonry(pic, 2, 4, 56, 62, "wall", 4, 6, 7, 11)
    pic.rect(1, 2, 58, 4, "wall", 6)
    arch(pic, 30, 66, 20, 52, "wall", 6)
    arch(pic, 30, 66, 17, 49)
    for k in range(8 if way == "up" else 4):
        pic.rect(13 + k // 6, 62 - k * 5, 34 - k // 6 * 2, 4, *(("bone", 2 + k // 2) if way == "up" else ("stone", 4 - k)))
    for x in range(16, 46, 5) if way == "barred" else ():
        pic.rect(x, 18 + abs(x - 30) ** 2 // 22, 2, 48 - abs(x - 30) ** 2 // 22, "iron", 4)
        pic.rect(13, 34 + x % 2 * 18, 34, 2, "iron", 3)
    dots(pic, BONES | {"g": ("bone", 0)}, *SKULL, x=25, y=6)
    return finished(pic)


def crypt_pillar():
    pic = Picture(28, 66)
    masonry(pic, 6, 10, 16, 48, "wall", 4, 1, 8, 30)
    darken(pic, 17, 10, 5, 48)
    for y in (2, 55):
        masonry(pic, 3, y, 22, 9, "wall", 5, y, 9, 40)
    return finished(pic)


def coffin():
    pic = Picture(60, 32)
    pic.polygon([(2, 16), (16, 12), (58, 16), (58, 26), (16, 30), (2, 26)], "wood", 2)
    for x, y in pic.polygon([(2, 8), (16, 3), (58, 8), (58, 18), (16, 23), (2, 18)], "wood", 4):
        pic.add(x, y, -(y % 5 == 2))
    beam(pic, 12, 12, 22, 3)
    beam(pic, 17, 8, 3, 11)
    return finished(pic)


def make():
    yield "room_cottage", room(8, 5, cottage), "frame"
    yield "room_cottage_lit", room(8, 5, cottage).shining("flame"), "frame"
    yield "room_church", room(14, 9, nave), "frame"
    yield "room_mortuary", room(13, 6, mortuary), "frame"
    for i in range(4):
        yield f"crypt_floor_{i}", crypt_floor(i), "frame"
    for kind in (0, 1, 2, "low"):
        yield f"crypt_wall_{kind}", crypt_wall(kind), "frame"
    for way in ("up", "down", "barred"):
        yield "crypt_door_" + way, crypt_door(way), "foot"
    beyond = Picture(TILE, TILE + 28)
    beyond.rect(0, TILE, TILE, 28, "stone", 0)
    yield "crypt_wall_beyond", beyond, "frame"
    yield "crypt_pillar", crypt_pillar(), "foot"
    yield "coffin", coffin(), "foot"
