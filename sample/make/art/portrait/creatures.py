"""Portraits of beasts and machines."""
import math

from art.figure.look import Look, Pose
from art.figure.machines import tower
from art.palette import *
from art.portrait.face import LINE, MIDDLE, cloth, fill, pelt, shape, stroke


def eagle(c, x, y):
    """Sits at that place and looks the way its master does."""
    plumes = rgb("3f3230")
    shape(c, (x - 16, y - 70), (x - 34, y - 50, x - 34, y - 10, x - 10, y + 10), (x - 4, y + 30), (x + 12, y + 30), (x + 30, y - 4, x + 32, y - 50, x + 14, y - 72)), fill(c, cloth(plumes, x - 30, y - 70, x + 40, y + 30))
    shape(c, (x + 16, y - 56), (x + 38, y - 40, x + 34, y, x + 14, y + 34), (x + 2, y + 4, x + 4, y - 30, x + 16, y - 56)), fill(c, darker(plumes, 0.3), 2)
    for row in range(3):
        for feather in range(3):
            c.move_to(x - 20 + feather * 10, y - 40 + row * 14), c.line_to(x - 16 + feather * 10, y - 34 + row * 14), c.line_to(x - 12 + feather * 10, y - 40 + row * 14)
    stroke(c, lighter(plumes, 0.4), 1.6, 0.8)
    shape(c, (x - 18, y - 66), (x - 26, y - 96, x + 18, y - 102, x + 17, y - 68), (x + 8, y - 60, x - 10, y - 58, x - 18, y - 66)), fill(c, mix(plumes, rgb("b98a52"), 0.5), 2.2)
    shape(c, (x - 18, y - 84), (x - 32, y - 86, x - 36, y - 78, x - 33, y - 66), (x - 27, y - 73, x - 20, y - 74, x - 17, y - 74)), fill(c, rgb("e8b23a"), 2)
    c.arc(x - 8, y - 82, 4.4, 0, math.tau), fill(c, rgb("f3c34a"), 1.6), c.arc(x - 8.6, y - 82, 1.9, 0, math.tau), fill(c, LINE, 0)
    c.move_to(x - 17, y - 90), c.line_to(x - 3, y - 87), stroke(c, LINE, 3)


def shoulders(c, coat, x=150):
    m = MIDDLE
    shape(c, (m - 60, 210), (m - 110, 240, m - x, 290, m - x - 10, 384), (m + x + 10, 384), (m + x, 290, m + 110, 240, m + 60, 210))
    fill(c, cloth(coat, m - 110, 200, m + 140, 384))


def beast_eyes(c, y, apart, colour, size=10):
    for side in (-1, 1):
        x = MIDDLE + side * apart
        shape(c, (x - side * size * 1.3, y + 4), (x - side * 4, y - size, x + side * size, y - size, x + side * size * 1.5, y - 5), (x + side * size, y + size * 0.7, x - side * 4, y + size * 0.8, x - side * size * 1.3, y + 4))
        fill(c, colour, 2.4)
        c.save(), c.translate(x + side * 2, y - 1), c.scale(3.4, size * 0.72), c.arc(0, 0, 1, 0, math.tau), c.restore(), c.set_source_rgb(*LINE), c.fill()
        c.arc(x - 2, y - 5, 2.4, 0, math.tau), c.set_source_rgb(1, 1, 1), c.fill()


def collar(c, colour, y=236):
    m = MIDDLE
    shape(c, (m - 84, y - 14), (m - 40, y + 26, m + 40, y + 26, m + 84, y - 14), (m + 92, y + 8), (m + 44, y + 54, m - 44, y + 54, m - 92, y + 8)), fill(c, cloth(colour, m - 80, y, m + 80, y + 50))
    for stud in range(-3, 4):
        c.arc(m + stud * 24, y + 30 - abs(stud) ** 1.7 * 4.4, 5.4, 0, math.tau), fill(c, GOLD, 1.8)


