"""Pictures of the software canvas: keyed bitmaps (magenta is clear) for marks and land masks, cells and bars of the battle."""
import math

import numpy
from PIL import Image

from art import icons, ui
from art.palette import *
from art.scenery import flame
from art.shapes import Sheet, glow, gradient, save

KEY = (255, 0, 255)


def keyed(sheet):
    """Hard edges on the key colour; pixels that are mostly clear vanish, a glow with them."""
    pixels = numpy.asarray(sheet.image())
    solid = pixels[..., 3] >= 190
    return Image.fromarray(numpy.where(solid[..., None], pixels[..., :3], numpy.uint8(KEY)))


def cell(colour, border=0.95, inside=0.56):
    """A translucent square that marks a cell."""
    sheet = Sheet(48, 48)
    c = sheet.c
    ui.box(c, 1.5, 1.5, 45, 45, 4)
    c.set_source(glow(24, 24, 36, [(0, colour, inside * 0.65), (1, colour, inside)])), c.fill_preserve()
    ui.stroke(c, lighter(colour, 0.35), 1.4, border)
    return sheet


def corners(colour, size=48, reach=12, width=3.4):
    """Four angles that hold a cell."""
    sheet = Sheet(size, size)
    c = sheet.c
    for tone, thick in ((INK, width + 2), (colour, width)):
        for x, y, dx, dy in ((3, 3, 1, 1), (size - 3, 3, -1, 1), (3, size - 3, 1, -1), (size - 3, size - 3, -1, -1)):
            c.move_to(x + dx * reach, y), c.line_to(x, y), c.line_to(x, y + dy * reach)
        ui.stroke(c, tone, thick)
    return sheet


def cover(kind, height):
    """What hides a unit's feet: everything that isn't the key colour."""
    sheet = Sheet(48, 48)
    c = sheet.c
    c.set_source_rgb(0, 0, 0)
    if kind == "water":
        c.move_to(0, 48 - height)
        for wave in range(6):
            c.curve_to(wave * 8 + 2.5, 46 - height, wave * 8 + 5.5, 50 - height, wave * 8 + 8, 48 - height)
        c.line_to(48, 48), c.line_to(0, 48), c.fill()
    else:
        c.rectangle(0, 48 - height * 0.45, 48, height), c.fill()
        for blade in range(16):  # blades or leaves
            x = blade * 3 + 1.5
            c.move_to(x - 2, 48), c.line_to(x + (blade % 3 - 1), 48 - height * (0.75 + 0.25 * math.sin(blade * 2.3))), c.line_to(x + 2, 48), c.fill()
    return sheet


def fire(step):
    sheet = Sheet(48, 48)
    for x, y, size, lean in ((14, 40, 17, 1), (33, 41, 18, -1), (24, 46, 25, 0)):
        flame(sheet.c, x + math.sin(step * 1.7 + x) * 1.6, y, size * (0.88 + 0.12 * math.sin(step * 1.6 + lean)))
    return sheet


def raft(view, step, front):
    """A narrow boat below a unit; front gives only the side that covers its feet."""
    sheet = Sheet(48, 48)
    c = sheet.c
    c.translate(0, step * 1.2)
    hull = rgb("8a5f38")
    if view == "side":
        rim = [(1, 31), (8, 36, 40, 36, 47, 31)]
        c.move_to(*rim[0]), c.curve_to(*rim[1]), c.curve_to(42, 46, 34, 47, 24, 47), c.curve_to(14, 47, 6, 46, 1, 31), c.close_path()
        icons.solid(c, hull, 0, 30, 48, 48, 1.6)
        if not front:
            c.move_to(1, 31), c.curve_to(8, 26, 40, 26, 47, 31), c.curve_to(40, 36, 8, 36, 1, 31), icons.solid(c, darker(hull, 0.4), 0, 26, 48, 36, 1.4)
    else:
        if not front:
            c.move_to(24, 12), c.curve_to(38, 20, 40, 34, 34, 45), c.line_to(14, 45), c.curve_to(8, 34, 10, 20, 24, 12), icons.solid(c, hull, 8, 10, 40, 46, 1.6)
            c.move_to(24, 18), c.curve_to(33, 24, 34, 34, 30, 41), c.line_to(18, 41), c.curve_to(14, 34, 15, 24, 24, 18), icons.solid(c, darker(hull, 0.4), 8, 10, 40, 46, 1.2)
        else:
            c.move_to(13, 40), c.curve_to(18, 43, 30, 43, 35, 40), c.line_to(34, 46), c.line_to(14, 46), c.close_path(), icons.solid(c, hull, 8, 38, 40, 46, 1.4)
    return sheet


