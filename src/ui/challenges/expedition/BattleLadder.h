// The expedition as the server last told of it: its levels and the line-ups that hold them.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "model/state/ServerRecords.h"

/// One opponent.
struct LadderElemData {
    std::string name;
    std::map<int, HeroElem> heroes;  // by position from 1
    std::vector<GoodsElem> goods;

    void loadJson(const Json::Value& lineUp);
};

class BattleLadder : public engine::Object {
public:
    /// By war id, then line-up.
    using LineUps = std::map<int, std::map<int, LadderElemData>>;

    static BattleLadder* getInstance();

    /// Asks for the levels and opens their screen.
    void SendNetData();
    /// A result without "data" changes nothing.
    void LoadBattleLadderData(const Json::Value& result);
    void ClearAllData();

    const std::set<int>& GetLadderLevelData() const { return passedWars_; }
    /// Notes a win. What that opens only the next reply tells.
    void SetLadderLevelData(int warId) { passedWars_.insert(warId); }
    const std::set<int>& GetLadderOpenWarData() const { return openWars_; }
    LineUps& GetLadderHeroData() { return lineUps_; }
    /// The hero at a position of the war's first line-up that has one, and that line-up; else null.
    const HeroElem* getIndexHeroElem(int warId, int position, int& lineUp) const;

private:
    BattleLadder() = default;

    std::set<int> passedWars_, openWars_;
    LineUps lineUps_;
};
