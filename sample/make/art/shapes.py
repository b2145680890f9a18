"""The drawing sheet that all pictures are made on: antialiased shapes, soft light, ink textures, saving."""
import cairo
import numpy
from PIL import Image


class Sheet:
    """A transparent picture with a cairo context; sizes are in final pixels."""

    def __init__(self, width, height):
        self.width, self.height = width, height
        self.surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, width, height)
        self.c = cairo.Context(self.surface)

    def paint(self, colour, alpha=1.0):
        self.c.set_source_rgba(*colour, alpha)
        self.c.paint()

    def fill(self, colour, alpha=1.0, keep=False):
        self.c.set_source_rgba(*colour, alpha)
        self.c.fill_preserve() if keep else self.c.fill()

    def line(self, colour, width, alpha=1.0, keep=False):
        self.c.set_source_rgba(*colour, alpha)
        self.c.set_line_width(width)
        self.c.stroke_preserve() if keep else self.c.stroke()

    def fill_down(self, top, bottom, y0, y1, keep=False):
        """Fills the path with a gradient from y0 to y1."""
        self.c.set_source(gradient((0, y0, 0, y1), [(0, top), (1, bottom)]))
        self.c.fill_preserve() if keep else self.c.fill()

    def bytes(self):
        """The stored values: blue, green, red, alpha, the colours already multiplied by alpha."""
        return numpy.ndarray((self.height, self.surface.get_stride() // 4, 4), numpy.uint8, self.surface.get_data())[:, :self.width]

    def onto(self, pixels):
        """Lays the drawing over an array of colours from 0 to 1."""
        data = self.bytes().astype(numpy.float32) * numpy.float32(1 / 255)
        pixels *= 1 - data[..., 3:]
        pixels += data[..., 2::-1]

    def image(self):
        """As a Pillow picture with straight alpha."""
        return Image.frombytes("RGBA", (self.width, self.height), bytes(self.surface.get_data()), "raw", "BGRa",
                               self.surface.get_stride(), 1)


def gradient(line, stops):
    """stops: (place, colour) or (place, colour, alpha)."""
    pattern = cairo.LinearGradient(*line)
    for place, colour, *alpha in stops:
        pattern.add_color_stop_rgba(place, *colour, alpha[0] if alpha else 1)
    return pattern


def glow(x, y, radius, stops, inner=0):
    pattern = cairo.RadialGradient(x, y, inner, x, y, radius)
    for place, colour, *alpha in stops:
        pattern.add_color_stop_rgba(place, *colour, alpha[0] if alpha else 1)
    return pattern


def noise(width, height, cells, seed):
    """Soft random field from 0 to 1 with that many cells across, a few octaves."""
    random = numpy.random.default_rng(seed)
    total = numpy.zeros((height, width), numpy.float32)
    weight = 0
    for octave in range(4):
        across = cells * 2 ** octave
        if across > width:
            break
        down = max(2, round(across * height / width))
        small = Image.fromarray(random.random((down + 1, across + 1)).astype(numpy.float32))
        total += numpy.asarray(small.resize((width, height), Image.BICUBIC)) / 2 ** octave
        weight += 1 / 2 ** octave
    return (total / weight).clip(0, 1)


def save(picture, path, quality=88):
    """A Sheet or Pillow picture; the ending names the format."""
    if isinstance(picture, Sheet):
        picture = picture.image()
    path.parent.mkdir(parents=True, exist_ok=True)
    if path.suffix == ".jpg":
        picture.convert("RGB").save(path, quality=quality)
    else:
        picture.save(path, compress_level=4)
