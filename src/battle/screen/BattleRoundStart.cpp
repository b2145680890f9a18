/*
 * Times the banner and lays out its parts, which appear one after another. bands() alone decides
 * what shows and where, so onPaint and covers agree. handleTimer reports at the 81st step and
 * again at each later one until the control is removed.
 */
#include "battle/screen/BattleRoundStart.h"

#include <algorithm>

#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"
#include "ui/hub/GuideLayer.h"

// The title's initializer reads ownTurn_, so ownTurn_ must stay declared before title_.
BattleRoundStart::BattleRoundStart(int kind, int controlId)
    : ownTurn_(kind == 0),
      title_(
          canvasPicture(ownTurn_ ? "new_ui/battle/warround_txt1.png" : "new_ui/battle/warround_txt2.png")) {
    id = controlId;
    if (!ownTurn_) return;
    round_ = canvasPicture("new_ui/battle/warround_txt3.png");
    if (history->curWeather != 0)
        weather_ = canvasPicture(formatText("new_ui/battle/weather%d.png", history->curWeather));
    // The lower limit of 0 keeps out a minus sign, which is no digit to take '0' from.
    for (const char digit : std::to_string(std::max(history->GetCurRound(), 0)))
        digits_.push_back(canvasPicture(formatText("new_ui/img_number/num2_%d.png", digit - '0')));
}

void BattleRoundStart::handleTimer() {
    constexpr int kStepsShown = 81;
    if (++count < kStepsShown) return;
    sendMessage(id + 1);
    if (ownTurn_) updateGuide();
}

std::array<BattleRoundStart::Band, 3> BattleRoundStart::bands() const {
    constexpr int kRoundAppears = 20, kWeatherAppears = 40;
    const DPoint screen = mapview::screenSize();
    const auto centred = [&](const CanvasPicture& picture, int lower, int appears) {
        // An empty band stands for a part that has no picture or is not due yet; the title's −1
        // makes it due from count 0.
        if (!picture || count <= appears) return Band{};
        return Band{picture.get(),
                    {screen.x / 2 - picture->width / 2, screen.y / 2 - picture->height / 2 + lower}};
    };
    return {centred(title_, ownTurn_ ? -52 : 0, -1), centred(round_, 12, kRoundAppears),
            centred(weather_, 90, kWeatherAppears)};
}

bool BattleRoundStart::covers(DPoint cell) const {
    return std::ranges::any_of(bands(), [cell](const Band& band) {
        const auto& [picture, at] = band;
        return picture && mapview::isCovered(cell, {at.x, at.y, picture->width, picture->height});
    });
}

void BattleRoundStart::onPaint(DBufferGraphics* canvas) {
    const auto shown = bands();
    for (const auto& [picture, at] : shown) canvas->drawImage(picture, at.x, at.y, DBufferGraphics::kKeyed);
    const auto& [round, words] = shown[1];
    if (!round) return;
    constexpr int kDigitWidth = 34;
    // Centres the number 102 pixels from the left of the words: two digits, each 34 wide, start at
    // 102 - 34 = 68.
    int left = words.x + 102 - kDigitWidth / 2 * static_cast<int>(digits_.size());
    for (const CanvasPicture& digit : digits_)
        canvas->drawImage(digit.get(), std::exchange(left, left + kDigitWidth), words.y + 1,
                          DBufferGraphics::kKeyed);
}
