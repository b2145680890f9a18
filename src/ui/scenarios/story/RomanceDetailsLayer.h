// The map of a scenario: its wars, joined by lines, on a ground that the finger moves.
#pragma once
#include <map>

#include "ui/modes/ModeScreen.h"

struct NetStory;
struct NetWarInfo;

class RomanceDetailsLayer : public ModeScreen {
public:
    enum class From { Pages, Unlocking, Elsewhere };

    /// An unknown scenario leads to the pages instead.
    static void open(int mapId, From from);
    bool init(const NetStory& scenario, From from);

    void drag(engine::Vec2 way) override;

private:
    using VxLayer::init;

    void GetWarList();
    void addProgress();
    void AddWarShowElem();
    void AddShowElemLine();
    void addButtons();
    void panTo(engine::Vec2 offset);

    int mapId_ = 0;
    std::map<int, const NetWarInfo*> wars_;  // by war id
    engine::Node* ground_ = nullptr;
    engine::Vec2 leastOffset_, mostOffset_;
};
