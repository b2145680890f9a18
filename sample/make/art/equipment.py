"""Arms, armour and tools that only goods show, each told from its neighbours by its form. They lie in a square of 100 units."""
import math

import cairo

from art.icons import LINE, blade, disc, machine, polygon, rod, solid
from art.palette import *
from art.scenery import flame
from art.shapes import glow


def slanted(draw):
    """Draws an upright thing so that it points to the upper right."""
    def turned(c, *look):
        c.save()
        c.translate(50, 50), c.rotate(math.pi / 4), c.translate(-50, -50)
        draw(c, *look)
        c.restore()
    return turned


# Arms and tools

@slanted
def crossbow(c, colour=WOOD, limbs=STEEL):
    """Its box feeds three bolts."""
    for x in (42, 50, 58):
        rod(c, x, 34, x, 2, 2.4, rgb("c9a66b")), polygon(c, (x - 5, 3), (x, -11), (x + 5, 3)), solid(c, STEEL, line=2.2)
    rod(c, 50, 108, 50, 34, 9, colour)
    c.move_to(6, 52), c.line_to(50, 66), c.line_to(94, 52), c.set_source_rgb(*SILK), c.set_line_width(2.4), c.stroke()
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for tone, width in ((LINE, 12), (limbs, 7), (lighter(limbs, 0.5), 2.2)):
        c.move_to(6, 52), c.curve_to(18, 14, 82, 14, 94, 52), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
    c.rectangle(36, 30, 28, 36), solid(c, lighter(colour, 0.2), 36, 30, 64, 66)
    for y in (40, 56):
        c.move_to(36, y), c.line_to(64, y), c.set_source_rgb(*GOLD), c.set_line_width(2.6), c.stroke()


@slanted
def ring_sword(c, colour=STEEL, ring=GOLD):
    """One edge, a straight back, and a ring for a pommel."""
    polygon(c, (42, 66), (42, -2), (58, 12), (58, 66)), solid(c, colour, 40, 0, 62, 0)
    c.move_to(47, 64), c.line_to(47, 6), c.set_source_rgba(*darker(colour, 0.45), 0.9), c.set_line_width(2.2), c.stroke()
    c.rectangle(45, 70, 10, 24), solid(c, rgb("5a2318"))
    c.rectangle(36, 64, 28, 7), solid(c, ring, line=2.4)
    for tone, width in ((LINE, 9), (ring, 4.5)):
        c.new_path(), c.arc(50, 102, 8, 0, math.tau), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def burning_blade(c):
    for x, y, size in ((72, 40, 40), (54, 56, 40), (38, 72, 34)):
        flame(c, x, y, size, False)
    blade(c, rgb("ffb05a"), CINNABAR)


def frozen_blade(c):
    c.arc(54, 44, 44, 0, math.tau), c.set_source(glow(54, 44, 44, [(0, rgb("bfe8f6"), 0.9), (1, rgb("bfe8f6"), 0)])), c.fill()
    for x, y, turn, size in ((78, 58, 0.3, 13), (38, 24, 0, 12), (64, 82, 0.5, 9)):
        for arm in range(3):
            dx, dy = math.cos(turn + arm * math.pi / 3) * size, math.sin(turn + arm * math.pi / 3) * size
            c.move_to(x - dx, y - dy), c.line_to(x + dx, y + dy)
    c.set_source_rgb(1, 1, 1), c.set_line_width(3), c.stroke()
    blade(c, rgb("a9dcee"), rgb("e9edf4"))


def bamboo(c, colour=rgb("8fa84e")):
    rod(c, 20, 94, 80, 10, 8, colour)
    for share in (0.14, 0.38, 0.62, 0.86):
        x, y = 20 + 60 * share, 94 - 84 * share
        c.move_to(x - 6, y - 4), c.line_to(x + 6, y + 4), c.set_source_rgb(*darker(colour, 0.6)), c.set_line_width(3), c.stroke()
    for x, y in ((92, 36), (86, 48)):
        c.move_to(66, 30), c.curve_to(76, 24, 84, 28, x, y), c.curve_to(78, 44, 70, 40, 66, 30), solid(c, JADE, line=2.2)


def tools(c, colour=WOOD):
    """A box with hammer and chisel."""
    rod(c, 34, 60, 26, 20, 5, rgb("b08a55")), c.rectangle(10, 10, 34, 14), solid(c, STEEL)
    rod(c, 66, 60, 70, 30, 6, CINNABAR), polygon(c, (64, 30), (76, 32), (78, 8), (70, 8)), solid(c, STEEL)
    c.rectangle(10, 48, 80, 42), solid(c, colour, 10, 48, 90, 90)
    for y in (62, 76):
        c.move_to(12, y), c.line_to(88, y), c.set_source_rgba(*darker(colour, 0.6), 0.8), c.set_line_width(2), c.stroke()
    disc(c, 50, 56, 6, BRONZE, 2.4)


