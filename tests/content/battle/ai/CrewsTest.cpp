// Tests a helicopter's gunner and the soldiers who slide down its rope.
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/presentation/effects/motion/SwingRope.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/crews/HelicopterGunner.h"
#include "game/battle/ai/crews/HelicopterRopeSoldier.h"
#include "game/battle/ai/crews/ToyotaGunner.h"
#include "game/battle/ai/flyers/DefenderHelicopter.h"
#include "game/battle/ai/vehicles/DefenderToyota.h"
#include "tests/content/battle/ai/Airfield.h"

using namespace Duelling;
using Olvex::Framework::AnimatorRagdoller;
using Olvex::Framework::HitSource;

namespace {

constexpr UnitNames Lifter = UnitNames::DefenderHelicopter;

// Shared stage for the crew tests, in which both sides have their units pooled and a landing pad
// registered before a helicopter is sent. The helpers build on one another: SendLifter launches
// the helicopter, Hovering also waits until it stands still, and NextOnTheRope then waits for a
// man on its rope.
class CrewsTest : public Airfield {
protected:
    // Each pool has a single unit, so that the next life uses the same object.
    CrewsTest() {
        for (const bool player : {true, false}) {
            for (const char* name : {"DefenderHelicopter", "HelicopterGunner", "HelicopterRopeSoldier"}) {
                UnitCache::GetGroup(player)->Add(Engine::Templates::at(std::string("Units/Game/") + name), 1);
            }
            // Mirrors the two pads about the origin: the player's rear of -1 gives (-7, 0, -8.5)
            // looking along -Z, the other side's 1 gives (7, 0, 8.5) looking along +Z.
            const float rear = player ? -1 : 1;
            Object& pad = Object::Make("pad");
            pad.place().Set({7 * rear, 0, 8.5f * rear}, Engine::Quaternion::LookRotation(Vector3::Forward * rear));
            // The side flag is the index, so pads[1] is the player's and pads[0] the enemy's. The
            // tests read the cover's actor to see whether a helicopter occupies it.
            pads[player] = &pad.Add<Cover>([&](Cover& cover) {
                cover.playerSide = player;
                cover.direction = CoverDirection::Center;
                cover.ai = AIType::Helicopter;
            });
            CoverHost::Register(*pads[player]);
        }
    }

    DefenderHelicopter& SendLifter(bool player = true) {
        return Send<DefenderHelicopter>(Lifter, player, {-6, 8, -18});
    }
    // A timeout is only an EXPECT, so the caller still gets the helicopter and goes on, possibly
    // with one that is still flying.
    DefenderHelicopter& Hovering(bool player = true) {
        DefenderHelicopter& helicopter = SendLifter(player);
        EXPECT_TRUE(Within(10, [&] { return !helicopter.flyer().isMoving(); }));
        return helicopter;
    }

    static std::vector<HelicopterRopeSoldier*> RopeSoldiers(bool player = true) {
        return ActorManager::GetActor<HelicopterRopeSoldier>(ActorManager::Friends(player), true);
    }
    // Takes the last soldier in the list for the newest. The emptiness check protects back()
    // during the wait. If nobody has come by the end, size() - 1 wraps around and at() throws,
    // which ends the test instead of reading past the list.
    static HelicopterRopeSoldier& NextOnTheRope(bool player = true) {
        EXPECT_TRUE(
            Within(25, [&] { return !RopeSoldiers(player).empty() && RopeSoldiers(player).back()->isOnRope(); }));
        return *RopeSoldiers(player).at(RopeSoldiers(player).size() - 1);
    }
    static bool IsLimp(const Actor& actor) { return actor.object().Need<AnimatorRagdoller>().isRagdolled(); }

