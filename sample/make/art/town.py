"""What a town is built from, seen from the front and a little above. (x, y) is the middle of a thing's foot."""
import math
import random

import cairo

from art.icons import polygon
from art.palette import *
from art.shapes import glow, gradient

EDGE = rgb("33231c")
STONE, PLASTER, PILLAR = rgb("cfc4a8"), rgb("f1e4c4"), rgb("b5402a")
SLATE, GLAZE, TEAL, THATCH, PLUM = rgb("56687a"), rgb("e0a838"), rgb("3f8578"), rgb("b9965a"), rgb("7a5a86")
LEAF, AUTUMN, BLOSSOM, FIR = rgb("5f9450"), rgb("d98a3a"), rgb("f0aab4"), rgb("3c6e55")


def inked(c, colour, x0, y0, x1, y1, shine=0.22, dark=0.22, line=0.8):
    """Fills the path, lit from (x0, y0), and draws its edge."""
    c.set_source(gradient((x0, y0, x1, y1), [(0, lighter(colour, shine)), (0.5, colour), (1, darker(colour, dark))]))
    c.fill_preserve()
    c.set_line_join(cairo.LINE_JOIN_ROUND), c.set_line_width(line), c.set_source_rgba(*EDGE, 0.8), c.stroke()


def block(c, x, y, w, h, colour, **more):
    c.rectangle(x, y, w, h), inked(c, colour, x, y, x + w, y + h, **more)


def flat(c, x, y, w, h, colour, alpha=1.0):
    c.rectangle(x, y, w, h), c.set_source_rgba(*colour, alpha), c.fill()


def stick(c, x0, y0, x1, y1, width, colour, alpha=1.0):
    c.move_to(x0, y0), c.line_to(x1, y1), c.set_line_width(width), c.set_source_rgba(*colour, alpha), c.stroke()


def ellipse(c, x, y, rx, ry):
    c.save(), c.translate(x, y), c.scale(rx, ry), c.new_sub_path(), c.arc(0, 0, 1, 0, math.tau), c.restore()


def blot(c, x, y, rx, ry, colour=rgb("22301f"), alpha=0.4):
    """A soft patch: a shadow, a light, a cloud."""
    c.save(), c.translate(x, y), c.scale(rx, ry)
    c.set_source(glow(0, 0, 1, [(0, colour, alpha), (0.6, colour, alpha * 0.7), (1, colour, 0)]))
    c.arc(0, 0, 1, 0, math.tau), c.fill(), c.restore()


def roof(c, x, y, half, height, colour, ridge=0.55, crowned=True):
    """Hipped, with rising eaves. Gives the height of its ridge."""
    top, tip, reach = y - height, y - min(height * 0.42, 7), half * ridge

    def eaves():
        c.move_to(x - half, tip)
        c.curve_to(x - half * 0.85, y, x - half * 0.6, y, x, y), c.curve_to(x + half * 0.6, y, x + half * 0.85, y, x + half, tip)

    def outline():
        eaves()
        c.curve_to(x + half * 0.78, tip, x + reach * 1.08, y - height * 0.62, x + reach, top), c.line_to(x - reach, top)
        c.curve_to(x - reach * 1.08, y - height * 0.62, x - half * 0.78, tip, x - half, tip), c.close_path()

    c.save(), c.translate(0, 2), eaves(), c.restore()
    c.set_line_width(2.6), c.set_source_rgb(*darker(PILLAR, 0.55)), c.stroke()
    outline(), inked(c, colour, x - half * 0.5, top, x + half * 0.5, y + height * 0.4, 0.38, 0.35)
    c.save(), outline(), c.clip()
    rows = max(3, round(half / 3.4))
    for tone, shift, alpha in ((darker(colour, 0.6), 0, 0.5), (lighter(colour, 0.6), -1, 0.3)):
        for row in range(-rows, rows + 1):
            upper, lower = x + shift + row / rows * max(reach * 1.1, 1), x + shift + row / rows * half * 0.96
            c.move_to(upper, top), c.curve_to(upper, y - height * 0.5, (upper + lower) / 2, y - height * 0.2, lower, y)
        c.set_line_width(0.8), c.set_source_rgba(*tone, alpha), c.stroke()
    c.restore()
    eaves(), c.set_line_width(1.3), c.set_source_rgb(*lighter(colour, 0.5)), c.stroke()
    if crowned:
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        for width, tone in ((3.4, darker(colour, 0.6)), (1.6, lighter(colour, 0.35))):
            c.move_to(x - reach - 1.5, top - 3.5), c.curve_to(x - reach - 1, top, x - reach, top, x - reach * 0.6, top)
            c.line_to(x + reach * 0.6, top), c.curve_to(x + reach, top, x + reach + 1, top, x + reach + 1.5, top - 3.5)
            c.set_line_width(width), c.set_source_rgb(*tone), c.stroke()
        c.set_line_cap(cairo.LINE_CAP_BUTT)
    return top


