// One random war, as its leader offers it.
#pragma once
#include "ui/modes/ModeScreen.h"

/// The panel of a foe on the country map: who it is, what it says, and the bar below for what it drops and
/// for buttons. Answers the bar.
engine::Node* addChallengePanel(engine::Node* dialog, int heroId, const std::string& name,
                                const std::string& provocation, const std::string& description);

class ChallengeRandom : public ModeScreen {
public:
    /// Null for an unknown war.
    static ChallengeRandom* create(int warId);
    bool init(int warId);

    /// The sweep is confirmed.
    void updateRTDate(int, int) override;
    void SendNetDateResult(bool ok, Json::Value result, int kind) override;
    /// The sweep's result is read: back to the country map.
    void callBackConfirm() override;

private:
    using VxLayer::init;
    void addButtons(engine::Node& bar);
    /// Otherwise a toast says so.
    bool canPay() const;

    int warId_ = 0;
    int cost_ = 111;  // in points of action, of which a player has none
};
