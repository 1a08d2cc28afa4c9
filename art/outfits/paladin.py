"""The paladin: a great helm under a tall plume, stacked pauldrons, a tabard and a cape."""
import numpy as np

from outfits.body import TEAM, TEAM_DARK, VISOR, arms, legs, shell, shoulder_pads, trunk
from workshop.flat import star_corners
from workshop.turns import turn


def helm(m):
    m.pen("plate", "gear", "Head")
    m.loft([((0, 1.57, 0.01), 0.135, 0.16), ((0, 1.7, 0.01), 0.145, 0.172), ((0, 1.77, 0.008), 0.146, 0.172)], 8)
    m.loft([((0, 1.77, 0.008), 0.146, 0.172), ((0, 1.84, 0.002), 0.122, 0.14), ((0, 1.885, 0), 0.05, 0.06)], 8, **TEAM)
    m.loft([((0, 1.757, 0.008), 0.154, 0.181), ((0, 1.782, 0.008), 0.154, 0.181)], 8, color="gold")
    m.box((0.036, 0.12, 0.012), (0, 1.66, 0.166), turn(pitch=5), top=(1.3, 1), **VISOR)
    with m.both_sides():
        m.box((0.06, 0.034, 0.012), (0.028, 1.72, 0.169), **VISOR)
        m.box((0.072, 0.03, 0.012), (0.079, 1.726, 0.141), turn(yaw=50, roll=8), **VISOR)
        m.prism([(0.05, 1.7), (0.04, 1.79), (-0.14, 1.95), (-0.1, 1.85), (-0.15, 1.85), (-0.08, 1.78), (-0.11, 1.765), (-0.02, 1.68)], 0.016, (0.15, 0, 0), color="paint")
    # The plume's outer edge is cut into tufts.
    angles = np.radians(np.linspace(58, 200, 11))
    outer = [(radius * np.cos(a) - 0.02, 1.75 + radius * np.sin(a)) for a, radius in zip(angles, [0.29, 0.26] * 6)]
    m.prism(outer + [(0.13 * np.cos(a), 1.74 + 0.13 * np.sin(a)) for a in angles[::-2]], 0.06, bevel=0.012, **TEAM)


def armour(m):
    m.pen("plate", "gear", "Chest")
    m.arc(0.19, 0.185, 0.09, 0.03, 0, 360, (0, 1.51, -0.005), steps=10, flare=0.86)
    # A white star on the chest
    for size, roll in ((0.12, 0), (0.065, 45)):
        with m.inside((0, 1.32, 0.176), turn(roll=roll)):
            m.prism(star_corners(4, size, 0.3 * size), 0.012 + size * 0.1, turned=turn(yaw=90), color="gold" if roll else "paint")
    m.arc(0.34, 0.36, 0.66, 0.016, 124, 236, (0, 1.14, 0), steps=6, flare=0.56, **TEAM)
    m.arc(0.352, 0.373, 0.04, 0.022, 124, 236, (0, 0.8, 0), steps=6, flare=0.975, color="paint")
    m.prism([(-0.08, 0.97), (0.08, 0.97), (0.075, 0.72), (0, 0.65), (-0.075, 0.72)], 0.016, (0, 0, 0.168), turn(yaw=90), bone="Pelvis", **TEAM_DARK)
    with m.both_sides():
        m.pen(bone="UpperArm_R")
        with m.inside((0.262, 1.413, -0.01), turn(roll=45)):
            m.loft([((0.03, 0.01, 0), 0.14, 0.12, 3.2), ((0.062, 0.01, 0), 0.146, 0.126, 3.2)], 12, across=(0, 0, 1), color="gold")
            for z in (-0.065, 0, 0.065):
                m.lathe([(0, 0.034), (0.11 - abs(z) * 0.5, 0)], 4, (0.122, 0.035, z), turn(yaw=90 - z * 250, pitch=-18))
        m.box((0.13, 0.22, 0.05), (0.141, 0.3, 0.088), turn(pitch=3), bevel=0.02, top=(1.1, 1), bone="LowerLeg_R")


def dress(m, skeleton):
    legs(m, skeleton, "night", "plate", "plate_dark")
    trunk(m, "night", "black")
    shell(m)
    arms(m, skeleton, "night", "plate", "plate_dark")
    shoulder_pads(m, "plate")
    armour(m)
    helm(m)
