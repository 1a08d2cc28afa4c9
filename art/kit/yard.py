"""Paint, letters and the parts of a freight yard, for any map. Each part is visible and solid and stands at the origin of its block."""
import numpy as np

from typeface import latin, signs
from typeface.pen import Size, area, flat
from workshop.model import EDGE_LIGHT, face_normal
from workshop.surfaces import Tone
from workshop.turns import turn

EDGE = 0.05
LAMP = "fff3d6"
STENCIL = Size(740, 440, 140, 120, (205, 225))


def text(level, words, height, at=(0, 0, 0), turned=turn(), color="paint", material="palette"):
    """Letters that lie flat on the ground, upper edge to Z; turn them up for a wall. `at`: the baseline's middle. Returns the width."""
    from mathutils import Vector
    from mathutils.geometry import tessellate_polygon
    scale, x, shapes = height / STENCIL.height, 0.0, []
    for letter in words:
        if letter == " ":
            x += 260
            continue
        drawn = (latin.CAPITALS | signs.FIGURES)[letter](STENCIL)
        low, high = min(p[0] for c in drawn.contours for p in c), max(p[0] for c in drawn.contours for p in c)
        shapes += [([(px + x - low, py) for px, py in flat(c, 2)], area(c) < 0) for c in drawn.contours]
        x += high - low + 95
    width = x - 95
    m = level.view
    for index, (outline, filled) in enumerate(shapes):
        if not filled:
            continue
        outlines = [outline] + ([shapes[index + 1][0]] if index + 1 < len(shapes) and not shapes[index + 1][1] else [])
        points = [((px - width / 2) * scale, 0, py * scale) for o in outlines for px, py in o]
        faces = []
        for triangle in tessellate_polygon([[Vector((px, py, 0)) for px, py in o] for o in outlines]):
            corners = np.array([points[i] for i in triangle])
            faces.append(list(triangle) if face_normal(corners)[1] > 0 else list(triangle)[::-1])
        m.add(points, faces, at, turned, color=color, material=material)
    return width * scale


def box(level, name, size, at, turned=turn(), **pen):
    """A box that is visible and solid; `at` is its middle."""
    level.view.box(size, at, turned, **{"bevel": EDGE, **pen})
    level.solid(name, size, at, turned)


def panel(level, corner, along, up, color, step=2.3):
    """A flat face with enough vertices for soft shade. It faces Z if `along` is X and `up` is Y."""
    corner, along, up = (np.asarray(v, float) for v in (corner, along, up))
    columns, rows = (max(1, int(np.ceil(np.linalg.norm(v) / step - 0.01))) for v in (along, up))
    points = [corner + along * i / columns + up * k / rows for k in range(rows + 1) for i in range(columns + 1)]
    firsts = [k * (columns + 1) + i for k in range(rows) for i in range(columns)]
    add = level.view.add_wall if up[1] else level.view.add
    add(points, [[i, i + 1, i + columns + 2, i + columns + 1] for i in firsts], color=color)


def sheet(level, left, right, near, far, y, step, color):
    """Flat ground."""
    panel(level, (left, y, near), (0, 0, far - near), (right - left, 0, 0), color, step)


def stripe(level, x, z, width, length, yaw=0.0, y=0.0, color="paint"):
    """Paint on the ground."""
    w, l = width / 2, length / 2
    level.view.add([(-w, 0, -l), (-w, 0, l), (w, 0, l), (w, 0, -l)], [[0, 1, 2, 3]], (x, y + 0.012, z), turn(yaw=yaw), color=color)


def hatch(level, width, z=0.0, length=0.6):
    """Hazard stripes painted across a way."""
    step, lean, half = 0.45, 0.175, 0.11
    count = int(width / step - 0.75)
    for k in range(count):
        x = step * (k - (count - 1) / 2)
        level.view.add([(x - lean - half, 0, z - length / 2), (x + lean - half, 0, z + length / 2), (x + lean + half, 0, z + length / 2), (x - lean + half, 0, z - length / 2)],
                       [[0, 1, 2, 3]], (0, 0.012, 0), color="signal")


def circle(level, radius, width=0.22, color="paint", steps=32, gap=0.0):
    """A ring painted on the ground."""
    for k in range(steps):
        if gap and k % 4 == 3:
            continue
        a, b = 2 * np.pi * k / steps, 2 * np.pi * (k + 1) / steps
        corners = [(r * np.sin(t), 0, r * np.cos(t)) for t, r in ((a, radius), (b, radius), (b, radius - width), (a, radius - width))]
        level.view.add(corners, [[0, 1, 2, 3]], (0, 0.012, 0), color=color)


