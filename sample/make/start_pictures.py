"""Pictures of the first screens: the splash and the resource update."""
from art.palette import *
from art.shapes import Sheet, gradient, save


def make(out):
    main = out / "globalres/new_ui/main"
    for name in ("gdj100.jpg", "logo_bg1.jpg"):
        sheet = Sheet(960, 540)
        sheet.c.set_source(gradient((0, 0, 0, 540), [(0, INDIGO), (0.6, SKY), (1, PAPER)]))
        sheet.c.paint()
        save(sheet, main / name)
