"""Parts of a station in the snow: huts, aerials, tanks and a tracked lorry."""
import numpy as np

from kit import land, yard
from kit.building import beam, block, drum, gable, stairs
from workshop.surfaces import Tone
from workshop.turns import turn

WINDOW = "ffd98c"


def snow_on(level, width, depth, y, x=0.0, z=0.0):
    level.view.box((width, 0.14, depth), (x, y + 0.07, z), top=(1 - 0.16 / width, 1 - 0.16 / depth), color="snow")


def drift(level, seed, length, width=1.0):
    """A snowdrift along X, low enough to walk through."""
    land.lump(level, seed, [(-0.03, length / 2, width), (0.24, length * 0.3, width * 0.5)], 7, "snow", "snow")


def blast_wall(level, length, height=2.6):
    """Concrete slabs along X."""
    count = max(1, round(length / 2))
    step = length / count
    for k in range(count):
        outline = [(-0.4, 0), (-0.4, 0.3), (-0.22, 0.55), (-0.2, height), (0.2, height), (0.22, 0.55), (0.4, 0.3), (0.4, 0)]
        level.view.prism(outline, step - 0.05, (step * (k + 0.5) - length / 2, 0, 0), color=Tone("bunker", 1 - 0.08 * (k % 3)))
    snow_on(level, length, 0.46, height)
    level.solid("Wall", (length, height, 0.56), (0, height / 2, 0))


def sandbags(level, length=3.0):
    """A breast-high row of sandbags along X."""
    count = round(length / 0.75)
    for row in range(4):
        for k in range(count - row % 2):
            x = length * ((k + 0.5 + row % 2 / 2) / count - 0.5)
            level.view.box((length / count, 0.3, 0.66 - 0.04 * row), (x, 0.14 + 0.26 * row, 0), turn(yaw=5 * ((k + row) % 3 - 1)), bevel=0.1, color=Tone("sand", 0.85 + 0.1 * ((k + 2 * row) % 3)))
    snow_on(level, length - 0.9, 0.36, 1.04)
    level.solid("Sandbags", (length, 1.1, 0.66), (0, 0.55, 0))


def cabin(level, length=8.0, color="hut_red", words=None, depth=3.6, height=3.0):
    """A cabin along X with lit windows and a shut door."""
    m = level.view
    block(level, -length / 2, length / 2, -depth / 2, depth / 2, height, color, is_solid=False)
    m.box((length + 0.08, 0.45, depth + 0.08), (0, 0.225, 0), color="gunmetal")
    for x in (-length / 2, length / 2):
        for z in (-depth / 2, depth / 2):
            m.box((0.2, height, 0.2), (x, height / 2, z), color="paint")
    gable(level, length, depth, height, 0.7, color, "snow", 0.3, 0.26)
    drum(level, [(height, 0.14), (height + 1.7, 0.14), (height + 1.7, 0.24), (height + 1.95, 0)], "gunmetal", 6, (length / 4, 0, 0.7))
    for yaw in (0, 180):
        with level.inside(yaw=yaw), level.inside(0, depth / 2):
            for x in np.arange(-length / 2 + 1.2, length / 2 - 2.2, 1.9):
                m.box((1.2, 0.95, 0.1), (x, 1.85, 0), color="paint")
                for pane in (-0.27, 0.27):
                    m.add([(-0.22, 0, 0), (0.22, 0, 0), (0.22, 0.72, 0), (-0.22, 0.72, 0)], [[0, 1, 2, 3]], (x + pane, 1.49, 0.062), color=WINDOW, material="glow")
            with level.inside(length / 2 - 1.2):
                yard.door(level, "hut_white")
            with level.inside(-length / 6):
                drift(level, round(length) + yaw, length * 0.6, 0.8)
        if words:
            with level.inside(yaw=yaw):
                yard.text(level, words, 0.9, (length / 2 + 0.02, 1.4, 0), turn(yaw=-90, pitch=-90))
    level.solid("Cabin", (length + 0.2, height + 0.4, depth + 0.2), (0, height / 2 + 0.2, 0))


