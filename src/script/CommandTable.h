// What each code of a scene file is.
#pragma once
#include <memory>

#include "script/Script.h"

/// Makes the command of a code and takes its parameters off the file. An unknown code has neither parameters
/// nor an effect.
std::unique_ptr<Script> readCommand(int16_t code, ParamReader& file);
