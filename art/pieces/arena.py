"""The first arena: a freight yard, 45 x 60 m, for five against five.

Both halves are the same, turned by half a turn. What is built here is the southern one, where First starts and looks
to +Z; its counterpart serves Second. Three lanes lead over: west under First's own high floor, the middle under the
crane, east through the shed. Each half's high floor looks down on the middle and on the point beside it.
"""
from kit import land, places, podium, yard
from workshop.level import Level
from workshop.surfaces import Tone
from workshop.turns import turn

NAME = "levels/SceneGame_level_1"
HIGH = 3.0                          # the upper floor
WEST, EAST, SOUTH = -22.5, 22.5, -30
MIDDLE = 5.625                      # how far the points' ground reaches to both sides


def base(level, color, number):
    """Where a team starts: shut off by walls, open in four places."""
    left, right = "AC" if number == 1 else "CA"
    for x, points in ((-11.25, left + "B"), (11.25, "B" + right)):
        with level.inside(x, -21.75):
            yard.wall(level, 7.5)
            # The way to the points
            for side, point in zip((-1, 1), points):
                yard.text(level, point, 1.2, (side * 1.5, 1.6, -0.275), turn(pitch=-90), color)
                yard.arrow(level, side * 2.75, 2.2, -0.275, side, color)
    with level.inside(0, -21.6, yaw=90):
        yard.container(level, "cream", words="XF 40", ink="gunmetal")
    # The house at its back, with gates in the team's colour.
    for x in (-15, 0, 15):
        with level.inside(x, SOUTH):
            yard.team_gate(level, color, number)
    for x in (-9.2, 9.2):
        yard.stripe(level, x, -25.5, 0.3, 7, color=color)
    yard.stripe(level, 0, -24.4, 0.3, 18.1, yaw=90, color=color)
    for x in (-5.2, 5.2):
        yard.chevron(level, x, -23.0, color)
    for x in (-7.5, 7.5):
        with level.inside(x, SOUTH - 0.25, y=6.4):
            yard.flag(level, color)
    with level.inside(-12.4, -24.8):
        yard.barrier(level)
    with level.inside(12.6, -25.2):
        yard.crate(level, (2.0, 1.2, 1.2))


def high_floor(level):
    """Along the western wall, with ramps to both ends and an arm to the middle."""
    yard.floor_plate(level, WEST, -16.5, -14.5, -4.5, HIGH)
    yard.floor_plate(level, -16.38, -6.6, -10.6, -8.0, HIGH)
    for x, z in ((-16.75, -14.1), (-16.75, -4.9), (-11.6, -9.3)):
        yard.pillar(level, x, z, HIGH - 0.32)
    with level.inside(-20.9, -22.0):
        yard.ramp(level, 3.2, 7.38, HIGH)
    with level.inside(-20.9, 3.0, yaw=180):
        yard.ramp(level, 3.2, 7.38, HIGH)
    with level.inside(-7.9, -0.4, yaw=180):
        yard.ramp(level, 2.6, 7.48, HIGH)
    for x, z, yaw, length in ((-16.5, -12.6, 90, 3.7), (-17.9, -4.44, 0, 2.7), (-18.0, -14.56, 0, 2.9), (-11.4, -10.66, 0, 9.7), (-6.54, -9.3, 90, 2.6), (-13.6, -7.94, 0, 2.8)):
        with level.inside(x, z, yaw):
            yard.parapet(level, length, HIGH)
    with level.inside(-20.6, -9.4, yaw=90):
        yard.crate(level, (2.4, 1.2, 1.2), y=HIGH)


