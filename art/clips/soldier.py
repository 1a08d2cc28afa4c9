"""All that the soldier does. A weapon is always in the right hand; the left one holds its fore end."""
import numpy as np

from workshop.motion import Foot, Hand, Pose, ease, slerp, through
from workshop.turns import NONE, inverse, rotate, times, turn

WALK, RUN = 1.7, 5.0            # metres a second at which the feet of the cycles stand still on the ground
FORE_GRIP = np.array([0, 0.062, 0.27])      # from the right hand's grip to the left one's
FORE_TURN = turn(pitch=-8, yaw=34, roll=62)
READY = np.array([0.165, 1.335, 0.335])     # where the right hand holds the weapon, ready to fire
TWIST = 30                      # the chest stands aside behind the weapon


def carry(at=READY, turned=NONE, left=None):
    """Both hands on a weapon that stands at a place."""
    fore = dict(at=np.asarray(at) + rotate(turned, FORE_GRIP), turned=times(turned, FORE_TURN), elbow=(-0.55, -1, 0.1), open=0.15)
    return Hand(tuple(at), turned, (0.75, -1, -0.15)), Hand(**{**fore, **(left or {})})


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
        track = rotate(turn(yaw=hips), (sign * (0.09 if run else 0.115), 0, 0))
        return Foot(tuple(track + way * move + (0, height, 0)), pitch, hips + sign * 4, toes, knee=3)

    def pose(t):
        step = np.cos(4 * np.pi * (t - stance / 2))          # 1 when a foot stands below the body
        swing = np.sin(2 * np.pi * (t + 0.25 - stance / 2))  # which leg is ahead
        up = -drop + bounce * (-step if run else step)
        tilt = rotate(turn(yaw=direction), (lean, 0, 0))
        roll = 2.5 * np.sin(2 * np.pi * (t - stance / 2) + np.pi / 2)
        ahead = turn(pitch=tilt[0], roll=tilt[2])
        waist = np.array([0, 0.96, 0])
        at = waist + rotate(ahead, READY - waist) + (0.012 * swing, up * 0.75 + 0.008 * step, 0)
        return Pose(
            hips=(0.012 * roll / 2.5, up, 0), lean=ahead,
            pelvis=turn(yaw=hips + 6 * swing * along, roll=roll),
            spine=turn(pitch=4, yaw=10 - 2 * swing), chest=turn(pitch=2, yaw=TWIST - 10 - 2 * swing), head=turn(pitch=2, roll=-6),
            shoulders=(turn(yaw=-6), turn(yaw=24, roll=3)),
            feet=(foot(t, 1), foot(t + 0.5, -1)),
            hands=carry(at, turn(pitch=1.2 * step, yaw=-1.5 * swing)))
    return pose


DIRECTIONS = {"F": 0, "FR": 45, "R": 90, "BR": 135, "B": 180, "BL": -135, "L": -90, "FL": -45}


def jump(t):
    """Off the ground: the legs push, then draw up; weapon and head stay level."""
    push = 1 - ease(t / 0.35)
    pose = stand()
    tuck = ease(t / 0.8)
    pose.update(
        hips=(0, -0.1 * push, 0), lean=turn(pitch=10 - 6 * tuck), pelvis=turn(yaw=12),
        feet=(Foot((0.17, 0.02 + 0.1 * tuck, -0.16 - 0.08 * tuck), 20 + 35 * tuck, 14, knee=6),
              Foot((-0.13, 0.02 + 0.24 * tuck, 0.16 + 0.1 * tuck), 26 - 10 * tuck, 2, knee=6)))
    return Pose(**pose, hands=carry(READY + (0, -0.05 * push + 0.02 * tuck, 0)))


