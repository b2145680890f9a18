"""All rows of the hero table, named people first, then crowds; with them growth, levels, souls and pieces."""
from table.jobs import job_ids

ABILITIES = {"atk": "atk", "ints": "ints", "def": "def", "burst": "burst", "fortune": "fortune"}
LAST_HERO = 905
QUALITIES = range(1, 7)
CROWD_FACE = 100   # + job class
CROWD_GROWTH = 1000  # + job class: the row of the growth table
SOUL, PIECE = 3000, 4000  # + hero id, + goods id
PIECE_PRICE = 500  # they still come when their treasure is made
STAGE_TRAITS = {1: 170, 2: 171}
FINE_IRON = 2102


def job_classes(source):
    """Job id → position of its class."""
    return [number for number, row in enumerate(source["source classes"]) for _ in range(row["cval"])]


def make(source):
    jobs, classes = job_ids(source), job_classes(source)
    class_names = [row["name"] for row in source["source classes"]]
    stats = {class_names.index(row["class"]): row for row in source["source crowd_stats"]}
    faces = {jobs[row["job"]]: row["face"] for row in source["source job_faces"]}
    heroes = {}
    turns, growth = [], {}

    for person in source["source heroes"]:
        job = jobs[person["job"]]
        heroes[person["id"]] = {
            "face_id": person["id"], "jobid": job, "level": 1, "skill": person["set"], "qid": person["id"],
            "quality": person["quality"], "border_color": person["quality"], "job_img": classes[job - 1] + 1,
            "killid": person["words"], "gender": person["gender"], "hero_grade": 3, "recruit": person["call"],
            "mp3": person["gender"],
            **{key: person[key] for key in (*ABILITIES, "hp", "mp", "seid", "name", "info", "kill", "retreat")}}
        turns.append({"hid": person["id"], "imgid": person["fig"], "turn": 3})
        growth[person["id"]] = person

    for crowd in source["source crowds"]:
        job = jobs[crowd["job"]]
        kind = classes[job - 1]
        growth[CROWD_GROWTH + kind] = stats[kind]
        for number in range(crowd["count"]):
            heroes[crowd["from"] + number] = unnamed(
                crowd["name"] + (str(number + 1) if crowd["count"] > 1 else ""), job, kind, stats[kind], crowd, faces.get(job))
    filler = {"set": 19, "words": 14, "seid": ""}
    for hero in range(1, LAST_HERO + 1):
        if hero not in heroes:
            heroes[hero] = unnamed(f"士卒{hero % 100}", jobs["长戈兵"], 1, stats[1], filler)

    return {
        "dic_hero": [{"hid": hero} | heroes[hero] for hero in sorted(heroes)],
        "dic_turn": turns,
        "net_hero_grown": [grown(hero, quality, row) for hero, row in sorted(growth.items()) for quality in QUALITIES],
        "net_hero_exp": [{"lv": level, "exp": 40 + 10 * level} for level in range(1, 101)],
        "net_hero_list": [{"hid": row["id"], "good_id": SOUL + row["id"], "obtain_method": row["obtain"]}
                          for row in source["source hero_sources"]],
        "net_hero_plus": [enchanted(person["id"], stage, step) for person in source["source heroes"]
                          for stage in STAGE_TRAITS for step in source["source enchant_steps"]],
        "net_skill_gold": [{"skill_lv": level, "gold": 150 + 40 * level + 10 * level * level} for level in range(1, 101)],
        "dic_h_img": [{"face_id": person["id"], "x": 120, "y": 88} for person in source["source heroes"]],
    }


def unnamed(name, job, kind, stats, crowd, face=None):
    return {
        "face_id": face or CROWD_FACE + kind + 1, "jobid": job, "level": 1, "skill": crowd["set"], "qid": CROWD_GROWTH + kind,
        "quality": 1, "border_color": 1, "job_img": kind + 1, "killid": crowd["words"], "gender": 1, "hero_grade": 1,
        "recruit": 0, **{key: stats[key] for key in (*ABILITIES, "hp", "mp")}, "seid": crowd["seid"], "name": name,
        "info": "", "kill": "", "retreat": ""}


def grown(hero, quality, row):
    share = 0.8 + 0.15 * quality
    return {"hid": hero, "quality": quality, **{key: round(row[key] / 100 * share, 2) for key in ABILITIES},
            "hp_up": round(row["hp"] / 26 * share, 1), "mp_up": round(row["mp"] / 60 * share, 1)}


def enchanted(hero, stage, step):
    bonuses = dict.fromkeys(("hp_up", "mp_up", "atk_up", "ints_up", "def_up", "burst_up", "fortune_up"), 0)
    return {"hid": hero, "plus_lv": 9 * (stage - 1) + step["lv"], "order": stage, "lv": step["lv"],
            **bonuses | {step["bonus"]: step["amount"] * stage}, "seid_up": f"0,{STAGE_TRAITS[stage] if step['lv'] == 9 else 0}",
            "plus_use": f"{step['goods']},{step['count'] * stage}|{FINE_IRON},{stage}"}


def goods(source):
    """Souls of the heroes and pieces of the treasures, as further rows of the item table."""
    types = {row["itid"]: row for row in source["dic_itemType"]}
    blank = dict.fromkeys(("typeid", "power", "price", "up_val", "ueid", "isOnlyOne", "isOnInlay", "isSell"), 0) | \
        dict.fromkeys(("seid", "hid", "no_hid", "itid_xz", "ueid_txt"), "") | {"suit_id": "0"}
    rows = []
    for person in source["source heroes"]:
        name = "主君" if person["id"] == 1 else person["name"]
        rows.append({"good_id": SOUL + person["id"], "name": f"{name}之魂", "image_id": SOUL + person["id"], "itid": 99, **blank,
                     "info": f"集齐后可召来{name}，或助其精进。"})
    for item in source["dic_item"]:
        if item["itid"] in types and types[item["itid"]]["itpos"] in (1, 2) and item["itid"] % 2 == 0:
            rows.append({"good_id": PIECE + item["good_id"], "name": f"{item['name']}碎片",
                         "image_id": item["image_id"], "itid": 98, **blank, "price": PIECE_PRICE, "isSell": 1,
                         "info": f"集齐后可在工坊制成{item['name']}。"})
    return rows
