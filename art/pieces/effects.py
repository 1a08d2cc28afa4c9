"""The textures of flashes, tracers, explosions and markers. All fade out before their edges."""
import numpy as np

from workshop.flat import arc, disc, grid, image, line, noise, ramp, ring, save, smooth, star

NAME = "pictures/effects/"
FIRE = ((0, "e8480c"), (0.3, "ff8a1c"), (0.6, "ffd25a"), (0.9, "fffbe8"))


def flame(heat):
    return image(smooth(heat, 0, 0.4), ramp(heat, *FIRE))


def tongue(x, y, degrees, length, width):
    """The heat of a pointed flame that leaves (0, 0) at an angle to the X axis."""
    c, s = np.cos(np.radians(degrees)), np.sin(np.radians(degrees))
    along, aside = np.clip((c * x + s * y) / length, 0, 1), np.abs(c * y - s * x)
    half = width * np.sin(np.pi * along ** 0.55) + 1e-3
    return np.clip(1 - aside / half, 0, 1) ** 0.8 * (1 - along ** 2) * (along > 0)


def muzzle_front():
    x, y = grid(128, 128)
    petals = [tongue(x, y, 60 * k + turn, length, 10) for k, (turn, length) in enumerate(((8, 49), (2, 38), (12, 48), (5, 40), (0, 49), (10, 36)))]
    heat = np.max(petals, axis=0) * (0.55 + 0.6 * noise(x / 9, y / 9, 1)) + smooth(np.hypot(x, y), 27, 0)
    return flame(heat + 0.12 * smooth(np.hypot(x, y), 48, 10))


def muzzle_side():
    x, y = grid(256, 128)
    bent = y + (noise(x / 22, y / 12, 2) - 0.5) * 14 * smooth(x, -90, 0)
    tongues = [tongue(x + 96, bent, *row) for row in ((0, 192, 25), (30, 84, 12), (-30, 84, 12), (11, 130, 12), (-12, 120, 12))]
    return flame(np.max(tongues, axis=0) * (0.6 + 0.8 * noise(x / 26, y / 7, 3)))


def muzzle_energy():
    x, y = grid(128, 128)
    radius = np.hypot(x, y)
    spikes = np.max([tongue(x, y, 45 * k, 34 if k % 2 else 50, 4) for k in range(8)], axis=0)
    return image(spikes + smooth(radius, 24, 3) + 0.7 * np.exp(-((radius - 30) / 2.2) ** 2) * noise(x / 10, y / 10, 4) + 0.25 * smooth(radius, 48, 8))


def tracer():
    x, y = grid(256, 32)
    along = x / 800 + 0.5
    return image(np.exp(-(y / (6 + 15 * along)) ** 2) * along ** 1.3 * smooth(along, 1, 0.95) * 1.5 * smooth(np.abs(y), 48, 36))


def ray():
    y = grid(256, 64)[1]
    return image(np.exp(-(y / 9) ** 2) + 0.45 * smooth(np.abs(y), 48, 0) ** 2)


def billows(size, seed):
    """A ball of round clouds: how far each pixel lies inside, and how much light falls on it from the upper left."""
    x, y = grid(size, size)
    x, y = x + (noise(x / 9, y / 9, seed) - 0.5) * 7, y + (noise(x / 9, y / 9, seed + 1) - 0.5) * 7
    rng = np.random.default_rng(seed)
    height, depth = np.zeros(x.shape), np.full(x.shape, -99.0)
    for k in range(26):
        away, angle, radius = 31 * np.sqrt(k / 26), k * 2.4, rng.uniform(11, 16)
        distance = np.hypot(x - away * np.cos(angle), y - away * np.sin(angle))
        height = np.maximum(height, (np.sqrt(np.maximum(radius ** 2 - distance ** 2, 0)) + 20 - away * 0.6) * (distance < radius))
        depth = np.maximum(depth, radius - distance)
    down, right = np.gradient(height, 100 / size)
    return depth, height / height.max(), np.clip(0.6 + 0.22 * np.clip(down + right, -2, 2), 0, 1)


def explosion():
    x, y = grid(256, 256)
    depth, height, _ = billows(256, 5)
    heat = height * (0.55 + 0.6 * noise(x / 11, y / 11, 7)) + 0.25 * smooth(np.hypot(x, y), 30, 0)
    return image(smooth(depth, 0, 4), ramp(heat, (0.1, "5a1e10"), (0.3, "c8380c"), (0.5, "ff8a1c"), (0.75, "ffd25a"), (1, "fffbe8")))


def smoke():
    x, y = grid(128, 128)
    depth, _, light = billows(128, 11)
    alpha = smooth(depth, -1, 10) * smooth(np.hypot(x, y), 50, 16) * (0.6 + 0.6 * noise(x / 14, y / 14, 13))
    return image(alpha, (0.8 + 0.2 * light)[..., None])


def shockwave():
    x, y = grid(256, 256)
    radius = np.hypot(x, y)
    return image(smooth(radius, 24, 46) ** 3 * smooth(radius, 49, 46) * (0.6 + 0.6 * noise(x / 8, y / 8, 14)))


def spark():
    x, y = grid(64, 64)
    return image(np.max([tongue(x, y, 90 * k, 49, 7) for k in range(4)], axis=0) + smooth(np.hypot(x, y), 26, 4))


def glow():
    return image(smooth(np.hypot(*grid(128, 128)), 50, 0) ** 2)


def like_burst():
    shape = line(2.6, (0, 30), (0, 45)).around(8) | star(4, 5, 1.6, 0.3).moved(0, 40).around(8, 22.5) | disc(1.4, 0, 28).around(8, 22.5)
    return image(shape.cover(256, 256))


def circle():
    radius = np.hypot(*grid(256, 256))
    marks = ring(48, 1.8) | arc(43, 2.4, -16, 16).around(4)
    return image(np.maximum(marks.cover(256, 256), (0.08 + 0.3 * smooth(radius, 22, 48) ** 2) * disc(48).cover(256, 256)))


PICTURES = {"muzzleFront": muzzle_front, "muzzleSide": muzzle_side, "muzzleEnergy": muzzle_energy, "tracer": tracer, "ray": ray, "explosion": explosion,
            "smoke": smoke, "shockwave": shockwave, "spark": spark, "glow": glow, "likeBurst": like_burst, "circle": circle}


def build(path):
    for name, draw in PICTURES.items():
        save(f"{path}{name}.png", draw())
