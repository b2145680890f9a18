"""Reads a scene's text into a tree of lines: what is indented below a line that ends in a colon is its block."""
import re
from dataclasses import dataclass, field
from pathlib import Path
from string import Template

from table.source import Fault


@dataclass
class Line:
    place: str
    text: str
    block: list | None = None

    @property
    def words(self):
        """Split at blanks, except inside double quotes."""
        return [word.replace('"', "") for word in re.findall(r'(?:[^\s"]|"[^"]*")+', self.text)]

    def fail(self, reason):
        raise Fault(f"{self.place}: {reason}") from None


@dataclass
class Reader:
    folder: Path
    open_files: list = field(default_factory=list)

    def read(self, file, arguments=None, includer=""):
        """The file's outermost lines; "$name" stands for an argument, and includes are put in their place."""
        self.open_files.append(file)
        levels = [(0, [])]
        opener = None
        for number, raw in enumerate(file.read_text().splitlines(), 1):
            line = Line(f"{file.relative_to(self.folder.parent)}:{number}{includer}", raw.strip())
            if not line.text or line.text.startswith("#"):
                continue
            depth = len(raw) - len(raw.lstrip(" "))
            if opener:
                if depth <= levels[-1][0]:
                    opener.fail("the block is empty")
                levels.append((depth, opener.block))
            while depth < levels[-1][0]:
                levels.pop()
            if depth != levels[-1][0]:
                line.fail("the indentation fits no block")
            self.prepare(line, arguments or {})
            opener = line if line.block is not None else None
            levels[-1][1].extend(self.included(line) if line.words[0] == "include" else [line])
        if opener:
            opener.fail("the block is empty")
        self.open_files.pop()
        return levels[0][1]

    @staticmethod
    def prepare(line, arguments):
        try:
            line.text = Template(line.text).substitute(arguments)
        except (KeyError, ValueError) as error:
            line.fail(f"no value for {error}")
        if line.text.count('"') % 2:
            line.fail("a quote isn't closed")
        if line.text.endswith(":") and line.text != ":":
            line.text, line.block = line.text[:-1], []

    def included(self, line):
        name, *pairs = line.words[1:] or [""]
        file = self.folder / "common" / f"{name}.txt"
        if not file.exists():
            line.fail(f"there is no common/{name}.txt")
        if file in self.open_files:
            line.fail(f"{name} includes itself")
        return self.read(file, dict(pair.partition("=")[::2] for pair in pairs), f" (from {line.place})")


def walk(lines):
    for line in lines:
        yield line
        yield from walk(line.block or [])
