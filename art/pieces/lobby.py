"""The lobby: a hangar with a dropship before its open gate. The cameras look along Z, over a turntable at the origin.

Nobody walks here, and only what the cameras see is built. The roof begins behind the turntable, so that the sun falls on it.
"""
import numpy as np

from kit import building, land, places, polar, works, yard
from workshop.level import Level
from workshop.surfaces import Tone
from workshop.turns import turn

NAME = "levels/SceneLobby"
SIDE, FRONT, BACK, HEIGHT = 13, -10, 22, 9.5
GATE, GATE_HEIGHT = 7.5, 7.2
COLD = "bfeaff"


def hall(level):
    m = level.view
    yard.sheet(level, -SIDE, SIDE, FRONT, BACK, 0, 1.3, Tone("apron", 0.55))
    for side in (-1, 1):
        left, right = sorted((side * GATE, side * SIDE))
        building.block(level, left, right, BACK, BACK + 0.6, HEIGHT, "cladding")
        m.box((0.6, GATE_HEIGHT, 0.9), (side * GATE, GATE_HEIGHT / 2, BACK + 0.2), bevel=0.05, color="signal")
        with level.inside(side * SIDE, 0, -90 * side):
            near, far = sorted((side * -2, side * BACK))
            building.block(level, near, far, -0.6, 0, HEIGHT + 1.6, "cladding")
            m.box((far - near, 1.4, 0.2), ((near + far) / 2, 0.7, 0), color="iron")
            for y, radius, color in ((5.0, 0.2, "signal"), (5.55, 0.13, "steel")):
                building.pipe(level, [(near, y, 0.4), (far, y, 0.4)], radius, color)
        for z in range(4, BACK, 6):
            m.box((0.7, HEIGHT, 0.6), (side * (SIDE - 0.3), HEIGHT / 2, z), bevel=0.05, color="gunmetal")
            m.box((0.12, 2.6, 0.1), (side * (SIDE - 0.4), 3.2, z - 0.33), color=COLD, material="glow")
            level.shine((side * (SIDE - 1.4), 3.2, z - 1.4), 5, COLD, 1.6)
            with level.inside(side * 6.5, z + 3):
                works.pendant(level, 6.9, HEIGHT)
        yard.stripe(level, side * 4.2, 6, 0.18, BACK - FRONT, color="signal")
        yard.text(level, "07" if side < 0 else "XF", 2.0, (side * 10.3, 4.2, BACK - 0.02), turn(pitch=-90), "paint")
        with level.inside(side * 10.3, BACK, 180):
            yard.door(level, "signal")
    building.block(level, -GATE, GATE, BACK, BACK + 0.6, HEIGHT - GATE_HEIGHT, "iron", GATE_HEIGHT)
    yard.text(level, "CROSSFRAY", 1.05, (0, GATE_HEIGHT + 0.3, BACK - 0.02), turn(pitch=-90), "paint")
    building.block(level, -SIDE, SIDE, 3, BACK + 0.6, 0.3, "iron", HEIGHT + 1.6)
    building.block(level, -SIDE, SIDE, BACK, BACK + 0.6, 1.6, "iron", HEIGHT)
    for z in range(4, BACK, 6):
        with level.inside(0, z):
            works.truss(level, 2 * SIDE, HEIGHT - 0.4, 1.9, "gunmetal")
    yard.hatch(level, 2 * GATE, BACK - 0.8, 1.2)
    yard.scatter(level, 3, -SIDE, SIDE, 1, BACK, ("blot", 12, 2.2, "black", 0.5), ("litter", 6, 2, "black", 0.5))
    level.stain("tracks", -1, 10, 2.6, 14, -14)


def turntable(level):
    building.drum(level, [(0, 2.0), (0.08, 1.9)], "gunmetal", 32)
    building.drum(level, [(0.08, 1.62), (0.14, 1.6)], "tread", 32)
    level.view.arc(1.76, 1.76, 0.04, 0.08, 0, 360, (0, 0.09, 0), steps=32, color=COLD, material="glow")
    yard.circle(level, 2.7, 0.12, "signal", gap=1)
    level.stain("soft", 0, 0, 6.5, color=COLD, cover=0.25, glows=True)
    level.mark("character_spot", "CharacterSpot", 0, 0, 180, 0.14)


