"""Parts of an iron works: furnaces, ladles, moulds and the hall's steel."""
import numpy as np

from kit import yard
from kit.building import beam, drum, pipe
from workshop.surfaces import Tone
from workshop.turns import turn

# Fire is yellow here, because orange is a team's colour.
WHITE_HOT, MOLTEN, EMBER, FIRELIGHT = "fff6c8", "ffd84a", "f5b21c", "ffc45e"


def melt(level, width, length, y=0.0):
    """Liquid iron, level, cooler along its edges."""
    for lift, (share, color) in enumerate(((1, EMBER), (0.72, MOLTEN), (0.3, WHITE_HOT))):
        w, l = width * share / 2, length / 2 - width * (1 - share) / 2
        level.view.add([(-w, 0, -l), (-w, 0, l), (w, 0, l), (w, 0, -l)], [[0, 1, 2, 3]], (0, y + 0.012 + 0.005 * lift, 0), color=color, material="glow")


def fire_door(level, width=1.7, height=1.5, y=0.5):
    """A grate with fire behind it, for a wall that faces Z."""
    m = level.view
    m.box((width + 0.6, height + y + 0.4, 0.5), (0, (height + y + 0.4) / 2, -0.15), bevel=0.06, color="gunmetal")
    for lift, (share, color) in enumerate(((1, EMBER), (0.8, MOLTEN), (0.48, WHITE_HOT))):
        w, h = width * (0.5 + share / 2) / 2, height * share
        m.add([(-w, 0, 0), (w, 0, 0), (w, h * 0.7, 0), (w * 0.6, h, 0), (-w * 0.6, h, 0), (-w, h * 0.7, 0)], [list(range(6))], (0, y, 0.11 + 0.008 * lift), color=color, material="glow")
    for x in np.linspace(-width * 0.3, width * 0.3, 4):
        m.box((0.09, height + 0.1, 0.06), (x, y + height / 2, 0.16), color="black")
    level.stain("soft", 0, 0.2, width * 2.2, height * 2.1, y=y + height / 2, color=FIRELIGHT, upright=True, glows=True)
    level.shine((0, 1.3, 1.2), 7, FIRELIGHT, 3.2)


def furnace(level, radius=2.7):
    """A shaft furnace that rises through the roof, with a fire door to both ends of Z."""
    drum(level, [(0, radius), (0.5, radius)], "iron", 16)
    drum(level, [(0.5, radius - 0.05), (2.1, radius - 0.05)], Tone("iron", 0.7), 16)
    drum(level, [(2.1, radius - 0.1), (3.4, radius - 0.1)], "firebrick", 16)
    drum(level, [(3.4, radius + 0.05), (3.7, radius + 0.05), (3.7, radius - 0.2), (5.4, radius - 0.1), (9.5, radius * 0.62), (10.2, 0.95), (17, 0.8)], "iron", 16)
    for y, at in ((5.4, radius), (7.4, radius * 0.84), (9.4, radius * 0.68), (13.5, 1.0), (16.7, 0.98)):
        drum(level, [(y - 0.14, at), (y + 0.14, at)], "oxide", 16)
    drum(level, [(6.1, radius * 0.92), (6.4, radius * 0.895)], FIRELIGHT, 16, material="glow")
    # The ring main that feeds it with air
    drum(level, [(4.25, radius - 0.3), (4.2, radius + 0.4), (4.55, radius + 0.68), (4.9, radius + 0.4), (4.85, radius - 0.3)], "verdigris", 16)
    for yaw in (45, 90, 135, 225, 270, 315):
        with level.inside(yaw=yaw):
            pipe(level, [(0, 4.3, radius + 0.35), (0, 2.6, radius - 0.25)], 0.15, "verdigris")
            level.view.box((0.5, 0.22, 0.1), (0, 1.9, radius - 0.14), color=MOLTEN, material="glow")
            level.view.box((0.7, 0.42, 0.1), (0, 1.9, radius - 0.16), color="black")
    for yaw in (0, 180):
        with level.inside(yaw=yaw), level.inside(0, radius - 0.08):
            fire_door(level)
    level.solid_round("Furnace", radius + 0.06, 10, sides=16)


