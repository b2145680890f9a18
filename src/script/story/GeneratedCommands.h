// The sounds, texts and walks of scene files, as generated lists use them.
#pragma once
#include <memory>
#include <string>

#include "script/Script.h"

namespace generated {

/// An effect, played once.
std::unique_ptr<Script> sound(int number);
/// What a hero cries when it is hurt.
std::unique_ptr<Script> hurtVoice(int number);
std::unique_ptr<Script> speech(int speakerId, const std::string& text);
/// A short plain label in the tip box.
std::unique_ptr<Script> caption(const std::string& text, bool keepOnTap);
/// To a cell of the map with its border.
std::unique_ptr<Script> walk(int unitId, int x, int y);
std::unique_ptr<Script> swapPlaces(int firstId, int secondId);

}  // namespace generated
