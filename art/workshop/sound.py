"""Makes sounds out of numbers. A sound is an array of samples; stereo has two columns. Times are seconds, pitches hertz."""
import os
import subprocess
import tempfile
import wave

import numpy as np

RATE = 44100


def samples(seconds):
    return int(round(seconds * RATE))


def time(seconds):
    return np.arange(samples(seconds)) / RATE


def noise(seconds, seed):
    return np.random.default_rng(seed).standard_normal(samples(seconds)) * 0.3


def sine(pitch, seconds, phase=0.0):
    """pitch: a number, or one for each sample."""
    return np.sin(2 * np.pi * (np.cumsum(np.broadcast_to(pitch, samples(seconds))) / RATE + phase))


def glide(start, end, seconds, half):
    """A pitch that falls or rises quickly at first: half of the way in each `half`."""
    return end + (start - end) * 0.5 ** (time(seconds) / half)


def fall(seconds, half, attack=0.0):
    """A volume curve with exponential decay and the half-life `half`."""
    out = 0.5 ** (time(seconds) / half)
    if attack:
        count = samples(attack)
        out[:count] *= np.sin(np.linspace(0, np.pi / 2, count))
    return out


def filtered(x, gain):
    """A minimum-phase filter. gain: loudness factor for each frequency."""
    size = 1 << int(np.ceil(np.log2(len(x) + 8192)))
    frequencies = np.abs(np.fft.fftfreq(size, 1 / RATE))
    level = np.log(np.maximum(gain(frequencies), 1e-4))
    cepstrum = np.fft.ifft(level).real
    cepstrum[1:size // 2] *= 2
    cepstrum[size // 2 + 1:] = 0
    response = np.exp(np.fft.fft(cepstrum))
    if x.ndim == 2:
        response = response[:, None]
    return np.fft.ifft(np.fft.fft(x, size, axis=0) * response, axis=0).real[:len(x)]


def band(x, low=None, high=None, steep=2):
    """A band-pass filter."""
    def gain(f):
        out = np.ones_like(f)
        if low:
            out = out / np.sqrt(1 + (low / np.maximum(f, 1)) ** (2 * steep))
        if high:
            out = out / np.sqrt(1 + (f / high) ** (2 * steep))
        return out
    return filtered(x, gain)


def hiss(seconds, seed, low, high, steep=2):
    """Noise between two pitches, always equally strong."""
    x = band(noise(seconds + 0.1, seed), low, high, steep)[:samples(seconds)]
    return x * 0.3 / np.sqrt((x ** 2).mean())


def ring(seconds, modes, seed=0):
    """A struck body: (pitch, loudness, half-life) for each of its tones."""
    rng = np.random.default_rng(seed)
    return sum(sine(pitch, seconds, rng.random()) * loudness * fall(seconds, half, 0.0006) for pitch, loudness, half in modes)


def drive(x, amount):
    """Saturates a sound: it gets warmer and denser, most where it is loud."""
    return np.tanh(x * amount) / np.tanh(amount)


def mix(*parts):
    """Parts are sounds, or (sound, start)."""
    parts = [part if isinstance(part, tuple) else (part, 0) for part in parts]
    length = max(samples(start) + len(sound) for sound, start in parts)
    out = np.zeros((length, *parts[0][0].shape[1:]))
    for sound, start in parts:
        out[samples(start):samples(start) + len(sound)] += sound
    return out


def convolved(x, response):
    size = 1 << int(np.ceil(np.log2(len(x) + len(response))))
    if x.ndim < response.ndim:
        x = np.stack([x, x], 1)
    return np.fft.ifft(np.fft.fft(x, size, axis=0) * np.fft.fft(response, size, axis=0), axis=0).real[:len(x) + len(response)]


def echoes(seconds, half, bright, seed, first=0.012, stereo=False):
    """The impulse response of a place: noise that fades, its high tones first."""
    count = 2 if stereo else 1
    out = np.stack([noise(seconds, seed + 17 * k) for k in range(count)], 1)
    dark, clear = band(out, 90, bright * 0.35, 1), band(out, 90, bright, 1)
    share = fall(seconds, half * 0.4)[:, None]
    out = (clear * share + dark * (1 - share)) * fall(seconds, half, first)[:, None]
    out /= np.sqrt((out ** 2).sum(0).mean())
    return out if stereo else out[:, 0]


def loudness(x, window=0.1):
    """How loud the loudest moment is to an ear, in decibels below full scale."""
    def ear(f):
        return np.sqrt(1 + 1.51 / (1 + (1500 / np.maximum(f, 1)) ** 4)) / np.sqrt(1 + (50 / np.maximum(f, 1)) ** 4)
    heard = filtered(x, ear)
    power = (heard ** 2).reshape(len(x), -1).sum(1)
    count = min(samples(window), len(power))
    sums = np.cumsum(np.concatenate([[0], power]))
    return 10 * np.log10((sums[count:] - sums[:-count]).max() / count + 1e-12)


def levelled(x, wanted, window=0.1, ceiling=0.89):
    """Scales a sound to a loudness; peaks beyond the ceiling are rounded off."""
    for _ in range(4):
        x = x * 10 ** ((wanted - loudness(x, window)) / 20)
        knee = ceiling * 0.6
        over = np.abs(x) > knee
        x = np.where(over, np.sign(x) * (knee + (ceiling - knee) * np.tanh((np.abs(x) - knee) / (ceiling - knee))), x)
    return x


def faded(x, start=0.0004, end=0.02):
    x = x.copy()
    a, b = samples(start), min(samples(end), len(x))
    shape = (-1,) + (1,) * (x.ndim - 1)
    x[:a] *= np.linspace(0, 1, a).reshape(shape)
    x[len(x) - b:] *= np.linspace(1, 0, b).reshape(shape) ** 2
    return x


def save(path, x, quality=4):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    # A little noise hides the steps of 16 bits; the same each time.
    rounded = np.round(np.clip(x, -1, 1) * 32766 + np.random.default_rng(1).uniform(-0.5, 0.5, x.shape)).astype("<i2")
    with tempfile.TemporaryDirectory() as folder:
        raw = os.path.join(folder, "sound.wav")
        with wave.open(raw, "wb") as file:
            file.setnchannels(1 if x.ndim == 1 else 2)
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes(rounded.tobytes())
        subprocess.run(["oggenc", "-Q", "-s", "1", "-q", str(quality), "-o", path, raw], check=True)
