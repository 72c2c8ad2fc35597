"""The small signs that stand between the letters of a text: content/sprites/icons/<token>.png.

A text names them in brackets, as in "(hp)". Signs of gamepad buttons, which start with a capital
letter, are the file "pad_" and the name in small letters, as pad_a for "(A)".
"""
import font
import font_small
from pixel import Picture

# Digits are levels of the sign's own ramp, letters these colours.
KEY = {"k": ("bone", 0), "w": ("bone", 7), "W": ("bone", 6), "o": ("wood", 5), "O": ("wood", 4), "q": ("wood", 3),
       "i": ("iron", 6), "I": ("iron", 5), "j": ("iron", 4), "J": ("iron", 3), "y": ("gold", 5), "Y": ("gold", 4),
       "f": ("flame", 5), "F": ("flame", 3), "s": ("skin", 5), "S": ("skin", 4), "x": ("skin", 3)}

COIN = ["..5555..", ".566654.", "56444543", "56466443", "56464443", "54444433", ".544433.", "..3333.."]
SMALL_COIN = [".5555.", "566454", "564443", "544443", "544433", ".3333."]
SKULL = [".66666.", "6666665", "6kk6kk5", "6kk6kk5", "666k665", ".66665.", ".6k6k5."]
STAR = ["....5....", "....6....", "...565...", "666655444", ".5665443.", "..55443..", ".554.433.", ".54...33."]

