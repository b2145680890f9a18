// The game as a new account plays it: each war with the heroes, levels and gear that it has by then, in the
// hands of the game's own choice and of one who only hits the weakest enemy in reach. sample/campaign.md
// shows what comes out.
#include <fstream>

#include "NewAccount.h"

namespace {

/// What opens for so many heroes of a level, or past a chapter. The city's gates are the game's.
struct Opening {
    const char* name;
    int heroes = 1, level = 1, chapter = 0;
    std::vector<int> wars = {};  // that are within reach then
    int fromInn = 0;             // heroes that the campaign doesn't bring
};

const std::vector<Opening> kOpenings = {
    {"the inn", 4},
    {"chapter 2", 1, 1, 1},
    {"chapter 3", 1, 1, 2},
    {"the daily modes", 1, 25, 0, {2001, 2002, 2003, 2011, 2012, 2021, 2022, 2031}},
    {"chapter 4", 1, 1, 3},
    {"the arena and the expedition", 1, 30},
    {"the chapter mode", 6, 40, 0, {2201, 2202, 2203, 2204, 2205, 2206}},
    {"chapter 5", 1, 1, 4},
    {"the wolf city", 8, 1, 4, {1301, 1302, 1303, 1304, 1305, 1306}, 1},
    {"the trials", 1, 1, 4, {1901, 1902, 1903, 1911, 1912, 1913, 1941}},
    {"the clans", 8, 40, 0, {2401}, 1},
    {"the rankings and the store", 1, 50},
    {"chapter 6", 1, 1, 5},
    {"the elite stages", 1, 1, 6, {1629, 1630, 1631}},
    {"the mirror war", 6, 60, 0, {1401, 1402, 1403, 1404, 1405, 1406}},
    {"the scenarios", 1, 1, 6, {1101, 1102, 1111, 1112, 1121, 1122, 1123, 1124, 1131, 1141, 1151, 1161}},
    {"the regions", 6, 100, 0, {900, 902, 904, 905, 1701, 1702, 1703, 1704}},
    {"the strongholds", 6, 100, 0, {2501, 2502, 2601, 2602, 2603}},
    {"the battle tower", 6, 100, 0, {90001, 90002, 90003, 90004, 90005, 90006, 90007}},
    {"the great battle", 12, 100, 0, {1601, 1602, 1603, 1611, 1612}, 5},
};

std::string rowOf(std::initializer_list<std::string> cells) {
    std::string row = "|";
    for (const std::string& cell : cells) row += cell.empty() ? " |" : " " + cell + " |";
    return row;
}
std::string text(size_t number) {
    return std::to_string(number);
}

class CampaignTest : public NewAccount {
protected:
    CampaignTest() {
        std::ifstream file(sourceDirectory() + "/sample/campaign.md");
        page_.assign(std::istreambuf_iterator<char>(file), {});
        for (const auto& [warId, war] : tables.warMap)
            if (const NetMapName* const chapter = tables.net_map_name.row(war->mapId);
                chapter && chapter->model == 0 && war->exp > 0 && (setting || isOnPage(*war)))
                stages.push_back(warId);
    }

    /// A stage that somebody adds only counts once the page has it.
    bool isOnPage(const NetWarInfo& war) const {
        return page_.find("| " + war.name + " |") != std::string::npos;
    }

    bool isOpen(const Opening& opening) {
        const bool isPast =
            opening.chapter == 0 || std::ranges::all_of(stages, [&](int warId) {
                return tables.warMap.row(warId)->mapId > opening.chapter || won.contains(warId);
            });
        return isPast && heroesFrom(opening.level) + opening.fromInn >= opening.heroes;
    }

    /// Answers what opens by it.
    std::vector<const Opening*> winAndOpen(int warId) {
        win(warId);
        won.insert(warId);
        std::vector<const Opening*> opened;
        for (const Opening& opening : kOpenings)
            if (isOpen(opening) && open.insert(&opening).second) opened.push_back(&opening);
        return opened;
    }

    /// Only the percents of won fights may differ from the page: they change a little with every rule.
    void compare(const std::string& row, int careful, int thoughtless, int fights) {
        if (setting)
            printf("%s %d | %d |\n", row.c_str(), 100 * careful / fights, 100 * thoughtless / fights);
        if (page_.find(row) == std::string::npos) faults += "the page lacks " + row + '\n';
    }

    void expectWorkFor(int warId, int fights) {
        constexpr int kWonByGuests = 502, kHeldOut = 1101;
        constexpr int kByLuck = 16;  // one fight in so many
        if (warId == kWonByGuests || warId == kHeldOut) return;
        const int idle = fightsWon(warId, fights, Hand::Idle);
        const std::string& name = tables.warMap.row(warId)->name;
        if (kByLuck * idle > fights) faults += name + " is won by doing nothing, " + text(idle) + " times\n";
    }

