/*
 * Turns the server's answers about the tavern into guests, soul box and prizes for the layers to
 * show. Only takeTavernGoods() changes the player's holdings; the others just read.
 */
#include "ui/draws/Tavern.h"

#include <algorithm>

#include "base/Dice.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/unit/ActorName.h"
#include "ui/kit/Gains.h"

std::string DrinkerItem::name() const {
    // Hero ids count from 1 and table rows from 0, so hero 7 is row 6.
    ActorAttr* const hero = heroId > 0 ? qmData->dic_hero.row(heroId - 1) : nullptr;
    return hero ? std::string(getActorName(*hero)) : "";
}

std::vector<DrinkerItem> seatGuests(const Json::Value& result, bool vip) {
    constexpr int kFirstCommonPlace = 5;
    std::vector<int> places;
    // In a table of 12 places a VIP's guests may sit at 1 to 12, others at 5 to 12.
    for (const auto& [id, row] : qmData->net_pub_position)
        if (id >= (vip ? 1 : kFirstCommonPlace) && id <= qmData->net_pub_position.size())
            places.push_back(id);

    std::vector<DrinkerItem> guests;
    eachNumbered(memberOf(result, "heros"), [&guests](int key, const Json::Value& json) {
        DrinkerItem guest{.keyId = key};
        takeMember(guest.heroId, json, "hid");
        guest.isSell = flagMember(json, "isBuy");
        if (key > 0) guests.push_back(guest);
    });
    // Sorted before the cut, so that the guests with the highest keys are the ones left out when
    // places run short.
    std::ranges::sort(guests, {}, &DrinkerItem::keyId);
    guests.resize(std::min(guests.size(), places.size()));
    for (DrinkerItem& guest : guests) {
        // A drawn place is erased, so no two guests share one. The cut above ensures that a place
        // is left for each guest.
        const auto place = places.begin() + Dice::below(static_cast<int>(places.size()));
        guest.posIndex = *place;
        places.erase(place);
    }
    return guests;
}

bool SoulBoxInfo::loadJson(const Json::Value& result) {
    const Json::Value& box = memberOf(result, "soulBox");
    if (!box.isObject() || box.empty()) return false;
    takeMember(price, box, "price");
    takeMember(content, box, "timeStr");
    takeMember(news, box, "soulBoxStr");
    const auto featured = [&box](const char* list, const char* key) {
        std::vector<int> ids;
        // Entries without an integer id are skipped.
        for (const Json::Value& entry : listOf(box[list]))
            if (const Json::Value& id = memberOf(entry, key); id.isInt()) ids.push_back(id.asInt());
        return ids;
    };
    heroes = featured("mainHotspot", "heroID");
    goods = featured("viceHotspot", "goodID");
    return true;
}

std::vector<Prize> takeTavernGoods(const Json::Value& result) {
    takeGains(result);
    return readPrizes(memberOf(result, "goods"));
}
