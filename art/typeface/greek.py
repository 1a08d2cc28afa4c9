"""The Greek letters without their accents; players' names need them."""
from typeface import cyrillic, latin, shapes
from typeface.pen import Drawing, Node
from typeface.shapes import part, slant_width

CAPITALS = {greek: latin.CAPITALS[twin] for greek, twin in zip("ΑΒΕΖΗΙΚΜΝΟΡΤΥΧ", "ABEZHIKMNOPTYX")}
CAPITALS |= {"Γ": cyrillic.ghe, "Π": cyrillic.pe, "Φ": cyrillic.ef}
SMALL = {greek: latin.SMALL[twin] for greek, twin in zip("νορχ", "vopx")}
SMALL |= {"ι": latin.dotless_i, "κ": shapes.K, "π": cyrillic.pe, "φ": cyrillic.small_ef}


def capital(name):
    return lambda make: CAPITALS.setdefault(name, make)


def small(name):
    return lambda make: SMALL.setdefault(name, make)


@capital("Λ")
def lambda_(s):
    return shapes.V(s).turned(s.wide * 1.12, s.height)


@capital("Δ")
def delta(s):
    d = lambda_(s)
    d.bar(s.stem * 0.5, s.wide * 1.12 - s.stem * 0.5, s.bar / 2)
    return d


@capital("Θ")
def theta(s):
    d, w = shapes.O(s), s.wide * 1.03
    d.bar(w * 0.36, w * 0.64, s.height / 2, s.bar * 0.9)
    return d


@capital("Ξ")
def xi(s):
    d, w = Drawing(s), s.wide * 0.92
    for y, inset in ((s.bar / 2, 0), (s.height / 2, 0.1), (s.height - s.bar / 2, 0)):
        d.bar(w * inset, w * (1 - inset), y)
    return d


@capital("Σ")
def sigma(s):
    d, w, h = Drawing(s), s.wide * 0.92, s.height
    for y in (s.bar / 2, h - s.bar / 2):
        d.bar(0, w, y)
    middle = (w * 0.55, h * 0.5)
    pen, across = slant_width(s, (s.stem / 2, h), middle)
    for y in (s.bar * 0.3, h - s.bar * 0.3):
        d.slant((across / 2, y), middle, pen)
    return d


def trident(s, low, high):
    """The fork of Ψ and ψ, with its middle stem between two heights."""
    d, w = Drawing(s), s.wide * 1.4
    l, r, b = s.stem / 2, w - s.stem / 2, s.height * 0.3 if low == 0 else s.bar / 2
    d.stroke((l, s.height), (l, b), (r, b), (r, s.height))
    d.stem((w - s.stem) / 2, low, high)
    return d


@capital("Ψ")
def psi(s):
    return trident(s, 0, s.height)


@capital("Ω")
def omega(s):
    d, w, h = Drawing(s), s.wide * 1.1, s.height
    l, r, t, foot = s.stem / 2, w - s.stem / 2, h - s.bar / 2 + s.over, w * 0.36
    d.stroke((foot, s.bar / 2), Node(foot, h * 0.16, 0), Node(l, h * 0.34, (s.round[0], 60)), (l, t), (r, t), Node(r, h * 0.34, (s.round[0], 60)), Node(w - foot, h * 0.16, 0), (w - foot, s.bar / 2))
    for left, right in ((0, foot + s.stem / 2), (w - foot - s.stem / 2, w)):
        d.bar(left, right, s.bar / 2)
    return d


@small("α")
def small_alpha(s):
    d = latin.bowl(s, s.wide, right=True)
    d.stem(s.wide - s.stem)
    return d


@small("β")
def small_beta(s):
    from typeface.accents import sharp_s
    d = sharp_s(s)
    d.stem(0, -s.height * latin.DESCENT, s.height * 0.5)
    d.bar(s.stem / 2, s.wide * 0.5, s.bar / 2)
    return d


@small("γ")
def small_gamma(s):
    d, w = shapes.V(s), s.wide * 1.12
    d.stem((w - s.stem) / 2, -s.height * latin.DESCENT, s.stem * 0.7)
    return d


