"""The screens of the campaign and of the modes: their tiles, panels, buttons and marks."""
import math

from PIL import Image

from art import icons, regions, town, ui
from art.lettering import letters
from art.palette import *
from art.regions import MOODS
from art.shapes import Sheet, glow, save

GREEN, GREY = ui.TONES["green"], ui.TONES["grey"]


def laid(ground, *parts):
    """Each part is a sheet and the place of its top left corner."""
    for sheet, x, y in parts:
        ground.c.set_source_surface(sheet.c.get_target(), x, y), ground.c.paint()
    return ground


def standing(draw, x, y, scale):
    def paint(c):
        c.save(), c.translate(x, y), c.scale(scale, scale), town.blot(c, 0, 0, 44, 8), draw(c), c.restore()
    return paint


def thing(draw, *values):
    """An icon as a place in a landscape."""
    def paint(c):
        c.translate(-28, -54), c.scale(0.56, 0.56), draw(c, *values)
    return paint


def three_towers(c):
    for x, y, size in ((-26, -8, 0.6), (27, -4, 0.66), (0, 2, 0.8)):
        standing(regions.pagoda, x, y, size)(c)


def tile(name, motto, mood, draw, seed):
    """A framed view above its name."""
    picture = ui.panel(192, 304).image()
    picture.paste(regions.view(164, 204, MOODS[mood], seed, standing(draw, 82, 178, 1.8)), (14, 13))
    top = laid(Sheet(192, 304), (ui.plate(168, 42, name, 23), 12, 208))
    ui.box(top.c, 14, 13, 164, 196, 1), ui.stroke(top.c, GOLD, 1.4)
    letters(top.c, motto, 96, 267, 14, PAPER)
    return Image.alpha_composite(picture, top.image())


def round_button(draw, name="", size=58, colour=LACQUER):
    sheet = Sheet(size, size)
    c, middle = sheet.c, size / 2
    c.arc(middle, middle + 1.5, middle - 2, 0, math.tau), sheet.fill((0, 0, 0), 0.35)
    c.set_source(glow(middle * 0.7, middle * 0.6, size * 0.8, [(0, lighter(colour, 0.25)), (1, darker(colour, 0.35))]))
    c.arc(middle, middle, middle - 3.5, 0, math.tau), c.fill_preserve(), ui.gilded(c, 0, 0, size, size, 2.2)
    inner = round(size * 0.66)
    laid(sheet, (icons.picture(draw, inner), (size - inner) / 2, size * (0.09 if name else 0.17)))
    if name:
        ui.label(c, name, middle, size - 11, 15)
    return sheet


def back_arrow(c):
    icons.polygon(c, (10, 50), (48, 14), (48, 36), (88, 36), (88, 64), (48, 64), (48, 86)), icons.solid(c, GOLD, line=5)


def wedge(width, height, colour=GOLD):
    """Points to the left."""
    sheet = Sheet(width, height)
    sheet.c.scale(width / 100, height / 100)
    icons.polygon(sheet.c, (14, 50), (84, 10), (68, 50), (84, 90)), icons.solid(sheet.c, colour, line=6)
    return sheet


def star(c, x=50, y=52, size=48, line=4):
    icons.polygon(c, *[(x + size * (0.45 if n % 2 else 1) * math.sin(n * math.pi / 5),
                        y - size * (0.45 if n % 2 else 1) * math.cos(n * math.pi / 5)) for n in range(10)])
    c.set_source(glow(x - size / 6, y - size / 5, size, [(0, rgb("fff6c0")), (1, rgb("f0a828"))])), c.fill_preserve()
    ui.stroke(c, rgb("33100a"), line)


def star_of_three(place):
    sheet = Sheet(66, 22)
    star(sheet.c, 12 + 21 * place, 12, 10.5, 1.2)
    return sheet


def seal(text, colour=CINNABAR, size=17):
    width = round(size * len(text) + 16)
    sheet = Sheet(width + 6, size * 2 + 10)
    c = sheet.c
    c.translate(width / 2 + 3, size + 5), c.rotate(-0.16)
    ui.box(c, -width / 2 + 2, -size * 0.78, width - 4, size * 1.56, 4), sheet.fill(colour, 0.88, True), ui.stroke(c, lighter(colour, 0.55), 1.6)
    letters(c, text, 0, 0, size, SILK, weight=0.06)
    return sheet


def titled(width, height, name, *parts):
    return laid(ui.panel(width, height), *parts, (ui.plate(180, 36, name, 20), width / 2 - 90, 8))