def fall(t):
    """In the air until the ground comes: legs reach down, a little unrest in the knees."""
    beat = np.sin(2 * np.pi * t)
    pose = stand()
    pose.update(
        hips=(0, 0, 0), lean=turn(pitch=5), pelvis=turn(yaw=12),
        feet=(Foot((0.17, 0.07 + 0.015 * beat, -0.14), 34 + 3 * beat, 14, knee=6), Foot((-0.14, 0.13 - 0.015 * beat, 0.2), 12 - 3 * beat, 2, knee=6)))
    return Pose(**pose, hands=carry(READY + (0, 0.025 + 0.006 * beat, 0.0), turn(pitch=-1.5 * beat)))


def land(t):
    """The knees take the weight, the weapon dips after the body, then all comes up again."""
    sink = through(t, (0, 0.05), (0.28, 0.24), (1, 0.03))
    dip = through(t, (0, 0.0), (0.38, 1), (1, 0))
    pose = stand(sink=float(sink))
    pose["lean"] = turn(pitch=16 * dip)
    pose["head"] = turn(pitch=3 + 6 * dip, yaw=3, roll=-7)
    return Pose(**pose, hands=carry(READY + (0, -sink * 0.85 - 0.05 * dip + 0.025, 0.04 * dip), turn(pitch=9 * dip)))


def held(pose, **hands):
    """The ready stance from the waist up, for clips that play on top of those of the legs."""
    return Pose(**{**stand(), **pose}, **hands)


def shoot(kick, times_):
    def pose(t):
        back = sum(np.exp(-((t - at) % 1) * fade) for at, fade in times_)
        at = READY + (0, 0.004 * kick * back, -0.016 * kick * back)
        return held({"chest": turn(pitch=2 - 1.6 * kick * back, yaw=TWIST - 10 + 1.2 * kick * back)}, hands=carry(at, turn(pitch=-1.6 * kick * back)))
    return pose


POUCH = np.array([-0.1, 1.14, 0.3])         # where the left hand finds a new magazine
WELL = np.array([0, -0.045, 0.115])         # where it goes in, from the right hand's grip


def magazine_change(t):
    """Place and turn of the weapon, place of the left hand."""
    tip = float(through(t, (0, 0), (0.14, 1), (0.74, 1), (0.92, 0)))
    knock = np.exp(-abs(t - 0.66) * 40)
    weapon = turn(pitch=-24 * tip, roll=26 * tip, yaw=-12 * tip)
    at = READY + (-0.03 * tip, -0.035 * tip + 0.02 * knock, -0.03 * tip)
    well, fore = at + rotate(weapon, WELL), at + rotate(weapon, FORE_GRIP)
    below = well + (-0.05, -0.16, 0.0)
    return at, weapon, through(t, (0, fore), (0.16, well), (0.26, below), (0.42, POUCH), (0.5, POUCH), (0.62, below), (0.68, well), (0.76, well), (0.94, fore))


def magazine(t):
    """How far the left hand has taken the magazine from its place, in the weapon's axes."""
    at, weapon, left = magazine_change(t)
    return rotate(inverse(weapon), left - at) - WELL if 0.16 < t < 0.68 else np.zeros(3)


def reload(t):
    """The weapon tips up, the left hand pulls the magazine out, fetches one from the vest and drives it in."""
    at, weapon, left = magazine_change(t)
    turned = times(weapon, slerp(FORE_TURN, turn(pitch=-30, yaw=30, roll=40), float(through(t, (0.02, 0), (0.16, 1), (0.76, 1), (0.94, 0)))))
    open_ = float(through(t, (0, 0.15), (0.1, 0.5), (0.17, 0.1), (0.27, 0.7), (0.42, 0.6), (0.5, 0.05), (0.7, 0.05), (0.78, 0.6), (0.94, 0.15)))
    look = float(through(t, (0.05, 0), (0.2, 1), (0.66, 1), (0.85, 0)))
    return held({"head": turn(pitch=3 + 17 * look, yaw=3 - 6 * look, roll=-7 + 5 * look)},
                hands=carry(at, weapon, dict(at=tuple(left), turned=turned, open=open_)))


