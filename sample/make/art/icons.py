"""Things drawn small: currencies, arms, armour, drinks, ores and signs. Each lies in a square of 100 units."""
import math

import cairo

from art.lettering import letters
from art.palette import *
from art.shapes import Sheet, glow, gradient

LINE = rgb("2a1710")


def solid(c, colour, x0=20, y0=15, x1=80, y1=90, line=3.2, shine=0.42, dark=0.42):
    """Fills the path as a lit body and inks its outline."""
    c.set_source(gradient((x0, y0, x1, y1), [(0, lighter(colour, shine)), (0.45, colour), (1, darker(colour, dark))]))
    c.fill_preserve()
    c.set_line_join(cairo.LINE_JOIN_ROUND), c.set_line_width(line), c.set_source_rgb(*LINE), c.stroke()


def polygon(c, *points):
    c.new_path()
    for point in points:
        c.line_to(*point)
    c.close_path()


def disc(c, x, y, radius, colour, line=3.2):
    c.new_path(), c.arc(x, y, radius, 0, math.tau)
    c.set_source(glow(x - radius * 0.35, y - radius * 0.4, radius * 1.7, [(0, lighter(colour, 0.55)), (0.5, colour), (1, darker(colour, 0.5))]))
    c.fill_preserve(), c.set_line_width(line), c.set_source_rgb(*LINE), c.stroke()


def rod(c, x0, y0, x1, y1, width, colour):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for tone, wide, shift in ((LINE, width + 4, 0), (colour, width, 0), (lighter(colour, 0.45), width * 0.3, -width * 0.22)):
        c.move_to(x0 + shift, y0 + shift), c.line_to(x1 + shift, y1 + shift)
        c.set_source_rgb(*tone), c.set_line_width(wide), c.stroke()


def shine(c, x, y, size=9):
    c.set_source_rgba(1, 1, 0.9, 0.9)
    polygon(c, (x, y - size), (x + size * 0.2, y - size * 0.2), (x + size, y), (x + size * 0.2, y + size * 0.2), (x, y + size),
            (x - size * 0.2, y + size * 0.2), (x - size, y), (x - size * 0.2, y - size * 0.2))
    c.fill()


# Currencies and tokens

def coin(c, colour=rgb("c98f3c")):
    """A round coin with its square hole."""
    disc(c, 50, 50, 40, colour)
    c.arc(50, 50, 31, 0, math.tau), c.set_source_rgba(*darker(colour, 0.4), 0.8), c.set_line_width(2.6), c.stroke()
    polygon(c, (39, 39), (61, 39), (61, 61), (39, 61)), solid(c, darker(colour, 0.65), line=3)
    for x, y in ((50, 28), (50, 72), (28, 50), (72, 50)):
        c.arc(x, y, 4, 0, math.tau), c.set_source_rgba(*lighter(colour, 0.5), 0.9), c.fill()


def dragon_coin(c, colour=rgb("f2c545")):
    """A gold piece with a wavy rim, red enamel and no hole."""
    for petal in range(8):
        angle = petal * math.pi / 4
        disc(c, 50 + math.cos(angle) * 31, 50 + math.sin(angle) * 31, 15, colour)
    disc(c, 50, 50, 35, CINNABAR)
    letters(c, "龙", 50, 49, 54, lighter(colour, 0.3), weight=0.07)


def jade_disc(c, colour=rgb("7fc7a0")):
    """A ring of carved jade on a red cord."""
    rod(c, 50, 4, 50, 18, 3.5, CINNABAR)
    c.set_fill_rule(cairo.FILL_RULE_EVEN_ODD)
    c.new_path(), c.arc(50, 54, 36, 0, math.tau), c.new_sub_path(), c.arc(50, 54, 13, 0, math.tau)
    solid(c, colour, 20, 20, 80, 90)
    c.set_fill_rule(cairo.FILL_RULE_WINDING)
    c.set_line_width(2.4), c.set_source_rgba(*darker(colour, 0.35), 0.6)
    for turn in range(8):
        angle = turn * math.pi / 4 + 0.3
        x, y = 50 + math.cos(angle) * 25, 54 + math.sin(angle) * 25
        c.new_sub_path(), c.arc(x, y, 4.6, angle, angle + 4.4), c.stroke()
    shine(c, 33, 36, 7)


