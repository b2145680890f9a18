/*
 * Loads the heroes and the tables around them: turns, kill texts, names, skills and experience.
 * Hero rows are addressed by index, and killIdTable and dic_turn run parallel to dic_hero, so
 * getDicHero has to come before getDicTurn.
 */
#include "data/loaders/TableReader.h"

void ChessData::getDicHero() {
    const Json::Value rows = readTable("dic_hero");
    if (!rows.isArray()) return;
    fill(dic_hero, rows);
    // Rebuilt in row order, so that an entry has the index of its hero. If the table is no array,
    // the return above keeps both old tables.
    killIdTable.clear();
    for (const Json::Value& cells : rows) killIdTable.push_back(cells::minusOne(Cell(cells, "killid")));
}

void ChessData::getDicTurn() {
    // One slot for each hero, so an index that finds a slot here also finds a row in dic_hero
    // below.
    dic_turn.assign(std::vector<HeroTurn>(static_cast<size_t>(dic_hero.size())));
    for (const Json::Value& cells : readTable("dic_turn")) {
        const int hero = cells::minusOne(Cell(cells, "hid"));
        HeroTurn* slot = dic_turn.row(hero);
        // Rows for unknown heroes are skipped.
        if (!slot) continue;
        *slot = {hero, Cell(cells, "turn").number()};
        dic_hero.row(hero)->imageId = static_cast<int16_t>(Cell(cells, "imgid").number());
    }
}

void ChessData::getDicKillTxt() {
    // A fixed 100 slots; rows whose kill id falls outside them are dropped.
    dic_kill_txt.assign(std::vector<KillText>(100));
    for (const Json::Value& cells : readTable("dic_kill_txt"))
        if (KillText* slot = dic_kill_txt.row(cells::minusOne(Cell(cells, "killid"))))
            for (size_t i = 0; i < std::size(slot->texts); ++i)
                slot->texts[i] = cells::shortText<100>(Cell(cells, std::to_string(i + 1)));
}

void ChessData::getTips() {
    for (const Json::Value& cells : readTable("tips")) tips.emplace_back(Cell(cells, "content").text());
}

void ChessData::getNetHeroName() {
    for (const Json::Value& cells : readTable("net_hero_name")) {
        const int id = Cell(cells, "id").number();
        if (id == 1) firstNames = cells::pieces<','>(Cell(cells, "name"));
        if (id == 2) secondNames = cells::pieces<','>(Cell(cells, "name"));
    }
}

void ChessData::getNetHeroNameForbid() {
    // The words get the running numbers 0, 1, 2 as keys.
    int index = 0;
    for (const Json::Value& word : readTable("net_hero_name_forbid"))
        net_hero_name_forbid[index++] = cells::ifText(Cell(word));
}

void ChessData::getNetHeroSkill() {
    eachRow(readTable("net_hero_skill"), NetHeroSkill::columns(),
            [&](NetHeroSkill row, const Json::Value& cells) {
                // The two lists run in step: the second skill takes the second level.
                NumberList skills(cells::ifText(Cell(cells, "skid"))),
                    levels(cells::ifText(Cell(cells, "lv_up")));
                for (int skill; skills.next(skill);) {
                    // Starts at 0 for each skill, so the level of the one before cannot carry
                    // over.
                    int level = 0;
                    levels.next(level);
                    row.unlockLevels[skill] = level;
                }
                // Read before the row is moved from.
                const int id = row.skillId;
                net_hero_skill.put(id, std::move(row));
            });
}

void ChessData::getNetHeroExp() {
    fill(net_hero_exp, readTable("net_hero_exp"), &NetHeroLvUpExp::level);
    int64_t total = 0;
    for (auto& [level, row] : net_hero_exp) {
        // Stored before the row's own exp is added, so it is the sum of the rows before it. With
        // exp 100, 200 and 300 the totals are 0, 100 and 300.
        row.totalExp = static_cast<int>(total);
        total += row.exp;
    }
}
