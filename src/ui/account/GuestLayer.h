// Warns of what a guest can lose before he enters the game.
#pragma once
#include "app/nodes/VxLayer.h"

class CheckBoxSprite;

class GuestLayer : public VxLayer {
public:
    /// The owner hears of a new guest account by updateSerVerValue(result) and updateState().
    static GuestLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

private:
    /// Tells the player when he has yet to agree.
    bool hasConsent() const;
    void callBackGuest();
    void callBackUser();
    void registered(const Json::Value& result);

    DelegateRef owner_;
    CheckBoxSprite* consent_ = nullptr;
};
