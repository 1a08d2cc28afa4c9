"""The music of the lobby and of battles, and the phrases that end a battle."""
from workshop.music import Song, bell, clap, hat, kick, rim, rise, snare, tom, voice
from workshop.sound import faded, levelled, save

NAME = "sounds/music/"
LEVEL = -17     # the loudness of the loudest ten seconds, in decibels


def melody(text, start, play):
    """Bars parted by "|", notes as "E5:1.5" (beats), "-:1" for a rest. play(name, beats, beat)."""
    beat = start * 4
    for bar in text.split("|"):
        for word in bar.split():
            name, beats = word.split(":")
            if name != "-":
                play(name, float(beats), beat)
            beat += float(beats)
    assert abs(beat - start * 4 - 4 * len(text.split("|"))) < 1e-6, f"A bar of {text!r} has not four beats."


# Each piece begins softly, because the game fades it in, and has an end. The game plays the pieces of a place at random.
LOBBY = (
    dict(   # Easy and confident, A minor
        pace=94, swing=0.16, kicks=((0, 2.5), (0, 1.75, 2.5)), bass=((0, 1.4), (1.5, 0.4), (2.5, 1.2)), last="A2 G3 C4 E4 B4",
        a="A2 G3 C4 E4 B4|F2 A3 C4 E4 G4|C3 G3 C4 E4 D5|G2 B3 D4 E4 A4|A2 G3 C4 E4 B4|F2 A3 C4 E4 G4|D3 F3 A3 C4 E4|E2 G#3 B3 D4 E4",
        b="F2 A3 C4 E4 G4|G2 B3 D4 F4 A4|E2 G3 B3 D4 E4|A2 G3 C4 E4 B4|D3 F3 A3 C4 E4|G2 F3 B3 D4 E4|C3 G3 B3 E4 D5|E2 G#3 B3 D4 E4",
        breath="F2 A3 C4 E4 G4|F2 A3 C4 E4 G4|D3 F3 A3 C4 E4|D3 F3 A3 C4 E4|F2 A3 C4 E4 G4|G2 B3 D4 E4 A4|E2 A3 B3 D4 E4|E2 G#3 B3 D4 E4",
        tune_a="E5:1.5 D5:0.5 C5:1 B4:1|A4:2.5 C5:0.5 D5:1|E5:1.5 G5:0.5 E5:1 D5:1|D5:3 -:1|E5:1.5 D5:0.5 C5:1 B4:1|C5:1.5 D5:0.5 E5:1 A5:1|F5:1.5 E5:0.5 D5:1 C5:1|B4:2.5 -:1.5",
        tune_b="A4:0.5 C5:0.5 E5:1 D5:2|B4:0.5 D5:0.5 F5:1 E5:2|G4:0.5 B4:0.5 E5:1 D5:1 B4:1|C5:3 -:1|F5:1.5 E5:0.5 D5:1 A4:1|B4:1.5 C5:0.5 D5:2|E5:1.5 D5:0.5 B4:1 G4:1|G#4:1 B4:1 D5:1.5 -:0.5",
        answer="-:2 G4:0.5 A4:0.5 C5:1|-:2 E4:0.5 G4:0.5 A4:1|-:3 G4:1|B4:0.5 A4:0.5 G4:1 -:2|-:2 G4:0.5 A4:0.5 C5:1|-:2 G4:0.5 A4:0.5 E5:1|-:2 A4:1 F4:1|G#4:1 B4:1 E5:1.5 -:0.5"),
    dict(   # Slower and wider, D minor
        pace=88, swing=0.1, kicks=((0, 1.5, 3.5), (0, 2.75)), bass=((0, 0.9), (1.5, 1.3), (3.5, 0.4)), last="D3 F3 A3 C4 E4",
        a="D3 F3 A3 C4 E4|Bb2 F3 A3 C4 D4|F2 A3 C4 E4 G4|C3 G3 A3 D4 E4|D3 F3 A3 C4 E4|Bb2 F3 A3 C4 D4|G2 F3 Bb3 D4 F4|A2 G3 C#4 E4 G4",
        b="Bb2 F3 A3 C4 D4|C3 G3 A3 D4 E4|A2 G3 C4 E4 G4|D3 F3 A3 C4 E4|G2 F3 Bb3 D4 F4|C3 G3 A3 D4 E4|F2 A3 C4 E4 G4|A2 G3 C#4 E4 G4",
        breath="Bb2 F3 A3 C4 D4|Bb2 F3 A3 C4 D4|G2 F3 Bb3 D4 F4|G2 F3 Bb3 D4 F4|Bb2 F3 A3 C4 D4|C3 G3 A3 D4 E4|A2 G3 D4 E4 G4|A2 G3 C#4 E4 G4",
        tune_a="A4:1 F5:1.5 E5:0.5 D5:1|D5:1.5 C5:0.5 A4:2|G4:0.5 A4:0.5 C5:1.5 A4:0.5 G4:1|E4:1 G4:2 -:1|A4:1 F5:1.5 G5:0.5 E5:1|F5:1 D5:1 C5:1 A4:1|Bb4:1.5 D5:0.5 F5:1 D5:1|C#5:2.5 -:1.5",
        tune_b="D5:0.5 F5:0.5 A5:1 F5:2|E5:0.5 G5:0.5 E5:1 D5:2|C5:0.5 E5:0.5 G5:1 E5:1 C5:1|D5:3 -:1|Bb4:1.5 D5:0.5 G5:1 F5:1|E5:1.5 D5:0.5 C5:2|A4:1 C5:1 E5:1 G5:1|E5:1 C#5:1 A4:1.5 -:0.5",
        answer="-:2 A4:0.5 C5:0.5 D5:1|-:2 F4:0.5 A4:0.5 C5:1|-:3 C5:1|G4:0.5 A4:0.5 C5:1 -:2|-:2 A4:0.5 C5:0.5 E5:1|-:2 F4:0.5 A4:0.5 D5:1|-:2 D5:1 G4:1|A4:1 C#5:1 E5:1.5 -:0.5"),
)
BATTLE = (
    dict(   # Driving, E minor
        pace=128, kicks=((0, 0.75, 2.5), (0, 1.5, 2.25, 2.75)), gaps=(1, 4, 9, 12), figures=((0, 2, 1, 2, 0, 2, 1, 2), (2, 1, 0, 1, 2, 1, 0, 1)), last="E2 B3 E4 G4",
        a="E2 B3 E4 G4|E2 B3 E4 G4|C2 C4 E4 G4|D2 A3 D4 F#4|E2 B3 E4 G4|E2 B3 E4 G4|A2 C4 E4 A4|B1 B3 D#4 F#4",
        b="C2 C4 E4 G4|D2 D4 F#4 A4|E2 B3 E4 G4|G2 B3 D4 G4|C2 C4 E4 G4|D2 D4 F#4 A4|B1 B3 E4 F#4|B1 B3 D#4 F#4",
        half="E2 B3 E4 G4|C2 C4 E4 G4|A2 C4 E4 A4|B1 B3 D#4 F#4|E2 B3 E4 G4|C2 C4 E4 G4|F#2 C4 E4 A4|B1 B3 D#4 A4",
        call="E4:0.75 E4:0.25 G4:0.5 B4:1.5 A4:1|G4:0.5 F#4:0.5 E4:3|E4:0.75 E4:0.25 G4:0.5 C5:1.5 B4:1|A4:1 F#4:1 D4:2|E4:0.75 E4:0.25 G4:0.5 B4:1 D5:1.5|B4:0.5 A4:0.5 B4:3|C5:1.5 B4:0.5 A4:1 E4:1|F#4:2 D#4:1 F#4:1",
        high="G4:1.5 E4:0.5 G4:1 C5:1|D5:1.5 A4:0.5 F#4:2|E5:1.5 D5:0.5 B4:1 G4:1|D5:3 B4:1|G4:1.5 E4:0.5 G4:1 C5:1|D5:1 E5:1 F#5:2|E5:2 F#5:1 E5:1|D#5:3 -:1",
        sings="B4:4|C5:2 G4:2|A4:2 E5:2|D#5:4|E5:4|G5:2 E5:2|A4:2 C5:2|B4:3 -:1"),
    dict(   # Heavier, D minor
        pace=118, kicks=((0, 1.5, 2.5), (0, 0.75, 2.25, 3.5)), gaps=(2, 5, 10, 12), figures=((0, 1, 2, 1, 0, 1, 2, 2), (2, 0, 1, 0, 2, 0, 1, 1)), last="D2 A3 D4 F4",
        a="D2 A3 D4 F4|D2 A3 D4 F4|Bb1 Bb3 D4 F4|C2 C4 E4 G4|D2 A3 D4 F4|F2 C4 F4 A4|G2 Bb3 D4 G4|A1 A3 C#4 E4",
        b="Bb1 Bb3 D4 F4|C2 C4 E4 G4|D2 A3 D4 F4|F2 C4 F4 A4|Bb1 Bb3 D4 F4|C2 C4 E4 G4|A1 A3 D4 E4|A1 A3 C#4 E4",
        half="D2 A3 D4 F4|Bb1 Bb3 D4 F4|G2 Bb3 D4 G4|A1 A3 C#4 E4|D2 A3 D4 F4|Bb1 Bb3 D4 F4|E2 Bb3 D4 G4|A1 C#4 E4 G4",
        call="D4:1 F4:0.5 A4:1.5 G4:0.5 F4:0.5|E4:0.5 F4:0.5 D4:3|F4:1 A4:0.5 D5:1.5 C5:1|C5:0.5 Bb4:0.5 G4:1 E4:2|D4:1 F4:0.5 A4:1.5 D5:1|C5:0.5 D5:0.5 A4:3|Bb4:1.5 A4:0.5 G4:1 D4:1|E4:2 C#4:1 E4:1",
        high="F4:1.5 D4:0.5 F4:1 Bb4:1|C5:1.5 G4:0.5 E4:2|D5:1.5 C5:0.5 A4:1 F4:1|C5:3 A4:1|F4:1.5 D4:0.5 F4:1 Bb4:1|C5:1 D5:1 E5:2|D5:2 E5:1 D5:1|C#5:3 -:1",
        sings="A4:4|Bb4:2 F4:2|G4:2 D5:2|C#5:4|D5:4|F5:2 D5:2|E5:2 Bb4:2|A4:3 -:1"),
)


