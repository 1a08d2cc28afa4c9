"""The fourth arena: a harbour town on two levels, 44 x 64 m, for fights around corners and from above.

The halves mirror each other: the sea is in the west for both teams, the upper town in the east. The southern half is described
here. Three ways lead north: the open quay to the pier, the lane to the market, and the upper town to the church. The upper town
looks down on the market over its wall; five flights of stairs join the two, and one can jump down wherever the wall is open.
"""
import numpy as np

from kit import building, land, places, podium, town, yard
from workshop.level import Level

NAME = "levels/SceneGame_level_4"
QUAY, CLIFF, EAST, END = -21, 6, 23, 32
PIER, PIER_END = 5.5, -27           # half its width; how far it reaches
HIGH, SEA = 3.0, -1.5
COLORS = ("whitewash", "ochre", "rose", "pistachio", "whitewash", "lilac", "cream")


class Half:
    """Places things in the southern half, or mirrored in the northern one, where houses get other colours."""

    def __init__(self, level, way):
        self.level, self.way, self.houses = level, way, 0 if way > 0 else 3

    def spot(self, x, z, yaw=0.0):
        return x, z * self.way, yaw if self.way > 0 else 180 - yaw

    def inside(self, x, z, yaw=0.0, y=0.0):
        return self.level.inside(*self.spot(x, z, yaw), y)

    def rows(self, *placed):
        return [(what, *self.spot(x, z, yaw), *more) for what, x, z, yaw, *more in placed]

    def spots(self, *spots):
        """(x, z, y, yaw) for marks."""
        return [(x, z * self.way, y, self.spot(x, z, yaw)[2]) for x, z, y, yaw in ((*spot, 0, 0)[:4] for spot in spots)]

    def house(self, x, z, yaw, width, depth, storeys, y=0.0, **more):
        self.houses += 1
        with self.inside(x, z, yaw, y):
            town.house(self.level, width, depth, storeys, COLORS[self.houses % len(COLORS)], ("shutter", "wine", "olive")[self.houses % 3], **more)


def ground(level):
    yard.sheet(level, QUAY, -12, -END, END, 0, 1.9, "paving")
    yard.sheet(level, -12, CLIFF, -END, END, 0, 1.9, "cobbles")
    yard.sheet(level, PIER_END, QUAY, -PIER, PIER, 0, 1.9, "boards")
    yard.stripe(level, -12, 0, 0.4, 2 * END, color="sandstone")
    building.block(level, CLIFF, EAST, -END, END, HIGH, "sandstone", top="flags", step=2.0)
    building.fence_in(level, PIER_END, EAST - 0.05, -END + 0.05, END - 0.05)
    # The sea wall, and the land that the town stands on
    building.block(level, QUAY - 0.3, 60, -90, 90, 3, "sandstone", -3.03, top="paving", is_solid=False, step=30)
    level.view.box((QUAY - PIER_END + 0.3, 0.4, 2 * PIER + 0.6), ((QUAY + PIER_END - 0.3) / 2, -0.22, 0), color="bark")
    yard.sheet(level, -420, QUAY, -400, 400, SEA, 100, "sea")
    for z in np.arange(-60, 61, 6.0):
        level.stain("drift", QUAY - 0.6, z, 3.2, 8, y=SEA, color="paint", cover=0.25)


def waterside(half):
    """A low wall along the quay and around the pier, with an invisible one above it."""
    level = half.level
    with half.inside(QUAY, -(END + PIER) / 2, 90):
        building.wall(level, END - PIER, 0.85, 0.5, "sandstone", "whitewash")
    with half.inside((QUAY + 0.25 + PIER_END) / 2, -(END + PIER - 0.25) / 2):
        level.solid("Edge", (QUAY + 0.25 - PIER_END, 16, END - PIER + 0.25), (0, 8, 0))
    for start, end in (((QUAY, -PIER), (PIER_END, -PIER)), ((PIER_END, -PIER), (PIER_END, 0))):
        for y in (0.45, 0.95):
            building.beam(level, (start[0], y, start[1] * half.way), (end[0], y, end[1] * half.way), 0.12, "paint")
    for x, z in ((-24, -PIER), (PIER_END, -PIER), (PIER_END, -1.85)):
        building.drum(level, [(SEA - 0.2, 0.2), (1.2, 0.2)], "bark", 6, (x, 0, z * half.way))
    for z in (-7, -17, -27):
        with half.inside(QUAY, z, y=0.85):
            town.lantern(level, 2.8)