    Ref<Cover> pads[2];
};

// ---- The door gunner ----

TEST_F(CrewsTest, TheGunnerFiresOnceTheHelicopterHoversAndIsReplacedByOneAsGoodAsNew) {
    for (const bool player : {true, false}) {
        SCOPED_TRACE(player);
        // The victim belongs to the side opposite the helicopter, so that the gunner has somebody
        // to shoot at.
        WalkerUnit& victim = SendVictim(!player);
        DefenderHelicopter& helicopter = SendLifter(player);
        EXPECT_EQ(helicopter.gunner(), nullptr);
        Play(1);
        HelicopterGunner& gunner = *Ref(helicopter.gunner());
        EXPECT_EQ(gunner.velocity(), helicopter.velocity());
        // Stops at whichever comes first, readiness to fire or the halt. The next check then shows
        // that it was the halt, so he did not prepare to fire in flight.
        ASSERT_TRUE(Within(10, [&] { return gunner.isAboutFiring() || !helicopter.flyer().isMoving(); }));
        EXPECT_FALSE(gunner.isAboutFiring());
        EXPECT_EQ(pads[player]->actor, &helicopter);

        const uint16_t id = gunner.controllerId;
        // The second round runs on the replacement, which must pass the same checks as the first
        // gunner.
        for (int life = 0; life < 2; ++life) {
            // Health is reset in each round, so that a wound from the previous life cannot satisfy
            // the wait for a new hit.
            victim.health()->Reset(1);
            ASSERT_TRUE(Within(10, [&] { return IsHurt(victim); }));
            const Ref<GameWeapon> weapon = gunner.weapon();
            const Vector3 way = victim.GetTargetPosition(HitBone::Chest) - weapon->spawnPosition();
            EXPECT_LT(Vector3::Angle(weapon->spawnDirection(), way), 10);
            // With unit vectors a dot product above 0.5 means less than 60 degrees between his
            // facing and the way to the victim. That is a looser bound than the one on the barrel,
            // because only his body is meant here.
            EXPECT_GT(Vector3::Dot(gunner.place().forward(), way.normalized()), 0.5f) << "his door is to the enemy";
            // He has already hit somebody, yet the clip is still full, so shooting does not drain
            // it.
            EXPECT_EQ(weapon->selectedProjectile().normalizedClipAmmo(), 1);

            gunner.health()->Kill();
            // Both halves must be false: death silences the gun at once and also takes back the
            // unlimited ammunition.
            EXPECT_FALSE(weapon->isFiring() || weapon->selectedProjectile().infinitAmmo);
            Play(1.1f);
            EXPECT_FALSE(IsLimp(gunner));
            Play(3.8f);
            EXPECT_EQ(helicopter.gunner(), nullptr);
            // Brackets the moment of replacement: at 1.1 + 3.8 = 4.9 after his death the place is
            // still empty, and at 5.2 it must be filled.
            Play(0.3f);
            ASSERT_EQ(helicopter.gunner(), &gunner);
            EXPECT_EQ(gunner.controllerId, id);
        }
        // Removing the helicopter must also take the living gunner along and free the pad, since
        // no friend may be left alive.
        helicopter.DestroySelf();
        victim.DestroySelf();
        EXPECT_EQ(ActorManager::FriendAliveCount(player), 0);
        EXPECT_FALSE(pads[player]->actor);
    }
}

TEST_F(CrewsTest, TheGunnerDiesWithHisHelicopterByTheSameHand) {
    // The first round names a source for the fatal hit, the second raises no hit at all.
    for (const HitSource source : {HitSource::EnemyFriend, HitSource::None}) {
        DefenderHelicopter& helicopter = Hovering();
        HelicopterGunner& gunner = *Ref(helicopter.gunner());
        if (source != HitSource::None) {
            Olvex::Framework::HitEventArgs hit(nullptr, nullptr, Olvex::Framework::HitType::Bullet, source, nullptr);
            helicopter.events()->RaiseHit(nullptr, hit);
        }
        helicopter.health()->Kill();
        // The pad is given up in the kill itself, before any time is played.
        EXPECT_FALSE(pads[true]->actor);
        Play(0.35f);
        ASSERT_TRUE(gunner.isDead());
        EXPECT_TRUE(IsLimp(gunner));
        // The gunner inherits the source of his helicopter's last hit: EnemyFriend stays
        // EnemyFriend. Without a recorded hit his own death counts as Enemy.
        EXPECT_EQ(gunner.lastHit()->source, source != HitSource::None ? source : HitSource::Enemy);
        // Type 1 asks for a gunner with the id 500. A dead helicopter must ignore the request.
        helicopter.SpawnSubUnit(1, 500);
        EXPECT_EQ(helicopter.gunner(), nullptr);
        // Both have to be back in their pools before the next round, as each pool holds only one.
        ASSERT_TRUE(Within(6, [&] { return IsPooled(helicopter) && IsPooled(gunner); }));
    }
}

TEST_F(CrewsTest, AGunnerDiesWithHisHelicopterEvenIfHeHasJustComeAboard) {
    DefenderHelicopter& helicopter = SendLifter();
    // Puts the gunner aboard by hand, and the helicopter is killed with no Play in between, so he
    // has had no time to settle in.
    helicopter.SpawnSubUnit(1, 500);
    HelicopterGunner& gunner = *Ref(helicopter.gunner());
    helicopter.health()->Kill();
    Play(0.35f);
    EXPECT_TRUE(gunner.isDead());
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 0);
}

