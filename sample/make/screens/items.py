"""The bag, crafting, the cards of items, suits, choice boxes and the reward show."""
import math

from art import icons, ui
from art.lettering import column
from art.palette import *
from art.shapes import Sheet, glow, save
from screens.shared import CARD, lay

CAPTIONS = {"imgtxt2_1": "强化", "imgtxt3_7": "卸下", "imgtxt3_9": "装备", "imgtxt5_1": "购买", "imgtxt7_1": "分类",
            "imgtxt7_3": "制作", "imgtxt7_5": "选用", "shop_txt3_3": "出售", "shop_txt3_7": "使用", "shop_txt3_9": "分解",
            "shop_txt3_15": "用十个"}
EMBER_LIGHT = rgb("e0862c")
TABS = ("兵甲", "道具", "魂片")


def suit_panel():
    sheet = ui.panel(400, 320, 32)
    for y in (152, 226):
        lay(sheet, ui.divider(300), 200, y)
    return sheet


def reward_box():
    return lay(ui.panel(390, 356), ui.plate(200, 38, "获得物品", 21), 195, 40)


def choice_panel():
    return lay(ui.panel(604, 360, 50, margin=3), ui.inset(548, 221, 0.3), 302, 171)


def recipe_board():
    """Grooves lead from the five slots to the product."""
    sheet = Sheet(302, 272)
    c = sheet.c
    x, y = 151, 136
    c.set_source(glow(x, y, 136, [(0, EMBER_LIGHT, 0.4), (0.5, INK, 0.4), (1, INK, 0)])), c.paint()
    for radius, alpha in ((60, 0.3), (108, 0.5), (112, 0.25)):
        c.arc(x, y, radius, math.radians(152), math.radians(388)), ui.stroke(c, GOLD, 1, alpha)
    for dx, dy in ((-94, -48), (96, -48), (-94, 48), (96, 48)):
        c.move_to(x, y), c.line_to(x + dx, y + dy), ui.stroke(c, GOLD, 2, 0.55)
    c.move_to(x, y), c.line_to(x, y - 66), ui.stroke(c, GOLD, 2, 0.55)
    return sheet


def selection(size):
    sheet = Sheet(size, size)
    for width, colour in ((5, darker(GOLD, 0.7)), (2.6, lighter(GOLD, 0.6))):
        for x, dx in ((3, 1), (size - 3, -1)):
            for y, dy in ((3, 1), (size - 3, -1)):
                sheet.c.move_to(x + dx * 14, y), sheet.c.line_to(x, y), sheet.c.line_to(x, y + dy * 14)
        ui.stroke(sheet.c, colour, width)
    return sheet


def plus(c):
    icons.polygon(c, (39, 10), (61, 10), (61, 39), (90, 39), (90, 61), (61, 61), (61, 90), (39, 90), (39, 61), (10, 61),
                  (10, 39), (39, 39))
    icons.solid(c, rgb("7fd070"), line=6)


def check_mark():
    """Lies a little above and to the right of an empty check box."""
    sheet = Sheet(30, 30)
    for colour, width in ((INK, 7), (rgb("6fd060"), 4)):
        sheet.c.move_to(5, 16), sheet.c.line_to(12, 24), sheet.c.line_to(26, 5), ui.stroke(sheet.c, colour, width)
    return sheet


def tab_caption(text, chosen):
    sheet = Sheet(28, 56)
    column(sheet.c, text, 14, 16, 20, LACQUER if chosen else INK, weight=0.06)
    return sheet


def pictures():
    yield "img_global/global_bg", ui.panel(610, 388, 36)
    yield "img_global/info_bg1", ui.panel(290, 368, surface=CARD)
    yield "img_global/suit_bg1", suit_panel()
    yield "img_global/suit_bnt1", ui.button(72, 32, "blue", False, "套装", 16)
    yield "img_global/xz_box_bg1", choice_panel()
    yield "img_global/xz_box_ban", ui.button(130, 42, "red", False, "开启", 20)
    yield "img_global/hero_bg2", ui.silk(252, 256, CARD)
    yield "img_global/make_bg1", recipe_board()
    yield "img_global/make_bg2", ui.inset(116, 26)
    yield "img_global/make_bg3", ui.panel(284, 312)
    yield "img_global/make_bg4", ui.panel(396, 304, 36)
    yield "img_global/selected_box1", selection(58)
    yield "img_text/bt2_1", ui.plate(180, 34, "行囊", 21)
    yield "img_text/bt4_1", ui.plate(180, 34, "工坊", 21)
    yield "shop/shop_bg3", ui.inset(124, 30)
    yield "shop/shop_bg5", ui.inset(540, 260, 0.3)
    yield "hero/hero_add", icons.picture(plus, 28)
    yield "battle/box_ok1", check_mark()
    for held in (False, True):
        yield f"img_global/global_ban{7 + held}", ui.tab(44, 68, held)
        yield f"img_global/global_ban{11 + held}", ui.button(76, 36, "gold", held)
        for tab, text in enumerate(TABS):
            yield f"shop/ban_txt{2 * tab + 1 + held}", tab_caption(text, held)
        for name, text in CAPTIONS.items():
            series, number = name.rsplit("_", 1)
            yield f"img_text/{series}_{int(number) + held}", ui.caption(text, 19, held)


def make(out):
    for name, picture in pictures():
        save(picture, out / "globalres" / "new_ui" / f"{name}.png")
    save(reward_box(), out / "globalres/img_ui/img_global/reward_box1.png")
