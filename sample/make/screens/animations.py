"""Animations of the screens: the name, the lord who speaks, weather, glows behind icons."""
import math

from art import icons, portraits, ui
from art.lettering import name_of_the_game
from art.motion import Film, life, looping, part, sized, still
from art.palette import *
from art.particles import *
from art.shapes import Sheet, glow, gradient
from portraits import dressed
from table.source import read

INPUTS = ["tables/faces.txt"]
QUALITIES = [rgb("cfcfcf"), rgb("e8e4da"), rgb("7fd88a"), rgb("6fb4f0"), rgb("c58af0"), rgb("ffc24a")]
SEEN = 0.74  # the background shows its middle
EYES, MOUTH = (165, 112, 275, 166), (200, 170, 240, 196)  # what moves in a face


def lord(folder, name, figure, source):
    """The player's own hero, who breathes, blinks and talks: a movement for each of the clothes."""
    film = Film(folder / f"{name}.ExportJson")
    width, height = portraits.WIDTH, portraits.HEIGHT
    for row, person in dressed(source):
        if (row["face"], row["figure"]) != (1, figure):
            continue
        whole = film.picture(f"{name}_{row['dress']}", portraits.big(person))
        moving = portraits.big(type(person)(**vars(person) | {"blinks": True, "speaks": True})).image()
        patches = [(film.picture(f"{name}_{row['dress']}_{what}", moving.crop(box)), box) for what, box in (("eyes", EYES), ("mouth", MOUTH))]
        breath = lambda time: 1 + 0.004 * (1 - math.cos(time * math.tau / 4))
        for number, spoken in ((1, []), (2, [0.1, 0.24, 0.46, 0.6, 0.78, 0.98, 1.3, 1.5, 1.62, 1.9, 2.2, 2.36, 2.5, 2.7, 2.84, 3.1])):
            parts = [part(whole, [(step / 2, {"at": (0, -height / 2), "scale": (1, breath(step / 2))}) for step in range(9)], (0.5, 0))]
            for (picture, box), times in zip(patches, ([2.9, 3.04], spoken)):
                spot = lambda time, box=box: ((box[0] + box[2] - width) / 2, -height / 2 + (height - (box[1] + box[3]) / 2) * breath(time))
                keys = [(0, {"at": spot(0), "opacity": 0})]
                for index, time in enumerate(times):
                    keys += [(time - 0.01, {"at": spot(time), "opacity": 255 * (index % 2)}), (time, {"opacity": 255 * (1 - index % 2)})]
                if times:
                    parts.append(part(picture, keys))
            film.movement(name, f"R{figure}_{row['dress']}_{number}", parts, 4, loop=True, size=[width, height])
    film.write()


def wing(c):
    c.move_to(30, 30), c.curve_to(26, 18, 14, 6, 2, 2), c.curve_to(4, 12, 10, 24, 20, 31), c.close_path()
    c.set_source(gradient((0, 2, 0, 31), [(0, INK), (0.35, rgb("55585c")), (0.6, rgb("f7f4ea"))])), c.fill()


def crane(c):
    c.move_to(2, 9), c.line_to(14, 7), c.curve_to(22, 3, 34, 3, 42, 6), c.curve_to(50, 5, 54, 3, 60, 5), c.line_to(68, 6.5), c.line_to(60, 7)
    c.curve_to(54, 6, 50, 9, 42, 10), c.curve_to(32, 13, 20, 12, 14, 9), c.close_path()
    c.set_source_rgb(*rgb("fbf8ee")), c.fill(), c.arc(60, 4.6, 1.6, 0, math.tau), c.set_source_rgb(*CINNABAR), c.fill()


def wisp(c):
    for x, y, size in ((90, 42, 88), (180, 34, 100), (270, 46, 96), (340, 40, 70), (400, 46, 52)):
        c.save(), c.translate(x, y), c.scale(size, 26), c.set_source(glow(0, 0, 1, [(0, (1, 1, 1), 0.5), (1, (1, 1, 1), 0)])), c.arc(0, 0, 1, 0, math.tau), c.fill(), c.restore()


def glint(c):
    c.save(), c.translate(22, 4), c.scale(22, 3), c.set_source(glow(0, 0, 1, [(0, rgb("fff6d8"), 1), (0.5, rgb("fff0c4"), 0.7), (1, rgb("ffe9b0"), 0)])), c.arc(0, 0, 1, 0, math.tau), c.fill(), c.restore()


