"""The sniper rifle: a long barrel, a large scope, an open stock."""
from workshop.turns import turn
from workshop.weapon import pistol_grip, write_weapon

NAME = "models/sniper"
BORE = 0.08
MAGAZINE = (0, 0.02, 0.115)
SLIDE = (0.034, 0.092, 0.015)
FORE = ((0, 0.052, 0.29), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.86), "Ejector": (0.03, 0.09, 0.06), "Sight": (0, 0.158, -0.06)}


def body(m, detail):
    sides = 14 if detail else 7
    # One long stock carries all
    m.pen("olive", "matte")
    m.prism([(-0.075, 0.045), (-0.075, 0.085), (-0.05, 0.1), (0.2, 0.1), (0.41, 0.088), (0.42, 0.075), (0.4, 0.045), (0.24, 0.034), (0.165, 0.022),
             (0.065, 0.022), (0.05, 0.045)], 0.054, bevel=0.009)
    m.prism([(-0.07, 0.088), (-0.07, 0.062), (-0.17, 0.05), (-0.2, 0.0), (-0.185, -0.03), (-0.265, -0.03), (-0.265, 0.11), (-0.14, 0.112)], 0.044, bevel=0.01)
    m.box((0.05, 0.026, 0.11), (0, 0.122, -0.185), bevel=0.009, color="olive_dark")
    m.box((0.048, 0.144, 0.022), (0, 0.04, -0.272), bevel=0.009, color="rubber")
    pistol_grip(m, detail)
    # Barrel with its brake
    m.pen("gunmetal", "metal")
    m.box((0.046, 0.034, 0.24), (0, 0.1, 0.08), bevel=0.007)
    m.lathe([(0.2, 0.019), (0.42, 0.017), (0.78, 0.0125)], sides, (0, BORE + 0.006, 0))
    brake = [(0.76, 0.017), (0.77, 0.023), (0.845, 0.023), (0.855, 0.018)]
    m.lathe(brake + [(0.855, 0.01), (0.82, 0.008)] if detail else brake, sides, (0, BORE + 0.006, 0), color="black")
    # Scope
    m.pen("black", "metal")
    tube = [(-0.09, 0.024), (-0.08, 0.027), (-0.035, 0.027), (-0.015, 0.018), (0.1, 0.018), (0.14, 0.034), (0.2, 0.034), (0.206, 0.03)]
    m.lathe(tube, sides, (0, 0.158, 0.03))
    for z in (0.005, 0.1):
        m.box((0.03, 0.034, 0.024), (0, 0.13, z + 0.02), bevel=0.005, color="gunmetal")
    if not detail:
        return
    m.lathe([(0.0, 0.029), (0.002, 0.027)], sides, (0, 0.158, 0.234), color="2a6f78", material="glass")
    m.lathe([(0.0, 0.0225), (0.002, 0.02)], sides, (0, 0.158, -0.0585), turn(yaw=180), color="2a6f78", material="glass")
    m.lathe([(0, 0.013), (0.02, 0.013)], 10, (0, 0.174, 0.07), turn(pitch=-90), bevel=0.003)
    m.lathe([(0, 0.013), (0.02, 0.013)], 10, (0.016, 0.158, 0.07), turn(yaw=90), bevel=0.003)
    m.lathe([(0.0, 0.0355), (0.012, 0.0355)], sides, (0, 0.158, 0.212), bevel=0.002, color="signal", material="matte")
    for k in range(3):
        m.box((0.048, 0.008, 0.012), (0, 0.086, 0.79 + 0.018 * k), bevel=0.002, color="gunmetal")
    for z in (0.24, 0.3, 0.36):
        for x in (-0.027, 0.027):
            m.box((0.006, 0.016, 0.034), (x, 0.068, z), bevel=0.002, color="olive_dark", material="matte")


def magazine(m, detail):
    m.pen("black", "matte")
    m.prism([(0.075, 0.03), (0.155, 0.03), (0.16, -0.035), (0.08, -0.042)], 0.036, bevel=0.006)
    if detail:
        m.box((0.04, 0.01, 0.088), (0, -0.036, 0.12), turn(pitch=-5), bevel=0.003, color="olive_dark")


def slide(m, detail):
    """The bolt with its ball."""
    m.pen("steel", "metal")
    m.lathe([(0, 0.006), (0.035, 0.006)], 6, (0.02, 0.094, 0.015), turn(yaw=100, pitch=22))
    m.lathe([(-0.012, 0), (-0.008, 0.009), (0.0, 0.0125), (0.008, 0.009), (0.012, 0)], 8, (0.058, 0.078, 0.008), color="black")


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE)
