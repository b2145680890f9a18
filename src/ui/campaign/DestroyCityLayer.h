// The map of the city conquest. A city is won once; an arena city belongs to the city arena.
#pragma once
#include "ui/campaign/StageMapLayer.h"

class DestroyCityLayer : public StageMapLayer {
public:
    DestroyCityLayer();
    /// Shows a war's page; with −1 that of the war at hand.
    static DestroyCityLayer* create(int warId, int difficulty);
    bool init(int warId, int difficulty);

private:
    using VxLayer::init;
    int warAtHand() const override;
    int lastOpenWar() const override;
    void markStage(const NetWarInfo& war, const engine::Sprite& picture) override;
    void showGKinfo(const NetWarInfo& war) override;

    void addNoticeLayer(const Json::Value& gift);
};