    void tryOut(const Opening& mode, size_t after) {
        if (only && std::ranges::count(mode.wars, std::atoi(only)) == 0) return;
        constexpr int kFewest = 12;  // fights that tell something
        const int wars = static_cast<int>(mode.wars.size()), own = heroesFrom(1);
        const int fights = std::max((setting ? std::atoi(setting) : 0) / 4, (kFewest + wars - 1) / wars);
        if (mode.fromInn > 0) hire(own + mode.fromInn, std::max(mode.level, lordLevel()));
        int careful = 0, thoughtless = 0;
        std::set<int> levels;
        for (const int warId : mode.wars) {
            const int wonByCare = fightsWon(warId, fights, Hand::Careful);
            const int wonByLuck = fightsWon(warId, fights, Hand::Thoughtless);
            if (setting) printf("    war %d: %d and %d of %d\n", warId, wonByCare, wonByLuck, fights);
            expectWorkFor(warId, 1);
            careful += wonByCare;
            thoughtless += wonByLuck;
            levels.insert(tables.warMap.row(warId)->enemyLevel);
        }
        dismissFrom(own + 1);
        const std::string least = text(*levels.begin()), most = text(*levels.rbegin());
        compare(rowOf({text(after) + (mode.fromInn > 0 ? ", the inn" : ""), mode.name, text(lordLevel()),
                       least == most ? least : least + " to " + most}),
                careful, thoughtless, wars * fights);
        if (4 * careful < 3 * wars * fights) faults += std::string(mode.name) + " is a wall\n";
        if (thoughtless == wars * fights) faults += std::string(mode.name) + " is a walk-over\n";
    }

    const char* const setting = std::getenv("CAMPAIGN_SEEDS");
    const char* const only = std::getenv("CAMPAIGN_WAR");
    std::vector<int> stages;
    std::string faults;  // told at the end: a battle doesn't go on in a test that has failed
    std::set<int> won;
    std::set<const Opening*> open;

private:
    std::string page_;
};

/// CAMPAIGN_SEEDS=64 prints the page's rows, with so many fights for each hand; CAMPAIGN_WAR=508 plays only
/// that stage, or the mode that has the war.
TEST_F(CampaignTest, ACarefulHandWinsEachStageAtItsLevelAndAThoughtlessOneLosesEveryThird) {
    const int fights = setting ? std::atoi(setting) : 2;
    int lostByCare = 0;
    std::string lostStages;
    std::vector<int> lost;
    for (const int warId : stages) {
        if (only && std::atoi(only) != warId) {
            winAndOpen(warId);
            continue;
        }
        const NetWarInfo& war = *tables.warMap.row(warId);
        const size_t heroes = player().heroes.size(), level = lordLevel(), iron = piecesFrom(2);
        const std::string gear =
            text(piecesFrom(1) - iron) + " bronze, " + text(iron) + " iron, of " + text(2 * heroes);
        const int careful = fightsWon(warId, fights, Hand::Careful);
        const int thoughtless = fightsWon(warId, fights, Hand::Thoughtless);
        expectWorkFor(warId, fights);
        lostByCare += fights - careful;
        if (careful < fights) lostStages += ' ' + war.name;
        lost.push_back(fights - thoughtless);
        std::string opened;
        for (const Opening* const opening : winAndOpen(warId))
            if (opening->fromInn == 0) opened += (opened.empty() ? "" : ", ") + std::string(opening->name);
        compare(rowOf({text(won.size()), war.name, text(level), text(war.enemyLevel), text(heroes), gear,
                       opened}),
                careful, thoughtless, fights);
    }
    EXPECT_EQ(faults, "");
    if (only) return;
    ASSERT_GE(lost.size(), 18u) << "the page lacks a stage";
    EXPECT_LE(lostByCare, fights / 2) << lostStages;
    constexpr int kTaught = 3, kNeighbours = 5;  // stages
    for (auto first = lost.begin() + kTaught; lost.end() - first >= kNeighbours; first += kNeighbours) {
        const int all = kNeighbours * fights, losses = std::accumulate(first, first + kNeighbours, 0);
        EXPECT_TRUE(10 * losses >= all && 10 * losses <= 6 * all)
            << losses << " of " << all << " from stage " << first - lost.begin() + 1;
    }
}

TEST_F(CampaignTest, NoShooterInAGateHoldsUpTheArmyBehindHim) {
    constexpr int kOldPact = 1123, kFights = 12;
    for (const int warId : stages) win(warId);
    EXPECT_EQ(fightsWon(kOldPact, kFights, Hand::Careful), kFights);
}

constexpr int kShares = 4;
/// Tries out a share of the modes, since all take long.
class OpeningsTest : public CampaignTest, public testing::WithParamInterface<int> {};

/// Each mode is met with what the account has when it opens.
TEST_P(OpeningsTest, SomethingOpensAboutEveryHalfHourAndIsNeitherAWalkOverNorAWall) {
    constexpr size_t kHalfHour = 6;  // wins
    // Together they bring souls of all heroes who joined on the way.
    constexpr int kSwept = 630, kAgain = 631;
    const auto modes = std::ranges::count_if(kOpenings, [](const Opening& one) { return !one.wars.empty(); });
    size_t wins = 0, lastOpened = 0;
    int met = 0;
    while (open.size() < kOpenings.size() && ++wins <= stages.size() + 2 * kHalfHour) {
        const bool isOver = wins > stages.size();
        if (isOver) sweep(kSwept);
        for (const Opening* const opening : winAndOpen(isOver ? kAgain : stages[wins - 1])) {
            const std::string name = opening->name;
            if (wins - lastOpened > kHalfHour) faults += "nothing opens for long before " + name + '\n';
            lastOpened = wins;
            if (!opening->wars.empty() && kShares * met++ / modes == GetParam()) tryOut(*opening, wins);
        }
    }
    EXPECT_EQ(open.size(), kOpenings.size());
    EXPECT_EQ(faults, "");
}
INSTANTIATE_TEST_SUITE_P(Campaign, OpeningsTest, testing::Range(0, kShares));

TEST_F(CampaignTest, TheSeasonsCitiesMatchTheHeroesThatItLends) {
    joinSeason(31);
    tryOut({.name = "the season", .wars = {2701, 2702, 2703, 2704, 2705, 2706}}, 0);
    EXPECT_EQ(faults, "");
}

}  // namespace
