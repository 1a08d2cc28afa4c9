"""Accents, the letters that carry them, and Latin letters of single languages."""
import unicodedata

from typeface import latin, shapes
from typeface.pen import Drawing, Node, Size
from typeface.shapes import part


# Each mark is drawn around x = 0, on y = 0; pen is the width of its strokes.

def marks(pen, bar):
    small = Size(0, 0, pen * 0.72, bar * 0.8, (90, 90))

    def slanting(side, x=0.0, reach=0.78):
        d = Drawing(None)
        a, b, t = x - side * pen * reach, x + side * pen * reach * 0.75, pen * 0.55
        d.poly((a - t, 0), (a + t * 0.8, 0), (b + t, 140), (b - t, 140))
        return d

    def acute():
        return slanting(1)

    def grave():
        return slanting(-1)

    def roof(up):
        d, w, h = Drawing(None), pen * 0.75 + 70, 135
        points = [(-w, 0), (-pen * 0.45, h), (pen * 0.45, h), (w, 0), (w - pen * 1.0, 0), (0, h * 0.6), (-w + pen * 1.0, 0)]
        d.poly(*(points if up else [(x, h - y) for x, y in points]))
        return d

    def dots():
        d = Drawing(None)
        side, gap = pen * 1.04, pen * 0.36 + 22
        for x in (-gap - side, gap):
            d.box(x, 8, x + side, 8 + min(side, 135))
        return d

    def dot():
        d = Drawing(None)
        d.box(-pen * 0.54, 8, pen * 0.54, 8 + min(pen * 1.08, 140))
        return d

    def ring():
        d = Drawing(small.but(stem=pen * 0.4 + 18, bar=44))
        r = pen * 0.45 + 68
        d.ring(-r, 0, r, 172, round=(r * 0.8, 70))
        return d

    def macron():
        d = Drawing(None)
        w = pen * 0.6 + 85
        d.box(-w, 30, w, 30 + bar)
        return d

    def breve():
        d, w = Drawing(small), pen * 0.4 + 75
        d.stroke((-w, 140), (-w, bar * 0.5), (w, bar * 0.5), (w, 140), round=(90, 90))
        return d

    def tilde():
        d, w = Drawing(None), pen * 0.7 + 85
        d.stroke((-w, 45), (-w * 0.4, 98), (w * 0.4, 42), (w, 95), round=(w * 0.3, w * 0.3), start="upright", end="upright", width=bar * 1.05)
        return d

    def double_acute():
        return slanting(1, -pen * 0.72 - 8, 0.6).add(slanting(1, pen * 0.88 + 8, 0.6))

    def comma():
        d = Drawing(None)
        d.poly((-pen * 0.35, -55), (pen * 0.6, -55), (pen * 0.1, -190), (-pen * 0.65, -190))
        return d

    def turned_comma():
        return comma().turned(0, -40)

    def cedilla():
        d, w = Drawing(small), pen * 0.5 + 40
        d.stroke((0, 10), (0, -62), (w, -62), (w, -185), (-w, -185), round=(60, 60), width=bar * 0.86)
        return d

    def ogonek():
        d = Drawing(small)
        d.stroke((30, 8), (-pen * 0.5, -80), (-pen * 0.5, -172), (pen * 0.75, -172), round=(60, 60), width=bar * 0.9)
        return d

    return {"\u0300": grave, "\u0301": acute, "\u0302": lambda: roof(True), "\u0303": tilde, "\u0304": macron, "\u0306": breve, "\u0307": dot, "\u0308": dots,
            "\u030a": ring, "\u030b": double_acute, "\u030c": lambda: roof(False), "\u0326": comma, "\u0327": cedilla, "\u0328": ogonek, "turned": turned_comma}


