"""Reads the hand-written tables: [name] opens one, then a line of columns, then a line a row.

Values stand apart by blanks. A column whose name ends in * holds texts, "~" is the empty one, "-" leaves the key out.
Tables named [source NAME] aren't game files themselves; the modules beside this one make game tables of them.
"""
import re
from pathlib import Path

FOLDER = Path(__file__).resolve().parents[2] / "tables"


class Fault(Exception):
    """A slip in what is written by hand, told with file and line. The build shows it alone."""


class Row(dict):
    """Knows where it stands."""
    place = ""

    def fail(self, reason):
        raise Fault(f"{self.place}: {reason}")


class Tables(dict):
    def __missing__(self, name):
        raise Fault(f"tables: none has the heading [{name}]")


def value(text, is_text):
    if is_text:
        if re.fullmatch(r"[\W\d]*\d，\d[\W\d]*", text):  # a list, since prose has letters
            raise ValueError(f"{text} has a full-width comma")
        return "" if text == "~" else text.replace("\\n", "\n")
    try:
        return float(text) if "." in text else int(text)
    except ValueError:
        raise ValueError(f"{text} is no number") from None


def read():
    """Name of the table → its rows, each a dict in column order."""
    tables = Tables()
    for file in sorted(FOLDER.glob("*.txt")):
        name, columns = None, None
        for number, line in enumerate(file.read_text().splitlines(), 1):
            if not line.strip() or line.startswith("#"):
                continue
            place = f"tables/{file.name}:{number}"
            if line.startswith("["):
                name, columns = line.strip("[]"), None
                if name in tables:
                    raise Fault(f"{place}: {name} stands twice")
                tables[name] = []
                continue
            cells = line.split()
            if columns is None:
                columns = cells
                if len(set(columns)) < len(columns):
                    raise Fault(f"{place}: a column of {name} stands twice")
                continue
            if len(cells) != len(columns):
                raise Fault(f"{place}: {len(cells)} values for {len(columns)} columns of {name}")
            try:
                row = Row({column.rstrip("*"): value(cell, column.endswith("*"))
                           for column, cell in zip(columns, cells) if cell != "-"})
            except ValueError as error:
                raise Fault(f"{place}: {error}") from None
            row.place = place
            tables[name].append(row)
    return tables


def listed(numbers):
    return ",".join(str(number) for number in numbers)
