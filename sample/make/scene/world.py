"""What scenes can name: the people and things of the tables, the maps, and the wars that they belong to."""
from collections import Counter
from dataclasses import dataclass, field

from scene.kinds import Cell
from table import heroes, jobs, maps, skills

IMPASSABLE = 255
GAITS = ("foot", "horse", "light", "wheel", "beast", "boat")


class Ground:
    """A map without its rim."""

    def __init__(self, number, terrains):
        self.rows = [[terrains[maps.LETTERS.index(letter)] for letter in row] for row in maps.read(number)]
        self.width, self.height = len(self.rows[0]), len(self.rows)

    def holds(self, cell):
        return 0 <= cell.x < self.width and 0 <= cell.y < self.height

    def bears(self, cell, gaits=GAITS):
        return all(self.rows[cell.y][cell.x][gait] != IMPASSABLE for gait in gaits)

    def around(self, middle):
        """The cells that every unit can stand on, in the order of the steps that it takes to walk there."""
        cells = [middle]
        for cell in cells:
            steps = (Cell(cell.x + x, cell.y + y) for x, y in ((-1, 0), (1, 0), (0, 1), (0, -1)))
            cells += [step for step in steps if self.holds(step) and self.bears(step) and step not in cells]
        return [cell for cell in cells if self.bears(cell)]


@dataclass
class War:
    table: str = ""
    row: dict = field(default_factory=dict)
    limit: int = 1      # of deployed heroes
    fixed: tuple = ()   # ids of those who are always among them

    @property
    def id(self):
        return self.row.get("warid", self.row.get("n_warid"))


def numbers(text):
    return [int(part) for part in str(text).split(",") if part]


class World:
    def __init__(self, tables, folder):
        self.tables = tables
        self.sources = {file.stem: file for file in sorted(folder.glob("*/[RS]*.txt"))}
        self.heroes = {row["hid"]: row for row in heroes.make(tables)["dic_hero"]}
        self.gaits = [tables["source classes"][number]["walk"] for number in heroes.job_classes(tables)]
        self.fields = {row["map"]: row for row in tables["source fields"]}
        # A speaker is looked up by name, so a name that several rows share is of no use.
        bearers = Counter(row["name"] for row in self.heroes.values())
        by_name = lambda table, name, key: {row[name]: row[key] for row in tables[table]}
        self.names = {
            "hero": {row["name"]: hero - 1 for hero, row in self.heroes.items() if bearers[row["name"]] == 1} | {"nobody": -1},
            "job": {name: number - 1 for name, number in jobs.job_ids(tables).items()},
            "terrain": {row["name"]: code for code, row in enumerate(tables["source terrains"])},
            "skill": skills.ids(tables), "goods": by_name("dic_item", "name", "good_id"),
            "buff": by_name("net_buff", "name", "id"), "trait": by_name("dic_seid", "sename", "seid"),
            "value": by_name("source script_values", "name", "number")}

    def ground(self, number):
        if not (maps.FOLDER / f"{number}.txt").exists():
            raise ValueError(f"there is no map {number}")
        return Ground(number, self.tables["source terrains"])

    def gait(self, hero):
        return self.gaits[self.heroes[hero.id]["jobid"] - 1]

    def wars(self):
        """Scene name → the war that plays it."""
        fixed = {row["warid"]: numbers(row["fix_hid"]) for row in self.tables["net_war_hero"]}
        floors = {row["id"]: row for row in self.tables["net_proving_list"]}
        wars = {}
        for table, rows in self.tables.items():
            for row in (row for row in rows if "scenes" in row):
                limited = row if "number_limit" in row else floors[row["list_id"]]
                if limited["number_limit"] < 1:
                    limited.fail(f"number_limit {limited['number_limit']} lets no hero into the battle")
                war = War(table, row, limited["number_limit"], fixed.get(row.get("warid"), ()))
                if any(scenes.split("&")[-1].startswith("R") for scenes in row["scenes"].split("|")):
                    row.fail("the last scene is the battle: a story comes before it, and its victory: tells what follows")
                for name in row["scenes"].replace("|", "&").split("&"):
                    wars.setdefault(name, war)
        for row in self.tables["dic_stronghold_war"]:  # as long as a player holds it
            wars.setdefault(f"S{row['war_id']}_X", War("held_stronghold", row, row["number_limit"]))
        return wars

    def promises(self, war):
        """The rows that pay for what a scene does, each with the command, its subject and that one's name: the server
        only confirms it."""
        for row in self.tables["net_nwar_good"] + self.tables["net_story_goods"]:
            if row["warid"] == war.id:
                yield from ((row, "join", hero - 1, self.heroes[hero]["name"]) for hero in numbers(row["hid"]) if hero)
                if flag := row["variable"]:
                    yield row, "set_flag", flag, flag

    def enemies(self, war):
        """Hero id and level above the war's of each enemy that the war's row names; else its map's garrison."""
        row = war.row
        if war.table == "net_proving_war":
            named = [(hero, 0) for hero in numbers(row["enemy"]) if hero]
        else:
            kinds = [numbers(kind) for kind in row.get("enemy", "").split("|") if kind]
            named = [(hero + step, level - row["enemy_lv"]) for hero, level, count in kinds for step in range(count)]
        if named:
            return named
        leaders = [row[key] for key in ("hid", "bossid", "general") if key in row]
        return [(hero, 0) for hero in leaders + numbers(self.fields[row["map"]]["garrison"])]
