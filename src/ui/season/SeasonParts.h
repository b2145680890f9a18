// What the screens of the season war share.
#pragma once
#include "net/SignedRequest.h"
#include "ui/kit/DialogParts.h"

constexpr uint8_t kSeasonShade = 153;
constexpr int kSeasonClick = 1;  // the sound of the list and of the ways back
constexpr engine::Color kSeasonPeach{255, 204, 153};

/// "img_ui/season/NAME.png"
std::string seasonPicture(const std::string& name);
/// In the upper right corner of the screen.
Button* addSeasonBack(engine::Node* screen, Pressed pressed);
/// In the upper left corner of the screen.
engine::Sprite* addSeasonTitle(engine::Node* screen, const char* name);

SignedRequest fieldsOfSeason(int seasonId);
