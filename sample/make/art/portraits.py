"""Busts of the people, built from face, hair, beard, headgear and clothes."""
import math

import cairo
from PIL import Image

from art.palette import *
from art.portrait.creatures import CREATURES, eagle
from art.portrait.face import HEIGHT, LINE, MIDDLE, WIDTH, Face, cloth, fill, pelt, shape, stroke
from art.portrait.hats import HATS
from art.shapes import Sheet, glow, gradient
from art.ui import clouds


def skull(face):
    """The outline of the face from the left temple around the chin."""
    wide = 52 + face.jaw * 3 - (3 if face.woman else 0)
    cheek = 49 + face.jaw * 7 - (5 if face.woman else 0)
    chin = 17 + face.jaw * 9 - (5 if face.woman else 0)
    low = 205 - (3 if face.woman else 0) + max(face.jaw, 0) * 2
    m = MIDDLE
    return ((m - wide, 118), (m - wide - 1, 140, m - cheek - 2, 160, m - cheek + 5, 172), (m - cheek + 12, 186, m - chin - 8, low - 4, m - chin + 4, low),
            (m - chin + 12, low + 5, m + chin - 12, low + 5, m + chin - 4, low), (m + chin + 8, low - 4, m + cheek - 12, 186, m + cheek - 5, 172),
            (m + cheek + 2, 160, m + wide + 1, 140, m + wide, 118), (m + wide, 66, m - wide, 66, m - wide, 118))


def back_hair(c, face):
    m = MIDDLE
    if face.style in ("loose", "braid", "bangs", "buns") or face.woman:
        long = 300 if face.style in ("loose", "bangs") else 250
        shape(c, (m - 62, 110), (m - 84, 170, m - 88, long - 40, m - 74, long), (m - 40, long + 16, m + 40, long + 16, m + 76, long),
              (m + 92, long - 40, m + 86, 170, m + 62, 110), (m + 50, 40, m - 50, 40, m - 62, 110))
        fill(c, gradient((m - 80, 60, m + 80, 300), [(0, lighter(face.hair, 0.14)), (0.5, face.hair), (1, darker(face.hair, 0.4))]))
    elif face.style == "wild":
        shape(c, (m - 58, 90), (m - 92, 120, m - 72, 150, m - 94, 196), (m - 70, 190, m - 76, 230, m - 62, 240), (m - 30, 250, m + 30, 250, m + 62, 240),
              (m + 78, 228, m + 70, 190, m + 94, 196), (m + 72, 150, m + 92, 120, m + 58, 90), (m + 40, 30, m - 40, 30, m - 58, 90))
        fill(c, face.hair)
    if face.style == "braid":
        for side in (-1, 1):
            for knot in range(6):
                y = 200 + knot * 21
                c.save(), c.translate(m + side * (72 - knot * 2), y), c.scale(13 - knot, 14), c.arc(0, 0, 1, 0, math.tau), c.restore()
                fill(c, mix(face.hair, (1, 1, 1), 0.05 * (knot % 2)), 2)


def neck(c, face):
    m, wide = MIDDLE, 21 if face.woman else 29 + face.jaw * 5
    shape(c, (m - wide, 178), (m - wide, 214, m - wide - 6, 226, m - wide - 26, 240), (m + wide + 26, 240), (m + wide + 6, 226, m + wide, 214, m + wide, 178))
    fill(c, gradient((m - 30, 0, m + 34, 0), [(0, face.skin), (1, darker(face.skin, 0.32))]))
    shape(c, (m - wide + 2, 186), (m - 14, 218, m + 18, 218, m + wide, 186), (m + wide, 206), (m + 14, 232, m - 12, 228, m - wide + 2, 200))
    c.set_source_rgba(*darker(face.skin, 0.5), 0.38), c.fill()


