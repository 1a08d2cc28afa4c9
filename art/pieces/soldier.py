"""The soldier: body, skeleton, hit boxes and markers."""
import numpy as np

from workshop.gltf import Node, write
from workshop.model import Model
from workshop.skeleton import Skeleton
from workshop.turns import NONE

NAME = "models/soldier"


def body():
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


def build(path):
    skeleton = Skeleton()
    view = Node("SoldierView")
    view.add(skeleton.nodes["Hips"])
    for name, bone, place in (
        ("PivotWeapon", "Hand_R", (-0.045, 0, 0.07)),
        ("PivotLeftHand", "Hand_L", (0.045, 0, 0.07)),
        ("PivotHead", "Head", (0, 0.1, 0)),
    ):
        skeleton.nodes[bone].add(Node(name, place, marker=name))
    view.add(Node("PivotHpBar", (0, 2.15, 0), marker="PivotHpBar"))
    view.add(Node("PivotHpChange", (0, 1.95, 0), marker="PivotHpChange"))

    model = Model()
    for name, size, shift in (
        ("Hips", (0.36, 0.2, 0.24), (0, 0, 0)), ("Spine", (0.32, 0.16, 0.22), (0, 0.08, 0)),
        ("Chest", (0.46, 0.28, 0.28), (0, 0.12, 0)), ("Head", (0.24, 0.28, 0.28), (0, 0.12, 0.02)),
    ):
        model.box(size, skeleton.joint[name] + shift, color=(0.3, 0.33, 0.36), material="team" if name == "Chest" else "body", bone=name)
    for side in "RL":
        for name, end, width in (("UpperArm", "LowerArm", 0.13), ("LowerArm", "Hand", 0.11), ("UpperLeg", "LowerLeg", 0.18), ("LowerLeg", "Foot", 0.14)):
            a, b = skeleton.joint[f"{name}_{side}"], skeleton.joint[f"{end}_{side}"]
            model.beam(a, b, width, color=(0.3, 0.33, 0.36), material="body", bone=f"{name}_{side}")
        hand, foot = f"Hand_{side}", f"Foot_{side}"
        model.box((0.05, 0.1, 0.16), skeleton.joint[hand], skeleton.rest[hand], color=(0.1, 0.1, 0.1), material="body", bone=hand)
        model.box((0.12, 0.1, 0.3), skeleton.joint[foot] + (0, -0.05, 0.06), color=(0.1, 0.1, 0.1), material="body", bone=foot)
    view.add(Node("Skin_1", mesh=model.parts(occlusion=False, bones=skeleton.names), skin=skeleton.skin()))

    rough = {"pbrMetallicRoughness": {"metallicFactor": 0.0, "roughnessFactor": 0.7}}
    team = {"pbrMetallicRoughness": {"baseColorFactor": [0.05, 0.25, 0.9, 1], "metallicFactor": 0.0, "roughnessFactor": 0.5}}
    write(path, [body(), view], {"body": rough, "team": team})
