// Tests how Persian letters are joined and ordered for display.
#include "framework/text/persian/PersianTextConverter.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "framework/text/persian/PersianCharacterMap.h"

using namespace Olvex::Framework;

namespace {

// Shared by the tests that leave the map as it is. A test that needs other digits or forms makes
// its own map, or its change would reach the others.
const auto Letters = std::make_shared<PersianCharacterMap>();

TEST(PersianCharacterMap, FindsALetterByAllItsCharacters) {
    PersianCharacterMap map;
    const struct {
        PersianLetter letter;
        std::u32string characters;
    } cases[] = {
        {PersianLetter::Seven, U"7٧۷"},
        {PersianLetter::Yeh, U"یيى\uFBFC\uFBFD\uFBFE\uFBFF"},
        {PersianLetter::Kaf, U"کك\uFEDB"},
        {PersianLetter::Waw, U"و\uFEEE"},
        {PersianLetter::LigatureAllah, U"\uFDF2"},
    };
    for (const auto& [letter, characters] : cases) {
        // Comparing addresses proves that all these characters, typed or joined, lead to the same
        // entry of the map and not to equal copies.
        for (const char32_t character : characters) EXPECT_EQ(map.GetMappedCharacter(character), &map[letter]);
    }
    // The loop runs over a string literal, so its closing zero character is checked as well.
    for (const char32_t unknown : U" aء[/:\U0001F600") EXPECT_EQ(map.GetMappedCharacter(unknown), nullptr);
    // "7" already belongs to Seven, and a character can't be given to a second letter.
    EXPECT_THROW(map.CreateMap(PersianLetter::Beh, u"7"), Engine::ArgumentError);
}

TEST(PersianCharacterMap, ReadsALatinKeyboardAsAPersianOne) {
    // With true, Latin keys stand for the letters at the same place on a Persian keyboard: s, g, h
    // and l give Seen, Lam, Alef and Meem.
    PersianTextConverter converter(std::make_shared<PersianCharacterMap>(true));
    EXPECT_EQ(converter.Convert("sghl"), converter.Convert("سلام"));
}

TEST(PersianTextConverter, JoinsLettersAndKeepsNumbersAndLatinWordsReadable) {
    PersianTextConverter converter(Letters);
    // Shown texts are stored from left to right, so the first letter typed comes last. In the
    // second case Seen takes its initial form, Lam and Alef become one ligature, and Meem stands
    // alone because Alef doesn't join the next letter. A sign between digits stays in the number,
    // as in "1/2", but spaces part numbers, so "4 - 5" is turned around. "Hello (you_2)!" has no
    // Persian letter and keeps its order and brackets, though its digit changes.
    const struct {
        std::string typed;
        std::string shown;
    } cases[] = {
        {"", ""},
        {"سلام", "\uFEE1\uFEFC\uFEB3"},
        {"لا", "\uFEFB"},
        {"آذر", "\uFEAD\uFEAB\uFE81"}, // none of these letters joins the next one
        {"می\u200Cشد", "\uFEAA\uFEB7\u200C\uFBFD\uFEE3"},
        {"ab سلام", "\uFEE1\uFEFC\uFEB3 ab"},
        {"سلام ab cd آب", "\uFE8F\uFE81 ab cd \uFEE1\uFEFC\uFEB3"},
        {"  ab آب", "\uFE8F\uFE81   ab"},
        {"12", "١٢"},
        {"1.5", "١.٥"},
        {"۱٫۵", "١٫٥"},
        {"آب a--b --", "-- a--b \uFE8F\uFE81"},
        {"آب 1/2", "١/٢ \uFE8F\uFE81"},
        {"آب: 1.5", "١.٥ :\uFE8F\uFE81"},
        {"آب. ab", "ab .\uFE8F\uFE81"},
        {"-5", "٥-"},
        {"چه؟", "؟\uFEEA\uFB7C"},
        {"آب (ab) «آب»", "«\uFE8F\uFE81» \uFD3Eab\uFD3F \uFE8F\uFE81"},
        {"آب: 1,250", "١,٢٥٠ :\uFE8F\uFE81"},
        {"آب \"AK-47\" [M4] 4 - 5", "٥ - ٤ [M٤] \"AK-٤٧\" \uFE8F\uFE81"},
        {"آب 30%، 5% آب", "\uFE8F\uFE81 ٥% \u060C٣٠% \uFE8F\uFE81"},
        {"آب. 5 ab: 7", "٥ ab: ٧ .\uFE8F\uFE81"},
        {"محمّد", "\uFEAA\u0651\uFEE4\uFEA4\uFEE3"}, // marks part no letters
        {"معلِّم", "\uFEE2\u0651\u0650\uFEE0\uFECC\uFEE3"},
        {"مدينة 5", "٥ \uFE94\uFEE8\uFBFE\uFEAA\uFEE3"},
        {"Hello (you_2)!", "Hello (you_٢)!"},
        {"آب \U0001F600\U0001F601", "\U0001F600\U0001F601 \uFE8F\uFE81"},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(converter.Convert(typed), shown) << typed;
}

TEST(PersianTextConverter, LeavesTheOrderToACanvasThatTurnsTexts) {
    PersianTextConverter converter(Letters);
    // The canvas turns the text itself, so letters stay in the order of typing. They still get
    // their joined forms, but Lam and Alef remain two characters instead of one ligature.
    converter.rightToLeft = true;
    EXPECT_EQ(converter.Convert("سلام 12"), "\uFEB3\uFEE0\uFE8E\uFEE1 ١٢");
}

TEST(PersianTextConverter, WritesArabicInItsOwnForms) {
    // A map of its own, because the next two calls change its digits and forms. With them "(12)"
    // keeps Latin digits and plain brackets.
    const auto letters = std::make_shared<PersianCharacterMap>();
    letters->UseLatinNumerics();
    letters->UseArabicForms();
    PersianTextConverter arabic(letters);
    const struct {
        std::string typed;
        std::string shown;
    } cases[] = {
        {"في بيت", "\uFE96\uFEF4\uFE91 \uFEF2\uFED3"}, // yeh with its dots
        {"على", "\uFEF0\uFEE0\uFECB"},                 // the similar letter without dots
        {"الآن", "\uFEE5\uFEF5\uFE8D"},                // lam and any alef are drawn as one letter
        {"الأب", "\uFE8F\uFEF7\uFE8D"},
        {"الإبل", "\uFEDE\uFE91\uFEF9\uFE8D"},
        {"سلأ", "\uFEF8\uFEB3"},
        {"آب (12)", "(12) \uFE8F\uFE81"},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(arabic.Convert(typed), shown) << typed;
}

TEST(PersianTextConverter, NeedsLetters) {
    EXPECT_THROW(PersianTextConverter(nullptr), Engine::MissingArgument);
    PersianTextConverter converter(Letters);
    // A refused map leaves the earlier one in place, so the conversion below still works.
    EXPECT_THROW(converter.setCharacterMap(nullptr), Engine::MissingArgument);
    EXPECT_EQ(converter.Convert("ا"), "\uFE8D");
}

} // namespace