def ore(c, colour=STEEL):
    polygon(c, (14, 70), (24, 40), (44, 24), (68, 30), (88, 56), (82, 80), (50, 88), (26, 84)), solid(c, colour)
    c.set_line_width(2.6), c.set_source_rgba(*lighter(colour, 0.5), 0.75)
    c.move_to(24, 40), c.line_to(46, 50), c.line_to(44, 24), c.move_to(46, 50), c.line_to(68, 30), c.move_to(46, 50)
    c.line_to(50, 88), c.stroke()
    shine(c, 66, 44, 8)


def gem(c, colour=rgb("c0392b")):
    polygon(c, (50, 92), (12, 42), (28, 18), (72, 18), (88, 42)), solid(c, colour, shine=0.6)
    c.set_source_rgba(1, 1, 1, 0.4)
    polygon(c, (28, 18), (12, 42), (36, 42)), c.fill()
    c.set_line_width(2.4), c.set_source_rgba(*lighter(colour, 0.6), 0.8)
    c.move_to(12, 42), c.line_to(88, 42), c.move_to(28, 18), c.line_to(36, 42), c.line_to(50, 92), c.line_to(64, 42)
    c.line_to(72, 18), c.stroke()
    shine(c, 38, 30, 8)


def stamp(c, colour=rgb("9fd0b4")):
    """A seal with its knob, red below."""
    polygon(c, (22, 58), (78, 58), (82, 88), (18, 88)), solid(c, colour)
    c.rectangle(17, 84, 66, 8), solid(c, CINNABAR)
    c.move_to(32, 58), c.curve_to(24, 30, 40, 12, 50, 12), c.curve_to(60, 12, 76, 30, 68, 58), c.close_path(), solid(c, colour)
    c.arc(50, 34, 7, 0, math.tau), solid(c, darker(colour, 0.5), line=2.4)


def medal(c, colour=GOLD, text="魁"):
    for x in (30, 56):
        polygon(c, (x, 8), (x + 14, 8), (x + 14, 50), (x, 50)), solid(c, CINNABAR if x == 30 else INDIGO)
    disc(c, 50, 60, 30, colour)
    letters(c, text, 50, 59, 36, darker(colour, 0.65), weight=0.05)


def token(c, text="令", colour=rgb("a9793c")):
    """A tally with a letter burnt in."""
    rod(c, 50, 2, 50, 14, 4, CINNABAR)
    c.move_to(30, 20), c.curve_to(40, 8, 60, 8, 70, 20), c.line_to(74, 88), c.line_to(26, 88), c.close_path(), solid(c, colour)
    c.rectangle(34, 30, 32, 48), c.set_source_rgba(*lighter(colour, 0.4), 0.5), c.set_line_width(2), c.stroke()
    letters(c, text, 50, 54, 38, rgb("3d1509"), weight=0.05)


# Arms

def blade(c, colour=STEEL, hilt=GOLD, length=1.0):
    c.save()
    c.translate(50, 50), c.rotate(math.pi / 4), c.translate(-50, -50)
    tip = 50 - 52 * length
    polygon(c, (43, 68), (43, tip + 12), (50, tip), (57, tip + 12), (57, 68)), solid(c, colour, 40, 0, 60, 0)
    c.move_to(50, 66), c.line_to(50, tip + 8), c.set_source_rgba(*darker(colour, 0.4), 0.8), c.set_line_width(1.8), c.stroke()
    c.rectangle(44, 74, 12, 22), solid(c, rgb("5a2318"))
    polygon(c, (32, 66), (68, 66), (64, 76), (36, 76)), solid(c, hilt)
    disc(c, 50, 99, 6, hilt, 2.6)
    c.restore()