BELOW = "\u0326\u0327\u0328"
HOOKED = "\u010f\u0165\u013e\u013d"         # ď ť ľ Ľ: the caron stands beside the letter as an apostrophe
COMMAS = "\u0122\u0136\u0137\u013b\u013c\u0145\u0146\u0156\u0157"    # Latvian cedillas are commas
ACCENTED = [chr(c) for c in (*range(0xC0, 0x17F), *range(0x218, 0x21C), *range(0x1E80, 0x1E86), 0x1EF2, 0x1EF3,
                             *range(0x386, 0x3CF), 0x401, 0x403, 0x407, 0x40C, 0x40D, 0x40E, 0x419, 0x439, 0x450, 0x451, 0x453, 0x457, 0x45C, 0x45D, 0x45E)
            if len(unicodedata.normalize("NFD", chr(c))) == 2]


def extent(d):
    points = [p for c in d.contours for p in c]
    return min(p[0] for p in points), max(p[0] for p in points)


def accented(character, size, is_capital, base):
    """base: draws the letter without its accent."""
    letter, mark = unicodedata.normalize("NFD", character)
    if letter in "ij\u0456\u0458" and mark not in BELOW:
        base = latin.dotless_j if letter in "j\u0458" else latin.dotless_i
    d = base(size)
    left, right = extent(d)
    middle = (left + right) / 2
    pen, bar = size.stem, size.bar
    all_marks = marks(pen * 0.55 + 45, bar)
    if character in HOOKED:
        x = right + pen * 0.42 if character != "\u0165" else right - size.wide * 0.02
        high = size.height * (1 if is_capital else latin.ASCENT) + (20 if character == "\u0165" else 0)
        d.poly((x, high), (x + pen * 0.85, high), (x + pen * 0.42, high - 190), (x - pen * 0.02, high - 190))
        return d
    if character in COMMAS:
        mark = "\u0326"
    if character == "\u0123":
        mark = "turned"
    if mark in BELOW:
        return d.add(all_marks[mark](), right - pen * 0.75 if mark == "\u0328" else middle)
    x = left + pen * 0.5 if letter in "Ll" else middle
    top = size.height * (latin.ASCENT if letter in "hl" else 1)
    gap = 42 if is_capital else 66
    if is_capital and mark == "\u030a":
        gap = 6
    return d.add(all_marks[mark](), x, top + gap)


# Letters of single languages

def struck(make, y, left, right):
    """With a bar through it; left and right in parts of the letter's width."""
    def draw(s):
        d = make(s)
        low, high = extent(d)
        d.bar(low + (high - low) * left, low + (high - low) * right, s.height * y, s.bar * 0.84)
        return d
    return draw


def crossed(make):
    """With a slanting stroke from the lower left to the upper right."""
    def draw(s):
        d = make(s)
        left, right = extent(d)
        d.slant((left + s.stem * 0.1, -s.height * 0.07), (right - s.stem * 0.1, s.height * 1.07), s.stem * 0.6)
        return d
    return draw


def barred_l(small):
    def draw(s):
        d = (latin.l if small else latin.L)(s)
        x, y = s.stem / 2, s.height * (0.72 if small else 0.47)
        reach, rise, pen = s.stem * 0.62 + 44, s.stem * 0.3 + 26, s.bar * 0.44
        d.poly((x - reach, y - rise - pen), (x - reach, y - rise + pen), (x + reach, y + rise + pen), (x + reach, y + rise - pen))
        return d
    return draw


def AE(s):
    d, w, h = shapes.E(s).moved(s.wide * 0.62), s.wide * 0.62, s.height
    pen, across = shapes.slant_width(s, (s.stem / 2, 0), (w + s.stem * 0.2, h))
    d.slant((across / 2, 0), (w + s.stem * 0.3, h), pen)
    d.bar(w * 0.4, w + s.stem / 2, h * 0.235, s.bar * 0.92)
    d.bar(w + s.stem * 0.2, w + s.stem, h - s.bar / 2)
    return d


def ae(s):
    s = s.crowded()
    return latin.a(s).add(latin.e(s), s.wide * 0.97 - s.stem * 0.96)


