"""The keeper at work: with each tool, carrying, throwing, fishing, preaching and dying.

These frames are wider and higher than those of walking; the feet stand on the same spot of the lower edge.
"""
import math

from items import bevel
from people import HEIGHT, KEEPER, MIDDLE, WIDTH, Pose, limb, neck, person
from pixel import Picture

CANVAS = 96, 76
LEFT, TOP = (CANVAS[0] - WIDTH) // 2, CANVAS[1] - HEIGHT

# A tool is its length before and behind the hand, and the outline of its head: along the shaft from its far end, and
# across it, towards where it strikes.
TOOLS = {
    "axe": (15, 4, [(-4, -2), (1, -2), (1, 2), (3, 7), (-2, 8), (-6, 6), (-4, 2)]),
    "pickaxe": (16, 4, [(-4, -9), (0, -5), (2, 0), (0, 5), (-4, 10), (-2.5, 4), (-2, 0), (-2.5, -4)]),
    "hammer": (12, 2, [(-4, -4), (1, -4), (1, 5), (-4, 5)]),
    "shovel": (12, 9, [(-1, -3.5), (5, -3.5), (9, 0), (5, 3.5), (-1, 3.5)]),
    "sword": (2, 3, [(0, -1.7), (17, -1.7), (21, 0), (17, 1.7), (0, 1.7)]),
}
# Six frames, of which the fourth strikes: the hand from the neck, where the tool points in degrees (0 is right, 90
# up), lean and crouch.
SWING = {
    "right": [(5, 7, 60, 0, 0), (1, -1, 115, -1, 0), (-1, -3, 150, -2, 0), (9, 9, -8, 3, 2), (9, 11, -18, 3, 2), (7, 10, 20, 1, 1)],
    "down": [(6, 7, 65, 0, 0), (8, -1, 70, 0, 0), (8, -4, 50, 0, -1), (1, 12, -95, 2, 2), (1, 13, -98, 2, 3), (4, 11, -30, 0, 1)],
    "up": [(7, 7, 50, 0, 0), (9, 1, 20, 0, 0), (9, -1, -10, 0, -1), (2, -1, 100, 2, 2), (2, 0, 104, 2, 3), (7, 5, 75, 0, 1)],
}
DIG = {
    "right": [(5, 9, -40, 0, 0), (4, 5, -55, -1, 0), (4, 3, -60, -1, 0), (7, 11, -52, 3, 2), (6, 12, -22, 2, 3), (6, 8, 12, 0, 1)],
    "down": [(2, 9, -100, 0, 0), (2, 5, -98, 0, 0), (2, 3, -96, 0, -1), (1, 9, -94, 2, 2), (2, 11, -120, 2, 3), (2, 10, -165, 0, 1)],
    "up": [(8, 9, -80, 0, 0), (8, 4, -85, 0, 0), (8, 1, -88, 0, -1), (7, 7, -95, 2, 2), (8, 9, -50, 2, 3), (8, 8, 5, 0, 1)],
}
SLASH = {
    "right": [(2, 6, 80, 0, 0), (-2, 0, 140, -1, 0), (7, 1, 55, 1, 0), (11, 7, -5, 3, 1), (8, 12, -45, 3, 2), (6, 11, -20, 1, 1)],
    "down": [(8, 7, 60, 0, 0), (10, 2, 35, 0, 0), (9, 9, -25, 0, 1), (1, 10, -100, 2, 1), (-6, 10, -160, 2, 2), (3, 11, -130, 0, 1)],
    "up": [(8, 9, 20, 0, 0), (10, 8, -20, 0, 0), (10, 1, 40, 0, 1), (3, -4, 95, 2, 1), (-8, 1, 150, 2, 2), (7, 6, 80, 0, 1)],
}


def placed(direction, pose, phase=None, breath=0):
    pic = Picture(*CANVAS)
    pic.blit(person(KEEPER, direction, phase, breath, pose), LEFT, TOP)
    return pic


