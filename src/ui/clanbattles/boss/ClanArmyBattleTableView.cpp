/*
 * Lays out the boss stages in a sideways list and decides what a tap does. An open stage leads to
 * the deployment of troops, a closed one to a question and then a request to open it, and the
 * button on an open card to the damage ranking. stages_ backs all of this by index and keeps its
 * size after create(). An opened stage is marked there, the list is redrawn and the owner is told.
 */
#include "ui/clanbattles/boss/ClanArmyBattleTableView.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/MapDateInfo.h"
#include "net/Ask.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/clanbattles/boss/ClanArmyBattleCell.h"
#include "ui/clanbattles/boss/ClanTBHpLogTableView.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

static void addOpeningTerms(Sprite* panel, const NetWarInfo& war) {
    const auto [width, height] = panel->contentSize();
    panel->addChild(sharedPicture("new_ui/gh/gh_til14.png", {width / 2, height - 15}));
    panel->addChild(
        textAt({(width - 330) / 2, 234}, war.describe, {.anchor = Anchors::TopLeft, .box = {330, 0}}));
    Sprite* const box = addTo(panel, sharedPicture("new_ui/img_global/hero_bg4.png", {width / 2, 107}));
    box->addChild(textAt(middleOf(*box), formatText("%s %d", LL("huoyuedu"), war.active),
                         {.size = 16, .color = Colors::Yellow}));
}

ClanArmyBattleTableView* ClanArmyBattleTableView::create(const ClanRights& rights,
                                                         std::vector<ClanArmyBattleElem> stages,
                                                         EventDelegate* owner, std::string clanId) {
    ClanArmyBattleTableView* const row = make<ClanArmyBattleTableView>();
    // The fields are filled before the list is made, because its builder reads stages_.
    row->stages_ = std::move(stages);
    row->mayOpen_ = rights.contains(ClanRight::OpenStages);
    row->owner_ = owner;
    row->clanId_ = std::move(clanId);

    // Looks the stage up each time a tile is built, so that refresh() shows a stage opened
    // meanwhile.
    const auto fill = [row](Node& tile, int index) {
        const ClanArmyBattleElem& stage = row->stages_[static_cast<size_t>(index)];
        // The war is null for the closing card, but the button that calls this is put only on open
        // stages, and those have a war.
        const auto askRanking = [row, war = stage.war] { row->SendGainHpLogNetData(war->warId); };
        addTo(&tile, ClanArmyBattleCell::create(stage, askRanking))->setPosition(middleOf(tile));
    };
    row->list_ =
        addTo(row, ListView::create({.view = {40, 53, 520, 280}, .tile = {208, 280}, .sideways = true},
                                    static_cast<int>(row->stages_.size()), fill));
    row->list_->onTap = [row](int index) { row->tapStage(index); };

    constexpr const char* kArrow = "new_ui/img_global/turn_page.png";
    Sprite* const right = addTo(row, sharedPicture(kArrow, {580, 193}));
    right->setFlippedX(true);
    row->list_->setArrows(addTo(row, sharedPicture(kArrow, {20, 193})), right);
    return row;
}

void ClanArmyBattleTableView::tapStage(int index) {
    const Node* const tile = list_->tileAt(index);
    if (!tile) return;
    playSound(Button::kClick);
    pressBounce(tile->children().front().get(), [this, index] { choose(static_cast<size_t>(index)); });
}

void ClanArmyBattleTableView::choose(size_t index) {
    const ClanArmyBattleElem& stage = stages_[index];
    // The closing card has no war and ignores the tap. For the others the state comes first: the
    // right to open stages matters only while the stage is closed, and an open one asks for a
    // fight left instead.
    if (!stage.war) return;
    if (stage.EiIsOpen) {
        if (history->mapProgress->fightsLeft(*stage.war) < 1) return refuseWith(LL("gongjicsbz"));
        return openDeployment(BattleModes::ClanBoss, stage.war->warId);
    }
    if (!mayOpen_) return refuseWith(LL("zhiweibuzu"));
    PopLayer::open(PopType::ClanBossQuestion, this,
                   {.fill = [&stage](Sprite* panel) { addOpeningTerms(panel, *stage.war); },
                    .confirmed = [this, index] { SendOpenWarNetData(index); }});
}

void ClanArmyBattleTableView::SendOpenWarNetData(size_t index) {
    Ask(this, "openGuildWar", SignedRequest().add("warID", stages_[index].war->warId).addToken())
        .spends()
        .then([this, index](const Json::Value& result) {
            // Without a numeric "active" in the reply the stage stays closed and the owner hears
            // nothing.
            if (!result["active"].isNumeric()) return;
            // The health needs no change: a closed stage already carries the table's full bossHp
            // as its current value.
            stages_[index].EiIsOpen = true;
            list_->refresh();
            owner_->updateShow(0);
        });
}

void ClanArmyBattleTableView::SendGainHpLogNetData(int warId) {
    Ask(this, "getGuildWarRank", SignedRequest().add("guildID", clanId_).add("warID", warId).addToken())
        .then([](const Json::Value& result) {
            SceneHandler::getInstance()->addFuncLayer(ClanTBHpLogTableView::create(result));
        });
}
