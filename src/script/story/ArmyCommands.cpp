/*
 * Tests and changes the script's kinds of money, moves heroes in and out of the army or units
 * between sides, and hands out or takes away goods. The commands read their parameters in initPara
 * and act in HandleScript during a battle, or in HandleRScript where they have a story form. They
 * work directly on the shared `history`, so the next command already sees the result. Those that
 * take time act in chosen frames and answer framesLeft until it runs out; the others finish in one
 * call.
 */
#include "script/story/ArmyCommands.h"

#include <algorithm>
#include <span>

#include "base/Format.h"
#include "battle/panels/LabelSprite.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/goods/GoodsItem.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "script/ScriptAttributes.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"

namespace {

enum MoneyKind { kGoldMoney, kSceneMoney, kGaugeMoney };

// The pointer leads into `history` itself, so writing through it changes the game at once. An
// unknown kind gives null, which both commands test for.
int* moneyOfKind(int kind) {
    if (kind == kGoldMoney) return &history->gold;
    if (kind == kSceneMoney) return &history->battleSceneNo;
    return kind == kGaugeMoney ? &history->scriptMoney : nullptr;
}

}  // namespace

// --- Money

void ScriptMoneyTest::initPara(ParamReader& in) {
    // The amount comes second here but last in ScriptMoneyChange, and the two read it at different
    // widths. The order of the reads has to follow the script's data.
    kind_ = in.value();
    amount_ = in.wide();
    comparison_ = in.value();
}

int ScriptMoneyTest::HandleScript() {
    const int* const money = moneyOfKind(kind_);
    // An unknown kind makes the test fail, whatever the comparison.
    return finishTest(money && comparisonHolds(*money, comparison_, amount_));
}

void ScriptMoneyChange::initPara(ParamReader& in) {
    kind_ = in.value();
    operation_ = in.value();
    amount_ = in.low();
}

/// Answers the frames that it takes.
int ScriptMoneyChange::change() const {
    enum { kSet, kAdd, kTake };
    constexpr int kFullGauge = 100, kFramesAPoint = 3;
    int* const money = moneyOfKind(kind_);
    if (!money || operation_ < kSet || operation_ > kTake) return 0;
    // Held in 64 bits so that a sum or difference can pass the range of int before saturated
    // brings it back.
    const int64_t old = *money;
    if (operation_ == kSet) *money = amount_;
    if (operation_ == kAdd) *money = saturated(old + amount_);
    // Taking more than there is leaves 0 and no debt.
    if (operation_ == kTake) *money = std::max(saturated(old - amount_), 0);
    if (kind_ != kGaugeMoney) return 0;
    if (operation_ == kAdd) *money = std::min(*money, kFullGauge);
    // Three frames for each point asked for, even if the limit swallows some: adding 20 at 95
    // takes 60 frames. Setting goes by the distance, so from 70 to 40 it takes 90.
    return saturated(kFramesAPoint * std::abs(operation_ == kSet ? old - amount_ : amount_));
}

int ScriptMoneyChange::HandleScript() {
    // The money changes in the first step alone, as the later calls just wait. Without a map, at
    // index -1, the wait is a single frame.
    if (isFirstStep()) {
        const int frames = change();
        waitUntil = history->mapIndex == -1 ? 1 : frames;
    }
    return framesLeft();
}

// --- The army

void ScriptArmyChange::initPara(ParamReader& in) {
    actorId_ = in.value();
    direction_ = in.value();
    switch_ = in.value();
}

int ScriptArmyChange::HandleRScript(RedeScreen*) {
    enum { kJoins, kReturns };
    constexpr int kAsItLeft = 100, kKeepsEquipment = 1;
    const int hero = resolveUnit(actorId_);
    // The switch means something else for each direction. On joining it is handed on to ArmyCome,
    // on a return 100 chooses ArmyComeReturnToLeave, and on leaving 1 passes false to ArmyLeave.
    if (direction_ == kJoins)
        history->ArmyCome(hero, switch_, false);
    else if (direction_ != kReturns)
        history->ArmyLeave(hero, switch_ != kKeepsEquipment);
    else if (switch_ == kAsItLeft)
        history->ArmyComeReturnToLeave(hero);
    else
        history->ArmyCome(hero, 0, true);
    return kDone;
}

