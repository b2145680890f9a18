"""Units on the battle map: men, riders, beasts and machines in three views, built from the same few parts.

A frame is 48 units wide; the feet stand at y = 44. Views: "down", "up" and "left" (right is the left one mirrored).
"""
import math
from dataclasses import dataclass, replace

import cairo

from art.palette import *
from art.shapes import Sheet, gradient

LINE = rgb("2b1a16")
SKIN = rgb("f0c9a0")
SIDES = [rgb("3f9a72"), rgb("d68a2e"), rgb("4468ad")]  # own, friendly, enemy: the colours of their bars


@dataclass(frozen=True)
class Look:
    body: str = "man"        # man, horse, chariot, engine, tower, dog, tiger, elephant
    weapon: str = "spear"
    hat: str = "cap"
    cloth: tuple = SIDES[0]  # the colour of the side
    armour: tuple = BRONZE
    hair: tuple = rgb("2a2020")
    skin: tuple = SKIN
    robe: bool = False
    grade: int = 0           # promotions add a plume, a cloak and gold
    beard: bool = False
    coat: tuple = rgb("8a5a38")
    layer: str = "all"       # "body" leaves the weapon out, "arms" all but the weapon


@dataclass(frozen=True)
class Pose:
    step: int = 0       # -1, 0, 1: which leg is forward
    action: str = "idle"  # idle, strike, guard, hurt, cheer, weak, rest
    stage: int = 0      # of a strike, 0 to 3; of weakness, 0 or 1


def ink(c, colour, line=1.1, light=0.0):
    """Fills the path and draws its outline."""
    c.set_source_rgb(*(lighter(colour, light) if light else colour))
    c.fill_preserve()
    c.set_source_rgb(*LINE), c.set_line_width(line), c.stroke()


def lit(c, colour, x0, x1, line=1.1):
    c.set_source(gradient((x0, 0, x1, 0), [(0, lighter(colour, 0.28)), (0.5, colour), (1, darker(colour, 0.32))]))
    c.fill_preserve()
    c.set_source_rgb(*LINE), c.set_line_width(line), c.stroke()


def oval(c, x, y, rx, ry):
    c.new_path()
    c.save()
    c.translate(x, y), c.scale(rx, ry), c.arc(0, 0, 1, 0, math.tau)
    c.restore()


def limb(c, x0, y0, x1, y1, width, colour):
    for tone, thick in ((LINE, width + 2), (colour, width)):
        c.move_to(x0, y0), c.line_to(x1, y1), c.set_source_rgb(*tone), c.set_line_width(thick), c.stroke()


def ground_shadow(c, rx=13, y=44.5):
    oval(c, 24.5, y, rx, 3)
    c.set_source_rgba(0.05, 0.04, 0.08, 0.30), c.fill()


# Weapons point upwards from the hand at (0, 0).

def spear(c, look):
    limb(c, 0, 13, 0, -17, 1.5, WOOD)
    c.move_to(-2.4, -17), c.line_to(0, -25), c.line_to(2.4, -17), c.close_path(), ink(c, rgb("dfe5e6"), 0.9)
    if look.grade:
        c.move_to(0, -15), c.line_to(-5.5, -16.5), c.line_to(-3.5, -14), c.line_to(-5, -10.5), c.line_to(0, -12), c.close_path(), ink(c, rgb("dfe5e6"), 0.8)
    c.rectangle(-1.6, -17, 3.2, 2.4), c.set_source_rgb(*look.cloth), c.fill()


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


def staff(c, look):
    limb(c, 0, 12, 0, -13, 1.5, rgb("7a5230"))
    oval(c, 0, -16, 3.4, 3.4), ink(c, lighter(look.cloth, 0.4), 0.9)


def fan(c, look):
    c.move_to(0, 1)
    for feather in range(5):
        angle = (feather - 2) * 0.42
        c.line_to(math.sin(angle - 0.14) * 12, -math.cos(angle - 0.14) * 12)
        c.line_to(math.sin(angle) * 14, -math.cos(angle) * 14)
    c.close_path(), ink(c, rgb("f4efe2"), 0.9)
    c.rectangle(-1, 0, 2, 4), c.set_source_rgb(*look.cloth), c.fill()


