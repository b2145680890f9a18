// Messages on what the player and the units own. Goods are only shown: the server pays them with the result.
#include <algorithm>

#include "battle/flow/LateUnits.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/History.h"
#include "model/unit/Recovery.h"
#include "model/wars/WinConditionTool.h"
#include "script/CommandTable.h"
#include "script/ScriptUnits.h"
#include "script/messages/ScriptMsgTransmit.h"
#include "script/story/ArmyCommands.h"

namespace {

/// "id&value", perhaps with "&third".
struct Grant {
    int id, value;
    std::optional<int> third;
};

// Lines with fewer than two numbers are dropped, and numbers after the third are ignored. "7&2"
// gives id 7, value 2 and no third, which differs from a third of 0.
std::vector<Grant> grantsOf(std::span<const std::string> lines) {
    std::vector<Grant> grants;
    for (const std::string& line : lines)
        if (const std::vector<int> numbers = splitNumbers(line, '&'); numbers.size() >= 2)
            grants.push_back(
                {numbers[0], numbers[1], numbers.size() > 2 ? std::optional(numbers[2]) : std::nullopt});
    return grants;
}

// Sets the hero back to what his row says: its quality and job, no experience, empty equipment
// slots. Level, quality and job are written before InitAbility, the job picture is taken before
// the image is loaded, and old skill levels are cleared before UpdateSkills.
void makeRecruit(HistoryActor& hero, const ActorAttr& row, int level) {
    hero.setActorIdAttribute("ACTOR_LEVEL", level);
    hero.experience = 0;
    hero.quality = static_cast<uint16_t>(row.quality);
    hero.setActorIdAttribute("ACTOR_JOBID", row.jobId);
    hero.initialJobId = static_cast<int16_t>(hero.GetActorInitialJob());
    hero.aiMode = AiModes::Wait;
    hero.equipSlots.fill({});
    riseAgain(hero);
    hero.InitAbility();
    hero.takeJobPicture();
    history->LoadBattleActorImage(hero.actorId);
    hero.ClearSelfSkillLevel();
    hero.UpdateSkills(0);
}

/// Beside the others, until the scene shows him.
void waitOffField(HistoryActor& hero) {
    hero.hidden = 1;
    // ownList needs a first unit here, so joinArmy calls this only once moveToSide has succeeded.
    // The search for a cell then starts from the one just set.
    putOnCell(hero, standingCell(*history->ownList.front()));
    history->FindNearestBlackPosInit(&hero, hero.cell_x, hero.cell_y);
}

/// False when the army is full.
bool joinArmy(HistoryActor& hero, const ActorAttr& row, int level) {
    // Asked before moveToSide, which makes the hero one of the own units. Someone already in the
    // battle keeps his cell and isn't hidden.
    const bool isNew = history->sceneMode == SceneModes::Battle && !history->FindBattleActor(hero.actorId);
    if (!moveToSide(hero, Sides::Own)) return false;
    if (isNew) waitOffField(hero);
    makeRecruit(hero, row, level);
    history->army.push_back(hero.actorId);
    // A hero of the player's own, whom the scene had sent away, is no recruit who would leave after a defeat.
    if (!history->borrowedHeroes.contains(hero.actorId))
        WinConditionTool::getInstance()->AddScriptActorElem(hero.actorId + 1,
                                                            static_cast<int>(history->army.size()) - 1);
    placeLateUnit(hero);
    return true;
}

/// The friend or enemy that a line "hero id|goods" names.
HistoryActor* wearerOf(const std::string& line) {
    // Hero id 12 means index 11. A text without a number becomes -1 and finds nobody.
    HistoryActor* const unit = history->FindBattleActor(heroIndexOf(leadingNumber(fieldOf(line, 0))));
    return unit && unit->side != Sides::Own ? unit : nullptr;
}

}  // namespace

// The first line is the kind, the others are grants whose numbers are read differently for each
// kind. For joining heroes they are the hero id, a value that isn't read, and the level: "12&0&20"
// brings hero 12 at level 20, and without a third number he comes at level 1.
void ScriptMsgTransmit::NetAddActorOrGoods(const MessageLines& lines) {
    enum { kHeroJoins = 1, kGoodsShown, kBattleCost, kChoiceCosts };
    const int kind = leadingNumber(lines[0]);
    IntMap cost;
    if (kind == kChoiceCosts) history->choiceAffordable.clear();
    for (const auto& [id, value, third] : grantsOf(std::span(lines).subspan(1))) {
        if (kind == kGoodsShown) work_.goodsShowList.push_back({id, value});
        if (kind == kBattleCost) cost[id] = value;
        // The third number is the choice: "7&100&2" stores under 2 whether 100 of goods 7 can be
        // paid.
        if (kind == kChoiceCosts)
            history->choiceAffordable[third.value_or(0)] = history->ReduceNetGoods({{id, value}}, true);
        // For the other kinds hero stays null and the loop goes on to the next line, so all below
        // is for joining heroes alone.
        HistoryActor* const hero = kind == kHeroJoins ? history->heroes.find(heroIndexOf(id)) : nullptr;
        const ActorAttr* const row = hero ? hero->heroRow() : nullptr;
        if (!row) continue;
        endVisit(hero->actorId);
        if (!history->inArmy(hero->actorId)) {
            // When joinArmy refuses him, no card is shown either.
            if (joinArmy(*hero, *row, third.value_or(1))) work_.recruits.push_back(id);
        } else if (const NetHeroList* const soul = qmData->net_hero_list.row(id)) {
            // A hero who is in the army already is shown as goods instead, in the number that
            // callSoul gives for his row's quality.
            if (const NetHeroQuality* const worth = qmData->net_hero_quality.row(row->quality))
                work_.goodsShowList.push_back({soul->goodsId, worth->callSoul});
        }
    }
    // The costs of all lines go into a single call after the loop.
    if (!cost.empty()) history->ReduceNetGoods(cost, false);
}

