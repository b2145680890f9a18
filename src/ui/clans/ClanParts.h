// What the screens of a clan share.
#pragma once
#include <json/json.h>

#include <string>
#include <utility>
#include <vector>

#include "ui/kit/DialogParts.h"

constexpr engine::Color kClanTextEdge{158, 116, 48}, kClanHeading{255, 255, 102}, kClanHint{204, 204, 204};

/// An unknown job reads as the plain member's.
const char* GetJobName(int job);

/// The panel of the dialogs that apply, found and edit, with its title and its three buttons.
engine::Sprite* addClanForm(engine::Node* dialog, const char* title, const Caption& confirm,
                            Pressed confirmed);

/// The text of a dialog that asks whether to go on.
void addClanQuestion(engine::Sprite* panel, const std::string& question);

/// Id and count of those entries of a list of goods that have both and a row in the table.
std::vector<std::pair<int, int>> clanRewardsOf(const Json::Value& list);
