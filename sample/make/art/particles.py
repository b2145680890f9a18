"""Small pictures that animations are made of, white ones to be tinted, and how they fly."""
import math

import cairo

from art import ui
from art.motion import life
from art.palette import *
from art.scenery import flame
from art.shapes import Sheet, glow, gradient

EMBER, WATER, LEAF, AMBER, VIOLET, BOLT = rgb("ff9a3c"), rgb("7fd0f0"), rgb("8fe08a"), rgb("ffd76a"), rgb("b37be0"), rgb("cfe4ff")


def drawn(size, paint):
    sheet = Sheet(*(size if isinstance(size, tuple) else (size, size)))
    sheet.c.set_line_join(cairo.LINE_JOIN_ROUND), sheet.c.set_line_cap(cairo.LINE_CAP_ROUND)
    paint(sheet.c)
    return sheet


def soft(c):
    c.set_source(glow(32, 32, 32, [(0, (1, 1, 1), 0.95), (0.3, (1, 1, 1), 0.5), (1, (1, 1, 1), 0)])), c.paint()


def ring(c):
    c.set_source(glow(48, 48, 48, [(0, (1, 1, 1), 0), (0.72, (1, 1, 1), 0.1), (0.86, (1, 1, 1), 0.95), (1, (1, 1, 1), 0)])), c.paint()


def spark(c):
    for reach, width in ((20, 3.4), (13, 3)):
        for turn in range(4):
            c.save(), c.translate(20, 20), c.rotate(turn * math.pi / 2 + (0 if reach == 20 else math.pi / 4))
            c.move_to(0, -width), c.line_to(reach, 0), c.line_to(0, width), c.close_path(), c.restore()
    c.set_source(glow(20, 20, 20, [(0, (1, 1, 1), 1), (0.5, (1, 1, 1), 0.85), (1, (1, 1, 1), 0)])), c.fill()


def crescent(c):
    """The bright path of a blade."""
    c.move_to(6, 74), c.curve_to(26, 22, 70, 4, 94, 14), c.curve_to(66, 20, 34, 42, 6, 74)
    c.set_source(gradient((6, 74, 94, 14), [(0, (1, 1, 1), 0), (0.45, (1, 1, 1), 0.95), (0.8, (1, 1, 1), 0.9), (1, (1, 1, 1), 0.2)])), c.fill()


def rock(c):
    c.move_to(5, 20), c.line_to(12, 6), c.line_to(25, 3), c.line_to(36, 13), c.line_to(34, 27), c.line_to(20, 35), c.line_to(8, 30), c.close_path()
    c.set_source(gradient((6, 4, 34, 34), [(0, rgb("c9b08c")), (0.5, rgb("8d7657")), (1, rgb("4d3d2c"))])), c.fill_preserve()
    ui.stroke(c, rgb("33271b"), 2)
    c.move_to(12, 6), c.line_to(19, 17), c.line_to(36, 13), c.move_to(19, 17), c.line_to(20, 35), ui.stroke(c, rgb("4d3d2c"), 1.4, 0.6)


def bolt(c):
    c.move_to(34, 0), c.line_to(14, 44), c.line_to(26, 46), c.line_to(12, 84), c.line_to(24, 82), c.line_to(16, 118)
    c.line_to(44, 72), c.line_to(31, 71), c.line_to(46, 36), c.line_to(33, 36), c.line_to(50, 0), c.close_path()
    c.set_source(gradient((0, 0, 0, 118), [(0, rgb("9cc0ff")), (0.4, (1, 1, 1)), (1, rgb("ffe9a0"))])), c.fill_preserve(), ui.stroke(c, rgb("7f9cff"), 1.6, 0.7)


def leaf(c):
    c.move_to(3, 21), c.curve_to(4, 8, 14, 3, 27, 4), c.curve_to(26, 17, 17, 24, 3, 21)
    c.set_source(gradient((3, 4, 27, 24), [(0, rgb("d9f7a8")), (1, rgb("4f9c55"))])), c.fill(), c.move_to(4, 21), c.line_to(21, 9), ui.stroke(c, rgb("f0ffd0"), 1.2, 0.8)


def wave(c):
    """A crest that breaks to the right."""
    c.move_to(2, 58), c.curve_to(8, 30, 22, 6, 46, 8), c.curve_to(60, 10, 62, 24, 52, 26), c.curve_to(54, 18, 42, 18, 38, 28), c.curve_to(34, 42, 46, 54, 62, 58), c.close_path()
    c.set_source(gradient((0, 8, 0, 58), [(0, (1, 1, 1), 0.95), (0.35, rgb("8fd6ee"), 0.95), (1, rgb("2f7fb0"), 0.75)])), c.fill()
    c.move_to(12, 54), c.curve_to(16, 34, 26, 20, 38, 18), ui.stroke(c, (1, 1, 1), 2, 0.7)