int ScriptArmyChange::HandleScript() {
    constexpr int kToEnemy = 255;
    HistoryActor* const unit = history->FindBattleActor(resolveUnit(actorId_));
    // In a battle the direction names the new side: 0 and 1 as they stand, 255 for side 2. Other
    // values become -1 and end the command.
    const int side = direction_ == kToEnemy ? 2 : direction_ == 0 || direction_ == 1 ? direction_ : -1;
    if (!unit || side < 0 || unit->side == side || currentHp(*unit) <= 0) return kDone;

    // Noted before moveToSide changes the unit's side, since the army list is corrected
    // afterwards. If the move fails, that list stays as it was.
    const bool leavesArmy = unit->side == Sides::Own;
    if (leavesArmy) borrowHero(*unit);
    if (!moveToSide(*unit, side)) return kDone;
    unit->aiMode = AiModes::Advance;
    if (leavesArmy) std::erase(history->army, unit->actorId);
    if (side == Sides::Own) joinArmyAsGuest(*unit);
    history->LoadBattleActorImage(unit->actorId);
    return kDone;
}

// --- Goods

void ScriptGetGood::initPara(ParamReader& in) {
    goodsId_ = in.value();
    // The script gives no count, so count_ stays 0 unless the constructor set it.
    hero_ = in.skip(8).value();
}

static void wearFashion(HistoryActor& unit, const HistoryGoods& goods) {
    if (!goods.isFashion()) return;
    unit.wear(goods);
    unit.isPlain = false;
    unit.updateKeepingLosses();
}

int ScriptGetGood::HandleScript() {
    const BattleScreen* const screen = BattleScreen::current();
    BattleActor* const figure = BattleControler::getBattleActor(hero_);
    const HistoryGoods goods(goodsId_);
    if (!screen || !figure || !goods.isGoods()) return kDone;
    HistoryActor& unit = *figure->actor;
    if (isFirstStep()) {
        if (isOffField(unit)) {  // a pose would bring it onto the field
            wearFashion(unit, goods);
            return kDone;
        }
        BattleActor::SetGoodImage(goodsId_);
        waitUntil = figure->setState(goods.isFashion() ? Pose::ReceiveFashion : Pose::RaiseItem, 0);
    }
    const int left = framesLeft();
    // The text and the fashion come in the last frame of the pose, which is passed once, so
    // neither happens twice.
    if (left == 1) {
        screen->tipBox->updateSprite(formatText(LL("dedaos"), goods.GetGoodsName(count_)),
                                     LabelSprite::kRibbon, 0.8f);
        wearFashion(unit, goods);
    }
    return left;
}

bool ScriptGoodThrow::takePiece() const {
    const auto isMeant = [this](const HistoryGoods& goods) { return goods.getGoodsId() == goodsId_; };
    // The bag goes first, and worn goods are touched when it holds no such piece. One call takes
    // at most one piece and tells whether it found one.
    const auto packed =
        std::ranges::find_if(history->bag, [&](const auto& goods) { return isMeant(*goods); });
    if (packed != history->bag.end()) {
        history->bag.erase(packed);
        return true;
    }
    for (const int index : history->army) {
        HistoryActor& hero = history->heroes[index];
        for (HistoryGoods& worn : std::span(hero.equipSlots).first(HistoryActor::kEquipmentSlots)) {
            if (!isMeant(worn)) continue;
            worn.setNull();
            // Has to follow setNull, so that the hero's effects are worked out with the slot
            // empty.
            hero.UpdataGoodEffect();
            return true;
        }
    }
    return false;
}

int ScriptGoodThrow::HandleScript() {
    const HistoryGoods goods(goodsId_);
    if (!goods.isGoods()) return kDone;
    const int count = history->scriptVars[ScriptValues::GoodsToTake];
    // A count outside 1 to 9999 is taken as not given, and one piece is then taken.
    const bool isCounted = count >= 1 && count <= 9999;
    if (isCounted && goods.GetGoodsType() == kGoodsStackable) {
        int& held = history->consumables[goodsId_];
        // The stock stops at 0: 8 held less 5 leaves 3, and 3 held less 5 leaves 0.
        held = std::max(held, count) - count;
    } else {
        // Ends early when takePiece finds nothing more, so a lack of goods is no error.
        for (int left = isCounted ? count : 1; left > 0 && takePiece();) --left;
    }
    return kDone;
}
