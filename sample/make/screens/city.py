"""The city in its four layers, and the buildings that can be entered. Places count from a picture's top left."""
import math
import random

import cairo
import numpy
from PIL import Image, ImageEnhance

from art import icons, scenery, ui
from art.lettering import letters
from art.motion import Film, life, part, still
from art.palette import *
from art.shapes import Sheet, gradient, save
from art.town import *

WIDTH, HEIGHT = 1420, 480
HAZE, GRASS, ROAD, WATER = rgb("e9e6cf"), rgb("8fae62"), rgb("e2d2a6"), rgb("5fa3a6")
WALL_FOOT, BANK = 208, 408


# The buildings. Each is drawn around its middle, and answers its flags: (x, y of the pole's top, colour).

def palace(c):
    blot(c, 4, 74, 79, 16)
    for side in (-1, 1):
        tree(c, side * 58, 22, 46, BLOSSOM, 3 + side)
    floor = terrace(c, 0, 76, 78, 15, 16, 15)
    for side in (-1, 1):
        railing(c, side * 46, 61, 29, lighter(STONE, 0.5))
    floor = terrace(c, 0, floor - 2, 66, 13, 10, 12)
    hall(c, 0, floor, 52, GLAZE, 3, 36, 5, 0.76, wall=rgb("c8583a"))
    block(c, -11, -35, 22, 9, INDIGO), flat(c, -8, -31.5, 16, 2, GOLD)
    for side in (-1, 1):
        lantern(c, side * 21, 17), lantern(c, side * 42, 17), walker(c, side * 22, 80, CINNABAR, 13)
    return [(-74, 8, CINNABAR), (64, 8, CINNABAR)]


def library(c):
    blot(c, 4, 34, 48, 11)
    tree(c, 31, 22, 40, AUTUMN, 2)
    hall(c, -2, terrace(c, -2, 34, 42, 7), 30, TEAL, 2, 20)
    for side in (-1, 1):
        block(c, side * 20 - 5, 6, 6, 16, SILK, line=0.5), flat(c, side * 20 - 2.6, 8, 1.2, 12, INK, 0.7)


def post_house(c):
    blot(c, 3, 20, 42, 9)
    hall(c, -6, terrace(c, -6, 21, 33, 4, 5, 7), 25, SLATE, 1, 20)
    lantern(c, -23, 2), lantern(c, 11, 2)
    stick(c, 35, 21, 35, -4, 2, WOOD), block(c, 29, -12, 12, 9, PLASTER), arch(c, 35, -4, 2, 5), roof(c, 35, -12, 10, 6, THATCH, 0.2, False)
    for x, y in ((-14, -26), (4, -26)):  # doves
        ellipse(c, x, y, 3, 1.9), ellipse(c, x + 2.6, y - 2, 1.4, 1.4), c.set_source_rgb(1, 1, 0.96), c.fill()


def barracks(c):
    blot(c, 3, 36, 52, 11)
    top = masonry(c, 0, 36, 47, 27, rgb("a9a594"), 5)
    hall(c, 0, top, 26, rgb("8c3b2e"), 2, 16)
    battlements(c, 0, top, 42, rgb("a9a594")), arch(c, 0, 36, 10, 21, rgb("6e2418"))
    stick(c, 0, 36, 0, 16, 0.8, INK)
    for side in (-1, 1):
        ellipse(c, side * 27, 22, 5.5, 5.5), inked(c, CINNABAR, side * 27 - 5, 17, side * 27 + 5, 27)
        ellipse(c, side * 27, 22, 2, 2), c.set_source_rgb(*GOLD), c.fill()
    return [(-46, -26, INDIGO), (38, -26, INDIGO)]


def market(c):
    blot(c, 3, 28, 58, 12)
    hall(c, 0, 19, 32, SLATE, 2, 19, pillar=WOOD)
    awning(c, -39, 30, 19, CINNABAR), awning(c, 39, 30, 19, TEAL)
    lantern(c, -12, 5), lantern(c, 12, 5), walker(c, -12, 30, INDIGO), walker(c, 13, 29, PLUM)


