/*
 * Draws one chapter's map with its stages, their stars and, if need be, a lock. The progress is
 * worked out once from the "bbwy" member of the reply. After that showChapter redraws everything
 * for one index, and the page bar calls it with a step from the current chapter. A tap on a stage
 * opens its wars with this screen as the opener.
 */
#include "ui/modes/chapters/BBWYBattleLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/PannedMap.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"
#include "ui/modes/chapters/BBWYWarSelLayer.h"
#include "ui/scenarios/TreasureBoxLayer.h"

using namespace engine;

BBWYBattleLayer* BBWYBattleLayer::create(const Json::Value& groupReply) {
    return makeInit<BBWYBattleLayer>(groupReply);
}

bool BBWYBattleLayer::init(const Json::Value& groupReply) {
    if (!VxLayer::init()) return false;
    progress_ = ChapterProgress(memberOf(groupReply, "bbwy"));
    ChessPlayMp3(kMapMusic, false);
    addBackButton([this] {
        ChessPlayMp3(kCityMusic, false);
        removeFromParent();
    });
    // Without chapters the screen keeps only its back button. Going on would index an empty list,
    // and drag tests map_ because it stays null here.
    if (progress_.chapters() == 0) return true;

    map_ = addTo(this, PannedMap::create());
    addChild(sharedPicture("new_ui/zmzy/bbwy_txt1.png", {screenMiddle().x, fullSize().height}, Anchors::Top));
    addChild(pictureButton("new_ui/zmzy/bbwy_icon1.png", {36, 36}, [this] {
        SceneHandler::getInstance()->addFuncLayer(
            TreasureBoxLayer::create(progress_.stagesOf(chapter_), this));
    }));
    // Order 2 keeps the bar above the lock at 1, so the player can leave a closed chapter.
    pages_ = addTo(this, MapPageBar::create([this](int step) { showChapter(chapter_ + step); }), 2);
    showChapter(progress_.lastOpen());
    return true;
}

// The index must lie between 0 and chapters() − 1, since neither this method nor chapter() checks
// it.
void BBWYBattleLayer::showChapter(int index) {
    chapter_ = index;
    const NetMapName& chapter = progress_.chapter(index);
    map_->show(chapter.map);
    // A stage without a row in net_bbwy_map is not drawn, though its stars still count in
    // ChapterProgress::isOpen.
    for (const auto& [stageId, stars] : progress_.stagesOf(index))
        if (const BBWYMap* const stage = qmData->net_bbwy_map.row(stageId)) addStage(*stage, stars);
    pages_->show(chapter.name, index, progress_.chapters());
    // The lock of the previous chapter has to go first, or it would go on covering an open one.
    if (lock_) lock_->removeFromParent();
    if (!progress_.isOpen(index)) addLock();
}

/// It covers the stages and the chests, but not the way to other chapters.
void BBWYBattleLayer::addLock() {
    Node* const lock = addTo(this, VxLayer::create(), 1);
    Sprite* const panel = addPanel(lock, "new_ui/zmzy/bbwy_bg3.png");
    // The index chapter_ − 1 is valid because chapter 0 always counts as open and so never gets a
    // lock.
    const std::string text = formatText(LL("bbwychapterclosed"), progress_.chapter(chapter_ - 1).name,
                                        progress_.chapter(chapter_).star);
    panel->addChild(textAt(middleOf(*panel) + Vec2{30, -4}, text, {.outline = Colors::Black}));
    lock_ = lock;
}

void BBWYBattleLayer::addStage(const BBWYMap& stage, int stars) {
    Sprite* const picture = map_->addStage(stage.img, stage.x, stage.y, stage.name);
    const Vec2 foot{picture->position().x, picture->boundingBox().y};
    Sprite* const star = addTo(map_->front(), sharedPicture("new_ui/battle/s1.png", foot + Vec2{15, 6}));
    star->addChild(
        textAt(middleOf(*star) - Vec2{10, 2}, std::to_string(stars),
               {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = Colors::Black}));

    // The captured reference leads to a row of net_bbwy_map, not to a local, so it still holds
    // when the tap comes.
    const auto showWars = [this, &stage] {
        // A stage without a known war yields null, and the tap ends with the sound and the bounce.
        if (Layer* const wars = BBWYWarSelLayer::create(progress_.warsOf(stage.mapId), this))
            SceneHandler::getInstance()->addFuncLayer(wars);
    };
    const auto press = [picture, showWars] {
        playSound(Button::kClick);
        pressBounce(picture, showWars);
    };
    onTap(picture, press, {5, TapSprite::kAnyReach});
}

void BBWYBattleLayer::drag(Vec2 way) {
    if (map_) map_->pan(way.x);
}
