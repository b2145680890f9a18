/*
 * Shows the trial's countries as a row of cards that a swipe moves by one, and opens the floors,
 * ranking or rewards of the middle card. init() loads the countries, builds the fixed controls and
 * then picks a type; showType() rebuilds the cards, updateScene() turns to a neighbour, and both
 * end in updateMenu(). page_ is the index of the middle card in pages_, and the buttons act on
 * that country. After a battle, init() goes straight on to the floors of the country where it was
 * fought.
 */
#include "ui/challenges/trial/GJSLBattleLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "engine/scene/Action.h"
#include "net/Ask.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/challenges/trial/GJSLRankLayer.h"
#include "ui/challenges/trial/GJSLRewardLayer.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {

constexpr float kSideCardScale = 0.7f, kMiddleCardLift = 20;

// Neighbouring cards are a third of the screen's width apart: with the middle at x = 480, one page
// is 480 * 2 / 3 = 320.
float cardDistance(int pages) {
    return screenMiddle().x * 2 / 3 * static_cast<float>(pages);
}

}  // namespace

void GJSLBattleLayer::ask(Object* asker) {
    // The way back from a battle must end on failure too, or its line-up would be kept and the
    // loading overlay would stay up.
    Ask(asker, "getCountry").orElse(&GJSLFloorLayer::endWayBack).then([](const Json::Value& result) {
        SceneHandler::getInstance()->addFuncLayer(create(result));
    });
}

GJSLBattleLayer* GJSLBattleLayer::create(const Json::Value& result) {
    return makeInit<GJSLBattleLayer>(result);
}

bool GJSLBattleLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    ChessPlayMp3(kMapMusic, false);
    countries_ = GJSLData::listOf(result);
    initControl();

    // The group of the last battle leads to its country, which gives both the type to show and the
    // card to put in the middle. Without such a group there is nothing to return to, so the way
    // back ends here.
    const GJSLFloor* const group = qmData->net_proving_list.row(GJSLFloorLayer::ms_iFloorList);
    if (const GJSLMap* const played = group ? qmData->net_proving.row(group->provingId) : nullptr) {
        showType(played->type, played->id);
        askForFloors();
    } else {
        showType(1);
        GJSLFloorLayer::endWayBack();
    }
    return true;
}

void GJSLBattleLayer::initControl() {
    const Vec2 middle = screenMiddle(), corner = middle * 2;
    background_ = addTo(this, sharedPicture("new_ui/zmzy/gjsl_bg1.jpg", middle));
    onSwipe(
        background_, [this](int step) { updateScene(step); }, 5);
    title_ = addTo(this, sharedPicture("new_ui/zmzy/gj_txt1.png", {0, corner.y - 10}, Anchors::TopLeft));
    strip_ = addTo(this, Node::create());
    // Both type buttons lie on the same spot; showType() shows only the one that leads to the
    // other type.
    typeButtons_[0] = addTo(
        this, pictureButton("new_ui/zmzy/gj_ban4.png", corner - Vec2{100, 32}, [this] { showType(2); }));
    typeButtons_[1] = addTo(
        this, pictureButton("new_ui/zmzy/gj_ban3.png", corner - Vec2{100, 32}, [this] { showType(1); }));
    addBackButton([this] {
        ChessPlayMp3(kCityMusic, false);
        removeFromParent();
    });

    actions_ = addMiddle(this);
    actions_->addChild(pictureButton("new_ui/zmzy/gj_icon2.png", {-75, 112}, [this] { askForRanking(); }));
    actions_->addChild(pictureButton("new_ui/zmzy/gj_ban1.png", {-43, -135}, [this] {
        SceneHandler::getInstance()->addFuncLayer(GJSLRewardLayer::create(country().id));
    }));
    actions_->addChild(pictureButton("new_ui/zmzy/gj_ban2.png", {39, -135}, [this] { askForFloors(); }));
}

void GJSLBattleLayer::showType(int type, int countryId) {
    page_ = 0;
    pages_.clear();
    for (const GJSLData& one : countries_) {
        // Read before the push, the size is the index this country is about to get. If no id
        // matches, the first card is in the middle.
        if (one.row->id == countryId) page_ = static_cast<int>(pages_.size());
        if (one.row->type == type) pages_.push_back(one);
    }
    showPicture(background_, formatText("new_ui/zmzy/gjsl_bg%d.jpg", type));
    showPicture(title_, formatText("new_ui/zmzy/gj_txt%d.png", type));
    typeButtons_[0]->setVisible(type == 1);
    typeButtons_[1]->setVisible(type != 1);

    // Stopping a turn halfway also drops its closing call of updateMenu(). The call at the end of
    // this method therefore has to clear turning_, or swipes would stay blocked.
    strip_->stopAllActions();
    strip_->removeAllChildren();
    // The strip is shifted left by as much as card page_ lies to the right, which brings that card
    // to the middle of the screen.
    strip_->setPosition(-cardDistance(page_), 0);
    for (int page = 0; const GJSLData& one : pages_) {
        GJSLSprite* const card = GJSLSprite::create(one);
        card->setPosition(screenMiddle() + Vec2{cardDistance(page), page == page_ ? kMiddleCardLift : 0});
        if (page != page_) card->setScale(kSideCardScale, kSideCardScale);
        // The page number serves as the tag by which updateScene() finds the card.
        strip_->addChild(card, 0, page++);
    }
    updateMenu();
}

void GJSLBattleLayer::updateScene(int step) {
    constexpr float kSeconds = 0.6f;
    // The row does not wrap round, so a swipe past either end is ignored, as is one during a turn.
    // With no pages either step is out of range, and no card is looked up.
    if (turning_ || page_ + step < 0 || page_ + step >= std::ssize(pages_)) return;
    playSound(Button::kClick);
    turning_ = true;
    actions_->setVisible(false);
    const auto moveCard = [this](float scale, float lift) {
        strip_->childByTag(page_)->runAction(
            together({scaleTo(kSeconds, scale), moveBy(kSeconds, {0, lift})}));
    };
    // moveCard() works on the card at page_, so the old card is shrunk and lowered before page_
    // changes, and the new one grown and raised after it.
    moveCard(kSideCardScale, -kMiddleCardLift);
    page_ += step;
    moveCard(1, kMiddleCardLift);
    strip_->runAction(
        sequence({moveTo(kSeconds, {-cardDistance(page_), 0}), call([this] { updateMenu(); })}));
}

void GJSLBattleLayer::updateMenu() {
    turning_ = false;
    // Hiding the actions while there are no pages also protects country(), which indexes pages_
    // without a check.
    actions_->setVisible(!pages_.empty() && pages_[static_cast<size_t>(page_)].isOpen());
}

void GJSLBattleLayer::askForRanking() {
    // The id is fixed before the request, so the reply opens the ranking of the country asked
    // about even if another card is in the middle by then.
    const int countryId = country().id;
    Ask(this, "getCountryRank", SignedRequest().add("countryId", countryId).addToken())
        .then([countryId](const Json::Value& result) {
            SceneHandler::getInstance()->addFuncLayer(GJSLRankLayer::create(countryId, result));
        });
}

void GJSLBattleLayer::askForFloors() {
    const int countryId = country().id;
    Ask(this, "getCountryList", SignedRequest().add("countryId", countryId).addToken())
        .orElse(&GJSLFloorLayer::endWayBack)
        .then([countryId](const Json::Value& result) {
            SceneHandler::getInstance()->addFuncLayer(GJSLFloorLayer::create(countryId, result));
        });
}
