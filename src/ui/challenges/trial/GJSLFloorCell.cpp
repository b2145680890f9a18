/*
 * Draws the two main pictures of a cell in the list of floors: the group itself and the player who
 * first cleared it. The group's picture carries its range of floors and one mark that depends on
 * its state. The killer's picture is a dais with figure, level, VIP badge, name and clan. Both
 * functions return a new sprite and leave it to the caller to add it to a parent.
 */
#include "ui/challenges/trial/GJSLFloorCell.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"

using namespace engine;

static TextLook floorText(Color color, Vec2 anchor = Anchors::Middle) {
    return {.size = 16, .color = color, .anchor = anchor, .outline = Colors::Black};
}

Sprite* floorGroupPicture(const FloorData& group, Vec2 position) {
    Sprite* const picture = sharedPicture(formatText("new_ui/zmzy/gj_jd%d.png", group.row->img), position);
    const int first = group.firstFloor(), last = group.lastFloor();
    picture->addChild(
        textAt({36, 16}, formatText("%d-%d", first, last), {.size = 14, .outline = Colors::Black}));
    switch (group.state()) {
        case FloorData::State::Cleared:
            picture->addChild(sharedPicture("new_ui/zmzy/gj_icon3.png", {36, 60}));
            break;
        case FloorData::State::Current:
            // Progress is counted within the group: for floors 6 to 10 with 7 cleared, it reads 7
            // - 6 + 1 = 2 of 10 - 6 + 1 = 5.
            picture->addChild(textAt({36, 60},
                                     formatText("%d/%d", group.floorsCleared - first + 1, last - first + 1),
                                     floorText(Colors::Yellow)));
            break;
        case FloorData::State::Locked:
            // The greying runs before the icon is added, so the icon is not yet among the children
            // at that point.
            addSpriteGray(picture);
            picture->addChild(sharedPicture("new_ui/zmzy/gj_icon4.png", {36, 96}));
    }
    return picture;
}

static void addClanOfKiller(Node* dais, const std::string& clan) {
    constexpr Color kClanColor{255, 166, 77};
    constexpr Vec2 kMiddle{25, -20};
    // A killer without a clan gets a fixed text in the same place, with no icon.
    if (clan.empty()) return dais->addChild(textAt(kMiddle, LL("gjslkillnoguild"), floorText(kClanColor)));
    Sprite* const icon = addTo(dais, sharedPicture("new_ui/zmzy/gj_icon1.png", kMiddle, Anchors::Right));
    Label* const name = addTo(dais, textAt(kMiddle, clan, floorText(kClanColor, Anchors::Left)));
    // Icon and name meet at one x, the icon to its left and the name to its right, and that x is
    // moved until the pair is centred. An icon 20 wide and a name 60 wide meet at 25 + (20 - 60) /
    // 2 = 5, so they span -15 to 65, with 25 in the middle.
    const float joint = kMiddle.x + (icon->contentSize().width - name->contentSize().width) / 2;
    icon->setPositionX(joint);
    name->setPositionX(joint);
}

Sprite* firstKillerPicture(const GJSLKiller& killer, Vec2 position) {
    const RankEntry& player = killer.player;
    Sprite* const dais = sharedPicture("new_ui/battle/battle_bg2.png", position);
    dais->addChild(Figure::create({33, 25})->show(player.outfit));
    dais->addChild(textAt({40, 45}, std::to_string(player.level), floorText(Colors::Yellow, Anchors::Left)));
    showVipBadge(addTo(dais, sharedPicture("new_ui/main/vip1_0.png", {25, 70})), player.vipLevel);
    // The quality is 0 until a reply sets it, so it is raised to 1 before the colour is looked up.
    dais->addChild(textAt({25, 0}, player.name, floorText(heroGradeColor(std::max(killer.quality, 1)))));
    addClanOfKiller(dais, killer.guildName);
    return dais;
}