def bars_of(text):
    return [bar.split() for bar in text.split("|")]


def lobby(pace, swing, kicks, bass, last, a, b, breath, tune_a, tune_b, answer):
    """Form: A (bare), A (with the tune), B, A (full), a breath, the last chord."""
    song = Song(pace, 43, swing)
    chords = bars_of("|".join((a, a, b, a, breath)))

    for bar in range(40):
        part, first = bar // 8, bar * 4
        if part in (1, 2, 3):
            for beat in kicks[bar % 2]:
                song.put(kick(50, 0.7), first + beat, 0.46)
                song.kicks.append(first + beat)
            for beat in (1, 3):
                song.put(snare(0.55, 0.026), first + beat, 0.36, 0.05, 0.25)
        if part == 4 or part == 0 and bar >= 4:
            for beat in (1, 3):
                song.put(rim(), first + beat, 0.2, 0.15, 0.4)
        if part in (1, 2, 3) or bar in (6, 7):
            for k in range(8):
                song.put(hat(0.03 if k == 5 else 0.01), first + k / 2, (0.12, 0.2)[k % 2], 0.3)
                if part == 3:
                    song.put(hat(0.006, 214), first + k / 2 + 0.25, 0.07, -0.35)
    duck = song.ducked(0.25)

    for bar, (root, *upper) in enumerate(chords):
        part, first = bar // 8, bar * 4
        for k, name in enumerate(upper):
            song.put(voice(name, 4 * song.beat, "saw", 0.5, 9, 0.7, 750, 1500 if part != 2 else 2200, 1.5, (-7, 5, -2, 8), seed=k), first, 0.125, 0, 0.5)
        for beat, beats in bass if part in (1, 2, 3) else [(0, 3.4)]:
            song.put(voice(root, beats * song.beat, "saw", 0.008, 1.2, 0.06, 260, 1100, 0.09), first + beat, 0.42)
        if part in (1, 3):      # the electric piano answers off the beat
            for beat in (1.5, 3.5) if bar % 2 else (1.5, 2.75):
                for k, name in enumerate(upper[:3]):
                    song.put(bell(name, 0.9, 0.16, 0.6), first + beat, 0.15, -0.3 + 0.1 * k, 0.35)
        # A figure of broken chords runs through, thin where the tune is.
        order = (0, 2, 1, 3, 2, 1, 3, 2) if bar % 2 else (0, 1, 2, 3, 1, 2, 3, 1)
        for k, step in enumerate(order):
            if part in (1, 3) and k % 2 == 0 and k:
                continue
            name = upper[step][:-1] + str(int(upper[step][-1]) + 1)
            song.put(bell(name, 1.0, 0.14, 0.8), first + k / 2, 0.19 if part in (0, 4) else 0.13, 0.45 * (-1) ** k, 0.7)
    root, *upper = last.split()
    song.put(voice(root, 6 * song.beat, "saw", 0.008, 1.2, 0.8, 260, 1100, 0.09), 160, 0.42)
    for k, name in enumerate(upper):
        song.put(voice(name, 5 * song.beat, "saw", 0.3, 1.5, 1.5, 750, 1500, 1.5, (-7, 5, -2, 8), seed=k), 160, 0.125, 0, 0.5)
        song.put(bell(name, 2.0, 0.3, 0.8), 160 + k / 2, 0.19, 0.45 * (-1) ** k, 0.7)
    song.dry *= duck
    song.wet *= duck

    def lead(name, beats, beat):
        song.put(voice(name, beats * song.beat * 0.92, "square", 0.03, 2.5, 0.14, 1100, 3200, 0.25, (-4, 4), 1.0), beat, 0.3, 0, 0.55)

    def soft(name, beats, beat):
        song.put(bell(name, 1.4, 0.26, 0.5), beat, 0.26, 0.25, 0.8)

    melody(tune_a, 8, lead)
    melody(tune_b, 16, lead)
    melody(tune_a, 24, lead)
    melody(answer, 24, soft)
    melody(answer, 32, soft)
    for bar in (8, 24):
        song.put(rise(2 * song.beat), bar * 4 - 2, 0.1, 0, 0.4)
    return song.finished(repeat=0.42, share=0.26)


