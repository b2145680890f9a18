// Pictures of units for the painted map, and the icons of goods.
#include <algorithm>

#include "base/ChessFile.h"
#include "base/canvas/QmImage.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/state/UnitSheets.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/States.h"

namespace {

using Image = History::Image;

constexpr const char* kActions[] = {"mov", "atk", "spc"};
// Spaces out the slots of a soldier's promotions: picture p takes slot p + 2000 at promotion 1 and
// p + 4000 at promotion 2.
constexpr int kPicturesOfSoldierStep = 2000;
constexpr int kColours = 7;
// One sheet for each entry of kActions. Figure 1 takes slots 0 to 2 of a body fashion and figure 2
// slots 3 to 5.
constexpr int kBodySheets = 3;
constexpr int kHeroCard = 1000;
constexpr float kIconScale = 0.6f;

bool isSoldier(const HistoryActor& unit) {
    return unit.unitImageId >= kSoldierPictures;
}

/// From 1 up.
int promotion(const HistoryActor& unit) {
    // A unit still in its initial job is at 1; with initial job 12 and current job 14 it is at 3.
    return unit.getActorIdAttributeValue("ACTOR_JOBID") - unit.initialJobId + 1;
}

Image load(const std::string& path) {
    return Image(QmImage::CreateByFileName(path.c_str(), 0));
}

/// The figure of a soldier's promotion or the next lower one there is, else that of the hero it stands for.
Image soldierImage(int imageId, int rank, const std::string& action, auto loadFile) {
    // Rank 3 tries the sheets 3, 2 and 1, passing over those without a file and those that give no
    // image. A rank below 1 goes straight to the hero's sheet.
    for (int variant = rank; variant >= 1; --variant)
        if (const std::string path = unitSheet(imageId, variant, action); hasDataFile(path))
            if (Image image = loadFile(path)) return image;
    // Soldier pictures are numbered kSoldierPictures above the hero they fall back on. The result
    // is empty if this load gives nothing either.
    return loadFile(unitSheet(imageId - kSoldierPictures, 1, action));
}

/// A missing colour shows the one before it, and the first ones the first there is.
Image heroImage(int imageId, int colour, const char* action) {
    for (int tried = 0; tried < kColours; ++tried) {
        // Colour 3 tries 3, 2, 1 and then 4, 5, 6, 7, so each variant gets one turn. Variant 1 is
        // loaded without asking hasDataFile first.
        const int variant = tried < colour ? colour - tried : tried + 1;
        if (const std::string path = unitSheet(imageId, variant, action); variant == 1 || hasDataFile(path))
            if (Image image = load(path)) return image;
    }
    return nullptr;
}

// Registers one loader for a soldier and seven for a hero, the latter in the slots from slot to
// slot + 6. The loaders copy the numbers and don't refer to the unit, but they keep action as a
// bare pointer, so it has to outlive them; the callers pass string literals.
void loadUnit(UnitImages& images, const HistoryActor& unit, int slot, const char* action) {
    const int imageId = unit.unitImageId;
    if (isSoldier(unit))
        return images.put(true, slot,
                          [=, rank = promotion(unit)] { return soldierImage(imageId, rank, action, load); });
    for (int colour = 1; colour <= kColours; ++colour)
        images.put(false, slot++, [=] { return heroImage(imageId, colour, action); });
}

/// Adds the three sheets of a figure, unless the first is there.
void loadFashion(std::map<int, Image>& images, int slot, int figure, int fashion) {
    // A sheet that fails to load still fills its slot, so it isn't tried again on the next call.
    if (images.contains(slot)) return;
    for (const char* action : kActions) images[slot++] = load(fashionSheet(figure, fashion, action));
}

bool isTransformed(const HistoryActor& unit) {
    return unit.actorId == kShapeChanger && unit.buffFlags[States::Transformed] == 1;
}

/// What it turns into depends on what it wears.
int transformedFashion(const HistoryActor& unit) {
    // An item in equipment slot 5 outweighs the fashion. Without one, body fashion 18 becomes 19
    // and every other becomes 10019.
    if (unit.equipSlots[5].isGoods()) return 10020;
    return unit.fashionSlots[kFashionBody] == 18 ? 19 : 10019;
}

int mainHeroGender() {
    // Without a main hero the answer is 0, which GetFashionGoodsPath raises to 1 and
    // GetGoodsImagePath treats like any gender other than 1.
    const auto hero = history->playerInfo->getMainHero();
    return hero ? hero->Gender : 0;
}

int genderOfRow(int heroIndex) {
    const ActorAttr* hero = qmData->dic_hero.row(heroIndex);
    return hero ? hero->gender : 0;
}

/// The figure that a fashion's icon shows; 0 when it doesn't matter.
int iconFigure(const GoodsItem& item, const HistoryActor* unit) {
    // A given unit settles it alone: the figure of the fashion it wears, else the gender in its
    // table row. The item's own heroes count only without a unit.
    if (unit)
        return unit->fashionSlots[kFashionOn] == 1 ? unit->fashionSlots[kFashionGender]
                                                   : genderOfRow(unit->actorId);
    if (item.heroIds.empty()) return 0;
    // heroIds count from 1 and table rows from 0, so hero 5 is row 4. If hero 1 is among them, the
    // gender comes from the player's main hero instead of the table.
    const int firstHero = item.heroIds.begin()->first;
    return item.heroIds.contains(1) ? mainHeroGender() : genderOfRow(firstHero - 1);
}

}  // namespace

