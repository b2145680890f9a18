"""Pictures of the screens around a battle: line-up, panels, menus, dialogues, the round's banner and the result."""
import math

import cairo

from art import icons, ui
from art.lettering import letters, measure
from art.palette import *
from art.scenery import Landscape, flame, pine, tower
from art.shapes import Sheet, glow, gradient, save
from screens.shared import ink_band, lay

SIDES = {1: rgb("3f7a4e"), 2: rgb("a8702a"), 3: rgb("3a6f9c")}  # own, friends, enemies
BARS = {"hp": (rgb("d8402c"), "血"), "mp": (rgb("3f86d0"), "法"), "sp": (rgb("d09a30"), "气"), "hj": (rgb("b9c3ca"), "甲")}


def written(sheet, text, x, y, size):
    ui.label(sheet.c, text, x, y, size)
    return sheet


def unit_panel(w, h, side=0, bottom=0):
    """A strip of the side's colour for the name, dark ground for the bars. bottom: height of a last row for the terrain."""
    sheet = Sheet(w, h)
    c = sheet.c
    colour = SIDES.get(side, BRONZE)
    c.rectangle(0, 2, w - 4, h - 2)
    c.set_source(gradient((0, 0, w, 0), [(0, (0.07, 0.05, 0.05), 0.86), (0.85, (0.07, 0.05, 0.05), 0.8), (1, (0.07, 0.05, 0.05), 0.3)])), c.fill()
    c.rectangle(0, 2, w - 4, 24)
    c.set_source(gradient((0, 0, w, 0), [(0, colour, 0.95), (0.7, darker(colour, 0.35), 0.8), (1, darker(colour, 0.5), 0.15)])), c.fill()
    for y in [2, 26] + ([h - bottom] if bottom else []):
        c.rectangle(0, y, w - 4, 1), c.set_source(gradient((0, 0, w, 0), [(0, GOLD, 0.9), (1, GOLD, 0.1)])), c.fill()
    return sheet


def drop(kind, size=24):
    """A round badge that names a bar."""
    colour, text = BARS[kind]
    sheet = Sheet(size, size)
    c = sheet.c
    c.save(), c.scale(size / 100, size / 100), icons.disc(c, 50, 50, 43, colour, 7), c.restore()
    return written(sheet, text, size / 2, size / 2 - 0.5, size * 0.58)


def filled(w, h, colour):
    """The content of a bar, drawn out from its left end."""
    sheet = Sheet(w, h)
    sheet.c.rectangle(0, 0, w, h)
    sheet.c.set_source(gradient((0, 0, 0, h), [(0, lighter(colour, 0.45)), (0.45, colour), (1, darker(colour, 0.4))])), sheet.c.fill()
    return sheet


def ribbon(w, h, part="middle", tone=PAPER):
    """A band of paper; its ends are pictures of their own, the middle is drawn out."""
    sheet = Sheet(w, h)
    c = sheet.c
    if part == "middle":
        c.rectangle(0, 2, w, h - 4)
    else:
        a, b = (w, 0) if part == "left" else (0, w)
        way = 1 if part == "left" else -1
        c.move_to(a, 2), c.line_to(b + way * 3, 2), c.line_to(b + way * 9, h / 2), c.line_to(b + way * 3, h - 2), c.line_to(a, h - 2), c.close_path()
    c.set_source(gradient((0, 0, 0, h), [(0, lighter(tone, 0.35)), (1, darker(tone, 0.08))])), c.fill()
    for y in (3.5, h - 5):
        c.rectangle(0 if part != "left" else 10, y, w if part == "middle" else w - 10, 1.2), c.set_source_rgba(*BRONZE, 0.9), c.fill()
    return sheet


