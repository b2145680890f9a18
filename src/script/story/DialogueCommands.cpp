/*
 * Shows talks, information, victory conditions and chapter names. HandleScript shows them over a
 * battle and HandleRScript in a story, and a class without a form for one of them does nothing
 * there. The showing itself runs inside onceThenDone or actThenWait, so that it isn't repeated
 * while the script waits. Short texts go to tipBox and battle talks to talkLayer, while whole
 * layers pass through openToWaitFor, which also enters them in the screen's modalLayer.
 */
#include "script/story/DialogueCommands.h"

#include <sstream>

#include "app/SceneHandler.h"
#include "battle/panels/LabelSprite.h"
#include "battle/screen/BattleScreen.h"
#include "battle/story/RedeScreen.h"
#include "battle/story/TalkLayer.h"
#include "model/state/History.h"
#include "ui/battle/dialogue/ActorTalkLayer.h"
#include "ui/battle/dialogue/ShowInfoLayer.h"
#include "ui/battle/overlays/BattleWinConditionLayer.h"

// The layer has to be entered in the slot as well as added to the scene, because the slot is how
// the screen knows what the script waits for.
static void openToWaitFor(engine::Layer* layer, OverlaySlot& slot) {
    SceneHandler::getInstance()->addFuncLayer(layer);
    slot = layer;
}

// --- Talks

int ScriptActorTalk::HandleScript() {
    if (text.empty()) return kDone;
    return onceThenDone([this] {
        // Without a battle screen the step shows nothing and still counts as done, so the script
        // goes on.
        if (const BattleScreen* const screen = BattleScreen::current())
            speaker >= 0 ? screen->talkLayer->updateLayer(text, speaker)
                         : screen->talkLayer->updateLayer(text);
    });
}

int ScriptActorTalk::HandleRScript(RedeScreen* screen) {
    if (text.empty()) return kDone;
    return onceThenDone([&] {
        // Whom the player addresses in the camp turns to the player.
        HistoryActor* const addressed = screen->state == StoryState::Camp ? screen->selectedUnit() : nullptr;
        // Directions 1 and 3 become 2, and others stay. This comes before the layer opens, so the
        // unit has turned by the time the talk shows.
        if (addressed && (addressed->direction == 1 || addressed->direction == 3)) addressed->direction = 2;
        openToWaitFor(ActorTalkLayer::create(text), screen->modalLayer);
    });
}

void ScriptActorTalk2::initPara(ParamReader& in) {
    speaker_ = in.value();
    secondSpeaker_ = in.value();
    text_ = in.text();
}

int ScriptActorTalk2::HandleScript() {
    if (text_.empty()) return kDone;
    return onceThenDone([this] {
        const BattleScreen* const screen = BattleScreen::current();
        // The second speaker is tested as well, so nothing is said if neither is in the battle.
        const int speaker = history->FindBattleActor(speaker_) ? speaker_ : secondSpeaker_;
        if (screen && history->FindBattleActor(speaker)) screen->talkLayer->updateLayer(text_, speaker);
    });
}

// --- Information

int ScriptCommonInfo::HandleScript() {
    if (text.empty()) return kDone;
    return onceThenDone([this] {
        if (BattleScreen* const screen = BattleScreen::current()) showIn(*screen);
    });
}

void ScriptCommonInfo::showIn(BattleScreen& screen) const {
    // A caption is shown as such whatever its code. Otherwise the code chooses the form, and one
    // that isn't named here, such as 25, shows nothing.
    if (isCaption) {
        screen.tipBox->updateSprite(text, LabelSprite::kDarkBar, 0.8f);
        screen.tipBox->setClickHide(!keepOnTap);
    } else if (code == kInformation) {
        screen.tipBox->updateSprite(text, LabelSprite::kParagraph, 0);
    } else if (code == kTitle || code == kTip) {
        screen.tipBox->updateSprite(text, LabelSprite::kRibbon, 0);
    } else if (code == kConditions) {
        showConditions(screen);
    }
}

/// The lines after "&win" are those of victory, the lines after "&lost" those of defeat.
void ScriptCommonInfo::showConditions(BattleScreen& screen) const {
    // Both lists are emptied first, or the conditions of an earlier text would stay among the new
    // ones.
    screen.conditionTextsA.clear();
    screen.conditionTextsB.clear();
    std::map<int, std::string>* lines = nullptr;
    // Reading starts at the first '&', which drops an introduction. Without one, find answers
    // npos, and the limit to the size gives an empty rest where substr would throw.
    std::istringstream rest(text.substr(std::min(text.find('&'), text.size())));
    for (std::string line; std::getline(rest, line);) {
        // A marker has to be the whole line. Of "&win", "Take the gate", "&lost", "The lord falls"
        // the second goes to list A and the fourth to list B. Other lines that begin with '&' are
        // left out without ending the section.
        if (line == "&win") lines = &screen.conditionTextsA;
        if (line == "&lost") lines = &screen.conditionTextsB;
        if (lines && !line.starts_with('&')) append(*lines, line);
    }
    // Opened after the lists are filled, as the layer is created from the screen that holds them.
    openToWaitFor(BattleWinConditionLayer::create(&screen, true), screen.modalLayer);
}

int ScriptCommonInfo::HandleRScript(RedeScreen* screen) {
    if (text.empty()) return kDone;
    return onceThenDone([&] {
        // In a story just two codes act: information opens a layer, and a title names the screen.
        // Tips and conditions pass without effect.
        if (code == kInformation) openToWaitFor(ShowInfoLayer::create(text, screen), screen->modalLayer);
        if (code == kTitle) screen->SetScreenName(text);
    });
}

void ScriptMapTellInfo::initPara(ParamReader& in) {
    text_ = in.text();
    keep_ = in.value() != 0;
    newLine_ = in.value() != 0;
    // The script counts in steps of 100 frames, so 3 becomes 300.
    frames_ = in.value() * 100;
}

int ScriptMapTellInfo::HandleRScript(RedeScreen* screen) {
    return onceThenDone([&] { screen->tell(text_, keep_, newLine_, frames_); });
}

void ScriptChapterName::initPara(ParamReader& in) {
    chapter_ = in.wide();
    name_ = in.text();
}

int ScriptChapterName::HandleRScript(RedeScreen* screen) {
    // The name and number are set in the first step and stand for 100 frames. The background image
    // is dropped at the same time.
    const int left = actThenWait(100, [&] {
        screen->chapterNumber = chapter_;
        screen->chapterName = name_;
        screen->state = StoryState::Running;
        history->backgroundImage.reset();
    });
    // Cleared when the wait has run out, so the name doesn't outlast the command.
    if (left == 0) screen->chapterName.clear();
    return left;
}
