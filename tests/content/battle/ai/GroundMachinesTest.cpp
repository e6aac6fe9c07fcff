// Tests how tanks, cars, robots and rocket trucks attack.
#include "content/battle/units/UnitRows.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/crews/ToyotaGunner.h"
#include "game/battle/ai/vehicles/DefenderAutoTirbar.h"
#include "game/battle/ai/vehicles/DefenderToyota.h"
#include "game/battle/ai/vehicles/ExplosiveVehicles.h"
#include "game/battle/ai/vehicles/ShooterPredator.h"
#include "game/battle/ai/vehicles/ShooterRobot.h"
#include "game/battle/ai/vehicles/ShooterRobotAnimatorManager.h"
#include "game/battle/ai/vehicles/Turrets.h"
#include "game/presentation/bodies/Leftovers.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/content/catalogue/army/BestAbility.h"

using namespace Duelling;
using Olvex::Framework::CacheManager;
using Olvex::Framework::Health;
using Olvex::Framework::MathHelper::HorizontalDistance;
using Olvex::Framework::Weapons::Weapon;
using Olvex::Framework::Weapons::WeaponShootEventArgs;
using Kind = UnitNames;

namespace {

// Big enough that no fight in these tests uses it up, yet small enough for a float to register
// ordinary hits. Just below 1e6 neighbouring floats are 0.0625 apart, so IsHurt still notices the
// loss of a single point.
constexpr float Tough = 1e6; // health

// Counts the shots and bursts of a weapon.
struct Tally : Engine::Component {
    int shots = 0;
    // Goes up once when the weapon starts to fire, however many shots follow: a salvo of four
    // rockets adds one here and four to `shots`.
    int bursts = 0;

    // Each call makes its own object and component, so a tally starts at zero and counts only from
    // that moment. Tests that go through several lives call it again for each life and needn't
    // subtract earlier shots.
    static Tally& Of(Weapon& gun) {
        auto& tally = Object::Make("tally").Add<Tally>();
        gun.shoot.Add(&tally, &Tally::Shot);
        gun.fireStarted.Add(&tally, &Tally::Burst);
        return tally;
    }
    void Shot(Weapon&, const WeaponShootEventArgs&) { ++shots; }
    void Burst(Weapon&) { ++bursts; }
};

// Fixture whose helpers build on each other: Spawn puts a unit on the field, Send lets a tenth of
// a second pass and returns the component the test wants, and Stand turns a unit into a passive
// target. Each pool holds a single unit, so a test must get rid of a machine before it sends the
// next of the same kind and side; it then gets the same object again, which is how leftovers of an
// earlier life come to light.
class GroundMachines : public Duel {
protected:
    GroundMachines() { OpenForHandlers(); }

    // Takes a unit from a pool of one, facing the enemy. The position is that for the player's side, and mirrored for
    // the other.
    Object& Spawn(Kind kind, bool player, const Vector3& from) {
        Object& model = Engine::Templates::at("Units/Game/" + Olvex::Content::UnitRows().at(kind));
        // `emplace` reports true only for a new pair of kind and side, so the pool is made at the
        // first spawn and used again for later ones. The same kind on the other side gets a pool
        // of its own, under that side's tag.
        if (pooled_.emplace(kind, player).second) {
            Object& pools = Object::Make("pools");
            pools.setTag(TagOfSide(player));
            pools.Add<Olvex::Framework::CacheGroup>().Add(model, 1);
            Play(0.1f);
        }
        // Each save replaces the list of units, so the ability is given again before each spawn.
        if (ability_) info().units = std::vector{WithBestAbility(*ability_)};
        // Turns the position as well as the unit. Half a turn about the vertical axis changes the
        // sign of x and z: {-9, 0, -18} puts a machine of the other side at {9, 0, 18}, looking
        // back down the field.
        const auto turn = Engine::Quaternion::Euler(0, player ? 0 : 180, 0);
        Object& object = *CacheManager::Spawn(&model, turn * from, turn, TagOfSide(player));
        object.setTag(TagOfSide(player));
        return object;
    }
    template <class Unit = UnitActor>
    Unit& Send(Kind kind, bool player = true, const Vector3& from = {-9, 0, -18}) {
        Object& object = Spawn(kind, player, from);
        Play(0.1f);
        return object.Need<Unit>();
    }

