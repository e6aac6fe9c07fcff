#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>

namespace Engine {

namespace {

// The first touch of a page holds the program up, so the heap's first megabytes come in pages of 2 MB. They are taken
// from the system only once something lies there.
void UseLargePages() {
    constexpr size_t BlockSize = 30 << 20; // larger ones might not come from the heap
    constexpr uintptr_t PageSize = 4096;
    void* blocks[6];
    for (void*& block : blocks) {
        block = std::malloc(BlockSize);
        const uintptr_t begin = (reinterpret_cast<uintptr_t>(block) + PageSize - 1) / PageSize * PageSize;
        madvise(reinterpret_cast<void*>(begin), BlockSize - PageSize, MADV_HUGEPAGE);
    }
    for (void* block : blocks) std::free(block);
}

} // namespace

void KeepFreedMemory() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
    UseLargePages();
}

} // namespace Engine
