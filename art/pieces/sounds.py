"""All effects. A folder a group, a file a sound, its name the one it is played by."""
import numpy as np

from workshop.sound import band, convolved, drive, echoes, fall, faded, glide, hiss, levelled, mix, ring, save, sine, time

NAME = "sounds/"
YARD = dict(seconds=1.1, half=0.13, bright=3800, seed=5)     # how the arena answers


# Loudness by kind, in decibels. What must be heard over a fight is louder than what accompanies it.
SHOT, BLAST, HANDLING, STEP, HIT, STING, CLICK = -13, -10, -23, -27, -18, -17, -25


def outside(x, wet, **place):
    """With the answer of the yard: a wall near by, one farther off, then a soft tail."""
    tail = convolved(band(x, 120, 5000, 1), echoes(**{**YARD, **place})) * wet
    return mix(x, tail, (band(x, 200, 2500, 1) * wet * 0.5, 0.062), (band(x, 200, 1600, 1) * wet * 0.34, 0.117))


def click(seed, pitch, seconds=0.05, half=0.005, body=0.5):
    """Metal on metal."""
    modes = [(pitch, 1, half), (pitch * 1.47, 0.7, half * 0.8), (pitch * 2.09, 0.5, half * 0.7), (pitch * 2.83, 0.35, half * 0.5)]
    return mix(ring(seconds, modes, seed) * body, hiss(seconds, seed, 1500, 9000) * fall(seconds, 0.003) * 1.2)


def shot(seed, crack, thump, body, weight, half):
    """crack: pitch of the bang's edge; thump: (from, to) of the low blow; body: middle of the roar."""
    s = 0.5
    edge = hiss(s, seed, crack, 14000, 1) * fall(s, 0.0032) * 2.2
    roar = hiss(s, seed + 1, body * 0.45, body * 2.4, 1) * fall(s, half) * 3.3
    blow = sine(glide(*thump, s, 0.018), s) * fall(s, half * 1.4, 0.0015) * weight * 0.62
    return drive(mix(edge, roar, blow), 1.7)


def rifle():
    near = mix(shot(11, 2600, (210, 72), 900, 0.95, 0.021), (click(12, 2900, 0.08, 0.007) * 0.22, 0.028))
    yield "rifleShot", outside(near, 0.13, half=0.13), SHOT
    yield from handling("rifle", 21, 1.0)


def sniper():
    near = mix(shot(31, 1900, (260, 46), 620, 1.35, 0.05), (shot(32, 3400, (120, 50), 1500, 0.2, 0.012) * 0.5, 0.004))
    yield "sniperShot", outside(near, 0.22, seconds=2.0, half=0.26, bright=3000), SHOT + 1.5
    yield from handling("sniper", 41, 0.82)


def compact():
    """A small calibre: a short, bright bark, so that fourteen a second stay apart."""
    near = mix(shot(201, 3400, (280, 110), 1350, 0.6, 0.013), (click(202, 3600, 0.06, 0.005) * 0.3, 0.018))
    yield "compactShot", outside(near, 0.1, seconds=0.9, half=0.1), SHOT - 1.5
    yield from handling("compact", 205, 1.18)


def heavy():
    """A deep thud, and the clank of a heavy bolt after it."""
    near = mix(shot(231, 2000, (190, 54), 620, 1.35, 0.03), (click(232, 1500, 0.12, 0.013) * 0.3, 0.045))
    yield "heavyShot", outside(near, 0.16, seconds=1.3, half=0.16, bright=3200), SHOT + 0.5
    yield from handling("heavy", 235, 0.74)


def carbine():
    """A whip crack with a wooden knock and a long answer."""
    wood = ring(0.2, [(310, 1, 0.02), (540, 0.7, 0.015), (910, 0.4, 0.01)], 262)
    near = mix(shot(261, 3000, (240, 62), 1050, 1.0, 0.034), wood * 0.25, (click(263, 2300, 0.12, 0.012) * 0.2, 0.07))
    yield "carbineShot", outside(near, 0.2, seconds=1.7, half=0.22, bright=3600), SHOT + 1
    yield from handling("carbine", 266, 0.92)


def reaper():
    """A shot with a falling growl of two detuned tones in it."""
    s = 0.4
    sweep = glide(880, 98, s, 0.022)
    growl = drive(sine(sweep, s) + sine(sweep * 1.06, s) + sine(sweep * 2.97, s) * 0.4, 3) * fall(s, 0.036, 0.001)
    yield "reaperShot", outside(mix(shot(291, 2900, (200, 60), 780, 1.0, 0.018), growl * 0.5), 0.14, seconds=1.3, half=0.16), SHOT
    yield from handling("reaper", 295, 1.08)


