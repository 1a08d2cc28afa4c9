"""Parts of buildings of any kind: masonry, arches, stairs, beams and roofs."""
import numpy as np

from kit import yard
from workshop.surfaces import Tone
from workshop.turns import turn

RISE = 0.2      # of one step


def block(level, left, right, near, far, height, color, y=0.0, top=None, is_solid=True, step=2.3):
    """A block of masonry between four edges, with enough vertices for baked shade and lamplight."""
    wide, deep, up = right - left, far - near, (0, height, 0)
    for corner, along in (((left, y, far), (wide, 0, 0)), ((right, y, near), (-wide, 0, 0)), ((right, y, far), (0, 0, -deep)), ((left, y, near), (0, 0, deep))):
        yard.panel(level, corner, along, up, color, step)
    yard.sheet(level, left, right, near, far, y + height, step if top else 100, top or color)
    if y > 0:
        yard.panel(level, (left, y, near), (wide, 0, 0), (0, 0, deep), color, 100)
    if is_solid:
        level.solid("Wall", (wide, height, deep), ((left + right) / 2, y + height / 2, (near + far) / 2))


def wall(level, length, height, thick, color, coping, y=0.0):
    """A wall along X with a coping on top."""
    block(level, -length / 2, length / 2, -thick / 2, thick / 2, height - 0.14, color, y, is_solid=False)
    level.view.box((length + 0.12, 0.16, thick + 0.14), (0, y + height - 0.08, 0), bevel=0.04, color=coping)
    level.solid("Wall", (length, height, thick), (0, y + height / 2, 0))


def arch(level, width, spring, top, thick, color, trim, rise=0.7):
    """What stands above an opening in a wall along X: from the height where the arch springs to the wall's top."""
    curve = [(width / 2 * np.sin(a), spring + rise * np.cos(a)) for a in np.linspace(-np.pi / 2, np.pi / 2, 8)]
    level.view.prism([*curve, (width / 2, top), (-width / 2, top)], thick, turned=turn(yaw=90), color=color)
    outer = [(x * (1 + 0.6 / width), spring + (y - spring) * (1 + 0.3 / rise)) for x, y in curve]
    inner = [(x * 0.99, y - 0.02) for x, y in curve]
    for k in range(len(curve) - 1):
        level.view.prism([inner[k], inner[k + 1], outer[k + 1], outer[k]], thick + 0.12, turned=turn(yaw=90), color=Tone(trim, 1 - 0.18 * (k % 2)))
    low = spring + rise * 0.7
    level.solid("Arch", (width, top - low, thick), (0, (top + low) / 2, 0))


def stairs(level, width, length, height, color, sides=None):
    """Stairs that rise along Z from z = 0. Their collider is a slope."""
    m, count = level.view, round(height / RISE)
    run, rise = length / count, height / count
    for k in range(count + 1):
        near, far, y = max(0, (k - 0.5) * run), min(length, (k + 0.5) * run), k * rise
        if k:
            yard.panel(level, (width / 2, y - rise, near), (-width, 0, 0), (0, rise, 0), Tone(color, 0.72), 100)
            yard.sheet(level, -width / 2, width / 2, near, far, y, 100, color)
    # The side walls hide the ends of the steps.
    for side in (-1, 1):
        m.prism([(0, 0), (length, 0), (length, height + 0.02), (length - run, height + 0.02), (0, rise + 0.02)], 0.24, (side * (width / 2 - 0.11), 0, 0), color=sides or color)
    yard.panel(level, (-width / 2, 0, length), (width, 0, 0), (0, height, 0), sides or color)
    level.solid_prism("Stairs", [(0, 0), (length, 0), (length, height)], width)


def beam(level, start, end, width, color, deep=None, **pen):
    """A beam from one point to another, without a collider."""
    start, end = np.asarray(start, float), np.asarray(end, float)
    x, y, z = end - start
    turned = turn(pitch=-np.degrees(np.arctan2(y, np.hypot(x, z))), yaw=np.degrees(np.arctan2(x, z)))
    level.view.box((width, deep or width, np.linalg.norm(end - start)), (start + end) / 2, turned, color=color, **pen)


def pipe(level, points, radius, color, sides=8):
    """A pipe through (x, y, z) points."""
    for start, end in zip(points, points[1:]):
        x, y, z = np.subtract(end, start)
        length, turned = np.linalg.norm((x, y, z)), turn(pitch=-np.degrees(np.arctan2(y, np.hypot(x, z))), yaw=np.degrees(np.arctan2(x, z)))
        level.view.lathe([(-radius * 0.6, radius), (length + radius * 0.6, radius)], sides, start, turned, color=color)


def drum(level, profile, color, sides=12, at=(0, 0, 0), **pen):
    """A body of revolution about Y, from a profile of (y, radius), the lowest first."""
    level.view.lathe(profile, sides, at, turn(pitch=-90), color=color, **pen)


def gable(level, width, depth, y, rise, wall_color, color, eaves=0.4, thick=0.16):
    """A roof whose ridge runs along X."""
    half, drop = depth / 2 + eaves, eaves * rise / (depth / 2)
    level.view.prism([(-depth / 2, y), (depth / 2, y), (0, y + rise)], width, color=wall_color)
    for side in (-1, 1):
        outline = [(side * half, y - drop), (0, y + rise), (0, y + rise + thick), (side * half, y - drop + thick)]
        level.view.prism(outline, width + 2 * eaves, color=color)


def fence_in(level, left, right, near, far):
    """The ground collider of a map, and invisible walls around it. They stop no shots, so visible walls need colliders of their own."""
    x, z, wide, deep = (left + right) / 2, (near + far) / 2, right - left + 1, far - near + 1
    level.solid("Ground", (wide, 1, deep), (x, -0.5, z))
    for at in (left - 0.25, right + 0.25):
        level.solid("Edge", (0.5, 16, deep), (at, 8, z))
    for at in (near - 0.25, far + 0.25):
        level.solid("Edge", (wide, 16, 0.5), (x, 8, at))
