"""What lies around a map: ground to the horizon, hills, rocks and woods."""
import numpy as np

from kit import yard
from workshop.surfaces import Tone
from workshop.turns import turn

UPRIGHT = turn(pitch=-90)       # stands a lathe's shape on the ground


def around(level, left, right, near, far, width, color, y=0.0, step=12):
    """A belt of ground outside a rectangle."""
    for area in ((left - width, left, near - width, far + width), (right, right + width, near - width, far + width), (left, right, near - width, near), (left, right, far, far + width)):
        yard.sheet(level, *area, y, step, color)


def lump(level, seed, rings, sides, color, cap=None, rugged=0.16):
    """An uneven, faceted heap, built of rings of (y, radius along X, radius along Z). Its nearly level faces have the colour `cap`."""
    chance = np.random.RandomState(seed)
    points = []
    for index, (y, wide, deep) in enumerate(rings):
        for k in range(sides):
            angle, out = 2 * np.pi * (k + 0.5 * index + chance.uniform(-0.25, 0.25)) / sides, 1 + chance.uniform(-rugged, rugged)
            points.append((wide * out * np.sin(angle), y * (1 + chance.uniform(-rugged, rugged) * 0.6), deep * out * np.cos(angle)))
    points.append((0, rings[-1][0] * (1 + rugged * 0.7), 0))
    faces = [[len(points) - 1 - sides + k, len(points) - 1 - sides + (k + 1) % sides, len(points) - 1] for k in range(sides)]
    for ring in range(len(rings) - 1):
        for k in range(sides):
            a, b = ring * sides + k, ring * sides + (k + 1) % sides
            faces += [[a, b, a + sides], [b, b + sides, a + sides]]
    for face in faces:
        corners = np.array([points[i] for i in face])
        normal = np.cross(corners[1] - corners[0], corners[2] - corners[0])
        is_capped = cap and normal[1] > 0.7 * np.linalg.norm(normal)
        level.view.add(corners, [[0, 1, 2]], color=cap if is_capped else Tone(color, chance.uniform(0.9, 1.1)))


def boulder(level, seed, radius, height, cap=None, is_solid=True):
    lump(level, seed, [(-0.1, radius, radius), (height * 0.55, radius * 1.0, radius * 1.0), (height * 0.92, radius * 0.66, radius * 0.66)], 7, "rock", cap, 0.12)
    if is_solid:
        level.solid_round("Rock", radius * 0.98, height * 0.92, top=radius * 0.8, sides=8)


def hill(level, seed, radius, height, color, cap=None):
    lump(level, seed, [(-1, radius, radius), (height * 0.42, radius * 0.62, radius * 0.62), (height * 0.86, radius * 0.22, radius * 0.22)], 8, color, cap, 0.22)


def ridge(level, seed, distance, count, heights, color, cap=None, radius=62, start=0, end=360):
    """Hills in a ring about the map, between two yaws."""
    chance = np.random.RandomState(seed)
    for k in range(count):
        angle, far = np.radians(start + (end - start) * (k + 0.5) / count), distance * chance.uniform(0.9, 1.15)
        with level.inside(far * np.sin(angle), far * np.cos(angle)):
            hill(level, seed * 100 + k, radius * chance.uniform(0.85, 1.2), chance.uniform(*heights), color, cap)


def wood(level, seed, tree, count, nearest, farthest, sizes, start=0, end=360, clearing=None):
    """Random trees in a ring around the map, between two yaws; none within a `clearing` (x, z, radius)."""
    chance = np.random.RandomState(seed)
    for _ in range(count):
        angle, far, size = np.radians(chance.uniform(start, end)), chance.uniform(nearest, farthest), chance.uniform(*sizes)
        x, z = far * np.sin(angle), far * np.cos(angle)
        if clearing is None or np.hypot(x - clearing[0], z - clearing[1]) > clearing[2]:
            with level.inside(x, z, chance.uniform(0, 360)):
                tree(level, size)


def fir(level, size=1.0):
    """A fir with snow on each tier."""
    m = level.view
    m.box((0.3 * size, 1.2 * size, 0.3 * size), (0, 0.6 * size, 0), color="bark")
    for y, radius in ((0.9, 1.6), (2.3, 1.25), (3.6, 0.85)):
        m.lathe([(y * size, radius * size), ((y + 2.1) * size, 0)], 6, turned=UPRIGHT, color="pine")
        m.lathe([((y + 0.75) * size, radius * 0.7 * size), ((y + 2.2) * size, 0)], 6, turned=UPRIGHT, color="snow")


def cypress(level, size=1.0):
    level.view.lathe([(0, 0.3 * size), (1.2 * size, 0.75 * size), (3.4 * size, 0.62 * size), (6.4 * size, 0)], 6, turned=UPRIGHT, color=Tone("leaf", 0.42))
