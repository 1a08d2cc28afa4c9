"""The stronger grenade: a glowing charge between two dark caps, in a cage. It is as thick as the other, so the same hand fits."""
from pieces import grenade
from workshop.turns import turn
from workshop.weapon import write_weapon

NAME = "models/canister"


def body(m, detail):
    sides = 12 if detail else 6
    up = turn(pitch=-90)
    m.lathe([(-0.04, 0.03), (0.03, 0.03)], sides, turned=up, color="white", material="glow")
    m.pen("night", "matte")
    m.lathe([(-0.064, 0.028), (-0.058, 0.038), (-0.036, 0.038), (-0.033, 0.032)], sides, turned=up)
    m.lathe([(0.019, 0.032), (0.022, 0.038), (0.037, 0.038), (0.044, 0.026)], sides, turned=up)
    m.pen("steel", "metal")
    for k in range(6):
        with m.inside(turned=turn(yaw=60 * k)):
            m.box((0.012, 0.066, 0.008), (0, -0.007, 0.034), bevel=0.002 if detail else 0)
    m.lathe([(-0.011, 0.035), (-0.003, 0.035)], sides, turned=up)
    grenade.fuse(m, sides)


def build(path):
    write_weapon(path, {"Body": ((0, 0, 0), body), "Pin": (grenade.PIN, grenade.ring)}, {}, glow="c65cff", size=grenade.SIZE)
