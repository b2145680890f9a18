"""The lands of the six countries in their own light: as distant views, and the places that stand in them."""
import random
from collections import namedtuple

from art import icons, scenery, town
from art.palette import *
from art.scenery import Landscape

Mood = namedtuple("Mood", "sky glow hills ground leaves")
MOODS = {name: Mood(*map(rgb, colours.split())) for name, colours in {
    "autumn": "7f93a0 f0cf9a 8b7f78 b3a56a d98a3a", "river": "7fa6b4 eee6c6 6f948c 8fae78 5f9450",
    "crags": "8595a8 dfdccb 6c7482 9a9c80 3c6e55", "coast": "6f9fc0 f2e8cc 7fa0a4 c2b886 4f8f68",
    "night": "27304e 9a7f8a 4a4c6a 5f7068 3f6660", "snow": "8c9cb0 ece8e0 8e98a8 cfd3cc 4d6e62",
    "spring": "86aab8 f6e4c4 7c9a8a 9db472 f0aab4", "dusk": "4c4a6a eeb078 7a5f68 9c8c5e b8603a",
    "desert": "8aa0ae f4dcae a88c74 c8ac78 7f8a4a"}.items()}


def sky(width, height, mood, seed, horizon):
    land = Landscape(width, height)
    land.sky([(0, mood.sky), (horizon / height, mood.glow), (1, mood.glow)], seed, 0.4)
    return land


def view(width, height, mood, seed, paint=None, dim=0.35):
    """Three ranges above level ground; paint(context) draws what stands on it."""
    land = sky(width, height, mood, seed, height * 0.5)
    land.disc(width * 0.72, height * 0.22, 15, mood.glow)
    for step, (base, rise) in enumerate(((0.40, 0.07), (0.50, 0.05))):
        land.ridge(height * base, height * rise, mix(mood.hills, mood.glow, 0.35 - 0.35 * step), mood.glow, seed + 7 * step, 3)
    land.ridge(height * 0.64, height * 0.012, mood.ground, darker(mood.ground, 0.35), seed + 20, 2, 0.4, 1.5, 0.2)
    if paint:
        land.draw(paint)
    return land.picture(dim=dim)


def grove(c, x, y, mood, seed, count=4, spread=22):
    dice = random.Random(seed)
    for dy, dx in sorted((dice.uniform(-0.4, 0.4) * spread, dice.uniform(-1, 1) * spread) for _ in range(count)):
        town.tree(c, x + dx, y + dy, dice.uniform(17, 27), mix(mood.leaves, town.LEAF, dice.uniform(0, 0.5)), dice.randrange(99))


# Places about 84 wide and 64 high, their foot in the middle at (0, 0).

def beacon(c):
    town.rock(c, -22, 0, 14, 14), scenery.tower(c, 2, 0, 38, rgb("b09468"), light=rgb("dcc79a"))


def ford(c):
    town.ellipse(c, 4, -5, 36, 9), town.inked(c, rgb("79aab8"), -30, -14, 40, 4)
    town.cottage(c, -18, -12, 13, town.THATCH), scenery.junk(c, 16, -4, 40, WOOD, rgb("e0b878"))


def forest(c):
    for x, y, size, seed in ((-4, -14, 40, 1), (-22, -4, 34, 2), (20, -5, 36, 3), (0, 0, 28, 4)):
        town.tree(c, x, y, size, mix(town.AUTUMN, CINNABAR, seed / 8), seed)


def defile(c):
    town.rock(c, -23, 0, 17, 46, seed=2), town.rock(c, 24, 0, 16, 38, seed=5)
    town.masonry(c, 0, 0, 17, 18), town.arch(c, 0, 0, 6, 13), town.hall(c, 0, -18, 11, height=10)


def village(c):
    town.tree(c, 24, -14, 30, seed=6), town.cottage(c, -4, -18, 14, town.THATCH)
    town.cottage(c, -20, -2, 13, town.THATCH), town.cottage(c, 17, 0, 14)


def city(c):
    town.masonry(c, 0, 0, 37, 17), town.battlements(c, 0, -17, 35), town.arch(c, 0, 0, 7, 13)
    town.hall(c, 0, -19, 19, town.GLAZE, 2, 11)


def pagoda(c):
    town.hall(c, 0, 0, 17, town.TEAL, 5, 12, shrink=0.86)


