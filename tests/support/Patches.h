// Resource patches made on the spot, and what the update service says of them.
#pragma once
#include <minizip/zip.h>
#include <openssl/evp.h>
#include <sys/stat.h>

#include <string>
#include <vector>

#include "base/JsonText.h"
#include "base/TeskMD5.h"

struct ZipEntry {
    std::string name, content = {};
    mode_t mode = 0;
};

inline void writeZip(const std::string& path, const std::vector<ZipEntry>& entries) {
    const zipFile archive = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (const ZipEntry& entry : entries) {
        zip_fileinfo info{};
        info.external_fa = uLong{entry.mode} << 16;
        zipOpenNewFileInZip(archive, entry.name.c_str(), &info, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                            6);
        zipWriteInFileInZip(archive, entry.content.data(), static_cast<unsigned>(entry.content.size()));
        zipCloseFileInZip(archive);
    }
    zipClose(archive, nullptr);
}

/// Offers the bytes of a patch with their real digest, unless another one is given.
inline std::string patchOffer(int version, const std::string& bytes, std::string digest = "") {
    if (digest.empty()) {
        std::array<uint8_t, 32> real;
        EVP_Digest(bytes.data(), bytes.size(), real.data(), nullptr, EVP_sha256(), nullptr);
        digest = TeskMD5::bytesToHexString(real.data(), real.size());
    }
    return JsonText()
        .add("status", 100)
        .add("patch_version", version)
        .add("file_2", "patch.zip")
        .add("size_2", bytes.size())
        .add("sha256_2", digest)
        .text();
}
