"""Wheels, stone throwers and crossbows on stands."""
import math

from art.figure.look import LINE, ground_shadow, ink, limb, lit, oval
from art.figure.weapons import PULLS, bow
from art.palette import *


def wheel(c, x, y, radius, turn=0.0, colour=rgb("9a6a3c")):
    oval(c, x, y, radius, radius), c.set_source_rgba(*rgb("4b3020"), 0.5), c.fill()
    for spoke in range(6):
        angle = turn + spoke * math.pi / 3
        c.move_to(x, y), c.line_to(x + math.cos(angle) * radius, y + math.sin(angle) * radius)
    c.set_source_rgb(*colour), c.set_line_width(1.5), c.stroke()
    for tone, thick in ((LINE, 3.6), (colour, 1.8)):
        oval(c, x, y, radius, radius), c.set_source_rgb(*tone), c.set_line_width(thick), c.stroke()
    oval(c, x, y, 1.8, 1.8), ink(c, GOLD, 0.8)


def side_wheels(c, colour=rgb("9a6a3c")):
    for x in (10, 38):
        c.rectangle(x - 2, 29, 4, 15), lit(c, darker(colour, 0.1), x - 2, x + 2, 0.9)


def engine(c, look, view, pose):
    """A stone thrower: the beam swings over the frame. The greater ones have a shield of hides and heavier stones."""
    ground_shadow(c, 18)
    timber = (rgb("a9763f"), rgb("8d6038"), rgb("6f4a30"))[look.grade]
    swing = {"strike": (28, -50, -62, -40)[pose.stage], "guard": 10, "hurt": 20, "cheer": -30, "weak": 42, "rest": 34}.get(pose.action, 30)
    stone = 4 + look.grade * 0.5
    if view == "left":
        limb(c, 12, 40, 24, 20, 3.4, timber), limb(c, 36, 40, 24, 20, 3.4, timber)
        c.save(), c.translate(24, 20), c.rotate(math.radians(swing))
        limb(c, -13, 0, 21, 0, 2.6, timber)
        c.rectangle(-17, -1, 7, 8), ink(c, rgb("7d7f84"), 0.9)
        oval(c, 17.4, -0.6 - stone, stone, stone), ink(c, rgb("a7a294"), 0.9) if pose.stage < 2 or pose.action != "strike" else c.new_path()
        c.restore()
        if look.grade:
            c.move_to(5, 40), c.line_to(9, 23), c.line_to(13, 23), c.line_to(11, 40), c.close_path(), lit(c, look.cloth, 4, 14)
        c.rectangle(7, 36, 34, 4.4), lit(c, GOLD if look.grade == 2 else timber, 7, 41)
        for x in (13, 35):
            wheel(c, x, 40, 4.4, pose.step * 0.5)
    else:
        forward = 1 if view == "down" else -1
        reach = math.sin(math.radians(-swing)) * forward
        for x in (12, 36):
            limb(c, x, 42, x + (24 - x) * 0.35, 18, 3.4, timber)
        c.rectangle(9, 36, 30, 4.6), lit(c, GOLD if look.grade == 2 else timber, 9, 39)
        limb(c, 24, 20, 24, 20 + reach * 11 - 3, 3.2, timber)
        limb(c, 15, 19, 33, 19, 2.6, timber)
        if pose.action != "strike" or pose.stage < 2:
            oval(c, 24, 19 + reach * 11 - 5, stone, stone), ink(c, rgb("a7a294"), 0.9)
        side_wheels(c)
        if look.grade:
            c.rectangle(13, 27, 22, 13), lit(c, look.cloth, 13, 35)
            for x in (16, 24, 32):
                oval(c, x, 33, 1.4, 1.4), ink(c, GOLD if look.grade == 2 else rgb("8d8f94"), 0.7)
    c.move_to(38, 22), c.line_to(38, 6), c.set_source_rgb(*LINE), c.set_line_width(1.6), c.stroke()
    c.move_to(38, 6), c.line_to(45.6, 8.5 + pose.step * 0.6), c.line_to(38, 13), c.close_path(), ink(c, look.cloth, 0.9)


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
