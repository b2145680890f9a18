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

// Never called: the templates that they use are made here once, instead of in every file.
namespace precompiled {

template <class T>
void useVector(std::vector<T> a, const T& item) {
    std::vector<T> b{item};
    a.push_back(item), a.push_back(T(item)), a.resize(1), a.reserve(1), a.erase(a.begin()), a.clear();
    a = b, b = std::move(a);
    for (const T& each : b) a.insert(a.end(), each);
}
template <class K, class V>
void useMap(std::map<K, V> a, const K& key) {
    std::map<K, V> b{{key, a.at(key)}};
    a[key] = a[K(key)], a.erase(key), a.clear(), a = b, b = std::move(a);
    for (const auto& entry : b) a[key] = a.contains(key) ? a.find(key)->second : valueAt(b, entry.first);
}
inline void useCommonTypes(History& state, std::set<int> ids, std::function<void()> call) {
    useVector<int>({}, 0), useVector<std::string>({}, ""), useVector<HistoryActor*>({}, nullptr);
    useVector<DPoint>({}, {}), useVector<engine::Action*>({}, nullptr), useVector<engine::Node*>({}, nullptr);
    useMap<int, int>({}, 0), useMap<int, std::string>({}, 0), useMap<int, IntMap>({}, 0);
    ids.insert(0), ids.erase(0), ids = std::set<int>{ids.contains(0)};
    call = [ids] {};
    state.heroes[0] = HistoryActor(*std::ranges::find(state.ownList, nullptr)[0]);
    std::ranges::sort(state.army);
    state.serverName =
        formatText("%d%s", *std::ranges::find(state.army, 0), std::to_string(0) + "" + state.serverName);
}

}  // namespace precompiled
