/*
 * Describes how the tables for item categories, strengthening, crafting, chests and the handbook
 * fill their rows. Most columns map one cell to one member, but a recipe reads a single cell into
 * three members, each with a different shape. The handbook has one row type for two tables, and
 * its two lists put the same "id" column into different members. Long descriptions pass through a
 * helper that restores their line breaks.
 */
#include "data/rows/ItemRows.h"

#include "data/loaders/TableReader.h"

namespace {

// "first&second" becomes two lines. Each "&" is replaced by exactly one character, so the text has
// the same length when it is cut.
std::string withLineFeeds(const Cell& cell) {
    // A copy of its own, because the replacement below works in place and must not touch the cell.
    std::string text(cell.text());
    std::replace(text.begin(), text.end(), '&', '\n');
    // Builds a new string, so the result doesn't depend on the local text, which ends with this
    // function.
    return std::string(cutText(text, 399));
}

}  // namespace

Columns<ItemType> ItemType::columns() {
    using Row = ItemType;
    static constexpr Column<Row> list[] = {
        {"itid", to<&Row::itid>},
        {"typeid", to<&Row::typeId>},
        {"itfun", to<&Row::itfun>},
        {"itpos", to<&Row::itpos>},
        {"itname", to<&Row::itname, cells::shortText<40>>},
    };
    return list;
}

Columns<StrengthenConsume> StrengthenConsume::columns() {
    using Row = StrengthenConsume;
    static constexpr Column<Row> list[] = {
        {"level", to<&Row::level>},
        {"money", to<&Row::money>},
        {"special_goods", to<&Row::specialGoods>},
        {"quality", to<&Row::quality>},
        {"gem_num", to<&Row::gemNum>},
        {"success_rate", to<&Row::successRate>},
        {"atk_num", to<&Row::atkNum>},
        {"def_num", to<&Row::defNum>},
        {"money_sum", to<&Row::moneySum>},
        {"gem_sum", to<&Row::gemSum>},
    };
    return list;
}

Columns<ItemClass> ItemClass::columns() {
    using Row = ItemClass;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"name", to<&Row::name, cells::shortText<40>>},
    };
    return list;
}

Columns<TreasureInfo> TreasureInfo::columns() {
    using Row = TreasureInfo;
    // Only the second and third method turn "&" into line feeds; the first is stored without that
    // step.
    static constexpr Column<Row> list[] = {
        {"good_id", to<&Row::goodId>},
        {"artifact", to<&Row::artifact>},
        {"typeid", to<&Row::typeId>},
        {"good_name", to<&Row::goodName, cells::shortText<40>>},
        {"obtain_method1", to<&Row::obtainMethod1, cells::shortText<400>>},
        {"obtain_method2", to<&Row::obtainMethod2, withLineFeeds>},
        {"obtain_method3", to<&Row::obtainMethod3, withLineFeeds>},
    };
    return list;
}

Columns<NetMergeType> NetMergeType::columns() {
    using Row = NetMergeType;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img", to<&Row::img>},
        {"type", to<&Row::type, cells::ifInteger>},
        {"name", to<&Row::name>},
    };
    return list;
}

Columns<NetMergeData> NetMergeData::columns() {
    using Row = NetMergeData;
    // "itemid" is listed three times on purpose, once for each use of the same cell. With 2 of
    // item 5001 and then 3 of item 40, materials is {5001: 2, 40: 3}, materialOrder is {0: 5001,
    // 1: 40} and materialPairs is {0: {0: 5001, 1: 2}, 1: {0: 40, 1: 3}}. The map by goods id
    // can't keep the written order, so the other two carry it. A change to the cell's format has
    // to suit all three converters.
    static constexpr Column<Row> list[] = {
        {"good_id", to<&Row::goodId>},
        {"type", to<&Row::type>},
        {"num", to<&Row::num>},
        {"gold", to<&Row::gold>},
        {"barrage", to<&Row::barrage>},
        {"itemid", to<&Row::materials, cells::goods>},
        {"itemid", to<&Row::materialOrder, cells::goodsOrder>},
        {"itemid", to<&Row::materialPairs, cells::pairs>},
        {"describe", to<&Row::describe>},
    };
    return list;
}

Columns<FmStoneSuit> FmStoneSuit::columns() {
    using Row = FmStoneSuit;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"item_need", to<&Row::itemNeed>},
        {"seid", to<&Row::seid>},
        {"hid", to<&Row::hid>},
        {"seid_delete", to<&Row::seidDelete>},
        {"seid_add", to<&Row::seidAdd>},
        {"seid_exclusive", to<&Row::seidExclusive>},
    };
    return list;
}

Columns<SpecialBox> SpecialBox::columns() {
    using Row = SpecialBox;
    // Here "itemid" becomes groups of numbers and not a map from goods to counts as in the
    // recipes, so the two can't share code that reads the result.
    static constexpr Column<Row> list[] = {
        {"good_id", to<&Row::goodId>},
        {"type", to<&Row::type>},
        {"name", to<&Row::name>},
        {"itemid", to<&Row::rewards>},
    };
    return list;
}

Columns<HandBookType> HandBookType::forcesColumns() {
    using Row = HandBookType;
    // "id" goes to key and the member id gets no column. setPosition writes key as well, so
    // whichever of the two runs last decides it.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::key, cells::ifInteger>},
        {"forces_id", to<&Row::aux, cells::ifInteger>},
        {"name", to<&Row::name, cells::ifText>},
    };
    return list;
}

Columns<HandBookType> HandBookType::imgbookColumns() {
    using Row = HandBookType;
    // "id" goes to the member id here, which leaves key to setPosition: a row at position 3 with
    // "id" 7 has key 3 and id 7. aux holds the picture, where the forces list puts the power.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id, cells::ifInteger>},
        {"img", to<&Row::aux, cells::ifInteger>},
        {"name", to<&Row::name, cells::ifText>},
    };
    return list;
}
