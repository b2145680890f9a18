// A page of the wolf city: its stages, and a chest for each of them below.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetMapChest;
struct NetWarInfo;
namespace engine {
class Sprite;
}

class WolfCityScrollviewLayer : public VxLayer {
public:
    WolfCityScrollviewLayer() : VxLayer(false) {}
    static WolfCityScrollviewLayer* create(int mapId);
    bool init(int mapId);

    void setChestVisible(bool visible) { chests_->setVisible(visible); }

    /// A stage was swept: all is drawn anew.
    void updateShow(int) override;
    /// A stage has got its guards.
    void updateRTDate(int warId) override { updateShow(warId); }
    /// The heroes are deployed.
    void ChildCloseLayer(int) override;

private:
    using VxLayer::init;
    using VxLayer::updateRTDate;

    void addStage(const NetWarInfo& war);
    void addChests();
    engine::Sprite* chestPicture(const NetMapChest& chest, int state);
    void tapStage(int warId);

    int mapId_ = 0;
    engine::Node *stages_ = nullptr, *chests_ = nullptr;
};