def medal(draw, caption="", size=56, tone=LACQUER, dim=False, **values):
    """A round lacquer button with a picture, and its name below the rim."""
    sheet = Sheet(size, size)
    c = sheet.c
    middle, radius = size / 2, size / 2 - 3
    c.arc(middle, middle + 1.5, radius + 1.2, 0, math.tau), c.set_source_rgba(0, 0, 0, 0.35), c.fill()
    tone = mix(tone, rgb("6c6660"), 0.75) if dim else tone
    c.arc(middle, middle, radius, 0, math.tau)
    c.set_source(glow(middle - radius * 0.4, middle - radius * 0.5, radius * 1.8, [(0, lighter(tone, 0.35)), (1, darker(tone, 0.35))])), c.fill_preserve(), ui.gilded(c, 0, 0, size, size, 2.4)
    if draw:
        share = 0.62 if caption else 0.74
        c.save(), c.translate(middle - size * share / 2, size * (0.06 if caption else 0.13)), c.scale(size * share / 100, size * share / 100), draw(c, **values), c.restore()
    if dim:
        c.arc(middle, middle, radius - 1, 0, math.tau), c.set_source_rgba(0.3, 0.28, 0.26, 0.55), c.fill()
    if caption:
        written(sheet, caption, middle, size * (0.76 if draw else 0.48), size * (0.29 if draw else 0.38 if len(caption) == 2 else 0.55))
    return sheet


def menu_tab(size=50):
    """Its right half slides off the screen, so the name stands in the left one."""
    sheet = Sheet(size, size)
    c = sheet.c
    c.arc(12, 13, 10, math.pi, math.pi * 1.5), c.line_to(size + 4, 3), c.line_to(size + 4, size - 3), c.arc(12, size - 13, 10, math.pi / 2, math.pi), c.close_path()
    c.set_source(gradient((0, 0, 0, size), [(0, lighter(LACQUER, 0.3)), (1, darker(LACQUER, 0.35))])), c.fill_preserve(), ui.gilded(c, 0, 0, size, size, 2.4)
    c.save(), c.translate(23, 12), c.scale(0.26, 0.26), earlier(c), c.restore()
    return written(written(sheet, "菜", 14.5, 17, 15), "单", 14.5, 33, 15)


def choice_card():
    """Dark letters name a skill at its head, light ones tell the effect at its foot."""
    sheet = ui.silk(142, 116, SILK)
    ui.box(sheet.c, 5, 89, 132, 21, 2), sheet.fill(darker(LACQUER, 0.45))
    return sheet


def gear(c):
    c.translate(50, 50)
    for tooth in range(8):
        c.save(), c.rotate(tooth * math.tau / 8), c.rectangle(-9, -44, 18, 20), c.restore()
    c.set_source_rgb(*icons.LINE), c.set_line_width(7), c.stroke_preserve(), c.set_source_rgb(*STEEL), c.fill()
    c.arc(0, 0, 29, 0, math.tau), c.set_source_rgb(*lighter(STEEL, 0.2)), c.fill_preserve(), ui.stroke(c, icons.LINE, 4)
    c.arc(0, 0, 11, 0, math.tau), c.set_source_rgb(*icons.LINE), c.fill()


def star(c, colour=GOLD, x=50, y=50, radius=42):
    for corner in range(10):
        turn, far = corner * math.tau / 10 - math.pi / 2, radius * (1 if corner % 2 == 0 else 0.46)
        (c.line_to if corner else c.move_to)(x + math.cos(turn) * far, y + math.sin(turn) * far)
    c.close_path(), c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.set_source_rgb(*rgb("5a2a10")), c.set_line_width(radius * 0.2), c.stroke_preserve()
    c.set_source(gradient((x - radius, y - radius, x + radius * 0.6, y + radius), [(0, lighter(colour, 0.75)), (0.5, colour), (1, darker(colour, 0.35))])), c.fill()


def won_star(size, lean=0.0):
    sheet = Sheet(size, size)
    sheet.c.translate(size / 2, size / 2), sheet.c.rotate(lean)
    star(sheet.c, rgb("f0b63a"), 0, 2, size * 0.43)
    return sheet


def flag(c, colour=CINNABAR):
    c.rectangle(24, 8, 7, 86), c.set_source_rgb(*WOOD), c.fill_preserve(), ui.stroke(c, icons.LINE, 3)
    c.move_to(31, 12), c.curve_to(52, 2, 64, 26, 88, 14), c.line_to(84, 52), c.curve_to(64, 62, 50, 40, 31, 52), c.close_path(), icons.solid(c, colour)


