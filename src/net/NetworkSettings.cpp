#include "net/NetworkSettings.h"

#include "base/JsonRead.h"
#include "data/Cell.h"
#include "engine/Files.h"

NetworkSettings NetworkSettings::load() {
    Json::Value root;
    readJson(engine::files().read("network.json"), root);
    const auto text = [&](const char* key) { return std::string(Cell(root, key).text()); };
    return {text("updateCheck"), text("patchFiles"), engine::files().fullPath(text("certificates"))};
}
