#include "net/NetworkSettings.h"

#include <openssl/err.h>
#include <openssl/pem.h>

#include <cctype>
#include <memory>

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "engine/services/Platform.h"

/// One that is damaged makes every request fail.
static bool holdsCertificates(const std::string& content) {
    const std::unique_ptr<BIO, int (*)(BIO*)> file(
        BIO_new_mem_buf(content.data(), static_cast<int>(content.size())), BIO_free);
    int count = 0;
    while (X509* const certificate = PEM_read_bio_X509(file.get(), nullptr, nullptr, nullptr)) {
        X509_free(certificate);
        ++count;
    }
    const bool reachedEnd = ERR_GET_REASON(ERR_peek_last_error()) == PEM_R_NO_START_LINE;
    ERR_clear_error();
    return count > 0 && reachedEnd;
}

NetworkSettings NetworkSettings::load() {
    Json::Value root;
    // Without both addresses of the update service no later patch could mend these.
    ChessFile::findSettings("network.json", [&root](const std::string& content) {
        return readJson(content, root) && !textMember(root, "updateCheck").empty() &&
               !textMember(root, "patchFiles").empty();
    });
    NetworkSettings settings;
    takeMember(settings.updateCheck, root, "updateCheck");
    takeMember(settings.patchFiles, root, "patchFiles");
    takeMember(settings.certificates, root, "certificates");
    if (!settings.certificates.empty())
        settings.certificates = ChessFile::findSettings(settings.certificates, holdsCertificates);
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
