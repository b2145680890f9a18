// The job tab of a hero's page. The figure strikes when it is touched, and a held trait tells what it does.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

class Figure;
class HistoryActor;
struct JobAttr;
namespace engine {
class Label;
class Sprite;
}  // namespace engine

class ActorOccuInfoLayer : public VxLayer {
public:
    static ActorOccuInfoLayer* create(const HistoryActor& hero);
    bool init(const HistoryActor& hero);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override { showPressed(nullptr); }
    void onTouchCancelled(engine::Touch&) override { showPressed(nullptr); }

private:
    struct OccuSeidElem {
        engine::Sprite* plate;
        engine::Label* name;
        engine::Sprite* bubble;
    };

    using VxLayer::init;
    void addSeidElem(const JobAttr& job);
    void showPressed(const OccuSeidElem* pressed);
    void idle();
    void ArmsAttackAnimation();

    const HistoryActor* hero_ = nullptr;
    Figure* figure_ = nullptr;
    std::vector<OccuSeidElem> specials_;
};