TEST_F(CrewsTest, TheGunnerGoesForSoldiersAheadThenForOthersAheadThenForACommander) {
    auto& gunner = Send<HelicopterGunner>(UnitNames::HelicopterGunner, false, {0, 0, -16});
    AddDummy(Gunner, {0, 0, 13}); // exactly 3 m ahead
    Dummy& tank = AddDummy(Tank, {0, 0, 10});
    tank.mode = UnitFightMode::Vehicle;
    Dummy& trooper = AddDummy(Gunner, {0, 4, 8});
    trooper.mode = UnitFightMode::Soldier | UnitFightMode::InAir;
    Dummy& distant = AddDummy(Gunner, {0, 0, -8});
    Dummy& soldier = AddDummy(Gunner, {0, 0, -2});
    // Expected order of choice. Counting from the gunner 3 m behind the first dummy, the soldier
    // at 18 m comes before the distant one at 24 m, and both before the much closer tank at 6 m.
    // The airborne trooper follows the tank although he is also flagged as a soldier. The dummy at
    // 3 m stays alive throughout and is never picked.
    for (Actor* target : std::initializer_list<Actor*>{&soldier, &distant, &tank, &trooper, hero.get()}) {
        gunner.SelectTarget();
        ASSERT_EQ(gunner.targetActor(), target);
        // Each target dies after being chosen, so that the next selection has to move on to the
        // following rank. The hero is last and needs no killing.
        if (target != hero.get()) target->health()->Kill();
    }
}

TEST_F(CrewsTest, WithoutAHelicopterTheGunnerFightsWhereHeStandsUnlessHeIsParalysed) {
    WalkerUnit& victim = SendVictim(true);
    auto& gunner = Send<HelicopterGunner>(UnitNames::HelicopterGunner, false, {0, 0, -16});
    ASSERT_TRUE(Within(15, [&] { return IsHurt(victim); }));
    ASSERT_TRUE(Within(5, [&] { return gunner.weapon()->isFiring(); }));
    gunner.Paralyze(4);
    Play(0.3f);
    // A negated Within plays the whole span and fails if the condition ever holds. Together with
    // the 0.3 before it, this covers 4.1, just more than the paralysis of 4.
    EXPECT_FALSE(Within(3.8f, [&] { return gunner.weapon()->isFiring(); }));
    EXPECT_TRUE(Within(5, [&] { return gunner.weapon()->isFiring(); }));
}

// ---- The rope ----

TEST_F(CrewsTest, WithoutItsAbilityTheHelicopterHasNoRope) {
    DefenderHelicopter& helicopter = Hovering();
    EXPECT_FALSE(Within(5, [&] { return helicopter.rope->object().active() || !RopeSoldiers().empty(); }));
}

TEST_F(CrewsTest, SoldiersComeDownAtTheAbilitysPaceFiveAtMostAndTheGuestIsTold) {
    // The rope tests unlock the ability before they send the helicopter; the test above shows that
    // no rope appears without it.
    UnlockAbility(Lifter);
    BattleManager::gameMode = GameMode::FriendBattle;
    DefenderHelicopter& helicopter = Hovering();
    const auto pace = static_cast<float>(helicopter.abilityInfo().percent);
    // Looks for the message sent to the other device. Type 1 stands for the door gunner and 2 for
    // a rope soldier, so a gunner with the id 37 is announced as "CreateSubUnit 0 1 37".
    const auto told = [&](int type, const Actor& unit) {
        const std::string note = "CreateSubUnit 0 " + std::to_string(type) + " " + std::to_string(unit.controllerId);
        return relay->told.find(note) != std::string::npos;
    };
    EXPECT_TRUE(told(1, *helicopter.gunner()));

    Play(2.9f);
    // The rope is 3 longer than the helicopter is high, so it reaches the ground with some to
    // spare.
    EXPECT_NEAR(helicopter.rope->ropeLength, helicopter.place().position().y + 3, 0.1f);
    EXPECT_EQ(RopeSoldiers().size(), 0u);
    Play(0.8f);
    ASSERT_EQ(RopeSoldiers().size(), 1u);
    EXPECT_TRUE(told(2, *RopeSoldiers()[0]));
    Play(pace - 1);
    EXPECT_EQ(RopeSoldiers().size(), 1u);
    // The total is now 5 * pace + 4.7. The first man came by 3.7, so at a steady pace a sixth
    // would have been due by 5 * pace + 3.7. Finding five therefore proves the limit and not
    // merely slowness.
    Play(4 * pace + 2);
    ASSERT_EQ(RopeSoldiers().size(), 5u);
    RopeSoldiers()[2]->health()->Kill();
    EXPECT_TRUE(Within(3.1f, [&] { return RopeSoldiers().size() == 5; }));
}

