"""The enemies' equipment in the season's wars, a file for each war and template."""
import json

from table.source import read

INPUTS = ["tables/season.txt"]


def make(out):
    files = {}
    for row in read()["source season_lineups"]:
        files.setdefault(f"{row.pop('war')}_{row.pop('season')}", []).append(row)
    folder = out / "game/json_war"
    folder.mkdir(parents=True)
    for name, rows in files.items():
        (folder / f"{name}.json").write_text(json.dumps(rows))
