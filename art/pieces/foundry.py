"""The second arena: a foundry hall at dusk, 36 x 54 m, for fights at short range.

The halves are the same, turned by half a turn; the southern one is built here. Two brick walls divide the hall into three
naves, with arches between them, and a furnace blocks the middle one. A gallery rings the middle point and joins both halves'
mezzanines, so whoever holds the floor has to look up. Each team has one outer point nearer to its own side.
"""
from kit import building, land, places, podium, works, yard
from workshop.level import Level
from workshop.surfaces import Tone
from workshop.turns import turn

NAME = "levels/SceneGame_level_2"
SIDE, END, BAY = 18, 27, 6
SILL, LINTEL, EAVES, RISE = 4.6, 8.0, 9.2, 3.6
HIGH, INNER = 3.0, 4.4              # the gallery; the walls inside the hall
DADO = 2.0                          # green paint hides the brick up to here: an orange soldier would not stand out from it
BASE = -19.5


def long_wall(level):
    """Along the western side: brick below, open windows above, through which the low sun falls."""
    m = level.view
    building.block(level, -SIDE - 0.6, -SIDE, -END, END, SILL, "firebrick")
    building.block(level, -SIDE - 0.6, -SIDE, -END, END, EAVES - LINTEL, "firebrick", LINTEL, step=6)
    m.box((0.8, 0.2, 2 * END), (-SIDE - 0.27, SILL, 0), color="concrete_dark")
    with level.inside(-SIDE, 0, 90):
        yard.panel(level, (-END, 0, 0.03), (2 * END, 0, 0), (0, DADO, 0), "verdigris")
        yard.patch(level, -END, END, DADO, DADO + 0.12, 0.02, "paint")
        building.pipe(level, [(-END, 3.9, 0.3), (END, 3.9, 0.3)], 0.2, "cream")
    for z in range(-END, END + 1, BAY):
        building.block(level, -SIDE - 0.6, -SIDE, z - 0.9, z + 0.9, LINTEL - SILL, "firebrick", SILL, step=6)
        m.box((0.24, EAVES, 0.5), (-SIDE + 0.02, EAVES / 2, z), color="iron")
        if z < END:
            for k in (-0.7, 0.7):
                m.box((0.1, LINTEL - SILL, 0.12), (-SIDE - 0.3, (SILL + LINTEL) / 2, z + BAY / 2 + k), color="black")
            m.box((0.1, 0.12, BAY - 1.8), (-SIDE - 0.3, 6.7, z + BAY / 2), color="black")


def roof(level):
    """The roof. Half of its sheets are missing."""
    for z in range(-END + BAY, END, BAY):
        with level.inside(0, z):
            works.truss(level, 2 * SIDE, EAVES, RISE, "iron")
    for side, bays in ((-1, (0, 2, 6, 8)), (1, (0, 1, 2, 3, 5, 6, 7, 8))):
        for x in (0, 6, 12):
            y = EAVES + 0.5 + (RISE - 0.3) * (1 - x / SIDE)
            if x or side > 0:
                building.beam(level, (side * x, y, -END), (side * x, y, END), 0.18, "iron")
        for bay in bays:
            z, inner = -END + BAY * (bay + 0.5), 6 if bay in (0, 8) or side > 0 else 12
            building.beam(level, (side * inner, EAVES + 0.65 + (RISE - 0.3) * (1 - inner / SIDE), z), (side * (SIDE + 1), EAVES + 0.45, z), BAY, "cladding", 0.12)


def base(level, color, number):
    """The casting shop at the hall's end: three arches lead out of it."""
    building.block(level, -SIDE - 0.6, SIDE + 0.6, -END - 0.6, -END, EAVES, "firebrick")
    level.view.prism([(-SIDE - 0.6, EAVES), (SIDE + 0.6, EAVES), (0, EAVES + RISE + 0.7)], 0.6, (0, 0, -END - 0.3), turn(yaw=90), color="cladding")
    for x in (-12, 0, 12):
        with level.inside(x, -END):
            yard.team_gate(level, color, number, 6, 4.2)
    with level.inside(0, -END):
        level.view.box((15.5, 2.0, 0.1), (0, 7.2, 0.05), color="charcoal")
        yard.text(level, "IRON WORKS", 1.3, (0, 6.55, 0.12), turn(yaw=180, pitch=-90), "cream")
    for left, right in ((-SIDE, -15), (-11, -2.6), (2.6, 9.4), (13.4, SIDE)):
        building.block(level, left, right, BASE - 0.3, BASE + 0.3, INNER, "sootbrick")
        for facing in (-1, 1):
            yard.patch(level, left, right, 0, DADO, BASE + facing * 0.3, "verdigris", facing)
            yard.patch(level, left, right, DADO, DADO + 0.3, BASE + facing * 0.3, Tone(color, 0.8) if facing < 0 else "paint", facing)
    for x, width in ((-13, 4), (0, 5.2), (11.4, 4)):
        with level.inside(x, BASE):
            building.arch(level, width, 3.0, INNER, 0.6, "sootbrick", "concrete")
        yard.chevron(level, x, BASE - 1.2, color)
        with level.inside(x, -23.5):
            works.pendant(level, 5.2, EAVES + 1)
    level.view.box((2 * SIDE, 0.2, 0.8), (0, INNER + 0.1, BASE), bevel=0.04, color="concrete_dark")
    left, right = "AC" if number == 1 else "CA"
    with level.inside(0, BASE - 0.3):
        for name, x, way in ((left, -9.3, -1), ("B", -4.3, 1), ("B", 4.3, -1), (right, 7.8, 1)):
            yard.way_to(level, name, x, 3.1, way, "paint")


