"""The colours of the game: ink, lacquer, old gold, silk and jade. Light comes from the upper left."""

from functools import cache


@cache
def rgb(text):
    return tuple(int(text[i:i + 2], 16) / 255 for i in (0, 2, 4))


INK = rgb("1d1613")
LACQUER = rgb("4a1512")
CINNABAR = rgb("b23a25")
WOOD = rgb("5b3a24")
BARK = rgb("3a2518")
GOLD = rgb("d8ab52")
BRONZE = rgb("8d6a35")
SILK = rgb("f0e2c0")
PAPER = rgb("dcc79a")
JADE = rgb("4f9a7c")
INDIGO = rgb("2d4663")
SKY = rgb("88a9b5")
MIST = rgb("b9b6a5")
STEEL = rgb("9aa3a8")


def mix(a, b, share):
    """share 0 gives a, 1 gives b. Written out, since all pictures ask for it half a million times."""
    return a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share, a[2] + (b[2] - a[2]) * share


def lighter(colour, share=0.25):
    return mix(colour, (1, 0.97, 0.88), share)


def darker(colour, share=0.25):
    return mix(colour, (0.07, 0.04, 0.06), share)
