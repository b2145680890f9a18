"""Clans: their list, the home page with members and log, donations and tasks."""
import math

from art import icons, town, ui
from art.palette import *
from art.shapes import Sheet, glow, gradient, save
from screens.arena import titled, verdict
from screens.challenges import chest, tab_caption
from screens.hub import GREEN, PURPLE, medal
from screens.shared import on, written

BRIGHT = rgb("ffeab4")


def hall():
    """Far ridges lie along its foot."""
    sheet = ui.panel(610, 388, 46)
    c = sheet.c
    ui.box(c, 12, 60, 586, 314), c.clip()
    for base, swing, phase, alpha in ((296, 20, 0.6, 0.16), (326, 14, 2.4, 0.24)):
        c.move_to(0, 388)
        for x in range(0, 620, 5):
            c.line_to(x, base - swing * (abs(math.sin(x / 71 + phase)) + 0.5 * math.sin(x / 29 + phase)))
        c.line_to(615, 388), sheet.fill(INK, alpha)
    return sheet


def board():
    sheet = ui.inset(236, 278, 0.55)
    for top, height in ((5, 34), (152, 78)):
        ui.box(sheet.c, 9, top, 218, height), sheet.fill(CINNABAR if top < 9 else INK, 0.45, keep=True), ui.stroke(sheet.c, BRONZE, 1, 0.7)
    return sheet


def form():
    sheet = ui.panel(452, 312, 36)
    for text, y in (("名称", 86), ("宗旨", 117)):
        written(sheet, text, 76, y, 18, GOLD)
    return sheet


def job_panel():
    sheet = titled(348, 380, "职位安排")
    ui.box(sheet.c, 30, 85, 288, 196), sheet.fill_down(SILK, PAPER, 85, 281, keep=True), ui.stroke(sheet.c, BRONZE, 1.4)
    return sheet


def heads(width, *columns):
    sheet = Sheet(width, 22)
    for text, x in columns:
        written(sheet, text, x, 10, 15, GOLD)
    return sheet


def stamped(w, h, text, size, tilt=0.0):
    sheet = Sheet(w, h)
    c = sheet.c
    c.translate(w / 2, h / 2), c.rotate(tilt)
    half = size * len(text) / 2 + size / 5
    ui.box(c, -half, -size * 0.8, 2 * half, size * 1.6, 3), sheet.fill(CINNABAR, 0.95, keep=True), ui.stroke(c, GOLD, 1.2)
    return written(sheet, text, 0, -1, size, BRIGHT, edge_width=0)


def offering(name, tone, thing):
    """The card of a kind of donation: its figures and its button stand on the lower half."""
    sheet = ui.inset(172, 200, 0.55)
    c = sheet.c
    ui.box(c, 5, 5, 162, 80), c.set_source(glow(86, 52, 95, [(0, lighter(tone, 0.3)), (1, darker(tone, 0.45))]))
    c.fill_preserve(), ui.gilded(c, 5, 5, 162, 80, 1.4)
    for x, y, size in ((58, 60, 38), (114, 60, 38), (86, 55, 54)):
        on(sheet, thing, x, y, size)
    return written(sheet, name, 86, 18, 17, BRIGHT)


def thanks():
    sheet = titled(300, 220, "捐献成功", (40, 106, 220, 98))
    town.hall(sheet.c, 150, 100, 40, height=20, bays=5)
    return sheet


def task_row():
    """The rewards are yellow, and need a dark band."""
    sheet = ui.silk(536, 92)
    ui.box(sheet.c, 83, 36, 330, 20, 3), sheet.c.set_source(gradient((83, 0, 413, 0), [(0.7, LACQUER, 0.9), (1, LACQUER, 0)])), sheet.c.fill()
    return sheet


def donation_chest(colour, opened, ready):
    """Rays set a ready one off from the dark panel."""
    sheet = Sheet(60, 60)
    c = sheet.c
    for ray in range(6, 13) if ready else ():
        c.move_to(30, 30), c.arc(30, 30, 30, math.tau * (ray - 0.28) / 12, math.tau * (ray + 0.28) / 12)
    c.set_source(glow(30, 30, 30, [(0.6, rgb("fff0a0"), 1), (1, rgb("ffc040"), 0.3)])), c.fill()
    c.translate(7, 7), c.set_source_surface(chest(46, colour, opened).surface), c.paint()
    return sheet


def pointer():
    sheet = Sheet(14, 16)
    icons.polygon(sheet.c, (1.5, 3), (12.5, 3), (7, 14)), sheet.fill(GOLD, keep=True), ui.stroke(sheet.c, INK, 1)
    return sheet


