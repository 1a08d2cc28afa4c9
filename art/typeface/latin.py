"""The Latin letters without their accents."""
from typeface import shapes
from typeface.pen import Drawing, Node
from typeface.shapes import part, slant_width

CAPITALS = {name: getattr(shapes, name) for name in "ABCDEHIKMOPSTVWXZ"}
SMALL = {"c": lambda s: shapes.C(s, 0.95), "o": shapes.O, "s": lambda s: shapes.S(s, 0.95), "v": shapes.V, "w": shapes.W, "x": shapes.X, "z": shapes.Z}


def capital(make):
    CAPITALS[make.__name__] = make
    return make


def small(make):
    SMALL[make.__name__] = make
    return make


@capital
def F(s):
    d, w = Drawing(s), s.wide * 0.83
    d.stem(0)
    d.bar(s.stem / 2, w, s.height - s.bar / 2)
    d.bar(s.stem / 2, w * 0.93, s.height * 0.485)
    return d


@capital
def G(s):
    d, w, h = Drawing(s), s.wide * 1.03, s.height
    l, r, b, t, end = part(s, w)
    d.stroke((r, h - end * 0.92), (r, t), (l, t), (l, b), (r, b), Node(r, h * 0.45, 0), (w * 0.52, h * 0.45))
    return d


@capital
def J(s):
    d, w = Drawing(s), s.wide * 0.84
    l, r, b, _, end = part(s, w)
    d.stroke((r, s.height), (r, b), (l, b), (l, end))
    return d


@capital
def L(s):
    d = Drawing(s)
    d.stem(0)
    d.bar(s.stem / 2, s.wide * 0.82, s.bar / 2)
    return d


@capital
def N(s):
    d, w, h = Drawing(s), s.wide * 1.05, s.height
    d.stem(0)
    d.stem(w - s.stem)
    pen, across = slant_width(s, (s.stem / 2, h), (w - s.stem / 2, 0), 0.95)
    d.slant((w - across / 2, 0), (across / 2, h), pen)
    return d


@capital
def Q(s):
    d, w = shapes.O(s), s.wide * 1.03
    d.stroke((w * 0.99, -s.height * 0.085), (w * 0.64, s.height * 0.17), start="flat")
    return d


@capital
def R(s):
    d, w, h = Drawing(s), s.wide * 1.03, s.height
    l, r, _, _, _ = part(s, w)
    r -= w * 0.02
    d.stem(0)
    d.stroke((l, h - s.bar / 2), (r, h - s.bar / 2), (r, h * 0.44), (l, h * 0.44), round=(s.round[0], s.round[1] * 0.9))
    begin = (w * 0.5, h * 0.44)
    pen, across = slant_width(s, (w - s.stem / 2, 0), begin)
    d.slant((w - across / 2 + w * 0.01, 0), begin, pen)
    return d


@capital
def U(s):
    d, w = Drawing(s), s.wide * 1.01
    l, r, b, _, _ = part(s, w)
    d.stroke((l, s.height), (l, b), (r, b), (r, s.height))
    return d


@capital
def Y(s):
    d, w, h = Drawing(s), s.wide * 1.08, s.height
    fork = h * 0.36
    pen, across = slant_width(s, (s.stem / 2, h), (w / 2, fork))
    for x in (across / 2, w - across / 2):
        d.slant((w / 2, fork), (x, h), pen)
    d.stem((w - s.stem) / 2, 0, fork + s.stem * 0.4)
    return d


# Small letters. Where a bow leaves a stem it grows thin: its inner corner stays sharp while the outer one is round.

def thin(s):
    return (s.wide * 0.12, s.height * 0.09)


def bowl(s, width, left=False, right=False):
    """A ring that grows out of a stem on its left or right."""
    d = Drawing(s)
    l, r, b, t, _ = part(s, width)
    b, t = s.bar / 2, s.height - s.bar / 2
    sharp = thin(s)
    d.stroke(Node(l, b, inner=sharp if left else None), Node(l, t, inner=sharp if left else None),
             Node(r, t, inner=sharp if right else None), Node(r, b, inner=sharp if right else None), closed=True)
    return d


ASCENT = 1.4    # height of b, d, h, k and l, in small letters' heights
DESCENT = 0.36


