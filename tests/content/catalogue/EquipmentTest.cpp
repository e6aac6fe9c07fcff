// Tests helmets, glasses, accessories and soldiers: their parts, loot boxes and lists.
#include "game/database/equipment/Equipment.h"

#include "framework/text/Localization.h"
#include "game/database/army/Soldiers.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Olvex::Framework::Localization;

namespace {

// Checks how parts unlock equipment, how it is worn and listed, and which items the loot boxes
// favour. The tests set part counts on the shared containers and read the effects back through the
// same containers or the player's data. Shares turns random draws into frequencies, which are
// compared with expected fractions, and Complete removes a container's missing parts so that only
// spares or other groups matter.
class EquipmentTest : public NewPlayer {
protected:
    static MultipartEntity& helmet(int id) { return *Helmets::instance()->GetItem(id); }
    static MultipartEntity& glasses(int id) { return *Glasses::instance()->GetItem(id); }
    static MultipartEntity& accessory(int id) { return *Accessories::instance()->GetItem(id); }

    static void Complete(const MultipartEntityContainer& container) {
        // Sets exactly the number needed, so no item has a spare part afterwards.
        for (const auto& item : container) item->setCount(item->parts());
    }

    // Reverses equal items first, to test that the sorting doesn't change their order.
    static std::vector<int> Listed(const MultipartEntityContainer& container) {
        MultipartEntityContainer::Items list(container.begin(), container.end());
        std::ranges::reverse(list);
        std::ranges::stable_sort(list, MultipartEntityComparer());
        std::vector<int> ids;
        for (const auto& item : list) ids.push_back(item->localId);
        return ids;
    }

    // The share of all draws that each item gets.
    template <class Source>
    static std::map<const MultipartEntity*, double> Shares(const Source& source) {
        // With 10,000 draws the standard error of a share is at most 0.005, so the tolerance of
        // 0.015 in the tests is three times that.
        constexpr int Draws = 10'000;
        std::map<const MultipartEntity*, double> shares;
        for (int i = 0; i < Draws; ++i) shares[source.GetLootbox()] += 1.0 / Draws;
        return shares;
    }
};

} // namespace

TEST_F(EquipmentTest, HasAnItemForEachText) {
    const std::tuple<const MultipartEntityContainer*, std::string, int> groups[] = {
        {Helmets::instance(), "HM_", 11}, {Glasses::instance(), "GL_", 4}, {Accessories::instance(), "AC_", 11}};
    for (const auto& [container, prefix, count] : groups) {
        EXPECT_EQ(container->numberOfEntities(), count);
        EXPECT_EQ(container->numberOfUnlockedEntities(), 1) << "the empty item";
        EXPECT_TRUE(container->GetFirst()->isEquipped());
        for (const auto& item : *container) {
            EXPECT_NE(Localization::GetText(prefix + item->object().name, Localization::ItemTexts), "");
        }
    }
}

TEST_F(EquipmentTest, AnItemIsUnlockedByItsParts) {
    EXPECT_EQ(helmet(8).parts(), 14);
    EXPECT_EQ(accessory(9).parts(), 16) << "of the same type";

    const Glasses& all = *Glasses::instance(); // they consist of 2, 6 and 14 parts
    glasses(2).setCount(5);
    EXPECT_TRUE(glasses(2).isLocked());
    EXPECT_EQ(glasses(2).duplicateCount(), -1);
    // The three glasses need 2 + 6 + 14 = 22 parts. Five are there, so 17 are missing, but none
    // counts as gained while its item is locked.
    EXPECT_EQ(all.numberOfUnlockedLootparts(), 17);
    EXPECT_EQ(all.numberOfGainedParts(), 0);

    glasses(2).Add(1);
    EXPECT_FALSE(glasses(2).isLocked());
    glasses(2).Add(2);
    // The sixth part completes the item and leaves 22 - 6 = 16 missing. The two spares don't lower
    // this number, but they do count as gained: 6 + 2 = 8.
    EXPECT_EQ(all.numberOfUnlockedLootparts(), 16);
    EXPECT_EQ(all.numberOfGainedParts(), 8);
}

