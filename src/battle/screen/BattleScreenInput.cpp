// Touches on the battle map: a press points, a drag scrolls, a tap chooses and a long press steps back.
#include <algorithm>

#include "app/Sound.h"
#include "battle/flow/Terms.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LabelSprite.h"
#include "battle/panels/LandInfoSprite.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/States.h"

namespace {

/// The key of the text that tells why an own unit can't walk; null when it can.
const char* whyItStays(const HistoryActor& unit) {
    // The checks run from top to bottom and the first hit decides the text, so a stunned unit that
    // has also finished its action is told of the finished action.
    const BuffFlags& under = unit.buffFlags;
    if (unit.getActorIdAttributeValue("ACTION_FINISHED") == 1) return "xingdongyijingjiesu";
    if (under[States::Stunned]) return "hunluan";
    if (under[States::Asleep] && under[States::Petrified] && under[States::Frozen]) return "hunmi";
    return under[States::Banished] ? "shenjie" : nullptr;
}

/// The first entry of the move list that ends on a cell; −1 when none does.
int pathTo(DPoint cell) {
    // The index counts, not just the hit: MoveActor and DispatchActorMove take it to know which
    // path to walk. Entry 0 stands for staying put, so callers have to tell it apart from −1.
    const auto& paths = BattleActor::moveList;
    const auto path = std::ranges::find(paths, cell, &MovePath::end);
    return path == paths.end() ? -1 : static_cast<int>(path - paths.begin());
}

}  // namespace

// --- Pointing and scrolling

int BattleScreen::pointerPressed(int x, int y) {
    // A new finger starts afresh. The mark set by a long press swallows just the click that the
    // same finger ends with.
    hasSteppedBack_ = false;
    press_ = {x, y};
    if (skipNextClick) return 1;
    // Both have to go before pointerDragged is asked, which returns at once while either shows. A
    // tip that doesn't hide on a click stays, and then the press points at nothing.
    landPanel->setVisible(false);
    if (tipBox->isClickHide()) tipBox->setVisible(false);
    pointerDragged(x, y);
    if (!BattleControler::auto_run) Screen::pointerPressed(x, y);
    return 1;
}

int BattleScreen::pointerDragged(int x, int y) {
    // A touch that the base class reports as taken moves no cursor on the map.
    if (Screen::pointerDragged(x, y) || landPanel->isVisible() || tipBox->isVisible()) return 1;
    const DPoint cell = mapview::cellAt({x, y});
    // After an action the cursor rests where it struck, and the panel is gone.
    const bool isShown = cell == cursor_ && unitPanel->isVisible();
    // Without this the panel would be closed and filled again with each small movement inside one
    // cell.
    if (isShown || !isChoosing(controler.state)) return 1;
    cursor_ = cell;
    unitPanel->setVisible(false);
    pointedUnit_ = history->FindActorPosition(cell.x, cell.y);
    if (!pointedUnit_) return 1;
    // A target shows what would happen to it instead.
    const bool aiming = controler.state == ControlerState::ChooseTarget ||
                        controler.state == ControlerState::ChooseDestination;
    // While the player aims, a unit with an entry among the gains gets no panel. One without an
    // entry does, and so does any unit under the cursor while the computer leads.
    if (!aiming || (!BattleControler::auto_run && !controler.getSingleGain(cell.x, cell.y, false)))
        showUnitPanel(pointedUnit_, cell);
    return 1;
}

int BattleScreen::pointerPressDragged(int x, int y) {
    // The last position is replaced at once, so each event scrolls by its own step. A finger that
    // goes from 100 to 110 and on to 125 scrolls by 10 and then by 15, not by 25.
    const DPoint from = std::exchange(press_, {x, y});
    Screen::pointerPressDragged(x, y);
    drag({x - from.x, y - from.y});
    return 1;
}

void BattleScreen::drag(DPoint way) {
    if (!isChoosing(controler.state)) return;
    // The lower bound is applied last, so a map smaller than the screen rests at 0. With a map 960
    // wide and a screen of 400 the view ends at 559; with a map of 300 the upper bound is −101 and
    // 0 wins. std::clamp wouldn't do, as its bounds may not cross.
    const auto onMap = [](int view, int cells, int screen) {
        return std::max(std::min(view, cells * mapview::kCell - 1 - screen), 0);
    };
    const DPoint screen = mapview::screenSize();
    // Subtracted, because the ground follows the finger: dragging to the right uncovers what lies
    // to the left.
    history->viewX = onMap(history->viewX - way.x, history->mapWidth, screen.x);
    history->viewY = onMap(history->viewY - way.y, history->mapHeight, screen.y);
}

// --- Clicks

