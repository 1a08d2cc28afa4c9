"""The player's own hands, seen from the eye: the origin is the eye, Z the view."""
import numpy as np

from clips import hands as motions
from workshop.gltf import Node, write
from workshop.model import Chain, Model
from workshop.skeleton import Skeleton
from workshop.turns import rotate, turn

NAME = "models/hands"
MATERIALS = {
    "cloth": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.9}},
    "gear": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.45}},
    "team": {"pbrMetallicRoughness": {"baseColorFactor": [0.02, 0.2, 0.85, 1], "metallicFactor": 0.0, "roughnessFactor": 0.4}},
}
WRIST = np.array([0.2, -0.25, 0.3])
# finger: knuckle from the wrist, length to the middle joint, to the end, thickness
FINGERS = {
    "Index": ((0.0, 0.034, 0.094), 0.046, 0.052, 0.0112),
    "Middle": ((0.002, 0.0115, 0.098), 0.05, 0.056, 0.0116),
    "Ring": ((0.001, -0.0115, 0.094), 0.047, 0.053, 0.011),
    "Little": ((-0.002, -0.033, 0.086), 0.038, 0.043, 0.01),
}
THUMB = ((-0.012, 0.03, 0.02), 0.046, 0.052, 0.0128)


def joints():
    rows = [("Hand_R", None, WRIST), ("Forearm_R", "Hand_R", WRIST)]
    for name, (knuckle, first, _, _) in FINGERS.items():
        rows += [(name + "1_R", "Hand_R", WRIST + knuckle), (name + "2_R", name + "1_R", WRIST + knuckle + (0, 0, first))]
    knuckle, first, *_ = THUMB
    rows += [("Thumb1_R", "Hand_R", WRIST + knuckle), ("Thumb2_R", "Thumb1_R", WRIST + knuckle + motions.THUMB_REST * first)]
    return rows


def right_hand(m):
    glove, pad = "glove", "plate_dark"
    with m.inside(WRIST):
        m.pen(glove, "cloth", "Hand_R")
        m.loft([((0, 0, -0.03), 0.031, 0.024, 2.6), ((0, 0, 0.0), 0.033, 0.022, 2.8), ((0, 0, 0.03), 0.042, 0.021, 3), ((0, 0, 0.065), 0.048, 0.02, 3.2),
                ((0.001, 0, 0.09), 0.047, 0.0165, 3.2), ((0.001, 0, 0.101), 0.043, 0.011, 3)], 14, across=(0, 1, 0))
        # Ball of the thumb
        m.loft([((-0.004, 0.012, 0.0), 0.016, 0.014), ((-0.011, 0.022, 0.014), 0.021, 0.017), ((-0.012, 0.03, 0.03), 0.018, 0.015),
                ((-0.008, 0.036, 0.05), 0.01, 0.01)], 10, across=(0, 1, 0))
        m.box((0.012, 0.07, 0.045), (0.021, -0.002, 0.052), turn(yaw=2), bevel=0.005, top=(0.9, 0.9), color=pad, material="gear")
        for name, (knuckle, first, rest, thick) in FINGERS.items():
            root = np.array(knuckle)
            bend = turn(yaw=-22)
            middle = root + (0, 0, first)
            joint = middle + (0, 0, rest * 0.48)
            end = joint + rotate(bend, (0, 0, rest * 0.52))
            binding = Chain("Hand_R", name + "1_R", name + "2_R", soft=0.009)
            rings = [(root - (0, 0, 0.016), thick * 0.9), (root + (0, 0, 0.002), thick * 1.1), (root + (0, 0, first * 0.5), thick * 0.98),
                     (middle - (0, 0, 0.004), thick * 1.04), (middle + (0, 0, 0.006), thick), (joint, thick * 0.97), (joint * 0.45 + end * 0.55, thick * 0.94),
                     (end - rotate(bend, (0, 0, thick * 0.35)), thick * 0.76), (end, thick * 0.35)]
            m.loft([(centre, size, size, 2.3) for centre, size in rings], 9, across=(0, 1, 0), color=glove, material="cloth", bone=binding)
            m.box((0.007, thick * 1.5, first * 0.5), root + (thick * 0.98, 0, first * 0.47), bevel=0.0028, color=pad, material="gear", bone=name + "1_R")
        knuckle, first, rest, thick = THUMB
        way, root = motions.THUMB_REST, np.array(knuckle)
        middle = root + way * first
        rings = [(root - way * 0.02, 1.1), (root, 1.16), (root + way * first * 0.5, 1.04), (middle - way * 0.004, 1.05), (middle + way * 0.006, 1.02),
                 (middle + way * rest * 0.55, 0.98), (middle + way * rest * 0.85, 0.76), (middle + way * rest, 0.36)]
        m.loft([(centre, size * thick, size * thick * 0.94, 2.3) for centre, size in rings], 9, across=(1, 0, 0), color=glove, material="cloth",
               bone=Chain("Hand_R", "Thumb1_R", "Thumb2_R", soft=0.01))

        # Cuff and sleeve, back to the elbow
        m.loft([((0, 0, -0.012), 0.035, 0.029, 2.6), ((0, 0, -0.03), 0.04, 0.035, 2.6), ((0, 0, -0.075), 0.046, 0.041, 2.6), ((0, 0, -0.082), 0.043, 0.038, 2.6)],
               14, across=(0, 1, 0), color=glove, material="cloth", bone="Forearm_R")
        m.loft([((0, 0, -0.028), 0.0425, 0.0375, 2.6), ((0, 0, -0.05), 0.046, 0.041, 2.6)], 14, across=(0, 1, 0), color=pad, material="gear", bone="Forearm_R")
        sleeve = [(-0.07, 0.043, 0.038), (-0.078, 0.05, 0.045), (-0.1, 0.052, 0.047), (-0.108, 0.048, 0.044), (-0.15, 0.053, 0.05), (-0.2, 0.056, 0.054),
                  (-0.26, 0.06, 0.058), (-0.42, 0.066, 0.064)]
        m.loft([((0, 0, z), a, b, 2.4) for z, a, b in sleeve], 14, across=(0, 1, 0), color="slate", material="cloth", bone="Forearm_R")
        m.loft([((0, 0, -0.117), 0.0545, 0.0505, 2.5), ((0, 0, -0.14), 0.0565, 0.0525, 2.5)], 14, across=(0, 1, 0), color="white", material="team", bone="Forearm_R")
        m.box((0.02, 0.075, 0.15), (0.056, 0, -0.24), turn(yaw=2), bevel=0.009, top=(0.9, 0.9), color="plate", material="gear", bone="Forearm_R")


def build(path):
    skeleton = Skeleton(joints())
    view = Node("HandsView")
    for side in "RL":
        view.add(skeleton.nodes["Hand_" + side])
    pivots = {name: view.add(Node(name, marker=name)) for name in ("WeaponPivot", "MagazinePivot", "SliderPivot")}
    m = Model()
    with m.both_sides():
        right_hand(m)
    print(f"hands: {m.triangles()} triangles")
    view.add(Node("Skin_Hands", mesh=m.parts(reach=0.1, skeleton=skeleton), skin=skeleton.skin()))
    write(path, [view], MATERIALS, motions.clips(skeleton, pivots))
