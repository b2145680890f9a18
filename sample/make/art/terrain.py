"""Battle maps from above: the ground flows from cell to cell, and what stands on it is drawn row by row."""
import math

import cairo
import numpy
from PIL import Image, ImageChops, ImageFilter

from art.palette import *
from art.scenery import flame, fractal, roof
from art.shapes import Sheet, glow, gradient
from table.maps import LETTERS

CELL = 48
FINE = 2  # the ground is reckoned on a grid this much coarser
RIM = 30  # terrain code

PLAIN, GRASS, EARTH = rgb("a9ab6c"), rgb("8a9c55"), rgb("bd9f70")
GROUNDS = [  # colour, letters that have it, roughness of the edge
    (rgb("95a45c"), ",", 1.2), (rgb("6f8449"), "T", 1.2), (rgb("b59a63"), "f", 0.3), (rgb("a58c6c"), "xr", 1.2),
    (rgb("dcc68d"), "s", 1.0), (rgb("e9edee"), "n", 1.0), (rgb("a79a6d"), "h", 1.0), (rgb("8f8671"), "MX", 1.0),
    (rgb("a98f66"), "CFtgvA", 0.9)]
MOONLIGHT, LAMPLIGHT = rgb("7787b2"), rgb("e0b88c")


def smoothstep(values, low, high):
    share = numpy.clip((values - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def eight_bits(values):
    return Image.fromarray((numpy.clip(values, 0, 1) * 255).astype(numpy.uint8))


class Map:
    def __init__(self, rows, seed, standing=None):
        """rows: letters, without the rim. standing: what this map has in place of STANDING."""
        self.rows = ["#" * (len(rows[0]) + 4)] * 2 + [f"##{row}##" for row in rows] + ["#" * (len(rows[0]) + 4)] * 2
        self.seed = seed
        self.standing = STANDING | (standing or {})
        self.columns, self.lines = len(self.rows[0]), len(self.rows)
        self.width, self.height = self.columns * CELL, self.lines * CELL
        self.shape = (self.height // FINE, self.width // FINE)
        self.grain = fractal(self.shape, self.columns * 2, seed, 5)

    def at(self, x, y):
        """Cells of the rim continue the map's edge."""
        x, y = min(max(x, 2), self.columns - 3), min(max(y, 2), self.lines - 3)
        return self.rows[y][x]

    def codes(self):
        return [[RIM if letter == "#" else LETTERS.index(letter) for letter in row] for row in self.rows]

    def spread(self, letters, rough=1.0, soft=8.0):
        """Where the letters' ground lies, with a ragged edge."""
        return self.cover(lambda x, y: self.at(x, y) in letters, rough, soft)

    def paved(self, x, y):
        """Walls and all that stands inside them."""
        return self.at(x, y) in "cKW" or (self.at(x, y) in "gvtG" and any(
            self.at(x + dx, y + dy) in "cK" for dx in (-1, 0, 1) for dy in (-1, 0, 1)))

    def cover(self, chosen, rough, soft):
        cells = numpy.array([[chosen(x, y) for x in range(self.columns)] for y in range(self.lines)], numpy.uint8)
        if not cells.any():
            return None
        wide = Image.fromarray(numpy.kron(cells, numpy.full((CELL // FINE, CELL // FINE), 255, numpy.uint8)))
        wide = numpy.asarray(wide.filter(ImageFilter.GaussianBlur(soft / FINE)), numpy.float32) / 255
        return wide + self.grain * 0.16 * rough

    def strip(self, letters, joins, width, wander=1.0):
        """A band along the middle of the letters' cells and on to the cells that it joins."""
        if not any(letter in row for row in self.rows for letter in letters):
            return None
        sheet = Sheet(self.shape[1], self.shape[0])
        c = sheet.c
        c.scale(1 / FINE, 1 / FINE)
        c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND), c.set_line_width(width)
        for y in range(2, self.lines - 2):
            for x in range(2, self.columns - 2):
                if self.rows[y][x] not in letters:
                    continue
                middle = (x * CELL + 24, y * CELL + 24)
                c.move_to(*middle), c.line_to(middle[0] + 0.1, middle[1])
                for dy in (-1, 1) if self.rows[y][x + 1] in letters else ():
                    if all(self.rows[y + dy][x + dx] in letters + joins for dx in (0, 1)):
                        c.move_to(middle[0] + 24, middle[1] + dy * 24), c.line_to(middle[0] + 24.1, middle[1] + dy * 24)
                for dx, dy in ((1, 0), (0, 1), (-1, 0), (0, -1)):
                    beside = self.rows[y + dy][x + dx]
                    leaves = beside == "#" and self.rows[y - dy][x - dx] in letters + joins
                    if leaves or beside in letters + joins:
                        reach = 2.4 if leaves else 0.55
                        c.move_to(*middle), c.line_to(middle[0] + dx * CELL * reach, middle[1] + dy * CELL * reach)
        c.set_source_rgb(1, 1, 1), c.stroke()
        mask = Image.fromarray(sheet.bytes()[..., 3].copy()).filter(ImageFilter.GaussianBlur(5 / FINE))
        mask = numpy.asarray(mask, numpy.float32) / 255
        return mask + self.grain * 0.15 * wander

    def lay(self, pixels, mask, colour, low=0.42, high=0.58, texture=0.10):
        if mask is None:
            return
        alpha = smoothstep(mask, low, high)
        rows, columns = (numpy.flatnonzero(alpha.any(axis)) for axis in (1, 0))
        if not rows.size:
            return
        part = slice(rows[0], rows[-1] + 1), slice(columns[0], columns[-1] + 1)
        tone = (1 + self.grain[part] * texture)[..., None]
        pixels[part] += (numpy.asarray(colour, numpy.float32) * tone - pixels[part]) * alpha[part][..., None]

    def ground(self):
        pixels = numpy.empty((*self.shape, 3), numpy.float32)
        pixels[:] = PLAIN
        pixels *= (1 + self.grain * 0.11)[..., None]
        for colour, letters, rough in GROUNDS:
            self.lay(pixels, self.spread(letters, rough, 3 if rough < 0.5 else 9), colour)
        self.relief(pixels)
        self.lay(pixels, self.strip("-", "=GCvcdK", 30), EARTH, texture=0.08)
        self.lay(pixels, self.cover(self.paved, 0.3, 4), rgb("b7aa90"), texture=0.05)
        self.water(pixels)
        return pixels

    def relief(self, pixels):
        """Light from the upper left on hills and mountains."""
        high = numpy.zeros(self.shape, numpy.float32)
        for letters, rise in (("h", 16), ("MX", 26)):
            mask = self.spread(letters, 0, 14)
            if mask is not None:
                high += smoothstep(mask, 0.1, 0.9) * (1 + self.grain * 0.4) * rise
        if not high.any():
            return
        down, across = numpy.gradient(high)
        pixels *= (1 + numpy.clip(-(down + across) * 0.28 / FINE, -0.42, 0.3))[..., None]

    def water(self, pixels):
        shallow = [self.spread("wRd=" if self.bridges_water() else "wRd", 0.8, 9), self.strip("b", "=wRmb", 22, 1.3)]
        for mask in shallow:
            if mask is not None:
                self.lay(pixels, mask, rgb("8f7f58"), 0.26, 0.44)  # wet banks
        marsh = self.spread("m", 1.3, 9)
        self.lay(pixels, marsh, rgb("6e7a52"))
        for mask in shallow:
            self.lay(pixels, mask, rgb("7fa8a0"), 0.42, 0.5, 0.05)
            if mask is not None:
                self.lay(pixels, mask, rgb("5f938f"), 0.52, 0.8, 0.05)
        deep = self.spread("R=" if self.bridges_water() else "R", 0.8, 8)
        self.lay(pixels, deep, rgb("3f7080"), 0.5, 0.85, 0.05)
        if marsh is not None:
            pools = fractal(self.shape, self.columns, self.seed + 5, 3) * 0.5
            self.lay(pixels, smoothstep(marsh, 0.45, 0.6) * (0.45 + pools), rgb("6d9088"), 0.5, 0.58, 0.04)
        self.lay(pixels, self.spread("i", 1), rgb("cfe3e8"))
        wet = numpy.zeros(self.shape, numpy.float32)
        for mask in (*shallow, deep):
            if mask is not None:
                wet = numpy.maximum(wet, smoothstep(mask, 0.55, 0.7))
        if wet.any():
            ripples = fractal(self.shape, self.columns, self.seed + 7, 5, 0.12)
            pixels += ((numpy.asarray(rgb("dcebe2"), numpy.float32) - pixels) * (wet * numpy.clip(ripples - 0.38, 0, 1) * 0.5)[..., None])

    def bridges_water(self):
        """Whether the bridges span a river rather than a brook."""
        return any(self.at(x + dx, y) in "R" for y in range(self.lines) for x in range(self.columns)
                   if self.at(x, y) == "=" for dx in (-1, 1))

    def picture(self):
        sheet = Sheet(self.width, self.height)
        random = numpy.random.default_rng(self.seed)
        for y in range(1, self.lines - 1):
            for x in range(1, self.columns - 1):
                sheet.c.save()
                sheet.c.translate(x * CELL, y * CELL)
                self.standing.get(self.at(x, y), nothing)(sheet.c, self, x, y, random)
                sheet.c.restore()
        pixels = self.full(self.ground())
        pixels *= (1 + fractal((self.height, self.width), self.width // 4, self.seed + 1, 1) * 0.05)[..., None]
        sheet.onto(pixels)
        clouds, cover = self.fog()
        return Image.composite(clouds, eight_bits(pixels), cover)

    def at_night(self, picture):
        """The picture under the moon: fires and houses light what lies around them, and on watchtowers a fire burns."""
        warmth = self.cover(lambda x, y: self.rows[y][x] in "tKvCA^", 0, 26)
        tint = numpy.empty((*self.shape, 3), numpy.float32)
        tint[:] = MOONLIGHT
        if warmth is not None:
            tint += (numpy.asarray(LAMPLIGHT, numpy.float32) - tint) * numpy.clip(warmth * 1.3, 0, 1)[..., None]
        dark = ImageChops.multiply(picture, eight_bits(tint).resize(picture.size))
        fire = Sheet(CELL, CELL)
        flame(fire.c, 24, 30, 15)
        for y, row in enumerate(self.rows):
            for x, letter in enumerate(row):
                if letter == "t":
                    dark.paste(fire.image(), (x * CELL, y * CELL - 22), fire.image())
        return dark

    def full(self, coarse):
        """Colours of the coarse grid, drawn out to every pixel."""
        return numpy.dstack([numpy.asarray(Image.fromarray(numpy.ascontiguousarray(coarse[..., band])).resize((self.width, self.height), Image.BICUBIC))
                             for band in range(3)])

    def fog(self):
        """The rim lies under ink clouds: their picture and how much they hide."""
        ys, xs = numpy.mgrid[0:self.shape[0], 0:self.shape[1]].astype(numpy.float32)
        inside = numpy.minimum(numpy.minimum(xs, self.shape[1] - xs), numpy.minimum(ys, self.shape[0] - ys)) * FINE / CELL
        cover = 0.96 * (1 - smoothstep(inside + self.grain * 0.35, 1.45, 2.0))
        clouds = numpy.asarray(rgb("3d4146"), numpy.float32) * (1 + fractal(self.shape, 8, self.seed + 3, 5) * 0.5)[..., None]
        return [eight_bits(part).resize((self.width, self.height), Image.BICUBIC) for part in (clouds, cover)]


def nothing(c, land, x, y, random):
    pass


def shade(c, x, y, rx, ry, strength=0.35):
    """The soft shadow that a thing throws to the lower right."""
    c.save()
    c.translate(x + rx * 0.22, y), c.scale(rx, ry)
    c.set_source(glow(0, 0, 1, [(0, (0.08, 0.08, 0.02), strength), (0.6, (0.08, 0.08, 0.02), strength * 0.7), (1, (0, 0, 0), 0)]))
    c.arc(0, 0, 1, 0, math.tau), c.fill()
    c.restore()


def tufts(c, land, x, y, random, colour=rgb("5f7538"), count=7, height=7):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    for _ in range(count):
        px, py = random.uniform(5, 43), random.uniform(10, 46)
        for lean in (-2.4, 0, 2.4):
            tall = height * random.uniform(0.7, 1.2)
            c.move_to(px, py), c.curve_to(px, py - tall * 0.5, px + lean * 0.6, py - tall * 0.8, px + lean, py - tall)
            c.set_source_rgba(*(lighter(colour, 0.25) if lean < 0 else colour), 0.9), c.set_line_width(1.3), c.stroke()


def tree(c, x, y, size, colour, random):
    shade(c, x, y, size * 0.5, size * 0.16)
    c.set_source_rgb(*rgb("4a3626")), c.rectangle(x - size * 0.045, y - size * 0.3, size * 0.09, size * 0.3), c.fill()
    for dy, radius, tone in ((0.42, 0.30, darker(colour, 0.25)), (0.58, 0.25, colour), (0.73, 0.17, lighter(colour, 0.12))):
        light = [(0, lighter(tone, 0.28)), (0.6, tone), (1, darker(tone, 0.3))]
        for lobe in range(5):
            angle = lobe * math.tau / 5 + random.uniform(0, 0.6)
            px, py = x + math.cos(angle) * size * radius * 0.55, y - size * dy + math.sin(angle) * size * radius * 0.3
            lobe_size = size * radius * 0.62
            c.set_source(glow(px - lobe_size * 0.4, py - lobe_size * 0.5, lobe_size * 1.6, light))
            c.arc(px, py, lobe_size, 0, math.tau), c.fill()


def forest(c, land, x, y, random, leaves=("56713a", "647c3c", "4b683f", "8a7a3a")):
    spots = sorted(((random.uniform(6, 42), 12 + row * 11 + random.uniform(-3, 3)) for row in range(4) for _ in range(2 if row % 2 else 1)),
                   key=lambda spot: spot[1])
    for px, py in spots:
        colour = rgb(leaves[int(random.choice(4, p=(0.4, 0.3, 0.2, 0.1)))])
        tree(c, px, py, random.uniform(25, 32), colour, random)


def maples(c, land, x, y, random):
    forest(c, land, x, y, random, ("b5391f", "c9571f", "96281c", "d98a2e"))


def swords(c, land, x, y, random):
    """Old blades, stuck in the earth."""
    for px, py in sorted(((random.uniform(5, 43), 18 + row * 10 + random.uniform(-3, 3)) for row in range(4)), key=lambda spot: spot[1]):
        tall, lean = random.uniform(17, 23), random.uniform(-0.22, 0.22)
        shade(c, px + 2, py, 6, 2.2)
        c.save(), c.translate(px, py), c.rotate(lean)
        for left, width, top, height, tone in ((-1.7, 3.4, -tall * 0.7, tall * 0.7, "5d6468"), (-1.7, 1.7, -tall * 0.7, tall * 0.7, "c9d2d4"),
                                               (-4, 8, -tall * 0.76, 2.2, "b08c46"), (-1.2, 2.4, -tall, tall * 0.26, "5a2a1c")):
            c.rectangle(left, top, width, height), c.set_source_rgb(*rgb(tone)), c.fill()
        c.restore()


def hill(c, land, x, y, random):
    """A few low knolls with grass on the lit side."""
    for px, py, size in ((14, 26, 13), (33, 40, 15)) if (x + y) % 2 else ((30, 24, 13), (15, 41, 15)):
        c.save()
        c.translate(px + random.uniform(-3, 3), py)
        shade(c, 2, 0, size * 1.2, size * 0.3, 0.3)
        c.move_to(-size, 0), c.curve_to(-size * 0.6, -size * 1.05, size * 0.5, -size * 1.05, size, 0), c.curve_to(size * 0.5, size * 0.22, -size * 0.5, size * 0.22, -size, 0)
        c.set_source(gradient((-size, -size, size, 2), [(0, rgb("c9bd84")), (0.45, rgb("a3985f")), (1, rgb("6c6544"))])), c.fill()
        c.restore()
    tufts(c, land, x, y, random, rgb("7d8148"), 3, 5)


def mountain(c, land, x, y, random):
    """Peaks in the manner of old ink paintings: a lit left face, a dark right one, folds between."""
    peaks = [(24, 46, 27, 44)] if (x * 7 + y * 3) % 3 else [(13, 36, 17, 28), (33, 47, 20, 36)]
    for px, py, half, tall in peaks:
        px, tall = px + random.uniform(-3, 3), tall * random.uniform(0.9, 1.15)
        shade(c, px, py, half * 1.2, half * 0.25, 0.4)
        tip = px + half * 0.08
        left = [(px - half, py), (px - half * 0.62, py - tall * 0.42), (px - half * 0.42, py - tall * 0.5), (px - half * 0.15, py - tall * 0.88), (tip, py - tall)]
        right = [(px + half * 0.22, py - tall * 0.8), (px + half * 0.42, py - tall * 0.5), (px + half * 0.7, py - tall * 0.34), (px + half, py)]
        for points, stops in (((left + right), [(0, rgb("cfc4a8")), (0.5, rgb("948a75")), (1, rgb("5b5750"))]),):
            c.new_path()
            for point in points:
                c.line_to(*point)
            c.close_path()
            c.set_source(gradient((px - half, py - tall, px + half, py), stops)), c.fill()
        c.new_path(), c.move_to(tip, py - tall)
        for point in right:
            c.line_to(*point)
        c.line_to(px + half * 0.1, py), c.curve_to(px + half * 0.28, py - tall * 0.4, px - half * 0.08, py - tall * 0.6, tip, py - tall)
        c.set_source_rgba(*rgb("3b3a3c"), 0.55), c.fill()
        c.set_source_rgba(*rgb("4b463e"), 0.55), c.set_line_width(1.1), c.set_line_cap(cairo.LINE_CAP_ROUND)
        for fold in range(5):
            fx = px - half * (0.68 - fold * 0.2)
            fy = py - tall * (0.30 + fold * 0.11)
            c.move_to(fx, fy), c.curve_to(fx - 2, fy + tall * 0.1, fx + 2, fy + tall * 0.2, fx - 1, min(fy + tall * 0.3, py - 1))
        c.stroke()
        c.set_source_rgba(*rgb("65793f"), 0.75)
        for _ in range(5):
            c.arc(px + random.uniform(-half, half) * 0.85, py - random.uniform(0, 5), random.uniform(2, 4), 0, math.tau), c.fill()


def cliff(c, land, x, y, random):
    """The rock face below an edge; on the near bank of a river only boulders are seen."""
    if land.at(x, y - 1) in "Rwb":
        for _ in range(9):
            px, py, size = random.uniform(3, 45), random.uniform(8, 40), random.uniform(4, 9)
            shade(c, px + 1, py, size * 1.2, size * 0.35)
            c.move_to(px - size, py), c.line_to(px - size * 0.7, py - size * 0.9), c.line_to(px + size * 0.2, py - size * 1.2)
            c.line_to(px + size, py - size * 0.4), c.line_to(px + size * 0.8, py), c.close_path()
            c.set_source(gradient((px - size, py - size, px + size, py), [(0, rgb("cdbf9e")), (0.5, rgb("938571")), (1, rgb("57504a"))])), c.fill()
        return
    c.rectangle(0, 12, 48, 36)
    c.set_source(gradient((0, 12, 0, 48), [(0, rgb("9a8a70")), (0.25, rgb("6f6353")), (1, rgb("3d3833"))])), c.fill()
    c.set_line_width(1.6)
    for crack in range(8):
        px = crack * 6 + random.uniform(0, 4)
        c.move_to(px, 13 + random.uniform(0, 4)), c.line_to(px + random.uniform(-3, 3), 26), c.line_to(px + random.uniform(-3, 3), 47)
        c.set_source_rgba(*(rgb("2e2a27") if crack % 2 else rgb("b3a284")), 0.5), c.stroke()
    c.move_to(0, 13)
    for step in range(1, 9):
        c.line_to(step * 6, 12 + random.uniform(-2.5, 2.5))
    c.set_source_rgb(*rgb("c3b48f")), c.set_line_width(2.6), c.stroke()


def field(c, land, x, y, random):
    for row in range(6):
        py = 5 + row * 8
        c.rectangle(1, py + 2, 46, 3.4), c.set_source_rgba(*rgb("7c5f3a"), 0.6), c.fill()
        for plant in range(9):
            px = 3 + plant * 5.2 + random.uniform(-0.8, 0.8)
            c.move_to(px, py + 3), c.line_to(px - 1.6, py - 2.4), c.move_to(px, py + 3), c.line_to(px + 1.6, py - 2.4)
        c.set_source_rgba(*(rgb("9aa648") if row % 2 else rgb("7f9440")), 1), c.set_line_width(1.5), c.stroke()


def reeds(c, land, x, y, random):
    tufts(c, land, x, y, random, rgb("4f6138"), 6, 11)
    for _ in range(3):
        px, py = random.uniform(8, 40), random.uniform(16, 44)
        c.save(), c.translate(px, py - 12), c.scale(1.5, 4), c.arc(0, 0, 1, 0, math.tau), c.restore()
        c.set_source_rgb(*rgb("7a5230")), c.fill()


def span(land, x, y):
    """The cells side by side that make one wide bridge or gate; 0 in all but the last, which draws it."""
    alike = lambda column: 0 < column < land.columns - 1 and land.at(column, y) == land.at(x, y)
    return 0 if alike(x + 1) else next(cells for cells in range(1, land.columns) if not alike(x - cells))


def bridge(c, land, x, y, random):
    """Planks across the way the road runs."""
    upright = land.at(x, y - 1) in "-=G" or land.at(x, y + 1) in "-=G"
    width = CELL * (span(land, x, y) - 1) if upright else 0
    if width < 0:
        return
    c.save()
    c.translate(-width, 0)
    if not upright:
        c.translate(24, 24), c.rotate(math.pi / 2), c.translate(-24, -24)
    c.rectangle(7, -2, 34 + width, 52), c.set_source_rgba(0.05, 0.05, 0.05, 0.35), c.fill()
    before, behind = ((x, y - 1), (x, y + 1)) if upright else ((x + 1, y), (x - 1, y))
    for plank in range(-(land.at(*before) != "="), 9 + (land.at(*behind) != "=")):  # its ends lie on the banks
        tone = mix(rgb("a67c4d"), rgb("7e5a36"), random.uniform(0, 1))
        c.rectangle(7, -1 + plank * 5.5, 34 + width, 4.9)
        c.set_source(gradient((7, 0, 41 + width, 0), [(0, lighter(tone, 0.2)), (1, darker(tone, 0.15))])), c.fill()
    for rail in (5, 39 + width):
        c.rectangle(rail, -2, 4, 52), c.set_source(gradient((rail, 0, rail + 4, 0), [(0, rgb("c09a68")), (1, rgb("5d4026"))])), c.fill()
        for post in (4, 28):
            c.rectangle(rail - 1, post, 6, 6), c.set_source_rgb(*rgb("8e6840")), c.fill()
    c.restore()


WALL_HEIGHT = 15


def wall_parts(land, x, y):
    joined = lambda dx, dy: land.at(x + dx, y + dy) in "WG"
    parts = [(9, 9, 39, 39)]
    parts += [(0, 9, 9, 39)] * joined(-1, 0) + [(39, 9, 48, 39)] * joined(1, 0)
    parts += [(9, 0, 39, 9)] * joined(0, -1) + [(9, 39, 39, 48)] * joined(0, 1)
    return parts


def wall(c, land, x, y, random, stone=rgb("a8987c")):
    """Rammed earth, seen from above and the front."""
    parts = wall_parts(land, x, y)
    for x0, y0, x1, y1 in parts:
        c.rectangle(x0 + 5, y0 + 3, x1 - x0, y1 - y0), c.set_source_rgba(0.05, 0.05, 0.02, 0.16), c.fill()
    for x0, y0, x1, y1 in parts:
        c.rectangle(x0, y1 - WALL_HEIGHT, x1 - x0, WALL_HEIGHT)
        c.set_source(gradient((0, y1 - WALL_HEIGHT, 0, y1), [(0, darker(stone, 0.12)), (1, darker(stone, 0.45))])), c.fill()
        c.set_source_rgba(*darker(stone, 0.6), 0.45)
        for layer in (4, 8, 12):
            c.rectangle(x0, y1 - WALL_HEIGHT + layer, x1 - x0, 0.8)
        c.fill()
    for x0, y0, x1, y1 in parts:
        c.rectangle(x0, y0 - WALL_HEIGHT, x1 - x0, y1 - y0), c.set_source_rgb(*lighter(stone, 0.22)), c.fill()
    vertical = land.at(x, y - 1) in "WG" or land.at(x, y + 1) in "WG"
    horizontal = land.at(x - 1, y) in "WG" or land.at(x + 1, y) in "WG"
    teeth = []
    if horizontal or not vertical:
        start, end = (0 if land.at(x - 1, y) in "WG" else 9), (48 if land.at(x + 1, y) in "WG" else 39)
        teeth += [(px, row - WALL_HEIGHT, 5, 4) for row in (8, 35) for px in range(start + 1, end - 3, 8)
                  if not (vertical and 9 < px < 36 and land.at(x, y + (1 if row > 20 else -1)) in "WG")]
    if vertical:
        start, end = (0 if land.at(x, y - 1) in "WG" else 9), (48 if land.at(x, y + 1) in "WG" else 39)
        teeth += [(column, py - WALL_HEIGHT, 4, 5) for column in (8, 36) for py in range(start + 1, end - 3, 8)
                  if not (horizontal and 9 < py < 36 and land.at(x + (1 if column > 20 else -1), y) in "WG")]
    for px, py, w, h in sorted(teeth, key=lambda tooth: tooth[1]):
        c.rectangle(px, py - 3, w, h), c.set_source_rgb(*lighter(stone, 0.42)), c.fill()
        c.rectangle(px, py + h - 3, w, 3), c.set_source_rgb(*darker(stone, 0.3)), c.fill()


def gate(c, land, x, y, random):
    fenced = any(land.at(x + dx, y + dy) == "F" for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)))
    if not fenced:
        wall(c, land, x, y, random)
    width = CELL * (span(land, x, y) - 1)
    if width < 0:
        return
    middle = 24 - width / 2
    if fenced:
        for px in (6 - width, 42):
            post(c, px, 44, 40, 6)
        c.rectangle(2 - width, 8, 44 + width, 6), c.set_source(gradient((0, 8, 0, 14), [(0, rgb("b58a58")), (1, rgb("5f4126"))])), c.fill()
        roof(c, middle, 9, 27 + width / 2, 9, rgb("6b5a3c"), rgb("a08a5c"))
        return
    if land.at(x, y + 1) not in "WG":
        half = 10 + width * 0.45
        c.move_to(middle - half, 39), c.line_to(middle - half, 24), c.curve_to(middle - half, 10, middle + half, 10, middle + half, 24)
        c.line_to(middle + half, 39), c.close_path(), c.set_source_rgb(*rgb("2b1c14")), c.fill()
        for left in (middle - half + 1.5, middle + 0.5):
            c.rectangle(left, 25, half - 2, 14), c.set_source_rgb(*rgb("7c2a1c")), c.fill()
    half = 17 + width / 2
    c.rectangle(middle - half, -10, 2 * half, 16), c.set_source(gradient((middle - half, 0, middle + half, 0), [(0, rgb("b1452f")), (1, rgb("6a2418"))])), c.fill()
    roof(c, middle, -7, half + 8, 14, rgb("4d5a5c"), rgb("8fa09c"))


def post(c, x, y, height, width=4.5, colour=rgb("8d6a44")):
    c.rectangle(x - width / 2, y - height, width, height)
    c.set_source(gradient((x - width / 2, 0, x + width / 2, 0), [(0, lighter(colour, 0.35)), (1, darker(colour, 0.45))])), c.fill()


def fence(c, land, x, y, random):
    """Sharpened stakes along the cells that it joins."""
    joined = lambda dx, dy: land.at(x + dx, y + dy) in "FG"
    stakes = [(24, 30)]
    stakes += [(px, 30) for px in (2, 9, 16)] * joined(-1, 0) + [(px, 30) for px in (31, 38, 45)] * joined(1, 0)
    stakes += [(24, py) for py in (6, 14, 22)] * joined(0, -1) + [(24, py) for py in (38, 46)] * joined(0, 1)
    for px, py in sorted(set(stakes), key=lambda stake: (stake[1], stake[0])):
        shade(c, px + 2, py, 5, 2, 0.3)
        post(c, px, py, 22, 5.4)
        c.move_to(px - 2.7, py - 22), c.line_to(px, py - 28), c.line_to(px + 2.7, py - 22), c.close_path(), c.set_source_rgb(*rgb("d3b27e")), c.fill()
    if joined(-1, 0) or joined(1, 0):
        c.rectangle(0 if joined(-1, 0) else 20, 18, (48 if joined(1, 0) else 28) - (0 if joined(-1, 0) else 20), 2.6)
        c.set_source_rgb(*rgb("6d4c2e")), c.fill()


def house(c, x, y, size, straw=rgb("b89a5c"), wall_colour=rgb("d8c7a2")):
    shade(c, x + 2, y, size * 0.72, size * 0.2)
    c.rectangle(x - size * 0.42, y - size * 0.42, size * 0.84, size * 0.42)
    c.set_source(gradient((x - size / 2, 0, x + size / 2, 0), [(0, lighter(wall_colour, 0.2)), (1, darker(wall_colour, 0.3))])), c.fill()
    c.rectangle(x - size * 0.09, y - size * 0.28, size * 0.18, size * 0.28), c.set_source_rgb(*rgb("4c2f1d")), c.fill()
    roof(c, x, y - size * 0.34, size * 0.62, size * 0.42, straw, lighter(straw, 0.35))


def village(c, land, x, y, random):
    tiles = rgb("6a7476") if land.paved(x, y) else rgb("b4955a")
    house(c, 32, 22, 21, tiles), house(c, 14, 30, 20, tiles), house(c, 33, 45, 22, tiles)
    if not land.paved(x, y):
        tree(c, 9, 46, 17, rgb("6a7f42"), random)


def tent(c, x, y, size, cloth=rgb("e0d2ad"), trim=CINNABAR):
    shade(c, x + 3, y, size * 0.7, size * 0.2)
    c.move_to(x - size * 0.56, y), c.line_to(x - size * 0.06, y - size * 0.86), c.line_to(x + size * 0.56, y), c.curve_to(x + size * 0.2, y + size * 0.1, x - size * 0.2, y + size * 0.1, x - size * 0.56, y)
    c.set_source(gradient((x - size / 2, 0, x + size / 2, 0), [(0, lighter(cloth, 0.3)), (0.5, cloth), (1, darker(cloth, 0.4))])), c.fill()
    c.move_to(x - size * 0.12, y + size * 0.05), c.line_to(x - size * 0.04, y - size * 0.5), c.line_to(x + size * 0.14, y + size * 0.05), c.close_path()
    c.set_source_rgb(*rgb("3b2418")), c.fill()
    c.move_to(x - size * 0.5, y - size * 0.1), c.line_to(x + size * 0.5, y - size * 0.1), c.set_source_rgba(*trim, 0.8), c.set_line_width(1.6), c.stroke()


def camp(c, land, x, y, random):
    tent(c, 15, 26, 21), tent(c, 32, 43, 25)
    post(c, 37, 24, 22, 2)
    c.move_to(38, 2), c.curve_to(44, 0, 43, 8, 48, 5), c.line_to(48, 13), c.curve_to(43, 16, 44, 8, 38, 12), c.close_path()
    c.set_source_rgb(*CINNABAR), c.fill()


def granary(c, land, x, y, random):
    for px, py, size in ((15, 26, 15), (34, 30, 16), (22, 46, 17)):
        shade(c, px + 2, py, size * 0.75, size * 0.22)
        c.rectangle(px - size * 0.45, py - size * 0.62, size * 0.9, size * 0.62)
        c.set_source(gradient((px - size / 2, 0, px + size / 2, 0), [(0, rgb("e3c58a")), (0.5, rgb("c49c5c")), (1, rgb("7d5c34"))])), c.fill()
        c.rectangle(px - size * 0.45, py - size * 0.36, size * 0.9, 1.4), c.set_source_rgba(*rgb("5d3f22"), 0.7), c.fill()
        c.move_to(px - size * 0.6, py - size * 0.56), c.line_to(px, py - size * 1.2), c.line_to(px + size * 0.6, py - size * 0.56), c.close_path()
        c.set_source(gradient((px - size / 2, 0, px + size / 2, 0), [(0, rgb("d9bd7a")), (1, rgb("8a6b3a"))])), c.fill()


def watchtower(c, land, x, y, random):
    shade(c, 28, 43, 20, 6)
    for px, lean in ((13, 3), (35, -3)):
        c.move_to(px, 44), c.line_to(px + lean, 10), c.set_source_rgb(*rgb("7d5a37")), c.set_line_width(4), c.stroke()
    c.move_to(14, 40), c.line_to(32, 20), c.move_to(34, 40), c.line_to(16, 20), c.set_source_rgb(*rgb("5f4329")), c.set_line_width(2), c.stroke()
    c.rectangle(10, 4, 28, 11), c.set_source(gradient((10, 0, 38, 0), [(0, rgb("bb9059")), (1, rgb("6a4a2b"))])), c.fill()
    c.rectangle(12, -6, 24, 10), c.set_source_rgb(*rgb("3a281a")), c.fill()
    for px in (13, 24, 35):
        post(c, px, 5, 12, 2.2)
    roof(c, 24, -4, 20, 11, rgb("7a6440"), rgb("b89c62"))


def hall(c, land, x, y, random):
    """The keep. Two cells side by side share one long hall."""
    if land.at(x - 1, y) == "K":
        return
    half = 46 if land.at(x + 1, y) == "K" else 25
    middle = half + (2 if half > 30 else -1)
    shade(c, middle + 4, 45, half * 1.1, 9)
    c.rectangle(middle - half * 0.94, 34, half * 1.88, 12), c.set_source(gradient((0, 34, 0, 46), [(0, rgb("d3c8ae")), (1, rgb("8f846c"))])), c.fill()
    for low, rise, share in ((36, 17, 0.8), (8, 13, 0.56)):
        c.rectangle(middle - half * share, low - rise, half * share * 2, rise)
        c.set_source(gradient((middle - half, 0, middle + half, 0), [(0, rgb("c14f35")), (1, rgb("71271a"))])), c.fill()
        count = max(4, round(half / 6))
        for pillar in range(count + 1):
            post(c, middle - half * share + pillar * half * share * 2 / count, low, rise, 2.4, rgb("e0b66c"))
        roof(c, middle, low - rise + 4, half * share * 1.28, 15, rgb("3f5350"), rgb("8aa39a"))
    c.rectangle(middle - 5, 22, 10, 14), c.set_source_rgb(*rgb("2c150e")), c.fill()


def dock(c, land, x, y, random):
    for plank in range(8):
        c.rectangle(4, 2 + plank * 5.6, 40, 4.8), c.set_source_rgb(*mix(rgb("a67c4d"), rgb("7e5a36"), random.uniform(0, 1))), c.fill()
    for px in (5, 43):
        post(c, px, 20, 14), post(c, px, 46, 14)


def ruins(c, land, x, y, random):
    for px, py, w, h in ((6, 22, 16, 14), (26, 30, 8, 22), (34, 44, 12, 9), (8, 44, 10, 8)):
        shade(c, px + w / 2 + 2, py, w * 0.8, 3)
        c.move_to(px, py), c.line_to(px, py - h * 0.7), c.line_to(px + w * 0.3, py - h), c.line_to(px + w * 0.55, py - h * 0.62)
        c.line_to(px + w * 0.8, py - h * 0.8), c.line_to(px + w, py - h * 0.3), c.line_to(px + w, py), c.close_path()
        c.set_source(gradient((px, py - h, px + w, py), [(0, rgb("d0c2a2")), (1, rgb("6f6350"))])), c.fill()


def altar(c, land, x, y, random):
    shade(c, 27, 42, 24, 7)
    for step in range(3):
        half, top = 22 - step * 6, 40 - step * 8
        c.rectangle(24 - half, top - 8, half * 2, 8), c.set_source(gradient((24 - half, 0, 24 + half, 0), [(0, rgb("d9d0b8")), (1, rgb("7b7260"))])), c.fill()
        c.rectangle(24 - half, top - 12, half * 2, 5), c.set_source_rgb(*rgb("ddd4bc")), c.fill()
    flame(c, 24, 13, 14)


def burning(c, land, x, y, random):
    for px, py, size in ((14, 30, 18), (32, 34, 22), (22, 45, 20)):
        flame(c, px, py, size)


STANDING = {
    ",": tufts, "T": forest, "h": hill, "M": mountain, "X": cliff, "f": field, "m": reeds, "=": bridge, "W": wall, "G": gate,
    "F": fence, "v": village, "C": camp, "g": granary, "t": watchtower, "K": hall, "d": dock, "r": ruins, "A": altar, "^": burning}