def dropship(level):
    """Its nose points along Z."""
    m = level.view
    m.loft([((0, 3.2, -8.2), 0.25, 0.25, 3), ((0, 2.9, -4.4), 0.7, 0.65, 3), ((0, 2.15, -2.4), 1.45, 1.4, 4), ((0, 2.1, 2.0), 1.5, 1.45, 4), ((0, 1.85, 3.9), 1.15, 1.1, 3),
            ((0, 1.45, 5.4), 0.7, 0.55, 3), ((0, 1.35, 5.9), 0.25, 0.2, 2)], 14, color="slate")
    m.loft([((0, 3.0, 1.7), 1.0, 0.7, 3), ((0, 2.8, 3.3), 1.1, 0.8, 3), ((0, 2.3, 4.6), 0.85, 0.6, 3), ((0, 1.85, 5.45), 0.45, 0.25, 3)], 12, color="24384a")
    m.loft([((0, 2.12, z), 1.53, 1.48, 4) for z in (0.9, 1.5)], 14, color="signal")
    m.box((8.0, 0.3, 1.9), (0, 3.45, -0.4), bevel=0.1, color="slate_dark")
    m.box((1.5, 0.7, 3.4), (0, 3.7, -0.8), bevel=0.2, top=(0.7, 0.8), color="slate_dark")
    m.box((4.2, 0.16, 1.1), (0, 3.3, -7.6), bevel=0.05, color="slate_dark")
    for side in (-1, 1):
        with level.inside(side * 5.2, -0.4):
            building.drum(level, [(3.3, 1.3), (3.05, 1.4), (3.05, 1.55), (3.5, 1.68), (3.9, 1.55), (3.9, 1.4), (3.55, 1.3)], "slate", 20)
            building.drum(level, [(3.38, 1.7), (3.6, 1.7)], "signal", 20)
            building.drum(level, [(2.5, 0.1), (2.9, 0.4), (4.0, 0.4), (4.35, 0)], "gunmetal", 10)
        m.prism([(-8.2, 3.0), (-7.0, 3.0), (-7.8, 5.0), (-8.5, 5.0)], 0.14, (side * 2.1, 0, 0), bevel=0.04, color="signal")
        m.box((0.6, 0.8, 3.6), (side * 1.6, 1.1, -0.6), bevel=0.16, color="slate_dark")
        m.box((0.08, 1.5, 1.7), (side * 1.48, 2.3, -0.6), bevel=0.03, color="charcoal")
        m.box((0.3, 0.14, 0.1), (side * 0.42, 1.3, 5.62), color=yard.LAMP, material="glow")
    for x, z in ((-1.7, -1), (1.7, -1), (0, 3.8)):
        m.box((0.16, 0.8, 0.16), (x, 0.7, z), color="steel")
        m.lathe([(-0.18, 0.28), (-0.14, 0.38), (0.14, 0.38), (0.18, 0.28)], 12, (x, 0.38, z), turn(yaw=90), color="rubber")


def lockers(level, count):
    """Along X, their doors to Z, with a bench before them."""
    m = level.view
    for k in range(count):
        x = 0.72 * (k - (count - 1) / 2)
        m.box((0.7, 2.1, 0.6), (x, 1.15, 0), bevel=0.03, color="verdigris" if k != 1 else "signal")
        for y in (1.75, 1.85, 1.95):
            yard.patch(level, x - 0.2, x + 0.2, y, y + 0.04, 0.3, "charcoal")
        m.box((0.05, 0.2, 0.05), (x + 0.24, 1.15, 0.32), color="steel")
        yard.text(level, str(k + 1), 0.2, (x, 1.4, 0.315), turn(yaw=180, pitch=-90))
    m.box((0.72 * count, 0.12, 0.54), (0, 0.06, 0), color="black")
    m.box((0.6 * count, 0.08, 0.44), (0, 0.48, 1.0), bevel=0.02, color="boards")
    for side in (-1, 1):
        m.box((0.08, 0.46, 0.36), (side * 0.25 * count, 0.23, 1.0), color="gunmetal")


