"""The arenas of the cities: the stage of the leading clans, and the dialogs."""
from art import icons, regions, town, ui
from art.palette import *
from art.shapes import Sheet, save
from PIL import Image
from screens.arena import titled
from screens.modes import MOODS, round_button, standing
from screens.hub import GREEN, PURPLE
from screens.shared import written

ARENAS = {901: "鹿鸣城擂", 903: "望月城擂"}


def stage(w=470, h=200):
    """Three daises on a stone terrace; the highest stands in the middle."""
    sheet = Sheet(w, h)
    c = sheet.c
    town.masonry(c, w / 2, h, w / 2 - 6, 92)
    c.rectangle(8, h - 92, w - 16, 92), sheet.fill(INK, 0.45)
    town.block(c, 4, 104, w - 8, 7, BRONZE)
    for x, top in ((105, 80), (370, 80), (235, 48)):
        town.block(c, x - 50, top, 100, 108 - top, LACQUER)
        ui.box(c, x - 46, top + 4, 92, 101 - top, 2), ui.stroke(c, GOLD, 0.8, 0.6)
        town.ellipse(c, x, top, 54, 6), c.set_source_rgb(*CINNABAR), c.fill_preserve(), ui.stroke(c, GOLD, 1.4)
    for x in (24, w - 24):
        town.stick(c, x, 104, x, 52, 2.4, BARK), town.lantern(c, x, 50, 7)
    return sheet


def heads(w, y, *columns, sheet=None):
    sheet = sheet or Sheet(w, 18)
    for text, x in columns:
        written(sheet, text, x, y, 14, GOLD)
    return sheet


def pictures():
    yield from [
        ("war_city_bg1", ui.panel(460, 84)), ("war_city_bg2", stage()),
        ("war_city_icon1", round_button(icons.chest, "奖励", 62)),
        ("war_city_icon2", round_button(icons.medal, "排行", 62, PURPLE)),
        ("cz_ban1", round_button(icons.scroll, "战报", 62, GREEN)),
        ("battle_zd", ui.button(140, 48, caption="攻擂")),
        ("war_bg4", ui.panel(580, 364, 42)), ("war_txt3", ui.caption("公会排行", 22)),
        ("war_txt99", heads(430, 8, ("名次", 40), ("公会", 190), ("占城", 371))),
        ("cz_bg3", titled(612, 376, "席位奖励")),
        ("cz_bg4", titled(580, 388, "城中战报")), ("cz_bg5", ui.inset(504, 28)),
        ("cz_bg6", heads(580, 82, ("主将", 105), ("城池", 190), ("席位", 290), ("占城", 475), sheet=titled(580, 388, "我的守阵"))),
        ("cz_bg7", ui.silk(450, 48)),
    ]
    for war, name in ARENAS.items():
        yield f"war_city_txt_{war}", ui.plate(176, 42, name, 22)


def make(out):
    folder = out / "globalres/img_ui/city"
    for name, picture in pictures():
        save(picture, folder / f"{name}.png")
    town_at_dusk = regions.view(960, 480, MOODS["dusk"], 41, standing(regions.city, 480, 330, 5), 0.5)
    save(Image.eval(town_at_dusk, lambda value: value * 0.55), folder / "war_city_bg1.jpg")
