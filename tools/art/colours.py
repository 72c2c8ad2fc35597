"""Colour tables for hours and weather: 32 squares side by side that say what becomes of each colour."""
from pixel import Picture


def table(change):
    pic = Picture(1024, 32)
    for y in range(32):
        for x in range(1024):
            colour = change(x % 32 / 31, y / 31, x // 32 / 31)
            pic.put_rgba(x, y, tuple(round(max(0, min(1, part)) * 255) for part in colour) + (255,))
    return pic


def grey_of(r, g, b):
    return 0.3 * r + 0.55 * g + 0.15 * b


def softened(share):
    """Soft at both ends."""
    share = min(1, share)
    return share * share * (3 - 2 * share)


def neutral(*colour):
    return colour


def evening(*colour):
    """Deeper, with cool shadows and warm lights."""
    light = softened(grey_of(*colour) * 1.2)
    toned = [part + 0.28 * (softened(part) - part) + cool * (1 - light) + warm * light
             for part, cool, warm in zip(colour, (0, 0.008, 0.03), (0.04, 0.015, -0.035))]
    grey = grey_of(*toned)
    return (grey + (part - grey) * 1.04 for part in toned)


def overcast(r, g, b):
    """Paler, darker and cooler."""
    grey = grey_of(r, g, b)
    return tuple((part * 0.62 + grey * 0.38) * dim + 0.015 for part, dim in ((r, 0.8), (g, 0.85), (b, 0.93)))


def write():
    for change in (neutral, evening, overcast):
        table(change).save(f"textures/colors_{change.__name__}.png")
