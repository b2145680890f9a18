// Leads one battle, a tick a frame: rounds, choices, actions and its end.
#pragma once
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "battle/flow/ControlerState.h"
#include "battle/flow/FollowUps.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/AutoRun.h"
#include "script/ScriptHandler.h"

class BattleActor;
class BattleScreen;

/// The buttons of the action menu.
enum class ActionChoice { Attack, Skill, Item, Stand, Cancel, SkillKeepingMarks };

class BattleControler : public AutoRun {
public:
    explicit BattleControler(BattleScreen* owner);
    ~BattleControler();

    BattleScreen* const screen;
    ControlerState state = ControlerState::StartSection;
    int counter = 0;  // of the state's ticks
    BattleAI ai;
    ScriptHandler scripts;
    SkillAttr* selectedSkill = nullptr;
    const GoodsItem* selectedGoods = nullptr;
    bool entering = false;
    std::vector<std::unique_ptr<BattleActor>> actors;  // it only grows

    // --- Life and figures (BattleControler.cpp)
    /// Makes it the controller of the static functions and loads the chosen war. One that can't be loaded is
    /// left at the first tick.
    void onInit();
    void onDestroy();
    /// Null without a battle, or for a unit that has no figure.
    static BattleActor* getBattleActor(int unitId);
    /// Gives a unit its figure, unless it has one or the figures are yet to be made.
    void addBattleActor(HistoryActor* unit);
    /// Forgets the previews on all figures.
    static void ClearGain();

    /// One tick of the current state (BattleControlerStates.cpp).
    void Ontimer();
    /// Goes on with the scene's event checks, as after every action.
    void checkEvents();

    // --- Choices of the player and the computer (BattleControlerChoices.cpp)
    void ShowMoveRegion();
    void CancelMoveRegion();
    void setActorLastXAndY(int x, int y);
    /// Start the walk along a path of the move list.
    void MoveActor(int path);
    void MoveActorAddAtack(int path);
    void DispatchActorMove(int path);
    void CancelMoveActor();
    void SelectAction(ActionChoice choice);
    /// Null when the chooser was closed.
    void SelectSkill(SkillAttr* skill);
    void SelectGood(const GoodsItem* goods);
    /// Lists the blows from where the unit has walked to.
    void listAttacks();
    /// Each unit shows what a tap on it would do to it; one that nothing is aimed at, what reaches it first.
    void showGains();
    /// The first entry of the candidate that aims at a cell; with `take` that becomes the chosen action.
    ActionSingleGain* getSingleGain(int x, int y, bool take);
    /// The candidate with the best path among those that aim at a cell.
    ActionGain* getActionGain(int x, int y);
    void RoundStartFriend();
    static void changeActionSide();

    // --- The action (BattleControlerAction.cpp, …ActionEnd.cpp)
    /// Resolves the chosen action, starts its playback and notes who will answer it.
    void ActorDoAction();
    /// Closes the action of the unit whose turn it is: it has finished, or may act once more.
    void SetActionfinish();

    // --- The end (BattleControlerEnd.cpp)
    /// Takes the battle's screen off, which cleans up, and then opens what comes next.
    void leaveFor(const std::function<void()>& next);
    /// Leaves nothing of the battle in the game state, however it ended. Safe to run twice.
    void cleanUp();

private:
    friend class FollowUps;
    static constexpr int kPause = 10;  // ticks in which the player can follow what the computer does

    // BattleControler.cpp
    void loadWar();
    void failToStart(const std::string& what);
    void GenerateActorList();
    void EnterBattle();
    void removeTitleCard();
    void changeBattleActor(const HistoryActor* from, HistoryActor* to);

    // BattleControlerRounds.cpp
    void startFirstRound();
    static void centreOnLord();
    void startNewRound();
    void RoundStartOwn();
    void RoundStartEnemy();
    void startNextRound();
    void beginTurnOf(int side);
    void endTurnOf(int side);
    /// Only a unit of that type gives way. Answers the one that is on the field afterwards.
    HistoryActor* exchangeWithPartner(HistoryActor* unit, int heroType);

    // BattleControlerStates.cpp
    void enter(ControlerState next, int ticks = 0);
    bool countsDown() { return counter-- > 0; }
    bool scriptIsDone();
    void runStartSection();
    void playEntry();
    void startTurn();
    void playTurnStart();
    void runEventChecks();
    void showDeaths();
    void bookDeath(HistoryActor& dead);
    bool sayLastWords(const HistoryActor& unit);
    void chooseUnit();
    void chooseOwnUnit();
    void chooseFriend();
    void chooseEnemy();
    void autoRunAction();
    void leadUnit();
    void passIdleUnit();
    void clickCell(DPoint cell);
    bool hasTarget() const;
    void clickDestination();
    void finishWalk();
    void actAfterWalk();
    void chooseTarget();
    void clickTarget();
    void playAction();
    void delayFollowUp();
    void playPrepared();

    // BattleControlerChoices.cpp
    void getMoveListAtkGain();
    void rememberPlaceOf(const HistoryActor& unit);
    void startWalk(int path, ControlerState walking);
    void generatePreventAttack(int path);
    void playInterception();
    void endSurrounding();
    void clearChoice();
    void endAction();
    void endWithoutAction();

    // BattleControlerActionEnd.cpp, BattleControlerEnd.cpp
    void reviveFallen();
    void endInVictory();
    void endWithoutVictory();
    void leaveAfterResult();
    void noteParticipants();
    void clearField();
    void restoreHeroes();

    FollowUps followUps_{*this};
    // Where the walking unit came from, so that its move can be taken back.
    int lastX = 0, lastY = 0, lastDirection = 0;
    int interceptorIndex = -1;     // who strikes the walker when it stops
    bool walkWasCut = false;       // by that, until the action ends
    bool recheckEvents = false;    // an event or a death may have changed what the checks see
    bool newRoundPending = false;  // every side has acted
    bool turnEndOffered = true;    // the player was asked in this turn whether it is over
    bool figuresMade_ = false, entered_ = false, cleanedUp_ = false;
    std::set<int> participants_;  // hero indexes, noted at the end
};
