"""The ranking boards, the expedition, the trial and the great battle."""
import io
import math

import cairo

from art import icons, scenery, town, ui
from art.lettering import column, letters
from art.palette import *
from art.scenery import Landscape
from art.shapes import Sheet, glow, gradient, save
from screens.hub import GREEN, PURPLE, medal
from screens.shared import inlaid_panel, inlay, lay, on, written

# Skies from the top down, and the colour of the land below them.
DAWN = ([rgb("5f8fa8"), rgb("d9d8b8"), rgb("f1d9a6")], rgb("4f7a5e"))
DUSK = ([rgb("3a2c55"), rgb("b9563a"), rgb("f0b060")], rgb("4a3038"))
FROST = ([rgb("44608a"), rgb("a9c2d6"), rgb("e8eef0")], rgb("6f86a0"))
TIDE = ([rgb("2f5f78"), rgb("86b8b8"), rgb("dfe8d0")], rgb("35606a"))
# Name, weather, roofs and floors of each country's tower.
COUNTRIES = [("听风塔", DAWN, town.TEAL, 4), ("踏雪楼", FROST, town.SLATE, 5), ("观潮阁", TIDE, town.GLAZE, 3), ("流火台", DUSK, CINNABAR, 3)]


def landscape(w, h, weather, seed, front=None):
    sky, land = weather
    view = Landscape(w, h)
    view.sky(list(zip((0, 0.5, 0.8), sky)), seed)
    view.disc(w * 0.72, h * 0.24, min(w, h) * 0.06, rgb("ffe9b8"))
    for step, base in enumerate((0.52, 0.68, 0.86)):
        view.ridge(h * base, h * (0.16 - 0.04 * step), mix(sky[1], land, 0.45 + 0.27 * step), mix(sky[2], land, 0.3 * step), seed + step, 3 + step)
    if front:
        view.draw(front)
    return view.picture()


def framed(sheet, picture, x, y, radius=6):
    """Lays a painting on the sheet, in a rim of gold."""
    file = io.BytesIO()
    picture.save(file, "png", compress_level=0), file.seek(0)
    c = sheet.c
    ui.box(c, x, y, *picture.size, radius), c.set_source_surface(cairo.ImageSurface.create_from_png(file), x, y), c.fill_preserve()
    ui.stroke(c, INK, 4.5)
    ui.box(c, x, y, *picture.size, radius), ui.gilded(c, x, y, *picture.size, 2.4)
    return sheet


def shade_below(sheet, x, y, w, h, alpha=0.8):
    sheet.c.rectangle(x, y, w, h)
    sheet.c.set_source(gradient((0, y, 0, y + h), [(0, INK, 0), (0.35, INK, alpha * 0.8), (1, INK, alpha)])), sheet.c.fill()
    return sheet


def pagoda(c, x, y, scale, roofs, floors):
    c.save()
    c.translate(x, y), c.scale(scale, scale)
    town.hall(c, 0, town.terrace(c, 0, 0, 40, 8), 27, roofs, floors, 17, 3, 0.86)
    c.restore()


def banners(c, places, size, colour):
    for x, y in places:
        town.stick(c, x, y, x, y - size, size / 28, BARK)
        icons.polygon(c, (x, y - size), (x + size * 0.42, y - size * 0.86), (x, y - size * 0.64))
        c.set_source_rgb(*colour), c.fill()


def camp(c, x, y, size, colour):
    """Tents under their banners."""
    banners(c, [(x + size * dx, y - size * 0.1) for dx in (-1.05, -0.35, 0.4, 1.0)], size * 1.25, colour)
    for dx, half in ((-0.7, 0.42), (0.7, 0.42), (0, 0.56)):
        px, r = x + dx * size, half * size
        icons.polygon(c, (px - r, y), (px - r * 0.85, y - r * 0.7), (px, y - r * 1.45), (px + r * 0.85, y - r * 0.7), (px + r, y))
        town.inked(c, PAPER, px - r, y - r, px + r, y)
        town.arch(c, px, y, r * 0.24, r * 0.62)


def gate(c, x, y, size):
    scenery.gatehouse(c, x, y, size, rgb("8d8672"), rgb("39434f"), rgb("ffd9a0"))


