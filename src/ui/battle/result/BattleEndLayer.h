// Reports a battle to the server and shows its result.
#pragma once
#include <optional>

#include "app/nodes/VxLayer.h"
#include "ui/battle/result/BattleOutcome.h"
#include "ui/battle/result/BattleReport.h"

class BattleEndLayer : public VxLayer {
public:
    /// Takes its report of the battle at once. Leaving it clears `battleEndFlag`.
    static BattleEndLayer* create(bool lost);
    bool init(bool lost);
    /// Null while none shows. A defeat's lies above the container of screens.
    static BattleEndLayer* current();

private:
    using VxLayer::init;

    // The server's word, and leaving (BattleEndLayer.cpp)
    void send();
    void takeReply(const Json::Value& reply);
    void takeRefusal(const Json::Value& reply);
    void clickBackMenu();
    void callBackContinue();
    void menuBack(void (*openAdvised)());

    // The panels (BattleEndLayerPanels.cpp)
    void SetWinShow();
    void SetFailShow();
    void addBoard();
    void addTips();

    std::optional<BattleReport> report_;
    BattleOutcome outcome_;
    engine::Node* board_ = nullptr;  // of the design size, in the middle of the screen
};
