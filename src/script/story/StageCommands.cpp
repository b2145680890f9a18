/*
 * Sets up what surrounds the units of a scene: the entry into battle, the view, faces, fires,
 * sounds, the story's background and pauses. Commands that need no time write to the shared
 * history, the screen or the sound and answer kDone, while the fire and the pause count frames and
 * hold the script until those have passed. HandleRScript is the form that is given the story's
 * screen.
 */
#include "script/story/StageCommands.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "battle/story/RedeScreen.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/wars/CellRect.h"
#include "script/ScriptValues.h"

int ScriptDraw::HandleScript() {
    return onceThenDone([] {
        BattleScreen* const screen = BattleScreen::current();
        if (!screen) return;
        screen->controler.state = ControlerState::Entering;
        screen->controler.counter = 201;
    });
}

void ScriptChangeViewPoint::initPara(ParamReader& in) {
    column_ = in.cell();
    row_ = in.cell();
}

int ScriptChangeViewPoint::HandleScript() {
    CenterPos(column_, row_);
    return kDone;
}

int ScriptHeadStateSet::HandleScript() {
    // Searched by its first number, not used by index, because the numbers have gaps: 4 gives hero
    // 1 the face 217, while 5 finds no row and changes nothing.
    static constexpr struct FaceSwitch {
        int number, hero, face;
    } kSwitches[] = {{0, 0, 0},     {1, 0, -3},   {2, 0, -2},  {3, 0, -1},   {4, 1, 217},
                     {16, 35, 207}, {32, 8, 219}, {128, 1, 1}, {255, 35, 35}};
    const FaceSwitch* const chosen = std::ranges::find(kSwitches, switch_, &FaceSwitch::number);
    if (chosen == std::end(kSwitches)) return kDone;
    if (HistoryActor* const hero = history->heroes.find(chosen->hero)) hero->faceId = chosen->face;
    return kDone;
}

void ScriptAddMapElem::initPara(ParamReader& in) {
    // The script counts cells without the border and mapElems with it, so the border is added to
    // both numbers.
    column_ = wrappingAdd(in.wide(), kMapBorder);
    row_ = wrappingAdd(in.wide(), kMapBorder);
    removes_ = in.value() != 0;
    // Held at 0 or more, as HandleScript compares delay_ with a run count and a negative one would
    // find no match.
    delay_ = std::max<int>(in.value(), 0);
    afterFrames_ = std::max<int>(in.value(), 0);
}

void ScriptAddMapElem::change() const {
    constexpr int kCrackle = 19, kFarOffAnyMap = 30000;
    std::vector<MapElem>& elems = history->mapElems;
    if (removes_) {
        // Only the first match is taken away. Adding doesn't look for one, so a cell can hold
        // several.
        const auto standsHere = [this](const MapElem& elem) { return elem.x == column_ && elem.y == row_; };
        if (const auto found = std::ranges::find_if(elems, standsHere); found != elems.end())
            elems.erase(found);
    } else if (CellRect{0, 0, kFarOffAnyMap, kFarOffAnyMap}.contains(column_, row_)) {
        elems.emplace_back(column_, row_);
        playSound(kCrackle);
    }
}

int ScriptAddMapElem::HandleScript() {
    // With a delay of 10 and 5 frames after it the command lasts until 15, and the change comes in
    // the run counted 10.
    waitUntil = delay_ + afterFrames_;
    if (runCount == delay_) change();
    return framesLeft();
}

// --- Sounds

void ScriptSoundSet::initPara(ParamReader& in) {
    sound = in.value();
    repeat = in.wide();
}

int ScriptSoundSet::HandleScript() {
    constexpr int kHurtCry = 2;
    // repeat counts only for a plain sound; a voice passes it over.
    isVoice ? playHeroSound(sound, kHurtCry) : playSound_Repeat(sound, repeat);
    return kDone;
}

int ScriptMusicSet::HandleScript() {
    // The script's numbers lie 2 below those of the player, so 0 asks for 2.
    ChessPlayMp3(music_ + 2, true);
    return kDone;
}

// --- Stories

void ScriptBGSet::initPara(ParamReader& in) {
    mode_ = in.value();
    pictureA_ = in.value();
    pictureB_ = in.skip(4).value();
}

int ScriptBGSet::HandleRScript(RedeScreen* screen) {
    enum { kSeriesA, kCountry, kSeriesB };
    // Compared with the map that is still set, so this must stay ahead of the lines that change
    // mapIndex. Otherwise entering the country's map would clear the actors instead of leaving it.
    constexpr int kCountryMap = 115;
    // What stood on the map of the country goes with it.
    if (history->mapIndex == kCountryMap) {
        history->storyActors.clear();
        screen->clearInfoLines();
    }
    // The second series lies 100 higher. A picture number of 4 gives map 5 or 105 in mode kSeriesA
    // and 45 or 145 in mode kSeriesB; any other mode than the three keeps the index.
    const int series =
        history->scriptVars[ScriptValues::SceneSeries] == ScriptValues::kSecondSeries ? 100 : 0;
    if (mode_ == kSeriesA) history->mapIndex = pictureA_ + series + 1;
    if (mode_ == kCountry) history->mapIndex = kCountryMap;
    if (mode_ == kSeriesB) history->mapIndex = pictureB_ + series + 41;
    // Comes after the index is settled, as the index names the picture to load.
    history->backgroundImage.reset(CreateImage(formatText("img/Mmap/%d", history->mapIndex).c_str(), 1));

    screen->state = mode_ == kCountry ? StoryState::Background : StoryState::Running;
    if (history->freeMoveMode != 0) screen->setMenuVisible(true);
    return kDone;
}

int ScriptFreeMove::HandleRScript(RedeScreen* screen) {
    history->freeMoveMode = switch_;
    // Switching off leaves a hidden menu hidden; a visible one is set visible again after the mode
    // has changed.
    if (switch_ != 0 || screen->GetMenuVisible()) screen->setMenuVisible(true);
    return kDone;
}

// --- Units

int ScriptActorAction::pause() {
    return pauses_ ? actThenWait(22, [] {}) : kDone;
}

int ScriptActorAction::HandleScript() {
    if (!pauses_) return kDone;
    const int left = pause();
    // Follows the pause: true while frames are left, and false again once it has run out.
    history->scriptActorActionState = left > 0;
    pauses_ = left > 0;  // only once, or event checks, which begin anew after a wait, would never end
    return left;
}

void ScriptActorChangeImage::initPara(ParamReader& in) {
    hero_ = in.value();
    image_ = in.value();
}

int ScriptActorChangeImage::HandleScript() {
    if (HistoryActor* const unit = history->heroes.find(hero_)) unit->unitImageId = image_;
    history->LoadBattleActorImage(hero_);
    return kDone;
}