def robe(c, face, broad):
    """Shoulders under a crossed collar, the left side over the right."""
    m = MIDDLE
    shape(c, (m - 40, 222), (m - 80, 236, m - broad + 6, 246, m - broad, 300), (m - broad - 10, 340, m - broad - 14, 380, m - broad - 14, 384),
          (m + broad + 14, 384), (m + broad + 14, 380, m + broad + 10, 340, m + broad, 300), (m + broad - 6, 246, m + 80, 236, m + 40, 222), (m, 262))
    fill(c, cloth(face.cloth), keep=True)
    if face.damask:
        c.save(), c.clip(), clouds(c, m - broad - 14, 222, broad * 2 + 28, 162, lighter(face.cloth, 0.7), 0.28, 46), c.restore()
    c.new_path()
    for fold in ((-1, 0.78, 262, 0.62, 384), (1, 0.78, 262, 0.66, 384), (-1, 0.94, 300, 0.8, 384), (1, 0.94, 300, 0.84, 384)):
        side, top, y, bottom, end = fold
        c.move_to(m + side * broad * top, y), c.curve_to(m + side * broad * (top - 0.06), y + 40, m + side * broad * bottom, end - 40, m + side * broad * bottom, end)
        stroke(c, darker(face.cloth, 0.5), 2.2, 0.6)
    shape(c, (m - 34, 218), (m, 300), (m + 34, 218)), fill(c, darker(face.skin, 0.12), 0)
    shape(c, (m - 33, 222), (m + 2, 296), (m + 33, 222), (m + 20, 226), (m, 268), (m - 20, 226)), fill(c, lighter(face.trim, 0.4), 1.8)

    def collar(side):
        """From a shoulder across the chest to the other hip."""
        shape(c, (m + side * 42, 217), (m + side * 25, 223), (m + side * 14, 258, m - side * 14, 300, m - side * 50, 384), (m - side * 20, 384),
              (m + side * 4, 316, m + side * 33, 262, m + side * 42, 217))
        fill(c, gradient((m - 40, 0, m + 40, 0), [(0, lighter(face.trim, 0.2)), (1, darker(face.trim, 0.2))]))
        c.move_to(m + side * 34, 221), c.curve_to(m + side * 23, 262, m - side * 5, 304, m - side * 35, 384), stroke(c, darker(face.trim, 0.45), 1.2, 0.6)

    collar(-1)
    c.save()  # the front laid over it
    shape(c, (m + 36, 221), (m + 23, 262, m - 5, 304, m - 35, 384), (m + broad * 0.5, 384), (m + broad * 0.5, 262)), c.clip()
    c.rectangle(m - 60, 200, broad + 60, 190), c.set_source(cloth(face.cloth)), c.fill()
    c.move_to(m + 30, 330), c.curve_to(m + 20, 350, m + 12, 366, m + 8, 384), stroke(c, darker(face.cloth, 0.5), 2, 0.5)
    c.restore()
    collar(1)


def armour(c, face, broad):
    """Laced plates over the robe, shoulder guards, a knotted scarf."""
    robe(c, face, broad)
    m, metal = MIDDLE, face.metal
    shape(c, (m - 52, 262), (m - 30, 276, m + 30, 276, m + 52, 262), (m + 86, 384), (m - 86, 384))
    fill(c, gradient((m - 80, 262, m + 90, 384), [(0, lighter(metal, 0.4)), (0.5, metal), (1, darker(metal, 0.5))]), 2.6, True)
    c.save(), c.clip()
    for row in range(7):
        y = 282 + row * 17
        for column in range(-7, 8):
            x = m + column * 15 + (7.5 if row % 2 else 0)
            c.new_sub_path(), c.arc(x, y - 7, 8.5, 0.15, math.pi - 0.15)
        stroke(c, darker(metal, 0.6), 1.7, 0.85)
    c.restore()
    for side in (-1, 1):
        for layer in range(4):
            y, reach = 252 + layer * 25, broad + 4 + layer * 5
            shape(c, (m + side * 58, y - 12), (m + side * (reach - 30), y - 22, m + side * reach, y - 6, m + side * (reach + 4), y + 22),
                  (m + side * (reach - 20), y + 14, m + side * 88, y + 14, m + side * 62, y + 20))
            tone = mix(lighter(metal, 0.22), darker(metal, 0.3), 0.5 + side * 0.3)
            fill(c, gradient((0, y - 20, 0, y + 22), [(0, lighter(tone, 0.25)), (1, darker(tone, 0.25))]))
            c.move_to(m + side * 64, y + 15), c.curve_to(m + side * 88, y + 9, m + side * (reach - 20), y + 9, m + side * reach, y + 17), stroke(c, GOLD, 2.2, 0.9)
    shape(c, (m - 46, 224), (m - 56, 252, m - 20, 268, m, 266), (m + 20, 268, m + 56, 252, m + 46, 224), (m + 30, 244, m - 30, 244, m - 46, 224))
    fill(c, cloth(lighter(face.cloth, 0.12), m - 50, 220, m + 50, 268))


