// The tall text of the equipment dialog.
#pragma once
#include "ui/kit/DialogParts.h"

class HistoryActor;
class HistoryGoods;
class TextPage;

/// Special effect, ability, strengthening, the suit as far as the hero has completed it, and the description.
/// The position is the lower left corner.
class GoodsInfoTableView : public engine::Node {
public:
    static GoodsInfoTableView* create(const HistoryGoods& item, engine::Size size, const HistoryActor& hero);
    void updateGoods(const HistoryGoods& item, const HistoryActor& hero);

private:
    void addAbility(const HistoryGoods& item);
    void addStrengthening(const HistoryGoods& item);
    void addSuit(const HistoryGoods& item, const HistoryActor& hero);
    /// What follows stands to the right of it, beginning on its line.
    void addHeading(const std::string& text);
    /// Cut after two lines.
    void addValue(const TextPiece& value);

    TextPage* page_ = nullptr;
    engine::Vec2 heading_;  // where the last one ends, and how high it is
};
