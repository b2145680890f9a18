#include <algorithm>

#include "data/loaders/TableReader.h"

void ChessData::getNetHerozPrice() {
    const Json::Value rows = readTable("net_heroz_price");
    if (!rows.isArray()) return;
    fillValues(net_heroz_price, rows, "id", "jade");
    int last = 0;
    for (const Json::Value& cells : rows) last = std::max(last, Cell(cells, "id").number());
    net_heroz_price[0] = last;
}

void ChessData::getPayItems() {
    const Json::Value rows = readTable("qmpay");
    fill(qmpay, rows, &PurchaseData::chargeId);
    for (const Json::Value& cells : rows) payOrder.emplace_back(Cell(cells, "charge_id").text());
}
