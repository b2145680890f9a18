"""The icons around the city, and the small things of its top bar and mail."""
import math

from art import icons, ui
from art.equipment import anvil
from art.palette import *
from art.shapes import Sheet, glow, save
from screens.shared import on, written

GREEN, PURPLE = rgb("35684f"), rgb("5c3a78")


def medal(size, tone, name, thing, *args):
    """A round plate with a thing on it and its name across the lower rim."""
    width, height = size
    sheet = Sheet(width, height)
    c = sheet.c
    radius = width / 2 - 4
    x, y = width / 2, height / 2 - 2
    c.arc(x, y + 1.5, radius + 2, 0, math.tau), sheet.fill(INK, 0.35)
    c.arc(x, y, radius, 0, math.tau)
    c.set_source(glow(x - radius * 0.3, y - radius * 0.4, radius * 1.6, [(0, lighter(tone, 0.4)), (1, darker(tone, 0.35))]))
    c.fill_preserve(), ui.gilded(c, 0, 0, width, height, 2.6)
    c.arc(x, y, radius - 3.5, 0, math.tau), ui.stroke(c, GOLD, 0.7, 0.5)
    on(sheet, thing, x, y - 4, radius * 1.55, *args)
    return written(sheet, name, x, y + radius - 4, width * (0.29 if len(name) < 3 else 0.27), rgb("ffeab4"), edge_width=1.6)


def red_dot():
    sheet = Sheet(16, 16)
    sheet.c.arc(8, 8, 6.3, 0, math.tau)
    sheet.c.set_source(glow(6, 5.5, 9, [(0, rgb("ff9a78")), (0.5, rgb("e8301c")), (1, rgb("a81408"))])), sheet.c.fill_preserve()
    ui.stroke(sheet.c, SILK, 1.3)
    return sheet


def bubble():
    sheet = Sheet(104, 36)
    c = sheet.c
    icons.polygon(c, (45, 24), (59, 24), (48, 35)), sheet.fill(GOLD)
    ui.box(c, 1, 1, 102, 24, 11), sheet.fill(rgb("7b2a18"), 0.95, keep=True), ui.stroke(c, GOLD, 1.4)
    return sheet


def counter(thing, *args):
    return on(ui.inset(112, 28, 0.7), thing, 15, 14, 24, *args)


EDGE, ROW = (54, 56), (62, 64)
PICTURES = [
    ("new_ui/icon_ui/icon20_1", medal, EDGE, CINNABAR, "活动", icons.drum, GOLD),
    ("new_ui/icon_ui/icon20_2", medal, EDGE, GREEN, "签到", icons.scroll, PAPER, "签"),
    ("new_ui/icon_ui/icon20_3", medal, EDGE, CINNABAR, "福利", icons.pouch, GOLD, "福"),
    ("new_ui/icon_ui/icon20_4", medal, EDGE, PURPLE, "限时", icons.chest),
    ("new_ui/icon_ui/icon21", medal, EDGE, CINNABAR, "首充", icons.jade_disc),
    ("new_ui/img_global/xydb_icon", medal, EDGE, PURPLE, "夺宝", icons.dice),
    ("img_ui/tower/7r", medal, EDGE, INDIGO, "七日", icons.token, "七"),
    ("img_ui/season/season_icon1", medal, ROW, INDIGO, "赛季", icons.medal, GOLD, "赛"),
    ("img_ui/heroz/icon_fbs1", medal, (54, 70), GREEN, "猎场", icons.bow),
    ("img_ui/heroz/icon_fbs2", medal, (54, 70), INDIGO, "沙盘", icons.fan),
    ("new_ui/main/tb_icon2", medal, (64, 64), CINNABAR, "府库", icons.chest, GOLD, BRONZE),
    ("new_ui/main/tb_icon1", medal, (64, 64), LACQUER, "收起", icons.chest, GOLD, BRONZE),
    ("new_ui/icon_ui/icon1_1", medal, ROW, INDIGO, "武将", icons.person, CINNABAR),
    ("new_ui/icon_ui/icon1_2", medal, ROW, GREEN, "行囊", icons.sack, rgb("c9a66b"), "囊"),
    ("new_ui/icon_ui/icon1_3", medal, ROW, CINNABAR, "锻造", anvil),
    ("new_ui/icon_ui/icon1_4", medal, ROW, PURPLE, "公会", icons.token, "会", GOLD),
    ("new_ui/icon_ui/icon1_5", medal, ROW, INDIGO, "图鉴", icons.scroll),
    ("new_ui/icon_ui/icon1_10", medal, ROW, GREEN, "合成", icons.incense, GOLD),
    ("new_ui/img_global/icon_xh", red_dot), ("new_ui/img_global/pub_bg3", bubble),
    ("img_ui/city/map_icon1", counter, icons.sack), ("img_ui/city/map_icon2", counter, icons.token),
    ("new_ui/img_text/mail_txt1", ui.caption, "领取", 19), ("new_ui/img_text/mail_txt2", ui.caption, "领取", 19, True),
]


def make(out):
    for name, draw, *values in PICTURES:
        save(draw(*values), out / "globalres" / f"{name}.png")