def polearm(c, colour=STEEL, shaft=WOOD, hook=True):
    c.save()
    c.translate(50, 50), c.rotate(math.pi / 4), c.translate(-50, -50)
    rod(c, 50, 112, 50, 26, 5, shaft)
    polygon(c, (42, 24), (50, -14), (58, 24), (50, 32)), solid(c, colour, 40, 0, 60, 0)
    if hook:
        c.move_to(46, 34), c.curve_to(34, 30, 24, 34, 16, 46), c.curve_to(28, 42, 38, 44, 46, 46), c.close_path(), solid(c, colour)
    c.rectangle(44, 34, 12, 9), solid(c, CINNABAR, line=2.4)
    c.restore()


def bow(c, colour=WOOD, tip=GOLD):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for tone, width in ((LINE, 12), (colour, 7.5), (lighter(colour, 0.4), 2.2)):
        c.move_to(22, 8), c.curve_to(66, 14, 88, 40, 92, 80), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
    c.move_to(22, 8), c.line_to(92, 80), c.set_source_rgb(*SILK), c.set_line_width(2), c.stroke()
    rod(c, 14, 90, 72, 32, 3, rgb("b08a55"))
    polygon(c, (80, 22), (77, 38), (66, 27)), solid(c, STEEL, line=2.4)
    polygon(c, (8, 86), (20, 76), (28, 84), (16, 96)), solid(c, CINNABAR, line=2.4)
    disc(c, 22, 9, 5, tip, 2.4), disc(c, 91, 79, 5, tip, 2.4)


def axe(c, colour=STEEL, shaft=WOOD):
    rod(c, 22, 92, 70, 16, 6, shaft)
    c.move_to(56, 20), c.curve_to(44, 26, 34, 24, 26, 14), c.curve_to(20, 36, 26, 54, 44, 62), c.curve_to(44, 50, 52, 42, 66, 38)
    c.close_path(), solid(c, colour)
    c.move_to(27, 18), c.curve_to(23, 36, 28, 50, 42, 59), c.set_source_rgba(1, 1, 1, 0.7), c.set_line_width(2.2), c.stroke()


def machine(c, colour=WOOD, metal=GOLD):
    """A box of springs and gears."""
    polygon(c, (14, 40), (50, 24), (88, 38), (88, 76), (50, 92), (14, 78)), solid(c, colour)
    c.set_source_rgba(*darker(colour, 0.5), 0.9), c.set_line_width(2.6)
    c.move_to(14, 40), c.line_to(50, 54), c.line_to(88, 38), c.move_to(50, 54), c.line_to(50, 92), c.stroke()
    for x, y, radius in ((32, 64, 10), (70, 62, 8)):
        for tooth in range(8):
            angle = tooth * math.pi / 4
            c.arc(x + math.cos(angle) * radius, y + math.sin(angle) * radius, 2.6, 0, math.tau), c.set_source_rgb(*LINE), c.fill()
        disc(c, x, y, radius, metal, 2.4), disc(c, x, y, radius * 0.3, darker(metal, 0.6), 1.6)


def staff(c, colour=WOOD, head=JADE):
    rod(c, 20, 94, 68, 30, 5.5, colour)
    c.new_path(), c.arc(74, 22, 15, 0, math.tau), c.set_line_width(8), c.set_source_rgb(*LINE), c.stroke()
    c.arc(74, 22, 15, 0, math.tau), c.set_line_width(4), c.set_source_rgb(*GOLD), c.stroke()
    disc(c, 74, 22, 7.5, head, 2.4)


