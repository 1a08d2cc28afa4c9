"""The loading picture, in which both sides charge at each other, and the window's icon."""
import numpy as np

from pieces import effects
from workshop.cast import side, soldier
from workshop.flat import box, grid, image, line, noise, polygon, ramp, rgb, ring, save, smooth, stacked, union
from workshop.palette import linear
from workshop.studio import dyed, photo

NAME = "pictures/"
WIDTH, HEIGHT = 1920, 1080
# Skin, weapon, clip, its moment, the side it is seen from, the picture's X and Y of its chest, its height in units and its haze; the farthest first.
OWN = (("Scout", "sniper", "Idle", 0, 50, -19, -15, 25, 0.35), ("Pilot", "compact", "Run_F", 0.42, 48, -38, -15, 38, 0.15), ("Ranger", "rifle", "Run_F", 0.14, 50, -62, 0, 108, 0))
ENEMY = (("Hazmat", "splitter", "Idle", 0, -50, 14, -15, 25, 0.35), ("Breacher", "heavy", "Run_F", 0.12, -52, 36, -15, 38, 0.15), ("Paladin", "reaper", "Run_F", 0.44, -40, 61, -1, 104, 0))


def skyline(seed, ground, tallest):
    """Halls, chimneys and cranes."""
    rng, parts, x = np.random.default_rng(seed), [box(200, 60, 0, ground - 30, 0)], -92
    while x < 92:
        width, height = rng.uniform(7, 16), rng.uniform(0.25, 1) * tallest * (0.35 + abs(x) / 110)
        parts.append(box(width, 2 * height, x, ground, 0.2))
        top = ground + height
        if rng.random() < 0.4:
            parts.append(box(1.5, tallest, x + width / 4, top, 0.1))
        elif rng.random() < 0.4:
            parts.append(line(0.6, (x, top), (x, top + 12), (x + 14, top + 8), (x - 5, top + 8), (x, top + 12)) | line(0.2, (x + 11, top + 8), (x + 11, top + 2)))
        x += width * 0.9
    return union(parts).cover(WIDTH, HEIGHT)


def backdrop():
    x, y = grid(WIDTH, HEIGHT)
    across = x - 0.22 * y
    sky = ramp(across, (-95, "060f28"), (-58, "0e2c64"), (-28, "2f7fd8"), (-8, "9fd0f5"), (0, "fff4dc"), (8, "ffd08a"), (28, "e8761c"), (58, "6a200e"), (95, "240a0a"))
    sky = sky * (0.84 + 0.26 * noise(x / 36, y / 12, 1))[..., None] * (1 - 0.4 * smooth(y, 5, 60))[..., None]
    beams = smooth(noise(np.arctan2(x, y + 16) * 7, y * 0, 2, 2), 0.45, 0.8) * smooth(np.hypot(x, y + 16), 95, 0)
    layers = [image(np.ones(x.shape), sky), image(0.22 * beams + 0.8 * smooth(np.hypot(x, 1.4 * (y + 14)), 36, 0), rgb("fff6e0"))]
    for seed, ground, tallest, strength in ((3, -14, 26, 0.26), (5, -19, 15, 0.42)):
        layers.append(image(skyline(seed, ground, tallest) * strength, sky * 0.2))
    layers.append(image(smooth(y, -8, -24) * smooth(y, -42, -24) * noise(x / 18, y / 6, 4) * 0.6, sky))
    return stacked(*layers), sky


def pasted(picture, x, y):
    """A layer with a smaller picture whose middle lies at a place."""
    height, width = picture.shape[:2]
    layer = np.zeros((HEIGHT + 2 * height, WIDTH + 2 * width, 4))
    top, left = round(HEIGHT * (0.5 - y / 100) + height / 2), round(WIDTH / 2 + x * HEIGHT / 100 + width / 2)
    layer[top:top + height, left:left + width] = picture
    return layer[height:-height, width:-width]


def loading():
    picture, sky = backdrop()
    across, up = grid(WIDTH, HEIGHT)
    for pair in zip(OWN, ENEMY):
        for (skin, weapon, clip, time, angle, x, y, height, haze), team, rim in zip(pair, ("1466e8", "f5700c"), ((0.9, 1.1, 1.3), (1.2, 0.7, 0.3))):
            size = round(height * HEIGHT / 100 * 1.2)
            figure = photo(dyed(soldier(skin, weapon, clip, time), "team", linear(team)), side(angle, -0.06), size, size, window=((0, 1.1, 0.15), 2.28), distance=2, rim=rim, samples=2)
            layer = pasted(figure, x, y)
            layer[..., :3] += (sky * 0.8 - layer[..., :3]) * haze
            picture = stacked(picture, layer)
        # Dust hides the feet of those behind.
        picture = stacked(picture, image(smooth(up, -20, -42) * (0.25 + 0.5 * noise(across / 22, up / 9, height)), sky * 0.3))
    rng = np.random.default_rng(6)
    spark = effects.glow()[::8, ::8] * (1, 0.92, 0.7, 1)
    sparks = sum(pasted(spark, np.clip(rng.normal(0, 22), -42, 42), rng.uniform(-30, 40))[..., 3] * rng.uniform(0.4, 1) for _ in range(50))
    # The foot of the picture is dark, for the progress bar and its text.
    return stacked(picture, image(sparks, rgb("fff0c0")), image(0.92 * smooth(up, -24, -52), rgb("0a0f1a")))


def icon():
    x, y = grid(256, 256)
    plate = box(96, 96, corner=18) - polygon((24, -50), (50, -24), (50, -50), corner=0)
    colors = ramp(x - 0.35 * y, (-60, "1550b8"), (-0.3, "2f8cf5"), (0.3, "ff9a26"), (60, "e0560c"))
    sight = ring(29, 8) - box(19, 90, corner=0).around(4, 45) | polygon((0, 7), (5, 18), (5, 47), (-5, 47), (-5, 18), corner=0.8).around(4, 45)
    return stacked(image(plate.cover(256, 256), colors), image(sight.moved(0, -2).grown(1).cover(256, 256) * 0.35, rgb("0a0f1a")), image(sight.cover(256, 256)))


def build(path):
    save(path + "loading.png", loading())
    save(path + "icon.png", icon())
