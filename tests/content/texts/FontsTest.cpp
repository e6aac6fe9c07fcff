#include "content/texts/Fonts.h"

#include <gtest/gtest.h>

#include <set>

#include "content/texts/Texts.h"
#include "engine/canvas/text/Font.h"
#include "engine/canvas/text/Syllables.h"
#include "framework/text/Dictionary.h"

using namespace Engine;
using namespace Olvex::Content;
using Olvex::Framework::Language;
using Olvex::Framework::LanguageNames;
using Olvex::Framework::Localization;

namespace {

void Collect(std::string_view text, std::set<char32_t>& letters) {
    while (!text.empty()) letters.insert(Syllables::Take(text));
}

TEST(Fonts, HaveAllLettersOfTheTexts) {
    RegisterTexts();
    for (size_t i = 0; i < std::size(LanguageNames); ++i) {
        const auto language = static_cast<Language>(i);
        Localization::setSelectedLanguage(language);
        std::set<char32_t> letters;
        for (int table = Localization::GeneralTexts; table <= Localization::HintTexts; ++table) {
            for (const auto& each : Localization::Instance().GetDictionary(table)->keys()) Collect(each.value, letters);
        }
        Collect("\uFD3E\uFD3F\uFDF2", letters); // the shaper also makes these, of what players type
        for (const std::string_view name : Olvex::Framework::OwnLanguageNames) Collect(name, letters);
        for (const TextStyle style : {TextStyle::Body, TextStyle::Title}) {
            const Ref<Font> font = FontOf(style, language).font;
            for (const char32_t letter : letters) {
                const bool isSeen = letter == ' ' || font->Advance(letter) > 0;
                EXPECT_TRUE(!isSeen || font->Has(letter))
                    << "U+" << std::hex << static_cast<int>(letter) << " of " << LanguageNames[i];
            }
        }
    }
}

} // namespace
