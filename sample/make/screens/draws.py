"""The wheel of the lucky draw, and the tavern with its guests."""
import math
from dataclasses import replace

import cairo

from art import figures, icons, town, ui
from art.figures import Pose
from art.lettering import column
from art.palette import *
from art.shapes import Sheet, glow, gradient, save
from portraits import face
from screens.shared import CARD, lay, written
from table.jobs import job_ids
from table.source import read
from unit_pictures import jobs

INPUTS = ["tables/faces.txt", "tables/heroes.txt", "tables/jobs.txt"]

LORDS = {"1_1": 1, "1_2": 100}  # their faces
GUESTS = (2, 4, 5, 6, 7, 8, 9, 10, 14, 15, 17, 18, 19, 21, 25, 26)  # whom the stand-in server seats
FIGURE_HATS = {"": "none", "clasp": "crown"}  # of a portrait's hat; the others have the same names


def portrayed(job, person):
    """The figure of a job with the head and the colours of a portrait."""
    beard = {"goatee": "goatee", "full": "full", "long": "full"}.get(person.beard, "")
    style = "bald" if person.style == "bald" else "loose" if person.woman or person.style in ("loose", "wild") else "knot"
    return replace(job, cloth=person.cloth, armour=person.metal, skin=person.skin, hair=person.hair, beard=beard, style=style,
                   hat="buns" if person.style == "buns" else FIGURE_HATS.get(person.hat, person.hat), grade=0)


def guests():
    source = read()
    faces = {row["id"]: face(row) for row in source["source faces"]}
    looks, numbers = list(jobs()), job_ids(source)
    work = {row["id"]: looks[numbers[row["job"]] - 1] for row in source["source heroes"]}
    for name, look in LORDS.items():
        yield name, portrayed(work[1], faces[look])
    for hero in GUESTS:
        yield hero, portrayed(work[hero], faces[hero])


def wheel(size=284):
    sheet = Sheet(size, size)
    c, middle = sheet.c, size / 2
    for field in range(8):
        c.move_to(middle, middle), c.arc(middle, middle, middle - 6, field * math.tau / 8, (field + 1) * math.tau / 8)
        tone = CINNABAR if field % 2 else darker(CINNABAR, 0.4)
        c.close_path(), c.set_source(glow(middle, middle, middle, [(0, darker(tone, 0.5)), (1, tone)])), c.fill_preserve()
        ui.stroke(c, GOLD, 1, 0.6)
    c.arc(middle, middle, middle - 5, 0, math.tau), ui.gilded(c, 0, 0, size, size, 7)
    c.arc(middle, middle, 72, 0, math.tau), c.set_source_rgb(*LACQUER), c.fill_preserve(), ui.gilded(c, 0, 0, size, size, 2.5)
    for stud in range(24):
        angle = stud * math.tau / 24
        c.arc(middle + (middle - 5) * math.cos(angle), middle + (middle - 5) * math.sin(angle), 2.2, 0, math.tau)
        c.set_source_rgb(*SILK), c.fill()
    return sheet


def wheel_with_band():
    """The light letters of the period need a dark band, which reaches across the screen."""
    return lay(lay(Sheet(800, 330), ui.inset(552, 22, 0.6), 520, 14), wheel(), 400, 165)


def point_panel():
    return written(lay(ui.panel(226, 276), ui.divider(170), 113, 40), "积分好物", 113, 62, 17)


def window(c, x, y, half, height):
    c.rectangle(x - half, y, 2 * half, height)
    c.set_source(gradient((0, y, 0, y + height), [(0, rgb("f6dfa0")), (1, rgb("d99a4c"))])), c.fill()
    for bar in range(-half, half + 1, 12):
        town.stick(c, x + bar, y, x + bar, y + height, 1.6, BARK)
    for bar in range(0, height + 1, 16):
        town.stick(c, x - half, y + bar, x + half, y + bar, 1.6, BARK)
    c.rectangle(x - half, y, 2 * half, height), ui.stroke(c, WOOD, 5)


