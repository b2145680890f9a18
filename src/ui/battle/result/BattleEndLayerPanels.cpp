// The panels of victory and of defeat.
#include "app/ChessViewTool.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/GuideTool.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/draws/PubDrinkLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitRow.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/shops/GoodsExchLayer.h"

using namespace engine;

namespace {

constexpr const char* kBackPicture = "new_ui/battle/battle_xyb1.png";

// --- Title

void addStars(Node* board, int earned) {
    // The delays lie 0.32 seconds apart and a star grows for 0.16, so each star is at full size
    // before the next appears.
    constexpr struct {
        const char* picture;
        Vec2 position;
        float delay;
    } kStars[] = {{"new_ui/battle/st1.png", {189, 333}, 0.16f},
                  {"new_ui/battle/st2.png", {272, 344}, 0.48f},
                  {"new_ui/battle/st1.png", {355, 333}, 0.8f}};
    for (int number = 1; const auto& [picture, position, seconds] : kStars) {
        Sprite* const star = addTo(board, sharedPicture(picture, position));
        // The third star is the first one's picture, mirrored.
        star->setFlippedX(number == 3);
        // At least one star keeps its colour: 0 earned counts as 1, and with 2 earned just the
        // third turns grey.
        if (number > std::max(earned, 1)) addSpriteGray(star);
        star->setScale(0.1f);
        // Hidden until its delay is over, or a tiny star would be seen waiting at a tenth of its
        // size.
        star->setVisible(false);
        star->runAction(sequence({delay(seconds), show(), scaleTo(0.16f, 1)}));
        ++number;
    }
}

void addTitle(Node* board, const BattleReport& report) {
    board->addChild(screenEffect("icon_eff", "war_tx1", {272, 333}));
    if (report.rules.title == ModeRules::Title::Stars) return addStars(board, report.stars);
    // A lost battle can get here, because a defeat that pays is applied as a victory by
    // warOutcome. It then shows the ceasefire picture, unless the mode shows stars, which return
    // above.
    const bool ceasefire = report.lost || report.rules.title == ModeRules::Title::Ceasefire;
    board->addChild(
        sharedPicture(ceasefire ? "new_ui/battle/war_sl2.png" : "new_ui/battle/war_sl1.png", {272, 344}));
}

void addScoreLine(Node* board, const BattleReport& report, const BattleOutcome& outcome) {
    Sprite* const band = addTo(board, sharedPicture("new_ui/battle/result_bg1.png", {272, 281}));
    const auto write = [band](float x, const std::string& text) {
        band->addChild(textAt({x, 35}, text, {.size = 16, .color = {153, 51, 0}, .anchor = Anchors::Left}));
    };
    const auto figure = [](const char* key, int number) { return LL(key) + std::to_string(number); };
    // The two damage lines return at once and show no gold. The other cases fall out of the switch
    // to the coin below, and a floor whose war has no row shows the gold alone.
    switch (report.rules.scoreLine) {
        case ModeRules::ScoreLine::BossDamage:
            write(46, figure("dslsx", history->armyBossBattle->GetAllEnemyGainHp()));
            return write(225, figure("bencijifen", outcome.score));
        case ModeRules::ScoreLine::EliteDamage:
            return write(160, figure("dslsx", report.eliteDamage));
        case ModeRules::ScoreLine::Floor:
            if (const GJSLWarInfo* war = qmData->net_proving_war.row(report.warId))
                write(46, figure("gjslendcurfloor", war->floor));
            break;
        case ModeRules::ScoreLine::Score:
            write(46, figure("bencijifen", outcome.score));
    }
    const Sprite* const coin = addTo(band, sharedPicture("new_ui/img_global/icon_gb.png", {216, 35}));
    write(216 + coin->contentSize().width, IntToString_Sign(outcome.gold));
}

// --- Heroes and rewards

Node* experienceLine(const HistoryActor& hero, bool gained, Vec2 position) {
    // Picks one of three lines: a picture for no experience, another picture for a hero whose
    // experience equals the figure in its level's row, else the war's experience as text. With 500
    // in the row, a hero at 500 gets the picture and one at 499 the text. The hero already holds
    // the values of the reply.
    if (!gained) return sharedPicture("new_ui/hero/hero_exp_txt2.png", position);
    const NetHeroLvUpExp* const level = qmData->net_hero_exp.row(levelOf(hero));
    if (level && hero.experience == level->exp)
        return sharedPicture("new_ui/hero/hero_exp_txt1.png", position);
    return textAt(position, formatText("%s+%d", LL("jingyan"), currentWar().exp),
                  {.size = 14, .color = Colors::Green, .outline = Colors::Black});
}

void fillCard(Node* card, const HistoryActor& hero, const BattleOutcome& outcome) {
    const Vec2 middle = middleOf(*card);
    card->addChild(Figure::create(middle + Vec2{0, 24}, {.action = "spc", .frame = 4})->show(hero));
    // Three things must hold: the reply doesn't deny experience, the mode records campaign
    // progress, and the war has an entry in the map progress.
    const bool gained = outcome.hasExp && ModeRules::current().progress == ModeRules::Progress::Campaign &&
                        history->mapProgress->getMapDateElem(history->battleWarId);
    card->addChild(experienceLine(hero, gained, {middle.x, -9}));
    Sprite* const badge =
        addTo(card, sharedPicture("new_ui/battle/result_lv_bg.png", {-4, 0}, Anchors::BottomLeft), 2);
    badge->addChild(textAt(middleOf(*badge), std::to_string(levelOf(hero)), {.size = 16}));
    // The set holds the server's hero ids, which are one above actorId: the hero with actorId 4 is
    // looked up as 5.
    if (outcome.hasExp && outcome.levelUps.contains(hero.actorId + 1))
        card->addChild(screenEffect("icon_eff", "war_tx2", middle));
}

// Lays out twelve places in two rows of six. Those beyond the player's units stay as grey frames,
// and units after the twelfth get no card.
void AddActorElem(Node* board, const BattleOutcome& outcome) {
    constexpr size_t kCards = 12, kInRow = 6;
    for (size_t i = 0; i < kCards; ++i) {
        // The division is done in whole numbers before the cast, to give the row. Card 7 is in
        // column 1 of row 1, at x = 72 + 80 = 152 and y = 206 - 80 = 126.
        const Vec2 place{72 + 80 * static_cast<float>(i % kInRow), 206 - 80 * static_cast<float>(i / kInRow)};
        Sprite* const card = addTo(board, sharedPicture("new_ui/battle/battle_bg2.png", place));
        if (i < history->ownList.size())
            fillCard(card, *history->ownList[i], outcome);
        else
            addSpriteGray(card);
    }
}

// Sets the rewards side by side from x = 71, each as far along as the widths before it demand, and
// then fits the row to the space left of the button given.
void AddGoodsElem(Node* board, const BattleOutcome& outcome, const Button& beside) {
    constexpr GoodsLook kRewardLook{.soulMark = "new_ui/hero/icon_soul.png"};
    Node* const row = addTo(board, Node::create());
    for (float x = 71; const auto& [goodsId, count] : outcome.rewards) {
        GoodsFace* const face = addTo(row, GoodsFace::create({x, 27}, kRewardLook)->show(goodsId, count));
        face->setAnchor(Anchors::BottomLeft);
        x += face->contentSize().width + 6;
    }
    // The limit lies 38 left of the button's position: 462 beside one at 500, 554 beside one at
    // 592.
    fitRow(row, beside.position().x - 38);
}

}  // namespace

