"""The soldier: his skins, hit boxes and markers."""
import numpy as np

from clips import soldier as motions
from outfits import breacher, hazmat, paladin, pilot, ranger, scout
from outfits.body import JOINTS, MATERIALS, add_pivots
from workshop.gltf import Node, write
from workshop.hand import GRIP, SCALE
from workshop.model import Model
from workshop.motion import Figure
from workshop.skeleton import Skeleton

NAME = "models/soldier"
SKINS = {"Skin_Ranger": ranger, "Skin_Breacher": breacher, "Skin_Scout": scout, "Skin_Hazmat": hazmat, "Skin_Pilot": pilot, "Skin_Paladin": paladin}


def simulation():
    """What the simulation needs of a soldier; the names are those of CharacterSettings."""
    root = Node("Soldier", marker="CharacterSettings", radius=0.35, height=1.8, tag="MapObject")
    hitboxes = root.add(Node("HitboxModelRoot", marker="HitboxModelRoot"))
    # Head and arms as he stands and looks ahead; CharacterSettings moves them with his posture. The arms begin at the shoulders.
    hitboxes.add(Node("HitboxHead", (0.03, 1.635, 0.085), collider="sphere", radius=0.21, marker="Head", tag="Head", layer=12))
    hitboxes.add(Node("HitboxArms", (0.05, 1.31, 0.12), collider="capsule", radius=0.14, height=0.71, marker="Arms", tag="Body", layer=12))
    hitboxes.add(Node("HitboxBody", (0, 0.76, 0), collider="capsule", radius=0.3, height=1.52, marker="Body", tag="Body", layer=12))
    root.add(Node("UnstuckCollider", (0, 0.95, 0), collider="capsule", radius=0.34, height=1.6, trigger=True, marker="UnstuckCollider"))
    root.add(Node("PivotShoot", (0, 1.62, 0), marker="PivotShoot"))
    checkers = root.add(Node("VisibleCheckerRoot", marker="VisibleCheckerRoot"))
    for name, place in (("Right", (0.28, 1.25, 0)), ("Left", (-0.28, 1.25, 0)), ("Legs", (0, 0.5, 0))):
        checkers.add(Node("VisibleChecker" + name, place, marker="VisibleCheckers"))
    return root


def build(path):
    skeleton = Skeleton(JOINTS)
    view = Node("SoldierView")
    view.add(skeleton.nodes["Hips"])
    skeleton.nodes["Hand_R"].add(Node("PivotWeapon", np.array(GRIP) * SCALE, marker="PivotWeapon"))
    magazine = skeleton.nodes["Hand_R"].add(Node("PivotMagazine", np.array(GRIP) * SCALE, marker="PivotMagazine"))
    skeleton.nodes["Hand_L"].add(Node("PivotLeftHand", np.array(GRIP) * (-SCALE, SCALE, SCALE), marker="PivotLeftHand"))
    add_pivots(view, skeleton)
    skin = skeleton.skin()
    # The view wears the first skin; the others lie beside it, for the game to dress it in.
    others = Node("OtherSkins")
    for name, outfit in SKINS.items():
        body, home = Model(), view if outfit is ranger else others
        outfit.dress(body, skeleton)
        print(f"{name}: {body.triangles()} triangles")
        home.add(Node(name, mesh=body.parts(skeleton=skeleton), skin=skin, marker="Skin"))
    write(path, [simulation(), view, others], MATERIALS, motions.clips(Figure(skeleton, np.array(GRIP) * SCALE), magazine))
