"""Story scenarios, the score race, the wolf city and the mirror war."""
import io

import cairo

from art import figures, icons, signs, town, ui
from art.lettering import column, seal
from art.motion import Film, still
from art.palette import *
from art.scenery import Landscape, flame, geese, junk, mirrored, pine, tower, watchman
from art.shapes import Sheet, glow, gradient, save
from art.terrain import tent
from goods_pictures import GOODS
from screens.shared import icon_button, lay, on, written
from table.source import read

INPUTS = ["tables/wars.txt"]
# Sky above, sky below, mountains.
MOODS = {"dusk": ("2d3a58", "e2a66c", "4a3d4c"), "river": ("7d9aa3", "eedfba", "4f6c5f"), "autumn": ("a8764f", "f0d9a4", "7a4630"),
         "snow": ("33465f", "c3d2dc", "6d8298"), "night": ("141630", "5d4a86", "221d3c")}
SCENARIO_MOODS = ("river", "autumn", "dusk")
VIOLET = rgb("6a4fa0")
STAGE = (104, 96)


def country(width, height, mood, seed, horizon):
    """Three ranges, each darker than the one behind it."""
    above, below, rock = map(rgb, MOODS[mood])
    land = Landscape(width, height)
    land.sky([(0, above), (horizon + 0.1, below), (1, below)], seed, 0.35, lighter(below))
    land.disc(width * (0.62 + seed % 3 * 0.09), height * (horizon - 0.22), height * 0.05, lighter(below, 0.6))
    for depth, share in enumerate((0.55, 0.28, 0)):
        y = height * (horizon + depth * 0.17)
        land.ridge(y, height * 0.08, mix(rock, below, share), mix(rock, below, share + 0.25), seed * 7 + depth, 5 - depth, 0.5, 1.1, 0.4)
        land.mist(y + height * 0.08, height * 0.04, below, 0.35, seed + depth)
    return land


def backdrop(mood, seed, horizon=0.4):
    land = country(960, 540, mood, seed, horizon)
    rock = darker(rgb(MOODS[mood][2]), 0.45)
    land.draw(lambda c: (geese(c, 300, 130, 12, rock), [pine(c, x, 480, size, rock, x) for x, size in ((120, 150), (835, 170), (780, 100))]))
    return land.picture(dim=0.35)


SHADE = rgb("2a2026")  # of what stands before the light


def broken_arrow(c):
    for x0, y0, x1, y1 in ((8, 92, 42, 62), (54, 40, 84, 16)):
        icons.rod(c, x0, y0, x1, y1, 5, rgb("c9a66b"))
    icons.polygon(c, (76, 6), (96, 4), (94, 26)), icons.solid(c, STEEL), icons.polygon(c, (4, 80), (18, 72), (26, 80), (12, 96)), icons.solid(c, CINNABAR)


def rider(c):
    """The war cart, as on the battle map."""
    look = figures.Look(body="chariot", hat="helmet", cloth=CINNABAR, grade=1)
    c.save(), c.translate(58, 28), c.scale(1.55, 1.55), figures.BODIES["chariot"](c, look, "left", figures.Pose()), c.restore()


def riddle(c):
    town.blot(c, 108, 96, 40, 8, INK, 0.6)
    c.save(), c.translate(70, 20), c.scale(0.76, 0.76), icons.machine(c, rgb("8a5a34")), c.restore()


def sandbank(c):
    town.ellipse(c, 112, 98, 70, 10), c.set_source_rgb(*rgb("cdbb8a")), c.fill()
    for x in range(70, 160, 5):
        c.move_to(x, 97), c.curve_to(x, 86, x + 2, 80, x + 5 - x % 3, 74 + x % 7)
    c.set_source_rgb(*rgb("5f6b3c")), c.set_line_width(1.6), c.stroke()
    geese(c, 42, 34, 9, SHADE, 9)


def empty_camp(c):
    for x, y, size in ((28, 90, 30), (66, 84, 22), (92, 96, 34)):
        tent(c, x, y, size)
    watchman(c, 132, 99, 56, SHADE, GOLD)


