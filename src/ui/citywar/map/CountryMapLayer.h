// The country map, on which the player walks from city to city.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

class CityActor;
class CountryScenery;
class RandActor;
struct CityElem;
struct CountryMap;

class CountryMapLayer : public VxLayer {
public:
    /// At the place that "getMyPosition" told of; nothing opens at an unknown one. Takes the loading overlay
    /// down.
    static void open(const Json::Value& position);
    bool init(const CountryMap& world, int cityId);

    /// Asks for the strongholds of the player's city and shows them.
    void updateState() override;
    /// Closes the map.
    void ChildCloseLayer(int) override;
    /// Hears the replies of HttpReqTools.
    void onHttpReqSucceed(int kind, Json::Value result) override;
    /// Asks who is in the player's city, and lists them beside its wars.
    void askOccupants();
    /// Lets an officer march from the player's city to another, and vanish there.
    void marchOfficer(RandActor* officer, int destination, float seconds);
    /// Stands a group of officers in the player's city.
    void postOfficers(const std::vector<RandActor*>& group);

    void drag(engine::Vec2 way) override;
    void update(float) override;

private:
    using VxLayer::init;

    void addButtons();
    void updateMenu(bool show);
    void callBackMenu(int entry);
    void askStanding();
    void askLog();

    // CountryMapTravel.cpp
    void travelTo(const CityElem& city);
    void startActorMove();
    void initCityPlayer(const Json::Value& users);
    void addPlayer();

    const CountryMap* world_ = nullptr;
    CountryScenery* scenery_ = nullptr;
    CityActor* traveller_ = nullptr;
    int cityId_ = 0;
    std::vector<int> path_;  // that the server was last asked for
    std::vector<CityActor*> wanderers_;
    size_t stillWandering_ = 0;
    engine::Node* cityMenu_ = nullptr;
};
