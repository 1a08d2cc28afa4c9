"""The soldier: body, skeleton, hit boxes and markers."""
import numpy as np

from clips import soldier as motions
from workshop.gltf import Node, write
from workshop.hand import GRIP, SCALE, fist
from workshop.model import Chain, Model
from workshop.motion import Figure
from workshop.skeleton import Skeleton
from workshop.turns import from_axes, turn

NAME = "models/soldier"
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


def simulation():
    """What the simulation needs of a soldier; the names are those of CharacterSettings."""
    root = Node("Soldier", marker="CharacterSettings", radius=0.35, height=1.8, tag="MapObject")
    hitboxes = root.add(Node("HitboxModelRoot", marker="HitboxModelRoot"))
    hitboxes.add(Node("HitboxHead", (0, 1.66, 0.02), collider="sphere", radius=0.17, marker="Head", tag="Head", layer=12))
    hitboxes.add(Node("HitboxBody", (0, 0.76, 0), collider="capsule", radius=0.3, height=1.52, marker="Body", tag="Body", layer=12))
    root.add(Node("UnstuckCollider", (0, 0.95, 0), collider="capsule", radius=0.34, height=1.6, trigger=True, marker="UnstuckCollider"))
    root.add(Node("PivotShoot", (0, 1.62, 0), marker="PivotShoot"))
    checkers = root.add(Node("VisibleCheckerRoot", marker="VisibleCheckerRoot"))
    for name, place in (("Head", (0, 1.68, 0)), ("Right", (0.28, 1.25, 0)), ("Left", (-0.28, 1.25, 0)), ("Legs", (0, 0.5, 0))):
        checkers.add(Node("VisibleChecker" + name, place, marker="VisibleCheckers"))
    return root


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


def torso(m, skeleton, cloth, vest, strap):
    m.pen(cloth, "cloth", Chain("Pelvis", "Spine", soft=0.05))
    m.loft([((0, 0.8, 0), 0.1, 0.105, 2.6), ((0, 0.86, 0), 0.2, 0.14, 2.7), ((0, 0.94, 0), 0.206, 0.145, 2.7), ((0, 1.06, 0), 0.185, 0.13, 2.7)], 12)
    m.pen(cloth, "cloth", Chain("Spine", "Chest", soft=0.06))
    m.loft([((0, 1.0, 0), 0.196, 0.14, 2.7), ((0, 1.12, 0), 0.192, 0.136, 2.7), ((0, 1.24, 0), 0.2, 0.135, 2.7)], 12, caps=(False, False))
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

    # The vest: a broad shell, a plate on the chest, straps over the shoulders
    m.pen(vest, "gear", "Chest")
    m.loft([((0, 1.165, 0.0), 0.2, 0.146, 3), ((0, 1.185, 0.0), 0.215, 0.158, 3), ((0, 1.3, 0.0), 0.238, 0.172, 3.1),
            ((0, 1.4, -0.002), 0.24, 0.17, 3.1), ((0, 1.46, -0.006), 0.205, 0.148, 3), ((0, 1.475, -0.008), 0.17, 0.12, 2.8)], 14, caps=(False, False))
    with m.both_sides():
        m.arc(0.19, 0.16, 0.07, 0.035, -66, 66, (0.128, 1.365, -0.006), turn(roll=90), steps=6, bevel=0.01, color=strap)
    m.box((0.27, 0.17, 0.05), (0, 1.365, 0.178), turn(pitch=-6), bevel=0.022, top=(0.84, 0.9))
    m.box((0.13, 0.045, 0.02), (0, 1.375, 0.208), turn(pitch=-6), bevel=0.008, color="white", material="team")
    for x in (-0.118, 0, 0.118):
        m.box((0.098, 0.13, 0.06), (x, 1.185, 0.17 - abs(x) * 0.2), turn(yaw=x * 160), bevel=0.018, top=(0.95, 0.8), color=strap)