def fur(c, face, broad):
    robe(c, face, broad)
    line = [(MIDDLE + step * (broad + 4) / 8, 238 + abs(step) ** 1.8 * 1.5) for step in range(-8, 9)]
    pelt(c, line, 40, mix(face.trim, rgb("8a6a4a"), 0.6), 3)


CLOTHES = {"robe": robe, "armour": armour, "fur": fur, "plain": robe}


def features(c, face):
    m, old = MIDDLE, face.age >= 45
    outline = skull(face)
    for side in (-1, 1):  # ears
        shape(c, (m + side * 49, 136), (m + side * 62, 128, m + side * 62, 150, m + side * 53, 164), (m + side * 50, 164, m + side * 47, 158, m + side * 47, 150))
        fill(c, face.skin if side < 0 else darker(face.skin, 0.15), 2)
    shape(c, *outline)
    fill(c, gradient((m - 55, 90, m + 62, 190), [(0, lighter(face.skin, 0.32)), (0.55, face.skin), (1, darker(face.skin, 0.2))]), 2.6, True)
    c.save(), c.clip()
    shape(c, (m + 60, 90), (m + 34, 120, m + 40, 168, m + 6, 214), (m + 70, 214))  # the side away from the light
    c.set_source_rgba(*darker(face.skin, 0.42), 0.20), c.fill()
    c.rectangle(m - 70, 60, 140, 44), c.set_source(gradient((0, 82, 0, 106), [(0, darker(face.skin, 0.5), 0.34), (1, darker(face.skin, 0.5), 0)])), c.fill()
    for side in (-1, 1):
        blush = 0.34 if face.woman else 0.15
        c.set_source(glow(m + side * 31, 163, 17, [(0, rgb("e0705a"), blush), (1, rgb("e0705a"), 0)])), c.arc(m + side * 31, 163, 17, 0, math.tau), c.fill()
    c.restore()
    for side in (-1, 1):
        eye(c, face, m + side * (23 if face.woman else 23.5), 143, side)
    # Nose and mouth
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.move_to(m + 2, 146), c.curve_to(m + 4, 156, m + 7, 162, m + 6.5, 166), c.curve_to(m + 4, 169, m, 169, m - 3, 167.5)
    stroke(c, darker(face.skin, 0.55), 1.9 if not face.woman else 1.4, 0.85)
    c.set_source(glow(m - 1, 158, 9, [(0, (1, 1, 0.95), 0.35), (1, (1, 1, 1), 0)])), c.arc(m - 1, 158, 9, 0, math.tau), c.fill()
    mouth(c, face)
    if old:
        for side in (-1, 1):
            c.move_to(m + side * 13, 166), c.curve_to(m + side * 20, 172, m + side * 21, 178, m + side * 20, 184)
            c.move_to(m + side * 44, 146), c.line_to(m + side * 49, 143), c.move_to(m + side * 44, 150), c.line_to(m + side * 49, 151)
        c.move_to(m - 18, 110), c.curve_to(m - 8, 107, m + 8, 107, m + 18, 110)
        stroke(c, darker(face.skin, 0.5), 1.5, 0.55)
    if face.scar:
        c.move_to(m - 34, 122), c.curve_to(m - 28, 144, m - 26, 158, m - 29, 176), stroke(c, rgb("b0604e"), 3, 0.9)
        for y in (132, 146, 162):
            c.move_to(m - 34, y), c.line_to(m - 25, y - 2)
        stroke(c, rgb("b0604e"), 1.6, 0.9)


