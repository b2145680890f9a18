"""Icons by the numbers in the tables: goods, skills, jobs, states, and the diagrams of ranges."""
import math
from pathlib import Path

from art import icons, ui
from art.equipment import *
from art.goods import *
from art.icons import *
from art.lettering import telling
from art.palette import *
from art.shapes import Sheet, glow, save
from art.signs import *
from table.skills import ELEMENT_ICONS, all_skills, shown_cells
from table.source import read

INPUTS = ["tables/*.txt", "data/game/img/Items/*.png"]
FINISHED = Path(__file__).resolve().parents[1] / "data/game/img/Items"

FROST, EMBER, MOON, NIGHT = rgb("9fd0e0"), rgb("f08a4a"), rgb("e9edf4"), rgb("4b4a63")
GOODS = {
    1: (blade, rgb("a06a38"), WOOD, 0.8), 2: (blade, rgb("bdb45c"), JADE, 0.85), 3: (blade, STEEL, BRONZE), 4: (blade, MOON, FROST), 5: (blade, GOLD, CINNABAR, 1.08),
    6: (polearm, rgb("a06a38"), WOOD), 7: (polearm, rgb("bdb45c")), 8: (polearm, STEEL, WOOD, False), 9: (polearm, FROST, INK),
    10: (bow, rgb("8b6a44"), WOOD), 11: (bow, rgb("c9a66b"), SILK), 12: (crossbow,), 13: (bow, CINNABAR, GOLD),
    14: (axe, rgb("8d8f94")), 15: (ring_sword,), 16: (axe, STEEL, CINNABAR), 17: (axe, EMBER, INK),
    18: (tools,), 19: (bolt_box,), 20: (machine, NIGHT, GOLD),
    21: (bamboo,), 22: (fan,), 23: (staff, rgb("a1604a"), CINNABAR), 24: (staff, NIGHT, FROST),
    50: (cuirass, NIGHT, shell, JADE), 51: (robe, rgb("a99a80")), 52: (robe, rgb("4d7f73")), 53: (robe, rgb("d9d5c8"), INK), 54: (robe, rgb("8f6ab0"), GOLD),
    55: (cuirass, rgb("8a4f2a"), stitches, None), 56: (cuirass, rgb("9aa84e"), weave, WOOD), 57: (cuirass, STEEL), 58: (cuirass, rgb("a9d4e6"), swallow, None),
    59: (cuirass, rgb("c79a62"), slats, None), 60: (cuirass, rgb("c9952e"), bosses), 61: (cuirass, rgb("6d7078"), lamellae, None),
    100: (pendant, rgb("b98a45")), 101: (pendant, rgb("8fd0ae")), 102: (pouch, rgb("a3445a"), "香"), 103: (mirror,), 104: (horn,), 105: (shoes,),
    106: (scroll, rgb("e6c84f"), "符"), 107: (stamp, GOLD), 108: (pill, FROST, 1),
    300: (robe, CINNABAR, GOLD), 301: (robe, MOON, FROST), 310: (burning_blade,), 311: (frozen_blade,), 320: (robe, NIGHT, GOLD), 1000: (scroll, PAPER, "君"),
    1501: (gem,), 1502: (gem, rgb("4f9a7c")), 1503: (gem, rgb("8a5cc0")),
    2001: (bottle,), 2002: (jar, rgb("3f7f8c"), "命"), 2003: (cup,), 2004: (root_soup,), 2005: (pill, rgb("5c9a4c")), 2006: (pill, GOLD),
    2007: (jar, rgb("7c5a3a"), "酒"), 2008: (pot,), 2009: (scroll, rgb("e6c84f"), "护"), 2010: (incense,),
    2011: (fruit,), 2012: (fruit, GOLD, True), 2013: (chest, CINNABAR, GOLD, "礼"), 2014: (chest, INDIGO, GOLD, "宝"), 2015: (elixir, CINNABAR, "勇"), 2016: (elixir, INDIGO, "智"),
    2017: (elixir, BRONZE, "刚"), 2018: (token, "扫"), 2019: (drum,), 2020: (sack,), 2021: (slips, True), 2022: (token, "渡", NIGHT),
    2031: (chest, WOOD, GOLD, "军"), 2032: (chest, JADE, GOLD, "灵"),
    2101: (ore, rgb("c0603a")), 2102: (ingots,), 2103: (meteor,), 2104: (skein,), 2105: (hide,), 2119: (pill, rgb("8a5cc0")), 2510: (token, "商", rgb("c9a24a")),
    2501: (token, "功", BRONZE), 2502: (token, "英", rgb("4d7fb0")), 2503: (token, "将", CINNABAR), 2505: (token, "会", JADE),
    2508: (token, "旗", rgb("c9772e")), 2509: (token, "精", rgb("8a5cc0")), 11839: (ember,),
    10000: (jade_disc,), 10001: (coin,), 10002: (crystals,), 10003: (stamp,), 10004: (dragon_coin,), 10005: (medal, GOLD, "荣")}

