// A controller without a screen on the small battle. Every blow lands; none is doubled or critical by luck.
#pragma once
#include <functional>

#include "base/Format.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/rules/RulesFixture.h"
#include "battle/screen/BattleActor.h"

class FlowFixture : public RulesFixture {
protected:
    static constexpr int kBlow = 10;

    template <class Result>
    struct Case {
        const char* name;
        std::function<void()> prepare;
        Result expected;
    };

    FlowFixture() { startAfresh(); }
    ~FlowFixture() override { BattleActor::resetShared(); }

    /// The hero on (3, 3) has its turn, and the foe stands above it.
    void startAfresh() {
        controler.emplace(nullptr).onInit();
        BattleActor::resetShared();
        AutoRun::auto_run = 0;
        std::ranges::fill(state.mapGrid, kPlain);
        state.ownList = state.friendList = state.enemyList = {};
        state.actionSide = Sides::Own;
        state.curRound = 1;
        state.curActor = &fighter(0, 0, {3, 3});
        fighter(20, 2, {3, 2});
    }
    HistoryActor& fighter(int id, int side, DPoint cell, int hp = 1000) {
        state.heroes[id] = HistoryActor();  // nothing of an earlier case
        HistoryActor& unit = addUnit(id, side, cell.x, cell.y, hp);
        arm(unit, kBlow);
        give(unit, Traits::Accuracy, {100});
        unit.criticalBonus = -100;
        controler->actors.push_back(std::make_unique<BattleActor>(&unit));
        return unit;
    }
    /// Runs a check for each case on a fresh field.
    template <class Result, class Check>
    void forEach(std::initializer_list<Case<Result>> cases, Check result) {
        for (const Case<Result>& one : cases) {
            startAfresh();
            one.prepare();
            EXPECT_EQ(result(), one.expected) << one.name;
        }
    }

    void tick() {
        controler->Ontimer();
        for (const auto& figure : controler->actors) figure->advance();
    }
    /// Ticks until the events are checked or the player is asked, and tells what was played: "0>20" is a blow
    /// of unit 0 at unit 20, "0*20" a skill.
    std::string playOn() {
        using enum ControlerState;
        std::string played;
        std::shared_ptr<ScriptList> seen;
        for (int ticks = 0; ticks < 5000; ++ticks, tick()) {
            const ControlerState now = controler->state;
            if (now == EventChecks || now == ChooseTarget || now == DispatchDestination) return played;
            const BattleAI& rolls = controler->ai;
            const std::shared_ptr<ScriptList> list = controler->scripts.curList;
            if (list && std::exchange(seen, list) != list && rolls.mostGain && rolls.mostGain->firstUnit())
                played += formatText("%s%d%s%d", played.empty() ? "" : " ", rolls.actor->actorId,
                                     rolls.mostGain->skill ? "*" : ">", rolls.mostGain->firstUnit()->actorId);
        }
        return played + " and it hangs";
    }

    /// Makes the hero's blow or skill at the foe the chosen action, and answers the path that it takes.
    int aimAtFoe(SkillAttr* skill = nullptr, std::optional<DPoint> from = {}) {
        BattleAI& rolls = controler->ai;
        state.curActor = &hero;
        rolls.GenerateMoveList(&hero);
        const int path = from ? moveIndexOf(from->x, from->y) : 0;
        skill ? rolls.GenerateSkillGainList(skill, path) : rolls.GenerateAttackGainList(path, true);
        ActionSingleGain* const entry = controler->getSingleGain(foe.cell_x, foe.cell_y, true);
        EXPECT_NE(entry, nullptr);
        if (entry) entry->sureHit = true;
        return path;
    }
    std::string attack(SkillAttr* skill = nullptr) {
        aimAtFoe(skill);
        controler->ActorDoAction();
        return playOn();
    }
    std::string walkAndAttack(DPoint from) {
        controler->MoveActorAddAtack(aimAtFoe(nullptr, from));
        return playOn();
    }

    static bool hasFinished(const HistoryActor& unit) {
        return unit.getActorIdAttributeValue("ACTION_FINISHED") != 0;
    }
    static int numberOf(const SkillAttr& skill) { return skill.skillIndex + 1; }

    std::optional<BattleControler> controler;
};