def patch(level, left, right, low, high, z, color, facing=1):
    """Paint on a wall along X that faces Z, or -Z if `facing` is -1."""
    w, h = (right - left) / 2, high - low
    level.view.add([(-w, 0, 0), (-w, 0, h), (w, 0, h), (w, 0, 0)], [[0, 1, 2, 3]], ((left + right) / 2, low, z + 0.012 * facing),
                   turn(yaw=180 if facing > 0 else 0, pitch=-90), color=color)


def arrow(level, x, y, z, way, color):
    """An arrow head, 1 m high, painted on a wall that faces -Z; way: 1 if it points towards X, or -1."""
    points = [(x + way * along, y + up, z) for along, up in ((-0.25, -0.5), (0.25, 0), (-0.25, 0.5), (-0.5, 0.5), (0, 0), (-0.5, -0.5))]
    faces = [[0, 1, 4, 5], [1, 2, 3, 4]]
    level.view.add(points, faces if way < 0 else [face[::-1] for face in faces], color=color)


def post(m, x, z, height, width, deep, color, bevel=0.04):
    """An upright that is bevelled along its edges only."""
    w, d = width / 2, deep / 2
    ring = [(w, bevel - d), (w, d - bevel), (w - bevel, d), (bevel - w, d), (-w, d - bevel), (-w, bevel - d), (bevel - w, -d), (w - bevel, -d)]
    points = [(px, y, pz) for y in (0, height) for px, pz in ring]
    sides = [[k, k + 8, (k + 1) % 8 + 8, (k + 1) % 8] for k in range(8)]
    # The flat sides and the bevels are separate shapes, or the shading between them would be smoothed.
    m.add(points, sides[::2] + [list(range(15, 7, -1))], (x, 0, z), color=color)
    m.add(points, sides[1::2], (x, 0, z), color=Tone(color, EDGE_LIGHT))


def wall(level, length, height=3.2, thick=0.5, color="concrete", fields=3.0, trim="concrete_dark", band="sage", sides=(1, -1)):
    """Runs along X; posts divide it into fields, each painted up to the breast and jointed above. sides: (1,) if only the one towards Z is seen."""
    m, count = level.view, max(1, round(length / fields))
    step = length / count
    for k in range(count):
        left = -length / 2 + step * k
        m.box((step, height, thick), (left + step / 2, height / 2, 0), color=color)
        for facing in sides:
            painted = left + 0.1, left + step - 0.1
            patch(level, *painted, 0.3, 1.2, facing * thick / 2, band, facing)
            patch(level, *painted, 1.24, 1.34, facing * thick / 2, "paint", facing)
            if (k + round(length)) % 2:
                level.stain("leak", left + step * 0.4, facing * thick / 2, min(step * 0.6, 2.6), 1.8, 90 - 90 * facing, height - 0.98, "bark", upright=True)
            for y in np.arange(2.3, height - 0.4, 1.15):
                patch(level, *painted, y, y + 0.08, facing * thick / 2, trim, facing)
    for k in range(count + 1):
        x = np.clip(-length / 2 + step * k, -length / 2 + 0.16, length / 2 - 0.16)
        post(m, x, 0, height, 0.32, thick + 0.14, color)
    for facing in sides:
        # Its ends lie inside the outer posts.
        with m.inside(turned=turn(yaw=0 if facing > 0 else 180)):
            end, edge = length / 2 - 0.05, thick / 2
            points = [(x, y, edge + out) for x in (-end, end) for y, out in ((0, 0.05), (0.32, 0.05), (0.36, 0.01), (0.36, 0))]
            m.add(points, [[k + 4, k + 5, k + 1, k] for k in range(3)], color=trim)
    m.box((length + 0.06, 0.16, thick + 0.2), (0, height, 0), bevel=0.04, color=trim)
    level.solid("Wall", (length, height + 0.08, thick + 0.1), (0, height / 2 + 0.04, 0))


def container(level, color="sage", length=6.0, y=0.0, words=None, ink="paint"):
    """Runs along Z, 2.5 m wide and high."""
    container_view(level, color, length, y, words, ink)
    level.solid("Container", (2.5, 2.5, length), (0, y + 1.25, 0))


