// The engine's objects that are alive, counted by their classes.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <typeinfo>

#include "engine/scene/Node.h"
#include "engine/scene/ObjectList.h"

namespace host {

class Census {
public:
    static constexpr int kUntilAllHasFaded = 300;  // frames, after which nothing passing lives

    /// Knows the objects that are made from now on.
    Census() { engine::listObjectsIn(&objects_); }
    ~Census() { engine::listObjectsIn(nullptr); }

    /// A line for each class that has more objects than at the first call.
    std::string growth();
    /// The same for the nodes while a screen is up, with a first call of its own. Those of the screen itself
    /// follow the player's state, so they count as one kind with some room. What is `passing` doesn't count.
    std::string growthAround(const engine::Node& screen, const std::type_info& passing);
    bool hasBegun() const { return first_.has_value(); }

private:
    using Counts = std::map<std::string, int>;
    Counts count() const;
    static std::string surplus(const Counts& now, Counts& allowed);

    engine::ObjectList objects_;
    std::optional<Counts> first_, firstAround_;
};

}  // namespace host
