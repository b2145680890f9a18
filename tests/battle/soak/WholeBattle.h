// Wars of the sample, played by the computer on both sides through the real screens.
#pragma once
#include <gtest/gtest.h>

#include <random>

#include "battle/flow/ControlerState.h"
#include "support/StartedGame.h"

class BattleScreen;

/// What a battle must leave as it was.
std::string describeHeroes();

class WholeBattle : public testing::Test, protected StartedGame {
protected:
    static constexpr int kArmy = 6;

    WholeBattle();
    ~WholeBattle() override;

    /// Careful is the game's own choice. Thoughtless only hits the weakest enemy in reach.
    enum class Hand { Careful, Thoughtless, Idle };
    struct Plan {
        int warId;
        uint32_t seed = 1;
        int speed = 1;
        int lastRound = 99;     // after it the player leaves
        int logoutStep = -1;    // counted from the first round
        bool stirred = false;   // everybody gets random traits, skills, states and items
        bool meddling = false;  // random taps and long presses
        Hand hand = Hand::Careful;
    };
    struct Outcome {
        ControlerState end = ControlerState::Idle;  // Idle for a logout
        int round = 0;
        std::vector<int> hp;     // of all units, when it was decided
        int presented = 0;       // new heroes whose cards showed before the result
        std::set<int> speakers;  // friends who said something alive, from the first round on
        std::set<int> casters;   // heroes of the player
        bool operator==(const Outcome&) const = default;
    };

    void raiseArmy(int level, int firstHero = 1);
    /// One for each battle scene.
    std::vector<int> differentWars() const;
    /// Fails the test when nothing moves on, two units share a cell, or a dead one stays or strikes.
    Outcome play(const Plan& plan);
    void start(const Plan& plan);
    /// Dialogues are read, questions answered with the first row, and everything else is closed.
    void answerWhatShows();

private:
    int pick(int from, int to) {
        return from + static_cast<int>(random_() % static_cast<uint32_t>(to - from + 1));
    }
    void stirUp(HistoryActor& unit);
    static bool showsNewHero();
    std::set<int> speakingFriends() const;
    void meddle();
    void aimAtTheWeakest();
    void endTurn(BattleScreen& battle);
    void checkField() const;
    /// Nobody may get up but by a trait of his own, or act when he is down but for what his fall brings.
    void watchTheFallen(const std::shared_ptr<const void>& action);
    std::vector<int> progress() const;

    std::mt19937 random_;
    std::vector<SkillAttr> sampleSkills_;
    std::vector<int> traits_;              // of a stirred battle
    std::shared_ptr<const void> action_;   // the script list that plays
    std::set<int> fallen_, fallenBefore_;  // now, and when it began
};