def flight(start, length, path, size, beat=0.7, lag=0.0):
    """A crane on its way; three strokes of the wings, then it glides."""
    steps = max(round(length / (beat / 4)), 1)
    stroke = lambda time: 0.55 + 0.45 * math.cos(time / beat * math.tau) if (time + lag) % (beat * 5) < beat * 3 else 0.75
    shine = (0, 1, 1, 1, 1, 1, 1, 0)
    near = life("wing", start, length, at=path, scale=lambda s: (size, size * (2 * stroke(s * length) - 1)), shine=shine, steps=steps, anchor=(0.92, 0.02))
    far = life("wing", start, length, at=lambda s: (path(s)[0] + 5 * size, path(s)[1]), scale=lambda s: (size * 0.8, size * 0.8 * (2 * stroke(s * length + 0.03) - 1)), shine=shine, steps=steps,
               tint=rgb("c9ced0"), anchor=(0.92, 0.02))
    return [far, life("crane", start, length, at=path, scale=size, shine=shine, steps=steps), near]


def start_screen(folder):
    """The corner logo; cranes pass once, then mist and light on the water go on."""
    for file, movements in (("logo_eff", ("logo",)), ("logo_eff1", ("logo_eff1",))):
        film = Film(folder / f"{file}.ExportJson")
        sheet = Sheet(500, 130)  # the left end lies under a button
        name_of_the_game(sheet.c, 250, 62, 96)
        film.picture("logo_name", sheet)
        place(film, "spark")
        gleam = [life("spark", start, 0.9, at=at, scale=lambda s: 0.9 * math.sin(math.pi * s), turn=lambda s: 90 * s, shine=(0, 1, 1, 0), tint=rgb("fff3c8"))
                 for start, at in ((0.4, (-32, 34)), (1.1, (22, 28)), (1.8, (108, 40)), (2.2, (180, -30)))]
        for movement in movements:
            film.movement(file, movement, [still("logo_name")] + gleam, 5, loop=True, size=[500, 130])
        if file == "logo_eff":
            for picture, size, paint in (("wing", 32, wing), ("crane", (70, 14), crane), ("wisp", (460, 84), wisp), ("glint", (44, 8), glint)):
                film.picture(picture, drawn(size, paint))
            shine_on_water = lambda seconds, seed: [
                life("glint", (n * 0.83 + seed) % (seconds - 1.6), 1.6, at=(220 + 34 * math.sin(n * 2.6) * (1 + n / 12), -62 - n * 8.5), scale=0.8 + n * 0.07, shine=(0, 1, 0)) for n in range(18)]
            mist = lambda start, length, x, y, drift, size: life("wisp", start, length, at=lambda s: (x + drift * s, y), scale=size, shine=(0, 0.8, 0.8, 0), tint=rgb("f3ecd6"))
            across = lambda x, y, rise: lambda s: (-560 + x + 1100 * s, y - 60 + rise * s + 14 * math.sin(s * 5))
            flock = [bird for n, (x, y, size) in enumerate(((0, 60, 0.8), (-52, 82, 0.68), (-60, 34, 0.7), (-118, 98, 0.58), (-130, 12, 0.62)))
                     for bird in flight(0.12 * n, 7.4, across(x, y, 190), size, 0.7, 0.2 * n)]
            film.movement("logo_eff", "logo1", sized(shine_on_water(8, 0.2) + [mist(0, 8, -300, -20, 90, 1.5), mist(0, 7, 260, -36, -70, 1.3)] + flock, SEEN), 8, size=[711, 400])
            distant = [bird for n, (x, y) in enumerate(((0, 40), (-30, 52), (-34, 30), (-66, 60))) for bird in flight(4 + 0.2 * n, 11, across(x, y, 110), 0.36, 0.6, 0.3 * n)]
            film.movement("logo_eff", "logo2", sized(shine_on_water(16, 0.2) + shine_on_water(16, 8.1) + [
                mist(0, 9, -360, -18, 120, 1.4), mist(4, 9, 120, -34, 100, 1.5), mist(8, 8, -220, -8, -90, 1.3)] + distant, SEEN), 16, loop=True, size=[711, 400])
        film.write()


