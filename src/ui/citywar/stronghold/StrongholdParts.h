// What the dialogs of a stronghold share.
#pragma once
#include "net/Ask.h"
#include "ui/citywar/CityWarData.h"
#include "ui/kit/DialogParts.h"

struct CityElem;

/// Null when the tables lack the stronghold or its city.
const CityElem* cityOfStronghold(int warId);
/// What the state of the stronghold in hand means, with its holder and the time left.
std::string strongholdStateText();

/// Claims a tax, a gift or a reward. What it brings is the player's even when the screen has closed
/// meanwhile; `shown` runs only while that is open.
void claimFromCity(engine::Node* screen, const char* request, const SignedRequest& fields, Ask::Take shown);

TextLook cityText(engine::Vec2 anchor = Anchors::Middle, engine::Color color = {});
/// The panel of a tax or a gift: its goods in a row, and a close button that removes the dialog.
engine::Node* addGoodsPanel(engine::Node* dialog, const char* picture, const std::map<int, int>& goods);
