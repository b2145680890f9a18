"""The roster, a hero's page with what it leads to, and the handbook."""
import math

from art import icons, ui
from art.lettering import column
from art.palette import *
from art.scenery import Landscape
from art.shapes import Sheet, glow, gradient, save
from screens.shared import CARD, icon_button, ink_band, lay, on, written

ACTIONS = {1: (lambda c: icons.medal(c, GOLD, "晋"), "晋升"), 2: (icons.incense, "修炼"), 3: (icons.robe, "衣装"), 4: (icons.gem, "附魔")}
BARS = {"hp": rgb("c8402c"), "mp": rgb("3f7fc0"), "sp": rgb("d99a2c"), "exp": rgb("5aa65a")}
SIDES = {"we": ("我军", "green"), "friend": ("友军", "blue"), "enemy": ("敌军", "red")}
BADGES = {"active": ("技", CINNABAR), "special": ("特", INDIGO)}
CAPTIONS = {"imgtxt2_11": "附魔", "imgtxt3_1": "属性", "imgtxt3_3": "技能", "imgtxt3_5": "兵种", "imgtxt5_3": "升级"}


def disc(size, colour, text=""):
    sheet = Sheet(size, size)
    c = sheet.c
    c.arc(size / 2, size / 2, size / 2 - 1.5, 0, math.tau)
    c.set_source(glow(size * 0.38, size * 0.32, size * 0.75, [(0, lighter(colour, 0.25)), (1, darker(colour, 0.5))])), c.fill_preserve()
    ui.gilded(c, 0, 0, size, size, 1.6)
    return written(sheet, text, size / 2, size / 2, size * 0.62) if text else sheet


def arrow(w, h, way):
    """It points right (0), down (1) or up (-1)."""
    sheet = Sheet(w, h)
    corners = ((2, 2), (w - 2, h / 2), (2, h - 2)) if way == 0 else [(x, y if way > 0 else h - y) for x, y in ((2, 2), (w - 2, 2), (w / 2, h - 2))]
    icons.polygon(sheet.c, *corners)
    sheet.c.set_source(gradient((0, 0, w, h), [(0, lighter(GOLD, 0.5)), (1, GOLD)])), sheet.c.fill_preserve(), ui.stroke(sheet.c, BARK, 1.2)
    return sheet


