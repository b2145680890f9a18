// Hero rows that take on another hero: line-ups of other players fight with copies on scratch rows.
#include "data/ChessData.h"

void ChessData::CopyActor2toActor1(ActorAttr* target, ActorAttr* source) {
    if (!target || !source || target == source) return;
    const int to = target->heroId, from = source->heroId;
    // Each row must lie at the index its heroId names, because the same number selects the entries
    // in killIdTable and dic_turn.
    if (dic_hero.row(to) != target || dic_hero.row(from) != source) return;
    int& killId = killIdTable[static_cast<size_t>(to)];
    int& turn = dic_turn.row(to)->turn;
    // Only the first copy onto a row is backed up. If hero 5 takes on 8 and then 9, the backup
    // still holds the original 5.
    overwrittenHeroes_.try_emplace(to, HeroRowBackup{*target, killId, turn});

    ActorAttr copy = *source;
    // The target keeps its own id, so the index check above also holds for a later copy.
    copy.heroId = target->heroId;
    copy.name = target->name;
    copy.mp3 = target->mp3;
    copy.heroGrade = target->heroGrade;
    copy.recruit = target->recruit;
    *target = std::move(copy);
    killId = killIdTable[static_cast<size_t>(from)];
    turn = dic_turn.row(from)->turn;
}

std::vector<int> ChessData::restoreHeroRows() {
    std::vector<int> restored;
    for (auto& [hero, backup] : overwrittenHeroes_) {
        *dic_hero.row(hero) = std::move(backup.row);
        killIdTable[static_cast<size_t>(hero)] = backup.killId;
        dic_turn.row(hero)->turn = backup.turn;
        restored.push_back(hero);
    }
    // Emptying the list lets the next copy take a fresh backup.
    overwrittenHeroes_.clear();
    return restored;
}