def fan(c, colour=rgb("e9e3d2")):
    """A fan of crane feathers."""
    for feather in range(7):
        c.save()
        c.translate(46, 78), c.rotate((feather - 3) * 0.27 + 0.1), c.scale(0.94, 0.94)
        c.move_to(0, 0), c.curve_to(-13, -24, -11, -56, 0, -70), c.curve_to(11, -56, 13, -24, 0, 0), c.close_path()
        solid(c, colour if feather % 2 else darker(colour, 0.12), -10, -70, 10, 0, 2.4)
        c.move_to(0, -4), c.line_to(0, -60), c.set_source_rgba(*darker(colour, 0.4), 0.7), c.set_line_width(1.5), c.stroke()
        c.restore()
    rod(c, 46, 80, 38, 98, 6, WOOD)
    disc(c, 46, 78, 6, GOLD, 2.4)


# What is worn

def scales(c, colour):
    c.set_source_rgba(*darker(colour, 0.55), 0.85), c.set_line_width(2)
    for row in range(5):
        for place in range(7):
            c.new_sub_path(), c.arc(24 + place * 9 + (4.5 if row % 2 else 0), 42 + row * 10, 5, 0, math.pi)
    c.stroke()


def cuirass(c, colour=BRONZE, pattern=scales, trim=GOLD):
    """pattern(context, colour) fills the front; without a trim there is no belt."""
    c.move_to(30, 12), c.curve_to(40, 22, 60, 22, 70, 12), c.line_to(90, 24), c.line_to(80, 48), c.line_to(80, 88)
    c.curve_to(60, 96, 40, 96, 20, 88), c.line_to(20, 48), c.line_to(10, 24), c.close_path()
    outline = c.copy_path()
    solid(c, colour)
    c.save(), c.append_path(outline), c.clip(), pattern(c, colour), c.restore()
    c.append_path(outline), c.set_line_width(3.2), c.set_source_rgb(*LINE), c.stroke()
    if trim:
        c.move_to(20, 60), c.line_to(80, 60), c.set_source_rgb(*trim), c.set_line_width(5), c.stroke()
        disc(c, 50, 60, 7, trim, 2.4)


def robe(c, colour=INDIGO, trim=SILK):
    c.move_to(36, 10), c.line_to(64, 10), c.line_to(96, 44), c.line_to(82, 56), c.line_to(72, 46), c.line_to(80, 92), c.line_to(20, 92)
    c.line_to(28, 46), c.line_to(18, 56), c.line_to(4, 44), c.close_path(), solid(c, colour)
    c.set_line_width(5), c.set_source_rgb(*trim), c.move_to(38, 12), c.line_to(54, 46), c.line_to(52, 90)
    c.move_to(62, 12), c.line_to(50, 36), c.stroke()
    c.rectangle(28, 50, 44, 8), solid(c, CINNABAR, line=2.4)


def pendant(c, colour=JADE, cord=CINNABAR):
    c.set_line_width(4), c.set_source_rgb(*LINE), c.move_to(24, 6), c.curve_to(30, 30, 46, 30, 50, 34), c.curve_to(54, 30, 70, 30, 76, 6), c.stroke()
    c.set_line_width(2.2), c.set_source_rgb(*cord), c.move_to(24, 6), c.curve_to(30, 30, 46, 30, 50, 34), c.curve_to(54, 30, 70, 30, 76, 6), c.stroke()
    c.move_to(50, 34), c.curve_to(86, 44, 78, 78, 50, 78), c.curve_to(22, 78, 14, 44, 50, 34), solid(c, colour)
    c.arc(50, 56, 8, 0, math.tau), solid(c, darker(colour, 0.5), line=2.2)
    for x in (46, 50, 54):
        c.move_to(50, 79), c.line_to(x, 98), c.set_source_rgb(*cord), c.set_line_width(2.6), c.stroke()


def pouch(c, colour=rgb("a3445a"), text=""):
    c.move_to(38, 34), c.curve_to(8, 50, 10, 92, 50, 92), c.curve_to(90, 92, 92, 50, 62, 34), c.close_path(), solid(c, colour)
    polygon(c, (34, 14), (44, 20), (50, 12), (56, 20), (66, 14), (62, 34), (38, 34)), solid(c, lighter(colour, 0.15))
    rod(c, 36, 34, 64, 34, 4, GOLD)
    letters(c, text, 50, 64, 30, lighter(GOLD, 0.4), weight=0.04)


