// The layers that hold all touches back for a while and must go away by themselves.
#pragma once
#include <string>

namespace host {

/// The box that offers to send requests again lies above them all, and may be what they wait for.
bool isRetryBoxUp();
/// Names the one that is up; empty when there is none, or that box above it.
std::string touchBlock();

}  // namespace host
