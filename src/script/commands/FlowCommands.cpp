/*
 * These commands steer a script through their return values, through jumps in its list and through
 * fields they set in history and on the screen. HandleScript fetches the battle's screen itself
 * where it needs one and checks it for null, while HandleRScript gets the story's screen handed
 * in. Questions and choices take more than one step: they clear the old result and open a layer,
 * and the answer is read from shared state afterwards, by the same command for a question and by
 * ScriptCase for a choice.
 */
#include "script/commands/FlowCommands.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "battle/screen/BattleScreen.h"
#include "battle/story/ChoiceBoxLayer.h"
#include "battle/story/RedeScreen.h"
#include "model/state/History.h"
#include "script/ScriptValues.h"
#include "ui/kit/overlays/PopLayer.h"

// --- Questions. The screen holds the script while its slot is taken.

template <class Host>
int ScriptTestAsk::ask(Host* screen) {
    int& answer = Chess::getInstance()->askAnswer;
    // runCount tells the passes apart: the first opens the question and waits, a later one reads
    // the answer. Without the increment the question would open again and again.
    if (runCount++ > 0) return answer == expected_ ? kDone : kSkip;
    // Cleared so that the answer to an earlier question can't count for this one. Without a screen
    // no question appears, and nothing here changes the 0 before it is compared.
    answer = 0;
    if (screen) {
        PopLayer* const question = PopLayer::create(PopType::ScriptQuestion, nullptr);
        SceneHandler::getInstance()->addFuncLayer(question);
        screen->modalLayer = question;
    }
    return kWait;
}

int ScriptTestAsk::HandleScript() {
    return ask(BattleScreen::current());
}

int ScriptTestAsk::HandleRScript(RedeScreen* screen) {
    return ask(screen);
}

void ScriptShowChoice::initPara(ParamReader& in) {
    text_ = in.text();
    asker_ = std::max<int>(in.value(), 0);
}

template <class Host>
int ScriptShowChoice::offer(Host* screen) {
    return onceThenDone([&] {
        if (!screen || !screen->nodeLayer) return;
        history->choiceResult = 0;
        ChoiceBoxLayer* const box = ChoiceBoxLayer::create(asker_, text_);
        screen->nodeLayer->addChild(box, 2);
        screen->choiceBox = box;
    });
}

int ScriptShowChoice::HandleScript() {
    return offer(BattleScreen::current());
}

int ScriptShowChoice::HandleRScript(RedeScreen* screen) {
    return offer(screen);
}

int ScriptCase::HandleScript() {
    DVector<int>& answers = Chess::getInstance()->choiceAnswers;
    // Each case takes one answer off the end of the list, whether it matches or not, so cases and
    // answers must stay in step. With 2 and 5 stored, the first case compares 5 and the second 2.
    // An empty list gives false and stays as it is.
    return finishTest(answers.count > 0 && answers.items[static_cast<size_t>(--answers.count)] == answer_);
}

// --- Jumps and ends

int ScriptSkipUncondition::HandleScript() {
    if (BattleScreen* const screen = BattleScreen::current()) screen->controler.scripts.SkipScript(target_);
    return kDone;
}

int ScriptSkipUncondition::HandleRScript(RedeScreen* screen) {
    screen->scripts.SkipScript(target_);
    return kDone;
}

int ScriptBattleEnd::HandleScript() {
    BattleScreen* const screen = BattleScreen::current();
    if (!screen) return kDone;
    BattleControler& controler = screen->controler;
    // A victory can come through here twice: first it switches to the Victory section and waits,
    // and when the command runs inside that section it ends the list instead of starting the
    // victory again.
    if (controler.scripts.curSection == Sections::Victory) {
        controler.scripts.EndScriptList();
        return kDone;
    }
    // A clan boss battle ends as a victory even with winFlag at 0.
    if (screen->winFlag != 0 || history->BattleMode == BattleModes::ClanBoss) {
        controler.state = ControlerState::Victory;
        controler.scripts.SetScriptList(Sections::Victory);
        ++history->battleSceneNo;
        return kWait;
    }
    controler.state = ControlerState::Defeat;
    screen->resetWindow();
    ChessStopMp3();
    return kDone;
}

int ScriptBattleEnd::HandleRScript(RedeScreen* screen) {
    if (history->freeMoveMode != 0) ++screen->scripts.curSection;
    return kDone;
}

int ScriptBattleFail::HandleScript() {
    if (BattleScreen* const screen = BattleScreen::current()) screen->winFlag = 0;
    return kDone;
}

int ScriptGameEnding::HandleRScript(RedeScreen* screen) {
    screen->gameEnding();
    return kWait;
}

int ScriptSceneChange::sceneNumber() const {
    const bool secondSeries = history->scriptVars[ScriptValues::SceneSeries] == ScriptValues::kSecondSeries;
    // Battles and stories share one numbering: 6 gives battle 3, and 7 gives story 3 + 1 = 4, or
    // 103 and 104 in the second series.
    return scene_ / 2 + (secondSeries ? 100 : 0) + isStory();
}

int ScriptSceneChange::HandleScript() {
    return onceThenDone([this] { history->battleSceneNo = sceneNumber(); });
}

int ScriptSceneChange::HandleRScript(RedeScreen* screen) {
    // Only a story is loaded from here; for a battle just its number is noted.
    if (!isStory()) return HandleScript();
    history->battleSceneNo = sceneNumber();
    screen->scripts.LoadRFile(sceneNumber());
    return kDone;
}

// --- The camp

int ScriptMenuVisible::HandleRScript(RedeScreen* screen) {
    screen->setMenuVisible(shows_);
    return kDone;
}

int ScriptTestStartBattle::HandleRScript(RedeScreen* screen) {
    return screen->state == StoryState::ArmySent ? kDone : kSkip;
}

void ScriptForceLimit::initPara(ParamReader& in) {
    count_ = in.skip(4).wide();
    for (auto* list : {&listA_, &listB_})
        for (int16_t& hero : *list) hero = in.value();
}

int ScriptForceLimit::HandleRScript(RedeScreen*) {
    const int large = history->scriptVars[ScriptValues::ForceSize];
    const bool isLarge =
        history->scriptVars[ScriptValues::LargeForce] == 1 && large > ScriptValues::kOwnPageSize;
    // A large force takes its size from the script variable; otherwise the command's own count is
    // capped at kOwnPageSize.
    history->deployLimit = count_ = isLarge ? large : std::min(count_, ScriptValues::kOwnPageSize);
    // -1 marks an empty slot, and heroes already noted are passed over, so running the command
    // again adds no duplicates.
    const auto note = [](const auto& heroes, std::vector<int>& list) {
        for (const int hero : heroes)
            if (hero != -1 && std::ranges::find(list, hero) == list.end()) list.push_back(hero);
    };
    note(listA_, history->deployListA);
    note(listB_, history->deployListB);
    return kDone;
}
