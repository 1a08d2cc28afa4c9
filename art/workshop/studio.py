"""Photographs of models for the game's screens, drawn by a small rasteriser so that they are free of noise and always the same.

A shape is (points, normals, triangles, colours, material), as `ModelFile.shapes` gives it.
"""
import numpy as np

from workshop.flat import blurred, image, smooth, stacked
from workshop.turns import NONE, rotate

# Directions towards the lights, as the camera sees them: X right, Y up, Z away.
KEY = np.array([-0.45, 0.72, -0.53]) / np.linalg.norm([0.45, 0.72, 0.53])
RIM = np.array([0.8, 0.35, 0.5]) / np.linalg.norm([0.8, 0.35, 0.5])
SHADOW_PIXELS = 700


def shapes_of(model, materials, reach=0.3):
    """The shapes of a model that is in no file."""
    return [(part.positions, part.normals, part.triangles, part.colors, {"name": part.material, **materials[part.material]}) for part in model.parts(reach=reach)]


def placed(shapes, at=(0, 0, 0), turned=NONE, scale=1.0):
    return [(rotate(turned, points * scale) + at, rotate(turned, normals), *rest) for points, normals, *rest in shapes]


def dyed(shapes, name, color):
    """The shapes with another (linear) colour for one material."""
    def dye(material):
        return {**material, "pbrMetallicRoughness": {**material["pbrMetallicRoughness"], "baseColorFactor": [*color, 1]}} if material["name"] == name else material
    return [(*rest, dye(material)) for *rest, material in shapes]


def axes(forward):
    """Rows of right, up and forward."""
    forward = np.asarray(forward, float) / np.linalg.norm(forward)
    right = np.cross((0, 1, 0), forward)
    right /= np.linalg.norm(right)
    return np.array([right, np.cross(forward, right), forward])


def rasterised(screen, triangles, width, height):
    """For each pixel the nearest triangle (or -1), its depth, and the shares of the triangle's second and third corner."""
    nearest, depth, shares = np.full((height, width), -1), np.full((height, width), np.inf), np.zeros((height, width, 2))
    corners = screen[triangles]
    lows = np.maximum(np.ceil(corners[..., :2].min(1) - 0.5), 0).astype(int)
    highs = np.minimum(np.floor(corners[..., :2].max(1) + 0.5), (width, height)).astype(int)
    for index in np.nonzero((highs > lows).all(1))[0]:
        a, (left, top), (right, bottom) = corners[index, 0], lows[index], highs[index]
        b, c = corners[index, 1:] - a
        area = b[0] * c[1] - b[1] * c[0]
        if abs(area) < 1e-9:
            continue
        x, y = np.arange(left, right) + 0.5 - a[0], np.arange(top, bottom)[:, None] + 0.5 - a[1]
        u, v = (x * c[1] - y * c[0]) / area, (y * b[0] - x * b[1]) / area
        z, window = a[2] + u * b[2] + v * c[2], np.s_[top:bottom, left:right]
        seen = (u >= -1e-6) & (v >= -1e-6) & (u + v <= 1 + 1e-6) & (z < depth[window])
        nearest[window][seen], depth[window][seen], shares[window][seen] = index, z[seen], np.stack([u[seen], v[seen]], -1)
    return nearest, depth, shares


def key_light(points, triangles, spots, normals):
    """How much of the key light reaches each spot, with soft edges."""
    turned = axes(-KEY)
    seen = points @ turned.T
    low, scale = seen.min(0), (SHADOW_PIXELS - 8) / np.ptp(seen[:, :2], axis=0).max()
    depth = rasterised((seen - low) * scale + 4, triangles, SHADOW_PIXELS, SHADOW_PIXELS)[1]
    x, y, z = (((spots + normals * 4 / scale) @ turned.T - low) * scale + 4).T
    taps = [(3 * np.sqrt(k / 12) * np.cos(2.4 * k), 3 * np.sqrt(k / 12) * np.sin(2.4 * k)) for k in range(12)]
    return np.mean([z - 2 < depth[tuple(np.clip(v, 0, SHADOW_PIXELS - 1).astype(int) for v in (y + dy, x + dx))] for dx, dy in taps], axis=0)