def lower_town(half, marks, team):
    level = half.level
    shops = (("FISH", "shutter"), ("CAFE", "wine")) if half.way > 0 else (("NETS", "wine"), ("BAKERY", "shutter"))
    half.house(-9.2, -20.6, -90, 7.2, 6.4, 2, shop=shops[0])
    half.house(-9.6, -10.2, 0, 5.6, 6.4, 2, shop=shops[1])
    half.house(2.5, -19.6, 90, 7.2, 7.0, 3, fronts=(180, 90, 270))
    # An arch over the lane, and the customs house that breaks the view along the quay
    with half.inside(-3.5, -19.6):
        building.arch(level, 5.0, 3.0, 5.4, 1.6, "whitewash", "sandstone", 1.1)
        building.gable(level, 5.0, 1.6, 5.4, 0.5, "whitewash", "terracotta", 0.25)
    half.house(-18.6, -16.4, 0, 4.3, 4.6, 1)
    with half.inside(-3.2, -10.4):
        building.block(level, -1.1, 1.1, -1.1, 1.1, 3.0, "ochre" if half.way > 0 else "rose")
        level.view.box((3.0, 1.0, 3.0), (0, 3.5, 0), top=(0.05, 0.05), color="terracotta")
        for yaw in range(0, 360, 90):
            with level.inside(yaw=yaw), level.inside(0, 1.1):
                town.window(level, 0, 1.1, "shutter", yaw % 180 == 0)
    marks.cover(team, *half.rows((town.dinghy, -16.6, -10.2, 80, "shutter" if half.way > 0 else "red"), (yard.crate, -19.9, -6.2, 0), (town.casks, -13.3, -21.6, 0), (yard.crate, -23.6, -3.4, 0, (1.6, 1.15, 1.2)),
                                 (town.stall, -0.8, -5.4, 0, "red" if half.way > 0 else "shutter"), (town.casks, -7.0, -3.9, 0), (town.planter, 0.4, -13.4, 0), (town.planter, -9.2, -27.0, 0)))
    for start, end in (((-6.8, 5.6, -12), (-1, 7, -16)), ((-6.8, 5.8, -7), (CLIFF + 0.2, 6.5, -2.7)), ((-12.4, 5.4, -18), (-16.5, 3.4, -16))):
        town.bunting(level, *((x, y, z * half.way) for x, y, z in (start, end)))
    with half.inside(CLIFF + 0.2, -2.7, y=HIGH + 1):
        town.lantern(level, 2.6)


def steps(half):
    """The stairs that lead from the start straight up, and those from the market along the wall."""
    level = half.level
    with half.inside(0, -29.9, 90):
        building.stairs(level, 4.2, CLIFF, HIGH, "flags", "sandstone")
    with half.inside(4.5, -7.2, 180):
        building.stairs(level, 3.0, 6.0, HIGH, "flags", "sandstone")
    with half.inside(4.5, -14.6):
        building.block(level, -1.5, 1.5, -1.4, 1.4, HIGH, "sandstone", top="flags")
    for near, far in ((-27.8, -23.2), (-13.0, -8.6), (-6.4, -2.4)):
        with half.inside(CLIFF + 0.2, (near + far) / 2, 90):
            building.wall(level, far - near, 1.0, 0.4, "whitewash", "terracotta", HIGH)
    for z, width in ((-4.6, 2.6), (-25.4, 3)):
        level.stain("leak", CLIFF, z * half.way, width, 2.6, -90, 1.7, "olive_dark", 0.75, upright=True)


