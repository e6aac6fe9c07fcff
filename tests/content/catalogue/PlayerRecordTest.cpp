// Tests that everything the player owns is written into his record and read from it again.
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/Task.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/achievements/AchievementEntity.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "tests/content/catalogue/Holdings.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;

namespace {

// Gives a new player holdings of many kinds, turns him into a record such as a web service would
// return, and checks what a device holds after taking that record over. BecomeAVeteran builds the
// state, Uploaded saves it and copies it through the binary format, and Adopt hands the copy to
// SaveGame. Holdings() puts what is owned into a text, so that two moments can be compared with
// one string comparison. The entities are singletons shared by these steps, so a test takes its
// record and its text before it restarts the game or changes the player.
class PlayerRecordTest : public NewPlayer {
protected:
    static UnitEntity& rifleman() { return *Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier); }
    static WeaponEntity& rifle() { return *Weapons::instance()->GetWeapon(2); }

    // Gives the player something of every kind, also a unit ahead of its rank, and starts an upgrade of each kind.
    void BecomeAVeteran() {
        // BuyArmy asserts that the robot is still locked at this rank, so a rank high enough to
        // unlock it would fail there. The upgrade tasks started later are paid for from the money
        // set here.
        SetRank(50);
        SetMoney(1'000'000, 40);
        profile().assignmentPoints = 12;
        BuyArmy();
        Dress();
        TakeOffers();

        const Warcards::Cards& cards = Warcards::instance()->GetCards(WarcardType::Silver);
        cards[0]->Add(3);
        Warcards::instance()->SetDeckSlot(1, cards[0]->cardNumber());
        BuddyCardEntity& mate = *Warcards::instance()->buddyCards()[2]; // in the deck, so its count is 0
        mate.setUserId("mate");
        Warcards::instance()->SetDeckBuddycard(mate.cardNumber());
        AchievementEntity& achievement = **Achievements::instance()->begin();
        // The count is set on the achievement itself and the level on its upgrade in the database,
        // so both places have to find their way into the record.
        achievement.setCount(2);
        database().SetUpgradeLevel(achievement.upgrade().id, 1);
        AssignmentEntity& assignment = *Assignments::instance()->GetActive(0);
        assignment.setCount(5);
        assignment.setLevel(2);
        Assignments::instance()->AddClaimedSlot(1);
        UseTickets();
        Remember();
    }

    // The next one of each comes a little later than the last.
    static void UseTickets() {
        Dogtags::instance()->SetCount(2);
        InvasionDogtags::instance()->SetCount(1);
        Skirmishes::instance()->SetCount(3);
        // One reading of the clock serves all three fields, and the counter rises before it is
        // used, so they lie exactly one, two and three minutes back. As the values differ, a
        // mix-up of two fields can't go unseen when they are compared.
        const auto now = Olvex::Framework::UniversalTime::now();
        int minutes = 0;
        for (auto* due : {&profile().nextDogtagTimeL, &profile().nextInvasionDogtagTimeL, &profile().nextSkirmishTimeL})
            *due = (now - Engine::TimeSpan::FromMinutes(++minutes)).toBinary();
        Dogtags::instance()->CreateTask();
        InvasionDogtags::instance()->CreateTask();
        Skirmishes::instance()->CreateTask();
    }

    // What only this device knows.
    static void Remember() {
        const int64_t yesterday = (Olvex::Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(1)).toBinary();
        for (auto* time : {&profile().lastChangeNameL, &profile().lastUpdateActivityTimeL, &profile().winstreakTimeL})
            *time = yesterday;
        profile().AddDamagePower(48, 15);
        profile().extraSmartFactor = 0.3f;
        profile().continuousDR = false;
        PrefsData::originalPlayerName = "Kaveh";
        // Two offers with nothing filled in are enough to tell a stocked list from an empty one.
        profile().blackItems = std::vector<BlackMarketOffer>(2);
        // The missions have to be generated before the next line finishes one, because front() of
        // an empty list is undefined.
        MissionGenerator::RegenerateMissions(profile().dailyMissions);
        profile().dailyMissions.soloMissions().front()->state = DailyMissionState::Finished;
    }

