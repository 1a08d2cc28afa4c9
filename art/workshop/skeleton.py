"""The soldier's bones. The first-person hands use the arms of it.

At rest the arms hang half-way out. Every bone stands straight at rest (its own axes are those of the body), except the
hands: a hand with no rotation holds a weapon that points forward, with its fingers along Z and its thumb along Y.
"""
import numpy as np

from workshop.gltf import Node, Skin
from workshop.turns import NONE, from_axes, inverse, matrix, rotate, times

# bone, its parent, its joint in metres. What ends in _R exists on the left too.
JOINTS = [
    ("Hips", None, (0, 0.96, 0)),
    ("Pelvis", "Hips", (0, 0.96, 0)),
    ("Spine", "Hips", (0, 1.07, 0)),
    ("Chest", "Spine", (0, 1.23, -0.01)),
    ("Neck", "Chest", (0, 1.50, -0.01)),
    ("Head", "Neck", (0, 1.57, 0.005)),
    ("Shoulder_R", "Chest", (0.07, 1.45, 0)),
    ("UpperArm_R", "Shoulder_R", (0.24, 1.435, -0.01)),
    ("LowerArm_R", "UpperArm_R", (0.431, 1.244, -0.01)),
    ("Hand_R", "LowerArm_R", (0.608, 1.067, 0.005)),
    ("Fingers_R", "Hand_R", (0.679, 0.996, 0.005)),
    ("UpperLeg_R", "Pelvis", (0.115, 0.92, 0)),
    ("LowerLeg_R", "UpperLeg_R", (0.135, 0.51, 0.01)),
    ("Foot_R", "LowerLeg_R", (0.145, 0.11, -0.02)),
    ("Toes_R", "Foot_R", (0.15, 0.035, 0.125)),
]


HALF = 0.5 ** 0.5
HAND_AT_REST = from_axes((HALF, HALF, 0), (0, 0, 1), (HALF, -HALF, 0))


class Skeleton:
    def __init__(self):
        self.nodes, self.parent, self.joint, self.rest = {}, {}, {}, {}
        for name, parent, joint in JOINTS:
            for side in ("R", "L") if name.endswith("_R") else ("",):
                bone = name[:-1] + side if side else name
                above = parent[:-1] + side if parent and parent.endswith("_R") else parent
                rotation = HAND_AT_REST if name.startswith(("Hand", "Fingers")) else NONE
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

    def weights(self, binding, point):
        """Four (index of the bone, share) for a point that is bound to a bone or a Chain."""
        if isinstance(binding, str):
            return [(self.names.index(binding), 1.0)] + [(0, 0.0)] * 3
        shares = [1.0] + [0.0] * (len(binding.bones) - 1)
        for i, bone in enumerate(binding.bones[1:], 1):
            joint, before = self.joint[bone], self.joint[binding.bones[i - 1]]
            after = self.joint[binding.bones[i + 1]] if i + 1 < len(binding.bones) else 2 * joint - before
            along = (joint - before) / np.linalg.norm(joint - before) + (after - joint) / np.linalg.norm(after - joint)
            way = np.dot(point - joint, along / np.linalg.norm(along))
            passed = np.clip((way + binding.soft) / (2 * binding.soft), 0, 1)
            passed = passed * passed * (3 - 2 * passed)
            shares[i] = shares[i - 1] * passed
            shares[i - 1] -= shares[i]
        found = sorted(((self.names.index(b), s) for b, s in zip(binding.bones, shares)), key=lambda pair: -pair[1])[:4]
        total = sum(share for _, share in found)
        return [(bone, share / total) for bone, share in found] + [(0, 0.0)] * (4 - len(found))

    def skin(self):
        return Skin("Skeleton", [self.nodes[n] for n in self.names], [matrix(self.joint[n], self.rest[n]) for n in self.names])
