/*
 * Serves the stronghold dialogs with table lookups, the state text, the claim request and the
 * goods panel.
 */
#include "ui/citywar/stronghold/StrongholdParts.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/BlankResult.h"
#include "ui/citywar/CityData.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/Gains.h"

using namespace engine;

const CityElem* cityOfStronghold(int warId) {
    const CityWarInfo* const stronghold = qmData->dic_stronghold_war.row(warId);
    const CountryMap* const world = stronghold ? qmData->dic_map.row(stronghold->worldId) : nullptr;
    return world ? world->cities.row(stronghold->cityId) : nullptr;
}

// The state's number is part of the text key, so state 2 looks up "citystatenotice2". A state
// without a text gives an empty string.
std::string strongholdStateText() {
    const CityData& cities = *CityData::getInstance();
    const char* const text =
        LL(formatText("citystatenotice%d", cities.CurWarData.CurState).c_str(), false, true);
    return text ? formatText(text, cities.CurWarData.PlayerName, cities.getTimeText()) : "";
}

void claimFromCity(Node* screen, const char* request, const SignedRequest& fields, Ask::Take shown) {
    Ask(screen, request, fields).spends().then(unlessBlank([screen, shown](const Json::Value& result) {
        // Must stay ahead of the test below, or goods already granted would be missing from the
        // player's state after the screen closed.
        applyGains(nullptr, result);
        if (screen->isRunning()) shown(result);
    }));
}

TextLook cityText(Vec2 anchor, Color color) {
    return {.size = 16, .color = color, .anchor = anchor, .outline = {165, 131, 94}};
}

Node* addGoodsPanel(Node* dialog, const char* picture, const std::map<int, int>& goods) {
    constexpr float kPitch = 72;
    Node* const panel = addPanel(dialog, picture);
    // Centres the row: three goods start at -72 and stand at -72, 0 and 72. The size is cast
    // before the subtraction, as an unsigned 1 - 3 would wrap.
    Vec2 place = middleOf(*panel) + Vec2{kPitch * (1 - static_cast<float>(goods.size())) / 2, 42};
    for (const auto& [goodsId, count] : goods) {
        addTo(panel, GoodsSprite::create(goodsId, count, 1))->setPosition(place);
        place.x += kPitch;
    }
    panel->addChild(closeButton({375, 240}, dialog));
    return panel;
}
