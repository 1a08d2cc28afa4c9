"""The skeleton, and the parts that the soldiers' skins share.

At 30 m a soldier is 25 pixels high. So every skin has the team's colour on head, shoulders, chest and back, and dark cloth beside
it: the colour shows against a dark wall, the cloth against a light one. Nothing else on a skin is blue or orange.
"""
import numpy as np

from workshop.gltf import Node
from workshop.hand import SCALE, fist
from workshop.model import Chain
from workshop.turns import from_axes, turn

HALF = 0.5 ** 0.5
# At rest the arms hang half-way out. All bones stand straight then (their own axes are those of the body), except the
# hands: a hand without a turn holds a weapon that points forward, its fingers along Z, its thumb up.
HAND = from_axes((HALF, HALF, 0), (0, 0, 1), (HALF, -HALF, 0))
JOINTS = [
    ("Hips", None, (0, 0.96, 0)),
    ("Pelvis", "Hips", (0, 0.96, 0)),
    ("Spine", "Hips", (0, 1.07, 0)),
    ("Chest", "Spine", (0, 1.23, -0.01)),
    ("Neck", "Chest", (0, 1.50, -0.01)),
    ("Head", "Neck", (0, 1.57, 0.005)),
    ("Shoulder_R", "Chest", (0.07, 1.45, 0)),
    ("UpperArm_R", "Shoulder_R", (0.24, 1.435, -0.01)),
    ("LowerArm_R", "UpperArm_R", (0.431, 1.244, -0.01)),
    ("Hand_R", "LowerArm_R", (0.608, 1.067, 0.005), HAND),
    ("Fingers_R", "Hand_R", (0.679, 0.996, 0.005), HAND),
    ("UpperLeg_R", "Pelvis", (0.115, 0.92, 0)),
    ("LowerLeg_R", "UpperLeg_R", (0.135, 0.51, 0.01)),
    ("Foot_R", "LowerLeg_R", (0.145, 0.11, -0.02)),
    ("Toes_R", "Foot_R", (0.15, 0.035, 0.125)),
]
MATERIALS = {
    "cloth": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.9}},
    "gear": {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.45}},
    "team": {"pbrMetallicRoughness": {"baseColorFactor": [0.02, 0.2, 0.85, 1], "metallicFactor": 0.0, "roughnessFactor": 0.4}},
    "visor": {"pbrMetallicRoughness": {"baseColorFactor": [0.03, 0.045, 0.06, 1], "metallicFactor": 0.0, "roughnessFactor": 0.12}},
}
TEAM = dict(color="white", material="team")
TEAM_DARK = dict(color="b4b4b4", material="team")
VISOR = dict(color="white", material="visor")
UP = turn(pitch=-90)            # stands a turned part upright


def add_pivots(view, skeleton):
    """The markers that the view of every character has."""
    skeleton.nodes["Head"].add(Node("PivotHead", (0, 0.1, 0), marker="PivotHead"))
    view.add(Node("PivotHpBar", (0, 2.15, 0), marker="PivotHpBar"))
    view.add(Node("PivotHpChange", (0, 1.95, 0), marker="PivotHpChange"))


def limb(skeleton, bones, rings):
    """Rings along a row of bones: (place between the joints: 1.5 is half-way from the second to the third, radii, squareness)."""
    out = []
    for place, *more in rings:
        i = min(int(place), len(bones) - 2)
        a, b = skeleton.joint[bones[i]], skeleton.joint[bones[i + 1]]
        out.append((a + (b - a) * (place - i), *more))
    return out


