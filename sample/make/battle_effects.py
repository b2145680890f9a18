"""Skills, blows and states as they show on the battlefield."""
import math

from art.motion import Film, life, part
from art.palette import *
from art.particles import *


def fire(reach, count):
    return [flash(EMBER, reach / 18, 0, 0.8)] + [
        life("flame", 0.03 + 0.05 * (n % 6), 0.55, at=(x, y * 0.7 - 16), scale=lambda s, n=n: (0.75 + 0.25 * math.sin(s * 9 + n), 1.25 * math.sin(math.pi * min(s * 1.2 + 0.08, 1)) + 0.05),
             shine=(0.6, 1, 1, 0), anchor=(0.5, 0.12)) for n, (x, y) in sorted(enumerate(scattered(count, reach)), key=lambda one: -one[1][1])] + burst(AMBER, 6, reach + 14, 0.2, 0.35, 0.5)


def water(reach, count):
    return [wide(WATER, reach / 22, 0, 0.6)] + [
        life("wave", 0.05 * (n % 5), 0.6, at=lambda s, x=x, y=y: (x - 14 + 28 * s, y * 0.6 - 18), scale=lambda s: (0.9, 1.2 * math.sin(math.pi * (0.1 + 0.9 * s)) + 0.02), shine=(0.4, 1, 1, 0),
             anchor=(0.5, 0.05)) for n, (x, y) in sorted(enumerate(scattered(count, reach, 1)), key=lambda one: -one[1][1])] + burst(WATER, 7, reach + 18, 0.22, 0.3)


def wind(reach, count):
    swirl = lambda n: life("crescent", 0.06 * n, 0.55, at=lambda s: (0, -8 + 8 * n), scale=(reach / 34 + 0.1 * n) * (1 if n % 2 else -1), turn=lambda s: 540 * s + 120 * n, shine=(0, 0.9, 0.9, 0), steps=12,
                           tint=rgb("dff3ea"))
    fly = lambda n: life("leaf", 0.04 * n, 0.6, at=lambda s: (math.cos(s * 8 + n * 2) * (reach + 10) * (0.4 + s * 0.6), math.sin(s * 8 + n * 2) * (reach + 10) * 0.5 + 26 * s), scale=0.6,
                         turn=lambda s: 500 * s + 70 * n, shine=(0, 1, 1, 0), steps=10)
    return [wide(rgb("e8f7ee"), reach / 24)] + [swirl(n) for n in range(4)] + [fly(n) for n in range(count)]


def earth(reach, count):
    falls = []
    for n, (x, y) in enumerate(scattered(count, reach, 2)):
        start = 0.05 * (n % 5)
        falls.append(life("rock", start, 0.55, at=lambda s, x=x, y=y: (x, y * 0.6 - 12 + 96 * max(0, 1 - s * 2.2) ** 1.0 + 9 * math.sin(math.pi * min(max(s - 0.46, 0) * 3, 1))),
                          scale=0.7 + 0.12 * (n % 4), turn=lambda s, n=n: (160 + 50 * n) * min(s, 0.6), shine=(0.4, 1, 1, 1, 0), steps=11))
        falls.append(life("soft", start + 0.24, 0.42, at=lambda s, x=x, y=y: (x, y * 0.6 - 18 + 8 * s), scale=lambda s: (0.5 + 0.9 * s, 0.3 + 0.4 * s), shine=(0.9, 0.5, 0), tint=rgb("b59a74")))
    return falls