@small
def a(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 0.97, s.height
    l, r, b, t, _ = part(s, w)
    b = s.bar / 2
    inset, m = w * 0.045, h * 0.555
    d.stroke((l + inset, max(h * 0.70, m + s.bar / 2 + h * 0.09)), (l + inset, t), (r, t), (r, 0), round=(s.round[0], s.round[1] * 0.95))
    d.stroke((r, m), (l, m), (l, b), Node(r, b, inner=thin(s)), (r, m), round=(s.round[0], s.round[1] * 0.85))
    return d


@small
def b(s):
    d = bowl(s, s.wide, left=True)
    d.stem(0, 0, s.height * ASCENT)
    return d


@small
def d(s):
    d = bowl(s, s.wide, right=True)
    d.stem(s.wide - s.stem, 0, s.height * ASCENT)
    return d


@small
def e(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide, s.height
    l, r, b, t, _ = part(s, w)
    m = h * 0.49
    d.bar(l, r, m)
    d.stroke((r, m - s.bar / 2), (r, t), (l, t), (l, b), (r, b), (r, h * 0.28))
    return d


@small
def f(s):
    d, h = Drawing(s), s.height
    x = s.wide * 0.17
    top = h * ASCENT - s.bar / 2
    right = x + s.stem + s.wide * 0.36
    d.stroke((x + s.stem / 2, 0), (x + s.stem / 2, top), (right, top), round=(s.round[0], s.round[1]))
    d.bar(0, right - s.wide * 0.02, h - s.bar / 2)
    return d


@small
def g(s):
    w = s.wide
    d = bowl(s, w, right=True)
    l, r, _, _, _ = part(s, w)
    low = -s.height * DESCENT + s.bar / 2
    d.stroke((r, s.height), (r, low), (l + w * 0.05, low), round=(s.round[0], s.round[1]))
    return d


def arch(s, d, left, right, low=0):
    """From the stem at `left` over to a stem at `right` (outer edges)."""
    l, r, t = left + s.stem / 2, right - s.stem / 2, s.height - s.bar / 2
    d.stroke((l, s.height * 0.4), Node(l, t, inner=thin(s)), (r, t), (r, low))


@small
def h(s):
    d = Drawing(s)
    d.stem(0, 0, s.height * ASCENT)
    arch(s, d, 0, s.wide)
    return d


def dot(s, d, x):
    """On an i that stands at x."""
    side = s.stem * 1.08
    middle = x + s.stem / 2
    low = s.height * 1.165
    d.box(middle - side / 2, low, middle + side / 2, low + max(side, s.bar) * 1.0)


def dotless_i(s):
    d = Drawing(s)
    d.stem(0)
    return d


def dotless_j(s):
    d = Drawing(s)
    x, low = s.stem / 2, -s.height * DESCENT + s.bar / 2
    d.stroke((x, s.height), (x, low), (x - s.wide * 0.42, low), round=(s.round[0] * 0.9, s.round[1] * 0.9))
    return d


@small
def i(s):
    d = dotless_i(s)
    dot(s, d, 0)
    return d


@small
def j(s):
    d = dotless_j(s)
    dot(s, d, 0)
    return d


@small
def k(s):
    d = shapes.K(s, 1.04)
    d.stem(0, 0, s.height * ASCENT)
    return d


@small
def l(s):
    d, x = Drawing(s), s.stem / 2
    d.stroke((x, s.height * ASCENT), (x, s.bar / 2), (x + s.wide * 0.36, s.bar / 2), round=(s.round[0] * 0.8, s.round[1] * 0.8))
    return d


@small
def m(s):
    d = Drawing(s)
    step = s.wide * 0.855
    d.stem(0)
    arch(s, d, 0, step)
    arch(s, d, step - s.stem, 2 * step - s.stem)
    return d


@small
def n(s):
    d = Drawing(s)
    d.stem(0)
    arch(s, d, 0, s.wide)
    return d


@small
def p(s):
    d = bowl(s, s.wide, left=True)
    d.stem(0, -s.height * DESCENT)
    return d


@small
def q(s):
    d = bowl(s, s.wide, right=True)
    d.stem(s.wide - s.stem, -s.height * DESCENT)
    return d


@small
def r(s):
    d, l = Drawing(s), s.stem / 2
    t = s.height - s.bar / 2
    d.stem(0)
    d.stroke((l, s.height * 0.4), Node(l, t, inner=thin(s)), (s.wide * 0.68, t))
    return d


@small
def t(s):
    d, x = Drawing(s), s.wide * 0.17
    d.stroke((x + s.stem / 2, s.height * 1.27), (x + s.stem / 2, s.bar / 2), (x + s.stem + s.wide * 0.36, s.bar / 2))
    d.bar(0, x + s.stem + s.wide * 0.33, s.height - s.bar / 2)
    return d


@small
def u(s):
    d = Drawing(s)
    arch(s, d, 0, s.wide)
    d.stem(0)
    return d.turned(s.wide, s.height)


@small
def y(s):
    d, w, h = Drawing(s), s.wide * 1.1, s.height
    inset = s.stem * 0.07
    pen, across = slant_width(s, (s.stem / 2, h), (w / 2, 0))
    d.slant((w / 2 - inset, 0), (across / 2, h), pen)
    # The right arm goes on below the line.
    top, low = w - across / 2, w / 2 + inset
    depth = -h * DESCENT
    d.slant((top + (low - top) * (h - depth) / h, depth), (top, h), pen)
    return d
