"""Writes binary glTF files.

Everything in art/ is written in the game's own axes: X right, Y up, Z forward, left-handed, metres.
glTF is right-handed, so X is negated here, once, and the game negates it back when it loads the file.
"""
import json
import struct

import numpy as np

FLOAT, USHORT, UBYTE, UINT = 5126, 5123, 5121, 5125
ARRAY, ELEMENTS = 34962, 34963
WIDTH = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}


class Node:
    """An object of the scene: placed by position, rotation (quaternion x, y, z, w) and scale under its parent."""

    def __init__(self, name, position=(0, 0, 0), rotation=(0, 0, 0, 1), scale=(1, 1, 1), mesh=None, skin=None, **extras):
        self.name, self.position, self.rotation, self.scale = name, position, rotation, scale
        self.mesh, self.skin, self.extras, self.children = mesh, skin, extras, []

    def add(self, child):
        self.children.append(child)
        return child


class Part:
    """Triangles that share a material. Colours are linear, 0..1, four a corner."""

    def __init__(self, material, positions, normals, colors, triangles, joints=None, weights=None, uvs=None):
        self.material, self.positions, self.normals, self.colors = material, positions, normals, colors
        self.triangles, self.joints, self.weights, self.uvs = triangles, joints, weights, uvs


class Skin:
    """The bones (nodes) that move a mesh, with their placement in the rest pose (4x4, in the game's axes)."""

    def __init__(self, name, bones, rest):
        self.name, self.bones, self.rest = name, bones, rest


class Clip:
    """An animation: (node, "translation" | "rotation", times, values) for each moving bone."""

    def __init__(self, name, channels, extras=None):
        self.name, self.channels, self.extras = name, channels, extras or {}


def write(path, roots, materials, clips=()):
    """Writes the trees under roots. materials: name -> glTF material (a dict), in which "png" may hold the bytes of its texture."""
    out = _File(materials)
    scene = [out.node(root) for root in roots]
    out.link_skins()
    for clip in clips:
        out.clip(clip)
    out.save(path, scene)


