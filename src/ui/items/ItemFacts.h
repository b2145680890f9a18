// What the dialogs tell about an item.
#pragma once
#include <string>
#include <vector>

#include "ui/kit/KeyValueRow.h"

class HistoryGoods;
struct StrengthenConsume;

/// A row of zeros for level 0 and beyond the table.
const StrengthenConsume& starLevelRow(int starLevel);

bool isWeaponOrArmour(const HistoryGoods& item);

/// The item's first strengthening properties in the colour of their quality. A line that it hasn't earned yet
/// tells how.
std::vector<TextPiece> strengtheningLines(const HistoryGoods& item, int count);

/// The name and description of the special effect.
std::string specialEffectText(const HistoryGoods& item);
/// Empty for a trait without a row.
std::string traitInfo(int traitId);

/// Quality colours need an edge to be read on a card.
constexpr TextLook itemText(engine::Color color, engine::Vec2 anchor = Anchors::Left, float size = 16) {
    return {.size = size, .color = color, .anchor = anchor, .outline = {58, 30, 12}};
}

/// A heading in dark red, which gets a colon, with its value.
KeyValueRow* itemRow(engine::Vec2 position, const std::string& heading, const std::string& value = {},
                     engine::Color color = Colors::White, engine::Vec2 anchor = Anchors::Left);
/// The name at the head of a card, beside the button of its suit if it has one.
engine::Label* itemTitle(engine::Vec2 position, const HistoryGoods& item, engine::Color color);
/// The category and, below it, the gem, if there is one.
void addCategoryAndGem(engine::Node* parent, engine::Vec2 position, const HistoryGoods& item);

/// The light that runs round a frame.
engine::Node* qualityGlow(engine::Vec2 position, int quality);
engine::Sprite* largeStar(engine::Vec2 position, int starLevel);
