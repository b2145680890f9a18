// What stands behind a command in a play script.
#pragma once
#include <string>
#include <string_view>

namespace host {

/// Taken from left to right. A mistake throws std::runtime_error that says what was expected.
class Words {
public:
    explicit Words(std::string_view line) : rest_(line) { skipBlanks(); }

    /// A # begins a comment.
    bool atEnd() const { return rest_.empty() || rest_[0] == '#'; }
    bool atNumber() const;
    bool atQuote() const { return rest_.starts_with('"'); }

    /// Up to the next blank, or what stands between quotes. `what` names it in the complaint.
    std::string word(const char* what);
    int number(const char* what, int least = 0);
    /// Takes the next word if it is this one.
    bool take(std::string_view keyword);
    /// All that is left, as it stands.
    std::string rest(const char* what);

private:
    void skipBlanks();

    std::string_view rest_;
};

/// A * in the pattern stands for any number of characters.
bool fitsPattern(std::string_view text, std::string_view pattern);
/// The pattern may leave out folders at the front.
bool fitsPath(std::string_view path, const std::string& pattern);

}  // namespace host
