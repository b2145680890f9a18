/*
 * Builds either one fixed picture or a row of digit pictures centred on the sprite, then lets it
 * rise by one map cell in 0.3 seconds.
 */
#include "battle/panels/GainNumSprite.h"

#include <cstdlib>

#include "base/Format.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/MapView.h"
#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"

GainNumSprite* GainNumSprite::create(int loss, const BattleActor* figure) {
    return engine::makeInit<GainNumSprite>(loss, figure);
}

bool GainNumSprite::init(int loss, const BattleActor* figure) {
    constexpr int kCriticalDigits = 4, kGainDigits = 5, kLossDigits = 6;
    if (!Sprite::init()) return false;
    if (figure->gain_state_text) {
        addChild(sharedPicture("new_ui/battle/wars_txt1.png"));
    } else {
        // A critical blow outranks the sign, and a loss of 0 gets the digits of a gain.
        const int style = figure->gain_critical ? kCriticalDigits : loss > 0 ? kLossDigits : kGainDigits;
        const std::string digits = std::to_string(std::llabs(loss));
        // Places are counted in digit widths around the middle: three digits stand at −1, 0 and 1,
        // two at −0.5 and 0.5.
        float place = -static_cast<float>(digits.size() - 1) / 2;
        for (const char digit : digits) {
            Sprite* const picture =
                sharedPicture(formatText("new_ui/img_number/num%d_%d.png", style, digit - '0'));
            picture->setPositionX(place++ * picture->contentSize().width);
            addChild(picture);
        }
    }
    runAction(engine::moveBy(0.3f, {0, mapview::kCell}));
    return true;
}
