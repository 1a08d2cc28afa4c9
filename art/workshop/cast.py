"""The finished models, posed for pictures."""
import os
from functools import cache

import numpy as np

from workshop.reading import ModelFile

MODELS = os.path.join(os.path.dirname(os.path.dirname(os.path.dirname(os.path.abspath(__file__)))), "content", "models")


@cache
def model(name):
    return ModelFile(os.path.join(MODELS, name + ".glb"))


def shapes(name, root, clip=None, time=0.0):
    file = model(name)
    return list(file.shapes(file.pose(clip, time), file.named(root)))


def soldier(skin, weapon, clip, time):
    """A soldier with the detailed view of a weapon in his hand."""
    pivot = model("soldier").pose(clip, time)[model("soldier").named("PivotWeapon")]
    gun = model(weapon)
    return shapes("soldier", "Skin_" + skin, clip, time) + list(gun.shapes([pivot @ place for place in gun.pose()], gun.named("ViewHands")))


def side(degrees, height=0.3):
    """The direction from which a camera looks: 0 is the model's front, 90 its right side."""
    return np.sin(np.radians(degrees)), height, np.cos(np.radians(degrees))