def rosette(place):
    sheet = Sheet(44, 48)
    c = sheet.c
    metal = (rgb("f0c040"), rgb("c5ced4"), rgb("c47f45"))[place - 1]
    for side in (-1, 1):
        icons.polygon(c, (22, 24), (22 + side * 13, 28), (22 + side * 15, 46), (22 + side * 8, 42), (22 + side * 3, 47)), sheet.fill(CINNABAR)
    icons.polygon(c, *((22 + math.cos(n * math.pi / 12) * (19 - n % 2 * 3), 21 + math.sin(n * math.pi / 12) * (19 - n % 2 * 3)) for n in range(24)))
    icons.solid(c, metal, 4, 2, 40, 40, 1.2)
    c.arc(22, 21, 12.5, 0, math.tau), ui.stroke(c, darker(metal, 0.45), 1)
    return written(sheet, str(place), 22, 21, 22, rgb("fffaf0"), weight=0.09)


def stamp(text, size=54):
    sheet = Sheet(size, size)
    c = sheet.c
    c.translate(size / 2, size / 2), c.rotate(-0.22)
    c.arc(0, 0, size / 2 - 3, 0, math.tau), sheet.fill(rgb("a82818"), 0.93, keep=True), ui.stroke(c, SILK, 1.6)
    letters(c, text, 0, 0, size * 0.36, SILK, weight=0.07)
    return sheet


def chest(size, colour, opened=False, shines=False):
    sheet = Sheet(size, size)
    if shines:
        sheet.c.set_source(glow(size / 2, size / 2, size / 2, [(0.4, rgb("fff0a0"), 1), (1, rgb("ffc040"), 0)])), sheet.c.paint()
    if not opened:
        return on(sheet, icons.chest, size / 2, size / 2, size * 0.95, colour)
    c = sheet.c
    c.scale(size / 100, size / 100)
    icons.polygon(c, (18, 50), (24, 16), (76, 16), (82, 50)), icons.solid(c, darker(colour, 0.35))
    icons.polygon(c, (14, 56), (20, 46), (80, 46), (86, 56)), icons.solid(c, INK)
    c.rectangle(14, 56, 72, 30), icons.solid(c, colour)
    for x in (24, 70):
        c.rectangle(x, 56, 6, 30), icons.solid(c, BRONZE, line=1.5)
    return sheet


# --- Boards

def header(score, left=49):
    sheet = Sheet(430, 22)
    for text, x in (("名次", 0), ("主君", 141), (score, 331)):
        ui.label(sheet.c, text, left + x, 11, 16)
    return sheet


def side_tab(chosen):
    return ui.tab(56, 56, chosen)


def tab_caption(text, chosen):
    sheet = Sheet(48, 26)
    letters(sheet.c, text, 24, 12, 19, CINNABAR if chosen else BARK, weight=0.07)
    return sheet


def boards():
    yield "img_global/global_ph_bg1", ui.panel, 580, 392, 50
    yield "img_global/global_ph_bg2", ui.silk, 430, 62, SILK
    yield "img_global/global_ph_bg3", ui.panel, 450, 396
    for number, text in {2: "英雄榜", 4: "战力榜", 8: "征战榜", 81: "登塔榜", 10: "充值榜"}.items():
        yield f"img_global/global_ph_txt{number}", ui.plate, 200, 36, text, 22
    yield "img_global/global_ph_txt1", header, "积分", 45  # the boards that share it differ by 9
    for number, text in {5: "战力", 9: "星数", 82: "层数", 11: "充值"}.items():
        yield f"img_global/global_ph_txt{number}", header, text
    for place in (1, 2, 3):
        yield f"img_global/global_ph_icon{place}", rosette, place
        yield f"battle/battle_tx{place}", rosette, place
    for name in ("img_global/global_ph_icon4", "zmzy/gj_icon2"):
        yield name, medal, (54, 56), INDIGO, "排行", icons.medal
    for name in ("img_global/global_ph_icon5", "pvp/pvp_ban3"):
        yield name, medal, (54, 56), GREEN, "奖励", icons.scroll
    yield "pvp/pvp_ban5", medal, (54, 56), CINNABAR, "领奖", icons.chest
    for chosen in (False, True):
        yield f"img_global/global_ban{19 + chosen}", side_tab, chosen
        for *numbers, text in ((5, 6, "战力"), (9, 10, "征战"), (91, 100, "登塔")):
            yield f"img_text/imgtxt1_{numbers[chosen]}", tab_caption, text, chosen


# --- The expedition

def mode_card(name, line, weather, front):
    sheet = framed(Sheet(188, 296), landscape(180, 288, weather, 7, front), 4, 4)
    shade_below(sheet, 6, 206, 176, 84)
    ui.label(sheet.c, name, 94, 244, 30)
    return written(sheet, line, 94, 274, 15)


def duel_stage(c):
    banners(c, [(22, 200), (140, 200)], 100, CINNABAR)
    floor = town.terrace(c, 90, 214, 74, 20, 12, 16)
    c.translate(53, floor - 67), c.scale(0.74, 0.74), icons.drum(c)


