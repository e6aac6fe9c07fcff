// Tests how drones, helicopters and jet troopers attack.
#include "engine/picture/renderers/Renderer.h"
#include "game/battle/actors/props/DropBox.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/ai/flyers/DefenderDrone.h"
#include "game/battle/ai/flyers/ExplosiveGrenadeLauncher.h"
#include "game/battle/ai/flyers/ShooterHelicopter.h"
#include "tests/content/battle/ai/Airfield.h"

using namespace Duelling;
using Olvex::Framework::Weapons::Weapon;

namespace {

constexpr UnitNames Trooper = UnitNames::ExplosiveGrenadeLauncher;
constexpr UnitNames Gunship = UnitNames::ShooterHelicopter;

// Listens to the shoot event of one weapon, so shots are counted as they are fired rather than as
// orders to fire.
class ShotCounter : public Engine::Component {
public:
    // Returns a reference to the live count, which goes on rising after the call. A caller who
    // wants the value of a moment has to copy it. The counter sits on an object of its own, apart
    // from the weapon's unit.
    static const int& On(Weapon& weapon) {
        auto& counter = Object::Make("counter").Add<ShotCounter>();
        weapon.shoot.Add(&counter, &ShotCounter::Count);
        return counter.shots_;
    }

private:
    void Count(Weapon&, const Olvex::Framework::Weapons::WeaponShootEventArgs&) { ++shots_; }

    int shots_ = 0;
};

class FlyersTest : public Airfield {
protected:
    // Waits until the unit has looked for a target.
    template <class Unit = UnitActor>
    Unit& SendToHunt(UnitNames kind, bool player = true) {
        Unit& unit = Send<Unit>(kind, player);
        Play(1);
        return unit;
    }

