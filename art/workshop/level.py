"""Puts a map together from its visible model, its colliders and the places that the game looks for.

The three are placed alike, relative to the blocks `inside` which they are made.
"""
from contextlib import contextmanager

import numpy as np

from workshop import surfaces
from workshop.gltf import Node, Part, write
from workshop.grain import STAINS
from workshop.model import Model, face_normal
from workshop.palette import linear
from workshop.turns import NONE, rotate, times, turn

LEVEL = {"layer": 9, "tag": "Level"}
PIECE = 15      # metres; the game leaves out whole pieces that are not in view
REACH = 2.2     # how far things shade each other
FEW = 1500      # triangles of a material that cost less than cutting it up into a draw call for each piece
LIFT = 0.02     # stains lie above the paint


class Scenery(Model):
    """A model in which each colour has its own surface texture. Glowing parts are kept apart, because nothing shades them."""

    def __init__(self):
        super().__init__()
        self.glowing = Model()
        self.glowing.frame = self.frame
        self.walls = []

    def add(self, points, faces, at=(0, 0, 0), turned=NONE, bevel=0.0, color=None, material=None, bone=None):
        if material == "glow":
            self.glowing.add(points, faces, at, turned, bevel, color, material)
        else:
            super().add(points, faces, at, turned, bevel, *surfaces.choose(color))

    def add_wall(self, points, faces, color):
        """Adds faces that are never removed as hidden. Behind a flat door or board they would be taken for the inside of a shape."""
        first = len(self.faces)
        self.add(points, faces, color=color)
        self.walls += self.faces[first:]

    def drop_hidden(self):
        super().drop_hidden()
        kept = {id(face) for face in self.faces}
        self.faces += [face for face in self.walls if id(face) not in kept]

    def settle_surfaces(self):
        points = np.array(self.points)
        self.faces = [(corners, color, surfaces.plain_surface(face_normal(points[corners])) if material == "palette" else material) for corners, color, material in self.faces]


