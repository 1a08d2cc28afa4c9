"""The places of a map that the game looks for: light, cameras, and where players start, hide and heal."""
import numpy as np

from workshop.gltf import Node
from workshop.turns import turn

TEAMS = (("First", "first", 1), ("Second", "second", -1))     # name, paint, and the way along Z in which the enemy lies
ROOM = 0.6      # metres between a cover and the middle of who hides behind it


def daylight(level, pitch, yaw, color="FFEBCB", intensity=1.35, **sky):
    """The sun, which shines along its yaw, and the sky; see art/README.md for what a sky has."""
    level.mark("sun", "Sun", 0, 0, color=color, intensity=intensity).rotation = turn(pitch=pitch, yaw=yaw)
    level.mark("sky", "Sky", 0, 0, **sky)


def ground(level, steps):
    """Names the sound of footsteps on this map. Without it they sound as on concrete."""
    level.mark("ground", "Ground", 0, 0, steps=steps)


def camera(level, name, path, points, look_at, field_of_view, loops=True, under=None):
    """A camera that moves along (x, y, z) points and looks at a marked place. The path is its sibling; a child would move along."""
    parent = under or level.markers
    way = parent.add(Node(path, marker="camera_path", loops=loops))
    for index, (x, y, z) in enumerate(points):
        level.mark("camera_point", f"Point_{index}", x, z, y=y, under=way)
    x, y, z = points[0]
    level.mark("camera", name, x, z, y=y, under=parent, path=path, lookAt=look_at, fieldOfView=field_of_view)


def overview(level, points, middle=(0, 1, 0)):
    """The flight over the map before the match."""
    x, y, z = middle
    level.mark("look_at", "OverviewLookAt", x, z, y=y)
    camera(level, "OwerViewVirtualCamera", "OverviewPath", points, "OverviewLookAt", 55)


def oval(width, length, height, count=8, middle=(0, 0)):
    """Points of a round flight."""
    return [(middle[0] + width * np.sin(a), height, middle[1] - length * np.cos(a)) for a in np.arange(count) * 2 * np.pi / count]


def capture(level, name, x, z, radius, y=0.0):
    level.mark("capture", f"Capture_{name}", x, z, y=y, radius=radius)


class Places:
    """Marks the places of both teams and numbers them."""

    def __init__(self, level):
        self.level, self.counts = level, {}
        self.groups = {"cover": level.markers.add(Node("Covers", marker="covers")), "sniper": level.markers.add(Node("Snipers", marker="snipers"))}

    def mark(self, kind, team, *spots):
        """spots: (x, z), (x, z, y) or (x, z, y, yaw)."""
        for x, z, y, yaw in ((*spot, 0, 0)[:4] for spot in spots):
            self.level.mark(kind, self.name(kind, team), x, z, yaw, y, self.groups.get(kind), team=team)

    def cover(self, team, *placed):
        """Builds rows of (function, x, z, yaw, its arguments), and marks the place behind the last collider of each as cover."""
        ahead = next(way for name, _, way in TEAMS if name == team)
        for what, x, z, yaw, *more in placed:
            with self.level.inside(x, z, yaw):
                what(self.level, *more)
                ground = self.level.place((0, 0, 0))[0][1]
            corners = self.level.last_solid
            at = corners[:, 0].mean(), ground, ahead * ((ahead * corners[:, 2]).min() - ROOM)
            self.groups["cover"].add(Node(self.name("cover", team), at, turn(yaw=90 - 90 * ahead), marker="cover", team=team))

    def name(self, kind, team):
        self.counts[kind, team] = self.counts.get((kind, team), 0) + 1
        return f"{kind.capitalize()}_{self.counts[kind, team]}_{team}"
