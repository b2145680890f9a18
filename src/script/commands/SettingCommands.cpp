/*
 * Sets up and changes the battle as a whole by writing to the shared history object: round limit,
 * climate, weather, map elements and the highlighted area. The script reader fills a command
 * through initPara, and HandleScript then applies the values. The climate picks a row of the
 * weather table and a weather value picks the column, so the climate has to be stored before the
 * weather is looked up. Barriers and highlights also take time or need a screen, while the other
 * commands finish in one call.
 */
#include "script/commands/SettingCommands.h"

#include <algorithm>

#include "app/Sound.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"

// Looks up the row of the climate now in history. A row or column outside the table leaves the
// weather as it was.
static void setWeatherOfClimate(int column) {
    const int climate = history->climate;
    if (climate < 0 || climate >= std::ssize(History::weatherTable)) return;
    if (column < 0 || column >= std::ssize(History::weatherTable[0])) return;
    history->updateWeather(History::weatherTable[climate][column] + 1);
}

void ScriptSetBattleValue::initPara(ParamReader& in) {
    rounds_ = in.skip(8).low();
    reviveLevel_ = in.value();
    victoryUnit_ = in.skip(4).value();
    fallPoseUnit_ = in.skip(4).value();
    // Negative climate and weather values count as 0, the first row and the first column.
    climate_ = std::max<int>(in.value(), 0);
    weather_ = std::max<int>(in.value(), 0);
}

int ScriptSetBattleValue::HandleScript() {
    history->SetMaxRound(rounds_ + history->extraRounds, 0);
    history->victoryUnitId = victoryUnit_;
    history->fallPoseUnitId = fallPoseUnit_;
    history->reviveLevel = reviveLevel_;
    history->climate = climate_;
    // Must follow the climate assignment above, since the helper reads history->climate. A battle
    // that already has weather by round keeps it.
    if (history->weatherByRound.empty()) setWeatherOfClimate(weather_);
    history->scriptFlags.clear(ScriptValues::kBattleFlags);
    return kDone;
}

void ScriptSetMaxRound::initPara(ParamReader& in) {
    mode_ = in.value();
    rounds_ = in.value();
}

int ScriptSetMaxRound::HandleScript() {
    enum { kSet, kRaise, kLower };
    if (mode_ == kSet) history->SetMaxRound(rounds_ + history->extraRounds, 0);
    // Here −1 stands in place of a new limit and the second argument carries the change: mode 2
    // with 3 rounds passes −1 and −3. Modes other than 0 to 2 do nothing.
    if (mode_ == kRaise) history->SetMaxRound(-1, rounds_);
    if (mode_ == kLower) history->SetMaxRound(-1, -rounds_);
    return kDone;
}

int ScriptSetAirType::HandleScript() {
    // Changes only the row; the column is picked when ScriptSetCurAir runs.
    history->climate = climate_;
    return kDone;
}

int ScriptSetCurAir::HandleScript() {
    setWeatherOfClimate(weather_);
    return kDone;
}

void ScriptSetBattleBarrier::initPara(ParamReader& in) {
    type_ = in.value();
    variant_ = in.value();
    terrain_ = in.value();
    x_ = in.cell();
    y_ = in.cell();
    delay = in.value();
    extraFrames = in.value();
}

void ScriptSetBattleBarrier::build() const {
    int hasPicture = 0;
    MapElem barrier(x_, y_, type_, terrain_, variant_, hasPicture);
    // Leaving before the list is touched keeps the old element on the cell when the new one has no
    // picture.
    if (!hasPicture) return;
    auto& elements = history->mapElems;
    const auto old =
        std::ranges::find_if(elements, [this](const MapElem& e) { return e.x == x_ && e.y == y_; });
    // The search and the erasing come before the push, so the new element can't be found and
    // removed itself.
    if (old != elements.end()) elements.erase(old);
    elements.push_back(std::move(barrier));
}

int ScriptSetBattleBarrier::HandleScript() {
    // Keeps the command waiting until the step that builds. With delay 10 and extraFrames 5,
    // waitUntil is 11 at first and 15 after building.
    if (isFirstStep()) waitUntil = delay + 1;
    if (runCount == delay) {
        build();
        waitUntil = delay + extraFrames;
        playSound(19);
    }
    return framesLeft();
}

void ScriptBattleHighlightArea::initPara(ParamReader& in) {
    area_ = readRect(in);
    storeArea = in.value();
}

int ScriptBattleHighlightArea::HandleScript() {
    return onceThenDone([this] {
        const auto [x1, y1, x2, y2] = area_.onMap();
        if (BattleScreen* const screen = BattleScreen::current()) {
            screen->highlight({x1, y1, x2, y2});
            CheckPos(x1, y1);
            CheckPos(x2, y2);
        }
        // The area is stored even without a battle screen, because this test stands outside the
        // screen block.
        if (storeArea != 0 && storeArea != -1) return;
        history->highlightArea = {1, static_cast<int16_t>(x1), static_cast<int16_t>(y1),
                                  static_cast<int16_t>(x2), static_cast<int16_t>(y2)};
    });
}

int ScriptBattleHighlightActor::HandleScript() {
    return onceThenDone([this] {
        BattleScreen* const screen = BattleScreen::current();
        HistoryActor* const unit = history->FindBattleActor(hero_);
        if (!screen || !unit || unit->hidden != 0) return;
        // Both corners are the unit's own cell, so the rectangle covers just that one.
        screen->highlight({unit->cell_x, unit->cell_y, unit->cell_x, unit->cell_y}, unit);
        CenterActor(unit);
    });
}
