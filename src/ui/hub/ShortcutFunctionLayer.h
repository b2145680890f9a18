// The dialog that confirms a sweep and shows its cost, ends a turn or leaves a battle.
#pragma once
#include "app/nodes/VxLayer.h"

/// It checks and spends nothing. Sweeps report updateRTDate(0 once or 1 all attempts, type).
enum class ShortcutType {
    DailySweepByTickets = 0,  // count: the attempts left; parameter: the tickets owned
    DailySweepByJade = 1,     // count: the attempts left
    GreatBattleSweep = 2,     // parameter: the jade that it costs
    StageSweep = 3,           // parameter: the cost, paid with tickets first and then with jade
    RandomWarSweep = 4,       // parameter: the points that it costs
    EndTurn = 5,              // RunFunction(1 yes, 0 no)
    LeaveBattle = 6,          // yes: updateRTDate(1)
    ForgedData = 7,           // its only button ends the game
};

class ShortcutFunctionLayer : public VxLayer {
public:
    /// The caller shows it. An unknown type is the bare frame.
    static ShortcutFunctionLayer* create(EventDelegate* owner, ShortcutType type, int count = 0,
                                         int parameter = 0);
    bool init(EventDelegate* owner, ShortcutType type, int count, int parameter);

private:
    enum class Choice { Close, Left, Right };
    struct Kind;

    static const Kind& kindOf(ShortcutType type);
    void addButtons(const Kind& kind, int count);
    void addCost(const Kind& kind, int parameter);
    void choose(Choice choice);
    void report(Choice choice);

    DelegateRef owner_;
    ShortcutType type_ = ShortcutType::ForgedData;
    engine::Sprite* panel_ = nullptr;
};
