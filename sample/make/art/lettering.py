"""Brushed letters: titles, captions of buttons, the game's name with its seal."""
from collections import Counter

import cairo

from art.palette import *
from art.shapes import gradient

FACE = "AR PL KaitiM GB"
PALE = "不可之为而如于中人一三·"  # letters that say little of a name


def telling(names):
    """A letter of each name, if possible one that no other name is known by."""
    uses, taken = Counter("".join(names)), set(PALE)
    for name in names:
        letter = min([letter for letter in name if letter not in taken] or name, key=uses.get)
        taken.add(letter)
        yield letter


def measure(text, size, spacing=0.0):
    c = cairo.Context(cairo.ImageSurface(cairo.FORMAT_A8, 1, 1))
    c.select_font_face(FACE), c.set_font_size(size)
    return sum(c.text_extents(letter).x_advance + spacing for letter in text) - spacing


def path(c, text, x, y, size, spacing=0.0):
    """The outlines of a line of text; its middle at (x, y)."""
    c.select_font_face(FACE), c.set_font_size(size)
    x -= measure(text, size, spacing) / 2
    c.new_path()
    for letter in text:
        c.move_to(x, y + size * 0.36)
        c.text_path(letter)
        x += c.text_extents(letter).x_advance + spacing


def letters(c, text, x, y, size, top, bottom=None, edge=None, edge_width=0.0, weight=0.035, spacing=0.0):
    """weight thickens the thin strokes of the face, as a fraction of the size."""
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    if edge:
        path(c, text, x, y, size, spacing)
        c.set_source_rgb(*edge), c.set_line_width(size * weight + edge_width * 2), c.stroke()
    path(c, text, x, y, size, spacing)
    c.set_source(gradient((0, y - size / 2, 0, y + size / 2), [(0, top), (1, bottom or top)]))
    c.set_line_width(size * weight), c.stroke_preserve(), c.fill()


def column(c, text, x, y, size, colour, step=1.1, **more):
    """Letters one below the other, the first one's middle at (x, y)."""
    for number, letter in enumerate(text):
        letters(c, letter, x, y + number * size * step, size, colour, **more)


def seal(c, text, x, y, size, colour=CINNABAR):
    """A carved seal with light letters: up to two in a column, the right column first."""
    half = size / 2
    c.save()
    c.translate(x, y)
    c.move_to(-half, -half * 0.94)
    for px, py in ((half * 0.96, -half), (half, half * 0.95), (-half * 0.95, half)):
        c.line_to(px, py)
    c.close_path()
    c.set_line_join(cairo.LINE_JOIN_ROUND), c.set_line_width(size * 0.08)
    c.set_source_rgb(*colour), c.fill_preserve(), c.stroke()
    rows = min(len(text), 2)
    cell = size * 0.46 if len(text) > 1 else size * 0.8
    for number, letter in enumerate(text):
        column_x = 0 if len(text) <= 2 else cell * (0.5 - number // 2)
        letters(c, letter, column_x, (number % rows - (rows - 1) / 2) * cell, cell, SILK, weight=0.04)
    c.restore()


def name_of_the_game(c, x, y, size):
    """Three letters of old gold, a blade of light below and the seal."""
    step = size * 0.98
    for number, letter in enumerate("烽原策"):
        px, py = x + (number - 1) * step, y + (0.05 if number == 1 else -0.02) * size
        letters(c, letter, px + size * 0.03, py + size * 0.045, size, INK, edge=INK, edge_width=size * 0.035, weight=0.07)
        letters(c, letter, px, py, size, rgb("fff2c4"), rgb("c98a35"), edge=rgb("5a1a10"), edge_width=size * 0.028,
                weight=0.065)
    seal(c, "山河", x + size * 1.78, y + size * 0.22, size * 0.3)