def tide(c):
    """A wall of water comes in below the rock on which he stands."""
    for shift, base, colour in ((0, 72, "6f9cab"), (14, 84, "4a7d92"), (-6, 97, "2f5f78")):
        for crest in range(-1, 5):
            x = crest * 40 + shift
            c.move_to(x, 140), c.line_to(x, base), c.curve_to(x + 12, base - 4, x + 16, base - 20, x + 32, base - 20)
            c.curve_to(x + 26, base - 14, x + 30, base - 4, x + 42, base), c.line_to(x + 42, 140), c.close_path()
            c.set_source_rgb(*rgb(colour)), c.fill()
            c.move_to(x, base), c.curve_to(x + 12, base - 4, x + 16, base - 20, x + 32, base - 20)
            c.set_source_rgb(*rgb("eef4ee")), c.set_line_width(2.2), c.stroke()
    town.rock(c, 138, 104, 24, 50), watchman(c, 136, 57, 27, SHADE, GOLD)


# What each story is about; the first ones stand by the water.
SIGHTS = {301: lambda c: mirrored(c, 92, lambda: junk(c, 104, 92, 62, SHADE, rgb("c58f5c"))), 303: sandbank, 307: tide,
          302: lambda c: [watchman(c, x, 98, 62, SHADE, GOLD) for x in (88, 126)], 304: riddle, 305: rider, 306: empty_camp}
BY_WATER = (301, 303, 307)


# By the picture that a story's stage names.
STAGE_SIGNS = [
    lambda c: icons.cuirass(c, rgb("56707c")), icons.cuirass, icons.blade, lambda c: signs.two_blades(c, STEEL), broken_arrow,
    lambda c: geese(c, 16, 52, 31, SILK, 3), icons.slips, lambda c: geese(c, 60, 30, 34, SILK, 1) or town.cottage(c, 50, 92, 34, town.THATCH),
    icons.machine, lambda c: signs.charge(c, GOLD), lambda c: tent(c, 50, 88, 78), lambda c: signs.waves(c, SKY)]


def cover(row):
    """A view, what the story tells of, and the name on a band below."""
    number = row["mapid"]
    land = country(160, 140, SCENARIO_MOODS[row["map_img"] - 1], number, 0.35)
    if number in BY_WATER:
        land.water(76, rgb("6f98a0"), SILK, number)
    land.draw(SIGHTS.get(number, lambda c: tower(c, 120, 98, 52, SHADE)))
    sheet = Sheet(160, 140)
    painted = io.BytesIO()
    land.picture(dim=0.2).save(painted, "png"), painted.seek(0)
    sheet.c.set_source_surface(cairo.ImageSurface.create_from_png(painted)), sheet.c.paint()
    town.flat(sheet.c, 0, 101, 160, 39, LACQUER)
    sheet.c.move_to(0, 101), sheet.c.line_to(160, 101), ui.stroke(sheet.c, GOLD, 1.2)
    sheet.c.rectangle(1.5, 1.5, 157, 137), ui.gilded(sheet.c, 0, 0, 160, 140, 3)
    return written(sheet, row["name"], 80, 120, 22, lighter(GOLD, 0.5))


def story_panel():
    sheet = lay(ui.panel(510, 370, 36), ui.silk(474, 112), 255, 102)
    lay(sheet, ui.inset(474, 118, 0.35), 255, 233)
    ui.label(sheet.c, "列传故事", 255, 25, 21)
    return sheet


def war_panel():
    sheet = lay(ui.panel(470, 340, 38), ui.silk(442, 94), 235, 96)
    return lay(sheet, ui.silk(442, 150), 235, 250)


def race_panel():
    sheet = lay(ui.panel(530, 374, 38), ui.silk(482, 88), 265, 94)
    return on(lay(sheet, ui.inset(482, 140, 0.35), 265, 222), icons.medal, 38, 27, 30)


def titled(width, height, title):
    sheet = ui.panel(width, height, 36)
    ui.label(sheet.c, title, width / 2, 25, 21)
    return sheet


def guard_panel():
    sheet = ui.panel(396, 330)
    return lay(lay(sheet, ui.inset(340, 32, 0.4), 198, 177), ui.divider(320), 198, 246)


def ribbon(width, height):
    """Ink that fades to the right."""
    sheet = Sheet(width, height)
    for y, thickness, colour in ((0, height - 12, INK), (height - 13, 1.5, GOLD)):
        sheet.c.rectangle(0, y, width, thickness)
        sheet.c.set_source(gradient((0, 0, width, 0), [(0, colour, 0.88), (0.75, colour, 0.75), (1, colour, 0)])), sheet.c.fill()
    return sheet


def trail():
    sheet = Sheet(200, 8)
    sheet.c.set_dash([10, 10])
    for colour, width in ((INK, 6), (lighter(GOLD, 0.4), 3)):
        sheet.c.move_to(0, 4), sheet.c.line_to(200, 4), ui.stroke(sheet.c, colour, width)
    return sheet