class Level:
    def __init__(self, near=45):
        """near: metres from the middle beyond which all is backdrop, cut into few pieces."""
        self.view, self.root, self.markers = Scenery(), Node("Level", **LEVEL), Node("Markers")
        self.near, self.counts, self.stains, self.lamps = near, {}, [], []
        self.last_solid = None      # the corners of the latest collider, in the map

    @contextmanager
    def inside(self, x=0.0, z=0.0, yaw=0.0, y=0.0):
        with self.view.inside((x, y, z), turn(yaw=yaw)):
            yield self

    def place(self, at, turned=NONE):
        """Position and turn in the map."""
        at = np.asarray(at, float)
        for origin, rotation, _ in reversed(self.view.frame):
            at, turned = rotate(rotation, at) + origin, times(rotation, turned)
        return at, turned

    def number(self, name):
        self.counts[name] = self.counts.get(name, 0) + 1
        return f"{name}_{self.counts[name]}"

    def solid(self, name, size, at=(0, 0, 0), turned=NONE):
        """A box collider; `at` is its middle."""
        corners = np.array([(x, y, z) for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)]) * size / 2
        self.add_solid(name, corners, at, turned, collider="box", size=[round(float(s), 4) for s in size])

    def solid_prism(self, name, outline, width, at=(0, 0, 0), turned=NONE):
        """A convex collider: an outline of (z, y) corners, extruded to both sides along X."""
        m = Model()
        m.prism(outline, width)
        self.add_solid(name, np.array(m.points), at, turned, mesh=m.parts(occlusion=0), collider="mesh", convex=True)

    def solid_round(self, name, radius, height, at=(0, 0, 0), top=None, sides=12):
        """A collider in the form of an upright cylinder or truncated cone; `at` is the middle of its foot."""
        m = Model()
        m.lathe([(0, radius), (height, top or radius)], sides, turned=turn(pitch=-90))
        self.add_solid(name, np.array(m.points), at, NONE, mesh=m.parts(occlusion=0), collider="mesh", convex=True)

    def add_solid(self, name, corners, at, turned, **more):
        at, turned = self.place(at, turned)
        self.last_solid = rotate(turned, corners) + at
        self.root.add(Node(self.number(name), at, turned, **more, **LEVEL))

    def mark(self, kind, name, x, z, yaw=0.0, y=0.0, under=None, **more):
        """A place for the game, looking along its yaw. What it is put `under` has to lie at the map's origin."""
        at, turned = self.place((x, y, z), turn(yaw=yaw))
        return (under or self.markers).add(Node(name, at, turned, marker=kind, **more))

    def stain(self, kind, x, z, width, length=None, yaw=0.0, y=0.0, color="charcoal", cover=0.5, upright=False, glows=False):
        """One of `grain.STAINS` on the ground, or `upright` on a wall that faces Z. Every pixel of it is drawn twice: keep them small."""
        w, l = width / 2, (length or width) / 2
        corners = [(-w, -l, LIFT), (w, -l, LIFT), (w, l, LIFT), (-w, l, LIFT)] if upright else [(w, LIFT, -l), (-w, LIFT, -l), (-w, LIFT, l), (w, LIFT, l)]
        at, turned = self.place((x, y, z), turn(yaw=yaw))
        self.stains.append(("halo" if glows else "stain", cover, rotate(turned, corners) + at, linear(color), STAINS.index(kind)))

    def shine(self, at, reach, color, strength=2.0):
        """Bakes a lamp's light into the colours around it. It casts no shadows."""
        self.lamps.append((self.place(at)[0], reach, np.array(linear(color)) * strength))

    def piece(self, middle):
        x, _, z = middle
        if max(abs(x), abs(z)) < self.near:
            return f"{int(np.floor(x / PIECE))}_{int(np.floor(z / PIECE))}"
        return f"far_{int(np.degrees(np.arctan2(x, z)) % 360 // 60)}"

    def tinted(self, part):
        """Varies the brightness over many metres, which hides that textures repeat, and adds the light of the lamps."""
        x, y, z = part.positions.T
        light = (1 + 0.07 * np.sin(x * 0.31 + 2 * np.sin(z * 0.17) + y * 0.4) * np.sin(z * 0.37 + 2 * np.sin(x * 0.13)))[:, None] * np.ones(3)
        for at, reach, color in self.lamps:
            way = at - part.positions
            far = np.maximum(np.linalg.norm(way, axis=1), 1e-6)
            facing = np.clip((way * part.normals).sum(1) / far * 0.8 + 0.3, 0, 1)
            light += (np.clip(1 - far / reach, 0, 1) ** 1.5 * facing)[:, None] * color
        colors = part.colors[:, :3] * light
        part.colors[:, :3] = colors / np.maximum(colors.max(1, keepdims=True), 1)
        return part

    def stain_parts(self):
        """The opacity of a stain is rounded to a quarter, because each value needs a material."""
        groups = {}
        for kind, cover, corners, color, cell in self.stains:
            groups.setdefault(f"{kind}_{max(1, round(cover * 4)) * 25}", []).append((corners, color, cell))
        for material, stains in sorted(groups.items()):
            normals = [face_normal(corners) / np.linalg.norm(face_normal(corners)) for corners, _, _ in stains]
            uvs = [((cell % 4 + u) / 4, (cell // 4 + v) / 2) for _, _, cell in stains for u, v in ((0.01, 0.99), (0.99, 0.99), (0.99, 0.01), (0.01, 0.01))]
            triangles = [(4 * k, 4 * k + i, 4 * k + i + 1) for k in range(len(stains)) for i in (1, 2)]
            yield Part(material, np.concatenate([corners for corners, _, _ in stains]), np.repeat(normals, 4, 0),
                       np.repeat([(*color, 1) for _, color, _ in stains], 4, 0), np.array(triangles), uvs=np.array(uvs))

    def pieces(self):
        """The parts of what is seen, by piece."""
        self.view.drop_hidden()
        self.view.settle_surfaces()
        by_material = {}
        for key, parts in self.view.cut(self.piece, reach=REACH).items():
            for part in parts:
                by_material.setdefault(part.material, {})[key] = self.tinted(surfaces.lay_texture(part))
        pieces = {"all": [*self.view.glowing.parts(occlusion=0), *self.stain_parts()]}
        for parts in by_material.values():
            if sum(len(part.triangles) for part in parts.values()) < FEW:
                parts = {"all": joined(list(parts.values()))}
            for key, part in parts.items():
                pieces.setdefault(key, []).append(part)
        return pieces

    def write(self, path, draw_distance=None):
        """Returns the number of triangles. draw_distance: metres beyond which the game leaves a piece out."""
        fading = {"marker": "near_view", "drawDistance": draw_distance} if draw_distance else {}
        pieces = self.pieces()
        seen = self.root.add(Node("Level_view", layer=9))
        for key, parts in pieces.items():
            seen.add(Node(f"View_{key}", mesh=parts, layer=9, **fading))
        everything = [part for parts in pieces.values() for part in parts]
        materials = {name: surfaces.material(name) for name in {part.material for part in everything}}
        # The meshes of colliders have a material too, which nobody sees.
        write(path, [self.root, self.markers], {"palette": {}, **materials})
        return sum(len(part.triangles) for part in everything)


def joined(parts):
    """One part of several with the same material."""
    firsts = np.cumsum([0] + [len(part.positions) for part in parts])
    positions, normals, colors, uvs = (np.concatenate([getattr(part, name) for part in parts]) for name in ("positions", "normals", "colors", "uvs"))
    return Part(parts[0].material, positions, normals, colors, np.concatenate([part.triangles + first for part, first in zip(parts, firsts)]), uvs=uvs)