def rack(level):
    """Rifles before a lit board that faces Z."""
    m = level.view
    m.box((2.9, 0.8, 0.7), (0, 0.4, 0.15), bevel=0.04, color="gunmetal")
    m.box((2.9, 1.6, 0.2), (0, 1.6, -0.1), bevel=0.04, color="gunmetal")
    m.box((2.66, 1.36, 0.04), (0, 1.58, 0.0), color="6f9fb0", material="glow")
    outline = [(0, 0), (0.16, 0), (0.12, 0.3), (0.22, 0.33), (0.21, 0.39), (0.12, 0.4), (0.12, 0.5), (0.3, 0.56), (0.28, 0.65), (0.12, 0.6), (0.11, 0.95), (0.07, 0.95), (0.07, 1.2), (0.03, 1.2), (0.02, 0.95), (-0.03, 0.6)]
    for x in np.linspace(-1.15, 0.9, 5):
        m.prism(outline, 0.07, (x, 0.86, 0.14), turn(yaw=90), color="black")


def cases(level):
    for size, at, yaw, color in (((1.5, 0.55, 0.8), (0, 0.275, 0), 0, "olive"), ((1.2, 0.45, 0.65), (0.05, 0.775, 0), 12, "slate_dark")):
        with level.inside(yaw=yaw):
            level.view.box(size, at, bevel=0.05, color=color)
            for side in (-1, 1):
                level.view.box((0.1, size[1] + 0.02, size[2] + 0.03), (at[0] + side * size[0] * 0.3, *at[1:]), color="signal")


def outside(level):
    yard.sheet(level, -60, 60, BACK, 70, 0, 30, "floor")
    yard.sheet(level, -300, 300, 70, 340, 0, 100, "grass")
    land.ridge(level, 9, 230, 7, (14, 30), "meadow", None, 70, -55, 55)
    land.wood(level, 3, yard.tree, 22, 85, 120, (1.4, 2.2), -35, 35)
    yard.things(level, (polar.mast, -13, 66, 0, 17), (polar.radome, 14, 76, 0, 5, 4), (yard.container, -9, 40, 70, "brick"))


def build(path):
    level = Level()
    hall(level)
    turntable(level)
    yard.things(level, (dropship, 5.4, 13.6, 205), (lockers, -6.6, 4.4, 140, 5), (rack, 6.4, 3.6, 218), (cases, -3.9, 2.6, 20), (cases, 8.2, 1.0, -50), (yard.barrels, -7.4, 12.6, 20, ("signal", "iron", "red")),
                (yard.container, -10.6, 15, 0, "oxide", 6.0, 0.0, "XF 07"), (yard.crate, -9.8, 8.6, 10, (2.0, 1.5, 1.4), "olive"), (yard.crate, -5.6, 18.4, -8), (yard.cabinet, 10.8, 7.4, -70, (2.0, 1.9, 1.2), "red"),
                (yard.crate, 10.4, 18.6, 0, (2.4, 2.0, 1.6), "olive"))
    outside(level)
    places.daylight(level, 42, 20, "FFF0DC", 1.3, zenith="3F7CC8", horizon="F3DFC4", above="98A8C8", below="948C88", fogStart=30, fogEnd=330)
    # The camera circles the turntable, so that it stays where it is on the screen, below the soldier's picture.
    level.mark("look_at", "LobbyLookAt", 0, 0, y=1.55)
    swing = np.radians(11) * np.sin(np.arange(16) * np.pi / 8)
    places.camera(level, "LobbyCamera", "LobbyCameraPath", [(5.2 * np.sin(a), 1.35, -5.2 * np.cos(a)) for a in swing], "LobbyLookAt", 46)
    level.mark("look_at", "ArmoryLookAt", 2.4, 2, y=1.35)
    places.camera(level, "ArmoryCamera", "ArmoryCameraPath", places.oval(0.6, 0.3, 1.45, 12, (-1.4, -3.6)), "ArmoryLookAt", 42)
    print(f"lobby: {level.write(path)} triangles")
