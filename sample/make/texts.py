"""The dictionaries of all texts that the game shows."""
from pathlib import Path
from xml.sax.saxutils import escape

from table.source import Fault

SAMPLE = Path(__file__).resolve().parents[1]
INPUTS = ["texts/*.txt"]
DOCUMENT = """<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0">
<dict>
%s
</dict>
</plist>
"""


def read(files):
    """A key and its text a line; a # opens a remark, and a ~ in a key stands for a blank."""
    texts = {}
    for file in files:
        for number, line in enumerate(file.read_text().splitlines(), 1):
            if not line or line.startswith("#"):
                continue
            key, _, text = line.partition(" ")
            key = key.replace("~", " ")
            if not text or key in texts:
                raise Fault(f"texts/{file.name}:{number}: {key} {'stands twice' if text else 'has no text'}")
            texts[key] = text.replace("\\n", "\n")
    return texts


def document(texts):
    return DOCUMENT % "\n".join(f"  <key>{key}</key><string>{escape(text)}</string>" for key, text in texts.items())


def make(out):
    agreement = SAMPLE / "texts/agreement.txt"
    others = sorted(file for file in SAMPLE.glob("texts/*.txt") if file != agreement)
    for name, files in (("agreement", [agreement]), ("strings", others)):
        file = out / f"globalres/{name}.xml"
        file.parent.mkdir(parents=True, exist_ok=True)
        file.write_text(document(read(files)))
