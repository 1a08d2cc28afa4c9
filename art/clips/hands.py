"""The clips of the player's hands for each kind of weapon. The weapon is moved, and the hands follow it or let go."""
from dataclasses import dataclass, field

import numpy as np

from pieces import carbine, compact, grenade, heavy, reaper, rifle, sniper, splitter
from workshop.gltf import Clip
from workshop.motion import RATE, frame, slerp, thinned, through
from workshop.turns import inverse, rotate, times, turn

THUMB_REST = np.array([-0.3, 0.62, 0.72]) / np.linalg.norm([0.3, 0.62, 0.72])
PALM = np.array([-0.031, 0.004, 0.05])         # the middle of what the right hand holds, from its wrist
ELBOWS = {"R": np.array([0.3, -0.5, -0.1]), "L": np.array([-0.3, -0.56, 0.0])}

# How far each finger bends at its two joints, and where the two parts of the thumb point; told for the right hand.
TRIGGER = dict(Index=(20, 50), Middle=(88, 84), Ring=(90, 86), Little=(88, 88), Thumb=((-0.97, 0.14, 0.2), (-0.22, 0.0, 0.97)))
PULL = {**TRIGGER, "Index": (26, 64)}
CRADLE = dict(Index=(26, 38), Middle=(30, 44), Ring=(32, 48), Little=(34, 52), Thumb=((-0.4, 0.62, 0.66), (-0.85, 0.25, 0.46)))
CLASP = dict(Index=(50, 62), Middle=(54, 64), Ring=(56, 66), Little=(58, 70), Thumb=((-0.55, 0.5, 0.66), (-0.85, 0.05, 0.5)))
LOOSE = dict(Index=(10, 14), Middle=(16, 18), Ring=(20, 22), Little=(24, 26), Thumb=((-0.3, 0.7, 0.6), (-0.4, 0.55, 0.7)))
PINCH = dict(Index=(46, 52), Middle=(52, 56), Ring=(64, 70), Little=(70, 76), Thumb=((-0.66, 0.36, 0.66), (-0.72, -0.05, 0.7)))
AROUND = dict(Index=(46, 58), Middle=(48, 60), Ring=(50, 60), Little=(54, 62), Thumb=((-0.72, 0.5, 0.48), (-0.88, 0.0, 0.46)))


@dataclass
class Moment:
    """A key frame of a clip. Positions are relative to the eye."""
    weapon: tuple                       # place, turn
    left: tuple                         # place of what it holds, turn, fingers
    right: tuple = None                 # likewise; without it, at the weapon's grip
    magazine: tuple = None              # place, where it is not in the weapon
    slide: float = 0.0                  # how far back, in metres
    fingers: dict = field(default_factory=lambda: TRIGGER)


def bend(fingers):
    """Turn of each finger bone in the right hand's axes."""
    turns = {}
    for name, value in fingers.items():
        if name == "Thumb":
            first, second = (np.array(way) / np.linalg.norm(way) for way in value)
            turns["Thumb1"] = shortest(THUMB_REST, first)
            turns["Thumb2"] = times(inverse(turns["Thumb1"]), times(shortest(first, second), turns["Thumb1"]))
        else:
            turns[name + "1"], turns[name + "2"] = turn(yaw=-value[0]), turn(yaw=-value[1])
    return turns


def shortest(a, b):
    q = np.append(np.cross(a, b), 1 + np.dot(a, b))
    return q / np.linalg.norm(q)


def between(a, b, share):
    """Interpolates the fingers between two poses."""
    return {name: tuple(np.array(a[name]) + (np.array(b[name]) - np.array(a[name])) * share) for name in a}


