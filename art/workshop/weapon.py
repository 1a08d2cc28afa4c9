"""What all weapons share: a view for the player's hands and one for the character, both made of the same shapes.

A weapon points along Z; its origin is the middle of the right hand's grip.
"""
import numpy as np

from workshop.gltf import Node, write
from workshop.hand import GRIP, SCALE
from workshop.model import Model
from workshop.palette import linear
from workshop.turns import NONE, rotate, turn

MATERIALS = {
    "matte": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.65}},
    "metal": {"pbrMetallicRoughness": {"metallicFactor": 0.35, "roughnessFactor": 0.38}},
    "glass": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.08}},
    "glow": {"pbrMetallicRoughness": {"baseColorFactor": [0.02, 0.25, 0.14, 1], "metallicFactor": 0.0, "roughnessFactor": 0.5},
             "emissiveFactor": [0.05, 0.85, 0.45]},
}


def left_hand(at, turned=NONE):
    """Where the soldier's left hand (the bone, at the wrist) goes to hold the weapon at a point."""
    return np.asarray(at, float) - rotate(turned, np.array(GRIP) * SCALE * (-1, 1, 1)), turned


def glowing(color):
    """A material with light of its own, in a colour of the palette."""
    light = [round(value, 4) for value in linear(color)]
    return {"pbrMetallicRoughness": {"baseColorFactor": [round(0.3 * value, 4) for value in light] + [1], "metallicFactor": 0.0, "roughnessFactor": 0.5},
            "emissiveFactor": light}


def screws(m, half_width, places, color="steel"):
    """Screw heads on both sides, at places of (z, y)."""
    with m.both_sides():
        for z, y in places:
            m.lathe([(0, 0.007), (0.003, 0.0055)], 8, (half_width, y, z), turn(yaw=90), color=color, material="metal")


def ring_sight(m, at, radius, foot):
    """A ring to look through, on a post that stands at the height `foot`."""
    x, y, z = at
    m.arc(radius, radius, 0.008, 0.004, 0, 360, at, turn(pitch=90), steps=16)
    m.box((0.01, y - radius - foot + 0.004, 0.008), (x, (y - radius + foot) / 2, z))


def aiming_dot(m, at, radius):
    """The round light on the line of sight. Its dark rim sets it off from a target as bright as itself."""
    m.lathe([(0, radius * 1.35), (0.001, radius * 1.35)], 16, at, color="black", material="matte")
    m.lathe([(-0.001, radius), (0, radius)], 16, at, color="white", material="glow")


def front_post(m, height, z, foot):
    """The post whose glowing tip lies on the line of sight."""
    m.box((0.008, height - foot, 0.02), (0, (height + foot) / 2, z), top=(0.5, 0.4))
    aiming_dot(m, (0, height, z - 0.0055), 0.0045)


def pistol_grip(m, detail, color="rubber"):
    """What the right hand holds: all weapons have the same, so that the hand fits."""
    m.prism([(0.022, 0.05), (-0.028, 0.05), (-0.048, -0.054), (-0.038, -0.063), (-0.005, -0.058)], 0.034, bevel=0.008, color=color, material="matte")
    if detail:
        m.box((0.012, 0.006, 0.062), (0, 0.003, 0.046), turn(pitch=-6), bevel=0.002, color="charcoal", material="metal")
        m.box((0.008, 0.03, 0.008), (0, 0.028, 0.041), turn(pitch=-16), bevel=0.002, color="steel", material="metal")


def write_weapon(path, moving, markers, fore=None, glow=None, size=1.0):
    """moving: part -> (its own origin, function that draws it into a model with or without detail); "Body" stands still.

    fore: (point, turn) at which the left hand holds it. glow: the colour of its lights, if they are not green.
    size: how much larger than life others see it.
    """
    roots = []
    for view, detail in (("ViewHands", True), ("ViewCharacter", False)):
        root = Node(view, marker=view)
        triangles = 0
        for name, (origin, draw) in moving.items():
            model = Model()
            draw(model, detail)
            triangles += model.triangles()
            scale = 1 if detail else size
            model.points = [(point - origin) * scale for point in model.points]
            root.add(Node(name, np.multiply(origin, scale), mesh=model.parts(reach=0.12), **({} if name == "Body" else {"marker": name})))
        for name, place in markers.items():
            root.add(Node(name, place, marker=name))
        if fore and not detail:
            root.add(Node("GripLeft", *left_hand(*fore), marker="GripLeft"))
        print(f"{view}: {triangles} triangles")
        roots.append(root)
    write(path, roots, {**MATERIALS, "glow": glowing(glow)} if glow else MATERIALS)