def upper_town(half, marks, team):
    level = half.level
    half.house(9.6, -20.2, 90, 6.0, 7.1, 2, HIGH, fronts=(0, 90, 270))
    half.house(18.7, -11.4, 0, 8.6, 6.0, 2, HIGH, fronts=(0, 180, 270), shop=("INN" if half.way > 0 else "WINE", "wine"))
    with level.inside(y=HIGH):
        marks.cover(team, *half.rows((town.plane_tree, 19.6, -20.4, 0, 3), (town.planter, 10.8, -10.6, 0, 2.6, "signal"), (town.casks, 17.8, -4.9, 0), (town.stall, 11.6, -4.8, 0, "signal", ("wine", "leaf", "rose")),
                                     (yard.crate, 10.4, -26.6, 0)))
    town.bunting(level, (13.2, 8.4, -18 * half.way), (15, 8.6, -14.4 * half.way))


def rim(half, color, number):
    """The houses that shut the town off, and those of the team."""
    level = half.level
    for x, width, storeys, y in ((-17, 8, 2, 0), (-1.5, 7, 3, 0), (10, 8, 2, HIGH), (18.5, 9, 3, HIGH)):
        half.house(x, -END - 3.5, 0, width, 7, storeys, y, fronts=(0, 270) if x < -10 else (0,), step=4.7)
    half.house(4, -END - 3.5, 0, 4, 7, 2, HIGH, fronts=(0,), step=4.7)
    with half.inside(4, -END - 3.5):
        building.block(level, -2, 2, -3.5, 3.5, HIGH, "sandstone")
    with half.inside(-9, -END):
        building.block(level, -4, 4, -6, -0.3, 6.2, "sandstone")
        with level.inside(0, -0.32):
            yard.team_gate(level, color, number, 5.6, 4.2)
        for x in (-3.4, 3.4):
            with level.inside(x, -1, y=6.2):
                yard.flag(level, color)
    for x, y in ((-17, 0), (-1.5, 0), (14.6, HIGH)):
        with half.inside(x, -END, y=y):
            town.awning(level, 5.4, 3.3, color)
    for x, y in ((-15.6, 0), (-3.5, 0), (16, HIGH)):
        with half.inside(x, -25):
            yard.chevron(level, 0, 0, color, y)
    for z, width, storeys in ((-27.5, 9, 2), (-18.7, 8.6, 3), (-10.2, 8.4, 3)):
        half.house(EAST + 3.5, z, -90, width, 7, storeys, HIGH, fronts=(0,), step=4.7)


def church(level):
    with level.inside(EAST + 6, 0, y=HIGH):
        building.block(level, -6, 6, -6, 6, 8, "whitewash")
        building.gable(level, 12, 12, 8, 3.2, "whitewash", "terracotta")
        with level.inside(-6, 0, -90):
            for x in (-5.6, -2.4, 2.4, 5.6):
                level.view.box((0.7, 8, 0.1), (x, 4, 0), color="sandstone")
            level.view.box((12, 0.4, 0.3), (0, 5.2, 0), color="sandstone")
            with level.view.inside((0, 0, -0.07), scale=1.8):
                town.house_door(level, 0, "wood")
            for radius, out, color in ((1.35, 0.08, "sandstone"), (1.05, 0.1, town.GLASS), (0.3, 0.12, "sandstone")):
                level.view.lathe([(0, radius), (out, radius)], 12, (0, 7.2, 0), color=color)
            for x in (-4, 4):
                with level.inside(y=1.6):
                    town.house_door(level, x, town.GLASS)
        town.bell_tower(level, 21)


