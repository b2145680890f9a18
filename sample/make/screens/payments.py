"""The jade shop, VIP pages, packs, monthly cards, the gold exchange and the choice of a payment service."""
from art import icons, portraits, ui
from art.lettering import letters, seal
from art.palette import *
from art.shapes import Sheet, glow, gradient, save
from portraits import face
from screens.activities import screen_title
from screens.items import tab_caption
from screens.shared import CARD, inlay, lay, on, written
from table.source import read

INPUTS = ["tables/faces.txt"]
FIRST_PAYMENT_HERO = 25
JADE_AMOUNTS = (60, 120, 300, 980, 3280, 6480)
PACK_SIGNS = [(icons.sack,), (icons.token, "扫"), (icons.fruit,), (icons.ore,), (icons.gem,)]
LIGHT = rgb("ffd27a")


def lit(sheet, x, y, radius, strength=0.6):
    sheet.c.set_source(glow(x, y, radius, [(0, LIGHT, strength), (1, LIGHT, 0)])), sheet.c.paint()
    return sheet


def jade_heap(discs, amount):
    sheet = lit(Sheet(140, 76), 42, 42, 34)
    for x, y in [(42, 44), (28, 52), (56, 52), (30, 34), (54, 34), (42, 50)][:discs]:
        on(sheet, icons.jade_disc, x, y, 48 if discs == 1 else 36)
    letters(sheet.c, str(amount), 104, 40, 25, LACQUER, weight=0.06)
    letters(sheet.c, "玉璧", 104, 62, 15, WOOD, weight=0.05)
    return sheet


def bonus_ribbon():
    """Its text begins 10 from the left and 29 from below."""
    sheet = Sheet(160, 42)
    icons.polygon(sheet.c, (2, 2), (138, 2), (130, 13), (138, 24), (2, 24))
    sheet.c.set_source(gradient((0, 0, 138, 0), [(0, darker(CINNABAR, 0.3)), (1, CINNABAR)])), sheet.c.fill_preserve()
    ui.stroke(sheet.c, GOLD, 1)
    return sheet


def pack_tile():
    sheet = lay(ui.silk(128, 136, CARD), ui.inset(76, 18, 0.75), 62, 97)
    return lay(lay(sheet, ui.inset(120, 22, 0.55), 64, 16), ui.inset(124, 22, 0.7), 64, 121)


def pack_icon(thing, *values):
    sheet = on(lit(Sheet(84, 76), 42, 34, 34), icons.chest, 38, 29, 56, PAPER, BRONZE)
    return on(sheet, thing, 62, 42, 30, *values)


def stamped(sheet, text, size, colour=CINNABAR):
    seal(sheet.c, text, sheet.width / 2, sheet.height / 2, size, colour)
    return sheet


def sold_out():
    sheet = Sheet(128, 136)
    ui.box(sheet.c, 2, 1, 124, 132, 3), sheet.c.set_source_rgba(*INK, 0.55), sheet.c.fill()
    return stamped(sheet, "售罄", 54)


def discount_badge():
    sheet = Sheet(52, 24)
    ui.box(sheet.c, 1, 1, 50, 22, 4), sheet.c.set_source_rgb(*darker(CINNABAR, 0.2)), sheet.c.fill_preserve()
    ui.stroke(sheet.c, GOLD, 1)
    return written(sheet, "折", 41, 12, 14)


def patch(width, height, colour):
    sheet = Sheet(width, height)
    sheet.c.rectangle(0, 0, width, height), sheet.c.set_source_rgb(*colour), sheet.c.fill()
    return sheet


def point():
    sheet = Sheet(7, 9)
    sheet.c.arc(4, 3, 1.7, 0, 7), sheet.c.set_source_rgb(*LIGHT), sheet.c.fill()
    return sheet


def offer_panel(height, goods_y):
    return lay(ui.panel(400, height, 32), ui.inset(346, 138), 202, height - goods_y - 65)


def month_card(title, tone):
    sheet = ui.panel(180, 230, 36, tone, margin=2)
    ui.label(sheet.c, title, 90, 27, 21)
    on(lit(sheet, 90, 72, 40, 0.4), icons.jade_disc, 90, 72, 48)
    return inlay(sheet, (12, 159, 156, 64), SILK)


def first_payment():
    sheet = lit(ui.panel(434, 338, margin=2), 315, 130, 150, 0.5)
    hero = next(row for row in read()["source faces"] if row["id"] == FIRST_PAYMENT_HERO)
    figure = portraits.big(face(hero))
    c = sheet.c
    scale = 240 / figure.height
    c.save(), c.rectangle(8, 8, 418, 250), c.clip()
    c.translate(310 - figure.width * scale / 2, 20), c.scale(scale, scale)
    c.set_source_surface(figure.surface), c.paint(), c.restore()
    ui.label(c, "首充豪礼", 118, 76, 44)
    for line, text in enumerate(("购入任意玉璧", "即得乐师洛长歌", "另赠军资四样")):
        written(sheet, text, 118, 140 + 32 * line, 21)
    return lay(sheet, ui.inset(410, 70), 217, 294)


