#!/usr/bin/env python3
"""Holds src/ to the table of floors in the README: code knows its own floor and those below it."""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).parent.parent
MOST_EXCEPTIONS = 10


def read_house():
    """The floor of each folder, and the pairs of files that may break the rule."""
    floors, exceptions, inside, floor = {}, set(), False, 0
    for line in (ROOT / "README.md").read_text(encoding="utf8").splitlines():
        if line.startswith("| floor "):
            inside = True
        elif inside and line.startswith("| "):
            floor += 1
            for folder in re.findall(r"`([^`]+)`", line.split("|")[2]):
                floors[folder] = floor
        elif not line.startswith("|"):
            inside = False
        if pair := re.match(r"- `([^`]+)` includes `([^`]+)`: \w", line):
            exceptions.add(pair.groups())
    return floors, exceptions


FLOORS, EXCEPTIONS = read_house()


def floor_of(file):
    folder = file
    while folder not in FLOORS:
        if "/" not in folder:
            sys.exit(f"README.md: no floor for src/{file}")
        folder = folder.rpartition("/")[0]
    return FLOORS[folder]


def includes_upwards(file, lines):
    for number, line in enumerate(lines, 1):
        included = re.match(r'#include "([^"]+)"', line)
        if included and floor_of(included[1]) > floor_of(file):
            pair = (file, included[1])
            if pair in EXCEPTIONS:
                unused.discard(pair)
            else:
                yield f"src/{file}:{number}: includes {included[1]} of a higher floor"


def members_defined_upwards(file, lines, homes):
    for number, line in enumerate(lines, 1):
        member = re.match(r"(?:\w[\w:<>,*& ]*[ *&])?(\w+)::~?\w+\(", line)
        if member and member[1] in homes and floor_of(file) > max(map(floor_of, homes[member[1]])):
            yield f"src/{file}:{number}: defines a member of {member[1]}, which {homes[member[1]][0]} declares"


sources = {}
for path in sorted((ROOT / "src").rglob("*")):
    if path.suffix in (".h", ".cpp"):
        sources[str(path.relative_to(ROOT / "src"))] = path.read_text(encoding="utf8").splitlines()

homes = {}
for file, lines in sources.items():
    for line in lines if file.endswith(".h") else ():
        if declared := re.match(r"(?:class|struct) (?:\[\[\w+\]\] )?(\w+)[^;]*$", line):
            homes.setdefault(declared[1], []).append(file)

unused = set(EXCEPTIONS)
faults = []
for file, lines in sources.items():
    faults += includes_upwards(file, lines)
    faults += members_defined_upwards(file, lines, homes)
faults += [f"README.md: {a} no longer includes {b}" for a, b in sorted(unused)]
if len(EXCEPTIONS) > MOST_EXCEPTIONS:
    faults.append(f"README.md: more than {MOST_EXCEPTIONS} exceptions")
print("\n".join(faults) or f"{len(sources)} files keep to their floors")
sys.exit(bool(faults))
