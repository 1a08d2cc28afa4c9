"""The stage on which the best players of a match are shown. It stands outside the map; the cameras look along its Z."""
from kit import places, yard
from workshop.gltf import Node
from workshop.surfaces import Tone
from workshop.turns import turn

# x, height and colour of the stands: places 1 to 3, then the own character's.
STANDS = ((0, 0.9, "signal"), (-2.3, 0.62, "plate"), (2.3, 0.42, "rust"), (4.6, 0.16, "steel"))
# Where the close camera ends for one to four figures: x, and metres before the stands.
CLOSE = ((0, 5.8), (-1.15, 6.0), (0, 6.4), (1.15, 7.2))
MIDDLE, WIDE, BACK, HIGH = 1.15, 10.2, 3.0, 4.6


def stands(level):
    m = level.view
    for number, (x, height, color) in enumerate(STANDS, 1):
        m.box((2.1, height - 0.1, 2.0), (x, (height - 0.1) / 2, 0), bevel=0.03, color="charcoal")
        m.box((2.2, 0.1, 2.1), (x, height - 0.05, 0), bevel=0.03, color=color)
        yard.stripe(level, x, 0, 1.9, 1.8, y=height, color="tread")
        if number < 4:
            size = min(0.46, height - 0.2)
            yard.text(level, str(number), size, (x, (height - 0.1 - size) / 2, -1.015), turn(pitch=-90), color)


def backdrop(level, wall, accent):
    m = level.view
    with level.inside(MIDDLE, BACK, 180):
        yard.panel(level, (-WIDE, 0, 0), (2 * WIDE, 0, 0), (0, HIGH, 0), wall)
        m.box((2 * WIDE, HIGH, 0.4), (0, HIGH / 2, -0.23), color=wall)
        m.box((2 * WIDE + 0.4, 0.3, 0.8), (0, HIGH, -0.1), bevel=0.05, color="gunmetal")
        m.box((2 * WIDE, 0.4, 0.2), (0, 0.2, 0.05), bevel=0.04, color="gunmetal")
        for x in (-WIDE, WIDE):
            yard.post(m, x, 0, HIGH, 0.6, 0.8, "gunmetal")
    with level.inside(0, BACK, 180):
        m.box((7.6, 3.9, 0.16), (0, 2.35, 0.08), bevel=0.05, color="charcoal")
        yard.text(level, "CROSSFRAY", 0.62, (0, 3.42, 0.175), turn(yaw=180, pitch=-90), "paint")
        for side in (-1, 1):
            m.box((0.08, 3.5, 0.04), (side * 3.55, 2.35, 0.17), color=yard.LAMP, material="glow")
        for x in (-8.7, -6.7, -4.7, 4.7, 6.7):
            outline = [(-0.55, 4.4), (-0.55, 1.5), (0, 1.1), (0.55, 1.5), (0.55, 4.4)]
            m.prism(outline, 0.05, (x, 0, 0.12), turn(yaw=90), color=accent)
            for y in (2.0, 2.35):
                m.prism([(-0.36, y + 0.26), (0, y), (0.36, y + 0.26), (0.36, y + 0.42), (0, y + 0.16), (-0.36, y + 0.42)], 0.08, (x, 0, 0.12), turn(yaw=90), color="paint")
        level.stain("soft", 0, 0.17, 6.8, 3.4, y=2.1, color=Tone(accent, 1.2), cover=0.75, upright=True, glows=True)


def build(level, x, z, yaw, floor, wall, accent, y=0.0):
    """Builds the podium. Its yaw should be about the sun's, so that the light falls on the faces."""
    root = level.markers.add(Node("Podium", marker="podium"))
    with level.inside(x, z, yaw, y):
        yard.sheet(level, MIDDLE - WIDE - 1, MIDDLE + WIDE + 1, -8, BACK + 0.6, 0, 2.3, floor)
        level.view.box((2 * WIDE + 2.6, 3, BACK + 9.2), (MIDDLE, -1.53, (BACK + 0.6 - 8) / 2), color="concrete_dark")
        with level.inside(MIDDLE):
            yard.hatch(level, 10.4, -1.6, 0.4)
        stands(level)
        backdrop(level, wall, accent)
        for number, (at, height, _) in enumerate(STANDS, 1):
            level.mark("stand", f"Stand_{number}", at, 0, 180, height, root)
            level.mark("look_at", f"LookAt_{number}", at * 0.3 + 1.5, -9, y=height + 1.5, under=root)
        level.mark("camera_targets", "PodiumTargets", 0, 0, y=2.2, under=root)
        places.camera(level, "PodiumWideCamera", "PodiumWidePath", [(0, 2.1, -7), (-4, 3.6, -10.5)], "PodiumTargets", 45, False, root)
        for count, (at, far) in enumerate(CLOSE, 1):
            places.camera(level, f"PodiumCloseCamera_{count}", f"PodiumClosePath_{count}", [(at, 2.0, -far), (-4, 3.6, -10.5)], "PodiumTargets", 42, False, root)
