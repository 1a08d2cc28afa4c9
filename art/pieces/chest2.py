"""The veteran's chest: a teal armoured case with steel ribs, a sloped lid and a glowing lock."""
from workshop.chest import DEPTH, HEIGHT, WIDTH, frame, hollow, write_chest
from workshop.turns import turn

NAME = "models/chest2"


def roof(out):
    half = DEPTH / 2 + out
    return [(-half, HEIGHT + 0.012 - out / 4), (-half, HEIGHT + 0.1 + out), (-0.17, HEIGHT + 0.23 + out), (0.17, HEIGHT + 0.23 + out), (half, HEIGHT + 0.1 + out), (half, HEIGHT + 0.012 - out / 4)]


def body(m):
    hollow(m.pen("teal", "metal"))
    frame(m.pen("charcoal"), HEIGHT - 0.025, 0.05)
    frame(m, 0.05, 0.1, 0.03)
    with m.both_sides():
        for z in (-1, 1):
            m.box((0.17, HEIGHT + 0.012, 0.14), (0.44, HEIGHT / 2 + 0.003, z * (DEPTH / 2 - 0.02)), bevel=0.028, top=(0.85, 0.85), color="plate")
            m.box((0.03, 0.2, 0.01), (0.44, 0.25, z * (DEPTH / 2 + 0.044)), turn(pitch=-1.3 * z), color="white", material="glow")
            for y in (0.17, 0.23, 0.29):
                m.box((0.13, 0.028, 0.02), (0.25, y, z * DEPTH / 2), bevel=0.006)
        m.box((0.05, 0.12, 0.28), (WIDTH / 2 + 0.01, 0.27, 0), bevel=0.02)
    for y in (0.13, 0.2):
        m.prism([(-0.1, y), (0, y + 0.05), (0.1, y), (0.1, y + 0.045), (0, y + 0.095), (-0.1, y + 0.045)], DEPTH + 0.012, turned=turn(yaw=90), color="plate")


def lid(m):
    m.pen("teal", "metal")
    m.prism(roof(0.005), WIDTH - 0.02, bevel=0.016)
    with m.both_sides():
        m.prism(roof(0.04), 0.145, (0.44, 0, 0), bevel=0.024, color="plate")
        m.prism(roof(0.012), 0.022, (0.32, 0, 0), color="white", material="glow")
    m.box((0.36, 0.03, 0.2), (0, HEIGHT + 0.24, 0), bevel=0.012, color="charcoal")
    with m.inside((0, HEIGHT + 0.005, DEPTH / 2 + 0.02)):
        m.lathe([(-0.02, 0.135), (0.04, 0.135), (0.055, 0.11), (0.055, 0.09), (0.04, 0.085)], 6, color="plate")
        m.lathe([(0.04, 0.075), (0.06, 0.055)], 6, color="white", material="glow")


def build(path):
    write_chest(path, body, lid, "50f0d0")