def backpack(m, color):
    m.pen(color, "gear", "Chest")
    m.box((0.33, 0.32, 0.14), (0, 1.32, -0.235), bevel=0.036, top=(0.88, 0.8))
    m.box((0.25, 0.1, 0.06), (0, 1.22, -0.32), bevel=0.022)
    m.box((0.2, 0.1, 0.025), (0, 1.375, -0.294), turn(pitch=6), bevel=0.01, color="white", material="team")


def shoulder_pads(m, trim):
    """Domes over the upper arms, in the team's colour: what one sees first of a soldier."""
    with m.both_sides(), m.inside((0.262, 1.413, -0.01), turn(roll=45)):
        m.pen("white", "team", "UpperArm_R")
        m.loft([((0.045, 0.01, 0), 0.122, 0.1, 3.2), ((0.075, 0.01, 0), 0.134, 0.112, 3.2), ((0.105, 0.008, 0), 0.126, 0.104, 3.2),
                ((0.134, 0.004, 0), 0.09, 0.072, 3), ((0.14, 0.002, 0), 0.05, 0.04, 3)], 12, across=(0, 0, 1))
        m.loft([((0.04, -0.115, 0), 0.1, 0.045, 3.2), ((0.085, -0.118, 0), 0.104, 0.048, 3.2), ((0.102, -0.118, 0), 0.08, 0.03, 3)], 12,
               across=(0, 0, 1), color=trim, material="gear")


def helmet(m, color, trim):
    m.pen(color, "gear", "Head")
    m.loft([((0, 1.6, 0.0), 0.112, 0.125, 2.5), ((0, 1.65, 0.004), 0.139, 0.155, 2.6), ((0, 1.725, 0.008), 0.148, 0.168, 2.6),
            ((0, 1.8, 0.004), 0.139, 0.158, 2.5), ((0, 1.85, -0.002), 0.108, 0.124, 2.3), ((0, 1.876, -0.004), 0.055, 0.065, 2)], 16)
    m.arc(0.156, 0.186, 0.078, 0.03, -80, 80, (0, 1.708, 0.006), steps=10, flare=1.02, bevel=0.008, color="white", material="visor")
    m.arc(0.162, 0.196, 0.032, 0.05, -92, 92, (0, 1.762, 0.002), steps=10, bevel=0.01)
    m.box((0.15, 0.085, 0.09), (0, 1.63, 0.13), turn(pitch=8), bevel=0.028, top=(1.12, 1), color=trim)
    with m.both_sides():
        m.lathe([(0.0, 0.055), (0.035, 0.046)], 10, (0.135, 1.695, -0.02), turn(yaw=90), bevel=0.01, color=trim)
    crest = [(np.cos(a), np.sin(a)) for a in np.radians(np.linspace(38, 168, 8))]
    m.prism([(0.176 * z + 0.002, 1.722 + 0.166 * y) for z, y in crest] + [(0.15 * z, 1.722 + 0.14 * y) for z, y in reversed(crest)],
            0.062, bevel=0.008, color="white", material="team")


def mask(m, color, trim):
    """A heavy head: flat on top, a face plate with a narrow slit, a high collar below."""
    m.pen(color, "gear", "Head")
    m.loft([((0, 1.6, -0.01), 0.115, 0.12, 3), ((0, 1.65, -0.004), 0.146, 0.152, 3.2), ((0, 1.74, 0.0), 0.154, 0.162, 3.4),
            ((0, 1.82, -0.002), 0.146, 0.154, 3.4), ((0, 1.862, -0.006), 0.116, 0.124, 3.2), ((0, 1.872, -0.008), 0.07, 0.08, 3)], 16)
    m.prism([(0.1, 1.585), (0.165, 1.6), (0.2, 1.66), (0.198, 1.765), (0.17, 1.815), (0.1, 1.83)], 0.235, bevel=0.03, color=trim)
    m.box((0.19, 0.04, 0.03), (0, 1.722, 0.192), bevel=0.008, color="white", material="visor")
    m.prism([(0.19, 1.6), (0.212, 1.63), (0.212, 1.69), (0.19, 1.695)], 0.07, bevel=0.012, color="charcoal")
    with m.both_sides():
        m.lathe([(0.0, 0.038), (0.03, 0.03)], 8, (0.05, 1.625, 0.182), turn(yaw=28, pitch=14), bevel=0.006, color="charcoal")
        m.box((0.035, 0.11, 0.12), (0.158, 1.71, -0.01), bevel=0.014, color=trim)
    m.box((0.11, 0.024, 0.19), (0, 1.868, -0.008), bevel=0.01, color="white", material="team")
    m.pen(trim, "gear", "Chest")
    m.arc(0.17, 0.165, 0.1, 0.025, -150, 150, (0, 1.53, -0.015), steps=14, flare=1.12, bevel=0.008)


