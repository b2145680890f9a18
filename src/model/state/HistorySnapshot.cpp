// The player's state as the server's snapshot gives it, and the heroes and units that are made from records.
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/ActorJoinOwnDate.h"

namespace {

void dress(HistoryActor& hero, const ActorJoinOwnDate& record) {
    hero.fashionSlots = {};
    // Both parts of a fashion must be set; with only one of them the hero wears none and all slots
    // stay 0.
    if (record.Fashion1 >= 1 && record.Fashion2 >= 1) {
        const ActorAttr* row = hero.heroRow();
        // The lord's figure follows the gender in the record. Other heroes take the one from their
        // table row, unless there is no row or it says 0.
        const bool ownFigure = record.ActorId != kLordId && row && row->gender != 0;
        hero.fashionSlots = {1, ownFigure ? row->gender : record.Gender, record.Fashion1, kWeaponFigure,
                             record.Fashion2};
    }
    hero.ownFashionSlots = hero.fashionSlots;
}

}  // namespace

// Copies the player's numbers and then rebuilds heroes, bag, consumables and chips from the same
// snapshot. It also puts the game back into story mode, outside any season battle.
void History::initNetDate() {
    gold = playerInfo->Gold;
    improvedStone = playerInfo->ImprovedStone;
    jade = playerInfo->Jade;
    vipFlag = playerInfo->VIP;
    vipLevel = playerInfo->VipLv;
    jadeSeal = playerInfo->JadeSeal;
    longCoin = playerInfo->LongCoin;
    glory = playerInfo->Glory;
    sceneMode = SceneModes::Story;
    seasonBattle = false;
    updateHeroGoodsConsumeChip();
    mapProgress->setMapTreasure(playerInfo->mapTreasureMap);
    warFlags = playerInfo->scriptCodeMap;
}

void History::updateHeroGoodsConsumeChip() {
    // A record overwrites only the skills and practice that it names.
    for (const int heroIndex : army)
        if (HistoryActor* const hero = heroes.find(heroIndex)) hero->init(heroIndex);
    // The heroes come first: NewActorJoinOwn empties their equipment, and initNetGoodsList then
    // dresses those who are in the army.
    initNetHeroList();
    initNetGoodsList();
    initNetConsumeList();
    initNetChipList();
}

void History::initNetHeroList() {
    // This drops the old army, so updateHeroGoodsConsumeChip has to reset its heroes before
    // calling here.
    army.clear();
    for (const auto& [heroId, hero] : playerInfo->heroMap) initNetHeroElem(*hero, true);
}

// Turns the server's hero into a join record. GoodsValue isn't filled, because the equipment of
// these heroes arrives through initNetGoodsList.
void History::initNetHeroElem(const HeroElem& hero, bool joinArmy) {
    ActorJoinOwnDate record;
    record.ActorId = hero.HeroID;
    record.Lv = hero.LV;
    record.Exp = hero.EXP;
    record.Fashion1 = hero.Fashion1;
    record.Fashion2 = hero.Fashion2;
    record.Gender = hero.Gender;
    record.JobID = hero.JobID;
    record.Quality = hero.Quality;
    record.Grade = hero.Grade;
    record.SoulBox = hero.eSoulBox;
    record.EnchantLv = hero.EnchantLv;
    record.skills = hero.skillMap;
    record.addAbilityGoods = hero.goodsAddAttrMap;
    record.practice = hero.practiceMap;
    NewActorJoinOwn(record, joinArmy);
}

void History::initNetGoodsList() {
    bag.clear();
    const auto putIntoBag = [this](const HistoryGoods& item) {
        // Lets callers pass an empty equipment slot without putting a blank item into the bag.
        if (!item.isGoods()) return;
        bag.push_back(std::make_shared<HistoryGoods>(item));
        // The bag holds its own copy, so clearing the wearer doesn't touch the item that was
        // passed in.
        bag.back()->setWearer(-1);
    };
    for (const auto& [position, record] : playerInfo->goodsMap) {
        const HistoryGoods item(*record);
        // An item whose wearer isn't in the army goes into the bag rather than being lost.
        if (!inArmy(item.getWearer())) {
            putIntoBag(item);
            continue;
        }
        HistoryActor& hero = heroes[item.getWearer()];
        const size_t slot = HistoryActor::slotOfKind(item.GetGoodsType());
        // When two records claim the same slot, the later one in the map is worn and the earlier
        // one moves to the bag. This must happen before wear.
        if (slot < HistoryActor::kSlots) putIntoBag(hero.equipSlots[slot]);  // of two only one is worn
        hero.wear(item);
        hero.UpdataGoodEffect();
    }
}

