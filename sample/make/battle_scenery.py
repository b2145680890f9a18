"""What scripts and traits put on the battle map: gates, roofs in front of the units, shields and the glow of a joint blow."""
import math

import cairo

from art import icons, ui
from art.palette import *
from art.scenery import roof
from art.shapes import Sheet, glow, gradient, save
from art.terrain import post, shade

TIMBER, RED_DOOR, IRON = rgb("8d6a44"), rgb("8c2c1c"), rgb("56606a")


def around_a_cell(more=0):
    """Three cells by three, or wider; the origin is the corner of the middle one."""
    sheet = Sheet(144 + more, 144)
    sheet.c.translate(48, 48)
    return sheet


def wing(c, hinge, reach, colour):
    """One half of a door; reach is negative for the right half."""
    left, width = min(hinge, hinge + reach), abs(reach)
    c.rectangle(left, 12, width, 32), c.set_source(gradient((0, 12, 0, 44), [(0, lighter(colour, 0.15)), (1, darker(colour, 0.35))])), c.fill_preserve()
    ui.stroke(c, darker(colour, 0.7), 1)
    for y in (19, 28, 37):
        for x in range(int(left) + 4, int(left + width) - 1, 5):
            c.arc(x, y, 1.1, 0, math.tau), c.set_source_rgb(*GOLD), c.fill()


def gate(colour, shut, more=0):
    sheet = around_a_cell(more)
    c = sheet.c
    shade(c, 24 + more / 2, 45, 32 + more / 2, 7)
    reach = (19 if shut else 6) + more * (0.5 if shut else 0.1)
    wing(c, 5, reach, colour), wing(c, 43 + more, -reach, colour)
    if shut:
        c.rectangle(8, 30, 32 + more, 3.5), c.set_source_rgb(*darker(TIMBER, 0.5)), c.fill()
    post(c, 3, 46, 42, 7), post(c, 45 + more, 46, 42, 7)
    lintel(c, more)
    return sheet


def half_gate(colour, shut, right):
    """Of one that is two cells wide: each cell shows its own half."""
    sheet = around_a_cell()
    c = sheet.c
    c.rectangle(0 if right else -48, -48, 96, 144), c.clip()
    c.set_source_surface(gate(colour, shut, 48).surface, -96 if right else -48, -48), c.paint()
    return sheet


def lintel(c, more=0):
    c.rectangle(-1, 7, 50 + more, 6), c.set_source(gradient((0, 7, 0, 13), [(0, rgb("b58a58")), (1, rgb("5f4126"))])), c.fill()
    roof(c, 24 + more / 2, 8, 32 + more / 2, 13, rgb("4d5a5c"), rgb("8fa09c"))


def barricade(whole):
    """Crossed stakes on a beam, or what is left of them."""
    sheet = around_a_cell()
    c = sheet.c
    shade(c, 24, 42, 28, 7)
    for number, x in enumerate((6, 18, 30, 42)):
        top = 12 if whole else 30 + number % 2 * 6
        icons.rod(c, x - 7, 42, x + 7, top, 3.4, TIMBER), icons.rod(c, x + 7, 42, x - 7, top + 2, 3.4, lighter(TIMBER, 0.2))
    if whole:
        icons.rod(c, -1, 28, 49, 28, 4, darker(TIMBER, 0.2))
    return sheet


def stockade(more=48):
    """The roof of a wide gate and its flags. Units pass below it, and show through a little."""
    sheet = around_a_cell(more)
    c = sheet.c
    c.push_group()
    for x, way in ((-8, -1), (56 + more, 1)):
        post(c, x, 18, 50, 2.4)
        c.move_to(x, -32), c.curve_to(x + way * 8, -36, x + way * 12, -26, x + way * 21, -30), c.line_to(x + way * 19, -16)
        c.curve_to(x + way * 11, -12, x + way * 7, -22, x, -17), c.close_path(), icons.solid(c, CINNABAR, x - 20, -36, x + 20, -12, 1)
    lintel(c, more)
    c.pop_group_to_source(), c.paint_with_alpha(0.88)
    return sheet


def shield(step, steps=8):
    """A red bubble with a gleam that runs round it."""
    sheet = Sheet(62, 62)
    c = sheet.c
    turn, colour = step / steps * math.tau, rgb("ff6a4a")
    c.arc(31, 31, 29, 0, math.tau)
    c.set_source(glow(31, 31, 29, [(0, colour, 0), (0.68, colour, 0.08), (0.92, colour, 0.5 + 0.12 * math.sin(turn)), (1, colour, 0)])), c.fill()
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for start in (turn / 2, turn / 2 + math.pi):
        c.arc(31, 31, 26.5, start, start + 0.9), ui.stroke(c, rgb("ffe6c8"), 2, 0.85)
    return sheet


def joint_blow(step):
    """Steps 0 to 7 gather light on the ground, 8 to 13 send sparks out."""
    sheet = Sheet(96, 96)
    c = sheet.c
    light = rgb("ffd870")
    if step < 8:
        c.translate(48, 64), c.scale(1, 0.45)
        radius = 44 - 3 * step
        c.arc(0, 0, radius, 0, math.tau), c.set_source(glow(0, 0, radius, [(0, light, 0.08 * step), (0.75, light, 0.25), (0.9, light, 0.9), (1, light, 0)])), c.fill()
        return sheet
    share = (step - 7) / 6
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for ray in range(10):
        dx, dy = math.cos(ray * math.tau / 10 + 0.3), math.sin(ray * math.tau / 10 + 0.3)
        near, far = 10 + 26 * share, 22 + 24 * share
        c.move_to(48 + dx * near, 48 + dy * near), c.line_to(48 + dx * far, 48 + dy * far)
    ui.stroke(c, lighter(light, 0.4), 3.2 - 1.6 * share, 1 - 0.6 * share)
    return sheet


# Type t of a barrier shows picture 2t - 7 while it stands, and the next one (variant 1) when it is open or broken.
GATES = {1: (gate, TIMBER, True), 2: (gate, TIMBER, False), 3: (gate, RED_DOOR, True), 4: (gate, RED_DOOR, False),
         5: (barricade, True), 6: (barricade, False), 7: (gate, IRON, True), 8: (gate, IRON, False),
         9: (half_gate, TIMBER, True, False), 10: (half_gate, TIMBER, False, False),
         11: (half_gate, TIMBER, True, True), 12: (half_gate, TIMBER, False, True),
         49: (gate, RED_DOOR, True), 67: (gate, IRON, True)}


def make(out):
    for number, (draw, *values) in GATES.items():
        save(draw(*values), out / f"game/img/Gate/{number}.png")
    save(stockade(), out / "game/img/clear/stockade.png")
    for step in range(8):
        save(shield(step), out / f"globalres/Effect/BloodShield/{step + 1}.png")
    for step in range(14):
        save(joint_blow(step), out / f"globalres/Effect/coop100/100_{step}.png")