def lute(c, look):
    limb(c, 0, 0, 0, -13, 2, WOOD)
    oval(c, 0, 3, 5.5, 7), lit(c, rgb("c27a3c"), -5, 5, 0.9)
    oval(c, 0, 2, 1.6, 1.6), c.set_source_rgb(*LINE), c.fill()


def box(c, look):
    c.rectangle(-5, -6, 10, 8), lit(c, rgb("9a6a3c"), -5, 5, 0.9)
    c.rectangle(-1.2, -6, 2.4, 8), c.set_source_rgb(*look.cloth), c.fill()


WEAPONS = {"spear": spear, "sword": sword, "cleaver": cleaver, "hammer": hammer, "bow": bow, "staff": staff, "fan": fan, "lute": lute,
           "box": box}
SWINGS = {"spear": "thrust", "bow": "shoot", "staff": "cast", "fan": "cast", "lute": "cast", "box": "cast"}

# Hand and turn of the weapon (degrees, clockwise) by view; the four stages of each way to strike.
IDLE = {"down": (-11, 31, -10), "up": (11, 31, 10), "left": (-8, 32, -16)}
STRIKES = {
    "thrust": {"down": [(-8, 27, 176), (-7, 30, 180), (-5, 36, 182), (-5, 35, 182)],
               "up": [(8, 32, 4), (7, 27, 2), (6, 21, 0), (6, 22, 0)],
               "left": [(5, 29, -88), (-3, 29, -90), (-11, 29, -91), (-10, 29, -91)]},
    "slash": {"down": [(-10, 23, -52), (-9, 20, 8), (-3, 34, 148), (0, 35, 166)],
              "up": [(10, 24, 58), (9, 19, 10), (1, 16, -34), (-1, 17, -52)],
              "left": [(5, 21, 42), (-2, 18, -12), (-10, 28, -96), (-9, 33, -124)]},
    "shoot": {"down": [(-5, 31, 180), (-5, 31, 180), (-5, 31, 180), (-5, 31, 180)],
              "up": [(5, 24, 0), (5, 24, 0), (5, 24, 0), (5, 24, 0)],
              "left": [(-9, 28, -90), (-9, 28, -90), (-9, 28, -90), (-9, 28, -90)]},
    "cast": {"down": [(-10, 28, -10), (-10, 21, 10), (-6, 16, 24), (-6, 17, 20)],
             "up": [(10, 28, 10), (10, 21, -10), (6, 16, -20), (6, 17, -16)],
             "left": [(-5, 28, -8), (-7, 21, -24), (-10, 17, -38), (-10, 18, -34)]},
}
PULLS = (0.35, 1.0, 0.0, 0.0)


def hold(look, view, pose):
    """Where the weapon is: the hand's place relative to the middle, and the turn."""
    if pose.action == "strike":
        return STRIKES[SWINGS.get(look.weapon, "slash")][view][pose.stage]
    x, y, turn = IDLE[view]
    side = -1 if view != "up" else 1
    return {"guard": (side * 3, 28, side * -58), "hurt": (side * 12, 30, side * -35), "cheer": (side * 11, 14, side * 4),
            "weak": (side * 13, 34, side * 22)}.get(pose.action, (x, y, turn))


def draw_weapon(c, look, view, pose):
    if look.layer == "body":
        return
    x, y, turn = hold(look, view, pose)
    if look.weapon == "bow" and pose.action != "strike":
        turn += 80
    c.save()
    c.translate(24 + x, y), c.rotate(math.radians(turn))
    if view != "left" and SWINGS.get(look.weapon) == "thrust" and pose.action == "strike":
        c.scale(1, 0.8)
    if look.weapon == "bow":
        bow(c, look, PULLS[pose.stage] if pose.action == "strike" else 0)
    else:
        WEAPONS[look.weapon](c, look)
    c.restore()
    if SWINGS.get(look.weapon) == "cast" and pose.action == "strike" and pose.stage >= 2:
        for ray in range(6):
            angle = ray * math.tau / 6 + pose.stage
            c.move_to(24 + x + math.cos(angle) * 11, y - 12 + math.sin(angle) * 11)
            c.line_to(24 + x + math.cos(angle) * 15, y - 12 + math.sin(angle) * 15)
        c.set_source_rgba(*rgb("fff2a8"), 0.9), c.set_line_width(1.6), c.stroke()


