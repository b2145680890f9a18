"""Icons by the numbers in the tables: goods, skills, jobs, states, and the diagrams of ranges."""
import math
from collections import Counter

from art import icons, ui
from art.icons import *
from art.palette import *
from art.shapes import Sheet, glow, save
from table.skills import ELEMENT_ICONS, all_skills, cells
from table.source import read

INPUTS = ["tables/*.txt"]

FROST, EMBER, MOON, NIGHT = rgb("9fd0e0"), rgb("f08a4a"), rgb("e9edf4"), rgb("4b4a63")
TOKENS = {2501: ("功", BRONZE), 2502: ("英", rgb("4d7fb0")), 2503: ("将", CINNABAR), 2505: ("会", JADE), 2508: ("旗", rgb("c9772e")),
          2509: ("精", rgb("8a5cc0")), 11839: ("烽", EMBER)}
GOODS = {
    1: (blade, rgb("b08a55"), WOOD, 0.8), 2: (blade, rgb("b99a4c"), BRONZE, 0.85), 3: (blade, STEEL, BRONZE), 4: (blade, MOON, FROST), 5: (blade, GOLD, CINNABAR, 1.08),
    6: (polearm, rgb("b08a55"), WOOD, False), 7: (polearm, rgb("b99a4c")), 8: (polearm, STEEL), 9: (polearm, FROST, INK),
    10: (bow, rgb("8b6a44"), WOOD), 11: (bow, rgb("c9a66b"), SILK), 12: (machine, WOOD, STEEL), 13: (bow, CINNABAR, GOLD),
    14: (axe, rgb("8d8f94")), 15: (blade, STEEL, CINNABAR, 0.95), 16: (axe, STEEL, CINNABAR), 17: (axe, EMBER, INK),
    18: (chest, WOOD, BRONZE), 19: (machine, rgb("7b5636")), 20: (machine, NIGHT, GOLD),
    21: (staff, rgb("8fa35a"), rgb("8fa35a")), 22: (fan,), 23: (staff, rgb("a1604a"), CINNABAR), 24: (staff, NIGHT, FROST),
    50: (cuirass, NIGHT, True, JADE), 51: (robe, rgb("a99a80")), 52: (robe, rgb("4d7f73")), 53: (robe, rgb("d9d5c8"), INK), 54: (robe, rgb("8f6ab0"), GOLD),
    55: (cuirass, rgb("8f6540"), False), 56: (cuirass, rgb("b39a58"), True, WOOD), 57: (cuirass, STEEL), 58: (cuirass, rgb("86b0c4"), True, SILK),
    59: (cuirass, rgb("a57a48"), False, BRONZE), 60: (cuirass, rgb("b08c46")), 61: (cuirass, rgb("6d7078"), True, CINNABAR),
    100: (pendant, rgb("b98a45")), 101: (pendant, rgb("8fd0ae")), 102: (pouch,), 103: (mirror,), 104: (pendant, SILK, INK), 105: (shoes,),
    106: (scroll, rgb("e6c84f"), "符"), 107: (stamp, GOLD), 108: (pill, FROST, 1),
    300: (robe, CINNABAR, GOLD), 301: (robe, MOON, FROST), 310: (blade, EMBER, GOLD), 311: (blade, FROST, MOON), 320: (robe, NIGHT, GOLD), 1000: (scroll, PAPER, "君"),
    1501: (gem,), 1502: (gem, rgb("4f9a7c")), 1503: (gem, rgb("8a5cc0")),
    2001: (bottle,), 2002: (bottle, rgb("b5533a"), JADE), 2003: (cup,), 2004: (cup, rgb("b98a5a"), rgb("b8792e")), 2005: (pill, rgb("5c9a4c")), 2006: (pill, GOLD),
    2007: (bottle, rgb("7c5a3a"), CINNABAR), 2008: (cup, rgb("a9c0c4"), rgb("7fa05a")), 2009: (scroll, rgb("e6c84f"), "护"), 2010: (incense,),
    2011: (fruit,), 2012: (fruit, GOLD, True), 2013: (chest, CINNABAR, GOLD, "礼"), 2014: (chest, INDIGO, GOLD, "宝"), 2015: (pill, CINNABAR, 1), 2016: (pill, INDIGO, 1),
    2017: (pill, BRONZE, 1), 2018: (token, "扫"), 2019: (drum,), 2020: (sack,), 2021: (slips, True), 2022: (token, "朔", NIGHT),
    2031: (chest, WOOD, GOLD, "军"), 2032: (chest, JADE, GOLD, "灵"),
    2101: (ore, rgb("b9714a")), 2102: (ore, STEEL), 2103: (ore, NIGHT), 2104: (cloth,), 2105: (hide,), 2119: (pill, rgb("8a5cc0")), 2510: (token, "商", rgb("c9a24a")),
    **{number: (token, *look) for number, look in TOKENS.items()},
    10000: (jade_disc,), 10001: (coin,), 10002: (ore, FROST), 10003: (stamp,), 10004: (dragon_coin,), 10005: (medal,)}


