"""All tables of the game data, from the hand-written ones in sample/tables."""
import json

from table import heroes, jobs, skills
from table.source import read

INPUTS = ["tables/*.txt"]


def summons(rows):
    """Units that a summoner calls: a list for each terrain inside its row."""
    tables = {}
    for row in rows:
        table = tables.setdefault(row["table"], {})
        for terrain in row["terrains"].split(","):
            table.setdefault(int(terrain), []).append({"hero": row["hero"], "Count": row["count"]})
    return {name: [{"mapid": terrain, "heroID": units} for terrain, units in sorted(table.items())]
            for name, table in tables.items()}


def check(tables):
    """Every reference between tables must lead somewhere: a typing slip shows here and not in a battle."""
    known = {"trait": {row["seid"] for row in tables["dic_seid"]}, "goods": {row["good_id"] for row in tables["dic_item"]},
             "hero": {row["hid"] for row in tables["dic_hero"]}, "set": {row["skillid"] for row in tables["net_hero_skill"]},
             "type": {row["type"] for row in tables["net_seid_add"]}, "kind": {row["itid"] for row in tables["dic_itemType"]}}
    numbers = lambda text: [int(part) for part in str(text).replace("|", ",").split(",") if part]
    first = lambda text: [int(group.split(",")[0].split("&")[0]) for group in str(text).split("|") if group]
    references = [
        ("dic_seid", "type", "type", numbers), ("dic_item", "seid", "trait", numbers), ("dic_item", "itid", "kind", numbers),
        ("dic_hero", "seid", "trait", numbers), ("dic_hero", "skill", "set", numbers), ("dic_job", "seid", "trait", numbers),
        ("map_terrain", "seid", "trait", numbers), ("net_suit", "item_id", "goods", numbers),
        ("net_make_data", "itemid", "goods", first), ("net_chest", "itemid", "goods", first),
        ("net_map_war", "enemy", "hero", first), ("net_map_war_elite", "enemy", "hero", first),
        ("net_shop_item", "goodid", "goods", numbers), ("net_war_hero", "fix_hid", "hero", numbers)]
    for table, key, kind, parse in references:
        for row in tables[table]:
            for number in parse(row[key]):
                if number and number not in known[kind]:
                    raise ValueError(f"{table}.{key}: there is no {kind} {number}")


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
    tables = {name: rows for name, rows in source.items() if not name.startswith("source ")}
    tables |= skills.make(source) | jobs.make(source) | heroes.make(source) | summons(source["source summons"])
    tables["dic_item"] = tables["dic_item"] + heroes.goods(source)
    describe_goods(tables)
    tell_spoils(tables)
    check(tables)
    folder = out / "game/json"
    folder.mkdir(parents=True)
    for name, rows in tables.items():
        lines = ",\n".join(json.dumps(row, ensure_ascii=False, separators=(",", ":")) for row in rows)
        (folder / f"{name}.json").write_text(f"[{lines}]\n")
