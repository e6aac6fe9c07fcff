/*
 * RegisterTexts registers a builder for the list of languages and one for each pair of language
 * and table. BuildLanguages lists the dictionaries under the names that AssetOf also gives to the
 * registered ones, so a language finds its texts by name. BuildDictionary takes the keys from the
 * main table, looks up each translation, and passes the ones it finds through ForDisplay. Casts
 * from an index to a Language need LanguageNames to be in the order of the enum.
 */
#include "content/texts/Texts.h"

#include "content/texts/Fonts.h"
#include "engine/base/Errors.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PersianCharacterMap.h"

namespace Olvex::Content {

namespace {

using Engine::TextTable;
using Engine::Assets::Load;
using Framework::Dictionary;
using Framework::Language;
using Framework::Localization;
using Framework::Persian;

constexpr std::string_view Tables[] = {"General", "Items", "Hints"}; // ordered by dictionary index (see GeneralTexts)

std::string NameOf(Language language) { return std::string(Framework::LanguageNames[static_cast<size_t>(language)]); }

std::string AssetOf(Language language, std::string_view table) { return NameOf(language) + "/" + std::string(table); }

// Texts that the phone itself converts and displays, and values that aren't texts.
bool StaysAsTyped(std::string_view key) {
    return key.starts_with("NOTETITLE_") || key.starts_with("NOTETXT_") || key == "ShareGameDesc" ||
           key == "SCENE_SP" || key == "HighlightedTextHEX";
}

// Games in Arabic usually show European digits, and this game does so in all numbers.
std::string ConvertArabic(std::string_view text) {
    // The map is made at the first call and shared by all later ones.
    static const auto map = [] {
        auto made = std::make_shared<Framework::PersianCharacterMap>();
        made->UseLatinNumerics();
        made->UseArabicForms();
        return made;
    }();
    return Persian::Convert(text, map);
}

// The texts that exist in a language, by their keys.
std::unordered_map<std::string_view, std::string_view> Translations(const TextTable& table, size_t column) {
    // Keys and texts are views into the table's rows, so the table has to outlive this map.
    std::unordered_map<std::string_view, std::string_view> texts;
    for (const TextTable::Row& row : table.rows) {
        // A row may have fewer texts than the column asks for: with one text, column 1 counts as
        // missing, just like an empty text. If a key is repeated, the first text stays.
        if (column < row.texts.size() && !row.texts[column].empty()) texts.emplace(row.key, row.texts[column]);
    }
    return texts;
}

void BuildDictionary(Dictionary& dictionary, Language language, const std::string& tableName) {
    const Engine::Ref<TextTable> table = Load<TextTable>(tableName);
    if (!table || table->rows.empty()) throw Engine::FileNotFound(tableName + ".tsv");
    const bool isBeside = language == Language::English || language == Language::Persian;
    // Without a table of its own a language gets no translations, and its whole dictionary is in
    // English. Only a missing or empty main table is an error.
    const Engine::Ref<TextTable> own = isBeside ? table : Load<TextTable>("texts/languages/" + NameOf(language));
    std::unordered_map<std::string_view, std::string_view> translations;
    // Persian is the second text, beside the English one. Everywhere else the wanted text is the
    // first.
    if (own) translations = Translations(*own, language == Language::Persian ? 1 : 0);

    std::vector<Framework::TextKey> keys;
    // Starts at 1, so the first row never becomes a key.
    for (size_t i = 1; i < table->rows.size(); ++i) {
        const TextTable::Row& row = table->rows[i];
        const auto translated = translations.find(row.key);
        const bool isTranslated = translated != translations.end();
        std::string text(isTranslated ? translated->second : row.texts[0]);
        // An English text that stands in for a missing translation isn't converted, even in
        // Persian and Arabic.
        if (isTranslated && !StaysAsTyped(row.key)) text = ForDisplay(text, language);
        keys.push_back({row.key, std::move(text), ""});
    }
    dictionary.SetKeys(std::move(keys));
    Engine::Assets::Unload(table);
    Engine::Assets::Unload(own);
}

void BuildLanguages(Localization& languages) {
    for (size_t i = 0; i < std::size(Framework::LanguageNames); ++i) {
        Localization::LanguageData& data = languages.languages.emplace_back();
        data.language = static_cast<Language>(i);
        for (const std::string_view table : Tables) data.dictionaries.push_back(AssetOf(data.language, table));
        data.fonts = FontsOf(data.language);
        data.rightToLeft = Framework::ReadsFromRightToLeft(data.language);
    }
}

} // namespace

// A language read from right to left is converted as Persian unless it is Arabic. All others get
// the text back unchanged.
std::string ForDisplay(const std::string& text, Language language) {
    if (!Framework::ReadsFromRightToLeft(language)) return text;
    return language == Language::Arabic ? ConvertArabic(text) : Persian::Convert(text);
}

void RegisterTexts() {
    Engine::Assets::Register<Localization>("Localization", &BuildLanguages);
    for (size_t i = 0; i < std::size(Framework::LanguageNames); ++i) {
        const auto language = static_cast<Language>(i);
        for (const std::string_view table : Tables) {
            // Language and table are captured by value because the builder outlives the loops. The
            // view of the table's name stays valid, since it points to a literal.
            Engine::Assets::Register<Dictionary>(AssetOf(language, table), [=](Dictionary& dictionary) {
                BuildDictionary(dictionary, language, "texts/" + std::string(table));
            });
        }
    }
}

} // namespace Olvex::Content
