"""The zombie: a humped, spiked back, a hanging jaw, long claws, and what is left of a vest. It has the soldier's skeleton."""
import numpy as np

from clips import zombie as motions
from outfits.body import JOINTS, MATERIALS, TEAM, TEAM_DARK, VISOR, add_pivots, limb
from workshop.gltf import Node, write
from workshop.hand import finger
from workshop.model import Chain, Model
from workshop.motion import Figure
from workshop.skeleton import Skeleton
from workshop.turns import turn

NAME = "models/zombie"


def spike(m, root, way, radius, color="bone"):
    root, way = np.asarray(root, float), np.asarray(way, float)
    m.loft([(root, radius, radius), (root + way * 0.55, radius * 0.65, radius * 0.65), (root + way, 0.002, 0.002)], 5, across=(1, 0.1, 0.2), color=color, material="gear")


def rag(m, rings, tear, sides=12, **pen):
    """A loft whose first ring is torn: every second corner hangs lower by up to `tear`, a vector."""
    first = len(m.points)
    m.loft(rings, sides, caps=(False, False), **pen)
    for k in range(0, sides, 2):
        m.points[first + k] = m.points[first + k] + np.array(tear) * (1, 0.55, 0.8)[k // 2 % 3]


def legs(m, skeleton):
    bones = ("UpperLeg_R", "LowerLeg_R", "Foot_R")
    with m.both_sides():
        m.pen("flesh", "cloth", Chain("Pelvis", *bones, soft=0.06))
        m.loft(limb(skeleton, bones, [(0.7, 0.08, 0.085), (1.0, 0.075, 0.085), (1.3, 0.078, 0.088), (1.7, 0.046, 0.052), (2.05, 0.05, 0.058)]), 8)
        rag(m, limb(skeleton, bones, [(1.2, 0.098, 0.108), (1.0, 0.09, 0.1), (0.8, 0.096, 0.104), (0.4, 0.11, 0.12), (0.1, 0.112, 0.126), (-0.08, 0.08, 0.105)]),
            (0, -0.1, 0), color="night")
        m.pen(bone=Chain("Foot_R", "Toes_R", soft=0.025))
        m.loft([((0.147, 0.045, -0.09), 0.04, 0.04, 2.6), ((0.147, 0.065, -0.02), 0.058, 0.066, 2.6), ((0.15, 0.045, 0.08), 0.07, 0.046, 2.8),
                ((0.152, 0.03, 0.16), 0.076, 0.03, 3)], 8)
        for x in (-0.048, 0, 0.048):
            spike(m, (0.152 + x, 0.03, 0.15), (x * 0.3, -0.02, 0.09), 0.024)


def trunk(m):
    m.pen("night", "cloth", Chain("Pelvis", "Spine", soft=0.05))
    m.loft([((0, 0.8, 0), 0.1, 0.1, 2.6), ((0, 0.87, 0), 0.195, 0.135, 2.6), ((0, 0.99, 0), 0.185, 0.13, 2.6)], 12)
    m.loft([((0, 0.965, 0), 0.198, 0.142, 2.6), ((0, 1.01, 0), 0.188, 0.136, 2.6)], 12, color="strap", material="gear")
    m.pen("flesh", "cloth", Chain("Spine", "Chest", soft=0.06))
    m.loft([((0, 0.98, 0), 0.16, 0.115), ((0, 1.1, 0), 0.145, 0.105), ((0, 1.22, 0), 0.2, 0.14), ((0, 1.36, -0.02), 0.255, 0.185, 2.3), ((0, 1.48, -0.05), 0.255, 0.2, 2.3),
            ((0, 1.58, -0.09), 0.2, 0.165), ((0, 1.66, -0.12), 0.11, 0.095)], 12)
    rag(m, [((0, 1.19, 0), 0.212, 0.158, 2.3), ((0, 1.36, -0.02), 0.272, 0.202, 2.4), ((0, 1.47, -0.045), 0.268, 0.212, 2.4), ((0, 1.5, -0.052), 0.24, 0.19, 2.3)],
        (0, -0.12, 0), 18, **TEAM)
    m.pen(bone="Chest")
    # Ribs show through a tear in the vest.
    with m.inside((0.075, 1.315, 0.166), turn(yaw=14, pitch=14)):
        m.prism([(-0.08, 0.03), (-0.03, 0.06), (0, 0.11), (0.04, 0.06), (0.085, 0.05), (0.06, -0.02), (0.07, -0.08), (0, -0.06), (-0.06, -0.09), (-0.055, -0.02)], 0.02,
                turned=turn(yaw=90), color="sore")
        for y in (-0.04, 0, 0.04):
            m.box((0.115, 0.018, 0.02), (0, y, 0.01), turn(roll=-10), bevel=0.007, color="bone", material="gear")
    for root, way, radius in (((0, 1.62, -0.16), (0, 0.24, -0.11), 0.05), ((0, 1.52, -0.22), (0, 0.15, -0.22), 0.052), ((0, 1.4, -0.2), (0, 0.04, -0.22), 0.045),
                              ((0, 1.28, -0.16), (0, -0.02, -0.15), 0.036), ((0.13, 1.57, -0.13), (0.12, 0.2, -0.08), 0.042), ((-0.13, 1.57, -0.13), (-0.09, 0.14, -0.07), 0.038)):
        spike(m, root, way, radius)
    for at, size in (((0.09, 1.56, -0.22), 0.05), ((-0.1, 1.54, -0.225), 0.04), ((-0.17, 1.555, -0.02), 0.035)):
        m.lathe([(-size, 0), (-size * 0.6, size * 0.8), (0.2 * size, size), (size * 0.8, size * 0.6), (size, 0)], 7, at, color="sore", material="gear")


def arms(m, skeleton):
    bones = ("UpperArm_R", "LowerArm_R", "Hand_R")
    with m.both_sides():
        m.pen("flesh", "cloth", Chain("Shoulder_R", *bones, soft=0.045))
        m.loft(limb(skeleton, bones, [(-0.3, 0.08, 0.08), (0.05, 0.105, 0.105), (0.45, 0.08, 0.082), (0.9, 0.058, 0.06), (1.1, 0.072, 0.074), (1.4, 0.094, 0.092),
                                      (1.75, 0.072, 0.066), (2.0, 0.056, 0.046)]), 10, across=(0, 0, 1))
        rag(m, limb(skeleton, bones, [(0.42, 0.1, 0.1), (0.05, 0.122, 0.122), (-0.24, 0.1, 0.1), (-0.36, 0.03, 0.03)]), (0.06, -0.06, 0), across=(0, 0, 1),
            bone="UpperArm_R", **TEAM_DARK)
        m.pen(bone="LowerArm_R")
        for place, size in ((1.2, 0.13), (1.5, 0.09)):
            spike(m, limb(skeleton, bones, [(place,)])[0][0] + (0.05, 0.05, 0), np.array([0.3, 1, -0.2]) * size, 0.028)
        with m.inside(skeleton.joint["Hand_R"], skeleton.rest["Hand_R"]):
            m.pen("flesh_dark", "cloth", "Hand_R")
            m.loft([((0, 0, -0.03), 0.056, 0.048), ((0, 0, 0.04), 0.072, 0.04, 2.6), ((0, 0, 0.115), 0.082, 0.03, 3)], 8, across=(0, 1, 0))
            for y, aside, bone, z in ((0.055, -16, "Fingers_R", 0.1), (0, 0, "Fingers_R", 0.105), (-0.055, 16, "Fingers_R", 0.1), (0.05, -58, "Hand_R", 0.02)):
                m.pen(bone=bone)
                with m.inside((0, y, z), turn(pitch=aside)):
                    finger(m, (0, 0, 0), (0.06, 0.05), (-6, 30), 0.024)
                    spike(m, (-0.012, 0, 0.1), (-0.085, 0, 0.1), 0.021)


def head(m):
    m.pen("flesh_dark", "cloth", Chain("Chest", "Neck", "Head", soft=0.03))
    m.loft([((0, 1.46, 0.0), 0.11, 0.11), ((0, 1.55, 0.02), 0.085, 0.09), ((0, 1.65, 0.03), 0.08, 0.085)], 8)
    m.pen("flesh", "cloth", "Head")
    m.loft([((0, 1.635, 0.075), 0.09, 0.11, 2.6), ((0, 1.68, 0.06), 0.122, 0.135, 2.6), ((0, 1.75, 0.045), 0.13, 0.148, 2.4), ((0, 1.82, 0.035), 0.116, 0.132),
            ((0, 1.865, 0.03), 0.06, 0.075)], 12)
    m.box((0.15, 0.1, 0.12), (0, 1.6, 0.1), bevel=0.02, color="sore")
    with m.inside((0, 1.6, 0.03), turn(pitch=24, roll=5)):
        m.box((0.15, 0.05, 0.19), (0, -0.012, 0.09), bevel=0.018, top=(1.25, 1.05))
        for x, size in ((-0.066, 0.06), (-0.024, 0.03), (0.02, 0.036), (0.066, 0.055)):
            spike(m, (x, 0.008, 0.17), (0, size, -0.008), 0.015)
    for x in (-0.048, -0.016, 0.016, 0.048):
        spike(m, (x, 1.643, 0.176 - abs(x) * 0.2), (0, -0.04, 0.004), 0.015)
    with m.both_sides():
        with m.inside((0.056, 1.73, 0.176), turn(yaw=20)):
            m.lathe([(-0.01, 0.044), (0.01, 0.04)], 8, **VISOR)
            m.lathe([(0.008, 0.027), (0.022, 0.016), (0.025, 0)], 8, color="fff95a", material="gear")
        m.box((0.115, 0.032, 0.05), (0.056, 1.768, 0.176), turn(yaw=18, roll=18), bevel=0.012, color="flesh_dark")
        m.box((0.012, 0.026, 0.01), (0.011, 1.68, 0.192), turn(roll=14), **VISOR)
        spike(m, (0.12, 1.72, 0.03), (0.06, 0.04, -0.05), 0.032, "flesh_dark")
    # What is left of the helmet sits askew.
    with m.inside((0.015, 1.795, 0.015), turn(roll=-16, pitch=-16)):
        rag(m, [((0, 0.015, 0), 0.146, 0.162), ((0, 0.06, 0), 0.124, 0.14), ((0, 0.1, 0), 0.07, 0.08), ((0, 0.11, 0), 0.002, 0.002)], (0, -0.03, 0), **TEAM)


def build(path):
    skeleton = Skeleton(JOINTS)
    view = Node("ZombieView")
    view.add(skeleton.nodes["Hips"])
    add_pivots(view, skeleton)
    rig = view.add(Node("RootHandPivot", motions.SHOULDERS, marker="RootHandPivot"))
    for name, wrist in zip(("RightHandPivot", "LeftHandPivot"), motions.WRISTS):
        rig.add(Node(name, wrist - motions.SHOULDERS, marker=name))
    m = Model()
    legs(m, skeleton)
    trunk(m)
    arms(m, skeleton)
    head(m)
    print(f"Skin_Zombie: {m.triangles()} triangles")
    view.add(Node("Skin_Zombie", mesh=m.parts(skeleton=skeleton), skin=skeleton.skin(), marker="Skin"))
    write(path, [view], MATERIALS, motions.clips(Figure(skeleton, (0, 0, 0))))