def shelter(level, length=11.0, radius=3.6, color="hut_green"):
    """An arched shed along Z, open at both ends."""
    m = level.view
    profile = [(-radius, 0), (-radius, 1.9), (-radius * 0.78, 3.3), (-radius * 0.3, 4.15), (radius * 0.3, 4.15), (radius * 0.78, 3.3), (radius, 1.9), (radius, 0)]
    for (x0, y0), (x1, y1) in zip(profile, profile[1:]):
        middle, turned, width = ((x0 + x1) / 2, (y0 + y1) / 2, 0), turn(roll=np.degrees(np.arctan2(y1 - y0, x1 - x0))), np.hypot(x1 - x0, y1 - y0)
        m.box((width + 0.06, 0.16, length), middle, turned, color=color)
        level.solid("Shelter", (width + 0.06, 0.3, length), middle, turned)
        if min(y0, y1) > 3:
            m.box((width + 0.1, 0.2, length - 0.4), (middle[0], middle[1] + 0.16, 0), turned, color="snow")
        for z in np.linspace(-length / 2, length / 2, 4):
            m.box((width + 0.14, 0.34, 0.26), (*middle[:2], z), turned, color="paint" if abs(z) > length / 3 else "gunmetal")
    yard.sheet(level, -radius, radius, -length / 2, length / 2, 0.006, 1.8, "apron")
    for z in (-length / 4, length / 4):
        m.box((0.24, 0.08, 1.6), (0, 4.0, z), color=yard.LAMP, material="glow")
        level.shine((0, 2.6, z), 6, WINDOW, 3)
    for z in (-length / 2, length / 2):
        level.stain("drift", 0, z, radius * 2.4, 2.6, color="snow", cover=1)


def lookout(level, height=3.4, size=4.0):
    """A roofed platform; its stairs come up from -Z."""
    m, half = level.view, size / 2
    yard.floor_plate(level, -half, half, -half, half, height, color="boards", beams="gunmetal")
    for x in (-half + 0.1, half - 0.1):
        for z in (-half + 0.1, half - 0.1):
            m.box((0.26, height + 2.7, 0.26), (x, height / 2 + 1.35, z), color="gunmetal")
            level.solid("Post", (0.26, height + 2.7, 0.26), (x, height / 2 + 1.35, z))
    for x, z, yaw, length in ((0, half + 0.06, 0, size), (-half - 0.06, 0, 90, size), (half + 0.06, 0, 90, size)):
        with level.inside(x, z, yaw):
            yard.parapet(level, length, height, color="hut_red")
    m.box((size + 1, 0.16, size + 1), (0, height + 2.75, 0), color="hut_red")
    m.box((size + 0.9, 0.7, size + 0.9), (0, height + 3.18, 0), top=(0.2, 0.2), color="snow")
    level.solid("Roof", (size + 1, 0.3, size + 1), (0, height + 2.82, 0))
    with level.inside(0, -half - 0.1 - height * 1.9):
        stairs(level, 2.6, height * 1.9, height, "tread", "hut_white")


def radome(level, radius=4.0, foot=3.2):
    """A faceted ball on a round house."""
    drum(level, [(0, radius * 0.85), (foot - 0.9, radius * 0.85)], "bunker")
    drum(level, [(foot - 0.9, radius * 0.88), (foot, radius * 0.88)], "hut_red")
    angles = np.radians([-38, -14, 10, 34, 56, 76])
    with level.inside(y=foot):
        land.lump(level, 5, [(radius * (np.sin(a) + 0.6), radius * np.cos(a), radius * np.cos(a)) for a in angles], 12, "paint", rugged=0)
    level.solid_round("Radome", radius * 0.86, foot + radius * 1.4)


def dish(level, radius):
    """A radar dish that faces along Z and upwards; the origin is its pivot."""
    m = level.view
    with m.inside(turned=turn(pitch=-32)):
        bowl = [(0.7 + 0.3 * radius * share ** 2, radius * share) for share in (0, 0.35, 0.68, 1)]
        m.lathe([(z - 0.22, r) for z, r in bowl] + bowl[::-1], 18, color="paint")
        rim = bowl[-1][0]
        focus = (0, 0, radius * 0.85)
        for angle in np.arange(6) * np.pi / 3:
            x, y = np.sin(angle), np.cos(angle)
            beam(level, (x * radius * 0.15, y * radius * 0.15, -0.4), (x * radius * 0.92, y * radius * 0.92, rim - 0.5), radius * 0.04, "red")
            if round(angle / np.pi * 3) % 2 == 0:
                beam(level, (x * radius * 0.9, y * radius * 0.9, rim - 0.3), focus, radius * 0.03, "red")
        m.lathe([(focus[2] - 0.7, radius * 0.09), (focus[2] + 0.3, radius * 0.06)], 8, color="gunmetal")
        m.box((radius * 0.36, radius * 0.36, 1.8), (0, 0, -0.3), bevel=0.1, color="gunmetal")


