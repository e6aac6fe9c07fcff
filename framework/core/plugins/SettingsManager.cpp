/*
 * Holds all settings as texts and converts them when they are read or set. The first call of
 * instance() loads the asset and then reads the installation's own file over it, so values from
 * the file win. Set changes only the table in memory, while Keep changes the file as well.
 */
#include "framework/core/plugins/SettingsManager.h"

#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"
#include "engine/text/NumberText.h"

namespace Olvex::Plugins {

namespace Files = Engine::Files;
namespace NumberText = Engine::NumberText;

namespace {

constexpr const char* SettingsAssetName = "OlvexSettings";

template <class T>
T Get(const SettingsManager& settings, std::string_view name, T otherwise) {
    // The fallback covers only a missing name. A text that is present gets parsed, even an empty
    // one.
    const std::string* text = settings.data.Find(name);
    return text ? NumberText::Parse<T>(*text) : otherwise;
}

} // namespace

SettingsManager& SettingsManager::instance() {
    static Engine::Ref<SettingsManager> instance;
    if (instance) return *instance;
    const auto settings = Engine::Assets::LoadOrCreate<SettingsManager>(SettingsAssetName);
    if (Files::Exists(ownFile())) {
        try {
            settings->Read(Files::ReadBytes(ownFile()));
        } catch (const Engine::ParseError& reason) { // without the file's secrets the player's save would be lost
            throw Engine::FormatError("'" + ownFile() + "': " + reason.what());
        }
    }
    // Assigned last, so that after a failed read the next call starts again and throws again,
    // instead of returning settings without the installation's secrets.
    instance = settings;
    return *instance;
}

std::string SettingsManager::ownFile() { return Files::persistentFolder() + "/" + SettingsAssetName + ".tsv"; }

bool SettingsManager::GetBool(std::string_view name, bool otherwise) const { return Get(*this, name, otherwise); }
int32_t SettingsManager::GetInt(std::string_view name, int32_t otherwise) const { return Get(*this, name, otherwise); }
float SettingsManager::GetFloat(std::string_view name, float otherwise) const { return Get(*this, name, otherwise); }

std::string SettingsManager::GetString(std::string_view name, std::string_view otherwise) const {
    const std::string* text = data.Find(name);
    return text ? *text : std::string(otherwise);
}

void SettingsManager::Set(std::string_view name, int32_t value) {
    // Compares numbers, not texts, so a value that already reads as the same number keeps its
    // spelling.
    if (value != GetInt(name)) data.Set(name, NumberText::ToText(value));
}

void SettingsManager::Set(std::string_view name, float value) {
    if (value != GetFloat(name)) data.Set(name, NumberText::ToText(value));
}

// Starts from the file's present rows, not from the table in memory. Otherwise the asset's values
// and those set for this run only would end up in the file too.
void SettingsManager::Keep(std::string_view name, std::string_view value) {
    Engine::TextTable own;
    if (Files::Exists(ownFile())) own.Read(Files::ReadBytes(ownFile()));
    // Appended even if the name already has a row. Read goes through the rows in order, so the
    // last one counts.
    own.rows.push_back({std::string(name), {std::string(value)}});
    // The file is written before the table changes: if writing throws, the value in memory stays
    // as it was.
    Files::Replace(ownFile(), own.Write());
    data.Set(name, value);
}

void SettingsManager::Read(std::span<const uint8_t> bytes) {
    Engine::TextTable table;
    table.Read(bytes);
    for (const Engine::TextTable::Row& row : table.rows) data.Set(row.key, row.texts[0]);
}

} // namespace Olvex::Plugins