RAISED = np.array([-0.33, 1.54, 0.43])      # where the left hand holds a grenade, ready to throw
GUARD = np.array([0.2, 1.14, 0.36])         # the empty right hand
HELD_UP = turn(pitch=-52, yaw=14, roll=-8)
FIST = turn(pitch=-24, yaw=-26, roll=16)


def grenade(t):
    """The left hand holds it up beside the head, the right one is on guard before the chest."""
    breath = np.sin(2 * np.pi * t)
    return held({"chest": turn(pitch=2 - 1.2 * breath, yaw=TWIST - 10)}, hands=(
        Hand(tuple(GUARD + (0, 0.006 * breath, 0)), FIST, (0.8, -1, -0.3)),
        Hand(tuple(RAISED + (0, 0.008 * breath, 0)), HELD_UP, (-1, -0.35, -0.35), 0.3)))


def throw(t):
    """The left arm winds up behind the ear and throws over the shoulder, the chest turning with it. It ends with the next grenade held up."""
    wind = float(through(t, (0, 0), (0.34, 1), (0.5, -0.75), (0.62, -0.8), (1, 0)))
    lower = float(through(t, (0, 0), (0.2, 1), (0.7, 1), (1, 0)))
    right = GUARD + (0.1 * lower, -0.1 * lower, -0.16 * lower)
    left = through(t, (0, RAISED), (0.34, (-0.42, 1.68, -0.22)), (0.43, (-0.34, 1.92, 0.12)), (0.5, (-0.18, 1.66, 0.56)),
                   (0.64, (0.02, 1.2, 0.5)), (1, RAISED))
    pitch = float(through(t, (0, -52), (0.34, -115), (0.43, -70), (0.5, 10), (0.64, 50), (1, -52)))
    aside = float(through(t, (0, 1), (0.25, 0), (0.66, 0), (1, 1)))
    open_ = float(through(t, (0, 0.3), (0.43, 0.3), (0.5, 1), (0.7, 0.8), (1, 0.3)))
    return held({"spine": turn(pitch=5 - 8 * wind, yaw=10 - 12 * wind), "chest": turn(pitch=2 - 8 * wind, yaw=TWIST - 10 - 34 * wind),
                 "shoulders": (turn(yaw=-6), turn(yaw=24 - 20 * max(0, wind), roll=3 - 12 * lower))},
                hands=(Hand(tuple(right), FIST, (0.8, -1, -0.3)),
                       Hand(tuple(left), turn(pitch=pitch, yaw=14 * aside, roll=-8 * aside), (-1, -0.35 + 0.3 * max(0, wind), -0.35), open_)))


LOWERED = np.array([0.2, 1.04, 0.22])


def lowered(t, up):
    """The weapon goes down across the body, or comes up from there to the shoulder."""
    down = 1 - ease(t / 0.8) if up else ease(t)
    over = 0.06 * np.sin(np.pi * np.clip((t - 0.6) / 0.4, 0, 1)) if up else 0
    weapon = turn(pitch=48 * down - 40 * over, yaw=-38 * down, roll=10 * down)
    at = READY + (LOWERED - READY) * down + (0, 0.1 * over, 0)
    return held({"head": turn(pitch=3 + 4 * down, yaw=3, roll=-7 * (1 - down))}, hands=carry(at, weapon))


