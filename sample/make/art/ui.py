"""The furniture of all screens: lacquer panels with inlaid gold, silk rows, buttons, plates, tiles and bars."""
import math

import cairo

from art.lettering import letters
from art.palette import *
from art.shapes import Sheet, glow, gradient

QUALITY = [MIST, rgb("b9c0b0"), rgb("6fb35c"), rgb("4d93d0"), rgb("a869cf"), rgb("e29a3b"), rgb("d94b35")]


def box(c, x, y, w, h, radius=4.0):
    """A path with cut corners rounded by radius."""
    radius = min(radius, w / 2, h / 2)
    c.new_sub_path()
    for px, py, start in ((x + w - radius, y + radius, -90), (x + w - radius, y + h - radius, 0),
                          (x + radius, y + h - radius, 90), (x + radius, y + radius, 180)):
        c.arc(px, py, radius, math.radians(start), math.radians(start + 90))
    c.close_path()


def notched(c, x, y, w, h, notch):
    """A path whose corners are stepped inwards, as on old trays."""
    n = notch
    c.new_path()
    for px, py in ((x + n, y), (x + w - n, y), (x + w - n, y + n), (x + w, y + n), (x + w, y + h - n), (x + w - n, y + h - n),
                   (x + w - n, y + h), (x + n, y + h), (x + n, y + h - n), (x, y + h - n), (x, y + n), (x + n, y + n)):
        c.line_to(px, py)
    c.close_path()


def shadow(c, x, y, w, h, radius=5.0, depth=5, strength=0.4):
    for step in range(depth, 0, -1):
        box(c, x - step + 0.5, y - step + 2.5, w + 2 * step - 1, h + 2 * step - 1, radius + step)
        c.set_source_rgba(0, 0, 0, strength / depth)
        c.fill()


def stroke(c, colour, width, alpha=1.0):
    c.set_source_rgba(*colour, alpha), c.set_line_width(width), c.stroke()


GOLD_EDGE = [(0, lighter(GOLD, 0.45)), (0.45, GOLD), (0.55, BRONZE), (1, darker(BRONZE, 0.1))]


def gilded(c, x, y, w, h, width):
    """Strokes the path in gold lit from the upper left."""
    c.set_source(gradient((x, y, x + w * 0.35, y + h), GOLD_EDGE))
    c.set_line_width(width)
    c.stroke()


def corner_fret(c, x, y, size, turn):
    """The squared spiral that sits in the corners of lacquer trays."""
    c.save()
    c.translate(x, y), c.rotate(turn * math.pi / 2)
    unit = size / 5
    c.move_to(0, size)
    for px, py in ((0, 0), (5, 0), (5, 3), (2, 3), (2, 1.6), (3.6, 1.6)):
        c.line_to(px * unit, py * unit)
    c.restore()


def clouds(c, x, y, w, h, colour, alpha, step=34):
    """A faint damask of curled clouds inside the rectangle."""
    c.save()
    c.rectangle(x, y, w, h), c.clip()
    c.set_line_width(1)
    c.set_source_rgba(*colour, alpha)
    for row in range(int(h / step * 2) + 2):
        for column in range(int(w / step) + 2):
            px = x + column * step + (step / 2 if row % 2 else 0)
            py = y + row * step / 2
            for radius, dx in ((step * 0.2, 0), (step * 0.11, step * 0.27), (step * 0.11, -step * 0.27)):
                c.new_sub_path()
                c.arc(px + dx, py + (step * 0.07 if dx else 0), radius, math.pi, math.tau)
            c.new_sub_path()
            c.arc(px, py, step * 0.09, math.pi * 0.9, math.pi * 2.4)
            c.stroke()
    c.restore()


