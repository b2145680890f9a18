"""The season war: its cards, its map and cities, its boards and its fund."""
import math
import random

from PIL import Image

from art import icons, portraits, regions, scenery, town, ui
from art.lettering import letters
from art.palette import *
from art.shapes import Sheet, gradient, save
from screens.challenges import camp
from screens.hub import GREEN, PURPLE, medal
from screens.shared import on, written

TILE = (1000, 480)
ROUND = (52, 54)


def placed(c, draw, x, y, scale):
    c.save(), c.translate(x, y), c.scale(scale, scale), draw(c), c.restore()


def card(name, mood, place, seed):
    def paint(c):
        regions.grove(c, 40, 186, regions.MOODS[mood], seed), placed(c, place, 112, 205, 1.6)
    sheet = Sheet(252, 284)
    c = sheet.c
    c.rectangle(0, 205, 252, 79), c.set_source(gradient((0, 205, 0, 240), [(0, INK, 0), (1, INK, 0.8)])), c.fill()
    ui.box(c, 2, 2, 248, 280, 2), ui.gilded(c, 0, 0, 252, 284, 4)
    letters(c, name, 100, 36, 34, rgb("fff6dc"), rgb("f2c46a"), edge=rgb("3a0f0a"), edge_width=2, weight=0.05)
    picture = regions.view(252, 284, regions.MOODS[mood], seed, paint).convert("RGBA")
    picture.alpha_composite(sheet.image())
    return picture


def northern_land():
    """Two tiles of one picture."""
    width, height = TILE[0] * 2, TILE[1]
    mood = regions.MOODS["autumn"]
    land = regions.sky(width, height, mood, 4, 130)
    land.ridge(105, 34, mix(mood.hills, mood.glow, 0.35), mood.glow, 5, 9)
    land.ridge(150, 24, mood.hills, mood.glow, 12, 11)
    land.ridge(178, 5, mood.ground, mix(mood.ground, town.LEAF, 0.45), 24, 6, 0.4, 1.5, 0.2)

    def paint(c):
        for breadth, colour in ((26, darker(mood.ground, 0.2)), (19, rgb("79aab8")), (6, rgb("a5cbd0"))):
            c.move_to(395, 186), c.curve_to(420, 250, 290, 290, 335, 370), c.curve_to(360, 420, 300, 450, 310, 490)
            ui.stroke(c, colour, breadth)
        dice = random.Random(3)
        for x in range(20, width, 95):
            for y in (192, 425):
                if not 270 < x < 440:
                    regions.grove(c, x + dice.uniform(-25, 25), y + dice.uniform(-6, 12), mood, x + y)
    land.draw(paint)
    return land.picture(dim=0.1)


def place(draw, size=(96, 72)):
    sheet = Sheet(*size)
    town.blot(sheet.c, size[0] / 2, size[1] - 9, size[0] * 0.46, 8)
    placed(sheet.c, draw, size[0] / 2, size[1] - 9, 1)
    return sheet


def road(colour):
    sheet = Sheet(200, 7)
    sheet.c.move_to(0, 3.5), sheet.c.line_to(200, 3.5), ui.stroke(sheet.c, darker(WOOD, 0.2), 6, 0.6)
    sheet.c.set_dash([9, 6]), sheet.c.move_to(0, 3.5), sheet.c.line_to(200, 3.5), ui.stroke(sheet.c, colour, 2.5)
    return sheet


def cloud(seed):
    sheet = Sheet(190, 70)
    dice = random.Random(seed)
    for _ in range(9):
        town.blot(sheet.c, dice.uniform(50, 140), dice.uniform(26, 44), dice.uniform(25, 48), dice.uniform(10, 20), (1, 1, 1), 0.3)
    return sheet


