/*
 * Cuts a script line into words, numbers and a remainder by moving the front of one string view
 * forward. Each take ends by skipping blanks, so the next one starts at a word or at the end. The
 * view doesn't own its text, so the line must outlive the Words made from it. Two free functions
 * match texts and paths against patterns with stars.
 */
#include "host/play/Words.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <stdexcept>
#include <utility>

namespace host {
namespace {

std::string_view firstWord(std::string_view text) {
    return text.substr(0, text.find_first_of(" \t"));
}

std::optional<int> wholeNumber(std::string_view word) {
    // from_chars accepts a minus sign but no plus, so the plus is taken off first.
    if (word.starts_with('+')) word.remove_prefix(1);
    int number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) return {};
    return number;
}

std::runtime_error expected(const char* what) {
    return std::runtime_error(std::string("expected ") + what);
}

}  // namespace

void Words::skipBlanks() {
    // With nothing but blanks left the search gives npos, and the minimum turns that into the
    // whole length.
    rest_.remove_prefix(std::min(rest_.find_first_not_of(" \t"), rest_.size()));
}

bool Words::atNumber() const {
    return wholeNumber(firstWord(rest_)).has_value();
}

std::string Words::word(const char* what) {
    if (atEnd()) throw expected(what);
    const bool quoted = atQuote();
    const size_t end = quoted ? rest_.find('"', 1) : firstWord(rest_).size();
    // Only the search for a quote can give npos; the size of an unquoted word can't.
    if (end == rest_.npos) throw expected("a closing quote");
    const std::string taken(quoted ? rest_.substr(1, end - 1) : rest_.substr(0, end));
    rest_.remove_prefix(quoted ? end + 1 : end);
    skipBlanks();
    return taken;
}

int Words::number(const char* what, int least) {
    const std::optional<int> taken = wholeNumber(word(what));
    if (!taken || *taken < least) throw expected(what);
    return *taken;
}

bool Words::take(std::string_view keyword) {
    // The whole word is compared, so `nearby` isn't taken for `near`.
    if (firstWord(rest_) != keyword) return false;
    rest_.remove_prefix(keyword.size());
    skipBlanks();
    return true;
}

std::string Words::rest(const char* what) {
    // Unlike word(), this doesn't treat # as the end, so a remainder that begins with # is
    // returned too.
    if (rest_.empty()) throw expected(what);
    return std::string(std::exchange(rest_, {}));
}

bool fitsPattern(std::string_view text, std::string_view pattern) {
    const size_t star = pattern.find('*');
    if (star == pattern.npos) return text == pattern;
    if (!text.starts_with(pattern.substr(0, star))) return false;
    // The star tries every length, from nothing to all that is left. For `a*c` on `abc`, `bc`
    // fails against `c`, then `c` fits.
    for (size_t from = star; from <= text.size(); ++from)
        if (fitsPattern(text.substr(from), pattern.substr(star + 1))) return true;
    return false;
}

bool fitsPath(std::string_view path, const std::string& pattern) {
    // Tries the whole path, then what follows each slash, so a match begins only at a folder or
    // file name. For `b/c.png` in `a/b/c.png` the slash at 1 moves the start to 2, which fits.
    for (size_t from = 0; !fitsPattern(path.substr(from), pattern); ++from) {
        from = path.find('/', from);
        if (from == path.npos) return false;
    }
    return true;
}

}  // namespace host
