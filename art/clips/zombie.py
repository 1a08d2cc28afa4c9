"""All that the zombie does. Its legs are the soldier's; above them it stoops and reaches out. Hands are placed by their wrists."""
from dataclasses import replace

import numpy as np

from clips import soldier
from workshop.motion import Foot, Hand, Pose, through
from workshop.turns import turn

SHOULDERS = np.array([0, 1.34, 0.1])
WRISTS = np.array([0.3, 1.27, 0.53]), np.array([-0.28, 1.19, 0.5])      # right, left


def claw(sign, at, pitch=12, yaw=0, spread=0.0):
    """A hand with its palm down; sign is 1 for the right one."""
    return Hand(tuple(at), turn(pitch=pitch, yaw=sign * yaw, roll=sign * 72), (sign, -0.7, -0.2), spread)


def stooped(pose_at, sway):
    """Another clip's legs below the zombie's body, which lurches from side to side by `sway` degrees."""
    def pose(t):
        legs, side, bob = pose_at(t), np.sin(2 * np.pi * t), np.cos(4 * np.pi * t)
        # The hips go back as far as the stoop brings the head forward, so that it stays in its hit box.
        hips = np.asarray(legs.hips) + (0, 0, -0.07)
        hands = [claw(sign, wrist + (0, hips[1] + 0.06 + 0.004 * sway * sign * side, 0.004 * sway * sign * side), 12 + sway * bob, spread=0.1 * sign * side)
                 for sign, wrist in zip((1, -1), WRISTS)]
        return replace(legs, hips=tuple(hips), spine=turn(pitch=6, roll=0.5 * sway * side), chest=turn(pitch=12, yaw=-sway * side, roll=3),
                       head=turn(pitch=-4 + 0.4 * sway * bob, yaw=0.6 * sway * side, roll=-10 - 0.6 * sway * side),
                       shoulders=(turn(yaw=-16, roll=6), turn(yaw=14)), hands=hands)
    return pose


def stand(t):
    feet = Foot((0.23, 0, -0.04), yaw=20, knee=6), Foot((-0.2, 0, 0.2), yaw=-4, knee=-4)
    return Pose(hips=(0.025 * np.sin(2 * np.pi * t), -0.07 + 0.008 * np.cos(4 * np.pi * t), 0), lean=turn(pitch=4), pelvis=turn(yaw=8), feet=feet)


idle = stooped(stand, 3)


def attack(t):
    """Each claw in turn rises beside the head and rakes down across the body, the chest turning with it."""
    hands, twist, lunge = [], 0, 0
    for sign, wrist, start in zip((1, -1), WRISTS, (0, 0.5)):
        s, side = (t - start) % 1, np.array([sign, 1, 1])
        at = through(s, (0, wrist), (0.11, side * (0.52, 1.68, 0.14)), (0.18, side * (0.2, 1.5, 0.68)), (0.25, side * (-0.1, 1.08, 0.52)), (0.32, side * (-0.08, 1.04, 0.46)),
                     (0.5, wrist), (0.7, side * (0.42, 1.15, 0.22)), (1, wrist))
        pitch = float(through(s, (0, 12), (0.11, -75), (0.18, -20), (0.25, 50), (0.32, 50), (0.5, 12)))
        rake = float(through(s, (0, 0), (0.11, -1), (0.24, 1), (0.32, 1), (0.5, 0)))
        hands.append(claw(sign, at, pitch, -35 * rake, -0.3 * rake))
        twist, lunge = twist - sign * rake, lunge + rake
    return replace(idle(0), spine=turn(pitch=6 + 4 * lunge, yaw=10 * twist), chest=turn(pitch=12 + 6 * lunge, yaw=20 * twist, roll=3),
                   head=turn(pitch=-4 + 6 * lunge, yaw=8 * twist, roll=-10), hands=hands)


def victory(t):
    """Rears up and roars, shaking both claws."""
    rise = float(through(t, (0, 0), (0.2, 1), (0.8, 1), (1, 0)))
    shake = rise * np.sin(2 * np.pi * 7 * t)
    hands = [claw(sign, wrist + (np.array([0.56 * sign, 1.72 + 0.015 * shake, 0.06]) - wrist) * rise, 12 - 85 * rise, spread=0.3 * rise) for sign, wrist in zip((1, -1), WRISTS)]
    return replace(idle(0), spine=turn(pitch=6 - 10 * rise), chest=turn(pitch=12 - 24 * rise, roll=3), head=turn(pitch=-4 - 26 * rise, yaw=7 * shake, roll=-10), hands=hands)


def clips(figure):
    made = [figure.clip("Idle", 2.4, idle, loop=True)]
    for name, seconds, steps in soldier.gaits():
        made.append(figure.clip(name, seconds, stooped(steps, 9 if name.startswith("Run") else 6), loop=True))
    return made + [
        figure.clip("Jump", 0.3, stooped(soldier.jump, 0)), figure.clip("Fall", 0.8, stooped(soldier.fall, 3), loop=True), figure.clip("Land", 0.45, stooped(soldier.land, 0)),
        figure.clip("Attack", 4 / 3, attack, loop=True, bones=soldier.upper_body(figure)),
        figure.clip("Death_Back", 1.3, soldier.death_back), figure.clip("Death_Front", 1.4, soldier.death_front), figure.clip("Victory", 2.4, victory, loop=True),
    ]
