"""Poses and clips for the skeleton. A pose says where body, feet and hands are; inverse kinematics finds the joints between them."""
from dataclasses import dataclass, field

import numpy as np

from workshop.gltf import Clip
from workshop.turns import NONE, about, from_axes, inverse, rotate, times, turn

RATE = 60                       # samples a second; needless keys are removed afterwards
FORWARD = np.array([0.0, 0, 1])
HEEL, TIP = (0, -0.035, -0.255), (0, -0.035, 0.12)     # ends of the sole, from the ball of the foot


@dataclass
class Hand:
    """Where the middle of the grip is, how the hand is turned, where the elbow points; all in the body's space."""
    at: tuple
    turned: np.ndarray = field(default_factory=lambda: NONE)
    elbow: tuple = (0.5, -1, -0.3)
    open: float = 0.0           # 0: closed about a grip, 1: stretched fingers


@dataclass
class Foot:
    """Where the ball of the foot is (0 high: on the ground), its pitch (positive: heel up), its yaw."""
    at: tuple
    pitch: float = 0.0
    yaw: float = 0.0
    toes: float = 0.0           # upward bend of the toes
    knee: float = 0.0           # turns the knee outwards


@dataclass
class Pose:
    hips: tuple = (0, 0, 0)     # moved from where they rest
    lean: np.ndarray = field(default_factory=lambda: NONE)      # turn of the whole body at the hips
    pelvis: np.ndarray = field(default_factory=lambda: NONE)
    spine: np.ndarray = field(default_factory=lambda: NONE)
    chest: np.ndarray = field(default_factory=lambda: NONE)
    head: np.ndarray = field(default_factory=lambda: NONE)      # in the body's space: NONE looks ahead
    shoulders: tuple = (NONE, NONE)                             # right, left
    feet: tuple = ()                                            # right, left
    hands: tuple = ()


class Figure:
    def __init__(self, skeleton, grip):
        self.skeleton, self.grip = skeleton, np.asarray(grip, float)

    def bend(self, upper, lower, end, start, target, pole):
        """Turns of two bones that bring the end of the lower one to the target, the joint between pointing to the pole."""
        joint = self.skeleton.joint
        first, second = np.linalg.norm(joint[lower] - joint[upper]), np.linalg.norm(joint[end] - joint[lower])
        way = target - start
        length = np.clip(np.linalg.norm(way), abs(first - second) + 0.01, (first + second) * 0.999)
        way = way / np.linalg.norm(way)
        out = pole - way * np.dot(pole, way)
        out /= np.linalg.norm(out)
        cos = (first ** 2 + length ** 2 - second ** 2) / (2 * first * length)
        middle = start + way * first * cos + out * first * np.sqrt(1 - cos ** 2)
        reached = start + way * length
        # At rest the knees and elbows are straight; knees would bend forward, elbows backward.
        rest_pole = FORWARD if upper.startswith("UpperLeg") else -FORWARD
        return (self.align(joint[lower] - joint[upper], rest_pole, middle - start, out),
                self.align(joint[end] - joint[lower], rest_pole, reached - middle, out), reached)

    @staticmethod
    def align(before, before_pole, after, after_pole):
        return times(frame(after, after_pole), inverse(frame(before, before_pole)))

    def solve(self, pose):
        """Turn of each bone in the body's space, and the place of the hips."""
        skeleton, turns, places = self.skeleton, {}, {}

        def put(bone, rotation):
            above = skeleton.parent[bone]
            offset = skeleton.joint[bone] - (skeleton.joint[above] if above else 0)
            if above:
                places[bone] = places[above] + rotate(times(turns[above], inverse(skeleton.rest[above])), offset)
            else:
                places[bone] = offset + np.asarray(pose.hips, float)
            turns[bone] = rotation

        put("Hips", pose.lean)
        put("Pelvis", times(pose.lean, pose.pelvis))
        put("Spine", times(pose.lean, pose.spine))
        put("Chest", times(turns["Spine"], pose.chest))
        put("Neck", slerp(turns["Chest"], pose.head, 0.5))
        put("Head", pose.head)
        for side, sign, shoulder, hand, foot in zip("RL", (1, -1), pose.shoulders, pose.hands, pose.feet):
            names = [f"{name}_{side}" for name in ("UpperArm", "LowerArm", "Hand", "Fingers")]
            put(f"Shoulder_{side}", times(turns["Chest"], shoulder))
            put(names[0], NONE)
            target = np.asarray(hand.at, float) - rotate(hand.turned, self.grip * (sign, 1, 1))
            upper, lower, _ = self.bend(*names[:3], places[names[0]], target, np.asarray(hand.elbow, float))
            # The forearm shares the turn of the hand, else the sleeve would wring at the wrist.
            natural = times(lower, skeleton.rest[names[2]])
            along = skeleton.joint[names[2]] - skeleton.joint[names[1]]
            lower = times(lower, twist(times(inverse(lower), times(times(hand.turned, inverse(natural)), lower)), along, 0.5))
            put(names[0], upper)
            put(names[1], lower)
            put(names[2], hand.turned)
            put(names[3], times(hand.turned, turn(yaw=sign * 62 * hand.open)))

            names = [f"{name}_{side}" for name in ("UpperLeg", "LowerLeg", "Foot", "Toes")]
            put(names[0], turns["Pelvis"])
            sole, target, rolled = self.plant(names, foot, places[names[0]])
            pole = rotate(turn(yaw=foot.yaw + sign * foot.knee), FORWARD)
            upper, lower, _ = self.bend(*names[:3], places[names[0]], target, pole)
            put(names[0], upper)
            put(names[1], lower)
            put(names[2], sole)
            put(names[3], times(sole, turn(pitch=-foot.toes - rolled)))
        return turns, places

    def plant(self, names, foot, hip):
        """Turn of the foot and place of the ankle. The ball stays where it is told, or as much higher as keeps heel and toes
        out of the ground; where the leg is too short, the heel rises."""
        joint = self.skeleton.joint
        length = 0.997 * (np.linalg.norm(joint[names[1]] - joint[names[0]]) + np.linalg.norm(joint[names[2]] - joint[names[1]]))
        ball = np.asarray(foot.at, float) + (0, joint[names[3]][1], 0)
        nearest = None
        for more in range(0, 61, 2):
            sole = turn(pitch=foot.pitch + more, yaw=foot.yaw)
            heel, tip = rotate(sole, HEEL)[1], rotate(turn(pitch=foot.pitch - foot.toes), TIP)[1]
            ball[1] = max(joint[names[3]][1] + foot.at[1], -heel, -tip)
            ankle = ball - rotate(sole, joint[names[3]] - joint[names[2]])
            distance = np.linalg.norm(ankle - hip)
            if nearest is None or distance < nearest[0] - 0.001:
                nearest = distance, sole, ankle, more
            if distance <= length:
                break
        return nearest[1:]

    def clip(self, name, seconds, pose_at, loop=False, bones=None, carried=None):
        """pose_at: from the share of the clip that has passed, 0..1, to a Pose. carried: a node, and likewise how far it is moved."""
        count = max(2, round(seconds * RATE) + 1)
        times_ = np.arange(count) * seconds / (count - 1)
        rows = []
        for i in range(count):
            rows.append(self.solve(pose_at(0.0 if loop and i == count - 1 else i / (count - 1))))
        channels = []
        for bone in self.skeleton.names:
            if bones and bone not in bones:
                continue
            above = self.skeleton.parent[bone]
            if not above:
                channels.append((self.skeleton.nodes[bone], "translation", *thinned(times_, np.array([p[bone] for _, p in rows]), 0.0008)))
            values = [times(inverse(t[above]), t[bone]) if above else t[bone] for t, _ in rows]
            for i in range(1, count):
                if np.dot(values[i], values[i - 1]) < 0:
                    values[i] = -values[i]
            channels.append((self.skeleton.nodes[bone], "rotation", *thinned(times_, np.array(values), 0.0015)))
        if carried:
            node, move = carried
            channels.append((node, "translation", *thinned(times_, np.array([node.position + move(i / (count - 1)) for i in range(count)]), 0.0008)))
        return Clip(name, channels)