def legs(m, skeleton, cloth, pads, boots):
    bones = ("UpperLeg_R", "LowerLeg_R", "Foot_R")
    with m.both_sides():
        m.pen(cloth, "cloth", Chain("Pelvis", *bones, soft=0.06))
        m.loft(limb(skeleton, bones, [
            (-0.08, 0.08, 0.105, 2.4), (0.12, 0.115, 0.13, 2.5), (0.45, 0.11, 0.12, 2.5), (0.82, 0.094, 0.102, 2.6),
            (1.0, 0.088, 0.096, 2.6), (1.15, 0.09, 0.096, 2.5), (1.35, 0.096, 0.104, 2.5), (1.52, 0.09, 0.1, 2.5)]), 10)
        knee = skeleton.joint["LowerLeg_R"]
        m.pen(pads, "gear", Chain("UpperLeg_R", "LowerLeg_R", soft=0.4))
        m.box((0.15, 0.18, 0.06), knee + (0.002, -0.01, 0.092), turn(pitch=4), bevel=0.028, top=(0.86, 0.9))
        m.box((0.1, 0.08, 0.04), knee + (0.002, 0.004, 0.118), turn(pitch=4), bevel=0.016, color="plate_dark")
        m.box((0.05, 0.13, 0.13), skeleton.joint["UpperLeg_R"] + (0.118, -0.16, 0.0), turn(roll=2), bevel=0.018, color=boots, bone="UpperLeg_R")
        m.loft(limb(skeleton, bones, [(0.5, 0.113, 0.123, 2.5), (0.68, 0.106, 0.115, 2.55)]), 10, caps=(False, False), bone="UpperLeg_R", **TEAM)
        ankle = skeleton.joint["Foot_R"]
        m.pen(boots, "gear", Chain("LowerLeg_R", "Foot_R", soft=0.04))
        m.loft([(ankle + (0, 0.25, 0.002), 0.1, 0.108, 2.7), (ankle + (0, 0.215, 0.002), 0.104, 0.112, 2.7),
                (ankle + (0, 0.195, 0.002), 0.088, 0.096, 2.7), (ankle + (0, 0.07, 0.006), 0.076, 0.088, 2.7),
                (ankle + (0, 0.0, 0.008), 0.074, 0.094, 2.7)], 10)
        foot = Chain("Foot_R", "Toes_R", soft=0.025)
        x = ankle[0] + 0.004
        m.loft([((x, 0.075, -0.115), 0.056, 0.038, 3), ((x, 0.085, -0.075), 0.071, 0.064, 3), ((x, 0.088, 0.0), 0.073, 0.074, 3),
                ((x + 0.004, 0.078, 0.07), 0.076, 0.062, 2.9), ((x + 0.008, 0.064, 0.135), 0.078, 0.048, 2.9),
                ((x + 0.006, 0.056, 0.19), 0.068, 0.038, 2.7), ((x, 0.05, 0.22), 0.046, 0.024, 2.6)], 10, bone=foot)
        m.loft([((x, 0.022, -0.13), 0.056, 0.021, 5), ((x, 0.021, -0.085), 0.077, 0.021, 5), ((x + 0.002, 0.019, 0.035), 0.076, 0.019, 5),
                ((x + 0.008, 0.019, 0.13), 0.085, 0.019, 5), ((x + 0.005, 0.021, 0.2), 0.07, 0.019, 5), ((x, 0.026, 0.235), 0.044, 0.016, 5)],
               8, bone=foot, color="sole")


def arms(m, skeleton, cloth, pads, glove):
    bones = ("UpperArm_R", "LowerArm_R", "Hand_R")
    with m.both_sides():
        m.pen(cloth, "cloth", Chain("Shoulder_R", *bones, soft=0.045))
        m.loft(limb(skeleton, bones, [
            (-0.25, 0.08, 0.085, 2.3), (0.05, 0.094, 0.094, 2.3), (0.4, 0.086, 0.088, 2.3), (0.8, 0.074, 0.076, 2.4), (1.0, 0.07, 0.073, 2.4),
            (1.2, 0.076, 0.079, 2.4), (1.5, 0.071, 0.074, 2.4), (1.72, 0.06, 0.063, 2.4)]), 10, across=(0, 0, 1))
        shoulder, elbow, wrist = (skeleton.joint[b] for b in bones)
        down = (wrist - elbow) / np.linalg.norm(wrist - elbow)
        with m.inside(elbow + down * 0.115, skeleton.rest["Hand_R"]):
            # The forearm's guard lies on the outside.
            m.box((0.045, 0.11, 0.16), (0.058, 0, 0), bevel=0.022, top=(1, 0.9), color=pads, material="gear", bone="LowerArm_R")
        with m.inside(wrist, skeleton.rest["Hand_R"], SCALE):
            m.loft([((0, 0, -0.07), 0.056, 0.052, 2.6), ((0, 0, -0.05), 0.058, 0.054, 2.6), ((0, 0, -0.018), 0.042, 0.035, 2.8),
                    ((0, 0, 0.0), 0.036, 0.028, 2.8)], 10, across=(0, 1, 0), color=glove, bone=Chain("LowerArm_R", "Hand_R", soft=0.03))
            fist(m, "Hand_R", "Fingers_R", glove, "plate_dark")


