"""Puts shapes together to a model.

Set the pen (colour, material, bone), then add shapes; each takes its place by `at` and `turned`. Edges get a bevel that
catches the light. `parts()` finishes the model: normals, occlusion in the colours, weights.
"""
from collections import Counter
from contextlib import contextmanager

import bmesh
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import tessellate_polygon

from workshop.gltf import Part
from workshop.palette import linear
from workshop.turns import NONE, rotate

SMOOTH = np.cos(np.radians(50))     # faces that meet at a smaller angle are shaded smoothly
BURIED = 0.35                       # shade of a corner inside another shape
LONG = 2.4                          # metres that make a face long, or wide
EDGE_LIGHT = 1.35                   # how much brighter a bevel is than its shape


class Model:
    def __init__(self):
        self.points, self.bindings = [], []     # places; the bone (or Chain) that moves each
        self.faces = []                         # (corners, colour, material)
        self.color, self.material, self.bone = "plate", "palette", None
        self.frame = []

    def pen(self, color=None, material=None, bone=None):
        self.color, self.material, self.bone = color or self.color, material or self.material, bone or self.bone
        return self

    @contextmanager
    def inside(self, at=(0, 0, 0), turned=NONE, scale=1.0):
        """Places the shapes of the block relative to a point and turn."""
        self.frame.append((np.asarray(at, float), turned, scale))
        yield self
        self.frame.pop()

    @contextmanager
    def both_sides(self):
        """Repeats the shapes of the block on the left; what moves with a bone _R moves with its counterpart."""
        points, faces = len(self.points), len(self.faces)
        yield self
        shift = len(self.points) - points
        self.points += [p * (-1, 1, 1) for p in self.points[points:]]
        self.bindings += [mirrored(b) for b in self.bindings[points:]]
        self.faces += [([c + shift for c in reversed(corners)], *rest) for corners, *rest in self.faces[faces:]]

    # Shapes

    def box(self, size, at=(0, 0, 0), turned=NONE, bevel=0.0, top=(1, 1), **pen):
        """top: how wide and deep the upper end is, as parts of the lower."""
        half = np.asarray(size, float) / 2
        corners = [half * (x, y, z) for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)]
        corners = [c * (top[0], 1, top[1]) if c[1] > 0 else c for c in corners]
        faces = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
        self.add(corners, faces, at, turned, bevel, **pen)

    def prism(self, outline, width, at=(0, 0, 0), turned=NONE, bevel=0.0, **pen):
        """A side view given as (z, y) corners, pulled out to both sides along X."""
        outline = np.asarray(outline, float)
        z, y = outline[:, 0], outline[:, 1]
        if np.sum(z * np.roll(y, -1) - np.roll(z, -1) * y) < 0:
            outline = outline[::-1]
        count = len(outline)
        sides = [(x, b, a) for x in (-width / 2, width / 2) for a, b in outline]
        ring = range(count)
        faces = [list(ring), [count + i for i in reversed(ring)]]
        faces += [[i, count + i, count + (i + 1) % count, (i + 1) % count] for i in ring]
        self.add(sides, faces, at, turned, bevel, **pen)

    def loft(self, rings, sides=10, across=(1, 0, 0), caps=(True, True), **pen):
        """A skin over rings (centre, half width along `across`, half width over it, squareness: 2 round, 4 squarish)."""
        centres = np.array([ring[0] for ring in rings], float)
        points, faces = [], []
        for i, (centre, width, depth, *square) in enumerate(rings):
            along = centres[min(i + 1, len(rings) - 1)] - centres[max(i - 1, 0)]
            along = along / np.linalg.norm(along)
            x = np.asarray(across, float)
            x = x - along * np.dot(x, along)
            x /= np.linalg.norm(x)
            y = np.cross(along, x)
            power = 2 / (square[0] if square else 2)
            for k in range(sides):
                angle = 2 * np.pi * (k + 0.5) / sides
                c, s = np.cos(angle), np.sin(angle)
                points.append(centre + x * width * np.sign(c) * abs(c) ** power + y * depth * np.sign(s) * abs(s) ** power)
        for i in range(len(rings) - 1):
            for k in range(sides):
                a, b = i * sides + k, i * sides + (k + 1) % sides
                faces.append([a, b, b + sides, a + sides])
        if caps[0]:
            faces.append(list(range(sides))[::-1])
        if caps[1]:
            faces.append([(len(rings) - 1) * sides + k for k in range(sides)])
        self.add(points, faces, **pen)

    def lathe(self, profile, sides=12, at=(0, 0, 0), turned=NONE, bevel=0.0, **pen):
        """Turned about Z: profile of (z, radius) from back to front; a radius of 0 closes to a point."""
        points, rings, faces = [], [], []
        for z, radius in profile:
            count = sides if radius > 0 else 1
            rings.append(range(len(points), len(points) + count))
            for k in range(count):
                angle = 2 * np.pi * (k + 0.5) / sides
                points.append((radius * np.cos(angle), radius * np.sin(angle), z))
        for a, b in zip(rings, rings[1:]):
            for k in range(sides):
                corners = [a[k % len(a)], a[(k + 1) % len(a)], b[(k + 1) % len(b)], b[k % len(b)]]
                faces.append(list(dict.fromkeys(corners)))
        if len(rings[0]) > 1:
            faces.append(list(rings[0])[::-1])
        if len(rings[-1]) > 1:
            faces.append(list(rings[-1]))
        self.add(points, faces, at, turned, bevel, **pen)

    def arc(self, width, depth, height, thickness, start, end, at=(0, 0, 0), turned=NONE, steps=8, flare=1.0, bevel=0.0, **pen):
        """A curved slab about Y: half width and half depth of its outside, from `start` to `end` degrees (0 is forward).

        flare: how much wider the upper edge is than the lower.
        """
        points, faces = [], []
        for i in range(steps + 1):
            angle = np.radians(start + (end - start) * i / steps)
            side = np.array([np.sin(angle), 0, np.cos(angle)])
            for y, share in ((-height / 2, 1), (height / 2, flare)):
                for inset in (0, thickness):
                    points.append(side * ((width - inset) * share, 0, (depth - inset) * share) + (0, y, 0))
        for i in range(steps):
            a, b = 4 * i, 4 * i + 4
            faces += [[a, b, b + 2, a + 2], [a + 1, a + 3, b + 3, b + 1], [a + 2, b + 2, b + 3, a + 3], [a, a + 1, b + 1, b]]
        last = 4 * steps
        faces += [[0, 2, 3, 1], [last, last + 1, last + 3, last + 2]]
        self.add(points, faces, at, turned, bevel, **pen)

    def add(self, points, faces, at=(0, 0, 0), turned=NONE, bevel=0.0, color=None, material=None, bone=None):
        color = linear(color or self.color)
        faces = [(face, color) for face in faces]
        points = np.asarray(points, float)
        if bevel:
            points, faces = bevelled(points, faces, bevel)
        points = rotate(turned, points) + np.asarray(at, float)
        for place, rotation, scale in reversed(self.frame):
            points = rotate(rotation, points * scale) + place
        # Processors differ in the last digits; the files shall not.
        points = np.round(points, 6) + 0.0
        faces = [(face, shade) for face, shade in faces if np.linalg.norm(face_normal(points[list(face)])) > 1e-10]
        first = len(self.points)
        self.points += list(points)
        self.bindings += [bone or self.bone] * len(points)
        self.faces += [([first + i for i in face], shade, material or self.material) for face, shade in faces]

    # The finished model

    def triangles(self):
        return sum(len(corners) - 2 for corners, *_ in self.faces)

    def parts(self, occlusion=1.0, reach=0.35, skeleton=None):
        """The model as the file holds it. occlusion: how dark hollows get, 0..1; reach: how far shade is cast, in metres."""
        return self.cut(lambda middle: None, occlusion, reach, skeleton).get(None, [])

    def cut(self, piece, occlusion=1.0, reach=0.35, skeleton=None):
        """The model in several pieces that shade each other. piece: the key of a face's piece, from its middle."""
        points = np.array(self.points)
        normals = corner_normals(points, [corners for corners, *_ in self.faces])
        light = open_sky(points, self.faces, normals, reach) if occlusion else None
        weights = [skeleton.weights(binding, point) for binding, point in zip(self.bindings, points)] if skeleton else None
        by_material = {}
        for index, (corners, color, material) in enumerate(self.faces):
            key = piece(points[corners].mean(0)), material
            known, rows, triangles = by_material.setdefault(key, ({}, [], []))
            place = []
            for k, corner in enumerate(corners):
                normal = normals[index][k]
                shade = 1 - occlusion * (1 - light[index][k]) if occlusion else 1
                key = (corner, *np.round(normal, 3), *color, round(shade, 3))
                if key not in known:
                    known[key] = len(rows)
                    rows.append((points[corner], normal, (*(np.array(color) * shade), 1), weights[corner] if weights else None))
                place.append(known[key])
            triangles += split(place, points[corners])
        out = {}
        for (key, name), (_, rows, triangles) in sorted(by_material.items(), key=lambda entry: (str(entry[0][0]), entry[0][1])):
            columns = list(zip(*rows))
            joints = np.array([[bone for bone, _ in w] for w in columns[3]]) if weights else None
            shares = np.array([[share for _, share in w] for w in columns[3]]) if weights else None
            out.setdefault(key, []).append(Part(name, np.array(columns[0]), np.array(columns[1]), np.array(columns[2]), np.array(triangles), joints, shares))
        return out

    def drop_hidden(self):
        """Leaves out faces that lie inside other shapes, or on the ground with their face down."""
        points = np.array(self.points)
        tree = BVHTree.FromPolygons([tuple(p) for p in points], [corners for corners, *_ in self.faces])
        kept = []
        for face in self.faces:
            corners = points[face[0]]
            normal = face_normal(corners)
            normal = normal / np.linalg.norm(normal)
            if normal[1] < -0.99 and corners[:, 1].max() < 0.03:
                continue
            middle = corners.mean(0)
            # Several places are tested, because a strip may cover one, and from beyond the paint, which hides nothing.
            for spot in [corner * share + middle * (1 - share) for share in (0.37, 0.71, 0.94) for corner in corners]:
                if not is_inside(tree, spot + normal * 0.018, normal):
                    kept.append(face)
                    break
        self.faces = kept


