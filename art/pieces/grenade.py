"""The hand grenade: a stout can with a band, a lever and a ring. Its origin is the middle of the palm's hold."""
import numpy as np

from workshop.turns import turn
from workshop.weapon import write_weapon

NAME = "models/grenade"
MAGAZINE = SLIDE = (0, 0, 0)
FORE = ((0, 0, 0), turn())
MARKERS = {}
PIN = (-0.012, 0.054, 0)
SIZE = 1.5      # in a soldier's fist it would vanish otherwise


def fuse(m, sides):
    """The head with its lever."""
    m.pen("steel", "metal")
    m.lathe([(0.04, 0.016), (0.06, 0.016), (0.066, 0.012)], sides, turned=turn(pitch=-90))
    m.prism([(-0.016, 0.06), (-0.014, 0.07), (0.03, 0.066), (0.05, 0.035), (0.05, -0.02), (0.045, -0.02), (0.044, 0.032), (0.026, 0.058)], 0.016, bevel=0.002)


def body(m, detail):
    sides = 16 if detail else 8
    up = turn(pitch=-90)
    m.pen("olive", "matte")
    m.lathe([(-0.05, 0.024), (-0.044, 0.032), (-0.028, 0.037), (0.022, 0.037), (0.036, 0.031), (0.042, 0.02)], sides, (0, 0, 0), up)
    m.lathe([(-0.008, 0.039), (0.008, 0.039)], sides, (0, 0, 0), up, bevel=0.0025, color="signal")
    fuse(m, sides // 2)
    if detail:
        for y in (-0.026, 0.022):
            m.lathe([(-0.0025, 0.0385), (0.0025, 0.0385)], sides, (0, y, 0), up, color="olive_dark", material="matte")


def ring(m, detail):
    """The pin with its ring."""
    m.pen("steel", "metal")
    sides = 12 if detail else 6
    steps = np.radians(np.arange(sides) * 360 / sides)
    outer, inner = [(0.017 * np.cos(a), 0.017 * np.sin(a)) for a in steps], [(0.012 * np.cos(a), 0.012 * np.sin(a)) for a in steps]
    points = [(x, b - 0.004, a) for x in (-0.0018, 0.0018) for loop in (outer, inner) for a, b in loop]
    faces = []
    for i in range(sides):
        j = (i + 1) % sides
        faces += [[i, j, sides + j, sides + i], [3 * sides + i, 3 * sides + j, 2 * sides + j, 2 * sides + i],
                  [2 * sides + i, 2 * sides + j, j, i], [sides + i, sides + j, 3 * sides + j, 3 * sides + i]]
    m.add(points, faces, at=(-0.024, 0.048, 0.0), turned=turn(yaw=20))
    m.box((0.03, 0.003, 0.003), PIN)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Pin": (PIN, ring)}, MARKERS, size=SIZE)