def shed(level):
    """In the east: a roof, three doors and a window."""
    m = level.view
    left, right, near, far, height = 12.0, EAST, -17.5, -7.5, 3.7
    # (x, z, length, yaw) of the walls between the openings
    for x, z, length, yaw in ((14.9, near, 5.8, 0), (21.65, near, 1.7, 0), (left, -15.7, 3.1, 90), (left, -9.4, 3.3, 90),
                              (12.5, far, 1.5, 0), (17.4, far, 2.4, 0), (21.9, far, 1.2, 0)):
        with level.inside(x, z, yaw):
            yard.wall(level, length, height, 0.4, "cream", 3.4, "brick", "brick")
    # Below and above the window, above the doors
    with level.inside(19.95, far):
        yard.box(level, "Wall", (2.7, 1.0, 0.4), (0, 0.5, 0), color="brick")
    for x, z, length, yaw in ((19.3, near, 3.0, 0), (left, -12.6, 3.1, 90), (14.75, far, 3.0, 0), (19.95, far, 2.7, 0)):
        with level.inside(x, z, yaw):
            yard.box(level, "Wall", (length, 0.9, 0.4), (0, height - 0.45, 0), color="cream")
    for x, z, yaw in ((19.3, near - 0.75, 0), (left - 0.75, -12.6, 90), (14.75, far + 0.75, 0)):
        with level.inside(x, z, yaw):
            yard.hatch(level, 3.0)
    # A roof with a strip of light
    for x, width in ((left + 2.35, 5.3), (right - 2.25, 4.5)):
        yard.box(level, "Roof", (width, 0.3, far - near + 1.0), (x, height + 0.2, (near + far) / 2), color="brick")
        for k in range(1, 4):
            yard.stripe(level, x + width * (k / 4 - 0.5), (near + far) / 2, 0.14, far - near + 0.8, y=height + 0.35, color=Tone("brick", 0.75))
    for z in (-16.4, -12.5, -8.6):
        m.box((1.4, 0.2, 0.24), (17.35, height + 0.2, z), color="gunmetal")
    for x in (14.6, 20.0):
        for z in (-14.9, -10.1):
            m.box((0.24, 0.08, 2.0), (x, height + 0.02, z), color=yard.LAMP, material="glow")
    with level.inside(16.6, -12.6):
        yard.crate(level, (2.4, 1.2, 1.3))
        yard.crate(level, (1.1, 1.0, 1.1), "brick", 1.2)
    with level.inside(21.4, -13.2):
        yard.cabinet(level, (1.4, 1.9, 2.6), "sage")


def lanes(level):
    # West
    with level.inside(-11.3, -15.6):
        yard.container(level, "sage", words="XF 12")
    with level.inside(-15.2, -18.4):
        yard.crate(level)
    with level.inside(-14.4, -4.6, yaw=8):
        yard.barrier(level)
    # Middle
    with level.inside(2.4, -15.4, yaw=90):
        yard.container(level, "brick", words="XF 07")
    with level.inside(-4.6, -13.8, yaw=12):
        yard.barrels(level)
    with level.inside(3.1, -7.2, yaw=-10):
        yard.barrier(level)
    with level.inside(-2.6, -6.6, yaw=14):
        yard.crate(level, (1.8, 1.2, 1.2))
    # The stack between the middle and the east
    for y, color in ((0, "cream"), (2.5, "sage")):
        with level.inside(7.9, -10.6):
            yard.container(level, color, y=y)
    # East
    with level.inside(19.2, -19.8, yaw=6):
        yard.barrier(level)
    with level.inside(8.6, -18.4):
        yard.cabinet(level, (1.8, 1.25, 1.1))
    with level.inside(17.8, -4.2, yaw=4):
        yard.big_pipe(level)
    with level.inside(10.9, -4.7, yaw=-14):
        yard.crate(level)
    for x, z, yaw in ((-5.6, -18.7, 0), (5.9, -13.2, 90), (-13.2, -11.2, 90), (10.2, -7.2, 0)):
        with level.inside(x, z, yaw):
            yard.drain(level)