    // A run shows in the orders as flying without a target, so this also works for a helicopter
    // without a tree.
    static bool IsOnARun(const ShooterHelicopter& helicopter) { return helicopter.flyer().input().noTarget(); }
    static std::vector<HealthDropBox*> Kits() { return ActorManager::GetOthers<HealthDropBox>(true); }
};

// ---- Drones and the jet trooper ----

TEST_F(FlyersTest, EachHurtsWhatStandsInTheOpenForEitherSideAndAgainInItsNextLife) {
    for (const bool player : {true, false}) {
        WalkerUnit& victim = SendVictim(!player);
        for (const UnitNames kind : {Drone, UnitNames::HeavyDrone, Trooper}) {
            SCOPED_TRACE(std::to_string(static_cast<int>(kind)) + (player ? " for the player" : " for the opponent"));
            // A pool of one makes the second life use the same object as the first, so anything
            // left over from the first death would show.
            UnitCache::GetGroup(player)->Add(Engine::Templates::at(Units::instance()->GetUnit(kind)->gamePath()), 1);
            const UnitActor* first = nullptr;
            for (int life = 0; life < 2; ++life) {
                // Heals the victim, or the damage of the previous life would pass for that of this
                // one.
                victim.health()->Reset(1);
                UnitActor& unit = Send(kind, player, {0, 8, -4});
                // In the first life there is nothing to compare with yet, so the unit is compared
                // with itself.
                EXPECT_EQ(&unit, first ? first : &unit);
                first = &unit;
                EXPECT_TRUE(Within(15, [&] { return IsHurt(victim); }));
                unit.health()->Kill();
                // The next Send can reuse the unit only after it has gone back to the pool.
                ASSERT_TRUE(Within(6, [&] { return IsPooled(unit); }));
            }
        }
        victim.DestroySelf();
    }
}

TEST_F(FlyersTest, TheFirstTwoOfAKindShareTheTargetsOnTheGround) {
    // In the air and closer than the others, this one must not be chosen at any point below, not
    // even when the ground is empty.
    Dummy& flyer = AddDummy(Drone, {0, 5, 2}, false);
    flyer.mode = UnitFightMode::InAir | UnitFightMode::Mechanical;
    Dummy& nearest = AddDummy(Gunner, {0, 0, 5}, false);
    Dummy& next = AddDummy(Gunner, {0, 0, 8}, false);
    Dummy& tank = AddDummy(Tank, {0, 0, 19}, false);
    tank.mode = UnitFightMode::Vehicle;

    // The units stay alive, so each one sent counts for the next. The heavy drone is the second of
    // the drones and gets the second target, and the third drone starts again at the nearest. The
    // first trooper passes over both gunners for the tank at z = 19, the second takes the nearest,
    // and the third the tank again.
    const std::pair<UnitNames, Actor*> choices[] = {
        {Drone, &nearest},   {Trooper, &tank},  {UnitNames::HeavyDrone, &next},
        {Trooper, &nearest}, {Drone, &nearest}, {Trooper, &tank}};
    for (const auto& [kind, target] : choices)
        EXPECT_EQ(SendToHunt(kind).targetActor(), target) << static_cast<int>(kind);

    // With nobody left on the ground, both kinds turn to the commander.
    for (Dummy* grounded : {&nearest, &next, &tank}) grounded->health()->Kill();
    EXPECT_EQ(SendToHunt(Drone).targetActor(), opponent.get());
    EXPECT_EQ(SendToHunt(Trooper).targetActor(), opponent.get());
}

TEST_F(FlyersTest, AttackPositionsLieBeforeTheTargetAndWithinTheField) {
    auto& drone = SendToHunt<DefenderDrone>(Drone);
    auto& trooper = SendToHunt<ExplosiveGrenadeLauncher>(Trooper);
    std::set<int> sideways;
    // The sideways offset is drawn from six whole metres. If they are equally likely, 100 draws
    // miss a given one about once in 80 million runs. Rounding keeps a value such as 1.9999 from
    // being cut to 1.
    for (int i = 0; i < 100; ++i) {
        const Vector3 offset = drone.GetAttackPosition() - opponent->place().position();
        EXPECT_NEAR(offset.z, -7, 0.01f) << "a metre more from a commander";
        sideways.insert(static_cast<int>(std::lround(offset.x)));
    }
    EXPECT_EQ(sideways, (std::set{-3, -2, -1, 0, 1, 2}));
    EXPECT_LE(drone.flyer().input().flyHeight(), 3.5f);

    // This dummy stands so far out that x = -18 is brought back to -8 for both units. The drone's
    // z of 22 is 6 m before it, one less than before the commander.
    Dummy& remote = AddDummy(Gunner, {-18, 0, 28}, false);
    drone.setTargetActor(&remote);
    trooper.setTargetActor(&remote);
    EXPECT_EQ(drone.GetAttackPosition(), Vector3(-8, 0, 22));
    EXPECT_EQ(trooper.GetAttackPosition(), Vector3(-8, 0, 15));
}

TEST_F(FlyersTest, AVolleyBeginsGunByGunKeepsItsAimAndEndsWithItsTarget) {
    Dummy& target = AddDummy(Gunner, {0, 0, 5}, false);
    auto& drone = Send<DefenderDrone>(Drone, true, {0, 8, -4});
    // A fixed volley of 5 s can't run out during the 0.9 s played below, so the silence at the end
    // must come from the target's death.
    drone.fireTime = {5, 5};
    const Weapon &first = *drone.weapons.at(0), &second = *drone.weapons.at(1);
    ASSERT_TRUE(Within(10, [&] { return first.isFiring(); }));
    EXPECT_FALSE(second.isFiring());
    EXPECT_TRUE(drone.isAboutFiring());

    // The target moves 2 m aside during the volley, but the aim taken at its start has to stay
    // exactly as it was.
    const Vector3 aim = drone.flyer().input().target();
    target.place().Move({2, 0, 0});
    Play(0.2f);
    EXPECT_TRUE(second.isFiring());
    EXPECT_EQ(drone.flyer().input().target(), aim);

    target.health()->Kill();
    Play(0.7f);
    EXPECT_FALSE(first.isFiring() || second.isFiring());
}

TEST_F(FlyersTest, AGunThatHasNotSetInYetStaysSilentWhenTheDroneDies) {
    auto& drone = Send<DefenderDrone>(Drone, true, {0, 8, -1});
    const int& shots = ShotCounter::On(*drone.weapons.at(1));
    // The drone counts as firing from its first gun on, so it dies before the second one sets in.
    // The 0.5 s that follow are longer than the 0.2 s within which that gun would have joined.
    ASSERT_TRUE(Within(10, [&] { return drone.isFiring(); }));
    drone.health()->Kill();
    Play(0.5f);
    EXPECT_EQ(shots, 0);
}

TEST_F(FlyersTest, TheCloakHidesAllOfADroneAndItsBarUntilItsTimeIsUpOrItDies) {
    UnlockAbility(Drone);
    auto& drone = SendToHunt<DefenderDrone>(UnitNames::HeavyDrone, false);
    ASSERT_FALSE(drone.abilityInfo().isLocked) << "the heavy one has the ordinary one's ability";
    // Without the tree, only the calls below can start the cloak. One may already have begun while
    // the drone was hunting, so the test waits for it to end.
    drone.setBehavior(nullptr);
    ASSERT_TRUE(Within(13, [&] { return !drone.isCloaked(); }));
    // This reference follows the renderer's current materials, while the copy in the next line
    // keeps the drone's own for comparison.
    const auto& looks = drone.object().Child("Model")->Need<Engine::Renderer>().materials();
    const auto own = looks;
    const auto cloak = [&] {
        // A call brings the cloak on only by chance, so it is repeated, up to 50 times.
        for (int i = 0; i < 50 && !drone.isCloaked(); ++i) drone.GotoAttackPosition(true);
    };

    cloak();
    auto& bar = Object::Make("bar").Add<Picker>();
    // The bar is attached after the cloak has begun and must be hidden all the same.
    drone.setHealthHud(&bar);
    EXPECT_FALSE(bar.object().active());
    for (size_t slot = 0; slot < own.size(); ++slot) EXPECT_NE(looks.at(slot), own[slot]);
    // One cloak is still on after 7.9 s and over after 12.1 s.
    Play(7.9f);
    EXPECT_TRUE(drone.isCloaked());
    Play(4.2f);
    EXPECT_EQ(looks, own);
    EXPECT_TRUE(bar.object().active());

    // Among 30 calls several should succeed. A single cloak would be over by 12.1 s, so being
    // hidden at 12.5 s shows that the times add up.
    for (int i = 0; i < 30; ++i) drone.GotoAttackPosition(true);
    Play(12.5f);
    EXPECT_TRUE(drone.isCloaked()) << "each further one adds its time";
    // No time is played before the next check: death itself has to restore the materials.
    drone.health()->Kill();
    EXPECT_EQ(looks, own);
}

TEST_F(FlyersTest, TheTroopersAbilityIsASecondGrenade) {
    SendVictim(false);
    for (const bool unlocked : {false, true}) {
        if (unlocked) UnlockAbility(Trooper);
        auto& trooper = Send<ExplosiveGrenadeLauncher>(Trooper, true, {0, 8, -1});
        // With the tree gone, the trooper fires only when the loop below orders it.
        trooper.setBehavior(nullptr);
        const int& shots = ShotCounter::On(*trooper.weapon);
        std::set<int> bursts;
        for (int i = 0; i < 10; ++i) {
            // Copies the count, because the reference goes on rising during the burst.
            const int before = shots;
            for (const bool firing : {true, false}) {
                trooper.flyer().input().setIsFiring(firing);
                Play(0.6f);
            }
            bursts.insert(shots - before);
        }
        // The second grenade is a matter of chance: over ten bursts an unlocked trooper must show
        // both one and two, and a locked one nothing but one.
        EXPECT_EQ(bursts, (unlocked ? std::set{1, 2} : std::set{1}));
        trooper.DestroySelf();
    }
}

TEST_F(FlyersTest, TheTrooperFallsWithColdJetsAndHasThemAgainInHisNextLife) {
    UnitCache::GetGroup(true)->Add(Engine::Templates::at("Units/Game/ExplosiveGrenadeLauncher"), 1);
    auto& trooper = Send<ExplosiveGrenadeLauncher>(Trooper, true, {0, 8, -1});
    Play(3);
    trooper.health()->Kill();
    // Checked before any time is played, so the jets have to go out with the death itself.
    EXPECT_FALSE(trooper.jetFires->active());
    Play(2.5f);
    // He started at a height of 8 m. A chest no higher than 1.2 m means that he has come down and
    // lies on the ground.
    EXPECT_NEAR(trooper.GetTargetPosition(HitBone::Chest).y, 0.3f, 0.9f);
    ASSERT_TRUE(Within(4, [&] { return IsPooled(trooper); }));

    ASSERT_EQ(&Send(Trooper), &trooper);
    EXPECT_TRUE(trooper.jetFires->active());
    // The fall moved his chest in relation to his place. In the next life it has to be back at
    // standing height, about 1.3 m above it.
    EXPECT_NEAR(trooper.GetTargetPosition(HitBone::Chest).y - trooper.place().position().y, 1.3f, 0.2f);
}

// ---- The attack helicopter ----

TEST_F(FlyersTest, AfterThreeBurstsTheHelicopterStrafesAndComesBackRoundTheEdge) {
    for (const bool player : {true, false}) {
        SCOPED_TRACE(player);
        Actor& prey = *Commanders()[player];
        prey.object().Need<WalkerInput>().setIsAim(true); // leaves his cover
        auto& helicopter = Send<ShooterHelicopter>(Gunship, player);
        // The slot is a reference and shows the changes during the run. The copy in the next line
        // keeps the values from before it.
        const auto& slot = helicopter.weapons.at(1)->selectedProjectile();
        const auto calm = slot;
        const int& grenades = ShotCounter::On(*helicopter.grenadeWeapon);
        // Turns the sign for the opponent's helicopter, so that for both sides a greater depth
        // lies nearer to the enemy's end.
        const auto depth = [&] { return helicopter.place().position().z * (player ? 1 : -1); };

        int bursts = 0;
        bool fired = false;
        ASSERT_TRUE(Within(40, [&] {
            // Counts the beginnings of bursts: exchange stores this frame's state and returns that
            // of the frame before, so 1 is added only when firing has just begun. This relies on
            // Within calling it once a frame.
            bursts += !std::exchange(fired, helicopter.isFiring()) && helicopter.isFiring();
            return IsOnARun(helicopter);
        }));
        EXPECT_EQ(bursts, 3);
        EXPECT_TRUE(IsHurt(prey));
        // On the run the guns fire at twice the rate, with 3.5 times the spread in y.
        EXPECT_FLOAT_EQ(slot.fireInterval, calm.fireInterval / 2);
        EXPECT_FLOAT_EQ(slot.spread.y, calm.spread.y * 3.5f);

        ASSERT_TRUE(Within(15, [&] { return helicopter.isFiring(); }));
        ASSERT_TRUE(Within(5, [&] { return StateOf(helicopter) == "GetAround"; }));
        EXPECT_FALSE(helicopter.isFiring());
        // It stops firing only beyond the middle of the field, then swings out past x = 9 or x =
        // -9 before it attacks again.
        EXPECT_GT(depth(), 5);
        ASSERT_TRUE(Within(10, [&] { return std::abs(helicopter.place().position().x) > 9; }));
        ASSERT_TRUE(Within(25, [&] { return StateOf(helicopter) == "Attack"; }));
        EXPECT_TRUE(grenades >= 3 && grenades <= 5) << grenades;
        // The prey's start is at depth 11, so the helicopter is back at about its usual distance
        // from him.
        EXPECT_NEAR(depth(), 11 - helicopter.attackDistance, 3);
        // Compared exactly: the values must be put back, not calculated back with a rounding
        // error.
        EXPECT_EQ(std::pair(slot.fireInterval, slot.spread), std::pair(calm.fireInterval, calm.spread));
        EXPECT_FALSE(IsOnARun(helicopter));
        EXPECT_TRUE(Kits().empty()) << "its ability is locked";
        helicopter.DestroySelf();
    }
}

TEST_F(FlyersTest, OneHelicopterStrafesAtATimeAndAFallenOneGivesItsTurnUp) {
    UnitCache::GetGroup(true)->Add(Engine::Templates::at("Units/Game/ShooterHelicopter"), 2);
    std::array pair{&Send<ShooterHelicopter>(Gunship), &Send<ShooterHelicopter>(Gunship)};
    for (ShooterHelicopter* helicopter : pair) {
        // No pause between bursts brings the first run on sooner. The long lockTime keeps the turn
        // from passing on during the 15 s in which the other one is watched.
        helicopter->fireInterval = {0, 0};
        helicopter->lockTime = 1'000;
    }
    const float pace = pair[0]->weapons[0]->selectedProjectile().fireInterval;
    ASSERT_TRUE(Within(20, [&] { return IsOnARun(*pair[0]) || IsOnARun(*pair[1]); }));
    // Either may be the first to go. After the swap, pair[0] is the one on its run.
    if (IsOnARun(*pair[1])) std::swap(pair[0], pair[1]);
    EXPECT_FALSE(Within(15, [&] { return IsOnARun(*pair[1]); }));

    pair[0]->health()->Kill();
    EXPECT_TRUE(Within(20, [&] { return IsOnARun(*pair[1]); }));
    ASSERT_EQ(&Send(Gunship), pair[0]);
    // It died after its run had changed the rate of fire, so in its next life the guns must be
    // back at the pace noted before any run.
    EXPECT_EQ(pair[0]->weapons[0]->selectedProjectile().fireInterval, pace);
}

TEST_F(FlyersTest, AnEnemyHelicopterAcrossTheFieldBlocksTheLine) {
    auto& own = Send<ShooterHelicopter>(Gunship);
    auto& foe = Send<ShooterHelicopter>(Gunship, false);
    // The limit lies between 3.9 m and 4.1 m to the side, and 3.9 m blocks on either hand.
    for (const auto& [aside, isFree] : {std::pair(3.9f, false), {-3.9f, false}, {4.1f, true}}) {
        foe.place().setPosition({own.place().position().x + aside, 8, 20});
        EXPECT_EQ(own.IsLineFree(), isFree) << aside;
    }
    // Here the sideways distance is 0, so it is the death of the other one that frees the line.
    foe.place().setPosition(own.place().position());
    foe.health()->Kill();
    EXPECT_TRUE(own.IsLineFree());
}

TEST_F(FlyersTest, BetweenTwoPlayersNoGrenadesAreThrown) {
    auto& helicopter = Send<ShooterHelicopter>(Gunship, true, {0, 8, -8});
    // In this mode a whole run has to pass without a grenade, where one against the computer's
    // opponent has three to five.
    BattleManager::gameMode = GameMode::FriendBattle;
    helicopter.fireInterval = {0, 0};
    const int& grenades = ShotCounter::On(*helicopter.grenadeWeapon);
    ASSERT_TRUE(Within(30, [&] { return StateOf(helicopter) == "GetAround"; }));
    EXPECT_EQ(grenades, 0);

    helicopter.flyer().input().setIsFiring(true);
    Play(0.1f);
    // The test doesn't withdraw the order to fire, yet the guns have to fall silent when the
    // battle ends.
    BattleManager::battleEnable = false;
    Play(0.1f);
    EXPECT_FALSE(helicopter.weapons[0]->isFiring());
}

// There it has no tree, only the host's orders.
TEST_F(FlyersTest, OnTheGuestsDeviceARunIsTheSame) {
    UnlockAbility(Gunship);
    BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, false, false);
    auto& helicopter = Send<ShooterHelicopter>(Gunship, true, {0, 8, -8});
    const auto& slot = helicopter.weapons.at(1)->selectedProjectile();
    const float calm = slot.fireInterval;
    auto& orders = helicopter.flyer().input();
    // These two orders stand for what the host would send: a place across the field and no target,
    // which is how a run looks here.
    orders.setDestination({0, 8, 10});
    orders.setNoTarget(true);
    ASSERT_TRUE(Within(10, [&] { return !Kits().empty(); }));
    // The kit falls at about z = -1, the same place as on the host's device.
    EXPECT_NEAR(helicopter.place().position().z, -1, 1);
    EXPECT_FLOAT_EQ(slot.fireInterval, calm / 2);
    // An order with a target ends the run. The rate of fire goes back to normal, and no second kit
    // may follow.
    orders.setTarget({1, 1, 11});
    Play(2);
    EXPECT_EQ(Kits().size(), 1u);
    EXPECT_FLOAT_EQ(slot.fireInterval, calm);
}

