#include "script/ScriptUnits.h"

#include <algorithm>

#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"
#include "script/ScriptValues.h"

namespace {

constexpr size_t kRoomOfSide[] = {100, 20, 200};
constexpr int kFarOffAnyMap = 30000;

std::array<History::Units*, 3> listsBySide() {
    return {&history->ownList, &history->friendList, &history->enemyList};
}

bool isOfAreaSide(const HistoryActor& unit, int areaSide) {
    constexpr int kAllies = 4, kEnemies = 5, kAny = 6;
    if (areaSide == kAllies) return unit.side != 2;
    if (areaSide == kEnemies) return unit.side == 2;
    return areaSide == kAny || areaSide == unit.side;
}

std::map<int, HistoryActor>& borrowedHeroes() {
    static std::map<int, HistoryActor> heroes;
    return heroes;
}

std::vector<int>& guestsOfArmy() {
    static std::vector<int> guests;
    return guests;
}

}  // namespace

CellRect CellRect::between(int xA, int yA, int xB, int yB) {
    const auto cell = [](int number) {
        return std::clamp(number, -kFarOffAnyMap, kFarOffAnyMap) + kMapBorder;
    };
    return {cell(std::min(xA, xB)), cell(std::min(yA, yB)), cell(std::max(xA, xB)), cell(std::max(yA, yB))};
}

CellRect CellRect::between(const IntGroups& corners) {
    const IntMap &a = valueAt(corners, 0), &b = valueAt(corners, 1);
    return between(valueAt(a, 0), valueAt(a, 1), valueAt(b, 0), valueAt(b, 1));
}

CellRect CellRect::onMap() const {
    return {std::max(x1, 0), std::max(y1, 0), std::min(x2, history->mapWidth - 1),
            std::min(y2, history->mapHeight - 1)};
}

int resolveUnit(int reference) {
    return reference <= -2 ? history->scriptVars[-2 - reference] : reference;
}

int resolveUnitIfSwitched(int reference) {
    constexpr int kNobody = 5011;
    if (reference > -3 || history->scriptVars[ScriptValues::HeroesByValue] != 1) return reference;
    const int hero = resolveUnit(reference);
    return hero == kNobody ? reference : hero;
}

std::vector<HistoryActor*> unitsOfSide(int side) {
    std::vector<HistoryActor*> units;
    for (int each = 0; const History::Units* list : listsBySide())
        if (each++ == side || side == kAllSides) units.insert(units.end(), list->begin(), list->end());
    return units;
}

std::vector<HistoryActor*> unitsOfGroup(int group) {
    switch (group) {
        case UnitGroups::Any:
            return unitsOfSide(kAllSides);
        case UnitGroups::Allies: {
            History::Units units = history->ownList;
            units.insert(units.end(), history->friendList.begin(), history->friendList.end());
            return units;
        }
        case UnitGroups::Enemies:
            return history->enemyList;
        case UnitGroups::Selected:
            if (history->curActor) return {history->curActor};
    }
    return {};
}

std::vector<HistoryActor*> unitsInRect(const CellRect& rect, int areaSide) {
    constexpr size_t kMost = 100;
    const CellRect cells = rect.onMap();
    std::vector<HistoryActor*> units;
    for (int y = cells.y1; y <= cells.y2; ++y)
        for (int x = cells.x1; x <= cells.x2 && units.size() < kMost; ++x)
            if (HistoryActor* unit = history->FindActorPosition(x, y); unit && isOfAreaSide(*unit, areaSide))
                units.push_back(unit);
    return units;
}

HistoryActor* ownUnitAt(int place) {
    return place >= 0 && place < std::ssize(history->ownList) ? history->ownList[static_cast<size_t>(place)]
                                                              : nullptr;
}

bool moveToSide(HistoryActor& unit, int side) {
    if (side < 0 || side >= kAllSides) return false;
    const auto lists = listsBySide();
    History::Units& target = *lists[static_cast<size_t>(side)];
    if (std::ranges::find(target, &unit) == target.end()) {
        if (target.size() >= kRoomOfSide[side]) return false;
        target.push_back(&unit);
    }
    for (History::Units* list : lists)
        if (list != &target) std::erase(*list, &unit);
    unit.side = static_cast<int8_t>(side);
    return true;
}

void borrowHero(const HistoryActor& hero) {
    if (history->inArmy(hero.actorId)) borrowedHeroes().try_emplace(hero.actorId, hero);
}

void joinArmyAsGuest(const HistoryActor& unit) {
    if (history->inArmy(unit.actorId)) return;
    history->army.push_back(unit.actorId);
    if (!borrowedHeroes().contains(unit.actorId)) guestsOfArmy().push_back(unit.actorId);
}

void returnBorrowedHeroes() {
    for (auto& [index, saved] : std::exchange(borrowedHeroes(), {}))
        if (HistoryActor* const hero = history->heroes.find(index)) {
            *hero = std::move(saved);
            hero->recoverState();  // it may have fought before it was borrowed
            hero->side = 0;
            if (!history->inArmy(index)) history->army.push_back(index);
        }
    for (const int guest : std::exchange(guestsOfArmy(), {})) std::erase(history->army, guest);
}

void showLateUnit(HistoryActor& unit) {
    if (BattleScreen* const screen = BattleScreen::current()) screen->controler.addBattleActor(&unit);
}

void placeLateUnit(HistoryActor& unit) {
    showLateUnit(unit);
    if (unit.hidden == 0 && BattleControler::getBattleActor(unit.actorId))
        history->FindNearestBlackPosInit(&unit, unit.cell_x, unit.cell_y);
}

void bringOntoField(HistoryActor& unit) {
    history->FindNearestBlackPos(&unit, unit.cell_x, unit.cell_y);
    unit.hidden = 0;
    unit.withdrawn = 0;
    CenterActor(&unit);
    unit.updateBuffPosition(true);
}

void equipByKind(HistoryActor& unit, const HistoryGoods& item, size_t firstSlot) {
    for (size_t slot = firstSlot; slot < HistoryActor::kSlots; ++slot)
        if (HistoryActor::slotKindMasks[slot] == item.GetGoodsType()) unit.equipSlots[slot].setGoods(item);
}
