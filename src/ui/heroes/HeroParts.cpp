/*
 * Builds the pieces that hero screens put together: bars, figures on stands, name plates and
 * portraits. The smaller builders return a node that the caller still has to add, while those that
 * take a parent add their parts to it themselves. addHeroHeader and addHeroStage are the two
 * larger compositions, and both get their figure through addStand. Positions are relative to the
 * node that receives the part.
 */
#include "ui/heroes/HeroParts.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "model/unit/ActorName.h"
#include "model/unit/HistoryActor.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitText.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/ScreenEffect.h"

using namespace engine;

// The fill is squeezed, not cropped: a share of 0.25 draws the whole picture at a quarter of its
// width. Its left anchor keeps the left edge at the inset while it shrinks. The share isn't
// limited here, so callers pass one from 0 to 1, as barShare gives.
Sprite* filledBar(Vec2 position, const char* trough, const char* fill, float share, float inset) {
    Sprite* const bar = sharedPicture(trough, position);
    addTo(bar, sharedPicture(fill, {inset, middleOf(*bar).y}, Anchors::Left))->setScaleX(share);
    return bar;
}

Figure* addStand(Node* parent, Vec2 position, const HistoryActor& hero, Vec2 anchor) {
    Sprite* const stand = addTo(parent, sharedPicture("new_ui/hero/arms_bg.png", position, anchor));
    return addTo(stand, Figure::create(middleOf(*stand) + Vec2{-2, 24}, {"spc", 4}))->show(hero);
}

Figure* addHeroHeader(Node* box, const HistoryActor& hero) {
    Figure* const figure = addStand(box, {73, 306}, hero);
    addTo(box, sharedPicture(jobPicture(hero.GetActorJobImgId()), {33, 293}))->setScale(0.8f);
    box->addChild(textAt({122, 350}, shownNameOf(hero.actorId),
                         {.size = 16, .color = {255, 255, 153}, .anchor = Anchors::TopLeft}));
    // A hero without a row, or whose job has no row, gets neither the job's name nor its attack
    // area. The job picture above doesn't depend on this lookup.
    if (const JobAttr* const job = hero.heroRow() ? qmData->dic_job.row(hero.heroRow()->jobId) : nullptr) {
        box->addChild(
            textAt({122, 330}, job->name, {.size = 16, .color = Colors::Yellow, .anchor = Anchors::TopLeft}));
        box->addChild(attackAreaPicture(job->atkId, {238, 322}));
    }
    return figure;
}

Sprite* heroTitlePlate(const char* picture, Vec2 position, const HistoryActor& hero) {
    Sprite* const plate = sharedPicture(picture, position);
    plate->addChild(Figure::create({15, 24})->show(hero));
    Label* const name = textAt({38, 18}, shownNameOf(hero.actorId),
                               {.color = Colors::Yellow, .anchor = Anchors::Left, .outline = Colors::Black});
    plate->addChild(fitText(name, {84, 0}));  // what the hero has reached follows
    return plate;
}

Sprite* heroNamePlate(Vec2 position, int quality, const std::string& text) {
    Sprite* const plate = sharedPicture(formatText("new_ui/hero/heroname_q%d.png", quality), position);
    // Leaves 18 on either side of the centred text: a plate 200 wide gives the name 164.
    plate->addChild(fitText(textAt({middleOf(*plate).x, 33}, text, {.outline = Colors::Black}),
                            {plate->contentSize().width - 36, 0}));
    return plate;
}

// Rows count from 0 and the pictures from 1, so row 0 shows 1.png. Callers pass the row unchanged.
Sprite* attackAreaPicture(int row, Vec2 position, Vec2 anchor) {
    return dataPicture(formatText("img/HitArea/%d.png", row + 1), position, anchor);
}

/// The player's own hero moves, in the clothes of the day.
static Node* largePortrait(const HistoryActor& hero) {
    // The moving portrait needs both actor id 0 and a fashion that is switched on; otherwise the
    // still picture is used.
    if (hero.actorId != 0 || hero.fashionSlots[kFashionOn] == 0) return dataPicture(hero.getBigFacePath());
    const int gender = hero.fashionSlots[kFashionGender];
    // Gender 1 with face 3 plays "R1_3_1" from r_male. Any other gender value takes r_female, but
    // still goes into the name as it is.
    return screenEffect(gender == 1 ? "r_male" : "r_female",
                        formatText("R%d_%d_1", gender, hero.getFashionFaceId()));
}

// The two qualities are separate: `quality` picks the name plate and the shine, `badgeQuality`
// only the badge of the highest level.
void addHeroStage(Node* parent, const HistoryActor& hero, int quality, int badgeQuality,
                  const StagePlaces& places) {
    Node* const portrait = addTo(parent, largePortrait(hero));
    portrait->setAnchor(places.portraitAnchor);
    portrait->setPosition(places.portrait);
    portrait->setScale(0.82f);
    parent->addChild(heroNamePlate(places.namePlate, quality, shownNameOf(hero.actorId)));
    parent->addChild(screenEffect("icon_eff", formatText("hero_q%d", quality), places.shine));
    addStand(parent, places.standTop, hero, Anchors::Top);
    parent->addChild(sharedPicture(formatText("new_ui/hero/maxlv_q%d.png", badgeQuality), places.levelBadge,
                                   Anchors::BottomLeft));
    parent->addChild(sharedPicture(jobPicture(hero.GetActorJobImgId()), places.job));
}
