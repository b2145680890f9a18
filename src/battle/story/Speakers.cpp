/*
 * Matches a written name exactly, digits included, to a hero's id, and finds the name to show for
 * a hero.
 */
#include "battle/story/Speakers.h"

#include "data/ChessData.h"

int heroNamed(std::string_view name) {
    for (const ActorAttr& row : qmData->dic_hero)
        if (row.name == name) return row.heroId;
    return -1;
}

std::string shownNameOf(int heroIndex) {
    ActorAttr* const row = qmData->dic_hero.row(heroIndex);
    return row ? row->getActorName() : "";
}
