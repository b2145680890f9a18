"""The ground of duels."""
from art.palette import *
from art.scenery import Landscape, pine, tower, watchman
from art.shapes import save


def duel_ground():
    """Shown centred; the fighters stand 20 to 116 below its middle, between the two armies."""
    land = Landscape(1000, 500)
    land.sky([(0, rgb("4a4660")), (0.25, rgb("a8807a")), (0.45, rgb("f0c48c")), (1, rgb("f0c48c"))], 12, 0.5, rgb("f6d8a8"))
    land.ridge(205, 34, rgb("8d7884"), rgb("e0b48c"), 23, 5, 0.5, 1, 0.35)
    land.mist(236, 18, rgb("f0cfa0"), 0.6, 8)
    land.ridge(250, 8, rgb("6a5a54"), rgb("b8946c"), 41, 3, 0.45, 2, 0.4, behind=lambda c, top: (
        tower(c, 150, top[150] + 5, 70, rgb("76665e"), fire=False),
        [pine(c, x, top[x] + 6, size, rgb("4c4a44"), x) for x, size in ((60, 70), (860, 80), (925, 58))]))

    def armies(c, top):
        for left, colour in ((10, INDIGO), (690, CINNABAR)):
            for place, x in enumerate(range(left, left + 310, 25)):
                if place % 3 == 0:
                    y = top[x] - 78
                    c.rectangle(x + 11, y, 1.8, 84), c.set_source_rgb(*BARK), c.fill()
                    c.move_to(x + 13, y), c.line_to(x + 42, y + 9), c.line_to(x + 13, y + 22), c.set_source_rgb(*colour), c.fill()
                watchman(c, x, top[x] + 6, 36 + x % 7, rgb("3a2e2c"), rgb("f0b377"))

    land.ridge(280, 2, rgb("c4a06c"), rgb("6a4c34"), 55, 3, 0.4, 4, 0.25, behind=armies)
    return land.picture()


def make(out):
    save(duel_ground(), out / "game/img/Pkbg/logo1.jpg")