def surface(material):
    """Colour, emission, roughness and metalness in one row."""
    values = material["pbrMetallicRoughness"]
    return [*values.get("baseColorFactor", (1, 1, 1))[:3], *material.get("emissiveFactor", (0, 0, 0)), values["roughnessFactor"], values["metallicFactor"]]


def lit(color, normals, light, roughness, metal, rim):
    """Linear colours under a warm key light, a cool sky and a light from behind."""
    up = normals[:, 1:2] * 0.5 + 0.5
    ambient = up * (0.5, 0.57, 0.7) + (1 - up) * (0.3, 0.27, 0.26) + 0.22 * np.maximum(-normals[:, 2:], 0)
    direct = np.maximum(normals @ KEY, 0)[:, None] * light[:, None] * (1.05, 0.97, 0.84)
    mirrored = (0, 0, 1) - 2 * normals[:, 2:] * normals
    gloss, tint = (1 - roughness) ** 2, color * metal * 2 + (1 - metal) * 0.35
    shine = np.maximum(mirrored @ KEY, 0)[:, None] ** (3 + 22 * gloss) * light[:, None] * 1.3 + 0.3 * smooth(mirrored[:, 1:2], 0, 0.7)
    edge = smooth(normals @ RIM, 0.15, 0.8)[:, None] * rim * (0.25 + 0.75 * color)
    return color * (ambient + direct) + shine * gloss * tint + edge


def photo(shapes, way, width, height, margin=0.05, window=None, distance=3.0, rim=(0.5, 0.65, 0.85), samples=3):
    """An image of the shapes, seen from the direction `way` and from `distance` times their size away.

    They fill it up to a margin, unless `window` gives the point in its middle and how many metres it is high there.
    """
    turned = axes(-np.asarray(way, float))
    starts = np.cumsum([0] + [len(shape[0]) for shape in shapes])
    triangles = np.vstack([shape[2] + start for shape, start in zip(shapes, starts)])
    points, normals, colors = (np.vstack([shape[k] for shape in shapes]) for k in (0, 1, 3))
    surfaces = np.vstack([np.tile(surface(shape[4]), (len(shape[0]), 1)) for shape in shapes])
    middle = window[0] if window else (points.min(0) + points.max(0)) / 2
    away = np.ptp(points, axis=0).max() * distance
    points, normals = (points - middle) @ turned.T, normals @ turned.T
    flat = points[:, :2] * away / (away + points[:, 2:])
    size = np.array([width, height]) * samples
    if window:
        flat *= size[1] / window[1]
    else:
        flat = (flat - (flat.min(0) + flat.max(0)) / 2) * ((size - 2 * margin * size.min()) / np.ptp(flat, axis=0)).min()
    nearest, _, shares = rasterised(np.column_stack([size / 2 + flat * (1, -1), -1 / (away + points[:, 2])]), triangles, *size)

    covered = nearest >= 0
    corners, (u, v) = triangles[nearest[covered]], shares[covered].T[..., None]
    spots, normals, colors = (values[corners[:, 0]] * (1 - u - v) + values[corners[:, 1]] * u + values[corners[:, 2]] * v for values in (points, normals, colors))
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    own = surfaces[corners[:, 0]]
    color = lit(colors[:, :3] * own[:, :3], normals, key_light(points, triangles, spots, normals), own[:, 6:7], own[:, 7:], np.asarray(rim)) + own[:, 3:6]
    # Highlights roll off instead of clipping, which would shift their hue.
    color = np.where(color > 0.7, 0.7 + 0.3 * np.tanh((color - 0.7) / 0.3), color)
    pixels = np.zeros((size[1], size[0], 4))
    pixels[covered] = np.column_stack([np.maximum(1.055 * color ** (1 / 2.4) - 0.055, 0), np.ones(len(color))])
    pixels = pixels.reshape(height, samples, width, samples, 4).mean((1, 3))
    return image(pixels[..., 3], pixels[..., :3] / np.maximum(pixels[..., 3:], 1e-6))


def outlined(picture, pixels=1.2):
    """With a dark contour, which keeps an item apart from a tile of its own colour."""
    return stacked(image(smooth(blurred(picture[..., 3], pixels), 0.02, 0.3) * 0.85, (0.05, 0.06, 0.09)), picture)