TEST_F(FlyersTest, ItsAbilityDropsOneKitOnARunWhichHealsTheCommanderWhoShootsIt) {
    UnlockAbility(Gunship);
    for (const bool player : {true, false}) {
        SCOPED_TRACE(player);
        auto& helicopter = Send<ShooterHelicopter>(Gunship, player, {0, 8, -8});
        helicopter.fireInterval = {0, 0};
        ASSERT_TRUE(Within(30, [&] { return !Kits().empty(); }));
        // The sign is turned for the opponent's side, so for both the kit drops 10 m in front of
        // the start of the helicopter's own commander.
        EXPECT_NEAR(helicopter.place().position().z * (player ? 1 : -1), -1, 1) << "before its commander's eyes";
        Play(1);
        EXPECT_LT(Kits().front()->place().position().y, helicopter.place().position().y - 1);
        ASSERT_TRUE(Within(10, [&] { return StateOf(helicopter) == "GetAround"; }));
        // The helicopter is removed first: the kit has to stay without it, and there must be just
        // the one from the whole run.
        helicopter.DestroySelf();
        ASSERT_EQ(Kits().size(), 1u);
        const Ref<HealthDropBox> kit = Kits().front();
        ASSERT_TRUE(Within(9, [&] { return kit->place().position().y < 3; }));

        // The two commanders are of different classes, so one is cast to the common base to give
        // the conditional a single type.
        HumanControllerBase& owner = player ? static_cast<HumanControllerBase&>(*hero) : *opponent;
        owner.health()->Reset(1'000, 1'000);
        // From 500 out of 1'000 the kit has to bring him to 750, so there is room for its 250
        // without reaching the maximum.
        owner.health()->setCurrentHealth(500);
        GameWeapon& rifle = *owner.inventory()->equippedWeapon();
        rifle.selectedProjectile().accuracy = 1;
        // A muzzle 5 m beside the kit and full accuracy make the one bullet hit, wherever the
        // owner stands and whatever he aims at.
        rifle.selectedProjectile().spawnPoint = &Object::Make("muzzle");
        rifle.selectedProjectile().spawnPoint->place().setPosition(kit->place().position() + Vector3(5, 1, 0));
        rifle.target = kit->GetTargetPosition(HitBone::Chest);
        rifle.ShootBulletsInstantly(1);
        Play(0.3f);
        // The reference turns empty once the kit's object has been destroyed, so the shot has used
        // it up.
        EXPECT_FALSE(kit);
        EXPECT_NEAR(owner.health()->currentHealth(), 750, 1);
    }
}

} // namespace
