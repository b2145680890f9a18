/*
 * Builds a shaded layer with two lists, the wars of a city on the left and the players of a server
 * reply on the right. `open` passes both inputs on to `init`, which turns them into rows once; the
 * lists' callbacks hold copies of those rows, so they need nothing of `init` later. A tap on a war
 * leads on to the deployment for it, while a player's row shows a name and a figure and takes no
 * tap.
 */
#include "ui/citywar/map/CityInfoLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

namespace {

// With shifts of -175 and 175 the 290 wide lists span -320 to -30 and 30 to 320 around the middle,
// which leaves a gap of 60.
ListShape occupantsShape(float fromMiddle) {
    return {.view = {screenMiddle().x - 145 + fromMiddle, screenMiddle().y - 180, 290, 350},
            .tile = {290, 70}};
}

Node* addOccupantRow(Node& tile, const std::string& name) {
    Node* const row = addTo(&tile, sharedPicture("new_ui/battle/battle_phb2.png", {145, 35}));
    row->addChild(textAt(middleOf(*row), name, {.size = 16, .color = Colors::DarkRed}));
    return row;
}

}  // namespace

void CityInfoLayer::open(const std::map<int, int>& wars, const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<CityInfoLayer>(wars, result));
}

bool CityInfoLayer::init(const std::map<int, int>& wars, const Json::Value& result) {
    if (!VxLayer::init()) return false;
    addShade(this);

    // An id without a row in `warMap` is dropped here, so the list counts `rows` and not `wars`;
    // otherwise an index could run past the end.
    std::vector<const NetWarInfo*> rows;
    for (const auto& [warId, present] : wars)
        if (const NetWarInfo* const war = qmData->warMap.row(warId)) rows.push_back(war);
    addChild(ListView::create(occupantsShape(-175), static_cast<int>(rows.size()),
                              [this, rows](Node& tile, int index) {
                                  const NetWarInfo& war = *rows[static_cast<size_t>(index)];
                                  Node* const row = addOccupantRow(tile, war.name);
                                  // The id is copied because the tap comes long after this tile
                                  // was filled.
                                  onTap(row, [this, row, warId = war.warId] {
                                      pressBounce(row, [this, warId] {
                                          playSound(Button::kClick);
                                          openDeployment(BattleModes::CityWarPlayer, warId, 0, this);
                                      });
                                  });
                              }));

    const std::vector<RankEntry> users = RankEntry::listOf(memberOf(result, "users"));
    addChild(
        ListView::create(occupantsShape(175), static_cast<int>(users.size()), [users](Node& tile, int index) {
            const RankEntry& user = users[static_cast<size_t>(index)];
            Node* const row = addOccupantRow(tile, user.name);
            row->addChild(Figure::create(middleOf(*row) + Vec2{-80, 2})->show(user.outfit));
        }));
    addChild(closeButton({fullSize().width - 20, fullSize().height - 20}, this), 2);
    return true;
}
