"""All that the soldier does. A weapon is always in the right hand; the left one holds its fore end."""
import numpy as np

from workshop.motion import Foot, Hand, Pose, ease, through
from workshop.turns import NONE, rotate, times, turn

WALK, RUN = 1.7, 5.0            # metres a second at which the feet of the cycles stand still on the ground
FORE_GRIP = np.array([0, 0.062, 0.27])      # from the right hand's grip to the left one's
FORE_TURN = turn(pitch=-8, yaw=34, roll=62)
READY = np.array([0.165, 1.335, 0.335])     # where the right hand holds the weapon, ready to fire
TWIST = 30                      # the chest stands aside behind the weapon
BALL = np.array([0.15, 0, 0.125])


def carry(at=READY, turned=NONE, **left):
    """Both hands on a weapon that stands at a place."""
    fore = dict(at=np.asarray(at) + rotate(turned, FORE_GRIP), turned=times(turned, FORE_TURN), elbow=(-0.55, -1, 0.1), open=0.15)
    return Hand(tuple(at), turned, (0.75, -1, -0.15)), Hand(**{**fore, **left})


def stand(sink=0.03, sway=0.0, spread=0.0):
    """The ready stance: left foot ahead, knees soft."""
    return dict(
        hips=(0.012 * sway, -sink, -0.01),
        pelvis=turn(yaw=14),
        spine=turn(pitch=5, yaw=10),
        chest=turn(pitch=2, yaw=TWIST - 10),
        head=turn(pitch=3, yaw=3, roll=-7),
        shoulders=(turn(yaw=-6), turn(yaw=24, roll=3)),
        feet=(Foot((0.2 + spread, 0, -0.06), yaw=32, knee=8), Foot((-0.15 - spread, 0, 0.26), yaw=2, knee=8)),
    )


def idle(t):
    breath = np.sin(2 * np.pi * t)
    pose = stand(0.035 + 0.006 * breath, np.sin(2 * np.pi * t + 1))
    pose["chest"] = turn(pitch=2 - 1.2 * breath, yaw=TWIST - 10)
    return Pose(**pose, hands=carry(READY + (0, 0.006 * breath, 0.002 * breath), turn(pitch=-0.6 * breath)))


def gait(speed, seconds, stance, direction, lift, drop, bounce, lean):
    """Steps towards a direction in degrees (0 ahead, 90 right) while the body looks ahead."""
    back = abs(direction) > 95
    # The hips turn towards the way, so that the legs run ahead or backwards, never quite aside.
    hips = (direction - np.sign(direction) * 180 if back else direction) * 0.6
    way = rotate(turn(yaw=direction), (0, 0, 1))
    along = np.cos(np.radians(direction - hips))
    reach = speed * seconds * stance
    run = speed > 3

    def foot(t, sign):
        t %= 1
        ahead, behind = reach * 0.44, -reach * 0.56
        if t < stance:
            s = t / stance
            move, height = ahead + (behind - ahead) * s, 0.0
            land = -14 * along if along > 0 else -24 * along
            leave = 46 * along if along > 0 else 12 * along
            pitch = land * (1 - ease(s / 0.22)) + leave * ease((s - 0.5) / 0.5)
            toes = max(0, pitch)
        else:
            s = (t - stance) / (1 - stance)
            # Leaves and lands with the speed of the ground.
            slope = -reach / stance * (1 - stance)
            move = ((2 * s ** 3 - 3 * s ** 2 + 1) * behind + (s ** 3 - 2 * s ** 2 + s) * slope
                    + (-2 * s ** 3 + 3 * s ** 2) * ahead + (s ** 3 - s ** 2) * slope)
            height = lift * np.sin(np.pi * s ** 0.8) ** 1.5
            land = -14 * along if along > 0 else -24 * along
            leave = 46 * along if along > 0 else 12 * along
            fold = (62 if run else 34) * max(0, along)
            pitch = float(through(s, (0, leave), (0.3, leave + fold * 0.4), (0.9, land), (1, land)))
            toes = max(0, leave) * (1 - ease(s / 0.3))
        height += 0.25 * np.sin(np.radians(max(0, -pitch)))
        track = rotate(turn(yaw=hips), (sign * (0.09 if run else 0.115), 0, 0))
        return Foot(tuple(track + way * move + (0, height, 0)), pitch, hips + sign * 4, toes, knee=3)

    def pose(t):
        step = np.cos(4 * np.pi * (t - stance / 2))          # 1 when a foot stands below the body
        swing = np.sin(2 * np.pi * (t + 0.25 - stance / 2))  # which leg is ahead
        up = -drop + bounce * (-step if run else step)
        tilt = rotate(turn(yaw=direction), (lean, 0, 0))
        roll = 2.5 * np.sin(2 * np.pi * (t - stance / 2) + np.pi / 2)
        ahead = turn(pitch=tilt[0], roll=tilt[2])
        at = READY + (0.012 * swing, up * 0.75 + 0.008 * step, lean * 0.002)
        return Pose(
            hips=(0.012 * roll / 2.5, up, 0), lean=ahead,
            pelvis=turn(yaw=hips + 6 * swing * along, roll=roll),
            spine=turn(pitch=4, yaw=10 - 2 * swing), chest=turn(pitch=2, yaw=TWIST - 10 - 2 * swing), head=turn(pitch=2, roll=-6),
            shoulders=(turn(yaw=-6), turn(yaw=24, roll=3)),
            feet=(foot(t, 1), foot(t + 0.5, -1)),
            hands=carry(at, turn(pitch=1.2 * step, yaw=-1.5 * swing)))
    return pose


DIRECTIONS = {"F": 0, "FR": 45, "R": 90, "BR": 135, "B": 180, "BL": -135, "L": -90, "FL": -45}


def clips(figure):
    made = [figure.clip("Idle", 2.4, idle, loop=True)]
    for name, direction in DIRECTIONS.items():
        made.append(figure.clip("Walk_" + name, 0.86, gait(WALK, 0.86, 0.6, direction, 0.07, 0.075, 0.014, 3), loop=True))
    for name, direction in DIRECTIONS.items():
        made.append(figure.clip("Run_" + name, 0.6, gait(RUN, 0.6, 0.28, direction, 0.2, 0.085, 0.03, 9), loop=True))
    return made
