"""The supply chest: an olive army crate with a flat lid, two latches and one stripe of rank."""
from workshop.chest import DEPTH, HEIGHT, WIDTH, frame, hollow, write_chest
from workshop.turns import turn

NAME = "models/chest1"


def body(m):
    hollow(m.pen("6f8048", "matte"))
    frame(m.pen("olive_dark"), HEIGHT - 0.025, 0.05)
    frame(m, 0.06, 0.06)
    with m.both_sides():
        for z in (-1, 1):
            m.box((0.13, 0.15, 0.13), (WIDTH / 2 - 0.03, 0.075, z * (DEPTH / 2 - 0.03)), bevel=0.025, color="charcoal")
            m.box((0.08, 0.34, 0.03), (0.29, 0.26, z * DEPTH / 2), bevel=0.01)
        m.box((0.1, 0.13, 0.04), (0.29, HEIGHT - 0.06, DEPTH / 2 + 0.025), bevel=0.014, color="steel", material="metal")
        m.box((0.05, 0.04, 0.26), (WIDTH / 2 + 0.04, 0.28, 0), bevel=0.014, color="charcoal")
    m.prism([(-0.15, 0.16), (0, 0.25), (0.15, 0.16), (0.15, 0.25), (0, 0.34), (-0.15, 0.25)], DEPTH + 0.012, turned=turn(yaw=90), color="signal")


def lid(m):
    m.pen("6f8048", "matte")
    m.box((WIDTH + 0.02, 0.15, DEPTH + 0.02), (0, HEIGHT + 0.085, 0), bevel=0.03, top=(0.97, 0.94))
    frame(m.pen("olive_dark"), HEIGHT + 0.028, 0.05)
    for z in (-0.14, 0, 0.14):
        m.box((0.38, 0.02, 0.07), (0, HEIGHT + 0.16, z), bevel=0.008)
    with m.both_sides():
        m.box((0.08, 0.13, DEPTH + 0.03), (0.29, HEIGHT + 0.11, 0), bevel=0.02, top=(1, 0.95))
        m.box((0.07, 0.1, 0.03), (0.29, HEIGHT + 0.04, DEPTH / 2 + 0.03), bevel=0.01, color="steel", material="metal")
        for z in (-1, 1):
            m.box((0.13, 0.11, 0.13), (WIDTH / 2 - 0.03, HEIGHT + 0.122, z * (DEPTH / 2 - 0.035)), bevel=0.028, color="charcoal")


def build(path):
    write_chest(path, body, lid, "ffe08a")
