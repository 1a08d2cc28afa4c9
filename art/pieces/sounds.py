"""All sound effects. Each folder is a group, and each file a sound with the name by which the game plays it."""
import numpy as np

from workshop.sound import band, convolved, drive, echoes, fall, faded, glide, hiss, levelled, mix, ring, save, sine, time

NAME = "sounds/"
YARD = dict(seconds=1.1, half=0.13, bright=3800, seed=5)     # the reverberation of the arena


# Loudness by kind, in decibels. What must be heard over a fight is louder than what accompanies it.
SHOT, BLAST, HANDLING, STEP, HIT, HURT, CLICK = -14, -10, -23, -19, -18, -13, -25


def outside(x, wet, **place):
    """Adds the yard's reverberation: the echoes of a near and a farther wall, and a soft tail."""
    tail = convolved(band(x, 120, 5000, 1), echoes(**{**YARD, **place})) * wet
    return mix(x, tail, (band(x, 200, 2500, 1) * wet * 0.5, 0.062), (band(x, 200, 1600, 1) * wet * 0.34, 0.117))


def click(seed, pitch, seconds=0.05, half=0.005, body=0.5):
    """Metal on metal."""
    modes = [(pitch, 1, half), (pitch * 1.47, 0.7, half * 0.8), (pitch * 2.09, 0.5, half * 0.7), (pitch * 2.83, 0.35, half * 0.5)]
    return mix(ring(seconds, modes, seed) * body, hiss(seconds, seed, 1500, 9000) * fall(seconds, 0.003) * 1.2)


def shot(seed, tone, blow, weight, half, crack=1.0):
    """tone: the gun's characteristic resonance; blow: the first and last pitch of the low thump; crack: loudness of the attack."""
    s = 0.5
    edge = hiss(s, seed, 1400, 4800, 1) * fall(s, 0.005) * 5 * crack
    roar = hiss(s, seed + 1, max(tone, 600), 3600, 1) * fall(s, half * 0.7) * 2.1 * crack
    body = hiss(s, seed + 2, tone * 0.85, tone * 1.2) * fall(s, half) * 2.3 + ring(s, [(tone, 0.8, half), (tone * 1.52, 0.4, half * 0.7)], seed)
    low = sine(glide(*blow, s, 0.018), s) * fall(s, half * 1.6, 0.0015) * weight
    return band(drive(mix(edge, roar, body, low), 1.7), None, 5500)


def rifle():
    """A dry, hollow bang."""
    near = mix(shot(11, 310, (200, 85), 0.7, 0.021, 1.1), (knock("rifle", 12) * 0.2, 0.03))
    yield "rifleShot", outside(near, 0.13, half=0.13), SHOT
    yield from handling("rifle", 21)


def sniper():
    """The hardest crack, a deep boom after it, and the echo of a far wall."""
    near = mix(shot(31, 230, (240, 52), 0.95, 0.05, 1.7), (shot(32, 230, (120, 40), 1.0, 0.06, 0) * 0.5, 0.05))
    far = band(near, 150, 1200, 1)
    yield "sniperShot", outside(mix(near, (far * 0.3, 0.24), (far * 0.16, 0.43)), 0.22, seconds=2.0, half=0.26, bright=2400), SHOT + 1.5
    yield from handling("sniper", 41)


def compact():
    """A small calibre: a short, nasal bark, so that fourteen shots a second can be told apart."""
    near = mix(shot(201, 740, (300, 150), 0.3, 0.012, 0.9), (knock("compact", 202) * 0.25, 0.02))
    yield "compactShot", outside(near, 0.08, seconds=0.8, half=0.08), SHOT - 1.5
    yield from handling("compact", 205)


def heavy():
    """A deep thud, and the clank of a heavy bolt after it."""
    near = mix(shot(231, 165, (190, 62), 0.8, 0.034, 1.1), (knock("heavy", 232) * 0.55, 0.045))
    yield "heavyShot", outside(near, 0.16, seconds=1.3, half=0.16, bright=2400), SHOT + 0.5
    yield from handling("heavy", 235)


def carbine():
    """A whip crack with a wooden knock and a long answer."""
    near = mix(shot(261, 440, (220, 75), 0.65, 0.026, 1.5), (knock("carbine", 262) * 0.8, 0.035), (knock("carbine", 263) * 0.4, 0.11))
    yield "carbineShot", outside(near, 0.2, seconds=1.7, half=0.22, bright=3000), SHOT + 1
    yield from handling("carbine", 266)


def reaper():
    """A shot with a falling growl of two detuned tones in it."""
    s = 0.4
    sweep = glide(1050, 210, s, 0.026)
    growl = drive(sine(sweep, s) + sine(sweep * 1.07, s) + sine(sweep * 0.5, s) * 0.7, 3) * fall(s, 0.04, 0.001)
    yield "reaperShot", outside(mix(shot(291, 550, (190, 72), 0.75, 0.014, 1.2), growl * 0.75), 0.14, seconds=1.3, half=0.16), SHOT
    yield from handling("reaper", 295)


