"""The capture point: a ring of light on the ground with a low, fading wall, and a beacon above it. All has the owner's colour."""
import numpy as np

from workshop.gltf import Node, Part, write

NAME = "models/capture"
MATERIALS = {"team": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 1.0}, "alphaMode": "BLEND", "doubleSided": True,
                      "extensions": {"KHR_materials_unlit": {}}}}
GROUND = 0.04       # above the paint on a level's floor


def band(profile, start=0, end=360, steps=64, shades=(1,)):
    """A strip about Y through a profile of (radius, height, opacity); its sides take the shades in turn."""
    rows, triangles = [], []
    angles = np.radians(np.linspace(start, end, steps + 1))
    for side, pair in enumerate(zip(angles, angles[1:])):
        for edge in zip(profile, profile[1:]):
            first, shade = len(rows), shades[side % len(shades)]
            rows += [(radius * np.sin(a), y, radius * np.cos(a), shade, shade, shade, alpha) for radius, y, alpha in edge for a in pair]
            triangles += [(first, first + 1, first + 3), (first, first + 3, first + 2)]
    return np.round(rows, 6) + 0.0, np.array(triangles)


def mesh(*bands):
    starts = np.cumsum([0] + [len(rows) for rows, _ in bands])
    rows = np.vstack([rows for rows, _ in bands])
    triangles = np.vstack([triangles + start for (_, triangles), start in zip(bands, starts)])
    return [Part("team", rows[:, :3], np.tile((0.0, 1, 0), (len(rows), 1)), rows[:, 3:], triangles)]


def build(path):
    view = Node("CaptureView")
    dashes = [band([(0.84, GROUND, 0.85), (0.87, GROUND, 0.85)], 30 * k, 30 * k + 18, 4) for k in range(12)]
    # Dark lines set the rim off from snow and pale stone.
    edges = [band([(radius, GROUND, 0.85), (radius + 0.015, GROUND, 0.85)], shades=(0.1,)) for radius in (0.895, 1)]
    view.add(Node("Ring", marker="Ring", mesh=mesh(
        band([(0.66, GROUND, 0), (0.895, GROUND, 0.25)]), band([(0.91, GROUND, 1), (1, GROUND, 1)]), *edges, *dashes,
        band([(1, GROUND, 0.75), (1, 0.3, 0.35), (1, 1, 0)]))))
    view.add(Node("Beacon", (0, 2.9, 0), marker="Beacon", mesh=mesh(
        band([(0, -0.5, 0.8), (0.26, 0, 0.8), (0, 0.26, 0.8)], steps=4, shades=(1, 0.6)), band([(0.42, -0.03, 0.9), (0.42, 0.03, 0.9)], steps=24))))
    view.add(Node("Pivot2DUI", (0, 3.6, 0), marker="Pivot2DUI"))
    write(path, [view], MATERIALS)