def board(width, height, *bands):
    """Silk in a lacquer frame. bands: top and height of dark strips for light letters."""
    sheet = ui.panel(width, height, margin=2)
    c = sheet.c
    c.set_source_surface(ui.silk(width - 14, height - 14, SILK, soft=False).c.get_target(), 7, 6), c.paint()
    for top, thickness in bands:
        c.rectangle(10, top, width - 20, thickness)
        c.set_source(gradient((0, 0, width, 0), [(0, LACQUER, 0), (0.3, LACQUER, 0.95), (0.7, LACQUER, 0.95), (1, LACQUER, 0)])), c.fill()
    return sheet


def headings(*titles):
    sheet = ui.inset(522, 26, 0.85)
    for title, x in zip(titles, (60, 225, 440)):
        written(sheet, title, x, 13, 16)
    return sheet


def cleared():
    sheet = Sheet(96, 72)
    sheet.c.translate(74, 54), sheet.c.rotate(-0.2)
    ui.box(sheet.c, -19, -11, 38, 22, 3), sheet.fill(CINNABAR, keep=True), ui.stroke(sheet.c, SILK, 1.4)
    return written(sheet, "已克", 0, 0, 15)


def veil(text, colour):
    sheet = Sheet(52, 52)
    ui.box(sheet.c, 2, 2, 48, 48, 4), sheet.fill(INK, 0.55)
    return written(sheet, text, 26, 22, 16, colour)


def padlock():
    sheet = Sheet(52, 52)
    c = sheet.c
    ui.box(c, 2, 2, 48, 48, 4), sheet.fill(INK, 0.3)
    c.arc(41, 11, 4, math.pi, math.tau), ui.stroke(c, STEEL, 2)
    ui.box(c, 35, 11, 12, 9, 2), sheet.fill(GOLD, keep=True), ui.stroke(c, INK, 1)
    return sheet


def patron():
    face = portraits.Face(woman=True, age=22, skin=rgb("f6d3b0"), hair=rgb("231d20"), hat="pins", cloth=rgb("b0506a"), trim=GOLD)
    return portraits.big(face).image().resize((172, 148), Image.LANCZOS)


def pictures():
    yield "season_txt1", ui.plate, 160, 40, "赛季征战"
    yield "season_txt2", ui.plate, 190, 42
    yield "m_fh1", medal, (60, 60), CINNABAR, "返回", icons.arrows
    yield "season_ban5", medal, ROUND, INDIGO, "规则", icons.scroll
    yield "season_ban10", medal, ROUND, GREEN, "活动", icons.chest
    yield "season_ban1", ui.button, 190, 42, "green"
    yield "season_ban2", ui.button, 190, 42, "red"
    yield "season_ban7", ui.button, 76, 36, "blue"
    yield "season_ban6", ui.close, 40
    yield "season_ban4_1", ui.silk, 32, 112, SILK, GOLD
    yield "season_ban4_2", ui.silk, 32, 112, WOOD
    for number, *look in ((1, "北境烽烟", "autumn", regions.beacon, 3), (2, "风雪归途", "snow", regions.defile, 8),
                          (3, "春水初生", "river", regions.ford, 5), (999, "敬请期待", "night", regions.pagoda, 2)):
        yield f"season_img{number}", card, *look
    # The map
    for number, draw in enumerate((regions.beacon, regions.ford, lambda c: camp(c, 0, 0, 31, CINNABAR), regions.forest, regions.defile, regions.city), 1):
        yield str(number), place, draw
    yield "map_img1", place, lambda c: regions.grove(c, 0, -6, regions.MOODS["autumn"], 2)
    yield "map_img2", place, lambda c: regions.grove(c, 0, -6, regions.MOODS["autumn"], 7)
    for kind, colour in enumerate((rgb("cfe8b8"), rgb("ff9a78"), rgb("ff9a78"), rgb("ffe08a")), 1):
        yield f"imgs_line{kind}", road, colour
        yield f"name_box{kind}", ui.silk, 78, 26, mix(SILK, colour, 0.3)
    yield "icon_tuguan1", cleared
    yield "season_ban21", ui.button, 62, 28, "blue", False, "军情", 15
    yield "main_bg99", ui.inset, 400, 34, 0.7, 12
    for number, *look in ((101, CINNABAR, "武将", icons.person), (102, GREEN, "行囊", icons.pouch), (103, INDIGO, "排行", icons.medal),
                          (104, PURPLE, "战绩", icons.slips), (105, BRONZE, "基金", icons.jade_disc)):
        yield f"season_ban{number}", medal, (58, 60), *look
    yield "imgs_bg3", board, 430, 340, (13, 30), (146, 28)
    yield "ks_ban1", ui.button, 140, 44, "red", False, "出征", 23
    # Boards
    yield "season_bg3", board, 576, 390
    yield "season_bg4", board, 576, 390
    yield "season_bg4_1", headings, "名次", "主君", "积分"
    yield "season_bg4_6", headings, "城池", "主君", "得分"
    yield "season_bg4_3", ui.silk, 522, 56, WOOD
    yield "season_bg4_4", ui.silk, 560, 50, rgb("7b2a18"), GOLD
    yield "season_bg4_5", banner
    for rank, colour in enumerate((GOLD, STEEL, rgb("b9794a")), 1):
        yield f"global_ph_icon{rank}", place_medal, rank, colour
    # The fund
    yield "season_jg_hero1", patron
    yield "season_jg_bg1", ui.inset, 476, 29, 0.9
    yield "season_jg_bg2", ui.silk, 476, 69, INDIGO
    yield "season_jg_bg3", ui.silk, 476, 69, rgb("7b2a18"), GOLD
    yield "season_jg_ban1", ui.silk, 104, 40, rgb("f0c860"), GOLD, 8
    yield "season_jg_box1", ui.tile, 52
    yield "season_jg_box2", ui.frame, 56, 2
    yield "season_jg_box3", veil, "已领", rgb("9be08a")
    yield "season_jg_box4", padlock


