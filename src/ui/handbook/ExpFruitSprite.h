// A hero's tile on the screen of experience fruit: a tap feeds one fruit, a held finger one after the other.
#pragma once
#include <functional>

#include "app/nodes/VxSprite.h"

class HeroTile;
class HistoryActor;
struct LevelPreview;

class ExpFruitSprite : public VxSprite {
public:
    /// Answers whether there may be more.
    using Feed = std::function<bool(ExpFruitSprite& tile)>;
    static ExpFruitSprite* create(engine::Vec2 position, const HistoryActor& hero, Feed feed);

    void updateLvState(const LevelPreview& preview);
    void playLevelUp();

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { letGo(); }

private:
    void letGo();

    Feed feed_;
    HeroTile* tile_ = nullptr;
    engine::Node *bar_ = nullptr, *capMarker_ = nullptr;
    bool isTap_ = false;  // nothing was fed yet
};
