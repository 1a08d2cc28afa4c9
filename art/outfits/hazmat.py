"""The hazmat suit: a tall hood with a large window, two filters, green rubber and a barrel on the back."""
from outfits.body import TEAM, TEAM_DARK, UP, VISOR, arms, hose, legs, shell, sleeves, trunk
from workshop.turns import turn


def hood(m):
    m.pen(bone="Head", **TEAM)
    m.loft([((0, 1.53, 0), 0.15, 0.15), ((0, 1.62, 0.005), 0.172, 0.176, 2.2), ((0, 1.76, 0.008), 0.172, 0.178, 2.2), ((0, 1.85, 0.004), 0.142, 0.15, 2.1),
            ((0, 1.895, 0), 0.075, 0.08)], 14)
    m.pen("toxic", "gear")
    with m.inside((0, 1.74, 0.135), turn(pitch=-4)):
        m.lathe([(0, 0.13), (0.055, 0.125), (0.06, 0.105)], 14)
        m.lathe([(0.058, 0.106), (0.085, 0.08), (0.1, 0.04), (0.103, 0)], 14, **VISOR)
    m.box((0.1, 0.08, 0.08), (0, 1.595, 0.18), bevel=0.022, color="black")
    with m.both_sides(), m.inside((0.05, 1.595, 0.18), turn(yaw=52, pitch=16)):
        m.lathe([(0, 0.03), (0.03, 0.03), (0.032, 0.054), (0.075, 0.054), (0.082, 0.042)], 10)
        m.lathe([(0.082, 0.036), (0.086, 0.03)], 10, color="black")
    m.loft([((0, 1.47, -0.005), 0.2, 0.175), ((0, 1.51, -0.005), 0.205, 0.19), ((0, 1.55, -0.005), 0.17, 0.165)], 14, color="black", bone="Chest")


def barrel(m):
    m.pen("black", "gear", "Chest")
    with m.inside((0, 1.33, -0.3), UP):
        m.lathe([(-0.24, 0.12), (-0.22, 0.155), (0.2, 0.155), (0.23, 0.12)], 12, **TEAM)
        for z in (-0.19, 0.14):
            m.lathe([(z, 0.162), (z + 0.03, 0.162)], 12)
        m.lathe([(0.23, 0.045), (0.28, 0.045)], 8, color="toxic")
    m.box((0.07, 0.22, 0.03), (0, 1.32, -0.45), bevel=0.012, color="toxic")
    with m.both_sides():
        hose(m, [(0.09, 1.53, -0.3), (0.12, 1.61, -0.28), (0.165, 1.62, -0.21), (0.18, 1.57, -0.13), (0.16, 1.51, -0.09)], 0.028)
    # The warning sign on the chest, and an apron
    m.lathe([(0, 0.1), (0.018, 0.09)], 3, (0, 1.31, 0.17), turn(roll=30), color="toxic")
    m.box((0.016, 0.045, 0.004), (0, 1.322, 0.19))
    m.box((0.016, 0.014, 0.004), (0, 1.283, 0.19))
    m.box((0.15, 0.2, 0.02), (0, 0.86, 0.165), top=(1.15, 1), bevel=0.008, bone="Pelvis", **TEAM_DARK)


def dress(m, skeleton):
    legs(m, skeleton, "sole", "toxic", "toxic")
    trunk(m, "sole", "charcoal")
    shell(m)
    arms(m, skeleton, "sole", "toxic", "toxic")
    sleeves(m, skeleton)
    barrel(m)
    hood(m)