def eye(c, face, x, y, side):
    """side: -1 the one on the left of the picture."""
    half = 12.5 + (1.5 if face.woman else 0)
    open_ = (7.2 if face.woman else 5.6) + face.eyes * 1.8 - max(face.mood, 0) * 0.6
    tilt = side * -1.2 - (1.6 * side if face.woman else 0) - face.brow * side * 0.5
    inner, outer = (x - side * half * 0.92, y + 1.4), (x + side * half, y - 1.6 + tilt * side)
    if face.blinks:
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        c.new_path(), c.move_to(*inner), c.curve_to(x - side * 5, y + 4.6, x + side * 6, y + 4.4, outer[0] + side * 1.5, outer[1] + 1.5), stroke(c, LINE, 2.8)
        c.move_to(inner[0] + side * 2, y - open_ - 1), c.curve_to(x, y - open_ - 3, x + side * 7, y - open_ - 2, outer[0], outer[1] - 3), stroke(c, darker(face.skin, 0.5), 1.1, 0.6)
        return brow(c, face, x, y, side)
    c.new_path(), c.move_to(*inner), c.curve_to(x - side * 5, y - open_, x + side * 6, y - open_ - 0.6, *outer)
    c.curve_to(x + side * 6, y + open_ * 0.62, x - side * 5, y + open_ * 0.72, *inner)
    c.set_source_rgb(*rgb("fbf4ea")), c.fill_preserve()
    c.save(), c.clip()
    radius = 6.6 + (0.9 if face.woman else 0)
    c.set_source(gradient((0, y - radius, 0, y + radius), [(0, darker(face.iris, 0.75)), (0.5, darker(face.iris, 0.2)), (1, lighter(face.iris, 0.4))]))
    c.arc(x + 0.5, y - 0.6, radius, 0, math.tau), c.fill()
    c.arc(x + 0.5, y - 0.6, radius * 0.45, 0, math.tau), c.set_source_rgb(*LINE), c.fill()
    c.rectangle(x - 20, y - 14, 40, 11.5 - open_ * 0.2), c.set_source_rgba(*LINE, 0.22), c.fill()
    c.restore()
    c.arc(x - 2, y - 3.4, 2, 0, math.tau), c.set_source_rgb(1, 1, 1), c.fill()
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.move_to(inner[0] - side * 0.5, inner[1]), c.curve_to(x - side * 5, y - open_ - 0.4, x + side * 6, y - open_ - 1, outer[0] + side * (2.6 if face.woman else 1), outer[1] - 0.4)
    stroke(c, LINE, 3.2 if face.woman else 2.8)
    c.move_to(x - side * 3, y + open_ * 0.68), c.curve_to(x + side * 3, y + open_ * 0.7, x + side * 8, y + open_ * 0.3, *outer), stroke(c, LINE, 1, 0.6)
    c.move_to(inner[0] + side * 2, y - open_ - 3), c.curve_to(x, y - open_ - 6, x + side * 7, y - open_ - 5, outer[0], outer[1] - 4), stroke(c, darker(face.skin, 0.5), 1.1, 0.6)
    brow(c, face, x, y, side)


def brow(c, face, x, y, side):
    """Thick towards the nose, drawn out towards the temple."""
    thick = 2.6 if face.woman else 5 + max(face.brow, 0) * 1.6
    high = y - 17 - face.eyes * 1.5
    fall = face.brow * 3.4
    c.new_path()
    c.move_to(x - side * 13, high + fall + 1), c.curve_to(x - side * 2, high - 3 - face.brow * 0.6, x + side * 8, high - 4, x + side * 17, high + 2 - fall * 0.4)
    c.curve_to(x + side * 8, high - 1, x - side * 2, high - 2 + thick * 0.9, x - side * 12.4, high + fall + 1 + thick)
    c.close_path(), c.set_source_rgb(*darker(face.hair, 0.1)), c.fill()