def grip(x, y, pose):
    """A place counted from the neck, on the canvas."""
    return LEFT + MIDDLE + x, TOP + neck(KEEPER, pose=pose) + y


def tool(name, x, y, degrees, turned):
    before, behind, outline = TOOLS[name]
    ux, uy = math.cos(math.radians(degrees)), -math.sin(math.radians(degrees))
    vx, vy = (uy, -ux) if turned else (-uy, ux)
    pic = Picture(*CANVAS)
    limb(pic, x - ux * behind, y - uy * behind, x + ux * before, y + uy * before, 2.2, ("wood", 0.05))
    corners = [(x + ux * (before + a) + vx * b, y + uy * (before + a) + vy * b) for a, b in outline]
    bevel(pic, pic.polygon(corners, "iron", 5 if name == "sword" else 4), "iron")
    if name == "sword":
        limb(pic, x + ux * 2 - vx * 3, y + uy * 2 - vy * 3, x + ux * 2 + vx * 3, y + uy * 2 + vy * 3, 2, ("gold", 0.1))
    pic.outline(soft=False)
    return pic


def trail(pic, x, y, radius, start, end):
    """The streak that a quick blow leaves in the air."""
    for i in range(60):
        angle = math.radians(start + (end - start) * i / 60)
        for inset in range(1 + i // 22):
            px, py = int(x + math.cos(angle) * (radius - inset)), int(y - math.sin(angle) * (radius - inset))
            pic.put_rgba(px, py, (240, 240, 230, 70 + i // 20 * 50))


def arc(pic, x, y, start, end):
    """The bright sickle that a blade cuts into the air, from nothing to its full width at the blade."""
    for py in range(pic.h):
        for px in range(pic.w):
            dx, dy = px + 0.5 - x, y - py - 0.5
            share = (math.degrees(math.atan2(dy, dx)) - start) / (end - start)
            inset = 25 - math.hypot(dx, dy)
            if 0 <= share <= 1 and 0 <= inset < 10 * share ** 0.8:
                edge = inset < 1.5 or share > 0.8 and inset < 4
                pic.put_rgba(px, py, (255, 251, 226, 235) if edge else (214, 224, 232, 70 + int(share * 3) * 40))


def with_tool(name, direction, frame):
    frames = (DIG if name == "shovel" else SLASH if name == "sword" else SWING)[direction]
    x, y, degrees, lean, crouch = frames[frame]
    back = 6 if name == "shovel" else 3
    other = x - math.cos(math.radians(degrees)) * back, y + math.sin(math.radians(degrees)) * back
    if name in ("sword", "hammer") or direction == "up":
        other = (-3, 12) if direction == "right" else (-7, 13)
    pose = Pose((other, (x, y)), lean, crouch, 0.5)
    hand = grip(x, y, pose)
    held, pic = tool(name, *hand, degrees, direction == "up"), Picture(*CANVAS)
    if frame == 3 and name == "sword":
        arc(pic, *hand, {"right": 105, "down": 40, "up": -25}[direction], degrees)
    elif frame == 3 and name != "shovel" and direction == "right":
        trail(pic, *hand, TOOLS[name][0] + 2, frames[2][2] * 0.8, degrees)
    for layer in (held, placed(direction, pose))[::1 if direction == "up" else -1]:
        pic.blit(layer, 0, 0)
    if direction != "up":
        limb(pic, *hand, hand[0], hand[1] + 0.3, 3.2, ("skin", 0.1))
    return pic


def by_hand(direction, frame):
    out, crouch = (0, 1, 3, 4, 2, 1)[frame], (1, 2, 3, 4, 3, 2)[frame]
    hands = ((9 - out, 10), (6 + out, 12)) if direction == "right" else ((-4, 14 - out), (4, 10 + out))
    return placed(direction, Pose(hands, 2, crouch, 0.4))


def arms_up(direction):
    return Pose(((4, -8), (-3, -8)) if direction == "right" else ((-10, -7), (10, -7)))


def throwing(direction, frame):
    reach, height, lean = ((-4, -7, -2), (4, -7, 0), (11, 0, 3), (8, 10, 1))[frame]
    hands = ((reach + 1, height - 1), (reach, height)) if direction == "right" else ((-9, height), (9, height))
    return placed(direction, Pose(hands, lean, frame // 2, 0.6))


def preaching(frame):
    wide, height = ((1.5, 8), (8, 7), (12, 0), (11, -5))[frame]
    return placed("down", Pose(((-wide, height), (wide, height))))


def dying(frame):
    if frame < 3:
        return placed("down", Pose(((-3 - frame * 2, 6 + frame * 4), (3 + frame * 2, 7 + frame * 4)), 2, frame * 3))
    standing, pic = person(KEEPER, "right").cut(), Picture(*CANVAS)
    for y in range(standing.h):
        for x in range(standing.w):
            pic.put_rgba(24 + y, CANVAS[1] - (3 if frame == 3 else 1) - x, standing.px[y][x])
    return pic


def fishing(x, y, degrees, bend, lean, line):
    """The rod bends by `bend` degrees towards its tip; `line` is where the line ends, counted from the tip."""
    pose = Pose(((x - 2, y + 2), (x, y)), lean, 0, 0.5)
    pic, (px, py) = placed("right", pose), grip(x, y, pose)
    for i in range(-5, 30):
        angle = math.radians(degrees - bend * (max(0, i) / 30) ** 2)
        at = (px + i * math.cos(angle), py - i * math.sin(angle)) if i < 0 else (px, py)
        if i >= 0:
            px, py = px + math.cos(angle), py - math.sin(angle)
        pic.put(at[0], at[1] + 1, "wood", 2)
        pic.put(*at, "wood", 6 if i > 8 else 4)
    pic.line(px, py, px + line[0], py + line[1], "bone", 6)
    pic.rect(px + line[0], py + line[1], 2, 2, "red", 5)
    return pic


FISHING = {
    "idle": [(6, 9, 50, 8, 0, (0, 12))],
    "cast": [(3, 3, 100, -15, -1, (-3, 10)), (0, -1, 135, -25, -2, (-5, 9)), (7, 3, 60, -40, 1, (-12, -2)), (9, 8, 25, 20, 3, (7, 4))],
    "wait": [(7, 10, 30, 14, 0, (9, 36)), (7, 10, 29, 18, 0, (9, 36))],
    "pull": [(5, 8, 62, 85, -2, (15, 48)), (4, 7, 70, 100, -3, (17, 48))],
    "land": [(4, 5, 80, 70, -2, (10, 36)), (3, 3, 85, 40, -1, (6, 22)), (5, 7, 65, 25, 0, (0, 14))],
}


def make():
    for direction in SWING:
        for i in range(6):
            for name in TOOLS:
                yield f"keeper_{direction}_{name}_{i}", with_tool(name, direction, i), "step"
            yield f"keeper_{direction}_hand_{i}", by_hand(direction, i), "step"
            yield f"keeper_{direction}_carry_walk_{i}", person(KEEPER, direction, i / 6, 0, arms_up(direction)), "step"
        for i in range(2):
            yield f"keeper_{direction}_carry_idle_{i}", person(KEEPER, direction, None, i, arms_up(direction)), "step"
        for i in range(4):
            yield f"keeper_{direction}_throw_{i}", throwing(direction, i), "step"
    for i in range(4):
        yield f"keeper_down_pray_{i}", preaching(i), "step"
    for i in range(5):
        yield f"keeper_down_die_{i}", dying(i), "step"
    for name, frames in FISHING.items():
        for i, frame in enumerate(frames):
            yield f"keeper_right_fish_{name}_{i}", fishing(*frame), "step"
