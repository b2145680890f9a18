// Practice: souls or a pill raise what an ability gains with each level.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;
class ListView;
struct PractisedAbility;
namespace engine {
class Label;
}

/// The opener hears updateShow(0) after each attempt.
class ActorPracticeLayer : public VxLayer {
public:
    static ActorPracticeLayer* create(HistoryActor* hero, EventDelegate* opener);
    bool init(HistoryActor* hero, EventDelegate* opener);

    void updateState() override;

private:
    enum class Means { Souls, Item };

    using VxLayer::init;
    void addTitlePlate(engine::Node* middle);
    void updateSoul();
    void updateCell(engine::Node& cell, const PractisedAbility& practised);
    void callBackPractice(const PractisedAbility& practised, Means means);
    void onHttpRequest(const PractisedAbility& practised, Means means);

    HistoryActor* hero_ = nullptr;
    DelegateRef opener_;
    int soulGoodsId_ = 0;
    ListView* list_ = nullptr;
    engine::Label *souls_ = nullptr, *items_ = nullptr;
};
