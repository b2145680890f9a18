// Which objects are alive, for whoever looks for the ones that nobody lets go.
#pragma once
#include <unordered_set>

namespace engine {

class Object;

using ObjectList = std::unordered_set<const Object*>;

/// Objects made from now on stand in the list while they live. Null ends that.
void listObjectsIn(ObjectList* list);

}  // namespace engine
