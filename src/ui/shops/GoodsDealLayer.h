// An item with the buttons for what can be done with it: in the bag, in a picker or as a shop's offer.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"
#include "ui/shops/SellGoods.h"

class GoodsCard;
class SignedRequest;

/// It copies what it is given. The opener hears updateShow(the offer's index, else 0) after every request
/// that succeeded, and updateState() when the item is picked or the offer has run out.
class GoodsDealLayer : public VxLayer {
public:
    static GoodsDealLayer* create(const HistoryGoods& goods, EventDelegate* opener, DealMode mode);
    static GoodsDealLayer* create(const SellGoods& offer, EventDelegate* opener);

    /// Whether an offer's purchase is unanswered.
    static bool isBuying();
    void onTouchEnded(engine::Touch& touch) override;

private:
    struct DealButton;
    /// Takes a reply's result into the game and answers the texts that tell of it.
    using Apply = std::function<std::vector<std::string>(const Json::Value& result)>;

    // --- GoodsDealLayer.cpp
    /// `count` stands on the picture.
    void initControl(int count);
    void addModeStrip();
    std::vector<DealButton> buttons() const;
    bool sellsAnOffer() const { return mode_ == DealMode::Shop || mode_ == DealMode::Store; }

    // --- GoodsDealLayerActions.cpp
    void callBackBuy();
    /// About the hour of new offers, the server may sell something else under this key already.
    void buyIfUnchanged();
    void buy();
    void callBackSell();
    void callBackUse();
    void callBackUses();
    void callBackBreak();
    void callBackMake();
    /// Closes it too.
    void tellOpener();
    void dealHttpRequest(const char* name, SignedRequest fields, Apply apply);

    HistoryGoods item_;
    SellGoods offer_;
    DealMode mode_ = DealMode::Bag;
    DelegateRef opener_;
    GoodsCard* card_ = nullptr;
    bool tellsGains_ = false;  // then no touch closes it
};
