#include "net/NetworkSettings.h"

#include <cctype>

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
    takeMember(settings.cancelToken, root, "cancelToken");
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

std::string percentEncoded(const std::string& text) {
    constexpr const char* kDigits = "0123456789ABCDEF";
    std::string encoded;
    for (const char sign : text) {
        const int code = static_cast<unsigned char>(sign);
        if ((code < 128 && std::isalnum(code)) ||
            std::string_view("-._~").find(sign) != std::string_view::npos)
            encoded += sign;
        else
            encoded += {'%', kDigits[code / 16], kDigits[code % 16]};
    }
    return encoded;
}
