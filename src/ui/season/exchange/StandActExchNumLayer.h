// How often one of the season's exchanges is to be made.
#pragma once
#include <functional>

#include "app/nodes/VxLayer.h"

struct ActGiftElem;
namespace engine {
class Label;
}

class StandActExchNumLayer : public VxLayer {
public:
    using Chosen = std::function<void(int amount)>;
    static void open(const ActGiftElem& row, Chosen chosen);
    bool init(const ActGiftElem* row, Chosen chosen);

private:
    using VxLayer::init;
    void addStepper(engine::Node& box);
    void setAmount(int amount);

    int amount_ = 1, most_ = 1;
    engine::Label* label_ = nullptr;
};