# By element: its sign and its colour.
SKILLS = [(blaze, rgb("d8541f")), (waves, rgb("4a90c0")), (whirl, rgb("8fc7ae")), (ore, rgb("a88a5c")), (lightning, rgb("f2d24a")), (leaf, rgb("6fb35c")),
          (banner, rgb("c0392b")), (mask, rgb("7a4d94")), (blade, STEEL), (bow, WOOD)]


def skill(draw, colour, size=60):
    sheet = Sheet(size, size)
    c = sheet.c
    ui.box(c, 1, 1, size - 2, size - 2, 8)
    c.set_source(glow(size * 0.4, size * 0.35, size * 0.8, [(0, mix(colour, INK, 0.35)), (1, mix(colour, INK, 0.82))])), c.fill_preserve()
    ui.gilded(c, 0, 0, size, size, 2.4)
    c.save(), c.translate(size * 0.17, size * 0.17), c.scale(size * 0.0066, size * 0.0066), draw(c, colour), c.restore()
    return sheet


# By the first of a family, or the single one. The others bear the sign of their element.
SIGNS = {
    "突刺": lambda c, colour: polearm(c, colour, WOOD, False), "猛击": axe, "横扫": sweep, "贯穿": pierce, "旋斩": spin, "冲锋": charge,
    "箭雨": volley, "封脉": cut_sinew, "甘霖": drops, "清心": lambda c, colour: incense(c), "和风": whirl,
    "鼓舞": drum, "坚守": cuirass, "先登": burst, "祈福": lambda c, colour: scroll(c, rgb("e6c84f"), "福"), "疾行": shoes,
    "挫锐": broken_blade, "毒雾": fumes, "迷烟": whirl, "封策": lambda c, colour: scroll(c, PAPER, "封"), "陷坑": net, "安眠": moon,
    "劝降": white_flag, "布弩台": turret, "布木傀": puppet, "布神机": tower, "惊鸿舞": lambda c, colour: fan(c), "双影斩": two_blades,
    "流云步": shoes, "燃血": blaze, "飞鸿断": spin, "照水": sweep, "投石": lambda c, colour: ore(c, rgb("a88a5c"))}


# Where the sign stands, by the area that a skill strikes: the wider, the more of them.
ONE, TWO, THREE = [(14, -6, 0.92)], [(4, -8, 0.6), (46, 6, 0.66)], [(0, 2, 0.5), (54, 14, 0.54), (30, -14, 0.56)]
CROWDS = {"cross": TWO, "line3": TWO, "block3": TWO, "square": THREE, "diamond": THREE}


def skill_icon(entry, family, letter):
    """A sign with rays from the second grade on, and a letter of the name."""
    draw, colour = SKILLS[ELEMENT_ICONS[entry["element"]] - 1]
    places = ONE if family in SIGNS else CROWDS.get(entry["area"], ONE)
    draw = SIGNS.get(family, draw)
    rays = 6 * entry.get("grade", 0)

    def face(c, colour):
        for ray in range(rays):
            angle = (ray + 0.5) * math.tau / rays
            polygon(c, (50, 50), *((50 + math.cos(angle + side) * 64, 50 + math.sin(angle + side) * 64) for side in (-0.13, 0.13)))
            c.set_source(glow(50, 50, 68, [(0, lighter(colour, 0.8)), (1, mix(colour, INK, 0.45))])), c.fill()
        for x, y, size in places:
            c.save(), c.translate(x, y), c.scale(size, size), draw(c, colour), c.restore()
        letters(c, letter, 16, 80, 58, SILK, edge=LINE, edge_width=7, weight=0.06)
    return skill(face, colour)


