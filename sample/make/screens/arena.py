"""The arena: its yard, the opponents' figures, the dialogs and the editor of line-ups."""
import math

from art import figures, icons, town, ui
from art.palette import *
from art.shapes import Sheet, gradient, save
from screens.hub import GREEN, PURPLE, ROW, medal
from screens.shared import written
from unit_pictures import dressed

FACES = (1, 300, 301, 320)  # the plain one, and the dresses


def titled(w, h, title, hollow=None):
    """A panel with its name in the head; hollow: (x, y, w, h) of a dark field for texts."""
    sheet = ui.panel(w, h, 34)
    if hollow:
        ui.box(sheet.c, *hollow), sheet.fill(INK, 0.45, keep=True), ui.stroke(sheet.c, BRONZE, 1, 0.7)
    return written(sheet, title, w / 2, 25, 21, rgb("ffeab4")) if title else sheet


def yard(w=590, h=318):
    """A walled drill ground at dusk, with a stage for each opponent."""
    sheet = Sheet(w, h)
    c = sheet.c
    ui.box(c, 1, 1, w - 2, h - 2), c.save(), c.clip()
    c.set_source(gradient((0, 0, 0, 100), [(0, rgb("39405e")), (1, rgb("d99a62"))])), c.paint()
    for seed, x in enumerate((30, 120, 190, 400, 470, 565)):
        town.tree(c, x, 92, 26, rgb("45603f"), seed)
    town.hall(c, w / 2, 92, 74, floors=2, height=22, bays=5)
    town.masonry(c, w / 2, 112, w / 2 + 6, 26), town.battlements(c, w / 2, 86, w / 2)
    c.rectangle(0, 112, w, h), sheet.fill_down(rgb("8a7352"), rgb("3c2c22"), 112, h)
    for step in range(-9, 10):
        town.stick(c, w / 2 + step * 36, 112, w / 2 + step * 84, h, 0.8, INK, 0.2)
    for y in (124, 142, 167, 200, 242, 294):
        town.stick(c, 0, y, w, y, 0.8, INK, 0.2)
    for x, y in ((w / 2, 118), (w / 2 - 180, 184), (w / 2 + 180, 184)):
        town.blot(c, x + 4, y + 16, 96, 26, INK, 0.6)
        for drop, colour in ((12, darker(LACQUER, 0.2)), (0, CINNABAR)):
            town.ellipse(c, x, y + drop, 68, 17), c.set_source_rgb(*colour), c.fill_preserve(), ui.stroke(c, GOLD, 1.4)
    for x in (w / 2 - 98, w / 2 + 98):
        town.stick(c, x, 128, x, 78, 2.4, BARK), town.lantern(c, x, 76, 6)
    c.restore()
    ui.box(c, 1, 1, w - 2, h - 2), ui.gilded(c, 0, 0, w, h, 1.4)
    return sheet


def champion(gender, face):
    sheet = Sheet(116, 116)
    c = sheet.c
    c.scale(2.4, 2.4), c.set_line_cap(1), c.set_line_join(1)
    figures.foot(c, dressed(gender, face, grade=2), "down", figures.Pose(action="rest"))
    return sheet


def cell(colour, alpha, line):
    sheet = Sheet(48, 48)
    ui.box(sheet.c, 1.5, 1.5, 45, 45, 3), sheet.fill(colour, alpha, keep=True), ui.stroke(sheet.c, line, 1.2, 0.85)
    return sheet


def column_heads():
    sheet = Sheet(430, 18)
    for text, x in (("名次", 40), ("主君", 185), ("胜场", 371)):
        written(sheet, text, x, 8, 14, GOLD)
    return sheet


def verdict(colour, *strokes):
    """A round button with a sign of straight lines."""
    sheet = Sheet(48, 48)
    c = sheet.c
    c.arc(24, 24, 21, 0, math.tau), sheet.fill_down(lighter(colour), darker(colour), 3, 45, keep=True), ui.gilded(c, 0, 0, 48, 48, 2.4)
    for points in strokes:
        c.new_sub_path()
        for point in points:
            c.line_to(*point)
    c.set_line_cap(1), c.set_line_join(1), ui.stroke(c, SILK, 4.5)
    return sheet


def pictures():
    yield from [
        ("pvp/pvp_bg1", titled, 624, 388, "演武场"), ("pvp/pvp_bg2", yard),
        ("pvp/pvp_bg3", titled, 470, 330, "对手", (218, 48, 232, 172)), ("pvp/pvp_bg4", ui.panel, 580, 364, 42),
        ("pvp/pvp_bg5", titled, 612, 376, "名次奖励"), ("pvp/pvp_bg6", ui.panel, 274, 356),
        ("pvp/pvp_bg7", titled, 612, 376, "本周名将"),
        ("pvp/pvp_txt1", ui.caption, "我的名次", 18), ("pvp/pvp_txt2", ui.caption, "战报回放", 22),
        ("pvp/pvp_txt3", ui.caption, "演武排行", 22), ("pvp/pvp_txt99", column_heads),
        ("pvp/pvp_ban1", medal, ROW, INDIGO, "守阵", icons.cuirass, GOLD), ("pvp/pvp_ban2", medal, ROW, GREEN, "回放", icons.scroll),
        ("pvp/pvp_ban4", medal, (54, 56), PURPLE, "排行", icons.medal),
        ("pvp/pvp_ban6", medal, ROW, GREEN, "名将", icons.token, "将", GOLD),
        ("pvp/px_bg1", cell, CINNABAR, 0.55, GOLD), ("pvp/px_bg2", cell, INDIGO, 0.75, SILK), ("pvp/px_bg3", cell, INK, 0.22, PAPER),
        ("pvp/px_bg4", ui.plate, 196, 30),
        ("battle/battle_confirm", verdict, GREEN, ((14, 25), (21, 32), (34, 16))),
        ("battle/battle_down", verdict, CINNABAR, ((16, 16), (32, 32)), ((32, 16), (16, 32))),
    ]
    for stem, number, text in (("pvp_txt1_", 1, "排定次序"), ("pvp_txt1_", 3, "保存"), ("imgtxt2_", 9, "重置")):
        for pressed in (False, True):
            yield f"img_text/{stem}{number + pressed}", ui.caption, text, 19, pressed
    for gender in (1, 2):
        for face in FACES:
            yield f"pvp/1_{gender}_{face}", champion, gender, face


def make(out):
    for name, draw, *values in pictures():
        save(draw(*values), out / "globalres/new_ui" / f"{name}.png")
