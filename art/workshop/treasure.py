"""Coins, diamonds, shards, tickets and the gift: things that are only ever seen in pictures. Each faces along Z."""
import numpy as np

from workshop.flat import star_corners
from workshop.model import Model
from workshop.studio import placed, shapes_of
from workshop.turns import turn

MATERIALS = {
    "matte": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.6}},
    "metal": {"pbrMetallicRoughness": {"metallicFactor": 0.6, "roughnessFactor": 0.3}},
}
FACING = turn(yaw=90)       # turns a prism's outline towards Z
FLAT = turn(pitch=-90)


def coin():
    m = Model().pen("f5b021", "metal")
    m.lathe([(-0.08, 0.46), (-0.05, 0.5), (0.05, 0.5), (0.08, 0.46), (0.08, 0.4), (0.04, 0.37)], 28)
    m.lathe([(0.04, 0.375), (0.042, 0.37)], 28, color="d98310")
    m.prism(star_corners(5, 0.3, 0.145), 0.06, (0, 0, 0.06), FACING, bevel=0.018, color="ffd040")
    return shapes_of(m, MATERIALS, reach=0.08)


def crystal(profile, sides, colors):
    """A turned stone whose every facet is flat and has one of the colours."""
    stone, m = Model(), Model().pen(material="metal")
    stone.lathe(profile, sides, turned=FLAT)
    for k, (corners, *_) in enumerate(stone.faces):
        m.add([stone.points[corner] for corner in corners], [list(range(len(corners)))], color=colors[(k + k // sides) % len(colors)])
    return shapes_of(m, MATERIALS, reach=0.01)


def diamond():
    return crystal([(-0.52, 0), (0.08, 0.5), (0.12, 0.5), (0.34, 0.3)], 8, ("7af0ff", "22b8e8", "48d4f8", "1690d0"))


def shard():
    one = crystal([(-0.5, 0), (-0.25, 0.17), (0.24, 0.22), (0.55, 0)], 5, ("d99cff", "8f3fe0", "b466f5"))
    return (placed(one, turned=turn(roll=-8)) + placed(one, (0.26, -0.17, 0.08), turn(roll=-32, yaw=20), 0.62)
            + placed(one, (-0.23, -0.22, 0.1), turn(roll=28, yaw=-25), 0.52))


def ticket(color, edge, stripes):
    m = Model().pen(color, "matte")
    notch = [(0.5 - 0.08 * np.cos(a), 0.08 * np.sin(a)) for a in np.linspace(-np.pi / 2, np.pi / 2, 7)]
    half = [(0.46, -0.29), (0.5, -0.25), *notch, (0.5, 0.25), (0.46, 0.29)]
    outline = np.array(half + [(-x, -y) for x, y in half])
    m.prism(outline, 0.04, turned=FACING, bevel=0.008, color=edge, material="metal")
    m.prism(outline * (0.92, 0.86), 0.05, turned=FACING)
    m.pen(edge, "metal")
    for y in np.linspace(-0.2, 0.2, 6):
        m.box((0.014, 0.045, 0.056), (0.25, y, 0))
    for k in range(stripes):
        y = 0.11 * (k - (stripes - 1) / 2) - 0.085
        m.prism([(-0.17, y), (0, y + 0.09), (0.17, y), (0.17, y + 0.08), (0, y + 0.17), (-0.17, y + 0.08)], 0.075, (-0.08, 0, 0), FACING, bevel=0.008)
    return shapes_of(m, MATERIALS, reach=0.03)


def gift():
    m = Model().pen("d8342c", "matte")
    m.box((0.8, 0.6, 0.8), (0, 0.3, 0), bevel=0.02)
    m.box((0.9, 0.18, 0.9), (0, 0.66, 0), bevel=0.025)
    m.pen("ffc83c", "metal")
    for yaw in (0, 90):
        with m.inside(turned=turn(yaw=yaw)):
            m.box((0.17, 0.6, 0.82), (0, 0.3, 0), bevel=0.006)
            m.box((0.17, 0.2, 0.92), (0, 0.66, 0), bevel=0.02)
    with m.both_sides():
        m.arc(0.2, 0.115, 0.17, 0.03, 0, 360, (0.19, 0.89, 0), turn(pitch=90), steps=14)
    m.box((0.14, 0.14, 0.2), (0, 0.82, 0), bevel=0.04)
    return shapes_of(m, MATERIALS, reach=0.1)


def stacks(*rows):
    """Piles of coins at (x, z, count), and one that leans against them."""
    one, rng = coin(), np.random.default_rng(1)
    piles = [placed(one, (x + rng.uniform(-0.04, 0.04), 0.16 * k, z + rng.uniform(-0.04, 0.04)), turn(pitch=-90, yaw=rng.uniform(0, 72))) for x, z, count in rows for k in range(count)]
    return sum(piles, placed(one, (-0.35, 0.4, max(z for _, z, _ in rows) + 0.72), turn(pitch=-20, roll=12)))


def heap(thing, layers):
    """A pyramid of a thing that is about a metre wide."""
    rng, shapes = np.random.default_rng(2), []
    for layer in range(layers):
        count = layers - layer
        for k in range(count):
            at = (0.8 * (k - (count - 1) / 2), 0.55 * layer, -0.4 * layer + rng.uniform(-0.12, 0.12))
            shapes += placed(thing, at, turn(pitch=rng.uniform(0, 25), yaw=rng.uniform(-20, 20), roll=-16 * (k - (count - 1) / 2) + rng.uniform(-12, 12)))
    return shapes
