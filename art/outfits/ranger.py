"""The ranger: a round helmet with a wide visor, white plates, a backpack."""
import numpy as np

from outfits.body import TEAM, VISOR, arms, legs, shoulder_pads, trunk, vest
from workshop.turns import turn


def backpack(m, color):
    m.pen(color, "gear", "Chest")
    m.box((0.33, 0.32, 0.14), (0, 1.32, -0.235), bevel=0.036, top=(0.88, 0.8), **TEAM)
    m.box((0.25, 0.1, 0.06), (0, 1.22, -0.32), bevel=0.022)
    m.box((0.16, 0.05, 0.025), (0, 1.375, -0.294), turn(pitch=6), bevel=0.01, color="plate")


def helmet(m, color, trim):
    m.pen(color, "gear", "Head")
    m.loft([((0, 1.6, 0.0), 0.112, 0.125, 2.5), ((0, 1.65, 0.004), 0.139, 0.155, 2.6), ((0, 1.725, 0.008), 0.148, 0.168, 2.6),
            ((0, 1.8, 0.004), 0.139, 0.158, 2.5), ((0, 1.85, -0.002), 0.108, 0.124, 2.3), ((0, 1.876, -0.004), 0.055, 0.065, 2)], 16, **TEAM)
    m.arc(0.163, 0.192, 0.078, 0.03, -80, 80, (0, 1.708, 0.006), steps=10, flare=1.02, bevel=0.008, **VISOR)
    m.arc(0.169, 0.202, 0.032, 0.05, -92, 92, (0, 1.762, 0.002), steps=10, bevel=0.01)
    m.box((0.15, 0.085, 0.09), (0, 1.63, 0.13), turn(pitch=8), bevel=0.028, top=(1.12, 1), color=trim)
    with m.both_sides():
        m.lathe([(0.0, 0.055), (0.035, 0.046)], 10, (0.135, 1.695, -0.02), turn(yaw=90), bevel=0.01, color=trim)
    crest = [(np.cos(a), np.sin(a)) for a in np.radians(np.linspace(38, 168, 8))]
    m.prism([(0.176 * z + 0.002, 1.722 + 0.166 * y) for z, y in crest] + [(0.15 * z, 1.722 + 0.14 * y) for z, y in reversed(crest)],
            0.05, bevel=0.008)


def dress(m, skeleton):
    legs(m, skeleton, "suit", "plate", "black")
    trunk(m, "suit", "black")
    vest(m, "plate", "charcoal")
    arms(m, skeleton, "suit", "plate", "charcoal")
    backpack(m, "charcoal")
    shoulder_pads(m, "plate")
    helmet(m, "plate", "charcoal")
