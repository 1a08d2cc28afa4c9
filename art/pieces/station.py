"""The third arena: a radar station in the snow, 56 x 76 m, for fights at long range.

The halves are the same, turned by half a turn; the southern one is built here. The middle point lies on a plateau below the
great dish and is seen from everywhere. The flanks are open from end to end: each team's lookout watches the western one (as it
sees it), while the shelter and the rocks lead it covered up the eastern one.
"""
from kit import building, land, places, podium, polar, yard
from workshop.level import Level
from workshop.turns import turn

NAME = "levels/SceneGame_level_3"
SIDE, END = 28, 38
WIDE, DEEP, HIGH = 8, 7, 1.8        # the plateau
LOOKOUT = 3.4
PAD = 19.6                          # how far out the outer points lie
SHADE = "8ea3c0"                    # of trodden snow


def base(level, color, number):
    """The apron before a bunker, behind two blast walls."""
    building.block(level, -14, 14, -END - 7, -END, 5.2, "bunker")
    level.view.box((28.6, 0.5, 7.6), (0, 5.2, -END - 3.5), bevel=0.06, color="hut_red")
    polar.snow_on(level, 28.4, 7.4, 5.45, z=-END - 3.5)
    yard.sheet(level, -14, 14, -END, -30.5, 0.006, 1.9, "apron")
    for x in (-8, 0, 8):
        with level.inside(x, -END):
            yard.team_gate(level, color, number, 5.4, 3.8)
    for x in range(-14, 15, 4):
        level.stain("drift", x, -30.5, 6.4, 2.8, x * 3, color="snow", cover=1)
    for x in (-14, 14):
        level.stain("drift", x, -34.4, 3, 10, color="snow", cover=1)
        with level.inside(x * 0.9, -END - 0.5, y=5.4):
            yard.flag(level, color)
    left, right = "AC" if number == 1 else "CA"
    for x, names in ((-6.2, left + "B"), (6.2, "B" + right)):
        with level.inside(x, -29.5):
            polar.blast_wall(level, 6)
            yard.patch(level, -2.95, 2.95, 2.2, 2.5, -0.205, color, -1)
            with level.inside(0, -0.215):
                for way, name in zip((-1, 1), names):
                    yard.way_to(level, name, way * 1.6, 1.4, way, color, 0.9)
    for x in (-11.6, 0, 11.6):
        yard.chevron(level, x, -32.6, color)


def edge(level, seed):
    """A wall around, and the wood behind it."""
    for x, z, yaw, length in ((-SIDE - 0.3, 0, 90, 2 * END), (-21.2, -END - 0.3, 0, 14.4), (21.2, -END - 0.3, 0, 14.4)):
        with level.inside(x, z, yaw):
            building.block(level, -length / 2, length / 2, -0.3, 0.3, 2.3, "bunker")
            yard.patch(level, -length / 2, length / 2, 1.7, 2.0, 0.3, "red")
            polar.snow_on(level, length, 0.8, 2.3)
            for k in range(round(length / 7)):
                at = length * ((k + 0.5) / round(length / 7) - 0.5)
                level.view.box((0.5, 2.6, 0.8), (at, 1.3, 0), color="concrete_dark")
                with level.inside(at + 2, 0.3):
                    polar.drift(level, seed + k, 5 + k % 3, 1.3)
    for k, (x, z, radius, height) in enumerate(((-35, -27, 5, 6.5), (-36, 6, 6, 5), (-34, 24, 4, 7), (22, -45, 5, 6), (-24, -46, 6, 7.5))):
        with level.inside(x, z):
            land.boulder(level, seed + k, radius, height, "snow", is_solid=False)
    yard.things(level, *((land.fir, x, z, x * z, size) for x, z, size in ((-31.5, -18, 1.5), (-33, -13, 1.9), (-31, -5, 1.3), (-32, 14, 1.7), (-31, 32, 1.5), (-33, 37, 2.0), (-31.5, -36, 1.7),
                                                                        (-17, -42, 1.4), (16.5, -41.5, 1.6), (29, -42, 1.8), (-38, -8, 2.2))))


