// Tests the texts of the game in all languages.
#include "game/text/Texts.h"

#include <gtest/gtest.h>

#include "content/catalogue/Table.h"
#include "content/texts/Texts.h"
#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"
#include "engine/text/Text.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/Characters.h"
#include "framework/text/persian/Persian.h"
#include "game/text/Hints.h"
#include "game/text/Items.h"
#include "game/text/TextName.h"

using namespace Olvex::Game;
using Engine::TextTable;
using Olvex::Framework::Language;
using Olvex::Framework::Localization;

namespace {

// Ties a dictionary id to the names whose keys are looked up in it. The span does not own the
// names, so they must outlive the list.
struct List {
    int dictionary;
    std::span<const TextName> names;
};
Engine::Ref<TextTable> Load(const std::string& table) { return Engine::Assets::Load<TextTable>("texts/" + table); }

const List Lists[] = {{Localization::GeneralTexts, Texts::all()},
                      {Localization::ItemTexts, Items::all()},
                      {Localization::HintTexts, Hints::all()}};

// The placeholders used in a text. -1 stands for an invalid one.
std::set<int> Placeholders(const std::string& text) {
    std::set<int> used;
    // Closing braces are searched for as well, so that a stray one is found. The step of 3 jumps
    // over a whole placeholder: in "{0} of {1}" the search stops at 0, goes on from 3 and stops at
    // 7, which gives 0 and 1. Only one digit is accepted, so "{10}" yields -1.
    for (size_t at = 0; (at = text.find_first_of("{}", at)) != std::string::npos; at += 3) {
        const bool isSound =
            text[at] == '{' && at + 2 < text.size() && std::isdigit(text[at + 1]) && text[at + 2] == '}';
        if (!isSound) return {-1};
        used.insert(text[at + 1] - '0');
    }
    return used;
}

// Whether all tags are closed, in the reverse order of their opening.
bool TagsMatch(const std::string& text) {
    std::vector<std::string> open;
    for (size_t at = 0; (at = text.find('<', at)) != std::string::npos; ++at) {
        // The name ends at the equals sign or the bracket: "<color=#FF1122>" gives "color" and
        // "</color>" gives "/color", which matches once its slash is cut off. If neither follows,
        // the length becomes huge and substr takes the rest of the text.
        const std::string tag = text.substr(at + 1, text.find_first_of("=>", at) - at - 1);
        if (!tag.starts_with('/')) {
            open.push_back(tag);
        } else if (!open.empty() && open.back() == tag.substr(1)) {
            open.pop_back();
        } else {
            return false;
        }
    }
    return open.empty();
}

// What a translation must have in common with the English text: placeholders, tags and line breaks.
std::multiset<std::string> Marks(const std::string& text) {
    // A multiset counts repeated marks but forgets their order, so a translation may move its
    // placeholders and tags but not lose or double one.
    std::multiset<std::string> marks;
    for (size_t at = 0; (at = text.find_first_of("{<\n", at)) != std::string::npos; ++at) {
        // A line break is a mark of one character, so its end is its start. A tag is kept with its
        // value, which means that a translation must use the same colours, too.
        const size_t end = text[at] == '\n' ? at : text.find_first_of("}>", at);
        marks.insert(text.substr(at, end - at + 1));
    }
    return marks;
}

// All texts of a language as they are typed, by their keys.
std::map<std::string, std::string> TextsIn(Language language) {
    const bool isPersian = language == Language::Persian;
    const std::string own = "languages/" + std::string(Olvex::Framework::LanguageNames[static_cast<size_t>(language)]);
    // English and Persian are two columns of the same three tables. Each other language has a
    // single table of its own with one column.
    const bool isBeside = isPersian || language == Language::English;
    std::map<std::string, std::string> texts;
    for (const std::string& table :
         isBeside ? std::vector<std::string>{"General", "Items", "Hints"} : std::vector{own}) {
        // The bool serves as the column: 0 for English and the languages with their own table, 1
        // for Persian. The access with at() throws if a row lacks that column, and a repeated key
        // keeps its last text.
        for (const TextTable::Row& row : Load(table)->rows) texts[row.key] = row.texts.at(isPersian);
    }
    return texts;
}

bool EndsWithNumber(std::string_view text) { // or with a placeholder, or a tag around either
    // A Persian digit takes several bytes in UTF-8, so the last byte would not tell; the text is
    // decoded before its last character is compared.
    const std::u32string characters = Olvex::Framework::ToCharacters(text);
    constexpr std::u32string_view ends = U"0123456789۰۱۲۳۴۵۶۷۸۹}>";
    return !characters.empty() && ends.find(characters.back()) != ends.npos;
}

} // namespace

