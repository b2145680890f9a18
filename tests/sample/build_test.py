"""What the sample's builder finds changed, and what it leaves to other builds."""
import ast
import os
import sys
import tempfile
import unittest
from pathlib import Path
from types import SimpleNamespace
from unittest.mock import patch

SAMPLE = Path(__file__).resolve().parents[2] / "sample"
sys.dont_write_bytecode = True
sys.path.insert(0, str(SAMPLE))

import build


class Build(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        self.enterContext(patch.object(build, "CACHE", self.folder / "cache"))

    def test_a_subject_depends_on_every_module_that_it_imports(self):
        for module in ("hats.py", "art/face.py", "art/hair.py", "art/sky.py", "art/unused.py"):
            (self.folder / module).parent.mkdir(exist_ok=True)
            (self.folder / module).touch()
        for text, modules in [
            ("import hats", ["hats.py"]),
            ("import os, art.face as face, hats", ["art/face.py", "hats.py"]),
            ("from art.sky import *", ["art/sky.py"]),
            ("from art import hair, face as f  # not unused", ["art/face.py", "art/hair.py"]),
            ("from art import (hair,  # (not unused)\n    sky,\n)\nimport hats", ["art/hair.py", "art/sky.py", "hats.py"]),
            ("def draw():\n    from art.hair import comb", ["art/hair.py"]),
        ]:
            with self.subTest(text), patch.object(build, "MAKE", self.folder):
                subject = self.folder / "subject.py"
                subject.write_text(text)
                build.imports.cache_clear()
                self.assertEqual(build.imports(subject), {self.folder / module for module in modules})

    def test_no_module_of_the_sample_imports_in_a_way_that_the_builder_misses(self):
        for path in build.MAKE.rglob("*.py"):
            names = set()
            for node in ast.walk(ast.parse(path.read_text())):
                if isinstance(node, ast.Import):
                    names |= {alias.name for alias in node.names}
                elif isinstance(node, ast.ImportFrom):
                    names |= {node.module} | {f"{node.module}.{alias.name}" for alias in node.names}
            modules = {build.MAKE / (name.replace(".", "/") + ".py") for name in names}
            self.assertEqual(build.imports(path), {module for module in modules if module.exists()}, path)

    def made(self, key, meanwhile=lambda: None):
        """The cache's folder of a subject. If it has to be made, other builds do something meanwhile."""
        def make(out):
            (out / "helmet.png").touch()
            meanwhile()

        with patch.dict(sys.modules, hats=SimpleNamespace(make=make)), patch("builtins.print"):
            return build.made("hats", key * build.KEY_LENGTH)

    def test_what_another_build_has_just_made_stays(self):
        for ours, theirs in [("1", "1"), ("2", "3")]:
            with self.subTest(ours + theirs):
                self.made(ours, meanwhile=lambda: (self.made(theirs) / "theirs.png").touch())
                self.assertTrue((self.made(theirs) / "theirs.png").exists())

    def test_what_another_build_has_found_stays(self):
        found = self.made("1")
        for date, folder in enumerate([found, self.made("2")]):
            os.utime(folder, (date, date))
        self.made("1")
        self.made("3")
        self.assertTrue(found.exists())


if __name__ == "__main__":
    unittest.main()
