"""Paints the textures of the maps. They repeat without a seam and hold only light and dark: the colour comes from the corners of the mesh.

Each is a function that returns rows of values, 1 for the lightest, the upper row first.
"""
import struct
import zlib

import numpy as np

TONES = 80      # few enough to pack well, and the grain hides their steps


def noise(size, across, seed, down=None):
    """Blotches about `across` pixels wide and `down` high, with a mean of 0 and a deviation of 1."""
    u, v = np.fft.rfftfreq(size)[None, :], np.fft.fftfreq(size)[:, None]
    white = np.fft.rfft2(np.random.RandomState(seed).standard_normal((size, size)))
    values = np.fft.irfft2(white * np.exp(-(u * across) ** 2 * 2 - (v * (down or across)) ** 2 * 2), (size, size))
    return (values - values.mean()) / values.std()


def clouds(size, across, seed, roughness=0.55):
    """Noise with ever finer noise along its edges."""
    values = sum(noise(size, across / 2.5 ** k, seed + k) * roughness ** k for k in range(4))
    return values / values.std()


def step(values, low, high):
    share = np.clip((values - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def grid(size):
    """Where each pixel lies, 0..1 to the right and downwards."""
    return np.meshgrid((np.arange(size) + 0.5) / size, (np.arange(size) + 0.5) / size)


def cracks(size, across, seed, share=0.6):
    """Thin wandering lines; the higher `share`, the fewer."""
    field = clouds(size, across, seed, 0.36)
    slope = np.hypot(*np.gradient(field)) + 1e-6
    return step(np.abs(field) / slope, 1.3, 0.3) * step(noise(size, across * 0.7, seed + 9), share, share + 0.5)


def bond(size, columns, rows, seed, shift=0.5, wobble=0.0):
    """Stones laid in rows: each one's own tone (-1..1), the pixels to its nearest edge, and how far down in it a pixel lies (0..1)."""
    x, y = grid(size)
    if wobble:
        x, y = x + noise(size, size / columns, seed + 1) * wobble / size, y + noise(size, size / columns, seed + 2) * wobble / size
    chance = np.random.RandomState(seed)
    row = np.floor(y * rows).astype(int) % rows
    along = x * columns + (row * shift if shift is not None else chance.rand(rows)[row])
    tone = chance.uniform(-1, 1, (rows, columns))[row, np.floor(along).astype(int) % columns]
    right, down = along % 1, y * rows % 1
    return tone, np.minimum(np.minimum(right, 1 - right) * size / columns, np.minimum(down, 1 - down) * size / rows), down


def speckle(size, seed, strength=1.0):
    return strength * (0.011 * noise(size, 2.2, seed) - 0.09 * step(noise(size, 4, seed + 1), 2.3, 2.9))


def weather(size, seed):
    """What rain does to a wall: streaks, and dirt that has splashed up its foot."""
    _, y = grid(size)
    streaks = step(noise(size, size / 70, seed, size / 3.5) + 0.6 * noise(size, size / 7, seed + 1), 0.5, 2.4)
    foot = step(y + 0.012 * clouds(size, size / 25, seed + 2), 0.9, 1.0)
    return -0.11 * streaks - 0.15 * foot


def worn():
    blots = clouds(512, 120, 1)
    return 0.9 + 0.016 * blots - 0.045 * step(blots, 0.75, 1.0) + 0.08 * step(clouds(512, 22, 5), 2.1, 2.3) + speckle(512, 9, 0.8)


def wall():
    flaked = step(clouds(1024, 110, 14), 1.45, 1.55)
    return 0.92 + 0.017 * clouds(1024, 200, 11) - 0.07 * flaked + weather(1024, 20) - 0.2 * cracks(1024, 260, 24, 1.0) + speckle(1024, 28)


def slabs():
    tone, edge, _ = bond(1024, 2, 2, 31, shift=0)
    blots = clouds(1024, 170, 32)
    dirt = step(edge + 7 * clouds(1024, 40, 36), 26, 0)
    return (0.9 + 0.028 * tone + 0.02 * blots - 0.06 * step(blots, 0.8, 1.05) - 0.07 * dirt - 0.24 * step(edge, 3.6, 1.6)
            - 0.24 * cracks(1024, 230, 40) + speckle(1024, 44, 1.4))


def asphalt():
    blots = clouds(512, 110, 51)
    return 0.86 + 0.025 * blots - 0.08 * step(blots, 0.85, 0.95) - 0.26 * cracks(512, 130, 55, 0.3) + speckle(512, 58, 1.8)


def brick():
    tone, edge, down = bond(512, 8, 20, 61, wobble=0.35)
    return 0.82 + 0.075 * tone + 0.04 * step(down, 0.3, 0.1) + 0.035 * clouds(512, 130, 64) - 0.27 * step(edge, 2.6, 1.0) + speckle(512, 68, 1.4)


def stone():
    tone, edge, down = bond(512, 4, 8, 71, shift=None, wobble=0.9)
    return 0.86 + 0.05 * tone + 0.04 * step(down, 0.2, 0.05) + 0.022 * clouds(512, 50, 74) - 0.05 * step(edge, 9, 2) - 0.24 * step(edge, 3.0, 1.2) + speckle(512, 78, 1.4)


def cobbles():
    tone, edge, _ = bond(512, 10, 14, 81, shift=None, wobble=1.2)
    return 0.87 + 0.055 * tone + 0.025 * clouds(512, 140, 84) - 0.06 * step(edge, 9, 2) - 0.17 * step(edge, 3.4, 1.0) + speckle(512, 88)


def flags():
    tone, edge, _ = bond(512, 4, 4, 85, wobble=0.5)
    return 0.9 + 0.045 * tone + 0.02 * clouds(512, 60, 86) - 0.04 * step(edge, 12, 2) - 0.2 * step(edge, 2.8, 1.0) - 0.15 * cracks(512, 130, 87, 0.9) + speckle(512, 89)


def siding():
    x, _ = grid(512)
    tone, edge, _ = bond(512, 4, 2, 91, shift=0)
    streaks = step(noise(512, 12, 92, 190) + 0.6 * noise(512, 110, 93), 0.6, 2.4)
    return 0.86 + 0.07 * np.clip(1.6 * np.sin(x * 32 * np.pi), -1, 1) + 0.025 * tone - 0.14 * step(edge, 2.2, 0.8) - 0.13 * streaks + speckle(512, 96, 0.6)


def planks():
    tone, edge, _ = bond(256, 1, 8, 101, shift=None)
    return 0.86 + 0.055 * tone + 0.03 * noise(256, 70, 102, 2.5) - 0.28 * step(edge, 2.0, 0.6)


def tiles():
    x, _ = grid(256)
    tone, _, down = bond(256, 8, 6, 111, shift=0)
    return 0.76 + 0.06 * tone + 0.17 * np.abs(np.sin(x * 8 * np.pi)) - 0.2 * step(down, 0.25, 0.0) + 0.02 * clouds(256, 70, 112)


def plates():
    x, y = grid(512)
    tone, edge, _ = bond(512, 2, 2, 121, shift=0)
    a, b = x * 24 % 1 - 0.5, y * 24 % 1 - 0.5
    b = b * np.where((np.floor(x * 24) + np.floor(y * 24)) % 2, 1, -1)
    studs = step(np.hypot((a + b) / 0.62, (a - b) / 0.2), 1.1, 0.7) * step(edge, 7, 12)
    return 0.83 + 0.035 * tone + 0.11 * studs + 0.03 * clouds(512, 110, 122) - 0.28 * step(edge, 3.2, 1.4)


def snow():
    x, y = grid(512)
    ripples = (y * 9 + x * 4 + 0.45 * noise(512, 90, 131)) % 1
    return 0.95 + 0.022 * clouds(512, 110, 132) - 0.14 * ripples ** 3 * step(ripples, 1, 0.92) * step(noise(512, 80, 136), -0.7, 0.9) + 0.013 * noise(512, 2.5, 137)


def rough():
    """Rock, grass and leaves alike."""
    blots = clouds(512, 70, 141, 0.7)
    return 0.84 + 0.03 * blots + 0.06 * step(blots, 0.4, 0.55) - 0.06 * step(blots, -0.7, -0.85) + 0.018 * noise(512, 3.5, 146)


def water():
    waves = noise(512, 46, 151, 15) + 0.35 * noise(512, 14, 152, 6)
    return 0.74 + 0.025 * noise(512, 150, 153) + 0.025 * waves + 0.17 * step(waves, 1.5, 1.9)


def storeys():
    """A far house front of four windows by four."""
    x, y = grid(512)
    tone, _, _ = bond(512, 4, 4, 161, shift=0)
    out = np.maximum(np.abs(x * 4 % 1 - 0.5) - 0.2, np.abs(y * 4 % 1 - 0.46) - 0.24)
    bars = np.minimum(np.abs(x * 4 % 1 - 0.5), np.abs(y * 4 % 1 - 0.38)) < 0.014
    plaster = 0.86 + 0.025 * clouds(512, 90, 162) - 0.1 * step(noise(512, 9, 166, 120), 0.7, 2.4) - 0.1 * (y * 4 % 1 > 0.95)
    return np.where((out < 0) & ~bars, 0.33 + 0.1 * tone + 0.16 * (y * 4 % 1), np.where(out < 0.03, 0.98, plaster))


STAINS = ("blot", "cracks", "tracks", "leak", "soft", "litter", "drift", "steps")


def stains():
    """How much each stain covers, 0..1, in two rows of four; every one fades out before the edge of its cell."""
    size = 256
    x, y = (values * 2 - 1 for values in grid(size))
    far = np.hypot(x, y)
    ends = step(np.abs(y), 0.97, 0.55)
    stride = (y * 4 + (x > 0) * 0.5) % 1 - 0.5
    cells = {
        "blot": step(far + 0.11 * clouds(size, 60, 201), 0.66, 0.52) * (0.72 + 0.1 * clouds(size, 40, 205)) + 0.25 * step(far, 0.95, 0.4),
        "cracks": np.maximum(cracks(size, 70, 211, -2), cracks(size, 110, 215, -2)) * step(far, 0.95, 0.5),
        "tracks": step(np.abs(np.abs(x + 0.12 * np.cos(y * 2) - 0.1) - 0.55), 0.17, 0.11) * (0.62 + 0.25 * np.sin(y * 130) + 0.14 * noise(size, 5, 221, 60)) * ends,
        "leak": step(y + 0.42 * noise(size, 9, 231, 300) + x * x, 0.6, -1.3) * step(np.abs(x), 0.95, 0.6) * step(y, 0.97, 0.6),
        "soft": step(far, 0.97, 0.0) ** 1.5,
        "litter": step(noise(size, 6, 241) - far * far * 1.8, 0.9, 1.15) * step(far, 0.97, 0.85),
        "drift": step(far + 0.13 * clouds(size, 55, 251, 0.65), 0.72, 0.5) * step(far, 0.97, 0.85),
        "steps": step(np.hypot((np.abs(x + 0.2 * np.sin(y * 3)) - 0.3) / 0.2, stride / 0.2), 1.1, 0.7) * ends,
    }
    return np.clip(np.block([[cells[name] for name in STAINS[row:row + 4]] for row in (0, 4)]), 0, 1)


def png(values, as_cover=False):
    """The file of a texture whose dark tones are a little warm; or of a white one that covers as much as the values say."""
    rows = np.round(np.clip(values, 0, 1) * (TONES - 1)).astype("u1")
    ramp = np.linspace(0, 1, TONES)
    colors = np.ones((len(ramp), 3)) if as_cover else ramp[:, None] ** np.array([0.95, 1.0, 1.06])
    chunks = [(b"IHDR", struct.pack(">IIBBBBB", rows.shape[1], rows.shape[0], 8, 3, 0, 0, 0)), (b"PLTE", np.round(colors * 255).astype("u1").tobytes())]
    if as_cover:
        chunks.append((b"tRNS", np.round(ramp * 255).astype("u1").tobytes()))
    chunks += [(b"IDAT", zlib.compress(np.pad(rows, ((0, 0), (1, 0))).tobytes(), 9)), (b"IEND", b"")]
    return b"\x89PNG\r\n\x1a\n" + b"".join(struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data)) for kind, data in chunks)