SIGNS = {
    "gld": ("gold", COIN), "slv": ("iron", COIN), "brz": ("rust", COIN),
    "gld_s": ("gold", SMALL_COIN), "slv_s": ("iron", SMALL_COIN), "brz_s": ("rust", SMALL_COIN),  # in cells
    "hook": ("iron", ["....66.", "....66.", ".....6.", "6....6.", "66...6.", "6....5.", "55..55.", ".5555.."]),
    "hp": ("red", [".45...44.", "4654.4443", "465444443", "455444443", ".4444433.", "..44433..", "...433...", "....3...."]),
    "en": ("blue", ["....45.", "...454.", "..454..", ".456654", "4455544", "...454.", "..454..", ".44....", "4......"]),
    "sn": ("violet", ["..4555..", ".455....", "455.....", "454.....", "454....4", "455...54", ".455554.", "..4444.."]),
    "r": ("red", ["...5...", "..565..", ".56654.", "5665443", ".44443.", "..443..", "...3..."]),
    "g": ("green", ["..555..", ".56654.", "5665444", "5654443", "5444433", ".44433.", "..333.."]),
    "b": ("blue", ["...5...", "..565..", "..565..", ".56654.", "5665443", "5654433", ".44433.", "..333.."]),
    "v": ("violet", ["...6...", "...6...", "..565..", "6665544", "..544..", "...4...", "...4..."]),
    "skull": ("bone", SKULL), "rskull": ("red", [row.replace("5", "3").replace("6", "4") for row in SKULL]), "wskull": ("iron", SKULL),
    "cross": ("gold", ["..55...", "..54...", "5555544", "5444433", "..54...", "..54...", "..54...", "..43..."]),
    "time": ("gold", ["..5544..", ".5wwww4.", "5wwkwww3", "5wwkwww3", "4wwkkkw3", "4wwwwww3", ".4wwww3.", "..3333.."]),
    "speak": ("bone", [".7777777.", "777777776", "7k77k77k6", "777777776", ".7777766.", "..776....", "..76....."]),
    "view": ("bone", ["...777...", ".77jjj77.", "77jIkjI77", "77jkkjj76", ".77jjj66.", "...666..."]),
    "check": ("green", ["......55", ".....554", "5...554.", "55.554..", ".5554...", "..54...."]),
    "positive": ("green", ["..5555..", ".555554.", "55k55k44", "55555544", "5k5554k4", "45kkkk43", ".444443.", "..4433.."]),
    "negative": ("red", ["..5555..", ".555554.", "55k55k44", "55555544", "55kkkk44", "4k4444k3", ".444443.", "..4433.."]),
    "fire2": ("flame", ["...3...", "...43..", "..444.3", "3.4543.", "3445543", "4455554", "3456654", ".45664.", "..444.."]),
    "sci": ("blue", ["..www..", "..w.w..", "..w.w..", ".w...w.", ".w565w.", "w56554w", "w55544w", ".wwwww."]),
    "wr": ("bone", SKULL),
    "quest": ("gold", [".555.", "56654", "56654", "56554", ".554.", ".554.", ".....", ".554.", ".443."]),
    "s1": ("gold", STAR),
    "star": ("gold", ["...5...", "..565..", ".56654.", "5665443", ".54443.", "..443..", "...3..."]),
    "alcplus": ("green", ["..444..", ".45554.", "4556554", "4566654", "4556554", ".45554.", "..333.."]),
    "alcminus": ("iron", ["..222..", ".2...2.", "2.....2", "2.....2", "2.....2", ".2...2.", "..222.."]),
    "alc1": ("gold", ["...5...", "..565..", ".56654.", ".66554.", "5655443", "6554433"]),
    "alc2": ("blue", ["...5...", "..565..", ".56654.", "5666544", "5655443", ".44433.", "..333.."]),
    "alc3": ("violet", [".55..5.", "5..5.54", "...554.", ".5554..", "55.4..4", "5...44.", ".554..."]),
    "alc9": ("bone", ["5..5..5", ".5.6.5.", "..565..", "5666665", "..565..", ".5.6.5.", "5..5..5"]),
    "tr1": ("gold", ["55555", ".454.", ".454.", ".454.", ".454.", "44444"]),
    "tr2": ("gold", ["55555555", ".454454.", ".454454.", ".454454.", ".454454.", "44444444"]),
    "tr3": ("gold", ["55555555555", ".454454454.", ".454454454.", ".454454454.", ".454454454.", "44444444444"]),
    "not_equipped": ("red", ["55....55", "555..554", ".555554.", "..5544..", "..5544..", ".544444.", "544..444", "44....44"]),
    "tech_locked": ("gold", ["..iii..", ".iI.Ij.", ".i...j.", "5555554", "55kkk43", "554k443", "544k443", "4444333"]),
    "axe": ("wood", ["...iiI.", "..iIIIj", ".iIIOIj", ".IIOo.J", "..Oo...", ".Oo....", "Oo.....", "q......"]),
    "pickaxe": ("wood", [".iiII....", "...IIIo..", "....OoIj.", "...Oo.Ij.", "..Oo...Ij", ".Oo....Ij", "Oo......j", "q........"]),
    "shovel": ("wood", [".....qo.", "......oq", ".....Oo.", "....Oo..", "iI.Oo...", "iIIo....", "iIIIj...", ".IIjj..."]),
    "hammer": ("wood", ["iiIIIIIj", "iIIIIIIj", "IIIIIIJj", "I..Oo..j", "...Oo...", "...Oo...", "...Oo...", "...qo..."]),
    "sword": ("wood", ["......ii", ".....iIj", "....iIj.", "...iIj..", "Y.iIj...", ".YIj....", ".OYY....", "O..Y...."]),
    "fishingrod": ("wood", ["......oO.", ".....o..w", "....o...w", "...o....w", "..O.....w", ".O.....j.", "qO.....j.", "q........"]),
    "torch": ("flame", ["...3.", "..454", ".4565", ".4654", "..55.", "..Oo.", "..Oo.", "..Oo.", "..qO."]),
    "hand": ("skin", [".5.5.5..", ".545454.", ".5454545", ".5555545", "55555554", "45555554", ".4555543", "..44443."]),
}


def sign(ramp, rows):
    pic = Picture(len(rows[0]) + 2, len(rows) + 2)
    pic.art(1, 1, rows, {**KEY, **{str(i): (ramp, i) for i in range(8)}})
    pic.outline(soft=False)
    return pic


