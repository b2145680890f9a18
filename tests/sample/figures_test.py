"""The figures of all jobs stand in their frames whole."""
import sys
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "sample/make"))

import cairo

import unit_pictures
from art.figures import BODIES, FAINT, SHEETS
from art.shapes import Sheet
from table.source import read

ROOM = 24  # drawn around the frame, for whatever sticks out


def sticks_out(look, view, pose, size):
    sheet = Sheet(size + 2 * ROOM, size + 2 * ROOM)
    c = sheet.c
    c.set_line_cap(cairo.LINE_CAP_ROUND), c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.translate(ROOM + (size - 48) / 2, ROOM + (size - 48) / 2)
    BODIES[look.body](c, look, view, pose)
    ink = sheet.bytes()[..., 3] >= FAINT
    ink[ROOM:-ROOM, ROOM:-ROOM] = False
    return ink.any()


class Frames(unittest.TestCase):
    def test_nothing_is_cut_off(self):
        looks = dict(zip((row["name"] for row in read()["source jobs"]), unit_pictures.jobs())) | unit_pictures.OWN
        cut = [f"{name}: {action} {view} {pose}" for name, look in looks.items() for action, (size, frames) in SHEETS.items()
               for view, pose in frames if sticks_out(look, view, pose, size)]
        self.assertEqual(cut, [])


if __name__ == "__main__":
    unittest.main()
