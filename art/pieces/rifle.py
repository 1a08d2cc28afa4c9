"""The assault rifle: a dark receiver, a light fore end, a stout magazine."""
from workshop.turns import turn
from workshop.weapon import aiming_dot, pistol_grip, write_weapon

NAME = "models/rifle"
BORE = 0.088
MAGAZINE = (0, 0.035, 0.1)
SLIDE = (0.03, 0.105, 0.045)
FORE = ((0, 0.062, 0.27), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.545), "Ejector": (0.03, 0.1, 0.07), "Sight": (0, 0.168, 0.02)}


def body(m, detail):
    m.pen("gunmetal", "metal")
    m.prism([(-0.105, 0.052), (-0.105, 0.112), (-0.085, 0.126), (0.19, 0.126), (0.205, 0.115), (0.205, 0.05), (0.15, 0.05),
             (0.14, 0.018), (0.062, 0.012), (0.055, 0.045)], 0.052, bevel=0.007)
    # Stock
    m.pen("charcoal", "matte")
    m.prism([(-0.1, 0.116), (-0.1, 0.062), (-0.15, 0.052), (-0.215, 0.005), (-0.24, 0.005), (-0.24, 0.12), (-0.19, 0.126)], 0.046, bevel=0.01)
    m.box((0.05, 0.124, 0.022), (0, 0.062, -0.248), bevel=0.009, color="rubber")
    m.box((0.05, 0.022, 0.1), (0, 0.121, -0.165), turn(pitch=3), bevel=0.009, color="gunmetal")
    pistol_grip(m, detail)
    # Fore end
    m.prism([(0.195, 0.05), (0.195, 0.122), (0.215, 0.132), (0.36, 0.126), (0.385, 0.112), (0.385, 0.062), (0.37, 0.05), (0.25, 0.042)],
            0.062, bevel=0.011, color="ivory")
    # Barrel
    m.pen("steel", "metal")
    m.lathe([(0.38, 0.014), (0.49, 0.014)], 10 if detail else 6, (0, BORE, 0))
    muzzle = [(0.475, 0.02), (0.485, 0.024), (0.53, 0.024), (0.54, 0.019)]
    m.lathe(muzzle + [(0.54, 0.011), (0.51, 0.009)] if detail else muzzle, 10 if detail else 6, (0, BORE, 0), color="black")
    # Sight
    m.pen("black", "metal")
    m.box((0.034, 0.016, 0.11), (0, 0.133, 0.045), bevel=0.004)
    if not detail:
        m.box((0.042, 0.04, 0.05), (0, 0.16, 0.045), bevel=0.01)
        return
    for x in (-0.0215, 0.0215):
        m.box((0.007, 0.05, 0.05), (x, 0.163, 0.045), bevel=0.0025)
    m.box((0.05, 0.007, 0.05), (0, 0.19, 0.045), bevel=0.0025)
    m.box((0.05, 0.012, 0.056), (0, 0.143, 0.045), bevel=0.003)
    aiming_dot(m, MARKERS["Sight"][:2] + (0.06,), 0.0026)
    for k in range(4):
        m.box((0.034, 0.006, 0.008), (0, 0.1321 - 0.0012 * k, -0.195 + 0.022 * k), turn(pitch=3), bevel=0.002, color="rubber")
        m.box((0.036, 0.01, 0.012), (0, 0.136, 0.225 + 0.034 * k), bevel=0.003)
        for x in (-0.031, 0.031):
            m.box((0.006, 0.026, 0.02), (x, 0.093, 0.235 + 0.034 * k), turn(pitch=-20), bevel=0.002, color="charcoal")
    # Ejection port, screws
    m.pen("charcoal", "metal")
    m.box((0.004, 0.026, 0.07), (0.0255, 0.096, 0.085), bevel=0.0015, color="black")
    for z, y in ((-0.07, 0.08), (0.165, 0.075), (0.08, 0.06)):
        for x, yaw in ((0.026, 90), (-0.026, -90)):
            m.lathe([(0, 0.008), (0.003, 0.0065)], 8, (x, y, z), turn(yaw=yaw), color="steel")
    # A light plate with two stripes on the side that the player sees
    m.pen("ivory", "matte")
    m.prism([(-0.052, 0.074), (-0.034, 0.113), (0.163, 0.113), (0.145, 0.074)], 0.004, (-0.0275, 0, 0), bevel=0.0015)
    for z in (-0.012, 0.012):
        m.prism([(z - 0.018, 0.0765), (z - 0.002, 0.1105), (z + 0.01, 0.1105), (z - 0.006, 0.0765)], 0.001, (-0.03, 0, 0), color="signal")


def magazine(m, detail):
    m.pen("charcoal", "matte")
    m.prism([(0.07, 0.04), (0.13, 0.04), (0.137, -0.03), (0.156, -0.1), (0.093, -0.115), (0.076, -0.03)], 0.038, bevel=0.007)
    m.box((0.044, 0.02, 0.072), (0, -0.11, 0.1245), turn(pitch=-14), bevel=0.005, color="ivory")
    if detail:
        for y, z in ((-0.02, 0.107), (-0.05, 0.112)):
            m.box((0.042, 0.008, 0.05), (0, y, z), turn(pitch=-10), bevel=0.002)


def slide(m, detail):
    m.pen("steel", "metal")
    m.box((0.024, 0.014, 0.022), (0.036, 0.105, 0.045), bevel=0.004)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE, glow="a6ff2e")