def container_view(level, color, length=6.0, y=0.0, words=None, ink="paint", letters=0.62):
    m, w, h = level.view, 1.25, 2.5
    with m.inside((0, y, 0)):
        ribs = round(length / 0.86)
        step = (length - 0.36) / ribs
        for side in (1, -1):
            outline, z = [], -length / 2 + 0.18
            for k in range(ribs):
                for share, depth in ((0, 0), (0.36, 0), (0.5, 0.055), (0.86, 0.055)):
                    outline.append((z + step * (k + share), depth))
            outline.append((length / 2 - 0.18, 0))
            outline += [(length / 2 - 0.18, -0.1), (-length / 2 + 0.18, -0.1)]
            points, faces = [], []
            count = len(outline)
            for yy in (0.12, h - 0.12):
                points += [(side * (w - 0.1 + depth), yy, zz) for zz, depth in outline]
            for k in range(count - 3):
                face = [k, k + 1, count + k + 1, count + k]
                faces.append(face if side < 0 else face[::-1])
            m.add(points, faces, color=color)
        # Roof and floor
        x, z = w - 0.1, length / 2 - 0.1
        for yy, corners in ((h - 0.05, [0, 1, 2, 3]), (0.02, [3, 2, 1, 0])):
            m.add([(-x, yy, -z), (-x, yy, z), (x, yy, z), (x, yy, -z)], [corners], color=color)
        for x in (-w + 0.09, w - 0.09):
            for z in (-length / 2 + 0.09, length / 2 - 0.09):
                post(m, x, z, h, 0.18, 0.18, color, 0.03)
            # Slanting towards the ribs, or light would lie in each of their hollows.
            m.box((0.14, 0.14, length - 0.3), (x, 0.08, 0), top=(0.3, 1), color=color)
            m.box((0.042, 0.14, length - 0.3), (x, h - 0.07, 0), top=(1 / 0.3, 1), color=color)
        for z in (-length / 2 + 0.09, length / 2 - 0.09):
            for yy in (0.08, h - 0.07):
                m.box((w * 2 - 0.3, 0.14, 0.14), (0, yy, z), color=color)
        # One end is closed by a ribbed plate, the other by doors.
        m.box((w * 2 - 0.3, h - 0.2, 0.06), (0, h / 2, -length / 2 + 0.1), color=color)
        for x in (-0.84, -0.42, 0, 0.42, 0.84):
            m.box((0.2, h - 0.36, 0.07), (x, h / 2, -length / 2 + 0.065), color=color, top=(0.96, 1))
        for x in (-0.55, 0.55):
            m.box((1.1, h - 0.29, 0.07), (x, h / 2 + 0.005, length / 2 - 0.055), color=color)
            m.box((0.08, h - 0.3, 0.05), (x * 0.55, h / 2, length / 2 - 0.01), color="steel")
        patch(level, -0.04, 0.04, 0.2, h - 0.2, length / 2 - 0.02, Tone(color, 0.6))
        if words:
            for side in (1, -1):
                # On a flat plate: on the ribs the letters would cast shadows.
                width = text(level, words, letters, (side * (w - 0.002), h * 0.52, 0), turn(yaw=-90 * side, pitch=-90), ink)
                m.box((0.06, letters + 0.28, width + 0.3), (side * (w - 0.042), h * 0.52 + letters / 2, 0), color=color)


def floor_plate(level, left, right, near, far, y, thick=0.32, color="deck", beams="sage"):
    """An upper floor of steel plates between four edges; y is where one stands."""
    m = level.view
    x, z, w, l = (left + right) / 2, (near + far) / 2, right - left, far - near
    m.box((w, thick - 0.02, l), (x, y - 0.02 - (thick - 0.02) / 2, z), color="concrete")
    sheet(level, left, right, near, far, y, 1.6, color)
    for side in (-1, 1):
        m.box((0.12, thick + 0.06, l + 0.24), (x + side * (w / 2 + 0.06), y - thick / 2, z), bevel=0.03, color="gunmetal")
        m.box((w + 0.24, thick + 0.06, 0.12), (x, y - thick / 2, z + side * (l / 2 + 0.06)), bevel=0.03, color="gunmetal")
    # Beams and lamps below
    along, across = (l, w) if l > w else (w, l)
    with m.inside((x, y - thick, z), turn(yaw=0 if l > w else 90)):
        count = round(along / 2)
        for k in range(count):
            m.box((across, 0.14, 0.24), (0, -0.07, along * ((k + 0.5) / count - 0.5)), color=beams)
        for k in range(1, count, 2):
            m.box((min(1.6, across / 2), 0.06, 0.2), (0, -0.03, along * (k / count - 0.5)), color=LAMP, material="glow")
    level.solid("Floor", (w + 0.24, thick, l + 0.24), (x, y - thick / 2, z))