def hound(c, face):
    """A mastiff: hanging ears, heavy chops, a ruff."""
    m, coat = MIDDLE, face.hair
    shoulders(c, coat)
    pelt(c, [(m + step * 14, 216 - abs(step) ** 1.7 * 1.6) for step in range(-6, 7)], 66, coat, 8)
    shape(c, (m, 44), (m + 58, 44, m + 88, 84, m + 84, 140), (m + 82, 196, m + 44, 232, m, 234), (m - 44, 232, m - 82, 196, m - 84, 140), (m - 88, 84, m - 58, 44, m, 44)), fill(c, cloth(coat, m - 80, 40, m + 90, 230))
    for side in (-1, 1):
        shape(c, (m + side * 40, 56), (m + side * 76, 34, m + side * 112, 70, m + side * 110, 120), (m + side * 108, 156, m + side * 92, 172, m + side * 80, 160), (m + side * 78, 120, m + side * 66, 84, m + side * 40, 56))
        fill(c, cloth(darker(coat, 0.3), m + side * 90 - 30, 40, m + side * 90 + 30, 170))
        c.save(), c.translate(m + side * 36, 108), c.scale(11, 7), c.arc(0, 0, 1, 0, math.tau), c.restore(), fill(c, rgb("c98a4a"), 0)
    beast_eyes(c, 134, 38, rgb("d99a3a"), 8)
    shape(c, (m, 128), (m + 26, 134, m + 58, 168, m + 56, 200), (m + 52, 232, m + 14, 232, m, 214), (m - 14, 232, m - 52, 232, m - 56, 200), (m - 58, 168, m - 26, 134, m, 128)), fill(c, mix(lighter(coat, 0.45), rgb("c98a4a"), 0.3), 2)
    shape(c, (m - 22, 162), (m - 14, 150, m + 14, 150, m + 22, 162), (m + 16, 180, m + 6, 184, m, 185), (m - 6, 184, m - 16, 180, m - 22, 162)), fill(c, LINE)
    c.move_to(m, 185), c.line_to(m, 214), stroke(c, LINE, 3)
    collar(c, face.cloth, 244)


def tiger(c, face):
    m, coat = MIDDLE, rgb("dd8f3e")
    shoulders(c, coat)
    for side in (-1, 1):
        c.arc(m + side * 70, 66, 30, 0, math.tau), fill(c, coat), c.arc(m + side * 70, 68, 17, 0, math.tau), fill(c, rgb("5a3020"), 0)
    shape(c, (m, 40), (m + 70, 40, m + 104, 90, m + 102, 144), (m + 110, 190, m + 60, 240, m, 240), (m - 60, 240, m - 110, 190, m - 102, 144), (m - 104, 90, m - 70, 40, m, 40)), fill(c, cloth(coat, m - 90, 50, m + 100, 230))
    for side in (-1, 1):
        c.save(), c.translate(m + side * 25, 190), c.scale(34, 27), c.arc(0, 0, 1, 0, math.tau), c.restore(), fill(c, rgb("f6ead2"), 2.2)
        for dot in range(3):
            c.arc(m + side * (20 + dot * 10), 186 + dot % 2 * 9, 1.9, 0, math.tau), c.set_source_rgb(*LINE), c.fill()
        shape(c, (m + side * 20, 116), (m + side * 40, 100, m + side * 62, 100, m + side * 72, 116), (m + side * 56, 112, m + side * 36, 112, m + side * 20, 116)), fill(c, rgb("f6ead2"), 0)
        for y, reach in ((150, 44), (172, 40), (194, 34)):
            shape(c, (m + side * 104, y - 8), (m + side * (104 - reach), y), (m + side * 102, y + 6)), fill(c, LINE, 0)
        for x, length in ((16, 42), (36, 32))[face.bare and side > 0:]:
            shape(c, (m + side * (x - 5), 44), (m + side * x, 44 + length), (m + side * (x + 6), 46)), fill(c, LINE, 0)
    shape(c, (m - 5, 42), (m, 92), (m + 5, 42)), fill(c, LINE, 0)
    beast_eyes(c, 134, 44, rgb("d9e06a"), 11)
    shape(c, (m - 20, 164), (m, 156), (m + 20, 164), (m + 8, 178, m + 4, 182, m, 183), (m - 4, 182, m - 8, 178, m - 20, 164)), fill(c, rgb("b0574a"))
    shape(c, (m - 22, 208), (m - 10, 200, m + 10, 200, m + 22, 208), (m + 16, 232, m - 16, 232, m - 22, 208)), fill(c, rgb("7a1f1c"))
    for side in (-1, 1):
        shape(c, (m + side * 19, 205), (m + side * 14, 222), (m + side * 9, 204)), fill(c, SILK, 1.4)
    collar(c, face.cloth, 244)


