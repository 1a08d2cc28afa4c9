"""A gloved right hand about a grip, in the hand's own axes: wrist at the origin, fingers along Z, thumb up, palm to -X."""
import numpy as np

from workshop.turns import about, rotate, times

GRIP = (-0.042, 0.0, 0.082)     # the middle of what the hand holds
SCALE = 1.15                    # the soldier's hands are larger than the player's own, to be seen from afar


def finger(model, root, lengths, bends, radius, aside=0.0, sides=6, **pen):
    """A finger that starts at root along Z; each joint bends towards the palm by its degrees."""
    turned = about((1, 0, 0), aside)
    place = np.asarray(root, float)
    rings = []
    for i, (length, bend) in enumerate(zip(lengths, bends)):
        half = times(turned, about((0, 1, 0), -bend / 2))
        turned = times(turned, about((0, 1, 0), -bend))
        rings.append((place, radius * (1.06 if i else 0.95), radius * (1.06 if i else 0.95), 2.6))
        place = place + rotate(turned, (0, 0, length))
    tip = rotate(turned, (0, 0, 1))
    rings.append((place - tip * radius * 0.4, radius * 0.92, radius * 0.92, 2.6))
    rings.append((place + tip * radius * 0.2, radius * 0.5, radius * 0.5, 2.6))
    model.loft(rings, sides, across=(0, 1, 0), **pen)


def fist(model, hand, fingers, glove, pad):
    """The soldier's hand: closed about a grip; `fingers` is the bone that opens it."""
    model.loft([((0, 0, -0.012), 0.030, 0.024, 3), ((0, 0, 0.02), 0.040, 0.021, 3.4), ((0, 0, 0.06), 0.048, 0.021, 3.6),
                ((-0.002, 0, 0.097), 0.046, 0.017, 3.4)], 8, across=(0, 1, 0), color=glove, bone=hand)
    model.box((0.014, 0.076, 0.05), (0.021, 0, 0.062), bevel=0.006, color=pad, bone=hand)
    for i, y in enumerate((0.034, 0.0115, -0.0115, -0.034)):
        finger(model, (0.0, y, 0.09), (0.038, 0.036, 0.026), (48, 72, 62), 0.0128, color=glove, bone=fingers)
    finger(model, (-0.012, 0.036, 0.03), (0.038, 0.036, 0.022), (18, 28, 30), 0.0135, aside=-12, color=glove, bone=hand)
