"""Plucked strings, a bamboo flute, bells, drums and noises, made from nothing but numbers."""
import functools
import io
import subprocess
import wave as wave_file

import numpy

RATE = 22050
SCALE = (0, 2, 4, 7, 9)  # the five steps of the old scale, in half tones


def seconds(length):
    return numpy.arange(int(length * RATE)) / RATE


def pitch(step, base=146.8):
    """Frequency of a step of the scale; 5 steps are an octave."""
    return base * 2 ** ((SCALE[step % 5] + 12 * (step // 5)) / 12)


def fade(wave, attack=0.004, release=0.02):
    start, end = int(attack * RATE), int(release * RATE)
    wave[:start] *= numpy.linspace(0, 1, start)
    wave[len(wave) - end:] *= numpy.linspace(1, 0, end)
    return wave


@functools.cache
def string(frequency, length=2.2, soft=0.5, seed=1):
    """A plucked string: a burst of noise that runs round and round and loses its edge."""
    random = numpy.random.default_rng(seed)
    period = max(int(RATE / frequency), 2)
    line = random.uniform(-1, 1, period)
    for _ in range(1 + int(soft * 6)):
        line = (line + numpy.roll(line, 1)) / 2
    line -= line.mean()
    loss = numpy.abs(0.7 + 0.3 * numpy.exp(-2j * numpy.pi * numpy.fft.rfftfreq(period))) * 0.5 ** (1 / (frequency * length * 0.22))
    rounds = numpy.arange(int(length * frequency) + 2)[:, None]
    whole = numpy.fft.irfft(numpy.fft.rfft(line) * loss ** rounds, period).ravel()
    # A round has a whole number of samples. Stretched to its true length it is in tune.
    whole = numpy.interp(numpy.arange(int(length * RATE)) * (period * frequency / RATE), numpy.arange(len(whole)), whole)
    return fade(whole / (numpy.abs(whole).max() + 1e-9), 0.002, 0.1)


@functools.cache
def flute(frequency, length):
    """Breath and tone of a bamboo flute, with a slow tremble."""
    t = seconds(length)
    bend = 1 + 0.004 * numpy.sin(2 * numpy.pi * 4.6 * t) * numpy.clip(t * 2.5, 0, 1)
    phase = 2 * numpy.pi * numpy.cumsum(frequency * bend) / RATE
    breath = band(len(t), frequency * 0.8, frequency * 2.6) * 0.10
    tone = numpy.sin(phase) + 0.28 * numpy.sin(2 * phase) + 0.09 * numpy.sin(3 * phase) + breath
    return fade(tone * 0.7, min(0.12, length / 4), min(0.3, length / 3))


def bell(frequency, length=1.6):
    t = seconds(length)
    parts = ((1, 1, 3), (2.76, 0.5, 5), (5.4, 0.25, 8), (8.9, 0.12, 12))
    return fade(sum(level * numpy.sin(2 * numpy.pi * frequency * part * t) * numpy.exp(-t * dying) for part, level, dying in parts) * 0.6)


@functools.cache
def drum(frequency=70, length=0.6, skin=0.3, seed=3):
    t = seconds(length)
    glide = frequency * (1 + 1.2 * numpy.exp(-t * 34))
    body = numpy.sin(2 * numpy.pi * numpy.cumsum(glide) / RATE) * numpy.exp(-t * 7)
    return fade(body + band(len(t), 200, 2400, seed) * numpy.exp(-t * 60) * skin, 0.001)


def band(length, low, high, seed=4):
    """Noise between two frequencies, about 1 loud."""
    count = -(-length // 512) * 512
    spectrum = numpy.fft.rfft(numpy.random.default_rng(seed).standard_normal(count))
    frequencies = numpy.fft.rfftfreq(count, 1 / RATE)
    middle, wide = (low + high) / 2, (high - low) / 2 + 1
    noise = numpy.fft.irfft(spectrum * numpy.exp(-((frequencies - middle) / wide) ** 2), count)
    return noise[:length] / (numpy.abs(noise).max() + 1e-9)


def whoosh(length, low, high, peak=0.4, seed=5):
    t = seconds(length)
    return fade(band(len(t), low, high, seed) * numpy.exp(-((t / length - peak) / 0.22) ** 2), release=length / 8)


class Track:
    """A loop that sounds are laid into at a beat; what rings past its end comes in again at the start."""

    def __init__(self, beats, beat):
        self.wave, self.beat = numpy.zeros(round(beats * beat * RATE), "f4"), beat

    def add(self, at, sound, level=1.0):
        self.lay(round(at * self.beat * RATE), sound * level)

    def lay(self, start, sound):
        while len(sound):
            start %= len(self.wave)
            part = sound[:len(self.wave) - start]
            self.wave[start:start + len(part)] += part
            sound, start = sound[len(part):], 0

    def hall(self, size=1.1, wet=0.28, seed=6, block=1 << 17):
        """The echo of a wooden hall, running on across the seam."""
        t = seconds(size * 1.5)
        answer = numpy.random.default_rng(seed).standard_normal(len(t)) * numpy.exp(-t * 5 / size)
        answer = numpy.fft.rfft(answer / numpy.sqrt((answer ** 2).sum()) * wet, block)
        dry, step = self.wave.copy(), block - len(t)
        for start in range(0, len(dry), step):
            self.lay(start, numpy.fft.irfft(numpy.fft.rfft(dry[start:start + step], block) * answer, block))


def write(wave, path, rate=64):
    """As an MP3 file."""
    path.parent.mkdir(parents=True, exist_ok=True)
    samples = (wave * 32767).astype("<i2")
    plain = io.BytesIO()
    with wave_file.open(plain, "wb") as file:
        file.setnchannels(1), file.setsampwidth(2), file.setframerate(RATE), file.writeframes(samples.tobytes())
    subprocess.run(["lame", "--quiet", "-m", "m", "-b", str(rate), "-q", "5", "-", str(path)], input=plain.getvalue(), check=True)