    static void BuyArmy() {
        const UnitEntity& robot = *Units::instance()->GetUnit(UnitNames::ShooterRobot);
        // When this assertion fails it leaves only this function; BecomeAVeteran goes on with an
        // army that wasn't bought.
        ASSERT_TRUE(robot.isLocked());
        database().Buy(robot.id);
        // The level is counted from the ability's present one, so it lies three steps higher
        // wherever the table lets it begin.
        database().SetUpgradeLevel(robot.ability()->upgrade().id, robot.ability()->currentLevel() + 3);

        database().Buy(rifleman().id);
        rifleman().setCount(4);
        rifleman().setMaterialIndex(1);
        database().SetUpgradeLevel(rifleman().upgrade().id, 17);
        database().SetUpgradeLevel(rifleman().ability()->upgrade().id, 3);
        rifle().Add(1);
        rifle().Equip();
        database().SetUpgradeLevel(rifle().upgrade().id, 21);
        database().ValidateActiveUnits();

        // The upgrades start last, so that they build on the levels set above. The rifle's leads
        // from 21 to 22, which BringsEverythingToAnEmptyDevice relies on when it finishes the
        // task.
        rifleman().CreateUpgradeTask();
        rifleman().ability()->CreateUpgradeTask();
        rifle().CreateUpgradeTask();
    }

    static void Dress() {
        for (MultipartEntity* item : {Soldiers::instance()->GetItem(2), Helmets::instance()->GetItem(4),
                                      Glasses::instance()->GetItem(1), Accessories::instance()->GetItem(3)}) {
            // The count goes one beyond the number of parts, to 6 for an item of 5, so that the
            // item is complete when it is put on and the surplus part has to be carried over as
            // well.
            item->setCount(item->parts() + 1);
            item->Equip();
        }
    }

    void TakeOffers() {
        // The menu is open during the purchase because a pack that is bought without one, and
        // below its rank, stays waiting for its gold, as LosesNothingOfAValuePackThatCameEarly
        // shows.
        OpenMenu();
        ValuePackEntity::instance()->OnBought();
        CloseMenu();
        SubscriptionCardEntity::instance()->Bought();
        PiggyBankEntity::instance()->Bought(true);
        PiggyBankEntity::instance()->AddGold(INT32_MAX);
        DailyGoldEntity::instance()->Bought();
        // A day passes between buying and claiming, so that the claim isn't made on the day of the
        // purchase and the record has to carry both.
        PassDays(1);
        DailyGoldEntity::instance()->Claim();
    }

    // The record as the web service would store it and send it back.
    static std::shared_ptr<UserData> Uploaded() {
        // Saving first brings the present state of the entities into player() and info(), which
        // are what is copied below. Without it the record would show the state of an earlier save.
        Save();
        const auto copy = UserData::CreateUserData();
        copy->info = UserInfo::CreateUserInfo();
        // Going through bytes loses what the format doesn't carry, and the copy shares no object
        // with the living player, so later changes on this device can't reach the record. The info
        // is a block of its own and is loaded separately.
        SaveUtil::LoadFromBinaryContent(SaveUtil::SaveToBinaryContent(player()), *copy);
        SaveUtil::LoadFromBinaryContent(SaveUtil::SaveToBinaryContent(info()), *copy->info);
        // One version more than the player's own marks the record as newer than what this device
        // has.
        copy->serverVersion = player().serverVersion() + 1;
        return copy;
    }
    static void Adopt(const std::shared_ptr<UserData>& record) { SaveGame::myInstance()->LoadPlayerData(record); }
};

} // namespace

TEST_F(PlayerRecordTest, ShowsOthersWhatThePlayerHasReached) {
    BecomeAVeteran();
    // The favourites come from the use counts, so one unit and one weapon get three uses each. The
    // ids expected below, 9 and 2, are those of the rifleman and the rifle.
    rifleman().setUseCount(3);
    rifle().setUseCount(3);
    const auto record = Uploaded();
    EXPECT_EQ(record->rank(), 50);
    EXPECT_EQ(record->handGunWeapon(), 91);
    // The powers are compared with what the running game calculates, so new numbers in the tables
    // don't break the test.
    EXPECT_EQ(record->allPower(), AllPower());
    const Statistics& stats = record->info->stats;
    EXPECT_EQ(stats.unitsPower(), Units::instance()->currentPower());
    EXPECT_EQ(stats.weaponsPower(), Weapons::instance()->currentPower());
    EXPECT_EQ(stats.favoriteUnit(), 9);
    EXPECT_EQ(stats.favoriteWeapon(), 2);
}