def hourglass(c):
    for y in (12, 88):
        icons.rod(c, 22, y, 78, y, 9, GOLD)
    c.move_to(28, 18), c.line_to(72, 18), c.curve_to(72, 40, 56, 44, 54, 50), c.curve_to(56, 56, 72, 60, 72, 82), c.line_to(28, 82), c.curve_to(28, 60, 44, 56, 46, 50), c.curve_to(44, 44, 28, 40, 28, 18)
    icons.solid(c, rgb("cfe3e6"))
    c.move_to(36, 30), c.line_to(64, 30), c.line_to(50, 47), c.close_path(), c.move_to(34, 80), c.line_to(66, 80), c.line_to(50, 62), c.close_path(), c.set_source_rgb(*rgb("c98f3c")), c.fill()


def chevrons(c, count=1):
    for number in range(count):
        x = 50 + (number - (count - 1) / 2) * 24
        for colour, width in ((icons.LINE, 20), (rgb("ffe08a"), 11)):
            c.move_to(x - 11, 24), c.line_to(x + 13, 50), c.line_to(x - 11, 76), c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND), ui.stroke(c, colour, width)


def earlier(c):
    c.translate(100, 0), c.scale(-1, 1), chevrons(c)


def back_arrow(c):
    for colour, width in ((icons.LINE, 20), (rgb("fff0c8"), 11)):
        c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
        c.move_to(44, 22), c.line_to(20, 44), c.line_to(44, 66), c.move_to(22, 44), c.curve_to(60, 40, 82, 50, 78, 78), ui.stroke(c, colour, width)


def cross(c):
    for colour, width in ((icons.LINE, 20), (rgb("fff0c8"), 11)):
        c.set_line_cap(cairo.LINE_CAP_ROUND)
        c.move_to(26, 26), c.line_to(74, 74), c.move_to(74, 26), c.line_to(26, 74), ui.stroke(c, colour, width)


def hero_ground():
    """Light behind the figure."""
    sheet = Sheet(100, 100)
    ui.box(sheet.c, 2, 2, 96, 96, 5)
    sheet.c.set_source(glow(48, 46, 52, [(0, darker(PAPER, 0.1)), (0.45, mix(PAPER, WOOD, 0.6)), (1, darker(WOOD, 0.3))])), sheet.c.fill()
    return sheet


def hero_frame(quality):
    """Dark behind the bright name, also where a portrait fills the tile."""
    sheet = Sheet(100, 100)
    sheet.c.rectangle(4, 69, 92, 27), sheet.fill(INK, 0.75)
    return lay(sheet, ui.frame(100, quality), 50, 50)


def stamp(text, colour=CINNABAR, size=58):
    """A seal across the picture of a hero."""
    sheet = Sheet(size, size)
    c = sheet.c
    c.translate(size / 2, size / 2), c.rotate(-0.22)
    half = size * 0.34
    ui.box(c, -half, -half * 0.72, half * 2, half * 1.44, 4), c.set_source_rgba(*colour, 0.82), c.fill_preserve(), ui.stroke(c, lighter(colour, 0.5), 2, 0.9)
    return written(sheet, text, 0, -0.5, size * 0.3)


def title(text, size=54, top=rgb("fff2c0"), bottom=rgb("e29a2c"), edge=rgb("6b1a10")):
    """Brushed letters that call out an outcome."""
    sheet = Sheet(math.ceil(measure(text, size)) + 24, math.ceil(size * 1.3))
    letters(sheet.c, text, sheet.width / 2 + 2, sheet.height / 2 + 3, size, INK, edge=INK, edge_width=size * 0.05, weight=0.07)
    letters(sheet.c, text, sheet.width / 2, sheet.height / 2, size, top, bottom, edge=edge, edge_width=size * 0.045, weight=0.065)
    return sheet


def dialogue():
    """What people say stands on the dark ground, their name on the small tag above it, left."""
    sheet = Sheet(596, 118)
    c = sheet.c
    c.rectangle(2, 30, 592, 86), c.set_source(gradient((0, 30, 0, 116), [(0, rgb("3a1612"), 0.93), (1, rgb("160908"), 0.95)])), c.fill()
    ui.clouds(c, 8, 34, 580, 78, rgb("8a5a40"), 0.14)
    ui.box(c, 3, 31, 590, 84, 2), ui.gilded(c, 2, 30, 592, 86, 2), ui.box(c, 7.5, 35.5, 581, 75, 1), ui.stroke(c, GOLD, 0.8, 0.45)
    c.move_to(88, 4), c.line_to(234, 4), c.line_to(242, 17), c.line_to(234, 30), c.line_to(88, 30), c.line_to(80, 17), c.close_path()
    c.set_source(gradient((0, 4, 0, 30), [(0, lighter(PAPER, 0.5)), (1, PAPER)])), c.fill_preserve(), ui.gilded(c, 80, 4, 162, 26, 2)
    return sheet