class Kind:
    """What the clips need to know of a weapon. well: where the left hand takes the magazine, relative to the grip."""

    def __init__(self, name, weapon, home, well=(0, 0, 0), weight=1.0, bolt=False):
        self.name, self.home, self.weight, self.bolt = name, np.array(home), weight, bolt
        self.magazine, self.slide = np.array(weapon.MAGAZINE), np.array(weapon.SLIDE)
        self.fore, self.fore_turn = np.array(weapon.FORE[0]), weapon.FORE[1]
        self.well = np.array(well)
        # How far the hands move to bring the sight before the eye.
        self.zoom = -(self.home + weapon.MARKERS["Sight"]) * (1, 1, 0) - (0, 0, 0.1) if "Sight" in weapon.MARKERS else None

    def at(self, shift=(0, 0, 0), **angles):
        return self.home + shift, turn(**angles)

    def hold(self, weapon, fingers=CRADLE):
        place, turned = weapon
        return place + rotate(turned, self.fore), times(turned, self.fore_turn), fingers


def record(skeleton, pivots, kind, name, seconds, moment_at, loop=False, heard=None):
    """heard: the clip's sound events. Each name has the share of the clip's length at which the game plays it."""
    count = max(2, round(seconds * RATE) + 1)
    moments = np.arange(count) * seconds / (count - 1)
    tracks = {}

    def put(node, path, value):
        row = tracks.setdefault((node.name, path), (node, path, []))[2]
        value = np.asarray(value, float)
        row.append(-value if path == "rotation" and row and np.dot(row[-1], value) < 0 else value)

    for i in range(count):
        now = moment_at(0.0 if loop and i == count - 1 else i / (count - 1))
        place, turned = now.weapon
        put(pivots["WeaponPivot"], "translation", place)
        put(pivots["WeaponPivot"], "rotation", turned)
        put(pivots["MagazinePivot"], "translation", place + rotate(turned, kind.magazine) if now.magazine is None else now.magazine)
        put(pivots["SliderPivot"], "translation", place + rotate(turned, kind.slide - (0, 0, now.slide)))
        right = now.right or (place, times(turned, turn(pitch=17, yaw=-3)), now.fingers)
        for side, sign, (held, hand, fingers) in (("R", 1, right), ("L", -1, now.left)):
            wrist = held - rotate(hand, PALM * (sign, 1, 1))
            node = skeleton.nodes["Hand_" + side]
            put(node, "translation", wrist)
            put(node, "rotation", hand)
            arm = frame(wrist - ELBOWS[side], rotate(hand, (0, 1, 0)))
            put(skeleton.nodes["Forearm_" + side], "rotation", times(inverse(hand), arm))
            for bone, bent in bend(fingers).items():
                put(skeleton.nodes[f"{bone}_{side}"], "rotation", bent if sign > 0 else bent * (1, -1, -1, 1))
    tolerance = {"translation": 0.0003, "rotation": 0.001}
    channels = [(node, path, *thinned(moments, np.array(rows), tolerance[path])) for node, path, rows in tracks.values()]
    extras = {}
    if name == "Aim" and kind.zoom is not None:
        extras["HandPositionOffsetAtZoom"] = [round(float(v), 4) for v in kind.zoom]
    if heard:
        extras["events"] = [{"time": round(share * seconds, 3), "text": text} for text, share in heard.items()]
    return Clip(f"{kind.name}_{name}", channels, extras)


def lifted(t):
    """How far below its place a weapon still is while it is taken out. It moves from the first moment on."""
    return 0.5 * (1 - t / 0.85) ** 1.4 - 0.04 * np.sin(np.pi * t / 0.85) ** 2 if t < 0.85 else 0.0


