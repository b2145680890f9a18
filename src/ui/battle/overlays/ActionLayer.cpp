/*
 * Plays skill animations over units, on map cells for scripts, and in mid-screen to present a
 * boss. Only those over units are listed in effects_, which gives each caster one at a time and
 * lets them follow the map. The layer sets skillAnimRunning to 1 when such an effect starts and to
 * 0 when the last one ends. A boss presentation reports its end through the caller's busy counter
 * instead.
 */
#include "ui/battle/overlays/ActionLayer.h"

#include <algorithm>

#include "app/DoneAbove.h"
#include "app/Pictures.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Action.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/States.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

std::string effectName(int effectId) {
    return formatText("skill_%d", effectId);
}

/// `ended` also runs for a file or a movement that isn't there.
Skeleton* playEffect(const std::string& name, const std::string& movement, Vec2 position,
                     std::function<void(Skeleton*)> ended) {
    Skeleton::load(getRespath(formatText("skill_effect/%s.ExportJson", name).c_str(), 0, 1));
    Skeleton* const armature = Skeleton::create(name);
    armature->setPosition(position);
    armature->onMovement = [ended = std::move(ended)](Skeleton* self, MovementEvent event, const auto&) {
        if (event == MovementEvent::Complete) ended(self);
    };
    armature->play(movement, Skeleton::Loop::Once);
    return armature;
}

/// Scripts play any kind, as if nobody had cast it.
std::string scriptedMovement(int effectId, int kind) {
    // The facing kind has no plain movement, so scripts take the sideways one: effect 12 plays
    // "skill_12_1".
    return effectName(effectId) + (kind == ActionLayer::kFacing ? "_1" : "");
}

// Only the signs of the differences count, not the distance. A caster at column 4, row 2 with a
// target at column 4, row 6 is above and in line, which gives 2 eighths, a turn of 90 degrees. On
// the same cell the result is 0.
int eighthsToward(const HistoryActor& caster, const HistoryActor& target) {
    // By where the caster stands: above, beside and below; left, in line and right.
    constexpr int kEighths[3][3] = {{1, 2, 3}, {0, 0, 4}, {7, 6, 5}};
    const auto side = [](int difference) { return std::clamp(difference, -1, 1) + 1; };
    return kEighths[side(caster.cell_y - target.cell_y)][side(caster.cell_x - target.cell_x)];
}

Vec2 placeOver(const HistoryActor& unit) {
    return mapview::middleInScene({unit.cell_x, unit.cell_y});
}

/// Null for a hero without a row or a picture.
Node* bossPortrait(int heroId) {
    const HistoryActor* const boss = heroWithId(heroId);
    // Hero ids count from 1 and rows from 0.
    ActorAttr* const row = qmData->dic_hero.row(heroId - 1);
    Sprite* const portrait = boss && row ? spriteAt(boss->getBigFacePath()) : nullptr;
    if (!portrait) return nullptr;
    portrait->setAnchor(Anchors::Bottom);
    portrait->setScale(0.8f);
    portrait->setFlippedX(true);
    // Hidden until the effect has played through.
    portrait->setVisible(false);

    Sprite* const box = addTo(portrait, sharedPicture("new_ui/battle/battle_tsbox2.png",
                                                      {middleOf(*portrait).x, 0}, Anchors::Bottom));
    addTo(box, textAt(middleOf(*box), getActorName(*row), {.size = 32, .color = {252, 226, 162}}))
        ->setOutline({255, 0, 0, 100}, 3);
    return portrait;
}

}  // namespace

// --- Over units

WeakRef<ActionLayer> addActionLayer(Node& scene) {
    return addTo(&scene, makeInit<ActionLayer>());
}

ActionLayer::Playing ActionLayer::getAnimationPlayId(const HistoryActor* caster, const HistoryActor* target,
                                                     int effectId, int kind) {
    enum { kUp, kRight, kDown, kLeft };
    const std::string name = effectName(effectId);
    switch (kind) {
        case kPlain:
            return {name};
        case kAimed:
            return {name, false, caster && target ? eighthsToward(*caster, *target) : 0};
        // Left and right share "_1", mirrored for left, while up has "_2" and down "_3". Effect 12
        // of a caster who faces left is "skill_12_1" with mirror set.
        case kFacing: {
            const int facing = caster ? caster->direction : int{kRight};
            return {name + (facing == kUp ? "_2" : facing == kDown ? "_3" : "_1"), facing == kLeft};
        }
        default:
            return {};
    }
}

// Looks for a caster who targets itself, has the frenzy skill and is not in frenzy, so the answer
// is right only after the flag has been changed.
bool ActionLayer::calmsDown(const HistoryActor* caster, const HistoryActor* target) {
    constexpr int kFrenzySkill = 81;
    return caster && caster == target && caster->GetSelfSkillLevel(kFrenzySkill) > 0 &&
           !caster->buffFlags[States::Frenzy];
}

