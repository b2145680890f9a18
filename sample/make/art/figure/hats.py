"""What figures wear on their heads; (x, y) is the head's middle."""
from art.figure.look import LINE, ink, limb, lit, oval
from art.palette import *


def hat_none(c, look, view, x, y, radius):
    oval(c, x + (2 if view == "left" else 0), y - radius - 1.2, 3.2, 2.8), ink(c, look.hair, 0.9)


def hat_pins(c, look, view, x, y, radius):
    hat_none(c, look, view, x, y, radius)
    for side in (-1, 1):
        limb(c, x + side * 4, y - 7.6, x + side * 9.4, y - 9.6, 0.7, GOLD)
        oval(c, x + side * 6, y - 7.6, 1.9, 1.9), ink(c, lighter(CINNABAR, 0.3), 0.6)


def headband(c, look, x, y, radius):
    c.move_to(x - radius + 0.6, y - 3.4), c.curve_to(x - 4, y - 5.8, x + 4, y - 5.8, x + radius - 0.6, y - 3.4)
    c.set_source_rgb(*LINE), c.set_line_width(3.4), c.stroke_preserve(), c.set_source_rgb(*look.cloth), c.set_line_width(2), c.stroke()


def hat_band(c, look, view, x, y, radius):
    if look.style != "bald":
        hat_none(c, look, view, x, y, radius)
    headband(c, look, x, y, radius)


def hat_ribbon(c, look, view, x, y, radius):
    """A topknot tied up with a ribbon, whose ends hang down behind."""
    back = 2 if view == "left" else 0
    for end in (5, 8) if view == "left" else (-6, 6):
        c.move_to(x + back, y - radius + 0.6), c.curve_to(x + end, y - radius - 1, x + end * 1.5, y - 4, x + end * 1.5, y + 2)
        c.set_source_rgb(*LINE), c.set_line_width(2.8), c.stroke_preserve(), c.set_source_rgb(*look.cloth), c.set_line_width(1.5), c.stroke()
    oval(c, x + back, y - radius - 2.2, 3.2, 3), ink(c, look.hair, 0.9)
    c.rectangle(x + back - 3, y - radius - 0.4, 6, 2), ink(c, GOLD if look.grade == 2 else look.cloth, 0.7)


def hat_hood(c, look, view, x, y, radius):
    """A cloth over hair and neck."""
    c.move_to(x - radius - 0.6, y + 8), c.curve_to(x - radius - 3, y - 14, x + radius + 3, y - 14, x + radius + 0.6, y + 8)
    if view == "up":
        c.close_path()
    else:
        c.line_to(x + radius - 2, y + 5), c.curve_to(x + radius - 1, y - 7, x - radius + 1, y - 7, x - radius + 2, y + 5), c.close_path()
    lit(c, look.cloth, x - radius, x + radius, 0.9)


def hat_fur(c, look, view, x, y, radius):
    c.move_to(x - radius, y - 3), c.curve_to(x - radius, y - 13, x + radius, y - 13, x + radius, y - 3), c.close_path(), lit(c, look.cloth, x - radius, x + radius, 0.9)
    for tuft in range(-4, 5):
        oval(c, x + tuft * 2.2, y - 3.4 + abs(tuft) * 0.35, 1.9, 1.9), ink(c, rgb("b8946c"), 0.5)


def hat_block(c, look, view, x, y, radius):
    """The whole head of a wooden man, with eyes that glow."""
    c.move_to(x - 8.4, y - 8.4), c.line_to(x + 8.4, y - 8.4), c.line_to(x + 7.4, y + 7), c.line_to(x + 4, y + 9), c.line_to(x - 4, y + 9), c.line_to(x - 7.4, y + 7)
    c.close_path(), lit(c, look.skin, x - 8, x + 10)
    c.rectangle(x - 8.6, y - 5.4, 17.2, 2.8), ink(c, look.cloth, 0.8)
    if view != "up":
        for eye in (-5.4, 0) if view == "left" else (-3.4, 3.4):
            oval(c, x + eye, y + 1.4, 2.1, 2.1), ink(c, rgb("ffb347"), 1)
        c.rectangle(x - (6 if view == "left" else 3), y + 5, 6, 1.2), c.set_source_rgb(*LINE), c.fill()


def hat_cap(c, look, view, x, y, radius):
    """A cloth wrapped around the topknot, in the colour of the side."""
    c.move_to(x - radius - 0.2, y - 2.6), c.curve_to(x - radius, y - 13, x + radius, y - 13, x + radius + 0.2, y - 2.6)
    c.curve_to(x + 4, y - 5.4, x - 4, y - 5.4, x - radius - 0.2, y - 2.6), lit(c, look.cloth, x - radius, x + radius, 0.9)
    oval(c, x + (2.5 if view == "left" else 0), y - radius - 2, 3, 2.6), ink(c, look.cloth, 0.9)


