"""What the player sees while building: the cell under a building, where one will stand, the cursor that removes."""
from pixel import Picture

WHITE = (255, 255, 255)


def cell():
    """Shown at a third of its size and tinted, so it is white and drawn three pixels thick."""
    pic = Picture(32, 32)
    for y in range(1, 31):
        for x in range(1, 31):
            rim = min(x, y, 31 - x, 31 - y) < 4
            pic.put_rgba(x, y, WHITE + (220 if rim else 110,))
    return pic


def dock_marker():
    """Points up, at the work."""
    pic = Picture(13, 13)
    pic.art(1, 2, [".....a.....", "....aab....", "...aaabb...", "..aaaabbb..", ".aaab.bbbb.", "aaab...bbbb", "aab.....bbb"],
            {"a": ("gold", 6), "b": ("gold", 5)})
    pic.outline()
    return pic


def remove_cursor():
    pic = Picture(19, 19)
    for far in (1, 17):
        for step in range(5):
            for along in (1 + step, 17 - step):
                pic.put(along, far, "stone", 7)
                pic.put(far, along, "stone", 7)
    for step in range(6, 13):
        pic.put(step, step, "stone", 7)
        pic.put(step, 18 - step, "stone", 7)
    pic.outline(soft=False)
    return pic


def make():
    yield "build_cell", cell(), "frame"
    yield "dock_marker", dock_marker(), "frame"
    yield "remove_cursor", remove_cursor(), "frame"
