// What the screens of a clan's battles share.
#pragma once
#include <json/json.h>

#include <utility>
#include <vector>

#include "ui/items/RulesPage.h"

inline constexpr TextLook kClanNote{.size = 16, .outline = RulesPage::kOutline};

/// Goods ids with their counts.
using GoodsSums = std::vector<std::pair<int, int>>;
/// One entry for each known id of a reply's list, in the order in which they first appear.
GoodsSums summedGoods(const Json::Value& list);

/// Gives the last text of a page wider lines.
void spreadLines(TextPage& page, engine::Label* last);
