// Headers that nearly every file needs and that seldom change. A file still includes what it uses.
#pragma once
#include <json/json.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Menu.h"
#include "model/state/History.h"
#include "net/Ask.h"
