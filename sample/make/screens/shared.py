"""Pictures of the shared dialogs and of the way from the update to the home hub, by their paths below new_ui."""
import math

from art import icons, ui
from art.lettering import letters, measure
from art.palette import *
from art.shapes import Sheet, gradient, save


def on(sheet, thing, x, y, size, *args, **kwargs):
    """The sheet with a small thing drawn on it, its middle at (x, y) from the top left."""
    c = sheet.c
    c.save()
    c.translate(x - size / 2, y - size / 2), c.scale(size / 100, size / 100)
    thing(c, *args, **kwargs)
    c.restore()
    return sheet


def lay(sheet, picture, x, y):
    """The sheet with another on it, whose middle is at (x, y) from the top left."""
    sheet.c.set_source_surface(picture.surface, round(x - picture.width / 2), round(y - picture.height / 2))
    sheet.c.paint()
    return sheet


def ink_band(w, h, alpha, rule=1.2, rule_alpha=0.9, fade=0.06):
    """Ink that fades at both ends, between gold lines as thick as `rule`."""
    sheet = Sheet(w, h)
    for y, height, colour, strength in ((0, h, INK, alpha), (0, rule, GOLD, rule_alpha), (h - rule, rule, GOLD, rule_alpha)):
        sheet.c.rectangle(0, y, w, height)
        sheet.c.set_source(gradient((0, 0, w, 0), [(0, colour, 0), (fade, colour, strength), (1 - fade, colour, strength), (1, colour, 0)])), sheet.c.fill()
    return sheet


def written(sheet, text, x, y, size, colour=SILK, **more):
    letters(sheet.c, text, x, y, size, colour, **({"edge": rgb("2a0d08"), "edge_width": 1, "weight": 0.05} | more))
    return sheet


def icon_button(thing, text, size=52, *args):
    """A round plate with a sign and its name below."""
    sheet = Sheet(size, size)
    c = sheet.c
    c.arc(size / 2, size / 2 - 5, size / 2 - 6, 0, math.tau)
    c.set_source(gradient((0, 0, size, size), [(0, lighter(LACQUER, 0.2)), (1, darker(LACQUER, 0.4))])), c.fill_preserve()
    ui.gilded(c, 0, 0, size, size, 2)
    on(sheet, thing, size / 2, size / 2 - 7, size * 0.54, *args)
    return written(sheet, text, size / 2, size - 9, size * 0.27)


def spinner(size=76):
    """A dragon-tail arc that turns around the beacon."""
    sheet = Sheet(size, size)
    c = sheet.c
    steps = 40
    for step in range(steps):
        start = step / steps * math.tau * 0.8
        c.arc(size / 2, size / 2, size / 2 - 6, start, start + math.tau * 0.8 / steps + 0.02)
        c.set_source_rgba(*mix(CINNABAR, rgb("ffd27a"), step / steps), step / steps), c.set_line_width(2 + 5 * step / steps), c.stroke()
    return sheet


def beacon(size=76):
    from art.scenery import flame
    sheet = Sheet(size, size)
    c = sheet.c
    c.arc(size / 2, size / 2, size / 2 - 13, 0, math.tau)
    c.set_source_rgba(*INK, 0.8), c.fill_preserve(), ui.gilded(c, 0, 0, size, size, 1.5)
    c.arc(size / 2, size / 2, size / 2 - 14, 0, math.tau), c.clip()
    c.move_to(size * 0.36, size * 0.62), c.line_to(size * 0.64, size * 0.62), c.line_to(size * 0.58, size * 0.74)
    c.line_to(size * 0.42, size * 0.74), c.close_path(), c.set_source_rgb(*BRONZE), c.fill()
    flame(c, size / 2, size * 0.62, size * 0.36)
    return sheet


def toast(colour):
    """A band of ink that fades at both ends."""
    sheet = Sheet(420, 40)
    sheet.c.rectangle(0, 0, 420, 40)
    sheet.c.set_source(gradient((0, 0, 420, 0), [(0, INK, 0), (0.2, INK, 0.85), (0.8, INK, 0.85), (1, INK, 0)])), sheet.c.fill()
    for y in (1, 38):
        sheet.c.rectangle(0, y, 420, 1)
        sheet.c.set_source(gradient((0, 0, 420, 0), [(0, colour, 0), (0.5, colour, 1), (1, colour, 0)])), sheet.c.fill()
    return sheet


def clear(width, height):
    return Sheet(width, height)


def close_seal(pressed=False):
    """With room around it for the finger."""
    sheet = Sheet(52, 52)
    sheet.c.set_source_surface(ui.close(42, pressed).surface, 5, 5), sheet.c.paint()
    return sheet


