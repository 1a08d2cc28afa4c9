"""Parts of a southern harbour town: houses, market stalls, boats and towers."""
import numpy as np

from kit import land, yard
from kit.building import beam, block, drum, gable
from workshop.surfaces import Tone
from workshop.turns import turn

STOREY = 3.0
GLASS = "39495a"


def window(level, x, y, shutters, has_flowers):
    """A window for a wall that faces Z; y is the height of its sill."""
    m = level.view
    yard.patch(level, x - 0.52, x + 0.52, y, y + 1.5, 0, "paint")
    yard.patch(level, x - 0.4, x + 0.4, y + 0.08, y + 1.38, 0.01, GLASS)
    yard.patch(level, x - 0.04, x + 0.04, y + 0.08, y + 1.38, 0.02, "paint")
    for side in (-1, 1):
        yard.patch(level, x + side * 0.73 - 0.21, x + side * 0.73 + 0.21, y + 0.04, y + 1.42, 0.02, shutters)
    m.box((1.2, 0.1 if not has_flowers else 0.22, 0.3), (x, y - 0.05, 0.04), color="terracotta" if has_flowers else "paint")
    if has_flowers:
        m.box((1.16, 0.24, 0.3), (x, y + 0.18, 0.08), top=(0.85, 0.6), color=("d8487c", "leaf", "red")[round(x + y) % 3])


def house_door(level, x, color):
    with level.inside(x):
        for lift, (wide, high, paint) in enumerate(((0.8, 2.5, "paint"), (0.6, 2.3, color))):
            outline = [(-wide, 0), (wide, 0), (wide, high - 0.45), (wide * 0.55, high), (-wide * 0.55, high), (-wide, high - 0.45)]
            level.view.add([(px, py, 0.06 + 0.012 * lift) for px, py in outline], [list(range(6))], color=paint)
        yard.patch(level, -0.04, 0.04, 0, 2.3, 0.072, Tone(color, 0.5))


def awning(level, width, y, color, reach=1.3, drop=0.5):
    """Striped cloth that slopes from a wall towards Z."""
    count = round(width / 0.45) | 1
    for k in range(count):
        x0, x1 = (width * (share / count - 0.5) for share in (k, k + 1))
        points = [(x, y - down, z) for x in (x0, x1) for down, z in ((0, 0), (drop, reach), (drop + 0.22, reach))]
        for faces in ([[0, 1, 4, 3], [1, 2, 5, 4]], [[3, 4, 1, 0], [4, 5, 2, 1]]):
            level.view.add(np.array(points) - (0, 0.03 * (faces[0][0] > 0), 0.03 * (faces[0][0] > 0)), faces, color="paint" if k % 2 else color)


def front(level, width, storeys, shutters, seed, shop=None):
    """Windows and a door on a wall along X that faces Z."""
    count = max(1, int(width / 2.7))
    for k in range(count):
        x = width * ((k + 0.5) / count - 0.5)
        for storey in range(storeys):
            if storey == 0 and k == seed % count:
                house_door(level, x, shutters)
            else:
                window(level, x, 1.05 + STOREY * storey, shutters, storey > 0 and (k + storey + seed) % 3 == 0)
    if shop:
        words, color = shop
        awning(level, width - 1.2, 3.15, color)
        yard.text(level, words, 0.42, (0, 3.32, 0.02), turn(yaw=180, pitch=-90), color)


def house(level, width, depth, storeys, color, shutters="shutter", fronts=(0, 90, 180, 270), shop=None, step=2.35):
    """A house whose ridge runs along X. fronts: the yaws of its visible sides; a shop (words, colour) is on the first."""
    m, height = level.view, storeys * STOREY + 0.3
    block(level, -width / 2, width / 2, -depth / 2, depth / 2, height, color, is_solid=False, step=step)
    m.box((width + 0.08, 0.75, depth + 0.08), (0, 0.375, 0), color="sandstone")
    m.box((width + 0.24, 0.2, depth + 0.24), (0, height - 0.12, 0), color="paint")
    gable(level, width, depth, height, depth * 0.22, color, "terracotta")
    m.box((0.6, 1.9, 0.8), (width * 0.28, height + 1.2, depth * 0.16), color=color)
    m.box((0.8, 0.14, 1.0), (width * 0.28, height + 2.2, depth * 0.16), color="terracotta")
    for yaw in fronts:
        wide, out = (width, depth) if yaw % 180 == 0 else (depth, width)
        with level.inside(yaw=yaw), level.inside(0, out / 2):
            front(level, wide, storeys, shutters, round(width + depth + yaw / 90), shop if yaw == fronts[0] else None)
    level.solid("House", (width + 0.08, height + depth * 0.1, depth + 0.08), (0, height / 2 + depth * 0.05, 0))