def anvil(c, colour=STEEL):
    polygon(c, (4, 46), (28, 46), (28, 40), (92, 40), (92, 56), (68, 64), (66, 78), (80, 92), (24, 92), (38, 78), (36, 64), (18, 60)), solid(c, colour)
    rod(c, 44, 38, 84, 16, 6, rgb("b08a55"))
    c.save(), c.translate(42, 24), c.rotate(-0.5), c.rectangle(-11, -17, 22, 30), solid(c, darker(colour, 0.35), -11, -17, 11, 13), c.restore()


def bolt_box(c, colour=rgb("7b5636")):
    for x in (34, 50, 66):
        rod(c, x, 40, x, 14, 3, rgb("c9a66b")), polygon(c, (x - 6, 15), (x, 0), (x + 6, 15)), solid(c, STEEL, line=2.4)
    machine(c, colour)


def horn(c, colour=rgb("cdb48a")):
    c.set_source_rgb(*LINE), c.set_line_width(4), c.move_to(22, 6), c.curve_to(30, 26, 62, 28, 78, 6), c.stroke()
    c.move_to(34, 26), c.curve_to(30, 60, 44, 86, 82, 94), c.curve_to(66, 76, 62, 52, 66, 26), c.close_path(), solid(c, colour)
    c.rectangle(30, 20, 40, 11), solid(c, GOLD, line=2.6)


# What armour is made of: each pattern fills the front of a cuirass.

def stitches(c, colour):
    c.set_source_rgb(*lighter(colour, 0.55)), c.set_line_width(2.6), c.set_dash([5, 4])
    for x in (29, 71):
        c.move_to(x, 20), c.line_to(x, 90)
    c.stroke(), c.set_dash([]), c.set_line_width(3)
    for y in (28, 42, 70, 84):
        c.move_to(43, y - 5), c.line_to(57, y + 5), c.move_to(57, y - 5), c.line_to(43, y + 5)
    c.set_source_rgb(*darker(colour, 0.7)), c.stroke()


def weave(c, colour):
    for slope, tone in ((1, darker(colour, 0.55)), (-1, lighter(colour, 0.45))):
        for step in range(-12, 22):
            c.move_to(step * 9, 0), c.line_to(step * 9 + slope * 100, 100)
        c.set_source_rgba(*tone, 0.9), c.set_line_width(3.4), c.stroke()


def slats(c, colour):
    for number, x in enumerate(range(8, 92, 12)):
        c.rectangle(x, 8 + number % 2 * 3, 12, 90), solid(c, mix(colour, BARK, 0.3 * (number % 2)), x, 0, x + 12, 0, 2.6)
    for y in (36, 80):
        c.move_to(8, y), c.line_to(92, y), c.set_source_rgb(*SILK), c.set_line_width(3), c.stroke()


def lamellae(c, colour):
    for row in range(6):
        for place in range(9):
            c.rectangle(10 + place * 9, 14 + row * 13, 9, 13)
        c.set_source_rgb(*LINE), c.set_line_width(1.8), c.stroke()
        c.move_to(10, 18 + row * 13), c.line_to(90, 18 + row * 13), c.set_source_rgb(*CINNABAR), c.set_line_width(2.4), c.stroke()


def shell(c, colour):
    for row in range(5):
        for place in range(5):
            x, y = 14 + place * 22 + row % 2 * 11, 18 + row * 18
            polygon(c, *((x + 11 * math.sin(turn * math.pi / 3), y + 11 * math.cos(turn * math.pi / 3)) for turn in range(6)))
            solid(c, lighter(colour, 0.12), x - 10, y - 10, x + 10, y + 10, 2.4)


def bosses(c, colour):
    """Polished plates over breast and belly."""
    for x, y, radius in ((36, 36, 12), (64, 36, 12), (50, 80, 11)):
        disc(c, x, y, radius, lighter(colour, 0.35), 2.6), disc(c, x, y, radius * 0.4, rgb("5f9a86"), 2)


def swallow(c, colour):
    c.move_to(50, 52), c.curve_to(40, 34, 26, 28, 14, 30), c.curve_to(26, 36, 36, 46, 42, 58), c.line_to(36, 88), c.line_to(50, 68)
    c.line_to(64, 88), c.line_to(58, 58), c.curve_to(64, 46, 74, 36, 86, 30), c.curve_to(74, 28, 60, 34, 50, 52), solid(c, INDIGO, line=2.4)