def mail_panel():
    sheet = ui.panel(318, 388, 34)
    ui.label(sheet.c, "驿站来函", 159, 25, 21)
    return sheet


def vip(level):
    sheet = Sheet(52, 20)
    c = sheet.c
    ui.notched(c, 1, 1, 50, 18, 3)
    c.set_source(gradient((0, 0, 52, 0), [(0, rgb("7b1f12")), (1, rgb("c0602a"))])), c.fill_preserve(), ui.gilded(c, 0, 0, 52, 20, 1.2)
    return written(sheet, f"贵宾{level}", 26, 10, 14)


def state(colour):
    sheet = Sheet(26, 26)
    sheet.c.scale(0.26, 0.26), icons.disc(sheet.c, 50, 50, 28, colour, 5)
    return sheet


def sign_in_panel():
    """Account and password stand in front of the two boxes of the dialog."""
    sheet = ui.panel(366, 268)
    written(sheet, "账号", 66, 45, 20), written(sheet, "密码", 66, 101, 20)
    return sheet


def inlay(sheet, place, tone):
    x, y, width, height = place
    sheet.c.set_source_surface(ui.silk(width, height, tone).surface, x, y), sheet.c.paint()
    return sheet


def inlaid_panel(w, h, place, tone):
    return inlay(ui.panel(w, h), place, tone)


def titled_panel(w, h, title="", notice=None, tone=PAPER):
    """notice: place and size of a light inlay for dark letters."""
    sheet = ui.panel(w, h, 54)
    ui.label(sheet.c, title, w / 2, 34, 24)
    return inlay(sheet, notice, tone) if notice else sheet


def real_name_panel():
    """Name and number stand in front of the two boxes of the dialog."""
    sheet = titled_panel(490, 316, "实名认证")
    written(sheet, "姓名", 68, 128, 20), written(sheet, "身份证", 68, 178, 20)
    return sheet


def thumb(end):
    """The grip of a scroll bar: its rounded upper end, or the body that is drawn out."""
    sheet = Sheet(8, 6)
    if end:
        ui.box(sheet.c, 0, 0, 8, 14, 4)
    else:
        sheet.c.rectangle(0, 0, 8, 6)
    sheet.c.set_source(gradient((0, 0, 8, 0), [(0, lighter(GOLD, 0.5)), (0.5, GOLD), (1, BRONZE)])), sheet.c.fill()
    return sheet


def hero_plate():
    """The corner of the home screen: a round window for the hero, a band for the name."""
    sheet = Sheet(176, 70)
    c = sheet.c
    c.move_to(30, 8), c.line_to(164, 8), c.line_to(174, 25), c.line_to(164, 42), c.line_to(30, 42), c.close_path()
    c.set_source(gradient((0, 0, 176, 0), [(0, darker(LACQUER, 0.2)), (0.7, LACQUER, 0.9), (1, LACQUER, 0.5)])), c.fill_preserve()
    ui.gilded(c, 0, 0, 176, 50, 1.5)
    c.arc(27, 26, 24, 0, math.tau)
    c.set_source(gradient((0, 0, 60, 60), [(0, rgb("8fa58c")), (1, rgb("2f4038"))])), c.fill_preserve(), ui.gilded(c, 0, 0, 60, 60, 3)
    return sheet


def gender(thing, chosen):
    sheet = ui.tile(62, 5 if chosen else 0)
    on(sheet, icons.person, 31, 28, 42, INDIGO if thing == "男" else rgb("a3445a"))
    return written(sheet, thing, 31, 51, 15, SILK if chosen else MIST)


def role_panel():
    """Room for the two figures and for three skills, each with its heading on the left."""
    sheet = ui.panel(268, 400)
    for heading, y in (("形貌", 50), ("技艺", 175)):
        for letter, row in zip(heading, (y - 12, y + 12)):
            ui.label(sheet.c, letter, 36, row, 20)
    ui.label(sheet.c, "三技皆随等级领会", 154, 300, 14)  # nobody has to choose one
    sheet.c.set_source_surface(ui.divider(220, 8).surface, 24, 110), sheet.c.paint()
    return sheet


def couplet(text):
    """A hanging scroll."""
    sheet = Sheet(46, 236)
    c = sheet.c
    c.rectangle(6, 10, 34, 214), icons.solid(c, PAPER, 0, 0, 46, 230, 1.2, 0.3, 0.1)
    for y in (9, 225):
        icons.rod(c, 4, y, 42, y, 5, CINNABAR)
    for number, letter in enumerate(text):
        letters(c, letter, 23, 30 + number * 25.5, 23, INK, weight=0.05)
    return sheet


