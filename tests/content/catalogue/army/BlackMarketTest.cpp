// Tests the black market: its stock, its opening times and its end.
#include "game/database/offers/BlackMarket.h"

#include "framework/core/UniversalTime.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;
using Engine::DateTime;
using Engine::TimeSpan;
using Olvex::Framework::UniversalTime;

namespace {

// Checks when the black market restocks, what it offers at which price, how long it stays open and
// which offers it drops. Its start time and its offers lie in the profile, where the tests write
// them directly; hoursToStart and InHours convert between the stored number and hours from now.
// Restocking by date is tested through a restart, the other rules by calling the market itself.
// Offers are drawn at random, so those tests repeat the draw and check sets or shares. NoDate is a
// number too large to be a date.
constexpr int64_t NoDate = INT64_MAX / 2;

class BlackMarketTest : public Army {
protected:
    static BlackMarket& market() { return *BlackMarket::instance(); }

    static double hoursToStart() {
        return (DateTime::FromBinary(profile().blackMarketStartTime()) - UniversalTime::now()).totalHours();
    }
    static int64_t InHours(double hours) { return (UniversalTime::now() + TimeSpan::FromHours(hours)).toBinary(); }

    static BlackMarketOffer OfferOf(int databaseId) {
        BlackMarketOffer offer;
        offer.id = databaseId;
        return offer;
    }
};

} // namespace

TEST_F(BlackMarketTest, RestocksOnlyWhenTheGameStartsAndItIsDue) {
    Play(2);
    EXPECT_NEAR(hoursToStart(), 48, 0.01) << "a new player has to wait";

    SetRank(70); // nothing is locked, so the market had nothing to offer and closed a day ago
    // Negative hours mean that the market opened in the past. A start too far ahead is brought
    // back to the 48 hours of a new player and the offers stay. A number that is no date becomes a
    // start 3 hours ago, which is just the time the market stays open, so it has closed and its
    // offers are gone.
    const struct {
        const char* what;
        int64_t start;
        double hoursAfterwards;
        bool keepsOffers;
    } cases[] = {
        {"not due", InHours(-35.9), -35.9, true},
        {"due", InHours(-47.1), -24, false},
        {"the clock has jumped back", InHours(200), 48, true},
        {"no date", NoDate, -3, false},
        {"the last date there is", DateTime::Max.toBinary(), 48, true},
    };
    for (const auto& each : cases) {
        profile().blackMarketStartTime = each.start;
        profile().blackItems = std::vector{OfferOf(unit(6).id)};
        Play(2);
        // The start must not move while the game runs, so a change seen after the restart comes
        // from starting the game.
        EXPECT_EQ(profile().blackMarketStartTime(), each.start) << "while the game runs";
        Restart();
        Play(2);
        EXPECT_NEAR(hoursToStart(), each.hoursAfterwards, 0.02) << each.what;
        EXPECT_EQ(!profile().blackItems().empty(), each.keepsOffers) << each.what;
    }
}

TEST_F(BlackMarketTest, OffersWhatIsSoldForGoldAndOpensNext) {
    SetRank(10);
    weapon(22).Add(1);
    std::set<int> offeredUnits, offeredWeapons, weaponLevels;
    // With 300 draws each possible item should turn up, so the sets below show both that none is
    // missing and that none is offered wrongly. Weapon 22 belongs to the player and is not among
    // them.
    for (int i = 0; i < 300; ++i) {
        const BlackMarketOffer first = market().PickRandomUnit().value();
        const auto& offeredUnit = dynamic_cast<UnitEntity&>(*database().GetEntityInChildren(first.id()));
        offeredUnits.insert(offeredUnit.unitId);
        // The price is twice the shop's, give or take a tenth, and the 0.5 allows for rounding.
        // For 190 gold it lies between 342 and 418.
        EXPECT_NEAR(first.price(), 2 * offeredUnit.buyPrice.count, 0.2 * offeredUnit.buyPrice.count + 0.5);
        EXPECT_EQ(first.tier(), offeredUnit.baseTier);
        EXPECT_EQ(first.level(), offeredUnit.currentLevel());

        const BlackMarketOffer second = market().PickRandomWeapon().value();
        const auto& offeredWeapon = dynamic_cast<WeaponEntity&>(*database().GetEntityInChildren(second.id()));
        offeredWeapons.insert(offeredWeapon.weaponId);
        weaponLevels.insert(second.level());
        EXPECT_NEAR(second.price(), 1.8 * offeredWeapon.buyPrice.count, 0.2 * offeredWeapon.buyPrice.count + 0.5);
    }
    EXPECT_EQ(offeredUnits, (std::set{15, 22, 3}));
    EXPECT_EQ(offeredWeapons, (std::set{33, 34, 23, 63, 26}));
    EXPECT_EQ(weaponLevels, (std::set{10, 20, 30}));
}