def storey(c, x, y, half, height, bays=3, door=True, wall=PLASTER, pillar=PILLAR):
    """Pillars with lattice windows between them. Gives the height of its beam."""
    top, bay = y - height, half * 2 / bays
    block(c, x - half, top, half * 2, height, wall)
    for number in range(bays):
        left = x - half + bay * number
        if door and number == bays // 2:
            c.rectangle(left + 1.5, top + 3, bay - 3, height - 3)
            c.set_source(gradient((0, top, 0, y), [(0, rgb("24130e")), (1, rgb("8a4a22"))])), c.fill()
            continue
        wx, wy, ww, wh = left + 3, top + height * 0.3, bay - 6, height * 0.42
        flat(c, wx, wy, ww, wh, rgb("f7cf7c"))
        for bar in range(round(ww / 2.6) + 1):
            flat(c, wx + bar * ww / max(round(ww / 2.6), 1) - 0.35, wy, 0.7, wh, WOOD)
        for share in (0, 0.5, 1):
            flat(c, wx, wy + wh * share - 0.35, ww, 0.7, WOOD)
    for number in range(bays + 1):
        block(c, x - half + bay * number - 1.3, top, 2.6, height, pillar, line=0.4)
    flat(c, x - half - 1, top + 1, half * 2 + 2, 3, TEAL)
    c.rectangle(x - half - 1, top, half * 2 + 2, height * 0.55)
    c.set_source(gradient((0, top, 0, top + height * 0.55), [(0, INK, 0.6), (1, INK, 0)])), c.fill()
    return top


def railing(c, x, y, half, colour=PILLAR, height=5):
    for post in range(round(half / 2.5) + 1):
        flat(c, x - half + post * half * 2 / round(half / 2.5) - 0.6, y - height - 1, 1.2, height + 1, darker(colour, 0.1))
    flat(c, x - half, y - height, half * 2, 1.2, lighter(colour, 0.2)), flat(c, x - half, y - 1, half * 2, 1.6, darker(colour, 0.35))


def masonry(c, x, y, half, height, colour=STONE, lean=2):
    """A wall of courses that leans back."""
    shape = lambda: polygon(c, (x - half, y), (x - half + lean, y - height), (x + half - lean, y - height), (x + half, y))
    lit = half * 0.3 if half < 100 else 0  # a long wall is as light at both ends
    shape(), inked(c, colour, x - lit, y - height, x + lit, y + min(half, 30), 0.15, 0.4)
    c.save(), shape(), c.clip()
    for course in range(math.ceil(height / 4.5)):
        flat(c, x - half, y - course * 4.5, half * 2, 0.6, EDGE, 0.22)
        for joint in range(math.ceil(half / 5) + 1):
            flat(c, x - half + joint * 10 + course % 2 * 5, y - course * 4.5 - 4.5, 0.6, 4.5, EDGE, 0.18)
    c.restore()
    return y - height


