// The store of what plug-ins and services are set up with: keys, addresses, secrets, switches.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/storage/Asset.h"
#include "framework/core/values/ObjectDictionary.h"

namespace Olvex::Plugins {

// Texts by name. Content brings them as the asset "OlvexSettings"; the installation's own file OlvexSettings.tsv in the
// program's folder goes before it. That file can be copied to every new installation that shares a service; one that
// has a save already needs its own to open it.
class SettingsManager : public Engine::Asset {
public:
    Framework::ObjectDictionary data;

    static SettingsManager& instance(); // throws FormatError when the installation's own file can't be read
    static std::string ownFile();

    // The default stands for what is missing. A text that does not read as such a value throws FormatError.
    bool GetBool(std::string_view name, bool otherwise = false) const;
    std::string GetString(std::string_view name, std::string_view otherwise = "") const;
    int32_t GetInt(std::string_view name, int32_t otherwise = 0) const;
    float GetFloat(std::string_view name, float otherwise = 0) const;

    // For this run. Setting false or 0 adds nothing where the name is missing.
    template <std::same_as<bool> T> // no text literal
    void Set(std::string_view name, T value) {
        if (value != GetBool(name)) data.Set(name, value ? "True" : "False");
    }
    void Set(std::string_view name, std::string_view value) { data.Set(name, value); }
    void Set(std::string_view name, int32_t value);
    void Set(std::string_view name, float value);

    // For all later runs, too: in the installation's own file, which only its owner can read.
    void Keep(std::string_view name, std::string_view value);

    static constexpr std::string_view fileEndings[] = {".tsv"};
    void Read(std::span<const uint8_t> bytes); // adds to what is there
};

} // namespace Olvex::Plugins
