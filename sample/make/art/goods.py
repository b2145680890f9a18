"""What is drunk, eaten, melted or woven, each told from its neighbours by its form. It lies in a square of 100 units."""
import math

from art.icons import LINE, cup, disc, ore, polygon, rod, shine, solid
from art.lettering import letters
from art.palette import *
from art.scenery import flame


def jar(c, colour, text, label=CINNABAR):
    """Closed with cloth; its name stands on the label."""
    c.move_to(30, 26), c.curve_to(4, 40, 8, 92, 32, 92), c.line_to(68, 92), c.curve_to(92, 92, 96, 40, 70, 26), c.close_path(), solid(c, colour)
    c.move_to(26, 30), c.curve_to(30, 4, 70, 4, 74, 30), c.close_path(), solid(c, CINNABAR), rod(c, 28, 30, 72, 30, 3, GOLD)
    polygon(c, (50, 36), (77, 62), (50, 88), (23, 62)), solid(c, label, line=2.4)
    letters(c, text, 50, 61, 33, SILK, weight=0.06)


def pot(c, colour=rgb("9c5a3c")):
    """A teapot."""
    for tone, width in ((LINE, 11), (colour, 5.5)):
        c.new_path(), c.arc(20, 56, 15, 0, math.tau), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
    polygon(c, (70, 60), (92, 30), (99, 34), (80, 78)), solid(c, colour)
    c.move_to(22, 46), c.curve_to(14, 92, 38, 90, 50, 90), c.curve_to(62, 90, 86, 92, 78, 46), c.close_path(), solid(c, colour)
    c.move_to(22, 46), c.curve_to(30, 28, 70, 28, 78, 46), c.close_path(), solid(c, lighter(colour, 0.15)), disc(c, 50, 28, 6, colour, 2.6)


def root_soup(c):
    """An old root has arms and legs that end in hairs."""
    cup(c, rgb("b98a5a"), rgb("b8792e"))
    c.save(), c.translate(65, 38), c.rotate(-0.2)
    for turn in (-0.95, 0.95, 0):
        c.save(), c.rotate(turn), c.move_to(0, -3), c.curve_to(-9, -14, -7, -24, 0, -33), c.curve_to(7, -24, 9, -14, 0, -3), c.restore()
        solid(c, JADE, -20, -30, 20, 0, 2.6)
    limbs = (((0, 0), (0, 12), (0, 24), 8, 9.5), ((-4, 8), (-16, 8), (-22, 25), 5.5, 1.6), ((4, 8), (16, 10), (22, 28), 5.5, 1.6),
             ((-4, 26), (-12, 36), (-12, 56), 6.5, 1.6), ((4, 26), (11, 38), (20, 52), 6.5, 1.6))
    for tone, rim in ((LINE, 2.8), (rgb("f2dfae"), 0)):
        for start, bend, end, thick, thin in limbs:
            for step in range(21):
                s = step / 20
                x, y = ((1 - s) ** 2 * a + 2 * s * (1 - s) * b + s * s * e for a, b, e in zip(start, bend, end))
                c.new_sub_path(), c.arc(x, y, thick + (thin - thick) * s + rim, 0, math.tau)
        c.set_source_rgb(*tone), c.fill()
    for x, y in ((-6, 4), (-3, 12), (-7, 20)):
        c.move_to(x, y), c.line_to(x + 9, y + 1)
    c.set_source_rgb(*rgb("a9814a")), c.set_line_width(2.4), c.stroke(), c.restore()


def elixir(c, colour, text):
    disc(c, 50, 50, 38, colour), letters(c, text, 50, 50, 50, lighter(GOLD, 0.5), edge=darker(colour, 0.6), edge_width=3, weight=0.06)


def ingots(c, colour=STEEL):
    for x, y in ((26, 62), (66, 62), (46, 32)):
        polygon(c, (x - 20, y + 26), (x - 13, y), (x + 15, y), (x + 22, y + 26)), solid(c, colour, x - 20, y, x + 22, y + 26)
        polygon(c, (x - 13, y), (x - 8, y - 9), (x + 10, y - 9), (x + 15, y)), solid(c, lighter(colour, 0.4), line=2.4)


def meteor(c):
    c.save(), c.translate(34, 70), c.rotate(math.pi / 4), c.scale(1.25, 1)
    flame(c, 0, 16, 78, False)
    c.restore(), c.save(), c.translate(0, 34), c.scale(0.66, 0.66), ore(c, rgb("55536e")), c.restore()


def crystals(c, colour=rgb("7cc4ea")):
    for x, top, half, lean in ((30, 34, 12, -10), (72, 40, 11, 10), (50, 8, 15, 0)):
        polygon(c, (x - half, 88), (x - half + lean, top + 16), (x + lean, top), (x + half + lean, top + 16), (x + half, 88))
        solid(c, colour, x - half, top, x + half, 90, shine=0.65)
        c.move_to(x + lean, top + 4), c.line_to(x, 86), c.set_source_rgba(1, 1, 1, 0.65), c.set_line_width(2.4), c.stroke()
    shine(c, 42, 34, 8)


def ember(c):
    """A stone of the beacon that still burns."""
    flame(c, 50, 56, 46, False)
    polygon(c, (14, 72), (24, 50), (44, 42), (70, 46), (86, 66), (80, 86), (50, 94), (24, 88)), solid(c, rgb("5a4038"))
    for points in (((24, 50), (40, 64), (34, 88)), ((40, 64), (62, 60), (70, 46)), ((62, 60), (72, 88))):
        for point in points:
            c.line_to(*point)
        c.set_source_rgb(*rgb("ff9a3c")), c.set_line_width(4), c.stroke()


def skein(c, colour=rgb("efe6d2")):
    """Raw silk, tied in the middle."""
    c.move_to(50, 40), c.curve_to(40, 10, 4, 16, 8, 50), c.curve_to(4, 84, 40, 90, 50, 60), c.curve_to(60, 90, 96, 84, 92, 50)
    c.curve_to(96, 16, 60, 10, 50, 40), solid(c, colour)
    for swell in (8, 16, 24):
        for side in (-1, 1):
            c.move_to(50, 46), c.curve_to(50 + side * 16, 50 - swell * 1.4, 50 + side * 36, 50 - swell, 50 + side * 38, 50)
            c.curve_to(50 + side * 36, 50 + swell, 50 + side * 16, 50 + swell * 1.4, 50, 54)
    c.set_source_rgba(*darker(colour, 0.4), 0.8), c.set_line_width(1.8), c.stroke()
    c.rectangle(43, 34, 14, 32), solid(c, CINNABAR, line=2.6)