def panel(w, h, head=0, surface=LACQUER, margin=6):
    """A lacquer panel with gold inlay. head: height of a darker band for a title. The shadow lies inside the size."""
    sheet = Sheet(w, h)
    c = sheet.c
    x, y, iw, ih = margin, margin - 2, w - 2 * margin, h - 2 * margin
    shadow(c, x, y, iw, ih, 3, margin - 1, 0.5)
    box(c, x, y, iw, ih, 3)
    c.set_source(gradient((x, y, x, y + ih), [(0, lighter(surface, 0.07)), (0.5, surface), (1, darker(surface, 0.35))]))
    c.fill()
    clouds(c, x + 6, y + 6, iw - 12, ih - 12, lighter(surface, 0.35), 0.16)
    c.set_source(glow(w * 0.35, h * 0.25, max(w, h) * 0.75, [(0, (1, 0.85, 0.6), 0.10), (1, (0, 0, 0), 0.18)]))
    box(c, x, y, iw, ih, 3), c.fill()
    if head:
        c.rectangle(x + 4, y + 4, iw - 8, head)
        c.set_source(gradient((0, y, 0, y + head), [(0, (0, 0, 0), 0.42), (1, (0, 0, 0), 0.12)])), c.fill()
        c.rectangle(x + 8, y + head + 4, iw - 16, 1), c.set_source_rgba(*GOLD, 0.5), c.fill()
    box(c, x + 1, y + 1, iw - 2, ih - 2, 3), gilded(c, x, y, iw, ih, 2.2)
    box(c, x - 0.2, y - 0.2, iw + 0.4, ih + 0.4, 3.4), stroke(c, darker(surface, 0.7), 0.9)
    box(c, x + 4.5, y + 4.5, iw - 9, ih - 9, 1), stroke(c, GOLD, 0.8, 0.5)
    size = 13 if min(w, h) > 110 else 8
    for px, py, turn in ((x + 7.5, y + 7.5, 0), (x + iw - 7.5, y + 7.5, 1), (x + iw - 7.5, y + ih - 7.5, 2), (x + 7.5, y + ih - 7.5, 3)):
        corner_fret(c, px, py, size, turn), stroke(c, GOLD, 1.2, 0.85)
    return sheet


def silk(w, h, tone=PAPER, edge=BRONZE, radius=3, soft=True):
    """A light row or inlay for dark letters."""
    sheet = Sheet(w, h)
    c = sheet.c
    if soft:
        shadow(c, 2, 2, w - 4, h - 5, radius, 2, 0.25)
    box(c, 2, 1, w - 4, h - 4, radius)
    c.set_source(gradient((0, 0, 0, h), [(0, lighter(tone, 0.35)), (0.5, tone), (1, darker(tone, 0.12))])), c.fill()
    clouds(c, 4, 3, w - 8, h - 8, darker(tone, 0.3), 0.10, 26)
    box(c, 2.5, 1.5, w - 5, h - 5, radius), stroke(c, darker(edge, 0.1), 1.2)
    box(c, 4.5, 3.5, w - 9, h - 9, radius - 1), stroke(c, lighter(tone, 0.6), 0.8, 0.6)
    return sheet


def inset(w, h, alpha=0.5, radius=4):
    """A dark hollow, for texts and numbers to stand in."""
    sheet = Sheet(w, h)
    c = sheet.c
    box(c, 0.5, 0.5, w - 1, h - 1, radius)
    c.set_source(gradient((0, 0, 0, h), [(0, (0.03, 0.01, 0.01), min(alpha + 0.2, 1)), (1, (0.09, 0.05, 0.04), alpha)])), c.fill()
    box(c, 1, 1, w - 2, h - 2, radius), stroke(c, BRONZE, 1, 0.75)
    c.move_to(radius, h - 0.6), c.line_to(w - radius, h - 0.6), stroke(c, GOLD, 0.8, 0.55)
    return sheet


TONES = {"red": rgb("9c2c1c"), "green": rgb("3d7358"), "gold": rgb("b07a2c"), "blue": rgb("365a80"), "grey": rgb("6c6660")}


