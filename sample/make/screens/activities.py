"""The activity centre, signing in, the seven-day event, activity wars and the first-recharge offer."""
from PIL import Image

from art import icons, regions, ui
from art.palette import *
from art.regions import MOODS
from art.shapes import Sheet, glow, gradient, save
from screens.equipment import growth_arrow, padlock
from screens.hub import medal, red_dot
from screens.modes import backdrop, round_button, standing
from screens.shared import lay, on, written

GREEN, GREY, BRIGHT = ui.TONES["green"], ui.TONES["grey"], rgb("ffd959")
TAB_ICONS = {1: (icons.blade,), 2: (icons.medal,), 3: (icons.sack, rgb("c9a66b"), "易"), 4: (icons.chest,), 5: (icons.token, "榜", GOLD),
             6: (icons.coin,), 7: (icons.jade_disc,), 8: (icons.spirit,), 9: (icons.cuirass, GOLD), 10: (icons.gem,),
             100: (icons.scroll,)}
NOTICE_ICONS = {1: (icons.cup,), 2: (icons.scroll,), 3: (icons.medal,), 4: (icons.drum,), 5: (icons.blade,),
                6: (icons.sack,), 7: (icons.polearm,)}
WARS = {3: ("贡车", "river", regions.ford, icons.chest), 4: ("连营", "autumn", regions.beacon, icons.drum)}


def heading(text):
    sheet = Sheet(390, 20)
    sheet.c.set_source(gradient((0, 0, 260, 0), [(0, CINNABAR), (1, darker(LACQUER, 0.3))]))
    ui.box(sheet.c, 0, 0, 390, 20, 2), sheet.c.fill()
    return written(sheet, text, 42, 10, 16, BRIGHT)


def reward_row(width, height):
    sheet = Sheet(width, height)
    ui.box(sheet.c, 0.5, 0.5, width - 1, height - 1), sheet.fill_down(WOOD, BARK, 0, height, keep=True), ui.stroke(sheet.c, BRONZE, 1)
    ui.box(sheet.c, 1, 1, width - 2, 24, 3), sheet.fill(INK, 0.6)
    return sheet


def stamp(text, colour, width=76):
    sheet = Sheet(width, 44)
    c = sheet.c
    c.translate(width / 2, 22), c.rotate(-0.14), c.translate(-width / 2, -22)
    ui.box(c, 4, 8, width - 8, 28, 3), sheet.fill(darker(colour, 0.45), 0.9, keep=True), ui.stroke(c, lighter(colour, 0.45), 1.6)
    return written(sheet, text, width / 2, 22, 18, lighter(colour, 0.8))


def strip(width, height, colour, edge=BRONZE):
    sheet = Sheet(width, height)
    ui.box(sheet.c, 1, 1, width - 2, height - 2), sheet.fill_down(lighter(colour, 0.08), darker(colour, 0.3), 0, height, keep=True)
    ui.stroke(sheet.c, edge, 1.4)
    return sheet


def veil(width, height):
    sheet = Sheet(width, height)
    ui.box(sheet.c, 0, 0, width, height), sheet.fill(INK, 0.25)
    return sheet


def screen_title(text):
    return lay(Sheet(190, 48), ui.plate(170, 36, text, 22), 95, 26)


def ranking_columns():
    sheet = Sheet(500, 34)
    for text, x in (("名次", 42), ("主君", 205), ("充值", 420)):
        written(sheet, text, x, 17, 18, BRIGHT)
    return sheet


def card_shape(c):
    icons.polygon(c, (48, 2), (234, 2), (188, 278), (2, 278))


def offer_card():
    sheet = Sheet(236, 280)
    card_shape(sheet.c)
    sheet.c.set_source(glow(118, 110, 190, [(0, rgb("f3c46e")), (0.55, CINNABAR), (1, LACQUER)])), sheet.c.fill_preserve()
    ui.gilded(sheet.c, 0, 0, 236, 280, 3)
    icons.polygon(sheet.c, (10.5, 236), (193, 236), (186.5, 276), (4, 276)), sheet.fill(INK, 0.75)
    return sheet


def calendar():
    sheet = lay(ui.panel(600, 380, 44), ui.silk(552, 292), 300, 196)
    lay(sheet, strip(290, 30, LACQUER, GOLD), 196, 72)
    return lay(sheet, ui.plate(190, 34, "每日签到", 21), 300, 27)


def signed_tick():
    sheet = veil(50, 50)
    for colour, width in ((INK, 9), (rgb("7fe070"), 5)):
        sheet.c.move_to(12, 25), sheet.c.line_to(22, 36), sheet.c.line_to(40, 13), ui.stroke(sheet.c, colour, width)
    return sheet


def war_view(mood, place):
    picture = Image.new("RGBA", (212, 264))
    picture.paste(regions.view(194, 228, MOODS[mood], 5, standing(place, 97, 196, 2.0)), (18, 18))
    return picture


def war_sheet():
    """Dark headings stand on the silk, yellow texts in hollows."""
    sheet = lay(ui.panel(580, 264, margin=2), ui.silk(346, 240), 391, 132)
    lay(sheet, ui.inset(320, 46, 0.75), 381, 61)
    return lay(sheet, ui.inset(150, 46, 0.75), 367, 111)


