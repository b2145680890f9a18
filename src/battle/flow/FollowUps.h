// What comes of an action once it has played: more strikes, pushes, answers, and at last its end.
#pragma once
#include <optional>
#include <set>

#include "base/DPoint.h"

class ActionGain;
class BattleAI;
class BattleControler;
class HistoryActor;
class SkillAttr;

/// One ordered list. The first entry that is armed takes the tick; what it starts may arm earlier ones again.
class FollowUps {
public:
    explicit FollowUps(BattleControler& owner) : controler(owner) {}
    /// Starts the next follow-up, or ends the action when none is left.
    void next();
    /// Starts the next last blow of the fallen, if any is left, also while nobody acts.
    void playLastBlows();

private:
    struct Entry;
    static const Entry kEntries[];

    enum class Playback { Whole, WithoutCaption, WithoutOpening };

    BattleAI& ai() const;
    /// Of the action that has just played; null when it had none.
    HistoryActor* firstTarget() const;
    SkillAttr* playedSkill() const;
    /// These resolve a new action, which replaces the one that has played, and start its playback.
    ActionGain& strike(HistoryActor& unit, const HistoryActor& target, int kind,
                       Playback playback = Playback::Whole);
    ActionGain& cast(SkillAttr& skill, HistoryActor& caster, DPoint cell, int kind,
                     Playback playback = Playback::Whole);
    ActionGain& play(Playback playback = Playback::Whole);

    // --- More blows of the acting side (FollowUpsStrikes.cpp)
    void repeatStrike();
    void extraStrike();
    void resetStreak();
    void surround();
    void execute();
    void zoneStrike();
    void chainStrike();
    HistoryActor* drawNextOfChain(int range, std::set<HistoryActor*>& reached) const;
    void sideSweep();
    void sweep();
    void attackAfterKill();
    void guardStrike();
    void markedSweep();
    void strikeOnward(HistoryActor& unit, const HistoryActor& target, int kind, bool countered);

    // --- Moves (FollowUpsMoves.cpp)
    void assault();
    void stepBack();
    void pushBack();
    void leap();
    void takeCell();
    void takePlace();
    void pull();
    void breakThrough();
    void breakFormation();
    void endRide();
    void flee();

    // --- Skills (FollowUpsCasts.cpp)
    void castAgain();
    void secondCast();
    void repeatedCast();
    void randomTargetCast();
    void deathCast();
    void bouncingCast();
    void chainCast();
    void energyCast();
    void supportCast();

    // --- Answers of the other side (FollowUpsAnswers.cpp)
    void BounceAttack();
    bool canSkillBack();
    void processSkillBack();
    void revenge();
    void counterAttack();
    void counter(HistoryActor& unit, HistoryActor& victim, bool wasMissed);
    void counterOnceMore();
    void secondCounter();
    void extraCounter();
    void riposte();
    void aimAgain(HistoryActor& unit, const HistoryActor& target);

    // --- The end (FollowUps.cpp)
    void dispatchMove();
    void actAgain();
    void endAction();

    BattleControler& controler;
    std::set<int> deathCastsDone_;  // of the marks that the outcome has set
    std::optional<int> autoRunBeforeRide_;
};
