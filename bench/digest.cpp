// Our digest beside OpenSSL's MD5, and an opened container beside the digest of the same bytes.
#include <benchmark/benchmark.h>
#include <openssl/evp.h>

#include <string>

#include "base/ChessMemory.h"
#include "base/SecretFile.h"
#include "base/Security.h"
#include "base/TeskMD5.h"
#include "engine/services/Files.h"

namespace {

const std::string bytes = [] {
    std::string made(1 << 20, '\0');
    uint32_t random = 1;
    for (char& c : made) c = static_cast<char>((random = random * 1664525 + 1013904223) >> 24);
    return made;
}();

void openssl(benchmark::State& state) {
    unsigned char digest[16];
    for (auto _ : state) {
        EVP_Digest(bytes.data(), bytes.size(), digest, nullptr, EVP_md5(), nullptr);
        benchmark::DoNotOptimize(digest);
    }
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * bytes.size()));
}

void ours(benchmark::State& state) {
    for (auto _ : state) {
        TeskMD5 md5;
        md5.update(bytes);
        benchmark::DoNotOptimize(md5.digest());
    }
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * bytes.size()));
}

void container(benchmark::State& state) {
    Security::load(engine::files().read(SOURCE_DIR "/sample/data/security.json"));
    SecretFile file;
    file.setCodeSecret(2);
    int size = 0;
    const ChessBlock made(file.encryptData(bytes.data(), static_cast<int>(bytes.size()), &size));
    for (auto _ : state) {
        const std::string plain = openDataFile({made.get(), static_cast<size_t>(size)});
        if (plain.size() != bytes.size()) state.SkipWithError("the container is refused");
    }
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * bytes.size()));
}

}  // namespace

BENCHMARK(openssl)->Name("MD5 of 1 MB, OpenSSL");
BENCHMARK(ours)->Name("MD5 of 1 MB, ours");
BENCHMARK(container)->Name("Container of 1 MB opened");
BENCHMARK_MAIN();
