// The settings of one plug-in or service: an entry class gives the texts in the store their names and types.
#pragma once

#include <string>
#include <vector>

namespace Olvex::Plugins {

class SettingsManager;

class Settings {
public:
    virtual ~Settings() = default;

    virtual std::string name() const = 0;

    // One entry of each class that the program uses. One that can't be made is logged and left out.
    static const std::vector<Settings*>& GetSettings();

protected:
    static SettingsManager& stream();

    using Maker = Settings& (*)();
    static bool List(Maker maker);
};

// A plug-in that can be switched off, under its name in lower case.
class PluginSettings : public Settings {
public:
    bool isEnabled() const;
    void setEnabled(bool enabled);
};

// The base of an entry class T, which is made when it is first asked for:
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
