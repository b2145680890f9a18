// The user agreement, which the player accepts or leaves the game.
#pragma once
#include "ui/account/consent/TextDialog.h"

class NetAgreementLayer : public TextDialog {
public:
    /// The owner, if any, hears of the consent by nextItem().
    static NetAgreementLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

private:
    void addStoreNote();
    void agree();

    DelegateRef owner_;
};