def tavern(c):
    blot(c, 3, 36, 56, 11)
    hall(c, 30, 30, 19, SLATE, 1, 16, pillar=WOOD)
    hall(c, -8, terrace(c, -8, 37, 40, 4, 5), 32, rgb("a5553a"), 2, 22, pillar=WOOD)
    for x in (-36, -19, 3, 20):
        lantern(c, x, 13)
    for x, y in ((39, 38), (48, 37), (43, 41)):
        jar(c, x, y)
    stick(c, -58, 38, -58, -42, 1.6, WOOD), stick(c, -60, -39, -43, -39, 1.2, WOOD), block(c, -56, -38, 13, 22, SILK, line=0.6)
    letters(c, "酒", -49.5, -27, 12, CINNABAR, weight=0.07)


def cave(c):
    blot(c, 3, 31, 55, 10)
    rock(c, -26, 30, 30, 58, seed=1), rock(c, 27, 30, 29, 50, seed=2), rock(c, 0, 31, 38, 76, seed=3)
    scenery.pine(c, 34, -12, 32, FIR, 4), tree(c, -40, 32, 26, LEAF, 5)
    arch(c, 0, 31, 13, 32, rgb("1f3f55")), blot(c, 0, 20, 12, 14, rgb("8ff0e6"), 0.85)
    for side in (-1, 1):
        block(c, side * 17 - 2, -3, 4, 35, PILLAR)
    block(c, -21, -4, 42, 4, PILLAR), roof(c, 0, -5, 29, 10, TEAL)


def arena(c):
    blot(c, 3, 28, 64, 15)
    hall(c, 0, -2, 30, PLUM, 1, 19, 5)
    ellipse(c, 0, 22, 58, 17), inked(c, darker(STONE, 0.15), -58, 0, 58, 0)
    ellipse(c, 0, 14, 58, 17), inked(c, lighter(STONE, 0.35), -58, 0, 58, 30)
    ellipse(c, 0, 14, 44, 12), inked(c, CINNABAR, -44, 0, 44, 26)
    ellipse(c, 0, 14, 30, 7.5), ui.stroke(c, GOLD, 1.2)
    for side in (-1, 1):
        walker(c, side * 11, 17, INDIGO if side < 0 else SILK, 15), stick(c, side * 10, 10, -side * 2, -1, 1.2, (0.95, 0.97, 1))
        stick(c, side * 50 - 4, 16, side * 50 + 4, 4, 1.4, BARK), stick(c, side * 50 + 4, 16, side * 50 - 4, 4, 1.4, BARK)
        ellipse(c, side * 50, 0, 7, 7), inked(c, CINNABAR, side * 50 - 7, -7, side * 50 + 7, 7)
        ellipse(c, side * 50, 0, 4.8, 4.8), inked(c, SILK, side * 50 - 5, -5, side * 50 + 5, 5, line=0.4)
    return [(-62, -36, GLAZE), (48, -36, GLAZE)]


def pagoda(c):
    blot(c, 3, 56, 42, 9)
    top = hall(c, 0, terrace(c, 0, 57, 34, 7), 22, TEAL, 5, 17, shrink=0.85)
    stick(c, 0, top, 0, top - 13, 1.4, GOLD)
    for step in range(3):
        ellipse(c, 0, top - 4 - step * 3.2, 3 - step * 0.7, 1.4), inked(c, GLAZE, -3, 0, 3, 0, line=0.4)


def trade_boat(c):
    blot(c, 2, 13, 54, 8, rgb("1d4650"), 0.55)
    hall(c, 10, 2, 21, GLAZE, 1, 14)
    for x, y in ((-31, -6), (-22, -6), (-27, -13)):
        block(c, x, y, 9, 8, rgb("b98a4c"))
    c.move_to(-52, -8), c.curve_to(-44, 14, -30, 14, 0, 14), c.curve_to(30, 14, 46, 14, 52, -10)
    c.curve_to(38, 2, 20, 2, 0, 2), c.curve_to(-20, 2, -40, 2, -52, -8), inked(c, rgb("8a4426"), 0, -2, 0, 16, 0.3, 0.5)
    c.move_to(-46, -1), c.curve_to(-30, 7, 30, 7, 47, -2), ui.stroke(c, GOLD, 1.2)
    lantern(c, 44, -15), stick(c, 48, -6, 45, -22, 1, WOOD)
    return [(-42, -32, PLUM)]


