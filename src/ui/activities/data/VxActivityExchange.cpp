// The rows of the exchange shops.
#include <algorithm>

#include "base/JsonRead.h"
#include "ui/activities/data/VxActivity.h"

namespace {

// Ties a kind of shop to the server's name for it and to the goods id of its token.
struct ExchangeKindRow {
    int kind;
    const char* type;  // null when the server has no rows for it
    int token;
};
// Holds one row for each ExchangeKinds value. A new kind needs its row here, or its goods are
// skipped on loading and its token is 0.
constexpr ExchangeKindRow kExchangeKindRows[] = {
    {ExchangeKinds::General, "jjl", 2503}, {ExchangeKinds::Hero, "yxl", 2502},
    {ExchangeKinds::Merit, "gll", 2501},   {ExchangeKinds::Elite, "jhl", 2509},
    {ExchangeKinds::Clan, "zh", 2505},     {ExchangeKinds::Glory, "glory", 0},
    {ExchangeKinds::Flag, "flag", 2508},   {ExchangeKinds::ArmyUnits, nullptr, 2510},
    {ExchangeKinds::Tower, "fhys", 11839}};

// An unknown kind yields a row of zeros, whose type is null and token 0. Since General may share
// that kind number, callers look at type and token, not at kind.
ExchangeKindRow exchangeKindRow(int kind) {
    const auto* const row = std::ranges::find(kExchangeKindRows, kind, &ExchangeKindRow::kind);
    return row == std::end(kExchangeKindRows) ? ExchangeKindRow{} : *row;
}

}  // namespace

bool VxActivity::loadExchJson(const Json::Value& result) {
    for (const Json::Value& shop : listOf(memberOf(result, "arr")))
        for (const ExchangeKindRow& row : kExchangeKindRows) {
            // The null test has to come first, as the comparison needs a real string.
            if (!row.type || memberOf(shop, "type") != row.type) continue;
            std::map<int, ActExchElem>& rows = m_mExchGoods[row.kind];
            // Cleared only once the shop is matched, so rows gone from the server's list vanish
            // here too. A shop without goods still leaves its kind in the map and counts as
            // loaded.
            rows.clear();
            eachNumbered(memberOf(shop, "goods"),
                         [&rows](int id, const Json::Value& json) { rows[id].loadJson(id, json); });
        }
    return true;
}

int VxActivity::getMaterialId(int kind) {
    return exchangeKindRow(kind).token;
}

std::string VxActivity::getExchType(int kind) const {
    const char* const type = exchangeKindRow(kind).type;
    // For Hero this gives "yxl" once its shop was loaded; ArmyUnits has no type and stays empty,
    // though its token is 2510.
    return type && m_mExchGoods.contains(kind) ? type : "";
}
