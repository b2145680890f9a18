"""Pictures of the first screens: the splash, the resource update and the start screen."""
import cairo

from art.figures import BODIES, Look, Pose
from art.lettering import letters, name_of_the_game
from art.palette import *
from art.scenery import *
from art.shapes import Sheet, save


def view(seen):
    """Places of a picture of 960 by 540 whose middle, that many pixels wide, holds everything worth seeing."""
    s = seen / 960
    return lambda x: 480 + (x - 480) * s, lambda y: 270 + (y - 270) * s, s


def beacons_at_dusk(seen):
    """Beacon after beacon takes up the fire along the border ridges."""
    land = Landscape(960, 540)
    X, Y, s = view(seen)
    land.sky([(0, rgb("1d2c44")), (0.3, rgb("46506a")), (0.52, rgb("a9755f")), (0.66, rgb("e6a765")), (1, rgb("e9c48c"))],
             seed=4, clouds=0.45, cloud_colour=rgb("e8b58a"))
    land.disc(X(330), Y(300), 34 * s, rgb("f6c276"))
    mist = rgb("d9a27c")
    land.ridge(Y(330), 34 * s, rgb("a57a74"), mist, 11, 5, 0.5, 1.0, 0.35)
    land.mist(Y(345), 26 * s, rgb("ecc08f"), 0.6, 3)
    on = lambda top, x: top[int(X(x))]
    land.ridge(Y(362), 42 * s, rgb("6d5560"), rgb("c0907a"), 23, 4, 0.52, 0.9, 0.45, [(X(720), 70 * s, 90 * s)],
               lambda c, top: (smoke(c, X(716), on(top, 720) - 36 * s, 190 * s, 90 * s, rgb("5d5160"), 3),
                               tower(c, X(720), on(top, 720) + 6 * s, 48 * s, rgb("5c4850"))))
    land.mist(Y(400), 30 * s, rgb("d8a37f"), 0.55, 8)
    land.ridge(Y(425), 36 * s, rgb("3f3644"), rgb("7c5f60"), 31, 3, 0.5, 0.9, 0.5, [(X(200), 60 * s, 130 * s)],
               lambda c, top: (smoke(c, X(192), on(top, 205) - 70 * s, 290 * s, 150 * s, rgb("4a4250"), 5, 1.4),
                               tower(c, X(205), on(top, 205) + 12 * s, 96 * s, rgb("4b3b40"), light=rgb("a07a68"))))
    land.draw(lambda c: geese(c, X(660), Y(215), 14 * s, rgb("2a2a3a")))
    pines = ((860, 150, 2), (915, 120, 5), (800, 80, 9), (60, 70, 4), (95, 50, 7))
    land.ridge(Y(505), 20 * s, rgb("221d27"), rgb("191520"), 47, 3, 0.48, 1.6, 0.5,
               [(X(930), 70 * s, 170 * s), (X(590), 44 * s, 90 * s)],
               lambda c, top: ([pine(c, X(x), on(top, x) + 6, size * s, rgb("241f27"), seed) for x, size, seed in pines],
                               watchman(c, X(596), on(top, 596) + 4, 84 * s, rgb("1d1822"), rgb("f0b377"))))
    return land


def words(c):
    """The name, and the advice to rest."""
    name_of_the_game(c, 454, 111, 101)
    for number, text in enumerate(("烽火有时，山河常在。", "适度游戏，按时休息。")):
        letters(c, text, 480, 198 + number * 28, 19, SILK, edge=rgb("2a2130"), edge_width=1.2)


