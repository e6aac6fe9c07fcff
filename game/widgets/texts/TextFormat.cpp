/*
 * Turns game values into localized texts for display. Most functions fetch a format or word for
 * the selected language and insert the converted number through Filled, or place it next to the
 * word through Beside. Word order, colon and decimal sign depend on the language at the time of
 * the call, so a stored result must be built again after a language change.
 */
#include "game/widgets/texts/TextFormat.h"

#include "engine/math/Color.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/text/Texts.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Game::TextFormat {

namespace {

// NameOf uses the numeric CurrencyType as the index, so the order here must match that enum.
constexpr std::string_view CurrencyNames[] = {"Cash", "Gold", "Reputation", "Loyalty", "ValuePack", "None"};

// Texts are stored in the order in which they are drawn, from left to right.
std::string Beside(const std::string& word, int number, bool numberOnTheLeft) {
    // For level 5 this gives "Level 5", or the number first and then the word if numberOnTheLeft
    // is set.
    return numberOnTheLeft ? Format::Convert(number) + " " + word : word + " " + Format::Convert(number);
}

std::string Filled(const std::string& format, int number) {
    return NumberText::Format(format, Format::Convert(number));
}

} // namespace

std::string GetUnlockAtRank(int unlockRank) {
    // Drops the "#" of Highlight, so the localized format has to supply it before the colour's
    // placeholder.
    return NumberText::Format(Texts::UnlockAtRankFormat(), Highlight.substr(1), Format::Convert(unlockRank));
}

std::string GetUnlockAtTier(int unlockTier) { return Filled(Texts::UnlockAtTierFormat(), unlockTier); }
std::string GetRank(int rank) { return Filled(Texts::RankFormat(), rank); }
std::string GetTier(int tier) { return Beside(Texts::Tier(), tier, Localization::isRightToLeft()); }
std::string GetLevel(int level) { return Beside(Texts::Level(), level, Localization::isRightToLeft()); }
std::string GetShortLevel(int level) { return Filled(Texts::ShortLevelFormat(), level); }
// Ids rise while division numbers fall: id 8 gives 9 - 8 = 1, and id 1 gives 8.
std::string GetDivision(int id) { return Beside(Texts::Division(), 9 - id, Localization::isRightToLeft()); }
std::string GetOrder(int order) { return Format::Convert(order); }
std::string GetPercent(int percent) { return Filled(Localization::GetText("PercentFormat"), percent); }
std::string GetDay(int day) { return Filled(Localization::GetText("DayFormat"), day); }
std::string GetDays(int days) { return Filled(Localization::GetText("DaysFormat"), days); }

std::string GetHours(int hours) {
    // Only exactly 1 takes the singular; 0 takes the plural format.
    return Filled(Localization::GetText(hours == 1 ? "HourFormat" : "HoursFormat"), hours);
}

std::string GetWarcardType(WarcardType type) {
    switch (type) {
        case WarcardType::Bronze:
            return Texts::Bronze();
        case WarcardType::Silver:
            return Texts::Silver();
        case WarcardType::Gold:
            return Texts::GoldenWC();
        case WarcardType::Buddy:
            return Texts::Buddy();
        default:
            return "";
    }
}

std::string InReadingOrder(const std::string& first, const std::string& second) {
    return Localization::isRightToLeft() ? second + " " + first : first + " " + second;
}

std::string WithColon(const std::string& name, const std::string& value) {
    // The parts are stored from left to right, so for right-to-left languages the value comes
    // first and the colon stands directly before the name.
    if (Localization::isRightToLeft()) return value + " :" + name;
    const bool isFrench = Localization::selectedLanguage() == Framework::Language::French;
    // French puts a space before the colon. The no-break space keeps a line from starting with the
    // colon.
    return name + (isFrench ? "\u00A0: " : ": ") + value;
}

std::string GetCurrency(CurrencyType currency) {
    // The key is built from the name, for example "Gold_Currency". An invalid currency leads to
    // the key "_Currency".
    return Localization::GetText(std::string(NameOf(currency)) + "_Currency");
}

std::string_view NameOf(CurrencyType currency) {
    const auto index = static_cast<size_t>(currency);
    // A negative value becomes huge when cast to size_t, so this one comparison rejects values on
    // both sides of the table.
    return index < std::size(CurrencyNames) ? CurrencyNames[index] : "";
}

std::string ColoredText(const Color& textColor, std::string_view text) {
    return Format::FormatColored(text, textColor);
}

std::string WithSlash(float value) {
    const std::string text = Format::Convert(value, "F2");
    return Localization::selectedLanguage() == Language::Persian ? ReplaceAll(text, ".", "/") : text;
}

} // namespace Olvex::Game::TextFormat