def long_gun(kind):
    """The clips of a weapon with stock, fore end and magazine."""
    w = kind.weight

    def still(breath, **more):
        weapon = kind.at((0.0006 * breath, 0.0018 * breath, 0), pitch=-0.25 * breath, roll=0.2 * breath)
        return Moment(weapon, kind.hold(weapon), **more)

    def idle(t):
        return still(np.sin(2 * np.pi * t))

    def aim(t):
        return still(0.3 * np.sin(2 * np.pi * t))

    def stride(size, tilt):
        def at(t):
            # The weapon swings from side to side once, and up and down twice, in two steps.
            side, up = np.sin(2 * np.pi * t), -np.cos(4 * np.pi * t)
            weapon = kind.at((0.007 * size * side - 0.02 * tilt, 0.005 * size * up - 0.02 * tilt, -0.02 * tilt - 0.003 * size * up),
                             pitch=0.6 * size * up + 9 * tilt, yaw=-0.9 * size * side - 30 * tilt, roll=1.1 * size * side + 14 * tilt)
            return Moment(weapon, kind.hold(weapon))
        return at

    def kick(strength, slide):
        def at(t):
            back = strength * (np.exp(-t * 6) - np.exp(-6) * t)
            weapon = kind.at((0.0015 * back, 0.003 * back, -0.022 * back), pitch=-1.5 * back, roll=0.7 * back)
            return Moment(weapon, kind.hold(weapon), slide=slide * np.sin(np.pi * min(1, t * 2.2)), fingers=PULL)
        return at

    def activate(t):
        """The weapon's top is in view at once. It rises with its muzzle down, a little too far, and settles."""
        down = lifted(t)
        weapon = kind.at((0.05 * down, -0.3 * down, -0.06 * down), pitch=46 * down, yaw=-26 * down, roll=-18 * down)
        return Moment(weapon, kind.hold(weapon, between(CRADLE, LOOSE, np.clip(down * 2, 0, 1))), slide=0.035 * float(through(t, (0.68, 0), (0.76, 1), (0.82, 0))))

    def jump(t):
        """The weapon lags behind as the body leaves the ground, then floats."""
        lag = float(through(t, (0, 0), (0.25, 1), (1, -0.35)))
        weapon = kind.at((0, -0.022 * lag, 0), pitch=3.4 * lag, roll=2 * lag)
        return Moment(weapon, kind.hold(weapon))

    def reload(t):
        tip = float(through(t, (0, 0), (0.13, 1), (0.72, 1), (0.9, 0)))
        hit = np.exp(-abs(t - 0.655) * 45)
        pull = np.exp(-abs(t - 0.2) * 45)
        # While the left hand fetches the magazine, the right one holds the weight alone: the weapon sinks and turns after the left hand.
        sag = w * float(through(t, (0.2, 0), (0.42, 1), (0.62, 0)))
        weapon = kind.at((-0.03 * tip - 0.014 * sag, 0.05 * tip + 0.016 * hit - 0.01 * pull - 0.02 * sag, 0.02 * tip),
                         pitch=-14 * tip + 3 * hit + 4 * sag, yaw=14 * tip - 5 * sag, roll=-36 * tip + 3 * hit - 7 * sag)
        place, turned = weapon
        fore, fore_turn, _ = kind.hold(weapon)
        well = place + rotate(turned, kind.well)
        out = rotate(turned, (0.0, -1.0, 0.12))
        away = np.array([-0.2, -0.5, 0.24])
        grab_turn = times(turned, turn(pitch=-34, yaw=30, roll=26))
        grab = float(through(t, (0.02, 0), (0.14, 1), (0.7, 1), (0.9, 0)))
        hand = through(t, (0, fore), (0.15, well), (0.21, well), (0.27, well + out * 0.14), (0.38, away), (0.46, away), (0.57, well + out * 0.13), (0.64, well),
                       (0.7, well), (0.9, fore))
        carried = 0.2 < t < 0.645
        grip = between(between(CRADLE, LOOSE, np.sin(np.pi * np.clip(t / 0.15, 0, 1))), CLASP, grab) if t < 0.7 else between(
            between(CLASP, LOOSE, np.sin(np.pi * np.clip((t - 0.7) / 0.2, 0, 1))), CRADLE, 1 - grab)
        magazine = hand - rotate(turned, kind.well - kind.magazine) if carried else None
        return Moment(weapon, (hand, slerp(fore_turn, grab_turn, grab), grip), magazine=magazine,
                      slide=0.04 * float(through(t, (0.74, 0), (0.79, 1), (0.83, 0))))

    def bolt(t):
        """A hard kick; then the right hand throws the bolt and takes the grip again."""
        shot = kick(4.5, 0)(min(1, t * 2.4))
        tip = float(through(t, (0.22, 0), (0.34, 1), (0.74, 1), (0.9, 0)))
        place, turned = kind.at(shot.weapon[0] - kind.home + (-0.008 * tip, -0.012 * tip, -0.02 * tip), pitch=-4 * tip, roll=9 * tip)
        turned = times(turned, shot.weapon[1])
        back = float(through(t, (0.42, 0), (0.53, 1), (0.6, 1), (0.7, 0)))
        knob = place + rotate(turned, kind.slide + (0.034, -0.012, -0.006 - 0.07 * back))
        grip_turn = times(turned, turn(pitch=17, yaw=-3))
        reach = float(through(t, (0.22, 0), (0.4, 1), (0.7, 1), (0.86, 0)))
        hand = place + (knob - place) * reach + rotate(turned, (0.04 * np.sin(np.pi * reach), 0, 0))
        fingers = between(TRIGGER, PINCH, reach)
        return Moment((place, turned), kind.hold((place, turned)), right=(hand, slerp(grip_turn, times(turned, turn(pitch=-14, yaw=-20, roll=-24)), reach), fingers),
                      slide=0.07 * back)

    repeat = ("Repeat", 1.1, bolt, False, dict(BoltBack=0.42, BoltForward=0.62)) if kind.bolt else ("Repeat", 0.45, kick(3.2, 0.04), False)
    return [("Activate", 0.6, activate, False, dict(TakeOut=0.05, Ready=0.7)), ("Idle", 3.0, idle, True),
            ("Walk", 0.86, stride(1 / w, 0), True), ("Run", 0.62, stride(2.4 / w, 1), True), ("Aim", 3.0, aim, True), ("Jump", 0.5, jump, False),
            ("Reload", 2.0, reload, False, dict(MagazineOut=0.2, MagazineIn=0.645, Ready=0.77)), ("Shoot", 0.1, kick(1.0, 0.03), True), repeat]