def heading(w, text):
    """A word between two gold lines."""
    sheet = Sheet(w, 24)
    for side in (-1, 1):
        lay(sheet, ui.divider(w // 2 - 44, 4), w / 2 + side * (w / 4 + 20), 12)
    return written(sheet, text, w / 2, 12, 17)


def hero_card(tone):
    sheet = lay(ui.silk(296, 320, tone), ui.frame(100, 5), 61, 80)
    return lay(lay(sheet, ui.divider(260), 148, 136), ui.divider(260), 148, 243)


def name_plate(quality):
    return lay(Sheet(180, 66), ui.plate(176, 36, colour=darker(ui.QUALITY[quality], 0.35)), 90, 33)


def presentation():
    sheet = ink_band(710, 310, 0.96, 2, 1)
    c = sheet.c
    c.rectangle(0, 2, 710, 306), c.set_source(glow(220, 170, 300, [(0, rgb("d98a3c"), 0.75), (0.55, LACQUER, 0.7), (1, LACQUER, 0)])), c.fill()
    ui.clouds(c, 40, 4, 630, 302, GOLD, 0.08, 48)
    return sheet


def enchant_board():
    sheet = ui.panel(610, 388, 40)
    lay(sheet, ui.plate(180, 34, "附魔", 21), 305, 28)
    for radius in (60, 95, 120):
        sheet.c.new_path(), sheet.c.arc(150, 192, radius, 0, math.tau), ui.stroke(sheet.c, GOLD, 1, 0.18)
    return lay(sheet, ui.inset(286, 220, 0.45), 438, 213)


def recruitable():
    sheet = Sheet(100, 100)
    for width, alpha in ((9, 0.25), (4, 0.9)):
        ui.box(sheet.c, 4, 4, 92, 92, 5), ui.stroke(sheet.c, rgb("ffd24a"), width, alpha)
    return lay(sheet, disc(26, CINNABAR, "募"), 82, 18)


def pictures():
    yield "img_global/hero_bg1", ui.inset(554, 294, 0.35)
    yield "img_global/hero_bg3", hero_card(CARD)
    yield "img_global/hero_bg4", ui.inset(122, 26)
    yield "img_global/hero_bg5", hero_card(mix(CARD, CINNABAR, 0.25))
    yield "img_global/line_1", ui.divider(220, 4)
    yield "img_global/atk_mp_bg1", ui.inset(248, 94, 0.35)
    yield "img_global/global_txt_img", heading(250, "技能特性")
    yield "img_global/icon_fm2", lay(ui.panel(400, 240), heading(250, "灵石之效"), 200, 28)
    yield "img_global/icon_fm3", icon_button(icons.gem, "灵石")
    yield "activity/activity_jt1", arrow(26, 14, -1)
    yield "activity/activity_jt2", arrow(26, 14, 1)
    yield "stunt_bg1", ui.button(106, 34, "blue")
    yield "stunt_bg2", ui.button(106, 34, "blue", True)
    yield "info_bg1", ui.inset(188, 70, 0.95)
    for name, text in (("bt1_1", "武将"), ("bt1_2", "武将详情"), ("ybt1_1", "名将来投"), ("ybt1_2", "晋升成功")):
        yield f"img_text/{name}", ui.plate(180, 34, text, 21)
    for number, text in enumerate(("能力", "技能特性", "兵种"), 4):
        yield f"img_text/subtitle_{number}", heading(230, text)
    for name, text in CAPTIONS.items():
        series, number = name.rsplit("_", 1)
        for held in (False, True):
            yield f"img_text/{series}_{int(number) + held}", ui.caption(text, 19, held)
    for name, picture in hero_pictures():
        yield f"hero/{name}", picture


def hero_pictures():
    yield "background", ink_band(314, 40, 1, 2, 1)
    yield "backArrow", arrow(34, 38, 0)
    yield "hero_add2", icons.picture(icons.pill, 32)
    yield "hero_bg1", presentation()
    yield "hero_exp_bg", lay(ui.panel(590, 330), ui.silk(420, 36), 295, 36)
    yield "hero_exp_txt3", ui.plate(88, 26, "已满", 15)
    yield "hero_icon_bg", lay(Sheet(58, 58), ui.inset(58, 58, 0.2, 10), 29, 29)
    yield "hero_tit_xx2", heading(280, "技能特性")
    yield "hero_txt2", heading(260, "获得途径")
    yield "hero_txt3", heading(240, "所习技能")
    yield "hero_xl_bg1", ui.panel(440, 364)
    yield "hero_xl_bg2", ui.silk(368, 48, CARD)
    yield "hero_xl_txt1", ui.plate(180, 34, "修炼", 21)
    yield "hero_xl_txt2", ui.inset(220, 36)
    yield "hero_xl_txt3", ui.inset(340, 36)
    yield "herobox_jiangh1", ui.bar(84, 8)
    yield "herobox_jiangh2", ui.bar(72, 6, SKY)
    yield "herobox_jiangh3", ui.bar(72, 6, BARS["exp"])
    yield "herobox_xz1", recruitable()
    yield "plus_bg1", enchant_board()
    yield "plus_bg2", lay(Sheet(280, 46), ui.inset(180, 36), 150, 23)
    yield "plus_box1", disc(28, INDIGO)
    yield "plus_box2", on(disc(40, CINNABAR), icons.gem, 20, 20, 24, GOLD)
    yield "plus_lien1", ui.bar(80, 6, STEEL)
    yield "plus_lien2", ui.bar(80, 7, GOLD)
    yield "strip_bg", ui.bar(132, 18)
    for name, colour in BARS.items():
        yield f"strip_{name}", ui.bar(132, 18, colour)
    for number, (thing, text) in ACTIONS.items():
        yield f"hero_icon{number}", icon_button(thing, text, 56)
    for name, (text, tone) in SIDES.items():
        yield f"icon_{name}", ui.button(72, 32, tone, False, text, 17)
    for name, (text, colour) in BADGES.items():
        yield f"skill_{name}", disc(20, colour, text)
    for quality in range(1, len(ui.QUALITY)):
        yield f"heroname_q{quality}", name_plate(quality)
        yield f"maxlv_q{quality}", ui.plate(124, 30, f"上限{20 * quality}级", 15, darker(ui.QUALITY[quality], 0.4))


def hills(sky, haze, near, seed):
    land = Landscape(960, 540)
    land.sky([(0, sky), (1, haze)], seed, 0.3, haze)
    for step, y in enumerate((270, 350, 440)):
        land.ridge(y, 46, mix(haze, near, 0.35 + 0.3 * step), haze, seed + 7 * step)
    return land.picture()


def category(text, tone, thing):
    sheet = ui.panel(164, 240, surface=tone)
    on(sheet, thing, 62, 108, 84)
    column(sheet.c, text, 126, 48, 28, SILK, edge=INK, edge_width=1.2)
    return lay(lay(Sheet(176, 240), sheet, 88, 120), ui.inset(62, 24, 1), 145, 200)


def handbook_pictures():
    yield "imgbook/imgbook_bg1.jpg", hills(rgb("8a7c60"), rgb("b9a680"), rgb("3f4a40"), 31)
    yield "imgbook/war_bg1.jpg", hills(rgb("1d2436"), rgb("5c4a4c"), rgb("17161c"), 45)
    yield "imgbook/imgbook_1.png", category("列国名将", LACQUER, icons.person)
    yield "imgbook/imgbook_2.png", category("神兵宝甲", INDIGO, icons.blade)
    yield "imgbook/global_ban1.png", ui.button(76, 40, "red")
    yield "imgbook/global_ban2.png", ui.button(76, 40, "grey")
    yield "img_global/globs_box3.png", ui.tile(64, 5)
    yield "img_global/title_txt106.png", lay(Sheet(190, 48), ui.plate(170, 36, "图鉴", 22), 95, 26)
    yield "img_global/ui_return.png", lay(Sheet(96, 52), ui.button(76, 38, "gold", False, "返回", 19), 48, 28)


def make(out):
    for name, picture in pictures():
        save(picture, out / "globalres/new_ui" / f"{name}.png")
    for name, picture in handbook_pictures():
        save(picture, out / "globalres/img_ui" / name)
