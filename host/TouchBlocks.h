// The layers that hold all touches back for a while and must go away by themselves.
#pragma once
#include <string>

namespace host {

/// Names the one that is up; empty when there is none.
std::string touchBlock();

}  // namespace host