int BattleScreen::pointerClicked(int x, int y) {
    // The click itself uses the flag up; pointerPressed merely reads it, so that the press before
    // this click is ignored as well.
    if (std::exchange(skipNextClick, false) || hasSteppedBack_) return 1;
    if (BattleControler::auto_run || history->actionSide != Sides::Own) return 0;
    autopointClicked(x, y);
    return 1;
}

void BattleScreen::autopointClicked(int x, int y) {
    const DPoint cell = mapview::cellAt({x, y});
    // A tap beyond the rim counts for the nearest cell on the map: column 20 of a map 20 wide
    // becomes 19, and −1 becomes 0.
    cursor_ = {std::max(std::min(cell.x, history->mapWidth - 1), 0),
               std::max(std::min(cell.y, history->mapHeight - 1), 0)};
    // The click handlers below rely on cursor_ and pointedUnit_. Both are set here because a click
    // of the computer has no press before it that would have pointed.
    pointedUnit_ = history->FindActorPosition(cursor_.x, cursor_.y);
    // This state comes before the test for a selected unit, since there may be none yet. The
    // handlers after the test dereference curActor.
    if (controler.state == ControlerState::ChooseUnit) return clickUnit();
    if (!history->curActor) return;
    switch (controler.state) {
        case ControlerState::AutoDestination:
        case ControlerState::ChooseDestination:
            return clickDestination();
        case ControlerState::ChooseTarget:
            if (const std::string refusal = clickTarget(); !refusal.empty()) updateNotice(refusal);
            return;
        case ControlerState::AutoTarget:
            // The tapped cell plays no part here: the action is already settled.
            return controler.ActorDoAction();
        case ControlerState::DispatchDestination:
            return clickDispatchDestination();
        default:
            return;
    }
}

void BattleScreen::clickUnit() {
    if (pointedUnit_) return selectUnit(pointedUnit_);
    if (modalLayer) return;
    // Just a request. advance() opens the panel in the next step that shows the map.
    landInfoRequest_ = true;
    CheckPos(cursor_.x, cursor_.y);
    playSound(kChooseSound);
}

// Takes units of any side, since a tap on an enemy or a friend ends here too. Which side it is
// matters with the next tap, in clickDestination.
void BattleScreen::selectUnit(HistoryActor* unit) {
    history->curActor = unit;
    controler.ShowMoveRegion();
    controler.setActorLastXAndY(unit->cell_x, unit->cell_y);
    actionMenu->setActionButton();
    if (!BattleControler::auto_run) playSound(kChooseSound);
}

void BattleScreen::clickDestination() {
    const HistoryActor& unit = *history->curActor;
    if (pointedUnit_ && pointedUnit_ != &unit) return clickOtherUnit();
    if (unit.side == Sides::Own) return clickOwnDestination();
    if (unit.side != history->actionSide)
        return refuseMove(unit.side == Sides::Friendly ? "zheshiyoujunbudui" : "zheshidijunbudui");
    // The unit belongs to the side in turn but isn't the player's, so it walks the path of the
    // planned action and the cursor isn't asked.
    if (controler.ai.mostGain) controler.MoveActor(controler.ai.mostGain->moveIndex);
}

/// An enemy in reach is attacked, from wherever that takes; any other unit is selected instead.
void BattleScreen::clickOtherUnit() {
    BattleAI& ai = controler.ai;
    actionMenu->setVisible(false);
    ActionGain* const attack = controler.state == ControlerState::ChooseDestination
                                   ? controler.getActionGain(cursor_.x, cursor_.y)
                                   : nullptr;
    if (!attack || pointedUnit_->side != Sides::Enemy || !mayAct(*history->curActor)) {
        // The region and the candidates of the unit selected so far are cleared before selectUnit
        // sets up those of the new one.
        controler.CancelMoveRegion();
        ai.ClearGainList();
        return selectUnit(pointedUnit_);
    }
    // attack points into gainList, so its content is moved out before the erase, which ends the
    // pointer's validity. Its distance from data() gives the place to erase: the third candidate
    // is begin() + 2.
    ai.mostGain = std::move(*attack);
    ai.gainList.erase(ai.gainList.begin() + (attack - ai.gainList.data()));
    // With path 0 the unit can strike from where it stands. No walk follows then, so the region is
    // withdrawn here and the action starts at once.
    if (ai.mostGain->moveIndex != 0) {
        controler.MoveActorAddAtack(ai.mostGain->moveIndex);
    } else {
        controler.CancelMoveRegion();
        controler.ActorDoAction();
    }
    playSound(kChooseSound);
}

