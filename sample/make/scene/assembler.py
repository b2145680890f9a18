"""Turns the lines of one scene into commands. sample/scenes/README.md describes the language."""
import struct
from dataclasses import dataclass, replace
from itertools import groupby

from scene.binary import CLOSE, HEADER, JUMP, OPEN, Op, field, pack
from scene.commands import COMMANDS, LISTS, TESTS, UNRECORDED, Command, message
from scene.kinds import Kinds
from scene.source import walk

ELSE, FLAG_TEST, CHOICE, CASE, TALK = 3, 5, 18, 19, 20
BATTLE_SECTIONS = ["opening", "checks", "victory"]
USUAL_ROUNDS = 20
MOST_OPTIONS = 3  # that fit the box
LORD = 0
OPTION = Command(CASE, "text needs:goods=铜钱 count:number=0")
OPTION_PRICES = message(100, "text", "")
AROUND = Command(0, "cell facing=up")


def split(words, separator):
    return [list(part) for apart, part in groupby(words, lambda word: word == separator) if not apart]


def block(ops):
    return [Op(OPEN), *ops, Op(CLOSE)]


@dataclass
class Assembler:
    world: object
    war: object
    is_story: bool

    def assemble(self, lines):
        """The bytes of the scene file."""
        number = self.war.row.get("map")
        if lines[0].words[0] == "map":
            first, *lines = lines
            number = first.words[-1]
        self.kinds = Kinds(self.world, self.ground(lines[0], number))
        self.present = {hero - 1 for hero in self.war.fixed}
        self.taken, self.used, self.events = set(), set(), {}
        for index, line in enumerate(lines):
            wanted = "act" if self.is_story else BATTLE_SECTIONS[min(index, 2)]
            if line.text != wanted or not line.block or (index > 2 and not self.is_story):
                line.fail(f'expected "{wanted}:"')
        sections = [self.section(line) for line in lines]
        if not self.is_story:
            if len(lines) < len(BATTLE_SECTIONS):
                lines[-1].fail("a battle has opening, checks and victory")
            for needed in sorted({"rules", "enter", "end_battle"} - self.used):
                lines[0].fail(f'a battle needs "{needed}"')
            for row, command, subject, name in self.world.promises(self.war):
                if (command, subject) not in self.used:
                    row.fail(f'its battle needs "{command} {name}"')
        return pack(sections)

    def ground(self, line, number):
        if not (self.is_story or number):
            line.fail("no war's row names this scene")
        try:
            return None if self.is_story else self.world.ground(number)
        except ValueError as error:
            line.fail(error)

    def section(self, head):
        """A "once" is an event of its own, and so is each run of other lines."""
        labels = [line.words[-1] for line in walk(head.block) if line.words[0] == "label"]
        for line in walk(head.block):
            if line.words[0] in ("goto", "label") and labels.count(line.words[-1]) != 1:
                line.fail(f"the section needs exactly one label {line.words[-1]}")
        self.label_prefix = head.place
        events = []
        for is_once, lines in groupby(head.block, lambda line: line.words[0] == "once"):
            events += [event for line in lines for event in self.once(line)] if is_once else [self.statements(list(lines))]
        return events

    def statements(self, lines):
        ops, previous = [], []
        for line in lines:
            name = line.words[0]
            form = self.BLOCKS.get(name) if line.block else self.LINES.get(name, Assembler.command)
            if not form:
                line.fail(f"{name} opens no block here")
            if name == "else" and ([op.code for op in previous[:1]] != [OPEN] or any(op.code in UNRECORDED for op in previous)):
                line.fail('"else" follows only an "if" without round, turn, answer, differ or another else in it')
            previous = form(self, line)
            ops += previous
        return ops

    # --- Arguments

    def arguments(self, line, command, words):
        """Name → value, read from the words and the command's defaults."""
        wanted = {}
        for part in command.arguments.split():
            head, has_default, default = part.partition("=")
            name, _, kind = head.partition(":")
            wanted[name] = (kind or name, default if has_default else None)
        named = lambda word: "=" in word and word.partition("=")[0] in wanted
        given = dict(word.split("=", 1) for word in words if named(word))
        free, plain = [name for name in wanted if name not in given], [word for word in words if not named(word)]
        if len(plain) > len(free):
            line.fail(f"{plain[-1]} is none of the arguments ({', '.join(wanted)})")
        given |= zip(free, plain)
        values = {}
        for name, (kind, default) in wanted.items():
            if (word := given.get(name, default)) is None:
                line.fail(f"{name} is missing")
            values[name] = self.read(line, kind, word)
        return values

    def read(self, line, kind, word):
        try:
            return self.kinds.read(kind, word)
        except ValueError as error:
            line.fail(error)

    def encode(self, line, command, values):
        if command.text:
            values = values | {"text": command.text.format(**values)}
        params = b""
        for slot in command.layout.split():
            sort, _, source = slot.partition(":")
            name, _, member = source.partition(".")
            value = values[name] if name in values else int(name or 0)
            try:
                params += field(sort, getattr(value, member) if member else value)
            except struct.error:
                line.fail(f"{name} is too large")
        return Op(command.code, params)

    def written(self, line, table, words):
        if words[0] not in table:
            line.fail(f"unknown {'test' if table is TESTS else 'command'} {words[0]}")
        values = self.arguments(line, table[words[0]], words[1:])
        self.used |= {words[0], (words[0], values.get("hero", values.get("flag")))}
        return self.encode(line, table[words[0]], values)

    def command(self, line):
        return [self.written(line, COMMANDS, line.words)]

    # --- Flow

    def flag_test(self, line, name, is_set):
        flag = self.read(line, "flag", name)
        lists = ([flag], []) if is_set else ([], [flag])
        return Op(FLAG_TEST, b"".join(struct.pack(f"<hh{len(flags)}h", 0, len(flags), *flags) for flags in lists))

    def tests(self, line, words):
        if not words:
            line.fail("a test is missing")
        return [self.flag_test(line, test[-1], test[0] == "flag") if test[0] in ("flag", "no_flag")
                else self.written(line, TESTS, test) for test in split(words, "and")]

    def if_(self, line):
        return block(self.tests(line, line.words[1:]) + self.statements(line.block))

    def else_(self, line):
        return block([Op(ELSE)] + self.statements(line.block))

    def once(self, line):
        """One event for each "or"; they share the flag."""
        if len(line.words) < 4 or line.words[2] != "if" or not line.block:
            line.fail('expected "once NAME if TESTS:"')
        name = line.words[1]
        if (first := self.events.setdefault(name, line)) is not line:
            line.fail(f"once {name} stands already in {first.place}")
        body = [self.written(line, COMMANDS, ["set_flag", name])] + self.statements(line.block)
        return [[self.flag_test(line, name, False)] + self.tests(line, way) + body for way in split(line.words[3:], "or")]

    def label(self, line):
        return [Op(HEADER, field("t", line.words[-1]), label=self.label_prefix + line.words[-1])]

    def goto(self, line):
        return [Op(JUMP, target=self.label_prefix + line.words[-1])]

    def choice(self, line):
        """The box leaves one answer for each of its rows, and each case takes one."""
        if len(line.block) > MOST_OPTIONS or any(inner.words[0] != "option" or not inner.block for inner in line.block):
            line.fail(f'a choice holds up to {MOST_OPTIONS} blocks "option TEXT:"')
        options = [self.arguments(inner, OPTION, inner.words[1:]) for inner in line.block]
        prices = [f"{option['needs']}&{option['count']}&{row}" for row, option in enumerate(options, 1) if option["count"]]
        ops = [self.encode(line, OPTION_PRICES, {"text": "\n".join(["4"] + prices)})] if prices else []
        ops.append(Op(CHOICE, field("t", "\n".join(option["text"] for option in options)) +
                      field("h", self.read(line, "hero", line.words[-1]))))
        for row, inner in enumerate(line.block, 1):
            ops += block([Op(CASE, field("i", row))] + self.statements(inner.block))
        return ops

    # --- Dialogue

    def talk(self, line):
        """In a story the lord stands on the left, or else whoever speaks first."""
        speeches = []
        for inner in line.block:
            name, colon, text = inner.text.partition(": ")
            if not colon or "&" in text or "|" in text:
                inner.fail('expected "SPEAKER: text", without & and |')
            hero = self.read(inner, "hero", name)
            if not self.is_story and hero not in self.present:
                inner.fail(f'{name} may be absent, which would drop the whole talk: use "say"')
            speeches.append((hero, name, self.kinds.text(text)))
        speakers = [hero for hero, _, _ in speeches]
        left = LORD if LORD in speakers else speakers[0]
        side = lambda hero: "" if not self.is_story else "|1" if hero == left else "|2"
        return [Op(TALK, field("t", "\n".join(f"&{name}{side(hero)}\n{text}" for hero, name, text in speeches)))]

    # --- Setting up a battle

    def rules(self, line):
        """The panel of conditions shows the row's rounds, so the scene must keep to them."""
        values = self.arguments(line, COMMANDS["rules"], line.words[1:])
        rounds = self.war.row.get("round") or values["rounds"] or USUAL_ROUNDS
        if values["rounds"] not in (0, rounds):
            line.fail(f"the war's row says {rounds} rounds")
        self.used.add("rules")
        return [self.encode(line, COMMANDS["rules"], values | {"rounds": rounds})]

    def free_cells(self, line, middle, count):
        cells = [cell for cell in self.kinds.ground.around(middle) if cell not in self.taken][:count]
        if len(cells) < count:
            line.fail(f"there is no room for {count} units")
        return cells

    def stand(self, line, cell, gaits):
        if self.is_story or "enter" in self.used:
            line.fail('units are placed in the opening of a battle, before "enter"')
        if not self.kinds.ground.bears(cell, gaits):
            line.fail(f"the unit can't stand on {cell.x},{cell.y}")
        self.taken.add(cell)

    def place(self, line):
        self.stand(line, self.arguments(line, COMMANDS["place"], line.words[1:])["cell"], ("foot", "horse"))
        return self.command(line)

    def deploy(self, line):
        """A place for every hero that the war allows, as near to the cell as can be."""
        values = self.arguments(line, AROUND, line.words[1:])
        ops = []
        for slot, cell in enumerate(self.free_cells(line, values["cell"], self.war.limit)):
            self.stand(line, cell, ())
            ops.append(self.encode(line, COMMANDS["place"], values | {"slot": slot, "cell": cell}))
        return ops

    def unit_lines(self, line):
        """The lines of single units that a line stands for: itself, several heroes, or "from_row"."""
        heroes, *words = line.words
        if heroes == "from_row":
            units = self.world.enemies(self.war)
        elif "," in heroes or ".." in heroes:
            units = [(hero.id, None) for hero in self.read(line, "heroes", heroes)]
        else:
            return [line]
        cells = self.free_cells(line, self.arguments(line, AROUND, words[:1])["cell"], len(units))
        return [replace(line, text=" ".join([self.world.heroes[hero]["name"], f"{cell.x},{cell.y}", *words[1:]] +
                                            [f"level={level}"] * bool(level)))
                for (hero, level), cell in zip(units, cells)]

    def units(self, line):
        entry, room = LISTS[line.words[0]]
        params, listed = [], set()
        for inner in (single for several in line.block for single in self.unit_lines(several)):
            values = self.arguments(inner, entry, inner.words)
            if values["hero"] < 0 or values["hero"] in listed:
                inner.fail(f"{inner.words[0]} can't be placed (again)")
            self.stand(inner, values["cell"], [self.world.gait(values["hero"])])
            listed.add(values["hero"])
            params.append(self.encode(inner, entry, values).params)
        if len(params) > room:
            line.fail(f"more than {room} units")
        self.present |= listed
        nobody = self.encode(line, entry, self.arguments(line, entry, ["nobody", "0,0"])).params
        return [Op(entry.code, b"".join(params) + nobody * (room - len(params)))]

    BLOCKS = {"if": if_, "else": else_, "choice": choice, "talk": talk, "friends": units, "enemies": units}
    LINES = {"label": label, "goto": goto, "rules": rules, "place": place, "deploy": deploy}