# What a gun is made of: the tones of a struck part, how long they ring, the noise of the contact, the pitch of its weight.
MAKES = {
    "rifle": ((1050, 1640, 2500), 0.006, (600, 3200), 230),             # plastic
    "compact": ((2350, 3460, 4910), 0.018, (1900, 6500), 380),          # thin sheet
    "heavy": ((520, 870, 1350, 2150), 0.028, (300, 2600), 85),          # an iron box of rounds
    "carbine": ((400, 715, 1160), 0.012, (220, 1300), 140),             # wood
    "sniper": ((1320, 3640), 0.05, (900, 4200), 110),                   # solid steel
    "splitter": ((1800, 1880, 2700), 0.03, (3000, 7000), 240),          # glass and a coil
    "reaper": ((980, 1166, 1960), 0.07, (500, 1600), 160),              # gold and bone
}


def knock(weapon, seed, pitch=1.0, strength=1.0):
    """Two parts of a gun that knock together."""
    tones_, half, (low, high), weight = MAKES[weapon]
    s = 0.25
    modes = [(tone * pitch, 0.7 ** k, half * 0.8 ** k) for k, tone in enumerate(tones_)]
    thud = sine(glide(weight * 1.6, weight, s, 0.01), s) * fall(s, 0.016, 0.001)
    return mix(ring(s, modes, seed) * 0.5, hiss(s, seed, low, high) * fall(s, 0.004) * 1.1, thud * strength * 0.6)


def handling(weapon, seed):
    """The sounds of handling a gun, one for each sound event of the hands' clips."""
    _, _, (low, high), _ = MAKES[weapon]

    def slide(k, s, loudness):
        return hiss(s, seed + k, low, high) * np.sin(np.linspace(0, np.pi, len(time(s)))) ** 2 * loudness

    def rattle(k, start):
        """The rattle of a belt's rounds or the hum of an energy weapon; nothing for other guns."""
        if weapon == "heavy":
            return [(knock("compact", seed + k + n, 0.8 + 0.07 * n, 0) * (0.4 - 0.05 * n), start + 0.024 * n + 0.009 * (n % 2)) for n in range(6)]
        if weapon in ("splitter", "reaper"):
            s, (first, last) = 0.2, {"splitter": (420, 1500), "reaper": (330, 120)}[weapon]
            hum = sine(glide(first, last, s, 0.06) * (1 + 0.04 * sine(47, s)), s) * np.sin(np.linspace(0, np.pi, len(time(s))))
            return [(drive(hum, 2) * 0.3, start)]
        return []

    yield f"{weapon}TakeOut", mix(slide(1, 0.22, 0.4), (knock(weapon, seed + 2), 0.15), *rattle(3, 0.12)), HANDLING
    yield f"{weapon}Ready", mix(knock(weapon, seed + 4, 1.15, 0.4), (knock(weapon, seed + 5, 1.3, 0.3) * 0.7, 0.05)), HANDLING
    yield f"{weapon}MagazineOut", mix(knock(weapon, seed + 6, 1.08, 0.5) * 0.8, (slide(7, 0.14, 0.5), 0.02), *rattle(8, 0.04)), HANDLING
    yield f"{weapon}MagazineIn", mix(slide(8, 0.09, 0.35), (knock(weapon, seed + 9, 0.92, 1.5), 0.075), *rattle(10, 0.09)), HANDLING + 1
    yield f"{weapon}BoltBack", mix(slide(11, 0.1, 0.5), (knock(weapon, seed + 12), 0.07)), HANDLING + 1
    yield f"{weapon}BoltForward", mix(slide(13, 0.07, 0.4), (knock(weapon, seed + 14, 0.88, 1.3), 0.05)), HANDLING + 1.5


