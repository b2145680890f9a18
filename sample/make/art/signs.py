"""What skills do, as signs. Each lies in a square of 100 units and takes the colour of its element."""
import math

import cairo

from art.equipment import crossbow
from art.icons import LINE, axe, blade, disc, polearm, polygon, rod, solid
from art.palette import *
from art.scenery import flame


def burst(c, colour):
    for ray in range(10):
        angle = ray * math.tau / 10
        polygon(c, (50 + math.cos(angle - 0.13) * 16, 50 + math.sin(angle - 0.13) * 16), (50 + math.cos(angle) * (44 if ray % 2 else 34), 50 + math.sin(angle) * (44 if ray % 2 else 34)),
                (50 + math.cos(angle + 0.13) * 16, 50 + math.sin(angle + 0.13) * 16)), solid(c, colour, line=2.4)
    disc(c, 50, 50, 17, lighter(colour, 0.4), 2.4)


def blaze(c, colour):
    flame(c, 50, 86, 62)


def waves(c, colour):
    for row in range(3):
        y = 34 + row * 21
        for tone, width in ((LINE, 13), (mix(colour, (1, 1, 1), row * 0.14), 8)):
            c.move_to(12, y)
            for crest in range(3):
                c.curve_to(20 + crest * 26, y - 16, 28 + crest * 26, y - 10, 26 + crest * 26, y - 2), c.curve_to(28 + crest * 26, y + 6, 34 + crest * 26, y + 2, 38 + crest * 26, y)
            c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def whirl(c, colour):
    for tone, width in ((LINE, 12), (colour, 7)):
        for turn in range(3):
            radius = 37 - turn * 11
            c.new_sub_path(), c.arc(50 + turn * 2, 50, radius, turn * 1.1, turn * 1.1 + 4.6)
        c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def lightning(c, colour):
    polygon(c, (58, 4), (22, 54), (46, 54), (34, 96), (80, 40), (54, 40), (70, 4)), solid(c, colour, shine=0.7)


def leaf(c, colour):
    c.move_to(14, 86), c.curve_to(10, 30, 50, 12, 90, 12), c.curve_to(92, 56, 70, 92, 14, 86), solid(c, colour)
    c.move_to(10, 92), c.curve_to(34, 66, 54, 46, 78, 24), c.set_source_rgb(*LINE), c.set_line_width(3), c.stroke()


def banner(c, colour):
    rod(c, 26, 96, 26, 6, 5, WOOD)
    c.move_to(29, 10), c.curve_to(50, 2, 60, 20, 90, 12), c.line_to(80, 34), c.line_to(90, 56), c.curve_to(62, 62, 50, 44, 29, 54), c.close_path(), solid(c, colour)


def mask(c, colour):
    c.move_to(16, 20), c.curve_to(40, 8, 60, 8, 84, 20), c.curve_to(88, 62, 66, 86, 50, 94), c.curve_to(34, 86, 12, 62, 16, 20), solid(c, colour)
    for side in (-1, 1):
        polygon(c, (50 + side * 9, 46), (50 + side * 31, 34), (50 + side * 26, 50)), c.set_source_rgb(*rgb("ffe08a")), c.fill()
    c.move_to(34, 68), c.curve_to(44, 60, 56, 60, 66, 68), c.curve_to(56, 78, 44, 78, 34, 68), c.set_source_rgb(*LINE), c.fill()


def sweep(c, colour):
    """The arc that a blade leaves."""
    c.new_path(), c.arc(46, 62, 52, math.pi * 1.05, math.pi * 1.95), c.arc_negative(46, 84, 54, math.pi * 1.86, math.pi * 1.14), c.close_path()
    solid(c, lighter(colour, 0.35))
    c.save(), c.translate(22, 28), c.scale(0.72, 0.72), blade(c, colour), c.restore()


def pierce(c, colour):
    disc(c, 56, 50, 30, WOOD), disc(c, 56, 50, 8, GOLD, 2.4), polearm(c, colour, BARK, False)


def charge(c, colour):
    for x in (6, 34, 62):
        polygon(c, (x, 14), (x + 14, 14), (x + 36, 50), (x + 14, 86), (x, 86), (x + 20, 50)), solid(c, colour)


