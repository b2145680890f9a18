// The buildings of the city: where they stand, who may enter, and what lies behind their doors.
#pragma once
#include <span>

#include "engine/scene/Geometry.h"

enum class Building {
    Campaign,
    Scenarios,
    Mail,
    Challenges,
    Shop,
    Tavern,
    Daily,
    Arena,
    Ranking,
    Store,
    Regions,
};

struct CityBuilding {
    Building id;
    engine::Vec2 position;  // on its layer of the city
    /// Whether the player may enter; with `tell` a toast says why not.
    bool (*gate)(bool tell);
    /// Shows its screen, whatever the gate says.
    void (*open)();
    bool replacesHub = false;
};

/// A gate: whether the campaign map with that running number is done.
bool isPastCampaignMap(int number, bool tell);
/// A gate: whether enough heroes have come far enough for a clan.
bool isReadyForClans(bool tell);

/// In the order of Building, in which they also take a touch.
std::span<const CityBuilding> cityBuildings();
const CityBuilding& cityBuilding(Building id);

/// Opens the building's screen, or tells why it is locked and answers false.
bool enterBuilding(Building id);
/// The same for what has an icon instead of a building.
bool enterSmithy();
bool enterClan();
