"""The first arena as a grey box: 45 x 60 m, two bases, three lanes, two levels.

Both halves are the same, turned by half a turn, so what stands here builds the southern half (First, looking to +Z)
and its counterpart.
"""
import numpy as np

from workshop.gltf import Node, write
from workshop.model import Model
from workshop.turns import times, turn

NAME = "levels/SceneGame_level_1"

# (name, centre, size, turn): centre and size in metres, X right, Y up, Z forward.
HALF = [
    ("base_wall_left", (-10.5, 1.75, -22.5), (9, 3.5, 0.5), {}),
    ("base_wall_right", (10.5, 1.75, -22.5), (9, 3.5, 0.5), {}),
    ("base_screen", (0, 1.25, -20), (5, 2.5, 0.6), {}),
    # The high way on the left, with a ramp from the base and one from the middle.
    ("balcony", (-18.5, 1.5, -8), (6, 3, 12), {}),
    ("balcony_ramp_base", (-18.5, 1.335, -17.3), (4, 0.3, 7.2), {"pitch": -24.62}),
    ("balcony_ramp_middle", (-12.3, 1.335, -4.5), (7.2, 0.3, 3), {"roll": -24.62}),
    ("balcony_rail", (-15.6, 3.5, -10.5), (0.2, 1, 7), {}),
    # The middle lane.
    ("container_middle", (-4, 1.25, -10), (2.5, 2.5, 6), {}),
    ("container_step", (3.5, 0.6, -13.5), (3, 1.2, 1.2), {}),
    ("container_cross", (5.5, 1.25, -7), (6, 2.5, 2.5), {}),
    ("crate_middle", (0, 0.6, -5), (1.8, 1.2, 1.2), {}),
    # The low way on the right.
    ("lane_wall", (13, 1.75, -10), (0.5, 3.5, 9), {}),
    ("crate_lane_1", (18, 0.6, -15), (1.6, 1.2, 1.6), {"yaw": 20}),
    ("crate_lane_2", (16, 0.6, -8), (2.4, 1.2, 1.2), {}),
    ("crate_lane_3", (20, 1.0, -3.5), (2, 2, 2), {}),
    ("crate_base", (-8, 0.6, -18), (2, 1.2, 1.2), {"yaw": -15}),
    ("crate_base_right", (8, 0.6, -18), (2, 1.2, 1.2), {"yaw": 15}),
]
WHOLE = [
    ("ground", (0, -0.5, 0), (46, 1, 61), {}),
    ("wall_west", (-22.75, 3, 0), (0.5, 6, 61), {}),
    ("wall_east", (22.75, 3, 0), (0.5, 6, 61), {}),
    ("wall_south", (0, 3, -30.25), (46, 6, 0.5), {}),
    ("wall_north", (0, 3, 30.25), (46, 6, 0.5), {}),
]
# (marker, place, yaw, more): First's half; the counterpart serves Second.
SPAWNS = [(-6, 0, -27), (-3, 0, -28), (0, 0, -27), (3, 0, -28), (6, 0, -27)]
COVERS = [(-4, 0, -14), (5.5, 0, -9), (0, 0, -6.2), (18, 0, -16.5), (16, 0, -9.2), (20, 0, -5.2), (-8, 0, -19.3),
          (8, 0, -19.3), (0, 0, -21), (-17, 3, -12)]
SNIPERS = [(-18.5, 3, -3), (-18.5, 3, -13), (0, 0, -24)]
HEALS = [(15, 0, -20), (-10, 0, -12)]
CAPTURES = [("A", (-11, 0, 0)), ("B", (0, 0, 0)), ("C", (11, 0, 0))]


def build(path):
    level = Node("Level", tag="Level", layer=9)
    view = Model()
    half_turn = turn(yaw=180)

    def block(name, centre, size, rotation):
        shade = 0.32 if name.startswith(("ground", "wall")) else 0.5
        view.box(size, centre, rotation, color=(shade, shade, shade * 0.95))
        level.add(Node(name, centre, rotation, collider="box", size=list(size), layer=9, tag="Level"))

    for name, centre, size, angles in WHOLE:
        block(name, centre, size, turn(**angles))
    for name, centre, size, angles in HALF:
        block(name + "_south", centre, size, turn(**angles))
        x, y, z = centre
        block(name + "_north", (-x, y, -z), size, times(half_turn, turn(**angles)))
    level.add(Node("Level_view", mesh=view.parts(occlusion=False), layer=9))

    markers = Node("Markers")

    def both(kind, name, place, **more):
        x, y, z = place
        markers.add(Node(f"{name}_First", place, marker=kind, team="First", **more))
        markers.add(Node(f"{name}_Second", (-x, y, -z), half_turn, marker=kind, team="Second", **more))

    for index, place in enumerate(SPAWNS, 1):
        both("spawn", f"Spawn_{index}", place)
    for kind, places in (("heal", HEALS), ("cover", COVERS), ("sniper", SNIPERS)):
        for index, place in enumerate(places, 1):
            both(kind, f"{kind.capitalize()}_{index}", place)
    for name, place in CAPTURES:
        markers.add(Node(f"Capture_{name}", place, marker="capture", radius=4.0))
    # The overview flies around these points.
    camera = markers.add(Node("OwerViewVirtualCamera", marker="camera_path"))
    for index in range(8):
        angle = np.radians(index * 45)
        camera.add(Node(f"Point_{index}", (24 * np.sin(angle), 14, 32 * np.cos(angle)), marker="camera_point"))

    write(path, [level, markers], {"palette": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.8}}})