// --- Traits

void ScriptMsgTransmit::refreshUnit(const MessageLines& lines) {
    const auto heroId = static_cast<int16_t>(leadingNumber(lines[0]));
    if (HistoryActor* const unit = history->FindBattleActor(heroIndexOf(heroId))) unit->UpdataGoodEffect();
}

// The lines are the traits, whether to add them (0 removes them), and the hero id.
void ScriptMsgTransmit::ActorAcquisitionSeid(const MessageLines& lines) {
    constexpr size_t kSlots = 50;
    HistoryActor* const hero = history->heroes.find(heroIndexOf(leadingNumber(lines[2])));
    if (!hero) return;
    const bool adds = leadingNumber(lines[1]) != 0;
    std::vector<int16_t>& traits = hero->extraSeids;
    // A 0 ends the list, so it goes along with whatever follows; new traits would otherwise stand
    // behind the end. Adding 7 and 12 to {4, 7, 0, 9} gives {4, 7, 12}: the 9 is cut off and the 7
    // isn't doubled.
    traits.erase(std::ranges::find(traits, 0), traits.end());
    for (const int trait : numberList(lines[0])) {
        if (!adds)
            std::erase(traits, trait);
        else if (trait > 0 && traits.size() < kSlots && std::ranges::find(traits, trait) == traits.end())
            traits.push_back(static_cast<int16_t>(trait));
    }
    hero->UpdataGoodEffect();
}

// The goods id only decides whether anything happens. After that the effects are worked out again
// for the units of all sides in a battle, or for the army in the story.
void ScriptMsgTransmit::GoodsAcquisitionSeid(const MessageLines& lines) {
    if (!qmData->dic_item.row(leadingNumber(lines[2]))) return;
    if (history->sceneMode == SceneModes::Battle)
        for (HistoryActor* const unit : unitsOfSide(kAllSides)) unit->UpdataGoodEffect();
    if (history->sceneMode == SceneModes::Story)
        for (const int hero : history->army) history->heroes[hero].UpdataGoodEffect();
}

// --- Equipment of friends and enemies

void ScriptMsgTransmit::setEliteBonuses(const MessageLines& lines) {
    for (const std::string& line : lines) {
        IntMap bonuses = ChessData::getSeidData(line);
        // In the trial tower the first line gives way to the bonuses of the floor. Without a row
        // for this war it becomes empty and is skipped below. Entry 0 of a map is its key in
        // eliteBonus, so a later line with the same key replaces an earlier one.
        if (&line == &lines.front() && history->BattleMode == BattleModes::TrialTower) {
            const GJSLWarInfo* const floor = qmData->net_proving_war.row(history->battleWarId);
            bonuses = floor ? floor->add : IntMap{};
        }
        if (!bonuses.empty()) history->eliteBonus[valueAt(bonuses, 0)] = bonuses;
    }
    // This comes after the loop so that the bonuses are in place when the units are updated.
    // externalEquipUnits is keyed by hero id, hence the + 1.
    for (const int side : {2, 1})
        for (HistoryActor* const unit : unitsOfSide(side))
            if (history->externalEquipUnits.contains(unit->actorId + 1))
                unit->UpdataGoodEffect();
            else
                unit->updateKeepingLosses();
}

void ScriptMsgTransmit::setEquipmentLevels(const MessageLines& lines) {
    history->externalEquipLevels = ChessData::getSeidData(lines[0]);
}

void ScriptMsgTransmit::giveTableEquipment(const MessageLines& lines, int variant) {
    for (const Grant& grant : grantsOf(lines)) {
        // Noted even when no such hero is found. setEliteBonuses looks here to choose how it
        // updates a unit.
        history->externalEquipUnits[grant.id] = 1;
        if (const HistoryActor* const unit = history->heroes.find(heroIndexOf(grant.id))) {
            borrowHero(*unit);
            history->SetNetExternalEquip(unit->actorId, grant.value, variant);
        }
    }
}

void ScriptMsgTransmit::dressAtOnce(const MessageLines& lines) {
    for (const std::string& line : lines) {
        HistoryActor* const unit = wearerOf(line);
        if (!unit) continue;
        // Goods other than fashion are passed over. The effects are updated once, after the last
        // piece is on.
        for (const int goodsId : numberList(fieldOf(line, 1)))
            if (const HistoryGoods goods(goodsId); goods.isFashion()) unit->wear(goods);
        unit->isPlain = false;
        unit->UpdataGoodEffect();
    }
}

// Nothing is put on during the set-up. Each fashion item becomes a sub-command, and runSubCommands
// works through them in the order of the lines, one after the other.
void ScriptMsgTransmit::dressInSight(const MessageLines& lines) {
    for (const std::string& line : lines)
        if (const HistoryActor* const unit = wearerOf(line))
            for (const int goodsId : numberList(fieldOf(line, 1)))
                if (HistoryGoods(goodsId).isFashion())
                    work_.subCommands.push_back(std::make_unique<ScriptGetGood>(goodsId, unit->actorId, 1));
}
