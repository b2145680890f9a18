"""What a portrait is made of, and the strokes that draw it. 440 wide, 380 high, light from the upper left."""
import math
from dataclasses import dataclass

import cairo
import numpy

from art.palette import *
from art.shapes import gradient

LINE = rgb("2c1a17")
WIDTH, HEIGHT = 440, 380
MIDDLE = 220


@dataclass(frozen=True)
class Face:
    woman: bool = False
    age: int = 25
    skin: tuple = rgb("f3cda6")
    hair: tuple = rgb("231d20")
    style: str = "knot"       # knot, loose, bangs, buns, wild, bald, braid, grey comes from hair
    beard: str = ""           # moustache, goatee, full, long, stubble
    hat: str = ""             # clasp, helmet, cap, scholar, straw, band, hood, pins, crown, fur
    clothes: str = "robe"     # robe, armour, fur, plain
    cloth: tuple = INDIGO
    trim: tuple = SILK
    metal: tuple = BRONZE
    jaw: float = 0.0          # -1 slender, 1 broad
    eyes: float = 0.0         # -1 narrow, 1 wide
    brow: float = 0.0         # -1 gentle, 1 stern
    mood: float = 0.0         # -1 grim, 1 smiling
    scar: bool = False
    iris: tuple = rgb("4a2f22")
    damask: bool = False      # woven clouds in the robe
    eagle: bool = False       # on the shoulder
    bare: bool = False        # a tiger that lacks one stripe of its brow
    blinks: bool = False
    speaks: bool = False


def shape(c, *points):
    """A smooth closed path: a start point, then curves of three points each; lone pairs are straight lines."""
    c.new_path(), c.move_to(*points[0])
    for point in points[1:]:
        c.curve_to(*point) if len(point) == 6 else c.line_to(*point)
    c.close_path()


def fill(c, colour, line=2.4, keep=False):
    c.set_source(colour) if isinstance(colour, cairo.Pattern) else c.set_source_rgb(*colour)
    c.fill_preserve()
    if line:
        c.set_source_rgb(*LINE), c.set_line_width(line), c.stroke_preserve()
    if not keep:
        c.new_path()


def stroke(c, colour, width, alpha=1.0):
    c.set_source_rgba(*colour, alpha), c.set_line_width(width), c.stroke()


def cloth(colour, x0=120, y0=260, x1=330, y1=390):
    return gradient((x0, y0, x1, y1), [(0, lighter(colour, 0.3)), (0.45, colour), (1, darker(colour, 0.45))])


def pelt(c, line, thickness, colour, seed):
    """Fur along a line of points: ragged tufts, lighter where the light falls."""
    random = numpy.random.default_rng(seed)
    for layer, tone in ((0, darker(colour, 0.35)), (1, colour), (2, lighter(colour, 0.3))):
        for (x0, y0), (x1, y1) in zip(line, line[1:]):
            for share in numpy.arange(0, 1, 5 / max(math.hypot(x1 - x0, y1 - y0), 1)):
                x, y = x0 + (x1 - x0) * share, y0 + (y1 - y0) * share - layer * thickness * 0.14
                for _ in range(3):
                    angle = random.uniform(0, math.tau)
                    reach = thickness * random.uniform(0.38, 0.62) * (1 - layer * 0.18)
                    px, py = x + math.cos(angle) * reach, y + math.sin(angle) * reach * 0.9 + thickness * 0.1
                    c.move_to(x - math.sin(angle) * 3.4, y + math.cos(angle) * 3.4), c.line_to(px, py)
                    c.line_to(x + math.sin(angle) * 3.4, y - math.cos(angle) * 3.4)
        c.set_source_rgb(*tone), c.fill()
