// The accounts to play with. Each has its name as its password.
#include "standin/world/Activities.h"
#include "standin/world/Passwords.h"
#include "standin/world/Seasons.h"
#include "standin/world/Wars.h"
#include "standin/world/World.h"

namespace {

Account& addNamed(World& world, const char* name) {
    Account& account = world.addAccount();
    account.userName = name;
    account.player.pastDays = 7;
    account.player.firstDay -= account.player.pastDays;
    account.passwordDigest = passwordDigest(name, name);
    return account;
}

/// With the codes for which its heroes joined.
void addCampaignWin(const Tables& tables, Player& player, int warId, int star, int score) {
    WarProgress& progress = player.record<WarProgress>();
    progress.addPastWin(*findWar(tables, warId), star, score);
    for (const Json::Value& row : tables.rows("net_nwar_good"))
        if (row["warid"] == warId && row["hid"] != 0 && row["variable"] != 0)
            progress.codes[warId].insert(row["variable"].asInt());
}

/// Something of every kind, and more items than one page of the bag holds.
void fillBag(Player& player) {
    constexpr int kSword = 3;
    player.grant({{kSword, 3}});
    Player::Item &starred = player.items.end()[-2], &withGem = player.items.back();
    starred.star = 6;
    starred.properties = {2, 6};
    withGem.gem = 1501;
    for (const int goodsId : {1, 6, 7, 10, 14, 15, 21, 22, 51, 52, 55, 56, 100}) player.grant({{goodsId, 2}});
    player.grant({{105, 1}});
    player.grant(
        {{2101, 40}, {2102, 20}, {2103, 3}, {2104, 12}, {2105, 15}, {1501, 2}, {1502, 1}});  // materials
    player.grant({{4004, 6}, {4009, 4}});                                                    // fragments
    player.grant({{2013, 11}, {2014, 1}, {2015, 2}, {2031, 25}, {2032, 2}});  // to open and to use
}

/// For smithy and wardrobe: more weapons for the lord than one page holds, gems, and all fashions but one.
void fillArmoury(Player& player) {
    constexpr int kMoonSword = 4;
    player.grant({{kMoonSword, 1}});
    player.items.back().star = 6;
    player.items.back().properties = {5, 17};
    for (const int goodsId : {1, 2, 3, 6, 7, 8, 14, 15}) player.grant({{goodsId, 2}});
    player.grant({{16, 1}, {101, 1}, {1502, 2}, {1503, 3}});
    player.grant({{300, 1}, {301, 1}, {310, 1}, {320, 1}});
}

/// Room to grow: a hero below the last quality and its level cap, and souls to promote, practise and recruit.
void addGrowth(Player& player) {
    player.addHero(8, 78);
    player.heroes.at(2).enchant = 7;
    player.grant({{3001, 45}, {3008, 170}, {3014, 45}, {3020, 5}});
    player.grant({{2101, 200}, {2102, 100}, {2104, 100}, {2119, 5}});
}

/// Has come some way, to look around with.
void makeTraveller(World& world, Player& player, const char* name) {
    player.create(name, 0, 11);
    for (const int hero : {2, 3, 4, 5, 6}) player.addHero(hero, 10);
    player.gainExp(4, 130);  // one battle short of a level
    for (const auto& [warId, star, score] : {std::tuple{500, 3, 900}, {501, 3, 850}, {502, 2, 700}})
        addCampaignWin(world.tables, player, warId, star, score);
    player.currencies = {{kJade, 3000},
                         {kGold, 50000},
                         {GoodsIds::ImprovedStone, 300},
                         {GoodsIds::JadeSeal, 50},
                         {GoodsIds::DragonCoins, 100},
                         {GoodsIds::Glory, 100}};
    player.wear(1, 2);
    player.wear(2, 8);
    player.grant({{11, 1}, {57, 1}, {60, 2}, {101, 1}});
    player.grant({{2001, 20}, {2003, 10}, {kSweepTicket, 10}, {2019, 3}, {2021, 1}, {3007, 12}});
    fillBag(player);
    for (const int hero : {3, 4, 5, 6})
        for (const Player::Slot slot : {Player::Slot::Weapon, Player::Slot::Armour})
            player.wear(hero, player.fittingItem(hero, slot, 1));
}

/// Rich, and past every gate.
void makeVeteran(World& world, Player& player) {
    constexpr int kTopLevel = 100, kBestItem = 9, kTowerTop = 90200, kWolfStage = 1305;
    player.create("姜伯远", 0, kTopLevel);
    for (const int hero : {2, 3, 4, 5, 6, 7, 9, 13, 18, 19, 21}) player.addHero(hero, kTopLevel);
    for (const auto& [heroId, hero] : player.heroes)
        for (const Player::Slot slot : {Player::Slot::Weapon, Player::Slot::Armour})
            if (const int goodsId = player.fittingItem(heroId, slot, kBestItem)) player.wear(heroId, goodsId);
    for (const char* table : {"net_map_war", "net_map_war_elite"})
        for (const Json::Value& row : world.tables.rows(table))
            addCampaignWin(world.tables, player, row["warid"].asInt(), 3, 900);
    player.record<WarProgress>().addPastWin(*findWar(world.tables, kTowerTop), 3, 900);
    for (const int city : {900, 902})  // each opens the arena behind it
        player.record<WarProgress>().addPastWin(*findWar(world.tables, city), 1, 900);
    // Of an earlier round, so that it can be swept.
    player.record<WarProgress>().addPastWin(*findWar(world.tables, kWolfStage), 0, 0);
    const Json::Value& season = world.tables.rows("server_season")[0];
    player.record<SeasonPart>().results[Season::running(season, world.clock).before().id()] = kVeteransSeason;
    fillArmoury(player);
    addGrowth(player);
    player.paid = 60;
    player.currencies = {{kJade, 90000},
                         {kGold, 5000000},
                         {GoodsIds::ImprovedStone, 9000},
                         {GoodsIds::JadeSeal, 900},
                         {GoodsIds::DragonCoins, 9000},
                         {GoodsIds::Glory, 9000}};
    player.grant({{2001, 99}, {2002, 50}, {2003, 99}, {2004, 50}, {2006, 20}, {2011, 50}, {2012, 20}});
    player.grant({{kSweepTicket, 3}, {2510, 5}});
    for (const int token : {2501, 2502, 2503, 2505, 2508, 2509, 11839}) player.grant({{token, 350}});
}

}  // namespace

