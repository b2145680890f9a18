// The screens of heroes and of the handbook; the numbers are hero ids.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "ui/handbook/ExpFruitLayer.h"
#include "ui/handbook/HeroInfoLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ActorJoinOwnLayer.h"
#include "ui/heroes/ArmorListLayer.h"

namespace host {

// Differs from the "hero" door by its mode and by the list of heroes, which the page gets before
// it is shown.
static void openListedHero(int heroId) {
    ActorInfoLayer* const page = ActorInfoLayer::create(heroWithId(heroId), HeroPageMode::Listed, nullptr);
    if (page) page->setActorList(GetOwnActorList());
    showScreen(page);
}

Doors heroDoors() {
    // A constant expression, so that the lambda below can use it without a capture; with one it
    // would no longer convert to the plain pointer in Door.
    constexpr int kLargeFruit = 2012;
    // These entries name no fields, so their values follow the order in Door: name, open, numbers.
    return {
        {"roster", [](int) { ArmorListLayer::open(); }},
        {"hero",
         [](int id) { showScreen(ActorInfoLayer::create(heroWithId(id), HeroPageMode::Own, nullptr)); },
         {1}},
        {"listed-hero", openListedHero, {1}},
        {"ActorJoinOwnLayer",
         [](int id) { showScreen(ActorJoinOwnLayer::create(id, ActorJoinOwnLayer::Joined)); },
         {1}},
        {"HeroInfoLayer", [](int id) { showScreen(HeroInfoLayer::create(id, 1)); }, {18}},
        {"fruit", [](int) { showScreen(ExpFruitLayer::create(kLargeFruit, nullptr)); }},
    };
}

}  // namespace host