def partitions(level):
    """The walls between the naves, each with one arch."""
    for x, gap in ((-7.2, (-16.6, -13.2)), (7.2, (-11.6, -8.2))):
        for near, far in ((BASE + 0.3, gap[0]), (gap[1], -6.4)):
            building.block(level, x - 0.3, x + 0.3, near, far, INNER, "firebrick")
            for facing in (-1, 1):
                with level.inside(x, 0, -90):
                    yard.patch(level, near, far, 0, DADO, facing * 0.3, "verdigris", facing)
                    yard.patch(level, near, far, DADO, DADO + 0.12, facing * 0.3, "paint", facing)
        with level.inside(x, sum(gap) / 2, 90):
            building.arch(level, gap[1] - gap[0], 2.7, INNER, 0.6, "firebrick", "concrete")
            yard.hatch(level, 3.4)
        level.view.box((0.8, 0.2, -6.3 - BASE), (x, INNER + 0.1, (BASE - 6.3) / 2), bevel=0.04, color="concrete_dark")
    for x, z, yaw, words in ((-7.5, -9.8, -90, "CASTING"), (7.5, -15.4, 90, "STORE 3"), (-6.9, -9.8, 90, "HOT"), (6.9, -15.6, -90, "NO 2")):
        with level.inside(x, z, yaw, 0.6):
            yard.sign(level, words)


def gallery(level):
    """The mezzanine in the east, its stairs to both ends, and one half of the ring."""
    floors = ((13.2, SIDE - 0.12, -11, -3.6), (-6.2, 12.96, -6.0, -3.6), (-6.2, -3.8, -3.36, 3.36))
    for edges in floors:
        yard.floor_plate(level, *edges, HIGH, color="tread", beams="iron")
    for z, yaw in ((-17.1, 0), (2.5, 180)):
        with level.inside(16.5, z, yaw):
            building.stairs(level, 3.0, 6.0, HIGH, "tread", "iron")
            yard.hatch(level, 3.0, -0.4)
    for x, z, yaw, length in ((13.14, -8.6, 90, 4.9), (14.05, -11.06, 0, 1.8), (9.9, -6.06, 0, 6.4), (-3.4, -6.06, 0, 5.7), (10.6, -3.54, 0, 8.6), (-1.2, -3.54, 0, 5.0), (-6.26, -3.4, 90, 5.3)):
        with level.inside(x, z, yaw):
            yard.parapet(level, length, HIGH, color=Tone("verdigris", 0.6))
    yard.things(level, *((works.column, x, z, 0, HIGH - 0.32) for x, z in ((13.5, -10.7), (13.5, -3.9), (5.9, -4.0), (-5.9, -4.0))))


def furnish(level, marks, team):
    yard.things(level, (works.furnace, 0, -12.4, 0), (works.runner, 0, -6.9, 0, 5.4), (works.rails, -12.6, -13.5, 0, 11), (works.oven, -16.8, -11.5, 90))
    marks.cover(team, (works.ladle_car, -12.6, -12.4, 0), (works.mould, -9.0, -8.2, 0, 2.8), (works.ingots, -4.9, -8.4, 0), (works.coil, 6.1, -13.8, 90),
                (works.mould, 11.2, -13.4, 0), (works.ingots, 10.4, -7.9, 0), (works.coil, -17.2, -2.0, 0), (works.mould, -10.6, 0.8, 0, 3.2), (works.ingots, 2.9, -3.0, 0),
                (yard.barrels, -17.3, -17.0, 0, ("oxide", "iron", "signal")), (yard.cabinet, -6.6, -23.4, 0, (2.0, 1.3, 1.1), "verdigris"), (works.ingots, 6.2, -23.6, 0))
    with level.inside(y=HIGH):
        marks.cover(team, (yard.crate, 14.0, -7.6, 0, (1.5, 1.1, 1.2)))
    with level.inside(17.4, -7.4, 90):
        yard.cabinet(level, (3.0, 2.0, 1.2), "iron")
    for x, z in ((-12.4, -9), (10.4, -15), (-12.4, -15)):
        with level.inside(x, z):
            works.pendant(level, 5.6, EAVES)
    for x, z in ((15.2, -7.4), (9, -4.8), (-2, -4.8), (-5, 0)):
        level.shine((x, 2.0, z), 5, "ffe2b0", 1.4)
    marks.mark("spawn", team, (-13.2, -23.6), (-1.3, -24.6), (1.3, -23.2), (10.6, -25.0), (12.0, -23.0))
    marks.mark("heal", team, (15.2, -7.4), (-16.4, -7.6), (4.6, -17.8))
    marks.mark("sniper", team, (8.6, -4.8, HIGH, 10), (-2.0, -4.8, HIGH, 30), (-15.2, -15.6, 0, 10))