// Nothing plays without a unit to stand on, while the caster's earlier effect still runs, or for
// an unknown kind. A name serves as both file and movement; such an effect is never turned or
// mirrored, and lies below those chosen by id.
void ActionLayer::RunAction(int effectId, int kind, HistoryActor* caster, HistoryActor* target,
                            const std::string& name, bool onCaster) {
    const HistoryActor* const unit = onCaster ? caster : target;
    if (!unit || effectOf(caster) || calmsDown(caster, target)) return;
    const Playing playing = name.empty() ? getAnimationPlayId(caster, target, effectId, kind) : Playing{name};
    if (playing.movement.empty()) return;

    Skeleton* const armature = playEffect(name.empty() ? effectName(effectId) : name, playing.movement,
                                          placeOver(*unit), [this](Skeleton* self) { end(self); });
    armature->setRotation(45 * static_cast<float>(playing.direction));
    if (playing.mirror) armature->setScaleX(-1);
    addChild(armature, name.empty() ? 1 : 0);
    effects_.push_back({armature, unit, caster});
    history->skillAnimRunning = 1;
}

// A null caster matches nothing, so effects without a caster don't block each other.
const ActionLayer::ActionElem* ActionLayer::effectOf(const HistoryActor* caster) const {
    const auto found = std::ranges::find(effects_, caster, &ActionElem::caster);
    return caster && found != effects_.end() ? &*found : nullptr;
}

void ActionLayer::stopSkillAction(const HistoryActor* unit) {
    if (const ActionElem* const effect = effectOf(unit)) end(effect->armature.get());
}

void ActionLayer::end(Node* armature) {
    // The entry in effects_ still holds the node here. Erasing it first could destroy the node
    // before this call.
    armature->removeFromParent();
    std::erase_if(effects_, [armature](const ActionElem& one) { return one.armature.get() == armature; });
    if (effects_.empty()) history->skillAnimRunning = 0;
}

// Reads each unit's cell anew. Effects that scripts play on a cell are not in the list and stay
// where they were put.
void ActionLayer::SetActionPosition() {
    for (const ActionElem& effect : effects_) effect.armature->setPosition(placeOver(*effect.unit));
}

void ActionLayer::clear() {
    // Ends a boss presentation properly first, so that whoever waits for it gets the 0.
    endPresentation();
    for (const auto& child : children())
        if (dynamic_cast<Skeleton*>(child.get())) child->removeFromParent();
    effects_.clear();
    history->skillAnimRunning = 0;
}

// --- For scripts

void ActionLayer::ScriptRunAction(int effectId, int kind, int column, int row) {
    // Must come first, since the effect's place is worked out once, for the view as it is then.
    CenterPos(column, row);
    addChild(playEffect(effectName(effectId), scriptedMovement(effectId, kind),
                        mapview::middleInScene({column, row}), &Skeleton::removeFromParent),
             1);
}

void ActionLayer::ScriptRunBossHideAction(int effectId, int kind, int heroId, std::weak_ptr<int> busy) {
    constexpr float kSecondsShown = 2;
    // An earlier presentation has to end before bossBusy_ is replaced, or its waiting script would
    // never get the 0.
    endPresentation();
    bossBusy_ = std::move(busy);

    Node* const portrait = bossPortrait(heroId);
    // Runs when the effect completes. The portrait then shows for two seconds before all of it
    // goes; without a portrait it ends at once.
    const auto showBoss = [this, portrait](Skeleton* armature) {
        if (!portrait) return endPresentation();
        portrait->setVisible(true);
        armature->runAction(sequence({delay(kSecondsShown), call([this] { endPresentation(); })}));
    };
    presentation_ = addTo(
        this, playEffect(effectName(effectId), scriptedMovement(effectId, kind), screenMiddle(), showBoss),
        1);
    if (!portrait) return;
    // Keeps the portrait on a narrow screen: with the middle at 480, a width of 400 gives 210, and
    // a width of 600 gives 180.
    const float x = std::min(210.f, screenMiddle().x - portrait->boundingBox().width / 2);
    portrait->setPosition(middleOf(*presentation_.get()) + Vec2{x, -122});
    presentation_->addChild(portrait, 10);
}

void ActionLayer::endPresentation() {
    // Emptying bossBusy_ makes a second call harmless to the counter, and a counter whose owner is
    // gone is skipped.
    if (const auto busy = std::exchange(bossBusy_, {}).lock()) *busy = 0;
    if (presentation_) presentation_->removeFromParent();
    presentation_ = nullptr;
}
