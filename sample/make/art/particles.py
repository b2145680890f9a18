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
    """Thin and faint above, as it comes from the clouds."""
    c.move_to(40, 0), c.line_to(20, 74), c.line_to(31, 76), c.line_to(14, 122), c.line_to(25, 121), c.line_to(18, 168)
    c.line_to(45, 108), c.line_to(33, 107), c.line_to(48, 62), c.line_to(34, 62), c.close_path()
    c.set_source(gradient((0, 0, 0, 168), [(0, rgb("9cc0ff"), 0), (0.3, rgb("dce8ff"), 0.9), (0.55, (1, 1, 1)), (1, rgb("ffe9a0"))])), c.fill_preserve()
    c.set_source(gradient((0, 0, 0, 168), [(0.1, rgb("7f9cff"), 0), (0.45, rgb("7f9cff"), 0.8)])), c.set_line_width(1.6), c.stroke()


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


def slash(c):
    """The path of a blade that strikes to the right."""
    c.move_to(4, 2), c.curve_to(46, 30, 46, 90, 4, 118), c.curve_to(26, 88, 26, 32, 4, 2)
    c.set_source(gradient((0, 2, 0, 118), [(0, (1, 1, 1), 0), (0.25, (1, 1, 1), 0.9), (0.75, (1, 1, 1), 0.9), (1, (1, 1, 1), 0)])), c.fill()


def drop(c):
    c.move_to(10, 0), c.line_to(2, 46), ui.stroke(c, rgb("cfe3f2"), 1.6, 0.8)


def petal(c):
    c.move_to(2, 12), c.curve_to(6, 2, 16, 0, 22, 6), c.curve_to(19, 9, 21, 11, 23, 13), c.curve_to(15, 19, 7, 19, 2, 12)
    c.set_source(gradient((2, 2, 23, 17), [(0, (1, 1, 1)), (1, rgb("ffb3c4"))])), c.fill()


def crack(c):
    """The ground opens along this line."""
    edge = [(2, 14), (20, 8), (34, 13), (52, 5), (70, 12), (86, 7), (102, 13), (118, 14), (100, 19), (84, 15), (68, 22), (50, 15), (33, 22), (18, 17)]
    for x, y in edge:
        c.line_to(x, y)
    c.close_path()
    c.set_source_rgb(*rgb("2a1a10")), c.fill_preserve(), ui.stroke(c, rgb("c79a63"), 1.6, 0.9)
    for x, y, to_x, to_y in ((34, 13, 40, 2), (52, 15, 46, 28), (84, 8, 92, 0), (70, 20, 78, 29)):
        c.move_to(x, y), c.line_to(to_x, to_y)
    ui.stroke(c, rgb("2a1a10"), 2.2)


def blade(c):
    """A sword that points up."""
    c.move_to(12, 2), c.line_to(16, 10), c.line_to(15, 42), c.line_to(9, 42), c.line_to(8, 10), c.close_path()
    c.set_source(gradient((8, 0, 16, 0), [(0, (1, 1, 1)), (0.5, rgb("dfe6ee")), (1, rgb("9fb0c0"))])), c.fill_preserve(), ui.stroke(c, INK, 1.6)
    c.rectangle(3, 42, 18, 4), c.rectangle(10, 46, 4, 12), c.set_source_rgb(*rgb("c98a35")), c.fill_preserve(), ui.stroke(c, INK, 1.4)


def banner(c):
    c.move_to(5, 58), c.line_to(5, 3), ui.stroke(c, INK, 5), c.move_to(5, 58), c.line_to(5, 3), ui.stroke(c, rgb("c9a06a"), 2.6)
    c.move_to(7, 5), c.curve_to(18, 1, 28, 12, 42, 6), c.line_to(37, 17), c.line_to(42, 29), c.curve_to(28, 34, 18, 23, 7, 28), c.close_path()
    c.set_source_rgb(1, 1, 1), c.fill_preserve(), ui.stroke(c, INK, 1.8)


def wing(c):
    for length, y in ((40, 4), (34, 12), (26, 20)):
        c.move_to(3, 27), c.curve_to(6, y + 4, 18, y, length, y), c.curve_to(length - 6, y + 9, 18, 27, 3, 27), c.set_source_rgb(1, 1, 1), c.fill_preserve(), ui.stroke(c, rgb("5a7f96"), 1.4)


