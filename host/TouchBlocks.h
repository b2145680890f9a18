// The layers that hold all touches back for a while and must go away by themselves.
#pragma once
#include <string>

namespace host {

/// Names the one that is up; empty when there is none.
std::string touchBlock();
/// The box that offers to send a request again lies above them, and may be what they wait for.
bool isRetryBoxUp();

}  // namespace host
