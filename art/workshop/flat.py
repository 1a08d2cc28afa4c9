"""Flat pictures: shapes as distance fields, noise, and the writer of PNG files.

A picture's middle is (0, 0), X points right and Y up, and its height is 100 units. An image is an array of rows of red, green,
blue and alpha from 0 to 1, in sRGB and not premultiplied.
"""
import os
import struct
import zlib

import numpy as np


class Shape:
    """distance: from x and y to the signed distance to the outline, negative inside. Shapes combine with |, & and -."""

    def __init__(self, distance):
        self.distance = distance

    def __or__(self, other):
        return Shape(lambda x, y: np.minimum(self.distance(x, y), other.distance(x, y)))

    def __and__(self, other):
        return Shape(lambda x, y: np.maximum(self.distance(x, y), other.distance(x, y)))

    def __sub__(self, other):
        return Shape(lambda x, y: np.maximum(self.distance(x, y), -other.distance(x, y)))

    def moved(self, right, up):
        return Shape(lambda x, y: self.distance(x - right, y - up))

    def turned(self, degrees):
        """Clockwise about the middle."""
        c, s = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
        return Shape(lambda x, y: self.distance(c * x - s * y, s * x + c * y))

    def scaled(self, factor):
        return Shape(lambda x, y: self.distance(x / factor, y / factor) * factor)

    def grown(self, by):
        return Shape(lambda x, y: self.distance(x, y) - by)

    def outline(self, width):
        return Shape(lambda x, y: np.abs(self.distance(x, y)) - width / 2)

    def both_sides(self):
        return self | Shape(lambda x, y: self.distance(-x, y))

    def around(self, count, start=0):
        return union(self.turned(start + 360 * k / count) for k in range(count))

    def over(self, other, gap=4):
        """This shape in front of another, with a clear line between them."""
        return self | (other - self.grown(gap))

    def cover(self, width, height):
        """How much of each pixel the shape covers."""
        return np.clip(0.5 - self.distance(*grid(width, height)) * height / 100, 0, 1)


def union(shapes):
    shapes = list(shapes)
    return Shape(lambda x, y: np.min([shape.distance(x, y) for shape in shapes], axis=0))


def disc(radius, x=0, y=0):
    return Shape(lambda a, b: np.hypot(a - x, b - y) - radius)


def ring(radius, width, x=0, y=0):
    return disc(radius, x, y).outline(width)


def box(width, height, x=0, y=0, corner=2):
    def distance(a, b):
        dx, dy = np.abs(a - x) - width / 2 + corner, np.abs(b - y) - height / 2 + corner
        return np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) + np.minimum(np.maximum(dx, dy), 0) - corner
    return Shape(distance)


def line(width, *points):
    """A stroke with round ends through the points."""
    return Shape(lambda x, y: np.min([to_segment(x, y, a, b) for a, b in zip(points, points[1:])], axis=0) - width / 2)


def polygon(*points, corner=1.5):
    """corner: the radius by which the outline is grown and rounded."""
    def distance(x, y):
        edges = list(zip(points, points[1:] + points[:1]))
        inside = np.zeros(x.shape, bool)
        for (ax, ay), (bx, by) in edges:
            if ay != by:
                inside ^= ((ay > y) != (by > y)) & (x < ax + (y - ay) * (bx - ax) / (by - ay))
        return np.min([to_segment(x, y, a, b) for a, b in edges], axis=0) * np.where(inside, -1, 1) - corner
    return Shape(distance)


def arc(radius, width, start, end):
    """A stroke along a circle, clockwise from `start` to `end` degrees; 0 is up."""
    return line(width, *[polar(radius, angle) for angle in np.linspace(start, end, 2 + int(abs(end - start) / 4))])


def star(points, outer, inner, corner=1.5):
    return polygon(*star_corners(points, outer, inner), corner=corner)


def star_corners(points, outer, inner):
    return [polar(inner if k % 2 else outer, 180 * k / points) for k in range(2 * points)]


