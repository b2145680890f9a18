// What the pictures of a script showed when somebody last looked at them.
#pragma once
#include <string>
#include <utility>
#include <vector>

namespace host {

class Sight;

/// The texts and pictures of each shot are kept in `shown/NAME.txt` beside NAME.play, a row of the screen in
/// a line, so that a difference reads like the screen. Scripts in a folder without `shown/` are free.
class ShownLists {
public:
    /// None, and nothing to compare.
    ShownLists() = default;
    /// `writes`: the lists are written anew instead of compared; `continues`: those of the steps before stay.
    ShownLists(const std::string& script, bool writes, bool continues);

    void compare(const std::string& shot, const std::string& place, const Sight& sight);
    /// All that differed; empty when nothing did.
    const std::string& report() const { return report_; }

private:
    using Lines = std::vector<std::string>;
    void read();
    void write() const;

    std::string file_, report_;
    bool writes_ = false;
    std::vector<std::pair<std::string, Lines>> lists_;
};

}  // namespace host
