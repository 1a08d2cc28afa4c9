"""Puts a map together: what is seen, what one bumps into, and places that mean something to the game.

The three are placed alike, relative to the blocks `inside` which they are made.
"""
from contextlib import contextmanager

import numpy as np

from workshop.gltf import Node, write
from workshop.model import Model
from workshop.turns import NONE, rotate, times, turn

LEVEL = {"layer": 9, "tag": "Level"}
PIECE = 15      # metres; the game leaves out whole pieces that are not in view
REACH = 2.2     # how far things shade each other


class Level:
    def __init__(self):
        self.view, self.root, self.markers = Model(), Node("Level", **LEVEL), Node("Markers")
        self.counts = {}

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
        """A box that one bumps into; `at` is its middle."""
        self.root.add(Node(self.number(name), *self.place(at, turned), collider="box", size=[round(float(s), 4) for s in size], **LEVEL))

    def solid_prism(self, name, outline, width, at=(0, 0, 0), turned=NONE):
        """Likewise a side view without dents, given as (z, y) corners and pulled out to both sides along X."""
        m = Model()
        m.prism(outline, width)
        self.root.add(Node(self.number(name), *self.place(at, turned), mesh=m.parts(occlusion=0), collider="mesh", convex=True, **LEVEL))

    def mark(self, kind, name, x, z, yaw=0.0, y=0.0, under=None, **more):
        """A place for the game, looking along its yaw."""
        at, turned = self.place((x, y, z), turn(yaw=yaw))
        return (under or self.markers).add(Node(name, at, turned, marker=kind, **more))

    def write(self, path, materials):
        self.view.drop_hidden()
        pieces = self.view.cut(lambda middle: (int(np.floor(middle[0] / PIECE)), int(np.floor(middle[2] / PIECE))) if abs(middle).max() < 45 else "far", reach=REACH)
        seen = Node("Level_view", layer=9)
        for key, parts in pieces.items():
            seen.add(Node("View_far" if key == "far" else f"View_{key[0]}_{key[1]}", mesh=parts, layer=9))
        self.root.add(seen)
        write(path, [self.root, self.markers], materials)
        return sum(len(part.triangles) for parts in pieces.values() for part in parts)