def zed(c):
    for colour, width in ((rgb("23486a"), 9), ((1, 1, 1), 4.4)):
        c.move_to(7, 7), c.line_to(23, 7), c.line_to(7, 23), c.line_to(23, 23), ui.stroke(c, colour, width)


def query(c):
    for colour, width in ((rgb("4a2a6a"), 8), ((1, 1, 1), 3.8)):
        c.move_to(7, 10), c.curve_to(7, 2, 21, 2, 21, 10), c.curve_to(21, 16, 14, 15, 14, 21), ui.stroke(c, colour, width)
        c.move_to(14, 28), c.line_to(14, 28.1), ui.stroke(c, colour, width)


def note(c):
    for colour, more in ((INK, 1.6), (rgb("dff6ff"), 0)):
        for x in (8, 24):
            c.save(), c.translate(x, 26), c.rotate(-0.4), c.scale(5.5 + more, 4 + more), c.arc(0, 0, 1, 0, math.tau), c.restore(), c.set_source_rgb(*colour), c.fill()
        c.move_to(13, 25), c.line_to(13, 7), c.line_to(29, 4), c.line_to(29, 25), ui.stroke(c, colour, 2.4 + 2 * more)


def bubble(c):
    c.arc(12, 12, 9.5, 0, math.tau)
    c.set_source(glow(9, 8, 14, [(0, rgb("eaffc4"), 0.95), (0.5, rgb("86c45a"), 0.75), (1, rgb("4f8a34"), 0.9)])), c.fill_preserve(), ui.stroke(c, rgb("2f5a24"), 1.6)
    c.arc(8.5, 8, 2.2, 0, math.tau), c.set_source_rgba(1, 1, 1, 0.9), c.fill()


def talisman(c):
    """A strip of yellow paper with a spell."""
    c.rectangle(2, 2, 18, 34), c.set_source_rgb(*rgb("f3d36a")), c.fill_preserve(), ui.stroke(c, rgb("6a4416"), 1.8)
    c.move_to(6, 8), c.line_to(16, 8), c.move_to(11, 5), c.line_to(11, 14), c.move_to(6, 14), c.line_to(16, 14)
    c.move_to(7, 19), c.line_to(15, 19), c.line_to(7, 25), c.line_to(15, 25), c.line_to(10, 32)
    ui.stroke(c, rgb("b2261c"), 2)


def cog(c):
    for tooth in range(8):
        c.save(), c.translate(20, 20), c.rotate(tooth * math.tau / 8), c.rectangle(-4, -19, 8, 9), c.restore()
    c.set_source_rgb(*rgb("b98a4a")), c.fill_preserve(), ui.stroke(c, INK, 1.6)
    c.arc(20, 20, 13, 0, math.tau), c.set_source_rgb(*rgb("d8ab62")), c.fill_preserve(), ui.stroke(c, INK, 1.6), c.arc(20, 20, 5, 0, math.tau), c.set_source_rgb(*rgb("4a321c")), c.fill()


PICTURES = {"soft": (64, soft), "ring": (96, ring), "spark": (40, spark), "crescent": ((100, 80), crescent), "flame": ((44, 62), lambda c: flame(c, 22, 54, 46, halo=False)),
            "rock": ((40, 38), rock), "bolt": ((56, 170), bolt), "leaf": (30, leaf), "wave": ((66, 60), wave), "chevron": ((40, 32), chevron), "arrow": ((16, 64), arrow),
            "chain": ((64, 20), chain), "crystal": ((48, 72), crystal), "shield": ((52, 62), shield), "slash": ((40, 120), slash), "drop": ((12, 48), drop), "petal": ((26, 20), petal),
            "crack": ((120, 30), crack), "blade": ((24, 60), blade), "banner": ((46, 60), banner), "wing": ((44, 30), wing), "zed": (30, zed), "query": ((28, 34), query),
            "note": (36, note), "bubble": (24, bubble), "talisman": ((22, 38), talisman), "cog": (40, cog)}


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


def burst(tint, count, reach, start=0.0, size=0.5, length=0.45, at=(0, 0)):
    way = lambda n, s: (at[0] + math.cos(n * math.tau / count + 0.3) * reach * s ** 0.6, at[1] + math.sin(n * math.tau / count + 0.3) * reach * s ** 0.6)
    return [life("spark", start, length, at=lambda s: way(n, s), scale=lambda s: size * (1 - 0.7 * s), shine=(1, 1, 0), tint=tint, steps=4) for n in range(count)]
