#include "host/WarmHeap.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>
#include <thread>

namespace host {

void warmTheHeap() {
    constexpr size_t kWarm = 160 << 20, kStep = 2 << 20;
    // A sanitizer's allocator declines.
    if (!mallopt(M_MMAP_MAX, 0) || !mallopt(M_TRIM_THRESHOLD, 2 * kWarm)) return;
    void* const volatile block = std::malloc(kWarm + kStep);
    if (!block) return;
    const uintptr_t start = (reinterpret_cast<uintptr_t>(block) + kStep - 1) / kStep * kStep;
    std::free(block);
    madvise(reinterpret_cast<void*>(start), kWarm, MADV_HUGEPAGE);
    // This changes no byte, so the game may use the pages meanwhile.
    std::thread([start] {
        for (size_t done = 0; done < kWarm; done += kStep)
            madvise(reinterpret_cast<void*>(start + done), kStep, MADV_POPULATE_WRITE);
    }).detach();
}

}  // namespace host
