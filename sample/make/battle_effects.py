"""Skills, blows and states as they show on the battlefield."""
import math
from dataclasses import replace

from art.motion import Film, life, part
from art.palette import *
from art.particles import *
from art.skill_films import FILMS, HITS, Cast, around
from table.skills import AIMED, DIRECTED, FACING, all_skills, cells
from table.source import read

INPUTS = ["tables/skills.txt"]


def blows():
    """What a plain blow leaves, by name."""
    stroke = lambda turn, size=0.62: life("crescent", 0, 0.2, scale=lambda s: (size * (0.6 + 0.6 * s), size), turn=turn, shine=(1, 1, 0), steps=3, tint=rgb("fffbe6"))
    light = lambda tint, size=0.8: flash(tint, size, 0, 0.28)
    flung = lambda picture, count, size: [life(picture, 0, 0.3, at=lambda s: around(n * math.tau / count + 0.5, 26 * s, 22 * s), scale=size, turn=lambda s: 300 * s, shine=(1, 1, 0))
                                          for n in range(count)]
    wave = lambda tint, size=0.6: life("ring", 0, 0.28, scale=lambda s: 0.2 + (size - 0.2) * s, shine=(1, 0.7, 0), tint=tint, steps=3)
    return {"cut": [stroke(15), light(rgb("ffe9b0"))] + burst(rgb("fff0c0"), 4, 20, 0.04, 0.3, 0.28),
            "pierce": [life("soft", 0, 0.2, scale=lambda s: (1.1 + 0.4 * s, 0.16), turn=turn, shine=(1, 1, 0), steps=3, tint=rgb("fffbe6")) for turn in (-24, -16)]
            + burst(rgb("fff0c0"), 6, 24, 0.03, 0.32, 0.28),
            # From above, since the archer may stand on any side.
            "shot": [life("arrow", 0, 0.3, at=lambda s: (8, 16 * max(1 - 5 * s, 0) - 6), scale=0.6, shine=(1, 1, 0), anchor=(0.5, 0.05))]
            + burst(rgb("f0e2c0"), 5, 18, 0, 0.3, 0.28),
            "blow": [light(rgb("ffd9a0"), 1.2), wave(rgb("ffe9c0"))], "boulder": [light(rgb("b59a74"), 1.3)] + flung("rock", 5, 0.36),
            "bite": [stroke(60, 0.4), stroke(85, 0.4), stroke(110, 0.4)], "hex": [light(VIOLET, 1.1)] + burst(rgb("d9b8ff"), 6, 22, 0.03, 0.34, 0.3),
            "herbs": [light(LEAF, 1.1)] + flung("leaf", 5, 0.42),
            "tune": [wave(rgb("9fe0ff"), 0.45), wave(rgb("dff6ff"), 0.75), light(rgb("9fe0ff"))] + flung("note", 3, 0.6)}


def entrance():
    """A famous hero steps onto the field."""
    rings = [life("ring", 0.18 * n, 0.6, at=(0, -18), scale=lambda s: (0.3 + 1.1 * s, 0.12 + 0.44 * s), shine=(1, 0.7, 0), tint=AMBER) for n in range(2)]
    return rings + [flash(AMBER, 1.6, 0, 0.8)] + [
        life("spark", 0.06 * n, 0.55, at=lambda s, x=x: (x, -20 + 70 * s), scale=0.45, shine=(0, 1, 0), tint=rgb("ffe27a")) for n, (x, _) in enumerate(scattered(7, 22, 7))]