@small("δ")
def small_delta(s):
    d, w, h = Drawing(s), s.wide, s.height
    l, r, _, _, _ = part(s, w)
    d.ring(0, -s.over, w, h)
    top = h * latin.ASCENT - s.bar / 2
    d.stroke((r, h * 0.5), Node(r, h * 0.96, (40, 120)), Node(l, h * 1.16, (40, 90)), (l, top), (w * 0.9, top), round=(90, 80))
    return d


@small("ε")
def small_epsilon(s):
    return cyrillic.ze(s).mirrored(s.wide * 0.97)


def tailed(*path):
    """ζ and ξ: a stroke from above down to a hook below the line. Path in parts of width and height."""
    def draw(s):
        d, w, h = Drawing(s.crowded()), s.wide * 0.86, s.height
        l, r = s.stem / 2, w - s.stem / 2
        low = -h * latin.DESCENT + s.bar / 2
        d.bar(0, w, h * latin.ASCENT - s.bar / 2)
        for piece in path:
            d.stroke(*[(l + (r - l) * x, h * y) for x, y in piece], round=(s.round[0] * 0.9, s.round[1] * 0.8))
        d.stroke((l, h * 0.4), (l, s.bar / 2), (r, s.bar / 2), (r, low), (w * 0.45, low), round=(s.round[0] * 0.8, s.round[1] * 0.6))
        return d
    return draw


SMALL |= {"ζ": tailed(((1, 1.3), (0, 0.55), (0, 0.2))), "ξ": tailed(((0.9, 0.72), (0.05, 0.72), (0.05, 1.28)), ((0.9, 0.72), (0, 0.72), (0, 0.3)))}


@small("η")
def small_eta(s):
    d = Drawing(s)
    d.stem(0)
    latin.arch(s, d, 0, s.wide, -s.height * latin.DESCENT)
    return d


@small("θ")
def small_theta(s):
    d, w, high = Drawing(s), s.wide, s.height * latin.ASCENT
    d.ring(0, -s.over, w, high)
    d.bar(s.stem / 2, w - s.stem / 2, high / 2, s.bar * 0.9)
    return d


@small("λ")
def small_lambda(s):
    d, w, h = Drawing(s), s.wide * 1.08, s.height * latin.ASCENT
    pen, across = slant_width(s, (w - s.stem / 2, 0), (w * 0.2, h))
    d.slant((w - across / 2, 0), (w * 0.2, h), pen)
    pen, across = slant_width(s, (s.stem / 2, 0), (w * 0.5, h * 0.6))
    d.slant((across / 2, 0), (w * 0.52, h * 0.57), pen)
    return d


@small("μ")
def small_mu(s):
    d = latin.u(s)
    d.stem(0, -s.height * latin.DESCENT)
    return d


@small("ς")
def final_sigma(s):
    d, w, h = Drawing(s), s.wide * 0.92, s.height
    l, r, b, t, end = part(s, w)
    low = -h * latin.DESCENT + s.bar / 2
    d.stroke((r, h - end), (r, t), (l, t), (l, b), (r, b), (r, low), (w * 0.45, low), round=(s.round[0], s.round[1] * 0.7))
    return d


@small("σ")
def small_sigma(s):
    d = shapes.O(s.but(over=0))
    d.bar(s.wide * 0.5, s.wide * 1.2, s.height - s.bar / 2)
    return d


@small("τ")
def small_tau(s):
    return shapes.T(s, 0.9)


@small("υ")
def small_upsilon(s):
    return latin.U(s)


@small("ψ")
def small_psi(s):
    return trident(s, -s.height * latin.DESCENT, s.height * latin.ASCENT)


@small("ω")
def small_omega(s):
    d, w = Drawing(s), s.wide * 1.5
    l, r, b, m = s.stem / 2, w - s.stem / 2, s.bar / 2, w / 2
    for a, c in ((l, m), (m, r)):
        d.stroke((a, s.height if a == l else s.height * 0.8), (a, b), (c, b), (c, s.height if c == r else s.height * 0.8), round=(s.round[0] * 0.85, s.round[1]))
    return d