def pillar(level, x, z, height, width=0.42):
    m = level.view
    m.box((width, height, width), (x, height / 2, z), bevel=0.05, color="concrete")
    m.box((width + 0.12, 0.4, width + 0.12), (x, 0.2, z), bevel=0.04, color="signal")
    level.solid("Pillar", (width, height, width), (x, height / 2, z))


def ramp(level, width, length, height):
    """A ramp that rises along Z from z = 0 to `length`. It is solid below and has a door in its high end."""
    m = level.view
    outline = [(0, 0), (length, 0), (length, height)]
    m.prism([(0.3, 0), (length, 0), (length, height - 0.1)], width, color="concrete")
    slope = np.degrees(np.arctan2(height, length))
    along = np.hypot(length, height)
    # Painted as walls are, as far as there is room below the slope.
    for low, high, color in ((0.3, 1.2, "sage"), (1.24, 1.34, "paint")):
        rise = [(y + 0.4) * length / height for y in (low, high)]
        for side in (-1, 1):
            x = side * (width / 2 + 0.012)
            m.add([(x, low, rise[0]), (x, high, rise[1]), (x, high, length - 0.1), (x, low, length - 0.1)], [[0, 1, 2, 3] if side > 0 else [3, 2, 1, 0]], color=color)
        patch(level, 0.1 - width / 2, width / 2 - 0.1, low, high, length, color)
    with m.inside((0, 0, length)):
        door(level, "mint")
    with m.inside((0, 0, 0), turn(pitch=-slope)):
        m.box((width + 0.07, 0.22, along), (0, -0.125, along / 2), color="gunmetal")
        m.add([(-width / 2, 0, 0), (-width / 2, 0, along), (width / 2, 0, along), (width / 2, 0, 0)], [[0, 1, 2, 3]], color="deck")
        count = int(along / 0.7)
        for k in range(count):
            stripe(level, 0, along * (k + 0.5) / count, 0.16, width - 0.7, 90, color="deck_edge")
        for side in (-1, 1):
            stripe(level, side * (width / 2 - 0.12), along / 2, 0.14, along, color="signal")
    hatch(level, width, -0.45)
    level.solid_prism("Ramp", outline, width)


def parapet(level, length, y=0.0, high=1.02, color="sage"):
    """A breast-high sheet of steel along X."""
    m = level.view
    with m.inside((0, y, 0)):
        count = max(1, round(length / 1.7))
        m.box((length, high, 0.07), (0, high / 2, 0), color=color)
        for k in range(count + 1):
            m.box((0.09, high - 0.02, 0.13), (np.clip(-length / 2 + length * k / count, -length / 2 + 0.045, length / 2 - 0.045), high / 2, 0), color="gunmetal")
        m.box((length + 0.02, 0.09, 0.16), (0, high, 0), bevel=0.025, color="signal")
    level.solid("Parapet", (length, high + 0.04, 0.13), (0, y + high / 2 + 0.02, 0))


def crate(level, size=(1.6, 1.2, 1.2), color="timber", y=0.0):
    m = level.view
    x, h, z = size
    with m.inside((0, y, 0)):
        m.box((x - 0.08, h - 0.06, z - 0.08), (0, h / 2, 0), color=color)
        # Gaps between the boards
        for yaw, wide, deep in ((0, x, z), (90, z, x)):
            with m.inside(turned=turn(yaw=yaw)):
                for facing in (-1, 1):
                    for yy in (0.3, 0.6):
                        patch(level, 0.14 - wide / 2, wide / 2 - 0.14, h * yy, h * yy + 0.05, facing * (deep / 2 - 0.04), Tone(color, 0.62), facing)
        for sx in (-1, 1):
            for sz in (-1, 1):
                post(m, sx * (x / 2 - 0.07), sz * (z / 2 - 0.07), h, 0.14, 0.14, color, 0.02)
            m.box((0.1, 0.14, z - 0.2), (sx * (x / 2 - 0.05), h - 0.085, 0), color=color)
            m.box((x - 0.2, 0.14, 0.1), (0, h - 0.085, sx * (z / 2 - 0.05)), color=color)
    level.solid("Crate", size, (0, y + h / 2, 0))


