// How a play script names something on the screen.
#pragma once
#include <limits>
#include <memory>
#include <optional>
#include <string>

#include "host/play/Sight.h"

namespace host {

class Words;

///     "TEXT"          a whole text; * stands for anything
///     @key            the text of a key, with anything where it takes a value
///     picture.png     with as many of its folders as it takes
///     LoginLayer      a node of this class
///     logo_eff        an animation, or the movement that one plays
///
/// It means the front-most of its kind. Followed by N it means the Nth on the same screen in reading order,
/// and followed by `near` and another target, the one closest to that.
class Target {
public:
    struct Place {
        engine::Vec2 point;  ///< origin top left
        engine::Rect box;
        bool operator==(const Place&) const = default;
    };

    /// `reach` is how far it may be from the target that it is `near`.
    explicit Target(Words& words, float reach = std::numeric_limits<float>::max());

    std::optional<Place> find(const Sight& sight) const;
    /// As the script wrote it.
    const std::string& name() const { return name_; }
    /// Throws for a class that doesn't exist, whose absence would prove nothing.
    void checkSpelling() const;

private:
    enum class Kind { Text, Key, Picture, Class, Animation };
    bool fits(const Sight::Thing& thing, const std::string& pattern) const;

    Kind kind_ = Kind::Text;
    std::string word_, name_;
    int ordinal_ = 0;
    float reach_;
    std::shared_ptr<const Target> near_;
};

}  // namespace host
