// The star chests of a map, or of all stages of a chapter.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/items/ChestList.h"

struct NetMapChest;

/// Whether a chest of a campaign map waits to be opened.
bool hasReadyChest(int mapId);

/// The opener, if there is one, hears updateMoneyShow() after every chest and at the end.
class TreasureBoxLayer : public VxLayer {
public:
    /// `kind` is the battle mode: the campaign counts stars, a scenario the wars won.
    static TreasureBoxLayer* create(int mapId, EventDelegate* opener, int kind);
    /// For the chapter mode: stage id → its stars.
    static TreasureBoxLayer* create(const std::map<int, int>& stars, EventDelegate* opener);

    struct TreasureData {
        const NetMapChest* chest;
        std::string title;
        int progress;

        ChestState state() const;
    };
    bool init(std::vector<TreasureData> chests, const char* panel, EventDelegate* opener);

private:
    using VxLayer::init;
    void updateElemList();
    void openChest(const NetMapChest& chest);
    void clickCloseLayer();

    std::vector<TreasureData> chests_;
    std::vector<const TreasureData*> listed_;  // the ready ones first, the opened ones last
    DelegateRef opener_;
    ListView* list_ = nullptr;
};