def states():
    """What shows on a unit when a state begins or while it lasts, by name."""
    turning = lambda picture, tint, count=3, size=0.4: [
        part(picture, [(step / 12, {"at": (math.cos(a) * 16, 24 + math.sin(a) * 5), "scale": (size, size), "tint": [c * 255 for c in tint]})
                       for step in range(13) for a in [n * math.tau / count + step / 12 * math.tau]]) for n in range(count)]
    rising = lambda picture, sizes: [life(picture, 0.16 * n, 0.6, at=lambda s: (13 * math.sin(n * 2.2), -14 + 40 * s), scale=size, shine=(0, 1, 1, 0)) for n, size in enumerate(sizes)]
    breath = lambda picture, scale, at=(0, 0), tint=None, low=0.6: [life(picture, 0, 1, at=at, scale=lambda s: tuple(one * (1 + 0.05 * math.sin(s * math.tau)) for one in scale),
                                                                         shine=(low, 1, low), tint=tint, steps=8)]
    stacked = lambda way, tint: [life("chevron", 0.12 * n, 0.66, at=lambda s: (0, way * (-16 + 13 * n + 9 * s)), scale=(0.62, 0.62 * way), shine=(0, 1, 1, 0), tint=tint) for n in range(3)]
    return {"daze": turning("spark", AMBER), "muddle": turning("query", (1, 1, 1), 2, 0.55),
            "seal": breath("talisman", (0.62, 0.62), (0, 9), low=0.9), "root": breath("chain", (0.85, 0.85), (0, -14), low=0.8),
            "sleep": [life("zed", 0.3 * n, 0.7, at=lambda s: (9 + 15 * s, 14 + 22 * s), scale=lambda s: 0.35 + 0.4 * s, turn=-8, shine=(0, 1, 1, 0)) for n in range(3)],
            "burn": [life("flame", 0.12 * n, 0.6, at=(x, -20), scale=lambda s: (0.6, 0.9 * math.sin(math.pi * (0.1 + 0.9 * s))), shine=(0.4, 1, 0), anchor=(0.5, 0.12))
                     for n, x in enumerate((-10, 11, 0))],
            "poison": [life("soft", 0, 1.08, at=(0, -4), scale=0.8, shine=(0.5, 0.9, 0.5), tint=rgb("6fb03a"))] + rising("bubble", (0.8, 0.55, 0.95, 0.65)),
            "mend": rising("leaf", (0.6,) * 4),
            "better": stacked(1, AMBER), "worse": stacked(-1, VIOLET), "ward": breath("shield", (0.85, 0.85), (0, 0), low=0.3),
            "ice": breath("crystal", (0.8, 0.75), (0, 4), low=0.85),
            "stone": breath("crystal", (0.8, 0.75), (0, 4), rgb("9a8d7a"), 0.9),
            "ends": burst((1, 1, 1), 7, 24, 0, 0.3, 0.5) + [life("ring", 0, 0.6, scale=lambda s: 0.2 + 0.35 * s, shine=(0.8, 0.6, 0))]}


def areas_of(source):
    """The cells of each area by its name, the aimed one first; those without a shape of their own are missing."""
    listed = {row["name"]: cells(row["shape"]) for row in source["source effect_ranges"] if not row["shape"].startswith("mark")}
    return listed | DIRECTED | {"charge": ((0, 0),)}  # whose other cells have a film of their own


def check(source):
    for row in source["source skills"] + source["source more_skills"]:
        if row["film"] not in FILMS:
            row.fail(f"there is no film {row['film']}")
        if row["area"] in DIRECTED and row["film"] not in AIMED:
            row.fail(f"the film {row['film']} can't be turned, as the area {row['area']} needs it")


def skill_films(source):
    """A film for each skill, by its number, with its movements."""
    check(source)
    areas = areas_of(source)
    for number, skill in enumerate(all_skills(source), 1):
        name, film = f"skill_{number}", skill["film"]
        cast = Cast(tuple((x * 48, y * -48) for x, y in areas.get(skill["area"], ((0, 0),))), skill.get("grade", 0))
        if film in FACING:
            yield name, {f"{name}_{variant}": list(FILMS[film](replace(cast, way=way))) for variant, way in enumerate(((1, 0), (0, 1), (0, -1)), 1)}
        else:
            yield name, {name: list(FILMS[film](cast))}
        if film in HITS:
            yield f"hit_{number}", {f"hit_{number}": list(HITS[film](cast))}


def make(out):
    single = lambda films: {name: {name: parts} for name, parts in films.items()}
    for folder, films in (("skill_effect", dict(skill_films(read())) | single(blows() | {"reward_1": entrance()})), ("buff_effect", single(states()))):
        for name, movements in films.items():
            film = Film(out / "globalres" / folder / f"{name}.ExportJson")
            for movement, parts in movements.items():
                film.movement(name, movement, parts, loop=folder == "buff_effect" and name != "ends")
            film.write()
        place(film, *sorted({one["picture"].removesuffix(".png") for movements in films.values() for parts in movements.values() for one in parts}))
