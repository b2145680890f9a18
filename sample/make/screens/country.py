"""The country map, its cities and the screens of their strongholds."""
import math
import random

from PIL import Image

from art import icons, regions, town, ui
from art.lettering import letters, measure
from art.motion import Film, life
from art.palette import *
from art.regions import MOODS
from art.shapes import Sheet, glow, save
from screens.modes import back_arrow, laid, round_button, standing, titled
from screens.shared import ink_band

CITIES = {"烽原": (220, 420), "白石": (520, 300), "枫林": (460, 600), "平陵": (860, 460), "雁门": (640, 170)}
CLOSED_CITY = CITIES["雁门"]  # the game shows only its name
# The mood of each picture, and what stands for its strongholds.
TERRACES = [("river", [(350, 280, 38), (640, 310, 38), (690, 210, 46), (500, 300, 56)]),
            ("autumn", [(350, 280, 38), (500, 300, 56)]), ("dusk", [(640, 310, 46)])]
RULES = """攻占
一、每日可进攻据点五次，须在时限内击败守军。
二、盟友镇守、他人攻打或布阵的据点，不可进攻。
三、镇守别处的武将不能出战。

守阵
一、得胜之后须在时限内布阵，时限一到自动保存。
二、武将立于阵眼，兵卒列于四周。
三、每种兵卒的上阵数目各有上限。

奖励
一、据点每小时可收税一次：铜钱三千，伤药二份。
二、城中主据点每日发放公会礼包。
三、每条战报都附有赏钱，请及时领取。"""


def land(width, height, things, places=()):
    """An island; the sea is left clear."""
    sheet, dice = Sheet(width, height), random.Random(7)
    c = sheet.c

    def shore(turn):
        return 0.46 + 0.02 * math.sin(5 * turn) + 0.012 * math.sin(11 * turn + 1) + 0.005 * math.sin(29 * turn)
    for colour, shrink, alpha in ((SILK, 1.03, 0.35), (rgb("d8c590"), 1, 1), (rgb("9fb074"), 0.96, 1)):
        for turn in (step * math.tau / 360 for step in range(360)):
            c.line_to(width * (0.5 + shrink * shore(turn) * math.cos(turn)), height * (0.5 + shrink * shore(turn) * math.sin(turn)))
        c.close_path(), sheet.fill(colour, alpha)
    polar = ((dice.uniform(0, math.tau), 0.4 * math.sqrt(dice.random())) for _ in range(things))
    spots = sorted((height * (0.5 + reach * math.sin(turn)), width * (0.5 + reach * math.cos(turn))) for turn, reach in polar)
    for y, x in spots:
        town.blot(c, x, y, 60, 26, dice.choice((rgb("6f8f50"), rgb("c9bf7c"))), 0.35)
    for number, (y, x) in enumerate(spots):
        if any(math.dist((x, y), place) < 85 for place in places):
            continue
        if number % 3:
            regions.grove(c, x, y, MOODS["autumn" if x > width * 0.6 else "river"], number, 3)
        else:
            town.rock(c, x, y, dice.uniform(18, 32), dice.uniform(20, 42), seed=number)
    return sheet.image()


def maples(c):
    """Red woods around their city, with room for it and its name."""
    x, y = CITIES["枫林"]
    dice = random.Random(12)
    polar = [(dice.uniform(0, math.tau), dice.uniform(0.85, 1.45)) for _ in range(75)]
    for down, across in sorted((y - 10 + 66 * reach * math.sin(turn), x + 100 * reach * math.cos(turn)) for turn, reach in polar):
        town.tree(c, across, down, dice.uniform(19, 29), mix(CINNABAR, town.AUTUMN, dice.uniform(0, 0.45)), dice.randrange(99))


def cut(picture, width, height):
    return [picture.crop((x, y, x + width, y + height)) for y in range(0, picture.height, height) for x in range(0, picture.width, width)]


def cloud(seed, width, height):
    sheet, dice = Sheet(width, height), random.Random(seed)
    for _ in range(16):
        x, y = dice.uniform(0.24, 0.76) * width, dice.uniform(0.42, 0.58) * height
        sheet.c.set_source(glow(x, y, min(height * 0.4, width * 0.24), [(0, (1, 1, 1), 0.45), (1, (1, 1, 1), 0)])), sheet.c.paint()
    return sheet


def veiled(draw):
    """A place in fog, that nobody reaches yet."""
    place = drawn(220, 150, standing(draw, 110, 106, 1.7)).image().convert("LA").convert("RGBA")
    fog = cloud(5, 220, 150).image()
    fog.putalpha(fog.getchannel("A").point(lambda alpha: alpha * 0.55))
    return Image.alpha_composite(place, fog)


