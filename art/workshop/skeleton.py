"""The soldier's bones. The first-person hands use the arms of it.

At rest the arms hang half-way out. Every bone stands straight at rest (its own axes are those of the body), except the
hands: a hand with no rotation holds a weapon that points forward, with its fingers along Z and its thumb along Y.
"""
import numpy as np

from workshop.gltf import Node, Skin
from workshop.turns import NONE, inverse, matrix, rotate, times

HALF = 0.5 ** 0.5
# bone, its parent, its joint in metres. What ends in _R exists on the left too.
JOINTS = [
    ("Hips", None, (0, 0.98, 0)),
    ("Spine", "Hips", (0, 1.09, 0)),
    ("Chest", "Spine", (0, 1.24, -0.01)),
    ("Neck", "Chest", (0, 1.50, -0.01)),
    ("Head", "Neck", (0, 1.58, 0.01)),
    ("Shoulder_R", "Chest", (0.06, 1.45, 0)),
    ("UpperArm_R", "Shoulder_R", (0.215, 1.44, -0.01)),
    ("LowerArm_R", "UpperArm_R", (0.413, 1.242, -0.01)),
    ("Hand_R", "LowerArm_R", (0.597, 1.058, 0.01)),
    ("UpperLeg_R", "Hips", (0.105, 0.94, 0)),
    ("LowerLeg_R", "UpperLeg_R", (0.125, 0.52, 0.01)),
    ("Foot_R", "LowerLeg_R", (0.135, 0.10, -0.02)),
    ("Toes_R", "Foot_R", (0.14, 0.03, 0.12)),
]


def quaternion(x, y, z):
    """The rotation whose own axes are x, y and z."""
    m = np.array([x, y, z], float).T
    w = np.sqrt(max(0, 1 + m[0, 0] + m[1, 1] + m[2, 2])) / 2
    return np.array([m[2, 1] - m[1, 2], m[0, 2] - m[2, 0], m[1, 0] - m[0, 1], 4 * w * w]) / (4 * w)


HAND_AT_REST = quaternion((HALF, HALF, 0), (0, 0, 1), (HALF, -HALF, 0))


class Skeleton:
    def __init__(self):
        self.nodes, self.parent, self.joint, self.rest = {}, {}, {}, {}
        for name, parent, joint in JOINTS:
            for side in ("R", "L") if name.endswith("_R") else ("",):
                bone = name[:-1] + side if side else name
                above = parent[:-1] + side if parent and parent.endswith("_R") else parent
                rotation = HAND_AT_REST if name.startswith("Hand") else NONE
                flip = side == "L"
                self.parent[bone] = above
                self.joint[bone] = np.array(joint, float) * ((-1, 1, 1) if flip else 1)
                self.rest[bone] = rotation * ((1, -1, -1, 1) if flip else 1)
        for bone, above in self.parent.items():
            if above:
                back = inverse(self.rest[above])
                node = Node(bone, rotate(back, self.joint[bone] - self.joint[above]), times(back, self.rest[bone]))
                self.nodes[above].add(node)
            else:
                node = Node(bone, self.joint[bone], self.rest[bone])
            self.nodes[bone] = node
        self.names = list(self.nodes)

    def skin(self):
        return Skin("Skeleton", [self.nodes[n] for n in self.names], [matrix(self.joint[n], self.rest[n]) for n in self.names])
