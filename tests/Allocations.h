// Counts the allocations of the present thread, so that tests can check that a steady frame makes none.
#pragma once

#include <cstddef>

size_t allocations(); // always 0 under the sanitizers, which use an allocator of their own
