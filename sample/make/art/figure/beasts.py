"""Dogs, tigers and elephants."""
from art.figure.look import LINE, ground_shadow, ink, limb, lit, oval
from art.palette import *


def beast(c, look, view, pose):
    """A dog or a tiger."""
    coat, size = look.coat, {"dog": 0.84, "tiger": 0.98}[look.body]
    lunge = (3, -2, -6, -5)[pose.stage] if pose.action == "strike" else 0
    low = STOOPS.get(pose.action, 0) + (pose.stage * 0.6 if pose.action == "weak" else 0)
    ground_shadow(c, (17 if view == "left" else 12) * size)
    c.save()
    c.translate(24, 44), c.scale(size, size), c.translate(-24, -44)
    if view == "left":
        c.translate(lunge, low)
        for x, phase in ((13, 1), (18, -1), (31, -1), (36, 1)):
            limb(c, x, 35, x + pose.step * phase * 2.6, 43 - low, 3.8, darker(coat, 0.1))
        tail(c, coat, (38, 31), (46, 30, 46, 22, 42, 19) if look.body == "tiger" else (43, 29, 46, 23, 41, 21))
        oval(c, 25, 31, 14.4, 7.4), lit(c, coat, 10, 40)
        if look.body == "tiger":
            stripes(c, coat, *((x, 25, x, 33) for x in (17, 34, 37.5)))
        muzzle(c, look, 11, 24, pose, True)
        c.move_to(20, 24), c.line_to(31, 24), c.line_to(32, 34), c.line_to(19, 34), c.close_path(), lit(c, look.cloth, 19, 32, 0.9)
    else:
        shift = lunge * (-0.6 if view == "down" else 0.6)
        c.translate(0, low + shift)
        for x, phase in ((18, 1), (30, -1)):
            limb(c, x, 35, x, 43 - low - shift - (1.6 if pose.step * phase > 0 else 0), 4.4, darker(coat, 0.1))
        oval(c, 24, 31, 10.6, 8), lit(c, coat, 13, 35)
        if look.body == "tiger":
            stripes(c, coat, *((24 + side * 9.6, y, 24 + side * 5, y + 1) for side in (-1, 1) for y in (29, 32.5, 36)))
        c.move_to(14.6, 27), c.line_to(33.4, 27), c.line_to(32, 32), c.line_to(16, 32), c.close_path(), ink(c, look.cloth, 0.9)
        if view == "down":
            muzzle(c, look, 24, 24, pose, False)
        else:
            tail(c, coat, (24, 30), (30, 34, 22, 38, 26, 42))
            ears(c, look, 24, 20)
            oval(c, 24, 20, 8.4, 7.4), lit(c, coat, 15, 33)
            if look.body == "tiger":
                stripes(c, coat, *((24 + x, 15, 24 + x, 20) for x in (-4, 0, 4)))
    c.restore()


STOOPS = {"weak": 3, "rest": 2, "cheer": -2}


def tail(c, coat, start, curve):
    c.move_to(*start), c.curve_to(*curve), c.set_source_rgb(*LINE), c.set_line_width(4.4), c.stroke_preserve(), c.set_source_rgb(*coat), c.set_line_width(2.4), c.stroke()


def stripes(c, coat, *lines):
    for x0, y0, x1, y1 in lines:
        c.move_to(x0, y0), c.line_to(x1, y1)
    c.set_source_rgb(*darker(coat, 0.75)), c.set_line_width(1.6), c.stroke()


def ears(c, look, x, y):
    for side in (-1, 1):
        if look.body == "tiger":
            oval(c, x + side * 6.2, y - 6.4, 3, 3), ink(c, look.coat, 1)
        else:  # they hang
            c.move_to(x + side * 4, y - 7), c.curve_to(x + side * 10, y - 9, x + side * 12.6, y - 2, x + side * 10.4, y + 4)
            c.curve_to(x + side * 8, y + 3, x + side * 6.6, y - 1, x + side * 4, y - 3), c.close_path(), ink(c, darker(look.coat, 0.35), 1)


def muzzle(c, look, x, y, pose, sideways):
    coat, front = look.coat, x - 3 if sideways else x
    if look.body == "tiger":
        ears(c, look, x, y)
    oval(c, x, y, 8.8, 8), lit(c, coat, x - 9, x + 9)
    if look.body == "tiger":
        stripes(c, coat, *((front + dx, y - 7.4, front + dx * 0.8, y - 3.4) for dx in (-3, 0, 3)),
                *((x + side * 8.6, y + dy, x + side * 5.4, y + dy) for side in ((1,) if sideways else (-1, 1)) for dy in (0.6, 3.6)))
        for side in (-1, 1):
            oval(c, front + side * 2.2, y + 4.2, 3, 2.7), ink(c, rgb("f6ead2"), 0.7)
    else:
        oval(c, front - (3 if sideways else 0), y + 3.4, 5.4 if sideways else 4.4, 3.8), ink(c, lighter(coat, 0.4), 0.8)
        ears(c, look, x, y)
        front -= 5 if sideways else 0
    oval(c, front, y + 2, 1.8, 1.2), c.set_source_rgb(*LINE), c.fill()
    if pose.action == "strike":
        oval(c, front + (2 if sideways else 0), y + 5.8, 2.6, 1.5), c.set_source_rgb(*rgb("a83226")), c.fill()
    front = x - 3 if sideways else x
    for eye in (-3.4, 3.4):
        oval(c, front + eye, y - 1, 1.1, 1.5 if pose.action not in ("weak", "hurt") else 0.5), c.set_source_rgb(*LINE), c.fill()


