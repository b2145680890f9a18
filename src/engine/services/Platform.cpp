/*
 * Holds the pointer to the host's platform, null until set.
 */
#include "engine/services/Platform.h"

namespace engine {

Platform* Platform::current = nullptr;

}  // namespace engine
