"""A resource patch: the same texts with one changed, in an archive that lists each folder before its files."""
from zipfile import ZIP_DEFLATED, ZipFile, ZipInfo

import texts

INPUTS = ["texts/*.txt"]
ROOT = "GameResources/globalres/"
CHANGED = ("gdzjnum", "烽原补丁一已装好 · 本游戏为示例作品，不作商业运营")


def make(out):
    files = sorted(file for file in texts.SAMPLE.glob("texts/*.txt") if file.name != "agreement.txt")
    document = texts.document(texts.read(files) | dict([CHANGED]))
    (out / "patches").mkdir()
    with ZipFile(out / "patches/1.zip", "w") as archive:
        for end in (i + 1 for i, letter in enumerate(ROOT) if letter == "/"):
            archive.writestr(ZipInfo(ROOT[:end]), "")
        archive.writestr(ZipInfo(ROOT + "strings.xml"), document, ZIP_DEFLATED)
