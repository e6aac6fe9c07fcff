// What the game requires of the tables of weapons, units, soldiers and cards, however they are balanced.
#include "content/catalogue/Pace.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/offers/ValuePackItems.h"
#include "game/state/player/RandomPlayers.h"
#include "tests/content/catalogue/army/Army.h"

using namespace Olvex::Game;
using Olvex::Framework::Language;
using Olvex::Framework::Localization;

namespace {

// Looks at the items of the running game and checks rules that must hold however the numbers are
// balanced. All gathers the entities below the database object, ReadTexts collects their texts in
// one language, and LevelAtRank estimates how far a weapon is upgraded at a given rank. Some tests
// expect exact ids and prices, as records and the tutorial depend on them, while others go through
// ranks, weeks or random players.
class ArmyTables : public Army {
protected:
    template <class Item>
    static std::vector<Item*> All() {
        return database().object().FindAllBelow<Item>();
    }

    // All texts that the rows need, by the item to which they belong.
    static std::map<std::string, std::string> ReadTexts(Language language) {
        // The language is a shared setting and stays selected after the call. The texts are
        // therefore stored as strings of their own before the other language is chosen.
        Localization::setSelectedLanguage(language);
        std::map<std::string, std::string> texts;
        for (const WeaponEntity* each : All<WeaponEntity>()) texts["weapon " + each->object().name] = each->uiName();
        for (const UnitEntity* each : All<UnitEntity>()) {
            const std::string& name = each->object().name;
            texts["unit " + name] = each->uiName();
            texts["description of unit " + name] = each->uiDesc();
            texts["ability of " + name] = each->ability()->uiName();
            texts["description of the ability of " + name] = each->ability()->uiDesc();
            // Extra units need a name, a description and the texts of their ability, but none for
            // a category, so the loop leaves them here.
            if (each->category == UnitCategory::Extra) continue;
            texts["category of " + name] = each->uiTypeName();
            texts["description of the category of " + name] = each->uiTypeDesc();
        }
        for (const InvaderEntity* each : All<InvaderEntity>()) {
            texts["invader " + each->object().name] = each->uiName();
            texts["title of " + each->object().name] = each->uiTitle();
        }
        for (const WarcardEntity* each : All<WarcardEntity>()) {
            if (!each->isOrdinary()) continue;
            texts["card " + each->name] = each->uiName();
            texts["description of card " + each->name] = each->GetDescription();
        }
        return texts;
    }

    static int LevelAtRank(const WeaponEntity& item, int rank) {
        // The level grows evenly from 0 at the unlock rank to levelCount at rank 70, rounded down.
        // A weapon with 30 levels that opens at rank 10 has level 30 * 30 / 60 = 15 at rank 40.
        // Multiplying first keeps the integer division from losing the fraction, and the unlock
        // rank must be below 70, or the divisor is 0.
        return (rank - item.unlockRank) * item.upgrade().levelCount() / (70 - item.unlockRank);
    }
};

} // namespace

TEST_F(ArmyTables, EveryRowHasItsTextsInEnglishAndPersian) {
    const auto english = ReadTexts(Language::English);
    const auto persian = ReadTexts(Language::Persian);
    EXPECT_FALSE(english.empty());
    for (const auto& [what, text] : english) {
        EXPECT_NE(text, "") << what;
        // Both maps are built from the same items and so have the same keys; at() throws if one is
        // missing. Equal texts count as not translated, even if a word happened to be the same in
        // both languages.
        EXPECT_NE(persian.at(what), text) << what << " is not translated";
    }
}

TEST_F(ArmyTables, HaveARowForEveryIdThatRecordsStore) {
    const auto expectAll = [](const char* what, std::initializer_list<std::pair<int, int>> spans, const auto& find) {
        for (const auto& [first, last] : spans) {
            // The id is counted as an int and narrowed just for the lookup, because a uint8_t
            // would be printed as a character in the message.
            for (int id = first; id <= last; ++id) EXPECT_NE(find(static_cast<uint8_t>(id)), nullptr) << what << id;
        }
    };
    expectAll("unit ", {{1, 6}, {9, 15}, {17, 22}, {25, 30}, {33, 45}, {51, 57}},
              [](uint8_t id) { return units().GetUnit(id); });
    expectAll("weapon ", {{1, 18}, {21, 28}, {31, 38}, {41, 49}, {51, 58}, {61, 66}, {71, 77}, {91, 96}},
              [](uint8_t id) { return weapons().GetWeapon(id); });
    expectAll("soldier ", {{1, 9}, {11, 12}, {50, 57}}, [](uint8_t id) { return Soldiers::instance()->GetItem(id); });
    EXPECT_GE(cards().allCards().size(), 61u);
    EXPECT_EQ(cards().buddyCards().size(), size_t{BuddyCardEntity::MaxBuddyCard});
}

