// Plays each benefit that the pages of VIP and of the subscription promise, once without it and once after the purchase
// and a new start of the game.
#include "engine/math/Round.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/managers/Task.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/offers/VIPData.h"
#include "game/hud/warcards/WarcardsHudItem.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/menus/store/Memberships.h"
#include "game/menus/warcards/Reveals.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TextFormat.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;

namespace {

// Each benefit is measured by one method of the fixture, and that method is played twice on
// equally prepared players. The first time runs in another world without a purchase, and its
// result comes back as text. Then an earlier run buys the membership, checks that the promise is
// on the page and saves. The test itself opens the menu on that save and measures again. The two
// numbers are tied together by the factor and the addend that stand beside the method in the
// tables.
constexpr double Hour = 3'600;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
double Owned(CurrencyType currency) { return GameDatabase::instance()->GetCurrencyCount(currency); }
UserData& Own() { return *SaveGame::profile().player(); }

// Declared ahead because the two types need each other: a benefit holds a pointer to a method of
// the fixture, and the fixture takes the benefit as its parameter.
class Memberships;

// One row of the tables. A member is expected to get plain * times + more, where plain is what the
// same method returned without the purchase.
struct Benefit {
    const char* text; // its key
    double (Memberships::*play)();
    double times, more; // what a member gets, compared with others

    // GoogleTest finds this by argument-dependent lookup, so a failure names the text's key
    // instead of dumping the bytes of the struct.
    friend void PrintTo(const Benefit& benefit, std::ostream* out) { *out << benefit.text; }
};

class Memberships : public GameTest, public testing::WithParamInterface<Benefit> {
public:
    // Returns only the gain, so neither the cash he was prepared with nor the price of a
    // membership counts.
    double WinCash() {
        const double before = Owned(CurrencyType::Cash);
        Win();
        return Owned(CurrencyType::Cash) - before;
    }
    double WinBonusXp() {
        const int64_t before = Own().xp();
        Win();
        // The experience in timeXpReward is taken off, so the factor 1.5 is tested on the rest of
        // the gain alone.
        return static_cast<double>(Own().xp() - before - GameBoard::instance()->results.timeXpReward);
    }
    double CountDogtags() { return Dogtags::instance()->count(); }
    double WinLootBoxes() {
        for (int battle = 0; battle < GameDatabase::instance()->lootBoxBattleCount; ++battle) Win();
        return LootBoxPage::lootboxLeft();
    }
    double TakeCardsToBattle() {
        // Enough of one card for the loop below, which tries to take it once per slot of the deck.
        // What counts in the end is how many cards the battle shows.
        Warcards::instance()->GetWarcard(WarcardNames::AmmoBox)->setCount(9);
        player.Tap("Warcards");
        player.Tap("Deck");
        for (int slot = 0; slot < Warcards::DeckSlots; ++slot) player.Tap("AmmoBox/Take");
        game.OpenBattle();
        player.Wait(15);
        return static_cast<double>(Shown<WarcardsHudItem>().size());
    }
    // On three mornings.
    double GetDailyCards() {
        game.greets = true;
        double cards = 0;
        // The dialog seen at the previous look. It is null again when a morning ends, because
        // isQuiet holds only without a dialog, so the same dialog object counts anew on the next
        // day.
        const Framework::Dialog* last = nullptr;
        for (int day = 0; day < 3; ++day) {
            game.Sleep(24 * Hour);
            game.OpenMenu();
            // Not a mere question: each call claims the daily reward if it is offered, counts and
            // closes the top dialog, and holds only once nothing is open and no further greeting
            // is under way.
            const auto isQuiet = [&] {
                if (player.Sees("Daily rewards page/Claim")) player.Tap("Daily rewards page/Claim");
                Framework::Dialog* dialog = Menu().topDialog();
                // A dialog may still be on top at the next call. Comparing it with the one before
                // makes its cards count once.
                const bool isNew = std::exchange(last, dialog) != dialog;
                if (isNew && dialog == Menu().dailyVIPWarcards.get())
                    cards += std::ssize(Menu().dailyVIPWarcards->cards);
                if (dialog) dialog->Close(Framework::DialogResult::OK);
                return !dialog && !Menu().startUpDialogs->isShowingDialogs();
            };
            player.WaitUntil(isQuiet, "he has been greeted");
        }
        return cards;
    }

