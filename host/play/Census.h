// The engine's objects that are alive, counted by their classes.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/scene/ObjectList.h"

namespace host {

class Census {
public:
    /// Knows the objects that are made from now on.
    Census() { engine::listObjectsIn(&objects_); }
    ~Census() { engine::listObjectsIn(nullptr); }

    /// A line for each class that has more objects than at the first call.
    std::string growth();

private:
    using Counts = std::map<std::string, int>;
    Counts count() const;

    engine::ObjectList objects_;
    std::optional<Counts> first_;
};

}  // namespace host