def head(c, look, view, x, y, pose):
    """A big head tells the face: y is its middle."""
    radius = 8.6
    hair = look.hair
    if view == "up":
        oval(c, x, y, radius, radius), ink(c, hair)
    else:
        oval(c, x, y, radius, radius), lit(c, look.skin, x - radius, x + radius * 1.6)
        front = x - 2.2 if view == "left" else x
        closed = pose.action in ("hurt", "weak")
        for eye in ((-3.4,) if view == "left" else (-3.4, 3.4)):
            if closed:
                c.move_to(front + eye - 1.6, y + 1.5), c.line_to(front + eye + 1.6, y + 2.1), c.set_source_rgb(*LINE), c.set_line_width(1.2), c.stroke()
            else:
                oval(c, front + eye, y + 1.6, 1.15, 1.9), c.set_source_rgb(*LINE), c.fill()
        if pose.action == "cheer":
            oval(c, front, y + 5.2, 1.7, 1.3), c.set_source_rgb(*rgb("8a2c22")), c.fill()
        if look.beard:
            c.move_to(front - 3.4, y + 4.6), c.curve_to(front - 2, y + 11, front + 2, y + 11, front + 3.4, y + 4.6), c.close_path(), ink(c, hair, 0.6)
        # Hair over brow and temples
        c.move_to(x - radius, y + 2)
        c.curve_to(x - radius, y - 12, x + radius, y - 12, x + radius, y + (6 if view == "left" else 2))
        c.curve_to(x + radius * 0.8, y - 3, x + radius * 0.3, y - 4.6, x - 2, y - 3.4)
        c.curve_to(x - 5, y - 3, x - 7, y - 1.5, x - radius, y + 2), ink(c, hair, 0.9)
    HATS[look.hat](c, look, view, x, y, radius)


def hat_none(c, look, view, x, y, radius):
    oval(c, x + (2 if view == "left" else 0), y - radius - 1.2, 3.2, 2.8), ink(c, look.hair, 0.9)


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
    tall = 3 + look.grade * 1.6
    c.move_to(x - 1.4, y - 10), c.curve_to(x - 3, y - 12 - tall, x + 5, y - 13 - tall, x + 6 + look.grade, y - 8 - tall * 0.6)
    c.curve_to(x + 3, y - 10 - tall * 0.3, x + 2, y - 9, x + 1.4, y - 10), c.close_path(), ink(c, look.cloth, 0.8)


def hat_scholar(c, look, view, x, y, radius):
    """A square kerchief with two ribbons."""
    for ribbon in (1.5, 4.5) if view != "down" else (-7, 7):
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
    c.line_to(x + back, y - radius - 7 - look.grade), c.line_to(x + back + 2, y - radius - 2.6), c.line_to(x + back + 5.4, y - radius - 4)
    c.line_to(x + back + 4.6, y - radius + 1.6), c.close_path(), lit(c, GOLD, x - 5, x + 5, 0.8)
    oval(c, x + back, y - radius - 0.8, 1.3, 1.3), c.set_source_rgb(*CINNABAR), c.fill()


def hat_buns(c, look, view, x, y, radius):
    for side in (-1, 1):
        oval(c, x + side * 6.4, y - 7.4, 3.5, 3.3), ink(c, look.hair, 0.9)
        oval(c, x + side * 4.6, y - 5.2, 1.3, 1.3), c.set_source_rgb(*look.cloth), c.fill()


HATS = {"none": hat_none, "cap": hat_cap, "helmet": hat_helmet, "scholar": hat_scholar, "straw": hat_straw, "crown": hat_crown, "buns": hat_buns}


def cloak(c, look, sway):
    c.move_to(16, 25), c.curve_to(11, 32, 10, 39, 11 + sway, 43), c.curve_to(19, 41, 29, 41, 37 + sway, 43), c.curve_to(38, 39, 37, 32, 32, 25), c.close_path()
    lit(c, look.cloth, 12, 36, 1)


