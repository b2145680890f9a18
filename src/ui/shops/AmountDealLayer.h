// Taking an offer several times at once, for tokens or points.
#pragma once
#include <functional>

#include "app/nodes/VxLayer.h"
#include "net/Ask.h"
#include "ui/shops/SellGoods.h"

/// It copies the offer. The opener hears updateShow(the offer's index) after a deal; then the dialog hides,
/// tells what came and goes.
class AmountDealLayer : public VxLayer {
protected:
    /// `held`: what the player has of the offer's currency.
    void initControl(const SellGoods& offer, EventDelegate* opener, const char* costKey, int held);

    /// The key of the text that says why the player can't have it; null when nothing does.
    virtual const char* refusal() const = 0;
    virtual void dealHttpRequest(int amount) = 0;
    /// `pay` takes the price out of the game, also when the dialog was closed meanwhile.
    void send(const char* request, const char* tag, const SignedRequest& fields, Ask::Take pay);

    SellGoods offer_;

private:
    void callBackSell(int amount);

    DelegateRef opener_;
};