def button(text, ramp):
    """A gamepad button: round with one letter, longer with more."""
    glyphs = [font.letters(font_small)[c] for c in text]
    inner = sum(g.width() + 1 for g in glyphs) - 1
    width, height = max(11, inner + 6), 11
    pic = Picture(width, height)
    for y in range(height):
        inset = (3, 1, 1, 0, 0, 0, 0, 0, 1, 1, 3)[y]
        for x in range(inset, width - inset):
            edge = x == inset or x == width - 1 - inset or y in (0, height - 1)
            pic.put(x, y, ramp, 0 if edge else 4 if y < 3 else 3 if y < 8 else 2)
    x = (width - inner) // 2
    for glyph in glyphs:
        for j, row in enumerate(glyph.rows):
            for i, pixel in enumerate(row):
                if pixel == "#":
                    pic.put(x + i, 2 + glyph.top + j, "bone", 7)
        x += glyph.width() + 1
    return pic


def cross_pad(pressed):
    """The directional pad with its pressed side lit."""
    pic = Picture(11, 11)
    for x0, y0, w, h in ((3, 0, 5, 11), (0, 3, 11, 5)):
        pic.rect(x0, y0, w, h, "iron", 0)
    for x0, y0, w, h in ((4, 1, 3, 9), (1, 4, 9, 3)):
        pic.rect(x0, y0, w, h, "iron", 3)
    for x0, y0, w, h in {"up": [(4, 1, 3, 3)], "down": [(4, 7, 3, 3)], "left": [(1, 4, 3, 3)], "right": [(7, 4, 3, 3)],
                         "all": [(5, 1, 1, 2), (5, 8, 1, 2), (1, 5, 2, 1), (8, 5, 2, 1)]}[pressed]:
        pic.rect(x0, y0, w, h, "gold", 5)
    return pic


def touch_button(rows):
    """A button of the touch panel, in small."""
    pic = Picture(15, 15)
    for y, inset in enumerate((5, 3, 2, 1, 1, 0, 0, 0, 0, 0, 1, 1, 2, 3, 5)):
        pic.rect(inset, y, 15 - 2 * inset, 1, "wood", 5)
    for y, inset in enumerate((5, 3, 2, 2, 1, 1, 1, 1, 1, 2, 2, 3, 5), 1):
        pic.rect(inset, y, 15 - 2 * inset, 1, "wood", 2)
    pic.art(3, 3, rows, {"#": ("bone", 7)})
    return pic


def make():
    yield "tap_hand", touch_button(["...#.....", "...#.....", "...#.#...", "...#.#.#.", ".#.#####.", ".#######.", "..######.",
                                    "...####..", "...####.."]), "tight"
    yield "tap_hammer", touch_button(["...####..", "..####...", ".#####...", ".##.###..", ".#...###.", "......###",
                                      ".......##"]), "tight"
    yield "tap_sword", touch_button([".......##", "......###", ".....###.", ".#..###..", ".#####...", "..###....", "..###....",
                                     ".#..##...", "#........"]), "tight"
    yield "tap_bag", touch_button(["..#####..", "...###...", ".........", "..#####..", ".#######.", ".###.###.", ".#######.",
                                   "..#####.."]), "tight"
    yield "tap_menu", touch_button(["", ".#######.", "", "", ".#######.", "", "", ".#######."]), "tight"
    stick = touch_button([])
    stick.ellipse(7.5, 7.5, 4, 4, "gold", 0.7, 0)
    yield "tap_stick", stick, "tight"
    for name, (ramp, rows) in SIGNS.items():
        yield name, sign(ramp, rows), "tight"
    # Tools as recipes name them, and what things can be taken apart into.
    for name in ("axe", "pickaxe", "shovel", "hammer", "sword", "fishingrod", "torch"):
        yield name + "_s", sign(*SIGNS[name]), "tight"
    for number in "123":
        yield "alcd" + number, sign(*SIGNS["alc" + number]), "tight"
    for name, ramp in (("A", "green"), ("B", "red"), ("X", "blue"), ("Y", "gold")):
        yield "pad_" + name.lower(), button(name, ramp), "tight"
    for name in ("LB", "RB", "LT", "RT", "LS", "Back", "Start"):
        yield "pad_" + name.lower(), button(name, "iron"), "tight"
    for name, side in (("dup", "up"), ("ddown", "down"), ("dleft", "left"), ("dright", "right"), ("dpd", "all")):
        yield "pad_" + name, cross_pad(side), "tight"