TEST_F(CrewsTest, ARopeSoldierSlidesDownUnarmedAndThenFightsInEachLife) {
    UnlockAbility(Lifter);
    for (const bool player : {true, false}) {
        SCOPED_TRACE(player);
        DefenderHelicopter& helicopter = Hovering(player);
        for (int life = 0; life < 2; ++life) {
            HelicopterRopeSoldier& soldier = NextOnTheRope(player);
            const GameWeapon& weapon = *soldier.inventory()->equippedWeapon();
            Play(0.5f);
            EXPECT_EQ(soldier.object().Need<Engine::Animator>().state().hash, Engine::NameHash("Body.Special"));
            EXPECT_NEAR(soldier.place().position().y, 3.3f, 0.5f);
            EXPECT_FALSE(weapon.object().active());
            // At 2 downwards from a height of about 3.3 he needs some 1.65 to land, so the span of
            // 1.7 in the next check takes in his arrival and shows that he does not sink into the
            // ground.
            EXPECT_EQ(soldier.velocity(), Vector3(0, -2, 0));
            EXPECT_FALSE(Within(1.7f, [&] { return soldier.place().position().y < -0.01f; }));
            EXPECT_TRUE(soldier.object().Need<Engine::NavigationAgent>().onMesh());

            // Keeps a further soldier from appearing, which NextOnTheRope would return in place of
            // this one. The disabled helicopter still obeys SpawnSubUnit below.
            helicopter.setEnabled(false); // no further crew for now
            EXPECT_TRUE(Within(15, [&] { return weapon.isFiring(); }));
            EXPECT_TRUE(weapon.object().active());
            EXPECT_NE(soldier.walker().currentCover(), nullptr);
            soldier.health()->Kill();
            // He must be back in the pool before the next request, or another object would be
            // handed out and the identity check would fail.
            ASSERT_TRUE(Within(5, [&] { return IsPooled(soldier); }));
            helicopter.SpawnSubUnit(2, 500);
            ASSERT_EQ(&NextOnTheRope(player), &soldier);
        }
    }
}

TEST_F(CrewsTest, ShotOnTheRopeHeFallsToTheGroundAndLiesThere) {
    UnlockAbility(Lifter);
    Hovering();
    HelicopterRopeSoldier& soldier = NextOnTheRope();
    Play(0.3f);
    const float height = soldier.place().position().y;
    soldier.health()->Kill();
    Play(0.3f);
    // Sliding at 2 would take him only 0.6 lower in this time. A drop of 2.7 shows that he lets go
    // and falls.
    EXPECT_NEAR(soldier.place().position().y, height - 2.7f, 0.2f);
    Play(2);
    EXPECT_NEAR(soldier.place().position().y, 0, 0.01f);
    EXPECT_TRUE(IsLimp(soldier));
    // The root alone could be at ground level under a standing man; a chest no higher than 0.6
    // shows that the body is lying down.
    EXPECT_NEAR(soldier.GetTargetPosition(HitBone::Chest).y, 0.3f, 0.3f);
}

TEST_F(CrewsTest, WhoIsOnTheRopeOfAFallingHelicopterStillComesDown) {
    UnlockAbility(Lifter);
    DefenderHelicopter& helicopter = Hovering();
    HelicopterRopeSoldier& soldier = NextOnTheRope();
    helicopter.health()->Kill();
    Play(1);
    EXPECT_LT(helicopter.rope->ropeLength, 7.5f);
    // His weapon is inactive while he slides, so firing proves that he has left the rope and gone
    // on to fight.
    EXPECT_TRUE(Within(20, [&] { return soldier.inventory()->equippedWeapon()->isFiring(); }));
    EXPECT_NEAR(soldier.place().position().y, 0, 0.2f);
}