void BattleScreen::clickOwnDestination() {
    const bool playerLeads = controler.state == ControlerState::ChooseDestination;
    if (playerLeads) actionMenu->setVisible(false);
    if (const char* key = whyItStays(*history->curActor)) return refuseMove(key);
    const int path = pathTo(cursor_);
    if (path < 0) return cancelChoice();
    // Tapping the unit's own place lets go of it. Unlike cancelChoice this selects nothing
    // afterwards, so the details of the unit under the cursor don't open.
    if (path == 0 && playerLeads && history->actionSide == Sides::Own) {
        controler.CancelMoveRegion();
        dropChoice();
        history->curActor = nullptr;
        return playSound(kCancelSound);
    }
    controler.MoveActor(path);
    playSound(kChooseSound);
}

/// Only a tap into the unit's reach deserves a reason.
void BattleScreen::refuseMove(const char* key) {
    // Looked up before cancelChoice, which withdraws the move region that the answer rests on.
    const bool inReach = pathTo(cursor_) >= 0;
    cancelChoice();
    if (inReach) updateNotice(LL(key));
}

void BattleScreen::clickDispatchDestination() {
    // The unit's own cell passes on to the path search; a tap on somebody else ends the dispatch.
    if (pointedUnit_ && pointedUnit_ != history->curActor) return giveUpDispatch();
    const int path = pathTo(cursor_);
    if (path < 0) return cancelChoice();
    controler.DispatchActorMove(path);
    playSound(kChooseSound);
}

void BattleScreen::giveUpDispatch() {
    controler.CancelMoveRegion();
    controler.checkEvents();
}

// --- Stepping back

int BattleScreen::RpointerPressed(int x, int y) {
    if (history->guideRunning) return 1;  // a slow tap on the guide's mark is still a tap
    // A finger that fast-forwards the computer's moves mustn't take them back.
    if (Screen::RpointerPressed(x, y) || BattleControler::auto_run) return 1;
    // Has to be noted before cancelChoice changes the state. Otherwise the release of this finger
    // would count as a tap in the state that was stepped back to.
    hasSteppedBack_ = controler.state == ControlerState::ChooseTarget;
    cancelChoice();
    return 1;
}

void BattleScreen::cancelChoice() {
    // Happens for either side; what follows is for the own turn.
    BattleControler::ClearGain();
    if (history->actionSide != Sides::Own) return;
    pointedUnit_ = history->FindActorPosition(cursor_.x, cursor_.y);
    // Cases that break go on to select the unit under the cursor and open its details. Those that
    // return leave curActor as it is.
    switch (controler.state) {
        case ControlerState::ChooseUnit:
            if (!pointedUnit_) nextRound();
            playSound(kChooseSound);
            break;
        case ControlerState::ChooseTarget:
            return stepBackFromTarget();
        case ControlerState::ChooseDestination:
            dropChoice();
            actionMenu->setVisible(false);
            [[fallthrough]];
        case ControlerState::AutoDestination:
            controler.CancelMoveRegion();
            playSound(kCancelSound);
            break;
        case ControlerState::DispatchDestination:
            giveUpDispatch();
            playSound(kCancelSound);
            break;
        default:
            return;
    }
    // Becomes null on an empty cell, which ends the selection.
    history->curActor = pointedUnit_;
    if (!pointedUnit_) return;
    actionMenu->setVisible(false);
    showActorInfo();
}

/// To the chooser that the skill or item came from, or else to where the unit stood.
void BattleScreen::stepBackFromTarget() {
    BattleAI& ai = controler.ai;
    // Decided before dropChoice, which sets both pointers to null.
    const ActionChoice back = controler.selectedSkill   ? ActionChoice::Skill
                              : controler.selectedGoods ? ActionChoice::Item
                                                        : ActionChoice::Cancel;
    dropChoice();
    if (std::exchange(ai.actAgainCount, 0) != 0) {
        controler.state = ControlerState::PlayAction;  // it has acted: what it leaves out is forgone
        return;
    }
    // A plain blow has no chooser to return to, so the action menu comes back instead.
    if (back == ActionChoice::Cancel) {
        controler.SelectAction(back);
        actionMenu->setVisible(true);
    } else if (history->curActor && !mayOnlyMove(*history->curActor)) {
        // dropChoice has emptied the candidates, so they are listed again before the chooser
        // opens.
        controler.listAttacks();
        controler.SelectAction(back);
    }
    playSound(kCancelSound);
}

// Leaves curActor and the state alone; the callers see to these.
void BattleScreen::dropChoice() {
    controler.ai.ClearGainList();
    BattleControler::ClearGain();
    controler.selectedSkill = nullptr;
    controler.selectedGoods = nullptr;
}
