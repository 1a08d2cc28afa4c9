"""Parts of the levels of zombie escape: stretches of one long street, 80 m each, that the game joins in any order.

A part begins at its mark `connector_in` and goes on at `connector_out`, both looking ahead. Whoever runs must get through at
full speed without knowing the way: there are always two ways past whatever stands there, none narrower than 2 m.
"""
import numpy as np

from kit import building, yard
from workshop.level import Level
from workshop.surfaces import Tone
from workshop.turns import turn

NAME = "parts/"
HALF, SIDE = 40, 7.5                # length and width, from the middle
HIGH = 3.0                          # the upper way
HAZE = 200                          # metres at which the fog hides everything


def side(level, x, near, far, facing):
    """A wall along the street that nobody climbs."""
    with level.inside(x - facing * 0.25, (near + far) / 2, yaw=90 * facing):
        yard.wall(level, far - near, 4.2, fields=10)
    level.solid("Edge", (0.5, 14, far - near), (x - facing * 0.25, 7, (near + far) / 2))


def street(level, near=-HALF, far=HALF, x=0.0):
    """Ground with a line along its middle, between two walls."""
    yard.sheet(level, x - SIDE, x + SIDE, near, far, 0, 3, "road")
    level.solid("Ground", (2 * SIDE + 1, 1, far - near), (x, -0.5, (near + far) / 2))
    for z in range(int(near) + 3, int(far), 6):
        yard.stripe(level, x, z, 0.16, 2.6)
    for edge in (-1, 1):
        yard.stripe(level, x + edge * (SIDE - 0.6), (near + far) / 2, 1.2, far - near, y=-0.004, color=Tone("road", 1.5))
        yard.stripe(level, x + edge * (SIDE - 1.45), (near + far) / 2, 0.14, far - near, color="signal")
    count = round((far - near) / 10)
    yard.scatter(level, round(far + abs(x)) + HALF, x - SIDE, x + SIDE, near, far, ("blot", count, 3, "black", 0.5), ("litter", 2 * count, 3, "sand_dark", 0.75), ("drift", count // 2, 3, "olive", 0.75))
    for z in np.arange(near + 14, far - 6, 26):
        level.stain("tracks", x + 2 * np.sin(z), z, 2.2, 12, 14 * np.cos(z), color="black")
        with level.inside(x - SIDE, z, 90):
            yard.lamp(level, 5.6)
        with level.inside(x + SIDE - 0.02, z + 3, 90):
            for k in range(3):
                yard.arrow(level, k * 0.8, 1.8, 0, -1, "signal")
    side(level, x - SIDE, near, far, 1)
    side(level, x + SIDE, near, far, -1)


def gate(level, z, x=0.0, color="signal"):
    """A beam over the street."""
    m = level.view
    for edge in (-1, 1):
        m.box((0.5, 4.7, 0.6), (x + edge * (SIDE - 0.25), 2.35, z), bevel=0.05, color="gunmetal")
        level.solid("Gate", (0.5, 4.7, 0.6), (x + edge * (SIDE - 0.25), 2.35, z))
    m.box((2 * SIDE, 0.75, 0.5), (x, 4.6, z), bevel=0.06, color=color)
    for at in (-4.5, 4.5):
        m.box((0.9, 0.14, 0.3), (x + at, 4.2, z), color=yard.LAMP, material="glow")


def across(level, z, height=4.2):
    """A wall across the street."""
    with level.inside(0, z):
        yard.wall(level, 2 * SIDE + 1, height, fields=6, color="cream")
    level.solid("Edge", (2 * SIDE + 1, 14, 0.5), (0, 7, z))


def tenement(level, width, depth, storeys, color):
    """A block of flats along X. Its windows are part of a texture that follows the map's axes, so turn it only by 90°."""
    m, height = level.view, storeys * 3
    m.box((width, height, depth), (0, height / 2, 0), color=color)
    m.box((width + 0.5, 0.6, depth + 0.5), (0, height + 0.2, 0), color="concrete_dark")
    yard.stripe(level, 0, 0, width - 0.6, depth - 0.6, y=height + 0.52, color="asphalt")
    m.box((3, 2.2, 3.4), (width / 4, height + 1.6, 0), color="concrete")
    building.drum(level, [(height, 1.2), (height + 3, 1.2), (height + 3.8, 0)], "rust", 8, (-width / 4, 0, depth / 6))


def beyond(level, shift, seed):
    """What one sees over the walls. Nothing of it reaches into the next part."""
    chance = np.random.RandomState(seed)
    for near, far, x in ((-HALF, 0, 0), (0, HALF, shift)):
        yard.sheet(level, x - 44, x + 44, near, far, -0.04, 44, Tone("road", 1.2))
    for z in (-30, -9, 9, 30):
        middles = (0, shift) if abs(z) < 20 else (0 if z < 0 else shift,)
        for way, x in ((-1, min(middles)), (1, max(middles))):
            # The sun stands in the west, where the houses are lower.
            with level.inside(x + way * (21 + 3 * chance.randint(2)), z, 90):
                tenement(level, 12 if abs(z) < 20 else 18, 12, chance.randint(3, 5) + (way > 0), ("tenement", "tenement_red")[chance.randint(2)])
            with level.inside(x + way * 11.5, z + chance.uniform(-5, 5)):
                yard.tree(level, chance.uniform(1.1, 1.6))


def wreck(level, color):
    """A car that was left standing, along Z."""
    m = level.view
    m.prism([(-2.1, 0.25), (2.1, 0.25), (2.1, 0.8), (1.0, 0.98), (-2.1, 0.98)], 1.8, bevel=0.07, color=color)
    m.prism([(-1.7, 0.98), (0.95, 0.98), (0.35, 1.48), (-1.3, 1.48)], 1.6, color="charcoal")
    m.box((1.66, 0.08, 1.75), (0, 1.5, -0.48), color=color)
    for z in (-1.3, 1.3):
        m.lathe([(-0.94, 0.36), (0.94, 0.36)], 8, (0, 0.33, z), turn(yaw=90), color="rubber")
    level.solid("Car", (1.6, 1.52, 2.2), (0, 0.76, -0.45))
    level.solid("Car", (1.8, 0.98, 4.2), (0, 0.49, 0))


def stack(level, lower="sage", upper="brick"):
    yard.container(level, lower)
    yard.container(level, upper, y=2.5)


def start(level):
    """A depot in which everybody begins, and its open gate."""
    street(level)
    across(level, -HALF + 0.25)
    yard.text(level, "CROSSFRAY", 1.4, (0, 1.7, -HALF + 0.62), turn(yaw=180, pitch=-90), "gunmetal")
    yard.things(level,
                (stack, -5.8, -32.5, 0), (yard.container, 5.8, -34, 0, "cream"), (yard.container, 5.8, -27.6, 0, "brick"), (yard.crate, -5.6, -26.6, 8),
                (yard.barrier, -3.6, -13, 6), (yard.cabinet, 5.6, -12, 0), (yard.barrier, 3.4, -5, -8), (yard.crate, -5.4, -4, -6),
                (yard.container, -3.6, 5, 14, "brick", 6.0, 0.0, "XF 07"), (wreck, 4.6, 9, 24, "red"), (yard.barrier, 1.6, 17, 4), (yard.cabinet, -5.8, 19, 0),
                (yard.container, 4.6, 25, -8, "sage"), (yard.barrier, -3.4, 31, 8), (yard.crate, 2.8, 35, 0))
    gate(level, -20)
    level.mark("spawn", "Spawn", 0, -31, radius=3.5)


def containers(level):
    """Rows of containers to run between or around."""
    street(level)
    gate(level, -37, color="sage")
    yard.things(level,
                (yard.container, -2.6, -29, 0, "brick", 6.0, 0.0, "XF 21"), (yard.barrier, 3.6, -31, -6), (yard.container, 4.4, -22, 6, "sage"), (yard.container, -4.4, -17, 90, "cream"),
                (yard.crate, 2.2, -13, 10), (stack, -1.8, -6, 0, "sage", "cream"), (yard.cabinet, 5.4, -5, 0), (yard.barrier, -5.2, 1, 0), (yard.container, 4.3, 4, 90, "brick"),
                (yard.container, -2.4, 12, -12, "cream"), (wreck, 4.4, 14, 190, "mint"), (yard.container, 3.2, 23, 0, "brick", 6.0, 0.0, "XF 08"), (yard.crate, -4.8, 22, -8),
                (yard.barrier, -2.4, 29, 4), (yard.container, 4.6, 34, 0, "sage"), (yard.barrier, -4.6, 36, -4))


def bridge(level):
    """A high way in the middle, reached by ramps, and a low one on each side."""
    street(level)
    with level.inside(0, -31):
        yard.ramp(level, 3.6, 8.0, HIGH)
    yard.floor_plate(level, -1.8, 1.8, -23, 23, HIGH)
    with level.inside(0, 31, yaw=180):
        yard.ramp(level, 3.6, 8.0, HIGH)
    for z in (-21, -7, 7, 21):
        yard.pillar(level, 0, z, HIGH - 0.32, 0.8)
    # Gaps to jump down through.
    for x in (-1.8, 1.8):
        for z in (-15, 0, 15):
            with level.inside(x, z, yaw=90):
                yard.parapet(level, 10, HIGH)
    yard.things(level,
                (yard.barrier, -4.4, -34, 4), (yard.barrier, 4.8, -28, -6), (yard.crate, -4.2, -22, -8), (yard.container, 5.9, -15, 0, "cream"), (yard.cabinet, -5.9, -12, 0),
                (yard.barrier, -4.4, -3, 8), (yard.crate, 4.4, -5, 0), (yard.container, -5.9, 8, 0, "brick"), (yard.barrier, 4.4, 6, -6), (wreck, 5.6, 16, 4, "cream"),
                (yard.cabinet, -4.6, 19, 0), (yard.barrier, 4.6, 26, 6), (yard.crate, -4.8, 32, 4), (yard.barrier, 2.8, 36, 0))


def bend(level, shift):
    """Two bends, after which the street goes on, moved along X by `shift`."""
    hand = 1 if shift > 0 else -1
    street(level, -HALF, -8)
    street(level, 8, HALF, shift)
    gate(level, -8, color="brick")
    gate(level, 8, shift, "brick")
    low, high = min(0, shift) - SIDE, max(0, shift) + SIDE
    yard.sheet(level, low, high, -8, 8, 0, 3, "road")
    level.solid("Ground", (high - low + 1, 1, 16), ((low + high) / 2, -0.5, 0))
    side(level, low, -8, 8, 1)
    side(level, high, -8, 8, -1)
    for x, z in ((shift / 2 - hand * SIDE, 8.25), (shift / 2 + hand * SIDE, -8.25)):
        with level.inside(x, z):
            yard.wall(level, abs(shift) + 0.6, 4.2, fields=6)
        level.solid("Edge", (abs(shift) + 0.6, 14, 0.5), (x, 7, z))
    yard.things(level,
                (yard.barrier, -3.4, -34, 8), (yard.container, 3.6, -28, 0, "sage", 6.0, 0.0, "XF 16"), (yard.crate, -4.6, -25, 0), (yard.barrier, -1.6, -18, -4), (yard.cabinet, 5.2, -16, 0),
                (yard.container, shift / 2, 1, 90 - 24 * hand, "brick"), (yard.barrels, -hand * 4.6, 2, 0), (yard.crate, shift + hand * 4.8, -3, 0),
                (yard.barrier, shift - 3.6, 15, -6), (yard.cabinet, shift + 4.8, 19, 0), (yard.container, shift - 2.8, 25, 0, "cream"), (yard.barrier, shift + 4.4, 29, 6), (wreck, shift - 3.2, 35, -12, "signal"))


def end(level):
    """A last stand before a shut gate."""
    street(level)
    gate(level, -37)
    yard.things(level,
                (yard.barrier, -4.2, -28, 0), (yard.barrier, 4.2, -28, 0), (yard.container, -5.4, -20, 0, "sage"), (yard.container, 5.4, -20, 0, "brick"), (yard.crate, 0, -16, 0),
                (yard.barrier, -3.4, -7, 8), (yard.barrier, 3.4, -7, -8), (yard.cabinet, -5.8, 1, 0), (yard.cabinet, 5.8, 1, 0), (yard.big_pipe, 0, 5, 0), (stack, -5.4, 14, 0), (stack, 5.4, 14, 0, "brick", "cream"),
                (yard.barrier, -2.2, 22, 0), (yard.barrier, 2.2, 22, 0), (yard.barrels, -5.8, 29, 0), (yard.crate, 5.6, 30, 0))
    across(level, HALF - 0.25, height=6.4)
    m = level.view
    m.box((8.4, 5.0, 0.3), (0, 2.5, HALF - 0.6), bevel=0.06, color="concrete_dark")
    m.box((7.4, 4.5, 0.16), (0, 2.25, HALF - 0.78), color="signal")
    for k in range(5):
        m.box((7.4, 0.1, 0.08), (0, 0.75 + 0.8 * k, HALF - 0.88), color="gunmetal")


PARTS = {
    "EscapeStart": (start, 0), "EscapeContainers": (containers, 0), "EscapeBridge": (bridge, 0),
    "EscapeBendRight": (lambda level: bend(level, 12), 12), "EscapeBendLeft": (lambda level: bend(level, -12), -12), "EscapeEnd": (end, 0),
}


def build(path):
    for seed, (name, (furnish, shift)) in enumerate(PARTS.items()):
        level = Level()
        furnish(level)
        beyond(level, shift, seed)
        level.mark("connector_in", "ConnectorIn", 0, -HALF)
        level.mark("connector_out", "ConnectorOut", shift, HALF)
        print(f"{name}: {level.write(f'{path}{name}.glb', draw_distance=HAZE)} triangles")