def far_pass(c):
    far = rgb("8fa39a")
    rock(c, -36, 48, 32, 76, far, 6), rock(c, 38, 48, 30, 84, far, 8)
    top = masonry(c, 0, 48, 36, 44, rgb("b9b4a0"), 5)
    hall(c, 0, top, 21, INDIGO, 2, 13)
    battlements(c, 0, top, 31), arch(c, 0, 36, 8, 24)
    tree(c, -48, 46, 30, FIR, 2), tree(c, 50, 47, 28, FIR, 3)
    return [(-32, -24, CINNABAR)]


# Name, drawing, size (which is what takes a touch), middle on the front layer, depth of the name plate.
BUILDINGS = [
    ("征战", palace, (166, 202), (700, 226), 89), ("列传", library, (104, 104), (826, 300), 42),
    ("驿站", post_house, (92, 76), (716, 364), 28), ("血战", barracks, (112, 110), (564, 274), 45),
    ("集市", market, (124, 104), (410, 342), 22), ("客栈", tavern, (124, 110), (966, 362), 45),
    ("历练", cave, (116, 96), (392, 222), 38), ("演武场", arena, (136, 100), (1060, 258), 40),
    ("英雄榜", pagoda, (96, 150), (218, 180), 65), ("商船", trade_boat, (108, 72), (576, 419), 11),
    ("天下", far_pass, (140, 96), (1000, 147), 18),
]


def name_plate(c, name, y, locked):
    width = len(name) * 15 + (34 if locked else 20)
    ui.notched(c, -width / 2, y - 9, width, 18, 2.5)
    c.set_source_rgba(*(rgb("3b3835") if locked else LACQUER), 0.92), c.fill_preserve()
    ui.stroke(c, MIST if locked else GOLD, 1.2)
    letters(c, name, 7 if locked else 0, y, 15, lighter(MIST, 0.5) if locked else rgb("ffeab4"), weight=0.05)
    if locked:
        x = -width / 2 + 12
        c.new_path(), c.arc(x, y - 2, 3, math.pi * 0.9, math.pi * 2.1), ui.stroke(c, GOLD, 1.5)
        block(c, x - 4.5, y - 1.5, 9, 7, GOLD, line=0.5)


def around_middle(size, draw):
    sheet = Sheet(*size)
    sheet.c.translate(size[0] / 2, size[1] / 2)
    answer = draw(sheet.c)
    return sheet.image(), answer


def pennant():
    sheet = Sheet(16, 14)
    icons.polygon(sheet.c, (0, 1), (15, 3), (10, 7), (15, 11), (0, 13)), inked(sheet.c, (0.95, 0.95, 0.95), 0, 0, 16, 0)
    return sheet


def buildings(folder):
    film = Film(folder / "city_ani.ExportJson")
    film.picture("city_pennant", pennant())
    film.picture("city_light", around_middle((24, 24), lambda c: blot(c, 0, 0, 12, 12, rgb("ffe2a0"), 0.8))[0])
    for number, (name, draw, size, _, depth) in enumerate(BUILDINGS, 100):
        def with_poles(c):
            flags = draw(c) or []
            for x, y, _ in flags:
                stick(c, x, y - 2, x, y + (34 if size[1] < 120 else 52), 1.3, BARK)
            return flags
        house, flags = around_middle(size, with_poles)
        for locked, suffix in ((False, ""), (True, "_1")):
            picture = ImageEnhance.Color(house).enhance(0.45) if locked else house
            plate = around_middle(size, lambda c: name_plate(c, name, depth, locked))[0]
            parts = [still(film.picture(f"city_house{number}{suffix}", Image.alpha_composite(picture, plate)))]
            if not locked:
                parts += [part("city_pennant", [(step * 0.4, {"at": (x, -y - 6), "scale": (1 - (step + n) % 2 * 0.25, 1), "rotation": (step + n) % 2 * 7,
                                                              "tint": [v * 255 for v in lighter(colour, 0.1)]}) for step in range(9)], (0, 0.5))
                          for n, (x, y, colour) in enumerate(flags)]
                parts.append(life("city_light", 0, 3.2, at=(0, 20 - depth), shine=(0.1, 0.55, 0.1)))
            film.movement("city_ani", f"city_{number}{suffix}", parts, 3.2, loop=True)
    film.write()


