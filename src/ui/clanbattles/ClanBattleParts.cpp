/*
 * Adds up goods lists and widens the lines of a page's last text.
 */
#include "ui/clanbattles/ClanBattleParts.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "model/Arithmetic.h"
#include "model/goods/HistoryGoods.h"
#include "ui/kit/pages/TextPage.h"

GoodsSums summedGoods(const Json::Value& list) {
    GoodsSums sums;
    for (const Json::Value& entry : listOf(list)) {
        const int goodsId = intMember(entry, "goodID"), count = intMember(entry, "count");
        // An id seen before adds to its entry: (7,2), (9,1), (7,3) give (7,5), (9,1). Unknown ids
        // are skipped.
        if (const auto sum = std::ranges::find(sums, goodsId, &GoodsSums::value_type::first);
            sum != sums.end())
            sum->second = saturated(int64_t{sum->second} + count);
        else if (HistoryGoods(goodsId).isGoods())
            sums.emplace_back(goodsId, count);
    }
    return sums;
}

void spreadLines(TextPage& page, engine::Label* last) {
    // Measured before the line height changes; the page then grows by the difference.
    const float height = last->contentSize().height;
    last->setLineHeight(24);
    page.addGap(last->contentSize().height - height);
}