def thrown(kind):
    """The clips of what is thrown: the right hand holds it, the left one pulls the pin."""
    rest = (np.array([-0.21, -0.3, 0.34]), turn(pitch=-20, yaw=20, roll=30), CLASP)

    def holding(weapon, left=rest, fingers=AROUND):
        place, turned = weapon
        return Moment(weapon, left, right=(place + rotate(turned, (0.027, -0.004, -0.004)), times(turned, turn(yaw=-14)), fingers))

    def base(shift=(0, 0, 0), pitch=0.0, yaw=0.0, roll=0.0):
        return kind.at(shift, pitch=-24 + pitch, yaw=-12 + yaw, roll=-8 + roll)

    def idle(t):
        breath = np.sin(2 * np.pi * t)
        return holding(base((0, 0.002 * breath, 0), pitch=0.5 * breath))

    def stride(size):
        def at(t):
            side, up = np.sin(2 * np.pi * t), -np.cos(4 * np.pi * t)
            left = (rest[0] + (0.01 * size * side, 0.012 * size * (1 + up), 0.035 * size * side), rest[1], rest[2])
            return holding(base((0.005 * size * side, 0.006 * size * up, -0.014 * size * side), pitch=2 * size * side), left)
        return at

    def activate(t):
        down = lifted(t)
        return holding(base((0.05 * down, -0.3 * down, -0.05 * down), pitch=40 * down))

    def aim(t):
        """Pin out, arm drawn back; the left hand points the way."""
        breath = np.sin(2 * np.pi * t)
        left = (np.array([-0.16, -0.17, 0.5 + 0.002 * breath]), turn(pitch=-24, yaw=14, roll=66), LOOSE)
        return holding(base((0.07, 0.07 + 0.002 * breath, -0.08), pitch=-22, roll=-6), left)

    def jump(t):
        lag = float(through(t, (0, 0), (0.25, 1), (1, -0.35)))
        return holding(base((0, -0.024 * lag, 0), pitch=5 * lag))

    def throw(t):
        """Back over the shoulder, forward, out of the hand; the next one comes up from below."""
        moved = through(t, (0, (0, 0, 0)), (0.2, (0.1, 0.13, -0.2)), (0.27, (0.08, 0.17, -0.16)), (0.36, (-0.07, 0.2, 0.2)), (0.48, (-0.2, -0.16, 0.14)),
                        (0.58, (-0.2, -0.4, 0.0)), (0.7, (0.05, -0.4, -0.05)), (0.93, (0, 0.006, 0)), (1, (0, 0, 0)))
        pitch = float(through(t, (0, 0), (0.24, -52), (0.36, 34), (0.5, 80), (0.6, 80), (0.7, 40), (0.93, 0)))
        free = float(through(t, (0.32, 0), (0.38, 1), (0.6, 1), (0.66, 0)))
        ahead = float(through(t, (0, 0), (0.2, 1), (0.34, 0)))
        left = (rest[0] + np.array([0.05, 0.14, 0.16]) * ahead, slerp(rest[1], turn(pitch=-24, yaw=14, roll=66), ahead), between(CLASP, LOOSE, ahead))
        now = holding(base(moved, pitch=pitch), left, between(AROUND, LOOSE, free))
        if 0.36 < t < 0.68:
            # The thrown weapon is far ahead, then below the picture until the hand holds the next one.
            flight = (t - 0.36) / 0.08
            now.weapon = (np.array([0.05, 0.05 + 0.5 * flight - 0.3 * flight ** 2, 0.6 + 5 * flight]) if flight < 1 else np.array([0.2, -3, 0.2]), now.weapon[1])
        return now

    return [("Activate", 0.6, activate, False, dict(TakeOut=0.05)), ("Idle", 3.0, idle, True), ("Walk", 0.86, stride(1), True),
            ("Run", 0.62, stride(2.2), True), ("Aim", 2.0, aim, True), ("Jump", 0.5, jump, False),
            ("Reload", 0.8, activate, False, dict(TakeOut=0.05)), ("Throw", 1.0, throw, False, dict(Pin=0.08, Throw=0.34))]


KINDS = (
    (Kind("Rifle", rifle, (0.145, -0.215, 0.385), well=(0, -0.055, 0.12)), long_gun),
    (Kind("Sniper", sniper, (0.145, -0.215, 0.39), well=(0, -0.035, 0.12), weight=1.4, bolt=True), long_gun),
    (Kind("Splitter", splitter, (0.155, -0.23, 0.395), well=(0, 0.0, 0.135), weight=1.25), long_gun),
    (Kind("Compact", compact, (0.14, -0.205, 0.37), well=(0, -0.07, 0.105), weight=0.8), long_gun),
    (Kind("Heavy", heavy, (0.155, -0.232, 0.39), well=(-0.02, -0.05, 0.125), weight=1.5), long_gun),
    (Kind("Carbine", carbine, (0.14, -0.195, 0.385), well=(0, -0.02, 0.115), weight=1.1), long_gun),
    (Kind("Reaper", reaper, (0.15, -0.222, 0.39), well=(0, -0.055, 0.125), weight=1.15), long_gun),
    (Kind("Grenade", grenade, (0.15, -0.11, 0.4)), thrown),
)


def clips(skeleton, pivots):
    return [record(skeleton, pivots, kind, *row) for kind, motions in KINDS for row in motions(kind)]
