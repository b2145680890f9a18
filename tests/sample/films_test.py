"""The films of skills: a greater grade is greater, an area's film reaches all of it, and no sound comes twice."""
import re
import sys
import unittest
from pathlib import Path

SAMPLE = Path(__file__).resolve().parents[2] / "sample"
sys.dont_write_bytecode = True
sys.path.insert(0, str(SAMPLE / "make"))

from art.particles import PICTURES
from battle_effects import areas_of, skill_films
from sounds import SAME
from table.skills import all_skills
from table.source import Fault, read

SOURCE = read()
SKILLS = all_skills(SOURCE)
FILMS = [next(iter(movements.values())) for name, movements in skill_films(SOURCE) if name.startswith("skill_")]
CELL = 48


def shown(film):
    """What can be seen well at any time: its place and half of its width and height."""
    for part in film:
        size = PICTURES[part["picture"].removesuffix(".png")][0]
        width, height = size if isinstance(size, tuple) else (size, size)
        pose = {}
        for key in part["keys"]:
            pose |= key
            if pose["opacity"] > 100:
                long = max(width * abs(pose["scale"][0]), height * abs(pose["scale"][1])) / 2
                yield pose["at"], long


class Films(unittest.TestCase):
    def test_a_greater_grade_is_larger_and_fuller(self):
        light = [sum(size ** 2 for _, size in shown(film)) for film in FILMS]
        for number, skill in enumerate(SKILLS):
            if skill.get("grade"):
                with self.subTest(skill["name"]):
                    self.assertGreater(light[number], 1.1 * light[number - 1])

    def test_it_reaches_every_cell_that_the_skill_covers(self):
        areas = areas_of(SOURCE)
        for skill, film in zip(SKILLS, FILMS):
            for x, y in areas.get(skill["area"], ()):
                with self.subTest(skill["name"], cell=(x, y)):
                    self.assertTrue(any(abs(at[0] - x * CELL) < CELL / 2 + size / 2 and abs(at[1] + y * CELL) < CELL / 2 + size / 2
                                        for at, size in shown(film)))

    def test_waves_over_the_ground_end_with_the_area(self):
        areas = areas_of(SOURCE)
        for skill, film in zip(SKILLS, FILMS):
            edge = CELL * (1 + max(x for x, _ in areas.get(skill["area"], ((0, 0),))))
            for at, size in shown([part for part in film if part["picture"] == "ring.png"]) if edge > CELL else ():
                with self.subTest(skill["name"]):
                    self.assertLess(abs(at[0]) + size * 0.86, edge)  # so far out is the bright part of the ring

    def test_a_skill_sounds_unlike_the_state_that_it_brings(self):
        helps, harms = (SAME[f"Sounds/Se_m_{number}"] for number in (35, 36))
        for skill in SKILLS:
            if skill["kind"] in (16, 17, 18, 19, 20, 171):
                self.assertNotEqual(f"Musics/skill_{skill['mp3']}", helps, skill["name"])
            elif skill["kind"] in (6, 7, 8, 9, 10, 11, 33):
                self.assertNotEqual(f"Musics/skill_{skill['mp3']}", harms, skill["name"])

    def test_a_duel_changes_the_tune(self):
        tunes = [tune for scene in SAMPLE.glob("scenes/*/*.txt") if re.search(r"^ *duel ", text := scene.read_text(), re.M)
                 for tune in re.findall(r"^ *music (\d+)", text, re.M)]
        self.assertTrue(tunes)
        self.assertNotIn(SAME["Musics/ui_10"], [f"Musics/bg{tune}" for tune in tunes])

    def test_an_unknown_film_is_a_slip(self):
        source = read()
        source["source more_skills"][0]["film"] = "fyre"
        with self.assertRaisesRegex(Fault, r"skills.txt:\d+: there is no film fyre"):
            list(skill_films(source))


if __name__ == "__main__":
    unittest.main()