void History::initNetConsumeList() {
    consumables.clear();
    consumableNetIds.clear();
    // The three lists share one table of counts. If an id stands in several, the last list wins;
    // the counts aren't added.
    for (const auto* list : {&playerInfo->consumeMap, &playerInfo->specialMap, &playerInfo->scriptMap})
        for (const auto& [goodsId, record] : *list) {
            consumables[goodsId] = record->Count;
            consumableNetIds[goodsId] = record->NetID;
        }
}

void History::initNetChipList() {
    // Empties the old chips before both lists of the snapshot are entered.
    chipSouls->ClearChipList();
    for (const auto& [goodsId, record] : playerInfo->heroChipMap)
        chipSouls->AddActorSoulNumByGoodsId(goodsId, record->Count, record->NetID);
    for (const auto& [goodsId, record] : playerInfo->goodsChipMap)
        chipSouls->AddEqSoulNumByGoodsId(goodsId, record->Count, record->NetID);
}

void History::NewActorJoinOwn(const ActorJoinOwnDate& record, bool joinArmy) {
    // Ids count from 1; the server may send any number.
    const int heroIndex = std::max(record.ActorId, 0) - 1, jobIndex = std::max(record.JobID, 0) - 1;
    // Ids of 0 or less all became index -1 above. Raising them to 0 before the subtraction also
    // keeps the smallest int from overflowing.
    HistoryActor* const hero = heroes.find(heroIndex);
    if (!hero) return;
    const ActorAttr* row = hero->heroRow();

    hero->experience = std::max(record.Exp, 0);
    hero->setActorIdAttribute("ACTOR_LEVEL", std::max(record.Lv, 1));
    // An unknown job falls back to the one in the hero's table row, and to 0 if there is no row.
    const bool jobKnown = qmData->dic_job.row(jobIndex) != nullptr;
    hero->setActorIdAttribute("ACTOR_JOBID", jobKnown ? jobIndex : row ? row->jobId : 0);
    hero->quality = static_cast<uint16_t>(std::max(record.Quality, 1));
    hero->grade = static_cast<int16_t>(std::max(record.Grade, 1));
    hero->setActorIdAttribute("ACTOR_ENCHANT", record.EnchantLv);
    hero->initialJobId = static_cast<int16_t>(hero->GetActorInitialJob());
    hero->side = Sides::Own;
    hero->SetSoulBox(record.SoulBox);
    for (const auto& [ability, growth] : record.practice)
        hero->setPracGrown(ability, static_cast<float>(growth), false);

    // Equipment is cleared before the record's goods are put on, so nothing from an earlier state
    // stays in slots that the record leaves out.
    hero->equipSlots.fill({});
    dress(*hero, record);
    hero->setAddAbilityGoods(record.addAbilityGoods);
    for (const Json::Value& json : listOf(record.GoodsValue)) {
        GoodsElem item;
        item.loadJson(json);
        hero->wear(HistoryGoods(item));
    }
    // Comes after level, job, practice, equipment and fashion have been set from the record.
    hero->InitAbility();

    hero->takeJobPicture();
    // The slot and the promotion are worked out from the current and the initial job, so both must
    // be set by now.
    LoadBattleActorImage(heroIndex);
    for (const auto& [skillId, level] : record.skills) hero->SetSelfSkillLevel(skillId, level, 0);
    hero->UpdateSkills(0);
    // Added without looking for a duplicate: a hero who is already in the army must be passed with
    // joinArmy false.
    if (joinArmy) army.push_back(heroIndex);
}