# The layers

def sky():
    land = scenery.Landscape(1200, 300)
    land.sky([(0, rgb("6fa9cc")), (0.3, rgb("a6cfdc")), (0.55, rgb("f6e9c6")), (1, HAZE)], 4, 0.45, (1, 0.98, 0.92))
    land.disc(400, 108, 17, rgb("fff0c0"))
    land.ridge(140, 17, rgb("9db9cc"), HAZE, 11, 9, fade=1.1, peaks=((760, 40, 50), (300, 26, 40), (520, 18, 30)))
    land.draw(lambda c: scenery.geese(c, 770, 88, 8, rgb("44566a")))
    return land.picture(dim=0, grain=0.008)


def mountains():
    land = scenery.Landscape(1300, 300)
    land.blend(rgb("7fa5a6"), numpy.ones((300, 1300)))
    far = land.ridge(166, 12, rgb("6f9ea4"), HAZE, 5, 12, fade=1.5, relief=0.8,
                     peaks=((330, 62, 36), (395, 40, 26), (520, 48, 30), (830, 44, 34), (1010, 60, 40), (150, 50, 40), (1160, 40, 30)))
    near = land.ridge(184, 7, rgb("6f9a7c"), mix(HAZE, GRASS, 0.4), 8, 14, fade=1.6, relief=0.7)
    picture = land.picture(dim=0, grain=0.008)
    inside = numpy.clip(land.ys - numpy.minimum(far, near)[None, :] + 0.5, 0, 1)
    picture.putalpha(Image.fromarray((inside * 255).astype(numpy.uint8)))
    return picture


def clouds():
    """Its lower third is clear: the copy in the sky passes over the far gate."""
    sheet, chance = Sheet(WIDTH, 140), random.Random(3)
    for x in range(90, WIDTH, 205):
        y = chance.uniform(62, 80)
        for _ in range(16):
            shift = chance.uniform(-58, 58)
            blot(sheet.c, x + shift, y - chance.uniform(0, 12) * (1 - abs(shift) / 58), chance.uniform(14, 34), chance.uniform(4, 8), (1, 0.99, 0.95), 0.4)
    return sheet


def bank_at(x):
    return BANK + 7 * math.sin(x / 120 + 2.4) + 15 * math.exp(-((x - 960) / 170) ** 2) - 16 * math.exp(-((x - 570) / 75) ** 2)


def along(c, height, left=0, right=WIDTH):
    for x in range(left, right + 1, 10):
        c.line_to(x, height(x))


def hill_at(x):
    return 262 - 62 * math.exp(-((x - 190) / 190) ** 2) + 3 * math.sin(x / 23)


