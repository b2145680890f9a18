// The panel that describes an item, for the pop-ups of details and of actions.
#pragma once
#include "model/goods/HistoryGoods.h"
#include "ui/kit/DialogParts.h"

/// Pops in at the middle of the screen, which is its origin.
class GoodsCard : public engine::Node {
public:
    enum class Kind {
        Details,  // the ability as one sum; the description has the rest of the card
        Actions,  // what the stars add stands apart; the description leaves room for buttons
    };
    static GoodsCard* create(const HistoryGoods& item, Kind kind);

    /// What the contents of a choice box take below the description.
    static constexpr float kContentsHeight = 210;
    /// The y at which the description ends.
    float textBottom() const { return textBottom_; }
    bool isUnder(const engine::Touch& touch) const { return touch.isOn(*panel_); }

private:
    void addHead();
    /// Answers the item that the fragment makes, else the item itself.
    HistoryGoods addFragmentRow();
    void addAbilityRow(Kind kind);
    void addStrengtheningRows();
    void addDescription(const std::string& text, Kind kind);
    /// Answers where the row ends.
    engine::Vec2 addRow(const std::string& heading, const std::string& value, engine::Color color = {});
    void callBackSuit();

    HistoryGoods item_;
    engine::Sprite* panel_ = nullptr;
    int rows_ = 0;
    float textBottom_ = 0;
};
