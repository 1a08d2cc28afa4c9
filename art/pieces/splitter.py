"""The splitter: gathers a charge between two prongs. A white shell, a round cell below, light in the gap."""
from workshop.turns import turn
from workshop.weapon import pistol_grip, write_weapon

NAME = "models/splitter"
BORE = 0.09
MAGAZINE = (0, 0.012, 0.135)
SLIDE = (0, 0.135, 0.1)
FORE = ((0, 0.05, 0.29), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.53), "Ejector": (0.035, 0.09, 0.1), "Sight": (0, 0.185, 0.0)}


def body(m, detail):
    sides = 14 if detail else 8
    m.pen("ivory", "matte")
    m.prism([(-0.11, 0.05), (-0.12, 0.09), (-0.09, 0.135), (0.03, 0.15), (0.2, 0.145), (0.235, 0.12), (0.235, 0.06), (0.2, 0.035), (0.06, 0.035), (0.04, 0.05)],
            0.078, bevel=0.016)
    # Prongs above and below the bore
    m.prism([(0.2, 0.13), (0.22, 0.145), (0.46, 0.138), (0.54, 0.118), (0.54, 0.112), (0.45, 0.112), (0.21, 0.112)], 0.056, bevel=0.009)
    m.prism([(0.2, 0.05), (0.2, 0.068), (0.45, 0.068), (0.54, 0.068), (0.54, 0.062), (0.46, 0.038), (0.24, 0.03)], 0.056, bevel=0.009)
    m.pen("charcoal", "matte")
    m.prism([(-0.1, 0.12), (-0.105, 0.06), (-0.2, 0.035), (-0.245, 0.0), (-0.255, 0.0), (-0.255, 0.125), (-0.2, 0.132)], 0.05, bevel=0.013)
    pistol_grip(m, detail)
    m.box((0.082, 0.03, 0.13), (0, 0.096, 0.02), bevel=0.008)
    # The charge: a core between the prongs, held by rings
    m.pen("white", "glow")
    m.lathe([(0.22, 0.012), (0.24, 0.018), (0.43, 0.014), (0.46, 0.004)], sides, (0, BORE, 0))
    m.pen("gunmetal", "metal")
    for z, size in ((0.225, 0.034), (0.3, 0.03), (0.37, 0.027)):
        m.lathe([(0, size), (0.022, size)], sides, (0, BORE, z), bevel=0.005 if detail else 0)
    if not detail:
        return
    m.pen("white", "glow")
    for x in (-0.0395, 0.0395):
        m.box((0.003, 0.008, 0.1), (x, 0.125, 0.12), bevel=0.001)
        # How full the charge is
        for k in range(4):
            m.box((0.005, 0.018, 0.02), (x * 1.04, 0.096, -0.022 + 0.028 * k), bevel=0.0015)
        m.box((0.004, 0.006, 0.1), (x * 0.72, 0.122, 0.34), turn(pitch=2), bevel=0.001)
    m.pen("charcoal", "metal")
    for x in (-0.04, 0.04):
        for k in range(3):
            m.box((0.004, 0.034, 0.01), (x, 0.075, 0.13 + 0.024 * k), turn(pitch=-18), bevel=0.0015)
    # Two posts to aim between
    for x in (-0.02, 0.02):
        m.box((0.008, 0.044, 0.02), (x, 0.166, 0.02), bevel=0.0025)
    m.box((0.05, 0.008, 0.034), (0, 0.149, 0.02), bevel=0.0025)
    m.box((0.004, 0.024, 0.006), (0, 0.154, 0.44), bevel=0.001)
    m.box((0.0042, 0.005, 0.0062), (0, 0.167, 0.44), color="white", material="glow")


def magazine(m, detail):
    """The cell: a drum across the weapon with light at both ends."""
    sides = 14 if detail else 8
    m.pen("charcoal", "matte")
    across = turn(yaw=90)
    m.lathe([(-0.044, 0.036), (-0.038, 0.044), (0.038, 0.044), (0.044, 0.036)], sides, (0, 0.008, 0.135), across)
    for x, yaw in ((0.044, 90), (-0.044, -90)):
        m.lathe([(0, 0.024), (0.003, 0.021)], sides, (x, 0.008, 0.135), turn(yaw=yaw), color="white", material="glow")
    if detail:
        m.lathe([(-0.008, 0.0465), (0.008, 0.0465)], sides, (0, 0.008, 0.135), across, bevel=0.002, color="steel", material="metal")


def slide(m, detail):
    """The lid that springs open when the charge goes."""
    m.pen("charcoal", "matte")
    m.prism([(0.05, 0.14), (0.055, 0.158), (0.15, 0.156), (0.165, 0.14)], 0.046, bevel=0.006)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE)
