"""The elite chest: violet with a vaulted lid, bands of gold and a winged jewel."""
import numpy as np

from workshop.chest import DEPTH, HEIGHT, WIDTH, frame, hollow, write_chest
from workshop.turns import turn

NAME = "models/chest3"


def vault(out):
    return [((DEPTH / 2 + out) * np.cos(a), HEIGHT + 0.02 - out * 0.6 + (0.28 + out) * np.sin(a)) for a in np.linspace(0, np.pi, 9)]


def jewel(m, size, at, turned=turn()):
    m.lathe([(0, size), (size * 0.25, size), (size * 0.6, size * 0.55)], 4, at, turned, color="white", material="glow")


def body(m):
    hollow(m.pen("5c2fa6", "metal"))
    frame(m.pen("gold"), HEIGHT - 0.03, 0.06)
    frame(m, 0.08, 0.07, 0.025)
    with m.both_sides():
        for z in (-1, 1):
            m.box((0.13, HEIGHT, 0.12), (0.46, HEIGHT / 2 + 0.008, z * (DEPTH / 2 - 0.025)), bevel=0.022)
            m.box((0.21, 0.14, 0.2), (0.46, 0.07, z * (DEPTH / 2 - 0.025)), bevel=0.025, top=(0.76, 0.74))
            jewel(m, 0.042, (0.46, 0.29, z * (DEPTH / 2 + 0.034)), turn(yaw=90 - 90 * z, roll=45))
        m.arc(0.1, 0.1, 0.025, 0.026, 0, 360, (WIDTH / 2 + 0.025, 0.26, 0), turn(roll=90), steps=10)
    for y in (0.125, 0.17, 0.215):
        m.prism([(-0.12, y), (0, y + 0.04), (0.12, y), (0.12, y + 0.028), (0, y + 0.068), (-0.12, y + 0.028)], DEPTH + 0.012, turned=turn(yaw=90))


def lid(m):
    m.prism(vault(0), WIDTH - 0.01, color="5c2fa6", material="metal")
    frame(m.pen("gold", "metal"), HEIGHT + 0.03, 0.055)
    m.prism(vault(0.02), 0.09, bevel=0.012)
    with m.both_sides():
        m.prism(vault(0.036), 0.13, (0.46, 0, 0), bevel=0.02)
        m.prism(vault(0.006), 0.02, (0.36, 0, 0), color="white", material="glow")
        for pitch in (-50, -90, -130):
            with m.inside((0.46, HEIGHT, 0), turn(pitch=pitch)):
                m.lathe([(0.31, 0.045), (0.4, 0)], 4)
        m.prism([(0.05, -0.07), (0.17, -0.04), (0.16, -0.015), (0.25, 0.02), (0.22, 0.045), (0.32, 0.13), (0.05, 0.07)], 0.04, (0, HEIGHT + 0.02, DEPTH / 2 + 0.04), turn(yaw=90),
                bevel=0.01, color="bone")
    with m.inside((0, HEIGHT + 0.01, DEPTH / 2 + 0.01)):
        m.lathe([(0, 0.16), (0.06, 0.16), (0.08, 0.125)], 4, turned=turn(roll=45))
        jewel(m, 0.1, (0, 0, 0.078), turn(roll=45))


def build(path):
    write_chest(path, body, lid, "ff58d8")
