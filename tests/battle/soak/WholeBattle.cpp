/*
 * Runs battles through the game's own screens without a player, one director step at a time, and
 * checks the field as they go. An army must be raised first; start then seeds the dice, resets
 * what an earlier battle left and enters the war. After each step play records what shows, answers
 * it, measures progress, gives the orders of the chosen Hand and looks for units that break the
 * rules. Failed assertions in the helpers only mark the test, and play stops when it sees the
 * mark. At the end it clears the battle, so that another can follow.
 */
#include "WholeBattle.h"

#include "app/SceneHandler.h"
#include "app/start/Session.h"
#include "base/Dice.h"
#include "battle/panels/LabelSprite.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/Pose.h"
#include "battle/story/RedeScreen.h"
#include "battle/story/TalkLayer.h"
#include "engine/services/Log.h"
#include "model/DoneAbove.h"
#include "model/state/BattleSides.h"
#include "model/unit/ActorJoinOwnDate.h"
#include "model/unit/AiModes.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "net/screens/PVPData.h"
#include "support/SampleSession.h"
#include "ui/heroes/ActorJoinOwnLayer.h"

using engine::Director;

WholeBattle::WholeBattle() : StartedGame(640, 400) {
    engine::setLogging(false);
    tables.ParseData();
    // A copy, because stirUp changes rows of the shared skill table. It has to be taken after
    // ParseData has filled it.
    sampleSkills_.assign(tables.dic_skill.begin(), tables.dic_skill.end());
    state.loadInitialData();
    state.loadUserData();
    SceneHandler::getInstance()->removeFuncLayer();
}

WholeBattle::~WholeBattle() {
    // Logging is switched for the whole engine, so it is turned on again for the tests that
    // follow.
    engine::setLogging(true);
}

void WholeBattle::raiseArmy(int level, int firstHero) {
    state.army.clear();
    for (int heroId = firstHero; heroId < firstHero + kArmy; ++heroId) {
        state.heroes[heroId - 1].init(heroId - 1);
        // The division drops the rest: level 12 gives quality 1, level 60 gives 3 and level 100
        // gives 5.
        state.NewActorJoinOwn({.ActorId = heroId, .Lv = level, .Quality = 1 + level / 25}, true);
    }
}

std::vector<int> WholeBattle::differentWars() const {
    std::vector<int> wars;
    // Wars are told apart by their last scene, and the first war with a given one is kept. If one
    // war has scenes a and b and a later one just b, the later one is left out.
    std::set<std::string> scenes;
    for (const auto& [warId, war] : tables.warMap)
        if (!war->scenes.empty() && scenes.insert(war->scenes.rbegin()->second).second) wars.push_back(warId);
    return wars;
}

std::string describeHeroes() {
    std::string text;
    // The order of the army is part of the text, so the same heroes in another order count as a
    // change.
    for (const int index : history->army) {
        const HistoryActor& hero = history->heroes[index];
        text += "\nhero " + std::to_string(index) + " quality " + std::to_string(hero.quality) + " traits " +
                std::to_string(hero.specials.size()) + " buffs " + std::to_string(hero.buffs.size());
        for (const std::string_view name : kAttributeNames)
            text += ' ' + std::string(name) + '=' +
                    std::to_string(hero.getActorIdAttributeValue(AttributeKey(name)));
        for (const HistoryGoods& item : hero.equipSlots) text += " item " + std::to_string(item.getGoodsId());
    }
    // The hero table goes in as well, so a battle that alters a name or a job there is noticed.
    for (const ActorAttr& row : qmData->dic_hero) text += row.name + std::to_string(row.jobId);
    return text;
}

void WholeBattle::start(const Plan& plan) {
    // This generator serves the picks of this class and Dice those of the game. Both start from
    // the plan's seed, or a replay would drift apart.
    random_.seed(plan.seed);
    traits_.clear();
    fallen_.clear();
    Dice::seed(plan.seed);
    // Undoes what stirUp did to the skills in an earlier battle.
    tables.dic_skill.assign(sampleSkills_);
    state.battleWarId = plan.warId;
    state.BattleMode = tables.warMap.row(plan.warId)->battleMode;
    state.battleSubStage = 1;
    PVPData::getInstance()->MapID = tables.warMap.row(plan.warId)->mapNumber;
    state.scriptVars.clear();
    // The list is emptied and filled again from the army before prepareBattle; otherwise units of
    // the last battle would fight along.
    state.ownList.clear();
    for (const int index : state.army) state.AddBattleOwn(index);
    state.prepareBattle(false);
    enterBattle();
}

