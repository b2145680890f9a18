"""The backgrounds of stories. They are drawn from the top left corner: the narrowest screen shows 640 by 400, the widest
934 by 400."""
import math
import random

from art.palette import *
from art.scenery import *
from art.shapes import gradient, save
from scene.backgrounds import BACKGROUNDS

WIDTH, HEIGHT = 936, 480


def under(seed, *colours, clouds=0.4):
    land = Landscape(WIDTH, HEIGHT)
    land.sky([(place, rgb(colour)) for place, colour in zip((0, 0.3, 0.55, 1), colours)], seed, clouds, rgb(colours[2]))
    return land


def pines(colour, *trees):
    return lambda c, top: [pine(c, x, top[x] + 6, size, rgb(colour), x) for x, size in trees]


def beacon():
    land = under(7, "0f1428", "2c2540", "8a4432", "c4703c")
    land.ridge(215, 28, rgb("4a3546"), rgb("8a5040"), 12, 5, 0.5, 1, 0.35)

    def burning_town(c, top):
        for x in (70, 150, 235):
            smoke(c, x, top[x] - 14, 210, 90, rgb("2a2230"), x, 1.5)
            flame(c, x, top[x] - 8, 34)
        wall(c, [(x, top[x] + 2) for x in range(0, 300, 10)], 14, rgb("3a2a30"))
        gatehouse(c, 190, top[190] + 6, 58, rgb("46323a"), rgb("221c28"), rgb("b06a44"))

    land.ridge(250, 8, rgb("33263a"), rgb("5a3838"), 24, 3, 0.45, 1.4, 0.4, behind=burning_town)
    land.mist(275, 20, rgb("a85c3c"), 0.35, 4)
    land.ridge(335, 16, rgb("1d1824"), rgb("15121c"), 35, 3, 0.48, 1.6, 0.5, [(470, 75, 150)], lambda c, top: (
        tower(c, 470, top[470] + 10, 150, rgb("40323a"), light=rgb("b87c56")),
        watchman(c, 372, top[372] + 4, 52, rgb("15111a"), rgb("f0a060")), pines("1b1822", (660, 110), (790, 150))(c, top)))
    return land


def ford():
    land = under(15, "86a3ae", "bcc8bc", "f2e3bd", "f0dcae")
    land.disc(520, 92, 22, rgb("f7d9a0"), 5)
    land.ridge(160, 34, rgb("9db0aa"), rgb("e6dcbd"), 63, 5, 0.5, 0.9, 0.35, [(150, 60, 80)])
    land.mist(190, 20, rgb("f6ecd0"), 0.7, 5)
    land.ridge(222, 12, rgb("587468"), rgb("a4b29a"), 74, 4, 0.48, 1.6, 0.45, [(380, 18, 120)], lambda c, top: (
        tower(c, 380, top[380] + 5, 54, rgb("9c8668"), fire=False), pines("3f5a4c", (290, 44), (450, 52), (700, 48))(c, top)))
    land.draw(lambda c: geese(c, 240, 90, 11, rgb("40505a")))
    land.water(238, rgb("8fa79c"), rgb("f7edcf"), 22)
    land.draw(lambda c: mirrored(c, 268, lambda: junk(c, 180, 268, 84, rgb("4a3526"), rgb("c08450"))))
    land.ridge(420, 16, rgb("b9b49e"), rgb("7c7c68"), 91, 6, 0.55, 2, 0.6, [(720, 110, 150)], pines("2f4238", (690, 170), (790, 120)))
    return land


def maple(c, x, y, size, haze):
    chance = random.Random(x)
    c.set_source_rgb(*mix(BARK, rgb("e2b98a"), haze))
    for lean in (-0.3, 0.03, 0.28):
        c.move_to(x - size * 0.035, y), c.curve_to(x, y - size * 0.3, x, y - size * 0.45, x + lean * size, y - size * 0.8)
        c.curve_to(x + size * 0.02, y - size * 0.45, x + size * 0.02, y - size * 0.3, x + size * 0.035, y), c.fill()
    for _ in range(520):
        turn, reach = chance.uniform(0, math.tau), math.sqrt(chance.random())
        across, down = math.cos(turn) * reach, math.sin(turn) * reach
        colour = mix(rgb("ee8a3a"), rgb("8f2418"), min(1, max(0, 0.5 + 0.4 * down + chance.uniform(-0.3, 0.3))))
        c.arc(x + across * size * 0.46, y - size * 0.78 + down * size * 0.27, size * chance.uniform(0.012, 0.03), 0, math.tau)
        c.set_source_rgba(*mix(colour, rgb("e8c396"), haze), 0.85), c.fill()