def battlements(c, x, y, half, colour=STONE):
    count = round(half / 4)
    for tooth in range(count):
        block(c, x - half + tooth * (half * 2 - 5) / (count - 1), y - 4, 5, 4.5, colour, line=0.5)


def arch(c, x, y, half, height, colour=rgb("2a1a14")):
    c.move_to(x - half, y), c.arc(x, y - height + half, half, math.pi, 0), c.line_to(x + half, y), c.close_path()
    inked(c, colour, x, y, x, y - height, 0.15, 0.5, 1.4)


def terrace(c, x, y, half, height, depth=7, stairs=9):
    """A stone base with its stairs. Gives the line on which a house stands."""
    top = masonry(c, x, y, half, height)
    polygon(c, (x - half + 2, top), (x - half + 6, top - depth), (x + half - 6, top - depth), (x + half - 2, top))
    inked(c, lighter(STONE, 0.4), x - half, top, x + half, top)
    if stairs:
        polygon(c, (x - stairs, top), (x + stairs, top), (x + stairs + 2, y + 3), (x - stairs - 2, y + 3))
        inked(c, lighter(STONE, 0.45), x, top, x, y)
        for step in range(1, round((height + 3) / 2.4)):
            flat(c, x - stairs, top + step * 2.4, stairs * 2, 0.7, EDGE, 0.35)
    return top - depth * 0.45


def hall(c, x, y, half, colour=SLATE, floors=1, height=18, bays=3, shrink=0.74, **look):
    """Storeys under their roofs. Gives the height of the ridge."""
    for floor in range(floors):
        last = floor == floors - 1
        beam = storey(c, x, y, half, height, bays, floor == 0, **look)
        if floor:
            railing(c, x, y, half + 3, height=4)
        rise = min(half * 0.62, 24) if last else min(half * 0.36, 12)
        y = roof(c, x, beam + 1, half * 1.2 + 6, rise, colour, 0.56 if last else shrink * 0.78, last) + 1.5
        half, height = half * shrink, height * 0.9
    return y


def cottage(c, x, y, half, colour=SLATE):
    blot(c, x + 5, y, half * 1.6, 6)
    hall(c, x, y, half, colour, height=half * 0.5 + 4, pillar=WOOD)


def tree(c, x, y, size, colour=LEAF, seed=0):
    chance = random.Random(seed)
    blot(c, x + size * 0.15, y, size * 0.5, size * 0.13)
    c.move_to(x - size * 0.06, y), c.curve_to(x, y - size * 0.2, x - size * 0.06, y - size * 0.4, x, y - size * 0.6)
    c.curve_to(x + size * 0.04, y - size * 0.4, x + size * 0.04, y - size * 0.2, x + size * 0.07, y), inked(c, WOOD, x - 3, y, x + 3, y, line=0.5)
    for tone, count, reach, lift, grain in ((mix(darker(colour, 0.42), INDIGO, 0.15), 22, 0.36, 0, 0.14), (darker(colour, 0.12), 26, 0.32, 0.04, 0.11),
                                            (lighter(colour, 0.14), 26, 0.26, 0.09, 0.075), (lighter(colour, 0.45), 22, 0.22, 0.13, 0.035)):
        for _ in range(count):
            turn, far = chance.uniform(0, math.tau), math.sqrt(chance.random()) * reach * size
            ellipse(c, x + math.cos(turn) * far - lift * size * 0.6, y - size * (0.62 + lift * 0.8) + math.sin(turn) * far * 0.68,
                    size * grain * chance.uniform(0.8, 1.2), size * grain * 0.8)
        c.set_source_rgb(*tone), c.fill()


