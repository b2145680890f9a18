"""What the hand-written tables say about each other: a typing slip shows here and not in a battle."""
import re
from collections import Counter, defaultdict
from statistics import mode

from table import heroes, skills


def numbers(text):
    return [int(part) for part in re.split("[,|]", str(text)) if part]


def leading(text):
    """Of each group in "2001,5|2003,3"."""
    return [int(re.split("[,&]", group)[0]) for group in str(text).split("|") if group]


def names(text):
    return text.split(",")


def whole(text):
    return [text]


def readable(parse):
    """For entries that refer to nothing."""
    return lambda text: parse(text)[:0]


# What the entries of a column refer to: wherever it stands, or in the tables named.
REFERENCES = [
    ("goods", leading, "goods itemid reward vip_reward first_reward drop levy_drop item_drop original target"),
    ("goods", leading, "good_id", "net_story_goods"),
    ("goods", numbers, "good_id", "dic_good_info", "net_make_data", "net_select_chest", "net_war_good", "net_nwar_good", "net_story"),
    ("goods", numbers, "goodid goodID item_id item_need"),
    ("hero", leading, "heros"),
    ("hero", leading, "boss enemy", "net_map_war", "net_map_war_elite", "net_map_city_war"),
    ("hero", numbers, "enemy", "net_proving_war"),
    ("hero", numbers, "hid hids fix_hid avoid_hid allow_hid heroes garrison bossid general"),
    ("hero", numbers, "id", "source hero_sources"),
    ("trait", numbers, "seid"),
    ("type", numbers, "type", "dic_seid"),
    ("kind", numbers, "itid", "dic_item"),
    ("chapter", numbers, "mapid", "net_map_war", "net_map_war_elite", "net_map_city_war", "net_story_war", "net_daily_war",
     "net_bbwy_war", "net_chest"),
    ("war", numbers, "warid", "net_war_conditions", "net_war_hero", "net_war_good", "net_nwar_good", "net_map_clear", "net_levy"),
    ("face", numbers, "id", "source heroes"),
    ("job", whole, "job", "source heroes", "source crowds", "source job_faces"),
    ("class", whole, "class", "source wears", "source crowd_stats"),
    ("row of wears for", whole, "name", "source classes"),
    ("column", whole, "walk gain", "source classes"),
    ("terrain", numbers, "terrains", "source summons"),
    ("star", numbers, "star_limit"),
    ("set", numbers, "set", "source heroes", "source crowds"),
    ("skill", names, "skills", "source skill_sets", "source classes"),
    ("level", readable(numbers), "levels", "source skill_sets"),
    ("sort", whole, "kind", "source upgrades"),
    ("element", numbers, "element", "source skills", "source more_skills"),
    ("range", whole, "range", "source skills", "source more_skills"),
    ("area", whole, "area", "source skills", "source more_skills"),
    ("shape", readable(skills.cells), "shape", "source attack_ranges", "source effect_ranges"),
]
NUMBERED = {"dic_item": "good_id", "dic_seid": "seid", "net_map_name": "mapid"}  # beside all tables with an "id"
LISTS = {"server_seven_task", "server_fund_tier", "dic_city1_line"}  # whose "id" is that of another table
STAR_CONDITIONS = {*range(100, 114), 200, 300, 301}  # those of src/model/wars/WinConditions.cpp


def numbered_wars(source):
    return [(row.get("warid", row.get("n_warid")), row) for rows in source.values() for row in rows if "scenes" in row]


def numbered_heroes(source):
    crowds = [(crowd["from"] + step, crowd) for crowd in source["source crowds"] for step in range(crowd["count"])]
    return [(person["id"], person) for person in source["source heroes"]] + crowds


def check_skills(source):
    """A skill's place is its number, by which code and accounts know it."""
    number, first = 1, {}
    for row in source["source skills"] + source["source more_skills"]:
        if row["id"] != number:
            row.fail(f"this is the place of skill {number}, not {row['id']}: a new skill goes to the end of more_skills")
        for name in row.get("names", row.get("name")).split("/"):
            if first.setdefault(name, row) is not row:
                row.fail(f"{name} stands already in {first[name].place}")
            number += 1
    for row in source["source skill_sets"]:
        skills, levels = names(row["skills"]), names(row["levels"])
        if len(skills) != len(levels):
            row.fail(f"{len(skills)} skills, but {len(levels)} levels")


