/*
 * Lays out the arena's main screen once from PVPData and leads from there to its other layers. The
 * line of entries and the refresh button are the parts that change, and updateSate() sets both
 * from PVPData. A refresh passes through callBackRefresh() for the price, a confirming pop-up, and
 * sendRefreshPVP(), whose reply updates PVPData before the screen reads it again.
 */
#include "ui/arena/PVPHomeLayer.h"

#include "app/Pictures.h"
#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "net/screens/PVPData.h"
#include "ui/arena/PVPActorSprite.h"
#include "ui/arena/PVPArrayLayer.h"
#include "ui/arena/PVPGainGeneralsLayer.h"
#include "ui/arena/PVPRankLayer.h"
#include "ui/arena/PVPReplayLayer.h"
#include "ui/arena/PVPRewardLayer.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

PVPHomeLayer* PVPHomeLayer::create() {
    return makeInit<PVPHomeLayer>();
}

bool PVPHomeLayer::init() {
    if (!VxLayer::init()) return false;
    removeLoading();
    const Vec2 middle = screenMiddle();
    addShade(this);
    addChild(sharedPicture("new_ui/pvp/pvp_bg1.png", middle + Vec2{0, 3}));
    addChild(sharedPicture("new_ui/pvp/pvp_bg2.png", middle + Vec2{0, -13}));
    addRank();
    addOpponents();
    entries_ = addTo(this, textAt(middle + Vec2{0, -88}, "",
                                  {.size = 16, .color = kYellow, .outline = RulesPage::kOutline}));
    addButtons();
    // Needs both entries_ and refresh_, so it can only follow the text above and addButtons().
    updateSate();
    atDayEnd(this);
    return true;
}

void PVPHomeLayer::addRank() {
    constexpr int kDigitStyle = 11;
    Sprite* const caption =
        addTo(this, sharedPicture("new_ui/pvp/pvp_txt1.png", screenMiddle() + Vec2{-234, 112}));
    const auto [width, height] = caption->contentSize();
    // Placed from the caption's measured size, so the digits follow the picture whatever its
    // width.
    addTo(caption, numberSprite(PVPData::getInstance()->RandID, false, kDigitStyle))
        ->setPosition(width + 10, height / 2);
}

void PVPHomeLayer::addOpponents() {
    const auto& opponents = PVPData::getInstance()->opponents;
    auto next = opponents.begin();
    // Places are filled in the order centre, left, right. With two opponents the right one becomes
    // an empty seat, since a null record is passed on; a fourth opponent would not be shown.
    for (const Vec2 place : {Vec2{0, 78}, Vec2{-180, 12}, Vec2{180, 12}})
        addChild(PVPActorSprite::create(screenMiddle() + place,
                                        next != opponents.end() ? (next++)->second : nullptr, true));
}

void PVPHomeLayer::addButtons() {
    const Vec2 middle = screenMiddle();
    const auto add = [&](int picture, Vec2 place, Pressed pressed) {
        return addTo(this, pictureButton(formatText("new_ui/pvp/pvp_ban%d.png", picture), middle + place,
                                         std::move(pressed), {.grey = true}));
    };
    add(1, {-243, -139}, [this] { addChild(PVPArrayLayer::create(PVPData::kDefence, true)); });
    add(4, {-165, -139}, [this] { askForRanking(); });
    add(3, {165, -139}, [this] { addChild(PVPRewardLayer::create()); });
    // The server keeps no replays.
    add(2, {243, -139}, [this] { addChild(PVPReplayLayer::create()); })->setEnabled(false);
    // Opened through the SceneHandler, unlike the layers above, which become children of this one.
    add(6, {245, 105}, [] { SceneHandler::getInstance()->addFuncLayer(PVPGainGeneralsLayer::create()); });
    refresh_ = addTo(this, plateButton(3, middle + Vec2{0, -125}, [this] { callBackRefresh(); },
                                       {.caption = "new_ui/img_text/imgtxt2_9.png",
                                        .heldCaption = "new_ui/img_text/imgtxt2_10.png",
                                        .grey = true}));
    addChild(closeButton(middle + Vec2{290, 165}, this));
}

void PVPHomeLayer::updateSate() {
    const PVPData& arena = *PVPData::getInstance();
    entries_->setText(formatText(LL("pvpentertimes"), arena.EntryTimes, arena.MaxTimes));
    // A new set can be bought only once EntryTimes is down to 0.
    refresh_->setEnabled(arena.EntryTimes < 1);
}

void PVPHomeLayer::askForRanking() {
    // The ranking layer is built from the reply, so nothing opens until that arrives.
    Ask(this, "PVPRank").then([this](const Json::Value& result) { addChild(PVPRankLayer::create(result)); });
}

void PVPHomeLayer::callBackRefresh() {
    const int price = PVPData::getInstance()->RefreshJade;
    // Exactly the price is enough. This only decides between pop-up and toast; the request goes
    // out after the player confirms.
    if (history->jade >= price)
        PopLayer::open(PopType::ArenaRefresh, this,
                       {.value = price, .confirmed = [this] { sendRefreshPVP(); }});
    else
        refuseWith(LL("gouyubuzu"));
}

void PVPHomeLayer::sendRefreshPVP() {
    Ask(this, "refreshPVPNum").spends().then(unlessBlank([this](const Json::Value& result) {
        // The jade is taken from the reply rather than worked out here from the price.
        takeMember(history->jade, result, "jade");
        PVPData::getInstance()->pvpSucceedJson(result);
        // Only after pvpSucceedJson(), because it reads the counts from PVPData; the title bar
        // likewise waits until the jade is set.
        updateSate();
        updateTitleBar();
    }));
}
