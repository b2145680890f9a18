"""The smithy with its reports, the slot chooser and the wardrobe."""
import math

from art import icons, ui
from art.goods import crystals
from art.lettering import letters
from art.palette import *
from art.shapes import Sheet, glow, gradient, save
from screens.items import EMBER_LIGHT, selection, tab_caption
from screens.kit import star
from screens.shared import lay

TABS = {1: "强化", 3: "重铸", 11: "附灵"}
# The idle and the pressed picture of each caption.
CAPTIONS = [("2_2_1", "2_1_1", "强化十次"), ("2_3", "2_4", "重铸"), ("2_3_1", "2_4_1", "重铸十次"), ("2_3_2", "2_4_2", "保留"),
            ("2_3_3", "2_4_3", "再铸十次"), ("2_7", "2_8", "附灵")]


def anvil(rules):
    """A dark board in the light of the forge. rules: heights of its dividers."""
    sheet = ui.inset(294, 252, 0.55)
    sheet.c.set_source(glow(76, 47, 120, [(0, EMBER_LIGHT, 0.35), (1, EMBER_LIGHT, 0)]))
    ui.box(sheet.c, 1, 1, 292, 250), sheet.c.fill()
    for y in rules:
        lay(sheet, ui.divider(260), 147, 252 - y)
    return sheet


def big_star(lit):
    sheet = Sheet(19, 19)
    for point in range(10):
        radius = 3.9 if point % 2 else 8.8
        sheet.c.line_to(9.5 + radius * math.sin(point * math.pi / 5), 10.2 - radius * math.cos(point * math.pi / 5))
    sheet.c.close_path()
    sheet.c.set_source(gradient((0, 0, 0, 19), [(0, rgb("fff6c0")), (1, rgb("e8a63c"))] if lit else [(0, BARK), (1, INK)]))
    sheet.c.fill_preserve(), ui.stroke(sheet.c, rgb("33100a") if lit else BRONZE, 1)
    return sheet


def growth_arrow():
    sheet = Sheet(36, 18)
    sheet.c.scale(0.36, 0.18)
    icons.polygon(sheet.c, (8, 36), (62, 36), (62, 10), (94, 50), (62, 90), (62, 64), (8, 64))
    icons.solid(sheet.c, rgb("7fd070"), line=5)
    return sheet


def padlock(c):
    c.arc(50, 38, 20, math.pi, 0), c.line_to(70, 50), c.move_to(30, 38), c.line_to(30, 50), ui.stroke(c, darker(STEEL, 0.4), 10)
    ui.box(c, 18, 46, 64, 46, 8), icons.solid(c, BRONZE, line=5)
    icons.disc(c, 50, 68, 7, INK)


def worn_seal(size, text):
    sheet = Sheet(size, size)
    ui.box(sheet.c, 1, 1, size - 2, size - 2, 3), sheet.c.set_source_rgb(*ui.TONES["green"]), sheet.c.fill_preserve()
    ui.stroke(sheet.c, SILK, 1.2)
    letters(sheet.c, text, size / 2, size / 2, size * 0.72, SILK, weight=0.05)
    return sheet


def stand():
    sheet = Sheet(110, 40)
    c = sheet.c
    for y, colour in ((23, darker(BRONZE, 0.5)), (19, BRONZE)):
        c.save(), c.translate(55, y), c.scale(40, 13), c.arc(0, 0, 1, 0, math.tau), c.restore()
        c.set_source(gradient((0, 6, 0, 36), [(0, darker(colour, 0.2)), (1, lighter(colour, 0.2))])), c.fill_preserve()
        ui.stroke(c, GOLD, 1, 0.8)
    return sheet


def wardrobe():
    sheet = ui.panel(568, 372, 42)
    lay(sheet, ui.inset(196, 166, 0.3), 116, 134)
    lay(sheet, ui.inset(196, 128), 116, 283)
    return lay(sheet, ui.plate(170, 32, "衣装", 20), 384, 29)


def report(width, height, title):
    return lay(ui.panel(width, height, 38, margin=2), ui.plate(180, 32, title, 20), width / 2, 23)


def pictures():
    yield "img_text/bt3_1", ui.plate(180, 34, "铁匠铺", 21)
    yield "img_global/smithing_bg1", ui.inset(256, 26)
    yield "img_global/smithing_bg2", anvil((42, 110))
    yield "img_global/smithing_bg3", anvil((42, 164))
    yield "img_global/selected_box1_1", selection(74)
    yield "img_global/global_sj", growth_arrow()
    yield "img_global/icon_qhs", icons.picture(crystals, 24)
    yield "img_global/icon_fm1", ui.button(68, 34, "blue", False, "更换", 16)
    yield "img_global/icon_fm4", report(370, 390, "强化十次")
    yield "img_global/icon_fm5", report(520, 370, "重铸十次")
    yield "img_global/imgs_lock", icons.picture(padlock, 26)
    yield "img_number/star_b_0", star(0, 16)
    yield "img_number/star_big1", big_star(True)
    yield "img_number/star_big2", big_star(False)
    yield "hero/hero_txt5", ui.plate(170, 30, "选择装备", 19)
    yield "hero/hero_e", worn_seal(18, "装")
    yield "hero/arms_bg", stand()
    yield "hero/hero_dress_bg1", wardrobe()
    yield "hero/hero_dress_bg2", ui.silk(248, 66, SILK, GOLD)
    yield "hero/hero_dress_bg3", ui.silk(248, 66, darker(PAPER, 0.1))
    yield "hero/hero_dress_bg4", ui.tile(50, 2)
    yield "hero/hero_dress_bnt1", worn_seal(24, "穿")
    for held in (False, True):
        for number, text in TABS.items():
            yield f"img_text/imgtxt1_{number + held}", tab_caption(text, held)
        for *names, text in CAPTIONS:
            yield f"img_text/imgtxt{names[held]}", ui.caption(text, 19, held)


def make(out):
    for name, picture in pictures():
        save(picture, out / "globalres" / "new_ui" / f"{name}.png")
    save(ui.close(40), out / "globalres/img_ui/img_global/close_ban1.png")
