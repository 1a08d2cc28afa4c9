"""Instruments and a tape to put their notes on. The tape is a ring: what rings on beyond its end is heard at its start."""
import numpy as np

from workshop.sound import RATE, band, echoes, fall, glide, hiss, samples, sine, time

STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name):
    """"A4", "F#3", "Bb5" in hertz."""
    step = STEPS[name[0]] + name.count("#") - name[1:].count("b")
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


class Song:
    def __init__(self, pace, bars, swing=0.0):
        """pace: beats a minute, four a bar. swing: how late every second sixteenth comes, in parts of it."""
        self.beat, self.bars, self.swing = 60 / pace, bars, swing
        self.length = samples(bars * 4 * self.beat)
        self.dry, self.wet = np.zeros((self.length, 2)), np.zeros((self.length, 2))
        self.kicks = []

    def put(self, sound, beat, volume=1.0, pan=0.0, room=0.0):
        """beat: from the start of the song; pan: -1 left to 1 right; room: how much of it echoes."""
        if self.swing and round(beat * 4) % 2 == 1:
            beat += self.swing / 4
        if sound.ndim == 1:
            angle = (pan + 1) * np.pi / 4
            sound = sound[:, None] * (np.cos(angle), np.sin(angle))
        at, sound = samples(beat * self.beat) % self.length, sound * volume
        while len(sound):
            now, sound = sound[:self.length - at], sound[self.length - at:]
            self.dry[at:at + len(now)] += now
            if room:
                self.wet[at:at + len(now)] += now * room
            at = 0

    def ducked(self, depth=0.35, half=0.07):
        """A volume curve that dips at every bass drum so far."""
        curve = np.ones(self.length)
        dip = 1 - depth * 0.5 ** (time(0.5) / half)
        for beat in self.kicks:
            at = (samples(beat * self.beat) + np.arange(len(dip))) % self.length
            curve[at] = np.minimum(curve[at], dip)
        return curve[:, None]

    def finished(self, seconds=2.2, half=0.42, bright=4200, seed=7, repeat=0.0, share=0.3):
        """repeat: how loud an echo after three eighths is, thrown from side to side."""
        wet = self.wet
        step = samples(1.5 * self.beat)
        for k in range(1, 5) if repeat else ():
            wet = wet + np.roll(self.wet[:, ::-1] if k % 2 else self.wet, step * k, axis=0) * repeat ** k
        answer = np.zeros((self.length, 2))
        tail = echoes(seconds, half, bright, seed, 0.02, stereo=True)
        answer[:len(tail)] = tail
        room = np.fft.irfft(np.fft.rfft(band(wet, 160, None, 1), axis=0) * np.fft.rfft(answer, axis=0), self.length, axis=0)
        out = self.dry + (room + (wet - self.wet) * 0.5) * share
        # Clear on small loudspeakers: less of the lowest tones, more of what carries the tune.
        pitches = np.maximum(np.fft.rfftfreq(self.length, 1 / RATE), 1)
        shelf = 1 + 0.9 / (1 + (1100 / pitches) ** 2) - 0.35 / (1 + (pitches / 110) ** 2)
        shelf /= np.sqrt(1 + (pitches / 7000) ** 2)
        return np.fft.irfft(np.fft.rfft(out, axis=0) * shelf[:, None], self.length, axis=0)


TABLE = 2048
_tables = {}