def narration():
    sheet = Sheet(690, 90)
    sheet.c.rectangle(0, 0, 690, 90)
    sheet.c.set_source(gradient((0, 0, 690, 0), [(0, INK, 0.2), (0.08, INK, 0.88), (0.92, INK, 0.88), (1, INK, 0.2)])), sheet.c.fill()
    sheet.c.rectangle(0, 1, 690, 1.4), sheet.c.set_source(gradient((0, 0, 690, 0), [(0, GOLD, 0), (0.5, GOLD, 1), (1, GOLD, 0)])), sheet.c.fill()
    return sheet


def score_band():
    """The line below the stars: dark letters on paper that fades out."""
    sheet = Sheet(440, 70)
    for y, h, colour, alpha in ((17, 36, lighter(PAPER, 0.4), 0.92), (18, 1.2, BRONZE, 1), (51, 1.2, BRONZE, 1)):
        sheet.c.rectangle(0, y, 440, h), sheet.c.set_source(gradient((0, 0, 440, 0), [(0, colour, 0), (0.12, colour, alpha), (0.88, colour, alpha), (1, colour, 0)])), sheet.c.fill()
    return sheet


def on_band(picture, w, h, rules=True):
    """Ink that fades out to both sides, so that a banner can be read over any map."""
    sheet = ink_band(w, h, 0.72, 1.2 if rules else 0, fade=0.22)
    sheet.c.set_source_surface(picture.surface, (w - picture.width) // 2, (h - picture.height) // 2), sheet.c.paint()
    return sheet


def dais():
    """A hero's feet stand in its middle."""
    sheet = Sheet(68, 28)
    c = sheet.c
    for y, colour in ((16.5, darker(LACQUER, 0.3)), (11.5, CINNABAR)):
        c.save(), c.translate(34, y), c.scale(1, 0.32), c.arc(0, 0, 31, 0, math.tau), c.restore()
        c.set_source(gradient((0, 0, 0, 28), [(0, lighter(colour, 0.15)), (1, darker(colour, 0.35))])), c.fill_preserve(), ui.gilded(c, 0, 0, 68, 28, 1.4)
    return sheet


def home_guard():
    """How the heroes who stay at home help those who fight."""
    sheet = written(ui.panel(430, 250, 34), "留守的附加积分", 215, 23, 20)
    sheet.c.set_source_surface(ui.silk(386, 178, PAPER).surface, 22, 52), sheet.c.paint()
    lines = ("未出战的武将留守后方，为全军助阵。", "麾下武将越多，积分越高；", "留守武将品质越高，积分越高。", "积分每上一档，出战武将便得一级增益。")
    for row, line in enumerate(lines):
        letters(sheet.c, line, 215, 84 + 38 * row, 19, BARK, weight=0.02)
    return sheet


def round_number():
    """The round's number is painted between the letters."""
    sheet = on_band(Sheet(1, 1), 214, 48, False)
    return written(written(sheet, "第", 46, 24, 30), "回合", 168, 24, 30)


def conditions():
    sheet = ui.panel(350, 290, 0)
    for text, y in (("胜利", 61), ("失败", 141)):
        written(sheet, text, 44 + 20, y, 19)
        sheet.c.rectangle(96, y, 210, 1), sheet.c.set_source(gradient((96, 0, 306, 0), [(0, GOLD, 0.8), (1, GOLD, 0)])), sheet.c.fill()
    return written(sheet, "回合上限", 106, 220, 19)


def weather(number, size):
    """1 fair, 2 cloudy, 3 rain, 4 snow, 5 sandstorm."""
    def paint(c):
        if number == 1:
            c.set_source(glow(50, 50, 48, [(0, rgb("ffe9a0")), (0.5, rgb("ffc24a"), 0.7), (1, rgb("ff9a2a"), 0)])), c.arc(50, 50, 48, 0, math.tau), c.fill()
            icons.disc(c, 50, 50, 24, rgb("ffc84a"))
            return
        if number == 5:
            for y, shift in ((28, 0), (50, 12), (72, -6)):
                c.set_line_cap(cairo.LINE_CAP_ROUND)
                for colour, width in ((icons.LINE, 15), (rgb("e2b36a"), 9)):
                    c.move_to(14 + shift, y), c.curve_to(36 + shift, y - 14, 50 + shift, y + 14, 80 + shift * 0.5, y), ui.stroke(c, colour, width)
            return
        for x, y, r in ((34, 46, 18), (54, 36, 23), (72, 48, 16)):
            c.arc(x, y, r, 0, math.tau), c.set_source_rgb(*icons.LINE), c.set_line_width(7), c.stroke()
        for x, y, r in ((34, 46, 18), (54, 36, 23), (72, 48, 16), (52, 52, 14)):
            c.arc(x, y, r, 0, math.tau), c.set_source(gradient((0, 14, 0, 66), [(0, rgb("f4f7f8")), (1, rgb("93a3ae"))])), c.fill()
        for x in (32, 52, 72) if number > 2 else ():
            if number == 3:
                c.move_to(x, 72), c.line_to(x - 7, 92), ui.stroke(c, icons.LINE, 9), c.move_to(x, 72), c.line_to(x - 7, 92), ui.stroke(c, rgb("7cc0f0"), 5)
            else:
                icons.disc(c, x, 82, 7, (1, 1, 1), 3)
    return icons.picture(paint, size)


def weather_banner(number):
    sheet = Sheet(150, 44)
    icon = weather(number, 40)
    sheet.c.set_source_surface(icon.surface, 14, 2), sheet.c.paint()
    return on_band(written(sheet, ("", "天晴", "多云", "降雨", "飘雪", "风沙")[number], 96, 22, 30), 214, 48, False)


def boss(number):
    """A crown over the head of a leader."""
    sheet = Sheet(26, 22)
    c = sheet.c
    colour = (rgb("ffc24a"), rgb("e86a4a"), rgb("b98af0"), rgb("6fb4f0"))[(number - 1) % 4]
    c.move_to(3, 7), c.line_to(8.5, 12), c.line_to(13, 2.5), c.line_to(17.5, 12), c.line_to(23, 7), c.line_to(21, 19), c.line_to(5, 19), c.close_path()
    c.set_line_join(cairo.LINE_JOIN_ROUND), c.set_source_rgb(*icons.LINE), c.set_line_width(3), c.stroke_preserve(), c.set_source(gradient((0, 2, 0, 19), [(0, lighter(colour, 0.6)), (1, darker(colour, 0.15))])), c.fill()
    return sheet


def night_camp():
    """Fires of an army before the battle, under the snow of the passes."""
    land = Landscape(960, 480)
    land.sky([(0, rgb("0e1830")), (0.45, rgb("2b3d5c")), (0.75, rgb("6a7a8c")), (1, rgb("8d9296"))], 31, 0.35, rgb("6f86a4"))
    land.disc(650, 96, 20, rgb("e8ecdc"), 6)
    land.ridge(215, 46, rgb("5d718c"), rgb("8f9cab"), 33, 5, 0.52, 0.9, 0.6, [(300, 70, 90), (620, 50, 110)])
    land.mist(262, 26, rgb("a3adb6"), 0.55, 5)
    land.ridge(300, 26, rgb("34475a"), rgb("5c6c78"), 41, 4, 0.5, 1, 0.5, [(760, 40, 120)], lambda c, top: tower(c, 768, top[768] + 8, 60, rgb("2c3a4a"), light=rgb("8097ac")))
    land.mist(338, 18, rgb("7d8b95"), 0.5, 6)

    def camp(c, top):
        for x, size in ((300, 1.0), (372, 0.8), (452, 1.1), (534, 0.85), (610, 0.95)):
            y = top[x] + 5
            c.move_to(x - 26 * size, y), c.line_to(x, y - 30 * size), c.line_to(x + 26 * size, y), c.close_path()
            c.set_source(gradient((x - 26 * size, 0, x + 26 * size, 0), [(0, rgb("c98a52")), (0.45, rgb("6d4a38")), (1, rgb("2b2530"))])), c.fill()
            c.rectangle(x - 0.8, y - 46 * size, 1.6, 18 * size), c.set_source_rgb(*rgb("1b1a24")), c.fill()
            c.move_to(x, y - 46 * size), c.line_to(x + 15 * size, y - 42 * size), c.line_to(x, y - 37 * size), c.close_path(), c.set_source_rgb(*rgb("a83a2a")), c.fill()
        for x in (336, 492, 574):
            flame(c, x, top[x] + 2, 15)
        for x, size, seed in ((150, 120, 3), (205, 80, 5), (806, 130, 8), (760, 70, 9)):
            pine(c, x, top[x] + 6, size, rgb("1c2832"), seed)

    land.ridge(395, 16, rgb("1d2730"), rgb("141b22"), 52, 3, 0.48, 1.6, 0.5, [(130, 30, 120), (820, 34, 130)], camp)
    return land.picture()


CLEAR = {"battle/battle_48": (48, 48), "hyaline/440": (440, 380)}

PICTURES = [
    # Line-up
    ("battle/battle_bg1", ui.panel, 614, 396), ("battle/battle_bg5", ui.inset, 150, 28), ("battle/battle_line1", ui.divider, 530, 6),
    ("battle/battle_zd", medal, None, "出战", 70, CINNABAR), ("battle/battle_sd", medal, flag, "扫荡", 66, rgb("35684f")),
    ("img_global/fj_bg1", ui.inset, 212, 84, 0.72), ("img_global/icon_ztx", icons.picture, icons.scroll, 40, PAPER, "？"),
    ("hero/herobox_bg1", hero_ground), ("battle/war_cz1", stamp, "必出"), ("battle/war_cz2", stamp, "出战", rgb("3d7358")), ("battle/war_cz3", stamp, "不可", rgb("5d5a58")),
    # Panels of the battlefield
    ("battle/war_infobg4", unit_panel, 202, 96, 0), ("battle/war_infobg5", unit_panel, 160, 98, 0), ("battle/battle_14", ui.frame, 56, 1),
    ("battle/use_box", ui.inset, 144, 18, 0.8, 3), ("battle/battle_tsbox2", ui.inset, 380, 44, 0.8), ("battle/battle_sbg2_1", ui.silk, 360, 112, PAPER),
    ("battle/battle_tsbox1_1", ribbon, 26, 40, "left"), ("battle/battle_tsbox1_2", ribbon, 2, 40), ("battle/battle_tsbox1_3", ribbon, 26, 40, "right"),
    ("battle/wars_txt1", ui.caption, "闪避", 20), ("battle/dialog_bg", dialogue), ("img_global/r_bg1", ui.plate, 260, 42), ("img_global/r_bg2", narration),
    ("img_global/pk_boxbg1", ui.inset, 150, 32, 0.8), ("img_global/pk_vs", title, "决", 70), ("img_global/bg", ui.panel, 524, 168), ("img_global/talk_bg", ui.silk, 324, 120, PAPER),
    ("img_global/choice_bg", ui.bar, 306, 30, CINNABAR),
    # Menus
    ("icon_ui/icon9_1", medal, cross, "收起", 60), ("icon_ui/icon9_2", medal, icons.scroll, "技能", 60, INDIGO), ("icon_ui/icon9_3", medal, icons.scroll, "技能", 60, INDIGO, True),
    ("icon_ui/icon9_4", medal, icons.pouch, "物品", 60, rgb("35684f")), ("icon_ui/icon9_5", medal, icons.pouch, "物品", 60, rgb("35684f"), True), ("icon_ui/icon9_6", medal, flag, "待命", 60, rgb("7a5a2c")),
    ("icon_ui/icon2_99", menu_tab), ("battle/ls_box", ui.inset, 330, 30, 0.75), ("daily/stalker_namebg1", ui.plate, 360, 42), ("battle/warround_bg1", conditions),
    # The round's banner
    ("battle/warround_txt1", on_band, title("我军行动", 44), 560, 72),
    ("battle/warround_txt2", on_band, title("敌军行动", 44, rgb("e6f2ff"), rgb("6aa2dc"), rgb("16304e")), 560, 72), ("battle/warround_txt3", round_number),
    # Skills and goods
    ("battle/use_bg1", ui.silk, 624, 382, PAPER), ("battle/use_skill", ui.plate, 112, 36, "技能", 21), ("battle/use_item", ui.plate, 112, 36, "物品", 21), ("battle/use_bg2", choice_card),
    ("battle/use_bg2_1", ui.inset, 142, 116, 0.45), ("battle/use_sycs", medal, None, "次", 24), ("battle/use_skxs", medal, None, "仿", 24, INDIGO),
    # The result
    ("battle/war_sl1", title, "大获全胜", 58), ("battle/war_sl2", title, "鸣金收兵", 54), ("battle/war_sb1", title, "败北", 66, rgb("e4e8ea"), rgb("8794a0"), rgb("2b3440")),
    ("battle/war_sb2", ui.caption, "初次领兵，败亦无妨，再战便是。", 20), ("battle/result_bg1", score_band), ("battle/battle_line3", ui.divider, 470, 6),
    ("battle/battle_xyb1", medal, back_arrow, "返回", 68, CINNABAR), ("battle/battle_xyb2", medal, chevrons, "继续", 68, rgb("35684f")), ("battle/st1", won_star, 66, -0.3), ("battle/st2", won_star, 80),
    ("battle/battle_bg2", dais), ("battle/result_lv_bg", ui.inset, 30, 20, 0.8), ("hero/hero_exp_txt1", ui.caption, "经验已满", 14), ("hero/hero_exp_txt2", ui.caption, "经验+0", 14),
    ("img_global/item_box_bg", ui.tile, 50), ("img_global/icon_sp", icons.picture, icons.token, 24, "片"), ("hero/icon_soul", icons.picture, icons.spirit, 26), ("img_global/turn_page", medal, earlier, "", 32),
    ("glc_war/glc_txt2", ui.plate, 200, 36, "获得奖励", 20), ("img_global/global_txt_bg1", ink_band, 300, 26, 0.95, 1.2, 0.9, 0.01), ("img_global/global_hot_bg1", ui.silk, 430, 104, SILK),
]
MENU = [(gear, "设置"), (back_arrow, "撤兵"), (flag, "胜负"), (star, "集星"), (hourglass, "回合"), (chevrons, "自动")]


def make(out):
    folder = out / "globalres/new_ui"
    put = lambda name, picture: save(picture, folder / f"{name}.png")
    for name, draw, *values in PICTURES:
        put(name, draw(*values))
    for name, size in CLEAR.items():
        put(name, Sheet(*size))
    for side in SIDES:
        put(f"battle/war_infobg{side}", unit_panel(202, 114, side, 30))
    for kind, (colour, _) in BARS.items():
        put(f"battle/use_{kind}", drop(kind)), put(f"battle/use_box_{kind}", filled(136, 10, colour))
    for number, text in enumerate(("品质", "等级", "攻击", "防御"), 1):
        put(f"battle/battle_ban{number}", ui.button(66, 40, "gold", False, text, 18))
    for number, (draw, text) in enumerate(MENU):
        put(f"icon_ui/icon2_{number * 2 + 1}", medal(draw, text, 50, CINNABAR)), put(f"icon_ui/icon2_{number * 2 + 2}", medal(draw, text, 50, dim=True))
    for speed, times in enumerate((1, 5, 10)):
        put(f"icon_ui/icon2_{100 + speed}", medal(chevrons, f"×{times}", 50, INDIGO, count=speed + 1))
    for number in range(1, 6):
        put(f"battle/weather{number}", weather_banner(number)), put(f"battle/weather{number}_1", weather(number, 18))
        put(f"hero/herobox_q{number}", hero_frame(number))
    for number in range(1, 9):
        put(f"battle/war_boss{number}", boss(number))
    arrow = Sheet(26, 14)
    arrow.c.move_to(3, 12), arrow.c.line_to(13, 3), arrow.c.line_to(23, 12), ui.stroke(arrow.c, GOLD, 3)
    put("battle/battle_arrow1", arrow)
    put("img_global/fj_bg2", home_guard())
    save(night_camp(), folder / "bg/bg1.jpg")
    save(title("对阵", 60), out / "globalres/img_ui/city/vs1.png")
    save(ui.inset(344, 30, 0.75), out / "globalres/img_ui/city/war_jz_bg1.png")
    save(Sheet(60, 60), out / "game/img/Items/point.png")
