/*
 * Turns an item's data and the game tables into the texts and nodes that dialogs place on their
 * cards. Lookups that find no row fall back to a row of zeros, a hint or an empty text, so callers
 * can use the result without a check. Rows and titles take their outline from itemText(), which
 * keeps them alike.
 */
#include "ui/items/ItemFacts.h"

#include <algorithm>

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "model/goods/StrengthenProperties.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/ScreenEffect.h"

using namespace engine;

const StrengthenConsume& starLevelRow(int starLevel) {
    static const StrengthenConsume none;
    // Row 0 belongs to level 1, so level 3 reads row 2. Level 0 and negative levels never reach
    // the table.
    const StrengthenConsume* const row =
        starLevel > 0 ? qmData->dic_strengthen_consume.row(starLevel - 1) : nullptr;
    return row ? *row : none;
}

// Decided by exclusion: equipment passes unless it is an assist item.
bool isWeaponOrArmour(const HistoryGoods& item) {
    return item.isEquip() && !item.isAssist();
}

static TextPiece strengtheningLine(const HistoryGoods& item, int line) {
    static constexpr const char* kHints[] = {"qhdsanxjhtssx", "qhdliuxjhtssx", "qhdshixjhtssx"};
    if (const auto effect = item.GetStrengEffect().find(line); effect != item.GetStrengEffect().end())
        if (const StrengthenProperty* const row = strengthenProperty(effect->second))
            return {row->name, itemGradeColor(row->quality)};
    return {line < std::ssize(kHints) ? LL(kHints[line]) : ""};
}

std::vector<TextPiece> strengtheningLines(const HistoryGoods& item, int count) {
    std::vector<TextPiece> lines;
    for (int line = 0; line < count; ++line) lines.push_back(strengtheningLine(item, line));
    return lines;
}

std::string specialEffectText(const HistoryGoods& item) {
    return formatText("%s (%s)", item.getSpecialEffectName(), item.getSpecialEffectInfo());
}

std::string traitInfo(int traitId) {
    const Seid* const trait = qmData->dic_seid.row(traitId);
    return trait ? trait->info : "";
}

KeyValueRow* itemRow(Vec2 position, const std::string& heading, const std::string& value, Color color,
                     Vec2 anchor) {
    return KeyValueRow::create(
        position, formatText("%s:", heading), value,
        {.key = Colors::DarkRed, .value = color, .valueOutline = itemText(color).outline, .anchor = anchor});
}

Label* itemTitle(Vec2 position, const HistoryGoods& item, Color color) {
    // The suit's button takes its place from the name, which is left 98 instead of 180.
    const float room = item.isSuit() ? 98 : 180;
    return fitText(textAt(position, item.GetGoodsName(0), itemText(color, Anchors::Left, 18)), {room, 0});
}

void addCategoryAndGem(Node* parent, Vec2 position, const HistoryGoods& item) {
    parent->addChild(itemRow(position, LL("labtype"), item.GetAttributeInfo()));
    // An id of 0 means no gem, and no second row is added. The gem is built as an item only to get
    // its name.
    if (const int gem = item.getStoneID())
        parent->addChild(itemRow(position - Vec2{0, 22}, LL("labenchant"), HistoryGoods(gem).GetGoodsName(0),
                                 Colors::LightRed));
}

Node* qualityGlow(Vec2 position, int quality) {
    return screenEffect("special_eff", formatText("q%d", quality), position);
}

Sprite* largeStar(Vec2 position, int starLevel) {
    return sharedPicture(formatText(kLargeGoods.star, starLevel), position);
}