def cabinet(level, size=(1.4, 1.25, 1.0), color="mint"):
    """A closed steel box of machinery."""
    m = level.view
    x, h, z = size
    m.box((x, h - 0.14, z), (0, h / 2 + 0.07, 0), bevel=0.06, color=color)
    m.box((x - 0.16, 0.16, z - 0.16), (0, 0.08, 0), color="gunmetal")
    for side in (-1, 1):
        for k in range(3):
            m.box((x * 0.5, 0.05, 0.04), (0, h * 0.5 + 0.13 * k, side * z / 2), color="gunmetal")
    level.solid("Cabinet", (x, h, z), (0, h / 2, 0))


def barrier(level, length=2.6, color="concrete"):
    """A breast-high block along X."""
    outline = [(-0.32, 0), (-0.32, 0.18), (-0.16, 0.42), (-0.12, 1.05), (0.12, 1.05), (0.16, 0.42), (0.32, 0.18), (0.32, 0)]
    m = level.view
    m.prism(outline, length, bevel=0.03, color=color)
    for x in (-length / 4, length / 4):
        for side in (-1, 1):
            w, (low, near), (high, far) = length * 0.11, (0.68, 0.151), (0.88, 0.138)
            m.add([(x - w, low, side * near), (x - w, high, side * far), (x + w, high, side * far), (x + w, low, side * near)], [[3, 2, 1, 0] if side > 0 else [0, 1, 2, 3]], color="signal")
    level.solid("Barrier", (length, 1.05, 0.5), (0, 0.525, 0))


def barrels(level, colors=("brick", "sage", "cream")):
    """Three barrels on a pallet."""
    m = level.view
    m.box((1.3, 0.14, 1.3), (0, 0.07, 0), bevel=0.02, color="timber")
    for color, (x, z) in zip(colors, ((-0.31, -0.3), (0.32, -0.28), (0.0, 0.31))):
        m.lathe([(0.14, 0.28), (0.4, 0.3), (0.43, 0.315), (0.46, 0.3), (0.72, 0.3), (0.75, 0.315), (0.78, 0.3), (1.08, 0.3), (1.1, 0.26)], 10, (x, 0, z),
                turn(pitch=-90), color=color)
    level.solid("Barrels", (1.26, 1.1, 1.26), (0, 0.55, 0))


def big_pipe(level, length=3.2, radius=0.68, color="concrete"):
    """A length of sewer pipe on its side, along X."""
    m, sides = level.view, 18
    ring = [(-length / 2 + 0.9, radius - 0.14), (-length / 2, radius - 0.14), (-length / 2, radius), (length / 2 - 0.3, radius), (length / 2 - 0.3, radius + 0.07), (length / 2, radius + 0.07),
            (length / 2, radius - 0.14), (length / 2 - 0.9, radius - 0.14)]
    m.lathe(ring, sides, (0, radius, 0), turn(yaw=90), color=color)
    for end in (-1, 1):     # dark inside
        with m.inside((end * (length / 2 - 0.6), radius, 0), turn(yaw=90 * end)):
            m.lathe([(0, radius - 0.14), (0.02, radius - 0.14)], sides, color="charcoal")
    level.solid_prism("Pipe", [(radius * np.sin(a), radius - radius * np.cos(a)) for a in np.arange(8) * np.pi / 4 + np.pi / 8], length)


def wall_pipe(level, length, y, radius=0.16, color="cream"):
    """A pipe along X on brackets, without a collider."""
    m = level.view
    m.lathe([(-length / 2, radius), (length / 2, radius)], 8, (0, y, 0), turn(yaw=90), color=color)
    for k in range(max(2, round(length / 4))):
        x = -length / 2 + length * (k + 0.5) / max(2, round(length / 4))
        m.lathe([(-0.09, radius + 0.05), (0.09, radius + 0.05)], 8, (x, y, 0), turn(yaw=90), color="gunmetal")