// Must run before anything is added to board_. The node's origin is moved by half the design size
// from the middle of the screen, so positions on the board are design coordinates on a screen of
// any size.
void BattleEndLayer::addBoard() {
    addShade(this, 190);  // dark enough that the units on the field don't mix with the board's figures
    board_ = addTo(this, Node::create());
    const DSizeF design = ChessViewTool::kDesignSize;
    board_->setPosition(screenMiddle() - Vec2{design.width / 2, design.height / 2});
}

// Needs outcome_ filled by takeReply, as the score, the cards and the rewards are drawn from it.
void BattleEndLayer::SetWinShow() {
    constexpr int kVictorySound = 998, kTestServer = 2000;
    ChessPlayNetSound(kVictorySound);
    addBoard();
    addTitle(board_, *report_);
    addScoreLine(board_, *report_, outcome_);
    AddActorElem(board_, outcome_);
    board_->addChild(sharedPicture("new_ui/battle/battle_line3.png", {79, 89}, Anchors::TopLeft));

    // Follows the leftmost button of the bottom row, which bounds the rewards. The continue button
    // at 500 takes over from this one at 592 when the mode goes on.
    const Button* last = addTo(board_, pictureButton(kBackPicture, {592, 55}, [this] { clickBackMenu(); }));
    if (report_->result() == ModeRules::Result::ScoreRace && modConst->gameId == kTestServer)
        board_->addChild(
            textAt({10, 80}, outcome_.scoreText,
                   {.size = 16, .color = Colors::Magenta, .anchor = Anchors::TopLeft, .box = {700, 0}}));
    if (report_->rules.title == ModeRules::Title::Stars)
        board_->addChild(pictureButton("new_ui/icon_ui/icon2_7.png", {592, 130}, [this] {
            GetStarLayer::open(report_->warId, GetStarLayer::OnResult);
        }));
    if (report_->rules.goesOn)
        last = addTo(board_, pictureButton("new_ui/battle/battle_xyb2.png", {500, 55},
                                           [this] { callBackContinue(); }));
    AddGoodsElem(board_, outcome_, *last);
}

