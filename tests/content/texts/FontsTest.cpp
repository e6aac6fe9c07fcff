// Tests that the fonts have all characters of the texts.
#include "content/texts/Fonts.h"

#include <gtest/gtest.h>

#include <set>

#include "content/texts/Texts.h"
#include "engine/canvas/text/Font.h"
#include "engine/canvas/text/Syllables.h"
#include "engine/canvas/text/TextBlock.h"
#include "framework/text/Dictionary.h"
#include "framework/text/persian/Persian.h"

using namespace Engine;
using namespace Olvex::Content;
using Olvex::Framework::Language;
using Olvex::Framework::LanguageNames;
using Olvex::Framework::Localization;
using Olvex::Framework::Persian;

namespace {

// Syllables::Take cuts what it returns off the front of the view, which is what ends the loop. The
// view is a copy, so the caller's text stays whole, and the set drops repeated letters.
void Collect(std::string_view text, std::set<char32_t>& letters) {
    while (!text.empty()) letters.insert(Syllables::Take(text));
}

TEST(Fonts, HaveAllLettersOfTheTexts) {
    RegisterTexts();
    // The index is cast to Language, so LanguageNames must keep the order of that enum.
    for (size_t i = 0; i < std::size(LanguageNames); ++i) {
        const auto language = static_cast<Language>(i);
        Localization::setSelectedLanguage(language);
        std::set<char32_t> letters;
        // Walks the dictionaries by number, so their ids must be consecutive from GeneralTexts to
        // HintTexts.
        for (int table = Localization::GeneralTexts; table <= Localization::HintTexts; ++table) {
            for (const auto& each : Localization::Instance().GetDictionary(table)->keys()) Collect(each.value, letters);
        }
        Collect("\uFD3E\uFD3F\uFDF2", letters); // the text shaper also produces these characters from what players type
        for (const std::string_view name : Olvex::Framework::OwnLanguageNames) Collect(name, letters);
        for (const TextStyle style : {TextStyle::Body, TextStyle::Title}) {
            const Ref<Font> font = FontOf(style, language).font;
            for (const char32_t letter : letters) {
                // Only characters that take up room need a glyph: one without an advance may be
                // missing from the font. The space is demanded whatever its advance.
                const bool isSeen = letter == ' ' || font->Advance(letter) > 0;
                EXPECT_TRUE(!isSeen || font->Has(letter))
                    << "U+" << std::hex << static_cast<int>(letter) << " of " << LanguageNames[i];
            }
        }
    }
}

std::u32string Drawn(const std::string& text, Language language, bool typed) {
    TextBlock block;
    // Reading drops the tags and settles the digits, so the codes joined below are what gets
    // drawn, not what was passed in.
    block.Read(text, *FontOf(TextStyle::Value, language).font, FontStyle::Normal, !typed);
    std::u32string drawn;
    for (const TextBlock::Character& each : block.characters()) drawn += each.code;
    return drawn;
}

TEST(Fonts, WritePersianNumbersInPersianDigits) {
    struct Case {
        const char* text;
        std::u32string drawn;
        bool typed = false;
    };
    // A comma before three digits becomes the thousands separator ٬, but the one in 1,2 becomes
    // the comma ،. A single dot becomes the decimal sign ٫, while the two dots of 1.0.0 stay.
    // Digits attached to a Latin letter remain Latin, hence M16 next to ۲۵. Among the typed cases,
    // 488 changes beside a Persian word, while 1984 and Ali 7 stay as they are.
    for (const Case& each :
         {Case{"499,900", U"۴۹۹٬۹۰۰"}, Case{"1,2", U"۱،۲"}, Case{"1.4", U"۱٫۴"}, Case{"1.0.0", U"۱.۰.۰"},
          Case{"20%", U"۲۰٪"}, Case{"ok, 100%", U"ok, 100%", true}, Case{"<color=#FF1122>3</color>/15", U"۳/۱۵"},
          Case{"M16 25", U"M16 ۲۵"}, Case{"1984", U"1984", true}, Case{"Ali 7", U"Ali 7", true},
          Case{"488 مبارز", U"۴۸۸ مبارز", true}, Case{"M١٦ با", U"M16 با", true}}) {
        EXPECT_EQ(Drawn(each.text, Language::Persian, each.typed), each.drawn) << each.text;
    }
    EXPECT_EQ(Drawn("499,900", Language::Arabic, false), U"499,900");
}

// The text shaper also gives the digits Arabic characters.
TEST(Fonts, WriteWhatWasTypedInLatinLettersWithLatinDigits) {
    for (const Language language : {Language::English, Language::Japanese, Language::Arabic}) {
        EXPECT_EQ(Drawn(Persian::Convert("Marta 95"), language, true), U"Marta 95");
        EXPECT_EQ(Drawn("Final hit by <b>Marta ٩٥</b>", language, false), U"Final hit by Marta 95");
        EXPECT_EQ(Drawn("\u2764\uFE0F ٩٥", language, true), U"\u2764\uFE0F 95");
        // Beside an Arabic word the typed digits keep their codes, in all three languages.
        EXPECT_EQ(Drawn("٩٥ با", language, true), U"٩٥ با");
    }
}

TEST(Fonts, DrawWhatWasTypedInArabicWithEuropeanDigits) {
    const Font& font = *FontOf(TextStyle::Body, Language::Arabic).font;
    // The text may keep U+0667, since this font draws it with the picture of 7. Equal coverage at
    // the same size shows that.
    EXPECT_EQ(font.Draw(U'٧', 30, {}).coverage, font.Draw(U'7', 30, {}).coverage);
}

// The text shaper produces Arabic characters for all Persian texts.
TEST(Fonts, DrawArabicCharactersInPersianShapes) {
    const Font& arabic = *FontOf(TextStyle::Body, Language::Arabic).font;
    for (const Language language : {Language::Persian, Language::English}) {
        const Font& font = *FontOf(TextStyle::Body, language).font;
        for (std::string_view pair : {"٤۴", "٥۵", "٦۶", "\uFED9\uFB8E", "\uFEDA\uFB8F", "\uFD3E(", "\uFD3F)",
                                      "\u0650\uFEDA\u0650\uFB8F"}) { // the last one bears a mark
            // Declarators are evaluated from left to right, so the first character of the pair is
            // the stored one and the second is the shape it must take.
            const char32_t stored = Syllables::Take(pair), shape = Syllables::Take(pair);
            EXPECT_EQ(font.Draw(stored, 30, {}).coverage, arabic.Draw(shape, 30, {}).coverage);
            EXPECT_EQ(font.Advance(stored), arabic.Advance(shape));
            // If the Arabic font drew both characters alike, the two checks above would pass
            // without any change of shape.
            EXPECT_NE(arabic.Draw(stored, 30, {}).coverage, arabic.Draw(shape, 30, {}).coverage);
        }
    }
}

} // namespace