def oven(level, width=4.0, depth=2.4, height=2.7):
    """A brick oven with a hood and a flue; its fire faces Z."""
    m = level.view
    m.box((width, height, depth), (0, height / 2, 0), bevel=0.05, color="sootbrick")
    for x in (-width / 2 + 0.1, width / 2 - 0.1):
        m.box((0.26, height + 0.04, depth + 0.08), (x, height / 2, 0), color="iron")
    m.box((width + 0.2, 1.3, depth + 0.2), (0, height + 0.65, 0), top=(0.3, 0.45), color="verdigris")
    drum(level, [(height + 1.2, 0.45), (12.5, 0.45)], "iron", 8)
    with level.inside(0, depth / 2):
        fire_door(level, 1.9, 1.0, 0.7)
    level.solid("Oven", (width, height + 1.3, depth + 0.1), (0, height / 2 + 0.65, 0))


def runner(level, length):
    """Iron runs along Z below a grating that one walks over."""
    yard.stripe(level, 0, 0, 1.2, length + 0.3, y=-0.005, color="charcoal")
    melt(level, 0.8, length)
    for z in np.arange(-length / 2 + 0.2, length / 2, 0.4):
        yard.stripe(level, 0, z, 1.0, 0.17, y=0.02, color="black")
    level.stain("soft", 0, 0, 3.0, length + 2, y=0.02, color=FIRELIGHT, cover=0.25, glows=True)
    level.shine((0, 0.8, 0), length * 0.9, FIRELIGHT, 1.6)


def ladle(level, y=0.0, radius=1.1, height=1.7):
    """A pot full of iron."""
    drum(level, [(y, radius * 0.72), (y + height * 0.5, radius * 0.94), (y + height, radius)], "iron")
    for share in (0.5, 0.93):
        drum(level, [(y + height * share - 0.1, radius + 0.07), (y + height * share + 0.1, radius + 0.07)], "oxide")
    for lift, (share, color) in enumerate(((0.92, EMBER), (0.76, MOLTEN), (0.4, WHITE_HOT))):
        drum(level, [(y + height + 0.01, radius * share), (y + height + 0.02 + 0.012 * (lift + 1), radius * share * 0.98)], color, material="glow")
    level.view.lathe([(-radius - 0.35, 0.16), (radius + 0.35, 0.16)], 8, (0, y + height * 0.7, 0), turn(yaw=90), color="gunmetal")
    level.shine((0, y + height + 1.0, 0), 5.5, FIRELIGHT, 2.2)


def ladle_car(level):
    """A ladle on a wagon that runs along Z."""
    m = level.view
    m.box((2.5, 0.7, 3.2), (0, 0.55, 0), bevel=0.06, color="signal")
    for x in (-1.22, 1.22):
        m.box((0.22, 1.4, 1.2), (x, 1.55, 0), top=(1, 0.35), color="gunmetal")
        for z in (-1, 1):
            m.lathe([(-0.1, 0.36), (0.1, 0.36)], 10, (x, 0.36, z), turn(yaw=90), color="black")
    ladle(level, 0.9, 1.05, 1.6)
    level.solid_round("Ladle", 1.1, 2.5, sides=8)
    level.solid("Wagon", (2.6, 0.9, 3.2), (0, 0.45, 0))


def rails(level, length):
    for x in (-1.2, 1.2):
        yard.stripe(level, x, 0, 0.4, length, y=-0.005, color="charcoal")
        yard.stripe(level, x, 0, 0.12, length, color="steel")


