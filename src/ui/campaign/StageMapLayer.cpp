/*
 * Shows stage maps page by page and turns touches into panning or the choice of a stage. A
 * subclass calls addMap first, since showStages draws into the map and the page bar made there.
 * showStages collects the pages of one difficulty, and showPage then rebuilds the stages, calling
 * markStage for each and pageShown at the end.
 */
#include "ui/campaign/StageMapLayer.h"

#include <algorithm>

#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "ui/kit/PannedMap.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

namespace {

// Also the delay before a tap takes effect, which lets the stage grow back first.
constexpr float kStagePressSeconds = 0.1f;

void scaleStage(Node& picture, float scale) {
    picture.stopAllActions();
    picture.runAction(scaleTo(kStagePressSeconds, scale));
}

}  // namespace

void StageMapLayer::addMap() {
    removeLoading();
    map_ = addTo(this, PannedMap::create());
    pageBar_ = addTo(this, MapPageBar::create([this](int step) { showPage(page_ + step); }));
}

const NetWarInfo* StageMapLayer::stageWar(int warId) const {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    return war && war->battleMode == battleMode_ ? war : nullptr;
}

void StageMapLayer::showStages(int warId, int difficulty) {
    const NetWarInfo* war = stageWar(warId);
    difficulty_ = war ? war->stageKind : difficulty;
    // The war at hand does not change the difficulty. If its map belongs to another one, no page
    // matches and the first is shown, without centring on a stage.
    if (!war) war = stageWar(warAtHand());

    pages_.clear();
    int page = 0;
    for (const auto& [id, map] : maps_) {
        if (map.model != difficulty_) continue;
        // Taken before the push, so the size is the index that this map is about to get.
        if (war && war->mapId == id) page = static_cast<int>(pages_.size());
        pages_.push_back(&map);
    }
    showPage(page);
    if (const auto stage = std::ranges::find(stages_, war, &Stage::war); stage != stages_.end())
        map_->centreOn(*stage->picture);
}

int StageMapLayer::mapId(int step) const {
    const int page = page_ + step;
    return page >= 0 && page < std::ssize(pages_) ? pages_[static_cast<size_t>(page)]->mapId : 0;
}

void StageMapLayer::showPage(int page) {
    // Set first, because mapId() reads it below and in the overrides. The pressed stage and the
    // list point to pictures of the old page and are dropped before the map changes.
    page_ = page;
    pressed_ = {};
    stages_.clear();
    const NetMapName* const shown = maps_.row(mapId());
    map_->show(shown ? shown->map : 1);
    pageBar_->show(shown ? shown->name : "", page, static_cast<int>(pages_.size()));
    for (const auto& [warId, war] : qmData->warMap) {
        if (war->battleMode != battleMode_ || war->mapId != mapId()) continue;
        Sprite* const picture = map_->addStage(war->img, war->x, war->y, war->name);
        if (warId > lastOpenWar()) addSpriteGray(picture);
        markStage(*war, *picture);
        stages_.push_back({war, picture});
    }
    pageShown();
}

// --- Touches

bool StageMapLayer::onTouchBegan(Touch& touch) {
    const auto touched =
        std::ranges::find_if(stages_, [&](const Stage& stage) { return touch.isOn(*stage.picture); });
    // A second touch cannot replace a stage already pressed. A touch beside the stages is accepted
    // too, as it may become a drag.
    if (pressed_.war || touched == stages_.end()) return true;
    pressed_ = *touched;
    playSound(Button::kClick);
    scaleStage(*pressed_.picture, 0.9f);
    return true;
}

void StageMapLayer::drag(Vec2 way) {
    map_->pan(way.x);
}

void StageMapLayer::onTouchEnded(Touch& touch) {
    constexpr float kDragFrom = 3;
    // Read before release() empties pressed_.
    const NetWarInfo* const war = pressed_.war;
    release();
    // Only sideways movement counts, as the map pans that way: from 100 to 102 is a tap, to 103 a
    // drag.
    if (!war || std::abs(touch.location().x - touch.start().x) >= kDragFrom) return;
    // Lasts until the delayed call, so a quick second tap cannot start another.
    blockTouches(this);
    const auto act = [this, war](float) {
        unblockTouches(this);
        war->warId > lastOpenWar() ? refuseWith(LL("gqwkq")) : showGKinfo(*war);
    };
    scheduleOnce("showGKinfo", act, kStagePressSeconds);
}

void StageMapLayer::release() {
    if (Sprite* const picture = std::exchange(pressed_, {}).picture) scaleStage(*picture, 1);
}