def thunder(reach, count):
    strokes = []
    for n, (x, y) in enumerate(scattered(max(count // 2, 1), reach, 3)):
        start = 0.1 * (n % 4)
        strokes += [life("bolt", start, 0.3, at=(x, y * 0.6 - 18), scale=(1 if n % 2 else -1, 1.1), shine=(1, 0.2, 1, 0.5, 0), anchor=(0.3, 0.02)), flash(BOLT, 1.5, start, 0.4)]
    return strokes + [wide(BOLT, reach / 24, 0.1)] + burst(AMBER, 8, reach + 16, 0.12, 0.4)


def healing(reach, count):
    return [life("ring", 0, 0.9, at=lambda s: (0, -18 + 34 * s), scale=(reach / 32, reach / 80), shine=(0, 1, 0.8, 0), tint=LEAF), flash(LEAF, reach / 16, 0.1, 0.8)] + [
        life("leaf", 0.06 * (n % 6), 0.65, at=lambda s, x=x, n=n: (x + 5 * math.sin(s * 6 + n), -20 + 52 * s), scale=0.55, turn=lambda s, n=n: 60 * math.sin(s * 5 + n), shine=(0, 1, 1, 0))
        for n, (x, _) in enumerate(scattered(count + 2, reach, 4))] + [
        life("spark", 0.1 + 0.07 * n, 0.5, at=lambda s, x=x, y=y: (x, y + 26 * s), scale=0.4, shine=(0, 1, 0), tint=rgb("eaffd0")) for n, (x, y) in enumerate(scattered(5, reach, 5))]


def aid(reach, count):
    return [wide(AMBER, reach / 24, 0, 0.7), flash(AMBER, reach / 18, 0, 0.8)] + [
        life("chevron", 0.14 * n, 0.55, at=lambda s: (0, -18 + 50 * s), scale=0.95 - 0.1 * n, shine=(0, 1, 1, 0), tint=rgb("ffe27a")) for n in range(3)] + burst(AMBER, 6, reach + 10, 0.3, 0.3)


def harm(reach, count):
    return [life("ring", 0, 0.7, at=(0, -6), scale=lambda s: reach / 20 * (1.1 - s), shine=(0, 1, 1, 0), tint=VIOLET)] + [
        life("soft", 0.05 * (n % 5), 0.6, at=lambda s, n=n: (math.cos(n * 1.3 + s * 4) * (reach + 8) * (1 - s * 0.7), math.sin(n * 1.3 + s * 4) * (reach + 8) * 0.7 * (1 - s * 0.7)), scale=0.55,
             shine=(0, 0.9, 0.9, 0), tint=mix(VIOLET, INK, 0.25 * (n % 3)), steps=8) for n in range(count + 3)] + [
        life("chevron", 0.3 + 0.1 * n, 0.45, at=lambda s: (0, 22 - 36 * s), scale=(0.75, -0.75), shine=(0, 1, 0), tint=VIOLET) for n in range(2)]


def arms(reach, count):
    size = reach / 26
    cut = lambda n, turn: life("crescent", 0.12 * n, 0.26, at=(0, 0), scale=lambda s: (size * (0.5 + 0.7 * s), size * 0.9), turn=turn, shine=(0.7, 1, 0), steps=4, tint=rgb("fffbe6"))
    return [cut(0, 0), cut(1, 95), cut(2, 200), flash(rgb("fff0c0"), size * 1.1, 0.1, 0.4)] + burst(rgb("ffe9b0"), 7, reach + 14, 0.18, 0.4)


def arrows(reach, count):
    return [life("arrow", 0.06 * (n % 6), 0.6, at=lambda s, x=x, y=y: (x - 60 * max(0, 1 - s * 2.6), y * 0.6 - 10 + 104 * max(0, 1 - s * 2.6)), scale=0.8, turn=-30, shine=(0.6, 1, 1, 1, 0), steps=10,
                 anchor=(0.5, 0.05)) for n, (x, y) in enumerate(scattered(count + 1, reach, 6))] + burst(rgb("f0e2c0"), 5, reach + 8, 0.26, 0.3)


SORTS = (fire, water, wind, earth, thunder, healing, aid, harm, arms, arrows)  # by the number of a skill's picture


def volley():
    """Three arrows that come in from the left."""
    return [life("arrow", 0.12 * n, 0.4, at=lambda s, y=y: (-90 * max(0, 1 - s * 2), y), scale=0.8, turn=-90, shine=(0.6, 1, 1, 0), anchor=(0.5, 0.05))
            for n, y in enumerate((6, -7, 0))] + burst(rgb("f0e2c0"), 6, 26, 0.2, 0.3)


def thrust(x, y):
    """A streak of light that runs through the cell that way."""
    streak = lambda n: life("soft", 0.07 * n, 0.26, at=lambda s: (x * (70 * s - 40), y * (70 * s - 40)), scale=(0.22 + 1.2 * abs(x), 0.22 + 1.2 * abs(y)),
                            shine=(0.5, 1, 0), steps=4, tint=rgb("fffbe6"))
    return [streak(n) for n in range(3)] + [flash(rgb("fff0c0"), 0.9, 0.12, 0.35)] + burst(rgb("ffe9b0"), 7, 30, 0.16, 0.36)


def blows():
    """What a plain blow leaves, by name."""
    stroke = lambda turn, size=0.62: life("crescent", 0, 0.2, scale=lambda s: (size * (0.6 + 0.6 * s), size), turn=turn, shine=(1, 1, 0), steps=3, tint=rgb("fffbe6"))
    light = lambda tint, size=0.8: flash(tint, size, 0, 0.28)
    return {"cut": [stroke(15), light(rgb("ffe9b0"))] + burst(rgb("fff0c0"), 4, 20, 0.04, 0.3, 0.28), "pierce": [stroke(-35, 0.5), stroke(-28, 0.42)] + burst(rgb("fff0c0"), 6, 24, 0.03, 0.32, 0.28),
            "shot": burst(rgb("f0e2c0"), 5, 18, 0, 0.3, 0.28), "blow": [light(rgb("ffd9a0"), 1.2), life("ring", 0, 0.28, scale=lambda s: 0.2 + 0.4 * s, shine=(1, 0.7, 0), tint=rgb("ffe9c0"), steps=3)],
            "bite": [stroke(60, 0.4), stroke(85, 0.4), stroke(110, 0.4)], "hex": [light(VIOLET, 1.1)] + burst(rgb("d9b8ff"), 6, 22, 0.03, 0.34, 0.3)}


def entrance():
    """A famous hero steps onto the field."""
    rings = [life("ring", 0.18 * n, 0.6, at=(0, -18), scale=lambda s: (0.3 + 1.1 * s, 0.12 + 0.44 * s), shine=(1, 0.7, 0), tint=AMBER) for n in range(2)]
    return rings + [flash(AMBER, 1.6, 0, 0.8)] + [
        life("spark", 0.06 * n, 0.55, at=lambda s, x=x: (x, -20 + 70 * s), scale=0.45, shine=(0, 1, 0), tint=rgb("ffe27a")) for n, (x, _) in enumerate(scattered(7, 22, 7))]


def states():
    """What shows on a unit when a state begins or while it lasts, by name."""
    turning = lambda tint, picture="spark", count=3, high=24, size=0.4: [
        part(picture, [(step / 12, {"at": (math.cos(a) * 16, high + math.sin(a) * 5), "scale": (size, size), "tint": [c * 255 for c in tint]})
                       for step in range(13) for a in [n * math.tau / count + step / 12 * math.tau]]) for n in range(count)]
    rising = lambda picture, tint=None, size=0.5: [life(picture, 0.16 * n, 0.6, at=lambda s, n=n: (10 * math.sin(n * 2.2), -16 + 38 * s), scale=size, shine=(0, 1, 1, 0), tint=tint) for n in range(4)]
    breath = lambda picture, scale, at=(0, 0), tint=None, low=0.6: [life(picture, 0, 1, at=at, scale=lambda s: tuple(one * (1 + 0.05 * math.sin(s * math.tau)) for one in scale), shine=(low, 1, low), tint=tint, steps=8)]
    return {"daze": turning(AMBER), "sleep": rising("soft", rgb("a8b8f0"), 0.28), "seal": breath("chain", (0.8, 0.8), (0, 14)), "root": breath("chain", (0.85, 0.85), (0, -14), low=0.8),
            "burn": [life("flame", 0.12 * n, 0.6, at=(x, -20), scale=lambda s: (0.6, 0.9 * math.sin(math.pi * (0.1 + 0.9 * s))), shine=(0.4, 1, 0), anchor=(0.5, 0.12)) for n, x in enumerate((-10, 11, 0))],
            "poison": rising("soft", rgb("86c45a"), 0.34), "mend": rising("leaf", None, 0.5), "better": rising("chevron", AMBER, 0.5),
            "worse": [life("chevron", 0.16 * n, 0.6, at=lambda s: (0, 22 - 38 * s), scale=(0.5, -0.5), shine=(0, 1, 1, 0), tint=VIOLET) for n in range(3)],
            "ward": breath("shield", (0.85, 0.85), (0, 0), low=0.3), "ice": breath("crystal", (0.8, 0.75), (0, 4), low=0.85), "stone": breath("crystal", (0.8, 0.75), (0, 4), rgb("9a8d7a"), 0.9),
            "ends": burst((1, 1, 1), 7, 24, 0, 0.3, 0.5) + [life("ring", 0, 0.6, scale=lambda s: 0.2 + 0.35 * s, shine=(0.8, 0.6, 0))]}


def make(out):
    skills = out / "globalres/skill_effect"
    place(Film(skills / "any"), "soft", "ring", "spark", "crescent", "flame", "rock", "bolt", "leaf", "wave", "chevron", "arrow")
    for number, sort in enumerate(SORTS, 1):
        for grade, reach, count in ((0, 20, 4), (10, 62, 14)):  # a single cell, and a whole area
            name = f"skill_{number + grade}"
            film = Film(skills / f"{name}.ExportJson")
            film.movement(name, name, sort(reach, count))
            film.write()
    film = Film(skills / "skill_22.ExportJson")
    for variant, way in enumerate(((1, 0), (0, 1), (0, -1)), 1):  # right, up, down
        film.movement("skill_22", f"skill_22_{variant}", thrust(*way))
    film.write()
    for name, parts in (blows() | {"skill_21": volley(), "reward_1": entrance()}).items():
        film = Film(skills / f"{name}.ExportJson")
        film.movement(name, name, parts)
        film.write()
    folder = out / "globalres/buff_effect"
    place(Film(folder / "any"), "soft", "ring", "spark", "flame", "leaf", "chevron", "chain", "crystal", "shield")
    for name, parts in states().items():
        film = Film(folder / f"{name}.ExportJson")
        film.movement(name, name, parts, loop=name != "ends")
        film.write()