def road():
    sheet = lay(ui.panel(560, 388), ui.plate(220, 40, "过关斩将", 25), 280, 36)
    framed(sheet, landscape(524, 284, DAWN, 21), 18, 86, 3)
    return lay(sheet, written(ui.inset(146, 22, 0.75), "两关皆过 重进续战", 73, 11, 15), 280, 290)  # not the next day


def padded(picture, width, height, y):
    sheet = Sheet(width, height)
    sheet.c.set_source_surface(picture.surface, (width - picture.width) // 2, y), sheet.c.paint()
    return sheet


def tag(text):
    return written(ui.inset(80, 22, 0.75), text, 40, 11, 16)


def level(weather, front):
    return framed(Sheet(158, 128), landscape(150, 120, weather, 4, front), 4, 4)


def expedition():
    yield "pvp/pvp_tit1", mode_card, "过关斩将", "一路远征 步步强敌", DAWN, lambda c: gate(c, 90, 212, 104)
    yield "pvp/pvp_tit2", mode_card, "擂台", "布下守阵 静候挑战", DUSK, duel_stage
    yield "daily/stalker_bg1", road
    yield "img_global/global_ph_txt3", padded, written(ui.inset(120, 22, 0.75), "点选关卡出战", 60, 11, 16), 120, 48, 0
    yield "daily/stalker_bg2", padded, ui.plate(140, 40), 140, 46, 6
    yield "daily/stalker_gk1", level, TIDE, lambda c: camp(c, 75, 106, 46, INDIGO)
    yield "daily/stalker_gk2", level, DUSK, lambda c: camp(c, 75, 106, 46, CINNABAR)
    yield "daily/stalker_xz1", chest, 58, rgb("3d7358")
    yield "daily/stalker_xz2", chest, 58, rgb("8c3324")
    yield "daily/stalker_xz3", chest, 58, WOOD, True
    yield "daily/stalker_txt1", tag, "前关之赏"
    yield "daily/stalker_txt2", tag, "后关之赏"
    yield "daily/stalker_txt3", stamp, "已破", 72
    yield "daily/stalker_txt4", ui.plate, 200, 38, "过关可得", 20


# --- The trial

def card(surface):
    sheet = Sheet(300, 300)
    sheet.c.set_source_surface(ui.panel(212, 282, 0, surface).surface, 44, 6), sheet.c.paint()
    sheet.c.set_source(glow(150, 120, 92, [(0, rgb("ffe9b8"), 0.55), (1, rgb("ffe9b8"), 0)])), sheet.c.paint()
    return sheet


def tower(roofs, floors):
    sheet = Sheet(200, 280)
    pagoda(sheet.c, 100, 182, {3: 1.7, 4: 1.45, 5: 1.25}[floors], roofs, floors)
    return sheet


def name_scroll(text):
    sheet = Sheet(30, 84)
    column(sheet.c, text, 15, 15, 24, INK, weight=0.07)
    return sheet


def hanging_slip():
    sheet = Sheet(38, 150)
    return inlay(sheet, (0, 2, 38, 100), SILK)


def footing():
    """Darkens the card behind its lowest line."""
    sheet = Sheet(180, 90)
    ui.box(sheet.c, 6, 1, 168, 24, 12), sheet.fill(INK, 0.6)
    return sheet


def heading(text, width):
    sheet = Sheet(width, 44)
    sheet.c.rectangle(0, 2, width, 40)
    sheet.c.set_source(gradient((0, 0, width, 0), [(0, INK, 0.85), (0.8, INK, 0.7), (1, INK, 0)])), sheet.c.fill()
    ui.label(sheet.c, text, 14 + 14 * len(text), 22, 28)
    return sheet


def storeys(roofs, floors):
    sheet = Sheet(72, 150)
    ui.box(sheet.c, 1, 1, 70, 148, 8), sheet.fill(INK, 0.6, keep=True), ui.gilded(sheet.c, 0, 0, 72, 150, 1.6)
    pagoda(sheet.c, 36, 122, 0.82, roofs, floors)
    return sheet


def padlock():
    sheet = Sheet(32, 36)
    c = sheet.c
    c.arc(16, 15, 8, math.pi, math.tau), sheet.line(INK, 6, keep=True), sheet.line(STEEL, 3.4)
    ui.box(c, 4, 15, 24, 18, 3), icons.solid(c, GOLD, 4, 15, 28, 33, 1.4)
    c.arc(16, 23, 2.6, 0, math.tau), sheet.fill(INK)
    return sheet


def dark_valley(c):
    """For the names of the first killers to stand on."""
    c.set_source(gradient((0, 290, 0, 420), [(0, INK, 0), (1, INK, 0.75)])), c.paint()


def trial():
    yield "img_global/heroz_bg1", card, INDIGO
    yield "img_global/heroz_bg2", card, rgb("4a4642")
    yield "img_global/heroz_txtbg1", hanging_slip
    yield "img_global/heroz_txtbg2", footing
    yield "img_global/heroz_txtbg3", ui.inset, 216, 32, 0.8
    yield "img_global/star_gjb", star
    for number, (name, weather, roofs, floors) in enumerate(COUNTRIES, 1):
        yield f"zmzy/gj_{number}", tower, roofs, floors
        yield f"zmzy/gjsl_txt{number}", name_scroll, name
        yield f"zmzy/gjb_txt{number}", heading, name, 250
        yield f"zmzy/gjjl_txt{number}", ui.plate, 200, 36, name, 22
    for number, roofs in enumerate((town.TEAL, town.GLAZE, CINNABAR), 1):
        yield f"zmzy/gj_jd{number}", storeys, roofs, 4 + number
    yield "zmzy/gj_txt1", heading, "列国试炼", 190
    yield "zmzy/gj_txt2", heading, "域外试炼", 190
    yield "zmzy/gj_ban1", ui.button, 78, 36, "gold", False, "奖励", 19
    yield "zmzy/gj_ban2", ui.button, 78, 36, "red", False, "挑战", 19
    yield "zmzy/gj_ban3", medal, (54, 56), GREEN, "列国", icons.arrows
    yield "zmzy/gj_ban4", medal, (54, 56), PURPLE, "域外", icons.arrows
    yield "zmzy/gj_icon1", icons.picture, icons.token, 20, "盟", GOLD
    yield "zmzy/gj_icon3", stamp, "通过"
    yield "zmzy/gj_icon4", padlock
    yield "zmzy/gj_box1", chest, 52, rgb("8c3324")
    yield "zmzy/gj_box2", chest, 60, CINNABAR, False, True
    yield "zmzy/gj_box3", chest, 52, WOOD, True
    yield "zmzy/gj_bg3", ui.panel, 616, 384, 38
    yield "battle/battle_phb1", ui.panel, 336, 340, 24
    yield "battle/battle_phb2", ui.silk, 290, 70, SILK
    yield "battle/battle_phb3", ui.inset, 286, 64, 0.6


def star():
    sheet = Sheet(22, 22)
    icons.polygon(sheet.c, *((11 + math.sin(n * math.pi / 5) * (10 - n % 2 * 5.5), 12 - math.cos(n * math.pi / 5) * (10 - n % 2 * 5.5)) for n in range(10)))
    icons.solid(sheet.c, rgb("f0c040"), 2, 2, 20, 20, 1.2)
    return sheet


# --- The great battle

def field(name, weather, seed):
    def armies(c):
        camp(c, 120, 156, 40, CINNABAR), camp(c, 400, 150, 34, INDIGO)
    sheet = framed(Sheet(530, 306), landscape(522, 290, weather, seed, armies), 4, 12)  # below the count of tries
    shade_below(sheet, 6, 140, 518, 160, 0.85)
    ui.label(sheet.c, name, 265, 52, 36)
    return sheet


def great_battle():
    yield "zmzy/zmzy_bg1", ui.panel, 600, 360
    yield "battle/battle_sbg3", inlaid_panel, 400, 312, (38, 52, 324, 104), SILK
    yield "zmzy/zmzy_tit1", ui.plate, 200, 34, "诸侯会战", 21
    yield "zmzy/zmzy_tit2", ui.plate, 120, 28, "战利所得", 16
    yield "zmzy/zmzy_img1", field, "烽原之会", DUSK, 31
    yield "zmzy/zmzy_img2", field, "沅水之会", TIDE, 36
    yield "zmzy/zmzy_ban1", medal, (84, 86), CINNABAR, "挑战", icons.drum
    for number, text in enumerate(("初阵", "鏖战", "决胜"), 1):
        yield f"zmzy/zmzy_gd{number}", ui.plate, 160, 38, text, 22


def make(out):
    folder = out / "globalres/new_ui"
    for recipes in (boards(), expedition(), trial(), great_battle()):
        for name, draw, *values in recipes:
            save(draw(*values), folder / f"{name}.png")
    save(landscape(940, 480, TIDE, 44), folder / "main/xc_bg3.jpg")
    for number, weather in enumerate((FROST, DUSK), 1):
        save(landscape(940, 480, weather, 40 + number, dark_valley), folder / f"zmzy/gjsl_bg{number}.jpg")