def torso(c, look, view, lean=0.0):
    """From the shoulders at y 24 to the hem."""
    narrow = 6.4 if view == "left" else 8
    hem, bottom = (narrow + 3.4, 43) if look.robe else (narrow + 1.4, 38.5)
    c.move_to(24 - narrow + lean, 24.5), c.line_to(24 + narrow + lean, 24.5), c.line_to(24 + hem, bottom), c.curve_to(24 + 3, bottom + 1.4, 24 - 3, bottom + 1.4, 24 - hem, bottom)
    c.close_path(), lit(c, look.cloth, 24 - hem, 24 + hem)
    if not look.robe:
        c.move_to(24 - narrow + lean, 24.5), c.line_to(24 + narrow + lean, 24.5), c.line_to(24 + narrow + 0.4, 33.5), c.line_to(24 - narrow - 0.4, 33.5), c.close_path()
        lit(c, look.armour, 24 - narrow, 24 + narrow, 0.9)
        c.set_source_rgba(*darker(look.armour, 0.5), 0.8), c.set_line_width(0.8)
        for row in (27, 30):
            c.move_to(24 - narrow + 1, row), c.line_to(24 + narrow - 1, row)
        c.stroke()
    elif view != "up":
        c.move_to(24 - 3 + lean, 24.5), c.line_to(25, 30), c.line_to(24.5, bottom - 0.5), c.set_source_rgb(*SILK), c.set_line_width(1.8), c.stroke()
    c.move_to(24 - narrow - 0.6, 33.8), c.line_to(24 + narrow + 0.6, 33.8)
    c.set_source_rgb(*(GOLD if look.grade else darker(look.cloth, 0.5))), c.set_line_width(2), c.stroke()


def man(c, look, view, pose, seated=False):
    """seated: only the upper half, for riders and drivers."""
    c.save()
    sink = {"weak": 4 + pose.stage * 0.8, "rest": 0.8, "cheer": -0.8, "hurt": 0.8}.get(pose.action, 0)
    lean = {"hurt": 2.4, "weak": -1.5 if view == "left" else 0}.get(pose.action, 0)
    if pose.action == "strike" and view == "left":
        lean = (2, 0, -3, -3)[pose.stage]
    bob = 0.8 if pose.step else 0
    if look.layer == "arms":
        c.translate(0, sink + bob)
        draw_weapon(c, look, view, pose)
        c.restore()
        return
    if not seated and not look.robe or (look.robe and not seated and pose.step):
        spread = 2 if view == "left" else 4.2
        for foot in (-1, 1):
            forward = pose.step * foot
            x = 24 + foot * spread + (forward * 3.4 if view == "left" else 0)
            top = 37
            bottom = 43 - (1.8 if forward < 0 else 0)
            if pose.action == "weak":
                top, x = 40, 24 + foot * 6
            limb(c, 24 + foot * spread * 0.8, top, x, bottom, 4, darker(look.cloth, 0.45))
            c.rectangle(x - 3 - (1.2 if view == "left" else 0), bottom - 1, 6, 2.6), c.set_source_rgb(*LINE), c.fill()
    c.translate(0, sink + bob)
    if look.grade == 2 and view != "up" and not seated:
        cloak(c, look, pose.step * 1.6)
    behind = view == "up" or (view == "left" and pose.action in ("strike",) and pose.stage == 0)
    if behind:
        draw_weapon(c, look, view, pose)
    x, y, _ = hold(look, view, pose)
    shoulder = -7 if view == "down" else 7 if view == "up" else -1
    sleeve = look.cloth
    if view != "left":  # the far arm
        other = {"cheer": (-shoulder * 1.5, 15), "guard": (-shoulder * 0.8, 31)}.get(pose.action, (-shoulder * 1.45, 33))
        if SWINGS.get(look.weapon) == "shoot" and pose.action == "strike":
            other = (-shoulder * 0.3, 30)
        limb(c, 24 - shoulder, 27, 24 + other[0], other[1], 4.2, sleeve)
        oval(c, 24 + other[0], other[1], 2.3, 2.3), ink(c, look.skin, 0.9)
    if look.grade == 2 and view == "up" and not seated:
        torso(c, look, view, lean), cloak(c, look, pose.step * 1.6)
    else:
        torso(c, look, view, lean)
    head(c, look, view, 24 + lean * 1.2, 16 + (1.5 if pose.action == "weak" else 0), pose)
    limb(c, 24 + shoulder + lean, 27, 24 + x, y, 4.2, sleeve)
    if not behind:
        draw_weapon(c, look, view, pose)
    oval(c, 24 + x, y, 2.4, 2.4), ink(c, look.skin, 0.9)
    c.restore()