def tusk(c, x, y, side):
    c.move_to(x, y), c.curve_to(x + side * 2, y + 6, x + side * 5, y + 6, x + side * 6.4, y + 2.4)
    c.set_source_rgb(*LINE), c.set_line_width(3.4), c.stroke_preserve(), c.set_source_rgb(*SILK), c.set_line_width(1.8), c.stroke()


def elephant(c, look, view, pose):
    coat, dark = look.coat, darker(look.coat, 0.14)
    lunge = (1.5, -1, -3, -2.5)[pose.stage] if pose.action == "strike" else 0
    low = STOOPS.get(pose.action, 0)
    raised = pose.action == "cheer" or pose.action == "strike" and pose.stage >= 1
    closed = pose.action in ("weak", "hurt")
    ground_shadow(c, 18 if view == "left" else 14)
    c.save()
    if view == "left":
        c.translate(lunge, low)
        for x, phase in ((20, 1), (25, -1), (35, -1), (40, 1)):
            limb(c, x, 34, x + pose.step * phase * 2, 43 - low, 5.6, dark)
        c.move_to(43, 21), c.curve_to(46, 24, 45, 28, 45.4, 32), c.set_source_rgb(*LINE), c.set_line_width(1.8), c.stroke()
        oval(c, 30, 26.5, 14.4, 11.4), lit(c, coat, 15, 44)
        c.move_to(27, 15.6), c.curve_to(31, 14.6, 35, 14.8, 38.4, 17), c.line_to(39, 32), c.line_to(27, 32), c.close_path(), lit(c, look.cloth, 26, 39, 0.9)
        c.move_to(27, 30), c.line_to(39, 30), c.set_source_rgb(*GOLD), c.set_line_width(1.4), c.stroke()
        trunk(c, coat, (9, 24), (5, 27, 1, 22, 3.5, 15) if raised else (4.4, 30, 6.4, 35, 4.4, 39.4))
        oval(c, 14, 20.5, 8.4, 8.6), lit(c, coat, 5, 23)
        tusk(c, 9.4, 25.4, -1)
        c.move_to(17, 14), c.curve_to(25.4, 12, 27, 20, 24, 28), c.curve_to(20, 30, 17, 25, 16.6, 21), c.close_path(), ink(c, dark, 1)
        eyes = (10.4,)
    else:
        c.translate(0, low + lunge * (-1 if view == "down" else 1))
        for x, phase in ((18, 1), (30, -1)):
            limb(c, x, 35, x, 43 - low - (1.6 if pose.step * phase > 0 else 0), 6.4, dark)
        oval(c, 24, 27, 12, 12.4), lit(c, coat, 12, 37)
        for side in (-1, 1):
            c.move_to(24 + side * 6, 12), c.curve_to(24 + side * 20, 6, 24 + side * 24.4, 20, 24 + side * 15, 29)
            c.curve_to(24 + side * 11, 29, 24 + side * 8, 25, 24 + side * 6, 22), c.close_path(), ink(c, dark, 1)
        if view == "up":
            c.move_to(14, 17), c.line_to(34, 17), c.line_to(36, 33), c.line_to(12, 33), c.close_path(), lit(c, look.cloth, 12, 36, 0.9)
            c.move_to(12.4, 31), c.line_to(35.6, 31), c.set_source_rgb(*GOLD), c.set_line_width(1.4), c.stroke()
            c.move_to(24, 33), c.curve_to(26, 35, 23, 38, 24.6, 41), c.set_source_rgb(*LINE), c.set_line_width(1.8), c.stroke()
        else:
            oval(c, 24, 19, 8.8, 9.4), lit(c, coat, 15, 34)
            c.move_to(18.6, 12), c.curve_to(21, 9, 27, 9, 29.4, 12), c.line_to(24, 18.6), c.close_path(), ink(c, look.cloth, 0.8)
            trunk(c, coat, (24, 22), (24, 28, 27, 31, 32, 27) if raised else (24, 28, 23, 34, 25, 38.6))
            tusk(c, 20.4, 25, -1), tusk(c, 27.6, 25, 1)
        eyes = () if view == "up" else (19.4, 28.6)
    for x in eyes:
        oval(c, x, 19.4, 1.1, 0.5 if closed else 1.5), c.set_source_rgb(*LINE), c.fill()
    c.restore()


def trunk(c, coat, start, curve):
    for tone, width in ((LINE, 6), (coat, 4)):
        c.move_to(*start), c.curve_to(*curve), c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()
