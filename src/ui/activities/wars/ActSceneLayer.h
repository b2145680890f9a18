// An activity war: what it is, today's attempts, its rewards and the way into it.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetWarInfo;

class ActSceneLayer : public VxLayer {
public:
    /// Nothing opens for a war without a row.
    static void open(int warId);
    bool init(const NetWarInfo& war);

    /// The deployment is confirmed.
    void ChildCloseLayer(int) override;

private:
    using VxLayer::init;
    void addTerms(engine::Node* panel);
    void callBackSend();

    const NetWarInfo* war_ = nullptr;
};
