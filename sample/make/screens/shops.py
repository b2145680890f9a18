"""The shops with their tiles, tabs and tokens, and the dialogs that sell and buy by the count."""
from art import icons, ui
from art.lettering import column, letters
from art.palette import *
from art.shapes import Sheet, save
from goods_pictures import GOODS
from screens.shared import CARD, lay, written

COUNTER = rgb("cfae74")  # bears brown notices
TITLES = {1: "集市", 2: "商会兑换", 3: "珍宝阁", 4: "公会商店", 5: "荣誉商店", 6: "幸运转盘", 7: "积分商店", 8: "烽火商店"}
TABS = {"shop/shop_ban": {1: "将军", 3: "英雄", 5: "功劳", 7: "常备", 9: "珍品", 11: "公会", 13: "精华", 15: "夺旗"},
        "img_text/shop5_txt1_": {1: "荣誉"}}
CAPTIONS = {("shop_txt3", 1): "出售", ("shop_txt3", 11): "分解", ("jf_ban1", 1): "兑换"}
TOKEN_ICONS = {1: 2503, 2: 2502, 3: 2501, 4: 2509, 5: 2505, 7: 2508, 9: 11839}


def counter():
    """Leaves room for the tabs at its right."""
    sheet = lay(Sheet(610, 400), ui.panel(580, 396), 305, 202)
    return lay(sheet, ui.silk(556, 328, COUNTER), 305, 224)


def offer_tile():
    return lay(ui.silk(156, 132, SILK), ui.inset(140, 24, 0.75), 78, 110)


def sold_out():
    sheet = Sheet(156, 132)
    c = sheet.c
    ui.box(c, 2, 1, 152, 128, 3), c.set_source_rgba(*INK, 0.55), c.fill()
    c.translate(78, 64), c.rotate(-0.22)
    ui.box(c, -44, -20, 88, 40, 4), c.set_source_rgba(*CINNABAR, 0.92), c.fill()
    ui.box(c, -40, -16, 80, 32, 2), ui.stroke(c, SILK, 1.4)
    letters(c, "售罄", 0, 0, 25, SILK, weight=0.06)
    return sheet


def discount(tenths):
    sheet = Sheet(40, 32)
    ui.notched(sheet.c, 2, 4, 35, 23, 3), sheet.c.set_source_rgb(*CINNABAR), sheet.c.fill_preserve()
    ui.gilded(sheet.c, 0, 0, 40, 32, 1.4)
    return written(sheet, f"{tenths}折", 20, 15, 15)


def strike():
    sheet = Sheet(56, 12)
    sheet.c.move_to(2, 9), sheet.c.line_to(54, 3), ui.stroke(sheet.c, rgb("ff4a30"), 2)
    return sheet


def tab_caption(text, chosen):
    sheet = Sheet(28, 44)
    column(sheet.c, text, 14, 12, 18, LACQUER if chosen else INK, weight=0.06)
    return sheet


def pictures():
    yield "shop/shop_bg10", counter()
    yield "shop/shop_bg11", offer_tile()
    yield "shop/shop_bg12", sold_out()
    yield "shop/shop_sell_bg", ui.panel(380, 296, surface=CARD)
    yield "shop/dz_line1", strike()
    for tenths in range(1, 10):
        yield f"shop/dz_{tenths}", discount(tenths)
    for number, title in TITLES.items():
        yield f"img_text/shop_txt{number}", ui.plate(190, 36, title, 21)
    for number, goods in TOKEN_ICONS.items():
        yield f"img_global/icon_pz{number}", icons.picture(GOODS[goods][0], 28, *GOODS[goods][1:])
    yield "img_global/icon_pz6", icons.picture(icons.medal, 28, GOLD, "荣")
    yield "img_global/icon_pz8", icons.picture(icons.token, 28, "商")
    yield "img_global/icon_pz81", icons.picture(icons.token, 28, "分", GOLD)
    for held in (False, True):
        yield f"img_global/global_ban{13 + held}", ui.button(124, 42, "red", held)
        yield f"img_global/global_ban{15 + held}", ui.tab(44, 84, held)
        yield f"img_global/global_ban{25 + held}", ui.tab(44, 54, held)
        for series, texts in TABS.items():
            for number, text in texts.items():
                yield f"{series}{number + held}", tab_caption(text, held)
        for (series, number), text in CAPTIONS.items():
            yield f"img_text/{series}_{number + held}", ui.caption(text, 20, held)


def make(out):
    for name, picture in pictures():
        save(picture, out / "globalres/new_ui" / f"{name}.png")
