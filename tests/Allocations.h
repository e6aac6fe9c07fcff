// What this thread has allocated so far: a steady frame should add nothing.
#pragma once

#include <cstddef>

size_t allocations(); // always 0 under the sanitizers, which bring an allocator of their own
