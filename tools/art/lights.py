"""Soft things: glows, shadows, fog. White or black with alpha, to be tinted by whoever draws them."""
import math

from pixel import Picture, smooth_noise


def soft(w, h, shape, colour=(255, 255, 255), steps=24):
    """A picture whose alpha is `shape(u, v)` for u and v from -1 to 1, in a few clear steps."""
    pic = Picture(w, h)
    for y in range(h):
        for x in range(w):
            alpha = max(0.0, min(1.0, shape((x + 0.5) / w * 2 - 1, (y + 0.5) / h * 2 - 1)))
            alpha = round(alpha * steps) / steps
            if alpha > 0:
                pic.put_rgba(x, y, colour + (round(alpha * 255),))
    return pic


def glow(u, v):
    d = math.hypot(u, v)
    return (1 - d) ** 2 * (1 - 0.3 * d) if d < 1 else 0


def beam(u, v):
    """Light that falls from a window to the ground, wider below."""
    half = 0.45 + 0.45 * (v + 1) / 2
    side = abs(u) / half
    return 0 if side >= 1 else (1 - side ** 3) * (1 - (v + 1) / 2) ** 1.3 * 0.8


def wisp(seed):
    def shape(u, v):
        x, y = int((u + 1) * 80), int((v + 1) * 40)
        body = smooth_noise(x, y * 2, 40, seed) * 0.6 + smooth_noise(x, y * 2, 18, seed + 1) * 0.4
        fade = max(0.0, 1 - u * u) ** 1.2 * max(0.0, 1 - v * v) ** 1.5
        return max(0.0, body - 0.28) * fade * 1.25
    return shape


def puff(frame):
    """Balls of dust that fly apart, rise and shrink. The last frame is empty."""
    pic = Picture(64, 56)
    age = frame / 6
    for ball in range(9):
        angle, reach = ball * 2.4, (5 + ball % 3 * 7) * (0.5 + age ** 0.5 * 0.75)
        cx, cy = 32 + math.cos(angle) * reach, 34 + math.sin(angle) * reach * 0.6 - age * 9
        radius = (9 - ball % 3 * 1.5) * min(0.6 + age * 2.4, (1 - age) * 1.35)
        for y in range(56):
            for x in range(64):
                if math.hypot(x - cx, y - cy) < radius:
                    lit = math.hypot(x - cx + radius * 0.3, y - cy + radius * 0.35) < radius * 0.85
                    pic.put_rgba(x, y, (236, 226, 208, 235) if lit else (168, 154, 164, 235))
    return pic


def make():
    for frame in range(7):
        yield f"puff_{frame}", puff(frame), "frame"
    # The faintest rim rounds to nothing, and a lamp's picture is large enough for an empty rim to cost time.
    yield "glow", soft(108, 108, lambda u, v: glow(u * 108 / 128, v * 108 / 128)), "frame"
    yield "glow_small", soft(32, 32, glow), "frame"
    yield "window_light", soft(64, 72, beam), "frame"
    yield "shadow", soft(40, 18, lambda u, v: 0.55 * min(1, (1 - math.hypot(u, v)) * 2.2), (23, 19, 42), 8), "frame"
    yield "shadow_small", soft(16, 8, lambda u, v: 0.55 * min(1, (1 - math.hypot(u, v)) * 2.2), (23, 19, 42), 8), "frame"
    yield "shadow_big", soft(96, 40, lambda u, v: 0.5 * min(1, (1 - math.hypot(u, v)) * 2), (23, 19, 42), 8), "frame"
    for i in range(3):
        yield f"fog_{i}", soft(160, 56, wisp(40 + i * 7)), "frame"
