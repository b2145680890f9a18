// Donating to the clan, and the four chests that its points open.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/clans/works/ClanBuildElemData.h"

struct NetGensBuild;

class ClanBuildLayer : public VxLayer {
public:
    /// From the result of "getGuildBuild". The owner's updateShow(0) follows a donation.
    static ClanBuildLayer* create(const Json::Value& record, EventDelegate* owner);

private:
    void showRecord();
    void jsProgress();
    void addChest(engine::Node* bar, int chestId, float x);
    void addKind(const NetGensBuild& kind, float x);

    void clickBuyMenu(const NetGensBuild& kind);
    void SendNetGensData(const NetGensBuild& kind);
    void onBuySucceed(const NetGensBuild& kind, const Json::Value& result);
    void tapChest(int chestId);
    void SendGensChestData(int chestId);

    DelegateRef owner_;
    ClanBuildElemData build_;
    engine::Sprite* panel_ = nullptr;
    engine::Node* content_ = nullptr;  // all that follows the record
};
