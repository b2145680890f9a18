"""Music and sounds by their numbers."""
import shutil
from concurrent.futures import ThreadPoolExecutor

import numpy

from sound.instruments import *
from sound.score import PIECES, piece


def layers(*parts):
    """Sounds that begin at given times, laid over each other: (start, sound, level)."""
    length = max(int(start * RATE) + len(sound) for start, sound, _ in parts)
    whole = numpy.zeros(length)
    for start, sound, level in parts:
        whole[int(start * RATE):int(start * RATE) + len(sound)] += sound * level
    return fade(whole, 0.001, 0.03)


def steps(low, high, gap, dull=40, count=2):
    """Feet, hooves, paws: a few dull knocks."""
    knock = lambda seed: fade(band(int(0.09 * RATE), low, high, seed) * numpy.exp(-seconds(0.09) * dull), 0.001)
    return layers(*((gap * number, knock(number + 9), 1 - 0.2 * (number % 2)) for number in range(count)))


def crackle(length=1.0, seed=7):
    random = numpy.random.default_rng(seed)
    parts = [(0, band(int(length * RATE), 60, 700, seed) * numpy.hanning(int(length * RATE)), 0.7)]
    for _ in range(int(length * 26)):
        snap = band(int(0.012 * RATE), 1200, 6000, int(random.integers(1000)))
        parts.append((random.uniform(0, length - 0.02), fade(snap, 0.0005, 0.008), random.uniform(0.2, 0.7)))
    return layers(*parts)


def splash(length=0.5):
    t = seconds(length)
    drops = sum(numpy.sin(2 * numpy.pi * numpy.cumsum(f * (1 + 1.5 * t)) / RATE) * numpy.exp(-((t - at) / 0.03) ** 2) for f, at in ((420, 0.1), (560, 0.2), (690, 0.3)))
    return fade(band(len(t), 300, 2600, 8) * numpy.exp(-t * 8) * 0.8 + drops * 0.4)


def thunder():
    t = seconds(1.6)
    return layers((0, band(len(t), 20, 160, 3) * numpy.exp(-t * 1.8), 1), (0, band(int(0.2 * RATE), 300, 5000, 4) * numpy.exp(-seconds(0.2) * 22), 0.8),
                  (0.28, drum(45, 1.0), 0.6))


def chime(*notes, gap=0.09):
    return layers(*((number * gap, bell(pitch(note, 293.7), 1.1), 0.8) for number, note in enumerate(notes)))


def cry(tone, vowel, length, bend=-0.45, fall=5):
    """A short "ah" whose tone falls with pain or rises with a blow; two resonances shape its overtones."""
    t = seconds(length)
    phase = 2 * numpy.pi * numpy.cumsum(tone * (1 - bend / 2 + bend * t / length)) / RATE
    weight = lambda frequency: sum(level / (1 + ((frequency - peak) / 130) ** 2) for peak, level in zip(vowel, (1, 0.5)))
    voice = sum(weight(tone * number) * numpy.sin(phase * number) for number in range(1, 20))
    return fade((voice / numpy.abs(voice).max() + band(len(t), 500, 2600, 14) * 0.15) * numpy.exp(-t * fall), 0.015, 0.08)


VOICES = {  # by gender; 1 with a blow, 2 with a wound
    "1_1": lambda: cry(165, (720, 1220), 0.3, 0.3, 7), "1_2": lambda: cry(135, (680, 1150), 0.26),
    "2_1": lambda: cry(330, (880, 1500), 0.28, 0.3, 7), "2_2": lambda: cry(290, (850, 1400), 0.24)}

CLASH = lambda: layers((0, whoosh(0.22, 700, 3600), 0.5), (0.1, bell(1180, 0.35), 0.45), (0.1, drum(120, 0.2), 0.6))
TWANG = lambda: layers((0, string(196, 0.4, 0.1), 0.8), (0.05, whoosh(0.35, 900, 4200, 0.25), 0.7))

EFFECTS = {
    0: lambda: layers((0, string(880, 0.16, 0.7), 0.6), (0, drum(520, 0.08), 0.7)),          # a tap on wood
    1: lambda: chime(5, 7), 2: lambda: layers((0, string(pitch(2), 0.6, 0.8), 1), (0.09, string(pitch(0), 0.7, 0.8), 1)),
    4: lambda: layers(*((2.3 * (1 - 0.8 ** number), drum(68, 0.6, 0.6), 0.45 + 0.03 * number) for number in range(12)), (2.25, drum(52, 0.6, 0.8), 1),
                      *((start, flute(pitch(note, 293.7), length), 0.5) for start, note, length in ((0.85, 0, 0.4), (1.2, 3, 0.4), (1.55, 5, 1.25)))),   # a battle opens
    6: lambda: whoosh(0.18, 400, 1800), 7: lambda: whoosh(0.24, 600, 3200), 8: lambda: whoosh(0.3, 250, 1200, 0.45), 9: lambda: layers((0, steps(80, 420, 0.1, 30, 3), 0.8), (0.2, CLASH(), 1)),
    10: TWANG, 11: lambda: layers((0, band(int(0.5 * RATE), 70, 420, 12) * numpy.hanning(int(0.5 * RATE)), 1), (0.05, drum(60, 0.4), 0.5)),
    12: lambda: layers((0, whoosh(0.4, 300, 1500), 0.4), (0.1, bell(pitch(7), 0.8), 0.6)), 13: lambda: layers((0, string(98, 0.5, 0.2), 0.8), (0.3, drum(52, 0.8, 0.8), 1)),
    14: lambda: chime(5, 8), 16: lambda: layers((0, drum(80, 0.5), 0.9), (0.1, flute(pitch(1), 0.6), 0.25)), 17: lambda: whoosh(0.5, 120, 700, 0.3),
    19: lambda: crackle(1.1), 22: lambda: layers((0, bell(pitch(0), 1.6), 0.7), (0, whoosh(0.9, 600, 3000, 0.6), 0.3)),
    23: lambda: steps(90, 500, 0.14), 24: lambda: steps(300, 1300, 0.09, 55, 3), 25: lambda: layers((0, band(int(0.5 * RATE), 60, 320, 13) * numpy.hanning(int(0.5 * RATE)), 1)),
    26: lambda: steps(1500, 5200, 0.16, 26), 27: lambda: steps(1800, 6000, 0.15, 34), 28: lambda: splash(0.4), 29: lambda: splash(0.7), 33: lambda: whoosh(0.6, 200, 2600, 0.75),
    15: lambda: layers((0, string(pitch(5), 0.3, 0.8), 0.8), (0, drum(300, 0.1), 0.5)),      # a piece is set down
    30: lambda: whoosh(0.26, 900, 4200), 31: lambda: layers((0, whoosh(0.3, 900, 4800), 0.8), (0.12, bell(1600, 0.3), 0.2)),  # a blow goes past
    35: lambda: layers((0, band(int(0.12 * RATE), 300, 3200, 5) * numpy.exp(-seconds(0.12) * 30), 0.8), (0, drum(105, 0.25), 0.9)),
    36: lambda: layers((0, CLASH(), 0.9), (0.1, drum(54, 0.6, 0.8), 1)),
    18: lambda: drum(95, 0.4), 45: lambda: steps(120, 600, 0.1, 60, 2)}