def horse(c, look, view, pose, colour=None):
    """Its back is at y 30."""
    coat, mane = colour or look.coat, darker(colour or look.coat, 0.5)
    bob = 0.8 if pose.step else 0
    c.save()
    c.translate(0, bob)
    if view == "left":
        for x, phase in ((13, 1), (17, -1), (31, -1), (35, 1)):
            swing = pose.step * phase * 3
            limb(c, x, 35, x + swing, 43.5 - bob - (1.4 if swing > 0 else 0), 3, darker(coat, 0.12))
        c.move_to(37, 31), c.curve_to(44, 30, 44, 37, 42, 42), c.set_source_rgb(*LINE), c.set_line_width(4.6), c.stroke_preserve()
        c.set_source_rgb(*mane), c.set_line_width(2.8), c.stroke()
        oval(c, 24.5, 33, 14, 6.6), lit(c, coat, 10, 40)
        c.move_to(9.5, 36), c.curve_to(7, 28, 5, 24, 5.5, 20), c.curve_to(9, 17, 13, 18, 15, 22), c.line_to(19, 31), c.close_path(), lit(c, coat, 4, 20)
        c.move_to(8.5, 18), c.line_to(-0.5, 24.4), c.line_to(0.8, 27.6), c.curve_to(5, 28, 9, 26, 12, 23), c.close_path(), ink(c, coat)
        c.move_to(9, 18.6), c.line_to(10, 14.6), c.line_to(12.4, 18.4), c.close_path(), ink(c, coat, 0.9)
        c.move_to(11, 18), c.curve_to(16, 20, 18, 25, 19.5, 29), c.set_source_rgb(*mane), c.set_line_width(2.8), c.stroke()
        oval(c, 6.4, 21.6, 0.9, 1), c.set_source_rgb(*LINE), c.fill()
        c.move_to(17, 28), c.line_to(32, 28), c.line_to(31, 37.6), c.line_to(18, 37.6), c.close_path(), lit(c, look.cloth, 17, 32, 0.9)
    else:
        for x, phase in ((19, 1), (29, -1)):
            limb(c, x, 35, x, 43.5 - bob - (1.6 if pose.step * phase > 0 else 0), 3.6, darker(coat, 0.12))
        oval(c, 24, 33.5, 8.6, 7), lit(c, coat, 15, 33)
        c.move_to(15, 30), c.line_to(33, 30), c.line_to(31.6, 35), c.line_to(16.4, 35), c.close_path(), ink(c, look.cloth, 0.9)
        if view == "down":
            c.move_to(20.4, 26), c.line_to(27.6, 26), c.line_to(26.8, 37), c.curve_to(26, 40, 22, 40, 21.2, 37), c.close_path(), lit(c, coat, 20, 28)
            for ear in (-1, 1):
                c.move_to(24 + ear * 1.6, 26), c.line_to(24 + ear * 4.4, 21.6), c.line_to(24 + ear * 4.2, 26.6), c.close_path(), ink(c, coat, 0.9)
                oval(c, 24 + ear * 2.4, 30, 0.9, 1.1), c.set_source_rgb(*LINE), c.fill()
            c.rectangle(22.8, 25, 2.4, 6), c.set_source_rgb(*mane), c.fill()
        else:
            c.move_to(22.6, 31), c.curve_to(19, 36, 22, 41, 24, 42), c.curve_to(26, 41, 29, 36, 25.4, 31), c.close_path(), ink(c, mane, 0.9)
    c.restore()


def rider(c, look, view, pose):
    ground_shadow(c, 17 if view == "left" else 11)
    mount = replace(pose, action="idle")
    if view == "up":
        upper(c, look, view, pose, -9.5), horse(c, look, view, mount)
    elif view == "down":
        upper(c, look, view, pose, -10.5), horse(c, look, view, mount)
    else:
        horse(c, look, view, mount), upper(c, look, view, pose, -8.5)


def upper(c, look, view, pose, lift, shrink=0.86):
    """The rider from the hips upwards."""
    c.save()
    c.translate(24, 44 + lift + 3), c.scale(shrink, shrink), c.translate(-24, -44 + 3)
    c.rectangle(-30, -30, 108, 68.4), c.clip()
    man(c, replace(look, robe=False, grade=min(look.grade, 1)), view, pose, True)
    c.restore()