def author(name):
    sheet = Sheet(130, 28)
    seal(sheet.c, "撰", 14, 14, 22)
    return written(sheet, name, 68, 14, 17)


def stamp(text, size, colour=CINNABAR):
    sheet = Sheet(size, size)
    seal(sheet.c, text, size / 2, size / 2, size - 4, colour)
    return sheet


def fort(number, won):
    """A gate in the snow; a won one has its beacon lit."""
    sheet = Sheet(*STAGE)
    c = sheet.c
    town.blot(c, 52, 76, 52, 14, INK, 0.5)
    town.masonry(c, 52, 76, 42, 20), town.battlements(c, 52, 56, 40)
    town.hall(c, 52, 56, 20 + number * 2, rgb("b8452f") if won else rgb("55708a"), 1 + (number > 2), 13)
    town.arch(c, 52, 76, 8, 15)
    if won:
        for x in (16, 88):
            flame(c, x, 52, 16, False)
    return sheet


def road(rows):
    """From stage to stage of a page."""
    sheet = Sheet(960, 540)
    sheet.c.set_dash([2, 11]), sheet.c.set_line_cap(1)
    for colour, width in ((INK, 8), (SILK, 5)):
        for row in rows:
            sheet.c.line_to(row["x"] + STAGE[0] / 2, row["y"] + 72)
        ui.stroke(sheet.c, colour, width)
    return sheet


def shelf():
    sheet = Sheet(960, 44)
    sheet.c.rectangle(0, 0, 960, 44)
    sheet.c.set_source(gradient((0, 0, 0, 44), [(0, INK, 0), (0.5, INK, 0.6), (1, INK, 0.9)])), sheet.c.fill()
    return sheet


def chest(colour, opened=False, height=58):
    sheet = on(Sheet(58, height), icons.chest, 29, height - 26, 54, darker(colour, 0.35) if opened else colour)
    return lay(sheet, stamp("领", 26, JADE), 42, height - 14) if opened else sheet


def corner_mark(text, colour):
    return lay(Sheet(172, 70), stamp(text, 34, colour), 146, 35)


def glowing_rim():
    sheet = corner_mark("战", CINNABAR)
    for width, alpha in ((6, 0.35), (2.5, 1)):
        ui.box(sheet.c, 3, 3, 166, 64, 6), ui.stroke(sheet.c, rgb("ffe08a"), width, alpha)
    return sheet


def difficulty(name, colour):
    return written(on(ui.tile(96, 4), icons.mirror, 48, 38, 60, colour), name, 48, 78, 20)


def mirror_tower(folder):
    film = Film(folder / "xmt_ani.ExportJson")
    wall, tiles = rgb("4b4066"), rgb("39527a")
    base, storey, top, title = Sheet(360, 140), Sheet(300, 110), Sheet(300, 132), Sheet(110, 260)
    for y, half in ((140, 170), (96, 146), (50, 122)):
        town.masonry(base.c, 180, y, half, 48, rgb("8b86a0"))
    town.arch(base.c, 180, 140, 26, 64)
    town.storey(storey.c, 150, 110, 100, 82, 5, False, wall), town.roof(storey.c, 150, 38, 132, 24, tiles, 0.72, False)
    top.c.set_source(glow(150, 50, 48, [(0, rgb("d9c8ff"), 0.9), (1, VIOLET, 0)])), top.c.paint()
    town.roof(top.c, 150, 134, 104, 52, tiles, 0.2), on(top, icons.mirror, 150, 54, 56)
    column(title.c, "心魔台", 55, 52, 56, rgb("e6d8ff"), 1.15, edge=rgb("1a1030"), edge_width=3, weight=0.05)
    for name, sheet, at in (("xmt3", base, (0, 70)), ("xmt2", storey, (0, 55)), ("xmt1", top, (0, 62)), ("xmt_txt1", title, (150, 24))):
        film.movement("xmt_ani", name, [still(film.picture(name, sheet), at)], 1, loop=True)
    film.write()