QUIET = {8: 0.27}  # a rustle of clothes before each skill, which is to be heard itself

SPELLS = {  # played with a skill
    7: CLASH, 8: lambda: layers((0, whoosh(0.3, 300, 1400), 0.6), (0.16, drum(58, 0.7, 0.8), 1)), 9: EFFECTS[9], 10: TWANG, 13: EFFECTS[13],
    33: lambda: layers((0, whoosh(0.7, 150, 1300, 0.35), 1), (0.1, crackle(1.0), 0.7)), 34: lambda: layers((0, splash(0.9), 1), (0.1, whoosh(1.0, 200, 1600), 0.8)),
    35: lambda: whoosh(1.2, 400, 1500, 0.5), 36: lambda: layers((0, drum(48, 0.9, 0.9), 1), (0.18, drum(40, 0.9, 0.9), 0.8), (0.1, band(int(0.8 * RATE), 50, 500, 6) * numpy.hanning(int(0.8 * RATE)), 0.5)),
    37: thunder, 40: lambda: chime(5, 7, 9, 10), 41: lambda: layers((0, drum(75, 0.5), 0.7), (0.05, chime(3, 5, 8), 0.8)),
    42: lambda: layers((0, bell(pitch(-3), 1.4), 0.9), (0, flute(pitch(-2), 0.9), 0.3)), 43: lambda: layers((0, steps(500, 2400, 0.07, 60, 5), 0.9), (0.4, bell(820, 0.3), 0.4))}


JINGLES = {  # of a victory and a defeat
    998: lambda: chime(0, 2, 4, 5, 7, 9, gap=0.14),
    999: lambda: layers((0, bell(pitch(0), 1.8), 0.7), *((start, flute(pitch(note, 293.7), length), 0.55) for start, note, length in ((0.3, 5, 0.55), (0.8, 4, 0.55), (1.3, 2, 1.3))))}

# Numbers that sound like another one
SAME = {"Sounds/Se_m_32": "Sounds/Se12", "Sounds/Se_m_35": "Musics/skill_41", "Sounds/Se_m_36": "Musics/skill_42", "Musics/ui_201": "Sounds/Se14", "Musics/ui_202": "Musics/skill_40",
        "Musics/ui_203": "Sounds/Se22", "Musics/ui_204": "Musics/skill_40", "Musics/ui_205": "Musics/skill_40", "Musics/ui_207": "Sounds/Se15", "Musics/ui_300": "Sounds/Se00",
        "Musics/ui_301": "Sounds/Se14", "Musics/ui_10": "Musics/bg5", "Musics/ui_100": "Musics/ui_103", "Musics/ui_104": "Musics/bg5"}


def effect(wave, peak):
    """The mixer drops the last 23 ms of an effect."""
    return numpy.concatenate((wave / numpy.abs(wave).max() * peak, numpy.zeros(int(0.025 * RATE))))


def music(name):
    """All pieces are equally loud, and a soft ceiling leaves room for the effects."""
    wave = piece(*PIECES[name])
    return numpy.tanh(wave / numpy.sqrt((wave ** 2).mean()) * 0.135) * 0.5


def make(out):
    def save_music(name):
        write(music(name), out / f"game/Musics/{name}.mp3", 56)

    def save_effect(name, sound, peak=0.55):
        write(effect(sound(), peak), out / f"game/{name}.mp3")

    with ThreadPoolExecutor(4) as hands:  # some are made while others are packed
        jobs = [hands.submit(save_music, name) for name in PIECES]
        jobs += [hands.submit(save_effect, f"Sounds/Se{number:02d}", sound, QUIET.get(number, 0.55)) for number, sound in EFFECTS.items()]
        jobs += [hands.submit(save_effect, f"Musics/skill_{number}", sound) for number, sound in SPELLS.items()]
        jobs += [hands.submit(save_effect, f"Musics/ui_{number}", sound) for number, sound in JINGLES.items()]
        jobs += [hands.submit(save_effect, f"mp3/{name}", voice, 0.4) for name, voice in VOICES.items()]
    for job in jobs:
        job.result()
    for copy, sound in SAME.items():
        shutil.copyfile(out / f"game/{sound}.mp3", out / f"game/{copy}.mp3")
