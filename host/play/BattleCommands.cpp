// The cells of a battle, and waiting for its moments.
#include <stdexcept>

#include "battle/rules/Aims.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "host/play/Commands.h"
#include "model/state/History.h"
#include "model/wars/CellRect.h"

namespace host {
namespace {

// Counted in frames. It limits each single wait of `idle`, not the whole battle, and an `until`
// that gives no number.
constexpr int kBattlePatience = 20000;

// Target reads its name from Words, so a fixed name is parsed just as if a script had written it.
Target targetNamed(std::string_view name) {
    Words words(name);
    return Target(words);
}

// Without a current battle the answer is false before its controler is read. Auto-run and a
// waiting battle count as not the player's turn, though the side to act may be his own.
bool isPlayersTurn() {
    const BattleScreen* const battle = BattleScreen::current();
    return battle && battle->controler.state == ControlerState::ChooseUnit && history->playerInputReady &&
           history->actionSide == Sides::Own && !BattleControler::auto_run && !battle->isWaiting();
}

void tapCell(Session& session, DPoint cell, int count) {
    if (!BattleScreen::current()) throw std::runtime_error("no battle is open");
    // The map is moved first and given a frame, so that corner() is asked for the place where the
    // press will land.
    CenterPos(cell.x, cell.y);
    session.frames(1);
    const DPoint corner = mapview::corner(cell);
    const engine::Vec2 middle{static_cast<float>(corner.x + mapview::kCell / 2),
                              static_cast<float>(corner.y + mapview::kCell / 2)};
    // Something may still lie over the cell or not listen yet. The result isn't looked at: when
    // the patience runs out, the press is made all the same.
    session.waitUntil([&] { return !engine::Director::instance().events().isStray(middle); });
    session.press(middle, middle, count);
    session.frames(2);
}

/// `cell C R` counts as scene files do; `cell hero ID` is where that hero stands.
Step readCell(Words& words) {
    // `for N` comes after the other words, so this is called only once they are read. Without it
    // the press lasts one frame.
    const auto readCount = [&] { return words.take("for") ? words.number("a number of frames", 1) : 1; };
    if (words.take("hero")) {
        const int heroId = words.number("a hero id", 1);
        return [heroId, count = readCount()](Session& session) {
            // Scripts count heroes from 1 and the history from 0, so `cell hero 1` looks up 0. The
            // lookup waits until the step is played, since the hero may have moved or fallen by
            // then.
            const HistoryActor* const unit = history->FindBattleActor(heroId - 1);
            if (!unit || unit->hidden != 0) throw std::runtime_error("that hero isn't on the field");
            tapCell(session, standingCell(*unit), count);
        };
    }
    const int column = words.number("a column"), row = words.number("a row");
    return [=, count = readCount()](Session& session) {
        // A script's numbers leave out the map's border, but tapCell wants it included.
        tapCell(session, {column + kMapBorder, row + kMapBorder}, count);
    };
}

/// Whatever is told meanwhile is read and tapped away.
void playUntil(Session& session, const std::function<bool()>& holds, int patience, const std::string& what) {
    // Frames between two looks. With a patience of 20, `holds` is asked at frames 0, 6, 12 and 18,
    // and after frame 24 the wait fails.
    constexpr int kReadingTime = 6;
    const Target pages[] = {targetNamed("ActorTalkLayer"),   targetNamed("ShowInfoLayer"),
                            targetNamed("TalkLayer"),        targetNamed("battle_tsbox1_1.png"),
                            targetNamed("warround_bg1.png"), targetNamed("battle_sbg2_1.png"),
                            targetNamed("ActorJoinOwnLayer")};
    for (int frame = 0; frame < patience; frame += kReadingTime) {
        // Asked before any tapping: `until talk` waits for TalkLayer, which is also one of the
        // pages and would otherwise be tapped away unnoticed.
        if (holds()) return;
        const Sight sight = session.sight();
        // One tap a look is enough even if several pages show; the next look sees what is left.
        if (std::ranges::any_of(pages, [&](const Target& page) { return page.find(sight).has_value(); }))
            session.tap({static_cast<float>(mapview::screenSize().x) / 2, 340});
        session.frames(kReadingTime);
    }
    throw NotSeen("waited in vain for " + what);
}

/// `turn`, `round R`, `result`, or any target; then perhaps the most frames to wait.
Step readUntil(Words& words) {
    std::function<bool(const Session&)> holds;
    std::string what;
    if (words.take("turn")) {
        what = "the player's turn";
        holds = [](const Session&) { return isPlayersTurn(); };
    } else if (words.take("round")) {
        const int round = words.number("a round", 1);
        what = "round " + std::to_string(round);
        // Not an exact match, since a round may go by between two looks.
        holds = [round](const Session&) { return history->GetCurRound() >= round; };
    } else {
        const Target target = words.take("result") ? targetNamed("BattleEndLayer")
                              : words.take("talk") ? targetNamed("TalkLayer")
                                                   : Target(words);
        what = target.name();
        holds = [target](const Session& session) { return target.find(session.sight()).has_value(); };
    }
    // The word may be left out: `until round 3 500` means the same as `until round 3 within 500`.
    words.take("within");
    const int patience = words.atEnd() ? kBattlePatience : words.number("a number of frames");
    return [=](Session& session) {
        playUntil(
            session, [&] { return holds(session); }, patience, what);
    };
}

/// Ends every turn with nothing done, until the heroes have fallen or the rounds have run out.
Step readIdle(Words&) {
    return [](Session& session) {
        constexpr int kFramesToEnableBar = 2;
        const Target tab = targetNamed("icon2_99.png"), endTurn = targetNamed("icon2_9.png"),
                     confirm = targetNamed("imgtxt4_1.png");
        const auto isOver = [] { return history->sceneMode != SceneModes::Battle; };
        while (true) {
            // Both are waited for together, because the turn just ended may have been the last and
            // no other would come.
            playUntil(
                session, [&] { return isOver() || isPlayersTurn(); }, kBattlePatience, "a turn or the end");
            if (isOver()) return;
            session.frames(kFramesToEnableBar);
            // The button may show already, and then the tab is left alone.
            if (!endTurn.find(session.sight())) session.tap(session.aim(tab));
            session.tap(session.aim(endTurn));
            session.tap(session.aim(confirm));
            // Just after the confirming tap it may still be the player's turn. Without this wait
            // the loop would take it for a new one and try to end it again.
            session.waitUntil([] { return !isPlayersTurn(); });
        }
    };
}

}  // namespace

Commands battleCommands() {
    return {{"cell", readCell}, {"idle", readIdle}, {"until", readUntil}};
}

}  // namespace host