def scenario_pictures(tables):
    yield "img_ui/script/imgs_bg1.jpg", backdrop, "dusk", 3
    for number, mood in enumerate(SCENARIO_MOODS, 1):
        yield f"img_ui/script/script_map_{number}.jpg", backdrop, mood, 10 + number, 0.3
    for row in tables["net_story"]:
        yield f"img_ui/script/imgs_{row['mapid']}.png", cover, row
        yield f"img_ui/script/tit_{row['mapid']}.png", ui.caption, row["name"], 24
    for row in tables["net_story_war"]:
        if not 1 <= row["img"] <= len(STAGE_SIGNS):
            row.fail(f"there is no sign {row['img']} in STAGE_SIGNS of make/screens/scenarios.py")
    for number, thing in enumerate(STAGE_SIGNS, 1):
        yield f"img_ui/script/s{number}.png", lambda thing: on(lay(Sheet(104, 104), ui.tile(76, 3), 52, 42), thing, 52, 38, 54), thing
    for number, name in enumerate(("渡口老人", "剑林旧客"), 1):
        yield f"new_ui/img_global/author_name_{number}.png", author, name
    for name, *recipe in (("imgs_bg2", ui.inset, 152, 28, 0.75), ("imgs_bg3", war_panel), ("imgs_bg4", ribbon, 320, 58), ("imgs_bg7", story_panel),
                          ("imgs_bg9", ui.inset, 96, 24, 0.85), ("imgs_line", trail), ("imgs_go", stamp, "得", 24, JADE)):
        yield f"new_ui/img_global/{name}.png", *recipe
    yield "new_ui/main/vip1.png", ui.plate, 48, 20, "贵宾", 13
    yield "new_ui/battle/battle_jiangl.png", icon_button, icons.chest, "宝箱", 60
    yield "new_ui/battle/battle_jbeng.png", icon_button, icons.scroll, "列传", 60


def race_pictures():
    yield "ppk/ppk_bg1", race_panel
    yield "ppk/ppk_bg2", titled, 590, 376, "积分排行"
    yield "ppk/ppk_bg3", titled, 620, 374, "积分奖励"


def wolf_pictures(tables):
    yield "glc_bg2", ribbon, 220, 56
    yield "glc_bg3", shelf
    yield "glc_bg4", guard_panel
    yield "glc_txt1", ui.caption, "高狼城", 26
    yield "glc_txt3", ui.plate, 84, 22, "待驻守", 15
    yield "glc_txt4", ui.plate, 84, 22, "已驻守", 15, rgb("2f6048")
    yield "glc_line1", road, [row for row in tables["net_glc_war"] if row["mapid"] == tables["net_glc_war"][0]["mapid"]]
    for number in range(1, 5):
        yield f"glc_icon{number}_1", fort, number, False
        yield f"glc_icon{number}_2", fort, number, True
    for number, colour in enumerate((WOOD, INDIGO, CINNABAR), 1):
        yield f"glc_xz{number}", chest, colour
    yield "glc_xz99", chest, WOOD, True
    for goods in {int(drop.split(",")[0]) for row in tables["net_glc_war"] for drop in row["drop"].split("|")}:
        draw, *look = GOODS[goods]
        yield f"icon_{goods}", icons.picture, draw, 24, *look


def mirror_pictures():
    yield "daily/daily_txt5", ui.caption, "选择心魔", 22
    for number, (name, colour) in enumerate((("水镜", SKY), ("铜镜", BRONZE), ("玄镜", VIOLET)), 1):
        yield f"daily/xmt_icon{number}", difficulty, name, colour
        yield f"xmt/xmt_icon{number}", icons.picture, icons.mirror, 44, colour
    yield "xmt/xmt_png1", corner_mark, "破", JADE
    yield "xmt/xmt_png2", corner_mark, "封", rgb("5c5866")
    yield "xmt/xmt_png3", ui.inset, 172, 70, 0.8
    yield "xmt/xmt_png4", glowing_rim
    yield "xmt/xmt_xz1", chest, VIOLET
    yield "xmt/xmt_xz2", chest, VIOLET, True


def make(out):
    tables, shared = read(), out / "globalres"
    for pattern, recipes in (("{}", scenario_pictures(tables)), ("new_ui/{}.png", race_pictures()),
                             ("new_ui/glc_war/{}.png", wolf_pictures(tables)), ("new_ui/{}.png", mirror_pictures()),
                             ("new_ui/{}.jpg", [("glc_war/glc_bg1", backdrop, "snow", 21, 0.3), ("xmt/xmt_bgs", backdrop, "night", 22, 0.5)]),
                             ("new_ui/img_text/{}.png", [(f"imgtxt4_{9 + held}", ui.caption, "驻守", 18, held) for held in (False, True)])):
        for name, draw, *values in recipes:
            save(draw(*values), shared / pattern.format(name))
    mirror_tower(shared / "special_effect")
