"""The maps of the campaign, the cities and the chapters, with a road from stage to stage."""
import random

import cairo
import numpy
from PIL import Image

from art import regions, town, ui
from art.palette import *
from art.scenery import Landscape, fractal, line
from art.shapes import Sheet, save
from table.source import read

INPUTS = ["tables/wars.txt"]
WIDTH, HEIGHT, HORIZON = 960, 480, 138  # wider than the widest screen
STAGE = (84, 64)


def roads(tables):
    """Picture of a map → the feet of its stages, in the order of the first map that shows it."""
    stages = {}
    for names, rows, key in (("net_map_name", "net_map_war", "mapid"), ("net_map_city_name", "net_map_city_war", "mapid"),
                             ("net_map_name", "net_bbwy_map", "mapxy")):
        for name in tables[names]:
            if feet := [(row["x"] + STAGE[0] / 2, row["y"] + STAGE[1] - 8) for row in tables[rows] if row[key] == name["mapid"]]:
                stages.setdefault(name["map"], feet)
    return stages


def winding(c, points):
    c.move_to(*points[0])
    for (x0, y0), (x1, y1) in zip(points, points[1:]):
        c.curve_to((x0 + x1) / 2, y0, (x0 + x1) / 2, y1, x1, y1)


def furnish(c, mood, feet, seed):
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    dice = random.Random(seed)
    river = [(x, 408 + dice.uniform(-22, 22)) for x in range(-40, WIDTH + 200, 190)]
    for width, colour in ((30, darker(mood.ground, 0.25)), (24, mix(mood.sky, rgb("6fa8b8"), 0.6)), (8, mix(mood.sky, SILK, 0.4))):
        winding(c, river), ui.stroke(c, colour, width, 0.75)
    road = [*feet, (WIDTH + 20, feet[-1][1] + 40)]
    if feet[0][0] < road[1][0]:
        road.insert(0, (-20, feet[0][1] + 24))
    for width, colour in ((13, darker(mood.ground, 0.25)), (10, mix(mood.ground, SILK, 0.65))):
        winding(c, road), ui.stroke(c, colour, width, 0.8)

    def on_road(x, y):
        return any(min(x0, x1) <= x <= max(x0, x1) and -26 < y - numpy.interp(x, *zip(*sorted([(x0, y0), (x1, y1)]))) < 50
                   for (x0, y0), (x1, y1) in zip(road, road[1:]))

    for y, x in sorted((dice.uniform(HORIZON + 22, 372), dice.uniform(0, WIDTH)) for _ in range(72)):
        if on_road(x, y) or any(abs(x - fx) < 80 and -90 < y - fy < 50 for fx, fy in feet):
            continue
        if dice.random() < 0.3:
            town.rock(c, x, y, dice.uniform(8, 20), dice.uniform(10, 30), mix(mood.hills, mood.ground, 0.4), dice.randrange(99))
        else:
            regions.grove(c, x, y, mood, dice.randrange(999), dice.randrange(2, 6))


def cut_out(land, skyline):
    picture = land.picture(dim=0.12).convert("RGBA")
    picture.putalpha(Image.fromarray((numpy.clip(land.ys - skyline[None, :], 0, 1) * 255).astype(numpy.uint8)))
    return picture


def front(mood, feet, seed):
    land = Landscape(WIDTH, HEIGHT)
    land.blend(mood.ground, numpy.ones_like(land.ys))
    patches = fractal((HEIGHT, WIDTH), 6, seed, 4, 0.4)
    land.blend(darker(mix(mood.ground, town.LEAF, 0.4), 0.15), patches * 0.45)
    land.blend(lighter(mood.ground, 0.4), -patches * 0.35)
    land.blend(mood.glow, 0.6 * numpy.exp(-numpy.clip(land.ys - HORIZON, 0, None) / 45))
    land.draw(lambda c: furnish(c, mood, feet, seed))
    return cut_out(land, HORIZON - 6 - line(WIDTH, seed, 0.4, 5) * 4)


def hills(mood, seed):
    land = Landscape(480, 170)
    land.blend(mood.hills, numpy.ones_like(land.ys))
    return cut_out(land, land.ridge(112, 13, mood.hills, mood.glow, seed + 3, 4))


def distance(mood, seed):
    land = regions.sky(480, 170, mood, seed, 120)
    land.ridge(92, 15, mix(mood.hills, mood.glow, 0.45), mood.glow, seed + 9, 3)
    return land.picture(dim=0)


def place(draw):
    sheet = Sheet(*STAGE)
    sheet.c.translate(STAGE[0] / 2, STAGE[1] - 6)
    town.blot(sheet.c, 0, -1, 42, 7), draw(sheet.c)
    return sheet


def make(out):
    tables = read()
    for row in (row for name in ("net_map_war", "net_map_war_elite", "net_map_city_war", "net_bbwy_map") for row in tables[name]):
        if not 1 <= row["img"] <= len(regions.PLACES):
            row.fail(f"there is no picture {row['img']} in PLACES of make/art/regions.py")
    folder = out / "globalres" / "img_ui" / "map_ui"
    moods = list(regions.MOODS.values())
    for number, feet in roads(tables).items():
        mood = moods[(number - 1) % len(moods)]
        save(front(mood, feet, number), folder / f"map{number}_1.png")
        save(hills(mood, number), folder / f"map{number}_2.png")
        save(distance(mood, number), folder / f"map{number}_99.jpg")
    for number, draw in enumerate(regions.PLACES, 1):
        save(place(draw), folder / f"{number}.png")