def maples():
    land = under(21, "9fb0b0", "e0d2b0", "f3dcae", "e8c396")
    land.ridge(170, 36, rgb("b9a592"), rgb("ecd2a6"), 17, 4, 0.5, 1, 0.35)
    rows = ((225, "c49a6c", 0.55, 74, range(10, WIDTH, 52)), (275, "9a6a42", 0.28, 130, range(40, WIDTH, 125)),
            (370, "5e3624", 0, 300, (50, 600, 830)))
    for base, earth, haze, size, places in rows:
        land.ridge(base, 10, rgb(earth), darker(rgb(earth), 0.15), base, 3, 0.45, 2, 0.4,
                   behind=lambda c, top: [maple(c, x, top[x] + 8, size * (0.85 + x % 7 / 22), haze) for x in places])
        land.mist(base + 8, 20, rgb("f0d4a4"), haze * 0.8, base)
    return land


def gorge():
    land = under(33, "39435a", "77768a", "d3a384", "b79a86", clouds=0.6)
    land.ridge(215, 46, rgb("7c7686"), rgb("bfa492"), 44, 5, 0.52, 0.9, 0.45)
    land.water(330, rgb("5d7480"), rgb("d8c4ac"), 9)
    land.mist(310, 36, rgb("cdb8a6"), 0.7, 6)

    def bridge(c, top):
        deck = lambda x: 214 - 16 * math.sin(math.pi * (x - 120) / 420)
        c.set_source_rgb(*rgb("3a2a22"))
        for lift, width in ((0, 7), (17, 2.5)):
            for x in range(120, 531, 10):
                c.line_to(x, deck(x) - lift)
            c.set_line_width(width), c.stroke()
        for x in range(130, 540, 20):
            c.move_to(x, deck(x)), c.line_to(x, deck(x) - 21)
        for foot, head in ((190, 270), (190, 320), (480, 390), (480, 340)):
            c.move_to(foot, 300), c.line_to(head, deck(head))
        c.set_line_width(3), c.stroke()
        pines("222a2c", (60, 100), (600, 90), (740, 120))(c, top)

    cliffs = [(20, 270, 130), (165, 215, 70), (505, 235, 75), (650, 260, 120), (850, 300, 130)]
    land.ridge(490, 22, rgb("3f3e48"), rgb("2a2c34"), 58, 7, 0.56, 4, 0.7, cliffs, bridge)
    land.draw(lambda c: geese(c, 360, 105, 12, rgb("2a2a3a")))
    return land


def stockade():
    land = under(41, "6f98b4", "a9c4cc", "e9e6cc", "e0dcc0")
    land.ridge(170, 50, rgb("8aa3a6"), rgb("d4dccb"), 27, 5, 0.52, 0.9, 0.5, [(560, 80, 90)])
    land.mist(215, 24, rgb("eef0dc"), 0.7, 2)

    def fort(c, top):
        for x, half in ((280, 34), (345, 48), (415, 30)):
            c.rectangle(x - half * 0.7, top[x] - half * 1.25, half * 1.4, half * 1.5), c.set_source_rgb(*rgb("c9b48c")), c.fill()
            roof(c, x, top[x] - half * 1.2, half, half * 0.6, rgb("6b5a3c"), rgb("b09a66"))
        for x in range(190, 500, 7):
            height = 52 if abs(x - 344) in range(14, 24) else 0 if abs(x - 344) < 14 else 26 + x % 5
            c.move_to(x - 3, top[x] + 8), c.line_to(x - 3, top[x] - height), c.line_to(x, top[x] - height - 6)
            c.line_to(x + 3, top[x] - height), c.line_to(x + 3, top[x] + 8)
            c.set_source_rgb(*mix(WOOD, BRONZE, x % 3 / 2)), c.fill()
        for x in (205, 485):
            c.rectangle(x, top[x] - 78, 2, 60), c.set_source_rgb(*BARK), c.fill()
            c.move_to(x + 2, top[x] - 78), c.line_to(x + 32, top[x] - 68), c.line_to(x + 2, top[x] - 56), c.set_source_rgb(*CINNABAR), c.fill()

    land.ridge(290, 10, rgb("5d7a54"), rgb("93a684"), 38, 3, 0.45, 3, 0.5, [(345, 95, 220)], fort)
    land.ridge(385, 18, rgb("33482f"), rgb("283826"), 49, 3, 0.5, 2, 0.5, [(30, 50, 120), (700, 70, 150)],
               pines("263a2c", (60, 170), (640, 150), (770, 110)))
    return land


def city():
    land = under(52, "2f3c5c", "8a7f92", "f0bc86", "e9c48c")
    land.disc(130, 170, 26, rgb("f6c276"))
    land.ridge(200, 30, rgb("8d7c88"), rgb("dcae88"), 19, 5, 0.5, 1, 0.35)
    land.ridge(258, 3, rgb("5a5048"), rgb("86705c"), 29, 3, 0.4, 6, 0.3, behind=lambda c, top: (
        wall(c, [(x, top[x] - 12) for x in range(0, WIDTH, 5)], 34, rgb("7d6c62")),
        [tower(c, x, top[x] + 2, 84, rgb("76665e"), fire=False) for x in (90, 590, 830)],
        gatehouse(c, 340, top[340] + 4, 150, rgb("86746a"), rgb("333a48"), rgb("c79a78"))))
    land.mist(272, 14, rgb("e2bc94"), 0.5, 11)

    def army(c, top):
        for x in range(24, WIDTH, 47):
            watchman(c, x, top[x] + 6, 46 + x % 13, rgb("1f1a22"), rgb("f0b377"))
            flame(c, x + 22, top[x + 5] - 16 - x % 9, 11)

    land.ridge(335, 10, rgb("26202a"), rgb("191520"), 39, 3, 0.45, 2, 0.5, behind=army)
    return land


