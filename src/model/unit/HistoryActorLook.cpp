// What a unit looks like: the files of its figure and its portraits.
#include <algorithm>

#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/UnitSheets.h"
#include "model/unit/KnownHeroes.h"

namespace {

// Builds the image paths and animation ids of a unit from its image id, its colour or promotion
// and its fashion slots. Figure sheets are tried on disk from the wanted variant downwards, so a
// missing one falls back to a lower one. Both portrait paths rest on getFashionFaceId, which asks
// isLeadActor whether the unit's own clothes may show. The methods read the unit and leave it
// unchanged.
constexpr int kSharedFigures = 100;  // up to here, in seven colours

bool exists(const std::string& path) {
    return ChessFile::isFileExist(getRespath(path.c_str(), 0, 0));
}

/// Colour or promotion from 0, negative when the unit has no figure.
int figureVariant(const HistoryActor& unit, int asked) {
    if (unit.unitImageId <= kSharedFigures) {
        if (unit.imageGrade != -1)
            return unit.imageGrade >= 1 && unit.imageGrade <= 7 ? unit.imageGrade - 1 : 0;
        // Control rounds win over the caller's wish and give variant 2, which is sheet 3; a
        // negative wish falls back to the number of the side.
        return unit.controlRounds != 0 ? 2 : asked >= 0 ? asked : unit.side;
    }
    if (unit.unitImageId < kSoldierPictures) return 0;
    const HeroTurn* turn = qmData->dic_turn.row(unit.actorId);
    const int promotion = unit.getActorIdAttributeValue("ACTOR_JOBID") - unit.initialJobId;
    // With a job 5 above the first and a turn of 3 the variant is 2. Without a row the limit is
    // −1, so the loop in getActorSImgPath never runs and the path stays empty.
    return std::min(promotion, (turn ? turn->turn : 0) - 1);
}

}  // namespace

std::string HistoryActor::getActorSImgPath(const char* action, int variant) const {
    std::string path;
    // Variant 2 tries sheets 3, 2 and 1; when none exists, the path of sheet 1 is returned all the
    // same.
    for (int i = figureVariant(*this, variant); i >= 0; --i) {
        path = unitSheet(unitImageId, i + 1, action);
        if (exists(path)) break;
    }
    return path;
}

std::string HistoryActor::getAnimationPlayId(int skill, int kind, bool& mirrored) const {
    if (kind != 1 && kind != 2) return "";
    const auto& [worn, gender, clothes, weaponFigure, weaponSkin] = fashionSlots;
    const std::string id = formatText("%d_%d&%d_%d_s%d", gender, clothes, weaponFigure, weaponSkin, skill);
    if (kind == 1) return id;
    // Directions 1 and 3 share the suffix "_3", and 1 is drawn as its mirror image. The flag is
    // never set to false here, so the caller has to do that beforehand.
    if (direction == 1) mirrored = true;
    return id + (direction == 0 ? "_2" : direction == 2 ? "_1" : "_3");
}

int HistoryActor::getFashionFaceId() const {
    if (fashionSlots[kFashionOn] <= 0) return 0;
    const int clothes = fashionSlots[kFashionBody];
    const NetHeroDress* body = qmData->net_hero_dress.row(clothes);
    if (body && body->type != 0 && !qmData->getWeaponVisible(clothes)) return body->id;
    const NetHeroDress* weapon = qmData->net_hero_dress.row(fashionSlots[kFashionWeapon]);
    if (weapon && weapon->dress != 0 && weapon->dress == equipSlots[3].getGoodsId()) return weapon->id;
    return isLeadActor() ? ownFashionSlots[kFashionBody] : 0;
}

bool HistoryActor::isLeadActor() const {
    if (actorId == 0) return true;
    if (fashionSlots[kFashionOn] <= 0) return false;
    if (kLentRecords.contains(actorId) && faceId == 0) return true;
    const bool copiedLineUp =
        history->BattleMode == BattleModes::Expedition || history->BattleMode == BattleModes::Mirror;
    return copiedLineUp && valueAt(history->lineupLeads, actorId) == 1;
}

std::string HistoryActor::getFacePath() const {
    const int fashion = getFashionFaceId();
    if (fashion == 0) return formatText("img/Face_s/%d.png", faceId + 1);
    // Face 4, gender 1 and fashion 12 give img/Face_s/5_1_12.png for a lead, img/Face_s/5_12.png
    // for others.
    return isLeadActor()
               ? formatText("img/Face_s/%d_%d_%d.png", faceId + 1, fashionSlots[kFashionGender], fashion)
               : formatText("img/Face_s/%d_%d.png", faceId + 1, fashion);
}

std::string HistoryActor::getBigFacePath() const {
    const int fashion = getFashionFaceId();
    return fashion == 0 ? formatText("img/Face/%d.png", faceId + 1)
                        : formatText("img/Face/%d_%d.png", faceId + 1, fashion);
}

int HistoryActor::GetActorJobImgId() const {
    const ActorAttr* hero = heroRow();
    return hero ? hero->jobImg : 1;
}