// The first slot of a unit's pictures, used both to store and to find them. Heroes get eight slots
// each, of which the colours fill seven: picture 1 starts at 1, picture 2 at 9. A soldier's slot
// changes with its job, so its pictures must be loaded again after a promotion.
int History::getBattleActorImageId(int heroIndex) const {
    const HistoryActor* unit = heroes.find(heroIndex);
    if (!unit) return 0;
    return isSoldier(*unit) ? unit->unitImageId + kPicturesOfSoldierStep * promotion(*unit)
                            : 8 * unit->unitImageId - 7;
}

// Here colour counts from 0 while the files count from 1: colour 0 finds what loadUnit stored for
// variant 1.
QmImage* History::unitImage(const UnitImages& images, int heroIndex, int colour) const {
    const HistoryActor* unit = heroes.find(heroIndex);
    return unit ? images.find(isSoldier(*unit), getBattleActorImageId(heroIndex) + colour) : nullptr;
}

void History::LoadBattleActorImage(int heroIndex) {
    const HistoryActor* unit = heroes.find(heroIndex);
    if (!unit) return;
    const int slot = getBattleActorImageId(heroIndex);
    loadUnit(unitMoveImages, *unit, slot, "mov");
    loadUnit(unitAttackImages, *unit, slot, "atk");
    loadUnit(unitSpecialImages, *unit, slot, "spc");
}

// Reads the file anew on each call and stores nothing. The shrink factor is the inverse of the
// scale, so 0.5 is passed on as 2 and a scale of 0 must not be given.
Image History::GetActorScaleImage(int heroIndex, const std::string& action, float scale) const {
    const HistoryActor* unit = heroes.find(heroIndex);
    if (!unit) return nullptr;
    const auto scaled = [scale](const std::string& path) {
        return Image(QmImage::CreateBMPShrinkImageByFileName(path.c_str(), 1 / scale, 1));
    };
    if (isSoldier(*unit)) return soldierImage(unit->unitImageId, promotion(*unit), action, scaled);
    for (int colour = 1; colour <= kColours; ++colour)
        if (Image image = scaled(unitSheet(unit->unitImageId, colour, action))) return image;
    return nullptr;
}

// Loads both body figures whatever the unit's gender, so that the index from GetFashionImgIndex
// finds sheets for either. Does nothing while no fashion is worn.
void History::LoadFashionSImg(const HistoryActor* unit) {
    const auto& [worn, gender, clothes, weaponFigure, weaponSkin] = unit->fashionSlots;
    if (worn == 0) return;
    loadFashion(fashionImagesA[clothes], 0, 1, clothes);
    loadFashion(fashionImagesA[clothes], kBodySheets, 2, clothes);
    loadFashion(fashionImagesB[weaponSkin], 0, kWeaponFigure, weaponSkin);
}

ShownFashion shownFashion(const HistoryActor& unit) {
    // A transformed unit shows one number as both body and weapon, whatever its own slots hold.
    if (isTransformed(unit)) return {transformedFashion(unit), transformedFashion(unit)};
    return {unit.fashionSlots[kFashionBody], unit.fashionSlots[kFashionWeapon]};
}

int History::GetFashionImgIndex(HistoryActor* unit) {
    LoadFashionSImg(unit);
    if (isTransformed(*unit)) {
        const int fashion = transformedFashion(*unit);
        loadFashion(fashionImagesA[fashion], kBodySheets, 2, fashion);
        loadFashion(fashionImagesB[fashion], 0, kWeaponFigure, fashion);
    }
    // Genders 0 and 1 give index 0, and 2 or more gives 3, the first sheet of figure 2.
    return kBodySheets * (std::clamp(unit->fashionSlots[kFashionGender], 1, 2) - 1);
}

QmImage* History::GetGoodImage(int goodsId) {
    // An unknown id also leaves an entry, an empty one, so the table is asked once per id. The
    // cache owns the icon; callers only borrow the pointer.
    const auto [icon, isNew] = goodsIconCache.try_emplace(goodsId);
    const GoodsItem* item = isNew ? qmData->dic_item.row(goodsId) : nullptr;
    if (item)
        icon->second.reset(
            CreateScaleImage(formatText("img/Items/%d.png", item->imageId).c_str(), kIconScale, 0));
    return icon->second.get();
}

std::string History::GetGoodsImagePath(int goodsId) const {
    const GoodsItem* item = qmData->dic_item.row(goodsId);
    if (!item) return "";
    // Fashions are sorted out before the hero card, because their file name depends on a figure
    // and not on the image number alone.
    if (item->isFashion()) return GetFashionGoodsPath(goodsId, nullptr);
    if (item->imageId == kHeroCard)
        return mainHeroGender() == 1 ? "img/Items/1000_1.png" : "img/Items/1000_2.png";
    return formatText("img/Items/%d.png", item->imageId);
}

std::string History::GetFashionGoodsPath(int goodsId, const HistoryActor* unit) const {
    const GoodsItem* item = qmData->dic_item.row(goodsId);
    if (!item) return "";
    if (item->goodsType == kGoodsWeaponSkin) return formatText("img/Items/%d.png", item->imageId);
    // Figure 0 becomes 1, since the names start there: image 500 gives 500_1.png for figures 0 and
    // 1, and 500_2.png for figure 2.
    return formatText("img/Items/%d_%d.png", item->imageId, std::max(iconFigure(*item, unit), 1));
}