def battle(pace, kicks, gaps, figures, last, a, b, half, call, high, sings):
    """Form: A, A with the call, B, half time, B, A, the last stroke."""
    song = Song(pace, 50)
    chords = bars_of("|".join((a, a, b, half, b, a)))

    for bar in range(1, 48):
        part, first = bar // 8, bar * 4
        if part == 3:
            song.put(kick(), first, 0.66)
            song.put(snare(1.0, 0.06), first + 2, 0.4, 0, 0.6)
            song.kicks.append(first)
            for k in range(4):
                song.put(hat(0.014), first + k, 0.14, 0.3)
        else:
            for beat in kicks[bar % 2]:
                song.put(kick(), first + beat, 0.66)
                song.kicks.append(first + beat)
            for beat in (1, 3):
                song.put(snare(), first + beat, 0.42, 0, 0.25)
                if part in (2, 4):
                    song.put(clap(), first + beat, 0.26, -0.1, 0.4)
            for k in range(16):
                song.put(hat(0.04 if k == 10 else 0.009, 204 + k % 3), first + k / 4, (0.085, 0.03, 0.055, 0.03)[k % 4], 0.3)
        if bar % 8 == 7:
            for k, tone in enumerate((196, 165, 165, 130, 110, 98)):
                song.put(tom(tone), first + 2.5 + k / 4, 0.42, -0.5 + 0.2 * k, 0.3)
        if bar % 8 == 0 or bar == 1:
            song.put(hat(0.35, 220), first, 0.17, -0.2, 0.5)
    duck = song.ducked(0.4, 0.05)

    for bar, (root, *upper) in enumerate(chords):
        part, first = bar // 8, bar * 4
        for k in range(16):     # the bass runs in sixteenths, with gaps that swing it
            if part == 3 and k not in (0, 3, 6, 12) or part != 3 and k in gaps:
                continue
            name = root[:-1] + str(int(root[-1]) + 1) if k in (6, 14) and part != 3 else root
            song.put(voice(name, 0.2 * song.beat, "saw", 0.003, 0.25, 0.03, 260, 1500 if k % 4 == 0 else 800, 0.04, (-5, 5)), first + k / 4, 0.42)
        for k, name in enumerate(upper):
            song.put(voice(name, 3.9 * song.beat, "saw", 0.12 if part != 3 else 0.6, 6, 0.3, 600, 1800 if part in (2, 4) else 1100, 0.8, (-8, 6, -3, 9), seed=k), first, 0.1, 0, 0.45)
        if part != 3:           # short strokes of strings
            for k, step in enumerate(figures[part in (2, 4)]):
                name = upper[step][:-1] + str(int(upper[step][-1]) + (1 if part in (2, 4) else 0))
                song.put(voice(name, 0.3 * song.beat, "saw", 0.012, 0.18, 0.06, 900, 3200, 0.06, (-6, 0, 7), seed=k), first + k / 2, 0.26 if k % 4 == 0 else 0.19, 0, 0.4)
    for sound, volume in ((kick(), 0.66), (tom(98), 0.42), (hat(0.35, 220), 0.17)):
        song.put(sound, 192, volume, 0, 0.4)
    for k, name in enumerate(last.split()):
        song.put(voice(name, 2.5 * song.beat, "saw", 0.01, 0.5, 0.6, 600, 2400, 0.3, (-8, 6, -3, 9), seed=k), 192, 0.3 if k else 0.42, 0, 0.6)
    song.dry *= duck
    song.wet *= duck

    def brass(name, beats, beat):
        for octave, volume in ((0, 0.3), (-1, 0.2)):
            low = name[:-1] + str(int(name[-1]) + octave)
            song.put(voice(low, beats * song.beat * 0.9, "saw", 0.035, 2.5, 0.1, 700, 2600, 0.3, (-5, 4, 9), 0.6), beat, volume, 0, 0.45)

    def choir(name, beats, beat):
        song.put(voice(name, beats * song.beat, "soft", 0.25, 6, 0.5, 900, 1800, 1, (-9, -3, 4, 10), 1.2), beat, 0.42, 0, 0.9)

    melody(call, 8, brass)
    melody(high, 16, brass)
    melody(sings, 24, choir)
    melody(high, 32, brass)
    melody(call, 40, brass)
    for bar in (1, 8, 16, 32, 48):
        song.put(rise(4 * song.beat), bar * 4 - 4, 0.1, 0, 0.4)
    return song.finished(1.6, 0.26, 5000, repeat=0.3, share=0.22)