def diagram(offsets, colour, size=64):
    """The cells that a range covers around the unit, on a small board."""
    reach = max((max(abs(x), abs(y)) for x, y in offsets if abs(x) < 100), default=2)
    across = max(2 * min(reach, 5) + 1, 5)
    if len(offsets) >= across ** 2 - 1:
        across += 2  # a full board stands for the whole map
    step = (size - 6) / across
    sheet = Sheet(size, size)
    c = sheet.c
    ui.box(c, 0.5, 0.5, size - 1, size - 1, 5), c.set_source_rgba(*INK, 0.75), c.fill()
    everywhere = len(offsets) == 1 and abs(offsets[0][0]) >= 100
    for y in range(-(across // 2), across // 2 + 1):
        for x in range(-(across // 2), across // 2 + 1):
            hit = everywhere or (x, y) in offsets
            c.rectangle(size / 2 + (x - 0.5) * step + 0.8, size / 2 + (y - 0.5) * step + 0.8, step - 1.6, step - 1.6)
            c.set_source_rgba(*(colour if hit else SILK), 0.95 if hit else 0.16), c.fill()
    c.arc(size / 2, size / 2, step * 0.28, 0, math.tau), c.set_source_rgb(*rgb("6fd0a0")), c.fill_preserve(), ui.stroke(c, INK, 1)
    return sheet


def sign(text, colour, size=34):
    """A state of a unit: one letter in a coloured medallion."""
    sheet = Sheet(size, size)
    c = sheet.c
    c.scale(size / 100, size / 100)
    disc(c, 50, 50, 44, colour, 5), letters(c, text, 50, 50, 58, SILK, edge=LINE, edge_width=4, weight=0.07)
    return sheet


JOBS = ["君", "戈", "骑", "谋", "射", "车", "兽", "剑", "弓", "方", "医", "乐", "水", "力", "师", "机", "抛", "役"]


def make(out):
    source, images, screens = read(), out / "game/img", out / "globalres/new_ui"
    for item in source["dic_item"]:
        number = item["image_id"]
        if number not in GOODS and not (FINISHED / f"{number}.png").exists():
            item.fail(f"there is no picture {number}, neither in GOODS of make/goods_pictures.py nor as data/game/img/Items/{number}.png")
    for number, (draw, *values) in GOODS.items():
        save(icons.picture(draw, 60, *values), images / f"Items/{number}.png")
    for gender in (1, 2):
        save(icons.picture(person, 60, INDIGO if gender == 1 else rgb("a3445a")), images / f"Items/1000_{gender}.png")
        for number in (300, 301, 320):
            save(icons.picture(robe, 60, *GOODS[number][1:]), images / f"Items/{number}_{gender}.png")
    for slot in (1, 2, 3):
        save(ui.tile(60), images / f"Items/a{slot}.png")
    skills = all_skills(source)
    names = [entry["name"] for entry in skills]
    for number, (entry, letter) in enumerate(zip(skills, telling(names)), 1):
        family = names[number - 1 - entry.get("grade", 0)]
        save(skill_icon(entry, family, letter), images / f"Skill/{number}.png")
    for folder, table, colour in (("HitArea", "source attack_ranges", rgb("e06a4a")), ("EffectArea", "source effect_ranges", rgb("f0c24a"))):
        for number, row in enumerate(source[table], 1):
            save(diagram(shown_cells(row), colour), images / f"{folder}/{number}.png")
    traits = source["dic_seid"]
    for trait, letter in zip(traits, telling([trait["sename"] for trait in traits])):
        save(skill(lambda c, colour: letters(c, letter, 50, 50, 88, lighter(colour, 0.6), edge=LINE, edge_width=3, weight=0.06),
                   SKILLS[trait["tone"] % len(SKILLS)][1]), images / f"Seid/{trait['seid']}.png")
    for number, letter in enumerate(JOBS, 1):
        save(sign(letter, rgb("7b3a22"), 40), screens / f"hero/job{number}.png")
    for row in source["net_buff"]:
        save(sign(row["sign"], rgb("4f8a5c") if row["effect_type"] else rgb("8f3a5c")), screens / f"buff/{row['img']}.png")
