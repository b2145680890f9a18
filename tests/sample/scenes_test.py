"""The scene assembler: the bytes that it writes, the faults that it names, and what the sample's scenes hold."""
import re
import struct
import sys
import tempfile
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "sample/make"))

import scenes
from scene.assembler import Assembler
from scene.source import Reader
from scene.world import War, World
from table.source import Fault, read

# Bytes of each code's parameters, as the game passes over them. A pair stands around a text.
FLAG_LISTS = 10  # bytes of the two when they name one flag
LENGTHS = {0: 0, 1: 0}
for code, fixed, before, after in re.findall(r"^    \{(\d+), (?:\{(\d+)\}|withText\((\d+)(?:, (\d+))?\)|kTwoFlagLists), ",
                                             (ROOT / "src/script/CommandTable.cpp").read_text(), re.MULTILINE):
    LENGTHS[int(code)] = (int(before), int(after or 0)) if before else int(fixed or FLAG_LISTS)
MESSAGES = {5, 6, 9, 10, 80, 87, 88, 89, 99, 100, 111, 112, 115, 116, 120, 121, 160, 200, 201, 202, 210, 300, 301, 333, 334,
            400, 401}
WORLD = World(read(), scenes.FOLDER)
BATTLE = "opening:\n    rules\n    {}\n    enter\nchecks:\n    end_battle\nvictory:\n    wait 1\n"


def decode(data):
    """Code and parameters of every command, read as the game does; sections must follow each other without a gap."""
    at = start = struct.unpack_from("<i", data, 10)[0]
    commands = []
    for (offset,) in struct.iter_unpack("<i", data[10:start]):
        assert offset == at
        (events,), at = struct.unpack_from("<h", data, at), at + 2
        for _ in range(events):
            at, depth, opened, swallow = at + 2, 1, False, False
            while depth:
                (code,), at = struct.unpack_from("<h", data, at), at + 2
                if code == 0 and swallow:
                    at, swallow = at + 2, False
                    continue
                assert code in LENGTHS, f"CommandTable.cpp has no row {code}"
                length = LENGTHS[code]
                end = at + length if isinstance(length, int) else data.index(0, at + length[0]) + 1 + length[1]
                commands.append((code, data[at:end]))
                depth += (code == 1) - (code == 0)
                swallow = code != 1 and (swallow or (code == 2 and not opened))
                at, opened = end + 2 * (opened and code != 1), code == 1
    assert at == len(data)
    return commands


def assemble(text, **common):
    with tempfile.TemporaryDirectory() as name:
        folder = Path(name) / "scenes"
        (folder / "common").mkdir(parents=True)
        for file, content in {"scene": text, **{f"common/{key}": value for key, value in common.items()}}.items():
            (folder / f"{file}.txt").write_text(content)
        war = War("net_map_war", {"map": 500, "round": 15}, limit=3)
        return Assembler(WORLD, war, is_story=text.startswith("act")).assemble(Reader(folder).read(folder / "scene.txt"))


class Bytes(unittest.TestCase):
    def test_paddings_and_running_numbers(self):
        text = "act:\n    wait 1\nact:\n    label a\n    if army_come:\n        goto b\n    label b\n"
        self.assertEqual(assemble(text), bytes.fromhex(
            "00000000000000000000 12000000 20000000"
            "0100 0000  0900 0000 01000000  0000"  # numbers 0 to 3
            "0100 0000  0200 0000 6100 0000 0000"  # 4 to 6, and the swallowed close 7
            "0100  3c00 0000  7600 0000 0c000000  0000"  # 8 to 11: padding after the first command of a block
            "0200 0000 6200 0000 0000  0000"))  # 12

    def test_values_that_the_file_writes_in_its_own_way(self):
        commands = dict(decode(assemble(BATTLE.format("walk_to 少君 石勉 -1,1\n    enemies:\n        扈冲 3,4 level=-5"))))
        self.assertEqual(struct.unpack_from("<ihi", commands[109], 20), (39, 0, -1))
        self.assertEqual(struct.unpack_from("<h", commands[69], 10), (15,))
        self.assertEqual([struct.unpack_from("<h", commands[71], at)[0] for at in (2, 14, 20, 30, 58)], [46, 3, 4, 55, -1])