def handling(weapon, seed, pitch):
    """What hands do with a gun, by the moments of their clips."""
    slide = lambda k, s, low, high: hiss(s, seed + k, low, high) * np.sin(np.linspace(0, np.pi, len(time(s)))) ** 2
    thud = lambda k: hiss(0.09, seed + k, 90, 420) * fall(0.09, 0.012) * 1.1
    yield f"{weapon}TakeOut", mix(slide(1, 0.22, 500, 3500) * 0.5, (click(seed + 2, 1500 * pitch, 0.1, 0.01) * 0.5, 0.15), (thud(3) * 0.5, 0.15)), HANDLING
    yield f"{weapon}Ready", mix(click(seed + 4, 2100 * pitch, 0.09, 0.008), (click(seed + 5, 2700 * pitch, 0.08, 0.006) * 0.7, 0.045)), HANDLING
    yield f"{weapon}MagazineOut", mix(click(seed + 6, 1900 * pitch, 0.08, 0.006) * 0.8, (slide(7, 0.14, 900, 5000) * 0.7, 0.02)), HANDLING
    yield f"{weapon}MagazineIn", mix(slide(8, 0.09, 900, 4500) * 0.5, (click(seed + 9, 1300 * pitch, 0.12, 0.011), 0.075), (thud(10), 0.075)), HANDLING + 1
    yield f"{weapon}BoltBack", mix(slide(11, 0.1, 1200, 6000) * 0.6, (click(seed + 12, 1750 * pitch, 0.1, 0.009), 0.07)), HANDLING + 1
    yield f"{weapon}BoltForward", mix(slide(13, 0.07, 1500, 6500) * 0.5, (click(seed + 14, 1450 * pitch, 0.13, 0.013), 0.05), (thud(15) * 0.7, 0.05)), HANDLING + 1.5


def splitter():
    s = 0.6
    sweep = glide(2400, 130, s, 0.035)
    zap = sine(sweep + sine(sweep * 1.51, s) * sweep * 0.7, s) * fall(s, 0.05, 0.001)
    low = sine(glide(220, 58, s, 0.04), s) * fall(s, 0.06, 0.002) * 0.8
    arc = sine(glide(1900, 520, s, 0.06) * (1 + 0.03 * sine(61, s)), s) * fall(s, 0.07, 0.001) * (0.7 + 0.3 * sine(122, s))
    spark = hiss(s, 52, 2200, 11000) * fall(s, 0.022) * 1.7
    yield "splitterShot", outside(drive(mix(zap * 0.8, low, arc * 0.55, spark), 1.5), 0.16, seconds=1.5, half=0.2), SHOT + 0.5
    yield from handling("splitter", 61, 1.25)


def grenade():
    yield "grenadePin", mix(click(71, 3300, 0.25, 0.03, 0.8), (click(72, 4100, 0.2, 0.02, 0.5) * 0.6, 0.05)), HANDLING
    s = 0.3
    air = hiss(s, 73, 350, 1900) * np.sin(np.linspace(0, np.pi, len(time(s)))) ** 2
    yield "grenadeThrow", mix(air, (hiss(0.12, 74, 1500, 5000) * fall(0.12, 0.02) * 0.25, 0.05)), HANDLING
    s = 1.6
    front = hiss(s, 77, 900, 9000, 1) * fall(s, 0.02) * 3.4
    roar = hiss(s, 78, 130, 1300, 1) * fall(s, 0.11, 0.003) * 3.8
    blow = sine(glide(170, 42, s, 0.06), s) * fall(s, 0.15, 0.002) * 0.8
    rubble = hiss(s, 79, 900, 5000) * fall(s, 0.24, 0.12) * (np.random.default_rng(80).random(len(time(s))) > 0.985) * 5
    blast = drive(mix(front, roar, blow, rubble * 0.5), 2.0)
    yield "explosionGrenade", outside(blast, 0.26, seconds=2.4, half=0.36, bright=2400), BLAST


def steps():
    """Four of them, so that no foot sounds like the last."""
    for k in range(4):
        s, seed = 0.28, 100 + 10 * k
        rng = np.random.default_rng(seed)
        tone, pace = 1 + rng.uniform(-0.09, 0.09), 0.035 + rng.uniform(0, 0.02)
        heel = hiss(s, seed, 70 * tone, 330 * tone) * fall(s, 0.016, 0.001) * 1.3
        sole = hiss(s, seed + 1, 1100 * tone, 5200 * tone, 1) * fall(s, 0.013, 0.002) * 0.75
        yield f"stepConcrete{k + 1}", mix(heel, sole, (sole * 0.55, pace)), STEP