def mirror(c, colour=rgb("c9a25a")):
    disc(c, 50, 46, 38, colour), disc(c, 50, 46, 26, rgb("b9d2d4"), 2.6)
    rod(c, 50, 86, 50, 97, 6, colour), shine(c, 40, 36, 10)


def shoes(c, colour=rgb("4c6f86")):
    for dx, dy in ((0, -18), (12, 12)):
        c.move_to(22 + dx, 30 + dy), c.line_to(44 + dx, 30 + dy), c.line_to(46 + dx, 52 + dy), c.curve_to(66 + dx, 54 + dy, 76 + dx, 58 + dy, 78 + dx, 70 + dy)
        c.line_to(20 + dx, 70 + dy), c.close_path(), solid(c, colour)
        c.rectangle(18 + dx, 69 + dy, 60, 6), solid(c, SILK, line=2.4)


# What is used up

def bottle(c, colour=rgb("3f7f8c"), mark=CINNABAR):
    c.move_to(42, 12), c.line_to(58, 12), c.line_to(58, 30), c.curve_to(84, 42, 84, 92, 50, 92), c.curve_to(16, 92, 16, 42, 42, 30)
    c.close_path(), solid(c, colour)
    c.rectangle(40, 6, 20, 10), solid(c, rgb("b4402c"))
    polygon(c, (50, 46), (66, 62), (50, 78), (34, 62)), solid(c, SILK, line=2.2)
    c.arc(50, 62, 5, 0, math.tau), c.set_source_rgb(*mark), c.fill()


def pill(c, colour=rgb("b3352b"), count=3):
    for x, y, radius in ((34, 62, 22), (66, 66, 20), (50, 34, 20))[:count] if count > 1 else ((50, 52, 32),):
        disc(c, x, y, radius, colour), shine(c, x - radius * 0.35, y - radius * 0.4, radius * 0.3)


def cup(c, colour=rgb("d9d5c4"), tea=rgb("8a9a3c")):
    for x in (38, 52, 64):
        c.move_to(x, 34), c.curve_to(x - 8, 26, x + 8, 18, x, 6), c.set_source_rgba(1, 1, 1, 0.6), c.set_line_width(3.4), c.stroke()
    c.move_to(14, 42), c.curve_to(18, 82, 34, 88, 50, 88), c.curve_to(66, 88, 82, 82, 86, 42), c.close_path(), solid(c, colour)
    c.save(), c.translate(50, 42), c.scale(36, 9), c.arc(0, 0, 1, 0, math.tau), c.restore(), solid(c, tea)


def scroll(c, colour=PAPER, text="", end=CINNABAR):
    c.save(), c.translate(50, 50), c.rotate(-0.22), c.translate(-50, -50)
    c.rectangle(18, 26, 64, 48), solid(c, colour)
    for x in (14, 86):
        rod(c, x, 16, x, 84, 9, end)
    if text:
        letters(c, text, 50, 50, 38, INK, weight=0.05)
    else:
        c.set_source_rgba(*INK, 0.6), c.set_line_width(2.4)
        for x in range(28, 78, 9):
            c.move_to(x, 34), c.line_to(x, 66 - x % 13)
        c.stroke()
    c.restore()


def fruit(c, colour=rgb("d8573b"), big=False):
    disc(c, 50, 58, 36 if big else 29, colour)
    c.move_to(50, 26), c.curve_to(48, 14, 54, 10, 60, 6), c.set_source_rgb(*LINE), c.set_line_width(5), c.stroke()
    c.move_to(54, 20), c.curve_to(64, 2, 84, 6, 90, 14), c.curve_to(80, 28, 64, 28, 54, 20), solid(c, rgb("5f9a4c"))