def boulder(step):
    sheet = Sheet(48, 48)
    c = sheet.c
    c.scale(0.48, 0.48), icons.ore(c, rgb("9c9382") if step else rgb("8c8475"))
    return sheet


def warning(step):
    sheet = Sheet(48, 48)
    c = sheet.c
    c.translate(8, 4 + step * 3), c.scale(0.32, 0.32), icons.warning(c)
    return sheet


def minimap_button():
    sheet = Sheet(24, 60)
    c = sheet.c
    ui.box(c, 1, 1, 30, 58, 6)
    c.set_source(gradient((0, 0, 24, 0), [(0, lighter(LACQUER, 0.2)), (1, darker(LACQUER, 0.3))])), c.fill_preserve(), ui.gilded(c, 0, 0, 24, 60, 2)
    c.move_to(16, 20), c.line_to(8, 30), c.line_to(16, 40), ui.stroke(c, GOLD, 3)
    return sheet


def go_on():
    """Says that a tap goes on."""
    sheet = Sheet(18, 18)
    sheet.c.scale(0.18, 0.18), icons.polygon(sheet.c, (10, 20), (90, 20), (50, 88)), icons.solid(sheet.c, GOLD, line=6)
    return sheet


def bitmaps():
    yield "Mark/11", go_on()
    yield "Mark/13", corners(rgb("ffd54a"), reach=9, width=3)
    yield "Mark/14", corners(rgb("fff3c4"))
    yield "Mark/15", cover("water", 15)
    yield "Mark/16", cover("leaves", 20)
    yield "Mark/17", cover("leaves", 13)
    yield "Mark/18", cover("water", 10)
    for step in range(4):
        yield f"Mark/{23 + step}", fire(step)
    for step in range(2):
        yield f"Mark/{27 + step}", warning(step)
        yield f"Mark/{66 + step}", boulder(step)
        for place, view in enumerate(("up", "down", "side")):
            yield f"Mark/{29 + place * 2 + step}", raft(view, step, False)
            yield f"Mark/{35 + place * 2 + step}", raft(view, step, True)
    yield "ui/MiniMap", minimap_button()


def bar_piece(colour):
    """Two pixels of a life bar; it is laid side by side."""
    sheet = Sheet(2, 5)
    sheet.c.rectangle(0, 0, 2, 5), sheet.c.set_source_rgb(*darker(colour, 0.75)), sheet.c.fill()
    sheet.c.rectangle(0, 1, 2, 3), sheet.c.set_source(gradient((0, 1, 0, 4), [(0, lighter(colour, 0.5)), (1, colour)])), sheet.c.fill()
    return sheet


def battle():
    for name, colour in {"hp_green": rgb("4fae5a"), "hp_orange": rgb("e0902c"), "hp_blue": rgb("4c7fd0"), "hp_red_lost": rgb("c93a2c"),
                         "hp_yellow_treat": rgb("f0d458")}.items():
        yield name, bar_piece(colour)
    attack = Sheet(32, 32)
    attack.c.scale(0.32, 0.32), icons.blade(attack.c)
    yield "attack", attack


def make(out):
    shared = out / "globalres"
    for name, picture in bitmaps():
        path = shared / f"{name}.bmp"
        path.parent.mkdir(parents=True, exist_ok=True)
        keyed(picture).save(path)
    for name, colour in {"honggezi": rgb("d8402c"), "langezi": rgb("2f78e8"), "lvgezi": rgb("1fc890")}.items():
        save(cell(colour), shared / f"ui/{name}.png")
    save(corners(rgb("e0402c"), reach=14), shared / "ui/hongbiankuang.png")
    for name, picture in battle():
        save(picture, shared / f"new_ui/battle/{name}.png")
