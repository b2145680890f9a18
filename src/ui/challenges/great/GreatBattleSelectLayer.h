// The levels of one map of the great battle, to attack or to sweep.
#pragma once
#include "app/nodes/VxLayer.h"

class Button;
struct NetZmzyMap;

/// The owner starts a battle in RunFunction(war id), and hears of a sweep by updateState().
class GreatBattleSelectLayer : public VxLayer {
public:
    /// Null for a map without wars.
    static GreatBattleSelectLayer* create(int mapId, EventDelegate* owner);
    bool init(int mapId, EventDelegate* owner);

    /// The sweep is confirmed.
    void updateRTDate(int, int) override;
    void SendNetDateResult(bool ok, Json::Value result, int kind) override;

private:
    using VxLayer::init;

    int warOf(int level) const;
    bool isPassed(int level) const;
    bool canAttack(int level) const;
    void updataShow();
    void callBackSweep();

    const NetZmzyMap* map_ = nullptr;
    DelegateRef owner_;
    int level_ = 1, sweptLevel_ = 0;
    engine::Sprite* panel_ = nullptr;
    engine::Node *details_ = nullptr, *sweepHint_ = nullptr;
    Button *sweep_ = nullptr, *attack_ = nullptr;
};
