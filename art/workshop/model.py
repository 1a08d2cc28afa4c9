"""Shapes that are put together to a model. Colours, materials and bones stand on the faces."""
import numpy as np

from workshop.gltf import Part
from workshop.turns import NONE, rotate


class Model:
    def __init__(self):
        self.points = []
        self.faces = []     # (corner indices, colour, material, bone)

    def add(self, points, faces, color, material, bone=None, at=(0, 0, 0), turned=NONE):
        first = len(self.points)
        self.points += list(rotate(turned, np.asarray(points, float)) + np.asarray(at, float))
        self.faces += [([first + i for i in face], color, material, bone) for face in faces]

    def box(self, size, at=(0, 0, 0), turned=NONE, color=(0.5, 0.5, 0.5), material="palette", bone=None):
        half = np.asarray(size, float) / 2
        corners = [half * (x, y, z) for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)]
        faces = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
        self.add(corners, faces, color, material, bone, at, turned)

    def beam(self, start, end, width, **more):
        """A square beam between two points."""
        along = np.asarray(end, float) - start
        length = np.linalg.norm(along)
        z = along / length
        x = np.cross((0, 0, 1) if abs(z[2]) < 0.9 else (0, 1, 0), z)
        x /= np.linalg.norm(x)
        y = np.cross(z, x)
        half = width / 2
        corners = [x * i * half + y * j * half + z * k * length / 2 for i in (-1, 1) for j in (-1, 1) for k in (-1, 1)]
        faces = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
        self.add(corners, faces, at=(start + np.asarray(end, float)) / 2, **more)

    def parts(self, occlusion=True, bones=None):
        points = np.array(self.points)
        by_material = {}
        for corners, color, material, bone in self.faces:
            positions, normals, colors, triangles, joints = by_material.setdefault(material, ([], [], [], [], []))
            a, b, c = points[corners[:3]]
            normal = np.cross(b - a, c - a)
            first = len(positions)
            positions += list(points[corners])
            normals += [normal / np.linalg.norm(normal)] * len(corners)
            colors += [(*color, 1)] * len(corners)
            triangles += [(first, first + i, first + i + 1) for i in range(1, len(corners) - 1)]
            joints += [(bones.index(bone) if bones else 0, 0, 0, 0)] * len(corners)
        return [Part(name, np.array(p), np.array(n), np.array(c), np.array(t),
                     np.array(j) if bones else None, np.array([(1.0, 0, 0, 0)] * len(j)) if bones else None)
                for name, (p, n, c, t, j) in sorted(by_material.items())]
