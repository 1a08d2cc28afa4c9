"""What the levels of zombie escape stand on: land as far as one sees, and the sun. The street itself is put together by the game."""
from kit import yard
from pieces.escape import MATERIALS
from workshop.level import Level
from workshop.turns import turn

NAME = "levels/SceneGame_ZombieEscape"


def build(path):
    level = Level()
    yard.sheet(level, -400, 400, -300, 1300, -0.05, 100, "grass", 40)
    level.mark("sun", "Sun", 0, 0).rotation = turn(pitch=50, yaw=35)
    print(f"outskirts: {level.write(path, MATERIALS)} triangles")