def weather(folder):
    """Over the whole battlefield: 1 fair, 2 cloudy, 3 rain, 4 snow, 5 sandstorm."""
    film = Film(folder / "weather.ExportJson")
    place(film, "soft", "drop")
    share = lambda n, by: n * by % 1
    x = lambda n: (share(n, 0.618034) - 0.5) * 1100

    def falling(picture, count, total, length, lean, size, **more):
        path = lambda n: lambda s: (x(n) + lean * (s - 0.5), 320 - 640 * s)
        return [one for n in range(count) for one in looping(total, picture, total * share(n, 0.377), length * (0.8 + 0.2 * share(n, 0.29)), path(n), scale=size * (0.6 + 0.4 * share(n, 0.29)), steps=1, **more)]

    fair = [life("soft", 0.55 * n, 3, at=lambda s, n=n: (x(n) * 0.8 + 30 * s, (share(n, 0.41) - 0.5) * 460 + 40 * s), scale=0.16 + 0.1 * share(n, 0.7), shine=(0, 0.75, 0), tint=rgb("ffedb0")) for n in range(14)]
    shadows = [life("soft", 0, 12, at=lambda s, n=n: (-900 + n * 420 + 420 * s, y), scale=(9, 4.5), shine=(0.3, 0.3), steps=2, tint=rgb("1d2a38")) for n, y in enumerate((120, -60, 150, -140))]
    sand = [one for n in range(46) for one in looping(1.8, "soft", 1.8 * share(n, 0.377), 0.9 + 0.4 * share(n, 0.29), lambda s, n=n: (620 - 1240 * s, (share(n, 0.618034) - 0.5) * 560 - 40 * s),
                                                      scale=(1.6 + share(n, 0.7), 0.1), steps=1, tint=rgb("ecc98a"))]
    film.movement("weather", "weather1", fair, 11, loop=True, size=[960, 540])
    film.movement("weather", "weather2", shadows, 12, loop=True, size=[960, 540])
    film.movement("weather", "weather3", falling("drop", 80, 1.2, 0.6, -90, 1, turn=8), 1.2, loop=True, size=[960, 540])
    film.movement("weather", "weather4", falling("soft", 70, 9, 7, 120, 0.2), 9, loop=True, size=[960, 540])
    film.movement("weather", "weather5", [still("soft", scale=18, tint=[222, 178, 110], opacity=90)] + sand, 1.8, loop=True, size=[960, 540])
    film.write()


def icon_effects(folder):
    """Round and behind icons, hands that show the way, level-ups."""
    film = Film(folder / "icon_eff.ExportJson")
    place(film, "soft", "ring", "spark", "chevron")
    film.picture("rays", drawn(200, rays)), film.picture("hand", drawn((60, 72), hand))
    for name, closed in (("chest", True), ("chest_open", False)):
        film.picture(name, drawn(120, lambda c, closed=closed: chest(c, closed)))
    turning = lambda size, tint, light: [part("rays", [(0, {"scale": (size, size), "rotation": 0, "opacity": light, "tint": [v * 255 for v in tint]}), (9, {"rotation": 360})])]
    twinkle = lambda total, count, reach, tint, size=0.4, flat=1.0: [
        life("spark", total * n / count * 0.8, total * 0.2, at=(math.cos(n * 2.4) * reach, math.sin(n * 2.4) * reach * flat), scale=lambda s: size * math.sin(math.pi * s), shine=(0, 1, 0), tint=tint) for n in range(count)]
    film.movement("icon_eff", "war_tx1", turning(0.62, rgb("ffe08a"), 200) + twinkle(9, 12, 42, rgb("fff6d0")), 9, loop=True)
    film.movement("icon_eff", "war_tx2", [flash(AMBER, 2.2, 0, 0.9), wide(AMBER, 0.9, 0, 0.7)] + [
        life("chevron", 0.12 * n, 0.6, at=lambda s: (0, -30 + 70 * s), scale=1.1 - 0.1 * n, shine=(0, 1, 1, 0), tint=rgb("ffe27a")) for n in range(4)] + burst(rgb("fff3c0"), 10, 60, 0.15, 0.6, 0.7))
    film.movement("icon_eff", "war_tx99", [life("ring", 0.7 * n, 1.4, at=(0, -12), scale=lambda s: (0.2 + 0.6 * s, 0.1 + 0.28 * s), shine=(0, 1, 0), tint=rgb("ffd76a")) for n in range(2)] + [
        part("chevron", [(0, {"at": (0, 26), "scale": (0.9, -0.9), "tint": [255, 200, 70]}), (0.7, {"at": (0, 16)}), (1.4, {"at": (0, 26)}), (2.1, {"at": (0, 16)}), (2.8, {"at": (0, 26)})])], 2.8, loop=True)
    film.movement("icon_eff", "guide_1", [life("ring", 0.45, 0.7, at=(0, 0), scale=lambda s: 0.15 + 0.6 * s, shine=(0.9, 0.6, 0), tint=rgb("ffe08a")), part(
        "hand", [(0, {"at": (10, -12)}), (0.4, {"at": (0, 0), "scale": (0.92, 0.92)}), (0.55, {}), (1, {"at": (10, -12), "scale": (1, 1)}), (1.2, {})], (0.2, 0.95))], 1.2, loop=True)
    for quality in range(1, 6):
        tint = QUALITIES[quality]
        film.movement("icon_eff", f"hero_q{quality}", [part("soft", [(0, {"scale": (3.4, 0.9), "opacity": 90, "tint": [v * 255 for v in tint]}), (1.5, {"opacity": 200}), (3, {"opacity": 90})])]
                      + twinkle(3, 3 + 2 * quality, 78, lighter(tint, 0.4), 0.5, 0.22), 3, loop=True)
    film.movement("icon_eff", "box_001", turning(0.9, rgb("c9b0ff"), 170) + [part("chest", [(0, {"at": (0, -4)}), (4.5, {"at": (0, 4)}), (9, {"at": (0, -4)})])] + twinkle(9, 14, 58, rgb("e8dcff")), 9, loop=True)
    film.movement("icon_eff", "box_002", [part("chest", [(0, {"rotation": 0}), (0.1, {"rotation": -6}), (0.2, {"rotation": 6}), (0.3, {"rotation": -6}), (0.4, {"rotation": 0, "opacity": 255}), (0.42, {"opacity": 0})]),
                                          life("rays", 0.4, 1, scale=lambda s: 0.4 + s, turn=lambda s: 60 * s, shine=(0.4, 1, 0), tint=rgb("fff0c0")), life("chest_open", 0.41, 1, shine=(1, 1, 1, 0))] + burst(rgb("fff3c0"), 12, 90, 0.42, 0.7, 0.8))
    film.movement("icon_eff", "jjc_tx", [flash(LEAF, 1.6, 0, 0.7), wide(LEAF, 0.8, 0, 0.7)] + burst(rgb("eaffd0"), 9, 46, 0.1, 0.5, 0.6))
    film.write()


