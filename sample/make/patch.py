"""A resource patch: the start picture at evening and one changed text, in an archive that lists each folder before its files."""
from io import BytesIO
from zipfile import ZIP_DEFLATED, ZipFile, ZipInfo

from PIL import Image, ImageChops

import texts
from screens.activities import offer_words
from screens.start import river_at_dawn

INPUTS = ["texts/*.txt"]
FOLDERS = ("", "globalres/", "globalres/new_ui/", "globalres/new_ui/main/", "globalres/img_ui/", "globalres/img_ui/activity/")
CHANGED = ("gdzjnum", "烽原补丁一已装好 · 本游戏为示例作品，不作商业运营")
# The Google build sells for dollars, and puts the sum after this text.
PLACES = {"patches": {}, "google/patches": {"actcondition1002": "累计充值满$"}}


def make(out):
    files = sorted(file for file in texts.SAMPLE.glob("texts/*.txt") if file.name != "agreement.txt")
    picture = BytesIO()
    dawn = river_at_dawn(711).convert("RGB")
    evening = ImageChops.multiply(dawn, Image.new("RGB", dawn.size, (190, 120, 115)))
    evening.save(picture, "JPEG", quality=95)
    offer = BytesIO()
    offer_words("美元").image().save(offer, "PNG")
    for place, worded in PLACES.items():
        content = {"globalres/strings.xml": texts.document(texts.read(files) | dict([CHANGED]) | worded),
                   "globalres/new_ui/main/logo_bg1.jpg": picture.getvalue()}
        if place.startswith("google"):
            content["globalres/img_ui/activity/scf_img5.png"] = offer.getvalue()
        (out / place).mkdir(parents=True)
        with ZipFile(out / place / "1.zip", "w") as archive:
            for name, data in [(folder, "") for folder in FOLDERS] + list(content.items()):
                archive.writestr(ZipInfo("GameResources/" + name), data, ZIP_DEFLATED)