TEST_F(ArmyTables, OpenWhatTheTutorialSellsAndThenALittleAtEachRank) {
    // Comparing whole lists also makes sure that nothing else opens at these ranks.
    EXPECT_EQ(weapons().GetUnlockedByRank(2), std::vector{&weapon(51)});
    EXPECT_EQ(units().GetUnlockedByRank(3), std::vector{&unit(9)});
    EXPECT_TRUE(units().GetUnlockedByRank(2).empty() && weapons().GetUnlockedByRank(3).empty());
    EXPECT_EQ(weapon(51).buyPrice, (Price{800, CurrencyType::Cash}));
    EXPECT_EQ(unit(9).buyPrice, (Price{1'200, CurrencyType::Cash}));
    EXPECT_EQ(Profile::CreateDefaultPlayerData()->info->cash(), 800u + 1'200)
        << "both are paid with what he begins with";

    for (int rank = 1; rank <= 70; ++rank) EXPECT_LE(weapons().GetUnlockedByRank(rank).size(), 2u) << rank;
    std::map<WeaponType, int> lastRanks;
    for (const auto& each : weapons()) {
        // The value -1 marks a type that hasn't come up yet, so its first weapon may open at rank
        // 0. After that the rank must rise with each weapon of the type in the order of the list,
        // so two of one type never open together.
        const int before = lastRanks.contains(each->type) ? lastRanks[each->type] : -1;
        EXPECT_GT(each->unlockRank, before) << each->object().name;
        // A later weapon of a type may open at rank 68 at most. The first one has to come by rank
        // 12, or by rank 30 for a minigun.
        EXPECT_LE(each->unlockRank, before >= 0                         ? 68
                                    : each->type == WeaponType::Minigun ? 30
                                                                        : 12)
            << each->object().name;
        lastRanks[each->type] = each->unlockRank;
    }
}

TEST_F(ArmyTables, OpenSomethingInEachWeekUpToTheLast) {
    const Olvex::Content::PaceTable plan;
    std::map<int, size_t> opened; // how many items a typical player unlocks in each week
    for (int rank = 1; rank < 70; ++rank) {
        // Days count from 1, so day 7 gives 6 / 7 + 1 = 1 and day 8 gives 7 / 7 + 1 = 2.
        const int week = static_cast<int>(plan.At(rank).day - 1) / 7 + 1;
        // The sum creates an entry for a week even when nothing opens at the rank, and it is this
        // 0 that the check below finds.
        opened[week] += units().GetUnlockedByRank(rank).size() + weapons().GetUnlockedByRank(rank).size();
    }
    for (const auto& [week, count] : opened) EXPECT_GT(count, 0u) << "in week " << week;
}

TEST_F(ArmyTables, ARiflemanFallsToFourToSixHitsOfAnyAssaultRifle) {
    for (const auto& rifle : weapons()) {
        if (rifle->type != WeaponType::AssaultRifle) continue;
        for (int rank = rifle->unlockRank; rank <= 70; ++rank) {
            const float damage = rifle->GetInfo(LevelAtRank(*rifle, rank)).damage;
            for (const double lag : {1.0, 0.8}) { // a typical player's units have lower levels than his main weapon
                // The level follows from the rank and is cut to a whole number: at rank 50 it is
                // 50 / 0.56, so 89, and with the lag of 0.8 it is 40 / 0.56, so 71.
                const int health = unit(9).GetInfo(static_cast<int>(rank * lag / 0.56)).health;
                // The last hit counts in full even if less would do, so 500 health and 110 damage
                // make 4.5 and thus 5 hits. With the tolerance of 1, results from 4 to 6 pass.
                EXPECT_NEAR(std::ceil(static_cast<float>(health) / damage), 5, 1)
                    << rifle->object().name << " at " << rank;
            }
        }
    }
}

TEST_F(ArmyTables, ExtraUnitsTakeAfterTheirBaseKinds) {
    const UnitEntity& veteran = unit(39);
    EXPECT_EQ(veteran.category, UnitCategory::Extra);
    // The category just says that the unit is an extra one, so the kind it is based on has to be
    // read from subCategory.
    EXPECT_EQ(veteran.subCategory, UnitCategory::Rusher);
    EXPECT_EQ(veteran.energyCost, 0);
    EXPECT_EQ(veteran.minHealth(), 525);
    EXPECT_EQ(unit(41).minHealth(), 450) << "of another extra one";
    EXPECT_TRUE(unit(42).isVehicle && unit(42).isMechanical);
    EXPECT_EQ(unit(42).upgradeMode(), UpgradeModeName::Upgrade);
}

TEST_F(ArmyTables, TheValuePackHasItemsThatNothingElseGives) {
    const ValuePackEntity& pack = *ValuePackEntity::instance();
    const auto packWeapons = All<ValuePackWeaponEntity>();
    ASSERT_EQ(packWeapons.size(), 1u);
    // The rank that opens the pack is set first, so that the character and the weapon are out of
    // reach because they belong to the pack and not because the player's rank is too low.
    SetRank(pack.unlockRank);
    EXPECT_TRUE(pack.unlockingCharacter->isLocked());
    EXPECT_FALSE(packWeapons[0]->isBought());
    EXPECT_FALSE(database().CanBuy(packWeapons[0]->buyPrice));
    for (const LootState& state : Soldiers::instance()->GetStates()) {
        EXPECT_GT(Soldiers::instance()->GetItem(state.id())->parts(), 0) << "soldier " << int{state.id()};
    }
}

TEST_F(ArmyTables, DressRandomPlayers) {
    const auto catalogue = RandomPlayers::Catalogue::OfTheGame();
    // A bad choice would turn up only by chance, so a hundred players are drawn.
    for (int i = 0; i < 100; ++i) {
        const auto user = RandomPlayers::CreateRandomUser(catalogue, nullptr);
        const MultipartEntity* soldier = Soldiers::instance()->GetItem(user->selectedCharacter());
        // The soldier is used at once, so a missing one must end the test here. The braces around
        // the id turn it into an int, which is printed as a number.
        ASSERT_TRUE(soldier && !soldier->onlyUseByAI) << int{user->selectedCharacter()};
        EXPECT_NE(Helmets::instance()->GetItem(user->selectedHelmet()), nullptr);
        EXPECT_EQ(user->explosiveWeapon(), 51);
        EXPECT_EQ(user->info->glasses().size(), 3u);
    }
}
