/*
 * Shows an arena's log as a list, one strip an event. filledLine splits an entry into coloured
 * pieces, and each becomes a label of its own.
 */
#include "ui/cityarena/CityPVPNewsLayer.h"

#include "base/JsonRead.h"
#include "ui/kit/FilledLine.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

CityPVPNewsLayer* CityPVPNewsLayer::create(const Json::Value& log) {
    return makeInit<CityPVPNewsLayer>(log);
}

bool CityPVPNewsLayer::init(const Json::Value& log) {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "img_ui/city/cz_bg4.png");
    // Copies the log, as rows may be filled after the caller's reply is gone.
    const auto fill = [log](Node& tile, int row) {
        Sprite* const strip = addTo(&tile, sharedPicture("img_ui/city/cz_bg5.png", middleOf(tile)));
        float x = 10;
        for (const TextPiece& piece : filledLine(log[row])) {
            const TextLook look{.size = 16, .color = piece.color, .anchor = Anchors::Left};
            // Each piece starts 2 past the end of the last: after one of width 40 at x = 10, the
            // next stands at 52.
            x += addTo(strip, textAt({x, middleOf(*strip).y}, piece.text, look))->contentSize().width + 2;
        }
    };
    panel->addChild(ListView::create({.view = {middleOf(*panel).x - 249, 54, 504, 270}, .tile = {504, 30}},
                                     static_cast<int>(listOf(log).size()), fill));
    panel->addChild(closeButton({553, 364}, this));
    return true;
}
