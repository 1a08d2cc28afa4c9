"""Figures, punctuation, currencies and arrows. They stand beside capitals and have their height."""
from typeface import cyrillic, latin, shapes
from typeface.pen import Drawing, Node
from typeface.shapes import part, slant_width

FIGURES, SIGNS = {}, {}


def figure(name):
    return lambda make: FIGURES.setdefault(name, make)


def sign(*names):
    def keep(make):
        for name in names:
            SIGNS[name] = make
        return make
    return keep


# Figures: all are drawn within the same width.

@figure("0")
def zero(s):
    return shapes.O(s, 1.0)


@figure("1")
def one(s):
    d, h = Drawing(s), s.height
    x = s.wide * 0.56
    d.stem(x - s.stem / 2)
    d.poly((x, h), (x - s.stem / 2, h), (s.wide * 0.06, h * 0.83), (s.wide * 0.06, h * 0.83 - s.bar * 1.12), (x - s.stem / 2, h - s.bar * 1.12), (x, h - s.bar))
    return d


@figure("2")
def two(s):
    d, w, h = Drawing(s), s.wide * 0.98, s.height
    l, r, _, t, end = part(s, w, 0.28)
    turn = (r, h * 0.62)
    foot = (l + s.stem * 0.12, s.bar * 0.4)
    d.stroke((l, h - end), (l, t), (r, t), Node(*turn, (s.round[0], h * 0.17)), foot, end="flat")
    d.bar(0, w, s.bar / 2)
    return d


FIGURES["3"] = cyrillic.ze


@figure("4")
def four(s):
    d, w, h = Drawing(s), s.wide * 1.04, s.height
    x, y = w * 0.74, h * 0.235
    d.stem(x - s.stem / 2, 0, h * 0.56)
    d.bar(0, w, y)
    pen, across = slant_width(s, (s.stem / 2, y), (w * 0.5, h))
    d.slant((across / 2, y - s.bar / 2), (w * 0.52, h), pen)
    return d