    // A unit that does nothing and has a lot of health.
    UnitActor& Stand(Kind kind, bool player, const Vector3& at) {
        auto& unit = Spawn(kind, player, at).Need<UnitActor>();
        // The behaviour goes before any time passes, so the unit neither walks off nor shoots in
        // its first frames.
        unit.setBehavior(nullptr);
        Play(0.1f);
        unit.health()->Reset(Tough, Tough);
        return unit;
    }
    UnitActor& Victim(bool player = false, const Vector3& at = {8, 0, -7}) { return Stand(Rifleman, player, at); }

    void UnlockAbilityOf(Kind kind) { ability_ = kind; }

    // Kills the unit and waits until its object is inactive, which means that it's back in its
    // pool. A failed ASSERT in here leaves only this helper, and the calling test goes on.
    static void Scrap(UnitActor& unit) {
        unit.health()->Kill();
        ASSERT_TRUE(Within(4, [&] { return !unit.object().activeInTree(); }));
    }
    // Compares with the unit's own maximum, so harm from earlier stays visible until somebody
    // calls Reset. Tests that ask this question in a loop have to heal the target first.
    static bool IsHurt(const Actor& actor) { return actor.health()->currentHealth() < actor.health()->maxHealth; }
    static float Distance(const Actor& actor, const Cover& cover) {
        return Vector3::Distance(actor.place().position(), cover.place().position());
    }
    // Knows a wreck by its ParticleFadeout, wherever in the world it is; null while there is none.
    // It can't tell two wrecks apart, so only one machine may have died when a test asks.
    static Object* Wreck() {
        auto* wreck = Engine::World::Current().Find<ParticleFadeout>();
        return wreck ? &wreck->object() : nullptr;
    }
    // A cover counts as taken while its `actor` is set. With both open places given to somebody
    // else, a machine that looks for one finds nothing until a test clears one of them again.
    void TakeOpenPlaces(Actor* by) const { near.openMiddle->actor = near.openBack->actor = by; }

private:
    // The pairs of kind and side that already have a pool.
    std::set<std::pair<Kind, bool>> pooled_;
    // The one kind whose ability is unlocked. Empty means that Spawn leaves the list of units
    // alone; a later unlock replaces the earlier one.
    std::optional<Kind> ability_;
};

// ---- All of them ----

class AGroundMachine : public GroundMachines, public testing::WithParamInterface<Kind> {};

TEST_P(AGroundMachine, FightsForEitherSideAndIsAsNewFromItsPool) {
    for (const bool player : {true, false}) {
        SCOPED_TRACE(TagOfSide(player));
        // The commander under fire, who belongs to the side opposite to the machine's.
        Actor& commander = player ? static_cast<Actor&>(*opponent) : *hero;
        commander.Find<WalkerInput>()->setIsAim(true);
        UnitActor& victim = Victim(!player);
        Object* first = nullptr;
        for (int life = 0; life < 2; ++life) {
            // Without this, harm from the first life would satisfy IsHurt at once in the second,
            // and the machine wouldn't have to do anything.
            for (Actor* foe : {&commander, static_cast<Actor*>(&victim)}) foe->health()->Reset(Tough, Tough);
            UnitActor& machine = Send(GetParam(), player);
            EXPECT_EQ(machine.unitId(), GetParam());
            // The first life only stores the address, and the comparison is true by itself. The
            // second life must come back as the very same object, or the test would say nothing
            // about reuse.
            EXPECT_EQ(&machine.object(), life == 0 ? first = &machine.object() : first);
            EXPECT_TRUE(Within(25, [&] { return IsHurt(victim) || IsHurt(commander); })) << "life " << life;
            // The result is ignored on purpose of timing only: the machine should die in the
            // middle of an attack if possible, because that is when a weapon or a cover is most
            // easily left in use. If no attack comes within ten seconds, it dies anyway.
            Within(10, [&] { return machine.isAboutFiring(); });
            Scrap(machine);
            // A gun that still fired, or a cover that still named the machine, would be carried
            // over into its next life.
            for (const Weapon* gun : machine.object().FindAllBelow<Weapon>(true)) EXPECT_FALSE(gun->isFiring());
            for (const auto& cover : CoverHost::GetVisibles(player)) EXPECT_NE(cover->actor.get(), &machine);
            Play(2); // waits until all projectiles have landed
        }
        // The sides swap roles in the next pass, so the target and the commander's aiming must not
        // remain.
        victim.DestroySelf();
        commander.Find<WalkerInput>()->setIsAim(false);
    }
}

TEST_P(AGroundMachine, IsShotDeadAndLeavesAWreckForAWhile) {
    UnitActor& machine = Send(GetParam(), false, {8, 0, -7});
    machine.disableAttack = true;
    Play(2);
    // With one point of health the first hit that does damage is enough. The machine of the other
    // side stands at {-8, 0, 7} after Spawn has turned its position, ten metres in front of the
    // rifleman at {-8, 0, -3}.
    machine.health()->Reset(1, 1);
    Send(Rifleman, true, {-8, 0, -3});
    ASSERT_TRUE(Within(15, [&] { return machine.isDead(); }));
    const Vector3 end = machine.place().position();

    // The position was taken at the moment of death, because the object soon returns to its pool.
    // The wreck has two seconds to appear within half a metre of it and must be gone eight seconds
    // later at the latest.
    ASSERT_TRUE(Within(2, [] { return Wreck(); }));
    EXPECT_LT(Vector3::Distance(Wreck()->place().position(), end), 0.5f);
    EXPECT_TRUE(Within(8, [] { return !Wreck(); }));
}

TEST_P(AGroundMachine, FallsSilentWhenTheBattleEnds) {
    Victim();
    UnitActor& machine = Send(GetParam());
    const Weapon& gun = *machine.object().FindNamed("Gun")->FindBelow<Weapon>();
    ASSERT_TRUE(Within(15, [&] { return gun.isFiring(); }));
    BattleManager::battleEnable = false;
    machine.StopBattle();
    // Checked twice: the running burst has to end within the call itself, and for four more
    // seconds the machine must not begin another.
    EXPECT_FALSE(gun.isFiring());
    EXPECT_FALSE(Within(4, [&] { return gun.isFiring(); }));
}

// The name of the unit's row becomes the end of the test's name. googletest accepts only letters,
// digits and underscores there and wants each name once, so a row name with a space would stop the
// program at its start.
INSTANTIATE_TEST_SUITE_P(Kinds, AGroundMachine,
                         testing::Values(Kind::ShooterPredator, Kind::ShooterRobot, Kind::DefenderAutoTirbar,
                                         Kind::DefenderToyota, Kind::ExplosiveKatyusha, Kind::ExplosiveTank,
                                         Kind::MrBigRocket, Kind::Turret, Kind::HeavyTurret, Kind::RocketTurret),
                         [](const auto& each) { return Olvex::Content::UnitRows().at(each.param); });

TEST_F(GroundMachines, EachKindHasItsOwnFavouriteTarget) {
    const Actor* soldier = &Victim(false, {8, 0, -1});
    const Actor* car = &Stand(Kind::ShooterPredator, false, {-9, 0, -22});
    // Seen from the start at {-9, 0, -18}, the soldier at {-8, 0, 1} is about 19 m away and the
    // car at {9, 0, 22} about 44 m. The kinds that choose the car therefore pass over nearer
    // targets, and their choice can't be explained by distance alone.
    const std::pair<Kind, const Actor*> favourites[] = {{Kind::ShooterPredator, opponent.get()},
                                                        {Kind::ShooterRobot, opponent.get()},
                                                        {Kind::DefenderAutoTirbar, soldier},
                                                        {Kind::Turret, soldier},
                                                        {Kind::ExplosiveKatyusha, car},
                                                        {Kind::ExplosiveTank, car},
                                                        {Kind::RocketTurret, car}};
    for (const auto& [kind, favourite] : favourites) {
        UnitActor& machine = Send(kind);
        ASSERT_TRUE(Within(8, [&] { return machine.targetActor(); }));
        EXPECT_EQ(machine.targetActor(), favourite) << Olvex::Content::UnitRows().at(kind);
        machine.DestroySelf();
    }
}

TEST_F(GroundMachines, AnAbilityShortensATimeOnceHoweverOftenTheMachineReturns) {
    using Slot = Olvex::Framework::Weapons::WeaponProjectile;
    // A pointer to member says which time the ability shortens: the pause between shots for the
    // first two kinds, the reload of the whole rack for the others.
    const std::pair<Kind, float Slot::*> times[] = {{Kind::ShooterPredator, &Slot::fireInterval},
                                                    {Kind::DefenderAutoTirbar, &Slot::fireInterval},
                                                    {Kind::ExplosiveKatyusha, &Slot::completeReloadTime},
                                                    {Kind::ExplosiveTank, &Slot::completeReloadTime}};
    for (const auto& [kind, time] : times) {
        auto& untrained = Send<GunVehicle>(kind);
        // Measured before this kind's ability is unlocked. From the second pass on the ability of
        // the previous kind is still set, but that belongs to another unit and leaves this time as
        // it is.
        const float usual = untrained.weapon->selectedProjectile().*time;
        untrained.DestroySelf();
        UnlockAbilityOf(kind);
        for (int life = 0; life < 2; ++life) {
            auto& machine = Send<GunVehicle>(kind);
            // The ability takes off 52 percent, which leaves 0.48 of the usual time. If the pooled
            // weapon kept its shortened time and were shortened again, the second life would show
            // 0.48 * 0.48, about 0.23.
            EXPECT_FLOAT_EQ(machine.weapon->selectedProjectile().*time, usual * 0.48f);
            machine.DestroySelf();
        }
    }
}

TEST_F(GroundMachines, AnEnemyRobotThatComesBackShakesTheCameraOnlyWithItsFeet) {
    for (int life = 0; life < 2; ++life) {
        auto& robot = Send<ShooterRobot>(Kind::ShooterRobot, false);
        const auto& legs = *robot.object().FindBelow<Olvex::Game::ShooterRobotAnimatorManager>();
        // The shake must be off a tenth of a second after the spawn and come on only later. The
        // second life matters most, since the first one ended with it switched on.
        EXPECT_FALSE(legs.shake->active()) << life;
        ASSERT_TRUE(Within(5, [&] { return legs.shake->active(); }));
        robot.DestroySelf();
    }
}

TEST_F(GroundMachines, AParalysedMachineHoldsItsFireAndThenGoesOn) {
    auto& car = Send<ShooterPredator>(Kind::ShooterPredator);
    ASSERT_TRUE(Within(6, [&] { return car.isFiring(); }));
    car.Paralyze(4);
    // A burst that is under way gets 0.3 s to end. The next check then covers the time up to 4.1
    // s, just past the end of the paralysis, and only after that does the machine have eight
    // seconds to fire again.
    Play(0.3f);
    EXPECT_FALSE(Within(3.8f, [&] { return car.weapon->isFiring(); }));
    EXPECT_TRUE(Within(8, [&] { return car.weapon->isFiring(); }));
}

// ---- Vehicles ----

TEST_F(GroundMachines, AParkedVehicleFiresOnlyOnceItStands) {
    for (const Kind kind : {Kind::ShooterPredator, Kind::ExplosiveKatyusha}) {
        auto& machine = Send<GunVehicle>(kind, true, {-12, 0, -29});
        // The path has a single point, 27 m straight ahead of the start. The first moment at which
        // the machine fires must find it within a metre of that point, so a shot on the way would
        // fail the distance check.
        machine.vehicle().SetPath(std::vector<Vector3>{{-12, 0, -2}});
        ASSERT_TRUE(Within(12, [&] { return machine.isFiring(); }));
        EXPECT_LT(HorizontalDistance(machine.place().position(), {-12, 0, -2}), 1);
        machine.DestroySelf();
    }
}

TEST_F(GroundMachines, EachSalvoEmptiesTheRackAndIsFollowedByTheWholeReload) {
    Victim();
    UnlockAbilityOf(Kind::ExplosiveTank); // gives the shortest time between two shots
    for (const Kind kind : {Kind::ExplosiveKatyusha, Kind::ExplosiveTank, Kind::MrBigRocket}) {
        auto& machine = Send<GunVehicle>(kind);
        // A reference, so the clip size and the reload time are read from the weapon as it is at
        // each check.
        const auto& slot = machine.weapon->selectedProjectile();
        const Tally& tally = Tally::Of(*machine.weapon);
        for (int salvo = 1; salvo <= 3; ++salvo) {
            ASSERT_TRUE(Within(5, [&] { return machine.isFiring(); }));
            ASSERT_TRUE(Within(3, [&] { return !machine.isFiring(); }));
            EXPECT_EQ(tally.shots, salvo * slot.clipSize);
            // This wait lasts for the whole reload if all is well. The next salvo then has five
            // seconds to begin, and after the third one the tally must stand at exactly three
            // clips.
            EXPECT_FALSE(Within(slot.completeReloadTime, [&] { return machine.isFiring(); }));
        }
        machine.DestroySelf();
    }
}

TEST_F(GroundMachines, TheRocketsOfATruckAreWeakerThanItsLevelAndThoseOfTheRobotStronger) {
    for (int life = 0; life < 2; ++life) {
        auto& truck = Send<ExplosiveKatyusha>(Kind::ExplosiveKatyusha);
        auto& robot = Send<ShooterRobot>(Kind::ShooterRobot);
        // With a damage of 100 in the unit's info, a rocket of the truck does 75 and one of the
        // robot 400. Both must hold in the second life too: factors applied to values that were
        // already changed would give 56.25 and 1600.
        EXPECT_FLOAT_EQ(truck.weapon->selectedProjectile().explosionParams->damage, 0.75f * truck.info().damage);
        EXPECT_FLOAT_EQ(robot.launcher->selectedProjectile().explosionParams->damage, 4 * robot.info().damage);
        EXPECT_FLOAT_EQ(robot.launcher->selectedProjectile().instantHitDamage, 4 * robot.info().damage);
        truck.DestroySelf();
        robot.DestroySelf();
    }
}

TEST_F(GroundMachines, TheTankAimsBelowTheChestOfOneWhoAims) {
    UnitActor& victim = Victim();
    auto& tank = Send<ExplosiveTank>(Kind::ExplosiveTank);
    const auto drop = [&] {
        // Waits for the end of the current salvo before it waits for the next, so that the aim is
        // read at the start of a new one. In the opposite order a salvo from before the victim's
        // change could still count.
        EXPECT_TRUE(Within(10, [&] { return !tank.isFiring(); }) && Within(10, [&] { return tank.isFiring(); }));
        return victim.GetTargetPosition(HitBone::Chest).y - tank.vehicle().input().target().y;
    };
    EXPECT_NEAR(drop(), 0, 0.1f);
    victim.Find<WalkerInput>()->setIsAim(true);
    EXPECT_GT(drop(), 0.25f);
}

TEST_F(GroundMachines, TheSmallCarFiresFourBurstsOnEachWayAndNoneInItsFirstSeconds) {
    Victim();
    auto& car = Send<DefenderAutoTirbar>(Kind::DefenderAutoTirbar);
    // Takes away the random pause between bursts, so that the time limits below depend only on the
    // driving and the firing itself.
    car.fireInterval = {0, 0};
    const Tally& tally = Tally::Of(*car.weapon);
    Play(2.8f);
    EXPECT_EQ(tally.bursts, 0);

    for (int way = 1; way <= 2; ++way) {
        // Remembers the cover the car is heading for. When the car names another one, it has
        // finished this way: it must be within a metre of the old cover, have let go of it, and
        // have fired four bursts more, 4 after the first way and 8 after the second.
        const Ref<Cover> cover = car.currentCover();
        ASSERT_TRUE(cover && cover->isVisible());
        EXPECT_EQ(cover->actor.get(), &car);
        ASSERT_TRUE(Within(25, [&] { return car.currentCover() != cover.get(); }));
        EXPECT_EQ(tally.bursts, 4 * way);
        EXPECT_LT(Distance(car, *cover), 1);
        EXPECT_FALSE(cover->actor);
    }
}

TEST_F(GroundMachines, WithoutAnOpenPlaceTheSmallCarFiresFromWhereItIs) {
    TakeOpenPlaces(hero.get());
    auto& car = Send<DefenderAutoTirbar>(Kind::DefenderAutoTirbar);
    const Vector3 start = car.place().position();
    const Tally& tally = Tally::Of(*car.weapon);
    // Five is one more than the four bursts of a way, so the car has to carry on after a full
    // round without having found a place. The exact comparison of positions below allows it no
    // movement at all in that time.
    EXPECT_TRUE(Within(30, [&] { return tally.bursts == 5; }));
    EXPECT_EQ(car.place().position(), start);
}

TEST_F(GroundMachines, ThePickupReplacesItsGunnerAndTakesHimAlong) {
    for (int life = 0; life < 2; ++life) {
        auto& pickup = Send<DefenderToyota>(Kind::DefenderToyota, false);
        ASSERT_TRUE(pickup.gunner());
        pickup.gunner()->health()->Kill();
        // Together with the next wait this brackets the interval: 0.2 s before its end there is no
        // gunner yet, and 0.2 s after it the new one is there.
        Play(pickup.gunnerInterval - 0.2f);
        EXPECT_FALSE(pickup.gunner());
        Play(0.4f);
        // The Ref becomes empty when the gunner is gone, so it can be asked after the pickup's
        // death whether he has left the field. A plain pointer would dangle by then.
        const Ref<ToyotaGunner> second = pickup.gunner();
        ASSERT_TRUE(second);
        EXPECT_EQ(second->place().position(), pickup.gunnerSpawnPoint->place().position());
        EXPECT_EQ(second->object().FindNamed("Head")->layer(), Layer::OppBody);

        Scrap(pickup);
        EXPECT_TRUE(second->isDead());
        // The gunner's death is credited to the player, although the hit was meant for the pickup.
        EXPECT_EQ(second->health()->lastHit()->source, Olvex::Framework::HitSource::Player);
        EXPECT_TRUE(Within(8, [&] { return !second; }));
    }
    // Now without a death: a pickup that is simply removed must not leave a living gunner behind.
    auto& pickup = Send<DefenderToyota>(Kind::DefenderToyota, false);
    const Ref<ToyotaGunner> gunner = pickup.gunner();
    pickup.DestroySelf();
    Play(0.1f);
    EXPECT_FALSE(gunner) << "taken off the field alive";
}

// ---- What comes down from the sky ----

class ADroppedMachine : public GroundMachines, public testing::WithParamInterface<std::pair<Kind, float>> {
protected:
    // The kind comes from the parameter; its second half is the time the machine needs to unfold,
    // counted from one second after Send.
    DroppedMachine& Drop() { return Send<DroppedMachine>(GetParam().first); }
};

TEST_P(ADroppedMachine, LandsOnAnOpenPlaceOfTheMiddleRowAndUnfoldsBeforeItFires) {
    for (int life = 0; life < 2; ++life) {
        DroppedMachine& machine = Drop();
        EXPECT_EQ(near.openMiddle->actor.get(), &machine);
        EXPECT_GT(machine.place().position().y, 30);
        Play(1);
        EXPECT_LT(Distance(machine, *near.openMiddle), 0.15f);
        // A z of 0.99 allows about eight degrees away from straight ahead.
        EXPECT_GT(machine.place().forward().z, 0.99f);
        const float folded = machine.GetTargetPosition(HitBone::Chest).y;

        // Nothing may happen until 0.2 s before the expected end, and the next line leaves 0.3 s
        // for it. For the turret's 3.5 s this means ready between 3.3 and 3.6 s after this point.
        EXPECT_FALSE(Within(GetParam().second - 0.2f, [&] { return machine.isEquipped() || machine.isFiring(); }));
        EXPECT_TRUE(Within(0.3f, [&] { return machine.isEquipped(); }));
        EXPECT_GT(machine.GetTargetPosition(HitBone::Chest).y, folded + 0.3f);
        Scrap(machine);
        Play(0.5f); // until the behaviour tree's next update
    }
}

TEST_P(ADroppedMachine, WithoutAPlaceItWaitsUntilOneIsFree) {
    TakeOpenPlaces(hero.get());
    DroppedMachine& machine = Drop();
    EXPECT_FALSE(Within(6, [&] { return machine.isEquipped(); }));
    // One free place is enough. The machine has to keep searching, because nothing tells it that
    // the cover was released.
    near.openBack->actor = nullptr;
    EXPECT_TRUE(Within(8, [&] { return machine.isFiring(); }));
    EXPECT_LT(Distance(machine, *near.openBack), 0.15f);
}

TEST_P(ADroppedMachine, ItsDeathEndsItsLanding) {
    DroppedMachine& machine = Drop();
    machine.health()->Kill();
    const Vector3 end = machine.place().position();
    // A destination that arrives after the death must have no effect, and the place that was
    // reserved for the landing must be free again.
    machine.input().setDestination({1, 0, 1});
    Play(0.05f);
    EXPECT_EQ(machine.place().position(), end);
    EXPECT_FALSE(near.openMiddle->actor);
    EXPECT_FALSE(Within(5, [&] { return machine.isEquipped(); }));
}

// As on a guest's device, where the units' behaviour trees don't run.
TEST_P(ADroppedMachine, NeedsNothingButItsInput) {
    // With no open place to be found, the behaviour can't choose a landing place in the tenth of a
    // second before it's removed. Whatever happens afterwards comes from the input.
    TakeOpenPlaces(hero.get());
    DroppedMachine& machine = Drop();
    machine.setBehavior(nullptr);
    machine.input().setChangeCover(near.openBack.get());
    machine.input().setTarget({0, 1, 10});
    ASSERT_TRUE(Within(5, [&] { return machine.isEquipped(); }));
    EXPECT_LT(Distance(machine, *near.openBack), 0.15f);
    machine.input().setIsFiring(true);
    Play(0.1f);
    EXPECT_TRUE(machine.object().FindNamed("Gun")->FindBelow<Weapon>()->isFiring());
}

INSTANTIATE_TEST_SUITE_P(Kinds, ADroppedMachine,
                         testing::Values(std::pair(Kind::Turret, 3.5f), std::pair(Kind::ShooterRobot, 3.0f)),
                         [](const auto& each) { return Olvex::Content::UnitRows().at(each.param.first); });

TEST_F(GroundMachines, ATurretTurnsRoundAndHitsEvenWhoIsNear) {
    UnitActor& victim = Victim(false, {6, 0, 6}); // behind the middle row
    for (const Kind kind : {Kind::Turret, Kind::HeavyTurret, Kind::RocketTurret}) {
        victim.health()->Reset(Tough, Tough);
        auto& turret = Send<Turret>(kind);
        ASSERT_TRUE(Within(8, [&] { return turret.isFiring(); }));
        // Forward is +z, so a z below -0.6 means that the barrel has turned by more than about 127
        // degrees. The victim stands at {-6, 0, -6}.
        EXPECT_LT(turret.weapon->spawnDirection().z, -0.6f);
        EXPECT_TRUE(Within(1, [&] { return IsHurt(victim); })) << Olvex::Content::UnitRows().at(kind);
        turret.DestroySelf();
    }
}

TEST_F(GroundMachines, TheRocketTurretFiresTheRocketsThatAreSeenAndGetsAFullRackAfterTheLast) {
    Victim();
    auto& turret = Send<RocketTurretController>(Kind::RocketTurret);
    const auto seen = [&] {
        return std::ranges::count_if(turret.rockets, [](auto& it) { return it->activeInTree(); });
    };
    const Vector3 atRest = turret.rocketRoot->place().localPosition();
    const Tally& tally = Tally::Of(*turret.weapon);
    for (int shot = 1; shot <= 4; ++shot) {
        // The shot must start from the rocket that disappears next: the first in the list for the
        // first shot, and so on.
        const Vector3 rocket = turret.rockets[shot - 1]->place().position();
        EXPECT_NEAR(Vector3::Distance(turret.weapon->spawnPosition(), rocket), turret.spawnOffset, 0.01f);
        ASSERT_TRUE(Within(8, [&] { return tally.shots == shot; }));
        // Three, two and one rocket remain after the first shots. With the fourth the rack shows
        // all four again at once, but its root is set back and slides to its place of rest during
        // the next two seconds.
        EXPECT_EQ(seen(), shot < 4 ? 4 - shot : 4);
    }
    EXPECT_LT(turret.rocketRoot->place().localPosition().z, atRest.z - 0.2f);
    Play(2.1f);
    EXPECT_EQ(turret.rocketRoot->place().localPosition(), atRest);

    ASSERT_TRUE(Within(8, [&] { return tally.shots == 5; }));
    // It dies with a rocket missing. The pool hands out the same object again, so `turret` is
    // still valid and must show a full rack in its new life.
    Scrap(turret);
    Send(Kind::RocketTurret);
    EXPECT_EQ(seen(), 4);
}

TEST_F(GroundMachines, TheRobotWalksOnAfterItsFirstBurstAndFiresOnItsWay) {
    opponent->health()->Reset(Tough, Tough);
    for (int life = 0; life < 2; ++life) {
        auto& robot = Send<ShooterRobot>(Kind::ShooterRobot);
        const auto& animator = *robot.object().FindBelow<Engine::Animator>();
        const Tally& tally = Tally::Of(*robot.minigun);
        ASSERT_TRUE(Within(9, [&] { return robot.currentCover() == near.openBack.get(); }));
        EXPECT_EQ(tally.bursts, 1);
        EXPECT_FALSE(near.openMiddle->actor);

        const auto walksRight = [&] { return animator.state().hash == Engine::NameHash("Body.WalkRight"); };
        // The robot moves towards +x with the animation for walking to the right, so its body
        // still points ahead while it changes places.
        EXPECT_TRUE(Within(6, [&] { return walksRight() && robot.velocity().x > 1; })) << "it faces the enemy";
        ASSERT_TRUE(Within(25, [&] { return StateOf(robot) == "FireTarget"; }));
        EXPECT_LT(Distance(robot, *near.openBack), robot.coverThreshold);
        // One burst came from the first place, so more than two by now means that it also fired on
        // its way.
        EXPECT_GT(tally.bursts, 2);
        EXPECT_FALSE(Within(robot.coverInterval.min - 1, [&] { return animator.boolean("Walk"); }));
        Scrap(robot);
    }
}

TEST_F(GroundMachines, OnlyARobotWithItsAbilityFiresRockets) {
    opponent->health()->Reset(Tough, Tough);
    // Leaves the robot no second open place to move to, so each salvo is fired from where it
    // landed.
    near.openBack->actor = hero.get();
    for (const bool trained : {false, true}) {
        if (trained) UnlockAbilityOf(Kind::ShooterRobot);
        auto& robot = Send<ShooterRobot>(Kind::ShooterRobot);
        const Tally& tally = Tally::Of(*robot.launcher);
        for (const int salvo : {1, 2}) {
            // Without the ability both waits last the full minute and must end without a burst.
            // With it the launcher starts once for each salvo, and three seconds later the tally
            // stands at 4 and then at 8 rockets.
            EXPECT_EQ(Within(60, [&] { return tally.bursts == salvo; }), trained);
            Play(3);
            EXPECT_EQ(tally.shots, trained ? 4 * salvo : 0);
        }
        robot.DestroySelf();
    }
}

TEST_F(GroundMachines, TheRobotsBulletsFindOnlyATargetThatIsNearlyAhead) {
    auto& robot = Send<ShooterRobot>(Kind::ShooterRobot);
    robot.setBehavior(nullptr);
    Play(1.5f); // the weapon is still at rest
    using enum Weapon::BulletDirectType;
    // The limit lies somewhere between these two angles. At 20 degrees the bullets go to the
    // target itself; at 45 they follow the barrel.
    for (const auto& [degrees, way] : {std::pair(20.0f, DirectToTarget), {45, SpawnDirection}}) {
        const Vector3 aim = Engine::Quaternion::Euler(0, degrees, 0) * Vector3::Forward;
        robot.input().setTarget(robot.minigun->spawnPosition() + aim * 20);
        Play(0.05f);
        EXPECT_EQ(robot.minigun->directBullets, way);
    }
}

} // namespace
