// The screen that all shops share.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/shops/Offers.h"

class GoodsTableView;

/// Shades the screen and shows the large frame with a title of new_ui/img_text.
engine::Sprite* addShopFrame(engine::Node* screen, const char* title);

/// Where offers run out, updateState() fetches those that took their place.
class ShopLayer : public VxLayer {
public:
    static constexpr engine::Color kInk{153, 51, 0};

protected:
    /// Frame, close button and the empty grid.
    void addShop(const char* title);
    /// The bar with what the player can spend here, and a notice to its right.
    void addPurse(const std::string& notice);
    void showPurse(const std::string& icon, int amount);

    /// Pictures from a series: the number after the idle one is the chosen one.
    struct TabLook {
        int plate;
        const char* captions;
        int caption;
    };
    static Button* tabButton(const TabLook& look, engine::Vec2 position);

    virtual void offerTapped(const SellGoods& offer) = 0;
    virtual void callBackClose() { removeFromParent(); }

    engine::Node* middle_ = nullptr;
    GoodsTableView* grid_ = nullptr;
    engine::Label* notice_ = nullptr;

private:
    engine::Sprite* purseIcon_ = nullptr;
    engine::Label* purseAmount_ = nullptr;
};