def wheel(c, x, y, radius, turn=0.0, colour=rgb("9a6a3c")):
    oval(c, x, y, radius, radius), c.set_source_rgba(*rgb("4b3020"), 0.5), c.fill()
    for spoke in range(6):
        angle = turn + spoke * math.pi / 3
        c.move_to(x, y), c.line_to(x + math.cos(angle) * radius, y + math.sin(angle) * radius)
    c.set_source_rgb(*colour), c.set_line_width(1.5), c.stroke()
    for tone, thick in ((LINE, 3.6), (colour, 1.8)):
        oval(c, x, y, radius, radius), c.set_source_rgb(*tone), c.set_line_width(thick), c.stroke()
    oval(c, x, y, 1.8, 1.8), ink(c, GOLD, 0.8)


def side_wheels(c, turn):
    for x in (10, 38):
        c.rectangle(x - 2, 29, 4, 15), lit(c, rgb("8a5f38"), x - 2, x + 2, 0.9)


def chariot(c, look, view, pose):
    turn = pose.step * 0.5
    ground_shadow(c, 20)
    calm = replace(pose, action="idle")
    if view == "left":
        c.save(), c.translate(-4, 8), c.scale(0.82, 0.82), horse(c, look, view, calm), c.restore()
        upper(c, look, view, pose, -9), 
        c.rectangle(22, 28, 20, 10), lit(c, look.cloth, 22, 42)
        c.rectangle(22, 26.5, 20, 2.6), ink(c, GOLD if look.grade else WOOD, 0.8)
        wheel(c, 33, 37, 7.4, turn)
    else:
        side_wheels(c, turn)
        if view == "down":
            upper(c, look, view, pose, -12)
            c.rectangle(13, 25, 22, 10), lit(c, look.cloth, 13, 35)
            c.save(), c.translate(4.4, 9), c.scale(0.82, 0.82), horse(c, look, view, calm), c.restore()
        else:
            c.save(), c.translate(4.4, -3), c.scale(0.82, 0.82), horse(c, look, view, calm), c.restore()
            upper(c, look, view, pose, -8)
            c.rectangle(13, 30, 22, 11), lit(c, look.cloth, 13, 35)
            c.rectangle(13, 28.6, 22, 2.6), ink(c, GOLD if look.grade else WOOD, 0.8)


def engine(c, look, view, pose):
    """A stone thrower: the beam swings over the frame."""
    ground_shadow(c, 18)
    timber = (rgb("a9763f"), rgb("8d6038"), rgb("6f4a30"))[look.grade]
    swing = {"strike": (28, -50, -62, -40)[pose.stage], "guard": 10, "hurt": 20, "cheer": -30, "weak": 42, "rest": 34}.get(pose.action, 30)
    if view == "left":
        limb(c, 12, 40, 24, 20, 3.4, timber), limb(c, 36, 40, 24, 20, 3.4, timber)
        c.save(), c.translate(24, 20), c.rotate(math.radians(swing))
        limb(c, -13, 0, 21, 0, 2.6, timber)
        c.rectangle(-17, -1, 7, 8), ink(c, rgb("7d7f84"), 0.9)
        oval(c, 20, -3.4, 4, 4), ink(c, rgb("a7a294"), 0.9) if pose.stage < 2 or pose.action != "strike" else c.new_path()
        c.restore()
        c.rectangle(7, 36, 34, 4.4), lit(c, timber, 7, 41)
        for x in (13, 35):
            wheel(c, x, 40, 4.4, pose.step * 0.5)
    else:
        forward = 1 if view == "down" else -1
        reach = math.sin(math.radians(-swing)) * forward
        for x in (12, 36):
            limb(c, x, 42, x + (24 - x) * 0.35, 18, 3.4, timber)
        c.rectangle(9, 36, 30, 4.6), lit(c, timber, 9, 39)
        limb(c, 24, 20, 24, 20 + reach * 11 - 3, 3.2, timber)
        limb(c, 15, 19, 33, 19, 2.6, timber)
        if pose.action != "strike" or pose.stage < 2:
            oval(c, 24, 19 + reach * 11 - 5, 4.2, 4.2), ink(c, rgb("a7a294"), 0.9)
        side_wheels(c, 0)
    c.move_to(38, 22), c.line_to(38, 6), c.set_source_rgb(*LINE), c.set_line_width(1.6), c.stroke()
    c.move_to(38, 6), c.line_to(47, 8.5 + pose.step * 0.6), c.line_to(38, 13), c.close_path(), ink(c, look.cloth, 0.9)


