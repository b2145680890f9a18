"""Icons are told from one another by their letters."""
import sys
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "sample/make"))

from art.lettering import telling


class Letters(unittest.TestCase):
    def test_a_name_is_known_by_a_letter_that_no_other_is_known_by(self):
        self.assertEqual(list(telling(["烽火", "烽火之志", "余烬", "灰烬", "余烬", "烽"])),
                         ["火", "志", "余", "灰", "烬", "烽"])


if __name__ == "__main__":
    unittest.main()