def hat_helmet(c, look, view, x, y, radius):
    metal = GOLD if look.grade == 2 else look.armour
    c.move_to(x - radius - 1, y + 0.6), c.curve_to(x - radius - 1, y - 14, x + radius + 1, y - 14, x + radius + 1, y + 0.6)
    c.line_to(x + radius - 1.8, y - 2.6), c.curve_to(x + 3, y - 4.2, x - 3, y - 4.2, x - radius + 1.8, y - 2.6), c.close_path()
    lit(c, metal, x - radius, x + radius, 1)
    c.move_to(x - radius + 1, y - 3.6), c.curve_to(x - 3, y - 5.6, x + 3, y - 5.6, x + radius - 1, y - 3.6)
    c.set_source_rgb(*look.cloth), c.set_line_width(1.8), c.stroke()
    long = 6 + look.grade * 2  # the plume grows backwards: above is the frame's edge
    c.move_to(x - 1.4, y - 10), c.curve_to(x - 3, y - 15.4, x + 5, y - 16.4, x + long, y - 8.6 + look.grade)
    c.curve_to(x + 4, y - 10.6, x + 2.4, y - 9, x + 1.4, y - 10), c.close_path(), ink(c, look.cloth, 0.8)


def hat_scholar(c, look, view, x, y, radius):
    """A square kerchief with two ribbons."""
    for ribbon in {"left": (6, 8.5), "down": (-7, 7), "up": (-2.5, 0.5)}[view]:
        c.move_to(x + ribbon, y - 5), c.curve_to(x + ribbon + 2, y + 2, x + ribbon, y + 7, x + ribbon + 2, y + 11)
        c.set_source_rgb(*darker(look.cloth, 0.3)), c.set_line_width(1.8), c.stroke()
    c.move_to(x - radius + 0.2, y - 3.4), c.line_to(x - 7.4, y - 11), c.line_to(x, y - 12.4), c.line_to(x + 7.4, y - 11), c.line_to(x + radius - 0.2, y - 3.4)
    c.curve_to(x + 4, y - 5.4, x - 4, y - 5.4, x - radius + 0.2, y - 3.4), lit(c, darker(look.cloth, 0.3), x - 8, x + 8, 0.9)
    c.move_to(x, y - 12), c.line_to(x, y - 5), c.set_source_rgba(*LINE, 0.6), c.set_line_width(0.8), c.stroke()
    if look.grade:
        oval(c, x, y - 7.4, 1.7, 1.7), ink(c, GOLD, 0.7)


def hat_straw(c, look, view, x, y, radius):
    c.move_to(x - 13, y - 2.6), c.line_to(x, y - 14), c.line_to(x + 13, y - 2.6), c.curve_to(x + 6, y - 5, x - 6, y - 5, x - 13, y - 2.6), lit(c, rgb("d8b56a"), x - 12, x + 12, 0.9)
    c.move_to(x - 7, y - 7.8), c.line_to(x + 7, y - 7.8), c.set_source_rgb(*look.cloth), c.set_line_width(1.6), c.stroke()


def hat_crown(c, look, view, x, y, radius):
    """The gold clasp of a lord over his topknot, with its long pin."""
    back = 1.5 if view == "left" else 0
    oval(c, x + back, y - radius - 3, 3.6, 4), ink(c, look.hair, 0.9)
    limb(c, x + back - 8, y - radius - 2.2, x + back + 8, y - radius - 2.2, 0.9, GOLD)
    c.move_to(x + back - 4.6, y - radius + 1.6), c.line_to(x + back - 5.4, y - radius - 4), c.line_to(x + back - 2, y - radius - 2.6)
    c.line_to(x + back, y - radius - 5.8), c.line_to(x + back + 2, y - radius - 2.6), c.line_to(x + back + 5.4, y - radius - 4)
    c.line_to(x + back + 4.6, y - radius + 1.6), c.close_path(), lit(c, GOLD, x - 5, x + 5, 0.8)
    oval(c, x + back, y - radius - 0.8, 1.3, 1.3), c.set_source_rgb(*CINNABAR), c.fill()


def hat_buns(c, look, view, x, y, radius):
    for side in (-1, 1):
        oval(c, x + side * 6.4, y - 7.4, 3.5, 3.3), ink(c, look.hair, 0.9)
        oval(c, x + side * 4.6, y - 5.2, 1.3, 1.3), c.set_source_rgb(*look.cloth), c.fill()


HATS = {"none": hat_none, "cap": hat_cap, "helmet": hat_helmet, "scholar": hat_scholar, "straw": hat_straw, "crown": hat_crown, "buns": hat_buns,
        "pins": hat_pins, "band": hat_band, "ribbon": hat_ribbon, "hood": hat_hood, "fur": hat_fur, "block": hat_block}