TEST(GameTexts, AreThereInEnglishAndPersian) {
    Olvex::Content::RegisterTexts();
    for (const Language language : {Language::English, Language::Persian}) {
        Localization::setSelectedLanguage(language);
        for (const auto& [dictionary, names] : Lists) {
            for (const TextName& text : names) {
                const std::string& value = Localization::GetText(text.key, dictionary);
                EXPECT_FALSE(value.empty()) << text.key;
                const std::set<int> used = Placeholders(value);
                // The set is sorted, so its first and last elements bound the rest. The invalid -1
                // fails the first condition; with 2 values, {0} and {1} pass and {2} fails. A text
                // may leave values unused.
                EXPECT_TRUE(used.empty() || (*used.begin() >= 0 && *used.rbegin() < text.values))
                    << text.key << " gets " << text.values << " values: " << value;
                EXPECT_TRUE(TagsMatch(value)) << text.key << ": " << value;
            }
        }
    }
    EXPECT_TRUE(Engine::Log::recent().empty()) << "a key is there twice";
    for (const char* table : {"General", "Items", "Hints"}) {
        for (const TextTable::Row& row : Load(table)->rows) {
            ASSERT_EQ(row.texts.size(), 2u) << row.key;
            // A text may be empty on purpose, but then in both languages.
            EXPECT_EQ(row.texts[0].empty(), row.texts[1].empty()) << "Persian, " << row.key;
        }
    }
}

TEST(GameTexts, OfEachLanguageMatchTheEnglishOnes) {
    for (const std::string_view name : Olvex::Framework::LanguageNames) {
        if (name == "English" || name == "Persian") continue; // these two are in one table
        const auto table = Load("languages/" + std::string(name));
        ASSERT_TRUE(table) << name;
        // This iterator is not reset between the English tables: a translation holds the rows of
        // General, Items and Hints one after another, with the same keys in the same order.
        std::vector<TextTable::Row>::const_iterator row = table->rows.begin();
        const auto end = table->rows.end();
        // The first row is the heading. It is checked and stepped over here, and the English
        // tables skip theirs by starting at begin() + 1.
        ASSERT_EQ(row++->texts, std::vector<std::string>{"Text"}) << name;
        for (const char* english : {"General", "Items", "Hints"}) {
            const std::vector<TextTable::Row>& rows = Load(english)->rows;
            for (auto each = rows.begin() + 1; each != rows.end(); ++each, ++row) {
                // Must come before the row is read: a translation that is too short would
                // otherwise be read past its end. The asserts stop the test, since after one
                // shifted key the rest would not match either.
                ASSERT_NE(row, end) << name << " ends before " << each->key;
                ASSERT_EQ(row->key, each->key) << name;
                EXPECT_EQ(row->texts.size(), 1u) << name << ", " << row->key;
                EXPECT_EQ(row->texts[0].empty(), each->texts[0].empty()) << name << ", " << row->key;
                EXPECT_EQ(Marks(row->texts[0]), Marks(each->texts[0])) << name << ", " << row->key;
                // Compares whether there are blanks around the text, as texts may be joined to
                // others. It does not compare how many there are or on which side.
                EXPECT_EQ(Engine::Trim(row->texts[0]).size() == row->texts[0].size(),
                          Engine::Trim(each->texts[0]).size() == each->texts[0].size())
                    << name << ", " << row->key;
            }
        }
        EXPECT_EQ(row, end) << name << " has too many: " << (row == end ? "" : row->key);
    }
}

