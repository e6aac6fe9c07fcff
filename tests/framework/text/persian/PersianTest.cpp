// Tests the functions for Persian texts: line breaks, tags and numbers.
#include "framework/text/persian/Persian.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/text/Text.h"
#include "framework/text/persian/PersianCharacterMap.h"
#include "framework/text/persian/PersianText.h"

using namespace Olvex::Framework;
using Engine::Color;
using Engine::Font;
using Engine::Label;
using Engine::Object;
using Engine::World;

namespace {

// Expected Persian texts are written with the joined forms of the letters, from left to right.
constexpr std::string_view Salam = "سلام"; // Seen, Lam, Alef, Meem
constexpr std::string_view SalamShown = "\uFEE1\uFEFC\uFEB3";
constexpr std::string_view Ab = "آب";
constexpr std::string_view AbShown = "\uFE8F\uFE81";

std::string operator+(std::string_view a, std::string_view b) { return std::string(a).append(b); }

TEST(Persian, WritesRoundBracketsAndAllahInTheirOwnForms) {
    EXPECT_EQ(Persian::Convert(Ab + " (" + Salam + ")"), "\uFD3E" + SalamShown + "\uFD3F " + AbShown);
    EXPECT_EQ(Persian::Convert("AK (Gold)"), "AK (Gold)");
    EXPECT_EQ(Persian::Convert("\u0627\u0644\u0644\u0647"), "\uFDF2");
}

TEST(Persian, WrapsByTheCallersOwnMeasure) {
    const auto countAs = [](std::string_view piece) { return static_cast<float>(std::ranges::count(piece, 'a')); };
    EXPECT_EQ(Persian::Convert("a bbb <b>a</b> a c", 2, countAs), "a bbb <b>a</b>\na c");
    EXPECT_EQ(Persian::WordWrap("aa bbb a", 2, countAs), "aa bbb\na");
    EXPECT_EQ(Persian::WordWrap("aa bbb a", 2, nullptr), "aa bbb a");
}

TEST(Persian, RemovesTags) {
    EXPECT_EQ(Persian::RemoveTags("<color=#F00>" + Salam + "</color> <a<b>c>d"), Salam + " d");
    EXPECT_EQ(Persian::RemoveTags("a>b"), "b");
}

TEST(Persian, KeepsTagsAndPlaceholdersWhole) {
    const struct {
        std::string typed;
        std::string shown;
    } cases[] = {
        {"<color=#FF0000>" + Salam + "</color> " + Ab, AbShown + " <color=#FF0000>" + SalamShown + "</color>"},
        {"<color=#{0}>" + Salam + " {1}</color> " + Ab, AbShown + " <color=#{0}>{1} " + SalamShown + "</color>"},
        {"<b>" + Salam + " <color={0}>" + Ab + "</color></b>",
         "<b><color={0}>" + AbShown + "</color> " + SalamShown + "</b>"},
        {"<b>" + Salam, "<b>" + SalamShown + "</b>"},
        // A tag inside a word doesn't separate its letters.
        {"س<b>ل</b>م", "\uFEE2<b>\uFEE0</b>\uFEB3"},
        // A tag that covers half of a left-to-right part still covers the same half.
        {Ab + " ab <b>cd " + Salam + "</b>", "<b>" + SalamShown + " </b>ab <b>cd</b> " + AbShown},
        // Numbers are read from left to right, separate parts from right to left.
        {Salam + " {0}/{1}", "{0}/{1} " + SalamShown},
        {"{0} {1}", "{1} {0}"},
        {"{0}\u00A0{1}", "{1}\u00A0{0}"},
        {"{0}. {1}", "{1} .{0}"},
        {"<b>{0}</b>: {1}", "{1} :<b>{0}</b>"},
        {"HP {0:F2} " + Salam, SalamShown + " HP {0:F2}"},
        // Invalid tags are shown as text.
        {"</b>" + Salam, SalamShown + ">b/<"},
        {"{a}", "{a}"},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(Persian::Convert(typed), shown) << typed;
}

TEST(Persian, ConvertsLineByLine) {
    const std::string red = "<color=#FF0000>";
    const struct {
        std::string typed;
        std::string shown;
    } cases[] = {
        {Salam + "\n" + Ab + "\n", SalamShown + "\n" + AbShown},
        {Salam + "\n\n" + Ab, SalamShown + "\n\n" + AbShown},
        {"a\r\nb\r\nc", "a\nb\r\nc"},
        {red + Salam + "\n" + Ab + "</color> a", red + SalamShown + "</color>\na " + red + AbShown + "</color>"},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(Persian::Convert(typed), shown) << typed;
}

TEST(Persian, BreaksLinesBetweenWords) {
    EXPECT_EQ(Persian::Convert("one two three", 7), "one two\nthree");
    EXPECT_EQ(Persian::Convert("one two six", 5), "one\ntwo\nsix");
    EXPECT_EQ(Persian::Convert("unbreakable one", 5), "unbreakable\none");
    EXPECT_EQ(Persian::Convert(Salam + " <b>" + Ab + " " + Ab + "</b> " + Salam, 6),
              "<b>" + AbShown + "</b> " + SalamShown + "\n" + SalamShown + " <b>" + AbShown + "</b>");
    // After wrapping, a line must still begin with its first words at the right.
    const std::string line = Persian::Convert(Salam + " <b>" + Ab + " " + Ab + "</b> " + Salam);
    EXPECT_EQ(Persian::WordWrap(line, 6),
              "<b>" + AbShown + "</b> " + SalamShown + "\n" + SalamShown + " <b>" + AbShown + "</b>");
    EXPECT_EQ(Persian::WordWrap(line, 0), line);
}

// A Latin name in a Persian sentence, and a sentence that isn't Persian.
TEST(Persian, BreaksWhatIsReadFromLeftToRightAfterItsFirstWord) {
    const std::string line = Persian::Convert(Salam + " Iron Wolves " + Ab);
    EXPECT_EQ(Persian::WordWrap(line, 9), "Iron " + SalamShown + "\n" + AbShown + " Wolves");
    EXPECT_EQ(Persian::WordWrap("New members of Iron Wolves", 14), "New members of\nIron Wolves");
}

// "In 12 days" must not become "in 12" and "days" on two lines.
TEST(Persian, KeepsWordsTogetherThatANoBreakSpaceJoins) {
    const std::string typed = Salam + " 12\u00A0" + Ab, shown = AbShown + "\u00A0١٢ " + SalamShown;
    EXPECT_EQ(Persian::Convert(typed), shown);
    EXPECT_EQ(Persian::WordWrap(shown, 8), SalamShown + "\n" + AbShown + "\u00A0١٢");
}

TEST(Persian, FillsTheWidthOfALabel) {
    Label& label = Object::Make().Add<Label>();
    label.rect().setSize({200, 100});
    label.setFontSize(20);
    const std::string text = "با سلام و احترام به همه سربازان، نبرد بعدی فردا ساعت 10 در Desert Base آغاز می شود";
    const std::string line = Persian::Convert(text);
    for (const std::string& shown : {Persian::Convert(text, &label), Persian::WordWrap(line, &label)}) {
        const std::vector<std::string> lines = Engine::Split(shown, "\n");
        ASSERT_GT(lines.size(), 2);
        for (size_t i = 0; i < lines.size(); ++i) {
            const float width = Font::Default()->WidthOf(lines[i], 20);
            EXPECT_LE(width, 198);
            if (i == 0) continue;
            // The first word of a line must be too long for the end of the previous line.
            const std::string word = lines[i].substr(lines[i].rfind(' ') + 1);
            EXPECT_GT(Font::Default()->WidthOf(lines[i - 1] + " " + word, 20), 198);
        }
    }
}

TEST(Persian, WritesNumbers) {
    EXPECT_EQ(Persian::Convert(1205), "١٢٠٥");
    EXPECT_EQ(Persian::Convert(-25), "-٢٥");
    EXPECT_EQ(Persian::Convert(4294967295u), "٤٢٩٤٩٦٧٢٩٥");
    EXPECT_EQ(Persian::Convert(INT32_MIN), "-٢١٤٧٤٨٣٦٤٨");
    EXPECT_EQ(Persian::Convert(INT64_MIN), "-٩٢٢٣٣٧٢٠٣٦٨٥٤٧٧٥٨٠٨");
}

TEST(Persian, TakesOtherLettersForOneCall) {
    const auto digits = std::make_shared<PersianCharacterMap>();
    digits->UseSecondNumerics();
    EXPECT_EQ(Persian::Convert("7", digits), "۷");
    EXPECT_EQ(Persian::Convert("7"), "٧");
    EXPECT_THROW(Persian::Convert("7", std::shared_ptr<PersianCharacterMap>()), Engine::MissingArgument);
}

TEST(Persian, KnowsItsCharacters) {
    EXPECT_TRUE(Persian::IsPersian("ab ی"));
    EXPECT_TRUE(Persian::IsPersian(SalamShown));
    EXPECT_FALSE(Persian::IsPersian("\uFB8A"));
    EXPECT_FALSE(Persian::IsPersian("é 7"));
    EXPECT_FALSE(Persian::IsPersian(""));
}

TEST(PersianText, ShowsWhatOthersWrite) {
    Object& object = Object::Make();
    Label& source = object.MakeChild().Add<Label>();
    Label& converted = object.MakeChild().Add<Label>();
    source.setText(Salam);
    source.setColor({1, 0, 0, 0.5f});
    PersianText& text = object.Add<PersianText>();
    text.source = &source;
    text.converted = &converted;

    World::Current().RunFrame(0.1f);
    EXPECT_EQ(converted.text(), SalamShown);
    EXPECT_EQ(converted.color(), Color(1, 0, 0, 1));
    EXPECT_EQ(source.color(), Color(1, 0, 0, 0));

    source.setText("Hello");
    World::Current().RunFrame(0.1f);
    EXPECT_EQ(converted.text(), "Hello");
    source.setText("");
    World::Current().RunFrame(0.1f);
    EXPECT_EQ(converted.text(), "");
}

TEST(PersianText, KnowsWhereACaretStands) {
    Object& object = Object::Make();
    Label& source = object.MakeChild().Add<Label>();
    Label& converted = object.MakeChild().Add<Label>();
    PersianText& text = object.Add<PersianText>();
    text.source = &source;
    text.converted = &converted;
    // For each position, the number of letters to the left of it, counted in the order of typing.
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"abc", {0, 1, 2, 3}},
        {"درد", {3, 2, 1, 0}},
        // The number is read from left to right, and the space before it stays at its right.
        {"در 47", {5, 4, 3, 2, 1, 2}},
        {"دلا", {2, 1, 1, 0}},        // the two letters are drawn as one
        {"درداً", {4, 3, 2, 1, 0, 0}}, // the last letter bears a mark
        {"किक", {0, 1, 1, 2}},
        {"", {0}},
    };
    for (const auto& [typed, expected] : cases) {
        source.setText(typed);
        text.UpdateText();
        std::vector<int> left;
        for (const float place : text.CaretPlaces()) {
            left.push_back(static_cast<int>(std::ranges::count_if(
                converted.block().characters(), [&](const auto& each) { return each.x < place - 0.01f; })));
        }
        EXPECT_EQ(left, expected) << typed;
    }
}

} // namespace
