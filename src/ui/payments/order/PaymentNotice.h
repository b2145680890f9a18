// The box that asks before a free pack is claimed, and tells how an order ended.
#pragma once
#include <json/json.h>

#include "app/nodes/VxLayer.h"
#include "ui/kit/DialogParts.h"

struct PaymentNotice {
    const char* textKey;
    bool good;
    /// Runs after the box has gone.
    Pressed confirmed;
    bool closable = false;
    const char* plate = "img_ui/img_global/global_ban97.png";
    float buttonY = 40;
    bool shades = true;

    /// Covers all else on the screen.
    void addTo(engine::Node* screen) const;
    /// Books the goods of a paid order, and tells how it ended. Its owner hears of a failure at once, and of
    /// a success with the player's answer, or at once if the screen has gone.
    void endOrder(engine::Node* screen, const Json::Value& result, const DelegateRef& owner) const;
};

/// The box with its text alone.
engine::Sprite* reminderBox(const char* textKey, bool good);
