/*
 * Fills the page grid with heroes: one page for each row of net_forces, holding the ids heroesOf
 * picks for it. Pages and owned ids go to initPages once; the base class then calls makeTile for a
 * cell and makeDetails for a tap. Hero ids count from 1 but rows of dic_hero from 0, hence id - 1
 * in the lookups.
 */
#include "ui/handbook/HandActorInfoLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "model/state/HeroById.h"
#include "model/unit/ActorName.h"
#include "model/unit/HistoryActor.h"
#include "ui/handbook/HandActorMaxLayer.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/kit/HeroTile.h"

using namespace engine;

HandActorInfoLayer* HandActorInfoLayer::create(std::set<int> ownedHeroIds) {
    return makeInit<HandActorInfoLayer>(std::move(ownedHeroIds));
}

bool HandActorInfoLayer::init(std::set<int> ownedHeroIds) {
    std::vector<Page> pages;
    for (const auto& [id, force] : qmData->net_forces) pages.push_back({force.name, heroesOf(force.aux)});
    // The grid ends at x = 230 and starts at -330 or at the screen's edge, whichever is further
    // right: a half width of 284 gives left -284 and width 514.
    const float left = std::max(-330.f, -screenMiddle().x), width = 230 - left;
    return initPages(std::move(pages), std::move(ownedHeroIds),
                     {.view = {left, -185, width, 330}, .tile = {width / 5, 112}, .across = 5});
}

std::vector<int> HandActorInfoLayer::heroesOf(int force) {
    constexpr int kAllForces = 99;
    std::vector<int> ids;
    // An id passes only with both a record and a row, which lets the sort and makeTile dereference
    // them untested.
    for (const auto& [id, listed] : qmData->net_hero_list)
        if (const ActorAttr* const row = heroWithId(id) ? qmData->dic_hero.row(id - 1) : nullptr;
            row && (force == kAllForces || row->faceId == force))
            ids.push_back(id);
    const auto quality = [](int id) { return qmData->dic_hero.row(id - 1)->quality; };
    // Stable, so heroes of equal quality keep the order of net_hero_list.
    std::stable_sort(ids.begin(), ids.end(), [quality](int a, int b) { return quality(a) > quality(b); });
    return ids;
}

Node* HandActorInfoLayer::makeTile(int heroId, bool owned) {
    const HistoryActor& hero = *heroWithId(heroId);
    const int quality = qmData->dic_hero.row(heroId - 1)->quality;
    Sprite* const frame = sharedPicture("new_ui/hero/herobox_bg1.png");
    const Vec2 middle = middleOf(*frame);
    Sprite* const portrait = addTo(frame, dataPicture(hero.getFacePath(), middle));
    portrait->setScale(0.56f);
    // Only box and portrait are passed on to be greyed; quality frame, job and name follow later.
    if (!owned)
        for (Sprite* const part : {frame, portrait}) addSpriteGray(part);
    frame->addChild(sharedPicture(formatText("new_ui/hero/herobox_q%d.png", quality), middle));
    addTo(frame, sharedPicture(jobPicture(hero.GetActorJobImgId()), {4, 2 * middle.y - 5}, Anchors::TopLeft))
        ->setScale(0.8f);
    frame->addChild(textAt({middle.x, 12}, shownNameOf(heroId - 1),
                           {.size = 16, .color = heroGradeColor(quality), .outline = Colors::Black}));
    return frame;
}

Layer* HandActorInfoLayer::makeDetails(int heroId, bool) {
    return HandActorMaxLayer::create(heroId);
}
