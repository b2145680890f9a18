"""What a unit's figure is made of, and the strokes that draw it.

A frame is 48 units wide; the feet stand at y = 44. Views: "down", "up" and "left" (right is the left one mirrored).
"""
import math
from dataclasses import dataclass

from art.palette import *
from art.shapes import gradient

LINE = rgb("2b1a16")
SKIN = rgb("f0c9a0")
SIDES = [rgb("3f9a72"), rgb("d68a2e"), rgb("4468ad")]  # own, friendly, enemy: the colours of their bars


@dataclass(frozen=True)
class Look:
    body: str = "man"        # man, horse, chariot, engine, tower, dog, tiger, elephant
    weapon: str = "spear"
    hat: str = "cap"
    cloth: tuple = SIDES[0]  # the colour of the side
    armour: tuple = BRONZE
    hair: tuple = rgb("2a2020")
    skin: tuple = SKIN
    robe: bool = False
    grade: int = 0           # promotions add a plume, a cloak and gold
    beard: str = ""          # goatee, full
    style: str = "knot"      # knot, loose, bald
    coat: tuple = rgb("8a5a38")
    barding: bool = False    # the horse wears armour too
    layer: str = "all"       # "body" leaves the weapon out, "arms" all but the weapon


@dataclass(frozen=True)
class Pose:
    step: int = 0       # -1, 0, 1: which leg is forward
    action: str = "idle"  # idle, strike, guard, hurt, cheer, weak, rest
    stage: int = 0      # of a strike, 0 to 3; of weakness, 0 or 1


def ink(c, colour, line=1.1, light=0.0):
    """Fills the path and draws its outline."""
    c.set_source_rgb(*(lighter(colour, light) if light else colour))
    c.fill_preserve()
    c.set_source_rgb(*LINE), c.set_line_width(line), c.stroke()


def lit(c, colour, x0, x1, line=1.1):
    c.set_source(gradient((x0, 0, x1, 0), [(0, lighter(colour, 0.28)), (0.5, colour), (1, darker(colour, 0.32))]))
    c.fill_preserve()
    c.set_source_rgb(*LINE), c.set_line_width(line), c.stroke()


def oval(c, x, y, rx, ry):
    c.new_path()
    c.save()
    c.translate(x, y), c.scale(rx, ry), c.arc(0, 0, 1, 0, math.tau)
    c.restore()


def limb(c, x0, y0, x1, y1, width, colour):
    for tone, thick in ((LINE, width + 2), (colour, width)):
        c.move_to(x0, y0), c.line_to(x1, y1), c.set_source_rgb(*tone), c.set_line_width(thick), c.stroke()


def ground_shadow(c, rx=13, y=44.5):
    oval(c, 24.5, y, rx, 3)
    c.set_source_rgba(*rgb("4d4a38"), 0.5), c.fill()
