"""What the build tells an author of his slips, and what isn't one."""
import shutil
import subprocess
import sys
import tempfile
import unittest
from contextlib import contextmanager
from pathlib import Path
from unittest.mock import patch

SAMPLE = Path(__file__).resolve().parents[2] / "sample"
sys.dont_write_bytecode = True
sys.path.insert(0, str(SAMPLE / "make"))

import scenes
import tables
from art import regions
from screens import scenarios, stage_maps
from table import maps, source


class Slips(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.sample = Path(folder.name)
        for name, module in (("tables", source), ("maps", maps), ("scenes", scenes)):
            shutil.copytree(SAMPLE / name, self.sample / name)
            self.enterContext(patch.object(module, "FOLDER", self.sample / name))

    @contextmanager
    def slip(self, name):
        """Gives the file's path, and puts back what it held for the next slip."""
        path = self.sample / name
        kept = path.read_text()
        try:
            yield path
        finally:
            path.write_text(kept)

    def add(self, file, table, row):
        """Puts a row below the table's columns and gives its place."""
        path = self.sample / "tables" / file
        lines = path.read_text().splitlines()
        at = lines.index(f"[{table}]") + 2
        path.write_text("\n".join(lines[:at] + [row] + lines[at:]) + "\n")
        return f"tables/{file}:{at + 1}"

    def test_a_row_names_what_is_not_there_or_takes_the_number_of_another(self):
        for file, table, row, fault in [
            ("wars.txt", "net_nwar_good", "500 0 9999 1 0 0", "there is no goods 9999"),
            ("wars.txt", "net_nwar_good", "500 99 0 0 0 0", "there is no hero 99"),
            ("wars.txt", "net_chest", "99 1 0 0 0 1 2001&1", "there is no chapter 99"),
            ("wars.txt", "net_war_conditions", "499 106 10 ~", "there is no war 499"),
            ("wars.txt", "net_war_conditions", "500 114 5 ~", "there is no star condition 114"),
            ("activities.txt", "server_code", "GIFT 2001;1", "2001;1 can't be read"),
            ("wars.txt", "net_map_clear", "505 8，6 stockade", "8，6 has a full-width comma"),
            ("skills.txt", "source skill_sets", "99 突刺,某招 1,2 ~", "there is no skill 某招"),
            ("skills.txt", "source skill_sets", "99 突刺,横扫 1 ~", "2 skills, but 1 levels"),
            ("wars.txt", "net_map_war", "99 6 699 新关 1 700 180 62 25 S_699 41,62 1,2,3 3000 7000 500 8 62 99 0 41,62,1 ~ ~",
             "its stars take 3 conditions, and .* has 0 for war 699"),
            ("wars.txt", "net_chest", "1 19 0 0 0 1 2001", "2001 doesn't have the form N&N"),
            ("heroes.txt", "source crowds", "906 1 新军 ~ 0 2 14 ~", "there is no job ~"),
            ("faces.txt", "source job_faces", "山虎,战象 118", "there is no job 山虎,战象"),
            ("items.txt", "source wears", "弓兵 5,6", "there is no class 弓兵"),
            ("jobs.txt", "source classes", "新军 0 7 921 foot spear cut 突刺", "there is no row of wears for 新军"),
            ("jobs.txt", "source classes", "戈兵 0 7 921 feet spear cut 突刺", "there is no column feet"),
            ("skills.txt", "source attack_ranges", "far 远攻 ring:2", "ring:2 can't be read"),
            ("skills.txt", "source skill_sets", "99 突刺 1级 ~", "1级 can't be read"),
            ("modes.txt", "source summons", "hero_BQ 1,平地 804 3", "1,平地 can't be read"),
            ("wars.txt", "net_map_war", "99 6 699 新关 1 700 180 62 25 S_699 41,62 1,2,三 3000 7000 500 8 62 99 0 41,62,1 ~ ~",
             "1,2,三 can't be read"),
            ("heroes.txt", "source crowds", "60 9 新军 长戈兵 0 2 14 ~", r"60 stands already in tables/heroes.txt:\d+"),
        ]:
            with self.subTest(row), self.slip(f"tables/{file}"):
                place = self.add(file, table, row)
                with self.assertRaisesRegex(source.Fault, f"^{place}: {fault}"):
                    tables.check(source.read())

    def test_a_copied_row_keeps_its_number(self):
        for file, table, fault in [
            ("wars.txt", "net_map_war", r"500 stands already in tables/wars.txt:\d+"),
            ("skills.txt", "source skills", "this is the place of skill 4, not 1: a new skill goes to the end of more_skills"),
            ("skills.txt", "source more_skills", "this is the place of skill 128, not 127: a new skill goes to the end of more_skills"),
        ]:
            with self.subTest(table), self.slip(f"tables/{file}") as path:
                lines = path.read_text().splitlines()
                at = lines.index(f"[{table}]") + 3
                path.write_text("\n".join(lines[:at] + [lines[at - 1]] + lines[at:]))
                with self.assertRaisesRegex(source.Fault, f"^tables/{file}:{at + 1}: {fault}"):
                    tables.check(source.read())

    def test_a_stage_has_a_picture_that_nobody_draws(self):
        for table, row, draw in [
            ("net_bbwy_map", "604 601 99 100 100 新关", lambda: stage_maps.make(self.sample)),
            ("net_story_war", "307 1162 99 0 0 4 68 501 新信 ~ 0 ~ S_1161 0", lambda: list(scenarios.scenario_pictures(source.read()))),
        ]:
            with self.subTest(table):
                place = self.add("wars.txt", table, row)
                with self.assertRaisesRegex(source.Fault, f"^{place}: there is no (picture|sign) 99 in "):
                    draw()

    def test_a_map_has_a_letter_of_no_terrain(self):
        file = self.sample / "maps/508.txt"
        file.write_text(file.read_text().replace("-", "?", 1))
        with self.assertRaisesRegex(source.Fault, r"^maps/508.txt:\d+: no terrain has the letter \?"):
            scenes.assemble_all()

    def test_a_file_lacks_something_or_has_it_twice(self):
        for file, old, new, fault in [
            ("maps/508.txt", None, "", "maps/508.txt: it is empty"),
            ("tables/jobs.txt", "[source jobs]", "[source job]", r"tables: none has the heading \[source jobs\]"),
            ("tables/wars.txt", " 70  255 ", " 85  154 ", r"tables/wars.txt:\d+: the place 85,154 of map 1 stands already in tables/wars.txt:\d+"),
            ("tables/wars.txt", " 3002,3 ", " 3003,3 ", r"tables/heroes.txt:\d+: war 500 doesn't drop 3002, the souls of this hero"),
            ("tables/wars.txt", "R_501&S_501", "R_501&S_501&R_502", r"tables/wars.txt:\d+: the last scene is the battle"),
            ("tables/wars.txt", " 516 3  ", " 516 0  ", r"tables/wars.txt:\d+: number_limit 0"),
            ("tables/heroes.txt", "65 独孤翎", "65 石勉", r"tables/heroes.txt:\d+: 石勉 stands already in tables/heroes.txt:\d+"),
            ("scenes/campaign/S_503.txt", "once riders", "once rain",
             r"scenes/campaign/S_503.txt:\d+: once rain stands already in scenes/campaign/S_503.txt:\d+"),
            ("scenes/campaign/S_503.txt", "set_flag 101", "set_flag 102", r'tables/wars.txt:\d+: its battle needs "set_flag 101"'),
            ("scenes/campaign/S_504.txt", "include recruit hero=仇横 flag=300", "", r'tables/wars.txt:\d+: its battle needs "join 仇横"'),
        ]:
            with self.subTest(fault), self.slip(file) as path:
                text = path.read_text()
                path.write_text(text.replace(old or text, new))
                with self.assertRaisesRegex(source.Fault, f"^{fault}"):
                    scenes.assemble_all()

    def test_what_may_be_written_otherwise(self):
        for file, old, new in [
            ("scenes/campaign/S_504.txt", "include recruit hero=仇横 flag=300", "join level=1 hero=仇横\n    set_flag 300"),
            ("tables/wars.txt", "守军不多", "守军仅1，2千"),
            ("tables/skills.txt", "1,8,20,30,45 ", "1,8,20,30,105 "),  # some enemies are above level 100
        ]:
            with self.subTest(new), self.slip(file) as path:
                text = path.read_text()
                self.assertIn(old, text)
                path.write_text(text.replace(old, new))
                tables.check(source.read())
                scenes.assemble_all()

    def test_no_row_names_a_scene(self):
        shutil.copy(self.sample / "scenes/campaign/S_508.txt", self.sample / "scenes/campaign/S_499.txt")
        with self.assertRaisesRegex(source.Fault, r"^scenes/campaign/S_499.txt:\d+: no war's row names this scene"):
            scenes.assemble_all()

    def test_the_build_tells_a_slip_alone(self):
        for name in ("build.py", "make", "data", "texts"):
            (shutil.copytree if (SAMPLE / name).is_dir() else shutil.copy)(SAMPLE / name, self.sample / name)
        place = self.add("wars.txt", "net_war_good", "500 9999 1")
        built = subprocess.run(["/usr/bin/python3", "-X", "utf8", self.sample / "build.py", self.sample / "out", "tables"],
                               capture_output=True, text=True)
        self.assertEqual((built.stderr, built.returncode), (f"sample: {place}: there is no goods 9999 (good_id)\n", 1))


class Chapters(unittest.TestCase):
    def test_one_may_have_a_single_stage(self):
        stage_maps.front(next(iter(regions.MOODS.values())), [(280, 160)], 7)


if __name__ == "__main__":
    unittest.main()