/// With numbers that may or may not make sense. Half of the traits are those that the flow of a battle
/// answers to, and a battle has few of them, so that they meet.
void WholeBattle::stirUp(HistoryActor& unit) {
    // All there are, and those that pass through others once more.
    constexpr std::pair<int, int> kTypes[] = {{1, 47},    {105, 187}, {215, 321}, {351, 428},    {378, 379},
                                              {600, 607}, {700, 800}, {801, 905}, {10845, 10873}};
    constexpr int kTraits[] = {23,  47,  48,  108, 109, 110, 114, 116, 307,   308,   368,   373,   376,
                               382, 389, 404, 411, 412, 413, 425, 428, 725,   738,   745,   753,   767,
                               777, 783, 784, 785, 795, 796, 801, 805, 815,   830,   835,   837,   838,
                               839, 843, 847, 848, 851, 854, 855, 860, 892,   898,   10865, 10866, 605,
                               763, 790, 809, 844, 856, 858, 859, 899, 10859, 10860, 10861, 10862};
    constexpr int kKinds[] = {21,  39,  42,  71,  74,  101, 102, 105, 113, 126,
                              129, 130, 134, 135, 149, 157, 158, 170, 1021};
    constexpr int16_t kParams[] = {0, 1, 1, 2, 2, 3, 3, 5, 50, 100};
    // The list must not be empty, since pick would then divide by a range of 0.
    const auto pickOf = [this](const auto& list) {
        return list[static_cast<size_t>(pick(0, static_cast<int>(std::size(list)) - 1))];
    };
    // Drawn by the first unit and shared by all later ones of the battle. Each pass adds one from
    // kTraits and one from a range of kTypes, so eight passes give 16, half of each.
    while (traits_.size() < 16) {
        const auto [first, last] = pickOf(kTypes);
        traits_.insert(traits_.end(), {pickOf(kTraits), pick(first, last)});
    }
    for (int i = 0; i < 8; ++i) {
        // Ten ids are set aside per unit and eight used, so units don't collide: actor 7 gets
        // 20070 to 20077.
        const int type = pickOf(traits_), id = 20000 + 10 * unit.actorId + i;
        std::vector<int16_t> params(5);
        for (int16_t& param : params) param = pickOf(kParams);
        tables.dic_seid.put(id, {.id = id, .type = static_cast<int16_t>(type), .params = std::move(params)});
        // A type that already has a row keeps it.
        if (!tables.net_seid_add.row(type)) tables.net_seid_add.put(type, {type, 3, 1, 999, 5});
        unit.battleSeids[100 + i] = id;
    }
    const auto idOf = [this](const auto& table) {
        // The keys have gaps, so a position is drawn and walked to instead of an id.
        return std::next(table.begin(), pick(0, static_cast<int>(table.size()) - 1))->first;
    };
    for (int i = 0; i < 3; ++i) unit.wear(HistoryGoods(idOf(tables.dic_item)));
    // After the traits and the items, so that both take effect before the buffs are put on.
    unit.UpdataGoodEffect();
    for (int i = 0; i < 2; ++i) unit.updateActorBuff(idOf(tables.net_buff), -1, false);
    // This is the shared row, so whoever else has the skill gets the new kind too, until start
    // restores the table.
    SkillAttr& skill = *tables.dic_skill.row(pick(0, tables.dic_skill.size() - 1));
    skill.seid = pickOf(kKinds);
    unit.curSkillLevels[skill.skillIndex + 1] = pick(1, 20);
}

bool WholeBattle::showsNewHero() {
    const BattleScreen* const battle = BattleScreen::current();
    // A null layer or one of another kind casts to null and counts as no card.
    return battle && battle->controler.state != ControlerState::Leaving &&
           dynamic_cast<ActorJoinOwnLayer*>(battle->modalLayer.get());
}

std::set<int> WholeBattle::speakingFriends() const {
    std::set<int> speakers;
    const BattleScreen* const battle = BattleScreen::current();
    if (!battle || !battle->talkLayer->isVisible() || state.curRound == 0) return speakers;
    // A friend counts as speaking when he is on the field, alive, and his name can be read on the
    // screen. The result holds hero ids, hence the 1 added to the actor id.
    for (const HistoryActor* const unit : state.friendList)
        if (unit->hidden == 0 && currentHp(*unit) > 0 && SampleSession::shows(unit->heroRow()->name))
            speakers.insert(unit->actorId + 1);
    return speakers;
}

