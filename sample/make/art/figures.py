"""Units on the battle map: men, riders, beasts and machines in three views, built from the parts in figure/."""
from dataclasses import replace

import cairo

from art.figure.beasts import beast, elephant
from art.figure.hats import HATS
from art.figure.look import LINE, SIDES, Look, Pose, ground_shadow, ink, limb, lit, oval
from art.figure.machines import engine, side_wheels, tower, wheel
from art.figure.weapons import SWINGS, draw_weapon, hold
from art.palette import *
from art.shapes import Sheet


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
            wide = 1.5 if look.beard == "goatee" else 3.4
            c.move_to(front - wide, y + 5), c.curve_to(front - wide * 0.6, y + 11, front + wide * 0.6, y + 11, front + wide, y + 5), c.close_path(), ink(c, hair, 0.6)
        if look.style == "bald":
            return HATS[look.hat](c, look, view, x, y, radius)
        # Hair over brow and temples
        c.move_to(x - radius, y + 2)
        c.curve_to(x - radius, y - 12, x + radius, y - 12, x + radius, y + (6 if view == "left" else 2))
        c.curve_to(x + radius * 0.8, y - 3, x + radius * 0.3, y - 4.6, x - 2, y - 3.4)
        c.curve_to(x - 5, y - 3, x - 7, y - 1.5, x - radius, y + 2), ink(c, hair, 0.9)
    HATS[look.hat](c, look, view, x, y, radius)


def loose_hair(c, look, x, y, wide=13.0):
    """Falls behind the shoulders."""
    c.move_to(x - 8.6, y), c.curve_to(x - wide, y + 8, x - wide, y + 14, x - wide * 0.85, y + 18), c.curve_to(x - wide * 0.3, y + 20, x + wide * 0.3, y + 20, x + wide * 0.85, y + 18)
    c.curve_to(x + wide, y + 14, x + wide, y + 8, x + 8.6, y), c.close_path(), ink(c, look.hair, 0.9)


def cloak(c, look, sway, hem=43):
    c.move_to(16, 25), c.curve_to(11, 32, 10, hem - 4, 11 + sway, hem), c.curve_to(19, hem - 2, 29, hem - 2, 37 + sway, hem)
    c.curve_to(38, hem - 4, 37, 32, 32, 25), c.close_path()
    lit(c, look.cloth, 12, 36, 1)


def torso(c, look, view, lean=0.0, ground=43):
    """From the shoulders at y 24 to the hem."""
    narrow = 6.4 if view == "left" else 8
    hem, bottom = (narrow + 3.4, ground) if look.robe else (narrow + 1.4, 38.5)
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
    sink = {"weak": 4 + pose.stage * 0.8, "rest": 0.8, "hurt": 0.8}.get(pose.action, 0)
    lean = {"hurt": 2.4, "weak": -1.5 if view == "left" else 0}.get(pose.action, 0)
    if pose.action == "strike" and view == "left":
        lean = (2, 0, -3, -3)[pose.stage]
    bob = 0.8 if pose.step else 0
    ground = 43 - sink
    if look.layer == "arms":
        c.translate(0, sink + bob)
        draw_weapon(c, look, view, pose)
        if seated:
            x, y, *_ = hold(look, view, pose)
            oval(c, 24 + x, y, 2.4, 2.4), ink(c, look.skin, 0.9)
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
        cloak(c, look, pose.step * 1.6, ground)
    behind = view == "up" or (view == "left" and pose.action in ("strike",) and pose.stage == 0)
    if behind:
        draw_weapon(c, look, view, pose)
    if look.style == "loose" and view != "up":
        loose_hair(c, look, 24 + lean * 1.2, 16)
    x, y, *_ = hold(look, view, pose)
    shoulder = -7 if view == "down" else 7 if view == "up" else -1
    sleeve = look.cloth
    if view != "left":  # the far arm
        other = {"cheer": (-shoulder * 1.5, 15), "guard": (-shoulder * 0.8, 31)}.get(pose.action, (-shoulder * 1.45, 33))
        if SWINGS.get(look.weapon) == "shoot" and pose.action == "strike":
            other = (-shoulder * 0.3, 30)
        limb(c, 24 - shoulder, 27, 24 + other[0], other[1], 4.2, sleeve)
        oval(c, 24 + other[0], other[1], 2.3, 2.3), ink(c, look.skin, 0.9)
    if look.grade == 2 and view == "up" and not seated:
        torso(c, look, view, lean, ground), cloak(c, look, pose.step * 1.6, ground)
    else:
        torso(c, look, view, lean, ground)
    if look.style == "loose" and view == "up":
        loose_hair(c, look, 24, 16, 5.4)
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
        c.move_to(8.5, 18), c.line_to(1.6, 24.4), c.line_to(2.6, 27.6), c.curve_to(5, 28, 9, 26, 12, 23), c.close_path(), ink(c, coat)
        c.move_to(9, 18.6), c.line_to(10, 14.6), c.line_to(12.4, 18.4), c.close_path(), ink(c, coat, 0.9)
        c.move_to(11, 18), c.curve_to(16, 20, 18, 25, 19.5, 29), c.set_source_rgb(*mane), c.set_line_width(2.8), c.stroke()
        oval(c, 6.4, 21.6, 0.9, 1), c.set_source_rgb(*LINE), c.fill()
        if look.barding:
            c.move_to(12, 23), c.line_to(19, 27.6), c.line_to(37, 28), c.line_to(37, 37.4), c.curve_to(28, 39.6, 20, 39.6, 11.6, 37.4), c.line_to(8, 27), c.close_path()
            lit(c, look.armour, 8, 38, 0.9)
            for row in (31, 34):
                c.move_to(10, row), c.line_to(36.4, row)
            c.set_source_rgba(*darker(look.armour, 0.5), 0.8), c.set_line_width(0.8), c.stroke()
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
            if look.barding:
                c.move_to(22, 27), c.line_to(26, 27), c.line_to(25.4, 36), c.line_to(22.6, 36), c.close_path(), ink(c, lighter(look.armour, 0.2), 0.8)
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
    if look.layer != "arms":
        c.rectangle(-30, -30, 108, 68.4), c.clip()
    man(c, replace(look, robe=False, grade=min(look.grade, 1)), view, pose, True)
    c.restore()