def elephant(c, face):
    """Its tusks, in the colour of its trimmings, grow with age."""
    m, coat, grown = MIDDLE, lighter(face.hair, 0.5), min(1, face.age / 30)
    shoulders(c, coat, 170)
    for side in (-1, 1):
        shape(c, (m + side * 64, 74), (m + side * 130, 30, m + side * 204, 70, m + side * 196, 150), (m + side * 190, 222, m + side * 120, 236, m + side * 72, 190)), fill(c, cloth(darker(coat, 0.12), m - 190, 60, m + 200, 230))
        shape(c, (m + side * 86, 96), (m + side * 130, 66, m + side * 178, 90, m + side * 172, 148), (m + side * 166, 198, m + side * 120, 206, m + side * 88, 176)), fill(c, mix(coat, rgb("d9a09a"), 0.4), 0)
    shape(c, (m, 36), (m + 66, 36, m + 94, 84, m + 86, 146), (m + 78, 196, m + 40, 214, m, 216), (m - 40, 214, m - 78, 196, m - 86, 146), (m - 94, 84, m - 66, 36, m, 36)), fill(c, cloth(coat, m - 80, 40, m + 90, 220))
    shape(c, (m - 46, 60), (m - 20, 48, m + 20, 48, m + 46, 60), (m + 20, 112), (m, 128), (m - 20, 112)), fill(c, cloth(face.cloth, m - 40, 50, m + 50, 130))
    c.arc(m, 80, 10, 0, math.tau), fill(c, GOLD)
    beast_eyes(c, 138, 54, rgb("6a4a34"), 8)
    for side in (-1, 1):
        at = lambda x, y: (m + side * (57 + (x - 57) * grown), 187 + (y - 187) * grown)
        shape(c, (m + side * 44, 190), (*at(60, 260), *at(110, 290), *at(146, 262)), (*at(116, 268), *at(82, 240), m + side * 70, 184)), fill(c, face.trim)
    shape(c, (m - 34, 150), (m - 34, 230, m - 30, 300, m - 44, 384), (m + 22, 384), (m + 32, 300, m + 36, 230, m + 34, 150), (m + 16, 138, m - 16, 138, m - 34, 150)), fill(c, cloth(coat, m - 40, 140, m + 50, 384))
    for ring in range(11):
        y = 178 + ring * 19
        c.move_to(m - 30, y), c.curve_to(m - 12, y + 8, m + 12, y + 8, m + 30, y), stroke(c, darker(coat, 0.45), 1.8, 0.6)


def machine(c, face):
    """The head of a wooden man."""
    m, timber = MIDDLE, rgb("b98a52")
    shoulders(c, darker(timber, 0.2), 140)
    c.rectangle(m - 24, 200, 48, 40), fill(c, darker(timber, 0.4))
    shape(c, (m - 66, 66), (m - 66, 40, m + 66, 40, m + 66, 66), (m + 62, 176), (m + 40, 214, m - 40, 214, m - 62, 176)), fill(c, cloth(timber, m - 70, 40, m + 80, 210))
    for y in (70, 110, 168):
        c.move_to(m - 65, y), c.line_to(m + 65, y), stroke(c, darker(timber, 0.5), 2, 0.6)
    for side in (-1, 1):
        c.arc(m + side * 28, 138, 15, 0, math.tau), fill(c, LINE), c.arc(m + side * 28, 138, 8, 0, math.tau), fill(c, rgb("ffb347"), 0)
        for y in (56, 190):
            c.arc(m + side * 50, y, 5, 0, math.tau), fill(c, GOLD, 1.8)
    c.rectangle(m - 26, 182, 52, 10), fill(c, LINE, 0)
    c.rectangle(m - 68, 84, 136, 18), fill(c, face.cloth)
    collar(c, face.cloth)


def device(grade):
    """A machine without a face shows itself."""
    def draw(c, face):
        c.save(), c.translate(MIDDLE - 24 * 4.9, 8), c.scale(4.9, 4.9)
        tower(c, Look(body="tower", grade=grade, cloth=face.cloth), "left", Pose())
        c.restore()
    return draw


CREATURES = {"hound": hound, "tiger": tiger, "elephant": elephant, "machine": machine, "crossbow": device(1), "turret": device(2)}
