// What a reply grants, and the toasts that tell of it.
#pragma once
#include <json/json.h>

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Node;
}

constexpr float kGainToastSeconds = 0.8f;

/// Takes a result's currencies and goods into the game, redraws the top bars and plays the toasts.
void applyGains(engine::Node* screen, const Json::Value& result, std::function<void()> ended = {});

/// The same without the toasts; answers their texts.
std::vector<std::string> takeGains(const Json::Value& result);

/// One toast every 0.8 s, and `ended` one beat after the last. They queue behind those that the screen still
/// plays, and end with the screen; a hidden one plays on. Without a screen they outlast all screens. When the
/// screen is closed already they do so too, and `ended` doesn't run.
void playGainToasts(engine::Node* screen, const std::vector<std::string>& texts,
                    std::function<void()> ended = {});

/// Hides the dialog, which holds all touches until the toasts are over and then goes. They also play when it
/// is closed already.
void closeWithToasts(engine::Node* dialog, const std::vector<std::string>& texts);
