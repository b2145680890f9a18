// What the dialogs of a stronghold share.
#pragma once
#include "ui/citywar/CityWarData.h"
#include "ui/kit/DialogParts.h"

struct CityElem;

/// Null when the tables lack the stronghold or its city.
const CityElem* cityOfStronghold(int warId);
/// What the state of the stronghold in hand means, with its holder and the time left.
std::string strongholdStateText();

TextLook cityText(engine::Vec2 anchor = Anchors::Middle, engine::Color color = {});
/// The panel of a tax or a gift: its goods in a row, and a close button that removes the dialog.
engine::Node* addGoodsPanel(engine::Node* dialog, const char* picture, const std::map<int, int>& goods);
