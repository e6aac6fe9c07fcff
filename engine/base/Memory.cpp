#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>

namespace Engine {

namespace {

// The first access to each memory page delays the program. So the heap's first megabytes get pages of 2 MB, not 4 kB.
// The system provides a page only when it is first written to.
void UseLargePages() {
    constexpr size_t BlockSize = 30 << 20; // malloc takes much larger blocks from outside the heap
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