def chest(c, colour=rgb("8c3324"), metal=GOLD, text=""):
    polygon(c, (12, 48), (88, 48), (84, 90), (16, 90)), solid(c, colour)
    c.move_to(10, 48), c.curve_to(10, 18, 30, 16, 50, 16), c.curve_to(70, 16, 90, 18, 90, 48), c.close_path(), solid(c, lighter(colour, 0.1))
    for x in (24, 76):
        rod(c, x, 24, x, 86, 4, metal)
    rod(c, 12, 48, 88, 48, 4, metal)
    disc(c, 50, 54, 20 if text else 11, metal)
    if text:
        letters(c, text, 50, 53, 29, LINE, weight=0.06)


def cloth(c, colour=rgb("d7c3e0")):
    for step in range(3):
        y = 66 - step * 20
        c.move_to(12, y), c.curve_to(30, y - 12, 70, y - 12, 88, y), c.line_to(88, y + 18), c.curve_to(70, y + 8, 30, y + 8, 12, y + 18)
        c.close_path(), solid(c, darker(colour, 0.12 * (2 - step)))


def hide(c, colour=rgb("9c6b41")):
    c.move_to(24, 12), c.curve_to(40, 24, 60, 24, 76, 12), c.curve_to(78, 28, 92, 34, 92, 46), c.curve_to(74, 48, 78, 70, 86, 88)
    c.curve_to(64, 82, 36, 82, 14, 88), c.curve_to(22, 70, 26, 48, 8, 46), c.curve_to(8, 34, 22, 28, 24, 12), solid(c, colour)


def drum(c, colour=rgb("a93524")):
    c.move_to(16, 30), c.curve_to(8, 50, 8, 62, 16, 80), c.curve_to(36, 94, 64, 94, 84, 80), c.curve_to(92, 62, 92, 50, 84, 30), c.close_path()
    solid(c, colour)
    c.save(), c.translate(50, 30), c.scale(35, 13), c.arc(0, 0, 1, 0, math.tau), c.restore(), solid(c, SILK)
    for x in range(20, 84, 10):
        c.arc(x, 46 + 8 * math.sin((x - 16) / 68 * math.pi), 2.4, 0, math.tau), c.set_source_rgb(*GOLD), c.fill()


def sack(c, colour=rgb("c9a66b"), text="粮"):
    c.move_to(36, 26), c.curve_to(10, 44, 6, 90, 22, 92), c.line_to(78, 92), c.curve_to(94, 90, 90, 44, 64, 26), c.close_path(), solid(c, colour)
    polygon(c, (30, 10), (50, 18), (70, 10), (64, 28), (36, 28)), solid(c, lighter(colour, 0.15))
    letters(c, text, 50, 62, 36, rgb("5b2a12"), weight=0.05)


def incense(c, colour=BRONZE):
    for x, lean in ((44, -3), (56, 3)):
        c.move_to(x, 34), c.curve_to(x + lean * 4, 22, x - lean * 3, 12, x + lean, 2)
        c.set_source_rgba(1, 1, 1, 0.65), c.set_line_width(3.2), c.stroke()
    c.move_to(18, 46), c.curve_to(16, 78, 30, 84, 50, 84), c.curve_to(70, 84, 84, 78, 82, 46), c.close_path(), solid(c, colour)
    c.rectangle(12, 38, 76, 10), solid(c, lighter(colour, 0.1))
    for x in (28, 72):
        rod(c, x, 80, x, 94, 6, colour)


# Signs

def spirit(c, colour=rgb("7fb7e6")):
    """The flame of a soul."""
    c.set_source(glow(50, 56, 48, [(0, colour, 0.65), (1, colour, 0)])), c.arc(50, 56, 48, 0, math.tau), c.fill()
    c.move_to(50, 4), c.curve_to(54, 30, 86, 42, 78, 70), c.curve_to(72, 94, 28, 94, 22, 70), c.curve_to(16, 50, 38, 44, 36, 26)
    c.curve_to(44, 30, 46, 34, 47, 38), c.curve_to(52, 26, 50, 14, 50, 4), solid(c, colour, shine=0.7)
    for x in (40, 60):
        c.arc(x, 66, 4.6, 0, math.tau), c.set_source_rgb(*LINE), c.fill()


