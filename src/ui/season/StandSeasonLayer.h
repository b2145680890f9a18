// The cards of the seasons: joining, entering and restarting one, and the way back into the city.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/season/SeasonData.h"

class ListView;

class StandSeasonLayer : public VxLayer {
public:
    /// Fetches the seasons for it first.
    static void ask(engine::Node* screen);
    /// On the result of "getSeasonWarList", in the place of all screens.
    static void open(const Json::Value& result);
    bool init(const Json::Value& result);

    /// Fetches the player's own army and leads into the city.
    void updateState() override;

private:
    using VxLayer::init;

    void addCard(engine::Node& tile, const SeasonData& season);
    void addCardDetails(engine::Node& picture, const SeasonData& season);
    engine::Node* mainButton(const SeasonData& season);

    void tapPicture(const SeasonData& season);
    void tapMainButton(const SeasonData& season);
    void join(int seasonId);
    void enter(const SeasonData& season, bool anew);
    void askRewards(int seasonId);

    SeasonList seasons_;  // its cards never change, so that buttons refer to them
    ListView* list_ = nullptr;
};