# Skills: a round glow of the element with its sign.

def burst(c, colour):
    for ray in range(10):
        angle = ray * math.tau / 10
        polygon(c, (50 + math.cos(angle - 0.13) * 16, 50 + math.sin(angle - 0.13) * 16), (50 + math.cos(angle) * (44 if ray % 2 else 34), 50 + math.sin(angle) * (44 if ray % 2 else 34)),
                (50 + math.cos(angle + 0.13) * 16, 50 + math.sin(angle + 0.13) * 16)), solid(c, colour, line=2.4)
    disc(c, 50, 50, 17, lighter(colour, 0.4), 2.4)


def blaze(c, colour):
    from art.scenery import flame
    flame(c, 50, 86, 62)


def waves(c, colour):
    for row in range(3):
        y = 34 + row * 21
        for tone, width in ((LINE, 13), (mix(colour, (1, 1, 1), row * 0.14), 8)):
            c.move_to(12, y)
            for crest in range(3):
                c.curve_to(20 + crest * 26, y - 16, 28 + crest * 26, y - 10, 26 + crest * 26, y - 2), c.curve_to(28 + crest * 26, y + 6, 34 + crest * 26, y + 2, 38 + crest * 26, y)
            c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def whirl(c, colour):
    for tone, width in ((LINE, 12), (colour, 7)):
        for turn in range(3):
            radius = 37 - turn * 11
            c.new_sub_path(), c.arc(50 + turn * 2, 50, radius, turn * 1.1, turn * 1.1 + 4.6)
        c.set_source_rgb(*tone), c.set_line_width(width), c.stroke()


def lightning(c, colour):
    polygon(c, (58, 4), (22, 54), (46, 54), (34, 96), (80, 40), (54, 40), (70, 4)), solid(c, colour, shine=0.7)


def leaf(c, colour):
    c.move_to(14, 86), c.curve_to(10, 30, 50, 12, 90, 12), c.curve_to(92, 56, 70, 92, 14, 86), solid(c, colour)
    c.move_to(10, 92), c.curve_to(34, 66, 54, 46, 78, 24), c.set_source_rgb(*LINE), c.set_line_width(3), c.stroke()


def banner(c, colour):
    rod(c, 26, 96, 26, 6, 5, WOOD)
    c.move_to(29, 10), c.curve_to(50, 2, 60, 20, 90, 12), c.line_to(80, 34), c.line_to(90, 56), c.curve_to(62, 62, 50, 44, 29, 54), c.close_path(), solid(c, colour)


def mask(c, colour):
    c.move_to(16, 20), c.curve_to(40, 8, 60, 8, 84, 20), c.curve_to(88, 62, 66, 86, 50, 94), c.curve_to(34, 86, 12, 62, 16, 20), solid(c, colour)
    for side in (-1, 1):
        polygon(c, (50 + side * 9, 46), (50 + side * 31, 34), (50 + side * 26, 50)), c.set_source_rgb(*rgb("ffe08a")), c.fill()
    c.move_to(34, 68), c.curve_to(44, 60, 56, 60, 66, 68), c.curve_to(56, 78, 44, 78, 34, 68), c.set_source_rgb(*LINE), c.fill()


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