def mast(level, height):
    """A lattice mast in red and white."""
    count = round(height / 3.5)
    for k in range(count):
        low, high = (1.1 * (1 - 0.85 * share / count) for share in (k, k + 1))
        y0, y1, color = height * k / count, height * (k + 1) / count, ("red", "paint")[k % 2]
        for yaw in (0, 120, 240):
            with level.inside(yaw=yaw):
                beam(level, (0, y0, low), (0, y1, high), 0.18, color)
                beam(level, (0, y0, low), (high * 0.866, y1, -high / 2), 0.12, color)
    level.view.box((0.4, 0.4, 0.4), (0, height + 0.2, 0), color="ff4030", material="glow")


def tank(level, length=5.0, radius=1.15, color="signal"):
    """A fuel tank that lies along X."""
    m, half = level.view, length / 2
    m.lathe([(-half, radius * 0.45), (-half + 0.35, radius), (half - 0.35, radius), (half, radius * 0.45)], 12, (0, radius + 0.25, 0), turn(yaw=90), color=color)
    m.box((length - 0.5, 0.7, radius * 2), (0, 0.35, 0), bevel=0.05, color="bunker")
    for x in (-half / 2, half / 2):
        m.lathe([(x - 0.08, radius + 0.03), (x + 0.08, radius + 0.03)], 12, (0, radius + 0.25, 0), turn(yaw=90), color="gunmetal")
    snow_on(level, length - 0.8, radius * 0.9, radius * 2 + 0.16)
    for yaw in (0, 180):
        with level.inside(yaw=yaw):
            yard.text(level, "FUEL", 0.42, (0, radius + 0.04, -radius * 0.966 - 0.015), turn(pitch=-90), "black")
    level.solid("Tank", (length - 0.2, radius * 2 + 0.2, radius * 2), (0, radius + 0.1, 0))


def snowcat(level, color="red"):
    """A tracked lorry along Z."""
    m = level.view
    for x in (-1.05, 1.05):
        m.prism([(-2.0, 0), (1.9, 0), (2.4, 0.5), (2.1, 0.9), (-2.2, 0.9), (-2.4, 0.5)], 0.7, (x, 0, 0), color="rubber")
        for z in (-1.7, -0.85, 0, 0.85, 1.7):
            m.lathe([(-0.37, 0.3), (0.37, 0.3)], 8, (x, 0.45, z), turn(yaw=90), color="steel")
        m.box((0.4, 0.2, 0.06), (x * 0.7, 1.3, 2.16), color=yard.LAMP, material="glow")
    m.box((1.5, 0.7, 4.0), (0, 0.6, 0), color="black")
    m.prism([(-0.4, 0.9), (2.15, 0.9), (2.15, 1.6), (1.7, 2.6), (-0.4, 2.6)], 2.4, bevel=0.08, color=color)
    m.prism([(0.0, 1.7), (1.85, 1.7), (1.55, 2.4), (0.0, 2.4)], 2.44, color="charcoal")
    m.prism([(1.0, 1.7), (2.13, 1.7), (1.81, 2.42), (1.0, 2.42)], 2.0, color="charcoal")
    m.box((2.4, 1.35, 1.8), (0, 1.57, -1.4), bevel=0.1, color="olive")
    snow_on(level, 2.2, 1.9, 2.6, z=0.62)
    snow_on(level, 2.2, 1.6, 2.24, z=-1.4)
    level.solid("Snowcat", (2.8, 2.5, 4.6), (0, 1.25, 0))


def supplies(level, size=(1.8, 1.15, 1.3), color="olive"):
    yard.crate(level, size, color)
    snow_on(level, size[0] - 0.1, size[2] - 0.1, size[1] - 0.03)


def tree(level, size=1.0):
    """A fir inside the map. Its collider reaches to the lowest branches."""
    land.fir(level, size)
    level.solid_round("Tree", 1.1 * size, 4.5 * size, top=0.4 * size, sides=8)