def mouth(c, face):
    m, y, half = MIDDLE, 182, 11 if face.woman else 14
    lift = face.mood * 3
    if face.speaks:
        shape(c, (m - half * 0.8, y - 1), (m - 5, y - 5, m + 5, y - 5, m + half * 0.8, y - 1), (m + half * 0.5, y + 9, m - half * 0.5, y + 9, m - half * 0.8, y - 1))
        c.set_source_rgb(*rgb("5d1f1c")), c.fill_preserve(), stroke(c, rgb("b0524a") if face.woman else rgb("7a3228"), 2.2)
        c.save(), c.translate(m, y + 4.6), c.scale(half * 0.36, 2), c.arc(0, 0, 1, 0, math.tau), c.restore(), c.set_source_rgb(*rgb("c9625a")), c.fill()
        return
    if face.woman:
        shape(c, (m - half, y - lift * 0.5), (m - 5, y - 5, m - 2, y - 4, m, y - 2.4), (m + 2, y - 4, m + 5, y - 5, m + half, y - lift * 0.5), (m + 5, y + 7, m - 5, y + 7, m - half, y - lift * 0.5))
        c.set_source(gradient((0, y - 5, 0, y + 6), [(0, rgb("a83a36")), (1, rgb("e0766a"))])), c.fill()
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.move_to(m - half, y - lift), c.curve_to(m - 5, y + 1.4 + lift * 0.6, m + 5, y + 1.4 + lift * 0.6, m + half, y - lift * 1.2), stroke(c, rgb("6d2c24"), 2.1)
    if not face.woman:
        c.move_to(m - 6, y + 8), c.curve_to(m - 2, y + 9.6, m + 2, y + 9.6, m + 6, y + 8), stroke(c, darker(face.skin, 0.5), 1.5, 0.6)


def beard(c, face):
    m = MIDDLE
    tone = gradient((m - 30, 165, m + 40, 260), [(0, lighter(face.hair, 0.16)), (0.5, face.hair), (1, darker(face.hair, 0.3))])
    if face.beard == "stubble":
        c.save(), shape(c, *skull(face)), c.clip()
        c.set_source(gradient((0, 160, 0, 200), [(0, face.hair, 0), (1, face.hair, 0.34)])), c.rectangle(m - 60, 160, 120, 60), c.fill(), c.restore()
    if face.beard in ("full", "long"):
        low = 232 if face.beard == "full" else 282
        shape(c, (m - 50, 150), (m - 46, 178, m - 34, 174, m - 20, 174), (m - 8, 170, m + 8, 170, m + 20, 174), (m + 34, 174, m + 46, 178, m + 50, 150),
              (m + 56, 190, m + 36, low - 14, m + 6, low), (m, low + 6, m - 2, low + 4, m - 8, low - 2), (m - 38, low - 18, m - 56, 190, m - 50, 150))
        fill(c, tone)
        c.save(), c.translate(m, 183), c.scale(14, 5), c.arc(0, 0, 1, 0, math.tau), c.restore(), c.set_source_rgb(*mix(face.skin, rgb("a85046"), 0.45)), c.fill()
        c.move_to(m - 12, 182), c.curve_to(m - 4, 184, m + 4, 184, m + 12, 182), stroke(c, rgb("5d241e"), 2)
        for hair in range(-3, 4):
            c.move_to(m + hair * 9, 198), c.curve_to(m + hair * 9, 214, m + hair * 5, low - 26, m + hair * 3, low - 10)
        stroke(c, lighter(face.hair, 0.3), 1.3, 0.45)
    if face.beard in ("goatee", "long"):
        low = 228 if face.beard == "goatee" else 286
        if face.beard == "goatee":
            shape(c, (m - 9, 194), (m - 8, 210, m - 4, low - 8, m + 1, low), (m + 5, low - 8, m + 8, 210, m + 9, 194), (m + 4, 198, m - 4, 198, m - 9, 194)), fill(c, tone, 1.8)
    if face.beard in ("moustache", "goatee", "full", "long"):
        for side in (-1, 1):
            droop = 192 if face.beard != "moustache" else 186
            shape(c, (m + side * 1.5, 172.5), (m + side * 10, 169, m + side * 20, 174, m + side * 25, droop), (m + side * 18, 180, m + side * 9, 178.5, m + side * 1.5, 177.5))
            fill(c, face.hair, 1)


