"""Icons are told from one another: names by their letters, items by their pictures."""
import sys
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
sys.path.insert(0, str(Path(__file__).resolve().parents[2] / "sample/make"))

from art.lettering import telling
from goods_pictures import GOODS
from table.source import read

SOURCE = read()


class Icons(unittest.TestCase):
    def test_a_name_is_known_by_a_letter_that_no_other_is_known_by(self):
        self.assertEqual(list(telling(["烽火", "烽火之志", "余烬", "灰烬", "烽"])), ["火", "志", "余", "灰", "烽"])

    def test_each_item_has_a_picture_of_its_own(self):
        looks = {item["name"]: GOODS.get(item["good_id"]) for item in SOURCE["dic_item"]}
        self.assertEqual([name for name, look in looks.items() if not look or list(looks.values()).count(look) > 1], [])


if __name__ == "__main__":
    unittest.main()