def check_numbers(source):
    """A copied row that kept its number, or a hero's name, would take the other's place."""
    keys = NUMBERED | {table: "id" for table, rows in source.items() if table not in LISTS and rows and "id" in rows[0]}
    sets = [numbered_wars(source), numbered_heroes(source), [(row["name"], row) for row in source["source heroes"]]]
    sets += [[(row[key], row) for row in source[table]] for table, key in keys.items()]
    sets += [[(f"the place {row['x']},{row['y']} of map {row.get('mapxy', row['mapid'])}", row) for row in rows
              if {"x", "y", "mapid"} <= row.keys()] for rows in source.values()]
    sets += [[(" ".join(map(str, row.values())), row) for row in rows] for rows in source.values()]
    for rows in sets:
        first = {}
        for number, row in rows:
            if first.setdefault(number, row) is not row:
                row.fail(f"{number} stands already in {first[number].place}")


def cells(source, columns, tables):
    for table in tables or source:
        for row in source[table]:
            yield from ((table, name, row) for name in columns.split() if name in row)


def check_references(source):
    column = lambda name, *tables: {row[name] for table in tables for row in source[table]}
    wars = dict(numbered_wars(source))
    known = {"goods": column("good_id", "dic_item") | {row["good_id"] for row in heroes.goods(source)},
             "hero": dict(numbered_heroes(source)), "face": column("id", "source faces"),
             "job": column("name", "source jobs"), "class": column("name", "source classes"),
             "row of wears for": column("class", "source wears"), "column": source["source terrains"][0],
             "terrain": range(1, len(source["source terrains"]) + 1), "star": range(1, len(source["net_war_conditions"]) + 1),
             "sort": skills.GROWING, "set": column("id", "source skill_sets"), "skill": skills.ids(source),
             "element": skills.ELEMENT_ICONS, "range": column("name", "source attack_ranges"),
             "area": column("name", "source effect_ranges"),
             "trait": column("seid", "dic_seid"), "type": column("type", "net_seid_add"), "kind": column("itid", "dic_itemType"),
             "war": wars.keys() | {war * 100 + stage for war in wars for stage in range(1, 10)},
             "chapter": column("mapid", "net_map_name", "net_map_city_name", "net_story", "net_daily", "net_bbwy_map",
                               "net_xzsc", "net_glc_war")}
    for kind, parse, columns, *tables in REFERENCES:
        for _, name, row in cells(source, columns, tables):
            try:
                entries = parse(row[name])
            except ValueError:
                row.fail(f"{row[name]} can't be read ({name})")
            for entry in entries:
                if entry != 0 and entry not in known[kind]:
                    row.fail(f"there is no {kind} {entry or '~'} ({name})")


def check_groups(source):
    """A group without its count, or with another sign before it, differs from most of its column."""
    form = lambda group: re.sub(r"\d+", "N", group)
    columns = defaultdict(list)
    for names, tables in ((names, tables) for _, parse, names, *tables in REFERENCES if parse is leading):
        for table, name, row in cells(source, names, tables):
            for group in str(row[name]).split("|"):
                if group.strip("0"):
                    columns[table, name].append((group, row))
    for (_, name), groups in columns.items():
        usual = mode(form(group) for group, _ in groups)
        for group, row in groups:
            if form(group) != usual:
                row.fail(f"{group} doesn't have the form {usual} ({name})")


def check_stars(source):
    """Without its conditions a war gives no stars, and what opens with them stays shut."""
    for row in source["net_war_conditions"]:
        if row["c_type"] not in STAR_CONDITIONS:
            row.fail(f"there is no star condition {row['c_type']}")
    conditions = Counter(row["warid"] for row in source["net_war_conditions"])
    for war, row in numbered_wars(source):
        wanted = max(numbers(row.get("star_limit", "")), default=0)
        if conditions[war] < wanted:
            row.fail(f"its stars take {wanted} conditions, and [net_war_conditions] has {conditions[war]} for war {war}")


def check_souls(source):
    """A hero's page sends the player to stages for souls."""
    drops = {str(war): leading(row.get("drop", "")) for war, row in numbered_wars(source)}
    for row in source["source hero_sources"]:
        for way in row["obtain"].split("|"):
            war, soul = way.split(",")[-1], heroes.SOUL + row["id"]
            if way[:2] in ("1,", "2,") and soul not in drops.get(war, []):
                row.fail(f"war {war} doesn't drop {soul}, the souls of this hero")


def check(source):
    check_skills(source)
    check_numbers(source)
    check_references(source)
    check_groups(source)
    check_stars(source)
    check_souls(source)
