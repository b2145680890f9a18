#include "net/update/AutoUpdateWorker.h"

#include <algorithm>
#include <cstdio>
#include <limits>
#include <nlohmann/json.hpp>

#include "app/phone/JavaCalls.h"
#include "base/Sha256.h"
#include "base/TeskMD5.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "data/rows/Cell.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Tasks.h"
#include "net/update/InstalledPatch.h"

using namespace engine;
using Document = nlohmann::json;

namespace {

constexpr int kPatchWaits = 100, kNoPatch = 101;  // states of a reply

std::string packageName() {
    log("funConst->isOfficial() %d", funConst->isOfficial());
    log("funConst->isGoogleChannel() %d", funConst->isGoogleChannel());
    const bool asInstalled = funConst->isOfficial() || funConst->isGoogleChannel();
    log("%s", asInstalled ? "StatParamPackageName" : "else");
    const std::string name = asInstalled ? statGetDeviceParams(kDevicePackage).getChar()
                                         : std::string(Cell(modConst->gameConfig, "updateMark").text());
    log("StatParamPackageName %s", name.c_str());
    return name;
}

std::string versionName() {
    return statGetDeviceParams(kDeviceVersion).getChar();
}

int wholeNumber(const Document& number) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<double>(number.get<double>(), Limits::min(), Limits::max()));
}

/// Empty when the file can't be read.
std::string digestOf(const std::string& path) {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(path.c_str(), "rb"), fclose);
    if (!file) return {};
    Sha256Context context;
    Sha256Initialise(&context);
    std::array<char, 65536> chunk;
    while (const size_t size = fread(chunk.data(), 1, chunk.size(), file.get()))
        Sha256Update(&context, chunk.data(), size);
    Sha256Digest digest;
    Sha256Finalise(&context, &digest);
    return ferror(file.get()) ? std::string() : TeskMD5::bytesToHexString(digest.data(), digest.size());
}

}  // namespace

AutoUpdateWorker* AutoUpdateWorker::create() {
    return makeInit<AutoUpdateWorker>();
}

bool AutoUpdateWorker::init() {
    settings_ = NetworkSettings::load();
    setExtraCertificates(settings_.certificates);
    zipPath_ = files().writableDirectory() + "1234.zip";
    testDir_ = files().writableDirectory() + "test_dir/";
    downloader_.onProgress = [this](int64_t received, int64_t expected) {
        if (delegator_)
            delegator_->updateProgressingCB(
                expected > 0 ? static_cast<float>(received) / static_cast<float>(expected) : 0);
    };
    downloader_.onError = [this](const std::string& error) {
        log("patch download: %s", error.c_str());
        if (delegator_) delegator_->updateResultCB(false);
    };
    downloader_.onSuccess = [this] { install(); };
    log("init patch_version %d", getPatchVersion());
    return true;
}

int AutoUpdateWorker::getPatchVersion() const {
    return InstalledPatch::version();
}

void AutoUpdateWorker::tryDelete() {
    InstalledPatch::dropUnlessMadeFor(versionName());
}

void AutoUpdateWorker::checkUpdate() {
    log("checkUpdate");
    tryDelete();
    const Document request{{"package_name", packageName()}, {"patch_version", 0}, {"version", versionName()}};
    log("_checkUpdateUrl %s", settings_.updateCheck.c_str());
    httpPost({.url = settings_.updateCheck,
              .headers = {"Content-Type:application/json"},
              .body = request.dump(-1, ' ', false, Document::error_handler_t::replace)},
             [self = WeakRef(this)](const HttpResponse& response) {
                 const Ref<AutoUpdateWorker> worker = self.get();
                 if (!worker) return;
                 const int size = worker->readReply(response.succeeded() ? response.body : "");
                 if (worker->delegator_) worker->delegator_->checkUpdateCB(size);
             });
}

/// Remembers the patch that is offered and answers as checkUpdateCB expects it.
int AutoUpdateWorker::readReply(const std::string& body) {
    offered_ = {};
    const Document reply = Document::parse(body, nullptr, false);
    if (!reply.is_object()) return -1;
    const Document status = reply.value("status", Document()),
                   version = reply.value("patch_version", Document()),
                   file = reply.value("file_2", Document()), size = reply.value("size_2", Document()),
                   digest = reply.value("sha256_2", Document());
    if (status == kNoPatch) return 0;
    if (status != kPatchWaits || !version.is_number() || !file.is_string() || !size.is_number() ||
        !digest.is_string())
        return -1;
    offered_ = {wholeNumber(version), file, wholeNumber(size), digest};
    return getPatchVersion() < offered_.version ? offered_.size : 0;
}

void AutoUpdateWorker::downloadUpdate() {
    downloader_.start(settings_.patchFiles + offered_.file, zipPath_);
}

void AutoUpdateWorker::install() {
    const auto unpacked = std::make_shared<bool>(false);
    runInBackground(
        [unpacked, zip = zipPath_, folder = testDir_, digest = offered_.digest] {
            if (digestOf(zip) != digest) return;
            files().remove(folder);
            *unpacked = decompress(zip, folder);
        },
        // Once begun, it ends well also when nobody waits for it any more.
        [unpacked, zip = zipPath_, folder = testDir_, version = offered_.version, self = WeakRef(this)] {
            const bool installed = *unpacked && InstalledPatch::replace(folder, version);
            if (installed) files().remove(zip);
            const Ref<AutoUpdateWorker> worker = self.get();
            if (worker && worker->delegator_) worker->delegator_->updateResultCB(installed);
        });
}