def plateau(level):
    """The southern half of its edge: stairs from the south and the east, and walls to lean over."""
    for x, z, yaw in ((-4.2, -DEEP - 4, 0), (WIDE + 4, -1.4, -90)):
        with level.inside(x, z, yaw):
            building.stairs(level, 3.4, 4, HIGH, "apron", "bunker")
    for x, z, yaw, length in ((1.0, -DEEP + 0.2, 0, 6.6), (WIDE - 0.2, -5.2, 90, 3.6), (-WIDE + 0.2, -4.2, 90, 5.6)):
        with level.inside(x, z, yaw):
            building.wall(level, length, 1.05, 0.4, "bunker", "snow", HIGH)
    with level.inside(0, -DEEP):
        yard.patch(level, -2.4, WIDE, 1.35, 1.65, 0, "red", -1)
        yard.text(level, "STATION 7", 0.7, (2.6, 0.45, -0.015), turn(pitch=-90), "gunmetal")
    # Two of the tower's legs
    for x in (-4.6, 4.6):
        foot, head = (x, HIGH + 1.6, -3.8), (x * 0.5, 9, -2.0)
        building.beam(level, foot, head, 0.5, "red")
        building.beam(level, (x * 0.83, 5.3, -3.2), (-x * 0.5, 9, -2.0), 0.2, "paint")
        building.beam(level, (x * 0.83, 5.3, -3.2), (x * 0.5, 9, 2.0), 0.2, "paint")
        with level.inside(x * 0.97, -3.7, y=HIGH):
            yard.box(level, "Footing", (1.3, 2.2, 1.3), (0, 1.1, 0), color="bunker")
            level.view.box((1.34, 0.3, 1.34), (0, 1.7, 0), color="signal")
    building.beam(level, (-3.8, 5.3, -3.2), (3.8, 5.3, -3.2), 0.3, "red")
    building.beam(level, (3.8, 5.3, -3.2), (3.8, 5.3, 3.2), 0.3, "red")
    for x, z in ((6.4, -5.6), (-6.6, -5.4), (1, -6), (7, 3)):
        level.stain("drift", x * 0.9, z * 0.9, 3.2, 2.4, y=HIGH, color="snow", cover=1)


def tower(level):
    building.block(level, -WIDE, WIDE, -DEEP, DEEP, HIGH, "bunker", top="apron", step=1.8)
    level.view.box((6.2, 0.4, 5.4), (0, 9.1, 0), bevel=0.06, color="gunmetal")
    polar.snow_on(level, 6, 5.2, 9.3)
    building.drum(level, [(9.3, 1.7), (11, 1.5), (11, 1.1), (13, 0.9)], "hut_white")
    with level.inside(yaw=235, y=13.2):
        polar.dish(level, 6.2)


