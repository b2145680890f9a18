// What players may call themselves.
#pragma once
#include <string>

/// A first and a second part from the tables, each drawn at random.
std::string randomNickname();

/// The text key of what is wrong with a nickname; null for a good one.
const char* nicknameFault(const std::string& name);