def willow(c, x, y, size, seed=0):
    chance, green = random.Random(seed), rgb("8fb456")
    blot(c, x + 5, y, size * 0.45, size * 0.11)
    c.move_to(x, y), c.curve_to(x + size * 0.1, y - size * 0.3, x - size * 0.1, y - size * 0.5, x, y - size * 0.8)
    c.set_line_width(size * 0.08), c.set_source_rgb(*BARK), c.stroke()
    for strand in range(110):
        side, top = chance.uniform(-0.45, 0.45) * size, y - size * chance.uniform(0.75, 0.98)
        c.move_to(x + side * 0.25, top + abs(side) * 0.15)
        c.curve_to(x + side * 0.8, top - 3, x + side, top + size * 0.2, x + side * 1.05, top + size * chance.uniform(0.3, 0.68))
        c.set_line_width(1.4), c.set_source_rgba(*mix(darker(green, 0.45), lighter(green, 0.3), strand / 110 - side / size * 0.4), 0.85), c.stroke()


def rock(c, x, y, half, height, colour=rgb("9a9c8c"), seed=0):
    chance = random.Random(seed)
    points = [(x + half * side * chance.uniform(0.88, 1), y - height * rise * chance.uniform(0.88, 1))
              for side, rise in ((-1, 0), (-0.85, 0.5), (-0.55, 0.68), (-0.4, 0.95), (0.1, 1), (0.45, 0.8), (0.75, 0.55), (1, 0))]
    polygon(c, *points), inked(c, colour, x - half, y - height, x + half, y, 0.4, 0.35)
    polygon(c, points[4], (x, y - height * 0.55), (x + half * 0.25, y - height * 0.3), (x + half * 0.1, y), *points[:4:-1])
    c.set_source_rgba(*INDIGO, 0.25), c.fill()
    stick(c, *points[2], x - half * 0.4, y - height * 0.25, 0.7, EDGE, 0.4)


def lantern(c, x, y, size=3.2):
    blot(c, x, y, size * 3, size * 3, rgb("ffc060"), 0.4)
    stick(c, x, y - size * 2, x, y + size * 2, 0.7, GOLD)
    ellipse(c, x, y, size, size * 1.15), inked(c, rgb("e8492a"), x - size, y - size, x + size, y + size, 0.55, line=0.5)


def awning(c, x, y, half, colour):
    """A stall under striped cloth, with its wares."""
    for side in (-1, 1):
        stick(c, x + side * (half - 2), y, x + side * (half - 2), y - 18, 1.4, WOOD)
    block(c, x - half + 1, y - 7, half * 2 - 2, 7, rgb("9a6a3c"))
    for number in range(int(half / 2.6)):
        ellipse(c, x - half + 4.5 + number * 4.8, y - 8.5, 2.2, 2), inked(c, (AUTUMN, JADE, CINNABAR, GOLD)[number % 4], x, y - 11, x, y - 6, line=0.4)
    for stripe in range(6):
        left, right = (stripe - 3) / 3 * half, (stripe - 2) / 3 * half
        polygon(c, (x + left * 0.8, y - 25), (x + right * 0.8, y - 25), (x + right, y - 16), (x + (left + right) / 2, y - 14), (x + left, y - 16))
        inked(c, SILK if stripe % 2 else colour, x, y - 25, x, y - 14, line=0.4)


def jar(c, x, y, size=4):
    ellipse(c, x, y - size, size, size * 1.1), inked(c, rgb("7a4a2c"), x - size, y - size * 2, x + size, y, 0.4)
    ellipse(c, x, y - size * 2.1, size * 0.6, size * 0.4), inked(c, CINNABAR, x, y - size * 3, x, y, line=0.4)


def walker(c, x, y, colour, size=11):
    blot(c, x + 1, y, size * 0.45, size * 0.15)
    polygon(c, (x - size * 0.25, y), (x - size * 0.17, y - size * 0.68), (x + size * 0.17, y - size * 0.68), (x + size * 0.25, y))
    inked(c, colour, x - 3, y, x + 3, y, line=0.5)
    ellipse(c, x, y - size * 0.8, size * 0.16, size * 0.17), c.set_source_rgb(*rgb("f0c9a0")), c.fill()
    ellipse(c, x, y - size * 0.94, size * 0.16, size * 0.11), c.set_source_rgb(*INK), c.fill()