class Faults(unittest.TestCase):
    def test_each_names_file_and_line(self):
        for lines, number, reason in [
            ("dance 少君", 3, "unknown command dance"),
            ("show 无名氏", 3, "unknown hero 无名氏"),
            ("show", 3, "hero is missing"),
            ("show 少君 quickly", 3, "none of the arguments"),
            ("view 14,0", 3, "off the map"),
            ("highlight 0,0-3,11", 3, "off the map"),
            ("sound 70000", 3, "too large"),
            ('tip "open', 3, "quote"),
            ("rules rounds=9", 3, "15 rounds"),
            ("goto nowhere", 3, "label nowhere"),
            ("include nothing", 3, "no common/nothing"),
            ("if won:", 3, "block is empty"),
            ("wait 1\n      wait 2", 4, "indentation"),
            ("enemies:\n        扈冲 2,3", 4, "can't stand"),
            ("enemies:\n        扈冲 3,4\n        扈冲 4,4", 5, "again"),
            ("enter\n    deploy 5,5", 4, 'before "enter"'),
            ("talk:\n        扈冲: 杀", 4, "may be absent"),
            ("if round >= 2:\n        wait 1\n    else:\n        wait 2", 5, '"else" follows only'),
        ]:
            with self.subTest(lines), self.assertRaisesRegex(Fault, f"^scenes/scene.txt:{number}: .*{reason}"):
                assemble(BATTLE.format(lines))

    def test_one_in_an_include_names_both_files(self):
        with self.assertRaisesRegex(Fault, r"^scenes/common/hello.txt:2 \(from scenes/scene.txt:3\): unknown hero 某人"):
            assemble(BATTLE.format("include hello who=某人"), hello="wait 1\nshow $who\n")

    def test_a_battle_that_would_never_start_is_refused(self):
        with self.assertRaisesRegex(Fault, 'needs "enter"'):
            assemble(BATTLE.format("wait 1").replace("enter", "wait 2"))


class SampleScenes(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        cls.scenes = {name: decode(data) for name, data in scenes.assemble_all().items()}

    def test_every_scene_that_a_row_names_is_there(self):
        named = {name for rows in read().values() for row in rows for name in row.get("scenes", "").split("&") if name}
        self.assertLessEqual(named | {"S2501_X"}, self.scenes.keys())

    def test_together_they_use_every_code_and_message(self):
        commands = [command for scene in self.scenes.values() for command in scene]
        self.assertEqual({code for code, _ in commands}, LENGTHS.keys())
        self.assertEqual({struct.unpack_from("<i", params, 2)[0] for code, params in commands if code == 114}, MESSAGES)

    def enemies(self, scene):
        return [hero for code, params in self.scenes[scene] if code == 71
                for at in range(0, len(params), 56) if (hero := struct.unpack_from("<h", params, at + 2)[0] + 1)]

    # An enemy is built in the hero's only record.
    def test_no_enemy_is_a_hero_that_players_can_own(self):
        for name in self.scenes:
            self.assertEqual([hero for hero in self.enemies(name) if WORLD.heroes[hero]["recruit"]], [], name)

    def test_no_star_asks_for_more_defeats_than_there_are_enemies(self):
        tables = read()
        battles = {row["warid"]: row["scenes"].split("&")[-1]
                   for rows in tables.values() for row in rows if "warid" in row and "scenes" in row}
        stars = [(row["warid"], int(row["data"])) for row in tables["net_war_conditions"] if row["c_type"] == 100]
        self.assertEqual([war for war, defeats in stars if defeats > len(self.enemies(battles[war]))], [])


if __name__ == "__main__":
    unittest.main()