def button(w, h, tone="red", pressed=False, caption="", size=0):
    """A lacquered plaque between two gold studs; a pressed one sinks and glows."""
    sheet = Sheet(w, h)
    c = sheet.c
    colour = TONES[tone]
    drop = 1 if pressed else 0
    if not pressed:
        shadow(c, 2, 1, w - 4, h - 5, 4, 2, 0.45)
    x, y, iw, ih = 2, 1 + drop, w - 4, h - 5
    notched(c, x, y, iw, ih, min(4, h / 9))
    top, bottom = (darker(colour, 0.25), lighter(colour, 0.12)) if pressed else (lighter(colour, 0.26), darker(colour, 0.3))
    c.set_source(gradient((0, y, 0, y + ih), [(0, top), (0.5, colour), (1, bottom)])), c.fill()
    if not pressed:
        c.rectangle(x + 5, y + 2.5, iw - 10, ih * 0.32)
        c.set_source(gradient((0, y, 0, y + ih * 0.36), [(0, (1, 0.95, 0.8), 0.30), (1, (1, 0.95, 0.8), 0.04)])), c.fill()
    notched(c, x + 0.7, y + 0.7, iw - 1.4, ih - 1.4, min(4, h / 9)), gilded(c, x, y, iw, ih, 1.6)
    notched(c, x - 0.1, y - 0.1, iw + 0.2, ih + 0.2, min(4, h / 9)), stroke(c, darker(colour, 0.75), 0.7)
    for px in (x + 8, x + iw - 8):
        c.set_source(glow(px - 0.7, y + ih / 2 - 0.7, 2.6, [(0, lighter(GOLD, 0.6)), (1, BRONZE)]))
        c.arc(px, y + ih / 2, 2.1, 0, math.tau), c.fill()
    if caption:
        label(c, caption, w / 2, y + ih / 2, size or h * 0.5, pressed)
    return sheet


def label(c, caption, x, y, size, pressed=False):
    top, bottom = (rgb("ffd9a0"), rgb("f0a24a")) if pressed else (rgb("fff6dc"), rgb("f2cf8a"))
    letters(c, caption, x, y, size, top, bottom, edge=rgb("3a0f0a"), edge_width=1.1, weight=0.05)


def caption(text, size, pressed=False, w=0, h=0):
    """Letters alone, to lie on a button."""
    from art.lettering import measure
    w, h = w or math.ceil(measure(text, size)) + 6, h or math.ceil(size * 1.2) + 4
    sheet = Sheet(w, h)
    label(sheet.c, text, w / 2, h / 2, size, pressed)
    return sheet


def plate(w, h, text="", size=0, colour=rgb("6b1d14")):
    """A title plate: a banner with swallowtails and gold ends."""
    sheet = Sheet(w, h)
    c = sheet.c
    shadow(c, 10, 3, w - 20, h - 8, 2, 2, 0.4)
    c.move_to(2, 3), c.line_to(w - 2, 3), c.line_to(w - 9, h / 2 - 0.5), c.line_to(w - 2, h - 4), c.line_to(2, h - 4)
    c.line_to(9, h / 2 - 0.5), c.close_path()
    c.set_source(gradient((0, 0, w, 0), [(0, darker(colour, 0.4)), (0.5, lighter(colour, 0.16)), (1, darker(colour, 0.4))]))
    c.fill_preserve(), gilded(c, 0, 0, w, h, 1.5)
    for py in (6.5, h - 7.5):
        c.move_to(16, py), c.line_to(w - 16, py), stroke(c, GOLD, 0.8, 0.6)
    if text:
        label(c, text, w / 2, h / 2 - 0.5, size or h * 0.55)
    return sheet


def tab(w, h, chosen):
    return silk(w, h, SILK if chosen else darker(PAPER, 0.22), GOLD if chosen else BRONZE, 4)


