// Seeded positions on the sample game's maps, and a small loop that fights them out without a screen.
#pragma once
#include <gtest/gtest.h>

#include <random>

#include "battle/rules/BattleAI.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "model/state/History.h"

class SampleField : public testing::Test {
protected:
    static constexpr int kMaps[] = {500, 501, 502, 503, 504, 505};
    static constexpr int kNamedHeroes = 60;  // the first ones; common soldiers follow

    SampleField();
    ~SampleField() override;

    // --- Positions
    /// Starts anew: heroes with their own skills on both sides, at most `spread` cells from the middle.
    void deploy(uint32_t seed, int unitsASide, int spread);
    /// Gives everybody traits, buffs, modes and wounds, and their skills other kinds and shapes.
    void stirUp();
    void grantTrait(HistoryActor& unit, int type, std::vector<int16_t> params);
    std::vector<HistoryActor*> units() const;
    /// Every value that a trait type or a skill's kind can have, and some more.
    static const std::vector<int>& traitTypes();
    static const std::vector<int>& skillKinds();
    int pick(int from, int to) {
        return from + static_cast<int>(random_() % static_cast<uint32_t>(to - from + 1));
    }
    template <class List>
    auto pickOf(const List& list) {
        return list[static_cast<size_t>(pick(0, static_cast<int>(std::size(list)) - 1))];
    }

    // --- Fights (FightLoop.cpp)
    struct Fight {
        std::string log;
        bool decided = false;
        int actions = 0;
        int healingBlows = 0;  // plain attacks that raised an opponent's HP
    };
    Fight fight(int rounds);
    void choose(HistoryActor& unit);
    static std::string describe(const ActionGain& action);

    ChessData tables;
    History state;
    std::optional<BattleAI> ai;

private:
    void enlist(int heroIndex, int side, int spread);
    void stirUp(HistoryActor& unit);
    void act(HistoryActor& unit, Fight& fight);
    void apply(Fight& fight);

    FunctionConst configuration_;
    std::vector<SkillAttr> sampleSkills_;
    std::mt19937 random_;
};
