#include "content/texts/Fonts.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/canvas/text/Font.h"
#include "engine/storage/Assets.h"
#include "engine/storage/TextTable.h"
#include "engine/text/Text.h"
#include "framework/text/persian/Persian.h"

using namespace Engine;
using namespace Olvex::Content;
using Olvex::Framework::Language;
using Olvex::Framework::Persian;

namespace {

void ExpectAllLetters(std::string_view text, Language language) {
    std::set<char32_t> letters;
    while (!text.empty()) letters.insert(TakeCharacter(text));
    for (const TextStyle style : {TextStyle::Body, TextStyle::Title}) {
        const Ref<Font> font = FontOf(style, language).font;
        for (const char32_t letter : letters) {
            if (font->Advance(letter) == 0 && letter != ' ' && font->Draw(letter, 20, {}).coverage.empty()) continue;
            EXPECT_TRUE(font->Has(letter)) << "U+" << std::hex << static_cast<int>(letter) << " in " << font->name;
        }
    }
}

TEST(Fonts, HaveAllLettersOfTheTexts) {
    for (const char* name : {"texts/General", "texts/Items", "texts/Hints"}) {
        std::string english;
        std::string persian = "\uFD3E\uFD3F\uFDF2"; // the shaper also makes these, of what players type
        for (const TextTable::Row& row : Assets::Load<TextTable>(name)->rows) {
            english += row.texts.at(0);
            persian += Persian::Convert(row.texts.at(1));
        }
        ExpectAllLetters(english, Language::English);
        ExpectAllLetters(persian, Language::Persian);
    }
}

} // namespace
