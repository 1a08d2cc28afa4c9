"""Letters that Latin and Cyrillic share, and capitals that also serve as small letters: each draws at the size it is given."""
from typeface.pen import Drawing, Node


def part(s, width, height=0.3):
    """Where a stroke's ends come to rest: left, right, low and high middle lines, and the length of an open end."""
    return s.stem / 2, width - s.stem / 2, s.bar / 2 - s.over, s.height - s.bar / 2 + s.over, s.height * height


def slant_width(s, low, high, weight=1.0):
    """(pen width, width along X) of a slanting stroke."""
    x, y = abs(high[0] - low[0]), abs(high[1] - low[1])
    length = (x * x + y * y) ** 0.5
    width = Drawing(s).width((x / length, y / length)) * weight
    return width, width * length / y


def A(s, wide=1.14):
    d, w = Drawing(s), s.wide * wide
    inset = s.stem * 0.07
    pen, across = slant_width(s, (s.stem / 2, 0), (w / 2, s.height))
    for x, top in ((across / 2, w / 2 - inset), (w - across / 2, w / 2 + inset)):
        d.slant((x, 0), (top, s.height), pen)
    low = s.height * 0.235
    d.bar(w * 0.2, w * 0.8, low, s.bar * 0.92)
    return d


def B(s):
    d, w, h = Drawing(s), s.wide * 1.02, s.height
    l, r, b, t, _ = part(s, w)
    b, t = s.bar / 2, h - s.bar / 2
    m = h * 0.52
    upper = r - w * 0.035
    d.stem(0)
    rx, ry = s.round[0], s.round[1] * 0.8
    d.stroke((l, t), (upper, t), (upper, m), (l, m), round=(rx, ry))
    d.stroke((l, m), (r, m), (r, b), (l, b), round=(rx, ry))
    return d


def C(s, wide=1.0):
    d, w = Drawing(s), s.wide * wide
    l, r, b, t, end = part(s, w)
    d.stroke((r, s.height - end), (r, t), (l, t), (l, b), (r, b), (r, end))
    return d


def D(s):
    d, w = Drawing(s), s.wide * 1.03
    l, r, _, _, _ = part(s, w)
    b, t = s.bar / 2, s.height - s.bar / 2
    d.stem(0)
    d.stroke((l, t), (r, t), (r, b), (l, b))
    return d


def E(s, wide=0.86):
    d, w = Drawing(s), s.wide * wide
    d.stem(0)
    for y, x in ((s.bar / 2, w), (s.height * 0.515, w * 0.93), (s.height - s.bar / 2, w)):
        d.bar(s.stem / 2, x, y)
    return d


def H(s):
    d, w = Drawing(s), s.wide
    d.stem(0)
    d.stem(w - s.stem)
    d.bar(s.stem / 2, w - s.stem / 2, s.height * 0.515)
    return d


def I(s):
    d = Drawing(s)
    d.stem(0)
    return d


def K(s, wide=1.07):
    d, w, h = Drawing(s), s.wide * wide, s.height
    d.stem(0)
    joint = (s.stem * 0.8, h * 0.36)
    pen, across = slant_width(s, joint, (w - s.stem / 2, h))
    top = (w - across / 2 - w * 0.02, h)
    d.slant(joint, top, pen)
    share = 0.3
    begin = (joint[0] + (top[0] - joint[0]) * share, joint[1] + (h - joint[1]) * share)
    pen, across = slant_width(s, (w - s.stem / 2, 0), begin)
    d.slant((w - across / 2, 0), begin, pen)
    return d


def M(s):
    d, w, h = Drawing(s), s.wide * 1.26, s.height
    d.stem(0)
    d.stem(w - s.stem)
    foot = h * 0.22
    pen, across = slant_width(s, (s.stem / 2, h), (w / 2, foot), 0.93)
    for x in (across / 2, w - across / 2):
        d.slant((w / 2, foot), (x, h), pen)
    return d


def O(s, wide=1.03):
    d = Drawing(s)
    d.ring(0, -s.over, s.wide * wide, s.height + s.over)
    return d


def P(s):
    d, w, h = Drawing(s), s.wide, s.height
    l, r, _, _, _ = part(s, w)
    d.stem(0)
    d.stroke((l, h - s.bar / 2), (r, h - s.bar / 2), (r, h * 0.43), (l, h * 0.43), round=(s.round[0], s.round[1] * 0.9))
    return d


def S(s, wide=0.98):
    s = s.crowded()
    d, w, h = Drawing(s), s.wide * wide, s.height
    l, r, b, t, _ = part(s, w)
    end, lean, m = h * 0.27, h * 0.035, h * 0.51
    spine = (w, s.round[1] * 0.88)
    d.stroke((r, h - end), (r, t), Node(l, t, (s.round[0], s.round[1] * 0.85)), Node(l, m + lean, spine), Node(r, m - lean, spine),
             Node(r, b, (s.round[0], s.round[1] * 0.85)), (l, b), (l, end))
    return d


def T(s, wide=1.0):
    d, w = Drawing(s), s.wide * wide
    d.bar(0, w, s.height - s.bar / 2)
    d.stem((w - s.stem) / 2)
    return d


def V(s, wide=1.12):
    d, w = Drawing(s), s.wide * wide
    inset = s.stem * 0.07
    pen, across = slant_width(s, (s.stem / 2, s.height), (w / 2, 0))
    for x, low in ((across / 2, w / 2 - inset), (w - across / 2, w / 2 + inset)):
        d.slant((low, 0), (x, s.height), pen)
    return d


def W(s, wide=1.62):
    d, w, h = Drawing(s), s.wide * wide, s.height
    inset = s.stem * 0.05
    foot = w * 0.27
    pen, across = slant_width(s, (s.stem / 2, h), (foot, 0), 0.93)
    for side in (0, 1):
        for x, low, top in ((across / 2, foot - inset, h), (w / 2 - inset * side, foot + inset, h)):
            x, low = (w - x, w - low) if side else (x, low)
            d.slant((low, 0), (x, top), pen)
    return d


def X(s, wide=1.08):
    d, w, h = Drawing(s), s.wide * wide, s.height
    pen, across = slant_width(s, (s.stem / 2, 0), (w - s.stem / 2, h))
    inset = w * 0.025
    d.slant((across / 2, 0), (w - across / 2 - inset, h), pen)
    d.slant((w - across / 2, 0), (across / 2 + inset, h), pen)
    return d


def Z(s, wide=0.92):
    d, w, h = Drawing(s), s.wide * wide, s.height
    d.bar(w * 0.02, w * 0.98, h - s.bar / 2)
    d.bar(0, w, s.bar / 2)
    pen, across = slant_width(s, (s.stem / 2, 0), (w - s.stem / 2, h))
    d.slant((across / 2, s.bar * 0.3), (w * 0.98 - across / 2, h - s.bar * 0.3), pen)
    return d