def ground(c, chance):
    for x in range(0, WIDTH, 13):
        if not 930 < x < 1070:
            tree(c, x + chance.uniform(-5, 5), WALL_FOOT - 8, chance.uniform(24, 40), mix(chance.choice((LEAF, FIR, LEAF)), HAZE, 0.3), x)
    c.rectangle(0, WALL_FOOT - 2, WIDTH, HEIGHT)
    c.set_source(gradient((0, WALL_FOOT, 0, BANK), [(0, mix(GRASS, HAZE, 0.35)), (0.5, GRASS), (1, darker(GRASS, 0.12))])), c.fill()
    wall = mix(STONE, HAZE, 0.2)
    battlements(c, WIDTH / 2, masonry(c, WIDTH / 2, WALL_FOOT, WIDTH / 2 + 4, 19, wall), WIDTH / 2, wall)
    flat(c, 0, WALL_FOOT, WIDTH, 5, FIR, 0.2)
    for x in (60, 505, 880, 1190, 1370):
        hall(c, x, masonry(c, x, WALL_FOOT + 3, 20, 27, wall), 12, mix(SLATE, HAZE, 0.15), 1 + (x in (505, 880)), 11)
    c.move_to(0, 330), along(c, hill_at, 0, 480), c.line_to(520, 330)
    c.set_source(gradient((0, 200, 0, 300), [(0, lighter(GRASS, 0.25)), (0.55, darker(GRASS, 0.1)), (1, GRASS, 0)])), c.fill()
    for _ in range(260):
        blot(c, chance.uniform(0, WIDTH), chance.uniform(225, BANK), chance.uniform(14, 50), chance.uniform(4, 9), chance.choice((FIR, rgb("d6d880"))), 0.16)
    for _ in range(1500):
        x, y = chance.uniform(0, WIDTH), chance.uniform(220, BANK + 20)
        stick(c, x, y, x + chance.uniform(-1.5, 1.5), y - 3, 0.8, FIR, 0.35)
        if chance.random() < 0.14:
            flat(c, x, y - 4, 1.6, 1.6, chance.choice((SILK, BLOSSOM, GLAZE)))


# Width, then the points of its curves.
ROADS = [
    (24, (0, 372), (150, 350), (260, 402), (410, 380), (520, 364), (560, 336), (700, 326), (820, 330), (840, 372), (900, 350), (1000, 300), (1200, 330), (1420, 345)),
    (14, (218, 238), (230, 280), (330, 280), (300, 320), (280, 345), (300, 370), (320, 388)),
    (13, (392, 252), (400, 290), (500, 280), (505, 360)), (16, (564, 305), (564, 320), (575, 330), (590, 338)),
    (16, (1060, 290), (1060, 305), (1070, 315), (1080, 324)), (20, (790, 340), (810, 370), (815, 390), (815, 420)),
    (14, (640, 332), (640, 380), (660, 394), (716, 394), (760, 394), (780, 392), (812, 388)), (14, (815, 385), (860, 405), (920, 408), (966, 402)),
]


def streets(c, chance):
    def paths(extra):
        for width, start, *points in ROADS:
            c.move_to(*start)
            for first in range(0, len(points), 3):
                c.curve_to(*(value for point in points[first:first + 3] for value in point))
            c.set_line_width(width + extra), c.stroke()
        ellipse(c, 700, 312, 128 + extra / 2, 34 + extra / 2), c.fill()

    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.push_group(), c.set_source_rgb(*darker(ROAD, 0.45)), paths(4), c.pop_group_to_source(), c.paint_with_alpha(0.45)
    c.push_group(), c.set_source_rgb(*ROAD), paths(0), c.set_operator(cairo.OPERATOR_ATOP)
    for row, y in enumerate(range(230, 430, 5)):
        for x in range(row % 2 * 6, WIDTH, 12):
            flat(c, x, y, 11, 4.2, chance.choice((BRONZE, SILK, STEEL)), chance.uniform(0.05, 0.26))
    c.pop_group_to_source(), c.paint()
    c.set_line_cap(cairo.LINE_CAP_BUTT)