def ingots(level, layers=4):
    """A breast-high stack of ingots, laid crosswise."""
    for layer in range(layers):
        with level.inside(yaw=90 * layer):
            for k in (-1, 0, 1):
                level.view.box((0.44, 0.28, 1.5), (k * 0.53, 0.14 + 0.28 * layer, 0), top=(0.72, 0.93), color=Tone("plate", 1.1 - 0.2 * ((k + layer) % 3)))
    level.view.box((1.2, 0.28 * layers - 0.2, 1.2), (0, 0.14 * layers - 0.1, 0), color="black")
    level.solid("Ingots", (1.5, 0.28 * layers, 1.5), (0, 0.14 * layers, 0))


def mould(level, length=2.8):
    """A box of sand along X with castings that still glow."""
    m = level.view
    m.box((length, 1.05, 1.2), (0, 0.525, 0), bevel=0.05, color="oxide")
    for y in (0.12, 0.55, 0.98):
        m.box((length + 0.1, 0.1, 1.3), (0, y, 0), color="gunmetal")
    yard.stripe(level, 0, 0, length - 0.2, 1.0, y=1.045, color="moulding_sand")
    for x in np.arange(-length / 2 + 0.5, length / 2 - 0.3, 0.6):
        with level.inside(x):
            melt(level, 0.3, 0.75, 1.055)
    level.solid("Mould", (length + 0.1, 1.06, 1.3), (0, 0.53, 0))


def coil(level, radius=0.75, width=1.3):
    """A coil of sheet metal with its axis along Z."""
    m = level.view
    m.lathe([(-width / 2 + 0.3, 0.28), (-width / 2, 0.28), (-width / 2, radius), (width / 2, radius), (width / 2, 0.28), (width / 2 - 0.3, 0.28)], 14, (0, radius, 0), color="steel")
    for z in (-width / 4, width / 4):
        m.lathe([(z - 0.05, radius + 0.015), (z + 0.05, radius + 0.015)], 14, (0, radius, 0), color="charcoal")
    m.box((radius * 2, 0.34, width), (0, 0.17, 0), color="boards")
    level.solid("Coil", (radius * 2, radius * 1.9, width), (0, radius * 0.95, 0))


def column(level, height, width=0.4):
    m = level.view
    m.box((width, height, width), (0, height / 2, 0), color="verdigris")
    m.box((width + 0.08, 0.9, width + 0.08), (0, 0.45, 0), bevel=0.03, color="signal")
    level.solid("Column", (width + 0.08, height, width + 0.08), (0, height / 2, 0))


def truss(level, span, y, rise, color, fields=4):
    """A roof truss along X."""
    beam(level, (-span / 2, y, 0), (span / 2, y, 0), 0.26, color)
    for side in (-1, 1):
        beam(level, (side * span / 2, y + 0.3, 0), (0, y + rise, 0), 0.28, color)
        for k in range(fields):
            inner, outer = (side * span / 2 * share / fields for share in (k, k + 1))
            high = y + 0.3 + (rise - 0.3) * (1 - k / fields)
            if k < fields - 1:
                beam(level, (inner, high, 0), (outer, y, 0), 0.16, color)
            if k or side > 0:
                beam(level, (inner, high, 0), (inner, y, 0), 0.16, color)


def pendant(level, y, hangs_from, color="ffe2b0"):
    """A lamp on a rod, with its light on the floor."""
    level.view.box((0.08, hangs_from - y, 0.08), (0, (hangs_from + y) / 2, 0), color="black")
    drum(level, [(y, 0.55), (y + 0.38, 0.12)], "gunmetal", 8)
    drum(level, [(y - 0.16, 0.2), (y - 0.01, 0.42)], yard.LAMP, 8, material="glow")
    level.shine((0, 3.0, 0), 7, color, 1.5)


def chimney(level, height, radius=1.5):
    drum(level, [(0, radius), (height, radius * 0.6)], "firebrick", 10)
    drum(level, [(height - 1.6, radius * 0.7), (height - 0.8, radius * 0.7)], "paint", 10)
