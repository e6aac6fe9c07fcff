// Tests the made-up players' records.
#include "servers/web/madeup/MadeUpPlayers.h"

#include <gtest/gtest.h>

#include "content/catalogue/Catalogue.h"
#include "content/catalogue/Table.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/time/Random.h"
#include "framework/io/SaveUtil.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Database.h"
#include "servers/web/Schema.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;

namespace {

// Lets the service fill a fresh set of tables with its made-up players, then reads every record
// back into the game's own types. The tests compare these with what the game itself would
// calculate or allow.
class MadeUpPlayersTest : public testing::Test {
protected:
    MadeUpPlayersTest() {
        Engine::Log::setEcho(false);
        Olvex::Servers::Database database(Engine::Files::persistentFolder() + "/WebService.db");
        // The tables have to exist before Settle can write players into them.
        database.RunScript(Olvex::Servers::Schema);
        database.Together([&] { Olvex::Servers::MadeUpPlayers::Settle(database); });
        // The order matters: the tests take the first player for the weakest and the last for the
        // strongest.
        for (const auto& row : database.Ask("SELECT * FROM players ORDER BY number")) {
            const auto player = players.emplace_back(std::make_shared<UserData>());
            // The two records are stored in separate columns, and the second needs an object to be
            // read into.
            player->info = std::make_shared<UserInfo>();
            SaveUtil::LoadFromBinaryContent(row["data"].As<std::vector<uint8_t>>(), *player);
            SaveUtil::LoadFromBinaryContent(row["info"].As<std::vector<uint8_t>>(), *player->info);
            // The power is stored twice, in its own column and as a result of the record, and both
            // must agree.
            EXPECT_EQ(row["power"].As<int>(), player->allPower());
        }
    }
    ~MadeUpPlayersTest() override { Engine::World::Current().End(); }

    // Turns the running game's player into this one, as if the game ran on his phone.
    static void Become(const UserData& other) {
        // Clears what the previous player left behind, as the tests call this for one player after
        // another within the same running game.
        GameDatabase::instance()->ClearAllData();
        UserData& own = *SaveGame::profile().player();
        // The assignment would also replace the info, so the running game's own object is kept
        // aside and put back. The other player's units, weapons and soldiers reach the game
        // through the UpdateStates calls instead.
        const auto info = own.info;
        own = other.CloneCopy();
        own.info = info;
        Units::instance()->UpdateStates(other.info->units());
        Weapons::instance()->UpdateStates(other.info->weapons());
        Soldiers::instance()->UpdateStates(other.info->characters());
        // The game's own checks run after all states are in place. Whatever they had to change
        // would show up when the test compares the game's states with the record.
        Units::instance()->ValidateErrors();
        Units::instance()->ValidateActiveUnits();
    }

    std::vector<std::shared_ptr<UserData>> players;
};

} // namespace

// The fixture has already made all the players here, yet no database of the game exists. The
// number drawn next must be the first one that seed 0 gives; had Settle drawn even once from the
// shared generator, it would be a later one. The draw therefore has to come before Seed.
TEST_F(MadeUpPlayersTest, NeedNoGameAndLeaveItsChanceAlone) {
    EXPECT_EQ(GameDatabase::instance(), nullptr);
    EXPECT_EQ(Units::instance(), nullptr);
    const float drawn = Engine::Random::value();
    Engine::Random::Seed(0);
    EXPECT_EQ(drawn, Engine::Random::value());
}

TEST_F(MadeUpPlayersTest, KeepTheRulesOfTheGame) {
    Engine::Scenes::Register("Game", &Olvex::Content::BuildLastingObjects);
    Engine::Scenes::Load("Game");
    // One frame runs before the objects are used, with a length of zero so that no game time
    // passes.
    Engine::World::Current().RunFrame(0);
    for (const auto& player : players) {
        // Adds the player's name to every failure in this round, since the same checks run for a
        // hundred players.
        SCOPED_TRACE(player->playerName());
        Become(*player);
        const int rank = player->rank();
        EXPECT_EQ(GameDatabase::instance()->rank(), rank);
        EXPECT_EQ(AllPower(), player->allPower());
        // A selection that the game doesn't accept, for example of a locked unit, would not come
        // back unchanged.
        EXPECT_EQ(SaveGame::profile().player()->selectedUnits(), player->selectedUnits());
        EXPECT_LE(Units::instance()->GetEqiuppedMechanicalCount(), Units::MaxActiveMechanical);
        EXPECT_FALSE(Soldiers::instance()->equippedCharacter().isLocked());

        for (const UnitState& state : player->info->units()) {
            const UnitEntity& unit = *Units::instance()->GetUnit(state.id());
            EXPECT_FALSE(unit.isLocked());
            // Comparing the saved text covers everything that a state stores and makes a
            // difference readable in the failure message.
            EXPECT_EQ(SaveUtil::SaveToXmlContent(unit.GetState()), SaveUtil::SaveToXmlContent(state));
            // A unit may always have the tier it starts with; a higher one is allowed only when
            // the player's progress has opened it.
            EXPECT_TRUE(unit.tier() == unit.baseTier || Units::IsTierOpen(unit.tier()));
        }
        for (const WeaponState& state : player->info->weapons()) {
            const WeaponEntity& weapon = *Weapons::instance()->GetWeapon(state.id());
            EXPECT_TRUE(weapon.isEquipped());
            // A player of rank 1 may thus carry a weapon that unlocks at rank 2, while at rank 30
            // the limit is 30.
            EXPECT_LE(weapon.unlockRank, std::max(rank, 2)) << "everybody carries the grenade";
        }
        const std::vector<uint8_t>& cards = player->warcardDeck()->warcards();
        // Holds in both directions: below the unlocking rank there must be no cards, and from that
        // rank on there must be some.
        EXPECT_EQ(cards.empty(), rank < Warcards::UnlockAtRank);
        for (const uint8_t id : cards) EXPECT_TRUE(Warcards::instance()->GetWarcard(id)->isOrdinary());
    }
}

TEST_F(MadeUpPlayersTest, SpanTheRanksAtTheRegularPaceAndDiffer) {
    // Stops here when the count is wrong, because front and back need a player to look at.
    ASSERT_EQ(players.size(), 100u);
    EXPECT_EQ(players.front()->rank(), 1);
    EXPECT_EQ(players.back()->rank(), 70);
    // Half of the players stay below rank 20, so the ranks are not spread evenly from 1 to 70 but
    // crowd at the lower end.
    EXPECT_EQ(std::ranges::count_if(players, [](const auto& player) { return player->rank() < 20; }), 50);
    // Allows levels from 99 to 123, as the units of one player may differ somewhat.
    for (const UnitState& unit : players.back()->info->units()) EXPECT_NEAR(unit.level(), 111, 12);

    // Sets drop repeated ids, so their sizes tell how many different things the hundred players
    // use together. The units must be as many as the table has rows; for the rest a lower bound is
    // enough to show variety.
    std::set<int> units, weapons, soldiers, cards;
    for (const auto& player : players) {
        for (const UnitState& unit : player->info->units()) units.insert(unit.id());
        for (const WeaponState& weapon : player->info->weapons()) weapons.insert(weapon.id());
        soldiers.insert(player->selectedCharacter());
        cards.insert(player->warcardDeck()->warcards().begin(), player->warcardDeck()->warcards().end());
    }
    EXPECT_EQ(units.size(), Olvex::Content::Table("Units").size());
    EXPECT_GE(weapons.size(), 50u);
    EXPECT_GE(soldiers.size(), 8u);
    EXPECT_GE(cards.size(), 45u);
}
