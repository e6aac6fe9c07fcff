// Removes missing and unusable entries from lists that were read from a server.
#pragma once

#include <memory>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

inline constexpr auto AnyEntry = [](const auto&) { return true; };

template <class Record, class Usable = decltype(AnyEntry)>
void DropMissing(Framework::IO::Saved<std::vector<std::shared_ptr<Record>>>& list, Usable isUsable = AnyEntry) {
    auto kept = list();
    const auto dropped = std::erase_if(kept, [&](const auto& entry) { return !entry || !isUsable(*entry); });
    if (dropped > 0) list = kept; // assigned only then, since an assignment marks the list as changed
}

} // namespace Olvex::Advertisement