/// Dialogues are read, questions answered with the first row, and everything else is closed.
void WholeBattle::answerWhatShows() {
    // Generic, so that it serves the story and the battle alike; both have a choiceBox and a
    // modalLayer.
    const auto answer = [](auto& screen) {
        if (engine::Node* const box = screen.choiceBox.get()) {
            for (int row = 0; row < 4; ++row) Chess::getInstance()->choiceAnswers.addElement(1);
            box->removeFromParent();
        }
        if (engine::Node* const dialog = screen.modalLayer.get()) dialog->removeFromParent();
    };
    if (RedeScreen* const story = RedeScreen::current()) answer(*story);
    if (BattleScreen* const battle = BattleScreen::current()) {
        answer(*battle);
        if (battle->talkLayer->isVisible()) battle->talkLayer->showNextLabel();
        battle->tipBox->setVisible(false);
    }
}

/// On the map only, where no button stops the automatic battle.
void WholeBattle::meddle() {
    Chess& chess = *Chess::getInstance();
    // Covers the 640 by 400 screen that the constructor asks for.
    const int x = pick(0, 639), y = pick(0, 399);
    // One time in four it is a right press and nothing else. Otherwise a left press is always
    // released, with a drag in between one time in three.
    if (pick(0, 3) == 0) return chess.OnRPointerPressed(x, y);
    chess.OnPointerPressed(x, y);
    if (pick(0, 2) == 0) chess.OnPointerDragged(pick(0, 639), pick(0, 399));
    chess.OnPointerReleased(x, y);
}

void WholeBattle::aimAtTheWeakest() {
    for (HistoryActor* const unit : state.ownList) {
        constexpr int kArm = 2;
        // The steps it can walk plus the length of its arm: a speed of 4 reaches enemies up to 6
        // cells away.
        const int reach = unit->getActorIdAttributeValue("CUR_SPEED") + kArm;
        const HistoryActor* weakest = nullptr;
        for (const HistoryActor* const enemy : state.enemyList) {
            if (enemy->hidden != 0 || stepsBetween(standingCell(*enemy), standingCell(*unit)) > reach)
                continue;
            // Of two equally weak enemies the first in the list stays the target.
            if (!weakest || currentHp(*enemy) < currentHp(*weakest)) weakest = enemy;
        }
        // Without skills the unit is left with plain blows.
        unit->curSkillLevels.clear();
        unit->aiMode = weakest ? AiModes::Hunt : AiModes::Advance;
        if (weakest) unit->followUnitId = static_cast<int16_t>(weakest->actorId);
    }
}

void WholeBattle::endTurn(BattleScreen& battle) {
    // Called at each step, so it must wait for the moment when the player could really give an
    // order: his side is to move, input is taken and the automatic battle is off.
    if (battle.controler.state == ControlerState::ChooseUnit && state.playerInputReady &&
        state.actionSide == Sides::Own && !BattleControler::auto_run && !battle.isWaiting())
        battle.RunFunction(1);
}

void WholeBattle::checkField() const {
    for (const HistoryActor* const unit : unitsOfSide(kAllSides)) {
        if (unit->hidden != 0) continue;
        ASSERT_GT(currentHp(*unit), 0) << "unit " << unit->actorId << " is dead and shown";
        // When two units stand on one cell, the search finds one of them, and the check fails for
        // the other.
        ASSERT_EQ(state.FindActorPosition(unit->cell_x, unit->cell_y)->actorId, unit->actorId)
            << "share a cell";
        ASSERT_TRUE(BattleControler::getBattleActor(unit->actorId))
            << "unit " << unit->actorId << " fights unseen";
    }
}

void WholeBattle::watchTheFallen(const std::shared_ptr<const void>& action) {
    // The blast of a victim fells its killer sooner than his blow is seen, so the start of the action counts.
    if (std::exchange(action_, action) != action) fallenBefore_ = fallen_;
    for (const HistoryActor* const unit : unitsOfSide(kAllSides)) {
        // Judged by who was down when the action began. A unit killed during its own action is in
        // fallen_ but not yet in fallenBefore_, so it may finish the blow.
        const bool strikes = unit->anim_state == Pose::Strike && !unit->isHadSpecial(Traits::Revenge);
        const bool casts = unit->anim_state == Pose::Casting && !unit->isHadSpecial(Traits::DeathCast);
        ASSERT_FALSE((strikes || casts) && fallenBefore_.contains(unit->actorId))
            << "unit " << unit->actorId << " acts after its death";

        const bool mayRise = unit->isHadSpecial(Traits::Comeback) || unit->isHadSpecial(Traits::Revival);
        // A unit at 0 HP that still shows is noted as fallen. erase gives 1 just for a unit noted
        // before, so the assertion runs once, when that state ends: being hidden is fine, while
        // having HP again takes one of the two traits.
        if (currentHp(*unit) == 0 && unit->hidden == 0)
            fallen_.insert(unit->actorId);
        else if (fallen_.erase(unit->actorId) > 0)
            ASSERT_TRUE(unit->hidden != 0 || mayRise) << "unit " << unit->actorId << " gets up";
    }
}

