// A stronghold and who guards it.
#pragma once
#include <json/json.h>

#include <map>
#include <string>
#include <vector>

#include "model/state/ServerRecords.h"

class HistoryActor;

struct CityWarData {
    enum State { Open = 1, UnderAttack = 2, BeingGuarded = 3, Closed = 6, Allied = 7, MainBeingGuarded = 9 };
    static constexpr int kMainType = 3;  // of the table's row
    static constexpr int kCentre = 4;    // of a post's nine cells

    /// A `full` record has the guard too; that of another player becomes battle units at once.
    void loadJson(const Json::Value& record, bool full);
    bool isOwn() const;
    /// The name under which the holder's figure speaks.
    std::string speakerName() const;
    /// The ids of the hero records that lead the posts: battle units, unless the stronghold is the player's.
    std::vector<int> getArrayHeroId() const;
    /// The hero index that a battle unit stands for; 0 when it is none of the holder's.
    int getActorRealId(int battleIndex) const;
    /// Makes the n-th soldier of the battle; null when the tables lack its job or its place.
    HistoryActor* initArmyActor(int jobId, int n) const;

    int WarId = 0, IsPlayer = 0, CurState = 0;
    int HeroId = 0, Gender = 0, Fashion1 = 0, Fashion2 = 0, Fashion3 = 0;  // of the holder's figure
    std::string PlayerName, GuildName;
    std::map<int, HeroElem> heroRecords;  // by hero id
    std::vector<GoodsElem> goodsRecords;
    std::map<int, int> heroSlots;  // hero id → hero index of its battle unit
    std::map<int, std::map<int, int>>
        formation;                // point → cell → hero id in the centre, else a soldier's job
    std::map<int, int> military;  // army → level

private:
    void loadFigure(const Json::Value& figure);
    void loadGuard(const Json::Value& record);
};
