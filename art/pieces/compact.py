"""The compact automatic: a yellow shell, a fat vented shroud, a wire stock and a long straight magazine."""
from workshop.turns import turn
from workshop.weapon import front_post, pistol_grip, ring_sight, screws, write_weapon

NAME = "models/compact"
BORE = 0.088
MAGAZINE = (0, 0.03, 0.1)
SLIDE = (-0.032, 0.112, 0.13)
FORE = ((0, 0.062, 0.255), turn(pitch=-8, yaw=34, roll=62))
MARKERS = {"Muzzle": (0, BORE, 0.395), "Ejector": (0.03, 0.1, 0.07), "Sight": (0, 0.162, -0.03)}


def body(m, detail):
    sides = 12 if detail else 6
    m.pen("signal", "matte")
    m.prism([(-0.075, 0.066), (-0.075, 0.112), (-0.055, 0.128), (0.17, 0.128), (0.205, 0.112), (0.205, 0.066)], 0.056, bevel=0.009)
    m.pen("charcoal", "matte")
    m.prism([(-0.07, 0.07), (0.2, 0.07), (0.2, 0.045), (0.14, 0.036), (0.132, 0.0), (0.074, 0.0), (0.066, 0.044), (-0.055, 0.044)], 0.05, bevel=0.006)
    pistol_grip(m, detail)
    # The shroud, with a stop for the left hand
    m.pen("gunmetal", "metal")
    m.lathe([(0.2, 0.033), (0.335, 0.033), (0.35, 0.024)], sides, (0, BORE - 0.002, 0))
    m.prism([(0.2, 0.062), (0.2, 0.044), (0.305, 0.046), (0.32, 0.016), (0.336, 0.016), (0.336, 0.062)], 0.036, bevel=0.006, color="charcoal", material="matte")
    m.lathe([(0.345, 0.017), (0.39, 0.019)] + ([(0.39, 0.01), (0.37, 0.009)] if detail else []), sides, (0, BORE, 0), color="black")
    # Wire stock
    m.pen("steel", "metal")
    with m.both_sides():
        m.lathe([(-0.2, 0.006), (-0.07, 0.006)], 6, (0.017, 0.1, 0))
    m.lathe([(-0.145, 0.006), (0, 0.006)], 6, (0, 0.07, -0.066), turn(pitch=-18))
    m.box((0.048, 0.108, 0.02), (0, 0.062, -0.206), turn(pitch=4), bevel=0.008, color="rubber", material="matte")
    m.pen("black", "metal")
    m.box((0.026, 0.01, 0.21), (0, 0.131, 0.055), bevel=0.003)
    if not detail:
        return
    ring_sight(m, MARKERS["Sight"], 0.016, 0.134)
    front_post(m, 0.162, 0.32, 0.115)
    for k in range(7):
        m.box((0.03, 0.005, 0.011), (0, 0.137, 0.01 + 0.023 * k), bevel=0.0015, color="charcoal")
    with m.both_sides():
        for k in range(4):
            for roll in (0, 45):
                with m.inside((0, BORE - 0.002, 0.225 + 0.029 * k), turn(roll=roll)):
                    m.lathe([(0.028, 0.0085), (0.0332, 0.0085)], 8, turned=turn(yaw=90))
        # A hornet's stripes
        for z in (-0.03, 0.002, 0.034):
            m.prism([(z - 0.016, 0.076), (z + 0.004, 0.118), (z + 0.021, 0.118), (z + 0.001, 0.076)], 0.001, (0.0283, 0, 0), material="matte")
        m.box((0.002, 0.01, 0.08), (0.028, 0.11, 0.115))
    screws(m, 0.028, ((0.18, 0.084), (0.09, 0.084)), "charcoal")


def magazine(m, detail):
    m.pen("gunmetal", "metal")
    m.prism([(0.082, 0.03), (0.124, 0.03), (0.132, -0.14), (0.09, -0.143)], 0.03, bevel=0.005)
    m.box((0.036, 0.018, 0.052), (0, -0.141, 0.111), turn(pitch=-4), bevel=0.005, color="signal", material="matte")
    if detail:
        m.box((0.032, 0.1, 0.008), (0, -0.065, 0.1075), turn(pitch=-2.7), color="brass")


def slide(m, detail):
    m.pen("steel", "metal")
    m.lathe([(0, 0.005), (0.01, 0.005), (0.012, 0.009), (0.024, 0.009)], 8, (-0.026, 0.11, 0.14), turn(yaw=-90))


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Magazine": (MAGAZINE, magazine), "Slide": (SLIDE, slide)}, MARKERS, FORE, glow="a6ff2e")
