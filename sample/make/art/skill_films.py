"""How each kind of skill shows. A greater grade is larger and fuller; what points at its target runs to the right."""
import math
from dataclasses import dataclass

from art.motion import life
from art.palette import *
from art.particles import *

PALE, STRAW, GLEAM, DUST = rgb("fffbe6"), rgb("ffe9b0"), rgb("fff0c0"), rgb("b59a74")
GRASS, BREATH, ROSE, DARK = rgb("eaffd0"), rgb("dff6ff"), rgb("ffb0c4"), rgb("20140c")
FEET = -18


@dataclass(frozen=True)
class Cast:
    """Where a skill strikes: the middles of its cells, the aimed one first."""
    cells: tuple
    grade: int = 0
    way: tuple = (1, 0)  # to the right, up or down, for films that stay upright

    @property
    def size(self):
        return 1 + 0.3 * self.grade

    @property
    def reach(self):
        return max(math.hypot(x, y) for x, y in self.cells) + 22 * self.size

    @property
    def far(self):
        """How far a line goes on behind its first cell."""
        return max(x for x, _ in self.cells)

    def before(self, distance, lift=0.0):
        """A place on the way to the aimed cell."""
        return -self.way[0] * distance, -self.way[1] * distance + lift

    def strewn(self, alone, each, seed=0):
        """Numbered places on a single cell, or so many for each cell of an area; the far ones first, for they lie behind."""
        count = round((alone if len(self.cells) == 1 else each * len(self.cells)) * (1 + 0.3 * self.grade))
        cells = [self.cells[n * len(self.cells) // count] for n in range(count)]
        places = [(cx + x, cy + y * 0.6) for (cx, cy), (x, y) in zip(cells, scattered(count, 17 * self.size, seed))]
        return enumerate(sorted(places, key=lambda place: -place[1]))


def around(angle, across, high=None):
    return math.cos(angle) * across, math.sin(angle) * (across if high is None else high)


def swelling(share):
    """From nothing to the full size and back."""
    return math.sin(math.pi * min(share * 1.2 + 0.08, 1)) + 0.04


def coming(share, speed=2.2):
    """What is left of the way."""
    return max(0, 1 - share * speed)


def opening(share, speed=2.0):
    return min(0.3 + share * speed, 1)


# --- Elements

def fire(cast):
    yield flash(EMBER, cast.reach / 18, 0, 0.8)
    for n, (x, y) in cast.strewn(4, 1.5):
        yield life("flame", 0.03 + 0.04 * (n * 5 % 7), 0.55, at=(x, y + FEET), anchor=(0.5, 0.12), shine=(0.6, 1, 1, 0),
                   scale=lambda s: ((0.75 + 0.2 * math.sin(s * 9 + n)) * cast.size, 1.25 * cast.size ** 1.3 * swelling(s)))
    yield from burst(AMBER, 5 + 3 * cast.grade, cast.reach + 10, 0.2, 0.4 * cast.size, 0.5)


def flood(cast):
    yield wide(WATER, cast.reach / 38, 0, 0.6)
    for n, (x, y) in cast.strewn(3, 1.3):
        yield life("wave", 0.04 * (n * 3 % 5), 0.6, at=lambda s: (x - 14 + 28 * s, y + FEET), anchor=(0.5, 0.05), shine=(0.4, 1, 1, 0),
                   scale=lambda s: (0.85 * cast.size, 1.15 * cast.size ** 1.2 * math.sin(math.pi * (0.1 + 0.9 * s)) + 0.02))
    yield from burst(WATER, 5 + 3 * cast.grade, cast.reach + 14, 0.22, 0.3 * cast.size)


def rain(cast, tint=rgb("e4f5ff"), ground=WATER):
    """Falls on every cell, and rings spread where it meets the ground."""
    places = list(cast.strewn(6, 1.6))
    yield flash(ground, cast.reach / 17, 0, 0.9)
    for n, (x, y) in places[::3]:
        yield life("ring", 0.2 + 0.07 * (n % 7), 0.3, at=(x, y + FEET), scale=lambda s: (0.4 * cast.size * s, 0.16 * cast.size * s),
                   shine=(1, 0.8, 0), tint=tint, steps=3)
    for n, (x, y) in places:
        yield life("drop", 0.07 * (n * 3 % 7), 0.28, at=lambda s: (x + 16 * (1 - s), y + 100 * (1 - s)),
                   scale=(2.4 + 0.6 * cast.grade, cast.size), shine=(0.6, 1, 1, 0), tint=tint, steps=3)


def cloudburst(cast):
    """So much rain that the ground is flooded."""
    for n, (x, y) in cast.strewn(2, 0.5 + 0.15 * cast.grade, 1):
        yield life("wave", 0.25 + 0.05 * (n * 3 % 5), 0.5, at=lambda s: (x - 8 + 16 * s, y + FEET), anchor=(0.5, 0.05), shine=(0.3, 1, 0.8, 0),
                   scale=lambda s: (0.7 * cast.size, 0.7 * cast.size * math.sin(math.pi * s) + 0.02))
    yield from rain(cast)


def whirl(cast):
    """A column of air that widens upwards, with what it tears along."""
    yield life("soft", 0, 0.75, at=(0, FEET), scale=(1.5 * cast.size, 0.5), shine=(0, 0.9, 0.7, 0), tint=DUST)
    for n in range(5 + cast.grade):
        yield life("ring", 0.02 * n, 0.68, at=lambda s: (5 * math.sin(s * 11 + n * 0.9), FEET + 12 * n * cast.size),
                   scale=((0.2 + 0.1 * n) * cast.size, (0.08 + 0.035 * n) * cast.size), shine=(0, 1, 1, 1, 0), tint=rgb("e2f4ee"), steps=8)
    for n in range(3 + 2 * cast.grade):
        circle = lambda s: around(s * 13 + n * 2.1, (12 + 30 * s) * cast.size, 6 * cast.size)
        yield life("leaf", 0.03 * n, 0.6, at=lambda s: (circle(s)[0], FEET + 70 * s * cast.size + circle(s)[1]), scale=0.5,
                   turn=lambda s: 500 * s + 70 * n, shine=(0, 1, 1, 0), steps=10)


def gale(cast):
    """Gusts over a whole area, full of leaves."""
    for n in range(4 + cast.grade):
        yield life("crescent", 0.07 * n, 0.5, at=lambda s: ((s - 0.5) * cast.reach * 1.5, cast.reach * 0.5 * math.sin(n * 2.3)),
                   scale=(1.3 * cast.size, 0.4 * cast.size), turn=26, tint=rgb("dff3ea"))
    for n, (x, y) in cast.strewn(6, 1.3):
        yield life("leaf", 0.04 * (n * 5 % 9), 0.6, at=lambda s: (x - 40 + 80 * s, y + 12 * math.sin(s * 7 + n)), scale=0.75 + 0.15 * cast.grade,
                   turn=lambda s: 420 * s + 70 * n, shine=(0, 1, 1, 0), steps=8)


def sand(cast):
    """Rolls along the line from cell to cell."""
    path = lambda lane: lambda s: (-50 + (cast.far + 70) * s, lane * cast.size)
    for n in range(11 + 3 * cast.grade):
        yield life("soft", 0.03 * n, 0.55, at=path(12 * math.sin(n * 2.4)), scale=lambda s: (0.9 + 0.5 * s + 0.1 * (n % 3)) * cast.size,
                   shine=(0.3, 1, 1, 0), tint=mix(rgb("f0cd8c"), rgb("9a6c36"), n % 3 / 2))
    for n in range(6 + 2 * cast.grade):
        yield life("soft", 0.035 * n, 0.4, at=path(22 * math.sin(n * 1.9)), scale=(1, 0.09), tint=PALE)
    for n in range(5 + 2 * cast.grade):
        yield life("rock", 0.05 * n, 0.45, at=path(18 * math.sin(n * 2.7)), scale=0.14 + 0.05 * (n % 3), turn=lambda s: 500 * s, shine=(0.5, 1, 1, 0))


def rocks(cast):
    places = list(cast.strewn(3, 1.1, 2))
    for n, (x, y) in places:
        yield life("soft", 0.22 + 0.04 * (n % 5), 0.45, at=lambda s: (x, y - 18 + 8 * s), tint=DUST, shine=(0.9, 0.6, 0),
                   scale=lambda s: ((0.5 + 0.9 * s) * cast.size, (0.3 + 0.4 * s) * cast.size))
    for n, (x, y) in places:
        bounce = lambda s: 9 * math.sin(math.pi * min(max(s - 0.46, 0) * 3, 1))
        yield life("rock", 0.04 * (n * 3 % 5), 0.55, at=lambda s: (x, y - 12 + 100 * coming(s) + bounce(s)), scale=(0.65 + 0.1 * (n % 4)) * cast.size,
                   turn=lambda s: (160 + 50 * n) * min(s, 0.6), shine=(0.4, 1, 1, 1, 0), steps=11)


def quake(cast):
    """The ground bursts open across the way of the spell."""
    for n in range(1 + cast.grade):
        yield life("crack", 0.03 + 0.07 * n, 0.75 - 0.07 * n, at=((n - cast.grade / 2) * 13, 0), turn=90, shine=(1, 1, 1, 1, 0),
                   scale=lambda s: (cast.reach / 58 * opening(s), 0.8 * cast.size))
    for n, (x, y) in cast.strewn(6, 1.6):
        yield life("soft", 0.08 + 0.03 * (n % 6), 0.5, at=lambda s: (x * (1 + 0.5 * s), y), scale=lambda s: (0.4 + 0.6 * s) * cast.size,
                   shine=(0.8, 0.6, 0), tint=DUST)
    for n, (x, y) in cast.strewn(4, 1.3, 1):
        yield life("rock", 0.1 + 0.03 * (n % 5), 0.5, at=lambda s: (x + (18 if n % 2 else -18) * cast.size * s, y), turn=lambda s: 300 * s,
                   scale=lambda s: 0.35 * cast.size * (0.4 + math.sin(math.pi * s)), shine=(1, 1, 1, 0))


def thunder(cast):
    for n, (x, y) in cast.strewn(1.4, 0.55, 3):
        start = 0.09 * (n * 3 % 5)
        yield life("bolt", start, 0.32, at=(x, y + FEET), scale=((1 if n % 2 else -1) * cast.size, 0.95 * cast.size ** 0.6),
                   shine=(1, 0.25, 1, 0.6, 0), anchor=(0.3, 0.01))
        yield life("soft", start, 0.4, at=(x, y + FEET), scale=(1.5 * cast.size, 0.8 * cast.size), shine=(1, 0.5, 0), tint=BOLT)
    yield wide(BOLT, cast.reach / 38, 0.1)
    yield from burst(AMBER, 6 + 3 * cast.grade, cast.reach + 12, 0.12, 0.4 * cast.size)


# --- Arms

def thrust(cast):
    """Streaks of light that run through all units of the line."""
    for n in range(2 + cast.grade):
        lane = 9 * (n % 3 - 1) if cast.grade == 2 else 0
        yield life("soft", 0.08 * n, 0.26, at=lambda s: (-40 + (70 + cast.far) * s, lane), scale=(1.3 * cast.size, 0.2 * cast.size),
                   shine=(0.5, 1, 0), steps=4, tint=PALE)
    for n, place in enumerate(cast.cells):
        yield life("soft", 0.12 + 0.06 * n, 0.35, at=place, scale=lambda s: 0.8 * cast.size * (0.6 + 0.5 * s), shine=(0, 0.9, 0.5, 0), tint=GLEAM)
        yield from burst(STRAW, 6 + 3 * cast.grade, 26 * cast.size, 0.16 + 0.06 * n, 0.38 * cast.size, at=place)


def smash(cast):
    """A blow from above that shakes the ground."""
    yield life("ring", 0.16, 0.4, at=(0, FEET), scale=lambda s: (0.9 * cast.size * (0.2 + s), 0.4 * cast.size * (0.2 + s)), shine=(1, 0.8, 0), tint=STRAW)
    yield life("crescent", 0, 0.22, at=lambda s: (-6, 30 - 36 * s), scale=0.7 * cast.size, turn=lambda s: 20 + 70 * s, shine=(0.6, 1, 0.4), tint=PALE)
    yield flash(rgb("ffd9a0"), 1.3 * cast.size, 0.14, 0.35)
    for n in range(4 + 2 * cast.grade):
        x, y = around(n * 2.4, 40 * cast.size, 12 * cast.size)
        yield life("rock", 0.16, 0.45, at=lambda s: (x * s, FEET + y * s + math.sin(math.pi * s) * 26 * cast.size), scale=0.26 * cast.size,
                   turn=lambda s: 400 * s, shine=(1, 1, 0))


def sweep(cast):
    """One edge of light that passes over three cells."""
    for n in range(1 + cast.grade):
        yield life("slash", 0.07 * n, 0.34, at=lambda s: (-26 + 36 * s - 6 * n, 26 - 52 * s), turn=lambda s: -24 + 48 * s, shine=(0.3, 1, 1, 0), tint=PALE,
                   scale=lambda s: (0.8 * cast.size, (cast.reach + 12) / 56 * (0.5 + 0.6 * s)))
    for place in cast.cells:
        yield from burst(STRAW, 3 + cast.grade, 20, 0.16, 0.34 * cast.size, at=place)


def spin(cast):
    """Blades turn all around the middle; the greatest strews petals."""
    for n in range(3):
        angle = lambda s: n * math.tau / 3 - s * 6
        yield life("slash", 0.03 * n, 0.5, at=lambda s: around(angle(s), 24 + 26 * s, 19 + 21 * s), scale=0.75 * cast.size,
                   turn=lambda s: -math.degrees(angle(s)), shine=(0.3, 1, 1, 0), tint=PALE, steps=10)
    for n in range(6 if cast.grade == 2 else 0):
        yield life("petal", 0.03 * n, 0.7, at=lambda s: around(n * 1.5 - s * 5, 22 + 48 * s, 18 + 38 * s), scale=0.7, turn=lambda s: 400 * s + 50 * n,
                   shine=(0, 1, 1, 0), steps=9)
    yield wide(STRAW, 1.1 * cast.size, 0.05, 0.5)
    yield from burst(STRAW, 6 + 2 * cast.grade, 62, 0.12, 0.4 * cast.size)


def charge(cast):
    """Dust and speed behind whoever storms in, for as long as he runs."""
    for n in range(6 + cast.grade):
        yield life("soft", 0.05 * n, 0.5, at=(-110 + 16 * n, -8 + 6 * math.sin(n * 2)), scale=lambda s: (0.4 + 0.6 * s) * cast.size,
                   shine=(0.9, 0.6, 0), tint=DUST)
    for n in range(4 + 2 * cast.grade):
        yield life("soft", 0.05 * n, 0.3, at=lambda s: (-110 + 120 * s, 9 * (n % 4 - 1.5) * cast.size), scale=(1.1 * cast.size, 0.08), tint=PALE)


def trampled(cast):
    """What a charge leaves on each unit that it meets."""
    yield flash(DUST, 1.3 * cast.size, 0, 0.45)
    yield life("ring", 0, 0.35, at=(0, FEET), scale=lambda s: ((0.2 + 0.8 * s) * cast.size, (0.1 + 0.35 * s) * cast.size), shine=(1, 0.8, 0), tint=STRAW)
    for n in range(1 + cast.grade):
        yield life("crescent", 0.05 * n, 0.24, scale=0.6 * cast.size, turn=20 + 75 * n, shine=(1, 1, 0), tint=PALE, steps=4)
    yield from burst(STRAW, 6 + 3 * cast.grade, 32 * cast.size, 0, 0.4 * cast.size)


def volley(cast):
    """Arrows that come straight from the bow."""
    lanes = (6, -7, 0, 11, -12, 3, -4)[:3 + 2 * cast.grade]
    for n, lane in enumerate(lanes):
        yield life("arrow", 0.36 / len(lanes) * n, 0.34, at=lambda s: (-70 * coming(s, 2), lane), scale=0.8, turn=-90, shine=(0.4, 1, 1, 0), anchor=(0.5, 0.05))
    if cast.grade:
        yield flash(STRAW, 0.6 * cast.size, 0.2, 0.3)
    yield from burst(SILK, 6 + 3 * cast.grade, 26 * cast.size, 0.2, 0.3 * cast.size)


def arrows(cast):
    """They fall on every cell and stick."""
    for n, (x, y) in cast.strewn(5, 2.6, 6):
        yield life("arrow", 0.035 * (n * 5 % 9), 0.55, at=lambda s: (x - 60 * coming(s, 2.6), y - 14 + 104 * coming(s, 2.6)), scale=0.75 + 0.08 * cast.grade,
                   turn=-30, shine=(0.6, 1, 1, 1, 0), steps=8, anchor=(0.5, 0.05))
    yield from burst(SILK, 5, cast.reach, 0.26, 0.3)


def stone(cast):
    """It falls from above, since the thrower may stand on any side, and bursts."""
    yield life("soft", 0, 0.34, at=(0, FEET), scale=lambda s: (0.3 + 0.5 * s, 0.12 + 0.2 * s), shine=(0, 1, 1), tint=DARK)
    yield life("rock", 0, 0.32, at=lambda s: (0, 110 * (1 - s * s)), scale=0.9, turn=lambda s: 400 * s, shine=(0, 1, 1, 1), steps=8)
    yield flash(DUST, 1.3, 0.28, 0.42)
    for n in range(5):
        yield life("rock", 0.31, 0.4, at=lambda s: around(n * 1.26, 32 * s, 28 * s), scale=0.34, turn=lambda s: 300 * s, shine=(1, 1, 0))


def vital(cast):
    """A needle of light, and what it hits locks up."""
    yield life("soft", 0, 0.24, at=lambda s: cast.before(50 * (1 - s), 4), scale=(1.1, 0.09), turn=90 * cast.way[1], shine=(0.4, 1, 0.8), tint=PALE)
    yield flash(rgb("ff7a6a"), 0.6 * cast.size, 0.18, 0.35)
    for n in range(1 + cast.grade):
        yield life("chain", 0.24 + 0.07 * n, 0.45, at=(0, -12 + 13 * n), scale=lambda s: 1.5 - 0.7 * min(s * 3, 1), shine=(0.3, 1, 1, 0))
    yield from burst(rgb("ff9a8a"), 5 + 2 * cast.grade, 24 * cast.size, 0.18, 0.34)


def edge(cast):
    """An edge of light that runs along the line like a wave."""
    for n in range(4):
        yield life("slash", 0.06 * n, 0.5, at=lambda s: (-34 + (cast.far + 60) * s, 0), scale=(1.1 - 0.2 * n, 0.8 - 0.1 * n), shine=(0.4, 1, 1, 1, 0),
                   tint=mix(PALE, WATER, n / 3))
    for n in range(8):
        yield life("spark", 0.08 + 0.045 * n, 0.4, at=lambda s: (-10 + 18 * n, (14 + 12 * s) * (-1) ** n), scale=0.45, shine=(1, 1, 0), tint=WATER)


def cuts(cast, turns=(20, 110)):
    for n, turn in enumerate(turns):
        yield life("crescent", 0.1 * n, 0.3, scale=lambda s: (0.6 + 0.6 * s, 0.95), turn=turn, shine=(0.7, 1, 0), steps=4, tint=PALE)
    yield flash(GLEAM, 1.2, 0.1, 0.4)
    yield from burst(STRAW, 8, 36, 0.16, 0.42)


def swan(cast):
    """One cut, and feathers."""
    yield from cuts(cast, (15,))
    for n in range(7):
        x, y = around(n * 0.9, 34, 26)
        yield life("petal", 0.08 + 0.03 * n, 0.6, at=lambda s: (x * s ** 0.6, 10 + y * s ** 0.6 - 18 * s), scale=0.6, turn=lambda s: 200 * s + 50 * n, shine=(0, 1, 1, 0))


# --- What helps

def healing(cast):
    yield life("ring", 0, 0.9, at=lambda s: (0, FEET + 36 * s), scale=(0.62 * cast.size, 0.25 * cast.size), shine=(0, 1, 0.8, 0), tint=LEAF)
    yield flash(LEAF, 1.25 * cast.size, 0.1, 0.8)
    for n, (x, _) in cast.strewn(5, 1, 4):
        yield life("leaf", 0.05 * (n % 7), 0.6, at=lambda s: (x * 1.2 + 5 * math.sin(s * 6 + n), -22 + 54 * s * cast.size), scale=0.5 * cast.size,
                   turn=lambda s: 60 * math.sin(s * 5 + n), shine=(0, 1, 1, 0))
    yield from sparkles(cast, 4)


def sparkles(cast, alone, start=0.1):
    for n, (x, y) in cast.strewn(alone, 1.2, 5):
        yield life("spark", start + 0.05 * (n % 7), 0.45, at=lambda s: (x, y - 6 + 28 * s), scale=0.42 * cast.size, tint=GRASS)


def balm(cast):
    """Rain that heals."""
    yield from rain(cast, rgb("c8ffb0"), LEAF)
    yield from sparkles(cast, 4, 0.2)


def cleansing(cast):
    """Clear light washes the unit from foot to head, and dark leaves it."""
    for n in range(2 + cast.grade):
        yield life("ring", 0.12 * n, 0.6, at=lambda s: (0, FEET + 46 * s), scale=(0.5 * cast.size, 0.2 * cast.size), shine=(0, 1, 1, 0), tint=BREATH)
    yield life("soft", 0.05, 0.8, scale=(0.8 * cast.size, 1.4 * cast.size), shine=(0, 0.8, 0), tint=BREATH)
    for n in range(5):
        x, y = around(n * 1.26, 34, 30)
        yield life("soft", 0.2 + 0.03 * n, 0.45, at=lambda s: (x * s, 6 + y * s), scale=0.26, shine=(0.9, 0.6, 0), tint=rgb("5a4a6a"))
    yield from burst((1, 1, 1), 5 + 3 * cast.grade, 30 * cast.size, 0.35, 0.4 * cast.size)


def breeze(cast):
    """A mild wind that goes round and round."""
    def path(start):
        circle = lambda s: around(s * 7 + start, 26 * cast.size, 9)
        return lambda s: (circle(s)[0], -14 + 34 * s + circle(s)[1])
    for n in range(5 + 2 * cast.grade):
        yield life("soft", 0.04 * n, 0.7, at=path(n * 1.3), scale=(0.5, 0.16), shine=(0, 1, 0.8, 0), tint=rgb("d6ffe0"), steps=10)
    yield flash(LEAF, 1.1 * cast.size, 0.1, 0.8)
    for n in range(4 + 2 * cast.grade):
        yield life("petal", 0.05 * n, 0.7, at=path(n * 1.3 + 0.5), scale=0.55, turn=lambda s: 260 * s + 40 * n, shine=(0, 1, 1, 0), steps=10)


def raised(emblem, tint, size):
    """An emblem that rises in a column of light, chevrons below it."""
    def film(cast):
        yield wide(tint, 0.85 * cast.size, 0, 0.6)
        yield life("soft", 0, 0.8, at=(0, 8), scale=(0.8 * cast.size, 1.7 * cast.size), shine=(0, 0.85, 0.6, 0), tint=tint)
        for n in range(1 + cast.grade):
            yield life("chevron", 0.1 + 0.13 * n, 0.5, at=lambda s: (0, -24 + 30 * s), scale=0.7, tint=tint)
        yield life(emblem, 0.05, 0.78, at=lambda s: (0, 4 + 26 * min(s * 1.6, 1)), scale=lambda s: size * cast.size * opening(s), shine=(0, 1, 1, 1, 0),
                   tint=mix(tint, (1, 1, 1), 0.55))
        yield from burst(tint, 4 + 4 * cast.grade, 30 * cast.size, 0.3, 0.34 * cast.size)
    return film


def haste(cast):
    """Wings at the feet, and wind."""
    yield flash(WATER, cast.size, 0, 0.7)
    for n in range(4 + 3 * cast.grade):
        yield life("soft", 0.05 * n, 0.4, at=lambda s: (-40 + 80 * s, -20 + 9 * (n % 4)), scale=(0.8, 0.07), tint=BREATH)
    for n in range(1 + cast.grade):
        for side in (1, -1):
            yield life("wing", 0.03 * n, 0.75, at=lambda s: (side * (15 + 6 * n), -12 + 12 * n + 8 * s), shine=(0, 1, 1, 0), tint=rgb("c8ecff"), steps=10,
                       scale=lambda s: (side * 0.62 * cast.size, (0.5 + 0.2 * math.sin(s * 19)) * cast.size), anchor=(0.08, 0.2))


# --- What weakens

def lowered(emblem, size):
    """An emblem that sinks and falls over, on every cell."""
    def film(cast):
        yield life("soft", 0, 0.8, at=(0, 2), scale=cast.reach / 20, shine=(0, 0.9, 0.7, 0), tint=mix(VIOLET, INK, 0.4))
        for n, x in enumerate((0, -16, 16)[:1 + cast.grade]):
            yield life("chevron", 0.2 + 0.12 * n, 0.45, at=lambda s: (x, 20 - 36 * s), scale=(0.6, -0.6), tint=VIOLET)
        for x, y in cast.cells:
            yield life(emblem, 0.02, 0.8, at=lambda s: (x, y + 26 - 30 * s * s), scale=size * cast.size, turn=lambda s: 110 * s * s, shine=(0, 1, 1, 0), tint=rgb("cbb0ea"))
    return film


def poison(cast):
    """A green haze with bubbles over every cell."""
    for n, (x, y) in cast.strewn(5, 1.3):
        yield life("soft", 0.04 * (n % 5), 0.75, at=lambda s: (x * (0.7 + 0.3 * s), y - 8 + 10 * s), scale=lambda s: (0.7 + 0.5 * s) * cast.size,
                   shine=(0, 0.95, 0.8, 0), tint=mix(rgb("7fc244"), rgb("5a3a7a"), n % 3 / 4))
    for n, (x, y) in cast.strewn(5, 1.3, 2):
        yield life("bubble", 0.15 + 0.04 * (n * 3 % 7), 0.45, at=lambda s: (x + 4 * math.sin(s * 8 + n), y - 12 + 30 * s),
                   scale=0.4 + 0.12 * (n % 3 + cast.grade), shine=(0, 1, 1, 0))


def dazzle(cast):
    """Smoke before the eyes, then stars."""
    for n in range(6 + 2 * cast.grade):
        x, y = around(n * 1.1, 18 * cast.size, 14 * cast.size)
        yield life("soft", 0.03 * n, 0.6, at=lambda s: (x * (0.4 + s), 10 + y * (0.4 + s)), scale=lambda s: (0.5 + 0.6 * s) * cast.size,
                   shine=(0, 0.95, 0.8, 0), tint=mix(rgb("efeaf6"), rgb("8a8398"), n % 3 / 2))
    for n in range(3 + 2 * cast.grade):
        circle = lambda s: around(s * 8 + n * 2.1, 20 * cast.size, 7)
        yield life("spark", 0.28 + 0.03 * n, 0.5, at=lambda s: (circle(s)[0], 24 + circle(s)[1]), scale=0.5 * cast.size, shine=(0, 1, 1, 0), tint=AMBER, steps=8)


def sealing(cast):
    """Spells on paper that fly to the unit and stick."""
    yield life("ring", 0.3, 0.5, scale=lambda s: cast.size * (0.9 - 0.4 * s), tint=VIOLET)
    yield flash(VIOLET, 1.1 * cast.size, 0.25, 0.5)
    for n in range(1 + 2 * cast.grade):
        end_x, end_y = (n % 3 - 1) * 13 * min(cast.grade, 1), 12 - 15 * (n // 3)
        x, y = around(n * 2.1 + 0.6, 70, 44)
        yield life("talisman", 0.06 * n, 0.72 - 0.06 * n, at=lambda s: (end_x + x * coming(s, 2.4), end_y + y * coming(s, 2.4)), scale=0.75,
                   turn=lambda s: 260 * coming(s, 2.4) + 6 * (n % 3 - 1), shine=(0.2, 1, 1, 1, 0), steps=10)


def snare(cast):
    """The ground gives way under every cell, and chains close."""
    for n, (x, y) in enumerate(cast.cells):
        for _ in range(2):  # one alone is too faint
            yield life("soft", 0.02 * n, 0.8, at=(x, y + FEET + 4), shine=(0.6, 1, 1, 0), tint=DARK,
                       scale=lambda s: ((1.05 + 0.1 * cast.grade) * opening(s), (0.5 + 0.05 * cast.grade) * opening(s)))
    for n, (x, y) in enumerate(cast.cells):
        for row in range(1 + cast.grade // 2):
            yield life("chain", 0.16 + 0.02 * n, 0.55, at=(x, y + FEET + 5 + 11 * row), scale=lambda s: 1.2 - 0.62 * min(s * 3, 1), shine=(0.2, 1, 1, 0))
    for n, (x, y) in cast.strewn(3, 0.8) if cast.grade else ():
        yield life("rock", 0.1 + 0.03 * (n % 6), 0.5, at=lambda s: (x, y - 16 + 22 * math.sin(math.pi * s)), scale=0.2 + 0.08 * cast.grade,
                   turn=lambda s: 300 * s, shine=(1, 1, 1, 0))


def lullaby(cast):
    """Soft light sinks, and sleep rises from it."""
    yield life("soft", 0, 0.9, at=lambda s: (0, 22 - 20 * s), scale=(1.3 * cast.size, 0.9 * cast.size), shine=(0, 0.9, 0.8, 0), tint=rgb("8fa4e8"))
    for n in range(4 + 2 * cast.grade):
        x, y = around(n * 1.5, 26 * cast.size, 10)
        yield life("spark", 0.05 * n, 0.5, at=lambda s: (x, 28 - 36 * s + y), scale=0.36 * cast.size, tint=rgb("dfe6ff"))
    for n in range(2 + cast.grade):
        yield life("zed", 0.16 + 0.12 * n, 0.5, at=lambda s: (8 + 12 * s + 7 * n * (-1) ** n, 8 + 30 * s), scale=lambda s: (0.5 + 0.4 * s) * cast.size,
                   turn=-8, shine=(0, 1, 1, 0))


def winning_over(cast):
    """The white flag goes up."""
    yield flash(AMBER, 1.3 * cast.size, 0.1, 0.7)
    yield life("banner", 0.02, 0.85, at=lambda s: (8, -20 + 24 * min(s * 2, 1)), shine=(0, 1, 1, 1, 0), steps=10, anchor=(0.12, 0.05),
               scale=lambda s: (0.85 * cast.size * (1 + 0.06 * math.sin(s * 18)), 0.85 * cast.size))
    for n in range(3 + 2 * cast.grade):
        yield life("petal", 0.1 + 0.05 * n, 0.6, at=lambda s: (24 * math.sin(n * 2.4) + 6 * math.sin(s * 5), 34 - 46 * s), scale=0.5,
                   turn=lambda s: 200 * s + 60 * n, shine=(0, 1, 1, 0))


# --- Skills of a single hero or job

def building(cast):
    """Wheels turn in dust until the machine stands."""
    for n in range(8):
        x, y = around(n * 1.3, 26, 9)
        yield life("soft", 0.05 * n, 0.6, at=lambda s: (x * (0.5 + s * 0.6), y - 12 + 10 * s), scale=lambda s: 0.5 + 0.6 * s, shine=(0, 0.95, 0.7, 0),
                   tint=mix(DUST, (1, 1, 1), n % 3 / 5))
    for n, (x, y, size) in enumerate(((-11, -4, 0.8), (13, 7, 0.62), (-5, 24, 0.5))):
        yield life("cog", 0.05 + 0.08 * n, 0.65, at=(x, y), scale=size, turn=lambda s: (-1) ** n * 260 * s, shine=(0, 1, 1, 0))
    yield from burst(AMBER, 8, 34, 0.5, 0.4)


def swan_dance(cast):
    """Light opens like two wings, and feathers circle up."""
    yield flash(ROSE, 1.7, 0.1, 0.8)
    for side in (1, -1):
        yield life("wing", 0.2, 0.7, at=(side * 9, 6), scale=lambda s: (side * 1.5 * opening(s), 1.4), turn=lambda s: -side * 24 * math.sin(s * 6),
                   shine=(0, 1, 1, 0), tint=rgb("ffe4ea"), steps=10, anchor=(0.08, 0.2))
    for n in range(10):
        circle = lambda s: around(s * 9 + n, 36, 9)
        yield life("petal", 0.03 * n, 0.75, at=lambda s: (circle(s)[0], -20 + 56 * s + circle(s)[1]), scale=0.7, turn=lambda s: 400 * s + 50 * n,
                   shine=(0, 1, 1, 0), steps=10)


def clouds(cast):
    """A step on clouds, which have drifted off when it ends."""
    for n in range(9):
        x, y = around(n * 1.05, 30, 8)
        yield life("soft", 0.004 * n, 0.36, at=lambda s: (x * (0.5 + s), FEET + y + 6 * s), scale=lambda s: (0.6 + 0.5 * s, 0.4 + 0.3 * s), shine=(0, 1, 1, 0.9, 0),
                   tint=rgb("f2f8ff"))
    for n in range(4):
        yield life("soft", 0.02 + 0.03 * n, 0.26, at=lambda s: (-36 + 80 * s, -6 + 10 * n), scale=(0.9, 0.07), tint=BREATH)


def blood(cast):
    """It burns red from within."""
    yield flash(rgb("d8261c"), 1.7, 0, 0.9)
    yield wide(rgb("ff5a48"), 0.9, 0.1)
    for n, (x, y) in cast.strewn(5, 1):
        yield life("flame", 0.04 * n, 0.6, at=(x, y + FEET), scale=lambda s: (0.6, 1.2 * swelling(s)), shine=(0.6, 1, 1, 0), tint=rgb("ff6a5c"), anchor=(0.5, 0.12))
    yield from burst(rgb("ff8a7a"), 8, 34, 0.3, 0.4)


FILMS = {  # by the name in the table of skills
    "fire": fire, "flood": flood, "rain": cloudburst, "whirl": whirl, "sand": sand, "gale": gale, "rocks": rocks, "quake": quake, "thunder": thunder,
    "thrust": thrust, "smash": smash, "sweep": sweep, "spin": spin, "charge": charge, "volley": volley, "arrows": arrows, "stone": stone, "vital": vital,
    "edge": edge, "twin": cuts, "swan": swan, "heal": healing, "balm": balm, "cleanse": cleansing, "breeze": breeze, "haste": haste,
    "courage": raised("blade", rgb("ff9a6a"), 0.8), "guard": raised("shield", AMBER, 0.75), "vanguard": raised("banner", rgb("ff7a5c"), 0.75),
    "blessing": raised("spark", AMBER, 1.3), "order": raised("banner", rgb("8fc0ff"), 0.75), "blunt": lowered("blade", 0.85), "discord": lowered("shield", 0.5),
    "poison": poison, "dazzle": dazzle, "seal": sealing, "snare": snare, "sleep": lullaby, "persuade": winning_over,
    "build": building, "dance": swan_dance, "clouds": clouds, "blood": blood}
HITS = {"charge": trampled}  # besides, on each unit that is hit
