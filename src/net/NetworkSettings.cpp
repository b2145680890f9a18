#include "net/NetworkSettings.h"

#include "base/JsonRead.h"
#include "engine/services/Files.h"
#include "engine/services/Platform.h"

NetworkSettings NetworkSettings::load() {
    Json::Value root;
    readJson(engine::files().read("network.json"), root);
    NetworkSettings settings;
    takeMember(settings.updateCheck, root, "updateCheck");
    takeMember(settings.patchFiles, root, "patchFiles");
    takeMember(settings.certificates, root, "certificates");
    settings.certificates = engine::files().fullPath(settings.certificates);
    const Json::Value& pages = memberOf(root, "pages");
    if (pages.isObject())
        for (const std::string& name : pages.getMemberNames()) takeMember(settings.pages[name], pages, name);
    return settings;
}

void openWebPage(const std::string& name) {
    const NetworkSettings settings = NetworkSettings::load();
    if (const auto page = settings.pages.find(name); page != settings.pages.end())
        engine::Platform::current->openUrl(page->second);
}
