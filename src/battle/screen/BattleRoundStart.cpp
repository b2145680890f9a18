#include "battle/screen/BattleRoundStart.h"

#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"
#include "ui/hub/GuideLayer.h"

BattleRoundStart::BattleRoundStart(int kind, int controlId)
    : ownTurn_(kind == 0),
      title_(
          canvasPicture(ownTurn_ ? "new_ui/battle/warround_txt1.png" : "new_ui/battle/warround_txt2.png")) {
    id = controlId;
    if (!ownTurn_) return;
    round_ = canvasPicture("new_ui/battle/warround_txt3.png");
    if (history->curWeather != 0)
        weather_ = canvasPicture(formatText("new_ui/battle/weather%d.png", history->curWeather));
    for (const char digit : std::to_string(std::max(history->GetCurRound(), 0)))
        digits_.push_back(canvasPicture(formatText("new_ui/img_number/num2_%d.png", digit - '0')));
}

void BattleRoundStart::handleTimer() {
    constexpr int kStepsShown = 81;
    if (++count < kStepsShown) return;
    sendMessage(id + 1);
    if (ownTurn_) updateGuide();
}

void BattleRoundStart::onPaint(DBufferGraphics* canvas) {
    constexpr int kRoundAppears = 20, kWeatherAppears = 40, kDigitWidth = 34;
    const DPoint screen = mapview::screenSize();
    // Answers the corner that it was drawn at.
    const auto centred = [&](const CanvasPicture& picture, int lower) {
        const DPoint at{screen.x / 2 - (picture ? picture->width / 2 : 0),
                        screen.y / 2 - (picture ? picture->height / 2 : 0) + lower};
        canvas->drawImage(picture.get(), at.x, at.y, DBufferGraphics::kKeyed);
        return at;
    };
    centred(title_, ownTurn_ ? -52 : 0);
    if (count > kRoundAppears) {
        const DPoint words = centred(round_, 12);
        int left = words.x + 102 - kDigitWidth / 2 * static_cast<int>(digits_.size());
        for (const CanvasPicture& digit : digits_)
            canvas->drawImage(digit.get(), std::exchange(left, left + kDigitWidth), words.y + 1,
                              DBufferGraphics::kKeyed);
    }
    if (count > kWeatherAppears) centred(weather_, 90);
}
