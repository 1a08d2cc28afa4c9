"""The Cyrillic letters without their accents. Most small ones are small capitals, as the script wants it."""
from typeface import latin, shapes
from typeface.pen import Drawing, Node
from typeface.shapes import part, slant_width

CAPITALS, SMALL = {}, {}


def both(capital, *more):
    """Draws a capital and its small letter."""
    def keep(make):
        CAPITALS[capital] = SMALL[capital.lower()] = make
        for other in more:
            (CAPITALS if other.isupper() else SMALL)[other] = make
        return make
    return keep


for cyrillic, twin in zip("АЕКМОРСТХІЈЅ", "AEKMOPCTXIJS"):
    CAPITALS[cyrillic] = latin.CAPITALS[twin]
for cyrillic, twin in zip("аеорсухіјѕ", "aeopcyxijs"):
    SMALL[cyrillic] = latin.SMALL[twin]
SMALL |= {"к": shapes.K, "м": shapes.M, "т": lambda s: shapes.T(s, 0.98)}
both("В")(shapes.B)
both("Н")(shapes.H)


def foot(s, d, x):
    """A foot below the line, its right edge at x."""
    d.box(x - s.stem * 0.88, -s.height * 0.09 - s.bar * 0.55, x, s.bar / 2)


def soft(s, d, left, width, high=0.56):
    """The sign ь: a stem with a bow at its foot."""
    l, r, b = left + s.stem / 2, left + width - s.stem / 2, s.bar / 2
    d.stem(left)
    d.stroke((l, s.height * high), (r, s.height * high), (r, b), (l, b), round=(s.round[0], s.round[1] * 0.85))


@both("Б")
def be(s):
    d = Drawing(s)
    soft(s, d, 0, s.wide * 1.01, 0.57)
    d.bar(s.stem / 2, s.wide * 0.92, s.height - s.bar / 2)
    return d


def small_be(s):
    s = s.crowded()
    d, w = Drawing(s), s.wide * 1.02
    l, r, b, t, _ = part(s, w)
    d.ring(0, -s.over, w, s.height)
    top = s.height * latin.ASCENT - s.bar / 2
    d.stroke((l, s.height * 0.5), (l, top), (r + s.stem * 0.35, top), round=(s.round[0], s.round[1]))
    return d


SMALL["б"] = small_be


@both("Г")
def ghe(s):
    d = Drawing(s)
    d.stem(0)
    d.bar(s.stem / 2, s.wide * 0.82, s.height - s.bar / 2)
    return d


@both("Ґ")
def ghe_upturned(s):
    d, w = ghe(s), s.wide * 0.82
    d.box(w - s.stem * 0.9, s.height - s.bar / 2, w, s.height * 1.13)
    return d


def leg(s, d, left, top):
    """The left leg of Л and Д: leans in to its upper end."""
    pen, across = slant_width(s, (left + s.stem / 2, 0), (top + s.stem / 2, s.height))
    d.slant((left + across / 2, 0), (top + across / 2, s.height), pen)


@both("Д")
def de(s):
    d, w = Drawing(s), s.wide * 1.24
    inner = w * 0.075
    top, right = w * 0.24, w - inner
    leg(s, d, inner, top)
    d.stem(right - s.stem)
    d.bar(top + s.stem / 2, right - s.stem / 2, s.height - s.bar / 2)
    d.bar(0, w, s.bar / 2)
    width = s.stem * 0.88
    for x in (width, w):
        foot(s, d, x)
    return d


@both("Ж")
def zhe(s):
    d, w, h = Drawing(s), s.wide * 1.62, s.height
    middle = w / 2
    d.stem(middle - s.stem / 2, width=s.stem * 0.95)
    for side in (0, 1):
        arm, joint = (s.stem / 2, h), (middle - s.stem * 0.25, h * 0.37)
        pen, across = slant_width(s, joint, arm, 0.94)
        top = (across / 2 + w * 0.015, h)
        share = 0.3
        begin = (joint[0] + (top[0] - joint[0]) * share, joint[1] + (h - joint[1]) * share)
        flip = (lambda p: (w - p[0], p[1])) if side else (lambda p: p)
        d.slant(flip(joint), flip(top), pen)
        pen, across = slant_width(s, (s.stem / 2, 0), begin, 0.94)
        d.slant(flip((across / 2, 0)), flip(begin), pen)
    return d


