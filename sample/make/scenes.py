"""The scene files of all stories and battles, from their sources in sample/scenes."""
from pathlib import Path

from scene.assembler import Assembler
from scene.source import Reader
from scene.world import War, World
from table.check import check
from table.source import Fault, read

INPUTS = ["scenes/*/*.txt", "tables/*.txt", "maps/*.txt"]
FOLDER = Path(__file__).resolve().parents[1] / "scenes"


def from_template(world, name, war):
    """A battle without a source of its own follows the template of its table, or else the common one."""
    if name.startswith("R"):
        war.row.fail(f"there is no story {name}")
    if war.row.get("map") not in world.fields:
        war.row.fail(f"there is no scene {name}, nor a row in [source fields] for its map")
    is_city_arena = war.table == "net_map_city_war" and war.row["model"] == 1
    file = FOLDER / "templates" / f"{'net_autopvp_war' if is_city_arena else war.table}.txt"
    return Reader(FOLDER).read(file if file.exists() else file.with_stem("any_war"), world.fields[war.row["map"]])


def assemble_all():
    """Scene name → the bytes of its file."""
    tables = read()
    check(tables)  # a slip there would be told as another one here
    world = World(tables, FOLDER)
    wars = world.wars()
    files = {}
    for name in sorted(wars.keys() | world.sources.keys()):
        war = wars.get(name, War())
        lines = Reader(FOLDER).read(world.sources[name]) if name in world.sources else from_template(world, name, war)
        try:
            files[name] = Assembler(world, war, is_story=name.startswith("R")).assemble(lines)
        except Fault as error:
            raise Fault(f"{error} [{name}]") from None
    return files


def make(out):
    folder = out / "game/Scenes"
    folder.mkdir(parents=True)
    for name, content in assemble_all().items():
        (folder / f"{name}.eex_new").write_bytes(content)