class Chain:
    """Cloth that bends with several bones in a row; each joint bends over `soft` metres to both sides."""

    def __init__(self, *bones, soft=0.05):
        self.bones, self.soft = bones, soft


def mirrored(binding):
    if isinstance(binding, Chain):
        return Chain(*[mirrored(bone) for bone in binding.bones], soft=binding.soft)
    return binding[:-2] + "_L" if binding and binding.endswith("_R") else binding


def bevelled(points, faces, width):
    mesh = bmesh.new()
    corners = [mesh.verts.new(p) for p in points]
    for face, _ in faces:
        mesh.faces.new([corners[i] for i in face])
    mesh.normal_update()
    sharp = [e for e in mesh.edges if len(e.link_faces) == 2 and e.calc_face_angle(0) > np.radians(28)]
    bmesh.ops.bevel(mesh, geom=sharp, offset=width, offset_type="OFFSET", segments=1, profile=0.5, affect="EDGES",
                    clamp_overlap=True, material=1)
    mesh.verts.index_update()
    color = faces[0][1]
    edge = tuple(min(1, c * EDGE_LIGHT) for c in color)
    out = [v.co[:] for v in mesh.verts], [([v.index for v in f.verts], edge if f.material_index else color) for f in mesh.faces]
    mesh.free()
    return np.array(out[0]), out[1]