def far_house(level, width, depth, height, color):
    """A house in the background: only its front towards Z has windows."""
    level.view.box((width, height + 8, depth), (0, height / 2 - 4, 0), color=color)
    gable(level, width, depth, height, depth * 0.22, color, "terracotta")
    for x in np.linspace(-width / 2, width / 2, 5)[1:-1]:
        for y in np.arange(height - 2.2, 0, -STOREY):
            yard.patch(level, x - 0.45, x + 0.45, y, y + 1.3, depth / 2 + 0.03, GLASS)


def stall(level, color, goods=("red", "signal", "leaf")):
    """A market table along X below its own awning."""
    m = level.view
    m.box((2.8, 1.0, 1.2), (0, 0.5, 0), color="boards")
    for k, good in enumerate(goods):
        m.box((0.8, 0.14, 1.0), (0.9 * (k - 1), 1.07, 0), color="timber")
        m.box((0.7, 0.14, 0.9), (0.9 * (k - 1), 1.2, 0), top=(0.5, 0.5), color=good)
    for x in (-1.36, 1.36):
        m.box((0.09, 2.9, 0.09), (x, 1.45, 0), color="bark")
    for yaw in (0, 180):
        with level.inside(yaw=yaw):
            awning(level, 3.1, 2.95, color, 1.1, 0.45)
    level.solid("Stall", (2.8, 1.15, 1.2), (0, 0.575, 0))


def casks(level):
    """Two casks side by side along X."""
    for x in (-0.45, 0.45):
        drum(level, [(0, 0.36), (0.35, 0.46), (0.8, 0.46), (1.15, 0.36)], "wood", 10, (x, 0, 0))
        for y in (0.3, 0.85):
            drum(level, [(y - 0.05, 0.47), (y + 0.05, 0.47)], "gunmetal", 10, (x, 0, 0))
    level.solid("Casks", (1.8, 1.15, 0.9), (0, 0.575, 0))


def planter(level, length=2.6, flowers="d8487c"):
    """A stone trough along X with a hedge in it."""
    m = level.view
    m.box((length, 0.8, 1.0), (0, 0.4, 0), bevel=0.05, color="sandstone")
    for k in range(4):
        with level.inside((length - 0.8) * (k / 3 - 0.5), y=0.78):
            land.lump(level, k, [(0, 0.42, 0.38), (0.2, 0.5, 0.46), (0.4, 0.3, 0.28)], 6, Tone("leaf", 0.55 + 0.12 * (k % 2)), rugged=0.1)
    for k in range(22):
        around = k * 2.4 % np.pi - np.pi / 2
        with m.inside(((length - 0.6) * (k / 21 - 0.5), 0.86, 0), turn(pitch=np.degrees(around) * 0.85 - 90)):
            m.lathe([(0.38, 0.085), (0.47, 0)], 4, color=flowers if k % 4 else "paint")
    level.solid("Planter", (length, 1.15, 1.0), (0, 0.575, 0))


def plane_tree(level, seed=1):
    """A plane tree in a round stone bench."""
    drum(level, [(0, 1.0), (1.0, 1.0)], "sandstone", 8)
    drum(level, [(0.9, 0.28), (3.4, 0.18)], "bark", 6)
    for k, (x, y, z, size) in enumerate(((0, 3.6, 0, 2.0), (1.2, 3.0, 0.6, 1.4), (-1.1, 3.1, -0.6, 1.5))):
        with level.inside(x, z, y=y):
            land.lump(level, seed + k, [(0, 0.01, 0.01), (size * 0.15, size * 0.8, size * 0.8), (size * 0.65, size, size), (size * 1.15, size * 0.6, size * 0.6)], 7, Tone("leaf", 0.8 + 0.15 * k), rugged=0.1)
    level.solid_round("Trunk", 0.26, 3.4, sides=6)
    level.solid_round("Bench", 1.0, 1.0, sides=8)


def fountain(level):
    drum(level, [(0, 1.7), (0.85, 1.7), (0.85, 1.8), (1.0, 1.8), (1.0, 1.5), (0.8, 1.5)], "sandstone", 8)
    drum(level, [(0.8, 1.52), (0.88, 1.52)], Tone("sea", 1.3), 8)
    drum(level, [(0.8, 0.6), (1.9, 0.36), (2.2, 1.0), (2.35, 1.0), (2.35, 0.3), (3.1, 0.18), (3.3, 0.36), (3.7, 0)], "whitewash", 8)
    level.solid_round("Fountain", 0.5, 3.2, sides=8)
    level.solid_round("Basin", 1.75, 1.0, sides=8)


