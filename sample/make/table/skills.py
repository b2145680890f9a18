"""Ranges, skills in three grades, skill sets and what a skill level adds."""
import json

from table.source import listed

# The number of an element's sign.
ELEMENT_ICONS = {900: 1, 901: 2, 902: 3, 903: 4, 904: 5, 905: 6, 906: 7, 907: 8, 908: 9, 909: 10}
# By kind, for skills that don't strike.
EFFECTS = {6: "攻击-{per}%以上", 7: "防御-{per}%以上", 8: "眩晕", 9: "中毒", 10: "定身", 11: "封策", 15: "解除异常", 16: "移动+{per}%以上",
           17: "爆发+{per}%以上", 18: "士气+{per}%以上", 19: "攻击+{per}%以上", 20: "防御+{per}%以上", 21: "再次行动", 33: "沉睡", 39: "瞬移", 74: "劝降",
           126: "布设机关", 171: "化身惊鸿"}
# By kind, what a blow does besides its damage.
BESIDES = {7: "降防", 10: "定身", 121: "撞退"}
# By sort, what a skill's level raises. A machine has the level of the skill that builds it.
GROWING = {"harm": "power", "heal": "num", "aid": "per", "poison": "per", "machine": "power"}
# Films that point at their target: the first ones are turned towards it, the other stays upright and has one for each facing.
# That of a charge ends with the run, so each unit that it meets has its own.
AIMED = ("sand", "quake", "thrust", "sweep", "charge", "volley", "edge")
FACING = ("vital",)
# Cells of the areas that follow the caster's eye, when he looks to the right: the aimed one first.
DIRECTED = {"line2": ((0, 0), (1, 0)), "line3": ((0, 0), (1, 0), (2, 0)), "line5": tuple((n, 0) for n in range(5)),
            "block3": ((0, 0), (0, 1), (0, -1)), "block6": ((0, 0), (0, 1), (0, -1), (1, 0), (1, 1), (1, -1)),
            "charge": ((0, 0), *((-n, side) for n in range(3) for side in (-1, 1)))}


def cells(shape):
    sort, _, size = shape.partition(":")
    if sort == "mark":
        return [(int(size), 0)]
    if sort == "ring":
        low, high = map(int, size.split("-"))
        found = [(x, y) for y in range(-high, high + 1) for x in range(-high, high + 1)
                 if low <= abs(x) + abs(y) <= high]
    elif sort == "line":
        found = [(x * n, y * n) for x, y in ((0, -1), (1, 0), (0, 1), (-1, 0)) for n in range(1, int(size) + 1)]
    else:  # square without, square0 with its middle
        n = int(size)
        found = [(x, y) for y in range(-n, n + 1) for x in range(-n, n + 1) if (x, y) != (0, 0) or sort == "square0"]
    return sorted(found, key=lambda cell: (abs(cell[0]) + abs(cell[1]), cell))  # the aimed cell comes first


def shown_cells(row):
    """What the sheet of a skill shows of a range: its cells when the caster looks up the page."""
    if row["name"] == "camp":  # for a blow all around, which isn't aimed
        return [(0, 0)]
    return [(y, -x) for x, y in DIRECTED[row["name"]]] if row["name"] in DIRECTED else cells(row["shape"])


def range_table(rows):
    return [{"atk_id": number, "name": row["name"], "cname": row["cname"],
             "json": json.dumps([{"x": x, "y": y} for x, y in cells(row["shape"])], separators=(",", ":"))}
            for number, row in enumerate(rows, 1)]


def sort_of(skill):
    by_element = {905: "heal", 906: "aid", 907: "aid"}
    return {9: "poison", 126: "machine"}.get(skill["kind"]) or by_element.get(skill["element"], "harm")


def effect(skill):
    reach = "" if skill["object"] > 1 else "单体" if skill["area"] == "one" else "范围"
    if sort_of(skill) == "harm":
        besides = BESIDES.get(skill["kind"])
        return f"威力{skill['power']}，{besides}" if besides else f"{reach}威力{skill['power']}"
    return reach + EFFECTS.get(skill["kind"], "恢复{num}点以上" if skill["element"] == 905 else "辅助").format(**skill)


def row(skill, ranges, number, explain):
    grows = bool(skill[GROWING[sort_of(skill)]])
    charge = skill["film"] == "charge"  # its blows fall as soon as the run has ended
    return {
        "skid": number, "imgid": number, "atkid": ranges["atk"][skill["range"]],
        "mpid": ranges["area"][skill["area"]], "upgradable": int(grows), "boss_limit": 0, "object": skill["object"],
        "mp_consume": skill["mp"], "hit_per": skill["hit"], "buff_hit_per": skill["hit"], "hurt_num": 0,
        "power": skill["power"], "skill_type": skill["element"], "full_anim": 0, "seid": skill["kind"],
        "prop_num": skill["num"], "prop_per": skill["per"], "seid_round": skill["rounds"], "mp3": skill["mp3"],
        "effect": f"hit_{number}" if charge else "", "delay1": 4 if charge else 20, "delay2": 0, "type": skill["type"], "no_copy": 0,
        "explain": explain if grows else "效力不随等级变化。", "no_cost": 0, "times": skill.get("times", 0), "skill_cd": 0, "hero_times": 0,
        "control_atkid": 0, "name": skill["name"], "info": skill["info"].format(**skill),
        "eff_txt": effect(skill),
        "animation": f"0,{number},{2 if skill['film'] in AIMED else 3 if skill['film'] in FACING else 1}"}


def all_skills(source):
    """In the order of their numbers: the families grade by grade, then the single ones."""
    graded = [{key: pick(cell, grade) for key, cell in family.items() if key not in ("names", "info")}
              | {"name": name, "info": family["info"], "grade": grade}
              for family in source["source skills"] for grade, name in enumerate(family["names"].split("/"))]
    return graded + source["source more_skills"]


def ids(source):
    """The number of every skill by its name."""
    return {skill["name"]: number for number, skill in enumerate(all_skills(source), 1)}


def make(source):
    tables = {"dic_atk_se": range_table(source["source attack_ranges"]),
              "dic_mp_se": range_table(source["source effect_ranges"])}
    ranges = {key: {entry["name"]: number for number, entry in enumerate(source[name], 1)}
           for key, name in (("atk", "source attack_ranges"), ("area", "source effect_ranges"))}
    skills = all_skills(source)
    gains = {entry.pop("kind"): entry for entry in source["source upgrades"]}
    explains = {sort: entry.pop("explain") for sort, entry in gains.items()}
    tables["dic_skill"] = [row(skill, ranges, number, explains[sort_of(skill)]) for number, skill in enumerate(skills, 1)]

    by_name = ids(source)
    tables["net_hero_skill"] = [
        {"skillid": entry["id"], "skid": listed(by_name[name] for name in entry["skills"].split(",")),
         "lv_up": entry["levels"], "info": entry["info"]} for entry in source["source skill_sets"]]
    taught = [(by_name[name], int(level)) for entry in source["source skill_sets"]
              for name, level in zip(entry["skills"].split(","), entry["levels"].split(","))]
    earliest = dict(sorted(taught, reverse=True))
    tables["net_skill_upgrade"] = [{"skid": number, "up_limit": earliest.get(number, 1)} | gains[sort_of(skill)]
                                   for number, skill in enumerate(skills, 1)]
    return tables


def pick(cell, grade):
    """The grade's share of "a/b/c"; other cells hold for all grades."""
    if isinstance(cell, str) and cell.replace("/", "").lstrip("-").isdigit():
        parts = cell.split("/")
        return int(parts[grade] if len(parts) > 1 else parts[0])
    return cell