def river(c, chance):
    for drop, colour in ((0, lighter(STONE, 0.3)), (3, darker(STONE, 0.3))):
        c.move_to(0, HEIGHT), along(c, lambda x: bank_at(x) + drop), c.line_to(WIDTH, HEIGHT), c.set_source_rgb(*colour), c.fill()
    for x in range(0, WIDTH, 9):
        flat(c, x, bank_at(x), 0.7, 9, EDGE, 0.3)
    c.move_to(0, HEIGHT), along(c, lambda x: bank_at(x) + 9), c.line_to(WIDTH, HEIGHT)
    c.set_source(gradient((0, BANK - 8, 0, HEIGHT), [(0, darker(WATER, 0.25)), (0.35, WATER), (1, lighter(WATER, 0.25))])), c.fill()
    for _ in range(420):
        x = chance.uniform(0, WIDTH)
        blot(c, x, chance.uniform(bank_at(x) + 13, HEIGHT), chance.uniform(5, 20), 0.9, SILK, 0.5)
    for middle in (130, 330, 470, 690, 1130, 1290):
        for leaf in range(9):
            x = middle + chance.uniform(-26, 26)
            y = bank_at(x) + chance.uniform(15, 30)
            ellipse(c, x, y, 5, 2), inked(c, LEAF, x - 5, y, x + 5, y, line=0.4)
            if leaf % 4 == 0:
                ellipse(c, x, y - 2, 1.9, 2.2), inked(c, BLOSSOM, x, y - 4, x, y, line=0.3)
    icons.polygon(c, (801, 398), (829, 398), (838, HEIGHT), (792, HEIGHT)), inked(c, rgb("b98a54"), 790, 0, 840, 0)
    for y in range(401, HEIGHT, 4):
        flat(c, 801 - (y - 398) * 0.11, y, 28 + (y - 398) * 0.22, 0.7, EDGE, 0.35)
    for side in (-1, 1):
        stick(c, 815 + side * 14, 392, 815 + side * 23, HEIGHT - 6, 2, PILLAR)
        for y in range(398, HEIGHT, 13):
            block(c, 815 + side * (14 + (y - 398) * 0.11) - 1.5, y - 9, 3, 10, PILLAR, line=0.5)


COTTAGES = [(478, 238, 15), (585, 222, 13), (812, 232, 16), (860, 246, 14), (925, 236, 17), (952, 272, 15), (905, 290, 16), (1165, 246, 16), (1215, 262, 19),
            (1275, 240, 15), (1330, 268, 20), (1385, 250, 16), (1180, 300, 18), (1260, 308, 21), (1370, 316, 18), (1120, 385, 21), (1230, 388, 19), (1335, 392, 22),
            (70, 328, 20), (140, 318, 17), (225, 345, 19)]
GROVES = [(60, 262, 70, 9), (140, 240, 30, 4), (300, 240, 30, 5), (160, 284, 40, 4), (465, 275, 14, 2), (615, 236, 8, 2), (785, 258, 8, 2), (985, 232, 18, 3),
          (1130, 226, 20, 3), (1240, 228, 30, 3), (1310, 304, 10, 2), (1410, 296, 10, 2), (1175, 378, 10, 2), (1285, 380, 10, 2), (340, 312, 10, 2), (20, 325, 12, 2)]


def town(c, chance):
    """From the back to the front."""
    things = [(y, cottage, x, half, chance.choice((SLATE, SLATE, THATCH, rgb("7b6a62")))) for x, y, half in COTTAGES]
    for x, y, spread, count in GROVES:
        things += [(y + chance.uniform(-8, 8), tree, x + chance.uniform(-spread, spread), chance.uniform(30, 44),
                    chance.choice((LEAF, LEAF, FIR, BLOSSOM, AUTUMN)), x + number) for number in range(count)]
    things += [(bank_at(x) - 2, willow, x, 52, x) for x in (40, 190, 290, 500, 872, 1060, 1400)]
    things += [(y, tree, x, 34, BLOSSOM, x) for x, y in ((607, 378), (776, 376), (890, 332))]
    things += [(y, rock, x, 9, 11) for x, y in ((262, 262), (120, 400), (330, 264), (545, 382), (1010, 300))]
    things += [(y, walker, x, chance.choice((INDIGO, PLUM, TEAL, CINNABAR, SILK)))
               for x, y in ((634, 324), (643, 327), (765, 322), (520, 358), (812, 374), (818, 425), (300, 322), (250, 382), (1130, 330), (1140, 333), (880, 358), (470, 296))]
    for y, draw, x, *more in sorted(things, key=lambda thing: thing[0]):
        draw(c, x, y, *more)


def front():
    sheet, chance = Sheet(WIDTH, HEIGHT), random.Random(7)
    for paint in (ground, streets, river, town):
        paint(sheet.c, chance)
    return sheet


def make(out):
    for name, draw in (("bg1.png", front), ("bg2.png", clouds), ("bg3.png", mountains), ("bg4.jpg", sky)):
        save(draw(), out / f"globalres/new_ui/main/city_{name}")
    buildings(out / "globalres/special_effect")