def close(size, pressed=False):
    """A round seal with a cross."""
    sheet = Sheet(size, size)
    c = sheet.c
    middle, radius = size / 2, size / 2 - 3
    drop = 0.8 if pressed else 0
    for step in (2, 1):
        c.arc(middle, middle + 1.5, radius + step, 0, math.tau), c.set_source_rgba(0, 0, 0, 0.22), c.fill()
    colour = darker(CINNABAR, 0.3 if pressed else 0.05)
    c.set_source(glow(middle - radius * 0.35, middle - radius * 0.4, radius * 1.6, [(0, lighter(colour, 0.3)), (1, darker(colour, 0.45))]))
    c.arc(middle, middle + drop, radius, 0, math.tau), c.fill_preserve(), gilded(c, 0, 0, size, size, 2)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    arm = radius * 0.42
    for colour, width, dy in ((rgb("3a0f0a"), 5, 0.8), (rgb("ffe9b8"), 3, 0)):
        for side in (-1, 1):
            c.move_to(middle - arm, middle - arm * side + drop + dy), c.line_to(middle + arm, middle + arm * side + drop + dy)
        stroke(c, colour, width)
    return sheet


def tile(size, quality=0):
    """The frame of an item: a dark hollow rimmed in the colour of its quality."""
    sheet = Sheet(size, size)
    c = sheet.c
    rim = QUALITY[quality] if quality else BRONZE
    box(c, 1, 1, size - 2, size - 2, 5), c.set_source_rgba(0, 0, 0, 0.45), c.fill()
    box(c, 2, 2, size - 4, size - 4, 4)
    c.set_source(glow(size / 2, size * 0.42, size * 0.72, [(0, mix(rgb("4a3a2e"), rim, 0.35)), (1, mix(rgb("1c1310"), rim, 0.12))])), c.fill()
    box(c, 2.5, 2.5, size - 5, size - 5, 4)
    c.set_source(gradient((0, 0, size, size), [(0, lighter(rim, 0.55)), (0.5, rim), (1, darker(rim, 0.5))]))
    c.set_line_width(max(2, size / 22)), c.stroke()
    box(c, 5.5, 5.5, size - 11, size - 11, 2), stroke(c, darker(rim, 0.6), 0.8, 0.7)
    return sheet


def frame(size, quality=5):
    """Only the rim of a tile, to lie around a picture."""
    sheet = Sheet(size, size)
    c = sheet.c
    rim = QUALITY[quality]
    for grow, width, colour in ((0, 6, darker(rim, 0.7)), (0, 3.4, rim), (-0.8, 1.2, lighter(rim, 0.6))):
        box(c, 3.5 + grow, 3.5 + grow, size - 7 - grow * 2, size - 7 - grow * 2, 5), stroke(c, colour, width)
    return sheet


def bar(w, h, colour=None):
    """A progress bar: its trough without a colour, its content with one."""
    sheet = Sheet(w, h)
    c = sheet.c
    if colour is None:
        box(c, 0.5, 0.5, w - 1, h - 1, h / 2)
        c.set_source(gradient((0, 0, 0, h), [(0, rgb("120907")), (1, rgb("3b2419"))])), c.fill_preserve(), gilded(c, 0, 0, w, h, 1.2)
        return sheet
    inner = 2.2 if h > 7 else 1
    box(c, inner, inner, w - inner * 2, h - inner * 2, h / 2)
    c.set_source(gradient((0, inner, 0, h - inner), [(0, lighter(colour, 0.5)), (0.45, colour), (1, darker(colour, 0.35))])), c.fill()
    return sheet


def divider(w, h=6):
    sheet = Sheet(w, h)
    c = sheet.c
    c.rectangle(0, h / 2 - 0.5, w, 1)
    c.set_source(gradient((0, 0, w, 0), [(0, GOLD, 0), (0.5, GOLD, 0.9), (1, GOLD, 0)])), c.fill()
    c.move_to(w / 2 - 5, h / 2), c.line_to(w / 2, 0), c.line_to(w / 2 + 5, h / 2), c.line_to(w / 2, h), c.close_path()
    c.set_source_rgb(*GOLD), c.fill()
    return sheet