std::vector<int> WholeBattle::progress() const {
    // Whatever differs here from the step before counts as progress: the round, the side, the
    // scene mode, or the HP or finished turn of a unit.
    std::vector<int> marks = {state.curRound, state.actionSide, state.sceneMode};
    for (const HistoryActor* const unit : unitsOfSide(kAllSides))
        marks.insert(marks.end(), {currentHp(*unit), unit->getActorIdAttributeValue("ACTION_FINISHED")});
    return marks;
}

WholeBattle::Outcome WholeBattle::play(const Plan& plan) {
    constexpr int kLongestStandstill = 12000;  // a chain of blows may cost nobody HP for over a minute
    SCOPED_TRACE("war " + std::to_string(plan.warId) + ", seed " + std::to_string(plan.seed));
    start(plan);
    Outcome outcome;
    std::vector<int> before;
    int standstill = 0, fought = 0;
    // A logoutStep of -1 is never met, as fought counts up from 0. With 700 the loop ends after
    // 700 steps from the first round on, and the end stays Idle.
    for (bool over = false; !over && !HasFailure() && fought != plan.logoutStep;) {
        Director::instance().setTimeScale(plan.speed);
        Director::instance().advance(Director::kStep, false);
        // Cards and speeches are noted before answerWhatShows closes them. Since it closes a card
        // in the same step, a card is normally counted once.
        outcome.presented += showsNewHero();
        outcome.speakers.merge(speakingFriends());
        answerWhatShows();
        std::vector<int> now = progress();
        // Counted in game time, not in steps: at speed 10 the limit is reached after 1200 steps
        // without change, at speed 1 after 12000.
        standstill = now == before ? standstill + plan.speed : 0;
        before = std::move(now);

        BattleScreen* const battle = BattleScreen::current();
        const ControlerState stateNow = battle ? battle->controler.state : ControlerState::Idle;
        EXPECT_LT(standstill, kLongestStandstill)
            << "in state " << static_cast<int>(stateNow) << ", round " << state.curRound;
        // Over when the battle is being left, or when neither a battle nor a story is on the
        // screen.
        over = stateNow == ControlerState::Leaving || (!battle && !RedeScreen::current());
        if (!battle || over) continue;
        // Taken at the first decided state only, so later changes to HP or round don't alter the
        // outcome.
        if (isDecided(stateNow) && outcome.end == ControlerState::Idle) {
            outcome.end = stateNow;
            outcome.round = state.curRound;
            for (const HistoryActor* const unit : unitsOfSide(kAllSides))
                outcome.hp.push_back(currentHp(*unit));
        }
        // Scenes before the first round need no orders and don't count towards logoutStep.
        if (state.curRound == 0) continue;
        // Stirred once, at the first step of the fight, when the units of all sides are there.
        if (fought++ == 0 && plan.stirred)
            for (HistoryActor* const unit : unitsOfSide(kAllSides)) stirUp(*unit);
        state.autoBattle = plan.hand != Hand::Idle;
        if (plan.hand == Hand::Thoughtless) aimAtTheWeakest();
        if (plan.hand == Hand::Idle) endTurn(*battle);
        for (const HistoryActor* const unit : state.ownList)
            if (unit->anim_state == Pose::Casting) outcome.casters.insert(unit->actorId + 1);
        watchTheFallen(battle->controler.scripts.curList);
        // Limited to the first count of choosing a unit, when no action should be under way and a
        // fallen unit should be gone.
        if (stateNow == ControlerState::ChooseUnit && battle->controler.counter == 1) checkField();
        // About one step in 21. The draw comes last, so battles without meddling use no random
        // numbers for it.
        if (plan.meddling && BattleControler::auto_run && pick(0, 20) == 0) meddle();
        // With a lastRound of 1 the player leaves as soon as round 2 begins.
        if (state.curRound > plan.lastRound) battle->updateRTDate(1);
    }
    // Clears the battle and gives the screens a step to follow, whether it was decided or broken
    // off, so the next start finds none of it.
    clearUserData();
    Director::instance().advance(Director::kStep, false);
    return outcome;
}