def front_hair(c, face):
    m = MIDDLE
    if face.style == "bald":
        return
    tone = gradient((m - 60, 50, m + 60, 130), [(0, lighter(face.hair, 0.26)), (0.4, face.hair), (1, darker(face.hair, 0.35))])
    if face.style in ("bangs", "buns"):
        shape(c, (m - 58, 150), (m - 70, 92, m - 52, 46, m, 44), (m + 52, 46, m + 70, 92, m + 58, 150), (m + 52, 132, m + 50, 120, m + 46, 112), (m + 34, 124, m + 26, 116, m + 20, 106),
              (m + 10, 122, m - 4, 120, m - 10, 106), (m - 18, 124, m - 32, 124, m - 44, 110), (m - 50, 124, m - 52, 136, m - 58, 150))
    elif face.woman:
        shape(c, (m - 58, 156), (m - 70, 92, m - 52, 46, m, 44), (m + 52, 46, m + 70, 92, m + 58, 156), (m + 54, 130, m + 48, 104, m + 8, 78), (m - 4, 84, m - 44, 100, m - 58, 156))
    else:
        peak = 96 if face.style != "wild" else 104
        shape(c, (m - 56, 138), (m - 68, 88, m - 50, 46, m, 44), (m + 50, 46, m + 68, 88, m + 56, 138), (m + 52, 120, m + 46, 98, m + 32, 88), (m + 16, 84, m + 8, 90, m, peak),
              (m - 8, 90, m - 16, 84, m - 32, 88), (m - 46, 98, m - 52, 120, m - 56, 138))
    fill(c, tone)
    for lock in range(-4, 5):
        c.move_to(m + lock * 5, 50), c.curve_to(m + lock * 10, 60, m + lock * 12, 76, m + lock * 12.5, 90 + abs(lock) * 4)
    stroke(c, lighter(face.hair, 0.45), 1.3, 0.35)
    if face.woman or face.style in ("loose", "wild"):  # locks before the ears
        for side in (-1, 1):
            shape(c, (m + side * 56, 120), (m + side * 64, 160, m + side * 54, 190, m + side * 60, 226), (m + side * 46, 200, m + side * 50, 160, m + side * 48, 124)), fill(c, tone, 1.8)
    if face.style in ("knot", "loose", "wild", "braid") and face.hat not in ("helmet", "straw", "hood", "fur", "scholar"):
        c.save(), c.translate(m, 38), c.scale(20, 17), c.arc(0, 0, 1, 0, math.tau), c.restore(), fill(c, tone)
        c.rectangle(m - 15, 46, 30, 8), fill(c, face.cloth, 1.8)
    if face.style == "buns":
        for side in (-1, 1):
            c.save(), c.translate(m + side * 46, 50), c.scale(22, 20), c.arc(0, 0, 1, 0, math.tau), c.restore(), fill(c, tone)
            c.move_to(m + side * 32, 64), c.line_to(m + side * 54, 70), stroke(c, face.cloth, 6)


def hat(c, face):
    HATS.get(face.hat, lambda *_: None)(c, face, MIDDLE)


def bust(c, face):
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    broad = (108 if face.woman else 136) + face.jaw * 12
    back_hair(c, face)
    neck(c, face)
    CLOTHES[face.clothes](c, face, broad)
    features(c, face)
    front_hair(c, face)
    beard(c, face)
    hat(c, face)
    if face.eagle:
        c.save(), c.translate(MIDDLE - 78, 226), c.scale(0.9, 0.9), eagle(c, 0, 0), c.restore()  # speech covers the other shoulder


def big(face, draw=bust):
    sheet = Sheet(WIDTH, HEIGHT)
    draw(sheet.c, face)
    return sheet


def small(whole, backdrop, size=160):
    """The head of a large picture before a wash of the colour of its country."""
    sheet = Sheet(size, size)
    sheet.c.set_source(glow(size * 0.38, size * 0.3, size * 0.95, [(0, lighter(backdrop, 0.45)), (1, darker(backdrop, 0.35))])), sheet.c.paint()
    picture = sheet.image()
    head = whole.crop((MIDDLE - 125, 0, MIDDLE + 125, 244)).resize((size, round(244 / 250 * size)), Image.LANCZOS, reducing_gap=2)
    picture.paste(head, (0, size - head.height), head)
    return picture.convert("RGB")
