// The base classes for the settings of a plug-in or service, which give the stored texts names and types.
#pragma once

#include <string>
#include <vector>

namespace Olvex::Plugins {

class SettingsManager;

class Settings {
public:
    virtual ~Settings() = default;

    virtual std::string name() const = 0;

    // One instance of each settings class in the program. If creating one fails, that is logged and it is left out.
    static const std::vector<Settings*>& GetSettings();

protected:
    static SettingsManager& stream();

    using Maker = Settings& (*)();
    static bool List(Maker maker);
};

// The settings of a plug-in that can be switched off. The switch is stored under the plug-in's name in lower case.
class PluginSettings : public Settings {
public:
    bool isEnabled() const;
    void setEnabled(bool enabled);
};

// The base class of a settings class T. Its only instance is created on first use:
//
//     class TapsellSettings : public SettingsEntry<TapsellSettings, PluginSettings>
template <class T, class Base = Settings>
class SettingsEntry : public Base {
public:
    static T& instance() {
        static T entry;
        return entry;
    }

protected:
    SettingsEntry() { static_cast<void>(isListed_); }

private:
    static inline const bool isListed_ = Settings::List([]() -> Settings& { return instance(); });
};

} // namespace Olvex::Plugins