// A no-break space keeps "7 days" on one line. The words for the units are taken from the texts that consist of little
// else.
TEST(GameTexts, KeepNumbersAndTheirUnitsOnOneLine) {
    for (size_t i = 0; i < std::size(Olvex::Framework::LanguageNames); ++i) {
        const std::map<std::string, std::string> texts = TextsIn(static_cast<Language>(i));
        std::set<std::string> units{"%"};
        // These texts hold the number and its unit together, so an ordinary space in one of them
        // would be a place to break the line.
        for (const char* format : {"DaysShort", "HoursShort", "MinutesShort", "SecondsShort", "TimesShort", "Tomans"})
            EXPECT_EQ(texts.at(format).find(' '), std::string::npos) << texts.at(format);
        // Without its placeholder the format leaves the word for the unit: "{0} x" becomes "x".
        for (const char* format : {"HourFormat", "HoursFormat", "DaysFormat"})
            units.emplace(Engine::Trim(Engine::ReplaceAll(texts.at(format), "{0}", "")));
        // The unit is a text of its own here and may start with a capital, so the form used within
        // a sentence is added.
        for (const char* unit : {"Second", "Gold_Currency", "Cash_Currency"})
            units.insert({texts.at(unit), Engine::ToLower(texts.at(unit))});
        for (const auto& [key, text] : texts) {
            for (const std::string& unit : units) {
                if (Olvex::Framework::ToCharacters(unit).size() == 1 && unit != "%")
                    continue; // other words begin so, too
                // Only an ordinary space is searched for, so a unit after a no-break space is not
                // found and passes. In "wait 7 days" the match is at 6, the part before it is
                // "wait 7", and its last digit makes the test fail.
                for (size_t at = 0; (at = text.find(" " + unit, at)) != text.npos; ++at)
                    EXPECT_FALSE(EndsWithNumber(text.substr(0, at))) << key << ": " << text;
            }
        }
    }
}

// The keys of these texts are built from the names of units and cards.
TEST(GameTexts, DescribeEveryAbilityAndCard) {
    Olvex::Content::RegisterTexts();
    Localization::setSelectedLanguage(Language::English);
    for (const TextName& item : Items::all()) {
        std::string key(item.key);
        // Descriptions are skipped, or they would be asked for a description themselves. For a key
        // "Abi_X" the text "Abi_X_Desc" must exist.
        if (key.ends_with("_Desc") || (!key.starts_with("WCard_") && !key.starts_with("Abi_"))) continue;
        EXPECT_NE(Localization::GetText(key + "_Desc", Localization::ItemTexts), "") << key;
    }
}

// Texts whose keys are built from names in the catalogue need not be in the lists.
TEST(GameTexts, NameWhatTheCatalogueHolds) {
    using Olvex::Content::Table;
    Olvex::Content::RegisterTexts();
    // GetText is asked with a key put together at run time, and an empty result counts as a
    // missing text.
    const auto expect = [](const std::string& key, int dictionary = Localization::ItemTexts) {
        EXPECT_NE(Localization::GetText(key, dictionary), "") << key;
    };
    const auto expectDescribed = [&](const std::string& key) {
        expect(key);
        expect(key + "_Desc");
    };
    for (const Language language : {Language::English, Language::Persian}) {
        Localization::setSelectedLanguage(language);
        // The key is a prefix and the name in the table: a row named Ak47 needs the text WP_Ak47.
        // Renaming a row thus calls for new keys in the texts.
        for (const Table::Row& row : Table("Weapons")) expect("WP_" + row.Get<std::string>("Name"));
        for (const char* units : {"Units", "ExtraUnits"}) {
            // Each unit needs four texts: a name and a description for itself, and the same for
            // its ability.
            for (const Table::Row& row : Table(units)) {
                expectDescribed("Unit_" + row.Get<std::string>("Name"));
                expectDescribed("Abi_" + row.Get<std::string>("Name"));
            }
        }
        for (const Table::Row& row : Table("Warcards")) {
            const bool isBuddy = !row.Has("Abundance"); // shown with the squad mate's name
            if (!isBuddy) expectDescribed("WCard_" + row.Get<std::string>("Name"));
        }
        // Crates and maps are looked up by the id of their row instead of a name, and in the
        // general texts.
        for (const Table::Row& row : Table("Crates")) expect("Bonus" + row.id(), Localization::GeneralTexts);
        for (const Table::Row& row : Table("Maps")) expect(row.id(), Localization::GeneralTexts);
    }
}