def night_river():
    land = under(61, "0c1730", "22385a", "5f7c96", "4a6078")
    land.disc(470, 84, 22, rgb("e8ecdc"), 6)
    land.ridge(180, 38, rgb("39506e"), rgb("647e96"), 66, 5, 0.52, 0.9, 0.5, [(120, 50, 90)])
    land.ridge(222, 10, rgb("1f3044"), rgb("3c5268"), 77, 4, 0.48, 1.6, 0.4, behind=pines("182636", (560, 50), (610, 38), (90, 44)))
    land.water(232, rgb("1c3048"), rgb("b9cbd4"), 31)
    land.draw(lambda c: mirrored(c, 272, lambda: (junk(c, 290, 272, 130, rgb("1a1a22"), rgb("6d6a70")), flame(c, 338, 256, 12))))
    land.mist(300, 26, rgb("7d94a8"), 0.3, 13)
    return land


def banner(c, x, foot, size, colour):
    """A swallow-tailed flag that the wind folds."""
    top, end = foot - size + 2, x + size * 0.44
    c.set_source_rgb(*BARK), c.rectangle(x - 1, foot - size, 2, size), c.fill()
    c.move_to(x + 1, top), c.curve_to(x + size * 0.16, top - size * 0.06, x + size * 0.26, top + size * 0.08, end, top + 2)
    c.line_to(end - size * 0.1, top + size * 0.15), c.line_to(end, top + size * 0.3)
    c.curve_to(x + size * 0.26, top + size * 0.36, x + size * 0.16, top + size * 0.22, x + 1, top + size * 0.28)
    c.set_source(gradient((x, 0, end, 0), [(0, colour), (0.25, lighter(colour)), (0.6, darker(colour)), (1, colour)])), c.fill()


def snowy_pines(*trees):
    def draw(c, top):
        for x, size in trees:
            pine(c, x, top[x] + 6 - size * 0.025, size, rgb("e6ebec"), x)
            pine(c, x, top[x] + 6, size, rgb("35454a"), x)
    return draw


def first_snow():
    land = under(28, "7d8b95", "a3adb2", "cdd2d0", "bcc3c4", clouds=0.7)
    land.ridge(148, 40, rgb("a9b4ba"), rgb("d9dedd"), 82, 5, 0.52, 0.9, 0.45, [(250, 60, 90), (800, 50, 90)])
    land.mist(182, 26, rgb("dfe3e1"), 0.7, 5)

    def camp(c, top):
        for x in range(40, WIDTH, 29):
            size = 9 + x % 7
            c.move_to(x - size, top[x] + 4), c.line_to(x, top[x] - size), c.line_to(x + size, top[x] + 4)
            c.set_source_rgb(*rgb("59626a")), c.fill()
            if x % 3 == 0:
                banner(c, x + 16, top[x] + 4, 30 + x % 5, rgb("454a54"))

    land.ridge(212, 7, rgb("c3cacc"), rgb("9fabb1"), 74, 4, 0.48, 1.6, 0.4, behind=camp)
    land.water(226, rgb("74848d"), rgb("e4eaea"), 22)
    land.mist(230, 16, rgb("d5dbdb"), 0.6, 8)

    def five_banners(c, top):
        for x, size, colour in ((110, 84, "3f7f7a"), (172, 92, "8a6a44"), (236, 102, "a83a28"), (300, 92, "3f5a86"), (362, 86, "c09a50")):
            banner(c, x, top[x] + 6, size, rgb(colour))
        snowy_pines((560, 150), (720, 180), (850, 130))(c, top)

    land.ridge(335, 12, rgb("dfe4e4"), rgb("c2cbce"), 91, 4, 0.48, 2, 0.45, [(680, 40, 160)], five_banners)
    chance = random.Random(4)

    def flakes(c):
        for _ in range(420):
            c.arc(chance.uniform(0, WIDTH), chance.uniform(0, HEIGHT), chance.uniform(0.8, 2.4), 0, math.tau)
            c.set_source_rgba(1, 1, 1, chance.uniform(0.5, 0.95)), c.fill()

    land.draw(flakes)
    return land


def make(out):
    for number, name in enumerate(BACKGROUNDS, 1):
        save(globals()[name]().picture(), out / f"game/img/Mmap/{number}.jpg")