class _File:
    def __init__(self, materials):
        self.materials = materials
        self.used_materials, self.nodes, self.meshes, self.skins, self.clips = [], [], [], [], []
        self.accessors, self.views, self.data = [], [], bytearray()
        self.index_of, self.mesh_index, self.shared = {}, {}, {}

    def accessor(self, values, kind, target=None, bounds=False, normalized=False):
        width = 1 if values.ndim == 1 else values.shape[1]
        dtype = {FLOAT: "<f4", USHORT: "<u2", UBYTE: "u1", UINT: "<u4"}[kind]
        values = np.ascontiguousarray(values, dtype)
        raw = values.tobytes()
        key = (raw, kind, width, target, normalized, bounds)
        if key in self.shared:
            return self.shared[key]
        while len(self.data) % 4:
            self.data.append(0)
        view = {"buffer": 0, "byteOffset": len(self.data), "byteLength": len(raw)}
        if target:
            view["target"] = target
        self.data += raw
        accessor = {"bufferView": len(self.views), "componentType": kind, "count": len(values), "type": WIDTH[width]}
        if normalized:
            accessor["normalized"] = True
        if bounds:
            flat = values.reshape(len(values), -1)
            accessor["min"], accessor["max"] = flat.min(0).tolist(), flat.max(0).tolist()
        self.views.append(view)
        self.accessors.append(accessor)
        self.shared[key] = len(self.accessors) - 1
        return self.shared[key]

    def material(self, name):
        if name not in self.used_materials:
            self.used_materials.append(name)
        return self.used_materials.index(name)

    def mesh(self, name, parts):
        if id(parts) in self.mesh_index:
            return self.mesh_index[id(parts)]
        primitives = []
        for part in parts:
            count = len(part.positions)
            attributes = {
                "POSITION": self.accessor(mirrored(part.positions), FLOAT, ARRAY, bounds=True),
                "NORMAL": self.accessor(np.round(mirrored(part.normals), 5) + 0.0, FLOAT, ARRAY),
                "COLOR_0": self.accessor(np.round(np.clip(part.colors, 0, 1) * 65535), USHORT, ARRAY, normalized=True),
            }
            if part.uvs is not None:
                attributes["TEXCOORD_0"] = self.accessor(np.round(part.uvs, 5) + 0.0, FLOAT, ARRAY)
            if part.joints is not None:
                attributes["JOINTS_0"] = self.accessor(part.joints, UBYTE, ARRAY)
                attributes["WEIGHTS_0"] = self.accessor(part.weights, FLOAT, ARRAY)
            indices = np.asarray(part.triangles)[:, ::-1].reshape(-1)
            primitives.append({
                "attributes": attributes,
                "indices": self.accessor(indices, USHORT if count < 65535 else UINT, ELEMENTS),
                "material": self.material(part.material),
            })
        self.meshes.append({"name": name, "primitives": primitives})
        self.mesh_index[id(parts)] = len(self.meshes) - 1
        return self.mesh_index[id(parts)]

    def node(self, node):
        index = len(self.nodes)
        entry = {"name": node.name}
        self.nodes.append(entry)
        self.index_of[id(node)] = index
        x, y, z = (float(v) for v in node.position)
        if (x, y, z) != (0, 0, 0):
            entry["translation"] = tidy((-x, y, z))
        x, y, z, w = (float(v) for v in node.rotation)
        if abs(w) < 0.9999999:
            entry["rotation"] = tidy((x, -y, -z, w))
        if tuple(node.scale) != (1, 1, 1):
            entry["scale"] = tidy(node.scale)
        if node.mesh:
            entry["mesh"] = self.mesh(node.name, node.mesh)
        if node.skin:
            entry["skin"] = node.skin
        if node.extras:
            entry["extras"] = node.extras
        if node.children:
            entry["children"] = [self.node(child) for child in node.children]
        return index

    def link_skins(self):
        known = {}
        for entry in self.nodes:
            skin = entry.get("skin")
            if skin is None:
                continue
            if id(skin) not in known:
                flip = np.diag([-1.0, 1, 1, 1])
                # A matrix lies in the file column by column.
                inverse = np.array([(flip @ np.linalg.inv(rest) @ flip).T.reshape(-1) for rest in skin.rest])
                known[id(skin)] = len(self.skins)
                self.skins.append({
                    "name": skin.name,
                    "joints": [self.index_of[id(bone)] for bone in skin.bones],
                    "inverseBindMatrices": self.accessor(inverse, FLOAT),
                })
            entry["skin"] = known[id(skin)]

    def clip(self, clip):
        entry = {"name": clip.name, "channels": [], "samplers": []}
        for node, path, times, values in clip.channels:
            values = np.asarray(values, float)
            values = values * (-1, 1, 1) if path == "translation" else values * (1, -1, -1, 1) if path == "rotation" else values
            entry["channels"].append({
                "sampler": len(entry["samplers"]),
                "target": {"node": self.index_of[id(node)], "path": path},
            })
            entry["samplers"].append({
                "input": self.accessor(np.asarray(times, float), FLOAT, bounds=True),
                "output": self.accessor(np.round(values, 6) + 0.0, FLOAT),
                "interpolation": "LINEAR",
            })
        if clip.extras:
            entry["extras"] = clip.extras
        self.clips.append(entry)

    def textured(self, name, images):
        """A material as the file holds it; its texture joins the images."""
        entry = {"name": name, **self.materials[name]}
        if "png" in entry:
            png = entry.pop("png")
            if png not in images:
                images[png] = {"bufferView": len(self.views), "mimeType": "image/png", "name": name}
                self.views.append({"buffer": 0, "byteOffset": len(self.data), "byteLength": len(png)})
                self.data += png
            entry["pbrMetallicRoughness"] = {**entry["pbrMetallicRoughness"], "baseColorTexture": {"index": list(images).index(png)}}
        return entry

    def save(self, path, scene):
        images = {}
        materials = [self.textured(name, images) for name in self.used_materials]
        while len(self.data) % 4:
            self.data.append(0)
        document = {
            "asset": {"version": "2.0", "generator": "art/build"},
            "scene": 0,
            "scenes": [{"nodes": scene}],
            "nodes": self.nodes,
            "materials": materials,
            "textures": [{"source": index} for index in range(len(images))],
            "images": list(images.values()),
            "extensionsUsed": sorted({name for material in materials for name in material.get("extensions", ())}),
            "meshes": self.meshes,
            "skins": self.skins,
            "animations": self.clips,
            "accessors": self.accessors,
            "bufferViews": self.views,
            "buffers": [{"byteLength": len(self.data)}] if self.data else [],
        }
        text = json.dumps({key: value for key, value in document.items() if value != []}, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        with open(path, "wb") as file:
            file.write(struct.pack("<4sII", b"glTF", 2, 12 + 8 + len(text) + (8 + len(self.data) if self.data else 0)))
            file.write(struct.pack("<I4s", len(text), b"JSON") + text)
            if self.data:
                file.write(struct.pack("<I4s", len(self.data), b"BIN\0") + bytes(self.data))


def mirrored(vectors):
    return np.asarray(vectors, float) * (-1, 1, 1)


def tidy(values):
    return [round(float(v), 6) + 0.0 for v in values]
