// Tests the functions for texts: trimming, splitting, letter case and encodings.
#include "engine/text/Text.h"

#include <gtest/gtest.h>

using namespace Engine;

using Parts = std::vector<std::string>;

TEST(Text, TrimsWhiteSpaceOfEveryScript) {
    const std::pair<const char*, const char*> cases[] = {
        {" \t a b\r\n", "a b"}, {"\u00A0\u3000سلام\u2003 ", "سلام"}, {" \n ", ""}, {"", ""}, {"\x80 ", "\x80"},
    };
    for (const auto& [text, trimmed] : cases) EXPECT_EQ(Trim(text), trimmed) << text;
}

TEST(Text, SplitsJoinsAndReplaces) {
    EXPECT_EQ(Split("a||b|", "|"), (Parts{"a", "", "b", ""}));
    EXPECT_EQ(Split("", "|"), Parts{""});
    EXPECT_EQ(Split("a\r\nb\n", "\r\n"), (Parts{"a", "b\n"}));
    EXPECT_EQ(Split("ab", ""), Parts{"ab"});
    EXPECT_EQ(SplitNonEmpty("|a||b|", "|"), (Parts{"a", "b"}));
    EXPECT_EQ(Join({"", "a", "", "b"}, ", "), ", a, , b");
    EXPECT_EQ(Join({}, "|"), "");
    EXPECT_EQ(ReplaceAll("aaa/b", "aa", "a"), "aa/b");
    EXPECT_EQ(ReplaceAll("1/2/3", "/", "."), "1.2.3");
}

TEST(Text, KnowsLetterCaseAndOrder) {
    EXPECT_EQ(ToLower("MUSIC İÀŽ Ⱥ سلام"), "music i̇àž ⱥ سلام");
    EXPECT_EQ(ToLower({}), "");
    EXPECT_TRUE(EqualIgnoringCase("Content-Type", "content-tYPE"));
    EXPECT_FALSE(EqualIgnoringCase("a[", "a{"));
    EXPECT_FALSE(EqualIgnoringCase("ab", "abc"));

    EXPECT_LT(CompareForReaders("apple", "Banana"), 0);
    EXPECT_GT(CompareForReaders("Zoë", "zoe"), 0);
    EXPECT_EQ(CompareForReaders("a", "a"), 0);
    // Persian letters that don't exist in Arabic are sorted among the others and not behind them.
    EXPECT_LT(CompareForReaders("پ", "ت", "fa"), 0);
    EXPECT_LT(CompareForReaders("ö", "z"), 0);
    EXPECT_GT(CompareForReaders("ö", "z", "sv"), 0);
}

TEST(Text, RepairsBrokenUtf8) {
    const std::pair<const char*, const char*> cases[] = {
        {"a\x80z", "a\uFFFDz"},         // a continuation byte without a beginning
        {"a\xE2\x82", "a\uFFFD"},       // cut off at the end of the text
        {"\xE2\x82z", "\uFFFDz"},       // followed by another character too early
        {"\xC0\xAF", "\uFFFD"},         // encoded with too many bytes
        {"\xE0\x80\xAF", "\uFFFD"},     //
        {"\xED\xA0\x80", "\uFFFD"},     // half of a surrogate pair
        {"\xF4\x90\x80\x80", "\uFFFD"}, // beyond the last code point
        {"\xFFz", "\uFFFDz"},           //
    };
    for (const auto& [broken, repaired] : cases) {
        EXPECT_FALSE(IsValidUtf8(broken)) << repaired;
        EXPECT_EQ(Repair(broken), repaired);
    }
    for (const char* valid : {"", "z\u007F\u0080\u07FF\u0800\uD7FF\uE000\uFFFF", "\U00010000\U0010FFFF"}) {
        EXPECT_TRUE(IsValidUtf8(valid));
        EXPECT_EQ(Repair(valid), valid);
        EXPECT_EQ(FromUtf16(ToUtf16(valid)), valid);
    }
}

TEST(Text, TurnsIntoUtf16AndBack) {
    EXPECT_EQ(ToUtf16("aس😀"), u"aس😀");
    EXPECT_EQ(FromUtf16(u"aس😀"), "aس😀");
    const char16_t halves[] = {0xD83D, 'a', 0xDE00, 0xD83D};
    EXPECT_EQ(FromUtf16({halves, 4}), "\uFFFDa\uFFFD\uFFFD");
}
