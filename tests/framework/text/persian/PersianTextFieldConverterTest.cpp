// Tests typing Persian into a text field.
#include "framework/text/persian/PersianTextFieldConverter.h"

#include <gtest/gtest.h>

#include "engine/text/Text.h"
#include "framework/text/persian/PersianCharacterMap.h"

using namespace Olvex::Framework;

namespace {

// A text field whose caret stays at the right end.
struct Field {
    PersianTextFieldConverter converter{std::make_shared<PersianCharacterMap>()};

    // Works like a field that reports its whole content after each key: one character is added at
    // the right end of what is shown, and all of it is converted again.
    std::string Type(std::string_view characters) {
        while (!characters.empty()) {
            std::string text = converter.lastConvertedText;
            Engine::AppendCharacter(text, Engine::TakeCharacter(characters));
            converter.Convert(text);
        }
        return converter.lastConvertedText;
    }
    std::string Delete() {
        // UTF-16 lets pop_back remove a whole letter, where UTF-8 would lose a single byte. The
        // text must not be empty.
        std::u16string text = Engine::ToUtf16(converter.lastConvertedText);
        text.pop_back();
        return converter.Convert(Engine::FromUtf16(text));
    }
};

TEST(PersianTextFieldConverter, PutsWhatIsTypedWhereItIsRead) {
    const struct {
        std::string_view typed;
        std::string_view shown;
    } cases[] = {
        {"ب", "\uFE8F"},       {"بس", "\uFEB2\uFE91"}, {"سلام", "\uFEE1\uFE8E\uFEE0\uFEB3"}, {"12", "١٢"},
        {"123ب", "\uFE8F١٢٣"}, {"بab", "ab\uFE8F"},    {"ب12س", "\uFEB1١٢\uFE8F"},
    };
    // A new field for each case, since the converter remembers its last text.
    for (const auto& [typed, shown] : cases) EXPECT_EQ(Field().Type(typed), shown) << typed;
}

TEST(PersianTextFieldConverter, DeletesWhatWasTypedLast) {
    Field field;
    field.Type("بس");
    // The character removed at the right end is Beh, the first one typed. The converter takes away
    // Seen instead, the last one typed, and Beh returns to its isolated form.
    EXPECT_EQ(field.Delete(), "\uFE8F");
    EXPECT_EQ(field.Delete(), "");

    field.Type("12");
    EXPECT_EQ(field.Delete(), "١");
}

TEST(PersianTextFieldConverter, ChangesTheMiddleInItsPlace) {
    Field field;
    field.Type("سلام");
    // Without Alef, Meem follows Lam directly and changes from its isolated to its final form.
    EXPECT_EQ(field.converter.Convert("\uFEE1\uFEE0\uFEB3"), "\uFEE2\uFEE0\uFEB3"); // the user has deleted the alef
    // The text to save keeps the joined forms but is in the order of typing: Seen, Lam, Meem.
    EXPECT_EQ(field.converter.textToSave(), "\uFEB3\uFEE0\uFEE2");
}

TEST(PersianTextFieldConverter, WritesLigaturesWhereAsked) {
    Field field;
    // Unless this is set, Lam and Alef stay two characters, as in the first test.
    field.converter.convertLigature = true;
    EXPECT_EQ(field.Type("لا"), "\uFEFB");
}

} // namespace
