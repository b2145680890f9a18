/*
 * Merges each batch of clans from the server into one list, matching them by number, and cuts that
 * list into pages.
 */
#include "ui/clans/list/ClanStore.h"

#include <algorithm>

#include "base/JsonRead.h"

void ClanStore::getElemData(const Json::Value& result) {
    for (const Json::Value& entry : listOf(memberOf(result, "guildList"))) {
        const Json::Value& number = memberOf(entry, "num");
        if (!number.isInt()) continue;
        ClanListElem* clan = find(number.asInt());
        // Adding an element may move the others, so a pointer from an earlier find() is no longer
        // good.
        if (!clan) clan = &clans_.emplace_back();
        clan->LoadJson(entry);
    }
    for (const Json::Value& number : listOf(memberOf(result, "apply")))
        if (ClanListElem* const clan = number.isInt() ? find(number.asInt()) : nullptr) clan->IsApply = true;

    const int total = intMember(result, "guildCount");
    // Rounds up and never gives 0: 0 or 10 clans make 1 page, 11 make 2.
    pageCount_ = (std::max(total, 1) - 1) / kPageSize + 1;
}

ClanListElem* ClanStore::find(int number) {
    const auto found = std::ranges::find(clans_, number, &ClanListElem::ClanId);
    return found == clans_.end() ? nullptr : &*found;
}

std::vector<ClanListElem> ClanStore::page(int page) const {
    if (!hasReceived(page)) return {};
    const auto first = clans_.begin() + page * kPageSize;
    return {first, first + std::min<ptrdiff_t>(kPageSize, clans_.end() - first)};
}
