"""Draws letters with a broad, squared pen: strokes that turn in round corners, and straight-edged shapes.

Letters are drawn in thousandths of an em, Y up from the baseline, X from the letter's own left edge. A contour is a list
of (x, y, on the curve); filled parts run clockwise, holes against the clock, as TrueType wants it.
"""
from copy import copy

import numpy as np

TENSION = 0.57      # how far a corner bulges: 0.41 is a circle, 1 a sharp edge
LEAST_INNER = 0.16  # smallest inner corner, in parts of the stroke's width


class Size:
    """What all letters of a kind share: height, width of an H or n, widths of stems and bars, corners, overshoot of round letters."""

    def __init__(self, height, wide, stem, bar, round, over=8):
        self.height, self.wide, self.stem, self.bar, self.round, self.over = height, wide, stem, bar, round, over

    def but(self, **changes):
        changed = copy(self)
        changed.__dict__.update(changes)
        return changed

    def crowded(self):
        """For letters with three bars above each other: they need thinner ones."""
        return self.but(bar=self.bar * 0.93)


class Node:
    """A bend of a stroke. round: how far from the outer corner the curve begins, across and up; inner: the same for the
    inner corner, else it follows; width: of the stroke from here on."""

    def __init__(self, x, y, round=None, inner=None, width=None):
        self.at, self.round, self.inner, self.width = np.array([x, y], float), round, inner, width


class Drawing:
    def __init__(self, size):
        self.size, self.contours = size, []

    def poly(self, *points):
        points = [(float(x), float(y), True) for x, y in points]
        if area(points) > 0:
            points.reverse()
        self.contours.append(points)

    def box(self, left, low, right, high):
        self.poly((left, low), (left, high), (right, high), (right, low))

    def stem(self, x, low=0, high=None, width=None):
        """x: left edge."""
        self.box(x, low, x + (width or self.size.stem), self.size.height if high is None else high)

    def bar(self, left, right, y, width=None):
        """y: the middle."""
        half = (width or self.size.bar) / 2
        self.box(left, y - half, right, y + half)

    def stroke(self, *nodes, round=None, closed=False, start=None, end=None, width=None):
        """A stroke along the middle line through nodes. start, end: "flat" cuts along X, "upright" along Y, else straight across."""
        nodes = [n if isinstance(n, Node) else Node(*n) for n in nodes]
        round = self.size.round if round is None else round
        ways, widths = [], []
        count = len(nodes)
        for i in range(count if closed else count - 1):
            way = nodes[(i + 1) % count].at - nodes[i].at
            way = way / np.hypot(*way)
            ways.append(way)
            widths.append(nodes[i].width or width or self.width(way))
        sides = []
        for side in (1, -1):
            lines = [(nodes[i].at + side * normal(way) * thick / 2, way) for i, (way, thick) in enumerate(zip(ways, widths))]
            vertices = []
            for i in range(count):
                if closed or 0 < i < count - 1:
                    vertices.append(cross(lines[i - 1], lines[i % len(lines)]))
                else:
                    cut = start if i == 0 else end
                    line = lines[0 if i == 0 else -1]
                    across = {"flat": np.array([1.0, 0]), "upright": np.array([0, 1.0]), None: normal(line[1])}[cut]
                    vertices.append(cross(line, (nodes[i].at, across)))
            sides.append(vertices)
        legs = [[None] * count, [None] * count]
        for i in range(count):
            if not (closed or 0 < i < count - 1):
                continue
            before, after = ways[i - 1], ways[i % len(ways)]
            turn = before[0] * after[1] - before[1] * after[0]
            outer, inner = (1, 0) if turn > 0 else (0, 1)
            wanted = round if nodes[i].round is None else nodes[i].round
            wanted = (wanted, wanted) if np.isscalar(wanted) else wanted
            if wanted == (0, 0):
                continue
            a, b = (abs(way[0]) * wanted[0] + abs(way[1]) * wanted[1] for way in (before, after))
            legs[outer][i] = [a, b]
            corner, other = sides[outer][i], sides[inner][i]
            least = LEAST_INNER * min(widths[i - 1], widths[i % len(widths)])
            if nodes[i].inner is None:
                legs[inner][i] = [max(least, np.dot(other - (corner - before * a), before)), max(least, np.dot(corner + after * b - other, after))]
            else:
                across, up = (nodes[i].inner,) * 2 if np.isscalar(nodes[i].inner) else nodes[i].inner
                legs[inner][i] = [abs(way[0]) * across + abs(way[1]) * up for way in (before, after)]
        outlines = [bent(vertices, own, ways, closed) for vertices, own in zip(sides, legs)]
        if closed:
            self.contours += [outlines[0], outlines[1][::-1]]
        else:
            self.contours.append(outlines[0] + outlines[1][::-1])

    def width(self, way):
        """Of a stroke that runs this way: a slanting one is a little lighter, since it looks heavier."""
        x, y = abs(way[0]), abs(way[1])
        return (self.size.stem * y * y + self.size.bar * x * x) / (x * x + y * y) * (1 - 0.10 * min(1, 4 * x * y))

    def ring(self, left, low, right, high, round=None, **more):
        v, h = self.size.stem / 2, self.size.bar / 2
        self.stroke((left + v, low + h), (left + v, high - h), (right - v, high - h), (right - v, low + h), closed=True, round=round, **more)

    def slant(self, low, high, width=None):
        """A slanting stroke between two points, cut flat at both ends."""
        self.stroke(low, high, start="flat", end="flat", width=width)

    # What has been drawn, changed as a whole

    def moved(self, x=0, y=0):
        self.contours = [[(a + x, b + y, on) for a, b, on in c] for c in self.contours]
        return self

    def turned(self, width, height):
        """By half a turn within a box."""
        self.contours = [[(width - a, height - b, on) for a, b, on in c] for c in self.contours]
        return self

    def mirrored(self, width):
        self.contours = [[(width - a, b, on) for a, b, on in reversed(c)] for c in self.contours]
        return self

    def add(self, other, x=0, y=0):
        self.contours += [[(a + x, b + y, on) for a, b, on in c] for c in other.contours]
        return self


