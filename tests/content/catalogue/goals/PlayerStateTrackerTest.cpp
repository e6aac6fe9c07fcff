// Tests the counters about the player's way of playing: accuracy, energy, weapons and units.
#include "game/database/goals/PlayerStateTracker.h"

#include "framework/gameplay/weapons/Weapon.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "tests/content/catalogue/goals/InBattle.h"

using namespace Olvex::Game;

namespace {

class PlayerStateTrackerTest : public InBattle {
protected:
    // The board already exists here, as the base class is built first. The tracker then gets a
    // frame of its own before a test begins a battle.
    PlayerStateTrackerTest() {
        Engine::Object::Make("Tracker").Add<PlayerStateTracker>();
        Pass(0);
    }

    static Statistics& stats() { return info().stats; }
};

} // namespace

TEST_F(PlayerStateTrackerTest, ABattlesAccuracyWeighsAsMuchAsAllBefore) {
    const struct {
        int before, hits, shots, after;
    } cases[] = {{61, 3, 20, 40}, {61, 4, 0, 61}, {1, 7, 9, 39}, {50, 12, 10, 75}};
    // The new value is about the mean of the old one and the battle's: 7 of 9 is 77%, and with 1
    // before that gives 39. A poor battle is softened: 3 of 20 is 15%, whose plain mean with 61
    // would be 38, not 40. More hits than shots count as 100%, and a battle without shots changes
    // nothing.
    for (const auto& [before, hits, shots, after] : cases) {
        stats().accuracy = before;
        Begin(GameMode::SoloDaily);
        for (int i = 0; i < shots; ++i) GameEvents::RaisePlayerShot({});
        for (int i = 0; i < hits; ++i) GameEvents::RaisePlayerBulletHitTarget();
        End();
        EXPECT_EQ(stats().accuracy(), after) << hits << " of " << shots;
    }
}

TEST_F(PlayerStateTrackerTest, CountsThePlayersEnergyAndTheEnemysLosses) {
    Begin();
    Kill(Deploy(Tank), Shot{.weapon = WeaponType::Shotgun});
    Deploy(Rifleman);
    Kill(DeployEnemy(Tank), Shot{.by = ActorType::PlayerFriend, .weapon = WeaponType::Shotgun});
    Kill(DeployEnemy(Drone), Shot{});
    Kill(DeployEnemy(Rifleman));
    // Energy is added up, not units: the tank costs 4 and the rifleman 1.
    EXPECT_EQ(stats().unitDeployed(), 4 + 1);
    // The three dead enemies count, whoever shot them and even without a hit. The player's own
    // tank does not.
    EXPECT_EQ(stats().kills(), 3);
    EXPECT_EQ(stats().vehicleDestroyed(), 1);
    // One shotgun shot came from a friend and the other struck the player's own tank, so neither
    // is a shotgun kill of the player.
    EXPECT_EQ(stats().shotgunKills(), 0);
}

TEST_F(PlayerStateTrackerTest, EachTypeOfWeaponHasItsKills) {
    // The counters stand in the order of WeaponTypeNames, since the loop uses one index for both.
    // A new type needs its counter at the same position, or the loop reads a wrong one or runs
    // past the end.
    const Saved<int32_t>* const counters[] = {
        &stats().assaultRifleKills,   &stats().smgKills,     &stats().lmgKills,     &stats().minigunKills,
        &stats().sniperKills,         &stats().shotgunKills, &stats().grenadeKills, &stats().grenadeLauncherKills,
        &stats().rocketLauncherKills, &stats().handgunKills};
    Begin();
    for (size_t i = 0; i < std::size(WeaponTypeNames); ++i) {
        Kill(DeployEnemy(Rifleman), Shot{.weapon = WeaponTypeNames[i].first});
        EXPECT_EQ((*counters[i])(), 1) << WeaponTypeNames[i].second;
    }
}

TEST_F(PlayerStateTrackerTest, RankedBattlesMoveTheScoresOfUse) {
    Units::instance()->ValidateActiveUnits();
    UnitEntity& taken = *Units::instance()->GetUnit(Gunner);
    UnitEntity& left = *Units::instance()->GetUnit(Tank);
    WeaponEntity& carried = Weapons::instance()->handGun();
    WeaponEntity& stored = *Weapons::instance()->GetFirstWeapon(WeaponType::Minigun);
    left.setUseCount(4);
    stored.setUseCount(25);
    for (const GameMode mode : {GameMode::RankedBattle, GameMode::FriendBattle, GameMode::SoloDaily}) {
        Begin(mode);
        End();
    }
    // One of the three battles counts, otherwise this would be 3. What was not used loses 10: 25
    // falls to 15, and 4 stops at 0.
    EXPECT_EQ(taken.useCount(), 1);
    EXPECT_EQ(left.useCount(), 0);
    EXPECT_EQ(carried.useCount(), 1);
    EXPECT_EQ(stored.useCount(), 15);
}