def edge(level):
    """The border of the yard, and the buildings beyond it."""
    for z in (-22.5, -7.5):
        with level.inside(WEST - 0.25, z, yaw=90):
            yard.wall(level, 15, 4.6, fields=5, sides=(1,))
        with level.inside(EAST + 0.25, z, yaw=-90):
            yard.wall(level, 15, 4.6, fields=5, sides=(1,))
    with level.inside(0, SOUTH - 0.25):
        yard.wall(level, 46, 6.4, fields=7.5, color="cream", sides=(1,))
    with level.inside(WEST + 0.18, -9.5, yaw=90):
        yard.wall_pipe(level, 14, 4.0)
    with level.inside(EAST - 0.2, -24, yaw=-90):
        yard.wall_pipe(level, 11, 2.9)
        yard.wall_pipe(level, 11, 3.4, 0.12, "sage")
    for x, z, yaw, color in ((WEST, -26, 90, "mint"), (WEST, -9.5, 90, "sage"), (EAST, -20.2, -90, "mint"), (EAST, -5.6, -90, "sage")):
        with level.inside(x, z, yaw):
            yard.door(level, color)
    for x, z, yaw, words in ((WEST, -23.4, 90, "YARD 4"), (EAST, -8.85, -90, "DOCK 8"), (5.9, SOUTH, 0, "BAY 2"), (-5.9, SOUTH, 0, "BAY 1"),
                             (-9.4, -21.5, 0, "GATE 2"), (9.4, -21.5, 0, "GATE 5")):
        with level.inside(x, z, yaw):
            yard.sign(level, words)
    # Nobody climbs over.
    level.solid("Edge", (0.5, 14, 30), (WEST - 0.25, 7, -15))
    level.solid("Edge", (0.5, 14, 30), (EAST + 0.25, 7, -15))
    level.solid("Edge", (46, 14, 0.5), (0, 7, SOUTH - 0.25))
    # Beyond
    for x, z, color, high in ((-27.5, -24, "brick", 2), (-27.6, -15, "sage", 2), (-27.4, -6, "cream", 1), (27.5, -18, "sage", 2), (27.6, -9, "brick", 2)):
        for y in range(high):
            level.view.box((2.5, 2.5, 6), (x, 1.25 + 2.5 * y, z), bevel=0.05, color=color)
    for x, z, size in ((31, -27, 1.3), (33, -2, 1.1), (-32, -28, 1.2), (-33, -1, 1.4), (-36, -14, 1.2), (36, -15, 1.3), (-26.4, -19.6, 1.25), (26.2, -13.4, 1.3), (26.6, -25.0, 1.15), (-26.2, -10.6, 1.1)):
        with level.inside(x, z):
            yard.tree(level, size)
    with level.inside(-6, -42):
        yard.hall(level, 46, 14, 9, "cream", "brick")
    with level.inside(29, -38):
        yard.silo(level, 3.2, 13)
    with level.inside(36, -36):
        yard.silo(level, 2.6, 10)
    with level.inside(-52, -20, yaw=90):
        yard.hall(level, 34, 12, 8, "concrete", "sage")


def mark_places(marks, team):
    marks.mark("spawn", team, (-18.2, -28.2), (-16.4, -26.8), (4.2, -28.4), (6.3, -27.4), (17.2, -28))
    marks.mark("heal", team, (15, -20), (-19, -6.4), (20.6, -9.2))
    # Each place is behind its cover, as the enemy sees it.
    marks.mark("cover", team, (-12.4, -25.6), (12.6, -26.4), (0, -23.4), (-15.2, -19.6), (-11.3, -19.2), (-14.5, -5.5), (-4.6, -15.0), (2.4, -17.2), (-2.8, -7.7),
               (3.0, -8.1), (7.9, -14.2), (8.6, -19.5), (19.2, -20.8), (16.6, -13.9), (17.8, -5.5), (10.7, -5.8), (-20.6, -11.2, HIGH), (-17.6, -5.2, HIGH))
    marks.mark("sniper", team, (-18.0, -5.2, HIGH, 50), (-7.4, -8.6, HIGH, 20), (-5.2, -19.6), (20.0, -8.5))


