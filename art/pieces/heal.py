"""The heal pickup: a first aid kit that floats over a lit plate."""
from workshop.gltf import Node, write
from workshop.model import Model
from workshop.turns import turn
from workshop.weapon import MATERIALS, glowing

NAME = "models/heal"
UP = turn(pitch=-90)


def cross(m, size, depth):
    """A glowing cross that faces along Z."""
    a, b = size / 2, size / 6
    outline = [(b, a), (b, b), (a, b), (a, -b), (b, -b), (b, -a), (-b, -a), (-b, -b), (-a, -b), (-a, b), (-b, b), (-b, a)]
    m.prism(outline, depth, turned=turn(yaw=90), color="white", material="glow")


def base():
    m = Model().pen("charcoal", "metal")
    m.lathe([(0, 0.62), (0.05, 0.58), (0.05, 0.5), (0.035, 0.5)], 16, turned=UP)
    m.arc(0.49, 0.49, 0.012, 0.07, 0, 360, (0, 0.04, 0), steps=16, color="white", material="glow")
    m.lathe([(0.03, 0.4), (0.06, 0.37)], 16, turned=UP, color="plate_dark")
    for k in range(4):
        with m.inside(turned=turn(yaw=45 + 90 * k)):
            m.box((0.16, 0.075, 0.16), (0, 0.037, 0.56), bevel=0.015, top=(0.85, 0.7), color="plate")
    with m.inside((0, 0.06, 0), UP):
        cross(m, 0.4, 0.01)
    return m


def kit():
    m = Model().pen("paint", "matte")
    m.box((0.58, 0.42, 0.22), bevel=0.045)
    m.box((0.592, 0.432, 0.03), bevel=0.012, color="charcoal")
    cross(m, 0.28, 0.24)
    with m.both_sides():
        for y in (-0.165, 0.165):
            m.box((0.115, 0.115, 0.245), (0.245, y, 0), bevel=0.03, color="medic")
        m.box((0.05, 0.03, 0.08), (0.15, 0.215, 0), bevel=0.008, color="steel", material="metal")
        m.box((0.03, 0.07, 0.04), (0.09, 0.24, 0), bevel=0.008, color="charcoal")
        with m.inside((0.29, 0, 0), turn(yaw=90)):
            cross(m, 0.14, 0.024)
    m.box((0.22, 0.036, 0.05), (0, 0.28, 0), bevel=0.012, color="charcoal")
    return m


def build(path):
    view = Node("HealView")
    view.add(Node("Base", mesh=base().parts(reach=0.1)))
    view.add(Node("Kit", (0, 0.8, 0), mesh=kit().parts(reach=0.1), marker="Kit"))
    write(path, [view], {**MATERIALS, "glow": glowing("18d858")})
