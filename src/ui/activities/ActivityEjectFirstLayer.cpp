#include "ui/activities/ActivityEjectFirstLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"
#include "ui/payments/Purchase.h"

using namespace engine;

namespace {

constexpr Color kOfferOutline{96, 74, 60};

const HistoryActor* offeredHero(int heroId) {
    return heroId > 0 && qmData->dic_hero.row(heroId - 1) ? heroWithId(heroId) : nullptr;
}

}  // namespace

void ActivityEjectFirstLayer::open(ActivityEjectFirst offer) {
    std::erase_if(offer.heroes, [](const auto& choice) { return !offeredHero(choice.second); });
    if (!offer.heroes.empty())
        SceneHandler::getInstance()->addFuncLayer(makeInit<ActivityEjectFirstLayer>(std::move(offer)));
}

bool ActivityEjectFirstLayer::init(ActivityEjectFirst offer) {
    if (!VxLayer::init()) return false;
    offer_ = std::move(offer);
    addShade(this, 153);
    Node* const middle = addMiddle(this);
    for (int place = 0; const auto& [choice, heroId] : offer_.heroes)
        addCard(middle, choice, *offeredHero(heroId), place++);
    addPrice(middle);
    middle->addChild(
        pictureButton("img_ui/img_global/close_ban1.png", {294, 118}, [this] { removeFromParent(); }));
    middle->addChild(pictureButton("img_ui/activity/scf_img7.png", {0, -170}, [this] {
        beginPurchase({.itemId = offer_.actId, .chargeId = offer_.chargeId, .choiceId = choice_}, this);
    }));
    updateInfo(offer_.heroes.begin()->first);
    return true;
}

void ActivityEjectFirstLayer::addPrice(Node* middle) {
    Label* const price = addTo(
        middle,
        textAt({}, offer_.price.text(),
               {.size = 80, .color = {255, 217, 89}, .anchor = Anchors::Left, .outline = kOfferOutline}));
    price->setSkew({20, 0});
    Sprite* const words = addTo(middle, sharedPicture("img_ui/activity/scf_img5.png", {}, Anchors::Left));
    const float left = -(price->contentSize().width + words->contentSize().width + 10) / 2;
    price->setPosition(left, 145);
    words->setPosition(left + price->contentSize().width, 140);
    Sprite* const banner = addTo(middle, sharedPicture("img_ui/activity/scf_img6.png",
                                                       {words->position().x + 10, 170}, Anchors::Left));
    addTo(banner, textAt(middleOf(*banner), offer_.title, {.size = 16, .outline = kOfferOutline}))
        ->setSkew({10, 0});
}

void ActivityEjectFirstLayer::addCard(Node* middle, int choice, const HistoryActor& hero, int place) {
    constexpr int kPlaces = 3;
    Sprite* const card = addTo(middle, sharedPicture("img_ui/activity/scf_img3.png"));
    const auto [width, height] = card->contentSize();
    const float step = width - 40, span = step * static_cast<float>(offer_.heroes.size() - 1);
    card->setPosition(step * static_cast<float>(place % kPlaces) - span / 2, -10);

    Sprite* const face = addTo(card, dataPicture(hero.getBigFacePath(), {width / 2, 44}, Anchors::Bottom));
    face->setCut({63, 0, 314, 374});
    face->setScale(0.6f);
    card->addChild(textAt({width / 2 - 15, 12}, LL("xuanzeyingxiong"),
                          {.size = 22, .anchor = Anchors::Bottom, .outline = kOfferOutline}));
    Sprite* const plate = addTo(
        card, sharedPicture("img_ui/activity/scf_img9.png", {width / 2 + 70, height - 20}, Anchors::Top));
    addTo(plate, textAt({middleOf(*plate).x, plate->contentSize().height - 25},
                        shownNameOf(offer_.heroes[choice] - 1),
                        {.size = 20,
                         .anchor = Anchors::Top,
                         .box = {20, 0},
                         .outline = kOfferOutline,
                         .align = Align::Center}))
        ->setLineSpacing(-4);

    Sprite* const area = addTo(card, sharedPicture("img_ui/activity/scf_img8.png", middleOf(*card)));
    area->setOpacity(0);
    area->setScale(0.95f);
    area->setSkew({10, 0});
    onTap(area,
          [this, choice] {
              playSound(Button::kClick);
              updateInfo(choice);
          },
          {5, TapSprite::kAnyReach});
    cards_[choice] = {card, face};
}

void ActivityEjectFirstLayer::updateInfo(int choice) {
    choice_ = choice;
    for (const auto& [index, card] : cards_)
        for (Node* const part : {card.frame, card.face})
            index == choice ? removeSpriteGray(part) : addSpriteGray(part);
}

void ActivityEjectFirstLayer::paymentResult(bool paid) {
    if (!paid) return;
    removeFromParent();
    VxActivity::getInstance()->m_mEjectFirst.clear();
    std::string event = Net_HomePage::kFirstRechargePaid;
    Director::instance().events().dispatchCustom(Net_HomePage::kEvent, &event);
}
