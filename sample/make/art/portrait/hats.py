"""Headgear of the portraits; m is the middle."""
import math

from art.palette import *
from art.portrait.face import LINE, cloth, fill, pelt, shape, stroke
from art.shapes import gradient


def gold(y0, y1):
    return gradient((180, y0, 260, y1), [(0, lighter(GOLD, 0.55)), (0.5, GOLD), (1, darker(GOLD, 0.4))])


def hat_clasp(c, face, m):
    shape(c, (m - 21, 54), (m - 25, 30), (m - 10, 36), (m, 10), (m + 10, 36), (m + 25, 30), (m + 21, 54), (m + 8, 58, m - 8, 58, m - 21, 54)), fill(c, gold(10, 56))
    c.move_to(m - 40, 42), c.line_to(m + 40, 40), stroke(c, LINE, 5.4), c.move_to(m - 39, 42), c.line_to(m + 39, 40), stroke(c, lighter(GOLD, 0.3), 2.8)
    c.arc(m, 42, 5, 0, math.tau), fill(c, CINNABAR, 1.6)


def hat_crown(c, face, m):
    """The flat board of a king, strings of jade before and behind."""
    shape(c, (m - 34, 74), (m - 36, 44), (m + 36, 44), (m + 34, 74), (m + 12, 80, m - 12, 80, m - 34, 74)), fill(c, darker(face.cloth, 0.4))
    shape(c, (m - 66, 34), (m + 66, 34), (m + 74, 46), (m - 74, 46)), fill(c, gradient((0, 32, 0, 48), [(0, rgb("4a3a3e")), (1, rgb("1d1518"))]))
    c.move_to(m - 72, 46), c.line_to(m + 72, 46), stroke(c, GOLD, 3)
    for string in range(-4, 5):
        for bead in range(5):
            c.arc(m + string * 15, 53 + bead * 8.6, 3, 0, math.tau), fill(c, (JADE, SILK, CINNABAR)[(string + bead) % 3], 0.9)


def hat_helmet(c, face, m):
    metal = gradient((m - 60, 30, m + 64, 120), [(0, lighter(face.metal, 0.5)), (0.45, face.metal), (1, darker(face.metal, 0.5))])
    for side in (-1, 1):  # cheek guards
        shape(c, (m + side * 52, 100), (m + side * 72, 112, m + side * 74, 160, m + side * 62, 204), (m + side * 50, 196, m + side * 52, 176, m + side * 54, 150)), fill(c, metal)
        for y in (126, 146, 166, 184):
            c.move_to(m + side * 55, y), c.line_to(m + side * 69, y + 2), stroke(c, darker(face.metal, 0.6), 1.6, 0.8)
    shape(c, (m - 66, 116), (m - 72, 52, m - 40, 24, m, 22), (m + 40, 24, m + 72, 52, m + 66, 116), (m + 44, 98, m + 18, 94, m, 104), (m - 18, 94, m - 44, 98, m - 66, 116)), fill(c, metal)
    c.move_to(m - 64, 110), c.curve_to(m - 40, 94, m - 16, 90, m, 99), c.curve_to(m + 16, 90, m + 40, 94, m + 64, 110), stroke(c, GOLD, 4.4)
    shape(c, (m - 8, 96), (m - 5, 30), (m + 5, 30), (m + 8, 96), (m, 104)), fill(c, gold(30, 104), 1.8)
    c.arc(m, 74, 7, 0, math.tau), fill(c, CINNABAR, 1.8)
    shape(c, (m - 5, 26), (m - 12, 8, m + 22, 0, m + 66, 24), (m + 40, 18, m + 34, 30, m + 60, 48), (m + 30, 34, m + 16, 25, m + 5, 28)), fill(c, cloth(lighter(face.cloth, 0.1), m, 0, m + 60, 44))


def hat_cap(c, face, m):
    """A cloth wound around head and topknot, as soldiers wear it."""
    tone = cloth(face.cloth, m - 50, 10, m + 60, 110)
    shape(c, (m - 14, 46), (m - 24, 26, m - 12, 12, m + 4, 15), (m + 24, 17, m + 22, 34, m + 14, 46)), fill(c, tone)
    c.rectangle(m - 15, 38, 30, 8), fill(c, face.trim, 1.8)
    shape(c, (m - 60, 112), (m - 66, 62, m - 36, 42, m, 40), (m + 36, 42, m + 66, 62, m + 60, 112), (m + 30, 92, m - 30, 92, m - 60, 112)), fill(c, tone)
    for side, x in ((-1, 20), (-1, 44), (1, 20), (1, 44)):
        c.move_to(m + side * 6, 48), c.curve_to(m + side * x * 0.7, 60, m + side * x, 74, m + side * x, 97 + x * 0.1)
    stroke(c, darker(face.cloth, 0.5), 1.8, 0.6)
    c.move_to(m - 60, 109), c.curve_to(m - 30, 89, m + 30, 89, m + 60, 109), stroke(c, face.trim, 5)


