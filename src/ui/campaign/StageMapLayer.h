// What the maps of the campaign and of the city conquest share: pages of stages to pan and to tap.
#pragma once
#include <vector>

#include "data/rows/WarRows.h"
#include "ui/modes/ModeScreen.h"

class MapPageBar;
class PannedMap;

class StageMapLayer : public ModeScreen {
public:
    bool onTouchBegan(engine::Touch& touch) override;
    void drag(engine::Vec2 way) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { release(); }

protected:
    StageMapLayer(int battleMode, const RowMap<NetMapName>& maps) : battleMode_(battleMode), maps_(maps) {}

    /// Makes the map and its page buttons, and takes the loading overlay down.
    void addMap();
    /// Shows the page of a war, whose difficulty then counts. Without one of this mode it is the war at hand.
    void showStages(int warId, int difficulty);

    /// The war last fought, else the next one.
    virtual int warAtHand() const = 0;
    /// Wars with a higher id are locked.
    virtual int lastOpenWar() const = 0;
    /// Shows what the player has reached on a stage.
    virtual void markStage(const NetWarInfo& war, const engine::Sprite& picture) = 0;
    /// An open stage is tapped.
    virtual void showGKinfo(const NetWarInfo& war) = 0;
    virtual void pageShown() {}

    int difficulty() const { return difficulty_; }
    /// Of the shown page or of a neighbour; 0 where there is none.
    int mapId(int step = 0) const;
    MapPageBar& pageBar() const { return *pageBar_; }

private:
    struct Stage {
        const NetWarInfo* war;
        engine::Sprite* picture;
    };

    const NetWarInfo* stageWar(int warId) const;
    void showPage(int page);
    void release();

    const int battleMode_;
    const RowMap<NetMapName>& maps_;
    int difficulty_ = 0, page_ = 0;
    std::vector<const NetMapName*> pages_;
    std::vector<Stage> stages_;
    Stage pressed_{};
    PannedMap* map_ = nullptr;
    MapPageBar* pageBar_ = nullptr;
};
