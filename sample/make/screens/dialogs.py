"""The panels of the confirm dialog's types, and what the cost dialog shows."""
from art import icons, ui
from art.shapes import save

PICTURES = [
    ("new_ui/gh/gh_bg9", ui.panel, 420, 300), ("new_ui/gh/gh_bg10", ui.panel, 400, 386),
    ("new_ui/zmzy/gj_bg2", ui.panel, 420, 280), ("new_ui/activity/jj_bg", ui.panel, 440, 320),
    ("img_ui/img_global/ts_bg1", ui.panel, 394, 214),
    ("img_ui/city/gjgk_icon1", icons.picture, icons.shoes, 28),
]


def make(out):
    for name, draw, *values in PICTURES:
        save(draw(*values), out / "globalres" / f"{name}.png")