def splitter():
    """A falling zap over a deep blow."""
    s = 0.6
    sweep = glide(2000, 95, s, 0.035)
    zap = sine(sweep + sine(sweep * 1.51, s) * sweep * 0.7, s) * fall(s, 0.06, 0.001)
    low = sine(glide(220, 50, s, 0.04), s) * fall(s, 0.06, 0.002) * 0.8
    arc = sine(glide(1500, 610, s, 0.07) * (1 + 0.03 * sine(61, s)), s) * fall(s, 0.09, 0.001) * (0.6 + 0.4 * sine(31, s))
    spark = hiss(s, 52, 1600, 4800) * fall(s, 0.012) * 1.2
    yield "splitterShot", outside(band(drive(mix(zap * 0.9, low, arc * 1.1, spark), 1.5), None, 5000), 0.16, seconds=1.5, half=0.2), SHOT + 0.5
    yield from handling("splitter", 61)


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
    """Four footsteps for each ground, so that two in a row can differ."""
    for k in range(4):
        s, seed = 0.3, 100 + 10 * k
        rng = np.random.default_rng(seed)
        tone, pace = 1 + rng.uniform(-0.09, 0.09), 0.035 + rng.uniform(0, 0.02)
        heel = hiss(s, seed, 70 * tone, 330 * tone) * fall(s, 0.016, 0.001) * 1.3
        sole = hiss(s, seed + 1, 900 * tone, 3600 * tone, 1) * fall(s, 0.013, 0.002) * 0.75
        yield f"stepConcrete{k + 1}", mix(heel, sole, (sole * 0.55, pace)), STEP

        # Snow gives way in many small cracks, then is pressed together.
        grains = (rng.random(len(time(s))) > 0.93) * hiss(s, seed + 2, 500 * tone, 2600 * tone, 1) * 3
        press = np.sin(np.linspace(0, np.pi, len(time(s))) ** 0.8) ** 2
        yield f"stepSnow{k + 1}", mix(heel * 0.45, band(grains * press, 350, 3200), (hiss(0.12, seed + 3, 300, 1100) * fall(0.12, 0.02, 0.03) * 0.5, 0.1 + pace)), STEP

        plate = [(185 * tone, 1, 0.05), (420 * tone, 0.8, 0.045), (765 * tone, 0.5, 0.035), (1290 * tone, 0.3, 0.025)]
        yield f"stepSteel{k + 1}", mix(heel * 0.6, sole * 0.5, ring(s, plate, seed) * 0.5, (ring(0.2, plate, seed + 4) * 0.22, pace * 1.4)), STEP

        # A hard heel on a hard stone, then the ball of the foot.
        tap = mix(ring(0.12, [(880 * tone, 0.8, 0.007), (1620 * tone, 0.5, 0.005)], seed), hiss(0.12, seed + 5, 600, 3000) * fall(0.12, 0.004) * 1.2)
        yield f"stepStone{k + 1}", mix(heel * 0.5, tap, (tap * 0.4, pace * 1.6), (sole * 0.3, pace * 1.6)), STEP


def body():
    yield "heal", tones([(523.3, 0), (659.3, 0.07), (784, 0.14), (1046.5, 0.21)], 0.16, soft=True), HIT - 2


def tones(notes, half, soft=False, length=0.9):
    """Bell-like notes: (pitch, start)."""
    def note(pitch):
        modes = [(pitch, 1, half), (pitch * 2.003, 0.35, half * 0.6), (pitch * 3.01, 0.16, half * 0.4)] + ([] if soft else [(pitch * 4.1, 0.14, half * 0.2), (pitch * 6.8, 0.08, half * 0.1)])
        return ring(length, modes, int(pitch)) * 0.4
    return mix(*[(note(pitch), start) for pitch, start in notes])


def marks():
    """The signals that tell the player of hits, kills and death."""
    # Dull thuds: the player's body takes a hit.
    for k in range(3):
        s, seed = 0.25, 120 + 10 * k
        body = hiss(s, seed, 230, 700, 1) * fall(s, 0.02, 0.001) * 2.2
        cloth = hiss(s, seed + 1, 700, 2200, 1) * fall(s, 0.008) * 0.5
        blow = sine(glide(340 - 25 * k, 140 - 10 * k, s, 0.02), s) * fall(s, 0.03, 0.001) * 0.8
        yield f"hit{k + 1}", band(drive(mix(body, cloth, blow), 1.8), None, 2200), HURT
    # The knees, then the body with all it carries.
    s = 0.5
    drop = [(hiss(s, 150 + k, 150, 650, 1) * fall(s, 0.03 + 0.01 * k, 0.002) * loudness, start)
            for k, (start, loudness) in enumerate(((0.0, 1.1), (0.16, 0.6), (0.3, 1.5)))]
    gear = [(hiss(0.15, 155 + k, 700, 2400) * fall(0.15, 0.02, 0.004) * 0.3, start) for k, start in enumerate((0.17, 0.31, 0.38))]
    fade = sine(glide(190, 52, 0.9, 0.12), 0.9) * fall(0.9, 0.14, 0.002)
    yield "death", drive(mix(*drop, *gear, fade * 0.9, (sine(glide(120, 48, s, 0.03), s) * fall(s, 0.06, 0.002), 0.3)), 1.6), HURT + 1
    s = 0.12
    tick = hiss(s, 161, 1800, 9000) * fall(s, 0.006) * 1.4
    yield "enemySoundHit", mix(tick, ring(s, [(1480, 0.7, 0.011), (2350, 0.4, 0.008)], 162)), HIT
    # A kill is one clear note with its fifth. The notes of kill streaks rise.
    stroke = ring(0.4, [(1174.7, 1, 0.045), (1762, 0.7, 0.04), (2349, 0.35, 0.025)], 163)
    yield "kill", mix(hiss(0.1, 164, 900, 4500) * fall(0.1, 0.004), stroke * 0.5, (stroke * 0.8, 0.07)), HIT + 3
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
    """Cuts a sound off where it can no longer be heard."""
    heard = np.nonzero(np.abs(x) > floor * np.abs(x).max())[0]
    return x[:min(len(x), heard[-1] + 400)]
