// The server never keeps a password, only what can be compared with it.
#pragma once
#include <string>

/// Slow on purpose. Empty for an empty password.
std::string passwordDigest(const std::string& userName, const std::string& password);