def OE(s):
    d, step = shapes.O(s, 0.98), s.wide * 0.98 - s.stem
    return d.add(shapes.E(s), step)


def oe(s):
    s = s.crowded()
    return shapes.O(s).add(latin.e(s), s.wide * 1.03 - s.stem)


def Thorn(s):
    d, w, h = Drawing(s), s.wide, s.height
    l, r, _, _, _ = part(s, w)
    d.stem(0)
    d.stroke((l, h * 0.82 - s.bar / 2), (r, h * 0.82 - s.bar / 2), (r, h * 0.27), (l, h * 0.27), round=(s.round[0], s.round[1] * 0.9))
    return d


def thorn(s):
    d = latin.p(s)
    d.stem(0, 0, s.height * latin.ASCENT)
    return d


def eth(s):
    d, w, h = Drawing(s), s.wide, s.height
    l, r, b, t, _ = part(s, w)
    d.ring(0, -s.over, w, h)
    top = h * latin.ASCENT - s.bar / 2
    d.stroke((r, h * 0.5), (r, top), (w * 0.2, top), round=(s.round[0], s.round[1]))
    d.bar(w * 0.28, w * 1.08, h * 1.19, s.bar * 0.8)
    return d


def sharp_s(s):
    d, w, h = Drawing(s), s.wide * 1.04, s.height
    l, r, b = s.stem / 2, w - s.stem / 2, s.bar / 2
    top, m, upper = h * latin.ASCENT - s.bar / 2, h * 0.74, r - w * 0.06
    round = (s.round[0], s.round[1] * 0.85)
    d.stroke((l, 0), (l, top), (upper, top), (upper, m), (w * 0.5, m), round=round)
    d.stroke((w * 0.5, m), (r, m), (r, b), (w * 0.42, b), round=round)
    return d


def Sharp_s(s):
    d, w, h = Drawing(s), s.wide * 1.06, s.height
    l, r, b = s.stem / 2, w - s.stem / 2, s.bar / 2
    m = h * 0.55
    round = (s.round[0], s.round[1] * 0.85)
    d.stroke((l, 0), (l, h - b), Node(r - w * 0.02, h - b, 0), (w * 0.52, m), round=round)
    d.stroke((w * 0.5, m), (r, m), (r, b), (w * 0.42, b), round=round)
    return d


def Eng(s):
    d, w = latin.N(s), s.wide * 1.05
    d.stroke((w - s.stem / 2, s.stem * 0.83), (w - s.stem / 2, -s.height * 0.14), (w - s.wide * 0.4, -s.height * 0.14))
    return d


def eng(s):
    d, r, low = latin.n(s), s.wide - s.stem / 2, -s.height * latin.DESCENT + s.bar / 2
    d.stroke((r, s.bar), (r, low), (r - s.wide * 0.42, low))
    return d


CAPITALS = {"\u0110": struck(latin.CAPITALS["D"], 0.515, -0.16, 0.48), "\u00d0": struck(latin.CAPITALS["D"], 0.515, -0.16, 0.48), "\u00d8": crossed(shapes.O),
            "\u0141": barred_l(False), "\u0126": struck(shapes.H, 0.76, -0.12, 1.12), "\u0166": struck(shapes.T, 0.5, 0.16, 0.84), "\u00c6": AE, "\u0152": OE,
            "\u00de": Thorn, "\u1e9e": Sharp_s, "\u014a": Eng}
SMALL = {"\u0111": struck(latin.d, 1.19, 0.42, 1.14), "\u00f8": crossed(shapes.O), "\u0142": barred_l(True), "\u0127": struck(latin.h, 1.19, -0.14, 0.56),
         "\u0167": struck(latin.t, 0.5, 0, 0.95), "\u00e6": ae, "\u0153": oe, "\u00fe": thorn, "\u00f0": eth, "\u00df": sharp_s, "\u014b": eng, "\u0131": latin.dotless_i,
         "\u0237": latin.dotless_j, "\u0138": shapes.K}
