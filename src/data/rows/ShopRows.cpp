/*
 * Maps the keys of the shop, currency, tavern, VIP and notice tables to row fields. Each
 * `columns()` hands out a span over its own static list, so nothing is copied and the entries
 * outlive the call. Key and member pointer stand together in an entry, so the entries need not
 * follow the order of the struct's fields.
 */
#include "data/rows/ShopRows.h"

#include "data/loaders/TableReader.h"

namespace {

// `real()` is asked only after `isNumber()` agrees, and other cells give 0. A result of 0
// therefore doesn't tell a missing price from a price of zero.
float price(const Cell& cell) {
    return cell.isNumber() ? cell.real() : 0;
}

}  // namespace

Columns<NetShopItem> NetShopItem::columns() {
    using Row = NetShopItem;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},       {"goodid", to<&Row::goodsId>}, {"money_type", to<&Row::moneyType>},
        {"price", to<&Row::price>}, {"val", to<&Row::val>},
    };
    return list;
}

Columns<NetGoldExchange> NetGoldExchange::columns() {
    using Row = NetGoldExchange;
    // `PubInvitePrice` is an alias of this type, so its rows share these keys.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"jade", to<&Row::jade>},
        {"gold", to<&Row::gold>},
    };
    return list;
}

Columns<PubPosition> PubPosition::columns() {
    using Row = PubPosition;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"point_x", to<&Row::pointX>},
        {"point_y", to<&Row::pointY>},
    };
    return list;
}

Columns<NetJadeCharge> NetJadeCharge::columns() {
    using Row = NetJadeCharge;
    // `price` here is the reader above, found because this struct has no member of that name; a
    // member called `price` would hide it.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"rmb", to<&Row::rmb>},
        {"jade", to<&Row::jade>},
        {"give_jade", to<&Row::giveJade>},
        {"first_jade", to<&Row::firstJade>},
        {"charge_id", to<&Row::chargeId, cells::ifText>},
        {"subject", to<&Row::subject, cells::ifText>},
        {"ios_productID", to<&Row::iosProductId, cells::ifText>},
        {"googlePrice", to<&Row::googlePrice, price>},
        {"googleID", to<&Row::googleId, cells::ifText>},
    };
    return list;
}

Columns<VipInfo> VipInfo::columns() {
    using Row = VipInfo;
    // `goods` fills a map from goods id to count, so an id has at most one entry in `items`.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"vip_info", to<&Row::vipInfo>},
        {"itemid", to<&Row::items, cells::goods>},
    };
    return list;
}

Columns<NoticeActOpen> NoticeActOpen::columns() {
    using Row = NoticeActOpen;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},      {"openid", to<&Row::openId>}, {"open_tpye", to<&Row::openType>},
        {"icon_hot", to<&Row::iconHot>}, {"txte_a", to<&Row::textA>},  {"txte_b", to<&Row::textB>},
    };
    return list;
}

Columns<PurchaseData> PurchaseData::columns() {
    using Row = PurchaseData;
    // `charge_id`, `subject` and `ios_productID` are also keys of NetJadeCharge, but there they go
    // through `ifText` and here they do not.
    static constexpr Column<Row> list[] = {
        {"price", to<&Row::price>}, {"charge_id", to<&Row::chargeId>},         {"subject", to<&Row::subject>},
        {"body", to<&Row::body>},   {"ios_productID", to<&Row::iosProductId>},
    };
    return list;
}

Columns<VipSysTem> VipSysTem::columns() {
    using Row = VipSysTem;
    static constexpr Column<Row> list[] = {
        {"viplv", to<&Row::vipLevel>},
        {"rmb", to<&Row::rmb>},
        {"exp_up", to<&Row::expUp>},
        {"pub_up", to<&Row::pubUp>},
        {"jjc_up", to<&Row::jjcUp>},
        {"task_up", to<&Row::taskUp>},
        {"vip_privilege", to<&Row::vipPrivilege>},
        {"vip_reward", to<&Row::vipReward, cells::goods>},
    };
    return list;
}

Columns<Net_load> Net_load::columns() {
    using Row = Net_load;
    // `info` is cut at '&' into a numbered map of texts, so a single text cannot contain that
    // sign.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img_bg", to<&Row::imgBg>},
        {"img_hero", to<&Row::imgHero>},
        {"info", to<&Row::info, cells::pieces<'&'>>},
    };
    return list;
}

Columns<SystemOpenItem> SystemOpenItem::columns() {
    using Row = SystemOpenItem;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id, cells::ifInteger>},
        {"open", to<&Row::open, cells::ifInteger>},
        {"name", to<&Row::name, cells::ifText>},
        {"info", to<&Row::info, cells::ifText>},
    };
    return list;
}