TEST_F(EquipmentTest, ThreeAccessoriesAreWornAtOnce) {
    for (const int id : {1, 2, 3, 5}) accessory(id).Equip();
    EXPECT_EQ(Accessories::instance()->equippedItem1(), &accessory(1));
    // Accessories 2 and 5 share a slot, so the later one has replaced the earlier.
    EXPECT_EQ(Accessories::instance()->equippedItem2(), &accessory(5));
    EXPECT_EQ(Accessories::instance()->equippedItem3(), &accessory(3));
    EXPECT_TRUE(accessory(3).isEquipped());
    EXPECT_FALSE(accessory(2).isEquipped());

    accessory(0).Equip();
    EXPECT_TRUE(accessory(0).isEquipped());
    // There are only three slots. An accessory with slot 5 ends up in the first, and the zeros in
    // the others show that the empty item had cleared them.
    accessory(2).wearingSlot = 5;
    accessory(2).Equip();
    EXPECT_EQ(player().selectedAccessory(), 2);
    EXPECT_EQ(player().selectedAccessory2() + player().selectedAccessory3(), 0);
    EXPECT_FALSE(accessory(0).isEquipped());
}

TEST_F(EquipmentTest, CheapItemsAreDrawnSoonerAndSpareOnesSeldom) {
    auto shares = Shares(*Glasses::instance());
    EXPECT_EQ(shares.size(), 3u) << "never the empty item";
    // The expected shares fit weights of 15 less the number of parts: 13, 9 and 1, with a sum of
    // 23.
    EXPECT_NEAR(shares[&glasses(1)], 13 / 23.0, 0.015);
    EXPECT_NEAR(shares[&glasses(3)], 1 / 23.0, 0.01);

    Complete(*Glasses::instance());
    glasses(2).Add(2);
    glasses(3).Add(11);
    shares = Shares(*Glasses::instance());
    // Two spares cost glasses 2 nothing compared with glasses 1, which have none. The eleven
    // spares of glasses 3 leave them the remaining ninth.
    EXPECT_NEAR(shares[&glasses(1)], 4 / 9.0, 0.015);
    EXPECT_NEAR(shares[&glasses(2)], 4 / 9.0, 0.015);
}

TEST_F(EquipmentTest, LootBoxesGoWhereMostIsMissing) {
    // Below rank 10 the draws are bent towards two soldiers, which would distort the shares.
    SetRank(10);
    for (const auto& [item, share] : Shares(database())) {
        EXPECT_FALSE(item->isValuePack() || item->onlyUseByAI || item->localId == 0) << item->object().name;
    }
    Complete(*Soldiers::instance());
    Complete(*Helmets::instance());
    Complete(*Accessories::instance());
    auto shares = Shares(database());
    // The fraction fits a weight of 22 for the missing parts of the glasses and 1 for each of the
    // three complete groups.
    EXPECT_NEAR(shares[&glasses(1)] + shares[&glasses(2)] + shares[&glasses(3)], 22 / 25.0, 0.015);

    EXPECT_EQ(GameDatabase::GetLootboxDuplicateReward(9), 9'000);
    EXPECT_EQ(GameDatabase::GetLootboxDuplicateReward(25), 10'000);
}

TEST_F(EquipmentTest, BeginnersAreHelpedToTwoSoldiersOneAfterTheOther) {
    MultipartEntity* first = Soldiers::instance()->GetItem(2);
    MultipartEntity* second = Soldiers::instance()->GetItem(11);
    SetRank(10);
    EXPECT_LT(Shares(database())[first], 0.2);
    SetRank(9);
    EXPECT_GT(Shares(database())[first], 0.4);
    // The second soldier is not favoured until the first is complete.
    EXPECT_LT(Shares(database())[second], 0.2);
    first->setCount(first->parts());
    EXPECT_GT(Shares(database())[second], 0.39);
}

TEST_F(EquipmentTest, IsListedWithWhatThePlayerHasBegunInFront) {
    helmet(9).setCount(1);
    helmet(4).setCount(6);
    // The empty item leads, then come the begun helmets 4 and 9, with six parts and one, and then
    // the untouched ones.
    EXPECT_EQ(Listed(*Helmets::instance()), (std::vector{0, 4, 9, 3, 2, 1, 5, 7, 6, 8, 10}));

    Soldiers::instance()->GetItem(2)->setCount(4); // complete
    Soldiers::instance()->GetItem(5)->setCount(1);
    EXPECT_EQ(Listed(*Soldiers::instance()), (std::vector{1, 2, 5, 11, 4, 3, 6, 12, 7, 8, 9}))
        << "the first soldier is owned without any part";
}
