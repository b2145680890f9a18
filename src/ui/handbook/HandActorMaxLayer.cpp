/*
 * Shows what a hero reaches at kGoldenQuality and kHighestHeroLevel, computed from the tables
 * rather than read from the player's progress. init finds the hero first, because the other
 * methods read hero_ untested, then hangs stage, caption, abilities and skill icons on one centred
 * node. A tap on an icon opens its sheet on top of this screen.
 */
#include "ui/handbook/HandActorMaxLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/unit/HistoryActor.h"
#include "ui/handbook/HandbookPages.h"
#include "ui/handbook/HeroSeidInfoLayer.h"
#include "ui/heroes/AbilityNames.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

namespace {

// Tells where an ability's numbers are: the base column, its divisor and the column of growth per
// level. The member pointers let one formula serve every ability but speed, whose entry holds
// nulls and must not be followed.
struct AbilityColumns {
    int16_t ActorAttr::*base;
    int divisor;
    float GrownAbilityInfo::*growth;
};
/// By Ability; speed is the job's.
constexpr AbilityColumns kAbilityColumns[Ability::Count] = {
    {&ActorAttr::power, 2, &GrownAbilityInfo::atk},
    {&ActorAttr::intelligence, 2, &GrownAbilityInfo::ints},
    {&ActorAttr::defence, 2, &GrownAbilityInfo::def},
    {&ActorAttr::explosion, 2, &GrownAbilityInfo::burst},
    {&ActorAttr::fortune, 2, &GrownAbilityInfo::fortune},
    {nullptr, 1, nullptr},
    {&ActorAttr::hp, 1, &GrownAbilityInfo::hpUp},
    {&ActorAttr::mp, 1, &GrownAbilityInfo::mpUp},
};

bool isAbility(int number) {
    return number >= 0 && number < Ability::Count;
}

}  // namespace

HandActorMaxLayer* HandActorMaxLayer::create(int heroId) {
    return makeInit<HandActorMaxLayer>(heroId);
}

bool HandActorMaxLayer::init(int heroId) {
    hero_ = heroWithId(heroId);
    // Both the record and its row are tested before anything is built, since the methods below
    // dereference them without a test.
    if (!hero_ || !hero_->heroRow() || !VxLayer::init()) return false;
    addChild(sharedPicture("img_ui/imgbook/war_bg1.jpg", screenMiddle()));
    Node* const middle = addMiddle(this);
    addHeroStage(middle, *hero_, kGoldenQuality, kGoldenQuality,
                 {.portrait = {-135, 40},
                  .portraitAnchor = Anchors::Middle,
                  .namePlate = {-135, -131},
                  .shine = {0, 131},
                  .standTop = {0, 130},
                  .levelBadge = {-320, 120},
                  .job = {0, -110}});
    middle->addChild(textRun({-250, -171},
                             {{formatText("%s ", LL("wjpz"))},
                              {LL("jinse"), heroGradeColor(kGoldenQuality)},
                              {" " + formatText(LL("zuidadengjinum"), kHighestHeroLevel)}},
                             {.anchor = Anchors::Left, .outline = Colors::Black}));
    addAbilities(middle);
    middle->addChild(sharedPicture("new_ui/hero/hero_tit_xx2.png", {161, -45}));
    updateActorJoin(middle);
    addReturnButton(this);
    return true;
}

float HandActorMaxLayer::getGrownVal(int ability) const {
    const GrownAbilityInfo* const row = qmData->net_hero_grown.row(hero_->heroRow()->qid, kGoldenQuality);
    // Speed is ruled out before its null member pointer could be used. A missing growth row counts
    // as no growth.
    return row && isAbility(ability) && ability != Ability::Speed ? row->*kAbilityColumns[ability].growth : 0;
}

float HandActorMaxLayer::getAbilityBase(int ability) const {
    if (!isAbility(ability)) return 0;
    // Speed doesn't grow with the level. A hero without a job row gets 0, and addRow then leaves
    // the line out.
    if (ability == Ability::Speed) return hero_->jobRow() ? hero_->jobRow()->spe : 0;
    const AbilityColumns& columns = kAbilityColumns[ability];
    // The division is done in integers and drops the remainder before the cast: a base of 75 with
    // divisor 2 gives 37, to which the growth is added once per level.
    return static_cast<float>(hero_->heroRow()->*columns.base / columns.divisor) +
           kHighestHeroLevel * getGrownVal(ability);
}

void HandActorMaxLayer::addAbilities(Node* middle) const {
    int shown = 0;
    // Fills two columns from left to right. shown counts only rows really added, so a value of 0
    // leaves no gap; the third row shown lands at x 50, y 125.
    const auto addRow = [&](const char* key, int value, const std::string& growth) {
        if (value == 0) return;
        const Vec2 place{static_cast<float>(50 + 130 * (shown % 2)),
                         static_cast<float>(150 - 25 * (shown / 2))};
        middle->addChild(
            textRun(place, {{LL(key)}, {formatText(" %d ", value), Colors::Yellow}, {growth, Colors::Green}},
                    {.size = 16, .anchor = Anchors::TopLeft, .outline = Colors::Black}));
        ++shown;
    };
    // Growth is printed for Power to Fortune alone; Hp and Mp get an empty text although their
    // values include it.
    for (const int ability : {Ability::Hp, Ability::Mp, Ability::Power, Ability::Intelligence,
                              Ability::Defence, Ability::Explosion, Ability::Fortune, Ability::Speed})
        addRow(kCombatValueNames[ability], static_cast<int>(getAbilityBase(ability)),
               ability <= Ability::Fortune ? formatText("(%0.1f)", getGrownVal(ability)) : "");
    // The bare base columns, neither halved nor grown: a power of 75 stands here as 75 but enters
    // the value above as 37. These rows continue the same count.
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
        addRow(kTalentNames[ability], hero_->heroRow()->*kAbilityColumns[ability].base, "");
}

void HandActorMaxLayer::updateActorJoin(Node* middle) {
    constexpr int kAcross = 6;
    // Six icons need five steps. A half width of 340 or more allows the full 52; one of 284 gives
    // 204 / 5 = 40, so the last icon sits at x 250.
    const int step = std::min(52, static_cast<int>(screenMiddle().x - 80) / (kAcross - 1));
    for (int count = 0; const SkillInfo& entry : skillsThenTraits(*hero_, hero_->heroSeids, 2 * kAcross)) {
        const Vec2 place{static_cast<float>(50 + step * (count % kAcross)),
                         static_cast<float>(-85 - 52 * (count / kAcross))};
        // The entry is captured by copy, because the loop's reference is gone by the time of the
        // tap.
        onTap(addTo(middle, skillIcon(entry, place, 0.8f, {15, -15})), [this, entry] {
            playSound(Button::kClick);
            addChild(HeroSeidInfoLayer::create(entry, *hero_), 3);
        });
        ++count;
    }
}