def pay_service(name, colour):
    sheet = Sheet(190, 64)
    ui.box(sheet.c, 1, 1, 188, 62, 10), sheet.c.set_source_rgb(*colour), sheet.c.fill()
    letters(sheet.c, name, 95, 32, 28, (1, 1, 1), weight=0.05)
    return sheet


def pay_bar(height, colour, text, ink):
    sheet = patch(560, height, colour)
    letters(sheet.c, text, 20 + len(text) * 10, height / 2, 20, ink)
    return sheet


def shop():
    yield "shop/shop_bg1", ui.inset(548, 298, 0.35)
    yield "shop/shop_bg4", bonus_ribbon()
    for number, amount in enumerate(JADE_AMOUNTS, 1):
        yield f"shop/icon_{number}", jade_heap(number, amount)
    yield "shop/vip_bg1", ui.inset(272, 240)
    yield "shop/vip_bg2", ui.inset(206, 240)
    yield "img_text/bt5_1", ui.plate(180, 34, "充值", 21)
    yield "img_text/bt6_1", ui.plate(180, 34, "贵宾", 21)
    yield "img_global/vip_bg1", lay(ui.panel(420, 330, 40), ui.plate(180, 34, "贵宾特权", 21), 210, 28)
    for held in (False, True):
        yield f"img_global/global_ban{17 + held}", ui.tab(44, 84, held)
        for number, tab, button in ((1, "充值", "开通"), (3, "贵宾", "续费")):
            yield f"img_text/vip_ban1_{number + held}", tab_caption(tab, held)
            yield f"img_text/vip_txt{number + held}", ui.caption(button, 19, held)
    yield "sign/accounts_sm2", inlay(ui.panel(410, 270), (40, 30, 330, 150), CARD)
    yield "sign/accounts_gold", icons.picture(icons.coin, 58)
    yield "activity/jj_txt", ui.plate(180, 32, "基金说明", 20)
    yield "pvp/czd_bg1", lay(ui.panel(616, 384, 38), ui.plate(180, 32, "排行奖励", 20), 308, 26)


def benefits():
    yield "img_global/title_txt302", screen_title("福利")
    yield "img_global/global_ban97", ui.button(108, 40, "gold")
    yield "activity/activity_bg1_1", ui.panel(620, 340)
    yield "activity/activity_bg3", ui.inset(400, 34, 0.6)
    yield "activity/activity_bg4", pack_tile()
    yield "activity/activity_bg5", written(ui.inset(124, 132, 0.25), "敬请期待", 62, 66, 17, MIST)
    yield "activity/activity_bg6", sold_out()
    yield "activity/activity_time", ui.silk(100, 20, SILK)
    yield "activity/activity_bg20", lay(offer_panel(364, 78), ui.tile(88), 100, 94)
    for number, sign in enumerate(PACK_SIGNS, 1):
        yield f"activity/acts_icon{number}", pack_icon(*sign)
    yield "activity/dis_count1", discount_badge()
    yield "activity/dis_count2", point()
    yield "activity/dis_count4", patch(40, 2, CINNABAR)
    yield "activity/ywc_icon1", written(ui.button(76, 28, "green"), "已购买", 38, 13, 16)
    yield "activity/sc_img1", first_payment()
    yield "activity/yk_bg1", offer_panel(296, 75)
    yield "activity/yk_kp_icon1", stamped(Sheet(46, 46), "已领", 38, JADE)
    for number, (title, tone, metal) in enumerate((("白银月卡", INDIGO, STEEL), ("黄金月卡", WOOD, GOLD)), 1):
        yield f"activity/yk_kp{number}", month_card(title, tone)
        yield f"activity/yk_box{number}", icons.picture(icons.chest, 48, CINNABAR, metal)


def services():
    yield "pay_hongtiao", pay_bar(52, CINNABAR, "确认订单", SILK)
    yield "pay_huitiao", pay_bar(34, rgb("e4e2dc"), "选择支付方式", INK)
    yield "pay_zhifubao", pay_service("支付宝", ui.TONES["blue"])
    yield "pay_wechat", pay_service("微信支付", ui.TONES["green"])


def make(out):
    for folder, pictures in (("globalres/new_ui", shop()), ("globalres/img_ui", benefits()), ("game/img/pay", services())):
        for name, picture in pictures:
            save(picture, out / folder / f"{name}.png")