def wear(level, seed):
    """What years of lorries have left on the ground."""
    yard.scatter(level, seed, WEST, EAST, SOUTH, 0, ("blot", 16, 2.4, "charcoal", 0.5), ("blot", 6, 4, "bark", 0.25), ("cracks", 8, 3.5, "charcoal", 0.5), ("litter", 8, 2.6, "bark", 0.5))
    for x, z, yaw in ((-5.6, -21, 8), (5.2, -23, -12), (-0.6, -10.6, 70), (17.4, -23.5, 14), (-12.5, -6.6, 80), (-17.4, -23, -4)):
        level.stain("tracks", x, z, 2.4, 10, yaw)
    for x in (-2.4, 0.6, 3.6):
        yard.stripe(level, x, -11.6, 0.14, 3.6, color="signal")
    yard.text(level, "SLOW", 1.0, (-5.3, 0.012, -20.6))


def middle(level):
    with level.inside():
        load = yard.gantry(level, 21.6, 8.6, 5.2)
        with level.inside(yaw=90, y=load - 2.6):
            yard.container_view(level, "cream", words="CROSSFRAY", ink="gunmetal", letters=0.8)
    for x in (-10.8, 10.8):
        yard.stripe(level, x, 0, 0.8, 18, y=-0.004, color="concrete_dark")
        yard.stripe(level, x, 0, 0.24, 18, color="gunmetal")
    for name, x in (("A", -13.6), ("B", 0), ("C", 13.6)):
        with level.inside(x):
            yard.point(level, name, 4.0)
        places.capture(level, name, x, 0, 4.0)
    # The letters stand on the outer walls too, to be seen from afar.
    for name, side in (("A", -1), ("C", 1)):
        yard.text(level, name, 1.9, (side * (EAST - 0.03), 2.3, -2.5 * side), turn(yaw=90 * side, pitch=-90))
    for side in (0, 180):
        with level.inside(yaw=side), level.inside(2.3, 4.2, yaw=12):
            yard.barrier(level, 2.2)


def build(path):
    level = Level()
    # Where the points lie, the ground is darker, so that their paint can be read.
    for near, far, color in ((SOUTH, -MIDDLE, "floor"), (-MIDDLE, MIDDLE, "paving"), (MIDDLE, -SOUTH, "floor")):
        yard.sheet(level, WEST, EAST, near, far, 0, 1.875, color)
    level.solid("Ground", (46, 1, 61), (0, -0.5, 0))
    for side in (-1, 1):
        yard.stripe(level, 0, side * MIDDLE, 0.3, 45, yaw=90)
    land.around(level, WEST, EAST, SOUTH, -SOUTH, 9, "asphalt", -0.02)
    land.around(level, WEST - 9, EAST + 9, SOUTH - 9, 9 - SOUTH, 240, "grass", -0.02, 80)
    land.ridge(level, 1, 190, 16, (12, 26), "meadow")
    land.wood(level, 2, yard.tree, 16, 66, 110, (1.4, 2.2), clearing=(-46, -56, 18))
    marks = places.Places(level)
    for number, (team, color, way) in enumerate(places.TEAMS, 1):
        with level.inside(yaw=90 - 90 * way):
            base(level, color, number)
            high_floor(level)
            shed(level)
            lanes(level)
            edge(level)
            wear(level, number)
            mark_places(marks, team)
    middle(level)
    podium.build(level, -44, -52, 25, "paving", "cladding", "mint", 0.1)
    places.daylight(level, 50, 35)
    places.overview(level, [(0, 14, -33), (-21, 13, -24), (-26, 13, 0), (-20, 14, 24), (0, 14, 33), (21, 13, 24), (26, 13, 0), (20, 14, -24)])
    print(f"arena: {level.write(path)} triangles")
