"""What the levels of zombie escape stand in: the outskirts of a deserted town on a hazy evening. The street is put together by the game.

It begins at the origin, runs some 700 m along Z, and its bends can carry it 90 m to either side; its parts bring their own houses.
"""
import numpy as np

from kit import places, podium, works, yard
from pieces.escape import HAZE, tenement
from workshop.level import Level
from workshop.surfaces import Tone

NAME = "levels/SceneGame_ZombieEscape"
FIELD, GROUND = 50, -0.08
CROPS = ("meadow", "stubble", "grass", "ploughed", "meadow")


def fields(level, chance):
    for x in range(-300, 300, FIELD):
        for z in range(-350, 1000, FIELD * 2):
            is_town = -100 <= x < 100 and z == -150
            yard.sheet(level, x, x + FIELD, z, z + FIELD * 2, GROUND, 200, "road" if is_town else Tone(CROPS[chance.randint(len(CROPS))], chance.uniform(0.8, 1.05)))


def town(level, chance):
    """The houses behind and beside the start, which the overview shows."""
    blocks = [(x, z) for x in range(-78, 80, 26) for z in (-92, -124)] + [(x, z) for x in (-84, -58, 58, 84) for z in (-60, -26, 8, 42)]
    for x, z in blocks:
        with level.inside(x + chance.uniform(-3, 3), z + chance.uniform(-3, 3), 90 * chance.randint(2)):
            tenement(level, 18, 12, chance.randint(3, 7), ("tenement", "tenement_red")[chance.randint(2)])
        with level.inside(x + 12, z + 14):
            yard.tree(level, chance.uniform(1.2, 1.9))
    yard.things(level, (works.chimney, 42, -68, 0, 38, 2), (works.chimney, -46, 64, 0, 34, 2))


def build(path):
    level, chance = Level(), np.random.RandomState(5)
    fields(level, chance)
    town(level, chance)
    podium.build(level, -8, -62, 20, "road", "sootbrick", "olive", 0.1)
    places.daylight(level, 40, 28, "FFD9A0", 1.5, zenith="46707E", horizon="CFCB9C", above="9DB2B4", below="9C9478", clouds=0.66, fogStart=25, fogEnd=HAZE, fogMax=1)
    places.overview(level, places.oval(9, 17, 17, middle=(0, -36)), (0, 2, 8))
    print(f"outskirts: {level.write(path)} triangles")
