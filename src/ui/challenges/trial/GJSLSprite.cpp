/*
 * Holds the data of the trial's countries and draws each as a card. listOf() starts from the
 * configured countries and adds what the reply tells of them, so a country is listed even if the
 * reply omits it. Whether one is open is decided on the spot from the heroes in the player's army.
 * The card depends on that: an open country shows its progress, best player and stars, a closed
 * one a dark picture and the names of the heroes it requires.
 */
#include "ui/challenges/trial/GJSLSprite.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

std::vector<GJSLData> GJSLData::listOf(const Json::Value& result) {
    std::map<int, Json::Value> told;
    for (const Json::Value& entry : ::listOf(memberOf(result, "country"))) {
        const int countryId = intMember(entry, "countryId");
        // If the reply names a country twice, the later entry counts.
        told[countryId] = entry;
    }
    std::vector<GJSLData> countries;
    for (const auto& [countryId, row] : qmData->net_proving) {
        GJSLData& country = countries.emplace_back(GJSLData{.row = &row});
        // For a country that the reply leaves out, operator[] supplies a null value, so no
        // separate check is needed.
        takeMember(country.floorsCleared, told[countryId], "floor");
        takeMember(country.topMan, told[countryId], "topMan");
    }
    return countries;
}

bool GJSLData::isOpen() const {
    // The ids in openHero are one higher than those in the army, so an entry of 13 looks for 12.
    // All the heroes listed must be present, and an empty list leaves the country open.
    return std::ranges::all_of(row->openHero, [](const auto& needed) {
        return std::ranges::count(history->army, needed.second - 1) > 0;
    });
}

std::string GJSLData::notice() const {
    std::string names;
    // Puts the separator before each name but the first. A hero missing from the table is skipped
    // and leaves no stray separator, as the test looks at the text built so far.
    for (const auto& [position, heroId] : row->openHero)
        if (ActorAttr* const hero = qmData->dic_hero.row(heroId - 1))
            names += formatText("%s%s", names.empty() ? "" : LL("dunhao"), getActorName(*hero));
    return formatText(LL("gjslopencondition"), names);
}

GJSLSprite* GJSLSprite::create(const GJSLData& country) {
    GJSLSprite* const sprite = make<GJSLSprite>();
    const bool isOpen = country.isOpen();
    // card_ must be set before addProgress() or addNotice() runs, since both draw on it.
    Sprite* const card = sprite->card_ =
        addTo(sprite,
              sharedPicture(isOpen ? "new_ui/img_global/heroz_bg1.png" : "new_ui/img_global/heroz_bg2.png"));
    // Tinting with black turns the picture of a closed country into a silhouette.
    addTo(card, sharedPicture(formatText("new_ui/zmzy/gj_%d.png", country.row->img), {150, 150}))
        ->setColor(isOpen ? Colors::White : Colors::Black);
    Sprite* const frame = addTo(card, sharedPicture("new_ui/img_global/heroz_txtbg1.png", {238, 140}));
    frame->addChild(sharedPicture(formatText("new_ui/zmzy/gjsl_txt%d.png", country.row->img),
                                  middleOf(*frame) + Vec2{0, 24}));
    isOpen ? sprite->addProgress(country) : sprite->addNotice(country);
    return sprite;
}

void GJSLSprite::addNotice(const GJSLData& country) {
    Sprite* const frame = addTo(card_, sharedPicture("new_ui/img_global/heroz_txtbg3.png", {150, 50}));
    frame->addChild(textAt(middleOf(*frame), country.notice(),
                           {.size = 16, .color = {255, 153, 0}, .outline = Colors::Black}));
}

void GJSLSprite::addProgress(const GJSLData& country) {
    const Vec2 middle = middleOf(*card_);
    const TextLook look{.size = 16, .color = Colors::Yellow, .outline = Colors::Black};
    card_->addChild(sharedPicture("new_ui/img_global/heroz_txtbg2.png", {150, 16}));
    if (!country.topMan.empty())
        card_->addChild(textAt(middle - Vec2{0, 55}, formatText(LL("gjsname"), country.topMan), look));
    const int stars = country.row->starNum;
    for (int number = 0; number < stars; ++number) {
        Sprite* const star = addTo(card_, sharedPicture("new_ui/img_global/star_gjb.png"));
        // Centres the stars side by side. For three stars 20 wide the offsets are -20, 0 and 20;
        // for two they are -10 and 10.
        star->setPosition(
            middle + Vec2{star->contentSize().width * static_cast<float>(2 * number - stars + 1) / 2, -81});
    }
    card_->addChild(textRun({150, 48},
                            {{LL("gjslcurlayer"), Colors::Yellow},
                             {formatText("%d/%d", country.floorsCleared, country.row->floor)}},
                            look));
}
