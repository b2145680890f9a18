// The strongholds of one city.
#pragma once
#include "ui/citywar/stronghold/CityGuildRewardLayer.h"

class NPCSprite;
struct CityElem;
struct CityWarData;
namespace engine {
class Label;
}

class CityWarLayer : public VxLayer {
public:
    /// From the reply of "getStronghold". Without a stronghold of a known city only a toast shows.
    static void open(const Json::Value& result);
    bool init(const CityElem& city, const std::map<int, CityWarData>& strongholds, const Json::Value& gift);

    /// Asks for the selected stronghold again, only to redraw its holder.
    void updateState() override { askFormation(false); }

private:
    using VxLayer::init;

    void addButtons();
    void showGiftBox();
    void addRandDialog();
    void select(int warId);
    void askFormation(bool toShow);
    /// Counts down while somebody else fights for the stronghold or sets its guard; false when nobody does.
    bool updateNotice();

    std::map<int, NPCSprite*> holders_;  // by war id
    int selected_ = 0;
    GuildReward gift_;
    engine::Node *giftBox_ = nullptr, *noticeBar_ = nullptr;
    engine::Label* notice_ = nullptr;
};
