// The maps of the great battle, a page each, and the challenges left today.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetZmzyMap;
namespace engine {
class Label;
}

class GreatBattleLayer : public VxLayer {
public:
    static void open();
    bool init() override;

    /// Shows the challenges left.
    void updateState() override;
    /// Opens the deployment of a war.
    void RunFunction(int warId) override;

private:
    void addPages(engine::Node* panel);
    void fillPage(engine::Node& page, const NetZmzyMap& map);

    engine::Label* challenges_ = nullptr;
};
