// Tests how the computer's commander fights: his choice of targets, weapons and grenades.
#include "framework/gameplay/ai/Action.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/database/army/Units.h"
#include "game/hud/controls/TargetPicker.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Duelling;
using enum OpponentController::StrategyType;
using enum WeaponClassType;
using Result = OpponentController::Result;
using Strategy = OpponentController::StrategyType;

namespace {

// Tests the decisions of the computer's commander in the order in which he makes them. A strategy
// is drawn first, the target follows from it, the weapon follows from the target, and firing then
// runs frame by frame until it reports success. A test that asks for a later step has to bring
// about the earlier ones, by thinking, by choosing or by setting the target directly. Decisions
// left to chance are repeated many times and their share is compared with the expected one.
class Box : public Actor {
public:
    ActorType actorType() const override { return ActorType::None; }
    int actorTypeVariation() const override { return 2; }
};

class CommanderCombatTest : public Duel {
protected:
    // He thinks once a second at most, so time has to pass first, or the old strategy would be
    // read again.
    Strategy Think() {
        Armoury::Play(1.25, 0.8);
        opponent->ThinkStrategy();
        return opponent->strategy();
    }

    // The strategy is drawn by chance, hence the many tries. FAIL leaves only this helper, and the
    // test itself runs on with the failure recorded.
    void ThinkUntil(Strategy wanted) {
        for (int i = 0; i < 100; ++i) {
            if (Think() == wanted) return;
        }
        FAIL() << "he never thought of it";
    }

    Actor* ChosenTarget() {
        opponent->SelectTarget(true);
        return opponent->target();
    }

    WalkerInput& input() const { return opponent->walker().input(); }
    GameWeapon& WeaponOf(WeaponClassType type) const { return *Glance::WeaponOf(opponent.get(), type); }