def tower(c, look, view, pose):
    """A crossbow on a stand; at the highest grade a whole turret."""
    ground_shadow(c, 15)
    timber = rgb("a9763f")
    recoil = 2 if pose.action == "strike" and pose.stage >= 2 else 0
    base = 40
    for x in (12, 36):
        limb(c, x, base + 3, x + (24 - x) * 0.25, 24, 3.6, timber)
    limb(c, 13, 40, 34, 27, 2, darker(timber, 0.3)), limb(c, 35, 40, 14, 27, 2, darker(timber, 0.3))
    if look.grade == 2:
        c.rectangle(13, 14, 22, 14), lit(c, timber, 13, 35)
        c.move_to(8, 15), c.line_to(24, 3), c.line_to(40, 15), c.close_path(), lit(c, look.cloth, 8, 40)
        for x in (17, 28):
            c.rectangle(x, 18, 3.4, 4.6), c.set_source_rgb(*LINE), c.fill()
    c.rectangle(11, 24, 26, 5), lit(c, timber, 11, 37)
    c.rectangle(11, 29, 26, 4), ink(c, look.cloth, 0.9)
    c.save(), c.translate(24, 22 if look.grade < 2 else 26), c.rotate({"down": math.pi, "up": 0, "left": -math.pi / 2}[view]), c.translate(0, recoil)
    bow(c, look, PULLS[pose.stage] if pose.action == "strike" else 0.6), limb(c, 0, 9, 0, -3, 2.4, timber)
    c.restore()


def beast(c, look, view, pose):
    kind = look.body
    coat, stripes = look.coat, darker(look.coat, 0.62)
    size = {"dog": 0.8, "tiger": 0.98, "elephant": 1.08}[kind]
    lunge = (3, -2, -6, -5)[pose.stage] if pose.action == "strike" else 0
    low = {"weak": 3 + pose.stage * 0.6, "rest": 2}.get(pose.action, 0)
    up = -2 if pose.action == "cheer" else 0
    ground_shadow(c, 17 * size if view == "left" else 12 * size)
    c.save()
    c.translate(24, 44), c.scale(size, size), c.translate(-24, -44)
    if view == "left":
        c.translate(lunge * (0.4 if kind == "elephant" else 1) + (4 if kind == "elephant" else 0), low + up)
        thick = 5.6 if kind == "elephant" else 3.8
        for x, phase in ((13, 1), (18, -1), (31, -1), (36, 1)):
            swing = pose.step * phase * 2.6
            limb(c, x, 35, x + swing, 43 - low - up, thick, darker(coat, 0.1))
        if kind != "elephant":
            c.move_to(38, 31), c.curve_to(46, 30, 46, 22, 42, 19), c.set_source_rgb(*LINE), c.set_line_width(4.4), c.stroke_preserve(), c.set_source_rgb(*coat), c.set_line_width(2.4), c.stroke()
        oval(c, 25, 31 if kind != "elephant" else 28, 14.4, 7.4 if kind != "elephant" else 11), lit(c, coat, 10, 40)
        if kind == "tiger":
            c.set_source_rgb(*stripes), c.set_line_width(2)
            for x in (17, 22, 27, 32, 36):
                c.move_to(x, 25), c.curve_to(x + 2, 28, x - 1, 30, x + 1, 34)
            c.stroke()
        cx, cy = (11, 24)
        muzzle(c, look, cx, cy, coat, stripes, pose, True)
        c.move_to(20, 24 if kind != "elephant" else 17.5), c.line_to(31, 24 if kind != "elephant" else 17.5), c.line_to(32, 34), c.line_to(19, 34), c.close_path(), lit(c, look.cloth, 19, 32, 0.9)
    else:
        shift = lunge * (-0.6 if view == "down" else 0.6)
        c.translate(0, low + up + shift)
        thick = 6 if kind == "elephant" else 4.4
        for x, phase in ((18, 1), (30, -1)):
            limb(c, x, 35, x, 43 - low - up - shift - (1.6 if pose.step * phase > 0 else 0), thick, darker(coat, 0.1))
        oval(c, 24, 31 if kind != "elephant" else 28, 10.6, 8 if kind != "elephant" else 12), lit(c, coat, 13, 35)
        c.move_to(14.6, 27), c.line_to(33.4, 27), c.line_to(32, 34), c.line_to(16, 34), c.close_path(), ink(c, look.cloth, 0.9)
        if view == "down":
            muzzle(c, look, 24, 25, coat, stripes, pose, False)
        else:
            c.move_to(24, 30), c.curve_to(30, 34, 22, 38, 26, 42), c.set_source_rgb(*LINE), c.set_line_width(4.2), c.stroke_preserve(), c.set_source_rgb(*coat), c.set_line_width(2.2), c.stroke()
            ears(c, look, 24, 20, coat)
            oval(c, 24, 20, 8.4, 7.4), lit(c, coat, 15, 33)
    c.restore()


