// Stores the settings of plug-ins and services: keys, addresses, secrets, switches.
#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/storage/Asset.h"
#include "framework/core/values/ObjectDictionary.h"

namespace Olvex::Plugins {

// A table of names and texts, loaded from the asset "OlvexSettings". The file OlvexSettings.tsv in the program's data
// folder overrides it. Copy that file to every new installation that shares a service. Never replace the file of an
// installation that already has a save: the save could no longer be opened.
class SettingsManager : public Engine::Asset {
public:
    Framework::ObjectDictionary data;

    static SettingsManager& instance(); // throws FormatError if the installation's file can't be read
    static std::string ownFile();

    // Missing values read as the default. A text that can't be converted throws FormatError.
    bool GetBool(std::string_view name, bool otherwise = false) const;
    std::string GetString(std::string_view name, std::string_view otherwise = "") const;
    int32_t GetInt(std::string_view name, int32_t otherwise = 0) const;
    float GetFloat(std::string_view name, float otherwise = 0) const;

    // Sets the value for this run only. Setting false or 0 doesn't add a missing name.
    template <std::same_as<bool> T> // so that no text literal is taken for a bool
    void Set(std::string_view name, T value) {
        if (value != GetBool(name)) data.Set(name, value ? "True" : "False");
    }
    void Set(std::string_view name, std::string_view value) { data.Set(name, value); }
    void Set(std::string_view name, int32_t value);
    void Set(std::string_view name, float value);

    // Also stores the value for later runs, in the installation's own file, which only its owner can read.
    void Keep(std::string_view name, std::string_view value);

    static constexpr std::string_view fileEndings[] = {".tsv"};
    void Read(std::span<const uint8_t> bytes); // adds to the present values
};

} // namespace Olvex::Plugins