def stage_sheet():
    """Silk behind a stage's name and enemies; its middle is the rule below the name."""
    sheet = laid(Sheet(390, 320), (ui.silk(372, 190), 17, 127))
    sheet.c.rectangle(28, 160, 250, 1), sheet.fill(BRONZE)
    return sheet


def shade(width, height, alpha):
    sheet = Sheet(width, height)
    sheet.paint(INK, alpha)
    return sheet


def floor_box():
    sheet = laid(Sheet(260, 480), (shade(260, 480, 0.66), 0, 0), (shade(102, 480, 0.4), 0, 0))
    for x in (0, 101):
        sheet.c.rectangle(x, 0, 1.2, 480), sheet.fill(GOLD, 0.6)
    ui.label(sheet.c, "本层掉落", 180, 226, 15)
    return sheet


def floor_frame():
    sheet = Sheet(98, 54)
    ui.box(sheet.c, 1.5, 1.5, 95, 51), sheet.fill(CINNABAR, 0.55, True), ui.gilded(sheet.c, 0, 0, 98, 54, 2)
    return sheet


def backdrop(mood, seed, paint=None):
    return Image.eval(regions.view(960, 540, MOODS[mood], seed, paint, 0.5), lambda value: value * 0.62)


def campaign():
    for number, name in ((1, "列国争雄"), (2, "争雄·精锐"), (4, "诸城攻略")):
        yield f"battle/battle_til{number}", laid(Sheet(184, 50), (ui.plate(176, 42, name, 22), 6, 6))
    yield "battle/flippage1", wedge(34, 40)
    yield "battle/flippage2", wedge(34, 40, GREY)
    yield "battle/flippage3", round_button(back_arrow, size=52)
    yield "battle/flippage_bg1", ui.inset(108, 30, 0.75)
    yield "battle/flippage_bg2", ui.inset(100, 24, 0.55)
    yield "battle/battle_icon1", round_button(icons.blade, "普通", colour=GREEN)
    yield "battle/battle_icon2", round_button(icons.axe, "精锐")
    yield "zmzy/bbwy_icon1", round_button(icons.chest, "宝箱", 62)
    yield "battle/goodbox1", round_button(icons.sack, "征收", 62)
    for place in range(3):
        yield f"battle/s{place + 1}", star_of_three(place)
    yield "battle/battle_line2", stage_sheet()
    yield "battle/battle_bg6", ui.inset(116, 26, 0.8)
    yield "battle/battle_bg7", ui.inset(112, 24, 0.6)
    yield "battle/battle_bg8", laid(ui.button(84, 34, "gold"), (ui.caption("条件", 14), 25, 11))  # below the stars on its edge
    yield "battle/battle_arrow2", wedge(20, 28)
    yield "battle/battle_xyb", round_button(icons.drum, "出征", 72, CINNABAR)
    yield "battle/battle_sbg1", titled(344, 366, "得星条件", (ui.silk(304, 236), 20, 50))
    for name, title in (("battle/battle_sbg2", "集星宝箱"), ("battle/battle_sbg4", "征收"), ("zmzy/bbwy_bg2", "章回宝箱")):
        yield name, titled(518, 392, title)
    for name, text, colour in (("battle_txt1", "已领取", GREEN), ("battle_txt2", "未达成", GREY), ("zs1_icon", "已征收", GREEN),
                               ("zs2_icon", "未攻克", GREY), ("icon_tuguan1", "通关", CINNABAR)):
        yield f"battle/{name}", seal(text, colour)
    yield "battle/zs_icon", seal("已得", GREEN, 13)


