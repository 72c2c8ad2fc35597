"""What flies up where a tool strikes."""
import math

from pixel import Picture, dice

# The colour, how many pieces, how long the longest are, and how hard they fly.
CHIPS = {"wood": ("wood", 10, 5, 1.0), "stone": ("stone", 13, 3, 1.35), "earth": ("earth", 13, 4, 0.8)}


def chips(kind, frame):
    """Pieces that jump out of one spot in a fan, turn over and come down again."""
    ramp, count, longest, force = CHIPS[kind]
    pic, rnd = Picture(72, 48), dice(kind)
    cx, cy, time = 36, 32, 0.4 + frame
    if frame == 0 and kind != "earth":
        for ray in range(7):
            angle, reach = math.pi * (0.05 + 0.9 * ray / 6), 6 + 3 * (ray % 2)
            dx, dy = math.cos(angle), -math.sin(angle)
            pic.line(cx + dx * 3, cy + dy * 3, cx + dx * reach, cy + dy * reach, ramp, 7)
    for piece in range(count):
        fan = piece / (count - 1) * 2 - 1
        across, up = (fan * 7.5 + rnd.uniform(-0.8, 0.8)) * force, (9 - 4 * fan * fan + rnd.uniform(-2, 1)) * force
        angle, spin = rnd.uniform(0, math.pi), rnd.uniform(0.7, 1.6)
        x, y = cx + across * time, cy - up * time + 2 * time * time
        size = rnd.randrange(2, longest + 1) - (frame == 3)
        dx, dy = math.cos(angle + spin * time), math.sin(angle + spin * time)
        for i in range(size):
            px, py = x + dx * (i - size / 2), y + dy * (i - size / 2)
            for below, level in ((2, 1), (1, 5), (0, 7 - piece % 2)):
                if below < 2 or frame < 3:
                    pic.put(px, py + below, ramp, level)
    return pic


def make():
    for kind in CHIPS:
        for frame in range(4):
            yield f"chips_{kind}_{frame}", chips(kind, frame), "frame"