@both("З")
def ze(s):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * 0.97, s.height
    l, r, b, t, end = part(s, w, 0.26)
    m, upper = h * 0.52, r - w * 0.03
    round = (s.round[0], s.round[1] * 0.82)
    d.stroke((l + w * 0.03, h - end), (l + w * 0.03, t), (upper, t), (upper, m), (w * 0.36, m), round=round)
    d.stroke((w * 0.36, m), (r, m), (r, b), (l, b), (l, end), round=round)
    return d


@both("И")
def i(s):
    return latin.N(s).mirrored(s.wide * 1.05)


@both("Л")
def el(s):
    d, w = Drawing(s), s.wide * 1.08
    leg(s, d, 0, w * 0.2)
    d.stem(w - s.stem)
    d.bar(w * 0.2 + s.stem / 2, w - s.stem / 2, s.height - s.bar / 2)
    return d


@both("П")
def pe(s):
    d, w = Drawing(s), s.wide
    d.stem(0)
    d.stem(w - s.stem)
    d.bar(s.stem / 2, w - s.stem / 2, s.height - s.bar / 2)
    return d


def u(s):
    d, w, h = Drawing(s), s.wide * 1.08, s.height
    # The right arm goes down to the line, the left one ends on it.
    low = w * 0.2
    pen, across = slant_width(s, (low, 0), (w - s.stem / 2, h))
    top = w - across / 2
    d.slant((low, 0), (top, h), pen)
    y = h * 0.34
    x = low + (top - low) * y / h
    pen, across = slant_width(s, (x, y), (s.stem / 2, h))
    d.slant((x, y), (across / 2, h), pen)
    return d


CAPITALS["У"] = u


@both("Ф")
def ef(s):
    d, w, h = Drawing(s), s.wide * 1.42, s.height
    d.ring(0, h * 0.13, w, h * 0.89, round=(s.round[0], s.round[1] * 0.85))
    d.stem((w - s.stem) / 2)
    return d


def small_ef(s):
    d, w, h = Drawing(s), s.wide * 1.48, s.height
    d.ring(0, 0, w, h)
    d.stem((w - s.stem) / 2, -h * latin.DESCENT, h * latin.ASCENT)
    return d


SMALL["ф"] = small_ef


@both("Ц")
def tse(s):
    d, w = Drawing(s), s.wide
    d.stem(0)
    d.stem(w - s.stem)
    d.bar(s.stem / 2, w + s.stem * 0.55, s.bar / 2)
    foot(s, d, w + s.stem * 0.55)
    return d


@both("Џ")
def dzhe(s):
    d, w = Drawing(s), s.wide
    d.stem(0)
    d.stem(w - s.stem)
    d.bar(s.stem / 2, w - s.stem / 2, s.bar / 2)
    foot(s, d, w / 2 + s.stem * 0.44)
    return d


@both("Ч")
def che(s):
    d, w, h = Drawing(s), s.wide * 0.96, s.height
    l, r, _, _, _ = part(s, w)
    d.stroke((l, h), (l, h * 0.4), (r, h * 0.4), round=(s.round[0], s.round[1] * 0.9))
    d.stem(w - s.stem)
    return d


def three(s):
    """Three stems on a bar, and their whole width."""
    d, w = Drawing(s), s.wide * 1.5
    for x in (0, (w - s.stem) / 2, w - s.stem):
        d.stem(x)
    d.bar(s.stem / 2, w - s.stem / 2, s.bar / 2)
    return d, w


@both("Ш")
def sha(s):
    return three(s)[0]