def death_back(t):
    """Hit from the front: the knees give way, the soldier falls on his back and comes to rest."""
    fall_ = float(through(t, (0, 0), (0.18, 0.1), (0.55, 0.94), (0.62, 1.0), (0.7, 0.965), (0.8, 1)))
    sink = float(through(t, (0, 0.03), (0.2, 0.16), (0.55, 0.6), (0.62, 0.63), (0.7, 0.61), (0.8, 0.625)))
    back = -0.42 * fall_
    body = turn(pitch=-84 * fall_, yaw=8 * fall_)
    hips = np.array([0.02, 0.96 - sink, back])
    loose = ease(t / 0.5)

    def place(point, rest):
        return np.asarray(rest) * (1 - loose) + (hips + rotate(body, np.asarray(point, float))) * loose

    weapon = slerp(NONE, turn(yaw=64, roll=-86), loose)
    right = place((0.46, 0.14, 0.08), READY)
    left = place((-0.58, 0.3, 0.04), READY + FORE_GRIP)
    right[1], left[1] = max(right[1], 0.09), max(left[1], 0.07)
    lift = 0.16 * np.sin(np.pi * np.clip((t - 0.3) / 0.35, 0, 1))
    return Pose(
        hips=(0.02, -sink, back), lean=body, spine=turn(pitch=6 * (1 - loose), yaw=8), chest=turn(pitch=-4, yaw=(TWIST - 10) * (1 - loose)),
        head=times(body, turn(pitch=10 * (1 - fall_) - 4, yaw=-24 * fall_)),
        shoulders=(NONE, NONE),
        feet=(Foot((0.22, 0.09 * fall_, 0.1 + 0.26 * fall_), -38 * fall_, 30 + 8 * fall_, knee=12),
              Foot((-0.17, 0.03 * fall_ + lift, 0.26 - 0.02 * fall_), -8 * fall_, -14 * fall_, knee=14)),
        hands=(Hand(tuple(right), weapon, (0.8, -0.4, -0.6 + 0.3 * fall_)),
               Hand(tuple(left), times(body, turn(pitch=50 * loose, yaw=-20 * loose, roll=62 - 150 * loose)), (-0.8, -0.6 * (1 - fall_), -0.5), 0.15 + 0.5 * loose)))


def death_front(t):
    """Hit from behind: down on the knees, then on the chest."""
    kneel = float(through(t, (0, 0), (0.34, 1)))
    fall_ = float(through(t, (0.28, 0), (0.64, 0.97), (0.7, 1), (0.77, 0.975), (0.86, 1)))
    sink = float(through(t, (0, 0.03), (0.34, 0.44), (0.64, 0.74), (0.7, 0.75)))
    body = turn(pitch=14 * kneel + 74 * fall_, yaw=-6 * fall_, roll=4 * fall_)
    hips = np.array([0.0, 0.96 - sink, 0.02 + 0.1 * fall_])
    loose = ease((t - 0.1) / 0.45)

    def place(point, rest):
        return np.asarray(rest) * (1 - loose) + (hips + rotate(body, np.asarray(point, float))) * loose

    right, left = place((0.42, 0.62, 0.05), READY + (0, -0.4 * kneel, 0)), place((-0.36, 0.78, 0.08), READY + FORE_GRIP + (0, -0.4 * kneel, 0))
    right[1], left[1] = max(right[1], 0.08), max(left[1], 0.06)
    flat = turn(yaw=-20 * loose, roll=-80 * loose)
    return Pose(
        hips=(0, -sink, 0.02 + 0.1 * fall_), lean=body, spine=turn(pitch=4, yaw=10 * (1 - fall_)), chest=turn(pitch=-6 * fall_, yaw=(TWIST - 10) * (1 - loose)),
        head=times(body, turn(pitch=-14 * fall_ + 12 * kneel * (1 - fall_), yaw=34 * fall_)),
        shoulders=(NONE, NONE),
        feet=(Foot((0.18, 0.05 * kneel, -0.12 - 0.42 * kneel - 0.2 * fall_), 72 * kneel + 12 * fall_, 8 + 10 * fall_, toes=40 * kneel * (1 - fall_)),
              Foot((-0.15, 0.05 * kneel, 0.26 - 0.72 * kneel - 0.24 * fall_), 72 * kneel + 12 * fall_, -6 - 10 * fall_, toes=40 * kneel * (1 - fall_))),
        hands=(Hand(tuple(right), flat, (0.9, 0.1 - 1.1 * (1 - loose), -0.4)),
               Hand(tuple(left), times(flat, turn(roll=62 * (1 - loose) + 150 * loose)), (-0.9, 0.1 - 1.3 * (1 - loose), -0.4), 0.2 + 0.5 * loose)))