def broken_bridge(c):
    """Over a gorge; only its ends are left."""
    town.ellipse(c, 0, -3, 40, 8), town.inked(c, rgb("5f8fa0"), -30, -12, 40, 4)
    for side in (-1, 1):
        town.rock(c, side * 33, 2, 12, 22, seed=2 + side)
        for x, y in ((26, -24), (20, -23), (14, -21)):
            town.stick(c, side * x, y, side * x, y + 20, 2, BARK), town.stick(c, side * x - 3.5, y, side * x + 3.5, y + 1, 3.4, rgb("a67c4d"))
        town.stick(c, side * 30, -33, side * 14, -31, 1.4, BARK), town.stick(c, side * 26, -24, side * 26, -33, 1.4, BARK)
    town.stick(c, -8, -8, 3, -4, 3, rgb("a67c4d"))


def marsh(c):
    for x, y, half in ((-14, -14, 20), (12, -4, 27)):
        town.ellipse(c, x, y, half, half * 0.28), town.inked(c, rgb("7fa8a0"), x - half, y - 6, x + half, y + 6)
    town.willow(c, -24, -12, 40, 3), town.willow(c, 27, -14, 32, 5)
    for x, y in ((-8, -2), (-3, 0), (2, -2), (20, 2), (25, 1), (-30, 2)):
        town.stick(c, x, y, x + 1, y - 13, 1.2, rgb("5f6b3c")), town.stick(c, x + 1, y - 12, x + 1.3, y - 17, 2.4, rgb("7a5230"))


def swords(c):
    town.ellipse(c, 0, -5, 38, 9), town.inked(c, rgb("a58c6c"), -30, -14, 40, 4)
    for x, y, lean in ((-27, -8, -3), (-12, -11, 2), (5, -12, -1), (21, -9, 4), (-19, 0, 2), (-2, 1, -3), (14, 0, 2), (30, -2, -2)):
        town.stick(c, x, y, x + lean, y - 22, 3.4, rgb("4b5054")), town.stick(c, x, y, x + lean, y - 22, 1.8, rgb("dde4e4"))
        town.stick(c, x + lean - 4, y - 22, x + lean + 4, y - 22, 2, GOLD), town.stick(c, x + lean, y - 23, x + lean * 1.3, y - 29, 2, rgb("5a2a1c"))


def shore(c):
    """A pavilion from which one hears the tide."""
    for y, colour in ((-12, "7fb0bc"), (-4, "5f93a6"), (3, "4a7d92")):
        c.move_to(-40, y)
        for crest in range(5):
            x = -40 + crest * 16
            c.curve_to(x + 5, y - 7, x + 11, y - 7, x + 16, y)
        c.line_to(38, 8), c.line_to(-38, 8), c.close_path(), town.inked(c, rgb(colour), -40, y - 8, 40, 8)
    town.rock(c, 10, -2, 24, 16, seed=4), town.hall(c, 10, -17, 13, town.TEAL, height=12)


def granary(c):
    for x, y, half, tall in ((-22, -6, 11, 18), (22, -8, 11, 18), (0, 0, 14, 23)):
        c.rectangle(x - half, y - tall, half * 2, tall), town.inked(c, rgb("d9b878"), x - half, 0, x + half, 0)
        town.stick(c, x - half, y - tall * 0.45, x + half, y - tall * 0.45, 1.4, rgb("7d5c34"))
        c.move_to(x - half * 1.3, y - tall), c.line_to(x, y - tall - half * 1.1), c.line_to(x + half * 1.3, y - tall), c.close_path()
        town.inked(c, town.THATCH, x - half, y - tall - half, x + half, y - tall)


def stockade(c):
    """A robbers' den: stakes around huts, and a lookout."""
    town.cottage(c, -13, -16, 12, town.THATCH), town.cottage(c, 12, -17, 12, town.THATCH)
    for side in (-1, 1):
        town.stick(c, side * 32, 0, side * 32, -34, 3, WOOD), town.block(c, side * 32 - 6, -42, 12, 8, rgb("a97a48"))
        town.roof(c, side * 32, -42, 9, 8, town.THATCH)
    for x in range(-38, 39, 5):
        if abs(x) > 6:
            icons.polygon(c, (x - 2.4, 2), (x - 2.4, -13), (x, -17), (x + 2.4, -13), (x + 2.4, 2)), town.inked(c, rgb("9a6f42"), x - 2, 0, x + 2, 0)
    town.block(c, -9, -20, 18, 4, WOOD), town.stick(c, -8, 2, -8, -20, 3, WOOD), town.stick(c, 8, 2, 8, -20, 3, WOOD)


PLACES = [beacon, ford, forest, defile, village, city, broken_bridge, marsh, swords, shore, granary, stockade]