def table(shape, tone, bright):
    """One wave of a pitch, without what lies above `bright`."""
    key = shape, round(tone, 1), round(bright)
    if key not in _tables:
        k = np.arange(1, min(TABLE // 2, int(RATE * 0.45 / tone)) + 1)
        height = {"saw": 1 / k, "square": (k % 2) / k, "soft": 1 / k ** 2 * (k % 2) + (k == 2) * 0.2, "pulse": np.abs(np.sin(np.pi * k * 0.28)) / k * 1.3}[shape]
        wave = np.zeros(TABLE // 2 + 1, complex)
        wave[1:len(k) + 1] = -1j * height / np.sqrt(1 + (k * tone / bright) ** 4)
        cycle = np.fft.irfft(wave, TABLE) * TABLE / 2
        _tables[key] = np.append(cycle, cycle[0])
    return _tables[key]


def voice(name, seconds, shape="saw", attack=0.01, half=1.0, release=0.1, dark=500, bright=3000, shut=0.2, detune=(0,), vibrato=0.0, seed=0):
    """A note that begins bright and darkens with half-life `shut`. detune: cents of each of its strings, spread from left to right."""
    tone, length = pitch(name) if isinstance(name, str) else name, seconds + release
    t = time(length)
    shape_of = np.minimum(1, t / attack) * 0.5 ** (t / half)
    shape_of *= np.clip((length - t) / release, 0, 1) ** 1.5
    light = 0.5 ** (t / shut)
    low, high = table(shape, tone, dark), table(shape, tone, bright)
    out = np.zeros((len(t), 2))
    rng = np.random.default_rng(seed + int(tone))
    for k, cents in enumerate(detune):
        bend = 2 ** (cents / 1200)
        phase = tone * bend * t + rng.random()
        if vibrato:
            phase += vibrato * tone / 900 * np.sin(2 * np.pi * 5.2 * t) * np.clip(t * 3 - 0.5, 0, 1)
        at = phase % 1 * TABLE
        index = at.astype(int)
        part = at - index
        wave = (low[index] * (1 - part) + low[index + 1] * part) * (1 - light) + (high[index] * (1 - part) + high[index + 1] * part) * light
        angle = (k + 0.5) / len(detune) * np.pi / 2
        out += (wave * shape_of)[:, None] * (np.cos(angle), np.sin(angle))
    return out / len(detune) ** 0.6 * 0.35


def bell(name, seconds=1.2, half=0.22, hard=1.0):
    """Between a marimba and an electric piano."""
    tone = pitch(name)
    touch = sine(tone * 3.01, seconds) * fall(seconds, half * 0.22) * hard
    return np.sin(2 * np.pi * tone * time(seconds) + touch * 1.4) * fall(seconds, half, 0.002) * 0.5


def kick(low=48, punch=1.0):
    s = 0.36
    return sine(glide(190, low, s, 0.014), s) * fall(s, 0.075, 0.001) * 1.1 + hiss(s, 201, 1500, 6000) * fall(s, 0.003) * 0.5 * punch


def snare(bright=1.0, half=0.035):
    s = 0.3
    return hiss(s, 202, 1300, 9000, 1) * fall(s, half, 0.0006) * 1.5 * bright + sine(glide(260, 178, s, 0.01), s) * fall(s, 0.03) * 0.6


def rim():
    s = 0.1
    return sine(1720, s) * fall(s, 0.006) * 0.5 + sine(480, s) * fall(s, 0.009) * 0.5


def clap(seed=203):
    s = 0.3
    out = np.zeros(samples(s))
    for start in (0, 0.011, 0.023):
        burst = hiss(s - start, seed, 900, 5200, 1) * fall(s - start, 0.006 if start < 0.02 else 0.04)
        out[samples(start):samples(start) + len(burst)] += burst[:len(out) - samples(start)]
    return out


def hat(half=0.012, seed=204):
    s = max(0.06, half * 8)
    return hiss(s, seed, 7000, 15000) * fall(s, half, 0.0008) * 0.8


def tom(tone):
    s = 0.45
    return sine(glide(tone * 1.7, tone, s, 0.02), s) * fall(s, 0.09, 0.001) + hiss(s, 205, 300, 2500) * fall(s, 0.012) * 0.5


def rise(seconds, seed=206):
    """Noise that swells up to the next part."""
    t = time(seconds) / seconds
    return (hiss(seconds, seed, 600, 3000) * (1 - t) + hiss(seconds, seed + 1, 2500, 11000) * t) * t ** 2.5
