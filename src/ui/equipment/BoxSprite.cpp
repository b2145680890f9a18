/*
 * Draws an equipment tile from a boxModel and reports touches on it to the owner. Each update
 * throws away the old pictures and builds the tile anew, while the touch listener is set up once
 * and reads whatever record and background are current. Kind decides between the large look of the
 * smithy and the small one.
 */
#include "ui/equipment/BoxSprite.h"

#include "base/Format.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/FitText.h"

using namespace engine;

boxModel::boxModel(Kind kind)
    : UIType(kind),
      BGPath(kind == Smithy ? kLargeGoods.frame : kSmallGoods.frame),
      SelectImagePath(kind == Smithy ? "new_ui/img_global/selected_box1_1.png"
                                     : "new_ui/img_global/selected_box1.png") {}

boxModel::boxModel(Kind kind, const HistoryGoods& item, int index) : boxModel(kind) {
    TBPath = history->GetGoodsImagePath(item.getGoodsId());
    StarLV = item.starLevel();
    // Quality is not read from the item but looked up by its star level.
    PZLV = starLevelRow(StarLV).quality;
    StoneID = item.getStoneID();
    Index = index;
}

BoxSprite* BoxSprite::create(const boxModel& record, EventDelegate* owner) {
    BoxSprite* const box = makeInit<BoxSprite>();
    box->owner_ = owner;
    box->updateBox(record);
    box->initTouches();
    return box;
}

void BoxSprite::updateBox(const boxModel& record) {
    // The record is kept for the listener, which reports its Index and UIType.
    record_ = record;
    removeAllChildren();
    const bool large = record.UIType == boxModel::Smithy;
    // Has to be set again on each update: the old background went with the other children, and the
    // listener tests touches against this one. It is added first so that the rest lies on top.
    background_ = addTo(this, sharedPicture(record.BGPath));
    const auto [width, height] = background_->contentSize();
    if (!record.TBPath.empty()) addTo(this, dataPicture(record.TBPath))->setScale(large ? 1 : 0.85f);
    if (record.PZLV != 0)
        addChild(
            sharedPicture(formatText(large ? kLargeGoods.quality : TileLooks::kSmallQuality, record.PZLV)));
    if (!record.IsOwn.empty()) addChild(sharedPicture(record.IsOwn, {15, 14}));
    if (record.StarLV != 0)
        addChild(sharedPicture(formatText(large ? kLargeGoods.star : TileLooks::kSmallStar, record.StarLV),
                               {0, -height / 2}, Anchors::Bottom));
    addChild(fitText(textAt({0, 21}, record.HeroName, {.size = 14, .outline = Colors::Black}), {width, 0}));
    // Positions count from the middle of the tile, so the stone starts 2 inside the left edge.
    if (record.StoneID != 0)
        addTo(this,
              dataPicture(history->GetGoodsImagePath(record.StoneID), {2 - width / 2, 0}, Anchors::Left))
            ->setScale(large ? 0.3f : 0.25f);
    if (record.IsSelected) addChild(sharedPicture(record.SelectImagePath));
}

void BoxSprite::initTouches() {
    TouchListener* const listener = make<TouchListener>();
    listener->onBegan = [this](Touch& touch) {
        if (!record_.TBPath.empty() && touch.isOn(*background_))
            owner_->updateShow(record_.Index, record_.UIType);
        // Answering false leaves the touch unclaimed, so a list around the tile can still be
        // dragged.
        return false;
    };
    Director::instance().events().add(listener, this);
}
