"""The breacher: a heavy mask, a high collar, two tanks on the back."""
from outfits.body import TEAM, UP, VISOR, arms, legs, shoulder_pads, trunk, vest
from workshop.turns import turn


def mask(m, color, trim):
    """A heavy head: flat on top, a face plate with a narrow slit, a high collar below."""
    m.pen(color, "gear", "Head")
    m.loft([((0, 1.6, -0.01), 0.115, 0.12, 3), ((0, 1.65, -0.004), 0.146, 0.152, 3.2), ((0, 1.74, 0.0), 0.154, 0.162, 3.4),
            ((0, 1.82, -0.002), 0.146, 0.154, 3.4), ((0, 1.862, -0.006), 0.116, 0.124, 3.2), ((0, 1.872, -0.008), 0.07, 0.08, 3)], 16, **TEAM)
    m.prism([(0.1, 1.585), (0.165, 1.6), (0.2, 1.66), (0.198, 1.765), (0.17, 1.815), (0.1, 1.83)], 0.235, bevel=0.03, color=trim)
    m.box((0.19, 0.04, 0.03), (0, 1.722, 0.192), bevel=0.008, **VISOR)
    m.prism([(0.19, 1.6), (0.212, 1.63), (0.212, 1.69), (0.19, 1.695)], 0.07, bevel=0.012, color="charcoal")
    with m.both_sides():
        m.lathe([(0.0, 0.038), (0.03, 0.03)], 8, (0.05, 1.625, 0.182), turn(yaw=28, pitch=14), bevel=0.006, color="charcoal")
        m.box((0.035, 0.11, 0.12), (0.158, 1.71, -0.01), bevel=0.014, color=trim)
    m.box((0.11, 0.024, 0.19), (0, 1.868, -0.008), bevel=0.01)
    m.pen(trim, "gear", "Chest")
    m.arc(0.17, 0.165, 0.1, 0.025, -150, 150, (0, 1.53, -0.015), steps=12, flare=1.12)


def tanks(m, color):
    m.pen(color, "gear", "Chest")
    m.box((0.3, 0.26, 0.08), (0, 1.31, -0.2), bevel=0.024)
    with m.both_sides():
        m.lathe([(-0.17, 0.05), (-0.15, 0.072), (0.1, 0.072), (0.13, 0.05)], 10, (0.082, 1.31, -0.275), UP, **TEAM)
        m.lathe([(0.0, 0.076), (0.04, 0.076)], 10, (0.082, 1.29, -0.275), UP)
        m.lathe([(0.12, 0.028), (0.16, 0.028)], 8, (0.082, 1.31, -0.275), UP, bevel=0.005, color="charcoal")


def dress(m, skeleton):
    legs(m, skeleton, "olive_dark", "sand", "sole")
    trunk(m, "olive_dark", "strap")
    vest(m, "sand", "strap")
    arms(m, skeleton, "olive_dark", "sand", "strap")
    tanks(m, "olive_dark")
    shoulder_pads(m, "sand")
    mask(m, "olive_dark", "olive")
