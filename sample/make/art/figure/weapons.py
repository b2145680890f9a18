"""The weapons of figures, and how each stance holds them. They point upwards from the hand at (0, 0)."""
import math
from dataclasses import replace

from art.figure.look import LINE, ink, limb, lit, oval
from art.palette import *


def spear(c, look):
    limb(c, 0, 13, 0, -17, 1.5, WOOD)
    c.move_to(-2.4, -17), c.line_to(0, -25), c.line_to(2.4, -17), c.close_path(), ink(c, rgb("dfe5e6"), 0.9)
    if look.grade:
        c.move_to(0, -15), c.line_to(-5.5, -16.5), c.line_to(-3.5, -14), c.line_to(-5, -10.5), c.line_to(0, -12), c.close_path(), ink(c, rgb("dfe5e6"), 0.8)
    c.rectangle(-1.6, -17, 3.2, 2.4), c.set_source_rgb(*look.cloth), c.fill()


def halberd(c, look):
    spear(c, replace(look, grade=max(look.grade, 1)))


def sword(c, look, length=17, width=1.7):
    c.move_to(-width, -2), c.line_to(-width, -length + 3), c.line_to(0, -length), c.line_to(width, -length + 3), c.line_to(width, -2), c.close_path()
    ink(c, rgb("e6ecee"), 0.9)
    c.rectangle(-3.4, -2.6, 6.8, 2), ink(c, GOLD, 0.8)


def cleaver(c, look):
    limb(c, 0, 8, 0, -9, 1.6, WOOD)
    c.move_to(0, -8), c.line_to(-7, -6), c.curve_to(-9, -11, -8, -16, -5, -19), c.line_to(1.4, -15), c.close_path(), ink(c, rgb("ccd5d8"), 0.9)


def hammer(c, look):
    limb(c, 0, 8, 0, -11, 1.7, WOOD)
    c.rectangle(-6, -19, 12, 9), lit(c, rgb("8d8f94"), -6, 6, 0.9)


def bow(c, look, pull=0.0):
    """Held upright: the arrow would fly upwards."""
    for tone, thick in ((LINE, 3.2), (rgb("a86b35"), 1.6)):
        c.move_to(-12, 3), c.curve_to(-8, -7, 8, -7, 12, 3), c.set_source_rgb(*tone), c.set_line_width(thick), c.stroke()
    c.move_to(-12, 3), c.line_to(0, 3 + pull * 7), c.line_to(12, 3), c.set_source_rgb(*SILK), c.set_line_width(0.8), c.stroke()
    if pull > 0:
        c.move_to(0, 3 + pull * 7), c.line_to(0, -11 + pull * 7), c.set_source_rgb(*LINE), c.set_line_width(1.5), c.stroke()
        c.move_to(-2, -10 + pull * 7), c.line_to(0, -14.5 + pull * 7), c.line_to(2, -10 + pull * 7), c.close_path(), ink(c, rgb("dfe5e6"), 0.6)


def crossbow(c, look, pull=0.0):
    """Its bow lies across the end of the stock."""
    c.save(), c.translate(0, -7), c.scale(0.75, 0.85), bow(c, look, pull), c.restore()
    limb(c, 0, 8, 0, -9, 2.2, WOOD)


def staff(c, look):
    limb(c, 0, 12, 0, -13, 1.5, rgb("7a5230"))
    oval(c, 0, -16, 3.4, 3.4), ink(c, lighter(look.cloth, 0.4), 0.9)


def fan(c, look):
    c.move_to(0, 1)
    for feather in range(5):
        angle = (feather - 2) * 0.42
        c.line_to(math.sin(angle - 0.14) * 9.5, -math.cos(angle - 0.14) * 9.5)
        c.line_to(math.sin(angle) * 11.5, -math.cos(angle) * 11.5)
    c.close_path(), ink(c, rgb("f4efe2"), 0.9)
    c.rectangle(-1, 0, 2, 4), c.set_source_rgb(*look.cloth), c.fill()


def lute(c, look):
    limb(c, 0, 0, 0, -13, 2, WOOD)
    oval(c, 0, 3, 5.5, 7), lit(c, rgb("c27a3c"), -5, 5, 0.9)
    oval(c, 0, 2, 1.6, 1.6), c.set_source_rgb(*LINE), c.fill()


def box(c, look):
    c.rectangle(-5, -6, 10, 8), lit(c, rgb("9a6a3c"), -5, 5, 0.9)
    c.rectangle(-1.2, -6, 2.4, 8), c.set_source_rgb(*look.cloth), c.fill()


WEAPONS = {"spear": spear, "halberd": halberd, "sword": sword, "cleaver": cleaver, "hammer": hammer, "bow": bow, "crossbow": crossbow, "staff": staff,
           "fan": fan, "lute": lute, "box": box}
SWINGS = {"spear": "thrust", "halberd": "thrust", "bow": "shoot", "crossbow": "shoot", "staff": "cast", "fan": "cast", "lute": "play", "box": "cast"}