def warning(c, text="！"):
    polygon(c, (50, 4), (96, 50), (50, 96), (4, 50)), solid(c, GOLD)
    polygon(c, (50, 16), (84, 50), (50, 84), (16, 50)), solid(c, CINNABAR, line=2.4)
    c.set_source_rgb(*SILK)
    if text == "！":
        polygon(c, (44, 28), (56, 28), (53, 58), (47, 58)), c.fill(), c.arc(50, 67, 5, 0, math.tau), c.fill()
    else:
        letters(c, text, 50, 50, 44, SILK, weight=0.06)


def person(c, colour=JADE):
    c.move_to(12, 94), c.curve_to(12, 62, 34, 56, 50, 56), c.curve_to(66, 56, 88, 62, 88, 94), c.close_path(), solid(c, colour)
    disc(c, 50, 36, 21, rgb("e9c9a2"))
    c.move_to(28, 34), c.curve_to(28, 8, 72, 8, 72, 34), c.curve_to(60, 24, 40, 24, 28, 34), solid(c, INK)
    disc(c, 50, 10, 7, INK, 2)


def slips(c, open_=False):
    """A letter on bamboo slips: rolled and sealed, or spread out."""
    colour = rgb("c9b06a")
    count, step = (7, 12) if open_ else (4, 11)
    left = 50 - count * step / 2
    for slip in range(count):
        c.rectangle(left + slip * step, 14 + (slip % 2) * 2, step, 72), solid(c, colour, line=2.4)
        if open_:
            c.set_source_rgba(*INK, 0.75), c.set_line_width(3)
            for mark in range(4):
                c.move_to(left + slip * step + 4, 28 + mark * 12), c.line_to(left + slip * step + 8, 31 + mark * 12 - slip % 3)
            c.stroke()
    for y in (24, 76) if open_ else (32, 68):
        rod(c, left - 2, y, left + count * step + 2, y, 3.4, CINNABAR)
    if not open_:
        disc(c, 50, 50, 13, CINNABAR, 2.6), letters(c, "信", 50, 50, 16, SILK, weight=0.05)


def dice(c):
    polygon(c, (50, 8), (90, 28), (50, 48), (10, 28)), solid(c, lighter(SILK, 0.5))
    polygon(c, (10, 28), (50, 48), (50, 94), (10, 72)), solid(c, SILK)
    polygon(c, (90, 28), (50, 48), (50, 94), (90, 72)), solid(c, darker(SILK, 0.2))
    for x, y, colour in ((50, 28, CINNABAR), (22, 46, INK), (38, 74, INK), (64, 56, INK), (78, 50, INK), (64, 78, INK), (78, 70, INK)):
        c.save(), c.translate(x, y), c.scale(5.5, 4.5), c.arc(0, 0, 1, 0, math.tau), c.restore(), c.set_source_rgb(*colour), c.fill()


def arrows(c, colour=GOLD):
    """Two arrows that chase each other."""
    for turn in (0, math.pi):
        c.save()
        c.translate(50, 50), c.rotate(turn)
        for tone, width in ((LINE, 17), (colour, 10)):
            c.arc(0, 0, 31, math.pi * 1.05, math.pi * 1.72), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
        polygon(c, (12, -40), (40, -16), (8, -8)), solid(c, colour, -30, -30, 30, 30)
        c.restore()


def picture(draw, size, *args, width=None, **kwargs):
    """The thing on a transparent square of that many pixels."""
    sheet = Sheet(width or size, size)
    sheet.c.translate(((width or size) - size) / 2, 0)
    sheet.c.scale(size / 100, size / 100)
    draw(sheet.c, *args, **kwargs)
    return sheet


def tick(c, done=True):
    c.rectangle(10, 10, 80, 80), solid(c, SILK, line=6)
    if done:
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        for tone, width in ((LINE, 20), (CINNABAR, 12)):
            c.move_to(24, 48), c.line_to(44, 70), c.line_to(84, 16), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