def door(level, color="mint"):
    """A steel door for a wall that faces Z, shut for good, with a lamp above."""
    m = level.view
    m.box((1.36, 2.3, 0.14), (0, 1.15, 0), bevel=0.03, color="gunmetal")
    m.box((1.1, 2.08, 0.2), (0, 1.08, 0), color=color)
    for y in (0.45, 1.55):
        patch(level, -0.4, 0.4, y, y + 0.34, 0.1, "gunmetal")
    m.box((0.06, 0.2, 0.06), (0.42, 1.12, 0.12), color="steel")
    m.box((0.7, 0.12, 0.24), (0, 2.52, 0.1), bevel=0.03, color="gunmetal")
    m.box((0.5, 0.05, 0.14), (0, 2.45, 0.12), color=LAMP, material="glow")


def sign(level, words, height=0.42, color="signal", ink="gunmetal"):
    """A board for a wall that faces Z; its middle hangs 2 m high."""
    width = height * (0.75 * len(words) + 0.6)
    level.view.box((width, height * 1.8, 0.08), (0, 2.0, 0.02), color=color)
    text(level, words, height, (0, 2.0 - height / 2, 0.075), turn(yaw=180, pitch=-90), ink)


def flag(level, color, height=3.4):
    """A flag on its pole, in a light wind."""
    m = level.view
    m.box((0.14, height, 0.14), (0, height / 2, 0), color="paint")
    wave = [(0.07, 0), (0.75, 0.16), (1.4, -0.1), (2.1, 0.08)]
    points = [(x, height - 0.1 - drop - 0.12 * x, z) for drop in (0, 1.3) for x, z in wave]
    faces = [[k, k + 1, k + 5, k + 4] for k in range(3)]
    m.add(points, faces, color=color)
    m.add(points, [face[::-1] for face in faces], color=color)


def drain(level):
    """A grating in the ground, along X."""
    stripe(level, 0, 0, 1.5, 0.56, y=-0.002, color="concrete_dark")
    for k in range(5):
        stripe(level, 0.26 * (k - 2), 0, 0.15, 0.4, color="gunmetal")


def lamp(level, height=4.6):
    m = level.view
    m.box((0.14, height, 0.14), (0, height / 2, 0), bevel=0.02, color="gunmetal")
    m.box((0.16, 0.12, 1.1), (0, height, 0.45), bevel=0.03, color="gunmetal")
    m.box((0.26, 0.06, 0.5), (0, height - 0.08, 0.75), color=LAMP, material="glow")


def gantry(level, span, height, depth):
    """A crane that stands over a yard on four legs, its beam along X, a container hanging from it."""
    m = level.view
    for x in (-span / 2, span / 2):
        for z in (-depth / 2, depth / 2):
            m.box((0.55, height, 0.55), (x, height / 2, z), bevel=0.06, color="mint", top=(0.8, 0.8))
            m.box((0.95, 0.7, 1.15), (x, 0.35, z), bevel=0.08, color="gunmetal")
            level.solid("Crane_leg", (0.95, 0.7, 1.15), (x, 0.35, z))
            level.solid("Crane_leg", (0.55, height, 0.55), (x, height / 2, z))
        m.box((0.4, 0.45, depth), (x, height * 0.62, 0), bevel=0.05, color="mint")
        m.box((0.5, 0.5, depth + 0.9), (x, height - 0.1, 0), bevel=0.05, color="mint")
    for z in (-0.75, 0.75):
        m.box((span + 4.4, 0.85, 0.4), (0, height + 0.55, z), bevel=0.06, color="mint")
    for x in np.linspace(-span / 2 - 1.9, span / 2 + 1.9, 9):
        m.box((0.2, 0.2, 1.2), (x, height + 0.75, 0), color="gunmetal")
    # Trolley, cables, load
    m.box((2.4, 0.5, 2.3), (0, height + 1.2, 0), bevel=0.07, color="signal")
    m.box((1.0, 0.75, 1.0), (0.4, height + 1.75, 0), bevel=0.07, color="gunmetal")
    load = height - 2.75
    for x in (-0.9, 0.9):
        for z in (-0.45, 0.45):
            m.box((0.09, height + 1.0 - load, 0.09), (x, (height + 1.0 + load) / 2, z), color="gunmetal")
    m.box((2.4, 0.22, 1.5), (0, load + 0.02, 0), bevel=0.04, color="signal")
    # The driver's cabin
    m.box((1.5, 1.5, 1.5), (span / 2 - 1.6, height - 0.65, -1.7), bevel=0.1, color="cream")
    m.box((1.54, 0.7, 1.1), (span / 2 - 1.6, height - 0.5, -1.7), bevel=0.03, color="charcoal")
    m.box((1.1, 0.7, 1.54), (span / 2 - 1.6, height - 0.5, -1.7), bevel=0.03, color="charcoal")
    return load