def face_normal(corners):
    """The normal. Its length is the face's area."""
    return np.cross(corners, np.roll(corners, -1, axis=0)).sum(0) / 2


def corner_normals(points, faces):
    """Vertex normals that shade large faces flat and only the bevels between them smoothly."""
    areas = [face_normal(points[face]) for face in faces]
    sizes = [max(np.linalg.norm(a), 1e-12) for a in areas]
    around = {}
    for index, face in enumerate(faces):
        for corner in face:
            around.setdefault(corner, []).append(index)
    out = []
    for index, face in enumerate(faces):
        own = areas[index] / sizes[index]
        row = []
        for corner in face:
            total = sum(areas[i] for i in around[corner] if np.dot(areas[i], own) > SMOOTH * sizes[i])
            length = np.linalg.norm(total)
            row.append(total / length if length > 0 else own)
        out.append(row)
    return out


def rays(count):
    """Directions over the half sphere about +Z, denser where light counts more."""
    k = np.arange(count)
    height = np.sqrt(1 - (k + 0.5) / count)
    angle = k * np.pi * (3 - 5 ** 0.5)
    side = np.sqrt(1 - height ** 2)
    return np.stack([side * np.cos(angle), side * np.sin(angle), height], 1)


RAYS = rays(48)


def open_sky(points, faces, normals, reach):
    """How much light comes to each corner of each face, 0..1."""
    tree = BVHTree.FromPolygons([tuple(p) for p in points], [corners for corners, *_ in faces])
    known, out = {}, []
    # Ground that goes on in the next face must be lit alike in both.
    ground = Counter(tuple(np.round(points[corner], 3)) for (corners, *_), row in zip(faces, normals) for corner, normal in zip(corners, row) if normal[1] > 0.99)
    for (corners, *_), row in zip(faces, normals):
        values, middle = [], points[corners].mean(0)
        along = max(np.roll(points[corners], -1, axis=0) - points[corners], key=np.linalg.norm)
        along = along / np.linalg.norm(along)
        for corner, normal in zip(corners, row):
            # What shades the very corner of a long face would darken all of it, so its light is measured half-way in.
            inward = (middle - points[corner]) / 2
            lengthwise = along * np.dot(inward, along)
            inward = sum((way for way in (lengthwise, inward - lengthwise) if np.linalg.norm(way) > LONG / 4), np.zeros(3))
            if normal[1] > 0.99 and ground[tuple(np.round(points[corner], 3))] > 1:
                inward = np.zeros(3)
            key = (corner, *np.round(normal, 2), *np.round(inward, 2))
            if key not in known:
                x = np.cross(normal, (0, 0, 1) if abs(normal[2]) < 0.9 else (1, 0, 0))
                x /= np.linalg.norm(x)
                directions = RAYS @ np.array([x, np.cross(normal, x), normal])
                start = points[corner] + inward + normal * reach * 0.01
                shade = 0.0
                for direction in directions:
                    _, facing, _, distance = tree.ray_cast(start, direction, reach)
                    if distance is not None:
                        # Corners that lie hidden inside another shape would blacken the faces that come out of it.
                        shade += BURIED if facing.dot(direction) > 0 else 1 - (distance / reach) ** 0.5 * 0.9
                known[key] = 1 - shade / len(RAYS)
            values.append(known[key])
        out.append(values)
    return out


def is_inside(tree, spot, normal):
    """True if the inner sides of shapes lie all around."""
    for lean in ((0, 0, 0), (0.7, 0.2, 0.3), (-0.5, 0.4, 0.5), (0.1, -0.6, -0.6)):
        way = normal + lean
        _, facing, _, _ = tree.ray_cast(spot, way)
        if facing is None or facing.dot(way) < 0:
            return False
    return True


def split(place, corners):
    """Triangles of a face; of a four-sided one along its shorter diagonal."""
    if len(place) > 4:
        normal = face_normal(corners)
        found = tessellate_polygon([[Vector(c) for c in corners]])
        turned = [t if np.dot(np.cross(corners[t[1]] - corners[t[0]], corners[t[2]] - corners[t[0]]), normal) > 0 else t[::-1] for t in found]
        return [tuple(place[i] for i in triangle) for triangle in turned]
    if len(place) == 4 and np.linalg.norm(corners[0] - corners[2]) > np.linalg.norm(corners[1] - corners[3]) + 1e-5:
        place = place[1:] + place[:1]
    return [(place[0], place[i], place[i + 1]) for i in range(1, len(place) - 1)]