def team(c, look, view, pose, size, *places):
    """The horses before a chariot, the farthest first."""
    for number, (x, y) in enumerate(places, 1):
        c.save(), c.translate(x - 24 * size, y - 44 * size), c.scale(size, size)
        horse(c, look, view, replace(pose, action="idle"), look.coat if number == len(places) else darker(look.coat, 0.25))
        c.restore()


def draught(c, look, x, ground, step, coat):
    """A horse before a chariot, from the front: small as it is, its head tells what it is."""
    c.save(), c.translate(x, ground), c.scale(1.2, 0.94)
    for side in (-1, 1):
        limb(c, side * 1.8, -7, side * 1.8, -0.6 - (1.6 if step * side > 0 else 0), 1.8, darker(coat, 0.3))
    oval(c, 0, -8.4, 4, 4), ink(c, darker(coat, 0.2), 0.9)
    for side in (-1, 1):
        c.move_to(side * 0.8, -18.6), c.line_to(side * 2.6, -23), c.line_to(side * 3.6, -18), c.close_path(), ink(c, coat, 0.8)
    c.move_to(-3.6, -18.6), c.curve_to(-2.4, -21, 2.4, -21, 3.6, -18.6), c.line_to(2.4, -9.6), c.curve_to(2, -7.4, -2, -7.4, -2.4, -9.6), c.close_path()
    lit(c, lighter(coat, 0.12), -3.6, 3.6, 0.9)
    if look.barding:
        c.move_to(-2.2, -18.6), c.line_to(2.2, -18.6), c.line_to(1.4, -12.4), c.line_to(-1.4, -12.4), c.close_path(), c.set_source_rgb(*lighter(look.armour, 0.7)), c.fill()
    else:
        c.rectangle(-0.7, -17.6, 1.4, 6.4), c.set_source_rgb(*SILK), c.fill()
    for side in (-1, 1):
        oval(c, side * 2.1, -15.4, 0.8, 1.1), c.set_source_rgb(*LINE), c.fill()
    c.rectangle(-1.2, -20.6, 2.4, 3), c.set_source_rgb(*darker(coat, 0.55)), c.fill()
    c.restore()


def chariot(c, look, view, pose):
    """Two horses, or four before the heavy ones; the heaviest has wheels of iron."""
    turn = pose.step * 0.5
    timber = rgb("7d8a94") if look.grade == 2 else rgb("9a6a3c")
    ground_shadow(c, 20)
    if view == "left":
        team(c, look, view, pose, 0.8, *((26.4, 37.1), (24, 39.4), (21.6, 41.4), (18.8, 44))[0 if look.grade else 2:])
        upper(c, look, view, pose, -9)
        c.rectangle(22, 28, 20, 10), lit(c, look.cloth, 22, 42)
        c.rectangle(22, 26.5, 20, 2.6), ink(c, GOLD if look.grade else WOOD, 0.8)
        wheel(c, 33, 37, 7.4, turn, timber)
    else:
        side_wheels(c, timber)
        if view == "down":
            upper(c, look, view, pose, -12)
            c.rectangle(13, 24, 22, 10), lit(c, look.cloth, 13, 35)
            for x, ground, shade in ((9.4, 43, 0.18), (38.6, 43, 0.18), (18.6, 45, 0), (29.4, 45, 0))[0 if look.grade else 2:]:
                draught(c, look, x, ground, pose.step, darker(look.coat, shade))
            if pose.action == "strike":  # over the horses
                upper(c, replace(look, layer="arms"), view, pose, -12)
        else:
            team(c, look, view, pose, 0.68, (18.4, 33), (29.6, 33))
            upper(c, look, view, pose, -8)
            c.rectangle(13, 30, 22, 11), lit(c, look.cloth, 13, 35)
            c.rectangle(13, 28.6, 22, 2.6), ink(c, GOLD if look.grade else WOOD, 0.8)


def foot(c, look, view, pose):
    if look.layer != "arms":
        ground_shadow(c)
    man(c, look, view, pose)


BODIES = {"man": foot, "horse": rider, "chariot": chariot, "engine": engine, "tower": tower, "dog": beast, "tiger": beast, "elephant": elephant}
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


FAINT = 40  # the battle draws whatever isn't quite transparent as solid: less than this would stand around it as black dots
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
    pixels = strip.bytes().view("<u4")  # alpha is the highest byte
    pixels *= pixels >= FAINT << 24
    return strip