def rays(c):
    """Light from behind a thing of value."""
    for ray in range(12):
        c.save(), c.translate(100, 100), c.rotate(ray * math.tau / 12)
        half = 0.16 if ray % 2 else 0.1
        c.move_to(0, 0), c.line_to(100 * math.cos(half), 100 * math.sin(half)), c.line_to(100 * math.cos(half), -100 * math.sin(half)), c.close_path(), c.restore()
    c.set_source(glow(100, 100, 98, [(0, (1, 1, 1), 0.95), (0.35, (1, 1, 1), 0.55), (1, (1, 1, 1), 0)])), c.fill()


def hand(c):
    """A pointing hand, its finger at the upper left."""
    c.move_to(8, 4), c.curve_to(14, 1, 18, 6, 20, 12), c.line_to(27, 30), c.curve_to(36, 26, 46, 28, 52, 38), c.curve_to(58, 50, 54, 62, 46, 70)
    c.line_to(24, 70), c.curve_to(16, 62, 10, 54, 6, 46), c.curve_to(5, 40, 11, 38, 15, 42), c.line_to(17, 44), c.line_to(5, 12), c.curve_to(4, 8, 5, 5, 8, 4)
    c.set_source(gradient((4, 4, 52, 70), [(0, rgb("fff0dc")), (1, rgb("e9b98c"))])), c.fill_preserve(), ui.stroke(c, rgb("5b3320"), 2.6)
    for x, y in ((27, 30), (36, 29), (44, 33)):
        c.move_to(x, y), c.line_to(x + 3, y + 12)
    ui.stroke(c, rgb("b07a54"), 1.8, 0.8)


def chest(c, closed):
    c.scale(1.2, 1.2)
    box = lambda: icons.chest(c, rgb("5c3a78"), GOLD, "魂")
    if closed:
        return box()
    c.save(), c.translate(0, 4), c.scale(1, 0.62), c.rectangle(0, 0, 100, 47), c.clip(), box(), c.restore()  # the lid, tipped back
    c.set_source(glow(50, 46, 42, [(0, rgb("fff6d0")), (0.5, rgb("e2c8ff"), 0.7), (1, rgb("b890ff"), 0)])), c.rectangle(8, 14, 84, 40), c.fill()
    c.rectangle(0, 47, 100, 53), c.clip(), box()