def frame(along, pole):
    z = along / np.linalg.norm(along)
    y = pole - z * np.dot(pole, z)
    y /= np.linalg.norm(y)
    return from_axes(np.cross(y, z), y, z)


def twist(q, axis, share):
    """The part of a turn that goes about an axis, times share."""
    axis = axis / np.linalg.norm(axis)
    angle = 2 * np.degrees(np.arctan2(np.dot(q[:3], axis), q[3]))
    angle = (angle + 180) % 360 - 180
    return about(axis, angle * share)


def slerp(a, b, share):
    b = b if np.dot(a, b) >= 0 else -b
    angle = np.arccos(np.clip(np.dot(a, b), -1, 1))
    if angle < 1e-4:
        return a
    return (np.sin((1 - share) * angle) * a + np.sin(share * angle) * b) / np.sin(angle)


def thinned(moments, values, tolerance):
    """Removes the keys that linear interpolation between their neighbours gives as well."""
    keep, start = [0], 0
    while start < len(moments) - 1:
        end = start + 1
        while end + 1 < len(moments):
            share = ((moments[start + 1:end + 1] - moments[start]) / (moments[end + 1] - moments[start]))[:, None]
            straight = values[start] + (values[end + 1] - values[start]) * share
            if np.abs(straight - values[start + 1:end + 1]).max() > tolerance:
                break
            end += 1
        keep.append(end)
        start = end
    if len(keep) == 2 and np.abs(values[keep[0]] - values[keep[1]]).max() < 1e-6:
        keep = keep[:1]
    return moments[keep], values[keep]


def ease(x):
    """0..1, slow at both ends."""
    x = np.clip(x, 0, 1)
    return x * x * (3 - 2 * x)


def through(moment, *keys):
    """A value that goes smoothly through keys (moment, value)."""
    if moment <= keys[0][0]:
        return np.asarray(keys[0][1], float)
    for (t0, a), (t1, b) in zip(keys, keys[1:]):
        if moment <= t1:
            return np.asarray(a, float) + (np.asarray(b, float) - np.asarray(a, float)) * ease((moment - t0) / (t1 - t0))
    return np.asarray(keys[-1][1], float)