def hull(level, length, width, height, color, y=0.0, deck="boards"):
    """A boat's hull. Its bow points along Z; y is the height of its keel."""
    plan = [(-0.36, -0.5), (-0.5, -0.2), (-0.47, 0.14), (-0.28, 0.38), (0, 0.5), (0.28, 0.38), (0.47, 0.14), (0.5, -0.2), (0.36, -0.5)]
    count = len(plan)

    def ring(share, up):
        return [(x * width * share, y + up * height * (1 + 0.5 * max(z, 0)), z * length * (0.7 + 0.3 * share)) for x, z in plan]

    for low, high, paint in (((0.6, 0), (0.95, 0.72), color), ((0.95, 0.72), (1, 1), "paint"), ((1, 1), (0.86, 1), "wood"), ((0.86, 1), (0.84, 0.8), "paint")):
        level.view.add(ring(*low) + ring(*high), [[k, (k + 1) % count, (k + 1) % count + count, k + count] for k in range(count)], color=paint)
    level.view.add(ring(0.84, 0.8), [list(range(count))], color=deck)


def trawler(level, color, y):
    m = level.view
    hull(level, 11, 3.8, 2.0, color, y - 0.4)
    m.box((2.2, 2.2, 2.6), (0, y + 2.3, -1.8), bevel=0.08, color="whitewash")
    m.box((2.26, 0.6, 2.0), (0, y + 2.75, -1.7), color=GLASS)
    m.box((1.7, 0.6, 2.66), (0, y + 2.75, -1.8), color=GLASS)
    m.box((2.6, 0.14, 3.0), (0, y + 3.45, -1.8), color=color)
    beam(level, (0, y + 1, 1.4), (0, y + 8, 1.4), 0.18, "wood")
    beam(level, (0, y + 3, 1.4), (0, y + 6, -3.6), 0.12, "wood")
    beam(level, (0, y + 7.8, 1.4), (0, y + 2.1, 5.3), 0.06, "charcoal")


def sailer(level, color, y):
    hull(level, 7, 2.3, 1.2, color, y - 0.3)
    beam(level, (0, y, 0.6), (0, y + 8.4, 0.6), 0.14, "wood")
    for outline in ([(0.45, 1.7), (0.45, 8.2), (-3.0, 1.8)], [(0.8, 7.4), (0.9, 1.5), (3.4, 1.3)]):
        level.view.prism(outline, 0.04, (0, y, 0), color="whitewash")


def dinghy(level, color):
    """A dinghy on trestles ashore, along Z."""
    hull(level, 4.4, 1.7, 1.0, color, 0.2)
    for z in (-1, 1):
        level.view.box((1.5, 0.5, 0.3), (0, 0.25, z), color="bark")
    level.solid("Dinghy", (1.55, 1.2, 3.9), (0, 0.6, -0.15))


def lantern(level, height=3.4):
    drum(level, [(0, 0.14), (0.8, 0.07), (height, 0.05)], "charcoal", 6)
    level.view.box((0.22, 0.4, 0.22), (0, height + 0.2, 0), top=(1.5, 1.5), color="f6e7b8", material="glow")
    level.view.box((0.46, 0.22, 0.46), (0, height + 0.51, 0), top=(0.15, 0.15), color="charcoal")


def bunting(level, start, end, colors=("red", "paint", "signal", "shutter")):
    """Pennants on a line that sags between two (x, y, z) points."""
    start, end = np.asarray(start, float), np.asarray(end, float)
    count = round(np.linalg.norm(end - start) / 0.55)
    points = [start + (end - start) * share - (0, 2.4 * share * (1 - share), 0) for share in np.linspace(0, 1, count + 1)]
    for k, (a, b) in enumerate(zip(points, points[1:])):
        for face in ([0, 1, 2], [2, 1, 0]):
            level.view.add([a, b, (a + b) / 2 - (0, 0.5, 0)], [face], color=colors[k % len(colors)])


def lighthouse(level):
    for k in range(5):
        drum(level, [(k * 3, 2.5 - 0.2 * k), (k * 3 + 3, 2.3 - 0.2 * k)], "red" if k % 2 else "whitewash")
    drum(level, [(15, 1.5), (15.4, 2.2), (16.1, 2.2)], "charcoal")
    drum(level, [(16.1, 1.1), (17.7, 1.1)], "fff0b0", 8, material="glow")
    drum(level, [(17.7, 1.5), (19.2, 0)], "red", 8)


def bell_tower(level, height=15, width=4.2):
    m = level.view
    block(level, -width / 2, width / 2, -width / 2, width / 2, height, "sandstone", is_solid=False, step=5)
    for y in (height - 7.4, height - 3.8, height):
        m.box((width + 0.4, 0.3, width + 0.4), (0, y, 0), color="whitewash")
    m.box((width + 0.7, 3.6, width + 0.7), (0, height + 1.95, 0), top=(0.02, 0.02), color="terracotta")
    for yaw in range(0, 360, 90):
        with level.inside(yaw=yaw), level.inside(0, width / 2):
            with level.inside(y=height - 3.3):
                for x in (-0.9, 0.9):
                    house_door(level, x, "charcoal")
            m.lathe([(0, 1.2), (0.08, 1.2)], 12, (0, height - 5.6, 0), color="paint")
            for x, y in ((0, 0.95), (0.55, -0.35)):
                beam(level, (0, height - 5.6, 0.1), (x, height - 5.6 + y, 0.1), 0.13, "charcoal")