@both("Щ")
def shcha(s):
    d, w = three(s)
    d.bar(w - s.stem, w + s.stem * 0.55, s.bar / 2)
    foot(s, d, w + s.stem * 0.55)
    return d


@both("Ь")
def soft_sign(s):
    d = Drawing(s)
    soft(s, d, 0, s.wide * 0.98)
    return d


@both("Ъ")
def hard_sign(s):
    d, x = Drawing(s), s.wide * 0.24
    soft(s, d, x, s.wide * 0.98)
    d.bar(0, x + s.stem / 2, s.height - s.bar / 2)
    return d


@both("Ы")
def yery(s):
    d, w = Drawing(s), s.wide * 1.4
    soft(s, d, 0, s.wide * 0.93)
    d.stem(w - s.stem)
    return d


@both("Э")
def e(s):
    d, w = shapes.C(s).mirrored(s.wide), s.wide
    d.bar(w * 0.34, w - s.stem / 2, s.height * 0.5)
    return d


@both("Є")
def ie(s):
    d = shapes.C(s)
    d.bar(s.stem / 2, s.wide * 0.66, s.height * 0.5)
    return d


@both("Ю")
def yu(s):
    d, w = Drawing(s), s.wide * 1.42
    left = w - s.wide * 0.96
    d.stem(0)
    d.bar(s.stem / 2, left + s.stem / 2, s.height * 0.5)
    d.ring(left, -s.over, w, s.height + s.over)
    return d


@both("Я")
def ya(s):
    return latin.R(s).mirrored(s.wide * 1.03)


@both("Љ")
def lje(s):
    d, x = el(s), s.wide * 1.08 - s.stem
    soft(s, d, x, s.wide * 0.94)
    return d


@both("Њ")
def nje(s):
    d, x = shapes.H(s), s.wide - s.stem
    soft(s, d, x, s.wide * 0.94, 0.515)
    return d


def hooked(s, d, x, low):
    """The bow of Ђ and ђ: from the stem over to the right and down to `low`."""
    l, r, t = x + s.stem / 2, x + s.wide * 0.98 - s.stem / 2, s.height * 0.6
    d.stroke((l, t), (r, t), (r, low), *([(r - s.wide * 0.36, low)] if low > 0 or low < 0 else []), round=(s.round[0] * 0.9, s.round[1] * 0.85))


def djerv(s):
    d, x = Drawing(s), s.wide * 0.26
    d.stem(x)
    d.bar(0, s.wide * 0.95, s.height - s.bar / 2)
    hooked(s, d, x, s.bar / 2)
    return d


def tshe(s):
    d, x, w = Drawing(s), s.wide * 0.26, s.wide * 1.2
    l, r, t = x + s.stem / 2, w - s.stem / 2, s.height * 0.6
    d.stem(x)
    d.bar(0, s.wide * 0.95, s.height - s.bar / 2)
    d.stroke((l, t), (r, t), (r, 0))
    return d


def small_tshe(s):
    d = latin.h(s).moved(s.wide * 0.1)
    d.bar(0, s.wide * 0.1 + s.stem + s.wide * 0.3, s.height * 1.2, s.bar * 0.85)
    return d


def small_djerv(s):
    d, x = Drawing(s), s.wide * 0.1
    l, r, t, low = x + s.stem / 2, x + s.wide - s.stem / 2, s.height - s.bar / 2, -s.height * latin.DESCENT + s.bar / 2
    d.stem(x, 0, s.height * latin.ASCENT)
    d.stroke((l, s.height * 0.4), Node(l, t, inner=latin.thin(s)), (r, t), (r, low), (r - s.wide * 0.42, low))
    d.bar(0, x + s.stem + s.wide * 0.3, s.height * 1.2, s.bar * 0.85)
    return d


CAPITALS |= {"Ђ": djerv, "Ћ": tshe}
SMALL |= {"ђ": small_djerv, "ћ": small_tshe}