def captions():
    """Texts on buttons: the name of the file, the words; the next number is the same text pressed."""
    pairs = {"imgtxt4_1": "确定", "imgtxt4_3": "取消", "imgtxt4_5": "领取", "imgtxt2_5": "刷新", "imgtxt7_7": "征收",
             "mail_txt3": "确定", "xitxt1_1": "月卡", "xitxt1_3": "设置", "xitxt1_5": "贵宾"}
    for name, text in pairs.items():
        stem, number = name.rstrip("0123456789"), int(name[len(name.rstrip("0123456789")):])
        yield f"img_text/{name}", ui.caption, text, 19
        yield f"img_text/{stem}{number + 1}", ui.caption, text, 19, True
    for name, text in {"xi_txt1": "主君", "xi_txt2": "选择登录方式"}.items():
        yield f"img_text/{name}", ui.plate, 220, 36, text, 20


# Colours of the digit rows, upper and lower half, and their height.
DIGITS = {1: ("ffffff", "e8e0d0", 15), 2: ("fff0b0", "e8a63c", 40), 3: ("d8f5ff", "6fb4d8", 18), 4: ("fff6c0", "f04a18", 34),
          5: ("e2ffcf", "58b848", 24), 6: ("ffd9c9", "d83524", 24), 7: ("ffffff", "b9c6cc", 24), 8: ("ffe9b8", "c98a35", 28),
          9: ("f1dcff", "9a62c8", 22), 10: ("f2a04a", "c2561a", 18), 11: ("fff6c0", "ffd27a", 20)}


def digit(text, style):
    top, bottom, height = DIGITS[style]
    width = max(math.ceil(measure(text, height)) + 1, round(height * 0.5))
    sheet = Sheet(width, height)
    letters(sheet.c, text, width / 2, height / 2 - height * 0.02, height * 0.98, rgb(top), rgb(bottom), edge=rgb("33100a"),
            edge_width=max(0.9, height * 0.05), weight=0.06)
    return sheet


CARD = rgb("a67c48")  # bears dark red headings and white values alike
BUTTONS = {1: (108, 40, "red"), 3: (80, 36, "red"), 5: (80, 36, "green"), 9: (142, 44, "gold"), 21: (112, 36, "gold")}