def chevron(c):
    c.move_to(4, 26), c.line_to(20, 8), c.line_to(36, 26), ui.stroke(c, rgb("7a4a12"), 9), c.move_to(4, 26), c.line_to(20, 8), c.line_to(36, 26), ui.stroke(c, (1, 1, 1), 5.4)


def arrow(c):
    c.move_to(8, 4), c.line_to(8, 50), ui.stroke(c, rgb("6b4a2a"), 2.6)
    c.move_to(8, 62), c.line_to(3.5, 49), c.line_to(12.5, 49), c.close_path(), c.set_source_rgb(*rgb("dfe6ea")), c.fill_preserve(), ui.stroke(c, INK, 1)
    for y in (4, 9, 14):
        c.move_to(8, y + 4), c.line_to(2.5, y), c.move_to(8, y + 4), c.line_to(13.5, y)
    ui.stroke(c, rgb("c8503a"), 2.2)


def chain(c):
    for link in range(4):
        for colour, width in ((INK, 5), (rgb("b9c0c8"), 2.8)):
            c.save(), c.translate(11 + link * 14, 10), c.scale(8.5, 5 if link % 2 else 7), c.arc(0, 0, 1, 0, math.tau), c.restore()
            ui.stroke(c, colour, width)


def crystal(c):
    c.move_to(24, 2), c.line_to(44, 26), c.line_to(36, 70), c.line_to(12, 70), c.line_to(4, 26), c.close_path()
    c.set_source(gradient((4, 2, 44, 70), [(0, rgb("f2fbff"), 0.8), (0.5, rgb("9fd4ee"), 0.62), (1, rgb("5b9cc8"), 0.7)])), c.fill_preserve(), ui.stroke(c, (1, 1, 1), 1.6, 0.9)
    c.move_to(24, 2), c.line_to(20, 30), c.line_to(12, 70), c.move_to(20, 30), c.line_to(4, 26), c.move_to(20, 30), c.line_to(44, 26), ui.stroke(c, (1, 1, 1), 1.2, 0.6)


def shield(c):
    c.move_to(26, 3), c.curve_to(38, 9, 46, 9, 49, 9), c.curve_to(50, 34, 42, 50, 26, 58), c.curve_to(10, 50, 2, 34, 3, 9), c.curve_to(6, 9, 14, 9, 26, 3)
    c.set_source(gradient((3, 3, 49, 58), [(0, (1, 1, 1), 0.75), (1, rgb("ffd76a"), 0.3)])), c.fill_preserve(), ui.stroke(c, rgb("fff0b8"), 2.6)


PICTURES = {"soft": (64, soft), "ring": (96, ring), "spark": (40, spark), "crescent": ((100, 80), crescent), "flame": ((44, 62), lambda c: flame(c, 22, 54, 46, halo=False)),
            "rock": ((40, 38), rock), "bolt": ((56, 120), bolt), "leaf": (30, leaf), "wave": ((66, 60), wave), "chevron": ((40, 32), chevron), "arrow": ((16, 64), arrow),
            "chain": ((64, 20), chain), "crystal": ((48, 72), crystal), "shield": ((52, 62), shield)}


def place(film, *names):
    """The pictures by name, beside the film."""
    for name in names:
        size, paint = PICTURES[name]
        film.picture(name, drawn(size, paint))


def flash(tint, size, start=0.0, length=0.5):
    return life("soft", start, length, scale=lambda s: size * (0.6 + 0.5 * s), shine=(0, 0.9, 0.5, 0), tint=tint)


def wide(tint, size, start=0.0, length=0.5, flat=0.5):
    """A ring that runs over the ground."""
    return life("ring", start, length, at=(0, -14), scale=lambda s: (size * (0.2 + s), size * (0.2 + s) * flat), shine=(0.2, 1, 0.6, 0), tint=tint)


def scattered(count, reach, seed=0):
    """Places around the middle, evenly strewn."""
    return [(reach * math.sqrt((n + 0.5) / count) * math.cos(n * 2.4 + seed), reach * math.sqrt((n + 0.5) / count) * math.sin(n * 2.4 + seed)) for n in range(count)]


def burst(tint, count, reach, start=0.0, size=0.5, length=0.45):
    return [life("spark", start, length, at=lambda s, a=n * math.tau / count + 0.3: (math.cos(a) * reach * s ** 0.6, math.sin(a) * reach * s ** 0.6), scale=lambda s: size * (1 - 0.7 * s),
                 shine=(1, 1, 0), tint=tint, steps=4) for n in range(count)]
