/*
 * Stores a list of names with a count for each. Names are searched from the front, and Add changes
 * the list by assigning it anew as a whole.
 */
#include "ads/promotion/ViewedApps.h"

#include <algorithm>

#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

const RecordTable& ViewedApps::App::recordTable() {
    static const RecordTableOf<App> table({
        {"Name", &App::name},
        {"Count", &App::count},
    });
    return table;
}

const RecordTable& ViewedApps::recordTable() {
    static const RecordTableOf<ViewedApps> table({
        {"Apps", &ViewedApps::apps},
    });
    return table;
}

// The result points into the list, so it must not be used after Add, which replaces that list.
const ViewedApps::App* ViewedApps::Find(const std::string& name) const {
    const auto found = std::ranges::find_if(apps(), [&](const App& app) { return app.name() == name; });
    return found == apps().end() ? nullptr : &*found;
}

void ViewedApps::Add(const std::string& name) {
    std::vector<App> changed = apps();
    const auto known = std::ranges::find_if(changed, [&](const App& app) { return app.name() == name; });
    if (known == changed.end()) {
        // Leaves the count at its default, so three calls with the same name give 0, 1 and 2.
        changed.emplace_back().name = name;
    } else {
        known->count = known->count() + 1;
    }
    apps = changed;
}

} // namespace Olvex::Advertisement
