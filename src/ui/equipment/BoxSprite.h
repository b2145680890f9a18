// One piece of the player's equipment as a tile, for the smithy and the slot chooser.
#pragma once
#include <string>

#include "app/nodes/EventDelegate.h"
#include "engine/draw/Sprite.h"

class HistoryGoods;

/// What a box shows. Empty paths and zeros show nothing.
struct boxModel {
    enum Kind { Smithy = 1, Chooser = 3 };

    /// A box without an item, which takes no taps.
    explicit boxModel(Kind kind);
    /// With the item's icon, star, frame and stone; `index` is its place in the owner's list.
    boxModel(Kind kind, const HistoryGoods& item, int index);

    Kind UIType;
    std::string BGPath, SelectImagePath;
    std::string TBPath;  // the icon
    std::string IsOwn;   // the mark of what is worn
    std::string HeroName;
    int StarLV = 0;
    int PZLV = 0;  // quality of the frame, which follows the star
    int StoneID = 0;
    int Index = -1;
    bool IsSelected = false;
};

/// The position is its middle. The owner hears updateShow(Index, UIType) as soon as a touch begins on a
/// filled box; the touch passes on.
class BoxSprite : public engine::Sprite {
public:
    static BoxSprite* create(const boxModel& record, EventDelegate* owner);
    void updateBox(const boxModel& record);

private:
    void initTouches();

    boxModel record_{boxModel::Smithy};
    DelegateRef owner_;
    engine::Sprite* background_ = nullptr;
};
