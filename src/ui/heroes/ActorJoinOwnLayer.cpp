/*
 * Announces a hero on a board in one of two forms: a newcomer with his skills, or a promoted hero
 * with his growth values before and after the step. The layer only reads the hero, so whatever is
 * being announced has to be booked before it is created. A timer unlocks closing, after which the
 * end of a touch tells the opener and removes the layer.
 */
#include "ui/heroes/ActorJoinOwnLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/heroes/SkillInfo.h"

using namespace engine;

ActorJoinOwnLayer* ActorJoinOwnLayer::create(int heroId, Mode mode, EventDelegate* opener) {
    return makeInit<ActorJoinOwnLayer>(heroId, mode, opener);
}

bool ActorJoinOwnLayer::init(int heroId, Mode mode, EventDelegate* opener) {
    const HistoryActor* const hero = heroWithId(heroId);
    // The row is required along with the record, because the starting quality and the growth
    // lookup both read it without a further check.
    if (!hero || !hero->heroRow() || !VxLayer::init()) return false;
    opener_ = opener;
    Sprite* const board = addPanel(this, "new_ui/hero/hero_bg1.png", 127);
    const auto [width, height] = board->contentSize();
    // A newcomer is shown with the quality of his table row, a promoted hero with the one he has
    // now. A newcomer with a soul box is given the golden quality in the argument that follows,
    // while the first quality stays his own.
    const int quality = mode == Promoted ? hero->quality : hero->heroRow()->quality;
    addHeroStage(board, *hero, quality, mode == Joined && hero->GetSoulBox() ? kGoldenQuality : quality,
                 {.portrait = {220, 5},
                  .portraitAnchor = Anchors::Bottom,
                  .namePlate = {220, 5},
                  .shine = {width / 2, height - 28},
                  .standTop = {width / 2, height},
                  .levelBadge = {42, height - 30},
                  .job = {338, 50}});
    mode == Promoted ? addGrownElem(board, *hero) : addSkillElem(board, *hero);
    scheduleOnce(
        "updateEnableRemove", [this](float) { closeEnabled_ = true; }, 1);
    return true;
}

void ActorJoinOwnLayer::addGrownElem(Node* board, const HistoryActor& hero) {
    // Pairing each text key with a member pointer lets one loop read the same field from both
    // rows.
    static constexpr std::pair<const char*, float GrownAbilityInfo::*> kRows[] = {
        {"gongjichengzhang", &GrownAbilityInfo::atk},    {"fangyuchengzhang", &GrownAbilityInfo::def},
        {"jingshenchengzhang", &GrownAbilityInfo::ints}, {"baofachengzhang", &GrownAbilityInfo::burst},
        {"shiqichengzhang", &GrownAbilityInfo::fortune},
    };
    board->addChild(sharedPicture("new_ui/img_text/ybt1_2.png", {550, 282}));
    // Compares the present quality with the one below it, so a rise from 3 to 4 reads rows 3 and
    // 4. If either is absent, only the heading is left on the board.
    const GrownAbilityInfo* const before = qmData->net_hero_grown.row(hero.heroRow()->qid, hero.quality - 1);
    const GrownAbilityInfo* const now = qmData->net_hero_grown.row(hero.heroRow()->qid, hero.quality);
    if (!before || !now) return;

    float y = 224;
    const auto write = [&](float x, const std::string& text, Color color = {}) {
        return addTo(board, textAt({x, y}, text, {.size = 16, .color = color, .anchor = Anchors::TopLeft}))
            ->boundingBox();
    };
    for (const auto& [key, growth] : kRows) {
        // Each piece is placed by the measured end of the one before, so long names push the
        // numbers along. A name ending at 520 puts the old value at 540; if that ends at 570, the
        // arrow stands at 607 and the new value at 644. The five lines run from y 224 down to 60.
        const Rect name = write(440, LL(key), Colors::Yellow);
        const Rect old = write(name.right() + 20, formatText("%0.1f", before->*growth));
        board->addChild(sharedPicture("new_ui/img_global/global_sj.png", {old.right() + 37, old.center().y}));
        write(old.right() + 74, formatText("%0.1f", now->*growth));
        y -= 41;
    }
}

void ActorJoinOwnLayer::addSkillElem(Node* board, const HistoryActor& hero) {
    board->addChild(sharedPicture("new_ui/img_text/ybt1_1.png", {550, 282}));
    board->addChild(sharedPicture("new_ui/hero/hero_txt3.png", {550, 242}));
    float y = 195;
    for (const SkillInfo& entry : skillsThenTraits(hero, {}, 3)) {
        // Both texts hang from the icon's measured box, the effect 22 below the name. Three
        // entries stand at y 195, 123 and 51.
        const Rect icon = addTo(board, dataPicture(entry.icon(), {450, y}))->boundingBox();
        board->addChild(textAt({icon.right() + 2, icon.top()}, entry.skill->name,
                               {.color = Colors::Yellow, .anchor = Anchors::TopLeft}));
        board->addChild(textAt({icon.right() + 2, icon.top() - 22}, entry.skill->effTxt,
                               {.size = 16, .anchor = Anchors::TopLeft}));
        y -= 72;
    }
}

void ActorJoinOwnLayer::onEnter() {
    constexpr int kFanfare = 202;
    VxLayer::onEnter();
    ChessPlayNetSound(kFanfare);
}

// Claiming the touch is what brings its end to onTouchEnded(). The click sounds even while closing
// is still locked.
bool ActorJoinOwnLayer::onTouchBegan(Touch&) {
    playSound(Button::kClick);
    return true;
}

void ActorJoinOwnLayer::onTouchEnded(Touch&) {
    if (!closeEnabled_) return;
    opener_->ChildCloseLayer(0);
    removeFromParent();
}