def wear(level, seed):
    yard.scatter(level, seed, -SIDE, SIDE, -END, 0, ("blot", 14, 2.6, "black", 0.5), ("drift", 7, 3.0, "moulding_sand", 0.5), ("litter", 12, 2.4, "black", 0.75), ("cracks", 5, 3.5, "black", 0.5))
    for x in (-4.2, 4.2, 8.6, 14.2):
        yard.stripe(level, x, -14.6, 0.14, 8.4, color="signal")
    for x, z, yaw in ((-7.5, -11, -90), (6.9, -13.4, -90), (-6.9, -18, 90), (7.5, -17.4, 90), (-5.4, BASE + 0.3, 0), (15.4, BASE + 0.3, 0)):
        level.stain("leak", x, z, 2.2, 2.6, yaw, INNER - 1.3, "black", 0.75, upright=True)


def crane(level):
    """A crane that carries a ladle over the middle point."""
    m = level.view
    for z in (-0.9, 0.9):
        m.box((2 * SIDE, 0.8, 0.4), (0, 8.5, z), bevel=0.05, color="signal")
    m.box((3.4, 0.5, 2.5), (0, 8.0, 0), bevel=0.06, color="gunmetal")
    for x in (-1.5, 1.5):
        m.box((0.14, 2.6, 0.3), (x, 6.7, 0), color="black")
    works.ladle(level, 4.4, 1.25, 1.5)
    level.shine((0, 3.5, 0), 7, works.FIRELIGHT, 1.6)
    for yaw in (0, 180):
        with level.inside(yaw=yaw):
            yard.text(level, "40 T", 0.5, (-5, 8.25, -1.115), turn(pitch=-90), "black")


def outside(level):
    land.around(level, -SIDE, SIDE, -END, END, 230, "asphalt", -0.02, 80)
    yard.things(level, (works.chimney, 30, -14, 0, 30), (works.chimney, 33, 4, 0, 36, 1.9), (works.chimney, -34, 26, 0, 32), (works.chimney, 9, 40, 0, 34, 1.8), (works.chimney, -8, -42, 0, 33, 1.8),
                (yard.silo, 30, 18, 0, 4, 15, "oxide"), (yard.silo, -30, 38, 0, 5, 14, "cladding"), (yard.hall, 52, 0, 90, 64, 16, 13, "sootbrick", "cladding"),
                (yard.hall, -10, 56, 0, 56, 16, 11, "sootbrick", "cladding"), (yard.hall, 10, -58, 0, 56, 16, 11, "sootbrick", "cladding"))
    land.ridge(level, 3, 190, 14, (14, 30), "crag")


def build(path):
    level = Level(near=30)
    yard.sheet(level, -SIDE, SIDE, -END, END, 0, 1.5, "slag")
    building.fence_in(level, -SIDE + 0.14, SIDE - 0.14, -END + 0.3, END - 0.3)
    marks = places.Places(level)
    for number, (team, color, way) in enumerate(places.TEAMS, 1):
        with level.inside(yaw=90 - 90 * way):
            long_wall(level)
            base(level, color, number)
            partitions(level)
            gallery(level)
            furnish(level, marks, team)
            wear(level, number)
    for name, x, z in (("A", -11.8, -3.8), ("B", 0, 0), ("C", 11.8, 3.8)):
        with level.inside(x, z, 180 if z > 0 else 0):
            yard.point(level, name, 3.3)
        places.capture(level, name, x, z, 3.3)
    roof(level)
    crane(level)
    outside(level)
    podium.build(level, -42, -16, 55, "slag", "firebrick", "verdigris", 0.1)
    places.daylight(level, 33, 68, "FFCD9A", 2.2, zenith="3B3F86", horizon="F2A878", above="B2BAE0", below="BCA69A", clouds=0.42, fogStart=25, fogEnd=220, fogMax=0.75)
    places.ground(level, "Steel")
    places.overview(level, places.oval(16, 7.4, 6.4), (0, 4.2, 0))
    print(f"foundry: {level.write(path)} triangles")
