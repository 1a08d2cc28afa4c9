"""Reads the finished files as the game does, for looking at them."""
import json
import struct

import numpy as np

from workshop.gltf import FLOAT, UBYTE, UINT, USHORT
from workshop.turns import matrix

TYPES = {FLOAT: "<f4", USHORT: "<u2", UBYTE: "u1", UINT: "<u4"}
WIDTHS = {"SCALAR": 1, "VEC3": 3, "VEC4": 4, "MAT4": 16}
FLIP = np.diag([-1.0, 1, 1, 1])


class ModelFile:
    def __init__(self, path):
        with open(path, "rb") as file:
            raw = file.read()
        size = struct.unpack_from("<I", raw, 12)[0]
        self.json = json.loads(raw[20:20 + size])
        self.data = raw[28 + size:]
        self.nodes = self.json["nodes"]
        self.parent = {child: i for i, node in enumerate(self.nodes) for child in node.get("children", [])}
        self.clips = {clip["name"]: clip for clip in self.json.get("animations", [])}

    def values(self, index):
        accessor = self.json["accessors"][index]
        view = self.json["bufferViews"][accessor["bufferView"]]
        width = WIDTHS[accessor["type"]]
        found = np.frombuffer(self.data, TYPES[accessor["componentType"]], accessor["count"] * width, view["byteOffset"])
        found = found / 65535 if accessor.get("normalized") else found
        return found.reshape(-1, width) if width > 1 else found

    def length(self, clip):
        return max(self.json["accessors"][s["input"]]["max"][0] for s in self.clips[clip]["samplers"])

    def named(self, name):
        return next(i for i, node in enumerate(self.nodes) if node["name"] == name)

    def pose(self, clip=None, time=0.0):
        """Where each node stands at a moment of a clip: 4x4 matrices in the game's axes."""
        local = [{"translation": n.get("translation", (0, 0, 0)), "rotation": n.get("rotation", (0, 0, 0, 1))} for n in self.nodes]
        for channel in self.clips[clip]["channels"] if clip else []:
            sampler = self.clips[clip]["samplers"][channel["sampler"]]
            times, values = self.values(sampler["input"]), self.values(sampler["output"])
            after = min(np.searchsorted(times, time), len(times) - 1)
            before = max(after - 1, 0)
            share = np.clip((time - times[before]) / (times[after] - times[before]), 0, 1) if after > before else 0
            a, b = values[before], values[after]
            if channel["target"]["path"] == "rotation":
                b = b if np.dot(a, b) >= 0 else -b
                value = a + (b - a) * share
                value = value / np.linalg.norm(value)
            else:
                value = a + (b - a) * share
            local[channel["target"]["node"]][channel["target"]["path"]] = value
        places = {}

        def place(i):
            if i not in places:
                x, y, z = local[i]["translation"]
                own = matrix((-x, y, z), np.array(local[i]["rotation"]) * (1, -1, -1, 1)) @ np.diag([*self.nodes[i].get("scale", (1, 1, 1)), 1])
                places[i] = place(self.parent[i]) @ own if i in self.parent else own
            return places[i]

        return [place(i) for i in range(len(self.nodes))]

    def shapes(self, pose, root=None):
        """(points, normals, triangles, colours, material) of everything drawn under a node, or in the whole file."""
        for i, node in enumerate(self.nodes):
            if "mesh" not in node or root is not None and not self.below(i, root):
                continue
            skin = self.json["skins"][node["skin"]] if "skin" in node else None
            if skin:
                back = self.values(skin["inverseBindMatrices"]).reshape(-1, 4, 4).transpose(0, 2, 1)
                bones = np.array([pose[joint] @ FLIP @ inverse @ FLIP for joint, inverse in zip(skin["joints"], back)])
            for part in self.json["meshes"][node["mesh"]]["primitives"]:
                attributes = part["attributes"]
                points = self.values(attributes["POSITION"]) * (-1, 1, 1)
                points = np.hstack([points, np.ones((len(points), 1))])
                normals = np.hstack([self.values(attributes["NORMAL"]) * (-1, 1, 1), np.zeros((len(points), 1))])
                if skin:
                    joints, weights = self.values(attributes["JOINTS_0"]), self.values(attributes["WEIGHTS_0"])
                    moves = np.einsum("pw,pwij->pij", weights, bones[joints])
                else:
                    moves = np.broadcast_to(pose[i], (len(points), 4, 4))
                points, normals = (np.einsum("pij,pj->pi", moves, v)[:, :3] for v in (points, normals))
                triangles = self.values(part["indices"]).reshape(-1, 3)[:, ::-1]
                yield points, normals, triangles, self.values(attributes["COLOR_0"]), self.json["materials"][part["material"]]

    def below(self, node, root):
        while node != root and node in self.parent:
            node = self.parent[node]
        return node == root