def tavern():
    """A hall with a gallery on both sides; the soul box hovers before the niche in its middle."""
    sheet = Sheet(960, 540)
    c = sheet.c
    c.set_source(gradient((0, 0, 0, 300), [(0, rgb("2c1a12")), (0.6, rgb("6b4527")), (1, rgb("4a2e1c"))])), c.paint()
    c.rectangle(0, 296, 960, 244), c.set_source(gradient((0, 296, 0, 540), [(0, rgb("6a4528")), (1, rgb("9a6c3e"))])), c.fill()
    for board in range(-22, 23):
        town.stick(c, 480 + board * 26, 296, 480 + board * 54, 540, 1, BARK, 0.45)
    town.flat(c, 0, 292, 960, 6, BARK)
    icons.polygon(c, (420, 298), (540, 298), (590, 540), (370, 540)), c.set_source_rgb(*darker(CINNABAR, 0.3)), c.fill_preserve()
    ui.stroke(c, GOLD, 2, 0.7)
    town.block(c, 392, 96, 176, 160, rgb("2e1c30"), line=2), ui.clouds(c, 394, 98, 172, 156, GOLD, 0.18)
    town.block(c, 384, 254, 192, 44, BARK, line=1.5)
    for side, words in ((-1, "一壶浊酒"), (1, "四海英雄")):
        at = lambda distance: 480 + side * distance
        for distance in (190, 280, 370, 460):
            window(c, at(distance), 128, 30, 64)
        left = min(at(120), at(480))
        town.block(c, left, 216, 360, 16, rgb("8a5c34")), town.block(c, left, 232, 360, 10, town.PILLAR)
        for distance in range(150, 480, 34):
            town.jar(c, at(distance), 296, 11 + distance % 3)
        town.block(c, at(112) - 13, 0, 26, 304, town.PILLAR, line=1.2), town.block(c, at(112) - 17, 298, 34, 10, town.STONE)
        town.block(c, at(112) - 11, 140, 22, 92, PAPER), column(c, words, at(112), 156, 18, INK, weight=0.05)
        for distance in (150, 235, 325, 415):
            town.stick(c, at(distance), 0, at(distance), 104, 1, BARK), town.lantern(c, at(distance), 116, 9)
        for x, y in ((at(345), 372), (at(370), 480)):
            town.blot(c, x, y + 22, 52, 9, INK)
            for leg in (-36, 30):
                town.block(c, x + leg, y, 6, 22, BARK)
            town.block(c, x - 44, y - 8, 88, 11, WOOD), town.jar(c, x + 10, y - 7, 8)
    town.block(c, 0, 70, 960, 16, BARK)
    c.set_source(glow(480, 290, 560, [(0, rgb("ffc060"), 0.1), (0.55, INK, 0.05), (1, INK, 0.6)])), c.paint()
    return sheet


def guest(look):
    """With a band for the name."""
    sheet = Sheet(84, 100)
    c = sheet.c
    ui.box(c, 12, 79, 60, 18, 8), c.set_source_rgba(*INK, 0.7), c.fill()
    c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.translate(2, 2), c.scale(1.66, 1.66)
    figures.foot(c, look, "down", Pose())
    return sheet


def titled(width, height, title, surface=LACQUER):
    return lay(ui.panel(width, height, surface=surface), ui.plate(190, 36, title, 21), width / 2, 36)


def prize_panel(width=500, height=270):
    """Its words stand at the sides, since toasts pass over the head."""
    sheet = ui.panel(width, height)
    for x, words in ((width - 50, "时来运转"), (50, "福至心灵")):
        ui.box(sheet.c, x - 20, 76, 40, 154), sheet.fill(CINNABAR, 0.8, keep=True), ui.stroke(sheet.c, GOLD, 1.5, 0.8)
        column(sheet.c, words, x, 100, 25, rgb("ffeab4"), 1.4)
    return sheet


def soul_box_panel():
    sheet = lay(titled(440, 290, "将魂匣"), ui.inset(376, 84, 0.35), 221, 123)
    return written(written(sheet, "本期名将", 115, 178, 15, GOLD), "另有所获", 294, 178, 15, GOLD)


def pictures():
    yield "xydb_bg2", wheel_with_band()
    yield "xydb_bg3", point_panel()
    yield "xydb_bg4", lay(Sheet(62, 62), ui.tile(60, 5), 31, 31)
    yield "xydb_bg7", ui.inset(170, 22)
    yield "xydb_bg8", prize_panel()
    yield "xydb_ban", lay(Sheet(170, 44), ui.button(152, 42, "gold"), 85, 22)
    yield "xydb_ban1", ui.button(130, 42, "green", False, "积分商店", 19)
    yield "pub_bg1", tavern()
    yield "pub_bg2", titled(440, 290, "把酒言欢", CARD)
    yield "pub_ban1", ui.button(124, 44, "gold", False, "另邀宾客", 19)
    yield "hx_box_bg1", soul_box_panel()
    yield "hx_box_bg2", ui.inset(116, 28, 0.7)
    for held in (False, True):
        yield f"pub_ban2_{1 + held}", ui.button(124, 42, "red", held, "浊酒相待", 19)
        yield f"pub_ban3_{1 + held}", ui.button(124, 42, "green", held, "佳酿相邀", 19)


def make(out):
    folder = out / "globalres"
    for name, picture in pictures():
        save(picture, folder / f"new_ui/img_global/{name}.png")
    for name, look in guests():
        save(guest(look), folder / f"new_ui/pub_icon/{name}.png")
    save(icons.picture(icons.warning, 30, "？"), folder / "img_ui/img_global/global_th.png")