def trunk(m, cloth, strap):
    """Hips, shoulders and neck, and a belt. `shell` fills the gap between them."""
    m.pen(cloth, "cloth", Chain("Pelvis", "Spine", soft=0.05))
    m.loft([((0, 0.8, 0), 0.1, 0.105, 2.6), ((0, 0.86, 0), 0.2, 0.14, 2.7), ((0, 0.94, 0), 0.206, 0.145, 2.7), ((0, 1.06, 0), 0.17, 0.118, 2.7)], 12)
    m.pen(cloth, "cloth", "Chest")
    m.loft([((0, 1.36, -0.005), 0.22, 0.14, 2.8), ((0, 1.46, -0.01), 0.21, 0.125, 2.6), ((0, 1.52, -0.012), 0.14, 0.1, 2.3),
            ((0, 1.55, -0.01), 0.085, 0.085, 2.2)], 12, caps=(False, True))
    m.pen(strap, "cloth", Chain("Chest", "Neck", "Head", soft=0.03))
    m.loft([((0, 1.5, -0.008), 0.09, 0.092, 2), ((0, 1.545, -0.004), 0.096, 0.1, 2), ((0, 1.62, 0.004), 0.078, 0.085, 2)], 10)

    # Belt and what hangs on it
    m.pen(strap, "gear", "Pelvis")
    m.loft([((0, 0.96, 0), 0.224, 0.164, 2.8), ((0, 1.022, 0), 0.216, 0.158, 2.8)], 12)
    m.box((0.085, 0.062, 0.035), (0, 0.992, 0.162), bevel=0.012, color="plate_dark")
    with m.both_sides():
        m.box((0.075, 0.11, 0.06), (0.125, 0.96, 0.16), turn(yaw=18), bevel=0.018, top=(1, 0.85))
        m.box((0.09, 0.12, 0.07), (0.12, 0.955, -0.16), turn(yaw=-18), bevel=0.018, top=(1, 0.85))


def shell(m):
    """Chest and waist in the team's colour."""
    m.pen(bone="Chest", **TEAM)
    m.loft([((0, 1.165, 0.0), 0.2, 0.146, 3), ((0, 1.185, 0.0), 0.215, 0.158, 3), ((0, 1.3, 0.0), 0.238, 0.172, 3.1),
            ((0, 1.4, -0.002), 0.24, 0.17, 3.1), ((0, 1.46, -0.006), 0.205, 0.148, 3), ((0, 1.475, -0.008), 0.17, 0.12, 2.8)], 14, caps=(True, False))
    m.loft([((0, 1.0, 0), 0.202, 0.146, 2.7), ((0, 1.12, 0), 0.192, 0.136, 2.7), ((0, 1.24, 0), 0.185, 0.128, 2.7)], 12, caps=(False, False),
           bone=Chain("Spine", "Chest", soft=0.06), **TEAM_DARK)


def vest(m, badge, strap):
    """The shell with straps over the shoulders, a plate on the chest and pouches below it."""
    shell(m)
    m.pen(strap, "gear")
    with m.both_sides():
        m.arc(0.19, 0.16, 0.07, 0.035, -66, 66, (0.128, 1.365, -0.006), turn(roll=90), steps=6)
    m.box((0.27, 0.17, 0.05), (0, 1.365, 0.178), turn(pitch=-6), bevel=0.022, top=(0.84, 0.9), **TEAM)
    m.box((0.13, 0.045, 0.02), (0, 1.375, 0.208), turn(pitch=-6), bevel=0.008, color=badge)
    for x in (-0.118, 0, 0.118):
        m.box((0.098, 0.13, 0.06), (x, 1.185, 0.17 - abs(x) * 0.2), turn(yaw=x * 160), bevel=0.018, top=(0.95, 0.8), **TEAM_DARK)


def sleeves(m, skeleton):
    """The team's colour on the upper arms of a skin without shoulder pads."""
    with m.both_sides():
        m.loft(limb(skeleton, ("UpperArm_R", "LowerArm_R"), [(-0.34, 0.06, 0.06, 2.3), (-0.2, 0.1, 0.102, 2.3), (0.08, 0.114, 0.114, 2.3), (0.45, 0.1, 0.102, 2.3),
                                                             (0.68, 0.086, 0.088, 2.3)]), 10, across=(0, 0, 1), bone="UpperArm_R", **TEAM)


def hose(m, points, radius, **pen):
    """A ribbed tube through points."""
    points = np.asarray(points, float)
    places = np.linspace(0, len(points) - 1, 3 * len(points) - 2)
    line = np.stack([np.interp(places, range(len(points)), points[:, k]) for k in range(3)], 1)
    m.loft([(point, *[radius * (1 if k % 2 else 0.82)] * 2) for k, point in enumerate(line)], 6, **pen)


def shoulder_pads(m, trim):
    """Domes over the upper arms, in the team's colour: what one sees first of a soldier."""
    with m.both_sides(), m.inside((0.262, 1.413, -0.01), turn(roll=45)):
        m.pen(bone="UpperArm_R", **TEAM)
        m.loft([((0.045, 0.01, 0), 0.122, 0.1, 3.2), ((0.075, 0.01, 0), 0.134, 0.112, 3.2), ((0.105, 0.008, 0), 0.126, 0.104, 3.2),
                ((0.134, 0.004, 0), 0.09, 0.072, 3), ((0.14, 0.002, 0), 0.05, 0.04, 3)], 12, across=(0, 0, 1))
        m.loft([((0.04, -0.115, 0), 0.1, 0.045, 3.2), ((0.085, -0.118, 0), 0.104, 0.048, 3.2), ((0.102, -0.118, 0), 0.08, 0.03, 3)], 12,
               across=(0, 0, 1), color=trim, material="gear")