def water(folder):
    sheet, entries = Sheet(8 * 160, 4 * 160), ""
    sheet.paint(rgb("5f94a6"))
    for frame in range(32):
        left, top, dice = frame % 8 * 160, frame // 8 * 160, random.Random(1)
        for _ in range(12):
            x, y, phase = dice.uniform(20, 140), dice.uniform(8, 152), dice.random() * math.tau + frame * math.tau / 32
            sheet.c.new_path(), sheet.c.arc(left + x + 4 * math.cos(phase), top + y - 14, 16, 1, 2.14)
            sheet.line(SILK, 1.3, 0.3 + 0.3 * math.sin(phase))
        entries += f"<key>mpa_water_{frame + 1:02}.png</key><dict><key>frame</key><string>{{{{{left},{top}}},{{160,160}}}}</string></dict>"
    save(sheet, folder / "mpa_water.png")
    (folder / "mpa_water.plist").write_text(f'<plist version="1.0"><dict><key>frames</key><dict>{entries}</dict></dict></plist>')


def films(root):
    birds, bird = Film(root / "img_ui/cloud/mapani_a.ExportJson"), Sheet(16, 8)
    bird.c.move_to(1, 2), bird.c.line_to(8, 6), bird.c.line_to(15, 2), bird.line(INK, 1.5)
    name = birds.picture("map_bird", bird)
    birds.movement("飞鸟", "bird", [life(name, 0, 6, lambda share, n=n: (160 * share - 14 * abs(n), 30 * share + 9 * n)) for n in range(-2, 3)], loop=True)
    birds.write()
    fog = Film(root / "special_effect/cloud.ExportJson")
    for number in (1, 2):
        name = fog.picture(f"map_fog{number}", cloud(number, 400, 280))
        fog.movement("cloud", f"cloud{number}", [life(name, 0, 4 + number, lambda share: (12 * math.sin(share * math.tau), 0), shine=(1, 1))], loop=True)
    fog.write()


def drawn(width, height, paint):
    sheet = Sheet(width, height)
    paint(sheet.c)
    return sheet


def ring(colour, front):
    sheet = Sheet(64, 80)
    c = sheet.c
    c.save(), c.translate(32, 69), c.scale(1, 0.36), c.arc(0, 0, 25, *((0, math.pi) if front else (math.pi, math.tau))), c.restore()
    sheet.line(colour, 3)
    return sheet


def streets(c, terraces):
    """A paved square before the gate, with a terrace for each stronghold: its place and half its width."""
    dice, paving = random.Random(3), rgb("a8977a")
    c.save(), c.move_to(330, 150), c.line_to(670, 150), c.line_to(937, 440), c.line_to(63, 440), c.close_path(), c.clip()
    c.set_source_rgb(*darker(paving, 0.3)), c.paint()
    y = 150
    for course in range(22):
        height = 7 + course * 0.7
        for x in range(-14, 15):
            town.flat(c, 500 + (x + course % 2 / 2) * height * 3.4, y, height * 3.4 - 1, height - 1, darker(paving, dice.uniform(0, 0.14)))
        y += height
    c.restore()
    town.masonry(c, 500, 150, 520, 26), town.battlements(c, 500, 124, 520)
    standing(regions.city, 500, 156, 1.5)(c)
    for side in (-1, 1):
        for number, (out, y) in enumerate(((215, 168), (300, 172), (440, 190), (450, 330))):
            regions.grove(c, 500 + side * out, y, MOODS["river"], number + side, 4)
    for x, y, draw in ((205, 225, regions.village), (810, 225, regions.village), (195, 315, regions.beacon), (815, 325, regions.pagoda)):
        standing(draw, x, y, 1.1)(c)
    for x, y, half in terraces:
        town.blot(c, x, y + 8, half * 1.3, half * 0.45)
        for drop, colour in ((5, darker(LACQUER, 0.45)), (0, LACQUER)):
            c.new_path(), town.ellipse(c, x, y + drop, half, half * 0.32), c.set_source_rgb(*colour), c.fill_preserve()
            c.set_source_rgb(*GOLD), c.set_line_width(1), c.stroke()


def chosen(size):
    """Brighter than the frame of any quality."""
    sheet = Sheet(size, size)
    for colour, width in ((CINNABAR, 7), (rgb("ffffff"), 4)):
        ui.box(sheet.c, 4, 4, size - 8, size - 8, 5), ui.stroke(sheet.c, colour, width)
    return sheet


def road(c):
    town.flat(c, 0, 0, 64, 9, rgb("8a7a4c"), 0.55), town.flat(c, 0, 1.5, 64, 6, rgb("e6d3a0"))


def rules(c):
    for number, line in enumerate(RULES.split("\n")):
        if len(line) == 2:
            letters(c, line, 270, 16 + 26 * number, 20, GOLD)
        elif line:
            letters(c, line, 76 + measure(line, 17) / 2, 16 + 26 * number, 17, SILK)


