// What the screens that sell something share.
#pragma once
#include <map>

#include "ui/kit/DialogParts.h"

struct Amount;

/// With the currency's mark, which is the text of `markKey` on all channels but Google's.
std::string priceText(const Amount& price, const char* markKey = "rmbmark");

/// A buy button's caption: the text of `yuanKey`, or that for dollars on Google's channel.
std::string buyText(const Amount& price, const char* yuanKey);

/// The red button that leads to a purchase or a claim.
Button* sellerButton(engine::Vec2 position, const std::string& text, Pressed pressed, float textSize = 20);

/// Shades the screen and shows a panel with goods, the buy button and a close button.
engine::Sprite* addOfferPanel(engine::Node* dialog, const char* picture, const std::map<int, int>& goods,
                              float goodsY, const char* buyKey, Pressed buy);

/// Removes the dialog, with a click, when the touch lies beside its panel.
void closeBesidePanel(engine::Node* dialog, const engine::Node& panel, const engine::Touch& touch);
