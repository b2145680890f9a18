// The map of the chapter mode, one chapter at a time.
#pragma once
#include "ui/modes/ModeScreen.h"
#include "ui/modes/chapters/ChapterProgress.h"

class MapPageBar;
class PannedMap;
struct BBWYMap;

class BBWYBattleLayer : public ModeScreen {
public:
    /// From the result of "isOpenGroup".
    static BBWYBattleLayer* create(const Json::Value& groupReply);
    bool init(const Json::Value& groupReply);

    void drag(engine::Vec2 way) override;

private:
    using VxLayer::init;
    void addLock();
    void showChapter(int index);
    void addStage(const BBWYMap& stage, int stars);

    ChapterProgress progress_;
    int chapter_ = 0;
    PannedMap* map_ = nullptr;  // null when the tables hold no chapter
    MapPageBar* pages_ = nullptr;
    engine::WeakRef<engine::Node> lock_;
};