def hat_scholar(c, face, m):
    for side in (-1, 1):
        shape(c, (m + side * 54, 92), (m + side * 72, 120, m + side * 66, 180, m + side * 76, 232), (m + side * 64, 236), (m + side * 56, 180, m + side * 58, 130, m + side * 48, 96)), fill(c, darker(face.cloth, 0.25), 1.8)
    shape(c, (m - 58, 100), (m - 58, 70, m - 52, 34, m - 44, 20), (m - 20, 12, m + 20, 12, m + 44, 20), (m + 52, 34, m + 58, 70, m + 58, 100), (m + 30, 84, m - 30, 84, m - 58, 100)), fill(c, cloth(darker(face.cloth, 0.15), m - 50, 10, m + 60, 100))
    c.move_to(m, 14), c.line_to(m, 88), stroke(c, darker(face.cloth, 0.55), 2)
    c.move_to(m - 57, 96), c.curve_to(m - 30, 80, m + 30, 80, m + 57, 96), stroke(c, face.trim, 5)
    c.rectangle(m - 8, 74, 16, 14), fill(c, JADE, 1.8)


def hat_straw(c, face, m):
    shape(c, (m - 112, 104), (m - 60, 62, m - 26, 22, m, 14), (m + 26, 22, m + 60, 62, m + 112, 104), (m + 60, 88, m - 60, 88, m - 112, 104)), fill(c, cloth(rgb("d9b56c"), m - 100, 20, m + 100, 110))
    for rib in range(-6, 7):
        c.move_to(m + rib * 2, 18), c.line_to(m + rib * 17, 96 - abs(rib) * 0.2), stroke(c, rgb("8b6a34"), 1.3, 0.7)
    for ring in (0.4, 0.7):
        c.move_to(m - 112 * ring, 14 + 90 * ring), c.curve_to(m - 50 * ring, 78 * ring + 10, m + 50 * ring, 78 * ring + 10, m + 112 * ring, 14 + 90 * ring), stroke(c, rgb("8b6a34"), 1.5, 0.7)


def hat_band(c, face, m):
    shape(c, (m - 58, 112), (m - 40, 92, m + 40, 92, m + 58, 112), (m + 57, 96), (m + 38, 78, m - 38, 78, m - 57, 96)), fill(c, cloth(face.cloth, m - 50, 80, m + 50, 112))
    shape(c, (m + 56, 100), (m + 84, 110, m + 80, 132, m + 98, 150), (m + 78, 148, m + 70, 126, m + 55, 112)), fill(c, face.cloth)
    c.rectangle(m - 10, 80, 20, 15), fill(c, gold(80, 96), 1.8)


def hat_pins(c, face, m):
    for side, y in ((1, 62), (-1, 72)):
        c.move_to(m + side * 30, y), c.line_to(m + side * 84, y - 22), stroke(c, LINE, 5), c.move_to(m + side * 30, y), c.line_to(m + side * 83, y - 22), stroke(c, lighter(GOLD, 0.3), 2.6)
        for petal in range(5):
            angle = petal * math.tau / 5
            c.arc(m + side * 52 + math.cos(angle) * 7, y - 9 + math.sin(angle) * 7, 5.4, 0, math.tau), fill(c, face.trim if petal % 2 else lighter(CINNABAR, 0.35), 1.2)
        c.arc(m + side * 52, y - 9, 4, 0, math.tau), fill(c, GOLD, 1.2)
        for bead in range(4):
            c.arc(m + side * 78, y - 8 + bead * 9, 2.6, 0, math.tau), fill(c, JADE if bead % 2 else SILK, 0.9)


def hat_hood(c, face, m):
    shape(c, (m - 66, 190), (m - 92, 90, m - 60, 16, m, 12), (m + 60, 16, m + 92, 90, m + 66, 190), (m + 62, 150, m + 64, 84, m, 74), (m - 64, 84, m - 62, 150, m - 66, 190)), fill(c, cloth(face.cloth, m - 70, 20, m + 80, 190))
    c.move_to(m - 64, 182), c.curve_to(m - 64, 120, m - 60, 82, m, 76), c.curve_to(m + 60, 82, m + 64, 120, m + 64, 182), stroke(c, face.trim, 4)


def hat_fur(c, face, m):
    shape(c, (m - 60, 96), (m - 56, 30, m - 30, 18, m, 16), (m + 30, 18, m + 56, 30, m + 60, 96)), fill(c, cloth(face.cloth, m - 50, 10, m + 60, 96))
    pelt(c, [(m + step * 8.6, 94 + abs(step) ** 1.6 * 0.9) for step in range(-8, 9)], 28, rgb("a98662"), 5)
    c.move_to(m + 40, 40), c.curve_to(m + 70, 10, m + 96, 20, m + 104, 44), stroke(c, LINE, 9), c.move_to(m + 40, 40), c.curve_to(m + 70, 10, m + 96, 20, m + 104, 44), stroke(c, SILK, 5)


HATS = {"clasp": hat_clasp, "crown": hat_crown, "helmet": hat_helmet, "cap": hat_cap, "scholar": hat_scholar, "straw": hat_straw, "band": hat_band, "pins": hat_pins,
        "hood": hat_hood, "fur": hat_fur}