def list_and_page():
    yield from [
        ("gh/gh_bg1", hall), ("gh/gh_bg2", form), ("gh/gh_bg3", board), ("gh/gh_bg4", ui.inset, 500, 28), ("gh/gh_bg5", job_panel),
        ("gh/gh_page", ui.silk, 266, 346),
        ("gh/gh_box_bg2", ui.inset, 298, 82), ("gh/gh_box_bg3", ui.inset, 186, 30), ("gh/gh_box_bg4", ui.silk, 496, 42),
        ("gh/gh_box_bg5", ui.silk, 496, 42, rgb("f6dc8e"), CINNABAR), ("gh/gh_box_bg6", ui.silk, 486, 52),
        ("gh/gh_txt1", stamped, 46, 24, "已申请", 13),
        ("gh/gh_txt2", heads, 500, ("公会", 70), ("等级", 186), ("会长", 261), ("人数", 438)),
        ("gh/gh_txt3", heads, 470, ("成员", 66), ("近况", 320), ("安排", 446)),
        ("gh/gh_txt4", heads, 470, ("申请人", 74), ("拒绝", 381), ("同意", 438)),
        ("gh/gh_icon1", medal, (78, 80), GREEN, "任务", icons.scroll), ("gh/gh_icon2", medal, (78, 80), CINNABAR, "讨伐", icons.axe),
        ("gh/gh_icon3", medal, (78, 80), PURPLE, "商店", icons.pouch), ("gh/gh_icon4", medal, (78, 80), INDIGO, "捐献", icons.coin),
        ("gh/gh_icon99", medal, (48, 50), WOOD, "宗旨", icons.slips),
        ("battle/battle_up", verdict, GREEN, ((15, 25), (24, 15), (33, 25)), ((24, 16), (24, 34))),
    ]
    for number, text in {1: "天下公会", 2: "我的公会", 3: "公会成员", 4: "公会日志", 10: "申请入会", 11: "创建公会", 13: "修改宗旨"}.items():
        yield f"gh/gh_til{number}", ui.caption, text, 22
    for held in (False, True):
        yield f"img_global/global_ban{23 + held}", ui.button, 80, 36, "blue", held
        yield f"img_text/gh_bant{9 + held}", ui.caption, "前往", 19, held
        for place, text in enumerate(("创建公会", "申请", "查找", "解散公会", "退出公会", "入会申请", "成员名单")):
            yield f"img_text/gh_ban{2 * place + 1 + held}", ui.caption, text, 18, held
        for place, text in enumerate(("概况", "成员", "日志")):
            yield f"img_text/gh_bant{2 * place + 1 + held}", tab_caption, text, held


def donations_and_tasks():
    yield from [
        ("gh/jsgh_bg1", titled, 600, 388, "公会捐献"), ("gh/jsgh_bg2", thanks), ("gh/gh_til16", ui.caption, "宝箱奖励", 20, False, 120, 52),
        ("gh/jsgh_jtt1", ui.bar, 516, 16), ("gh/jsgh_jtt2", ui.bar, 510, 12, GOLD),
        ("gh/jsgh_jt1", pointer), ("gh/jsgh_jt2", stamped, 90, 52, "已捐献", 20, -0.2),
        ("gh/jsgh_icon1", offering, "添砖加瓦", WOOD, icons.coin), ("gh/jsgh_icon2", offering, "修缮厅堂", GREEN, icons.jade_disc),
        ("gh/jsgh_icon3", offering, "大兴土木", PURPLE, icons.gem),
        ("gh/gh_bg6", ui.panel, 600, 376), ("gh/gh_bg7", task_row), ("gh/gh_tibox1", ui.plate, 220, 40, "公会任务", 21),
    ]
    for number, colour in enumerate((WOOD, GREEN, INDIGO, CINNABAR), 1):
        for state, (opened, ready) in enumerate(((False, False), (False, True), (True, False)), 1):
            yield f"gh/jsgh_box{number}_{state}", donation_chest, colour, opened, ready
    for number, thing in enumerate((icons.coin, icons.person, icons.blade, icons.cup, icons.pouch, icons.ore, icons.chest, icons.drum), 1):
        yield f"gh/gh_hyrw{number}", icons.picture, thing, 54


def make(out):
    for name, draw, *values in (*list_and_page(), *donations_and_tasks()):
        save(draw(*values), out / "globalres/new_ui" / f"{name}.png")
