"""The scout: a pointed hood, goggles over a scarf, a short cloak and a bedroll."""
from outfits.body import TEAM, TEAM_DARK, VISOR, arms, legs, shell, sleeves, trunk
from workshop.turns import turn


def hood(m):
    m.pen("black", "cloth", "Head")
    m.loft([((0, 1.58, 0.03), 0.085, 0.095), ((0, 1.66, 0.03), 0.115, 0.125), ((0, 1.76, 0.025), 0.115, 0.125), ((0, 1.82, 0.02), 0.07, 0.08)], 10)
    # From the opening back to the point; the last rings turn inwards, so that the hood has a lining.
    m.loft([((0, 1.69, -0.27), 0.008, 0.008), ((0, 1.72, -0.19), 0.075, 0.085), ((0, 1.715, -0.1), 0.14, 0.155, 2.3), ((0, 1.715, 0.02), 0.162, 0.178, 2.3),
            ((0, 1.722, 0.09), 0.152, 0.168, 2.2)], 12, caps=(True, False), **TEAM)
    # Closes the hood behind the face. Rounder or wider than the hood, it would leave gaps or show through.
    m.loft([((0, 1.719, z), 0.152, 0.167, 2.3) for z in (0.06, 0.061)], 12)
    m.arc(0.158, 0.176, 0.085, 0.022, -150, 150, (0, 1.724, 0.115), turn(pitch=-80, yaw=180), steps=12, flare=1.03, **TEAM_DARK)
    m.loft([((0, 1.52, 0.09), 0.03, 0.04), ((0, 1.59, 0.06), 0.1, 0.105), ((0, 1.675, 0.045), 0.118, 0.128)], 10, color="olive")
    m.pen("gunmetal", "gear")
    with m.both_sides():
        m.lathe([(0, 0.05), (0.045, 0.045), (0.045, 0.036)], 10, (0.054, 1.73, 0.125), turn(yaw=8))
        m.lathe([(0, 0.037), (0.008, 0.022)], 10, (0.0605, 1.73, 0.169), turn(yaw=8), color="8dff7a")
        m.box((0.12, 0.034, 0.04), (0.056, 1.768, 0.16), turn(yaw=8, roll=12), bevel=0.008, **VISOR)


def cloak(m):
    m.pen(bone="Chest", **TEAM)
    m.loft([((0, 1.38, -0.005), 0.262, 0.196, 2.6), ((0, 1.47, -0.01), 0.24, 0.178, 2.5), ((0, 1.54, -0.012), 0.165, 0.135, 2.2), ((0, 1.58, -0.01), 0.11, 0.11)], 14)
    m.arc(0.3, 0.28, 0.5, 0.015, 118, 242, (0, 1.19, -0.005), steps=6, flare=0.76)
    m.pen("olive", "cloth")
    m.lathe([(-0.25, 0.035), (-0.24, 0.075), (0.24, 0.075), (0.25, 0.035)], 10, (0, 1.44, -0.26), turn(yaw=90))
    m.pen("leather", "gear")
    for x in (-0.15, 0.12):
        m.lathe([(0, 0.08), (0.035, 0.08)], 10, (x, 1.44, -0.26), turn(yaw=90))
    m.lathe([(0, 0.032), (0.016, 0.024)], 8, (0, 1.44, 0.175), turn(pitch=-14), color="steel")
    # A bandolier across the chest
    with m.inside((0, 1.275, 0.172), turn(roll=-28)):
        m.box((0.38, 0.06, 0.02))
        for k in range(5):
            m.box((0.03, 0.085, 0.026), (0.052 * k - 0.104, 0, 0.014), bevel=0.009, color="plate")


def dress(m, skeleton):
    legs(m, skeleton, "forest", "olive", "leather")
    trunk(m, "forest", "leather")
    shell(m)
    arms(m, skeleton, "forest", "leather", "leather")
    sleeves(m, skeleton)
    cloak(m)
    hood(m)