def tanks(m, color):
    m.pen(color, "gear", "Chest")
    m.box((0.3, 0.26, 0.08), (0, 1.31, -0.2), bevel=0.024)
    with m.both_sides():
        up = turn(pitch=-90)
        m.lathe([(-0.17, 0.05), (-0.15, 0.072), (0.1, 0.072), (0.13, 0.05)], 10, (0.082, 1.31, -0.275), up, color="plate_dark")
        m.lathe([(0.0, 0.076), (0.07, 0.076)], 10, (0.082, 1.29, -0.275), up, bevel=0.006, color="white", material="team")
        m.lathe([(0.12, 0.028), (0.16, 0.028)], 8, (0.082, 1.31, -0.275), up, bevel=0.005, color="charcoal")


def ranger(skeleton):
    m = Model()
    legs(m, skeleton, "slate", "plate", "charcoal")
    torso(m, skeleton, "slate", "plate", "slate_dark")
    arms(m, skeleton, "slate", "plate", "glove")
    backpack(m, "slate_dark")
    shoulder_pads(m, "plate")
    helmet(m, "plate", "charcoal")
    return m


def breacher(skeleton):
    m = Model()
    legs(m, skeleton, "sand", "olive", "strap")
    torso(m, skeleton, "sand", "olive", "olive_dark")
    arms(m, skeleton, "sand", "olive", "strap")
    tanks(m, "olive_dark")
    shoulder_pads(m, "olive")
    mask(m, "olive", "sand_dark")
    return m


def build(path):
    skeleton = Skeleton(JOINTS)
    view = Node("SoldierView")
    view.add(skeleton.nodes["Hips"])
    skeleton.nodes["Hand_R"].add(Node("PivotWeapon", np.array(GRIP) * SCALE, marker="PivotWeapon"))
    magazine = skeleton.nodes["Hand_R"].add(Node("PivotMagazine", np.array(GRIP) * SCALE, marker="PivotMagazine"))
    skeleton.nodes["Hand_L"].add(Node("PivotLeftHand", np.array(GRIP) * (-SCALE, SCALE, SCALE), marker="PivotLeftHand"))
    skeleton.nodes["Head"].add(Node("PivotHead", (0, 0.1, 0), marker="PivotHead"))
    view.add(Node("PivotHpBar", (0, 2.15, 0), marker="PivotHpBar"))
    view.add(Node("PivotHpChange", (0, 1.95, 0), marker="PivotHpChange"))
    skin = skeleton.skin()
    # The view wears the first skin; the others lie beside it, for the game to dress it in.
    others = Node("OtherSkins")
    for name, body, home in (("Skin_Ranger", ranger(skeleton), view), ("Skin_Breacher", breacher(skeleton), others)):
        print(f"{name}: {body.triangles()} triangles")
        home.add(Node(name, mesh=body.parts(skeleton=skeleton), skin=skin, marker="Skin"))
    write(path, [simulation(), view, others], MATERIALS, motions.clips(Figure(skeleton, np.array(GRIP) * SCALE), magazine))