// The menus break the converted texts, since only they know the room.
TEST(GameTexts, BreakAtTheSameWordsBeforeAndAfterTheirConversion) {
    using Olvex::Framework::Persian;
    const auto plain = [](const std::string& text) { // both kinds of brackets look the same
        return Engine::ReplaceAll(Engine::ReplaceAll(text, "\uFD3E", "("), "\uFD3F", ")");
    };
    for (const char* name : {"General", "Items", "Hints"}) {
        for (const TextTable::Row& row : Load(name)->rows) {
            // The last of the two columns is the Persian one.
            const std::string& text = row.texts.back();
            if (text.find('\n') != text.npos) continue;
            // Both ways must agree at narrow and wide limits: converting first and wrapping
            // afterwards, as the menus do, or letting Convert break the text itself.
            for (const int letters : {12, 20, 36})
                EXPECT_EQ(plain(Persian::WordWrap(Persian::Convert(text), letters)),
                          plain(Persian::Convert(text, letters)));
        }
    }
}

TEST(GameTexts, FollowTheLanguage) {
    Olvex::Content::RegisterTexts();
    Localization::setSelectedLanguage(Language::English);
    EXPECT_EQ(Texts::Yes(), "Yes");
    // The key ends with a space, which the function shows as an underscore. The next key starts
    // with a digit, which a C++ name cannot, hence Num.
    EXPECT_EQ(Texts::Power_(), Localization::GetText("Power "));
    EXPECT_EQ(Texts::Num2XLootbox(), Localization::GetText("2XLootbox"));
    EXPECT_EQ(Items::WP_Ak47(), Localization::GetText("WP_Ak47", Localization::ItemTexts));
    EXPECT_EQ(Hints::Hint1(), Localization::GetText("Hint1", Localization::HintTexts));
    Localization::setSelectedLanguage(Language::Persian);
    // The same function now gives another text, so the language is looked up at each call and not
    // kept from the first one.
    EXPECT_EQ(Texts::Yes(), Olvex::Framework::Persian::Convert("بله"));
    EXPECT_TRUE(Texts::NOTETXT_BackToGame().starts_with("سرباز")) << "as typed: the phone joins its letters";
}

TEST(GameTexts, OfAnotherLanguageComeFromItsFile) {
    Olvex::Content::RegisterTexts();
    // Called before the folder of the assets changes: the new folder is given only the Arabic
    // table, yet the English "No" is still expected below.
    Localization::Instance();
    const std::string folder = Engine::Files::documentsFolder() + "/texts/languages";
    Engine::Files::CreateFolder(folder);
    // The table has the form of the other languages, a heading and one column of texts, but only
    // two keys, so that "No" is left without a translation.
    Engine::Files::Write(folder + "/Arabic.tsv", "Key\tText\nYes\tنعم 25\nNOTETXT_BackToGame\tعد\n");
    Engine::Assets::setFolder(Engine::Files::documentsFolder());
    Localization::setSelectedLanguage(Language::Arabic);
    // The conversion puts the text into the order in which it is drawn from left to right, so the
    // number that was typed last comes first.
    EXPECT_EQ(Texts::Yes(), "25 " + Olvex::Framework::Persian::Convert("نعم")) << "with the digits of other numbers";
    EXPECT_EQ(Texts::NOTETXT_BackToGame(), "عد");
    EXPECT_EQ(Texts::No(), "No") << "until it is translated";
}