def item_glows(folder):
    """Round item tiles by quality, the smithy's sparks, arrows of a page."""
    film = Film(folder / "special_eff.ExportJson")
    place(film, "soft", "ring", "spark", "chevron")
    film.picture("frame", drawn(80, tile_light)), film.picture("rays", drawn(200, rays))
    film.movement("special_eff", "q0", [still("soft", opacity=0)], 1, loop=True)
    round_ = lambda s: (lambda side, way: ((-31 + way * 62, 31), (31, 31 - way * 62), (31 - way * 62, -31), (-31, -31 + way * 62))[side])(int(s * 4) % 4, s * 4 % 1)
    for quality in range(1, 6):
        tint = QUALITIES[min(quality + 1, 5)]  # as the item's frame and name
        runners = [one for n in range(1 + quality // 2) for one in looping(2.4, "spark", 2.4 * n / (1 + quality // 2), 2.4, round_, scale=0.5, steps=16, tint=lighter(tint, 0.5))] if quality > 1 else []
        film.movement("special_eff", f"q{quality}", [part("frame", [(0, {"opacity": 120, "tint": [v * 255 for v in tint]}), (1.2, {"opacity": 255}), (2.4, {"opacity": 120})])] + runners, 2.4, loop=True)
    film.movement("special_eff", "hd1", [part("chevron", [(0, {"at": (3, 0), "rotation": -90, "tint": [255, 215, 106], "opacity": 150}), (0.6, {"at": (-4, 0), "opacity": 255}), (1.2, {"at": (3, 0), "opacity": 150})])], 1.2, loop=True)
    film.movement("special_eff", "qh1", [flash(EMBER, 2.2, 0, 0.6), life("frame", 0, 0.7, scale=lambda s: 1.5 - 0.5 * s, shine=(0, 1, 0), tint=AMBER)] + burst(AMBER, 14, 64, 0.1, 0.6, 0.6))
    film.movement("special_eff", "qh2", [flash(AMBER, 1.2, 0, 0.5), life("ring", 0, 0.5, scale=lambda s: 0.2 + 0.5 * s, shine=(1, 0.7, 0), tint=AMBER)] + burst(rgb("fff3c0"), 8, 30, 0.05, 0.5, 0.5))
    film.movement("special_eff", "cztx1", [life("soft", 0, 0.7, at=lambda s: (-90 + 180 * s, 0), scale=(2.6, 0.5), shine=(0, 1, 0), tint=rgb("fff0b0"))] + burst(AMBER, 6, 40, 0.25, 0.4, 0.4))
    for kind, tint, size in ((1, AMBER, 0.6), (2, rgb("9fd0ff"), 0.85)):
        film.movement("special_eff", f"ui_plus{kind}_1", [flash(tint, size * 2.6, 0, 0.8), life("ring", 0, 0.8, scale=lambda s, k=size: k * (0.3 + 0.9 * s), shine=(1, 0.8, 0), tint=tint)] + burst(lighter(tint, 0.5), 9, 60 * size, 0.1, 0.5, 0.6))
        film.movement("special_eff", f"ui_plus{kind}_2", [part("ring", [(0, {"scale": (size, size), "opacity": 90, "tint": [v * 255 for v in tint]}), (0.9, {"opacity": 220}), (1.8, {"opacity": 90})])], 1.8, loop=True)
    film.movement("special_eff", "ui_zp", [part("rays", [(0, {"scale": (1.6, 1.6), "opacity": 110, "tint": [255, 226, 150], "rotation": 0}), (14, {"rotation": 360})])], 14, loop=True)
    film.write()


def tile_light(c):
    for width, alpha in ((13, 0.1), (9, 0.16), (5.5, 0.3), (2.4, 0.9)):
        ui.box(c, 9, 9, 62, 62, 5), ui.stroke(c, (1, 1, 1), width, alpha)


def alarm(folder):
    film = Film(folder / "tanhao.ExportJson")
    film.picture("mark", icons.picture(icons.warning, 48))
    film.movement("tanhao", "tanhao", [part("mark", [(0, {"at": (0, 0)}), (0.3, {"at": (0, 7)}), (0.6, {"at": (0, 0)}), (1.4, {})])], 1.4, loop=True)
    film.write()


def make(out):
    folder = out / "globalres/special_effect"
    source = read()
    lord(folder, "r_male", 1, source), lord(folder, "r_female", 2, source)
    start_screen(folder)
    weather(folder), icon_effects(folder), item_glows(folder), alarm(folder)
