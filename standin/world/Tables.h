// The tables of the sample game, as the server reads them.
#pragma once
#include <json/json.h>

#include <list>
#include <map>
#include <string>
#include <vector>

#include "model/goods/GoodsIds.h"

/// Goods id → count.
using Goods = std::map<int, int>;
constexpr int kJade = GoodsIds::Jade, kGold = GoodsIds::Gold, kStrengtheningStones = GoodsIds::ImprovedStone,
              kSweepTicket = GoodsIds::SweepTicket;

class Tables {
public:
    /// What the files of the tables hold, by the tables' names.
    using Texts = std::map<std::string, std::string>;
    static Texts textsIn(const std::string& dataFolder);

    explicit Tables(const Texts& texts) { change(texts); }
    explicit Tables(const std::string& dataFolder) : Tables(textsIn(dataFolder)) {}
    /// An empty text takes a table away. Rows found before stay as they are, since open orders refer to some.
    void change(const Texts& changed);

    /// All rows; none when there is no such table. While a journal is done again they are those of its time,
    /// and may lack newer columns.
    const Json::Value& rows(const std::string& table) const;
    /// The first row with the value under the key, or null.
    const Json::Value& row(const std::string& table, const char* key, int value) const;

    const Json::Value& item(int goodsId) const { return row("dic_item", "good_id", goodsId); }
    /// The "itpos" of the item's category.
    int slotOf(int goodsId) const {
        return row("dic_itemType", "itid", item(goodsId)["itid"].asInt())["itpos"].asInt();
    }

    /// The column of "net_jade_charge" in whose money the build pays.
    const char* currency = "rmb";

private:
    struct Table {
        std::string text;  // until its first use, since reading them all takes long
        Json::Value rows;
        std::map<std::string, std::map<int, const Json::Value*>> indexes;  // by key
    };
    Table& read(const std::string& table) const;

    mutable std::map<std::string, Table> tables_;
    std::list<Json::Value> changed_;  // as they were
};

/// The numbers of a text such as "1,12|3".
std::vector<int> numbersOf(const Json::Value& text);
/// The goods of a text such as "2001,3|10001,200".
Goods goodsOf(const Json::Value& text);
void addTo(Goods& goods, const Goods& more);

/// As replies list goods, with "goodID" and "count".
Json::Value goodsEntry(int goodsId, int count);
Json::Value goodsEntries(const Goods& goods);