void addKnownAccounts(World& world) {
    makeTraveller(world, addNamed(world, "fengyuan").player, "沈砚");
    addNamed(world, "wuming").hasRealName = false;
    makeVeteran(world, addNamed(world, "laojiang").player);
    Account& suspect = addNamed(world, "fengjin");
    makeTraveller(world, suspect.player, "贾无忌");
    suspect.closesAtResult = true;

    // Fit for a clan, and in none.
    Player& rover = addNamed(world, "youxia").player;
    rover.create("燕无羁", 1, 40);
    for (const int hero : {2, 3, 4, 5, 6, 7, 9}) rover.addHero(hero, 40);
    rover.currencies = {{kJade, 5000}, {kGold, 80000}};
    for (const int warId : {500, 501, 502}) addCampaignWin(world.tables, rover, warId, 3, 900);

    Player& recruit = addNamed(world, "xinbing").player;
    makeTraveller(world, recruit, "辛小满");
    for (const int hero : {13, 21}) recruit.addHero(hero, 40);  // a match for the first stage
    auto& invitations = recruit.record<Invitations>();
    invitations.offers = {8001};
    invitations.wars = {{1011, Invitations::ActivityWar}, {1012, Invitations::ActivityWar}};

    // Open wars greet the player at every login, so the races have an account of their own.
    Player& racer = addNamed(world, "saishou").player;
    makeTraveller(world, racer, "骆争先");
    for (const int warId : {1003, 1004}) racer.record<Invitations>().wars[warId] = Invitations::ScoreRace;
}

void addVeteran(World& world, const std::string& name) {
    Player& player = addNamed(world, name.c_str()).player;
    makeVeteran(world, player);
    player.name = name;
}
