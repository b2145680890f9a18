/*
 * Shows one activity war in a dialog and leads from there into its battle. The static opener looks
 * up the war's row and hands it to init, which builds the picture, the texts, the terms and the
 * reward tiles from it. The send button first checks the attempts left, then opens either the
 * stage pages or the deployment directly. Both ways receive this layer as their delegate, and its
 * ChildCloseLayer starts the battle.
 */
#include "ui/activities/wars/ActSceneLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/wars/MapDateInfo.h"
#include "ui/activities/wars/NetWarRewardShow.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/KeyValueRow.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

constexpr float kActSceneTextX = 225;

}  // namespace

void ActSceneLayer::open(int warId) {
    if (const NetWarInfo* const war = qmData->warMap.row(warId))
        SceneHandler::getInstance()->addFuncLayer(makeInit<ActSceneLayer>(*war));
}

bool ActSceneLayer::init(const NetWarInfo& war) {
    if (!VxLayer::init()) return false;
    // Keeps the address of the table's row, not a copy, so the row must outlive the layer. It has
    // to be set before addTerms, which reads it.
    war_ = &war;
    Sprite* const panel = addPanel(this, "new_ui/battle/fb_bg1.png");
    panel->addChild(sharedPicture(formatText("img_ui/heroz/icon_fb%d.png", war.img),
                                  {0, panel->contentSize().height}, Anchors::TopLeft));
    panel->addChild(textAt({kActSceneTextX, 238}, formatText("%s %s", war.name, war.levelText),
                           {.color = Colors::DarkRed, .anchor = Anchors::Left}));
    constexpr Size kAboveTheTerms{312, 42};
    panel->addChild(
        textAt({kActSceneTextX, 224}, war.describe,
               {.size = 16, .color = Colors::Yellow, .anchor = Anchors::TopLeft, .box = kAboveTheTerms}));
    addTerms(panel);
    // The position is a tile's middle, so half its size is added: left edges fall at 225, 281, 337
    // and so on, and the tops line up at 102.
    for (float x = kActSceneTextX; const auto& [goodsId, amount] : valueAt(qmData->net_war_good, war.warId)) {
        GoodsSprite* const tile = addTo(panel, GoodsSprite::create(goodsId, 1, 0.8f));
        const Vec2 half = middleOf(*tile->getBackSprite());
        tile->setPosition(x + half.x, 102 - half.y);
        x += 56;
    }
    addChild(closeButton(screenMiddle() + Vec2{285, 105}, this));
    addChild(pictureButton("new_ui/battle/battle_jdsz.png", screenMiddle() + Vec2{280, -80},
                           [this] { callBackSend(); }));
    return true;
}

void ActSceneLayer::addTerms(Node* panel) {
    const auto addLine = [panel](float y, const char* key, const std::string& value) {
        panel->addChild(KeyValueRow::create({kActSceneTextX, y}, LL(key), value,
                                            {.key = Colors::DarkRed, .value = Colors::Yellow, .gap = 8}));
    };
    // A war may have no scene row; its date line then keeps the caption with an empty value.
    const ActSceneInfo* const scene = qmData->actSceneMap.row(war_->warId);
    addLine(165, "actscenetimes",
            formatText("%d/%d", history->mapProgress->fightsLeft(*war_), war_->numberBattle));
    addLine(142, "sendtime1", scene ? formatText(LL("sendtime2"), scene->startDate, scene->endDate) : "");
    // Only a caption: the reward tiles that init adds next stand below it.
    addLine(119, "actreward", "");
}

void ActSceneLayer::callBackSend() {
    if (history->mapProgress->fightsLeft(*war_) < 1) return refuseWith(LL("dailytimeout"));
    // A war with stages needs one chosen first; without stages the deployment gets stage 0.
    if (war_->stage > 0)
        SceneHandler::getInstance()->addFuncLayer(NetWarRewardShow::create(*war_, this));
    else
        openDeployment(BattleModes::Activity, war_->warId, 0, this);
}

void ActSceneLayer::ChildCloseLayer(int) {
    enterBattle();
}
