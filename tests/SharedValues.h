// Values in memory that a program shares with the processes that it forks later.
#pragma once

#include <sys/mman.h>

#include <memory>
#include <new>
#include <span>

namespace Olvex::Testing {

// Lasts until the program ends.
template <class T>
std::span<T> MakeSharedValues(size_t count) {
    void* memory = mmap(nullptr, count * sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::bad_alloc();
    std::uninitialized_value_construct_n(static_cast<T*>(memory), count);
    return {static_cast<T*>(memory), count};
}

} // namespace Olvex::Testing