def furnish(level, marks, team, seed):
    yard.things(level, (polar.lookout, -23, -20, 0), (polar.shelter, 14.5, -17, 0), (polar.radome, 24.6, -30, 0, 4.0), (polar.tree, -26.9, -7.5, 0), (polar.tree, 26.8, -20.5, 0, 1.1),
                (polar.tree, -17.5, -33.6, 0, 1.1))
    marks.cover(team, (polar.cabin, -10.6, -19.6, 0, 8.4, "hut_red", "H1"), (polar.snowcat, 0.3, -21.6, 78), (polar.tank, -13.4, -9.2, 0), (polar.sandbags, -21.4, -6.6, 0, 3.75),
                (polar.sandbags, 19.6, -6.2, 0, 3.0), (polar.supplies, 12.1, -16.4, 0), (polar.supplies, 16.7, -14.2, 0, (2.2, 1.9, 1.3), "timber"), (polar.supplies, 3.6, -13.4, 10),
                (yard.barrels, -5.2, -14.6, 0, ("red", "signal", "hut_white")), (land.boulder, 23.4, -12.6, 0, seed, 2.0, 2.5, "snow"), (land.boulder, -17.6, -14.4, 0, seed + 1, 1.3, 1.5, "snow"),
                (land.boulder, 12.2, -25.6, 0, seed + 2, 1.4, 2.2, "snow"), (polar.supplies, 11.6, -6.6, 0, (1.6, 1.15, 1.3), "timber"), (yard.cabinet, -25.6, 1.6, 0, (2.2, 1.3, 1.2), "hut_green"),
                (yard.barrier, 7.4, -19.4, -8, 2.6, "bunker"))
    marks.mark("spawn", team, (-11.6, -35.4), (-1.6, -35.6), (1.6, -35.6), (10.6, -35.8), (12.6, -34.6))
    marks.mark("heal", team, (14.6, -19.4), (-23, -20), (1.2, -9.0))
    marks.mark("sniper", team, (-23, -18.8, LOOKOUT), (1.0, -5.6, HIGH), (20.6, -21.4), (-15.8, -21.6))
    yard.things(level, (yard.lamp, -15.2, -28, 30), (yard.lamp, 9.6, -10.6, -90))
    for x, z, yaw, length in ((0.4, -28, 4, 12), (-3, -17, -18, 13), (15.6, -6.5, 14, 12), (-17, -25, -28, 13), (-20, -11, 4, 14), (6, -22.6, 80, 11), (16.5, -27.5, 0, 11)):
        level.stain("tracks", x, z, 2.9, length, yaw, color=SHADE, cover=0.75)
    for x, z, yaw in ((-11.4, -26, 10), (-6, -24, 40), (5.6, -16, -10), (21.6, -17.5, 10), (-9.4, -13.4, 50), (-23.4, -31, -20), (-13.5, -3.4, 80), (9, -26, 30), (24, -6, 0)):
        level.stain("steps", x, z, 0.8, 5.4, yaw, color=SHADE, cover=0.75)
    yard.scatter(level, seed, -SIDE, SIDE, -29, -8, ("drift", 7, 4.2, "ice", 0.75), ("litter", 12, 3, "rock", 0.75))


def helipad(level, name):
    building.drum(level, [(-0.1, 5.4), (0.006, 5.4)], "apron", 8)
    yard.circle(level, 4.7, 0.3, "signal")
    yard.point(level, name, 4.0)
    for yaw in range(0, 360, 45):
        with level.inside(yaw=yaw):
            level.stain("drift", 0.6, 5.3, 5.4, 2.0, color="snow", cover=1)


def build(path):
    level = Level()
    yard.sheet(level, -SIDE, SIDE, -END, END, 0, 2.0, "snow")
    building.fence_in(level, -SIDE + 0.1, SIDE - 0.1, -END + 0.3, END - 0.3)
    land.around(level, -SIDE, SIDE, -END, END, 260, "snow", -0.02, 90)
    marks = places.Places(level)
    for number, (team, color, way) in enumerate(places.TEAMS, 1):
        with level.inside(yaw=90 - 90 * way):
            base(level, color, number)
            edge(level, 10 * number)
            plateau(level)
            furnish(level, marks, team, 7)
    tower(level)
    for name, x in (("A", -PAD), ("C", PAD)):
        with level.inside(x):
            helipad(level, name)
    with level.inside(y=HIGH):
        yard.point(level, "B", 3.6)
    for name, x, radius, y in (("A", -PAD, 4.0, 0), ("B", 0, 3.6, HIGH), ("C", PAD, 4.0, 0)):
        places.capture(level, name, x, 0, radius, y)
    yard.things(level, (polar.mast, 36, 22, 0, 28), (polar.mast, -6, -48, 0, 21), (polar.radome, 8, 56, 0, 8, 6))
    land.ridge(level, 4, 200, 15, (45, 95), "crag", "snow", 78)
    land.ridge(level, 5, 112, 11, (10, 20), "snow", "snow", 36)
    land.wood(level, 6, land.fir, 44, 54, 80, (1.6, 2.6), clearing=(-48, -44, 19))
    podium.build(level, -45, -40, 42, "apron", "hut_white", "red", 0.1)
    places.daylight(level, 27, 58, "FFE8C8", 1.55, zenith="2F6CC0", horizon="D9E6F2", above="8FA8D8", below="A9B4CC", clouds=0.36, fogStart=35, fogEnd=330, fogMax=0.72)
    places.ground(level, "Snow")
    places.overview(level, places.oval(29, 39, 14), (0, 5.5, 0))
    print(f"station: {level.write(path)} triangles")