def beyond(level):
    """The town climbs its hill in the east; in the west lie the boats, the mole and islands."""
    chance = np.random.RandomState(4)
    for row, x in enumerate((39, 50, 62)):
        for k, z in enumerate(np.arange(-50 + row * 4, 52, 11.5)):
            with level.inside(x + chance.uniform(-2, 2), z, -90 + chance.uniform(-8, 8), 8 + 5.5 * row - abs(z) * 0.09):
                town.far_house(level, chance.uniform(7.5, 10), 8, chance.uniform(5.5, 8.5), COLORS[(k * 3 + row) % len(COLORS)])
                with level.inside(5.4, 3.4):
                    land.cypress(level, chance.uniform(1.1, 1.6))
    for way in (-1, 1):
        for k, x in enumerate((-12, -1, 10, 21)):
            with level.inside(x, way * (47 + k % 2 * 3), 90 + 90 * way, k * 1.8):
                town.far_house(level, 9, 8, 8, COLORS[(k * 2 + way) % len(COLORS)])
    with level.inside(98, 0):
        land.hill(level, 1, 76, 46, "meadow")
    land.ridge(level, 7, 150, 7, (26, 50), "meadow", None, 70, 12, 168)
    land.ridge(level, 8, 330, 3, (18, 34), "crag", "meadow", 60, 215, 335)
    for way in (-1, 1):
        with level.inside(36, way * 112):
            land.hill(level, 3 + way, 66, 26, "meadow")
    building.block(level, -58, QUAY, 40, 44, 2.6, "sandstone", SEA - 0.4, is_solid=False, step=20)
    building.block(level, -62, -56, 20, 44, 2.6, "sandstone", SEA - 0.4, is_solid=False, step=20)
    with level.inside(-59, 22, y=0.7):
        town.lighthouse(level)
    yard.things(level, (town.trawler, -24.4, -14, 4, "red", SEA), (town.trawler, -25, 19, 172, "shutter", SEA), (town.sailer, -36, -4, 30, "wine", SEA), (town.sailer, -48, -30, 70, "signal", SEA),
                (town.sailer, -40, 26, 200, "whitewash", SEA), (town.sailer, -90, -8, 10, "red", SEA))


def build(path):
    level = Level(near=36)
    ground(level)
    marks = places.Places(level)
    for number, (team, color, way) in enumerate(places.TEAMS, 1):
        half = Half(level, way)
        waterside(half)
        lower_town(half, marks, team)
        steps(half)
        upper_town(half, marks, team)
        rim(half, color, number)
        marks.mark("spawn", team, *half.spots((-18.8, -30.2), (-16.9, -28.6), (-4.0, -30.0), (-2.6, -28.2), (16, -29.6, HIGH)))
        marks.mark("heal", team, *half.spots((-9.4, -15.2), (21.4, -16, HIGH), (1.6, -9.6)))
        marks.mark("sniper", team, *half.spots((7.3, -10.4, HIGH, -40), (7.3, -5.4, HIGH, -70), (-14.2, -18.4), (13.6, -15.2, HIGH, -10)))
    with level.inside(0.4, 0, 90):
        building.stairs(level, 4.8, CLIFF - 0.4, HIGH, "flags", "sandstone")
    with level.inside(-11.6, 0):
        town.fountain(level)
    for name, x, y, radius in (("A", -20, 0, 3.8), ("B", -4.2, 0, 3.6), ("C", 15, HIGH, 3.8)):
        with level.inside(x, 0, 90, y):
            yard.point(level, name, radius, "wine" if y else "paint")
        places.capture(level, name, x, 0, radius, y)
    yard.scatter(level, 1, QUAY, CLIFF - 3, -END, END, ("blot", 16, 2.6, "olive_dark", 0.25), ("drift", 12, 3.4, "sand", 0.5), ("litter", 14, 2.4, "olive_dark", 0.5))
    yard.scatter(level, 2, CLIFF, EAST, -END, END, ("blot", 10, 2.6, "bark", 0.25), ("litter", 14, 2.6, "olive", 0.75), y=HIGH)
    church(level)
    beyond(level)
    podium.build(level, -11, -66, 40, "flags", "whitewash", "shutter", 0.1)
    places.daylight(level, 44, 62, "FFE6BE", 1.45, zenith="2C7CD6", horizon="CDE9EE", above="9DB4D8", below="B59F86", clouds=0.3, fogStart=50, fogEnd=420, fogMax=0.85)
    places.ground(level, "Stone")
    places.overview(level, [(-4, 18, -30), (-26, 11, -28), (-40, 10, -8), (-38, 12, 14), (-22, 16, 29), (2, 19, 26), (20, 15, 3), (13, 18, -18)], (-5, 3.5, 0))
    print(f"harbour: {level.write(path)} triangles")
