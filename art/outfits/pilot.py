"""The pilot: a flight helmet with mask and hose, a fur collar, a jet pack with wings."""
from outfits.body import TEAM, UP, VISOR, arms, hose, legs, shell, sleeves, trunk
from workshop.model import Chain
from workshop.turns import turn


def helmet(m):
    m.pen("paint", "gear", "Head")
    m.loft([((0, 1.59, -0.005), 0.115, 0.12), ((0, 1.66, -0.005), 0.152, 0.162), ((0, 1.75, 0), 0.16, 0.174), ((0, 1.83, 0), 0.132, 0.146), ((0, 1.875, 0), 0.08, 0.09),
            ((0, 1.888, 0), 0.03, 0.035)], 14, **TEAM)
    with m.both_sides():
        # The visor is two large drops, like a fly's eyes.
        with m.inside((0.058, 1.735, 0.125), turn(yaw=22)):
            m.lathe([(0, 0.082), (0.03, 0.082)], 10)
            m.lathe([(0.028, 0.072), (0.055, 0.056), (0.07, 0.026), (0.072, 0)], 10, **VISOR)
        m.lathe([(0, 0.07), (0.03, 0.062), (0.036, 0.04)], 10, (0.14, 1.69, -0.02), turn(yaw=90))
    m.box((0.01, 0.24, 0.014), (-0.178, 1.82, -0.07), turn(pitch=-20), top=(0.5, 0.5), color="black")
    m.loft([((0, 1.635, 0.11), 0.085, 0.06, 2.6), ((0, 1.625, 0.18), 0.058, 0.052, 2.6), ((0, 1.605, 0.22), 0.032, 0.032)], 8, color="plate_dark")
    hose(m, [(0, 1.6, 0.21), (-0.02, 1.52, 0.245), (-0.08, 1.43, 0.225), (-0.11, 1.36, 0.19)], 0.024, color="black", bone=Chain("Chest", "Neck", "Head", soft=0.06))


def jacket(m):
    m.pen("cream", "cloth", "Chest")
    m.loft([((0, 1.45, -0.01), 0.17, 0.15), ((0, 1.49, -0.01), 0.215, 0.19), ((0, 1.55, -0.025), 0.205, 0.18), ((0, 1.585, -0.03), 0.15, 0.135)], 12)
    m.pen("paint", "gear")
    m.box((0.1, 0.09, 0.04), (-0.11, 1.33, 0.18), bevel=0.012, color="charcoal")
    m.box((0.02, 0.27, 0.012), (0, 1.31, 0.172), color="leather")
    for y in (1.36, 1.325):
        for side in (-1, 1):
            m.box((0.058, 0.018, 0.008), (0.11 + 0.025 * side, y, 0.171), turn(roll=-24 * side))


def jet_pack(m):
    m.pen("plate", "gear", "Chest")
    m.box((0.2, 0.34, 0.16), (0, 1.32, -0.24), bevel=0.04, top=(0.7, 0.7), **TEAM)
    with m.both_sides():
        with m.inside((0.135, 1.3, -0.25), UP):
            m.lathe([(-0.14, 0.062), (0.1, 0.07), (0.17, 0.048), (0.2, 0)], 10)
            m.lathe([(-0.2, 0.03), (-0.24, 0.06), (-0.235, 0.068), (-0.14, 0.045)], 10, color="charcoal")
        with m.inside((0.16, 1.36, -0.28), turn(yaw=108)):
            m.prism([(0, -0.13), (0, 0.08), (0.26, 0.2), (0.24, 0.06)], 0.03, bevel=0.01, **TEAM)
            m.prism([(0.24, 0.06), (0.26, 0.2), (0.32, 0.235), (0.295, 0.11)], 0.034, bevel=0.01, color="paint")


def dress(m, skeleton):
    legs(m, skeleton, "leather", "charcoal", "black")
    trunk(m, "leather", "black")
    shell(m)
    arms(m, skeleton, "leather", "cream", "paint")
    sleeves(m, skeleton)
    jacket(m)
    jet_pack(m)
    helmet(m)
