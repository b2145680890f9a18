"""Sheets of all units: by job and side, and the figures that wear dresses, with their weapons on sheets of their own."""
from dataclasses import replace

from art.figures import SHEETS, SIDES, Look, sheet
from art.palette import *
from art.shapes import save
from table.source import read

INPUTS = ["tables/jobs.txt"]

ARMOUR = (BRONZE, rgb("7d8a94"), rgb("4c4a55"))  # by grade
# What the men and beasts of a class look like; a tuple gives each grade its own.
CLASSES = {
    "主君": dict(weapon="sword", hat="crown"),
    "戈兵": dict(weapon="halberd", hat=("cap", "helmet", "helmet")),
    "骑兵": dict(body="horse", weapon="spear", hat=("cap", "helmet", "helmet"), coat=(rgb("8a5a38"), rgb("5d4032"), rgb("3d3a40")),
                 armour=(BRONZE, rgb("a06c3e"), rgb("7d8a94")), barding=(False, True, True)),
    "弓手": dict(weapon="bow", hat=("straw", "cap", "helmet")),
    "骑射": dict(body="horse", weapon="bow", hat=("cap", "cap", "helmet"), coat=rgb("e9e6df")),
    "战车": dict(body="chariot", weapon="spear", hat=("cap", "helmet", "helmet"), coat=rgb("c08d58"), barding=(False, False, True)),
    "异兽": dict(body=("dog", "tiger", "elephant"), coat=(rgb("6d5342"), rgb("dc8f3c"), rgb("a9a8ae"))),
    "剑客": dict(weapon="sword", hat=("straw", "none", "none")),
    "谋士": dict(weapon="fan", hat="scholar", robe=True),
    "方士": dict(weapon="staff", hat="none", robe=True, hair=(rgb("2a2020"), rgb("6a6464"), rgb("d8d4cc"))),
    "医者": dict(weapon="box", hat=("cap", "scholar", "scholar"), robe=True),
    "乐师": dict(weapon="lute", hat=("buns", "ribbon", "ribbon"), robe=True),
    "水军": dict(weapon=("cleaver", "crossbow", "crossbow"), hat=("straw", "straw", "helmet")),
    "力士": dict(weapon="hammer", hat="band"),
    "机关师": dict(weapon="box", hat="cap"),
    "机关": dict(body=("man", "tower", "tower"), weapon="hammer", hat="block", skin=rgb("c99a62"), hair=rgb("8b6236")),
    "抛石车": dict(body="engine"),
}


def jobs():
    """Every job's look, in the order of the job table."""
    for row in read()["source classes"]:
        for grade in range(row["cval"]):
            parts = {key: value[grade] if isinstance(value, tuple) and not isinstance(value[0], float) else value
                     for key, value in CLASSES[row["name"]].items()}
            yield Look(**{"armour": ARMOUR[grade], "grade": grade} | parts)


# Figures of single heroes, by the "fig" of the hero table.
OWN = {421: Look(body="elephant", coat=rgb("efece4"), cloth=rgb("8a4a6c"))}

# Dresses by their goods id: cloth and armour. 18 and 19 are the two shapes of one hero.
DRESSES = {1: (rgb("3f7f6a"), BRONZE), 18: (rgb("7fa6c9"), rgb("dfe6ec")), 19: (rgb("b3352b"), rgb("f1d9a0")),
           300: (rgb("b3352b"), GOLD), 301: (rgb("e6e3da"), rgb("a9b8c4")), 320: (rgb("33303c"), rgb("7a5c9c")),
           10019: (rgb("b3352b"), rgb("f1d9a0")), 10020: (rgb("8a2a48"), GOLD)}
ROBES = {301}
FULL = {320}  # with a weapon of their own, for over them the game draws no other
SKINS = {1: GOLD, 18: rgb("a9d4e8"), 19: rgb("ff9a5c"), 310: rgb("ff7a3c"), 311: rgb("a9d4e8"), 10019: rgb("ff9a5c"), 10020: GOLD}


def dressed(gender, dress, **more):
    cloth, armour = DRESSES[dress]
    return Look(weapon="sword", hat="pins" if dress in (18, 19) else "crown", style="knot" if gender == 1 else "loose", cloth=cloth, armour=armour,
                robe=dress in ROBES, **more)


def make(out):
    units, fashions = out / "game/img/UnitS", out / "game/img/Nunits"
    for number, look in enumerate(jobs(), 1):
        for side, cloth in enumerate(SIDES, 1):
            for action in SHEETS:
                save(sheet(replace(look, cloth=cloth), action), units / f"{number}_{side}_{action}.png")
    for number, look in OWN.items():
        for action in SHEETS:
            save(sheet(look, action), units / f"{number}_1_{action}.png")
    for dress in DRESSES:
        for gender in (1, 2):
            for action in SHEETS:
                save(sheet(dressed(gender, dress, grade=1, layer="all" if dress in FULL else "body"), action, 64), fashions / f"{gender}_{dress}_{action}.png")
    for skin, cloth in SKINS.items():
        for action in SHEETS:
            save(sheet(Look(weapon="sword", cloth=cloth, layer="arms"), action, 64), fashions / f"100_{skin}_{action}.png")
