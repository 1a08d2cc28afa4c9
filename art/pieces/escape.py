"""Parts of the levels of zombie escape: stretches of one long street, 80 m each, that the game joins in any order.

A part begins at its mark `connector_in` and goes on at `connector_out`, both looking ahead. Whoever runs must get through
everywhere, at full speed and without a look at the map: at least two ways past whatever stands there, none narrower than 2.5 m.
"""
from kit import yard
from workshop.level import Level
from workshop.turns import turn

NAME = "parts/"
HALF, SIDE = 40, 9.0                # length and width, from the middle

MATERIALS = {
    "palette": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.8}},
    "glow": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.5}, "emissiveFactor": [0.9, 0.85, 0.7]},
}


def side(level, x, near, far, facing, color="concrete"):
    """A wall along the street that nobody climbs."""
    with level.inside(x - facing * 0.25, (near + far) / 2, yaw=90 * facing):
        yard.wall(level, far - near, 4.2, fields=5, color=color)
    level.solid("Edge", (0.5, 14, far - near), (x - facing * 0.25, 7, (near + far) / 2))


def street(level, near=-HALF, far=HALF, x=0.0, left=True, right=True):
    """Ground with a line along its middle, and walls."""
    yard.sheet(level, x - SIDE, x + SIDE, near, far, 0, 3, "floor")
    level.solid("Ground", (2 * SIDE + 1, 1, far - near), (x, -0.5, (near + far) / 2))
    for z in range(int(near) + 3, int(far), 6):
        yard.stripe(level, x, z, 0.16, 2.6)
    if left:
        side(level, x - SIDE, near, far, 1)
    if right:
        side(level, x + SIDE, near, far, -1)


def beyond(level, x=0.0):
    """What one sees over the walls. Nothing of it reaches into the next part."""
    with level.inside(x - 24, -14, yaw=90):
        yard.hall(level, 30, 12, 8, "cream", "brick")
    with level.inside(x + 22, 18):
        yard.silo(level, 3.0, 12)
    for at, z, size in ((-14, 18, 1.3), (-17, 27, 1.1), (14, -20, 1.2), (15, 4, 1.4)):
        with level.inside(x + at, z):
            yard.tree(level, size)


def across(level, z, facing=1, height=4.2, color="cream"):
    """Shuts the street off."""
    with level.inside(0, z):
        yard.wall(level, 2 * SIDE + 1, height, fields=6, color=color)
    level.solid("Edge", (2 * SIDE + 1, 14, 0.5), (0, 7, z))


def things(level, *placed):
    """(what, x, z, yaw, its arguments)"""
    for what, x, z, yaw, *more in placed:
        with level.inside(x, z, yaw):
            what(level, *more)


def start(level):
    """A depot in which everybody begins, and its open gate."""
    street(level)
    across(level, -HALF + 0.25)
    yard.text(level, "CROSSFRAY", 1.4, (0, 1.7, -HALF + 0.6), turn(pitch=-90), "gunmetal")
    things(level,
           (yard.container, -6.8, -30, 0, "sage"), (yard.container, 6.8, -33, 0, "cream"), (yard.container, 6.8, -26.6, 0, "brick"),
           (yard.crate, -6.6, -24.6, 8), (yard.lamp, -8.4, -20, 90), (yard.lamp, 8.4, -20, -90),
           (yard.barrier, -3.4, -12, 6), (yard.barrier, 4.2, -4, -8), (yard.barrels, 7.2, -10, 20), (yard.crate, -7.2, 4, -6),
           (yard.container, -5.8, 16, 12, "brick", 6.0, 0.0, "XF 07"), (yard.barrier, 3.2, 20, 0), (yard.cabinet, 7.6, 28, 0), (yard.barrels, -6.8, 31, 0))
    for x in (-8.2, 8.2):
        yard.pillar(level, x, -17, 4.6, 0.6)
    level.view.box((17.2, 0.7, 0.8), (0, 4.9, -17), bevel=0.06, color="signal")
    level.mark("spawn", "Spawn", 0, -31, radius=4.0)


