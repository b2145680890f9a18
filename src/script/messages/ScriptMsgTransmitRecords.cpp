// Messages on the battle's records: weather, counts for later tests, mirror images and statistics.
#include <algorithm>

#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/wars/BattleImageWar.h"
#include "net/ThinkingAnalyTool.h"
#include "script/ScriptUnits.h"
#include "script/messages/ScriptMsgTransmit.h"

namespace {

/// An enemy that the player has taken over still counts as an enemy.
bool isCounted(const HistoryActor& unit, int selector) {
    enum { kOwn = 1, kFriends, kEnemies, kAllies, kAll };
    // Selectors count the sides from 1, hence the step of one. An own unit with rounds of control
    // left answers to 3 and 5, but not to 1 or 4.
    const int side = unit.side == Sides::Own && unit.controlRounds != 0 ? kEnemies : unit.side + 1;
    return unit.hidden == 0 &&
           (selector == side || selector == kAll || (selector == kAllies && side != kEnemies));
}

/// Each line names a script value and the units to ask. The sum runs on from line to line.
template <class Count>
void countIntoValues(const MessageLines& lines, Count countOf) {
    // Declared outside the loop over the lines on purpose: if the first line finds 2 units and the
    // second 3, the second script value becomes 5.
    int sum = 0;
    for (const std::string& line : lines) {
        const IntMap numbers = ChessData::getSeidData(line);
        for (const HistoryActor* const unit : unitsOfSide(kAllSides))
            if (isCounted(*unit, valueAt(numbers, 1))) sum += static_cast<int>(countOf(*unit, numbers));
        history->scriptVars.set(valueAt(numbers, 0), sum);
    }
}

void addWeathers(IntMap& weathers, const MessageLines& lines) {
    // Entries are merged into what the map holds, and a key that comes again takes the later
    // weather. A caller that wants a fresh table has to clear it first.
    for (const std::string& line : lines)
        for (const auto& [key, weather] : ChessData::getGoodsMapData(line)) weathers[key] = weather;
}

}  // namespace

void ScriptMsgTransmit::setWeatherByRound(const MessageLines& lines) {
    addWeathers(history->weatherByRound, lines);
    history->changeAir(-1);
}

void ScriptMsgTransmit::setWeatherFromNow(const MessageLines& lines) {
    constexpr int kStartKey = 0;
    IntMap& schedule = history->weatherSchedule;
    // The old schedule goes even if the message names no weather; in that case the method returns
    // without calling changeAir.
    schedule.clear();
    addWeathers(schedule, lines);
    // Key 0 is kept for the round in which the schedule began. An entry of the message under that
    // key is dropped before the test for emptiness, so that it can't pass for a weather.
    schedule.erase(kStartKey);
    if (schedule.empty()) return;
    schedule[kStartKey] = history->GetCurRound();
    history->changeAir(-1);
}

void ScriptMsgTransmit::countEquipment(const MessageLines& lines) {
    countIntoValues(lines, [](const HistoryActor& unit, const IntMap& numbers) {
        // A goods id other than 0 decides alone, and the category is then ignored. A unit adds as
        // many as it has matching slots, so it can count more than once.
        const int category = valueAt(numbers, 2), goodsId = valueAt(numbers, 3);
        return std::ranges::count_if(unit.equipSlots, [=](const HistoryGoods& item) {
            return item.isGoods() &&
                   (goodsId == 0 ? item.getItId() == category : item.getGoodsId() == goodsId);
        });
    });
}

void ScriptMsgTransmit::countQualities(const MessageLines& lines) {
    // The comparison becomes 1 or 0 in the sum, so this counts units whose quality is at least the
    // third number.
    countIntoValues(lines, [](const HistoryActor& unit, const IntMap& numbers) {
        return unit.quality >= valueAt(numbers, 2);
    });
}

void ScriptMsgTransmit::setMirrorImages(const MessageLines& lines) {
    // The map is built anew from the whole message. The numbers 2, 5, 6 put the own unit at index
    // 1 into slots 5 and 6, stored as its actor id plus 1. Where two lines name the same slot, the
    // later one wins.
    IntMap images;
    for (const std::string& line : lines) {
        const std::vector<int> numbers = numberList(line);
        if (const HistoryActor* const own =
                numbers.empty() ? nullptr : ownUnitAt(std::max(numbers[0], 0) - 1))
            for (const int slot : std::span(numbers).subspan(1)) images[slot] = own->actorId + 1;
    }
    history->mapProgress->GetBattleImageData()->SetImageActorList(std::move(images));
}

void ScriptMsgTransmit::setFailReason(const MessageLines& lines) {
    ThinkingAnalyTool::getInstance()->failReason = leadingNumber(lines[0]);
}
