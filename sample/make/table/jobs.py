"""Job classes, jobs, terrains, and the grids of both."""
from table import skills
from table.source import Fault, listed


def make(source):
    classes, jobs, terrains = source["source classes"], source["source jobs"], source["source terrains"]
    tables = {"dic_job_class": [], "dic_job": [], "net_job_info": [], "dic_jobItem": []}
    skill_ids, first = skills.ids(source), 0
    for number, job_class in enumerate(classes):
        tables["dic_job_class"].append({
            "cid": number + 1, "cval": job_class["cval"], "jobid": first + 1, "name": job_class["name"],
            "atk_music": job_class["atk_music"], "job_type": job_class["job_type"]})
        first += job_class["cval"]
    if first != len(jobs):
        raise Fault(f"tables/jobs.txt: {first} jobs in the classes, {len(jobs)} rows")

    wears = {row["class"]: row["types"].split(",") for row in source["source wears"]}
    types = [str(row["itid"]) for row in source["dic_itemType"] if row["itpos"] in (1, 2)]
    soldiers = {4: 205, 7: 199, 25: 231}  # job → hero, beyond the rows that a stronghold's soldiers overwrite
    index = 0
    for job_class in classes:
        blows = job_class["blow"].split("/")
        for step in range(job_class["cval"]):
            job = jobs[index]
            index += 1
            tables["dic_job"].append({
                "jobid": index, "atkid": job["atk"], "seid": job["seid"], "move": job["pace"],
                "music": job["step"], "spe": job["spe"], "name": job["name"], "info": job["info"],
                "imgid": index, "changejob_imgid": index, "effect": blows[min(step, len(blows) - 1)], "is_robot": job["robot"],
                "city_war": soldiers.get(index, 0)})
            tables["net_job_info"].append({
                "skill": listed(skill_ids[name] for name in job_class["skills"].split(",")), "job_info": job["info"]})
            tables["dic_jobItem"].append({item: int(item in wears[job_class["name"]]) for item in types})

    tables["map_terrain"] = [
        {"mapid": code + 1, "name": row["name"], "atk_up": row["atk_up"], "music": row["music"], "type": row["type"],
         "seid": "" if row["seid"] == "0" else row["seid"]} for code, row in enumerate(terrains)]
    grid = lambda column: [{str(code + 1): row[job_class[column]] for code, row in enumerate(terrains)}
                           for job_class in classes]
    tables["dic_jobWalk"], tables["dic_jobTerrain"] = grid("walk"), grid("gain")
    return tables


def job_ids(source):
    return {row["name"]: number for number, row in enumerate(source["source jobs"], 1)}