TEST_F(CrewsTest, OnTheGuestsDeviceTheCrewComesAndFiresOnlyAsTheHostSays) {
    UnlockAbility(Lifter);
    // Makes this device the guest, which must not create crew on its own. After 5 the helicopter
    // is still the only one alive, though a gunner would otherwise be aboard after 1.
    BattleManager::playerId = 2;
    DefenderHelicopter& helicopter = SendLifter();
    Play(5);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 1);

    // Requests the ids 501, 502 and 503. The count of three below is the helicopter, its gunner
    // and one rope soldier, so type 3 adds nobody.
    for (const uint8_t type : {1, 2, 3}) helicopter.SpawnSubUnit(type, static_cast<uint16_t>(500 + type));
    Play(2.2f);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 3);
    EXPECT_NEAR(Ref(ActorManager::GetActor(502))->place().position().y, 0, 0.2f);
    HelicopterGunner& gunner = *Ref(helicopter.gunner());
    EXPECT_EQ(gunner.controllerId, 501);
    EXPECT_FALSE(gunner.weapon()->isFiring());
    // Stands in for the host's orders: the gunner takes both the target and the trigger from his
    // input, and the exact point must reach the weapon.
    gunner.input().setTarget({5, 1, 5});
    gunner.input().setIsFiring(true);
    Play(0.1f);
    EXPECT_TRUE(gunner.weapon()->isFiring());
    EXPECT_EQ(gunner.weapon()->target, Vector3(5, 1, 5));
}

// ---- The pickup's gunner ----

class PickupGunnerTest : public Airfield {
protected:
    // Members are initialised in the order of their declaration, and the two below read from the
    // pickup, so it has to stay first.
    Ref<DefenderToyota> pickup = &Send<DefenderToyota>(UnitNames::DefenderToyota, true, {-8, 0, -16});
    Ref<Olvex::Framework::Weapons::Weapon> gun = pickup->weapon;
    Ref<ToyotaGunner> gunner = pickup->gunner();
};

TEST_F(PickupGunnerTest, HeKeepsToHisTargetUnlessHisChanceTurnsHimToWhatFlies) {
    // With his own updates off, the target changes only through the explicit SelectTarget calls.
    gunner->setEnabled(false);
    // A chance of 1 makes him choose afresh, while -1 lets him keep a living target. So he ignores
    // the nearer dummy at -1, turns to the flyer at 1, and at -1 still finds a new target once the
    // flyer is dead.
    const auto choice = [&](float airChance) {
        gunner->SetAirTargetChance(airChance);
        gunner->SelectTarget();
        return gunner->target();
    };
    EXPECT_EQ(choice(1), opponent.get());
    Dummy& distant = AddDummy(Gunner, {0, 0, 15}, false);
    EXPECT_EQ(choice(-1), opponent.get());
    EXPECT_EQ(choice(1), &distant);
    Dummy& nearest = AddDummy(Gunner, {0, 0, 3}, false);
    Dummy& flyer = AddDummy(Drone, {0, 5, 19}, false);
    flyer.mode = UnitFightMode::InAir;
    EXPECT_EQ(choice(-1), &distant);
    EXPECT_EQ(choice(1), &flyer);
    flyer.health()->Kill();
    EXPECT_EQ(choice(-1), &nearest);
}

TEST_F(PickupGunnerTest, HeFiresOnlyFromAStandingPickupAndTheGunFallsSilentWithHim) {
    pickup->vehicle().SetPath(std::vector{Vector3(-8, 0, -2)});
    pickup->gunnerInterval = 60;
    gunner->EndBurst();
    ASSERT_TRUE(Within(15, [&] { return gun->isFiring(); }));
    // Read at the moment the gun first fires, so the pickup must have finished its drive of 14
    // before that.
    EXPECT_FALSE(pickup->vehicle().isMoving());
    // The fire comes in bursts: this one ends within 1.1 and the next begins within 4.1.
    EXPECT_TRUE(Within(1.1f, [&] { return !gun->isFiring(); }));
    ASSERT_TRUE(Within(4.1f, [&] { return gun->isFiring(); }));

    gunner->health()->Kill();
    // No time is played after the kill, so his death itself has to stop the gun.
    EXPECT_FALSE(gun->isFiring());
    gun->target = Vector3::Up * 100;
    Play(0.2f);
    gun->StartFire(); // what the next gunner would do
    // The gun belongs to the pickup and outlives him. Clearing away the dead gunner must not stop
    // fire that was started after his death.
    EXPECT_TRUE(Within(5, [&] { return !gunner; }));
    EXPECT_TRUE(gun->isFiring());
}

} // namespace
