"""The legendary automatic: night-dark and gold, a glowing core in a cage of ribs, a scythe's blade under the muzzle."""
from workshop.turns import turn
from workshop.weapon import aiming_dot, pistol_grip, write_weapon

NAME = "models/reaper"
BORE = 0.092
MAGAZINE = (0, 0.035, 0.105)
SLIDE = (0.032, 0.11, 0.04)
FORE = ((0, 0.056, 0.275), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.6), "Ejector": (0.032, 0.1, 0.07), "Sight": (0, 0.174, 0.0)}


def body(m, detail):
    sides = 10 if detail else 6
    m.pen("night", "metal")
    m.prism([(-0.1, 0.05), (-0.12, 0.1), (-0.07, 0.132), (0.12, 0.14), (0.225, 0.126), (0.19, 0.09), (0.22, 0.046), (0.15, 0.04), (0.14, 0.016), (0.066, 0.014),
             (0.055, 0.046)], 0.058, bevel=0.009)
    m.prism([(0.19, 0.066), (0.43, 0.066), (0.41, 0.042), (0.2, 0.036)], 0.05, bevel=0.009)
    # The stock is a wing with two points. The upper one is blunt in the player's own hands: it would stand before his eye when he aims.
    top = 0.112 if detail else 0.145
    m.prism([(-0.1, 0.116), (-0.1, 0.06), (-0.17, 0.05), (-0.27, -0.035), (-0.24, 0.055), (-0.275, top), (-0.18, min(top, 0.118))], 0.04, bevel=0.009)
    pistol_grip(m, detail)
    # Two jaws hold the muzzle.
    m.prism([(0.41, 0.062), (0.4, 0.09), (0.41, 0.126), (0.47, 0.134), (0.61, 0.112), (0.52, 0.104), (0.5, 0.092), (0.52, 0.08), (0.59, 0.07), (0.48, 0.052)],
            0.052, bevel=0.007)
    m.pen("white", "glow")
    m.lathe([(0.19, 0.019), (0.41, 0.019)], sides, (0, BORE, 0))
    m.lathe([(0.5, 0.011), (0.57, 0.009)], sides, (0, BORE, 0))
    m.pen("gold", "metal")
    m.prism([(0.18, 0.122), (0.17, 0.14), (0.44, 0.138), (0.42, 0.12)], 0.024, bevel=0.005)
    m.prism([(0.42, 0.06), (0.4, 0.0), (0.45, 0.024), (0.52, 0.024), (0.59, 0.004), (0.66, -0.04), (0.63, 0.02), (0.57, 0.056), (0.49, 0.066)], 0.014, bevel=0.005)
    m.prism([(-0.266, -0.03), (-0.236, 0.055), (-0.27, top - 0.005), (-0.288, top + 0.01), (-0.256, 0.055), (-0.284, -0.048)], 0.046, bevel=0.005)
    for k in range(4):
        m.arc(0.034, 0.036, 0.018, 0.012, 0, 360, (0, BORE, 0.24 + 0.044 * k), turn(pitch=74), steps=sides, flare=0.9, color="bone", material="matte")
    with m.both_sides():
        m.prism([(-0.085, 0.098), (-0.05, 0.12), (0.11, 0.126), (0.175, 0.116), (0.1, 0.108), (-0.04, 0.104)], 0.005, (0.029, 0, 0), bevel=0.002 if detail else 0)
        m.prism([(-0.03, 0.078), (0.03, 0.098), (0.13, 0.092), (0.07, 0.068)], 0.003, (0.029, 0, 0), color="white", material="glow")
        if detail:
            m.prism([(0.046, 0.083), (0.052, 0.098), (0.06, 0.083), (0.054, 0.07)], 0.002, (0.031, 0, 0), color="black")
            m.prism([(-0.06, 0.07), (0.07, 0.058), (0.17, 0.078), (0.075, 0.048)], 0.004, (0.029, 0, 0), color="violet")
            m.prism([(-0.13, 0.088), (-0.225, 0.108), (-0.2, 0.085), (-0.222, 0.05)], 0.002, (0.02, 0, 0), color="white", material="glow")
            m.prism([(0.43, 0.108), (0.44, 0.12), (0.5, 0.114)], 0.002, (0.026, 0, 0), color="white", material="glow")
            # Two horns frame the line of sight.
            m.loft([((0.014, 0.13, 0.02), 0.007, 0.016), ((0.027, 0.156, 0.008), 0.006, 0.011), ((0.027, 0.18, -0.002), 0.004, 0.007),
                    ((0.016, 0.2, -0.012), 0.0008, 0.001)], 6)
    if detail:
        m.box((0.007, 0.034, 0.03), (0, 0.153, 0.42), top=(0.4, 0.2))
        aiming_dot(m, MARKERS["Sight"][:2] + (0.416,), 0.0045)
        for k in range(3):
            m.box((0.014, 0.014, 0.03), (0, 0.143, 0.07 + 0.036 * k), turn(pitch=-12), top=(0.2, 0.2), color="violet")


def magazine(m, detail):
    """Curved like a fang."""
    m.pen("night", "metal")
    m.prism([(0.072, 0.04), (0.134, 0.04), (0.142, -0.03), (0.172, -0.088), (0.118, -0.108), (0.082, -0.04)], 0.038, bevel=0.007)
    m.prism([(0.114, -0.104), (0.172, -0.084), (0.215, -0.135), (0.16, -0.132)], 0.04, bevel=0.006, color="gold")
    m.prism([(0.102, 0.0), (0.114, 0.0), (0.12, -0.036), (0.142, -0.08), (0.132, -0.084), (0.108, -0.04)], 0.04, color="white", material="glow")


def slide(m, detail):
    m.pen("gold", "metal")
    m.box((0.024, 0.014, 0.026), (0.04, 0.11, 0.04), bevel=0.005)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE, glow="f040d8")
