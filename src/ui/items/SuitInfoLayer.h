// The suits that an item belongs to, one a page.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

struct NetSuitData;

class SuitInfoLayer : public VxLayer {
public:
    /// The picture of the buttons that open it.
    static constexpr const char* kButton = "new_ui/img_global/suit_bnt1.png";

    static SuitInfoLayer* create(int goodsId);
    bool init(int goodsId);
    /// Shows it above all screens.
    static void open(int goodsId);

private:
    using VxLayer::init;
    void GetDataElem(int goodsId);
    void UpdateElemShow(const NetSuitData& suit);
    void addPieces(const NetSuitData& suit);

    std::vector<const NetSuitData*> suits_;
    engine::Node* page_ = nullptr;  // its origin is the middle of the panel's lower edge
    float height_ = 0;
};