AIDS = {16: shoes, 19: drum, 20: cuirass}  # by kind


def skill_icon(entry, letter):
    """The element's sign or the aid's, with rays from the second grade on, and a letter of the name."""
    draw, colour = SKILLS[ELEMENT_ICONS[entry["element"]] - 1]
    draw = AIDS.get(entry["kind"], draw)
    rays = 6 * entry.get("grade", 0)

    def face(c, colour):
        for ray in range(rays):
            angle = (ray + 0.5) * math.tau / rays
            polygon(c, (50, 50), *((50 + math.cos(angle + side) * 64, 50 + math.sin(angle + side) * 64) for side in (-0.13, 0.13)))
            c.set_source(glow(50, 50, 68, [(0, lighter(colour, 0.8)), (1, mix(colour, INK, 0.45))])), c.fill()
        c.save(), c.translate(14, -6), c.scale(0.92, 0.92), draw(c, colour), c.restore()
        letters(c, letter, 16, 80, 58, SILK, edge=LINE, edge_width=7, weight=0.06)
    return skill(face, colour)


def diagram(offsets, colour, size=64):
    """The cells that a range covers around the unit, on a small board."""
    reach = max((max(abs(x), abs(y)) for x, y in offsets if abs(x) < 100), default=2)
    across = max(2 * min(reach, 5) + 1, 5)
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


JOBS = ["君", "戈", "骑", "谋", "射", "车", "兽", "剑", "弓", "方", "医", "乐", "舟", "力", "机", "傀", "炮", "役"]


def make(out):
    source, images, screens = read(), out / "game/img", out / "globalres/new_ui"
    for item in source["dic_item"]:
        if item["image_id"] not in GOODS:
            item.fail(f"GOODS in make/goods_pictures.py has no picture {item['image_id']}")
    for number, (draw, *values) in GOODS.items():
        save(icons.picture(draw, 60, *values), images / f"Items/{number}.png")
    for gender in (1, 2):
        save(icons.picture(person, 60, INDIGO if gender == 1 else rgb("a3445a")), images / f"Items/1000_{gender}.png")
        for number in (300, 301, 320):
            save(icons.picture(robe, 60, *GOODS[number][1:]), images / f"Items/{number}_{gender}.png")
    for slot in (1, 2, 3):
        save(ui.tile(60), images / f"Items/a{slot}.png")
    skills = all_skills(source)
    uses = Counter(letter for entry in skills for letter in entry["name"])
    for number, entry in enumerate(skills, 1):
        save(skill_icon(entry, min(entry["name"], key=uses.get)), images / f"Skill/{number}.png")
    for folder, table, colour in (("HitArea", "source attack_ranges", rgb("e06a4a")), ("EffectArea", "source effect_ranges", rgb("f0c24a"))):
        for number, row in enumerate(source[table], 1):
            save(diagram(cells(row["shape"]), colour), images / f"{folder}/{number}.png")
    traits = {row["img"]: row["sename"][0] for row in reversed(source["dic_seid"])}
    for number, letter in traits.items():
        save(skill(lambda c, colour, letter=letter: letters(c, letter, 50, 50, 88, lighter(colour, 0.6), edge=LINE, edge_width=3, weight=0.06),
                   SKILLS[number % len(SKILLS)][1]), images / f"Seid/{number}.png")
    for number, letter in enumerate(JOBS, 1):
        save(sign(letter, rgb("7b3a22"), 40), screens / f"hero/job{number}.png")
    for row in source["net_buff"]:
        save(sign(row["sign"], rgb("4f8a5c") if row["effect_type"] else rgb("8f3a5c")), screens / f"buff/{row['img']}.png")
