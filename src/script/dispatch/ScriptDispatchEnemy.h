// Puts the enemies on the map: those of its entries, or another player's line-up.
#pragma once
#include <vector>

#include "script/Script.h"
#include "script/dispatch/DispatchEntry.h"

class HistoryGoods;
class WarLevels;
struct ArenaLineUp;
struct HeroElem;

class ScriptDispatchEnemy : public Script {
public:
    static constexpr size_t kMostEntries = 80;

    std::vector<ScriptDispatchOneEnemy> entries;

    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void dispatchEntries();
    static void makeEnemy(HistoryActor& unit, DispatchEntry& entry, const WarLevels& levels);

    // --- Line-ups from the server (ScriptDispatchEnemyLineUps.cpp); the entries say how they behave.
    void placeLineUp(const ArenaLineUp& lineUp) const;
    void initCityWarEnemyData() const;
    /// An entry's hero row and record become those of the expedition's opponent, or of an own hero.
    static void SetLadderEnemyData(const DispatchEntry& entry, int position);
    static void SetImageEnemyData(const DispatchEntry& entry);
    static void InitHeroElemData(HeroElem hero, const std::vector<HistoryGoods>& worn,
                                 const DispatchEntry& entry);

    int ladderUsed = 0;
};