TEST_F(BlackMarketTest, OffersNoLevelThatAWeaponDoesNotHave) {
    SetRank(67);
    const int last = weapon(10).upgrade().levelCount(); // the only weapon for gold that is still locked
    ASSERT_LT(last, 10);
    // The levels offered in the test above are 10, 20 and 30. This weapon has fewer than 10, so
    // even the smallest must be lowered to its last level.
    EXPECT_EQ(market().PickRandomWeapon().value().level(), last);
}

TEST_F(BlackMarketTest, OpensForOffersAndSometimesForTheExchangeAlone) {
    const struct {
        int rank;
        uint32_t cash;
        double share;
    } cases[] = {{10, 0, 0.91}, {70, 0, 0}, {70, 90'000'000, 0.6}, {5, 90'000'000, 0}};
    for (const auto& each : cases) {
        SetRank(each.rank);
        SetMoney(each.cash);
        int suggestions = 0;
        for (int i = 0; i < 1'000; ++i) {
            market().Restock();
            suggestions += market().hasSuggestion();
        }
        // In 1'000 tries a share of 0.6 varies with a standard deviation of about 0.015, so 0.05
        // leaves more than three of them. A share of 0 has to be met exactly, as no single opening
        // is allowed.
        EXPECT_NEAR(suggestions / 1'000.0, each.share, each.share == 0 ? 0 : 0.05) << each.rank << " " << each.cash;
    }
}

TEST_F(BlackMarketTest, ClosesAfterThreeHoursAndAtOnceWhenItsStartIsNoDate) {
    Play(2);
    SetRank(6);
    SetMoney(99'000'000);
    EXPECT_FALSE(market().hasSuggestion()) << "it opens in two days, also for the exchange";
    profile().blackItems = std::vector{OfferOf(unit(6).id)};
    profile().blackMarketStartTime = InHours(-1);
    // One of the three hours is over, which leaves two, or 7'200 seconds. Passing 7'201 below goes
    // one second beyond the end.
    EXPECT_NEAR(market().timeLeftToFinish(), 7'200, 1);
    EXPECT_TRUE(market().hasSuggestion());
    Pass(7'201);
    EXPECT_FALSE(market().hasSuggestion());
    // Closing on time leaves the offers in the profile, unlike a start that is no date, after
    // which the list is empty.
    EXPECT_EQ(profile().blackItems().size(), 1u);

    profile().blackMarketStartTime = NoDate;
    EXPECT_EQ(market().timeLeftToFinish(), 0);
    EXPECT_TRUE(profile().blackItems().empty());
}

TEST_F(BlackMarketTest, DropsWhatIsGoneOrBoughtOrSoldForLessElsewhere) {
    const int locked = unit(3).id, trained = weapon(33).id;
    std::vector<BlackMarketOffer> offers;
    // Four of the six have to go: unit 6 and weapon 10 are acquired below, 999'999 is not in the
    // database, and unit 15 is unlocked by the new rank, so the shop sells it for less. The others
    // stay in their order.
    for (const int id : {unit(6).id, weapon(10).id, 999'999, unit(15).id, locked, trained}) {
        offers.push_back(OfferOf(id));
    }
    profile().blackItems = std::move(offers);
    database().Buy(unit(6).id);
    weapon(10).Add(1);
    SetRank(unit(15).unlockRank);
    ASSERT_FALSE(weapon(33).isLocked()) << "but the shop has it without the levels";
    market().ValidateItems();
    std::vector<int> left;
    for (const BlackMarketOffer& offer : profile().blackItems()) left.push_back(offer.id());
    EXPECT_EQ(left, (std::vector{locked, trained}));
}
