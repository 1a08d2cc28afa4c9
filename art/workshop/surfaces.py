"""What the things of a map are made of. A colour of the palette brings its surface with it, so the kit only says colours."""
from functools import lru_cache

import numpy as np

from workshop import grain
from workshop.gltf import Part
from workshop.palette import linear

# Name: (its texture, the metres after which it repeats, its colours)
SURFACES = {
    "worn": (grain.worn, 4, ()),
    "wall": (grain.wall, 8, ()),
    "slabs": (grain.slabs, 7.5, ("floor", "paving", "slag", "apron")),
    "asphalt": (grain.asphalt, 7, ("asphalt", "road")),
    "brick": (grain.brick, 4, ("firebrick", "sootbrick")),
    "stone": (grain.stone, 4, ("sandstone",)),
    "cobbles": (grain.cobbles, 4, ("cobbles",)),
    "flags": (grain.flags, 4, ("flags",)),
    "siding": (grain.siding, 4, ("cladding", "hut_red", "hut_green", "hut_white")),
    "planks": (grain.planks, 2, ("boards",)),
    "tiles": (grain.tiles, 2.4, ("terracotta",)),
    "plates": (grain.plates, 3, ("deck", "tread")),
    "snow": (grain.snow, 9, ("snow", "ice")),
    "rough": (grain.rough, 7, ("rock", "leaf", "pine", "moulding_sand")),
    "land": (grain.rough, 38, ("crag", "grass", "meadow", "stubble", "ploughed")),
    "water": (grain.water, 20, ("sea",)),
    "storeys": (grain.storeys, 12, ("tenement", "tenement_red")),
}
SURFACE_OF = {color: name for name, (_, _, colors) in SURFACES.items() for color in colors}
TEAMS = {"first": "team_first", "second": "team_second"}
SMALL = 0.6     # square metres; smaller faces of plain paint share one texture however they stand
WAVES = 0.24    # metres that the waves move in a second
UNLIT = {"extensions": {"KHR_materials_unlit": {}}}


class Tone(tuple):
    """A colour of the palette with a share of its light, which still knows its name and so its surface."""

    def __new__(cls, color, share):
        tone = super().__new__(cls, (c * share for c in linear(color)))
        tone.name, tone.share = getattr(color, "name", color), getattr(color, "share", 1) * share
        return tone


def choose(color):
    """The colour of the corners and the material. A team's paint is grey: its colour is the material's, which the game changes."""
    name = getattr(color, "name", color)
    if name in TEAMS:
        return (getattr(color, "share", 1),) * 3, TEAMS[name]
    return color, SURFACE_OF.get(name, "palette")


def plain_surface(area):
    """The surface of a face of plain paint, from its `face_normal`. Large upright faces have marks of rain."""
    size = np.linalg.norm(area)
    return "wall" if size > SMALL and abs(area[1]) < 0.6 * size else "worn"


@lru_cache(None)
def painted(texture):
    """The file of a texture, and how much light it leaves on average."""
    values = np.clip(texture(), 0, 1)
    return grain.png(values), float(np.mean(values ** 2))


def surface_of(material):
    return SURFACES["worn" if material in TEAMS.values() else material]


def material(name):
    """A material in the form that the model file needs."""
    dull = {"metallicFactor": 0.0, "roughnessFactor": 0.55 if name == "water" else 0.8}
    if name == "glow":
        return {"pbrMetallicRoughness": dull, **UNLIT}
    kind, _, percent = name.partition("_")
    if kind in ("stain", "halo"):
        return {"pbrMetallicRoughness": {**dull, "baseColorFactor": [1, 1, 1, int(percent) / 100]}, "alphaMode": "BLEND",
                "png": grain.png(grain.stains(), as_cover=True), **(UNLIT if kind == "halo" else {})}
    tint = {"baseColorFactor": [*linear(color), 1] for color, team in TEAMS.items() if team == name}
    drift = {"extras": {"drift": WAVES / SURFACES[name][1]}} if name == "water" else {}
    return {"pbrMetallicRoughness": {**dull, **tint}, "png": painted(surface_of(name)[0])[0], **drift}


def lay_texture(part):
    """The part with its surface's texture laid on by where it is in the map: level on the ground, upright on walls and roofs."""
    texture, metres, _ = surface_of(part.material)
    corners = part.positions[part.triangles]
    normals = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    normals /= np.maximum(np.linalg.norm(normals, axis=1, keepdims=True), 1e-12)
    along_x = np.abs(normals[:, 2]) >= np.abs(normals[:, 0]) - 1e-4
    lying = np.abs(normals[:, 1]) > (0.99 if part.material in ("tiles", "siding") else 0.7)
    x, y, z = corners[..., 0], corners[..., 1], corners[..., 2]
    # A roof is longer than it is high.
    up = y / np.sqrt(np.maximum(1 - normals[:, 1:2] ** 2, 0.01)) if part.material == "tiles" else y
    uvs = np.stack([np.where((along_x | lying)[:, None], x, z), np.where(lying[:, None], z, -up)], -1).reshape(-1, 2) / metres
    rows = np.column_stack([part.triangles.reshape(-1), np.round(uvs, 4)])
    _, first, triangles = np.unique(rows, axis=0, return_index=True, return_inverse=True)
    old = part.triangles.reshape(-1)[first]
    colors = part.colors[old].copy()
    # The texture takes some light away. A team's paint is white already.
    if part.material not in TEAMS.values():
        colors[:, :3] /= painted(texture)[1]
    return Part(part.material, part.positions[old], part.normals[old], colors, triangles.reshape(-1, 3), uvs=uvs[first])
