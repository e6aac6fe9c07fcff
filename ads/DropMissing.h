// Lists that come from a server may have empty places.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

template <class Record>
void DropMissing(Framework::IO::Saved<std::vector<std::shared_ptr<Record>>>& list) {
    if (std::ranges::count(list(), nullptr) == 0) return; // so that it doesn't count as changed
    auto there = list();
    std::erase(there, nullptr);
    list = there;
}

} // namespace Olvex::Advertisement
