"""The single-shot carbine: an heirloom of walnut and brass, with an eight-sided barrel and a leather sleeve of spare rounds."""
from workshop.turns import turn
from workshop.weapon import front_post, pistol_grip, ring_sight, screws, write_weapon

NAME = "models/carbine"
BORE = 0.094
MAGAZINE = (0, 0.03, 0.11)
SLIDE = (0.028, 0.1, 0.08)
FORE = ((0, 0.062, 0.28), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.68), "Ejector": (0.026, 0.105, 0.07), "Sight": (0, 0.148, -0.03)}


def body(m, detail):
    m.pen("brass", "metal")
    m.prism([(-0.06, 0.046), (-0.06, 0.094), (-0.035, 0.116), (0.165, 0.116), (0.175, 0.104), (0.175, 0.04), (0.07, 0.032), (0.055, 0.046)], 0.048, bevel=0.007)
    m.prism([(-0.272, 0.1), (-0.286, 0.1), (-0.278, 0.035), (-0.29, -0.034), (-0.276, -0.034), (-0.264, 0.035)], 0.048, bevel=0.004)
    m.pen("walnut", "matte")
    m.prism([(-0.055, 0.094), (-0.055, 0.046), (-0.11, 0.036), (-0.277, -0.032), (-0.266, 0.035), (-0.274, 0.098), (-0.14, 0.092), (-0.115, 0.08)], 0.044, bevel=0.011)
    m.prism([(0.17, 0.098), (0.46, 0.096), (0.47, 0.08), (0.455, 0.06), (0.3, 0.046), (0.17, 0.042)], 0.052, bevel=0.012)
    pistol_grip(m, detail, "walnut")
    m.pen("gunmetal", "metal")
    m.lathe([(0.17, 0.02), (0.655, 0.016)], 8, (0, BORE, 0))
    m.lathe([(0.46, 0.01), (0.62, 0.01)], 8 if detail else 5, (0, 0.068, 0))
    m.pen("brass", "metal")
    m.lathe([(0.65, 0.019), (0.676, 0.021)] + ([(0.676, 0.011), (0.655, 0.01)] if detail else []), 8, (0, BORE, 0))
    m.box((0.056, 0.066, 0.02), (0, 0.084, 0.415), bevel=0.012)
    m.box((0.036, 0.058, 0.014), (0, 0.085, 0.595), bevel=0.009)
    m.prism([(-0.155, 0.096), (-0.25, 0.1), (-0.25, -0.025), (-0.155, 0.014)], 0.05, bevel=0.011, color="sand_dark", material="matte")
    if not detail:
        return
    with m.both_sides():
        for k in range(3):
            m.lathe([(-0.03, 0.007), (0.012, 0.007), (0.03, 0.001)], 6, (0.028, 0.048, -0.18 - 0.022 * k), turn(pitch=-90))
        m.box((0.008, 0.016, 0.078), (0.033, 0.042, -0.202), bevel=0.002, color="strap", material="matte")
        m.prism([(-0.02, 0.06), (-0.03, 0.08), (-0.02, 0.1), (0.135, 0.1), (0.148, 0.08), (0.135, 0.06)], 0.002, (0.024, 0, 0), color="gunmetal")
        for z, size in ((0.03, 0.008), (0.058, 0.014), (0.086, 0.008)):
            m.lathe([(0, size), (0.003, size * 0.5)], 4, (0.025, 0.08, z), turn(yaw=90, roll=45), color="gold")
    screws(m, 0.025, ((-0.008, 0.08), (0.125, 0.08)))
    m.pen("black", "metal")
    m.box((0.022, 0.006, 0.15), (0, 0.117, 0.06), bevel=0.002, color="gunmetal")
    m.prism([(-0.05, 0.095), (-0.066, 0.122), (-0.082, 0.126), (-0.08, 0.118), (-0.07, 0.112), (-0.064, 0.09)], 0.01, bevel=0.002)
    ring_sight(m, MARKERS["Sight"], 0.014, 0.114)
    front_post(m, 0.148, 0.635, 0.105)


def magazine(m, detail):
    m.pen("gunmetal", "metal")
    m.prism([(0.078, 0.04), (0.152, 0.04), (0.152, -0.012), (0.082, -0.034)], 0.034, bevel=0.006)
    m.box((0.038, 0.009, 0.08), (0, -0.023, 0.117), turn(pitch=-17), bevel=0.003, color="brass")


def slide(m, detail):
    m.pen("steel", "metal")
    m.lathe([(0, 0.005), (0.014, 0.005), (0.018, 0.01), (0.028, 0.007)], 8, (0.02, 0.104, 0.08), turn(yaw=90))


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE, glow="a6ff2e")