    // Of a weapon, a unit and its ability.
    double Upgrade() {
        // Adds up the three remaining times. If each is cut to 0.8, so is the sum, and one factor
        // can test them all.
        WeaponEntity& weapon = Weapons::instance()->primary();
        UnitEntity& unit = *Units::instance()->GetUnit(1);
        weapon.CreateUpgradeTask();
        unit.CreateUpgradeTask();
        unit.ability()->CreateUpgradeTask();
        return weapon.GetUpgradeTask()->timeLeftToComplete() + unit.GetUpgradeTask()->timeLeftToComplete() +
               unit.ability()->GetUpgradeTask()->timeLeftToComplete();
    }
    // The nine hours lie between two victories, so the result tells whether the streak outlasted
    // them. A member's is expected to be longer by one.
    double WinBeforeAndAfterANight() {
        Win();
        game.Sleep(9 * Hour);
        Win();
        return Own().winstreak();
    }
    // Uses a tag first, so that there is a next one to wait for.
    double WaitForADogtag() {
        Dogtags::instance()->Use();
        return Dogtags::instance()->TimeLeftToNextTag();
    }
    double Craft() {
        Warcards::instance()->GetWarcard(WarcardNames::AmmoBox)->setCount(3);
        player.Tap("Warcards");
        player.Tap("Crafting");
        for (int card = 0; card < 3; ++card) player.Tap("AmmoBox/Take");
        player.Tap("Craft");
        player.Wait(2);
        // Counts how often the clock had to go forward by an hour before the card could be
        // claimed. It stays 0 if the claim is there at the first look, which is what a member is
        // promised.
        double hours = 0;
        for (; !player.Sees("Claim"); ++hours) {
            player.clock.Advance(Hour);
            player.Wait(2);
        }
        return hours;
    }

protected:
    // Always the same battle.
    static void Win() {
        // Seeded before each battle and not once per test, so random numbers drawn in between
        // cannot make the battles of the two measurements differ.
        Engine::Random::Seed(1);
        GameBoard::instance()->SimulateABattle(true);
    }
    // Both measurements start from this same state. The cash and gold are there before the
    // purchase is made.
    void Open() {
        player.patience = 30;
        game.Prepare({.rank = 20, .cash = 1'000'000, .gold = 10'000});
        game.OpenMenu();
    }
};

// The test also searches this table to learn which membership to buy, so a VIP benefit must stand
// here and not below. With times 1 and more 2, 5 dogtags would become 7. With times 0, what others
// get is ignored and exactly 3 * 2 = 6 cards are expected.
constexpr Benefit VIP[] = {
    {"50PMoreWB", &Memberships::WinCash, 1.5, 0},
    {"50PMoreXP", &Memberships::WinBonusXp, 1.5, 0},
    {"2ExtDT", &Memberships::CountDogtags, 1, 2},
    {"2XLootbox", &Memberships::WinLootBoxes, 2, 0},
    {"ExtWCSlot", &Memberships::TakeCardsToBattle, 1, 1},
    {"2DalyRWCs", &Memberships::GetDailyCards, 0, 3 * 2}, // a gift may make others a VIP for a day
};
// Here most factors shorten a wait: a sum of 1,000 seconds must become 800. Two zeros mean that a
// member does not wait at all.
constexpr Benefit Subscription[] = {
    {"MemberShipHint1", &Memberships::Upgrade, 0.8, 0},
    {"MemberShipHint2", &Memberships::WinBeforeAndAfterANight, 1, 1},
    {"MemberShipHint3", &Memberships::WaitForADogtag, 0.5, 0},
    {"MemberShipHint4", &Memberships::Craft, 0, 0},
};

// GoogleTest wants unique names of letters and digits here, so the keys must stay such.
std::string NameOf(const testing::TestParamInfo<Benefit>& info) { return info.param.text; }
INSTANTIATE_TEST_SUITE_P(VIP, Memberships, testing::ValuesIn(VIP), NameOf);
INSTANTIATE_TEST_SUITE_P(Subscription, Memberships, testing::ValuesIn(Subscription), NameOf);

} // namespace

TEST_P(Memberships, KeepTheirPromises) {
    const auto& [text, play, times, more] = GetParam();
    const std::string without = game.InAnotherWorld([&] {
        Open();
        return std::to_string((this->*play)());
    });
    game.InAnEarlierRun([&] {
        Open();
        // The string_view makes the search compare characters, not the addresses of the keys.
        const bool isVIP = std::ranges::find(VIP, std::string_view(text), &Benefit::text) != std::end(VIP);
        if (isVIP) {
            EXPECT_EQ(GameDatabase::instance()->vip->benefits.size(), std::size(VIP)) << "one has no case here";
            for (const char* control : {"VIP", "VIP3/Buy", "Yes"}) player.Tap(control);
        } else {
            for (const char* control : {"Offer", "Subscription/Buy"}) player.Tap(control);
        }
        player.Wait(5);
        // For times 0.8 this is 100 - 80 = 20, the percentage by which the wait gets shorter.
        const std::string less = TextFormat::GetPercent(Engine::Round::HalfAway(100 - 100 * times)); // if it names that
        const std::string promise = Engine::NumberText::Format(Framework::Localization::GetText(text), less);
        EXPECT_TRUE(player.Sees(promise)) << promise;
        GameSaver::SaveNow(true);
        player.Wait(5);
    });
    // Open() is not called again, since it would prepare the player afresh after his purchase.
    game.OpenMenu();
    const double plain = std::stod(without);
    // The tolerance lets a rounded reward pass: 101 * 1.5 is 151.5, so both 151 and 152 are
    // accepted.
    EXPECT_NEAR((this->*play)(), plain * times + more, 0.5) << "without it " << plain;
}

} // namespace Olvex::Testing