def banner():
    sheet = Sheet(280, 64)
    sheet.c.set_source_surface(ui.plate(280, 44).c.get_target(), 0, 0), sheet.c.paint()
    return sheet


def place_medal(rank, colour):
    sheet = Sheet(40, 40)
    return written(on(sheet, icons.disc, 20, 20, 40, 50, 50, 44, colour), str(rank), 20, 20, 22)


def arrow():
    sheet = Sheet(32, 26)
    icons.polygon(sheet.c, (2, 8), (16, 8), (16, 2), (30, 13), (16, 24), (16, 18), (2, 18))
    sheet.fill(GOLD, keep=True), ui.stroke(sheet.c, BARK, 1.2)
    return sheet


ELSEWHERE = [
    ("activity/hd_box1", ui.panel, 390, 280, 32), ("activity/hd_jd1", arrow), ("activity/sd_bg1", ui.inset, 110, 34, 0.7),
    ("activity/sd_ban1", ui.button, 50, 38, "green"), ("activity/sd_ban2", ui.button, 80, 38, "green"),
    ("activity/btn_2", ui.button, 130, 44), ("activity/hl_ban2", ui.close, 40), ("img_global/global_ban98", ui.button, 130, 42),
    ("battle/war_bg1_g4", ui.inset, 392, 86, 0.95), ("battle/skill_box1", ui.tile, 46),
    *((f"cloud/cloud{number}", cloud, number) for number in range(1, 8)),
]


def make(out):
    folder = out / "globalres/img_ui"
    for name, draw, *values in [(f"season/{name}", *rest) for name, *rest in pictures()] + ELSEWHERE:
        save(draw(*values), folder / f"{name}.png")
    save(regions.view(960, 480, regions.MOODS["night"], 6, lambda c: scenery.geese(c, 640, 70, 9, INK)), folder / "season/season_bg1.jpg")
    land = northern_land()
    for number in (1, 2):
        save(land.crop(((number - 1) * TILE[0], 0, number * TILE[0], TILE[1])), folder / f"season/map1001_{number}.png")