def body():
    yield "heal", tones([(523.3, 0), (659.3, 0.07), (784, 0.14), (1046.5, 0.21)], 0.16, soft=True), HIT - 2


def tones(notes, half, soft=False, length=0.9):
    """Bell-like notes: (pitch, start)."""
    def note(pitch):
        modes = [(pitch, 1, half), (pitch * 2.003, 0.35, half * 0.6), (pitch * 3.01, 0.16, half * 0.4)] + ([] if soft else [(pitch * 4.1, 0.14, half * 0.2), (pitch * 6.8, 0.08, half * 0.1)])
        return ring(length, modes, int(pitch)) * 0.4
    return mix(*[(note(pitch), start) for pitch, start in notes])


def marks():
    """What a player must know at once."""
    s = 0.12
    tick = hiss(s, 161, 1800, 9000) * fall(s, 0.006) * 1.4
    yield "enemySoundHit", mix(tick, ring(s, [(1480, 0.7, 0.011), (2350, 0.4, 0.008)], 162)), HIT
    low = drive(sine(glide(280, 95, 0.35, 0.03), 0.35) * fall(0.35, 0.045, 0.001), 3) * 0.55
    scale = [587.3, 698.5, 784, 880, 1046.5, 1174.7]
    for count in range(2, 6):
        rise = [(scale[k], 0.07 * k) for k in range(count)]
        yield f"combo{count}", mix(low * 0.8, tones(rise + [(scale[count - 1] * 2, 0.07 * (count - 1))], 0.11)), HIT + 1.5
    yield "firstBlood", mix(low, (low, 0.14), tones([(440, 0.14), (659.3, 0.14), (880, 0.28)], 0.2)), HIT + 1.5
    pop = sine(glide(420, 980, 0.12, 0.025), 0.12) * fall(0.12, 0.02, 0.002)
    yield "like", mix(pop * 0.6, (tones([(1318.5, 0), (1975.5, 0.06)], 0.07, soft=True, length=0.5), 0.04)), HIT - 3


def interface():
    def blip(pitch, half, air=0.25, s=0.12):
        return mix(sine(glide(pitch * 1.25, pitch, s, 0.008), s) * fall(s, half, 0.0008), hiss(s, int(pitch), 2500, 9000) * fall(s, 0.003) * air * 2)
    yield "click", blip(940, 0.011), CLICK
    yield "clickBack", blip(640, 0.012), CLICK
    yield "toggle", mix(blip(1180, 0.007), (blip(1480, 0.008) * 0.7, 0.045)), CLICK
    yield "start", mix(blip(520, 0.03, s=0.4), (tones([(784, 0), (1174.7, 0.06)], 0.1, length=0.6), 0.03), sine(glide(170, 62, 0.4, 0.03), 0.4) * fall(0.4, 0.05)), CLICK + 6
    s = 0.26
    air = hiss(s, 171, 700, 4200, 1)
    yield "open", mix(air * np.linspace(0, 1, len(air)) ** 2 * fall(s, 0.2) * 0.35, (blip(880, 0.016) * 0.8, 0.16)), CLICK
    yield "denied", mix(ring(0.2, [(196, 0.6, 0.04), (392, 0.8, 0.035), (588, 0.6, 0.025)], 172), (ring(0.25, [(185, 0.6, 0.05), (370, 0.8, 0.04), (555, 0.6, 0.03)], 173), 0.11)), CLICK + 2
    coins = [(click(180 + k, 3800 + 260 * k, 0.2, 0.025, 0.9) * 0.7, 0.055 * k) for k in range(4)]
    yield "reward", mix(*coins, (tones([(1046.5, 0), (1318.5, 0.07), (1568, 0.14)], 0.14), 0.08)), CLICK + 4


GROUPS = {"rifle": rifle, "sniper": sniper, "splitter": splitter, "compact": compact, "heavy": heavy, "carbine": carbine, "reaper": reaper,
          "grenade": grenade, "steps": steps, "character": body, "battle": marks, "ui": interface}


def build(path):
    for group, make in GROUPS.items():
        for name, sound, level in make():
            save(f"{path}{group}/{name}.ogg", faded(levelled(trimmed(sound), level)))


def trimmed(x, floor=0.0012):
    """Ends where it can no longer be heard."""
    heard = np.nonzero(np.abs(x) > floor * np.abs(x).max())[0]
    return x[:min(len(x), heard[-1] + 400)]
