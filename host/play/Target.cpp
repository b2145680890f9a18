/*
 * Reads from a script what to look for and finds it in a sight. The constructor settles the kind
 * from the spelling of the word, and `find` tests the things with `fits` from front to back,
 * keeping those that can be touched. An ordinal, a second target nearby or, without either, the
 * foremost place then decides between several. What isn't found gives an empty result, while a
 * misspelt key or class throws.
 */
#include "host/play/Target.h"

#include <dlfcn.h>

#include <algorithm>
#include <cctype>
#include <ranges>
#include <stdexcept>

#include "data/TextLookup.h"
#include "engine/draw/Skeleton.h"
#include "host/play/Aligned.h"
#include "host/play/Words.h"

namespace host {
namespace {

/// The text with a * for each of its formats.
std::string patternOfKey(const std::string& key) {
    const char* const found = LL(key.c_str(), false, true);
    if (!found) throw std::runtime_error("there is no text for the key " + key);
    std::string text = found;
    // "%d of %-5.2f" becomes "* of *", and "100%%" becomes "100%", whose remaining sign is stepped
    // over. A % before another letter stays as it is.
    for (size_t at = 0; (at = text.find('%', at)) != text.npos; ++at) {
        const size_t last = text.find_first_not_of("0123456789.+-l", at + 1);
        if (last == text.npos) break;
        if (text[last] == '%')
            text.erase(at, 1);
        else if (std::string_view("diusfx").find(text[last]) != text.npos)
            text.replace(at, last + 1 - at, 1, '*');
    }
    return text;
}

/// Net_HomePage is one, the movement R1_1_2 isn't.
bool isClassName(const std::string& word) {
    const size_t joint = word.find('_');
    return std::isupper(word[0]) && (joint == word.npos || std::isupper(word[joint + 1]));
}

}  // namespace

Target::Target(Words& words, float reach) : reach_(reach) {
    // Asked before `word` reads on, because the word itself no longer tells: "star.png" in quotes
    // is a text, without them a picture.
    const bool quoted = words.atQuote();
    word_ = words.word("a \"text\", @key, picture, class or animation");
    name_ = quoted ? '"' + word_ + '"' : word_;
    if (quoted)
        kind_ = Kind::Text;
    else if (word_[0] == '@')
        kind_ = Kind::Key;
    else if (word_.find('.') != word_.npos)
        kind_ = Kind::Picture;
    else if (!std::isalnum(static_cast<unsigned char>(word_[0])))
        throw std::runtime_error("a text needs quotes: " + word_);
    else
        kind_ = isClassName(word_) ? Kind::Class : Kind::Animation;

    if (words.atNumber()) {
        ordinal_ = words.number("an ordinal from 1", 1);
        name_ += ' ' + std::to_string(ordinal_);
    } else if (words.take("near")) {
        // The second target reads its own ordinal or "near", so in "a near b 2" the 2 belongs to
        // b. It gets the default reach, not this one's.
        near_ = std::make_shared<const Target>(words);
        name_ += " near " + near_->name();
    }
}

bool Target::fits(const Sight::Thing& thing, const std::string& pattern) const {
    switch (kind_) {
        case Kind::Text:
        case Kind::Key:
            return !thing.text.empty() && fitsPattern(thing.text, pattern);
        case Kind::Picture:
            return !thing.picture.empty() && fitsPath(thing.picture, pattern);
        case Kind::Class:
            return classNameOf(*thing.node) == pattern;
        case Kind::Animation:
            const auto* skeleton = dynamic_cast<const engine::Skeleton*>(thing.node);
            return skeleton &&
                   (fitsPattern(skeleton->name(), pattern) || fitsPattern(skeleton->movement(), pattern));
    }
    return false;
}

std::optional<Target::Place> Target::find(const Sight& sight) const {
    const std::string pattern = kind_ == Kind::Key ? patternOfKey(word_.substr(1)) : word_;
    std::vector<Place> places;
    const engine::Node* screen = nullptr;
    for (auto thing = sight.things().rbegin(); thing != sight.things().rend(); ++thing) {
        // The foremost screen with a fitting thing that can be touched is the only one searched.
        // Things without a point neither settle the screen nor count for the ordinal.
        if (screen && thing->screen != screen) break;
        if (!fits(*thing, pattern)) continue;
        if (const auto point = sight.pointOf(*thing)) {
            places.push_back({*point, thing->box});
            screen = thing->screen;
        }
    }
    if (std::ssize(places) < std::max(ordinal_, 1)) return {};
    if (near_) {
        const std::optional<Place> other = near_->find(sight);
        if (!other) return {};
        const auto distance = [&](const Place& place) { return (place.point - other->point).length(); };
        const Place closest = std::ranges::min(places, {}, distance);
        // Even the closest place has to lie within reach of the other target, or nothing is found.
        return distance(closest) <= reach_ ? std::optional(closest) : std::nullopt;
    }
    if (ordinal_ == 0) return places.front();
    // Ordinals count as one reads, by rows and then from the left: with two things in each row, 3
    // is the left one of the second row.
    for (const std::span<Place> row :
         aligned(std::span(places), [](const Place& one) { return one.point.y; }))
        std::ranges::stable_sort(row, {}, [](const Place& one) { return one.point.x; });
    return places[static_cast<size_t>(ordinal_) - 1];
}

void Target::checkSpelling() const {
    if (kind_ != Kind::Class) return;
    // Type info symbols hold the length before the name: ChessLayer is looked up as
    // _ZTI10ChessLayer, and Label in the engine's namespace as _ZTIN6engine5LabelE. One hit is
    // enough.
    const std::string mangled = std::to_string(word_.size()) + word_;
    for (const std::string& typeInfo : {"_ZTI" + mangled, "_ZTIN6engine" + mangled + 'E'})
        if (dlsym(RTLD_DEFAULT, typeInfo.c_str())) return;
    throw std::runtime_error("no header of the game has a class " + word_);
}

}  // namespace host