TEST_F(PlayerRecordTest, BringsEverythingToAnEmptyDevice) {
    BecomeAVeteran();
    const auto record = Uploaded();
    const std::string holdings = Holdings();
    RestartOnAnEmptyDevice();
    // This shows that the device really starts empty; otherwise leftovers of the first one could
    // make the comparison below succeed.
    EXPECT_EQ(std::pair(cash(), gold()), std::pair(2'000u, 30u)) << "so a new player begins";
    Adopt(record);
    EXPECT_EQ(Holdings(), holdings);
    // The second comparison follows a restart, so what was adopted must also have reached the save
    // of this device and not just the entities in memory.
    Restart();
    EXPECT_EQ(Holdings(), holdings);

    const uint32_t before = cash();
    rifle().GetUpgradeTask()->FinishNow();
    EXPECT_EQ(rifle().currentLevel(), 22);
    EXPECT_EQ(cash(), before) << "it was paid for on the first device";
}

TEST_F(PlayerRecordTest, ReplacesAnEconomyThatCantBeRead) {
    BecomeAVeteran();
    const std::string holdings = Holdings();
    Save();
    database().object().Destroy(); // so that the next save doesn't overwrite the damaged data
    // A destroyed object goes when a frame runs. A frame of 0 seconds does this without letting
    // time pass.
    Engine::World::Current().RunFrame(0);
    // The text is cut off after 200 characters, so it is there but can't be read to its end; an
    // empty one might pass for that of a new player. What the player owns must then come back from
    // the rest of his saved data.
    profile().database = profile().database().substr(0, 200);
    expectsExceptions = true;
    Restart();
    EXPECT_EQ(Holdings(), holdings);
}

TEST_F(PlayerRecordTest, TakesThePlaceOfWhatWentOnHere) {
    // Gold that is booked as a purchase counts as transferable too, so the record carries 50 both
    // as gold and as transferGold.
    database().AddCurrency(CurrencyType::Gold, 50, GameDatabase::CurrencyChangeType::Purchase);
    const auto record = Uploaded();
    // From here on the device goes its own way, with more money, a running upgrade, refilled
    // tickets and a card in the deck. The record knows none of this, so adopting it must remove
    // each of them and not merge the two states.
    SetMoney(10'000, 900);
    Weapons::instance()->primary().CreateUpgradeTask();
    Skirmishes::instance()->RefillAll();
    Warcards::instance()->SetDeckSlot(0, Warcards::instance()->GetCards(WarcardType::Silver)[0]->cardNumber());

    Adopt(record);
    EXPECT_FALSE(Warcards::instance()->hasAnyCardInDeck());
    EXPECT_EQ(cash(), 0u);
    EXPECT_EQ(gold(), 50u);
    EXPECT_EQ(info().transferGold(), 50);
    EXPECT_EQ(WeaponEntity::GetUpgradeTasksCount(), 0);
    EXPECT_EQ(Skirmishes::instance()->count(), 0);
}

// His other device still has the earlier version.
TEST_F(PlayerRecordTest, LeavesWhatItDoesNotTellOf) {
    BecomeAVeteran();
    const auto record = Uploaded();
    UserInfo& info = *record->info;
    // An empty field means that the record says nothing about it, not that it was cleared, so the
    // material and the typed name of this device have to stay.
    info.memory = info.typedName = "";
    info.skins = std::vector<uint8_t>();
    Adopt(record);
    EXPECT_EQ(rifleman().materialIndex(), 1);
    EXPECT_EQ(PrefsData::originalPlayerName(), "Kaveh");

    const auto renamed = Uploaded();
    renamed->info->typedName = "";
    // The typed name is empty again, but now the player name has changed as well. In this case the
    // old typed name must not be kept.
    renamed->playerName = "Sara";
    Adopt(renamed);
    EXPECT_EQ(PrefsData::originalPlayerName(), "") << "it belongs to the former name";
}

TEST_F(PlayerRecordTest, LosesNothingOfAValuePackThatCameEarly) {
    // The pack is looked up anew at each use, as a pointer kept across the restart below could
    // belong to the game that has ended.
    const auto pack = [] { return ValuePackEntity::instance(); };
    // This record is from before the purchase and is kept for the last part of the test.
    const auto unpaid = Uploaded();
    pack()->OnBought(); // below the required rank, and without a menu
    Adopt(Uploaded());
    EXPECT_TRUE(pack()->needApplyBought()) << "its gold is still due";

    const auto paid = Uploaded();
    RestartOnAnEmptyDevice();
    Adopt(paid);
    SetRank(pack()->unlockRank);
    EXPECT_TRUE(pack()->isBought());
    EXPECT_FALSE(pack()->needApplyBought()) << "or each device would pay it";

    // A version above that of the paid record lets the older state win, and the purchase has to
    // disappear with it.
    unpaid->serverVersion = paid->serverVersion() + 1;
    Adopt(unpaid);
    SetRank(pack()->unlockRank);
    EXPECT_FALSE(pack()->isBought());
}

TEST_F(PlayerRecordTest, CarriesEachUpgradeOnceAndNoOtherTask) {
    SetMoney(10'000);
    Weapons::instance()->primary().CreateUpgradeTask();
    // Using a dogtag starts a wait for the next one. That task must stay out of the record, which
    // is why just one is expected below.
    Dogtags::instance()->Use();
    const auto record = Uploaded();
    auto& tasks = record->info->tasks.Edit();
    ASSERT_EQ(tasks.size(), 1u);
    EXPECT_EQ(tasks[0]->name(), "UW");

    // The largest number can't be read as a date. The duplicate added next points to the same
    // object, so it has this start as well.
    tasks[0]->startTime = INT64_MAX;
    // The list now has four entries: the upgrade, the same upgrade again, a null pointer and a
    // task without a name. One upgrade may come of them.
    tasks.insert(tasks.end(), {std::shared_ptr(tasks[0]), nullptr, std::make_shared<TaskData>()});
    // Three seconds pass so that the moment of adopting differs from the one in which the upgrade
    // began; otherwise the check of the start time couldn't tell them apart.
    Pass(3);
    Adopt(record);
    EXPECT_EQ(WeaponEntity::GetUpgradeTasksCount(), 1);
    EXPECT_EQ(WeaponEntity::GetActiveUpgradeTask()->startTime(), device.utc) << "its start was no date";
    EXPECT_TRUE(database().GetTasksByName("").empty());
}

TEST_F(PlayerRecordTest, StoresMoreThanAByteHoldsAsItsMost) {
    // Cut down to a byte, 256 would become 0 and the 300 below would become 44, so a player with
    // much would lose nearly everything. Both have to arrive as 255.
    Helmets::instance()->GetItem(1)->setCount(256);
    profile().assignmentPoints = 300;
    const auto record = Uploaded();
    RestartOnAnEmptyDevice();
    Adopt(record);
    EXPECT_EQ(Helmets::instance()->GetItem(1)->count(), 255);
    EXPECT_EQ(profile().assignmentPoints(), 255);
}

TEST_F(PlayerRecordTest, IsFilledAsFarAsPossibleWhenAStepFails) {
    Helmets::instance()->object().Destroy();
    Engine::World::Current().RunFrame(0);
    // The dogtags are set after the helmets are gone, so their count can reach the record only if
    // saving goes on past the step that fails.
    Dogtags::instance()->SetCount(1);
    expectsExceptions = true;
    EXPECT_EQ(Uploaded()->info->dogtags(), 1);
    // Message and stack are searched as one text, since the name of the failed step may stand in
    // either.
    EXPECT_TRUE(std::ranges::any_of(Engine::Log::recent(), [](const Engine::LogEntry& entry) {
        return (entry.message + entry.stack).find("saving the parts") != std::string::npos;
    }));
}
