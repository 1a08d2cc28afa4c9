"""The heavy automatic: a humped red receiver, a box of belted rounds, a thick barrel under a heat shield."""
from workshop.turns import turn
from workshop.weapon import front_post, pistol_grip, screws, write_weapon

NAME = "models/heavy"
BORE = 0.092
MAGAZINE = (0, 0.02, 0.125)
SLIDE = (0.038, 0.09, 0.12)
FORE = ((0, 0.052, 0.285), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.68), "Ejector": (0.038, 0.1, 0.08), "Sight": (0, 0.182, -0.04)}


def body(m, detail):
    sides = 12 if detail else 6
    m.pen("gunmetal", "metal")
    m.prism([(-0.11, 0.046), (-0.11, 0.12), (0.23, 0.12), (0.23, 0.04), (0.06, 0.034), (0.05, 0.046)], 0.066, bevel=0.007)
    m.pen("maroon", "matte")
    m.prism([(-0.095, 0.108), (-0.085, 0.138), (0.02, 0.142), (0.05, 0.158), (0.17, 0.158), (0.215, 0.136), (0.215, 0.108)], 0.076, bevel=0.011)
    m.prism([(-0.105, 0.116), (-0.105, 0.056), (-0.16, 0.046), (-0.19, -0.012), (-0.255, -0.02), (-0.255, 0.13), (-0.2, 0.132), (-0.17, 0.116)], 0.052, bevel=0.011)
    m.box((0.058, 0.158, 0.024), (0, 0.055, -0.263), bevel=0.009, color="rubber")
    pistol_grip(m, detail)
    m.prism([(0.225, 0.088), (0.4, 0.088), (0.4, 0.054), (0.375, 0.036), (0.225, 0.03)], 0.064, bevel=0.011, color="charcoal")
    m.pen("steel", "metal")
    m.prism([(0.22, 0.09), (0.22, 0.13), (0.45, 0.126), (0.49, 0.104), (0.49, 0.08), (0.41, 0.08)], 0.054, bevel=0.012)
    m.pen("black", "metal")
    m.lathe([(0.48, 0.018), (0.61, 0.018)], sides, (0, BORE, 0))
    m.lathe([(0.39, 0.011), (0.55, 0.011)], sides, (0, 0.06, 0), color="gunmetal")
    m.box((0.03, 0.068, 0.026), (0, 0.08, 0.545), bevel=0.006)
    m.box((0.064, 0.046, 0.078), (0, BORE, 0.638), bevel=0.01, color="gunmetal")
    if not detail:
        return
    front_post(m, 0.182, 0.545, 0.11)
    m.box((0.05, 0.026, 0.022), (0, 0.15, -0.04), bevel=0.003)
    m.lathe([(0, 0.012), (0.002, 0.012)], 10, (0, BORE, 0.676))
    with m.both_sides():
        m.box((0.012, 0.03, 0.012), (0.017, 0.174, -0.04), bevel=0.002, top=(0.6, 0.8))
        m.box((0.004, 0.004, 0.001), (0.015, 0.18, -0.046), color="white", material="glow")
        for k in range(6):
            m.box((0.004, 0.014, 0.022), (0.026, 0.106, 0.25 + 0.036 * k), bevel=0.0015)
        for z in (0.622, 0.65):
            m.box((0.004, 0.024, 0.014), (0.031, BORE, z), bevel=0.001)
        for k in range(5):
            m.box((0.006, 0.03, 0.01), (0.032, 0.062, 0.25 + 0.03 * k), bevel=0.002, color="rubber", material="matte")
        # The folded bipod
        m.lathe([(0, 0.006), (0.13, 0.005), (0.132, 0.009), (0.145, 0.009)], 6, (0.018, 0.048, 0.55), turn(yaw=177, pitch=7), color="steel")
        m.prism([(0.06, 0.122), (0.072, 0.145), (0.16, 0.145), (0.186, 0.132), (0.186, 0.122)], 0.002, (0.038, 0, 0), color="cream", material="matte")
        m.box((0.004, 0.05, 0.04), (0.026, 0.07, -0.215), bevel=0.0015, color="charcoal", material="matte")
    for k in range(3):
        m.box((0.044, 0.005, 0.014), (0, 0.159, 0.08 + 0.03 * k), bevel=0.002, color="charcoal")
    screws(m, 0.033, ((-0.085, 0.075), (0.0, 0.075), (0.208, 0.07)))


def magazine(m, detail):
    m.pen("olive_dark", "matte")
    m.box((0.1, 0.112, 0.112), (-0.008, -0.026, 0.13), bevel=0.012)
    m.box((0.106, 0.022, 0.118), (-0.008, 0.018, 0.13), bevel=0.005, color="charcoal")
    if detail:
        for x in (-0.0585, 0.0425):
            m.box((0.002, 0.02, 0.07), (x, -0.035, 0.13), color="signal")
        # The belt climbs into the side that the player sees.
        for x, y in ((-0.052, 0.036), (-0.053, 0.051), (-0.051, 0.066), (-0.046, 0.08), (-0.037, 0.092)):
            m.lathe([(-0.036, 0.007), (0.014, 0.007), (0.02, 0.005), (0.038, 0.001)], 6, (x, y, 0.13), color="brass", material="metal")
            m.lathe([(-0.016, 0.0082), (-0.004, 0.0082)], 6, (x, y, 0.13), color="black", material="metal")


def slide(m, detail):
    m.pen("steel", "metal")
    m.box((0.028, 0.018, 0.024), (0.044, 0.09, 0.12), bevel=0.005)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE, glow="ffb030")