def river_at_dawn(seen):
    """A ford below a walled town, boats in the morning mist."""
    land = Landscape(960, 540)
    X, Y, s = view(seen)
    on = lambda top, x: top[int(X(x))]
    land.sky([(0, rgb("7d9aa3")), (0.3, rgb("b3c1b8")), (0.6, rgb("eedfba")), (1, rgb("f0dcae"))], 14, 0.5, rgb("fbf0d6"))
    land.disc(X(700), Y(120), 26 * s, rgb("f7d9a0"), 5)
    pale, near = rgb("e6dcbd"), rgb("cfd0b6")
    land.ridge(Y(215), 40 * s, rgb("9db0aa"), pale, 61, 5, 0.5, 0.9, 0.35, [(X(180), 95 * s, 70 * s), (X(300), 60 * s, 50 * s)])
    land.mist(Y(250), 26 * s, rgb("f6ecd0"), 0.7, 15)
    land.ridge(Y(262), 30 * s, rgb("718e86"), near, 72, 4, 0.52, 0.9, 0.45, [(X(880), 120 * s, 110 * s), (X(60), 60 * s, 110 * s)])
    land.mist(Y(300), 24 * s, rgb("f3ead0"), 0.7, 16)
    land.ridge(Y(318), 10 * s, rgb("4f6c5f"), rgb("8fa18c"), 83, 3, 0.45, 2, 0.45, [(X(700), 26 * s, 190 * s)],
               lambda c, top: (wall(c, [(X(x), on(top, x) + 2 * s) for x in range(520, 900, 10)], 13 * s, rgb("a08a6c")),
                               gatehouse(c, X(705), on(top, 705) + 7 * s, 66 * s, rgb("a99273"), rgb("4c5a5c"), rgb("8ea09a"))))
    land.mist(Y(336), 10 * s, rgb("efe6ca"), 0.55, 18)
    land.draw(lambda c: [junk(c, X(x), Y(y), size * s, rgb("5e4632"), rgb("c58f5c"))
                         for x, y, size in ((420, 343, 40), (330, 344, 28))])
    land.water(int(Y(345)), rgb("8fa79c"), rgb("f7edcf"), 21)
    land.draw(lambda c: mirrored(c, Y(428), lambda: junk(c, X(150), Y(428), 118 * s, rgb("4a3526"), rgb("b5744a"))))
    land.mist(Y(400), 26 * s, rgb("ece4ca"), 0.35, 19)
    land.ridge(Y(530), 16 * s, rgb("2e3d35"), rgb("26332d"), 94, 3, 0.5, 2, 0.5, [(X(960), 120 * s, 150 * s), (X(0), 30 * s, 120 * s)],
               lambda c, top: [pine(c, X(x), on(top, x) + 6, size * s, rgb("2f4238"), seed)
                               for x, size, seed in ((900, 170, 3), (850, 110, 8), (30, 80, 6))])
    return land.picture(dim=0.3)


def walker(job, size=110, free=14):
    """A figure that marches on the loading screen: four square frames, one below the other, each with room for
    a line of text under the feet."""
    strip = Sheet(size, size * 4)
    c = strip.c
    c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
    for frame, step in enumerate((1, 0, -1, 0)):
        c.save()
        c.rectangle(0, frame * size, size, size), c.clip()
        c.translate(free / 2, frame * size), c.scale((size - free) / 48, (size - free) / 48)
        BODIES[job.body](c, job, "left", Pose(step=step))
        c.restore()
    return strip


def make(out):
    main, load = out / "globalres/new_ui/main", out / "globalres/new_ui/load"
    dusk, dawn = beacons_at_dusk(711).picture(), river_at_dawn(711)  # what a screen of 16 to 9 shows
    for path in (main / "logo_bg.jpg", load / "load_bg1.jpg"):
        save(dusk, path)
    first = beacons_at_dusk(960)
    first.draw(words)
    save(first.picture(), main / "gdj100.jpg")
    for path in (main / "logo_bg1.jpg", load / "load_bg2.jpg"):
        save(dawn, path)
    for number, job in enumerate((Look(body="horse", hat="helmet", grade=1), Look(weapon="spear", hat="helmet", grade=1), Look(body="chariot")), 1):
        save(walker(job), load / f"load_rw{number}.png")