def phrase(pace, bars, chords, line, shape):
    """A few bars that end and are not repeated. chords: (beat, beats, names)."""
    song = Song(pace, bars)
    for beat, beats, names in chords:
        for k, name in enumerate(names.split()):
            song.put(voice(name, beats * song.beat, "saw", 0.03, 1.6, 0.5, 600, 2600, 0.5, (-7, 5, -2, 8), seed=k), beat, 0.17, 0, 0.5)
        song.put(kick(50), beat, 0.45)
        song.put(tom(98), beat, 0.3, 0, 0.5)
    melody(line, 0, lambda name, beats, beat: song.put(voice(name, beats * song.beat * 0.95, shape, 0.02, 1.4, 0.3, 800, 3000, 0.3, (-5, 5), 0.7), beat, 0.36, 0, 0.6))
    return song.finished(2.0, 0.35, share=0.28)


def build(path):
    for name, make, pieces in (("lobby", lobby, LOBBY), ("battle", battle, BATTLE)):
        for index, piece in enumerate(pieces, 1):
            save(f"{path}{name}{index}.ogg", faded(levelled(make(**piece), LEVEL, 10, 0.95), end=1.5), 5)
    ends = {
        "victory": (132, 4, [(0, 0.7, "A2 E3 A3 C#4"), (1, 0.7, "D3 A3 D4 F#4"), (2, 1.4, "E3 B3 E4 G#4"), (4, 6, "A2 E3 A3 C#4 E4 A4")],
                    "A4:0.5 A4:0.5 D5:1 E5:1.5 G#5:0.5|A5:4|-:4|-:4", "pulse"),
        "defeat": (96, 3, [(0, 1.8, "D3 A3 D4 F4"), (2, 1.8, "Bb2 F3 Bb3 D4"), (4, 4, "A2 E3 A3 D4")], "A4:1.5 G4:0.5 F4:1 D4:1|E4:3 -:1|-:4", "soft"),
    }
    for name, (pace, bars, chords, line, shape) in ends.items():
        save(f"{path}{name}.ogg", faded(levelled(phrase(pace, bars, chords, line, shape), -15, 0.4), end=0.4))
