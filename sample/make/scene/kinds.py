"""How the word of an argument becomes its value. A word that fits no value raises ValueError."""
import re
from collections import namedtuple

from scene.backgrounds import BACKGROUNDS

RIM = 2
Cell = namedtuple("Cell", "x y")
Operand = namedtuple("Operand", "kind number")
Door = namedtuple("Door", "picture frames")


class Area(namedtuple("Area", "x1 y1 x2 y2")):
    with_rim = property(lambda self: "{},{}|{},{}".format(*(side + RIM for side in self)))


class Numbered(int):
    """A row of a table. Scene files name some from 0 and some from 1."""
    id = picture = property(lambda self: self + 1)
    index = property(lambda self: self - 1)


class Heroes(list):
    numbers = property(lambda self: ",".join(str(int(hero)) for hero in self))
    ids = property(lambda self: ",".join(str(hero.id) for hero in self))
    first = property(lambda self: self[0].id)
    last = property(lambda self: self[-1].id)


def counted(names, start=0):
    return {name: number for number, name in enumerate(names.split(), start) if name != "_"}


WORDS = {
    "yes": counted("no yes"),
    "facing": counted("up right down left"),
    "side": counted("own friends enemies"),
    "sides": counted("own friends enemies all", 1),
    "counted": counted("own friends enemies allies all", 1),
    "group": counted("own friends enemies _ allies _ all"),
    "new_side": {"own": 0, "friends": 1, "enemies": 255},
    "order": counted("guard attack stand chase advance follow flee"),
    "is": counted(">= < =="),
    "compares": counted("== >= <="),
    "operator": counted("+ - = * / %"),
    "change": counted("= + -"),
    "stat": counted("power defence mind burst luck max_hp max_mp hp mp level"),
    "property": {"side": 16, "level": 18, "slot": 28, "facing": 32, "hp": 33},
    "purse": counted("gold scene gauge"),
    "ability": {"none": -1} | counted("power defence mind burst luck speed"),
    "step": counted("down same up"),
    "states": {"none": -1, "rooted": 0x2, "sealed": 0x4, "dazed": 0x8, "poisoned": 0x10, "cured": 0x90},
    "pose": {"cheer": 1, "threaten": 5},
    "measure": {"percent": 1, "points": 2},
    "climate": counted("cold fair wet snowy dusty"),
    "weather": counted("sun clouds rain snow sand", 1),
    "gate": counted("shut open"),
    "background": counted(" ".join(BACKGROUNDS)),
    "fighter": counted("left right"),
    "loser": counted("right left"),
    "stance": {"ready": 0, "turn": 1, "run": 2, "advance": 3, "retreat": 4, "flourish": 10, "pant": 12},
    "reaction": counted("hit parried gives_way"),
    "rush": counted("blow charge pass"),
}
DOORS = {"whole": Door(4, 30), "left": Door(8, 0), "right": Door(9, 30)}  # both halves of a wide one move at once
GROUPS = {"anyone": 1024, "allies": 1025, "enemies": 1026}
FIRST_FIXED_FLAG = 100
NUMBERED_FLAGS = {"victory": 0}  # by which a stage's page knows that any win has paid


class Kinds:
    """One method a kind, beside the plain WORDS. It knows the scene's map and gives its flags their numbers."""

    def __init__(self, world, ground):
        self.world, self.ground, self.flags = world, ground, dict(NUMBERED_FLAGS)

    def read(self, kind, word):
        names = WORDS.get(kind) or self.world.names.get(kind)
        if names is None:
            return getattr(self, kind)(word)
        if word not in names:
            known = f" (one of {', '.join(names)})" if kind in WORDS else ""
            raise ValueError(f"unknown {kind} {word}{known}")
        return Numbered(names[word])

    def number(self, word):
        if not re.fullmatch(r"[-+]?\d+", word):
            raise ValueError(f"{word} is no number")
        return int(word)

    def text(self, word):
        return word.replace("\\n", "\n")

    def who(self, word):
        return GROUPS.get(word) or self.read("hero", word)

    def heroes(self, word):
        """Names between commas; "山贼1..4" is four of them."""
        found = Heroes()
        for part in word.split(","):
            run = re.fullmatch(r"(\D+)(\d+)\.\.(\d+)", part)
            names = [f"{run[1]}{number}" for number in range(int(run[2]), int(run[3]) + 1)] if run else [part]
            found += [self.read("hero", name) for name in names]
        return found

    def pair(self, word):
        if word.count(",") != 1:
            raise ValueError(f"{word} isn't column,row")
        return Cell(*map(self.number, word.split(",")))

    def cell(self, word):
        cell = self.pair(word)
        if self.ground and not self.ground.holds(cell):
            raise ValueError(f"the cell {word} is off the map")
        return cell

    def area(self, word):
        """Two corners as "1,2-5,6", one cell, or "map"."""
        if word == "map" and self.ground:
            return Area(0, 0, self.ground.width - 1, self.ground.height - 1)
        xs, ys = zip(*map(self.cell, word.split("-")))
        return Area(min(xs), min(ys), max(xs), max(ys))

    def offset(self, word):
        """The game adds the rim to it, and takes what is then 40 or more for a step back."""
        return Cell(*(step - RIM if step >= 0 else 40 - step - RIM for step in self.pair(word)))

    def level(self, word):
        """Above or below the war's; the file counts those below from 50 upwards."""
        step = self.number(word)
        if step > 50:
            raise ValueError("a unit is at most 50 levels above its war")
        return step if step >= 0 else 50 - step

    def flag(self, word):
        if word.isdigit():
            if int(word) < FIRST_FIXED_FLAG:
                raise ValueError(f"flags below {FIRST_FIXED_FLAG} are given by name")
            return int(word)
        if self.flags.setdefault(word, len(self.flags)) >= FIRST_FIXED_FLAG:
            raise ValueError("too many flags")
        return self.flags[word]

    def operand(self, word):
        values = self.world.names["value"]
        return Operand(4, values[word]) if word in values else Operand(0, self.number(word))

    def door(self, word):
        if word not in DOORS:
            raise ValueError(f"unknown door {word} (one of {', '.join(DOORS)})")
        return DOORS[word]

    def ordinal(self, word):
        return self.number(word) - 1

    def tune(self, word):
        return self.number(word) - 2

    def story(self, word):
        if f"R_{self.number(word):02d}" not in self.world.sources:
            raise ValueError(f"there is no story {word}")
        return 2 * int(word) - 1

    def buffs(self, word):
        return ",".join(str(self.read("buff", name)) for name in word.split(","))

    def schedule(self, word):
        """Rounds and weathers, as "1:sun,3:rain"."""
        pairs = (part.partition(":") for part in word.split(","))
        return "|".join(f"{self.number(round)},{self.read('weather', weather)}" for round, _, weather in pairs)

    def slots(self, word):
        """The first so many units of the own side."""
        return "\n".join(f"{slot}&1" for slot in range(1, self.number(word) + 1))

    def mirrors(self, word):
        """The n-th of these heroes becomes a copy of the n-th unit of the own side."""
        return "\n".join(f"{slot},{hero.id}" for slot, hero in enumerate(self.heroes(word), 1))
