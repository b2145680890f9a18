"""Pictures of the pieces that all screens share: pager, count stepper, marks and stars of goods."""
import math

from art import icons, ui
from art.lettering import letters
from art.palette import *
from art.shapes import Sheet, glow, gradient, save

STAR_LEVELS = 20


def page_arrow():
    """Points to the left."""
    sheet = Sheet(40, 36)
    sheet.c.scale(0.4, 0.36)
    icons.polygon(sheet.c, (14, 50), (56, 10), (56, 32), (86, 32), (86, 68), (56, 68), (56, 90))
    icons.solid(sheet.c, GOLD, line=5)
    return sheet


def dot(lit):
    sheet = Sheet(14, 14)
    sheet.c.scale(0.14, 0.14), icons.disc(sheet.c, 50, 50, 40 if lit else 30, GOLD if lit else BARK, 8)
    return sheet


def step_key(text, state, width=38):
    sheet = Sheet(width, 32)
    c = sheet.c
    colour = ui.TONES["grey" if state == "_disable" else "gold"]
    top, bottom = lighter(colour, 0.26), darker(colour, 0.3)
    ui.notched(c, 1.5, 1.5, width - 3, 29, 3)
    c.set_source(gradient((0, 0, 0, 32), [(0, bottom), (1, colour)] if state == "_press" else [(0, top), (1, bottom)]))
    c.fill_preserve(), ui.gilded(c, 0, 0, width, 32, 1.4)
    letters(c, text, width / 2, 16, 24 if len(text) == 1 else 17, MIST if state == "_disable" else SILK, edge=BARK, edge_width=1, weight=0.06)
    return sheet


def star(level, size):
    """A star and the level beside it."""
    sheet = Sheet(round(size * 2.3), size)
    c = sheet.c
    left = size * (0.05 if level > 9 else 0.3)
    for point in range(10):
        radius = size * (0.2 if point % 2 else 0.46)
        c.line_to(left + size / 2 + radius * math.sin(point * math.pi / 5), size * 0.54 - radius * math.cos(point * math.pi / 5))
    c.close_path()
    c.set_source(glow(left + size * 0.45, size * 0.4, size * 0.6, [(0, rgb("fff6c0")), (1, rgb("e8a63c"))])), c.fill_preserve()
    ui.stroke(c, rgb("33100a"), 1)
    letters(c, str(level), left + size * (1.55 if level > 9 else 1.3), size / 2, size, rgb("fff6c0"), rgb("e8a63c"),
            edge=rgb("33100a"), edge_width=1, weight=0.07)
    return sheet


def pictures():
    yield "img_global/switch1", page_arrow()
    yield "img_global/suit_bnt2", dot(True)
    yield "img_global/suit_bnt3", dot(False)
    yield "img_global/icon_soul", icons.picture(icons.spirit, 26)
    yield "shop/shop_numBg", ui.inset(76, 30, 0.7)
    for state in ("", "_press", "_disable"):
        for name, sign in (("plus", "+"), ("minus", "-")):
            yield f"shop/shop_{name}{state}", step_key(sign, state)
            yield f"shop/shop_{name}{state}10", step_key(f"{sign}10", state)
        yield f"shop/shop_max{state}", step_key("最多", state, 54)
    for quality in range(len(ui.QUALITY)):
        rim = min(quality + 1, len(ui.QUALITY) - 1) if quality else 0
        yield f"img_global/q{quality}", ui.frame(52, rim)
        yield f"img_global/q{quality}_1", ui.frame(66, rim)
    for level in range(1, STAR_LEVELS + 1):
        yield f"img_number/star_{level}", star(level, 14)
        yield f"img_number/star_b_{level}", star(level, 16)


def make(out):
    for name, picture in pictures():
        save(picture, out / "globalres" / "new_ui" / f"{name}.png")