def normal(way):
    """To the left of a way."""
    return np.array([-way[1], way[0]])


def cross(a, b):
    """Where two lines (point, way) meet; for parallel ones the point of the second."""
    (p, u), (q, w) = a, b
    det = u[0] * w[1] - u[1] * w[0]
    if abs(det) < 1e-9:
        return np.array(q, float)
    d = q - p
    return p + u * ((d[0] * w[1] - d[1] * w[0]) / det)


def bent(vertices, legs, ways, closed):
    """A line through vertices with its corners rounded."""
    count = len(vertices)
    legs = [leg and list(leg) for leg in legs]
    for i in range(count if closed else count - 1):     # two curves share what is between them
        k = (i + 1) % count
        room = np.hypot(*(vertices[k] - vertices[i]))
        out, into = (legs[i][1] if legs[i] else 0), (legs[k][0] if legs[k] else 0)
        if out + into > room:
            if legs[i]:
                legs[i][1] *= room / (out + into)
            if legs[k]:
                legs[k][0] *= room / (out + into)
    outline = []
    for i, vertex in enumerate(vertices):
        if not legs[i]:
            outline.append((*vertex, True))
            continue
        first, last = vertex - ways[i - 1] * legs[i][0], vertex + ways[i % len(ways)] * legs[i][1]
        outline += [(*first, True), (*(first + (vertex - first) * TENSION), False), (*(last + (vertex - last) * TENSION), False), (*last, True)]
    return outline


def area(points):
    x, y = np.array([p[0] for p in points]), np.array([p[1] for p in points])
    return np.sum(x * np.roll(y, -1) - np.roll(x, -1) * y) / 2


def flat(contour, steps=6):
    """A contour as a polygon."""
    points, count = [], len(contour)
    full = []
    for i, (x, y, on) in enumerate(contour):
        full.append((x, y, on))
        a, b, also = contour[(i + 1) % count]
        if not on and not also:
            full.append(((x + a) / 2, (y + b) / 2, True))
    while not full[0][2]:
        full = full[1:] + full[:1]
    i, count = 0, len(full)
    while i < count:
        x, y, _ = full[i]
        points.append((x, y))
        if not full[(i + 1) % count][2]:
            (cx, cy, _), (ex, ey, _) = full[(i + 1) % count], full[(i + 2) % count]
            for t in np.arange(1, steps) / steps:
                points.append((x * (1 - t) ** 2 + cx * 2 * t * (1 - t) + ex * t * t, y * (1 - t) ** 2 + cy * 2 * t * (1 - t) + ey * t * t))
            i += 1
        i += 1
    return np.array(points)