def ears(c, look, x, y, coat):
    for side in (-1, 1):
        if look.body == "elephant":
            oval(c, x + side * 11, y + 1, 6, 8), ink(c, darker(coat, 0.12), 1)
        elif look.body == "tiger":
            oval(c, x + side * 6.2, y - 6.4, 3, 3), ink(c, coat, 1)
        else:
            c.move_to(x + side * 3, y - 5), c.line_to(x + side * 8, y - 12), c.line_to(x + side * 8, y - 2), c.close_path(), ink(c, darker(coat, 0.25), 1)


def muzzle(c, look, x, y, coat, stripes, pose, sideways):
    ears(c, look, x, y, coat)
    oval(c, x, y, 8.8, 8), lit(c, coat, x - 9, x + 9)
    front = x - 3 if sideways else x
    if look.body == "elephant":
        limb(c, front, y + 4, front - (5 if sideways else 0), y + 16 - (8 if pose.action in ("strike", "cheer") else 0), 3.8, coat)
        for side in ((-1,) if sideways else (-1, 1)):
            c.move_to(front + side * 3, y + 4), c.curve_to(front + side * 6, y + 12, front + side * 9, y + 11, front + side * 10, y + 7), c.set_source_rgb(*LINE), c.set_line_width(3.4), c.stroke_preserve(), c.set_source_rgb(*SILK), c.set_line_width(1.8), c.stroke()
    else:
        oval(c, front, y + 3.6, 4.6, 3.4), ink(c, lighter(coat, 0.55), 0.8)
        oval(c, front, y + 2.2, 1.7, 1.1), c.set_source_rgb(*LINE), c.fill()
        if pose.action == "strike":
            oval(c, front, y + 5.6, 2.6, 1.5), c.set_source_rgb(*rgb("a83226")), c.fill()
    if look.body == "tiger":
        c.set_source_rgb(*stripes), c.set_line_width(1.5)
        for dx in (-2.4, 0, 2.4):
            c.move_to(front + dx, y - 7), c.line_to(front + dx, y - 3.6)
        c.stroke()
    for eye in (-3.4, 3.4):
        oval(c, front + eye, y - 0.6, 1.1, 1.5 if pose.action not in ("weak", "hurt") else 0.5), c.set_source_rgb(*LINE), c.fill()


def foot(c, look, view, pose):
    if look.layer != "arms":
        ground_shadow(c)
    man(c, look, view, pose)


BODIES = {"man": foot, "horse": rider, "chariot": chariot, "engine": engine, "tower": tower, "dog": beast, "tiger": beast, "elephant": beast}
VIEWS = ("down", "up", "left")


def moving():
    """Two steps each way, rest each way, two frames of weakness."""
    for view in VIEWS:
        yield view, Pose(step=1)
        yield view, Pose(step=-1)
    for view in VIEWS:
        yield view, Pose(action="rest")
    for stage in (0, 1):
        yield "down", Pose(action="weak", stage=stage)


def striking():
    for view in VIEWS:
        for stage in range(4):
            yield view, Pose(action="strike", stage=stage)


def special():
    """Guarding each way, hit, cheering."""
    for view in VIEWS:
        yield view, Pose(action="guard")
    yield "down", Pose(action="hurt")
    yield "down", Pose(action="cheer")


SHEETS = {"mov": (48, list(moving())), "atk": (64, list(striking())), "spc": (48, list(special()))}


def sheet(look, action, size=None):
    """A strip of square frames, one below the other."""
    own, frames = SHEETS[action]
    size = size or own
    strip = Sheet(size, size * len(frames))
    c = strip.c
    c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
    margin = (size - 48) / 2
    for number, (view, pose) in enumerate(frames):
        c.save()
        c.rectangle(0, number * size, size, size), c.clip()
        c.translate(margin, number * size + margin)
        BODIES[look.body](c, look, view, pose)
        c.restore()
    return strip
