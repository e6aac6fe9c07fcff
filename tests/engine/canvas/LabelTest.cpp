// Tests labels: size, line breaks, tags, and scripts such as Persian and Hindi.
#include "engine/canvas/text/Label.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

using namespace Engine;

namespace {

// Widths of characters in the default font, in thousandths of the font size.
constexpr float H = 752, e = 615, l = 278, o = 612;
// 85 more than the plain H, which is enough to tell the two styles apart by width.
constexpr float BoldH = 837;

// At font size 100, a width in thousandths divided by 10 is the width in the label: 752 becomes
// 75.2. The usual size leaves so much room that short texts don't wrap.
Label& MakeLabel(const std::string& text, const Vector2& size = {1000, 1000}) {
    auto& label = Object::Make().Add<Label>();
    label.setFontSize(100);
    label.setText(text);
    label.rect().setSize(size);
    return label;
}

// The text of each line, without the spaces or line break at its end.
std::vector<std::string> LinesOf(const Label& label) {
    std::vector<std::string> lines;
    for (const TextBlock::Line& line : label.block().lines()) {
        std::string& text = lines.emplace_back();
        for (size_t i = line.begin; i < line.end; ++i) {
            const char32_t code = label.block().characters()[i].code;
            // Leaves out spaces within a line too, so "Hello Hello" in one line is read as
            // "HelloHello". The cast to char is enough for the plain Latin texts used with it.
            if (code > 32) text += static_cast<char>(code);
        }
    }
    return lines;
}

TEST(Font, MeasuresByDesignNotByPixels) {
    const Ref<Font> font = Font::Default();
    EXPECT_NEAR(font->WidthOf("Hello", 1000), H + e + l + l + o, 2);
    // The width grows evenly with the font size. If it were rounded to pixels, size 7 would differ
    // from a thousandth of size 7000.
    EXPECT_NEAR(font->WidthOf("Hello", 7), font->WidthOf("Hello", 7000) / 1000, 1e-4f);
    // The width of a text with several lines is that of its widest line, here the second.
    EXPECT_NEAR(font->WidthOf("H\nHello\nHe", 1000), H + e + l + l + o, 2);
    EXPECT_NEAR(font->WidthOf("H", 1000, FontStyle::Bold), BoldH, 1);
    EXPECT_EQ(font->WidthOf("\u200c\u200f", 1000), 0); // invisible marks for the text shaper
}

// Both ends of each range are included. The last two ranges are the Arabic and the Persian digits,
// the others are letters in the shape they have at their place in a word.
TEST(Font, ShowsPersianInItsDisplayForms) {
    const Ref<Font> font = Font::Default();
    for (const auto& [first, last] : {std::pair(U'\uFB56', U'\uFB59'),
                                      {U'\uFB7A', U'\uFB7D'},
                                      {U'\uFB8A', U'\uFB8B'},
                                      {U'\uFB8E', U'\uFB95'},
                                      {U'\uFBFC', U'\uFBFF'},
                                      {U'\uFE80', U'\uFEFC'},
                                      {U'\u0660', U'\u0669'},
                                      {U'\u06F0', U'\u06F9'}}) {
        for (char32_t form = first; form <= last; ++form) EXPECT_TRUE(font->Has(form)) << std::hex << uint32_t(form);
    }
}

// The log is counted from zero and not cleared here, so this test needs an empty log when it
// begins.
TEST(Font, TakesMissingLettersFromFallBacksThatAreReadOnlyThen) {
    const std::string chinese = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
    const Ref<Font> font = Font::Default();
    EXPECT_FALSE(font->Has(U'战'));
    // The advance of the sign that stands in for a missing letter. It must change once a fall-back
    // supplies the real one.
    const float sign = font->Advance(U'战');
    font->SetFallBacks({"/nowhere.ttf", chinese});
    font->WidthOf("Latin", 20);
    EXPECT_TRUE(Log::recent().empty()) << "the missing file has not been looked at";

    EXPECT_TRUE(font->Has(U'战'));
    EXPECT_NE(font->Advance(U'战'), sign);
    EXPECT_EQ(font->Draw(U'战', 20, {}).coverage, Font::FromFile(chinese)->Draw(U'战', 20, {}).coverage);
    // One entry, for the file that doesn't exist. It is not reported again for each further use of
    // the letter.
    EXPECT_EQ(Log::recent().size(), 1u);
}

TEST(Font, JoinsTheLettersOfHindi) {
    const Ref<Font> font = Font::FromFile(
        Assets::folder() + "/../node_modules/@expo-google-fonts/noto-sans/900Black/NotoSans_900Black.ttf");
    // Signs are what is left after joining: the second word has six codes but is drawn as two
    // signs. The widths are in parts of the font size, as they are measured at size 1.
    const struct {
        const char* text;
        size_t signs;
        float narrower; // how much narrower than the single letters, at least
    } cases[] = {{"कमल", 3, 0}, {"हिन्दी", 2, 0.3f}, {"क्षत्रिय", 3, 0.8f}, {"र्क, 5", 4, 0.4f}, {"abc", 3, 0}};
    for (const auto& [text, signs, narrower] : cases) {
        Label& label = MakeLabel(text);
        label.setFont(font);
        EXPECT_EQ(label.block().characters().size(), signs) << text;
        float apart = 0;
        // TakeCharacter cuts the first character off the rest, so the loop ends when nothing is
        // left. The sum is the width the letters would have if none were joined.
        for (std::string_view rest = text; !rest.empty();) apart += font->Advance(TakeCharacter(rest));
        EXPECT_LE(font->WidthOf(text, 1), apart - narrower) << text;
    }
    // This vowel is typed after its consonant but drawn before it.
    const char32_t syllable = MakeLabel("कि").block().characters()[0].code;
    EXPECT_TRUE(font->Has(syllable));
    EXPECT_GT(font->Draw(syllable, 100, {}).width, font->Draw(U'क', 100, {}).width);
    EXPECT_FALSE(Font::Default()->Has(syllable));
}

// Arabic arrives in the order in which it is drawn: the mark stands before its letter.
TEST(Font, PutsTheMarksOfArabicVowelsAboveOrBelowTheirLetter) {
    const Ref<Font> font =
        Font::FromFile(Assets::folder() + "/../node_modules/vazirmatn/fonts/ttf/Vazirmatn-Black.ttf");
    const struct {
        const char* text;
        char32_t letter;
        bool isAbove;
    } cases[] = {{"\u064B\uFE8E", U'\uFE8E', true},       // an alef at a word's end
                 {"\u064D\uFEE1", U'\uFEE1', false},      // below a meem
                 {"\u064E\u0651\uFEE8", U'\uFEE8', true}, // two marks on a letter that joins both neighbours
                 {"\u064B\uFEFB", U'\uFEFB', true}};      // two letters that are drawn as one
    for (const auto& [text, letter, isAbove] : cases) {
        const auto& shown = MakeLabel(text).block().characters();
        ASSERT_EQ(shown.size(), 1u) << text;
        // The marks must not widen the letter, or words with marks would be spaced differently
        // from those without.
        EXPECT_EQ(font->Advance(shown[0].code), font->Advance(letter)) << text;
        const Font::Glyph marked = font->Draw(shown[0].code, 100, {}), plain = font->Draw(letter, 100, {});
        // Splits the growth of the picture into a part above and a part below. If the top rises
        // from 70 to 90 and the height from 80 to 100, then 20 are above and 0 below.
        const int higher = marked.top - plain.top, lower = marked.height - plain.height - higher;
        EXPECT_GT(isAbove ? higher : lower, 10) << text;
        EXPECT_EQ(isAbove ? lower : higher, 0) << text;
    }
    // A mark before a space has no letter to join, so the mark, the space and the H stay three
    // characters.
    EXPECT_EQ(MakeLabel("\u064B H").block().characters().size(), 3u);
    EXPECT_EQ(MakeLabel("\u064B\u064B\u064B\u064B\uFE8E").block().characters().size(), 3u); // they don't pile up
}

TEST(Font, BrokenFileLeavesItEmpty) {
    Log::setEcho(false);
    Assets::setFolder(Files::persistentFolder());
    std::vector<uint8_t> file = Files::ReadBytes("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
    // Keeps only the beginning, so the file starts like a real font but lacks what follows.
    file.resize(200);
    Files::Write(Assets::folder() + "/Broken.ttf", file);
    const Ref<Font> font = Assets::Load<Font>("Broken");
    // Loading still returns a font, only an empty one, and logs an error. A label can use it
    // without special care: it takes no room and draws nothing.
    ASSERT_TRUE(font);
    EXPECT_TRUE(font->empty());
    EXPECT_EQ(Log::recent().back().kind, LogKind::Error);

    Label& label = MakeLabel("Hello");
    label.setFont(font);
    EXPECT_EQ(label.preferredSize(), Vector2::Zero);
    EXPECT_TRUE(font->Draw('H', 20, FontStyle::Normal).coverage.empty());
}

// In the case with the broken word, 1377 are enough for "He" with 1367, but not for "Hel" with
// 1645. The rest, "llo", needs 1168 and fits in one line.
TEST(Label, WrapsAtItsWidth) {
    const struct {
        const char* text;
        float width; // in thousandths of the font size
        std::vector<std::string> lines;
    } cases[] = {
        {"Hello Hello", 10000, {"HelloHello"}},
        {"Hello Hello", H + e + l + l + o + 10, {"Hello", "Hello"}},
        {"Hello   Hello", H + e + l + l + o + 10, {"Hello", "Hello"}}, // spaces at a line's end need no room
        {"Hello\nHello\n", 10000, {"Hello", "Hello", ""}},
        {"H Hello", H + e + 10, {"H", "He", "llo"}}, // longer than a whole line, so it is broken
        {"", 100, {""}},
    };
    for (const auto& each : cases) {
        Label& label = MakeLabel(each.text, {each.width / 10, 100});
        EXPECT_EQ(LinesOf(label), each.lines) << each.text;
        label.setWraps(false);
        // Without wrapping, only line breaks in the text make lines. A break at the very end still
        // begins another, empty line.
        EXPECT_EQ(label.block().lines().size(), std::count(label.text().begin(), label.text().end(), '\n') + 1);
    }
    // A text that exactly fits its width must stay in one line.
    const float width = Font::Default()->WidthOf("Hello Hello Hello", 33);
    Label& exact = MakeLabel("Hello Hello Hello", {width, 100});
    exact.setFontSize(33);
    EXPECT_EQ(exact.block().lines().size(), 1u);
}

// In another language's sentence. Its words are drawn from right to left, so the second one comes first in the text.
TEST(Label, KeepsAPersianNameInOneLineOrAtLeastItsWords) {
    // The second word shows 4 characters. The first has 7 codes but shows 6, since the mark joins
    // the letter after it.
    const std::string second = "\uFE8F\uFE81\uFE8F\uFE81", first = "\u064B\uFEAD\uFEA9\uFEAD\uFEA9\uFEAD\uFEA9";
    const std::string name = second + " " + first;
    // Lengths include the space at a line's end. In the first case the name fits in a line: 6 for
    // "Hello " and 4 + 1 + 6 = 11. In the second it doesn't, so it is split between its words: 2,
    // 4 + 1 = 5, 6 + 1 = 7 and 5. Its first part isn't put behind "H", although there would be
    // room.
    const struct {
        std::string text, widest;
        std::vector<size_t> lines;
    } cases[] = {
        {"Hello " + name, name, {6, 11}},
        {"H " + name + " Hello", "H " + second, {2, 5, 7, 5}},
    };
    for (const auto& [text, widest, lines] : cases) {
        Label& label = MakeLabel(text);
        label.rect().setSize({Font::Default()->WidthOf(widest, label.fontSize()) + 1, 100});
        std::vector<size_t> lengths;
        for (const TextBlock::Line& line : label.block().lines()) lengths.push_back(line.end - line.begin);
        EXPECT_EQ(lengths, lines) << text;
    }
}

TEST(Label, BreaksEastAsianLinesByTheirRules) {
    const struct {
        const char* text;
        int width; // in characters
        // Lengths count the space or line break that ends a line. So the text with a break gives
        // 2, then 4 for two signs, the full stop and the break, and then 3.
        std::vector<size_t> lines;
    } cases[] = {
        {"敵兵を倒す", 3, {3, 2}},
        {"敵兵。勝利", 2, {1, 2, 2}},     // a full stop can't begin a line
        {"一二「敵」", 3, {2, 3}},        // an opening bracket can't end one
        {"적을 모두 처치", 3, {3, 3, 2}}, // words aren't broken
        {"5시간", 2, {1, 2}},
        {"一二三四五六", 5, {4, 2}}, // no sign is left alone for the last line
        {"一二三四。\n一二三", 4, {2, 4, 3}},
        {"累计XP", 3, {2, 2}}, // two Latin letters are a word of their own
    };
    for (const auto& [text, width, lines] : cases) {
        Label& label = MakeLabel(text);
        label.setFont(Font::FromFile("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"));
        // These signs are as wide as the font size, so a line for 3 characters is 300 wide, and 1
        // more keeps rounding from mattering.
        label.rect().setSize({static_cast<float>(width) * 100 + 1, 1000});
        std::vector<size_t> lengths;
        for (const TextBlock::Line& line : label.block().lines()) lengths.push_back(line.end - line.begin);
        EXPECT_EQ(lengths, lines) << text;
    }
}

TEST(Label, TagsChangeStyleAndColor) {
    // The inner colour ends at its own closing tag, and the outer one applies again to the last H.
    // The eight digits of the inner one include the opacity, 80.
    Label& label = MakeLabel("H<b>H</b><color=#00A7FF>H<color=#FF000080>H</color>H</color> 1<2 <i> <color=red>");
    const std::vector<TextBlock::Character>& shown = label.block().characters();
    const struct {
        FontStyle style;
        std::optional<ByteColor> color;
    } expected[] = {{FontStyle::Normal, {}},
                    {FontStyle::Bold, {}},
                    {FontStyle::Normal, ByteColor(0, 0xA7, 0xFF)},
                    {FontStyle::Normal, ByteColor(0xFF, 0, 0, 0x80)},
                    {FontStyle::Normal, ByteColor(0, 0xA7, 0xFF)}};
    std::string rest;
    for (size_t i = 0; i < shown.size(); ++i) {
        // The first five characters are the ones in the table. What follows has no valid tag and
        // is collected to be compared as plain text.
        if (i >= std::size(expected)) {
            rest += static_cast<char>(shown[i].code);
            continue;
        }
        EXPECT_EQ(shown[i].code, U'H');
        EXPECT_EQ(shown[i].style, expected[i].style) << i;
        EXPECT_EQ(shown[i].color, expected[i].color) << i;
    }
    EXPECT_EQ(rest, " 1<2 <i> <color=red>"); // invalid tags are shown as text
    // A shown character knows its position in the text with the tags. The second H is shown at
    // index 1 but stands at index 4, behind "<b>".
    EXPECT_EQ(label.text()[shown[1].at], 'H');
    EXPECT_NEAR(shown[2].x - shown[1].x, BoldH / 10, 0.1f);
}

TEST(Label, BestFitIsTheLargestSizeInside) {
    Label& label = MakeLabel("Hello Hello", {400, 200});
    label.setBestFit(true);
    label.setMinFontSize(4);
    label.setMaxFontSize(160);
    const int size = label.shownSize();
    // The height of two lines at font size 1: from the top of the first to its base, one line
    // height to the next base, and the part below that.
    const float height = Font::Default()->ascent() + Font::Default()->descent() + Font::Default()->lineHeight();
    EXPECT_EQ(size, static_cast<int>(200 / height)); // the largest size for two lines
    EXPECT_EQ(LinesOf(label).size(), 2u);

    label.rect().setSize({100, 200}); // the largest size without a broken word
    // "Hello" is 2.535 wide at size 1, and 100 / 2.535 is 39.4, so 39 is the largest whole size
    // that keeps the word in one piece.
    EXPECT_EQ(label.shownSize(), static_cast<int>(100 / Font::Default()->WidthOf("Hello", 1)));
    label.setWraps(false);
    EXPECT_EQ(label.shownSize(), static_cast<int>(100 / Font::Default()->WidthOf("Hello Hello", 1)));
    label.setMaxFontSize(10);
    EXPECT_EQ(label.shownSize(), 10);
    // Nothing fits in here, so the smallest allowed size is used and the text may stick out.
    label.rect().setSize({5, 5});
    EXPECT_EQ(label.shownSize(), 4);
}

TEST(Label, AlignsItsLinesInTheRectangle) {
    const Ref<Font> font = Font::Default();
    const float height = (font->ascent() + font->descent() + 2 * font->lineHeight()) * 100;
    const float width = font->WidthOf("H", 100);
    // The nine alignments go row by row from the upper left: the remainder by 3 is the column and
    // the quotient the row, each as 0, 0.5 or 1. For example 5 is column 1 and row 0.5, so at the
    // right in the middle.
    for (int alignment = 0; alignment < 9; ++alignment) {
        Label& label = MakeLabel("H\nHello", {1000, 800});
        // With the pivot in the lower left corner, positions count from there and y grows upwards,
        // as the sums below expect.
        label.rect().setPivot({0, 0});
        label.setLineSpacing(2);
        label.setAlignment(static_cast<Alignment>(alignment));
        const TextBlock::Line& first = label.block().lines().front();
        const float column = static_cast<float>(alignment % 3) / 2;
        const float row = static_cast<float>(alignment / 3) / 2;
        // The first line is placed by its own width, that of "H", and not by that of the longer
        // line below it.
        EXPECT_NEAR(first.x, (1000 - width) * column, 0.01f) << alignment;
        // The room left over is 800 minus the height of both lines. Row 0 leaves it below the
        // text, row 1 above it, and the first base is one ascent below the text's top.
        EXPECT_NEAR(first.base, 800 - (800 - height) * row - font->ascent() * 100, 0.01f) << alignment;
        EXPECT_NEAR(label.block().lines()[1].base, first.base - 2 * font->lineHeight() * 100, 0.01f);
        EXPECT_NEAR(label.preferredSize().y, height, 0.01f);
        EXPECT_NEAR(label.preferredSize().x, font->WidthOf("Hello", 100), 0.01f);
    }
}

} // namespace
