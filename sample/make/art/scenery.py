"""Painted landscapes: washes of ridges in mist, beacon towers, pines, water and smoke."""
import math

import cairo
import numpy
from PIL import Image

from art.palette import *
from art.shapes import Sheet, glow, gradient


def fractal(shape, cells, seed, octaves=5, stretch=1.0):
    """Soft noise around 0; stretch > 1 draws it out downwards."""
    height, width = shape
    random = numpy.random.default_rng(seed)
    total = numpy.zeros(shape, numpy.float32)
    for octave in range(octaves):
        across = cells * 2 ** octave
        down = max(1, round(across * height / width / stretch))
        if across > width:
            break
        small = Image.fromarray(random.standard_normal((down + 3, across + 3)).astype(numpy.float32))
        total += numpy.asarray(small.resize((width, height), Image.BICUBIC, (1, 1, across + 1, down + 1))) * 0.5 ** octave
    return total * 0.55


def line(width, seed, rough=0.5, cells=4, octaves=7):
    """A skyline around 0 as one height a column."""
    random = numpy.random.default_rng(seed)
    x = numpy.linspace(0, 1, width)
    total = numpy.zeros(width)
    for octave in range(octaves):
        count = cells * 2 ** octave
        knots = random.standard_normal(count + 2)
        place = x * count
        left = place.astype(int)
        share = place - left
        share = share if octave > 1 else share * share * (3 - 2 * share)
        total += (knots[left] * (1 - share) + knots[numpy.minimum(left + 1, count + 1)] * share) * rough ** octave
    return total


