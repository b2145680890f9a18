"""The hand-written maps: a letter a cell, without the rim."""
from pathlib import Path

from table.source import Fault

FOLDER = Path(__file__).resolve().parents[2] / "maps"
LETTERS = ".,T-hMsn=wmfbRWGcFvCKgtdxr^AiX"  # position = terrain code


def read(number):
    file = FOLDER / f"{number}.txt"
    rows = file.read_text().split()
    if not rows:
        raise Fault(f"maps/{file.name}: it is empty")
    for line, row in enumerate(rows, 1):
        if unknown := [letter for letter in row if letter not in LETTERS]:
            raise Fault(f"maps/{file.name}:{line}: no terrain has the letter {unknown[0]}")
        if len(row) != len(rows[0]):
            raise Fault(f"maps/{file.name}:{line}: {len(row)} cells, but {len(rows[0])} in the first row")
    return rows
