"""The large and the small picture of every face."""
from art import portraits
from art.palette import *
from art.portraits import Face
from art.shapes import save
from table.heroes import SOUL
from table.source import read

INPUTS = ["tables/faces.txt", "tables/heroes.txt"]

SKINS = {"fair": rgb("f6d3b0"), "warm": rgb("efc398"), "tan": rgb("dcaa80"), "dark": rgb("bd8862")}
HAIRS = {"black": rgb("231d20"), "brown": rgb("4d3324"), "grey": rgb("736c6c"), "white": rgb("d9d5cd")}
CLOTHS = {"jade": rgb("3f7f6a"), "moss": rgb("66703e"), "rust": rgb("a1442c"), "ink": rgb("35333f"), "straw": rgb("a9874c"), "rose": rgb("b0506a"),
          "violet": rgb("6d5590"), "indigo": rgb("324a70"), "azure": rgb("5b86a6"), "slate": rgb("68707a"), "white": rgb("dedbd0"), "silk": SILK,
          "silver": rgb("c3c9cc"), "gold": GOLD}
METALS = {"bronze": BRONZE, "steel": rgb("7d8a94"), "silver": rgb("b4bec4"), "gold": rgb("c3923f")}
WORDS = {"kind": {"man", "woman", *portraits.CREATURES}, "skin": SKINS, "hair": HAIRS, "hat": {"", *portraits.HATS},
         "clothes": {"", *portraits.CLOTHES}, "cloth": CLOTHS, "trim": CLOTHS, "metal": METALS, "more": {"", "scar", "damask", "eagle", "bare"}}
FORCES = [rgb("6f7770"), rgb("5c8a66"), rgb("56718f"), rgb("5b8f94"), rgb("8a7154"), rgb("6d6aa0"), rgb("a5604a"), rgb("7c7466")]


def check(row):
    for column, known in WORDS.items():
        if column in row and (unknown := set(row[column].split(",")) - set(known)):
            row.fail(f"there is no {column} {min(unknown)}")


def face(row):
    flags = row["more"].split(",")
    return Face(woman=row["kind"] == "woman", age=row["age"], skin=SKINS[row["skin"]], hair=HAIRS[row["hair"]], style=row["style"], beard=row["beard"],
                hat=row["hat"], clothes=row["clothes"], cloth=CLOTHS[row["cloth"]], trim=CLOTHS[row["trim"]], metal=METALS[row["metal"]], jaw=row["jaw"],
                eyes=row["eyes"], brow=row["brow"], mood=row["mood"], **{flag: True for flag in flags if flag})


def dressed(source):
    """Each row of the clothes with its face."""
    people = {row["id"]: row for row in source["source faces"]}
    return [(row, face(people[row["like"]] | {key: row[key] for key in ("clothes", "cloth", "trim", "hat", "more")})) for row in source["source dresses"]]


def make(out):
    source = read()
    for row in source["source faces"] + source["source dresses"]:
        check(row)
    homes = {person["id"]: person["force"] for person in source["source heroes"]}
    for row in source["source faces"]:
        draw = portraits.CREATURES.get(row["kind"], portraits.bust)
        whole = portraits.big(face(row), draw).image()
        save(whole, out / f"game/img/Face/{row['id']}.png")
        save(portraits.small(whole, FORCES[homes.get(row["id"], 0)]), out / f"game/img/Face_s/{row['id']}.png")
        if row["id"] in homes:
            save(portraits.small(whole, FORCES[homes[row["id"]]], 60), out / f"game/img/Items/{SOUL + row['id']}.png")
    for row, person in dressed(source):
        whole = portraits.big(person).image()
        names = (row["face"], row["figure"], row["dress"]) if row["figure"] else (row["face"], row["dress"])
        save(portraits.small(whole, FORCES[homes[row["face"]]]), out / f"game/img/Face_s/{'_'.join(map(str, names))}.png")
        if row["figure"] != 2:
            save(whole, out / f"game/img/Face/{row['face']}_{row['dress']}.png")