def victory(t):
    """Weapon high in the right hand, twice; the left fist closes at the hip."""
    rise = float(through(t, (0, 0), (0.16, 1), (0.86, 1), (1, 0)))
    pump = 0.09 * rise * np.sin(2 * np.pi * np.clip((t - 0.16) / 0.28, 0, 2) + np.pi / 2) - 0.09 * rise
    pose = stand(sink=0.02 - 0.2 * pump * 0.4, spread=0.03)
    at = READY + (np.array([0.36, 2.02, 0.12]) - READY) * rise + (0, pump, 0)
    weapon = turn(pitch=-68 * rise, yaw=10 * rise)
    fore = READY + FORE_GRIP
    left = fore + (np.array([-0.36, 1.12, 0.2]) - fore) * ease(rise)
    pose.update(
        spine=turn(pitch=5 - 9 * rise, yaw=10 - 10 * rise), chest=turn(pitch=2 - 8 * rise, yaw=(TWIST - 10) * (1 - rise) - 6 * rise, roll=-5 * rise),
        head=turn(pitch=3 - 16 * rise, yaw=3 + 8 * rise, roll=-7 * (1 - rise)), shoulders=(turn(yaw=-6, roll=26 * rise), turn(yaw=24 - 24 * rise)))
    return Pose(**pose, hands=carry(at, weapon, dict(
        at=tuple(left), turned=slerp(FORE_TURN, turn(pitch=20, yaw=30), rise), open=0.15 * (1 - rise), elbow=(-1, -0.5, -0.5))))


def gaits():
    """Name, seconds and poses of walking and running in every direction."""
    for name, direction in DIRECTIONS.items():
        yield "Walk_" + name, 0.86, gait(WALK, 0.86, 0.6, direction, 0.07, 0.075, 0.014, 3)
    for name, direction in DIRECTIONS.items():
        yield "Run_" + name, 0.6, gait(RUN, 0.6, 0.28, direction, 0.2, 0.085, 0.03, 9)


def upper_body(figure):
    return [bone for bone in figure.skeleton.names if not bone.startswith(("Hips", "Pelvis", "UpperLeg", "LowerLeg", "Foot", "Toes"))]


def clips(figure, magazine_pivot):
    upper = upper_body(figure)
    made = [figure.clip("Idle", 2.4, idle, loop=True)] + [figure.clip(*row, loop=True) for row in gaits()]
    return made + [
        figure.clip("Jump", 0.3, jump), figure.clip("Fall", 0.8, fall, loop=True), figure.clip("Land", 0.45, land),
        figure.clip("Hold", 2.4, idle, loop=True, bones=upper), figure.clip("Hold_Grenade", 2.4, grenade, loop=True, bones=upper),
        figure.clip("Shoot_Loop", 0.2, shoot(1.0, [(0, 9), (0.5, 9)]), loop=True, bones=upper),
        figure.clip("Shoot_Once", 0.4, shoot(2.6, [(0.0, 7)]), bones=upper),
        figure.clip("Reload", 2.0, reload, bones=upper, carried=(magazine_pivot, magazine)), figure.clip("Throw", 0.9, throw, bones=upper),
        figure.clip("Weapon_Down", 0.3, lambda t: lowered(t, False), bones=upper), figure.clip("Weapon_Up", 0.4, lambda t: lowered(t, True), bones=upper),
        figure.clip("Death_Back", 1.3, death_back), figure.clip("Death_Front", 1.4, death_front), figure.clip("Victory", 2.4, victory, loop=True),
    ]
