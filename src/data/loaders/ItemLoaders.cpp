/*
 * Loads item types, items and external equipment. Besides filling the tables, it derives indexes:
 * getItemType numbers the equipment types for the job tables, and InitGoodAttrInfo sorts finished
 * items into lists by their traits.
 */
#include <algorithm>

#include "data/loaders/TableReader.h"

void ChessData::getItemType() {
    dic_itemType.clear();
    eachRow(readTable("dic_itemType"), ItemType::columns(), [&](ItemType row, const Json::Value&) {
        // Only types at position 1 or 2 are numbered, from 0 upwards in row order. getDicJobItem
        // later reads its columns from this index.
        if (row.itpos == 1 || row.itpos == 2)
            equipTypeIndex.emplace(static_cast<int>(equipTypeIndex.size()), row.itid);
        // Taken out first, since the row is moved in the next line.
        const int id = row.itid;
        dic_itemType.put(id, std::move(row));
    });
}

void ChessData::getDicItem() {
    using Row = GoodsItem;
    static constexpr Column<Row> columns[] = {
        {"good_id", to<&Row::goodId>},
        {"name", to<&Row::name>},
        {"image_id", to<&Row::imageId>},
        {"itid", to<&Row::itid>},
        {"typeid", to<&Row::typeId>},
        {"seid", to<&Row::seid>},
        {"se_seid", to<&Row::seSeid>},
        {"power", to<&Row::power>},
        {"price", to<&Row::price>},
        {"up_val", to<&Row::upVal>},
        {"ueid", to<&Row::ueid>},
        {"isOnlyOne", to<&Row::isOnlyOne>},
        {"isOnInlay", to<&Row::isOnInlay>},
        {"isSell", to<&Row::isSell>},
        {"ueid_txt", to<&Row::ueidTxt>},
        {"info", to<&Row::info>},
        {"suit_id", to<&Row::suitIds, cells::numberSet>},
        {"hid", to<&Row::heroIds, cells::numberSet>},
        {"no_hid", to<&Row::noHeroIds, cells::numberSet>},
        {"itid_xz", to<&Row::itidXz, cells::numberSet>},
    };
    const Json::Value rows = readTable("dic_item");
    // Without a usable table the items and the derived lists stay as they are.
    if (!rows.isArray()) return;
    fill<Row>(dic_item, rows, &Row::goodId, columns);
    InitGoodAttrInfo();
}

void ChessData::InitGoodAttrInfo() {
    for (auto& [id, item] : dic_item) {
        // Has to come first, as the weapon and armour tests below read goodsType.
        item.InitGoodsType();
        // Makes sure that seid has an entry for key 0: a missing one is added with the value 0, an
        // existing one keeps its value.
        const int trait = item.seid.try_emplace(0, 0).first->second;
        if (trait <= 0 && item.goodsType == kGoodsWeapon) plainType1Items.push_back(id);
        if (trait <= 0 && item.goodsType == kGoodsArmour) plainType2Items.push_back(id);
        if (item.isFashion()) fashionItems[id] = 1;
        // An item whose first entry has the key 0 is left out, just like one with an empty set.
        if (!item.itidXz.empty() && item.itidXz.begin()->first != 0) itidXzItems[id] = 1;
        if (item.ueid == 13) ueid13Items[id] = 13;
    }
}

void ChessData::getNetExternalEquip() {
    eachRow(readTable("net_external_equip"), NetExternalEquip::columns(),
            [&](NetExternalEquip row, const Json::Value&) {
                // The key is the id narrowed to 16 bits; up to 32767 both are the same.
                const int id = static_cast<int16_t>(row.equipId);
                net_external_equip.put(id, std::move(row));
            });
}
