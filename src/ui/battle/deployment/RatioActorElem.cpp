/*
 * Builds a small tappable panel with three lines of text and fills them from a bonus and a score.
 * The create function lays the lines out from the top down and keeps their labels, which show then
 * rewrites for each new bonus. Without a bonus the panel only hides, and the old texts stay in it
 * unseen.
 */
#include "ui/battle/deployment/RatioActorElem.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/hub/PicturePopLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"

using namespace engine;

namespace {

// Pairs with trait id 0 or without a row add nothing. Index 0 gets no separator before it.
std::string effectsOf(const NetRatioBuff& bonus) {
    std::string text;
    for (const auto& [index, traitId] : bonus.seid)
        if (const Seid* trait = traitId != 0 ? qmData->dic_seid.row(traitId) : nullptr)
            text += (index != 0 ? LL("dunhao") : "") + trait->info;
    return text;
}

void explainRatio() {
    SceneHandler::getInstance()->addFuncLayer(PicturePopLayer::create("new_ui/img_global/fj_bg2.png", true));
}

}  // namespace

RatioActorElem* RatioActorElem::create(Vec2 position) {
    RatioActorElem* const elem = make<RatioActorElem>();
    Sprite* const ground = sharedPicture("new_ui/img_global/fj_bg1.png");
    elem->addChild(Button::create(ground, nullptr, nullptr, position, explainRatio));
    ground->addChild(sharedPicture("new_ui/img_global/icon_ztx.png", {184, 62}));
    float top = ground->contentSize().height - 4;
    for (Label** line : {&elem->score_, &elem->level_, &elem->effects_}) {
        *line = addTo(ground, textAt({10, top}, "0", {.size = 16, .anchor = Anchors::TopLeft}));
        // Each line starts 2 below the one before, by the height of its placeholder text.
        top -= (*line)->contentSize().height + 2;
    }
    elem->effects_->setBox({192, 35});
    elem->effects_->setLineHeight(17);  // so that two lines fit
    return elem;
}

void RatioActorElem::show(const NetRatioBuff* bonus, int score) {
    setVisible(bonus);
    if (!bonus) return;
    // Dividing by 100.0 keeps the fraction: a score of 75 shows as 0.75.
    score_->setText(formatText("%s %.2f", LL("fujingjifen"), score / 100.0));
    level_->setText(formatText("%s %d", LL("zengyidengji"), bonus->level));
    effects_->setText(formatText("%s: %s", LL("xiaoguo"), effectsOf(*bonus)));
    // Starts again from the size of the score line, so that a size fitted to an earlier text
    // doesn't carry over.
    effects_->setFontSize(score_->fontSize());
    fitText(effects_, effects_->box());
}
