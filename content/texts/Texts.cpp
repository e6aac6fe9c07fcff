#include "content/texts/Texts.h"

#include "content/texts/Fonts.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Content {

namespace {

using Framework::Dictionary;
using Framework::Language;
using Framework::Localization;

constexpr std::string_view Tables[] = {"General", "Items", "Hints"}; // in the order of the dictionaries

std::string AssetOf(std::string_view language, std::string_view table) {
    return std::string(language) + "/" + std::string(table);
}

// Shown by the phone itself, which joins and orders letters on its own, or no words.
bool StaysAsTyped(std::string_view key) {
    return key.starts_with("NOTETITLE_") || key.starts_with("NOTETXT_") || key == "ShareGameDesc" ||
           key == "SCENE_SP" || key == "HighlightedTextHEX";
}

void BuildDictionary(Dictionary& dictionary, std::string_view language, const std::string& tableName) {
    const Engine::Ref<Engine::TextTable> table = Engine::Assets::Load<Engine::TextTable>(tableName);
    if (!table || table->rows.empty()) throw Engine::FileNotFound(tableName + ".tsv");
    const std::vector<std::string>& columns = table->rows[0].texts;
    const auto column = static_cast<size_t>(std::find(columns.begin(), columns.end(), language) - columns.begin());
    const bool isShaped = language == "Persian" || language == "Arabic";
    std::vector<Framework::TextKey> keys;
    for (size_t i = 1; i < table->rows.size(); ++i) {
        const Engine::TextTable::Row& row = table->rows[i];
        const bool isTranslated = column < row.texts.size() && !row.texts[column].empty();
        const std::string& text = row.texts[isTranslated ? column : 0];
        const bool asTyped = !isShaped || !isTranslated || StaysAsTyped(row.key);
        keys.push_back({row.key, asTyped ? text : Framework::Persian::Convert(text), ""});
    }
    dictionary.SetKeys(std::move(keys));
    Engine::Assets::Unload(table);
}

void BuildLanguages(Localization& languages) {
    for (size_t i = 0; i < std::size(Framework::LanguageNames); ++i) {
        Localization::LanguageData& data = languages.languages.emplace_back();
        data.language = static_cast<Language>(i);
        for (const std::string_view table : Tables) {
            data.dictionaries.push_back(AssetOf(Framework::LanguageNames[i], table));
        }
        data.fonts = FontsOf(data.language);
        data.rightToLeft = data.language == Language::Persian; // and Arabic, once it has texts
    }
}

} // namespace

void RegisterTexts() {
    Engine::Assets::Register<Localization>("Localization", &BuildLanguages);
    for (const std::string_view language : Framework::LanguageNames) {
        for (const std::string_view table : Tables) {
            Engine::Assets::Register<Dictionary>(AssetOf(language, table), [=](Dictionary& dictionary) {
                BuildDictionary(dictionary, language, "texts/" + std::string(table));
            });
        }
    }
}

} // namespace Olvex::Content
