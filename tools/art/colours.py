"""Colour tables for the weather: 32 squares side by side that say what becomes of each colour."""
from pixel import Picture


def table(change):
    pic = Picture(1024, 32)
    for y in range(32):
        for x in range(1024):
            colour = change(x % 32 / 31, y / 31, x // 32 / 31)
            pic.put_rgba(x, y, tuple(round(max(0, min(1, part)) * 255) for part in colour) + (255,))
    return pic


def overcast(r, g, b):
    """Paler, darker and cooler."""
    grey = 0.3 * r + 0.55 * g + 0.15 * b
    return tuple((part * 0.62 + grey * 0.38) * dim + 0.015 for part, dim in ((r, 0.8), (g, 0.85), (b, 0.93)))


def write():
    table(overcast).save("textures/colors_overcast.png")
