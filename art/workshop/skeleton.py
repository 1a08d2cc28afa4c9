"""Bones, and how they share the points of a model."""
import numpy as np

from workshop.gltf import Node, Skin
from workshop.turns import NONE, inverse, matrix, rotate, times


class Skeleton:
    """joints: (bone, its parent, its joint in metres, its turn at rest). What ends in _R is made on the left too."""

    def __init__(self, joints):
        self.nodes, self.parent, self.joint, self.rest = {}, {}, {}, {}
        for name, parent, joint, *turned in joints:
            for side in ("R", "L") if name.endswith("_R") else ("",):
                bone = name[:-1] + side if side else name
                above = parent[:-1] + side if parent and parent.endswith("_R") else parent
                rotation = turned[0] if turned else NONE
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
