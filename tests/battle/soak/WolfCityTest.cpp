// Two weeks of the wolf city in the hands of an account that has just enough heroes for it.
#include <ranges>

#include "NewAccount.h"
#include "standin/requests/StageLadders.h"

namespace {

// Requests are answered out of one table merged from three. The methods share `absent`: visit()
// fills it and winAndGuard() reads it, so a visit has to come before each choice of guards.
class WolfCityTest : public NewAccount {
protected:
    WolfCityTest() {
        constexpr int64_t kMonday = 1781488800;
        clock().hold(kMonday);
        requests_.merge(modeRequests());
        requests_.merge(warResultRequests());
        requests_.merge(stageLadderRequests());
    }
    Clock& clock() { return callWith(nothing_).world.clock; }
    Json::Value ask(const char* request, const Json::Value& fields) {
        return requests_.at(request).answer(callWith(fields));
    }

    /// What the guards have found is paid. Answers the stage that waits for a fight, or 0.
    int visit() {
        Json::Value fields;
        for (const int warId : {1301, 1302, 1303, 1304}) fields["warIDs"].append(warId);
        const Json::Value city = ask("isOpenGroup", fields);
        absent.clear();
        // Heroes on guard are gathered before any return, so that winAndGuard() does not send the
        // same hero to a second stage.
        for (const Json::Value& stage : city["gaolang"])
            for (const Json::Value& heroId : stage["heroID"]) absent.insert(heroId.asInt());
        for (const Json::Value& stage : city["arr"])
            if (stage["isOpen"] == true) return stage["warID"].asInt();
        return 0;
    }
    /// Who came last stays as a guard.
    void winAndGuard(int warId) {
        Json::Value fields;
        fields["warID"] = warId;
        fields["isTrue"] = 1;
        ask("warEnd", fields);
        const size_t places = tables.warMap.row(warId)->guarding.size();
        // Goes from the end of the heroes and skips who is on guard already. `heroes` starts as
        // null, whose size is 0, and append makes it an array; once it holds `places` ids, the
        // rest are passed over.
        for (const auto& [heroId, hero] : player().heroes | std::views::reverse)
            if (!absent.contains(heroId) && fields["heroes"].size() < places) fields["heroes"].append(heroId);
        EXPECT_EQ(ask("setGaoLangHero", fields)["isTrue"], 1);
    }

private:
    const Json::Value nothing_;
    Requests requests_;
};

TEST_F(WolfCityTest, EightHeroesTakeAllStagesAndGuardThemInEachOfTwoWeeks) {
    constexpr int kFlagToken = 2508;
    for (int warId = 500; warId < 514; ++warId) win(warId);
    hire(8, lordLevel());
    // Taken from the back: 514, 515, 630, 631 on the first four days. On the ten days after that
    // there is only the city.
    std::vector<int> campaign{631, 630, 515, 514};  // a stage a day
    for (int week = 1; week <= 2; ++week) {
        const int before = player().count(kFlagToken);
        int taken = 0;
        for (int day = 1; day <= 7; ++day, clock().advance(Clock::kDay)) {
            // The 0 is tested before the fight, so no fight is asked for without a stage. A lost
            // fight ends the day, and the stage can be tried again on the next one.
            for (int warId = visit(); warId != 0 && fightsWon(warId, 1, Hand::Careful) == 1;
                 warId = visit()) {
                winAndGuard(warId);
                ++taken;
            }
            if (campaign.empty()) continue;
            win(campaign.back());
            campaign.pop_back();
        }
        EXPECT_EQ(taken, 4) << "in week " << week;
        EXPECT_GT(player().count(kFlagToken), before + 7) << "by the guards of the last";
    }
}

}  // namespace