# Where a weapon is: the hand's place relative to the middle, the turn (degrees, clockwise), and how much nearer to its
# tip the hand holds it, for what would be cut off at the frame's edge. By view; strikes have four stages.
IDLE = {"down": (-11, 31, -10), "up": (11, 31, 10), "left": (-8, 32, -16)}
STRIKES = {
    "thrust": {"down": [(-8, 27, 176), (-7, 30, 180), (-5, 36, 182, 1), (-5, 35, 182, 1)],
               "up": [(8, 32, 4), (7, 27, 2), (6, 21, 0), (6, 22, 0)],
               "left": [(5, 29, -88), (-3, 29, -90), (-11, 29, -91, 5), (-10, 29, -91, 5)]},
    "slash": {"down": [(-10, 23, -52), (-9, 20, 8), (-3, 34, 148), (0, 35, 166)],
              "up": [(10, 24, 58), (9, 19, 10), (1, 16, -34), (-1, 17, -52)],
              "left": [(5, 21, 42), (-2, 18, -12), (-10, 28, -96), (-9, 33, -124)]},
    "shoot": {"down": [(-5, 31, 180), (-5, 31, 180), (-5, 31, 180), (-5, 31, 180)],
              "up": [(5, 24, 0), (5, 24, 0), (5, 24, 0), (5, 24, 0)],
              "left": [(-9, 28, -90), (-9, 28, -90), (-9, 28, -90), (-9, 28, -90)]},
    "cast": {"down": [(-11, 28, -10), (-12, 22, -16), (-12, 16, -22), (-12, 17, -20)],
             "up": [(11, 28, 10), (12, 22, 16), (12, 16, 22), (12, 17, 20)],
             "left": [(-7, 28, -16), (-10, 22, -30), (-13, 17, -40), (-13, 18, -36)]},
    "play": {"down": [(-5, 33, 44), (-5, 32, 50), (-5, 31, 56), (-5, 32, 52)],
             "up": [(5, 33, -44), (5, 32, -50), (5, 31, -56), (5, 32, -52)],
             "left": [(-7, 32, -40), (-7, 31, -46), (-7, 30, -52), (-7, 31, -48)]},
}
# Other stances are alike in all views: the place on the weapon's side, the turn outwards.
STANCES = {
    "guard": {"": (3, 28, -58, 0), "fan": (5, 34, -66, 0), "bow": (5, 30, -38, 0), "crossbow": (5, 31, -50, 0)},
    "hurt": {"": (12, 30, 12, 0), "bow": (12, 30, -10, 0), "fan": (11, 32, 40, 0)},
    "cheer": {"": (11, 15, 4, 0), "spear": (11, 14, 4, 12.5), "halberd": (11, 14, 4, 12.5), "staff": (11, 14, 4, 8), "hammer": (11, 14, 4, 7.5),
              "cleaver": (10, 14, 4, 7), "sword": (11, 16, 32, 0), "bow": (11, 15.5, 0, 0), "crossbow": (11, 15, 4, 2)},
    "weak": {"": (12, 34, 10, 0), "spear": (12, 34, 8, -5.5), "halberd": (12, 34, 8, -5.5), "staff": (12, 34, 8, -4.5), "sword": (13, 34, 22, 0),
             "bow": (11, 30, 36, 0), "fan": (10, 35, 52, 0), "cleaver": (11, 34, 0, -0.5), "hammer": (12, 34, 8, -0.5),
             "lute": (12, 31, 14, 0), "crossbow": (12, 33, 10, 0)},
}
PULLS = (0.35, 1.0, 0.0, 0.0)


def hold(look, view, pose):
    if pose.action == "strike":
        return (*STRIKES[SWINGS.get(look.weapon, "slash")][view][pose.stage], 0)[:4]
    if pose.action in STANCES:
        side, stances = 1 if view == "up" else -1, STANCES[pose.action]
        x, y, turn, grip = stances.get(look.weapon, stances[""])
        return side * x, y, side * turn, grip
    x, y, turn = IDLE[view]
    return x, y, turn * 3.4 if look.weapon == "fan" else turn, 0  # a fan held upright hides the face


def draw_weapon(c, look, view, pose):
    if look.layer == "body":
        return
    x, y, turn, grip = hold(look, view, pose)
    if look.weapon == "bow" and pose.action != "strike":
        turn += 80
    c.save()
    c.translate(24 + x, y), c.rotate(math.radians(turn)), c.translate(0, grip)
    if view != "left" and SWINGS.get(look.weapon) == "thrust" and pose.action == "strike":
        c.scale(1, 0.8)
    if SWINGS.get(look.weapon) == "shoot":
        WEAPONS[look.weapon](c, look, PULLS[pose.stage] if pose.action == "strike" else 0)
    else:
        WEAPONS[look.weapon](c, look)
    c.restore()
    if SWINGS.get(look.weapon) in ("cast", "play") and pose.action == "strike" and pose.stage >= 2:
        for ray in range(6):
            angle = ray * math.tau / 6 + pose.stage
            c.move_to(24 + x + math.cos(angle) * 9, y - 9 + math.sin(angle) * 9)
            c.line_to(24 + x + math.cos(angle) * 13, y - 9 + math.sin(angle) * 13)
        c.set_source_rgba(*rgb("fff2a8"), 0.9), c.set_line_width(1.6), c.stroke()