def centre():
    yield "activity/activity_bg1", ui.panel(440, 340, surface=darker(LACQUER, 0.45), margin=1)
    yield "activity/activity_ban1", strip(196, 64, CINNABAR, GOLD)
    yield "activity/activity_ban2", strip(196, 64, BARK)
    yield "activity/activity_bg2", reward_row(390, 92)
    yield "activity/activity_bg10", reward_row(392, 88)
    yield "activity/activity_bg11", lay(ui.silk(392, 84, rgb("b98f58")), strip(392, 26, LACQUER), 196, 13)
    yield "activity/activity_exch1", written(Sheet(170, 26), "请输入兑换码：", 85, 13, 20, BRIGHT)
    yield "activity/activity_exch2", strip(280, 36, INK, GOLD)
    yield "activity/global_sj", growth_arrow()
    for number, text in enumerate(("活动时间", "活动说明", "活动奖励"), 1):
        yield f"activity/activity_txt{number}", heading(text)
    for number, (thing, *values) in TAB_ICONS.items():
        yield f"activity/act_icon{number}", icons.picture(thing, 36, *values)
    for number, (text, colour) in enumerate((("已完成", GREEN), ("未达成", GREY), ("未开始", GREY)), 1):
        yield f"img_global/ts_txt{number}", stamp(text, colour)
    yield "img_global/title_txt301", screen_title("活动")
    yield "img_global/title_txt304", screen_title("充值排行")
    yield "img_global/ban2_1", ui.button(80, 36, "gold")
    yield "img_global/ban4_1", ui.button(110, 40)
    yield "img_global/icon_xh", red_dot()
    yield "img_global/ranking_box1", lay(Sheet(520, 34), strip(500, 34, LACQUER, GOLD), 250, 17)
    yield "img_global/ranking_box1_t99", ranking_columns()
    yield "img_global/ranking_box2", strip(496, 56, WOOD)
    yield "img_global/ranking_box3", strip(496, 56, BARK)


def offer_words(money):
    """They follow the price."""
    width = 180 + 30 * len(money)
    return written(Sheet(width, 40), f"{money} 名将随心选", width / 2, 20, 30, BRIGHT)


def offer():
    yield "activity/scf_img3", offer_card()
    yield "activity/scf_img5", offer_words("元")
    yield "activity/scf_img6", ui.plate(180, 26)
    yield "activity/scf_img7", ui.button(150, 44, caption="立即购买", size=22)
    yield "activity/scf_img8", veil(190, 280)
    yield "activity/scf_img9", strip(30, 116, LACQUER, GOLD)


def seven_days():
    yield "tower/dayhappy001", lay(Sheet(670, 390), ui.panel(638, 390, 38, margin=2), 335, 195)  # fits the narrowest screen
    yield "tower/dayhappy002", strip(101, 50, WOOD, GOLD)
    yield "tower/dayhappy003", ui.silk(466, 58)
    yield "tower/dayhappy003_1", veil(466, 58)
    yield "tower/dayhappy004", ui.inset(108, 246)
    yield "tower/dayhappy005", ui.button(76, 36)
    yield "tower/dayhappy006", strip(76, 40, CINNABAR, GOLD)
    yield "tower/dayhappy007", ui.silk(231, 256)
    yield "tower/dayhappy008", ui.plate(190, 32)
    yield "tower/dayhappy010", on(Sheet(76, 40), padlock, 66, 30, 18)
    yield "tower/hl_ban2", ui.close(38)
    yield "tower/sign_1", stamp("已领取", GREEN)
    yield "tower/yk_kp_icon1", stamp("已领取", GREEN, 90)
    yield "tower/global_ban4", ui.button(130, 40, "gold")


def wars():
    for number, (name, mood, place, thing) in WARS.items():
        yield f"heroz/icon_fbs{number}", medal((54, 70), CINNABAR, name, thing)
        yield f"heroz/icon_fb{number}", war_view(mood, place)


def dialogs():
    yield "activity/activity_bg5", calendar()
    yield "activity/activity_xz1", signed_tick()
    yield "img_text/imgtxt6_5", ui.caption("补签", 18)
    yield "img_text/imgtxt6_6", ui.caption("补签", 18, True)
    yield "battle/fb_bg1", war_sheet()
    yield "battle/battle_jdsz", round_button(icons.drum, "出征", 72, CINNABAR)
    yield "battle/battle_sbg3_txt1", ui.plate(170, 32, "阶段奖励", 20)
    for number, (thing, *values) in NOTICE_ICONS.items():
        yield f"battle/icon_hot{number}", on(ui.tile(60, 5), thing, 30, 30, 46, *values)


def make(out):
    folder = out / "globalres"
    for name, picture in (*centre(), *offer(), *seven_days(), *wars()):
        save(picture, folder / "img_ui" / f"{name}.png")
    for name, picture in dialogs():
        save(picture, folder / "new_ui" / f"{name}.png")
    save(backdrop("spring", 17), folder / "img_ui/activity/activity_bg1.jpg")