def polar(radius, degrees):
    return radius * np.sin(np.radians(degrees)), radius * np.cos(np.radians(degrees))


def to_segment(x, y, a, b):
    dx, dy = b[0] - a[0], b[1] - a[1]
    share = np.clip(((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy), 0, 1)
    return np.hypot(x - a[0] - share * dx, y - a[1] - share * dy)


def grid(width, height):
    """X and Y of every pixel's middle."""
    return np.meshgrid((np.arange(width) + 0.5 - width / 2) * 100 / height, (height / 2 - 0.5 - np.arange(height)) * 100 / height)


def smooth(value, start, end):
    """0 at `start`, 1 at `end`, and without a kink at either."""
    share = np.clip((value - start) / (end - start), 0, 1)
    return share * share * (3 - 2 * share)


def noise(x, y, seed, octaves=4):
    """Clouds from 0 to 1 whose largest are one unit wide."""
    table = np.random.default_rng(seed).random((64, 64))
    total = 0
    for k in range(octaves):
        a, b = x * 2 ** k + 7.3 * k, y * 2 ** k + 3.1 * k
        i, j = np.floor(a).astype(int), np.floor(b).astype(int)
        u, v = smooth(a - i, 0, 1), smooth(b - j, 0, 1)
        low, high = (table[i % 64, row % 64] * (1 - u) + table[(i + 1) % 64, row % 64] * u for row in (j, j + 1))
        total = total + (low * (1 - v) + high * v) / 2 ** k
    return total / (2 - 2 ** (1 - octaves))


def blurred(values, pixels):
    """A Gaussian blur of one channel."""
    kernel = np.exp(-0.5 * (np.arange(-int(3 * pixels), int(3 * pixels) + 1) / pixels) ** 2)
    for axis in (0, 1):
        values = np.apply_along_axis(np.convolve, axis, values, kernel / kernel.sum(), "same")
    return values


def rgb(text):
    return np.array([int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)])


def ramp(values, *stops):
    """Colours for values, between stops of (value, "rrggbb")."""
    places, colors = [place for place, _ in stops], np.array([rgb(color) for _, color in stops])
    return np.stack([np.interp(values, places, colors[:, k]) for k in range(3)], -1)


def image(alpha, color=(1, 1, 1)):
    return np.dstack([np.broadcast_to(color, (*alpha.shape, 3)), np.clip(alpha, 0, 1)])


def stacked(*images):
    """Images over each other, the lowest first."""
    color, alpha = 0, 0
    for layer in images:
        own = layer[..., 3:]
        color, alpha = layer[..., :3] * own + color * (1 - own), own + alpha * (1 - own)
    return np.dstack([color / np.maximum(alpha, 1e-6), alpha])


def save(path, pixels):
    """Writes an image with as few channels as it needs."""
    data = np.round(np.clip(pixels, 0, 1) * 255).astype(np.uint8)
    is_grey, is_opaque = (data[..., :3] == data[..., :1]).all(), (data[..., 3] == 255).all()
    kind, channels = (4, [0, 3]) if is_grey else (2, [0, 1, 2]) if is_opaque else (6, [0, 1, 2, 3])
    data = data[..., channels]
    height, width = data.shape[:2]
    # Filter 1 stores each pixel as its difference from the one on its left.
    rows = np.diff(data, axis=1, prepend=np.zeros_like(data[:, :1])).reshape(height, -1)
    rows = np.hstack([np.ones((height, 1), np.uint8), rows])
    chunks = (b"IHDR", struct.pack(">IIBBBBB", width, height, 8, kind, 0, 0, 0)), (b"IDAT", zlib.compress(rows.tobytes(), 9)), (b"IEND", b"")
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path, "wb") as file:
        file.write(b"\x89PNG\r\n\x1a\n")
        for name, body in chunks:
            file.write(struct.pack(">I", len(body)) + name + body + struct.pack(">I", zlib.crc32(name + body)))
