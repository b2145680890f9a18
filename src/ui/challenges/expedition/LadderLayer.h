// The levels of the expedition, two a day.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"

struct LadderShowElemData {
    int warId = 0;
    bool isOpen = false, isPassed = false;
    std::string name = {};
    int gold = 0, jade = 0;
};

/// Shows the store as it is at the opening, on the page of the level fought last or else of the last open
/// one.
class LadderLayer : public VxLayer {
public:
    static void open();
    bool init() override;

private:
    /// Answers the index of the level to begin with.
    int GetElemData();
    void updataElemShow(int page);
    void addLevel(int page, int side);
    void previewBox(const LadderShowElemData& level);

    std::vector<LadderShowElemData> levels_;
    engine::Sprite* panel_ = nullptr;
    engine::Node* page_ = nullptr;
};