// Serves both a defeat and a refused report, so it relies on nothing in outcome_ being set.
void BattleEndLayer::SetFailShow() {
    constexpr int kDefeatSound = 999;
    ChessPlayNetSound(kDefeatSound);
    addBoard();
    board_->addChild(sharedPicture("new_ui/battle/war_sb1.png", {253, 291}));
    const Button* const back =
        addTo(board_, pictureButton(kBackPicture, {592, 89}, [this] { clickBackMenu(); }));
    // While the guide is open a picture stands in place of the tips, whose buttons would lead the
    // player out to other screens. A season gets neither.
    if (GuideTool::getInstance()->getIsOpenGuide())
        board_->addChild(sharedPicture("new_ui/battle/war_sb2.png", {136, 226}, Anchors::TopLeft));
    else if (report_->result() != ModeRules::Result::Season)  // whose heroes must not be taken into the city
        addTips();
    // Not pointless on a defeat: a lost stronghold still brings rewards. For an empty outcome the
    // row stays empty.
    AddGoodsElem(board_, outcome_, *back);
}

void BattleEndLayer::addTips() {
    constexpr TextLook kTipLook{.size = 18, .anchor = Anchors::TopLeft, .outline = Colors::Black};
    board_->addChild(textAt({130, 226}, LL("battletishititle"), kTipLook));
    // The order is tied to the texts: entry 0 goes with battletishi01 and entry 5 with
    // battletishi06. A new entry needs its text at the same place.
    void (*const advised[])() = {PubDrinkLayer::open,
                                 ArmorListLayer::open,
                                 [] { EquipmentUp::open(); },
                                 [] { MergeLayer::open(CraftKind::Ordinary, true); },
                                 [] { GoodsExchLayer::open(ExchangeEntry::Tokens); },
                                 ActorInfoLayer::openLord};
    for (int tip = 0; const auto open : advised) {
        const char* const text = LL(formatText("battletishi%02d", tip + 1).c_str());
        // The button copies the function pointer, because the array is gone by the time of a
        // click.
        Button* const button = addTo(
            board_, textButton({}, text, {.size = 18, .color = Colors::Yellow, .outline = Colors::Black},
                               [this, open] { menuBack(open); }));
        // Shifting each button by half its width lines up their left edges at 130, however long
        // the texts are. The counter grows here, after the text has used it: the first tip lies at
        // 180, the sixth at 180 - 150 = 30.
        button->setPosition(130 + button->item().contentSize().width / 2,
                            180 - 30 * static_cast<float>(tip++));
    }
}