def pictures():
    for number, draw in enumerate((regions.city, regions.city, regions.village, regions.city, regions.beacon), 1):
        yield str(number), drawn(128, 116, standing(draw, 64, 94, 1.35))  # room above for the name of a lord within
    yield "line", drawn(64, 9, road)
    for number, draw, name in ((10, icons.cup, "集市"), (11, icons.blade, "据点"), (12, icons.medal, "擂台"), (13, icons.sack, "粮仓"),
                               (14, icons.shoes, "驿站"), (50, icons.scroll, "规则"), (51, back_arrow, "出城"), (52, icons.slips, "战报"),
                               (96, icons.cuirass, "守阵"), (97, icons.stamp, "保存"), (99, back_arrow, "返回")):
        yield f"map_icon{number}", round_button(draw, name)
    yield "map_shrink", ui.button(44, 44, caption="－", size=24)
    yield "map_enlarge", ui.button(44, 44, caption="＋", size=24)
    yield "officer_icon1", icons.picture(icons.token, 28)
    for number, name in enumerate(CITIES, 1):
        yield f"map_txt{number}", laid(Sheet(160, 380), (ui.plate(160, 38, name, 24), 0, 0))
    for number, colour in ((1, GOLD), (2, rgb("6fe0a0"))):
        yield f"hoer_selected{number}_1", ring(colour, False)
        yield f"hoer_selected{number}_2", ring(colour, True)
        yield f"jd_bx{number}", round_button(icons.coin, "税赋", colour=LACQUER if number == 2 else INDIGO)
        yield f"sz_box{number}", icons.picture(icons.chest, 50, *([] if number == 1 else [STEEL, MIST]))
        yield f"cz_ban1_{number}", ui.button(74, 32, "grey" if number == 1 else "red")
        yield f"city_war_bg{number}", titled(390, 260, "据点税赋" if number == 1 else "公会礼包")
    for name, first, text in (("jd", 3, "布阵"), ("jd", 5, "查看"), ("cz", 1, "武将"), ("cz", 3, "兵卒")):
        for pressed in (0, 1):
            yield f"{name}_txt1_{first + pressed}", ui.caption(text, 18, pressed == 1 and name == "jd")
    for number, tone in enumerate((PAPER, mix(PAPER, CINNABAR, 0.25), SILK), 1):
        yield f"cz_jl_bg{number}", ui.silk(444, 68, tone)
    yield "jd_bg1", laid(ui.panel(580, 220), (ui.caption("据点守军", 18, w=100, h=26), 222, 5))
    yield "jd_bg2", ui.panel(560, 180)
    yield "jd_bg3", ui.inset(400, 28, 0.75)
    yield "war_sz_bg1", ui.inset(190, 30, 0.75)
    yield "cz_war_bg1", titled(570, 384, "战报")
    yield "jlgz_bg1", titled(610, 380, "奖励与规则")
    yield "jlgz_txt1", drawn(540, 390, rules)
    yield "gjgk_hp1", laid(Sheet(340, 40), (icons.picture(icons.cuirass, 24), 20, 16), (ui.inset(274, 18, 0.85), 46, 20))
    yield "gjgk_hp2", ui.bar(270, 14, CINNABAR)


def make(out):
    root = out / "globalres"
    for name, picture in pictures():
        save(picture, root / f"img_ui/city/{name}.png")
    save(ink_band(700, 88, 0.85), root / "new_ui/pvp/cz_bg1.png")
    save(chosen(78), root / "new_ui/img_global/select_box1.png")
    for number, (mood, terraces) in enumerate(TERRACES, 1):
        ground = regions.view(1000, 240, MOODS[mood], number, dim=0).convert("RGBA")
        picture = Image.new("RGBA", (1000, 480))
        picture.paste(ground), picture.paste(ground.crop((0, 190, 1000, 240)).resize((1000, 290)), (0, 190))
        town_ = drawn(1000, 480, lambda c: (c.translate(0, 40), streets(c, terraces))).image()
        save(Image.alpha_composite(picture, town_), root / f"img_ui/city/map_jd{number}.jpg")
    world = land(1280, 800, 150, CITIES.values())
    world.alpha_composite(veiled(regions.defile), (CLOSED_CITY[0] - 110, CLOSED_CITY[1] - 97))  # the road ends at its gate
    world.alpha_composite(drawn(*world.size, maples).image())
    for number, tile in enumerate(cut(world, 320, 400), 1):
        save(tile, root / f"img_ui/map/map1_{number}.png")
    painted = Image.alpha_composite(Image.new("RGBA", (2048, 1536), "#5f94a6"), land(2048, 1536, 380))
    for number, tile in enumerate(cut(painted, 512, 512), 1):
        save(tile, out / f"game/img/dmap/map_bg{number}.jpg", 75)
    water(root / "img_ui/cloud")
    films(root)
