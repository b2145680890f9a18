/*
 * Fills a world with invented players from weak to strong, then deals them out to clans from the
 * strong end. The fixed seed and the order of the draws decide their heroes, so a draw added or
 * moved changes the people after it. The order of world.cast carries the strength, and the arena's
 * first ranking and the clans' members follow from it.
 */
#include <algorithm>

#include "standin/world/World.h"

namespace {

// From weak to strong.
constexpr const char* kPeople[] = {
    "柳三更", "阿禾",   "陆小满", "叶知秋", "宋远山", "白芷",   "韩不归", "苏半夏", "杜长风", "林见鹿",
    "许观棋", "何田田", "周折柳", "孟听雪", "薛青崖", "楚云帆", "秦望舒", "谢沧浪", "方寸心", "唐照影",
    "钟离夏", "莫停杯", "袁守一", "姜采蘩", "魏横江", "夏侯霜", "裴问津", "简行舟", "霍连营", "岑寒山",
    "虞清商", "池未央", "邵破晓", "骆惊沙", "展凌霄", "傅千嶂", "池南枝", "江晚舟", "顾平川", "卫长歌"};
constexpr const char* kClans[] = {"烽火盟", "沅水帮", "岚山社", "听涛阁", "白石营", "长风会", "落雪堂",
                                  "雁回楼", "青崖寨", "望月台", "铁衣卫", "枫林渡", "云泽坊", "平陵军",
                                  "鹿鸣苑", "折戟门", "归田居", "踏歌行", "千帆舍", "寒山院", "逐日旗",
                                  "守拙斋", "惊沙部", "临川馆", "新禾庄"};
constexpr int kGreatClans = 3, kGreatClanSize = 6;  // the others have only their leader
constexpr size_t kLineUp = 6;
constexpr int kTwins[] = {27, 28};  // who fight as one unit
constexpr int kDresses[] = {300, 301, 320};

void equip(Player& player, int heroId, int rank) {
    for (const Player::Slot slot : {Player::Slot::Weapon, Player::Slot::Armour})
        if (const int goodsId = player.fittingItem(heroId, slot, rank)) player.wear(heroId, goodsId);
}

}  // namespace

void addCast(World& world) {
    std::vector<int> recruits;
    for (const Json::Value& row : world.tables.rows("dic_hero"))
        if (const int id = row["hid"].asInt(); row["recruit"] == 1 && std::ranges::count(kTwins, id) == 0)
            recruits.push_back(id);
    // Too few to draw from could keep the hero loop below running forever. No clans are made then,
    // which settleClans and CityArenas::of test for.
    if (recruits.size() < kLineUp) return;

    Chance chance(1);  // the same people at every start
    constexpr int kCount = std::size(kPeople);
    for (int place = 0; place < kCount; ++place) {
        Account& account = world.addAccount();
        world.cast.push_back(account.markCode);
        Player& player = account.player;
        // Multiplies before dividing, or integers would give 8 to all but the last: place 0 is
        // level 8, place 20 is 55 and place 39 is 100.
        const int level = 8 + 92 * place / (kCount - 1);
        player.create(kPeople[place], place % 2, level);
        if (place % 3 == 0) player.paid = 6 * place;
        const bool hasTwins = place == kCount / 2;
        if (hasTwins)
            for (const int twin : kTwins) player.addHero(twin, level);
        // The twins fill one position together, so their owner needs seven heroes.
        while (player.heroes.size() < kLineUp + (hasTwins ? 1 : 0)) {
            const int recruit = chance.oneOf(recruits);
            player.addHero(recruit, level - chance.below(4));
        }
        for (const auto& [heroId, hero] : player.heroes) equip(player, heroId, level / 25);
        if (place % 3 != 0) player.wear(1, kDresses[place / 2 % std::ssize(kDresses)]);
    }

    auto strongest = world.cast.rbegin();
    for (int id = 1; const char* name : kClans) {
        // Three clans of 6 and 22 of 1 use up exactly the 40 people; one clan more would run past
        // the end of the cast.
        const auto rest = strongest + (id <= kGreatClans ? kGreatClanSize : 1);
        world.clans[id] = {{}, id, name, {strongest, rest}};
        strongest = rest;
        ++id;
    }
}
