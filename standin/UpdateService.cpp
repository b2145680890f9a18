#include "standin/UpdateService.h"

#include <openssl/sha.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "base/JsonRead.h"
#include "base/JsonText.h"
#include "base/TeskMD5.h"

namespace {

constexpr int kPatch = 100, kNoPatch = 101, kFailure = 102;  // status

std::string sha256(const std::string& bytes) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest.data());
    return TeskMD5::bytesToHexString(digest.data(), digest.size());
}

std::string fileOf(int number) {
    return std::to_string(number) + ".zip";
}

std::string status(int value) {
    return JsonText().add("status", value).text();
}

}  // namespace

UpdateService::UpdateService(const std::string& dataFolder, int wantedCheckPort, int wantedPatchPort,
                             std::chrono::milliseconds downloadTime)
    : folder_(dataFolder + "/patches"),
      downloadTime_(downloadTime),
      check_(std::make_unique<httplib::SSLServer>(certificate_.x509(), certificate_.key()), wantedCheckPort),
      patches_(std::make_unique<httplib::Server>(), wantedPatchPort) {
    check_->Post("/checkupdate", [this](const httplib::Request& request, httplib::Response& response) {
        response.set_content(newest(request.body), "application/json");
    });
    patches_->Get(R"(/patchfiles/(\d+\.zip))",
                  [this](const httplib::Request& request, httplib::Response& response) {
                      sendPatch(request.matches[1], response);
                  });
    check_.start();
    patches_.start();
}

std::string UpdateService::stored(const std::string& name) const {
    std::ifstream file(folder_ + '/' + name, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

void UpdateService::sendPatch(const std::string& name, httplib::Response& response) const {
    constexpr size_t kParts = 30;
    const std::string patch = stored(name);
    if (patch.empty()) {
        response.status = 404;
        return;
    }
    response.set_content_provider(
        patch.size(), "application/zip",
        [patch, pause = downloadTime_ / kParts](size_t at, size_t left, httplib::DataSink& sink) {
            std::this_thread::sleep_for(pause);
            return sink.write(&patch[at], std::min(left, patch.size() / kParts + 1));
        });
}

/// 0 when there is none.
int UpdateService::highestNumber() const {
    int highest = 0;
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(folder_, none))
        highest = std::max(highest, std::atoi(file.path().stem().c_str()));
    return highest;
}

std::string UpdateService::gameVersion() const {
    constexpr size_t kDigits = 5;  // tell a million patches apart, and a player can still read them out
    const std::string digest = sha256(stored(fileOf(highestNumber())));
    return "1.0." + std::to_string(std::stoi(digest.substr(0, kDigits), nullptr, 16));
}

std::string UpdateService::newest(const std::string& request) const {
    Json::Value fields;
    if (!readJson(request, fields) || !fields.isObject() || !fields["package_name"].isString() ||
        !fields["patch_version"].isInt() || !fields["version"].isString())
        return status(kFailure);
    const int version = highestNumber();
    if (version <= fields["patch_version"].asInt()) return status(kNoPatch);

    const std::string name = fileOf(version);
    const std::string bytes = stored(name);
    return JsonText()
        .add("status", kPatch)
        .add("patch_version", version)
        .add("file_2", name)
        .add("size_2", bytes.size())
        .add("sha256_2", sha256(bytes))
        .text();
}
