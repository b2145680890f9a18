"""The battle maps of sample/maps: their grids and their pictures, both with the rim of two cells."""
import json

from PIL import Image, ImageChops

from art.shapes import save
from art.terrain import Map
from table import maps

INPUTS = ["maps/*.txt"]
NIGHT = {507}


def grid(codes):
    """One object a row: its number, its width, and under "01", "02" … the terrain code plus one."""
    return [{"00id": number, "00w": len(row), **{f"{column:02d}": code + 1 for column, code in enumerate(row, 1)}}
            for number, row in enumerate(codes, 1)]


def make(out):
    for file in sorted(maps.FOLDER.glob("*.txt")):
        land = Map(maps.read(file.stem), int(file.stem))
        path = out / f"game/mape5/{file.stem}.json"
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(json.dumps(grid(land.codes()), separators=(",", ":")))
        picture = land.picture()
        if int(file.stem) in NIGHT:
            picture = ImageChops.multiply(picture, Image.new("RGB", picture.size, "#8090bc"))
        save(picture, out / f"game/img/HM/{file.stem}.jpg", 86)
