"""Pictures of the first screens: the splash, the resource update and the start screen."""
import cairo

from art.figures import BODIES, Look, Pose
from art.lettering import letters, name_of_the_game
from art.palette import *
from art.scenery import *
from art.shapes import Sheet, save


def beacons_at_dusk(width, height):
    """Beacon after beacon takes up the fire along the border ridges."""
    land = Landscape(width, height)
    w, h = width / 960, height / 540
    land.sky([(0, rgb("1d2c44")), (0.3, rgb("46506a")), (0.52, rgb("a9755f")), (0.66, rgb("e6a765")), (1, rgb("e9c48c"))],
             seed=4, clouds=0.45, cloud_colour=rgb("e8b58a"))
    land.disc(330 * w, 300 * h, 34 * h, rgb("f6c276"))
    mist = rgb("d9a27c")
    land.ridge(330 * h, 34 * h, rgb("a57a74"), mist, 11, 5, 0.5, 1.0, 0.35)
    land.mist(345 * h, 26 * h, rgb("ecc08f"), 0.6, 3)
    on = lambda top, x: top[int(x * w)]
    land.ridge(362 * h, 42 * h, rgb("6d5560"), rgb("c0907a"), 23, 4, 0.52, 0.9, 0.45, [(720 * w, 70 * h, 90 * w)],
               lambda c, top: (smoke(c, 716 * w, on(top, 720) - 36 * h, 190 * h, 90 * w, rgb("5d5160"), 3),
                               tower(c, 720 * w, on(top, 720) + 6 * h, 48 * h, rgb("5c4850"))))
    land.mist(400 * h, 30 * h, rgb("d8a37f"), 0.55, 8)
    land.ridge(425 * h, 36 * h, rgb("3f3644"), rgb("7c5f60"), 31, 3, 0.5, 0.9, 0.5, [(200 * w, 60 * h, 130 * w)],
               lambda c, top: (smoke(c, 192 * w, on(top, 205) - 70 * h, 290 * h, 150 * w, rgb("4a4250"), 5, 1.4),
                               tower(c, 205 * w, on(top, 205) + 12 * h, 96 * h, rgb("4b3b40"), light=rgb("a07a68"))))
    land.draw(lambda c: geese(c, 660 * w, 215 * h, 14 * h, rgb("2a2a3a")))
    pines = ((860, 150, 2), (915, 120, 5), (800, 80, 9), (60, 70, 4), (95, 50, 7))
    land.ridge(505 * h, 20 * h, rgb("221d27"), rgb("191520"), 47, 3, 0.48, 1.6, 0.5,
               [(930 * w, 70 * h, 170 * w), (590 * w, 44 * h, 90 * w)],
               lambda c, top: ([pine(c, x * w, on(top, x) + 6, size * h, rgb("241f27"), seed) for x, size, seed in pines],
                               watchman(c, 596 * w, on(top, 596) + 4, 84 * h, rgb("1d1822"), rgb("f0b377"))))
    return land


def words(c):
    """The name, and the advice to rest."""
    name_of_the_game(c, 454, 111, 101)
    for number, text in enumerate(("烽火有时，山河常在。", "适度游戏，按时休息。")):
        letters(c, text, 480, 198 + number * 28, 19, SILK, edge=rgb("2a2130"), edge_width=1.2)


def river_at_dawn(width, height):
    """A ford below a walled town, boats in the morning mist."""
    land = Landscape(width, height)
    w, h = width / 960, height / 540
    on = lambda top, x: top[int(x * w)]
    land.sky([(0, rgb("7d9aa3")), (0.3, rgb("b3c1b8")), (0.6, rgb("eedfba")), (1, rgb("f0dcae"))], 14, 0.5, rgb("fbf0d6"))
    land.disc(700 * w, 120 * h, 26 * h, rgb("f7d9a0"), 5)
    pale, near = rgb("e6dcbd"), rgb("cfd0b6")
    land.ridge(215 * h, 40 * h, rgb("9db0aa"), pale, 61, 5, 0.5, 0.9, 0.35, [(180 * w, 95 * h, 70 * w), (300 * w, 60 * h, 50 * w)])
    land.mist(250 * h, 26 * h, rgb("f6ecd0"), 0.7, 15)
    land.ridge(262 * h, 30 * h, rgb("718e86"), near, 72, 4, 0.52, 0.9, 0.45, [(880 * w, 120 * h, 110 * w), (60 * w, 60 * h, 110 * w)])
    land.mist(300 * h, 24 * h, rgb("f3ead0"), 0.7, 16)
    land.ridge(318 * h, 10 * h, rgb("4f6c5f"), rgb("8fa18c"), 83, 3, 0.45, 2, 0.45, [(700 * w, 26 * h, 190 * w)],
               lambda c, top: (wall(c, [(x * w, on(top, x) + 2 * h) for x in range(520, 900, 10)], 13 * h, rgb("a08a6c")),
                               gatehouse(c, 705 * w, on(top, 705) + 7 * h, 66 * h, rgb("a99273"), rgb("4c5a5c"), rgb("8ea09a"))))
    land.mist(336 * h, 10 * h, rgb("efe6ca"), 0.55, 18)
    land.draw(lambda c: [junk(c, x * w, y * h, size * h, rgb("5e4632"), rgb("c58f5c"))
                         for x, y, size in ((420, 343, 40), (330, 344, 28))])
    land.water(int(345 * h), rgb("8fa79c"), rgb("f7edcf"), 21)
    land.draw(lambda c: mirrored(c, 428 * h, lambda: junk(c, 150 * w, 428 * h, 118 * h, rgb("4a3526"), rgb("b5744a"))))
    land.mist(400 * h, 26 * h, rgb("ece4ca"), 0.35, 19)
    land.ridge(530 * h, 16 * h, rgb("2e3d35"), rgb("26332d"), 94, 3, 0.5, 2, 0.5, [(960 * w, 120 * h, 150 * w), (0, 30 * h, 120 * w)],
               lambda c, top: [pine(c, x * w, on(top, x) + 6, size * h, rgb("2f4238"), seed)
                               for x, size, seed in ((900, 170, 3), (850, 110, 8), (30, 80, 6))])
    return land.picture(dim=0.3)


def walker(job, size=110):
    """A figure that marches on the loading screen: four square frames, one below the other."""
    strip = Sheet(size, size * 4)
    c = strip.c
    c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
    for frame, step in enumerate((1, 0, -1, 0)):
        c.save()
        c.rectangle(0, frame * size, size, size), c.clip()
        c.translate(0, frame * size), c.scale(size / 48, size / 48)
        BODIES[job.body](c, job, "left", Pose(step=step))
        c.restore()
    return strip


def make(out):
    main, load = out / "globalres/new_ui/main", out / "globalres/new_ui/load"
    dusk, dawn = beacons_at_dusk(960, 540), river_at_dawn(960, 540)
    for path in (main / "logo_bg.jpg", load / "load_bg1.jpg"):
        save(dusk.picture(), path)
    dusk.draw(words)
    save(dusk.picture(), main / "gdj100.jpg")
    for path in (main / "logo_bg1.jpg", load / "load_bg2.jpg"):
        save(dawn, path)
    for number, job in enumerate((Look(body="horse", hat="helmet", grade=1), Look(weapon="spear", hat="helmet", grade=1), Look(body="chariot")), 1):
        save(walker(job), load / f"load_rw{number}.png")
