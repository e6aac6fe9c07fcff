// Counts how often the player has opened the pages of advertised apps.
#pragma once

#include <string>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

struct ViewedApps : Framework::IO::SavedRecord<ViewedApps> {
    struct App : Framework::IO::SavedRecord<App> {
        Framework::IO::Saved<std::string> name;
        Framework::IO::Saved<int32_t> count; // since the last report; the very first look counts as 0

        static const Framework::IO::RecordTable& recordTable();
    };

    Framework::IO::Saved<std::vector<App>> apps; // in the order in which their pages were first opened

    void Add(const std::string& name);
    const App* Find(const std::string& name) const; // none if the player hasn't opened its page

    static const Framework::IO::RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