def spin(c, colour):
    whirl(c, lighter(colour, 0.3)), blade(c, colour)


def volley(c, colour):
    for x, y in ((16, 4), (44, 22), (72, 0)):
        rod(c, x, y, x + 10, y + 52, 4, lighter(colour, 0.5)), polygon(c, (x + 2, y + 50), (x + 18, y + 47), (x + 14, y + 74)), solid(c, STEEL, line=2.6)


def cut_sinew(c, colour):
    for tone, width in ((LINE, 11), (CINNABAR, 6)):
        c.move_to(6, 22), c.curve_to(26, 34, 30, 38, 40, 42), c.move_to(62, 60), c.curve_to(74, 66, 80, 74, 94, 80)
        c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
    blade(c, colour)


def two_blades(c, colour):
    c.save(), c.translate(100, 0), c.scale(-1, 1), blade(c, darker(colour, 0.3)), c.restore(), blade(c, colour)


def drops(c, colour):
    for x, y, size in ((26, 30, 1), (70, 22, 0.8), (50, 66, 1.15)):
        c.move_to(x, y - 28 * size), c.curve_to(x + 8 * size, y - 10 * size, x + 19 * size, y - 2 * size, x + 16 * size, y + 11 * size)
        c.curve_to(x + 12 * size, y + 26 * size, x - 12 * size, y + 26 * size, x - 16 * size, y + 11 * size)
        c.curve_to(x - 19 * size, y - 2 * size, x - 8 * size, y - 10 * size, x, y - 28 * size), solid(c, colour, x - 16, y - 20, x + 16, y + 20, shine=0.6)


def moon(c, colour):
    c.new_path(), c.arc(50, 50, 42, math.pi * 0.3, math.pi * 1.7), c.arc_negative(72, 50, 34, math.pi * 1.52, math.pi * 0.48), c.close_path()
    solid(c, lighter(colour, 0.45))


def net(c, colour):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for tone, width in ((LINE, 9), (lighter(colour, 0.45), 4.5)):
        for step in (10, 36, 64, 90):
            c.move_to(step, 8), c.curve_to(step, 40, 50 + (step - 50) * 0.7, 60, 50 + (step - 50) * 0.8, 94)
            c.move_to(8, step), c.curve_to(36, step + 8, 64, step + 8, 92, step)
        c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def fumes(c, colour):
    """Bubbles of a bad brew."""
    for x, y, radius in ((30, 66, 26), (68, 62, 22), (50, 34, 24), (82, 26, 9), (20, 22, 8)):
        disc(c, x, y, radius, colour)


def broken_blade(c, colour):
    c.save(), polygon(c, (-20, 120), (-20, 20), (46, 62), (60, 46), (90, 120)), c.clip(), blade(c, STEEL), c.restore()
    c.save(), c.translate(12, -4), c.rotate(0.35), polygon(c, (46, 44), (64, 30), (110, -20), (120, 70)), c.clip(), blade(c, STEEL), c.restore()


def puppet(c, colour):
    wood = rgb("b98a55")
    for x0, y0, x1, y1 in ((38, 50, 14, 66), (62, 50, 86, 66), (42, 72, 32, 96), (58, 72, 68, 96)):
        rod(c, x0, y0, x1, y1, 8, wood)
    c.rectangle(34, 42, 32, 34), solid(c, wood), disc(c, 50, 24, 19, wood)
    for x in (43, 57):
        c.new_path(), c.arc(x, 23, 3.4, 0, math.tau), c.set_source_rgb(*LINE), c.fill()


def tower(c, colour):
    wood = rgb("a97a48")
    for side in (-1, 1):
        rod(c, 50 + side * 30, 96, 50 + side * 19, 44, 6, wood)
    rod(c, 26, 84, 68, 56, 4, wood), rod(c, 74, 84, 32, 56, 4, wood)
    c.rectangle(22, 28, 56, 20), solid(c, wood), polygon(c, (10, 30), (50, 2), (90, 30)), solid(c, colour)


def turret(c, colour):
    rod(c, 50, 60, 24, 96, 6, WOOD), rod(c, 50, 60, 76, 96, 6, WOOD)
    c.save(), c.translate(6, -8), c.scale(0.86, 0.86), crossbow(c), c.restore()


def white_flag(c, colour):
    banner(c, SILK)