@figure("5")
def five(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 0.99, s.height
    l, r, b, _, end = part(s, w, 0.26)
    m = h * 0.575
    side = l + w * 0.02
    d.stroke(Node(side, m - s.bar / 2, 0), (side, h - s.bar / 2), (w * 0.95, h - s.bar / 2), round=0)
    d.stroke((side, m), (r, m), (r, b), (l, b), (l, end), round=(s.round[0], s.round[1] * 0.9))
    return d


@figure("6")
def six(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 1.0, s.height
    l, r, b, t, end = part(s, w, 0.25)
    m = h * 0.575
    d.stroke((r - w * 0.02, h - end), (r - w * 0.02, t), (l, t), (l, b), (r, b), (r, m), (l, m), round=(s.round[0], s.round[1] * 0.9))
    return d


@figure("7")
def seven(s):
    d, w, h = Drawing(s), s.wide * 0.96, s.height
    d.bar(0, w, h - s.bar / 2)
    pen, across = slant_width(s, (w * 0.33, 0), (w - s.stem / 2, h))
    d.slant((w * 0.34, 0), (w - across / 2, h - s.bar * 0.2), pen)
    return d


@figure("8")
def eight(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 1.02, s.height
    m, inset = h * 0.525, w * 0.035
    round = (s.round[0], s.round[1] * 0.85)
    d.ring(inset, m - s.bar / 2, w - inset, h + s.over, round=round)
    d.ring(0, -s.over, w, m + s.bar / 2, round=round)
    return d


@figure("9")
def nine(s):
    return six(s).turned(s.wide, s.height)


# Punctuation

def spot(s, d, x, y=0.0, size=1.0):
    """A square point with its left lower corner at (x, y)."""
    side = s.stem * 1.08 * size
    d.box(x, y, x + side, y + side)
    return side


@sign(".")
def period(s):
    d = Drawing(s)
    spot(s, d, 0)
    return d


def tail(s, d, x, y):
    """A comma whose square stands at (x, y)."""
    side = s.stem * 1.08
    d.poly((x, y), (x, y + side), (x + side, y + side), (x + side, y - side * 0.15), (x + side * 0.5, y - side * 0.95), (x + side * 0.02, y - side * 0.95), (x + side * 0.36, y))


@sign(",", "\u201a")
def comma(s):
    d = Drawing(s)
    tail(s, d, 0, 0)
    return d


UPPER = 0.545 / 0.74    # height of small letters beside capitals


@sign(":")
def colon(s):
    d = Drawing(s)
    for y in (0, s.height * UPPER - s.stem * 1.08):
        spot(s, d, 0, y)
    return d


@sign(";")
def semicolon(s):
    d = Drawing(s)
    tail(s, d, 0, 0)
    spot(s, d, 0, s.height * UPPER - s.stem * 1.08)
    return d


@sign("\u2026")
def ellipsis(s):
    d = Drawing(s)
    for k in range(3):
        spot(s, d, k * s.stem * 2.05)
    return d


@sign("\u00b7", "\u2219")
def middle_dot(s):
    d = Drawing(s)
    spot(s, d, 0, s.height / 2 - s.stem * 0.54)
    return d


@sign("\u2022")
def bullet(s):
    d = Drawing(s)
    spot(s, d, 0, s.height / 2 - s.stem * 0.92, 1.7)
    return d


@sign("!")
def exclamation(s):
    d = Drawing(s)
    side = spot(s, d, 0)
    d.poly((0, s.height), (side, s.height), (side * 0.87, s.height * 0.27), (side * 0.13, s.height * 0.27))
    return d


@sign("\u00a1")
def exclamation_turned(s):
    return exclamation(s).turned(s.stem * 1.08, s.height * UPPER)


@sign("?")
def question(s):
    d, w, h = Drawing(s), s.wide * 0.9, s.height
    l, r, _, t, end = part(s, w, 0.27)
    x = w * 0.47
    d.stroke((l, h - end), (l, t), (r, t), (r, h * 0.47), (x, h * 0.47), (x, h * 0.27), round=(s.round[0], s.round[1] * 0.8))
    spot(s, d, x - s.stem * 0.54)
    return d


@sign("\u00bf")
def question_turned(s):
    return question(s).turned(s.wide * 0.9, s.height * UPPER)


@sign("'")
def straight_quote(s):
    d = Drawing(s)
    d.poly((0, s.height), (s.stem, s.height), (s.stem * 0.82, s.height * 0.66), (s.stem * 0.18, s.height * 0.66))
    return d


def twice(make, step=1.62):
    return lambda s: make(s).add(make(s), s.stem * step)


def high_comma(s):
    d = Drawing(s)
    tail(s, d, 0, s.height - s.stem * 1.08)
    return d


SIGNS['"'] = twice(straight_quote, 1.55)
SIGNS["\u2019"] = high_comma
SIGNS["\u2018"] = lambda s: high_comma(s).turned(s.stem * 1.08, 2 * s.height - s.stem * 2.03)
SIGNS["\u201d"] = twice(high_comma)
SIGNS["\u201c"] = twice(SIGNS["\u2018"])
SIGNS["\u201e"] = twice(comma)


@sign("-", "\u2010", "\u2011", "\u00ad")
def hyphen(s):
    d = Drawing(s)
    d.bar(0, s.wide * 0.56, s.height * 0.36)
    return d


def dash(width):
    def draw(s):
        d = Drawing(s)
        d.bar(0, width, s.height * 0.36, s.bar * 0.92)
        return d
    return draw


SIGNS["\u2013"], SIGNS["\u2014"] = dash(470), dash(800)


@sign("_")
def underscore(s):
    d = Drawing(s)
    d.bar(0, 480, -s.height * 0.16, s.bar * 0.8)
    return d


def bracket(s, width, *path, **more):
    """Path in parts of width and of the way from below the line to above the capitals."""
    low, high = -s.height * 0.15, s.height * 1.08
    d = Drawing(s.but(stem=s.stem * 0.9, bar=s.bar * 0.9))
    d.stroke(*[(x * width, low + (high - low) * y) for x, y in path], **more)
    return d


@sign("(")
def parenthesis(s):
    return bracket(s, s.stem * 1.35, (1, 1), (0.2, 0.78), (0.2, 0.22), (1, 0), round=(60, 130), start="flat", end="flat")


@sign("[")
def square_bracket(s):
    d = Drawing(s)
    low, high, w = -s.height * 0.15, s.height * 1.08, s.stem * 1.85
    d.stem(0, low, high, s.stem * 0.9)
    for y in (low + s.bar * 0.42, high - s.bar * 0.42):
        d.bar(s.stem / 2, w, y, s.bar * 0.84)
    return d


@sign("{")
def brace(s):
    w = s.stem * 2.3
    return bracket(s, w, (1, 0.965), (0.55, 0.965), (0.55, 0.56), (0.12, 0.5), (0.55, 0.44), (0.55, 0.035), (1, 0.035), round=(s.stem * 0.7, s.stem * 0.9))


def mirrored(make):
    def draw(s):
        d = make(s)
        return d.mirrored(max(x for c in d.contours for x, _, _ in c))
    return draw


SIGNS[")"], SIGNS["]"], SIGNS["}"] = mirrored(parenthesis), mirrored(square_bracket), mirrored(brace)


@sign("/", "\u2044")
def slash(s):
    d = Drawing(s)
    d.slant((s.stem * 0.5, -s.height * 0.1), (s.wide * 0.92, s.height * 1.04), s.stem * 0.85)
    return d


SIGNS["\\"] = mirrored(slash)


@sign("|")
def pipe(s):
    d = Drawing(s)
    d.stem(0, -s.height * 0.16, s.height * 1.12, s.stem * 0.84)
    return d


def angle(s, d, x, y, high, deep, right=False, cut="flat"):
    """A corner that points left (or right), its point at x."""
    way = -1 if right else 1
    d.stroke((x + way * deep, y + high / 2), (x, y), (x + way * deep, y - high / 2), round=0, start=cut, end=cut, width=s.bar * 1.02)


def guillemet(count, right):
    def draw(s):
        d = Drawing(s)
        for k in range(count):
            angle(s, d, k * s.stem * 1.7, s.height * UPPER * 0.5, s.height * 0.5, s.wide * 0.34, right)
        return d
    return draw


SIGNS["\u2039"], SIGNS["\u203a"], SIGNS["\u00ab"], SIGNS["\u00bb"] = guillemet(1, False), guillemet(1, True), guillemet(2, False), guillemet(2, True)


@sign("*")
def asterisk(s):
    d, x, y, reach = Drawing(s), s.wide * 0.34, s.height * 0.8, s.height * 0.2
    pen = s.stem * 0.72
    d.stem(x - pen / 2, y - reach, y + reach, pen)
    for side in (1, -1):
        d.stroke((x - reach * 0.87, y - side * reach / 2), (x + reach * 0.87, y + side * reach / 2), width=pen)
    return d


@sign("#")
def number_sign(s):
    d, w, h = Drawing(s), s.wide * 1.24, s.height
    pen = s.stem * 0.82
    for x in (w * 0.32, w * 0.68):
        d.slant((x - w * 0.06, 0), (x + w * 0.06, h), pen)
    for y in (0.32, 0.68):
        d.bar(0, w, h * y, s.bar * 0.84)
    return d


def small_ring(s, x, low, high):
    slim = s.but(stem=s.stem * 0.78, bar=s.bar * 0.8)
    d = Drawing(slim)
    d.ring(x, low, x + s.wide * 0.62, high, round=(s.round[0] * 0.68, s.round[1] * 0.62))
    return d


@sign("%")
def percent(s):
    d, h = Drawing(s), s.height
    step = s.wide * 0.82
    d.add(small_ring(s, 0, h * 0.5, h + s.over)).add(small_ring(s, step, -s.over, h * 0.5))
    d.slant((step * 0.34, 0), (step + s.wide * 0.34, h), s.stem * 0.72)
    return d


@sign("\u2030")
def per_mille(s):
    return percent(s).add(small_ring(s, s.wide * 1.54, -s.over, s.height * 0.5))


@sign("&")
def ampersand(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 1.22, s.height
    l, b, t = s.stem / 2, s.bar / 2 - s.over, h - s.bar / 2 + s.over
    r, m = w * 0.84 - s.stem / 2, h * 0.53
    round = (s.round[0], s.round[1] * 0.82)
    upper = r - w * 0.06
    d.stroke((upper, h * 0.76), (upper, t), (l + w * 0.03, t), (l + w * 0.03, m), (w * 0.45, m), round=round)
    d.stroke((w, m), (l, m), (l, b), (r, b), (r, m), round=round)
    return d


@sign("@")
def at(s):
    w = s.wide * 1.75
    s = s.but(stem=s.stem * 0.76, bar=s.bar * 0.8)
    d = Drawing(s)
    l, r, b, t = s.stem / 2, w - s.stem / 2, -s.height * 0.12 + s.bar / 2, s.height - s.bar / 2 + s.over
    inner, high, low = w * 0.68, s.height * 0.7, s.height * 0.17
    round = (s.round[0] * 1.15, s.round[1] * 1.15)
    d.stroke((w * 0.84, b), (l, b), (l, t), (r, t), (r, low), (inner, low), (inner, high), round=round)
    left = w * 0.3
    d.stroke((inner, high), (left, high), (left, low), (inner, low), (inner, high), round=(s.round[0] * 0.8, s.round[1] * 0.75))
    return d


@sign("\u00a7")
def section(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 0.88, s.height
    small = s.but(height=h * 0.62, wide=w, round=(s.round[0] * 0.9, s.round[1] * 0.66))
    return d.add(shapes.S(small, 1.0), 0, h * 0.385).add(shapes.S(small, 1.0), 0, -h * 0.09)


@sign("\u00b6")
def pilcrow(s):
    d, w, h = Drawing(s), s.wide * 1.05, s.height
    d.stem(w - s.stem * 0.8, 0, h, s.stem * 0.8)
    d.stem(w - s.stem * 2.1, 0, h, s.stem * 0.8)
    d.poly((w - s.stem * 1.5, h), (s.wide * 0.2, h), (0, h * 0.86), (0, h * 0.6), (s.wide * 0.2, h * 0.46), (w - s.stem * 1.5, h * 0.46))
    return d


def dagger(bars):
    def draw(s):
        d = Drawing(s)
        d.stem(s.wide * 0.3 - s.stem * 0.4, -s.height * 0.1, s.height, s.stem * 0.8)
        for y in bars:
            d.bar(0, s.wide * 0.6, s.height * y, s.bar * 0.84)
        return d
    return draw


SIGNS["\u2020"], SIGNS["\u2021"] = dagger([0.68]), dagger([0.7, 0.2])


@sign("\u00b0")
def degree(s):
    d = Drawing(s.but(stem=s.stem * 0.74, bar=s.bar * 0.78))
    d.ring(0, s.height * 0.62, s.wide * 0.58, s.height + s.over, round=(s.round[0] * 0.7, s.round[1] * 0.7))
    return d


def in_ring(letter, scale=0.5):
    def draw(s):
        w = s.wide * 1.8
        d = Drawing(s.but(stem=s.stem * 0.62, bar=s.bar * 0.66))
        d.ring(0, -s.over, w, s.height + s.over, round=(s.round[0] * 1.6, s.round[1] * 1.5))
        small = letter(s.but(height=s.height * scale, wide=s.wide * 0.62, stem=s.stem * 0.66, bar=s.bar * 0.68, round=(s.round[0] * 0.6, s.round[1] * 0.55)))
        width = max(x for c in small.contours for x, _, _ in c)
        return d.add(small, (w - width) / 2, s.height * (1 - scale) / 2)
    return draw


SIGNS["\u00a9"], SIGNS["\u00ae"] = in_ring(shapes.C), in_ring(latin.R)


@sign("\u2122")
def trade_mark(s):
    t = s.but(height=s.height * 0.46, wide=s.wide * 0.6, stem=s.stem * 0.62, bar=s.bar * 0.66)
    return shapes.T(t).add(shapes.M(t), s.wide * 0.72).moved(0, s.height * 0.54)


@sign("\u2116")
def numero(s):
    d, x = latin.N(s), s.wide * 1.2
    d.add(small_ring(s, x, s.height * 0.4, s.height * 0.92))
    d.bar(x, x + s.wide * 0.62, s.height * 0.27, s.bar * 0.8)
    return d


# Mathematical signs: as wide as the figures, around one middle line.

AXIS = 0.44


def reckoning(s):
    d = Drawing(s)
    return d, s.wide * 1.0, s.height * AXIS, s.bar * 0.94


@sign("+")
def plus(s):
    d, w, y, pen = reckoning(s)
    d.bar(0, w, y, pen)
    d.stem(w / 2 - s.stem * 0.44, y - w / 2, y + w / 2, s.stem * 0.88)
    return d


@sign("\u2212")
def minus(s):
    d, w, y, pen = reckoning(s)
    d.bar(0, w, y, pen)
    return d


@sign("=")
def equals(s):
    d, w, y, pen = reckoning(s)
    for side in (1, -1):
        d.bar(0, w, y + side * (pen * 0.5 + s.height * 0.075), pen)
    return d


@sign("\u2260")
def not_equal(s):
    d, w, y, _ = equals(s), s.wide, s.height * AXIS, 0
    d.slant((w * 0.3, y - s.height * 0.27), (w * 0.7, y + s.height * 0.27), s.stem * 0.8)
    return d


@sign("\u00d7")
def multiply(s):
    d, w, y, pen = reckoning(s)
    reach = w * 0.4
    for side in (1, -1):
        d.stroke((w / 2 - reach, y - side * reach), (w / 2 + reach, y + side * reach), width=s.stem * 0.9)
    return d


@sign("\u00f7")
def divide(s):
    d, w, y, pen = reckoning(s)
    d.bar(0, w, y, pen)
    side = s.stem * 1.08
    for low in (y + pen / 2 + s.height * 0.08, y - pen / 2 - s.height * 0.08 - side):
        spot(s, d, (w - side) / 2, low)
    return d


@sign("\u00b1")
def plus_minus(s):
    return plus(s).moved(0, s.height * 0.1).add(minus(s), 0, -s.height * AXIS + s.bar / 2)


def compared(right, line):
    def draw(s):
        d, w, y, pen = reckoning(s)
        y += s.height * 0.09 if line else 0
        deep = w * 0.98
        angle(s, d, deep if right else 0, y, s.height * 0.46, deep, right, "upright")
        if line:
            d.bar(0, w, s.bar / 2, pen)
        return d
    return draw


SIGNS["<"], SIGNS[">"], SIGNS["\u2264"], SIGNS["\u2265"] = compared(False, False), compared(True, False), compared(False, True), compared(True, True)


def wave(s, d, y, w, pen):
    d.stroke((0, y - s.height * 0.06), (w * 0.3, y + s.height * 0.07), (w * 0.7, y - s.height * 0.07), (w, y + s.height * 0.06), round=(w * 0.16, w * 0.16),
             start="upright", end="upright", width=pen)


@sign("~")
def tilde(s):
    d, w, y, pen = reckoning(s)
    wave(s, d, y, w, pen)
    return d


@sign("\u2248")
def about(s):
    d, w, y, pen = reckoning(s)
    for side in (1, -1):
        wave(s, d, y + side * (pen * 0.5 + s.height * 0.085), w, pen * 0.92)
    return d


@sign("^")
def caret(s):
    d, w = Drawing(s), s.wide * 0.86
    d.stroke((s.stem * 0.4, s.height * 0.62), (w / 2, s.height * 0.96), (w - s.stem * 0.4, s.height * 0.62), round=0, start="flat", end="flat", width=s.bar)
    return d


@sign("\u221e")
def infinity(s):
    d, w = Drawing(s.but(stem=s.stem * 0.88, bar=s.bar * 0.9)), s.wide * 0.85
    for x in (0, w - s.stem * 0.88):
        d.ring(x, s.height * 0.2, x + w, s.height * 0.68, round=(s.round[0] * 0.9, s.round[1] * 0.8))
    return d


# Currencies

@sign("$")
def dollar(s):
    d, w = shapes.S(s, 1.0), s.wide
    x, pen = w / 2 - s.stem * 0.42, s.stem * 0.84
    d.stem(x, s.height - s.bar * 0.3, s.height * 1.13, pen)
    d.stem(x, -s.height * 0.13, s.bar * 0.3, pen)
    return d


@sign("\u00a2")
def cent(s):
    small = s.but(height=s.height * 0.75, round=(s.round[0] * 0.95, s.round[1] * 0.85))
    d = shapes.C(small, 0.95).moved(0, s.height * 0.1)
    x, pen = s.wide * 0.475 - s.stem * 0.42, s.stem * 0.84
    d.stem(x, s.height * 0.83, s.height * 0.98, pen)
    d.stem(x, -s.height * 0.03, s.height * 0.12, pen)
    return d


@sign("\u20ac")
def euro(s):
    d = shapes.C(s, 0.98).moved(s.wide * 0.12)
    for y in (0.41, 0.595):
        d.bar(0, s.wide * 0.8, s.height * y, s.bar * 0.78)
    return d


@sign("\u00a3")
def pound(s):
    d, w, h = Drawing(s), s.wide * 1.0, s.height
    x, r, t = w * 0.22 + s.stem / 2, w - s.stem / 2, h - s.bar / 2 + s.over
    d.stroke((x, s.bar / 2), (x, t), (r, t), (r, h * 0.73))
    d.bar(0, w, s.bar / 2)
    d.bar(0, w * 0.8, h * 0.45, s.bar * 0.88)
    return d


@sign("\u00a5")
def yen(s):
    d, w = latin.Y(s), s.wide * 1.08
    for y in (0.15, 0.33):
        d.bar(w * 0.14, w * 0.86, s.height * y, s.bar * 0.74)
    return d


@sign("\u20bd")
def rouble(s):
    d = shapes.P(s).moved(s.wide * 0.14)
    d.bar(0, s.wide * 0.4, s.height * 0.43)
    d.bar(0, s.wide * 0.86, s.height * 0.2, s.bar * 0.84)
    return d


@sign("\u20b4")
def hryvnia(s):
    d = shapes.S(s, 1.0).mirrored(s.wide).moved(s.wide * 0.08)
    for y in (0.41, 0.61):
        d.bar(0, s.wide * 1.16, s.height * y, s.bar * 0.66)
    return d


@sign("\u20ba")
def lira(s):
    d, w, h = Drawing(s), s.wide * 1.06, s.height
    x = w * 0.2
    d.stroke((x + s.stem / 2, h), (x + s.stem / 2, s.bar / 2), (w - s.stem / 2, s.bar / 2), (w - s.stem / 2, h * 0.32))
    for y in (0.46, 0.64):
        d.poly((0, h * (y - 0.07)), (0, h * (y - 0.07) + s.bar * 0.8), (w * 0.78, h * (y + 0.08) + s.bar * 0.8), (w * 0.78, h * (y + 0.08)))
    return d


# Arrows and marks for buttons and lists

def arrow(turns=0, both=False):
    """Points right, then turned by quarters."""
    def draw(s):
        w, y, reach = s.wide * 1.6, s.height * AXIS, s.height * 0.26
        d, pen = Drawing(s), s.bar * 1.02
        d.stroke((w - reach, y + reach), (w, y), (w - reach, y - reach), round=0, width=pen)
        if both:
            d.stroke((reach, y + reach), (0, y), (reach, y - reach), round=0, width=pen)
        d.bar(pen * 0.6 if both else 0, w - pen * 0.6, y, pen)
        for _ in range(turns):
            d.contours = [[(w / 2 - (b - y), y + (a - w / 2), on) for a, b, on in c] for c in d.contours]
        return d
    return draw


SIGNS |= {"\u2192": arrow(), "\u2191": arrow(1), "\u2190": arrow(2), "\u2193": arrow(3), "\u2194": arrow(0, True), "\u2195": arrow(1, True)}


def wedge(turns):
    def draw(s):
        x, y, reach = s.wide * 0.6, s.height * AXIS, s.wide * 0.56
        points = [(x - reach * 0.8, y + reach), (x + reach * 0.9, y), (x - reach * 0.8, y - reach)]
        for _ in range(turns):
            points = [(x - (b - y), y + (a - x)) for a, b in points]
        d = Drawing(s)
        d.poly(*points)
        return d
    return draw


SIGNS |= {"\u25b6": wedge(0), "\u25b2": wedge(1), "\u25c0": wedge(2), "\u25bc": wedge(3)}


@sign("\u2713")
def tick(s):
    d, w, h = Drawing(s), s.wide * 1.35, s.height
    d.stroke((0, h * 0.42), (w * 0.36, h * 0.12), (w, h * 0.86), round=0, width=s.stem * 1.05)
    return d


@sign("\u2715")
def ballot_cross(s):
    d, w, y = Drawing(s), s.wide * 1.25, s.height * 0.47
    for side in (1, -1):
        d.stroke((0, y - side * w / 2), (w, y + side * w / 2), width=s.stem * 1.05)
    return d


@sign("\u2605")
def star(s):
    from math import cos, pi, sin
    d, x, y, reach = Drawing(s), s.wide * 0.95, s.height * 0.47, s.wide * 0.98
    d.poly(*[(x + reach * (1 if k % 2 == 0 else 0.45) * sin(k * pi / 5), y + reach * (1 if k % 2 == 0 else 0.45) * cos(k * pi / 5)) for k in range(10)])
    return d