def tree(level, size=1.0):
    """A round, bright tree for outside the yard."""
    m = level.view
    m.lathe([(0, 0.22 * size), (2.2 * size, 0.14 * size)], 5, (0, 0, 0), turn(pitch=-90), color="bark")
    m.lathe([(1.6 * size, 0.0), (2.0 * size, 1.25 * size), (3.2 * size, 1.5 * size), (4.6 * size, 0.95 * size), (5.3 * size, 0.0)], 7, (0, 0, 0), turn(pitch=-90), color="leaf")


def silo(level, radius=2.6, height=10.0, color="cream"):
    m = level.view
    m.lathe([(0, radius), (height * 0.5, radius), (height * 0.5, radius + 0.12), (height * 0.54, radius + 0.12), (height * 0.54, radius), (height, radius), (height + radius * 0.5, radius * 0.25),
             (height + radius * 0.5 + 0.5, radius * 0.25)], 12, (0, 0, 0), turn(pitch=-90), color=color)


def hall(level, width, depth, height, color="concrete", roof="sage"):
    """A far building along X with a saw-toothed roof."""
    m = level.view
    m.box((width, height, depth), (0, height / 2, 0), color=color)
    teeth = max(2, round(width / 8))
    step = width / teeth
    for k in range(teeth):
        with m.inside((-width / 2 + step * (k + 0.5), height, 0), turn(yaw=90)):
            m.prism([(-step / 2, 0), (step / 2, 0), (-step / 2, step * 0.34)], depth + 0.4, color=roof)
    m.box((width + 0.2, 0.5, depth + 0.2), (0, height * 0.98, 0), color="concrete_dark")


def point(level, name, radius, color="paint"):
    """The paint of a capture point."""
    circle(level, radius, color=color, gap=1)
    text(level, name, 1.7, (0, 0.012, -0.85), color=color)


def way_to(level, name, x, y, way, color, size=1.0):
    """A point's letter with an arrow beside it, on a wall that faces -Z."""
    text(level, name, size, (x - way * 0.55, y - size / 2, -0.02), turn(pitch=-90), color)
    arrow(level, x + way * 0.65, y, -0.02, way, color)


def team_gate(level, color, number, width=7.4, height=4.5):
    """A roller door in a team's paint, for a wall that faces Z."""
    m = level.view
    m.box((width + 1, height + 0.5, 0.3), (0, height / 2 + 0.25, 0.05), bevel=0.06, color="concrete_dark")
    m.box((width, height, 0.16), (0, height / 2, 0.22), color=color)
    for y in np.arange(0.75, height - 0.3, 0.8):
        patch(level, -width / 2, width / 2, y, y + 0.12, 0.3, Tone(color, 0.7))
    text(level, str(number), height / 2, (0, height * 0.28, 0.33), turn(yaw=180, pitch=-90), "paint")


def chevron(level, x, z, color, y=0.0):
    """A chevron painted on the ground, pointing along Z."""
    for side in (-1, 1):
        corners = [(0, 0, 0.7), (side * 0.9, 0, -0.2), (side * 0.9, 0, -0.7), (0, 0, 0.2)]
        level.view.add(corners[::side], [[0, 1, 2, 3]], (x, y + 0.012, z), color=color)


def things(level, *placed):
    """Builds rows of (function, x, z, yaw, its arguments)."""
    for what, x, z, yaw, *more in placed:
        with level.inside(x, z, yaw):
            what(level, *more)


def scatter(level, seed, left, right, near, far, *kinds, y=0.0):
    """Random stains on a piece of ground. kinds: (kind, count, approximate width, colour, opacity)."""
    chance = np.random.RandomState(seed)
    for kind, count, size, color, cover in kinds:
        for _ in range(count):
            width = size * chance.uniform(0.6, 1.3)
            margin = min(width * 0.6, (right - left) / 2, (far - near) / 2)
            level.stain(kind, chance.uniform(left + margin, right - margin), chance.uniform(near + margin, far - margin), width, width * chance.uniform(0.7, 1.1),
                        chance.uniform(0, 360), y, color, cover)
