// Chooses a category of crafting.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

class Pager;
struct NetMergeType;

enum class CraftKind { Ordinary = 0, Tower = 1 };

/// Categories that the screens know by their id.
struct CraftCategories {
    static constexpr int Recommended = 6, Tower = 101, AfterCampaign = 102, HighTower = 103;
};

/// Whether the war is won that opens something; otherwise a toast tells its name with the text of the key.
bool isOpenedBy(int warId, const char* noticeKey);

/// The owner hears updateShow(category). A touch beside the panel closes it.
class MergeTypeLayer : public VxLayer {
public:
    static MergeTypeLayer* create(EventDelegate* owner, CraftKind kind);
    bool init(EventDelegate* owner, CraftKind kind);

    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
    void initGoodsMap(CraftKind kind);
    void showPage(size_t first);
    void choose(int category);

    DelegateRef owner_;
    std::vector<const NetMergeType*> categories_;
    engine::Node *panel_ = nullptr, *tiles_ = nullptr;
    Pager* pager_ = nullptr;
};
