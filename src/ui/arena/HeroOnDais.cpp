/*
 * Builds a stand with the hero's figure 23 above its middle, filling in a missing gender from the
 * hero's row if there is one.
 */
#include "ui/arena/HeroOnDais.h"

#include "data/rows/HeroRows.h"
#include "model/unit/HistoryActor.h"
#include "ui/kit/DialogParts.h"

engine::Sprite* heroOnDais(engine::Vec2 position, const HistoryActor& hero, Outfit outfit) {
    if (outfit.gender < 1 && hero.heroRow()) outfit.gender = hero.heroRow()->gender;
    engine::Sprite* const dais = sharedPicture("new_ui/battle/battle_bg2.png", position);
    dais->addChild(Figure::create(middleOf(*dais) + engine::Vec2{0, 23})->show(hero, outfit));
    return dais;
}
