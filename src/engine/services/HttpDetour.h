// A way round for responses, for whoever plays a slow connection.
#pragma once
#include <functional>

#include "engine/services/Http.h"

namespace engine {

using HttpCompletion = std::function<void(const HttpResponse&)>;
using HttpDetour = std::function<HttpCompletion(const HttpRequest&, HttpCompletion)>;

/// Requests posted from now on end in the completion that `detour` gives for their own. Null ends that.
void setHttpDetour(HttpDetour detour);

}  // namespace engine
