/*
 * Turns the text of a block header into a test when the text names the one number known here, and
 * runs that test as the header's own. The test compares a unit's HP or MP with a snapshot in
 * history->commandMemory, which lines naming the same unit share.
 */
#include "script/commands/ScriptChildInfo.h"

#include <algorithm>

#include "base/NumberText.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "script/ScriptAttributes.h"

void ScriptChildInfo::initPara(ParamReader& in) {
    constexpr int kLossTest = 122;
    const TextMap lines = ChessData::getStringMap(in.text(), '\n');
    auto line = std::ranges::find_if(lines, [](const auto& entry) { return entry.second.starts_with('#'); });
    // Without a # line that names this test, extension_ stays empty and HandleScript answers
    // kDone.
    if (line == lines.end() || StringToInt(line->second.c_str() + 1) != kLossTest) return;
    std::vector<IntMap> parameters;
    while (++line != lines.end()) parameters.push_back(ChessData::getSeidData(line->second));
    extension_ = std::make_unique<ScriptExtendTest122>(std::move(parameters));
}

static bool hasLostEnough(const IntMap& line) {
    enum { kHeroId, kQuantity, kComparison, kInPercent, kThreshold };
    // The text counts heroes from 1: 5 means actor 4, and 0 or less becomes -1.
    const HistoryActor* const unit = history->FindBattleActor(std::max(valueAt(line, kHeroId), 0) - 1);
    if (!unit) return false;
    const IntMap now = {{0, currentHp(*unit)}, {1, currentMp(*unit)}};
    const auto [snapshot, isFirst] = history->commandMemory.lossTests.try_emplace(unit->actorId, now);
    // The first call only records the values; losses count from then on.
    if (isFirst) return false;

    const int quantity = std::max(valueAt(line, kQuantity), 0) - 1;
    int64_t loss = int64_t{valueAt(snapshot->second, quantity)} - valueAt(now, quantity);
    if (valueAt(line, kInPercent) == 1) {
        const int total = unit->getTotalAbility(quantity == 0 ? Ability::Hp : Ability::Mp);
        // A fall from 180 to 150 with a total of 200 is 30 * 100 / 200 = 15 percent.
        loss = total == 0 ? 0 : loss * 100 / total;
    }
    // These lines count the comparisons from 1.
    const bool holds =
        comparisonHolds(loss, std::max(valueAt(line, kComparison), 0) - 1, valueAt(line, kThreshold));
    // Left alone on failure, so that small losses add up over several calls.
    if (holds) snapshot->second = now;
    return holds;
}

int ScriptExtendTest122::HandleScript() {
    // Every line is asked: each renews the snapshot of its unit.
    return finishTest(std::ranges::count_if(lines_, hasLostEnough) > 0);
}
