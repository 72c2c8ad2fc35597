"""Writes the bitmap fonts: content/fonts/small and large, as BMFont text with a picture each.

The letters are drawn in font_small.py and font_large.py. Accented letters are put together here.
"""
import os

import font_large
import font_small
from pixel import CONTENT, write_png

ACCENTS = {
    "acute": "ÁAÉEÍIÓOÚUÝYĆCŃNŚSŹZáaéeíıóoúuýyćcńnśsźz", "grave": "ÀAÈEÌIÒOÙUàaèeìıòoùu",
    "circumflex": "ÂAÊEÎIÔOÛUâaêeîıôoûu", "diaeresis": "ÄAËEÏIÖOÜUŸYäaëeïıöoüuÿyЁEёe", "tilde": "ÃAÑNÕOãañnõo",
    "dot": "ŻZżz", "breve": "ЙИйи", "cedilla": "ÇCçc", "ogonek": "ĄAĘEąaęe"}
SAME = dict(zip("АВЕКМНОРСТХаеорсух", "ABEKMHOPCTXaeopcyx"))
DUMB = "ıȷ"


class Glyph:
    """Pixels of one letter; `top` is the row of the first one, counted from the top of the capitals."""

    def __init__(self, top, rows):
        self.top, self.rows = top, rows

    def width(self):
        return len(self.rows[0]) if self.rows else 0

    def trimmed(self):
        filled = [i for i, row in enumerate(self.rows) if "#" in row]
        left = min(row.index("#") for row in self.rows if "#" in row)
        right = max(row.rindex("#") for row in self.rows if "#" in row)
        return Glyph(self.top + filled[0], [row[left:right + 1] for row in self.rows[filled[0]:filled[-1] + 1]])

    def joined(self, other, shift):
        """This letter with another one laid over it, `shift` columns to the right."""
        left = min(0, shift)
        width = max(self.width(), shift + other.width()) - left
        top = min(self.top, other.top)
        low = max(self.top + len(self.rows), other.top + len(other.rows))
        rows = [["."] * width for _ in range(low - top)]
        for glyph, x0 in ((self, -left), (other, shift - left)):
            for y, row in enumerate(glyph.rows):
                for x, pixel in enumerate(row):
                    if pixel == "#":
                        rows[glyph.top - top + y][x0 + x] = "#"
        return Glyph(top, ["".join(row) for row in rows])


def letters(face):
    """All glyphs of a face by character."""
    glyphs = {}
    for top, names, drawing in face.STRIPS:
        columns = list(zip(*(line.split() for line in drawing.strip("\n").split("\n"))))
        assert len(columns) == len(names), f"{names}: {len(columns)} drawings"
        for name, rows in zip(names, columns):
            assert len({len(row) for row in rows}) == 1, f"{name} is ragged"
            glyphs[name] = Glyph(top, list(rows)).trimmed()
    for name, base in SAME.items():
        glyphs[name] = glyphs[base]
    for mark, pairs in ACCENTS.items():
        for name, base in zip(pairs[::2], pairs[1::2]):
            glyphs[name] = accented(face, glyphs[base], mark, base)
    for name in DUMB:
        del glyphs[name]
    return glyphs


