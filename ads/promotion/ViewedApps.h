// Which of the advertised apps the player has looked at.
#pragma once

#include <string>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

struct ViewedApps : Framework::IO::SavedRecord<ViewedApps> {
    struct App : Framework::IO::SavedRecord<App> {
        Framework::IO::Saved<std::string> name;
        Framework::IO::Saved<int32_t> count; // since the last report; the first look counts 0

        static const Framework::IO::RecordTable& recordTable();
    };

    Framework::IO::Saved<std::vector<App>> apps; // in the order of the first looks

    void Add(const std::string& name);
    const App* Find(const std::string& name) const; // or none

    static const Framework::IO::RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