def containers(level):
    """Two rows that one runs between, or around."""
    street(level)
    things(level,
           (yard.container, -3.2, -30, 0, "brick", 6.0, 0.0, "XF 21"), (yard.container, 4.2, -26, 8, "sage"), (yard.container, -5.4, -18, 90, "cream"),
           (yard.container, 2.6, -12, 0, "sage", 6.0, 0.0, "XF 33"), (yard.crate, -6.4, -8, 10), (yard.container, -2.6, -2, 0, "brick"), (yard.container, 5.6, 3, 90, "cream"),
           (yard.barrels, -7.4, 4, 0), (yard.container, 0.8, 12, -10, "sage"), (yard.barrier, -5.6, 14, 4), (yard.container, 5.4, 22, 0, "brick"),
           (yard.container, -4.4, 25, 6, "cream", 6.0, 0.0, "XF 08"), (yard.crate, 1.0, 32, 4), (yard.lamp, -8.4, -10, 90), (yard.lamp, 8.4, 14, -90))
    with level.inside(-2.6, -2):
        yard.container(level, "sage", y=2.5)


def bridge(level):
    """A high way in the middle, reached by ramps; two low ones beside it."""
    street(level)
    high = 3.0
    with level.inside(0, -28):
        yard.ramp(level, 4.0, 8.0, high)
    yard.floor_plate(level, -2.0, 2.0, -20, 20, high)
    with level.inside(0, 28, yaw=180):
        yard.ramp(level, 4.0, 8.0, high)
    for z in (-18, -6, 6, 18):
        for x in (-1.7, 1.7):
            yard.pillar(level, x, z, high - 0.32)
    for x in (-2.0, 2.0):
        for z in (-13, 0, 13):
            with level.inside(x, z, yaw=90):
                yard.parapet(level, 9, high)
    things(level,
           (yard.barrier, -5.6, -22, 4), (yard.crate, 6.2, -16, -8), (yard.container, -6.4, -8, 0, "cream"), (yard.barrels, 5.0, -4, 0), (yard.cabinet, -5.4, 6, 0),
           (yard.container, 6.6, 9, 0, "brick"), (yard.barrier, -6.0, 17, -6), (yard.big_pipe, 5.4, 24, 8), (yard.barrier, 3.4, 34, 0), (yard.lamp, 8.4, -30, -90), (yard.lamp, -8.4, 30, 90))


def bend(level, shift):
    """The street goes on beside where it came from."""
    street(level, -HALF, -10, 0)
    street(level, 10, HALF, shift)
    low, high = min(0, shift) - SIDE, max(0, shift) + SIDE
    yard.sheet(level, low, high, -10, 10, 0, 3, "floor")
    level.solid("Ground", (high - low + 1, 1, 20), ((low + high) / 2, -0.5, 0))
    side(level, low, -10, 10, 1)
    side(level, high, -10, 10, -1)
    ahead, behind = (-SIDE + shift / 2 if shift > 0 else SIDE + shift / 2), (SIDE + shift / 2 if shift > 0 else -SIDE + shift / 2)
    for x, z in ((ahead, 10.25), (behind, -10.25)):
        with level.inside(x, z):
            yard.wall(level, abs(shift) + 0.6, 4.2, fields=4)
        level.solid("Edge", (abs(shift) + 0.6, 14, 0.5), (x, 7, z))
    hand = 1 if shift > 0 else -1
    things(level,
           (yard.barrier, -3.6, -28, 8), (yard.container, 4.6, -22, 0, "sage", 6.0, 0.0, "XF 16"), (yard.crate, -5.6, -17, 0), (yard.barrels, hand * 1.0, -3, 0),
           (yard.container, shift / 2, 2, 90 + 20 * hand, "brick"), (yard.barrier, shift - 4.4, 16, -6), (yard.cabinet, shift + 5.8, 20, 0), (yard.container, shift - 3.2, 27, 0, "cream"),
           (yard.crate, shift + 4.8, 33, 10), (yard.lamp, -8.4, -32, 90), (yard.lamp, shift + 8.4, 32, -90))


def end(level):
    """A last stand before a shut gate."""
    street(level)
    things(level,
           (yard.barrier, -4.2, -24, 0), (yard.barrier, 4.2, -24, 0), (yard.container, -6.6, -14, 0, "sage"), (yard.container, 6.6, -14, 0, "brick"), (yard.crate, 0, -8, 0),
           (yard.barrier, -5.0, 4, 8), (yard.barrier, 5.0, 4, -8), (yard.barrels, 0.4, 10, 0), (yard.container, -6.4, 20, 0, "cream"), (yard.container, 6.4, 20, 0, "sage"),
           (yard.lamp, -8.4, 34, 90), (yard.lamp, 8.4, 34, -90))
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
    for name, (furnish, shift) in PARTS.items():
        level = Level()
        furnish(level)
        beyond(level, shift / 2)
        level.mark("connector_in", "ConnectorIn", 0, -HALF)
        level.mark("connector_out", "ConnectorOut", shift, HALF)
        count = level.write(f"{path}{name}.glb", MATERIALS)
        print(f"{name}: {count} triangles")
