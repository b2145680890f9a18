// The editor of line-ups in a city's arena.
#pragma once
#include "ui/arena/LineUpEditor.h"

enum class GuardMode {
    Attack = 1,
    DefendWon = 2,   // the winners take the seat, against a countdown
    EditStored = 3,  // the defence that is chosen in CityPVPArrayData
};

class CityPVPOurGuardLayer : public LineUpEditor {
public:
    /// The owner's updateState() runs when a stored defence was saved.
    static CityPVPOurGuardLayer* create(GuardMode mode, EventDelegate* owner);
    CityPVPOurGuardLayer(GuardMode mode, EventDelegate* owner);
    bool init() override;

private:
    void addCountdown();
    void finish() override;
    void fight();
    void saveDefence(const std::string& lineUp);
    void defenceSaved();
    void returnToArena();

    GuardMode mode_;
    DelegateRef owner_;
    int warId_ = 0, location_ = 0;
    bool timedOut_ = false;
};
