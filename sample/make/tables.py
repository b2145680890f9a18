"""All tables of the game data, from the hand-written ones in sample/tables."""
import json

from table import heroes, jobs, skills
from table.check import check, numbers
from table.source import read

INPUTS = ["tables/*.txt"]


def summons(rows):
    """Units that a summoner calls: a list for each terrain inside its row."""
    tables = {}
    for row in rows:
        table = tables.setdefault(row["table"], {})
        for terrain in numbers(row["terrains"]):
            table.setdefault(terrain, []).append({"hero": row["hero"], "Count": row["count"]})
    return {name: [{"mapid": terrain, "heroID": units} for terrain, units in sorted(table.items())]
            for name, table in tables.items()}


def describe_goods(tables):
    """What is used up tells its effect first, and equipment those of its traits that have no other place on its card."""
    kinds = {row["itid"]: row["itpos"] for row in tables["dic_itemType"]}
    traits = {str(row["seid"]): (row["sename"], row["Info"]) for row in tables["dic_seid"]}
    for item in tables["dic_item"]:
        if kinds[item["itid"]] == 3:
            effect = f"{item['ueid_txt']}。" if item["ueid_txt"] else traits.get(item["seid"], ("", ""))[1]
        else:
            effect = "".join("兼有{}：{}".format(*traits[trait]) for trait in item["seid"].split(",")[1:])
        item["info"] = effect + item["info"]


def tell_spoils(tables):
    """A stage's page has pictures of what comes once, so its description tells what every win brings."""
    names = {item["good_id"]: item["name"] for item in tables["dic_item"]}
    for war in tables["net_map_war"] + tables["net_story_war"]:
        souls = [part.split(",") for part in war["drop"].split("|") if part]
        if souls:
            heroes = "、".join(names[int(soul)].removesuffix("之魂") for soul, _ in souls)
            war["describe"] += f"每胜得{heroes}之魂{'各' if len(souls) > 1 else ''}{souls[0][1]}。"


def make(out):
    source = read()
    check(source)
    tables = {name: rows for name, rows in source.items() if not name.startswith("source ")}
    tables |= skills.make(source) | jobs.make(source) | heroes.make(source) | summons(source["source summons"])
    tables["dic_item"] = tables["dic_item"] + heroes.goods(source)
    for trait in tables["dic_seid"]:
        trait["img"] = trait["seid"]
    describe_goods(tables)
    tell_spoils(tables)
    folder = out / "game/json"
    folder.mkdir(parents=True)
    for name, rows in tables.items():
        lines = ",\n".join(json.dumps(row, ensure_ascii=False, separators=(",", ":")) for row in rows)
        (folder / f"{name}.json").write_text(f"[{lines}]\n")