    // The seconds for which the action runs. He doesn't rise and therefore uses no ammunition.
    float Burst(const std::function<void()>& inEachFrame = [] {}) {
        const float start = Engine::Time::now();
        opponent->Fire(true);
        // An action that never ends is cut off here, and the result is then about ten seconds.
        Within(10, [&] {
            // Comes before the commander's own step, so that a hit or a death counts in the same
            // frame.
            inEachFrame();
            return opponent->Fire(false) == Result::Success;
        });
        return Engine::Time::now() - start;
    }
};

// ---- Strategy ----

TEST_F(CommanderCombatTest, HeWeighsUnitsByTheirDangerAndThePlayerLessTheMoreThereAre) {
    opponentRecord->rank = 0;
    Object::Make("energy").Add<SceneUnitState>();
    OpenForHandlers();
    for (const UnitNames kind : {Drone, Rusher, Gunner}) AddDummy(kind, {0, 0, -19}); // the drone is a defender, too
    AddDummy(Tank, {0, 0, 19}, false);

    // Takes weights and not shares: the first set adds up to 15, so explosives with 6 should come
    // up in 0.4 of the 1,000 thoughts.
    const auto expectWeights = [&](std::map<Strategy, float> weights) {
        std::map<Strategy, float> counts;
        float total = 0;
        for (const auto& [strategy, weight] : weights) total += weight;
        for (int i = 0; i < 1'000; ++i) ++counts[Think()];
        for (const auto& [strategy, weight] : weights) {
            EXPECT_NEAR(counts[strategy] / 1'000, weight / total, 0.035f) << static_cast<int>(strategy);
        }
    };
    expectWeights({{AttackExplosives, 6},
                   {AttackRushers, 4},
                   {AttackShooters, 2},
                   {AttackDefenders, 1},
                   {AttackPlayerDistance, 1.4f},
                   {AttackPlayerNear, 0.6f}});

    // After this spawn the weights of the units are twice as high against the player's, whose two
    // entries still add up to 2. His share falls from 2/15 to 2/16.
    GameEvents::RaiseUnitSpawn(*Units::instance()->GetUnit(Rifleman), ActorType::PlayerFriend, 12);
    WeaponOf(Explosive).selectedProjectile().setAmmo(0);
    // The clip must be emptied as well as the reserve before explosives drop out of the choice.
    WeaponOf(Explosive).selectedProjectile().setClipAmmo(0);
    expectWeights({{AttackExplosives, 0},
                   {AttackRushers, 8},
                   {AttackShooters, 4},
                   {AttackDefenders, 2},
                   {AttackPlayerDistance, 1.4f},
                   {AttackPlayerNear, 0.6f}});
}

TEST_F(CommanderCombatTest, ANearRusherComesFirstAndIsMetWithTheShotgun) {
    // Weapons are recorded before the battle opens, because the commander is equipped from the
    // record.
    Arm(*opponentRecord, WeaponType::Shotgun, WeaponType::Grenade);
    OpenForHandlers();
    AddDummy(Tank, {0, 0, -19});
    AddDummy(Rusher, {0, 0, -10});
    Dummy& nearest = AddDummy(Rusher, {0, 0, 3});
    EXPECT_EQ(ShareOf(20, [&] { return Think() == AttackRushers; }), 1);
    EXPECT_EQ(ChosenTarget(), &nearest);
    EXPECT_EQ(ShareOf(20, [&] { return ChosenWeapon(*opponent) == Special; }), 1);

    nearest.health()->Kill();
    // Chooses again after the death, so that the weapon is judged against the rusher that is
    // farther away. The shotgun is then only an even chance.
    ChosenTarget();
    EXPECT_NEAR(ShareOf(400, [&] { return ChosenWeapon(*opponent) == Special; }), 0.5f, 0.08f);
}

TEST_F(CommanderCombatTest, HeTakesRevengeOnAUnitButNotTwiceInARow) {
    OpenForHandlers();
    Dummy& offender = AddDummy(Rifleman, {0, 0, -14});
    // Lets more than a second pass, so that he may think again, and then has him hit just before
    // he does.
    const auto offend = [&](Actor& by) {
        Play(1.1f);
        Hit(*opponent, &by);
        opponent->ThinkStrategy();
        return opponent->strategy();
    };
    // A hit by the player's commander is no cause for revenge, which is for units only.
    EXPECT_NE(offend(*hero), Revenge);
    EXPECT_EQ(offend(offender), Revenge);
    EXPECT_EQ(ChosenTarget(), &offender);
    opponent->ThinkStrategy();
    EXPECT_EQ(opponent->strategy(), Revenge) << "he thinks once a second";

    offender.health()->Kill();
    // The strategy is still revenge, but its object is dead, so the choice falls back on the
    // player's commander.
    EXPECT_EQ(ChosenTarget(), hero.get());
    // He has been hit by a new unit and is free to think again, so only the revenge he has just
    // had keeps him from another.
    EXPECT_NE(offend(AddDummy(Rifleman, {0, 0, -14})), Revenge);
}

// ---- Targets and weapons ----

TEST_F(CommanderCombatTest, AmongShootersHePicksWhoIsAboutToFire) {
    OpenForHandlers();
    Dummy& defender = AddDummy(Rifleman, {0, 0, -14});
    Dummy& idle = AddDummy(Gunner, {2, 0, -14});
    Dummy& busy = AddDummy(Gunner, {4, 0, -14});
    busy.isAboutToFire = true;
    ThinkUntil(AttackShooters);
    EXPECT_EQ(ShareOf(20, [&] { return ChosenTarget() == &busy; }), 1);
    Hit(*opponent, &defender);
    // The defender is no shooter, but having hit the commander he is preferred to the busy gunner
    // in six of ten choices.
    EXPECT_NEAR(ShareOf(400, [&] { return ChosenTarget() == &defender; }), 0.6f, 0.08f);

    idle.health()->Kill();
    busy.health()->Kill();
    // With no shooter left, the unit that hit him comes next, and after its death the player's
    // commander.
    EXPECT_EQ(ShareOf(20, [&] { return ChosenTarget() == &defender; }), 1);
    defender.health()->Kill();
    EXPECT_EQ(ShareOf(20, [&] { return ChosenTarget() == hero.get(); }), 1);
}

TEST_F(CommanderCombatTest, HeThrowsGrenadesAtMachinesUnlessTheyFly) {
    OpenForHandlers();
    Dummy& machine = AddDummy(Tank, {0, 0, -19});
    ThinkUntil(AttackExplosives);
    ASSERT_EQ(ChosenTarget(), &machine);
    machine.mode = UnitFightMode::Vehicle | UnitFightMode::Mechanical;
    EXPECT_EQ(ChosenWeapon(*opponent), Explosive);
    EXPECT_EQ(Glance::WeaponOf(opponent.get()), &WeaponOf(Explosive));
    // The target stays the same and only its mode changes, so the weapon must be judged anew at
    // each choice.
    machine.mode = UnitFightMode::InAir | UnitFightMode::Mechanical;
    EXPECT_EQ(ChosenWeapon(*opponent), Primary);

    // The card of the player's side doesn't touch this commander, while the one below leaves him
    // only the handgun.
    Disarmed::Cast(true, 5);
    EXPECT_EQ(ChosenWeapon(*opponent), Primary);
    Disarmed::Cast(false, 5);
    EXPECT_EQ(ChosenWeapon(*opponent), Handgun);
}

// In a battle of two devices the other player may choose a weapon while a card forbids it.
TEST_F(CommanderCombatTest, WhileDisarmedHeTakesNoWeaponThatHeIsToldToButDoesSoAfterwards) {
    OpenForHandlers();
    for (const WeaponClassType told : {Primary, Special}) { // he has the first one already when the card is played
        Disarmed::Cast(false, 5);
        GameEvents::RaiseDisarm(false);
        input().setSelectedWeapon(told);
        EXPECT_EQ(Glance::WeaponOf(opponent.get()), &WeaponOf(Handgun));
        // The card has run out by now, but the handgun stays in his hand until the event for his
        // own side gives back the weapon he was told to take.
        Play(5.1f);
        GameEvents::RaiseRearm(true);
        EXPECT_EQ(Glance::WeaponOf(opponent.get()), &WeaponOf(Handgun)) << "it was the other side's card";
        GameEvents::RaiseRearm(false);
        EXPECT_EQ(Glance::WeaponOf(opponent.get()), &WeaponOf(told));
    }
}

TEST_F(CommanderCombatTest, WithAnEmptyRifleAndNoTargetHeStillFightsOn) {
    Open();
    WeaponOf(Primary).selectedProjectile().setAmmo(0);
    WeaponOf(Primary).selectedProjectile().setClipAmmo(0);
    EXPECT_TRUE(Within(10, [&] { return input().isFiring(); }));
}

TEST_F(CommanderCombatTest, HeShootsAnAnnouncedBoxAfterADelayUnlessHeIsBlocked) {
    OpenForHandlers();
    Box& box = Object::Make("box").Add<Olvex::Framework::Health>().object().Add<Box>();
    Play(0.1f);
    // A box that lies there unannounced is ignored.
    EXPECT_EQ(ChosenTarget(), hero.get());

    GameEvents::RaiseDropBox(true);
    // Together with the next check this puts the delay between 1.9 and 4.1 seconds after the
    // announcement.
    EXPECT_FALSE(Within(1.9f, [&] { return ChosenTarget() == &box; }));
    EXPECT_TRUE(Within(2.2f, [&] { return ChosenTarget() == &box; }));
    EXPECT_EQ(ChosenWeapon(*opponent), Handgun);

    CrateBlocker::Cast(false, 10);
    // The block works even on a box that he had already chosen, and ends after its ten seconds.
    EXPECT_FALSE(Within(9, [&] { return ChosenTarget() == &box; }));
    EXPECT_TRUE(Within(2, [&] { return ChosenTarget() == &box; }));
}

TEST_F(CommanderCombatTest, HisWeaponDecidesWhereHeAims) {
    Open(KeepCalm);
    Dummy& unit = AddDummy(Rifleman, {0, 0, -14});
    const auto headShare = [&](Actor& victim, WeaponClassType weapon) {
        input().setSelectedWeapon(weapon);
        return ShareOf(1'000, [&] {
            // Dropping the target first makes the next line a new choice, with a new draw of the
            // bone.
            opponent->setTarget(nullptr);
            opponent->setTarget(&victim);
            // One frame carries the choice over into the input, where the aim is read.
            Play(1 / 60.0f);
            return Vector3::Distance(input().target(), victim.GetTargetPosition(HitBone::Head)) < 0.05f;
        });
    };
    EXPECT_EQ(headShare(unit, Handgun), 1);
    EXPECT_EQ(headShare(unit, Special), 1);
    EXPECT_EQ(headShare(unit, Explosive), 0);
    EXPECT_NEAR(headShare(unit, Primary), 0.75f, 0.05f);
    EXPECT_NEAR(headShare(*hero, Primary), 0.625f, 0.05f);
    HeadshotInsurance::Cast(false, 100);
    EXPECT_EQ(headShare(*hero, Primary), 1);
}

TEST_F(CommanderCombatTest, AMovingEnemyIsLedByTheTimeOfFlight) {
    Dummy& shooter = AddDummy(Gunner, {});
    Dummy& enemy = AddDummy(Gunner, {}, false);
    struct Case {
        float speed, distance, bulletSpeed, lead;
    };
    // The first case is plain: 30 / 300 is 0.1 seconds of flight, times 4 gives 0.4. Longer
    // flights are cut: 0.8 seconds would give 3.2 but the lead is 2, and 1.8 seconds would give
    // 7.2 but it is 4. A target with a speed of 12 gets no lead, nor does a bullet speed of zero,
    // for which there is no time of flight.
    for (const Case& shot :
         {Case{4, 30, 300, 0.4f}, {4, 80, 100, 2}, {4, 15, 20, 2}, {4, 45, 25, 4}, {12, 30, 300, 0}, {4, 30, 0, 0}}) {
        enemy.speed = {shot.speed, 0, 0};
        enemy.place().setPosition({0, 0, shot.distance});
        const Vector3 lead = TargetPicker::GetOffset(shooter, enemy, enemy.targets.front(), shot.bulletSpeed);
        EXPECT_EQ(lead, Vector3(shot.lead, 0, 0)) << shot.distance << " m at " << shot.bulletSpeed;
    }
}

// ---- Firing ----

TEST_F(CommanderCombatTest, ASmartOneWaitsForThePlayerToShowHimself) {
    Open([](OpponentController& commander) {
        KeepCalm(commander);
        // Equal ends leave nothing to chance, here and in the next line.
        commander.waitInCover = {0.1f, 0.1f};
        commander.smartFire = {1, 1};
    });
    // The wait in cover is only 0.1 seconds, so it is the player's hiding that keeps him down for
    // at least two.
    EXPECT_FALSE(Within(2, [&] { return input().isAim(); }));
    EXPECT_TRUE(Within(0.4f, [&] { return input().isAim(); })) << "his patience ends";

    hero->health()->invincible = true;
    PlayerAimsWith(Primary);
    // He has to be down again before the time until he next rises can be measured.
    ASSERT_TRUE(Within(10, [&] { return !input().isAim(); }));
    // Well below the two seconds of patience, so he rises because the player shows himself.
    EXPECT_TRUE(Within(1.3f, [&] { return input().isAim(); }));
}

TEST_F(CommanderCombatTest, HeWaitsAWhileForAMovingTargetToStandStillButNotForARusher) {
    OpenForHandlers();
    Olvex::Framework::AI::Action look("look", nullptr);
    const auto rises = [&] { return opponent->LookTargetInCover(look, false) == Result::Success; };
    const auto lookAt = [&](UnitNames kind) {
        Dummy& unit = AddDummy(kind, {0, 0, -14});
        unit.speed = {2, 0, 0};
        opponent->setTarget(&unit);
        opponent->LookTargetInCover(look, true);
    };
    lookAt(Gunner);
    EXPECT_FALSE(Within(1.9f, rises));
    EXPECT_TRUE(Within(0.2f, rises));
    lookAt(Rusher);
    // No frame passes between the order and this check, so a rusher isn't waited for at all.
    EXPECT_TRUE(rises());
}

TEST_F(CommanderCombatTest, ABurstEndsEarlyWhenItMissesOrHeIsHitOrTheTargetFalls) {
    opponentRecord->rank = 0;
    OpenForHandlers([](OpponentController& commander) { commander.hitAvoidance = {1, 1}; });
    Dummy& unit = AddDummy(Rifleman, {0, 0, -14});
    // The hits must not kill the unit, because its fall would end the burst for another reason.
    unit.health()->invincible = true;
    opponent->setTarget(&unit);
    const auto allBursts = [&](Olvex::Framework::MinMax seconds, const std::function<void()>& inEachFrame) {
        return ShareOf(10, [&] {
                   Play(3);
                   return seconds.Compare(Burst(inEachFrame)) == 0;
               }) == 1;
    };
    EXPECT_TRUE(allBursts({1.5f, 2.45f}, [] {}));
    // The range begins where the one above has ended, so a burst that hits is longer than one that
    // misses in all ten tries.
    EXPECT_TRUE(allBursts({2.5f, 4.05f}, [&] { Hit(unit); }));
    // Four hits in the first frame end the burst before any time has passed.
    EXPECT_TRUE(allBursts({0, 0}, [&] {
        for (int i = 0; i < 4; ++i) Hit(*opponent);
    }));

    Dummy& rusher = AddDummy(Rusher, {0, 0, 3});
    opponent->setTarget(&rusher);
    rusher.health()->invincible = opponent->health()->invincible = true;
    // A near rusher overrides the avoidance: the same commander now stays up although he is hit in
    // each frame.
    EXPECT_GE(Burst([&] { Hit(*opponent), Hit(rusher); }), 2.5f);
    EXPECT_EQ(Burst([&] { rusher.health()->Kill(); }), 0);
    EXPECT_FALSE(input().isFiring());
}

TEST_F(CommanderCombatTest, TheSmartestDoesNotLetADangerousUnitOff) {
    opponentRecord->rank = 60;
    OpenForHandlers();
    input().setSelectedWeapon(Handgun);
    for (const auto& [kind, z, insists] :
         {std::tuple(Grenadier, -14.f, true), {Rifleman, -14.f, false}, {Rifleman, 8.f, true}}) {
        opponent->setTarget(&AddDummy(kind, {0, 0, z}));
        // Five seconds is half the limit in Burst. A distant rifleman is let off before that, but
        // a grenadier or a near rifleman is not.
        EXPECT_EQ(Burst() > 5, insists) << z;
    }
}

TEST_F(CommanderCombatTest, HeGetsAShotOutOfEveryKindOfExplosive) {
    AddPlayer();
    AddDummy(Tank, {8, 0, -8}).mode = UnitFightMode::Vehicle;
    hero->health()->invincible = true;
    for (const WeaponType type : {WeaponType::Grenade, WeaponType::GrenadeLauncher, WeaponType::RocketLauncher}) {
        Arm(*opponentRecord, WeaponType::Shotgun, type);
        // Added after the new weapon is recorded, and destroyed at the end of the round, so that
        // each kind of explosive has a commander of its own.
        opponent = &AddCommander<OpponentController>();
        Start();
        const auto& slot = WeaponOf(Explosive).selectedProjectile();
        const int rounds = slot.totalAmmo();
        // Two rounds must go, so a single shot is not enough.
        EXPECT_TRUE(Within(60, [&] { return slot.totalAmmo() <= rounds - 2; })) << static_cast<int>(type);
        opponent->object().Destroy();
    }
}

TEST_F(CommanderCombatTest, ASniperNeedsAStillTargetAndAFreeLine) {
    OpenForHandlers();
    Dummy& unit = AddDummy(Rifleman, {0, 0, -14});
    opponent->setTarget(&unit);
    input().setSelectedWeapon(Special);
    input().setTarget({0, 1.7f, -14});
    input().setIsAim(true);
    Play(1);
    // Starts the action anew with each call, so time spent waiting in one call is not carried on
    // in the next.
    const auto firesWithin = [&](float seconds) {
        opponent->Fire(true);
        return Within(seconds, [&] { return opponent->Fire(false), input().isFiring(); });
    };

    unit.speed = {1, 0, 0};
    EXPECT_FALSE(firesWithin(2));
    unit.speed = {};
    input().setTarget({0, 0.5f, -11}); // a point behind the player's wall
    EXPECT_FALSE(firesWithin(2));
    input().setTarget({0, 1.7f, -14});
    // The line is free and the target still, but he takes his time: no shot within 0.6 seconds,
    // and then one within 0.8 seconds of the next start.
    EXPECT_FALSE(firesWithin(0.6f));
    EXPECT_TRUE(firesWithin(0.8f));
    EXPECT_FALSE(Within(1.9f, [&] { return opponent->Fire(false) == Result::Success; })) << "he stays up";
}

} // namespace