def smoothed(values, width):
    """A running mean of that width, ends kept."""
    width = max(1, width) | 1
    padded = numpy.pad(values, width // 2, mode="edge")
    return numpy.convolve(padded, numpy.ones(width) / width, "valid")


class Landscape:
    """A picture painted back to front; colours are arrays from 0 to 1."""

    def __init__(self, width, height):
        self.width, self.height = width, height
        self.pixels = numpy.zeros((height, width, 3), numpy.float32)
        self.ys, self.xs = numpy.mgrid[0:height, 0:width].astype(numpy.float32)

    def blend(self, colour, alpha):
        alpha = numpy.clip(alpha, 0, 1)[..., None]
        self.pixels += (numpy.asarray(colour, numpy.float32) - self.pixels) * alpha

    def sky(self, stops, seed=1, clouds=0.25, cloud_colour=SILK):
        places = [place for place, _ in stops]
        down = self.ys[:, 0] / self.height
        for channel in range(3):
            self.pixels[..., channel] = numpy.interp(down, places, [colour[channel] for _, colour in stops])[:, None]
        veil = fractal((self.height, self.width), 3, seed, 6, 0.35)
        self.blend(cloud_colour, clouds * numpy.clip(veil + 0.15, 0, 1) * (1 - down[:, None] * 0.7))

    def disc(self, x, y, radius, colour, halo=4.0):
        far = numpy.hypot(self.xs - x, self.ys - y)
        self.blend(colour, 0.5 * numpy.exp(-(far / radius / halo * 1.6) ** 2))
        self.blend(lighter(colour, 0.35), numpy.clip(radius - far + 0.5, 0, 1))

    def ridge(self, base, rise, colour, mist, seed, cells=4, rough=0.52, fade=0.5, relief=0.5, peaks=(),
              behind=None):
        """Mountains whose skyline swings around base; they sink into mist below. Gives the skyline.
        behind(context, skyline) draws what stands on them; their earth covers its foot."""
        top = base - line(self.width, seed, rough, cells) * rise
        for x, height, spread in peaks:
            top -= height * numpy.exp(-((numpy.arange(self.width) - x) / spread) ** 2)
        if behind:
            self.draw(lambda c: behind(c, top))
        above = max(int(top.min()) - 1, 0)  # these rows stay as they are
        xs, ys, pixels = self.xs[above:], self.ys[above:], self.pixels[above:]
        depth = ys - top.astype(numpy.float32)[None, :]
        # Folds fan out from the peaks: they run down the way the skyline falls. What faces left catches the light.
        fall = smoothed(numpy.gradient(top), self.width // 24).astype(numpy.float32)[None, :]
        folds = fractal((self.height, self.width), max(cells * 5, 16), seed + 50, 5, 1.6)
        columns = numpy.clip(xs - depth * numpy.clip(fall, -1.6, 1.6) * 0.9, 0, self.width - 1).astype(int)
        slope = numpy.gradient(folds[(ys * 0.45).astype(int), columns], axis=1) * (self.width / 110)
        crest = numpy.exp(-numpy.clip(depth, 0, None) / (rise * 1.1 + 8))
        light = numpy.clip(0.5 + slope * (0.35 + 0.65 * crest) - fall * 0.35 * crest, 0, 1)[..., None]
        sink = (numpy.clip(depth / (rise * 3 * fade + 1), 0, 1) ** 1.2)[..., None]
        colour, mist, dark, bright = (numpy.asarray(tone, numpy.float32) for tone in (colour, mist, darker(colour, 0.35), lighter(colour, 0.3)))
        body = colour * (1 - relief) + dark * relief + (bright - dark) * relief * light
        body += (mist - body) * sink
        pixels += (body - pixels) * numpy.clip(depth + 0.5, 0, 1)[..., None]
        return top

    def mist(self, y, thickness, colour, strength, seed):
        band = numpy.exp(-((self.ys - y) / thickness) ** 2)
        wisps = 0.65 + fractal((self.height, self.width), 3, seed, 5, 0.25)
        self.blend(colour, strength * band * numpy.clip(wisps, 0, 1.3))

    def water(self, y, colour, shine, seed):
        """Everything below y lies under still water that mirrors what stands above it."""
        rows = self.height - y
        mirrored = self.pixels[numpy.clip(y - 1 - numpy.arange(rows), 0, None)]
        shift = (fractal((rows, self.width), 6, seed, 4, 0.15) * numpy.linspace(1, 7, rows)[:, None]).astype(int)
        columns = numpy.clip(numpy.arange(self.width)[None, :] + shift, 0, self.width - 1)
        mirrored = mirrored[numpy.arange(rows)[:, None], columns]
        tint = numpy.linspace(0.35, 0.75, rows)[:, None, None]
        self.pixels[y:] = mirrored * (1 - tint) + numpy.asarray(colour, numpy.float32) * tint
        ripples = fractal((rows, self.width), 10, seed + 1, 5, 0.08)
        self.pixels[y:] += (numpy.asarray(shine, numpy.float32) - self.pixels[y:]) * \
            (numpy.clip(ripples - 0.45, 0, 1) * 0.55)[..., None]

    def draw(self, paint):
        """Adds what paint(cairo context) draws."""
        sheet = Sheet(self.width, self.height)
        paint(sheet.c)
        sheet.onto(self.pixels)

    def picture(self, seed=9, grain=0.018, dim=0.35):
        """Paper grain and darker corners."""
        grained = self.pixels + (fractal((self.height, self.width), self.width // 4, seed, 2) * grain)[..., None]
        far = numpy.hypot((self.xs / self.width - 0.5) * 1.15, self.ys / self.height - 0.5)
        grained = grained * (1 - dim * numpy.clip(far - 0.32, 0, 1) ** 1.5)[..., None]
        return Image.fromarray((grained.clip(0, 1) * 255).astype(numpy.uint8), "RGB")


def tower(c, x, y, size, colour, fire=True, light=None):
    """A beacon tower of rammed earth with a watch hut, its foot in the middle at (x, y)."""
    light = light or lighter(colour, 0.25)
    dark = darker(colour, 0.5)
    c.save()
    c.translate(x, y)
    c.scale(size / 100, size / 100)
    across = lambda half: gradient((-half, 0, half, 0), [(0, light), (0.4, colour), (1, dark)])
    c.move_to(-40, 6), c.line_to(-25, -58), c.line_to(25, -58), c.line_to(40, 6), c.close_path()
    c.set_source(across(36)), c.fill()
    c.set_source_rgba(*dark, 0.4)
    for step in range(1, 8):  # layers of earth, beam ends between some of them
        half = 40 - 15 * (step * 8 + 6) / 64
        c.rectangle(-half, -step * 8, half * 2, 0.8)
        if step % 3 == 0:
            for beam in range(-3, 4):
                c.rectangle(beam * half / 4 - 1, -step * 8 + 2.5, 2, 2)
    c.fill()
    c.rectangle(-30, -62, 60, 5), c.set_source(across(30)), c.fill()
    for tooth in range(7):
        c.rectangle(-30 + tooth * 9, -68, 6, 7)
    c.set_source(across(30)), c.fill()
    c.rectangle(4, -83, 18, 16), c.set_source_rgb(*darker(colour, 0.35)), c.fill()  # the hut and its roof
    c.move_to(-2, -81), c.curve_to(5, -83, 9, -88, 13, -94), c.curve_to(17, -88, 21, -83, 28, -81), c.close_path()
    c.set_source_rgb(*dark), c.fill()
    c.set_source_rgb(*dark), c.set_line_width(2.4)
    c.move_to(-20, -68), c.line_to(-13, -77), c.move_to(-6, -68), c.line_to(-13, -77), c.stroke()
    c.move_to(-21, -83), c.line_to(-5, -83), c.line_to(-9, -75), c.line_to(-17, -75), c.close_path(), c.fill()
    if fire:
        flame(c, -13, -82, 26)
    c.restore()


def flame(c, x, y, size, halo=True):
    c.save()
    c.translate(x, y)
    c.scale(size / 20, size / 20)
    c.set_source(glow(0, -8, 46, [(0, rgb("ffb340"), 0.75), (0.35, rgb("f07a20"), 0.32), (1, rgb("e0451b"), 0)]))
    c.arc(0, -8, 46, 0, math.tau), c.fill() if halo else c.new_path()
    for width, height, colour in ((7, 24, rgb("d8421c")), (5, 18, rgb("f58a25")), (2.8, 11, rgb("ffe08a"))):
        c.move_to(0, 2)
        c.curve_to(-width * 1.5, 0, -width, -height * 0.45, -width * 0.25, -height * 0.6)
        c.curve_to(-width * 0.1, -height * 0.8, width * 0.3, -height * 0.85, width * 0.15, -height)
        c.curve_to(width * 0.9, -height * 0.6, width * 1.6, -height * 0.2, 0, 2)
        c.set_source_rgb(*colour), c.fill()
    c.restore()


def smoke(c, x, y, length, lean, colour, seed, thickness=1.0):
    """A slow column that leans with the wind."""
    random = numpy.random.default_rng(seed)
    for step in range(60):
        share = step / 60
        radius = (3 + 26 * share ** 1.2) * thickness
        px = x + lean * share ** 1.5 + math.sin(share * 9 + seed) * 7 * share + random.normal() * 3 * share
        py = y - length * share
        c.set_source(glow(px, py, radius, [(0, colour, 0.17 * (1 - share)), (1, colour, 0)]))
        c.arc(px, py, radius, 0, math.tau), c.fill()


def pine(c, x, y, size, colour, seed=0):
    """An old mountain pine: a crooked trunk and clouds of needles on bare arms."""
    random = numpy.random.default_rng(seed)
    c.save()
    c.translate(x, y)
    c.scale(size / 100, size / 100)
    lean = random.uniform(12, 26) * random.choice((-1, 1))
    trunk = [(0, 3), (-lean * 0.35, -22), (lean * 0.45, -48), (lean * 0.25, -72), (lean * 0.8, -92)]
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.set_source_rgb(*darker(colour, 0.35))
    for (x0, y0), (x1, y1), thick in zip(trunk, trunk[1:], (7.5, 5.6, 4, 2.4)):
        c.set_line_width(thick)
        c.move_to(x0, y0), c.curve_to(x0, (y0 + y1) / 2, x1, (y0 + y1) / 2, x1, y1), c.stroke()
    arms = [(-34, 30, 1), (-46, 30, -1), (-58, 24, 1), (-68, 22, -1), (-80, 15, 1), (-92, 14, 0)]
    for height, reach, side in arms:
        share = -height / 92 * (len(trunk) - 1)
        index = min(int(share), len(trunk) - 2)
        start = trunk[index][0] + (trunk[index + 1][0] - trunk[index][0]) * (share - index)
        end = start + side * reach * random.uniform(0.75, 1.1)
        c.set_source_rgb(*darker(colour, 0.35))
        c.set_line_width(2.2)
        c.move_to(start, height + 6), c.curve_to(start + side * 6, height, end - side * 8, height + 4, end, height), c.stroke()
        for puff in range(9):  # a cloud of needles: flat below, round above
            px = end + random.uniform(-1, 1) * reach * 0.62
            radius = random.uniform(3.2, 6) * (0.6 + reach / 60)
            c.save()
            c.translate(px, height - random.uniform(0, 3.5))
            c.scale(radius * 1.5, radius * 0.8)
            c.arc(0, 0, 1, math.pi, math.tau), c.curve_to(0.7, 0.35, -0.7, 0.35, -1, 0)
            c.restore()
            c.set_source(gradient((0, height - 8, 0, height + 2),
                                  [(0, lighter(colour, 0.16)), (0.6, colour), (1, darker(colour, 0.3))]))
            c.fill()
    c.restore()


def watchman(c, x, y, size, colour, rim):
    """A standing guard seen from behind: cloak, topknot, spear with a streamer. The foot is at (x, y)."""
    c.save()
    c.translate(x, y)
    c.scale(size / 100, size / 100)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.set_source_rgb(*colour)
    c.set_line_width(2.2)
    c.move_to(21, 3), c.line_to(17, -122), c.stroke()
    c.move_to(17, -136), c.line_to(13.5, -120), c.line_to(20.5, -120), c.close_path(), c.fill()
    c.move_to(17, -118), c.curve_to(32, -124, 40, -108, 58, -116), c.curve_to(44, -102, 34, -110, 17.5, -108)
    c.set_source_rgb(*mix(CINNABAR, colour, 0.35)), c.fill()
    c.set_source_rgb(*colour)
    c.rectangle(-8, -12, 6, 14), c.rectangle(3, -12, 6, 14), c.fill()
    c.move_to(-9, -72)  # the cloak, blown to the right
    c.curve_to(-16, -52, -17, -26, -20, -8), c.curve_to(-6, -4, 10, -2, 33, -14)
    c.curve_to(26, -34, 17, -52, 11, -72), c.close_path(), c.fill()
    c.move_to(6, -66), c.curve_to(14, -62, 17, -58, 18.5, -54), c.set_line_width(6), c.stroke()
    c.arc(1, -80, 8.5, 0, math.tau), c.fill()
    c.move_to(-3, -87), c.curve_to(-2, -98, 5, -98, 5, -87), c.fill()
    c.set_source_rgba(*rim, 0.75), c.set_line_width(1.5)  # the dusk behind him
    c.move_to(-9, -71), c.curve_to(-16, -52, -17, -26, -20, -9), c.stroke()
    c.arc(1, -80, 8.3, math.pi * 0.75, math.pi * 1.35), c.stroke()
    c.restore()


def geese(c, x, y, size, colour, count=7):
    c.set_source_rgba(*colour, 0.8)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for index in range(count):
        arm = (index + 1) // 2
        bx, by = x + arm * size * 1.5, y + arm * size * (0.75 if index % 2 else -0.42)
        c.set_line_width(size * 0.15)
        c.move_to(bx - size * 0.5, by - size * 0.2)
        c.curve_to(bx - size * 0.2, by - size * 0.25, bx, by, bx, by)
        c.curve_to(bx, by, bx + size * 0.2, by - size * 0.3, bx + size * 0.5, by - size * 0.12)
        c.stroke()


def wall(c, points, thickness, colour):
    """A wall that follows points along a ridge, with battlements."""
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.set_source_rgb(*colour)
    c.set_line_width(thickness)
    c.move_to(*points[0])
    for point in points[1:]:
        c.line_to(*point)
    c.stroke()
    c.set_source_rgba(*lighter(colour, 0.3), 0.8)
    c.set_line_width(thickness * 0.28)
    c.set_dash([thickness * 0.5, thickness * 0.45])
    c.move_to(points[0][0], points[0][1] - thickness * 0.55)
    for x, y in points[1:]:
        c.line_to(x, y - thickness * 0.55)
    c.stroke()
    c.set_dash([])


def roof(c, x, y, half, height, colour, light):
    """A tiled roof with rising eaves; its lower edge in the middle at (x, y)."""
    c.move_to(x - half, y - height * 0.28)
    c.curve_to(x - half * 0.8, y, x - half * 0.5, y - height * 0.02, x, y - height * 0.02)
    c.curve_to(x + half * 0.5, y - height * 0.02, x + half * 0.8, y, x + half, y - height * 0.28)
    c.curve_to(x + half * 0.72, y - height * 0.34, x + half * 0.55, y - height * 0.7, x + half * 0.5, y - height)
    c.line_to(x - half * 0.5, y - height)
    c.curve_to(x - half * 0.55, y - height * 0.7, x - half * 0.72, y - height * 0.34, x - half, y - height * 0.28)
    c.set_source(gradient((x - half, y - height, x + half, y), [(0, light), (0.5, colour), (1, darker(colour, 0.4))]))
    c.fill()
    c.set_source_rgba(*darker(colour, 0.55), 0.5)
    c.set_line_width(max(half * 0.018, 0.4))
    for tile in range(-6, 7):
        c.move_to(x + tile * half * 0.078, y - height), c.line_to(x + tile * half * 0.135, y - height * 0.06)
    c.stroke()
    c.rectangle(x - half * 0.54, y - height * 1.12, half * 1.08, height * 0.16)
    c.set_source_rgb(*darker(colour, 0.25)), c.fill()


def gatehouse(c, x, y, size, stone, tiles, light):
    """A city gate: wall, arch, two storeys under tiled roofs. The foot in the middle at (x, y)."""
    c.save()
    c.translate(x, y)
    c.scale(size / 100, size / 100)
    c.move_to(-62, 8), c.line_to(-54, -36), c.line_to(54, -36), c.line_to(62, 8), c.close_path()
    c.set_source(gradient((-60, 0, 60, 0), [(0, lighter(stone, 0.3)), (0.4, stone), (1, darker(stone, 0.35))]))
    c.fill()
    for tooth in range(14):
        c.rectangle(-55 + tooth * 8, -41, 5, 6)
    c.set_source_rgb(*stone), c.fill()
    c.move_to(-11, 8), c.line_to(-11, -12), c.arc(0, -12, 11, math.pi, 0), c.line_to(11, 8), c.close_path()
    c.set_source_rgb(*darker(stone, 0.78)), c.fill()
    for half, base, rise in ((38, -41, 17), (27, -66, 14)):
        c.rectangle(-half, base - rise, half * 2, rise)
        c.set_source_rgb(*darker(mix(CINNABAR, stone, 0.3), 0.15)), c.fill()
        c.set_source_rgba(*darker(stone, 0.7), 0.8)
        for post in range(-3, 4):
            c.rectangle(post * half * 0.29 - 0.9, base - rise, 1.8, rise)
        c.fill()
        roof(c, 0, base - rise + 3, half * 1.32, 13, tiles, light)
    c.restore()


def junk(c, x, y, size, hull, sail):
    """A river boat with a battened sail; the water line in the middle at (x, y)."""
    c.save()
    c.translate(x, y)
    c.scale(size / 100, size / 100)
    c.move_to(-50, -12), c.curve_to(-36, 8, 30, 8, 50, -18), c.line_to(36, -13), c.curve_to(10, -6, -20, -6, -50, -12)
    c.set_source(gradient((0, -16, 0, 6), [(0, lighter(hull, 0.2)), (1, darker(hull, 0.4))])), c.fill()
    c.rectangle(12, -24, 22, 13), c.set_source_rgb(*darker(hull, 0.25)), c.fill()
    roof(c, 23, -22, 17, 7, hull, lighter(hull, 0.2))
    c.rectangle(-9, -92, 2.2, 84), c.set_source_rgb(*darker(hull, 0.5)), c.fill()
    c.move_to(-8, -90), c.curve_to(20, -84, 30, -60, 27, -24), c.line_to(-26, -20), c.curve_to(-24, -50, -20, -74, -8, -90)
    c.set_source(gradient((-26, 0, 28, 0), [(0, lighter(sail, 0.25)), (0.5, sail), (1, darker(sail, 0.25))])), c.fill()
    c.set_source_rgba(*darker(sail, 0.5), 0.6), c.set_line_width(1.1)
    for batten in range(1, 6):
        share = batten / 6
        c.move_to(-8 - 18 * share ** 0.6, -90 + 70 * share)
        c.line_to(-6 + 34 * share ** 0.5, -88 + 62 * share)
    c.stroke()
    c.restore()


def mirrored(c, waterline, draw):
    """What draw() draws, with its faint image in the water below."""
    c.save()
    c.translate(0, waterline * 2), c.scale(1, -0.85), c.translate(0, waterline * 0.15 / 0.85)
    c.push_group(), draw(), c.pop_group_to_source(), c.paint_with_alpha(0.28)
    c.restore()
    draw()