PICTURES = [
    ("global_boxbg1", toast, rgb("56c9c9")), ("global_boxbg2", toast, CINNABAR),
    ("loading1", beacon), ("loading2", spinner),
    # Shared dialogs
    ("img_global/pop_bg1", ui.panel, 394, 214), ("img_global/cz_ui1", ui.panel, 344, 352, 58),
    ("img_global/mail_bg1", mail_panel), ("img_global/mail_bg4", ui.panel, 440, 386),
    ("img_global/mail_bg2", ui.silk, 274, 76, SILK), ("img_global/mail_bg3", ui.silk, 274, 76, rgb("4a3f38")),
    ("img_global/mail_bg5", ui.plate, 290, 38), ("img_global/mail_line1", ui.divider, 340, 8),
    ("img_global/box_bg1", ui.panel, 300, 380, 0, CARD), ("img_global/box_bg2", ui.inset, 268, 54, 0.55),
    ("img_global/close", close_seal), ("img_global/close_press", close_seal, True),
    ("img_global/icon_zhwh", icons.picture, icons.warning, 44), ("img_global/icon_gy", icons.picture, icons.jade_disc, 28),
    ("img_global/icon_gb", icons.picture, icons.coin, 28), ("img_global/icon_sdj", icons.picture, icons.token, 28, "扫"),
    ("img_global/icon_gld", icons.picture, icons.dragon_coin, 28), ("img_global/icon_pz80", icons.picture, icons.token, 28, "商"),
    ("img_global/icon_mail1", icons.picture, icons.slips, 48), ("img_global/icon_mail2", icons.picture, icons.slips, 48, True),
    ("img_global/gdt_bg1", ui.inset, 8, 220), ("img_global/gdt_bg2", thumb, False), ("img_global/gdt_bg3", thumb, True),
    ("img_global/mw_bg1", ui.tile, 72, 5),
    ("img_global/name_img1", ui.button, 80, 36, "gold", False, "改名", 18), ("img_global/name_img2", ui.plate, 180, 34, "更改名号", 19),
    ("img_global/name_img3", ui.button, 80, 36, "green", False, "验证码", 17),
    ("img_global/item_box_bg2", ui.tile, 66, 5),
    ("battle/box_no", icons.picture, icons.tick, 24, False), ("battle/box_ok", icons.picture, icons.tick, 24),
    ("hyaline/92x30", clear, 92, 30), ("hyaline/92x78", clear, 92, 78), ("hyaline/2x2", clear, 2, 2),
    # Update and start screen
    ("main/hot_gx1", ui.bar, 360, 14), ("main/hot_gx2", ui.bar, 360, 14, rgb("e0862c")),
    ("main/main_bg1", hero_plate), ("main/main_bg2", ui.inset, 128, 30, 0.8), ("main/main_bg5", ui.inset, 170, 36, 0.7),
    ("main/icon_dice", icons.picture, icons.dice, 40), ("main/icon_skillbg1", ui.frame, 56),
    ("main/tb_icon3", ui.button, 120, 42, "green", False, "绑定账号", 19), ("main/tb_icon4", ui.button, 120, 42, "red", False, "切换账号", 19),
    ("main/main_txt1", ui.caption, "踏入乱世", 22), ("main/main_txt2", ui.caption, "踏入乱世", 22, True),
    ("main/xr_bg1", role_panel), ("main/xr_bg2", couplet, "烽火起处谁定山河"),
    ("main/icon_m1", gender, "男", True), ("main/icon_m2", gender, "男", False),
    ("main/icon_f1", gender, "女", True), ("main/icon_f2", gender, "女", False),
    # Accounts
    ("sign/accounts_member", ui.button, 170, 46, "red", False, "账号登录", 22), ("sign/member_info", icon_button, icons.person, "账号"),
    ("sign/bulletin_info", icon_button, icons.scroll, "公告"), ("sign/children_info", icon_button, icons.token, "适龄", 52, "12"),
    ("sign/sign_djdl", ui.caption, "点击屏幕登录", 26), ("sign/sign_bg2", sign_in_panel), ("sign/sign_box1", ui.inset, 214, 38, 0.7),
    ("sign/sign_close1", ui.close, 26), ("sign/sign_bnt1", ui.button, 110, 44, "gold", False, "注册", 21),
    ("sign/sign_bnt2", ui.button, 160, 44, "red", False, "登录", 22), ("sign/sign_bnt3", ui.button, 200, 44, "red", False, "确认注册", 22),
    ("sign/sign_bnt4", ui.button, 200, 42, "gold", False, "游客登录", 22), ("sign/sign_bnt5", ui.button, 200, 44, "green", False, "绑定", 22),
    ("sign/sign_txt2", clear, 2, 2),
    ("sign/accounts_sm", titled_panel, 440, 336, "", (22, 57, 396, 90), CARD), ("sign/accounts_sm1", titled_panel, 334, 304, "当前账号", (45, 142, 244, 40)), ("sign/accounts_sm3", titled_panel, 440, 286, "设置", (50, 64, 340, 166)),
    ("rz/ty_rz1", real_name_panel), ("rz/ty_rz2", ui.inset, 300, 38, 0.7), ("rz/ty_rz3", ui.close, 26),
    ("rz/ty_rz4", ui.button, 160, 40, "red", False, "认证", 22),
    ("sign/accounts_sm4", inlaid_panel, 400, 260, (20, 70, 360, 112), CARD), ("sign/accounts_bg", titled_panel, 560, 376, "选择战区"), ("sign/accounts_and1", ui.tab, 104, 42, True),
    ("sign/accounts_and2", ui.tab, 104, 42, False), ("sign/accounts_s1", ui.inset, 178, 42, 0.6),
]


def pictures():
    yield from PICTURES
    yield from captions()
    for number, (width, height, tone) in BUTTONS.items():
        yield f"img_global/global_ban{number}", ui.button, width, height, tone
        yield f"img_global/global_ban{number + 1}", ui.button, width, height, tone, True
    yield "img_global/global_ban3_right", ui.button, 80, 36, "red"
    yield "img_global/global_ban4_right", ui.button, 80, 36, "red", True
    for level in range(16):
        yield f"main/vip1_{level}", vip, level
    for style in DIGITS:
        for number in range(10):
            yield f"img_number/num{style}_{number}", digit, str(number), style
    yield "img_number/num1_x", digit, "×", 1


def start_buttons():
    """The partition plate of the start screen and what lies on it."""
    yield "main_bg6", ui.inset, 262, 36, 0.72
    yield "main_bg6_1", ui.inset, 228, 44, 0.5
    yield "server_fq", ui.caption, "换区", 17
    yield "accounts_ok1", ui.button, 190, 46, "red", False, "开始游戏", 25
    for number, colour in enumerate((rgb("5fbf4f"), rgb("e0a83a"), rgb("8d8d8d")), 1):
        yield f"server_state{number}", state, colour


def make(out):
    for folder, recipes in (("new_ui", pictures()), ("img_ui/fenfu", start_buttons()),
                            ("img_ui/img_global", [("reminder_box1", ui.panel, 394, 214)])):
        for name, draw, *values in recipes:
            save(draw(*values), out / "globalres" / folder / f"{name}.png")
