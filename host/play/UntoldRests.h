// Lists and texts that look complete and go on.
#pragma once
#include <string>
#include <vector>

namespace host {

class Sight;

/// The screen of each list or text that goes on past an end without a bar, an arrow or a cut tile.
std::vector<std::string> untoldRests(const Sight& sight);

}  // namespace host