def accented(face, base, mark, letter):
    if mark in face.HOOKS:
        rows = face.HOOKS[mark]
        side = base.width() - len(rows[0]) if mark == "ogonek" else (base.width() - len(rows[0]) + 1) // 2
        return base.joined(Glyph(face.CAPS, rows), side)
    rows = face.MARKS[mark]
    if base.width() % 2 == 0:
        rows = face.MARKS.get(mark + " even", rows)
    if base.width() < len(rows[0]) - 1:
        rows = face.MARKS.get(mark + " narrow", rows)
    top = base.top - face.GAP - len(rows)
    shift = (base.width() - len(rows[0])) / 2
    lean = mark == "acute" or (mark == "grave" and base.width() % 2)
    return base.joined(Glyph(top, rows), int(shift + 0.5) if lean else int(shift // 1))


def kerning(glyphs, face):
    """Pairs that stand too far apart: the nearest pixels of both, a row up or down included."""
    def profile(glyph, right):
        edge = {}
        for y, row in enumerate(glyph.rows):
            if "#" in row:
                gap = len(row) - 1 - row.rindex("#") if right else row.index("#")
                for near in (y - 1, y, y + 1):
                    edge[glyph.top + near] = min(gap, edge.get(glyph.top + near, 99))
        return edge

    def script(c):
        return "cyrillic" if "Ѐ" <= c <= "ӿ" else "latin" if c.isalpha() else "mark" if c in ".,'’”…" else None

    right = {c: profile(g, True) for c, g in glyphs.items() if script(c)}
    left = {c: profile(g, False) for c, g in glyphs.items() if script(c)}
    pairs = []
    for a in sorted(right):
        for b in sorted(left):
            if script(a) != script(b) and "mark" not in (script(a), script(b)) or script(a) == script(b) == "mark":
                continue
            if a.islower() and b.isupper():
                continue
            rows = right[a].keys() & left[b].keys()
            gap = min((right[a][y] + left[b][y] for y in rows), default=face.KERN_MOST + face.KERN_FROM - 1)
            if gap >= face.KERN_FROM:
                pairs.append((a, b, -min(face.KERN_MOST, gap - face.KERN_FROM + 1)))
    return pairs


def write(name, face):
    glyphs = letters(face)
    glyphs[" "] = glyphs["\u00a0"] = Glyph(0, [])
    width, x, y, tall = 256, 1, 1, 0
    places, above = {}, face.LINE - face.CAPS - face.BELOW - 1
    for c in sorted(glyphs, key=lambda c: (-len(glyphs[c].rows), c)):
        glyph = glyphs[c]
        if x + glyph.width() + 1 > width:
            x, y, tall = 1, y + tall + 1, 0
        places[c] = (x, y)
        x, tall = x + glyph.width() + 1, max(tall, len(glyph.rows))
    height = y + tall + 1
    picture = [[(255, 255, 255, 0)] * width for _ in range(height)]
    for c, (x, y) in places.items():
        for j, row in enumerate(glyphs[c].rows):
            for i, pixel in enumerate(row):
                if pixel == "#":
                    picture[y + j][x + i] = (255, 255, 255, 255)
    write_png(os.path.join(CONTENT, f"fonts/{name}.png"), picture)
    lines = [f'info face="Tombrel {name}" size={face.LINE} bold=0 italic=0 charset="" unicode=1 stretchH=100 smooth=0 '
             "aa=1 padding=0,0,0,0 spacing=1,1 outline=0",
             f"common lineHeight={face.LINE} base={above + face.CAPS} scaleW={width} scaleH={height} pages=1 packed=0 "
             "alphaChnl=0 redChnl=4 greenChnl=4 blueChnl=4",
             f'page id=0 file="{name}.png"', f"chars count={len(glyphs)}"]
    for c in sorted(glyphs):
        glyph, (x, y) = glyphs[c], places[c]
        advance = glyph.width() + face.SPACING if glyph.rows else face.BLANK
        lines.append(f"char id={ord(c)} x={x} y={y} width={glyph.width()} height={len(glyph.rows)} xoffset=0 "
                     f"yoffset={above + glyph.top if glyph.rows else 0} xadvance={advance} page=0 chnl=15")
    pairs = kerning(glyphs, face)
    lines.append(f"kernings count={len(pairs)}")
    lines += [f"kerning first={ord(a)} second={ord(b)} amount={amount}" for a, b, amount in pairs]
    with open(os.path.join(CONTENT, f"fonts/{name}.fnt"), "w") as out:
        out.write("\n".join(lines) + "\n")


def write_all():
    write("small", font_small)
    write("large", font_large)