def challenges():
    for number, entry in enumerate((("章回", "旧战重温 另有所获", "dusk", regions.beacon), ("登塔", "层层而上 步步为营", "night", regions.pagoda),
                                    ("高狼城", "攻下一郭 便守一郭", "snow", regions.city), ("心魔台", "镜中之人 是你自己", "crags", thing(icons.mirror)),
                                    ("列国试炼", "一国一塔 各有所长", "river", three_towers), ("诸侯会战", "六国兵马 会于一野", "autumn", thing(icons.drum))), 1):
        yield f"zmzy/xzsc_tit{number}", tile(*entry, number)
    for number, entry in enumerate((("四方平乱", "流寇溃兵 随处可遇", "autumn", regions.village), ("诸城攻略", "取城池 收税赋", "spring", regions.city),
                                    ("精锐之师", "众人合力 破一强军", "desert", thing(icons.cuirass)),
                                    ("天下舆图", "行走诸城 争夺据点", "coast", regions.beacon)), 1):
        yield f"ppk/big_tit{number}", tile(*entry, 10 + number)
    for number, entry in enumerate((("护粮", "得铜钱与伤药", "desert", thing(icons.sack)), ("夺矿", "得锻造之材", "crags", thing(icons.ore)),
                                    ("练兵", "得经验果与英雄令", "spring", thing(icons.drum)), ("秋猎", "得皮革", "autumn", regions.forest)), 1):
        yield f"daily/daily_gk{number}", tile(*entry, 20 + number)
        yield f"daily/daily_txt{number}", ui.plate(200, 40, "每日历练", 21)
    for number, (name, tone) in enumerate(zip("易难险绝", ("green", "blue", "gold", "red")), 1):
        yield f"daily/daily_icon{number}", round_button(lambda c: ui.label(c, name, 50, 56, 62), size=92, colour=ui.TONES[tone])
    yield "daily/daily_bg1", laid(ui.panel(520, 300), (ui.inset(470, 112, 0.35), 25, 104))
    yield "img_global/global_ph_icon6", round_button(icons.token, "兑换")
    yield "img_global/heroz_txt2", ui.plate(220, 44, "扫荡所得", 23)
    yield "img_global/heroz_txtbg4", ui.inset(344, 36, 0.85)
    yield "zmzy/bbwy_txt1", ui.plate(180, 44, "章回", 24)
    yield "zmzy/bbwy_bg1", laid(ui.panel(452, 316), (ui.silk(388, 144), 32, 90), (ui.plate(170, 36), 45, 20))
    yield "zmzy/bbwy_bg3", laid(ui.panel(380, 100), (icons.picture(icons.warning, 44), 34, 28))
    yield "zmzy/bbwy_icon2", seal("已完成", size=20)
    yield "ppk/big_random", ui.panel(630, 140)


def tower_and_cities():
    yield "tower/title_txt208", laid(Sheet(160, 50), (ui.plate(150, 42, "登塔", 23), 6, 5))
    yield "tower/main_ui_bg10", laid(Sheet(96, 36), (ui.inset(84, 26, 0.75), 12, 6), (icons.picture(icons.token, 36), 0, 0))
    yield "tower/ui_return", round_button(back_arrow, size=52)
    yield "tower/tower_line1", ui.divider(90, 2)
    yield "tower/tower_line2", ui.divider(160)
    yield "tower/summon_ban10", ui.button(96, 38, "gold")
    yield "tower/tower_box_bg1", floor_box()
    yield "tower/tower_bb1", laid(Sheet(158, 92), (ui.plate(154, 60), 3, 16))
    yield "tower/tower_bb2", shade(108, 58, 0.45)
    yield "tower/tower_st1", floor_frame()
    yield "tower/tower_ban1", ui.button(140, 42, caption="挑战")
    yield "tower/tower_ban2", ui.button(140, 42, "green")
    yield "city/map_icon100", round_button(icons.jade_disc, "商铺")
    yield "city/war_city_icon3", round_button(icons.pouch, "城赋", 62)
    yield "city/gjgk_bg1", laid(ui.panel(560, 170), (ui.silk(350, 94), 170, 48))
    yield "city/gjgk_bg2", laid(ui.panel(580, 190), (ui.plate(112, 26, "战利所得", 14), 28, 12))
    yield "city/gjgk_bg3", ui.inset(34, 112, 0.8)
    yield "city/jd_box1", laid(Sheet(380, 84), (ui.silk(356, 36, SILK), 24, 17))
    for number, pressed in ((1, False), (2, True)):
        yield f"city/jd_ban1_{number}", ui.button(96, 38, pressed=pressed)
        yield f"city/jd_txt1_{number}", ui.caption("挑战", 18, pressed)
        yield f"city/jd_txt1_{number + 6}", ui.caption("扫荡", 18, pressed)


def make(out):
    folder = out / "globalres"
    for name, picture in (*campaign(), *challenges()):
        save(picture, folder / "new_ui" / f"{name}.png")
    for name, picture in tower_and_cities():
        save(picture, folder / "img_ui" / f"{name}.png")
    save(backdrop("river", 31), folder / "new_ui/main/xc_bg1.jpg")
    save(backdrop("dusk", 32), folder / "new_ui/main/xc_bg2.jpg")
    save(backdrop("night", 33, standing(regions.pagoda, 400, 450, 2.9)), folder / "img_ui/tower/tower_bg.jpg")
