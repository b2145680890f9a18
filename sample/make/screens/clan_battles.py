"""A clan's bosses, its season war, its drill ground and its barracks."""
from PIL import Image

from art import figures, icons, regions, town, ui
from art.figures import Look, Pose
from art.palette import *
from art.regions import MOODS
from art.shapes import Sheet, gradient, save
from screens.modes import laid, round_button, standing, titled

BOSSES = {1: ("白象之怒", "river", Look(body="elephant", coat=rgb("e4e2e0")), "left", standing(regions.village, 42, 112, 0.8)),
          2: ("陷阵死士", "crags", Look(hat="helmet", cloth=CINNABAR, armour=rgb("4c4a55"), grade=2), "down", standing(regions.broken_bridge, 98, 124, 2.3)),
          3: ("撼岳战车", "dusk", Look(body="engine", cloth=INDIGO, grade=2), "left", standing(regions.city, 46, 116, 0.95))}
CARD_SIZE = (196, 274)


def sheet_of(width, height, paint):
    sheet = Sheet(width, height)
    paint(sheet.c)
    return sheet


def boss_card(name, mood, seed, paint, place=None):
    """Its lower part is dark, for the bar of health and the goods."""
    width, height = CARD_SIZE
    card = Image.new("RGBA", CARD_SIZE, "#241210")
    card.paste(regions.view(width, 200, MOODS[mood], seed, place, dim=0.1))
    front = sheet_of(width, height, paint)
    c = front.c
    c.rectangle(0, 128, width, height)
    c.set_source(gradient((0, 128, 0, 190), [(0, darker(LACQUER, 0.5), 0), (1, darker(LACQUER, 0.5), 1)])), c.fill()
    ui.box(c, 1.5, 1.5, width - 3, height - 3, 2), ui.gilded(c, 0, 0, width, height, 3)
    ui.label(c, name, width / 2, 192, 20)
    return Image.alpha_composite(card, front.image())


def giant(look, view):
    def paint(c):
        c.save(), c.translate(100 - 24 * 2.7, 12), c.scale(2.7, 2.7)
        figures.BODIES[look.body](c, look, view, Pose())
        c.restore()
    return paint


def banner(c, x, y, colour):
    town.stick(c, x, y, x, y - 78, 2.4, BARK)
    icons.polygon(c, (x + 1, y - 76), (x + 34, y - 70), (x + 24, y - 60), (x + 34, y - 50), (x + 1, y - 46)), icons.solid(c, colour, x, y - 76, x + 34, y - 46, 1)


def drill_ground():
    """The wall of a camp behind trodden earth."""
    def camp(c):
        c.rectangle(0, 222, 960, 320)
        c.set_source(gradient((0, 222, 0, 540), [(0, rgb("c2a672")), (1, rgb("7d6440"))])), c.fill()
        town.masonry(c, 480, 224, 500, 26), town.battlements(c, 480, 198, 500)
        standing(regions.city, 480, 228, 1.5)(c)
        for number, x in enumerate((170, 260, 350, 580, 670, 760)):
            banner(c, x, 232, CINNABAR if number % 2 else INDIGO)
        for x, y in ((250, 436), (318, 456), (690, 456), (758, 436)):
            town.blot(c, x, y, 40, 9), town.cottage(c, x, y, 24, town.THATCH)
    picture = Image.new("RGBA", (960, 540))
    picture.paste(regions.view(960, 400, MOODS["autumn"], 12, dim=0))
    return Image.eval(Image.alpha_composite(picture, sheet_of(960, 540, camp).image()).convert("RGB"), lambda value: value * 0.8)


def padlock(c):
    c.arc(50, 42, 22, 3.14, 6.28), ui.stroke(c, STEEL, 11)
    c.rectangle(16, 42, 68, 50), icons.solid(c, GOLD, line=6), icons.disc(c, 50, 66, 6, INK)


def onward(c):
    icons.polygon(c, (2, 6), (44, 6), (44, 1), (60, 9), (44, 17), (44, 12), (2, 12)), icons.solid(c, GOLD, 0, 0, 60, 18, 1.2)


def columns(who, x):
    sheet = Sheet(430, 22)
    for text, place in (("名次", 40), (who, x), ("积分", 371)):
        ui.label(sheet.c, text, place, 11, 16)
    return sheet


def pictures():
    for number, (name, mood, look, view, place) in BOSSES.items():
        yield f"gh/gh_boss{number}", boss_card(name, mood, number, giant(look, view), place)
    yield "gh/gh_boss999", boss_card("强敌未至", "night", 9, standing(regions.defile, 98, 140, 1.8))
    yield "gh/gh_boss_ks", ui.plate(130, 34, "尚未开启", 18)
    yield "gh/gh_boss_hpbg", ui.bar(168, 20)
    yield "gh/gh_boss_hp1", ui.bar(156, 17, CINNABAR)
    yield "gh/gh_txt10", ui.caption("剩余生命", 14)
    yield "gh/gh_icon50", round_button(icons.medal, "排行", 50, INDIGO)
    yield "gh/gh_bg8", ui.panel(600, 376)
    yield "gh/gh_tibox2", ui.plate(200, 38, "公会讨伐", 22)
    yield "gh/gh_til14", ui.plate(180, 36, "开启讨伐", 20)
    yield "gh/gh_bg11", titled(520, 376, "伤害排行", (ui.inset(446, 250, 0.35), 37, 61))

    yield "ppk/ppk_bg4", laid(ui.panel(530, 374, 38), (ui.silk(482, 220), 24, 50), (icons.picture(icons.drum, 30), 24, 11))
    for number, title, who, x in ((91, "公会积分榜", "公会", 185), (94, "个人积分榜", "主君", 190)):
        yield f"img_global/global_ph_txt{number}", ui.plate(200, 36, title, 22)
        yield f"img_global/global_ph_txt{number + 1}", columns(who, x)

    yield "gh/jjc_bg1", ui.inset(96, 44, 0.6)
    yield "gh/jjc_bg1_2", ui.button(96, 46, "green")
    yield "gh/jjc_bg2", ui.inset(128, 30, 0.75)
    yield "gh/jjc_bg3", titled(620, 374, "操练规则")
    yield "gh/jjc_bg4", ui.panel(290, 316)
    yield "gh/jjc_icon1", icons.picture(padlock, 22)
    yield "gh/process_1", sheet_of(62, 18, onward)
    for pressed in (0, 1):
        yield f"img_text/shop_txt3_{17 + pressed}", ui.caption("招募", 18, pressed == 1)


def make(out):
    folder = out / "globalres/new_ui"
    for name, picture in pictures():
        save(picture, folder / f"{name}.png")
    save(drill_ground(), folder / "main/xc_bg4.jpg")
