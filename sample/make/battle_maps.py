"""The battle maps of sample/maps: their grids and their pictures, both with the rim of two cells."""
import json

from art.shapes import save
from art.terrain import Map, maples, swords
from table import maps
from table.source import Fault

INPUTS = ["maps/*.txt"]
STANDING = {502: {"T": maples}, 506: {"T": maples}, 514: {"T": maples, "x": swords}}
NIGHT = {507, 513, 515, 516}


def grid(codes):
    """One object a row: its number, its width, and under "01", "02" … the terrain code plus one."""
    return [{"00id": number, "00w": len(row), **{f"{column:02d}": code + 1 for column, code in enumerate(row, 1)}}
            for number, row in enumerate(codes, 1)]


def make(out):
    folder, drawn = out / "game/img/HM", {}
    for file in sorted(maps.FOLDER.glob("*.txt")):
        if not file.stem.isdecimal():
            raise Fault(f"maps/{file.name}: a map is named by its number")
        number, source = int(file.stem), int(file.resolve().stem)  # a link is the same ground at another time
        land = Map(maps.read(number), source, STANDING.get(source))
        path = out / f"game/mape5/{number}.json"
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(json.dumps(grid(land.codes()), separators=(",", ":")))
        picture = drawn[source] = drawn.get(source) or land.picture()
        if number in NIGHT:
            save(picture, folder / f"{number}_day.jpg", 86)  # for the small map
            picture = land.at_night(picture)
        save(picture, folder / f"{number}.jpg", 86)
