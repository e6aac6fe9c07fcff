/*
 * Watches the player's money and throws if an amount has changed without a screen telling of it.
 * After each frame the cash and gold he owns are compared with the last amounts, and a change that
 * matches no number seen shortly before waits in a list. Every few frames in the menus, the
 * numbers on the legible labels are collected, and changes that they explain leave the list. What
 * still waits when Settle is called is the fault.
 */
#include "tests/life/Purse.h"

#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/Sight.h"

namespace Olvex::Life {

using namespace Game;

namespace {

constexpr int FramesBetweenLooks = 5;

// Seconds.
constexpr double Remembered = 20;    // for how long a price on a button is remembered
constexpr double LongestDelay = 120; // until a battle's reward has to be shown

double Now() { return Engine::Time::exactRealNow(); }

// Finds all numbers, in "+1,250" or "3 / 5" as well as within sentences.
std::vector<int64_t> NumbersIn(const std::string& text) {
    // A comma goes on with a number and anything else ends it: "+1,250" gives 1250, "3 / 5" gives
    // 3 and 5.
    std::vector<int64_t> numbers;
    bool isInside = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isDigit = text[i] >= '0' && text[i] <= '9';
        if (isDigit && !isInside) numbers.push_back(0);
        if (isDigit) numbers.back() = numbers.back() * 10 + (text[i] - '0');
        isInside = isDigit || (isInside && text[i] == ',');
    }
    return numbers;
}

std::string Place() {
    const GameMainMenu* menu = GameMainMenu::instance();
    if (menu && menu->topDialog()) return menu->topDialog()->object().name;
    if (menu && menu->topPage()) return menu->topPage()->object().name;
    return Engine::Scenes::active().name();
}

} // namespace

void Purse::Watch() {
    if (!GameDatabase::instance() || !SaveGame::myInstance() || !SaveGame::myInstance()->isDatabaseLoaded()) return;
    if (Engine::Scenes::active().name() == "InitGame") return; // what he has won on another device is still to come
    for (const CurrencyType currency : {CurrencyType::Cash, CurrencyType::Gold}) Note(currency);
    if (GameMainMenu::instance() && ++frames_ % FramesBetweenLooks == 0) ReadScreen();
}

void Purse::Note(CurrencyType currency) {
    const auto index = static_cast<size_t>(currency);
    const int64_t owned = GameDatabase::instance()->GetCurrencyCount(currency);
    // Takes over the new amount at once, so each change is met in one frame only.
    const int64_t change = owned - std::exchange(owned_[index], owned);
    if (change == 0) return;
    if (change > 0 && currency == CurrencyType::Cash) cashEarned_[Place()] += change;
    // Spending 50 is a change of -50, but the button said 50 before the tap; hence the absolute
    // value and the look back.
    const auto seen = numbers_.find(std::abs(change));
    if (seen != numbers_.end() && seen->second > Now() - Remembered) return;
    unshown_.push_back({currency, change, Now(), Place()});
}

// "×2" beside an amount means that a VIP gets twice as much. A skirmish pays all rewards at once, and two of them may
// be cash.
void Purse::ReadScreen() {
    std::vector<int64_t> sums;
    bool mayDouble = false;
    for (const Engine::Label* label : Testing::Shown<Engine::Label>()) {
        if (!Testing::IsLegible(*label)) continue;
        const std::string text = Testing::TextOf(*label);
        mayDouble |= text == "×2";
        std::ranges::copy(NumbersIn(text), std::back_inserter(sums));
    }
    const size_t shown = sums.size();
    // Rewards of 30 and 70 paid together also explain a change of 100. The loop keeps to the
    // labels' own numbers, though the sums are added to the same list.
    for (size_t i = 0; i < shown && Place() == "Skirmish page"; ++i) {
        for (size_t j = 0; j < i; ++j) sums.push_back(sums[i] + sums[j]);
    }
    for (const int64_t sum : sums) {
        numbers_[sum] = Now();
        if (mayDouble) numbers_[2 * sum] = Now();
    }
    // Only a look after the change counts here, since Note has already tried the earlier ones.
    std::erase_if(unshown_, [&](const Change& change) {
        const auto seen = numbers_.find(std::abs(change.amount));
        return seen != numbers_.end() && seen->second > change.time && seen->second < change.time + LongestDelay;
    });
}

void Purse::Settle() {
    if (unshown_.empty()) return;
    std::string text = "Money that no screen has told of:";
    for (const Change& change : unshown_) {
        text += "\n  " + std::to_string(change.amount) + (change.currency == CurrencyType::Cash ? " cash" : " gold") +
                ", on " + change.place;
    }
    throw std::runtime_error(text);
}

} // namespace Olvex::Life
