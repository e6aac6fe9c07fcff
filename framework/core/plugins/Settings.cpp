/*
 * Collects a maker function for each settings class while the program starts, and calls them all
 * when the list is first requested.
 */
#include "framework/core/plugins/Settings.h"

#include "engine/base/Log.h"
#include "engine/text/Text.h"
#include "framework/core/plugins/SettingsManager.h"

namespace Olvex::Plugins {

namespace {

// A local static, because List runs during the initialization of other static variables, whose
// order across source files isn't fixed.
auto& makers() {
    static std::vector<Settings& (*)()> makers;
    return makers;
}

} // namespace

bool Settings::List(Maker maker) {
    makers().push_back(maker);
    return true;
}

const std::vector<Settings*>& Settings::GetSettings() {
    // Built once: a maker listed after the first call is not included.
    static const std::vector<Settings*> entries = [] {
        std::vector<Settings*> made;
        for (const Maker make : makers()) {
            Engine::Log::Contain("making settings", nullptr, [&] { made.push_back(&make()); });
        }
        return made;
    }();
    return entries;
}

SettingsManager& Settings::stream() { return SettingsManager::instance(); }

bool PluginSettings::isEnabled() const { return stream().GetBool(Engine::ToLower(name())); }
void PluginSettings::setEnabled(bool enabled) { stream().Set(Engine::ToLower(name()), enabled); }

} // namespace Olvex::Plugins
