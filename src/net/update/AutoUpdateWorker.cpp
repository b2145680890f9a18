/*
 * Carries a resource patch from the offer to its installation. checkUpdate clears away what is
 * stale, asks the service and stores the offer; downloadUpdate fetches the file of that offer, so
 * it needs a check that found one. A finished download leads to install, which checks the digest
 * and unpacks in the background, then swaps the patch in. Results reach the delegate, if one is
 * set. A new check should wait until a download is over, because it removes the files at the
 * download's path.
 */
#include "net/update/AutoUpdateWorker.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <limits>

#include "app/phone/JavaCalls.h"
#include "base/JsonRead.h"
#include "base/JsonText.h"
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

namespace {

constexpr int kPatchWaits = 100, kNoPatch = 101;  // states of a reply

std::string packageName() {
    log("funConst->isOfficial() %d", funConst->isOfficial());
    log("funConst->isGoogleChannel() %d", funConst->isGoogleChannel());
    // The official and the Google builds report the package name of the device; the others report
    // the mark from the game's configuration.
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

constexpr int64_t kSpareBytes = 1 << 20;  // that a patch may be larger than announced

int wholeNumber(const Json::Value& number) {
    using Limits = std::numeric_limits<int>;
    // Converting a double that is out of range to int is undefined, hence the clamp first:
    // 3000000000 becomes 2147483647.
    return static_cast<int>(std::clamp<double>(number.asDouble(), Limits::min(), Limits::max()));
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
    // fread returns 0 both at the end and on an error. Without this test a half-read file would
    // get a digest of its first part.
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
    // 512 of 2048 bytes give 0.25. While the full length is unknown, the progress stays at 0.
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
    // Has to come before the reply is read: readReply compares the offer with the installed patch,
    // and one made for another version of the application must not count there.
    tryDelete();
    dropLeftovers();
    log("_checkUpdateUrl %s", settings_.updateCheck.c_str());
    // The patch version is sent as 0 whatever is installed; readReply decides whether the offer is
    // newer.
    httpPost({.url = settings_.updateCheck,
              .headers = {"Content-Type:application/json"},
              .body = JsonText()
                          .add("package_name", packageName())
                          .add("patch_version", 0)
                          .add("version", versionName())
                          .text()},
             [self = WeakRef(this)](const HttpResponse& response) {
                 // The worker may be gone when the answer comes. The strong reference keeps it
                 // alive through the delegate's call.
                 const Ref<AutoUpdateWorker> worker = self.get();
                 if (!worker) return;
                 // A failed request is passed on as an empty text, which isn't a JSON object and
                 // so gives −1.
                 const int size = worker->readReply(response.succeeded() ? response.body : "");
                 if (worker->delegator_) worker->delegator_->checkUpdateCB(size);
             });
}

/// What a program that was killed amid an update couldn't remove.
void AutoUpdateWorker::dropLeftovers() const {
    // With the error code, a directory that can't be opened gives an empty loop instead of an
    // exception.
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(files().writableDirectory(), error))
        if (const std::string path = entry.path(); path.starts_with(zipPath_)) files().remove(path);
}

/// Remembers the patch that is offered and answers as checkUpdateCB expects it.
int AutoUpdateWorker::readReply(const std::string& body) {
    // Cleared first, so a check that fails leaves no earlier offer behind.
    offered_ = {};
    Json::Value reply;
    if (!readJson(body, reply) || !reply.isObject()) return -1;
    const Json::Value &status = memberOf(reply, "status"), &version = memberOf(reply, "patch_version"),
                      &file = memberOf(reply, "file_2"), &size = memberOf(reply, "size_2"),
                      &digest = memberOf(reply, "sha256_2");
    if (status == kNoPatch) return 0;
    if (status != kPatchWaits || !version.isNumeric() || !file.isString() || !size.isNumeric() ||
        !digest.isString())
        return -1;
    offered_ = {wholeNumber(version), file.asString(), wholeNumber(size), digest.asString()};
    // With patch 5 installed, an offer of 5 gives 0, and an offer of 6 with 2048 bytes gives 2048.
    return getPatchVersion() < offered_.version ? offered_.size : 0;
}

void AutoUpdateWorker::downloadUpdate() {
    // The last argument limits the download. kSpareBytes has 64 bits, so the sum can't overflow
    // even for the largest int size.
    downloader_.start(settings_.patchFiles + offered_.file, zipPath_, offered_.size + kSpareBytes);
}

void AutoUpdateWorker::install() {
    // Shared by both steps to carry the result from the background to the one that follows. They
    // get copies of the paths, digest and version, as the worker may vanish or take a new offer
    // meanwhile.
    const auto unpacked = std::make_shared<bool>(false);
    runInBackground(
        [unpacked, zip = zipPath_, folder = testDir_, digest = offered_.digest] {
            // The texts are compared exactly, so the service's digest has to use the same letter
            // case as bytesToHexString.
            if (digestOf(zip) != digest) return;
            // Files left from an earlier attempt would otherwise mix with the new ones and be
            // installed too.
            files().remove(folder);
            *unpacked = decompress(zip, folder);
        },
        // Once begun, it ends well also when nobody waits for it any more.
        [unpacked, zip = zipPath_, folder = testDir_, version = offered_.version, self = WeakRef(this)] {
            // The installed patch is touched only after the whole archive was unpacked.
            const bool installed = *unpacked && InstalledPatch::replace(folder, version);
            // After a failure the zip stays until dropLeftovers removes it at the next check.
            if (installed) files().remove(zip);
            const Ref<AutoUpdateWorker> worker = self.get();
            if (worker && worker->delegator_) worker->delegator_->updateResultCB(installed);
        });
}
