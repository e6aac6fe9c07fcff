// Tests the units that run at the enemy: gunslingers, flamethrowers, shotgun soldiers and wheelies.
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Scene.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/Utility.h"
#include "framework/core/battle/AnimatorRagdoller.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/ai/rushers/RusherDoubleRevolver.h"
#include "game/battle/ai/rushers/RusherFlamer.h"
#include "game/battle/ai/rushers/RusherParatrooper.h"
#include "game/battle/ai/rushers/RusherShield.h"
#include "game/battle/ai/rushers/RusherShotgun.h"
#include "game/battle/ai/rushers/RusherSucide.h"
#include "game/battle/ai/rushers/RusherWheely.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/database/army/Units.h"
#include "game/presentation/bodies/Leftovers.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/content/catalogue/army/BestAbility.h"

using namespace Duelling;
using namespace Olvex::Framework;
using MathHelper::HorizontalDistance;

namespace {

// Length of one frame in seconds; Send lets two of them pass.
constexpr float Frame = 1 / 60.0f;

// clang-format off
template <class Kind> constexpr UnitNames IdOf{};
// Lets Send find the unit for a class. The general template gives the enumeration's zero value, so
// a class without a line here would still compile and Send would ask for the wrong unit. Class and
// enumerator don't always share a name, which is why each pair is written out.
template <> constexpr UnitNames IdOf<RusherDoubleRevolver> = UnitNames::RusherDoubleRevolver;
template <> constexpr UnitNames IdOf<RusherFlamer> = UnitNames::RusherFlamer;
template <> constexpr UnitNames IdOf<RusherShield> = UnitNames::RusherShield;
template <> constexpr UnitNames IdOf<RusherParatrooper> = UnitNames::RusherParatrooper;
template <> constexpr UnitNames IdOf<RusherShotgun> = UnitNames::RusherShotgun;
template <> constexpr UnitNames IdOf<InvaderRusherSuicide> = UnitNames::ISISRusherSuicide;
template <> constexpr UnitNames IdOf<RusherWheely> = UnitNames::RusherWheely;
// clang-format on

// Each side also has two places without a wall, 4 m in front of the other commander. He stands upright and can't be
// killed.
class RushersTest : public Duel {
protected:
    // Prepares what the units look up later: a pool group for each side, the two front places and
    // a commander who survives everything. The loop runs once for each side, and since FoeOf
    // returns the opposite commander, both of them are covered.
    RushersTest() {
        OpenForHandlers();
        auto& cache = Object::Make("pools").Add<UnitCache>();
        for (const bool player : {true, false}) {
            Object& pool = cache.object().MakeChild();
            pool.setTag(TagOfSide(player));
            (player ? cache.player : cache.opponent) = &pool.Add<CacheGroup>();
            // The player's units fight for the places at z = 7, before the opponent at z = 11;
            // those of the other side get the same in mirror image.
            const float z = player ? 7 : -7;
            front[player] = {AddCover({-1, 0, z}, player), AddCover({-3, 0, z}, player)};

            Actor& commander = FoeOf(player);
            commander.health()->Reset(1e6f, 1e6f);
            commander.Find<WalkerInput>()->setForcePosture(Posture::Standing);
        }
    }

    static Cover* AddCover(const Vector3& position, bool player = true, bool walled = false) {
        Object& object = Object::Make("cover");
        object.place().Set(position, Engine::Quaternion::Euler(0, player ? 180 : 0, 0));
        object.Add<CoverLink>();
        // Side, posture and direction are set while the component is being added, and only then is
        // the cover registered. Whoever searches the covers therefore meets it with its final
        // values.
        Cover& cover = object.Add<Cover>([&](Cover& added) {
            added.playerSide = player;
            added.position = CoverPosition::Front;
            added.direction = walled ? CoverDirection::Right : CoverDirection::Center;
            added.posture = Posture::Standing;
        });
        CoverHost::Register(cover);
        return &cover;
    }

    // Takes a unit from a pool of one. `from`: where units of the player's side start; the others start at the opposite
    // point.
    UnitActor& Send(UnitNames kind, bool player = true, Vector3 from = {-8, 0, -14}) {
        Object& model = Engine::Templates::at(Units::instance()->GetUnit(kind)->gamePath());
        // The model joins its side's group only at the first call. Later calls for this kind and
        // side find it there and get the same single unit back.
        if (CacheGroup& pool = *UnitCache::GetGroup(player); !pool.Holds(model)) {
            pool.Add(model, 1);
            Play(0.2f);
        }
        // Only z changes sign: {-8, 0, -14} becomes {-8, 0, 14}, so the other side's units start
        // on the same flank.
        if (!player) from.z = -from.z;
        Object& object =
            *CacheManager::Spawn(&model, from, Engine::Quaternion::Euler(0, player ? 0 : 180, 0), TagOfSide(player));
        object.setTag(TagOfSide(player));
        Play(2 * Frame);
        return object.Need<UnitActor>();
    }
    template <class Kind>
    Kind& Send(const Vector3& from = {-8, 0, -14}) {
        // The cast to a reference throws if the model carries another class than the one asked
        // for, so a wrong pairing in IdOf shows here and not in some later check.
        return dynamic_cast<Kind&>(Send(IdOf<Kind>, true, from));
    }

    // Gives the player's units of this type the last level of their ability, which is 50 percent.
    void Unlock(UnitNames kind) { info().units = std::vector{WithBestAbility(kind)}; }

    Actor& FoeOf(bool player) { return player ? static_cast<Actor&>(*opponent) : *hero; }
    static void Move(Actor& actor, const Vector3& position) { actor.place().setPosition(position); }
    // The walker and the agent stay off for the rest of the test, so the opponent remains wherever
    // the last call has put him.
    void MoveOpponent(const Vector3& position) {
        opponent->walker().setEnabled(false); // otherwise he would walk back
        opponent->Find<Engine::NavigationAgent>()->setEnabled(false);
        Move(*opponent, position);
    }

    static bool Fires(const WalkerUnit& unit) { return unit.walker().input().isFiring(); }
    static bool Runs(const WalkerUnit& unit) { return unit.walker().input().runMode(); }
    static float SpeedOf(const WalkerUnit& unit) { return unit.Find<Engine::NavigationAgent>()->speed; }
    // A unit in its pool is a live but inactive object. That's why tests may still read its
    // components after DestroySelf.
    static bool IsPooled(const Actor& unit) { return !unit.object().activeInTree(); }
    // Distance along the ground; a difference in height doesn't count.
    static float Gap(const Engine::Component& a, const Engine::Component& b) {
        return HorizontalDistance(a.place().position(), b.place().position());
    }
    static bool Reaches(const WalkerUnit& unit, const Cover& cover, float seconds = 20) {
        // Both halves are needed. A unit names its next cover when it sets out, so the cover alone
        // would be reported as reached at the start of the way.
        return Within(seconds, [&] { return unit.walker().currentCover() == &cover && Gap(unit, cover) < 0.6f; });
    }
    // Joins all warnings and errors of the recent log. Tests compare the result with an empty
    // string, so a failure prints the messages themselves.
    static std::string Complaints() {
        std::string all;
        for (const auto& entry : Engine::Log::recent()) {
            if (entry.kind != Engine::LogKind::Plain) all += entry.message + "\n";
        }
        return all;
    }

    struct Front {
        // `best` is at x = -1 and `second` at x = -3. While the commander stands at x = 0 the
        // first is nearer to him, and tests make the second more attractive by moving him to the
        // left.
        Ref<Cover> best, second;
    } front[2]; // [0]: the opponent's; [1]: the player's
};

// ---- All of them ----

class EachRusherTest : public RushersTest, public testing::WithParamInterface<std::tuple<UnitNames, bool>> {};

TEST_P(EachRusherTest, CrossesTheFieldAndHurtsTheCommanderInEachLife) {
    const auto [kind, player] = GetParam();
    const Health& foe = *FoeOf(player).health();
    const UnitActor* before = nullptr;
    for (int life = 0; life < 2; ++life) {
        UnitActor& unit = Send(kind, player);
        EXPECT_EQ(unit.unitId(), kind);
        // Passes by itself in the first life and demands the same object in the second.
        EXPECT_EQ(&unit, before ? before : &unit);
        before = &unit;
        ASSERT_TRUE(Within(30, [&] { return Gap(unit, FoeOf(player)) < 6; })) << "life " << life;
        // Read only once the unit is near, so the loss that follows belongs to this attack and not
        // to the life before.
        const float health = foe.currentHealth();
        ASSERT_TRUE(Within(15, [&] { return foe.currentHealth() < health; })) << "life " << life;
        EXPECT_EQ(foe.lastHit()->source, player ? HitSource::PlayerFriend : HitSource::EnemyFriend);

        // Some kinds blow themselves up with their attack and may be back in the pool already. The
        // others are killed here, so that the next life can begin.
        if (!IsPooled(unit)) unit.health()->Kill();
        ASSERT_TRUE(Within(5, [&] { return IsPooled(unit); }));
    }
    // The commander of the unit's own side must not have been hit even once, which also rules out
    // harm from those who explode.
    EXPECT_EQ(FoeOf(!player).health()->hitCount(), 0);
    EXPECT_EQ(Complaints(), "");
}

// Seven kinds on two sides make fourteen cases.
INSTANTIATE_TEST_SUITE_P(OnEitherSide, EachRusherTest,
                         testing::Combine(testing::Values(UnitNames::RusherShotgun, UnitNames::RusherParatrooper,
                                                          UnitNames::RusherShield, UnitNames::RusherDoubleRevolver,
                                                          UnitNames::RusherFlamer, UnitNames::RusherWheely,
                                                          UnitNames::ISISRusherSuicide),
                                          testing::Bool()));

TEST_F(RushersTest, VeteransHaveTheAbilityOfTheirBaseKindAndInvadersDont) {
    const std::tuple<UnitNames, UnitNames, bool> cases[] = {
        {UnitNames::VeteranParatrooper, UnitNames::RusherParatrooper, true},
        {UnitNames::VeteranSWAT, UnitNames::RusherShield, true},
        {UnitNames::VeteranFlamable, UnitNames::RusherFlamer, true},
        {UnitNames::ISISRusherShotgun, UnitNames::RusherShotgun, false}};
    for (const auto& [kind, base, inherits] : cases) {
        // Only the base kind gets the ability, while a different kind is sent. A percentage of 52
        // on that unit can therefore only be inherited.
        Unlock(base);
        const UnitActor& unit = Send(kind);
        EXPECT_EQ(unit.unitId(), kind);
        EXPECT_EQ(unit.abilityInfo().percent == 52, inherits) << int(kind);
    }
}

TEST_F(RushersTest, WhoFindsNoCoverStaysAndSearchesAgain) {
    for (const UnitNames kind : {UnitNames::RusherDoubleRevolver, UnitNames::RusherShotgun,
                                 UnitNames::RusherParatrooper, UnitNames::ISISRusherSuicide}) {
        const std::vector<Cover*> covers = Utility::FindObjectsOfTypeAll<Cover>();
        // Every cover in the world is marked as the hero's, so the unit's first search fails. Once
        // they are released it has to search again by itself, as nobody calls it.
        for (Cover* cover : covers) cover->actor = hero.get();
        auto& unit = dynamic_cast<WalkerUnit&>(Send(kind));
        EXPECT_FALSE(Within(4, [&] { return Fires(unit) || unit.walker().currentCover(); })) << int(kind);

        for (Cover* cover : covers) cover->actor = nullptr;
        EXPECT_TRUE(Within(15, [&] { return unit.walker().currentCover() && unit.walker().bodyState().isInCover; }))
            << int(kind);
        unit.DestroySelf();
    }
}

// ---- The gunslinger ----

TEST_F(RushersTest, GunslingerRunsWhileFarThenWalksFiringAndMovesOnInTime) {
    AddDummy(Gunner, {-8, 0, -10}, false); // nearer, but no target for him
    auto& gunslinger = Send<RusherDoubleRevolver>();
    gunslinger.changeCoverInterval = 15;
    // Ends at whichever comes first. As he isn't firing at that moment, he must have stopped
    // running before his first shot, about 9 m from his goal.
    ASSERT_TRUE(Within(6, [&] { return !Runs(gunslinger) || Fires(gunslinger); }));
    EXPECT_FALSE(Fires(gunslinger));
    EXPECT_EQ(gunslinger.targetActor(), opponent.get());
    EXPECT_NEAR(Gap(gunslinger, *front[true].best), 9, 1.1f);

    ASSERT_TRUE(Within(2, [&] { return Fires(gunslinger); }));
    EXPECT_EQ(SpeedOf(gunslinger), 2);
    const int left = gunslinger.leftWeapon->selectedProjectile().clipAmmo();
    const int right = gunslinger.rightWeapon->selectedProjectile().clipAmmo();
    // In 0.6 s each revolver must have used exactly one round, so both hands shoot. The distance
    // below shows that he was still on his way.
    Play(0.6f);
    EXPECT_EQ(gunslinger.leftWeapon->selectedProjectile().clipAmmo(), left - 1);
    EXPECT_EQ(gunslinger.rightWeapon->selectedProjectile().clipAmmo(), right - 1);
    EXPECT_GT(Gap(gunslinger, *front[true].best), 2);

    ASSERT_TRUE(Reaches(gunslinger, *front[true].best));
    Play(1);
    for (const GameWeapon* revolver : {gunslinger.leftWeapon.get(), gunslinger.rightWeapon.get()}) {
        const Vector3 way = gunslinger.walker().input().target() - revolver->place().position();
        EXPECT_LT(Vector3::Angle(revolver->place().forward(), way), 15);
    }
    EXPECT_TRUE(Reaches(gunslinger, *front[true].second, 10));
    EXPECT_FALSE(Runs(gunslinger));
}

TEST_F(RushersTest, GunslingerLeavesAtOnceWhenHisTargetGetsBehindHim) {
    auto& gunslinger = Send<RusherDoubleRevolver>({-1, 0, -1});
    ASSERT_TRUE(Within(7, [&] { return StateOf(gunslinger) == "FireTarget"; }));
    // The target is now 6 m to the side of the best front place and only 0.4 m further up the
    // field, so the gunslinger can hardly face it from there. He has two seconds to choose the
    // middle row again.
    MoveOpponent({5, 0, 7.4f});
    EXPECT_TRUE(Within(2, [&] { return gunslinger.walker().currentCover() == near.openMiddle.get(); }));
}

TEST_F(RushersTest, GunslingersAbilityMakesHalfOfHisShotsStronger) {
    for (const float chance : {0.f, 0.5f}) {
        if (chance > 0) Unlock(UnitNames::RusherDoubleRevolver);
        auto& gunslinger = Send<RusherDoubleRevolver>();
        gunslinger.setBehavior(nullptr);
        GameWeapon& revolver = *gunslinger.rightWeapon;
        // Sixty shots are needed for a fair share, and a reload in between would swallow some of
        // them.
        for (auto& slot : revolver.projectiles) slot.infinitAmmo = true;
        const auto isStrong = [&] {
            gunslinger.Shoot(1);
            Play(0.4f);
            return revolver.selectedProjectileIndex() == 1;
        };
        // Without the ability the tolerance is zero, so not one strong shot is allowed. With it,
        // anything from 0.3 to 0.7 of the sixty shots will do.
        EXPECT_NEAR(ShareOf(60, isStrong), chance, 0.4f * chance);
        // Checked in both passes on the same pooled revolver. A factor applied again in the second
        // life would make it 2.25.
        EXPECT_FLOAT_EQ(revolver.projectiles[1].instantHitDamage, 1.5f * gunslinger.info().damage);
        gunslinger.DestroySelf();
    }
}

// On a slow line a burst may have more shots on one of the devices.
TEST_F(RushersTest, BetweenTwoDevicesALongerBurstChangesNoLaterShot) {
    BattleManager::SetGameMode(GameMode::FriendBattle, 1, 2, false, false);
    const auto shotsWith = [this](int longerBurst) {
        Unlock(UnitNames::RusherDoubleRevolver);
        auto& gunslinger = Send<RusherDoubleRevolver>();
        gunslinger.setBehavior(nullptr);
        gunslinger.object().FindBelow<Engine::Animator>()->setEnabled(false); // or he would also shoot by himself
        // Both runs use the same id, so the choice of strong shots has the same starting point in
        // each.
        gunslinger.controllerId = 105;
        GameWeapon& revolver = *gunslinger.rightWeapon;
        std::string shots;
        for (int burst = 0; burst < 10; ++burst) {
            gunslinger.walker().input().setIsFiring(true);
            for (int shot = 0; shot < (burst == longerBurst ? 4 : 3); ++shot) {
                // Full clips before each shot, so that no reload comes between the shots of the
                // two runs.
                for (auto& slot : revolver.projectiles) slot.setClipAmmo(slot.clipSize);
                gunslinger.Shoot(1);
                Play(0.4f);
                // The fourth shot of the longer burst is fired but not written down, so both runs
                // yield thirty characters that can be compared one by one.
                if (shot < 3) shots += revolver.selectedProjectileIndex() == 1 ? 'S' : '.';
            }
            gunslinger.walker().input().setIsFiring(false);
        }
        gunslinger.DestroySelf();
        return shots;
    };
    const std::string shots = shotsWith(0);
    EXPECT_NEAR(std::ranges::count(shots, 'S'), 15, 8) << shots;
    // The first run has its extra shot in burst 0 and the second in burst 5. If each shot simply
    // took the next value of one running sequence, bursts 1 to 5 would be shifted by one against
    // each other. Equal strings show that a burst's choices don't depend on the length of those
    // before it.
    EXPECT_EQ(shotsWith(5), shots);
}

TEST_F(RushersTest, GunslingerAndWheelyStopWithTheBattle) {
    auto& gunslinger = Send<RusherDoubleRevolver>({-1, 0, -1});
    auto& wheely = Send<RusherWheely>();
    ASSERT_TRUE(Within(3, [&] { return Fires(gunslinger); }));
    BattleManager::battleEnable = false;
    GameEvents::RaiseBattleEnded();
    // Shots in the air and the wheely's momentum get 2.5 s to run out. Only from then on must
    // there be no new hit and no movement.
    Play(2.5f);
    const int hits = opponent->health()->hitCount();
    const Vector3 stop = wheely.place().position();
    Play(3);
    EXPECT_EQ(opponent->health()->hitCount(), hits);
    EXPECT_LT(HorizontalDistance(wheely.place().position(), stop), 0.3f);
}

// ---- The flame trooper ----

TEST_F(RushersTest, FlamerTakesOnAUnitOnlyWhenItIsNearAndTheCommanderIsNot) {
    Dummy& unit = AddDummy(Gunner, {}, false);
    // Metres to the commander, metres to the unit, and whether he takes the unit. At 5 m the unit
    // is near enough and at 7 m it isn't; with the commander 5 m away even a unit at 1 m is
    // ignored.
    const std::tuple<float, float, bool> cases[] = {{20, 5, true}, {20, 7, false}, {5, 1, false}, {7, 8, false}};
    for (const auto& [toCommander, toUnit, takesUnit] : cases) {
        auto& flamer = Send<RusherFlamer>();
        MoveOpponent(flamer.place().position() + Vector3::Forward * toCommander);
        Move(unit, flamer.place().position() + Vector3::Right * toUnit);
        flamer.SelectTarget();
        EXPECT_EQ(flamer.targetActor() == &unit, takesUnit) << toCommander << " " << toUnit;

        const Actor* chosen = flamer.targetActor();
        // Reverses the situation: a unit he took is moved out of reach, and one he refused comes
        // close. No time passes before the second call, so his choice must stay the same.
        Move(unit, flamer.place().position() + Vector3::Right * (takesUnit ? 30 : 1));
        flamer.SelectTarget();
        EXPECT_EQ(flamer.targetActor(), chosen) << "he keeps it for a while";
        flamer.DestroySelf();
    }
}

TEST_F(RushersTest, FlamerPlansAnewWhenHisTargetMovesMoreThanAMetre) {
    auto& flamer = Send<RusherFlamer>();
    const Vector3 start = opponent->place().position();
    Play(1);
    // Below the limit of a metre he keeps his plan. The next move is measured from `start` as well
    // and puts the target at x = -3, straight before the second place, which he must choose within
    // 0.7 s.
    MoveOpponent(start + Vector3::Left * 0.9f);
    Play(1);
    EXPECT_EQ(flamer.walker().currentCover(), front[true].best.get());
    MoveOpponent(start + Vector3::Left * 3);
    EXPECT_TRUE(Within(0.7f, [&] { return flamer.walker().currentCover() == front[true].second.get(); }));
    ASSERT_TRUE(Within(20, [&] { return Fires(flamer); }));
    EXPECT_LT(Gap(flamer, *front[true].second), 0.6f) << "he doesn't fire on his way";
}

TEST_F(RushersTest, FlamerGoesBackToTheCommanderWhenHisUnitDiesOrPassesHim) {
    for (const bool dies : {true, false}) {
        // The unit is 5 m ahead of the flamer's start and the commander 13 m, so the unit is his
        // first choice. It then either dies or ends up far behind him.
        Dummy& unit = AddDummy(Gunner, {-1, 0, 4}, false);
        MoveOpponent({0, 0, 12});
        auto& flamer = Send<RusherFlamer>({-1, 0, -1});
        ASSERT_TRUE(Within(2, [&] { return flamer.targetActor() == &unit; }));
        dies ? unit.health()->Kill() : Move(unit, {0, 0, -12});
        EXPECT_TRUE(Within(20, [&] { return flamer.targetActor() == opponent.get() && Fires(flamer); })) << dies;
        flamer.DestroySelf();
        unit.DestroySelf();
    }
}

TEST_F(RushersTest, FlamersAbilityBlowsHimUpInPlaceOfFalling) {
    // One metre in front of the flamer's start, so an explosion is sure to reach him.
    MoveOpponent({-8, 0, -13});
    const auto blowsUp = [&] {
        auto& flamer = Send<RusherFlamer>();
        const float health = opponent->health()->currentHealth();
        flamer.health()->Kill();
        // After 0.09 s a flamer who falls is already limp, and after 0.19 s one who blows up has
        // vanished. Exactly one of the two must have happened, with 500 points of damage in the
        // second case and none in the first.
        Play(0.09f);
        const bool isLimp = flamer.Find<AnimatorRagdoller>()->isRagdolled();
        Play(0.1f);
        const bool isGone = IsPooled(flamer);
        EXPECT_NE(isLimp, isGone);
        EXPECT_NEAR(health - opponent->health()->currentHealth(), isGone ? 500 : 0, 1);
        flamer.DestroySelf();
        return isGone;
    };
    EXPECT_EQ(ShareOf(10, blowsUp), 0);
    const auto blowsUpUnlocked = [&] {
        Unlock(UnitNames::RusherFlamer); // set again, because each save replaces the list
        return blowsUp();
    };
    // Of forty deaths, between ten and thirty may end in an explosion.
    EXPECT_NEAR(ShareOf(40, blowsUpUnlocked), 0.5f, 0.25f);
}

// ---- The shield trooper ----

TEST_F(RushersTest, ShieldTrooperCrouchesWhereHeIsHitUntilTheFireStops) {
    auto& trooper = Send<RusherShield>({-1, 0, -2});
    ASSERT_TRUE(Within(4, [&] { return Fires(trooper); }));
    // The shield is an actor of its own with its own health, so a hit on it doesn't count as one
    // on its carrier.
    Hit(trooper.shield->Need<Actor>());
    EXPECT_FALSE(Within(0.6f, [&] { return StateOf(trooper) == "Guard"; })) << "that was only the shield";

    Hit(trooper);
    ASSERT_TRUE(Within(1.5f, [&] { return trooper.walker().bodyState().posture == Posture::Crouched; }));
    const Vector3 spot = trooper.place().position();
    for (int hit = 0; hit < 3; ++hit) {
        Hit(trooper);
        // Each hit comes 1.5 s after the one before and he must still be on guard, so every hit
        // starts the time anew. The last wait below adds 1.1 s: he gets up between 1.5 and 2.6 s
        // after the last hit.
        Play(1.5f);
        EXPECT_EQ(StateOf(trooper), "Guard");
        EXPECT_FALSE(Fires(trooper) || trooper.isAboutFiring());
    }
    EXPECT_LT(HorizontalDistance(trooper.place().position(), spot), 0.3f);
    EXPECT_TRUE(Within(1.1f, [&] { return StateOf(trooper) == "ChangeCover"; }));
    EXPECT_TRUE(Within(8, [&] { return StateOf(trooper) == "FireTarget" && trooper.place().position().z > 6; }));
}

TEST_F(RushersTest, ShieldFallsWithItsHealthOrWithHimAndIsBackInHisNextLife) {
    // The shield falls first, then its carrier, then the shield again. Each pass begins with the
    // checks that the pass before has left nothing wrong on the pooled trooper.
    for (const bool shieldFirst : {true, false, true}) {
        auto& trooper = Send<RusherShield>({-1, 0, -1});
        Object& shield = *trooper.shield;
        const auto& animator = *trooper.Find<Engine::Animator>();
        Play(4); // longer than a shield on the ground stays
        ASSERT_TRUE(shield.activeInTree() && shield.parent());
        EXPECT_EQ(shield.place().localPosition(), Vector3::Zero);
        EXPECT_FLOAT_EQ(shield.Need<Health>().currentHealth(), trooper.health()->maxHealth / 2);
        EXPECT_NE(animator.controller(), trooper.shooterController);

        (shieldFirst ? shield.Need<Health>() : *trooper.health()).Kill();
        EXPECT_TRUE(shield.Need<Health>().isDead());
        EXPECT_TRUE(Within(2, [&] { return shield.place().position().y < 0.3f; }));
        // He changes to the shooter's animations only if he outlives his shield. Without it he no
        // longer crouches when he is hit.
        EXPECT_EQ(animator.controller() == trooper.shooterController, shieldFirst);
        if (shieldFirst) {
            Hit(trooper);
            EXPECT_FALSE(Within(1.1f, [&] { return StateOf(trooper) == "Guard"; }));
        }
        trooper.DestroySelf();
        // The shield must also leave the list of other actors, or one more would remain with each
        // life.
        EXPECT_TRUE(ActorManager::Others().empty());
    }
}

TEST_F(RushersTest, ShieldTrooperReloadsAndMovesOn) {
    auto& trooper = Send<RusherShield>({-1, 0, -1});
    // So long that the time spent at a cover can't be what drives him on; only the reload is left
    // as a reason to move.
    trooper.changeCoverInterval = 1'000;
    ASSERT_TRUE(Within(40, [&] { return StateOf(trooper) == "Reload"; }));
    const Cover* before = trooper.walker().currentCover();
    ASSERT_TRUE(Within(12, [&] { return Fires(trooper); }));
    EXPECT_NE(trooper.walker().currentCover(), before);
    EXPECT_GT(trooper.inventory()->equippedWeapon()->selectedProjectile().clipAmmo(), 20);
}

TEST_F(RushersTest, AbilitiesMakeShieldTrooperAndWheelyFasterByTheSameInEachLife) {
    const auto wheelysSpeed = [&] {
        auto& wheely = Send<RusherWheely>();
        wheely.DestroySelf();
        // The wheely is in its pool by now, but the object still exists and its speed can be read.
        return wheely.Find<TankController>()->maxSpeed;
    };
    const float plain = wheelysSpeed();
    for (int life = 0; life < 2; ++life) {
        Unlock(UnitNames::RusherWheely);
        // 52 percent faster. In the second round the same machine must show the same value; a
        // bonus on top of the bonus would make it 2.31.
        EXPECT_FLOAT_EQ(wheelysSpeed(), 1.52f * plain);

        Unlock(UnitNames::RusherShield);
        auto& trooper = Send<RusherShield>();
        EXPECT_EQ(SpeedOf(trooper), 1.52f * 4);
        EXPECT_EQ(trooper.Find<Engine::Animator>()->speed, 1.52f);
        // The ability applies to both of his speeds: 4 becomes 6.08 while he runs, and 2 becomes
        // 3.04 when he slows down.
        EXPECT_TRUE(Within(5, [&] { return SpeedOf(trooper) == 1.52f * 2; }));
        trooper.DestroySelf();
    }
}

TEST_F(RushersTest, TheHostReportsEachShieldUnderTheIdThatItsCarrierHasInThatLife) {
    BattleManager::gameMode = GameMode::FriendBattle;
    auto& trooper = Send<RusherShield>();
    const Actor& shield = trooper.shield->Need<Actor>();
    const uint16_t before = shield.controllerId;
    trooper.DestroySelf();
    // Drops the reports of the first life, so that the comparison at the end sees only those of
    // the second.
    relay->told.clear();

    // Spawned directly because Send lets two frames pass, and the id has to be set before the
    // first of them. The report must carry 77, the carrier's new id, and the shield's new id, and
    // it must come exactly once.
    CacheManager::Spawn(&Engine::Templates::at("Units/Game/RusherShield"), {0, 0, -14}, {}, PlayerTag);
    trooper.controllerId = 77; // a spawner would set it, too
    Play(1);
    EXPECT_NE(shield.controllerId, before);
    EXPECT_EQ(relay->told, "CreateSubUnit 77 1 " + std::to_string(shield.controllerId) + "; ");
}

// ---- The paratrooper ----

TEST_F(RushersTest, ParatrooperGlidesIntoTheMiddleRowInArmourAndWalksOnFromThere) {
    Unlock(UnitNames::RusherParatrooper);
    auto& trooper = Send<RusherParatrooper>();
    const Vector3 landing = near.openMiddle->place().position();
    // He starts 24 m above and 40 m behind his landing place, which is a way of 46.6 m. At 5 m/s
    // this takes 9.3 s, and the waits below expect him on the ground between 9.1 and 9.4 s. The
    // tolerance covers what he has flown during the two frames in Send.
    EXPECT_LT(Vector3::Distance(trooper.place().position(), landing + Vector3(0, 24, -40)), 0.3f);
    EXPECT_LT(Vector3::Distance(trooper.velocity(), Vector3(0, -24, 40).normalized() * 5), 0.01f);
    EXPECT_FLOAT_EQ(trooper.health()->kevlar(), 0.76f * trooper.health()->initialHealth);
    const Ref<Parachute> parachute = trooper.object().FindBelow<Parachute>();
    ASSERT_TRUE(parachute);

    EXPECT_FALSE(Within(9.1f, [&] { return !trooper.isAirborne() || Fires(trooper); }));
    ASSERT_TRUE(Within(0.3f, [&] { return !trooper.isAirborne(); }));
    // On landing the parachute is separated from him but still exists; by the time he reaches the
    // front it's gone.
    EXPECT_EQ(parachute->object().parent(), nullptr);
    EXPECT_TRUE(trooper.object().Child("Dust")->activeInTree());
    EXPECT_TRUE(Reaches(trooper, *front[true].best, 6));
    EXPECT_FALSE(parachute);
    EXPECT_TRUE(Within(30, [&] { return StateOf(trooper) == "Reload"; }));
    EXPECT_TRUE(Within(8, [&] { return Fires(trooper); }));
    // He reloads where he is, unlike the shield trooper, who moves on for it.
    EXPECT_EQ(trooper.walker().currentCover(), front[true].best.get());
}

TEST_F(RushersTest, ParatrooperFightsWhereHeLandsAndMovesOnlyForHalfAMetre) {
    // Without the front places there is nothing better than the middle row, so he has to fight
    // from where he lands.
    for (const Ref<Cover>& cover : {front[true].best, front[true].second}) CoverHost::Unregister(*cover);
    auto& trooper = Send<RusherParatrooper>();
    ASSERT_TRUE(Within(15, [&] { return Fires(trooper); }));
    ASSERT_EQ(trooper.walker().currentCover(), near.openMiddle.get());

    const Vector3 here = near.openMiddle->place().position();
    const Vector3 forward = (opponent->place().position() - here).normalized();
    // The covers are added one after the other and stay. One that brings him 0.4 m nearer isn't
    // worth the move, one 1.4 m before the target is too close, and only the one with a gain of
    // 0.6 m is accepted.
    AddCover(here + forward * 0.4f);
    EXPECT_EQ(trooper.GetNextCover(), nullptr);
    AddCover(opponent->place().position() - Vector3::Forward * 1.4f);
    EXPECT_EQ(trooper.GetNextCover(), nullptr) << "too near to the target";
    const Cover* better = AddCover(here + forward * 0.6f);
    EXPECT_EQ(trooper.GetNextCover(), better);
}

TEST_F(RushersTest, ASeasonedParatrooperMakesForWhereHisTargetWillStop) {
    for (const bool seasoned : {false, true}) {
        UnitState state;
        state.id = static_cast<uint8_t>(UnitNames::RusherParatrooper);
        state.level = seasoned ? 100 : 50;
        info().units = std::vector{state};
        auto& trooper = Send<RusherParatrooper>();
        trooper.SelectTarget();
        // The opponent still stands where he was but already has another cover as his goal. At
        // level 100 the paratrooper plans for that goal and takes the second place; at level 50 he
        // plans for where the target is now.
        opponent->walker().setCurrentCover(far.left.get());
        EXPECT_EQ(trooper.GetNextCover(), (seasoned ? front[true].second : front[true].best).get());
        trooper.DestroySelf();
    }
}

TEST_F(RushersTest, ParatrooperShotInTheAirFallsAndLeavesNothingBehind) {
    auto& trooper = Send<RusherParatrooper>();
    // Seven of the 9.3 seconds, so he is still about 6 m up when he dies.
    Play(7);
    const Ref<Parachute> parachute = trooper.object().FindBelow<Parachute>();
    const Ref<GameWeapon> weapon = trooper.inventory()->equippedWeapon();
    trooper.health()->Kill();
    EXPECT_FALSE(trooper.isAirborne());
    EXPECT_EQ(near.openMiddle->actor, nullptr);
    EXPECT_TRUE(Within(2, [&] { return trooper.GetTargetPosition(HitBone::Chest).y < 1; }));
    Play(4);
    EXPECT_FALSE(parachute);
    // The weapon must have gone back to its pool as well, or it would be missing in the next life.
    EXPECT_TRUE(*weapon->Find<CacheBehavior>()->isCached);

    ASSERT_EQ(&Send<RusherParatrooper>(), &trooper);
    Play(1);
    // After one second of a new glide he has lost less than 3 m of his 24. A lower value would
    // mean that he continued the old fall.
    EXPECT_GT(trooper.place().position().y, 20);
}

TEST_F(RushersTest, OnTheGuestsDeviceHeGlidesOnceTheHostHasNamedHisCover) {
    BattleManager::playerId = 2;
    auto& trooper = Send<RusherParatrooper>();
    // With this player id the device is the guest's, and he doesn't choose a landing place
    // himself. He hangs in the air until the input names one, and then flies to that cover even
    // though it isn't in the middle row.
    EXPECT_FALSE(Within(1, [&] { return trooper.isFlying(); }));
    trooper.walker().input().setChangeCover(front[true].second.get());
    EXPECT_TRUE(Within(0.1f, [&] { return trooper.isFlying(); }));
    EXPECT_TRUE(Within(12, [&] { return trooper.walker().bodyState().isInCover; }));
    EXPECT_LT(Gap(trooper, *front[true].second), 0.6f);
}

// ---- From wall to wall ----

TEST_F(RushersTest, AHopGoesToTheNearestFreeNeighbourOnTheGroundThatIsNotTooNear) {
    struct Case {
        const char* what;
        std::vector<Vector3> neighbours;
        // Index into `neighbours`, or -1 if he should stay where he is.
        int chosen;
        // The z of the wall he is behind. The target is at the origin, so a negative value is
        // before it and a positive one beyond it.
        float from = -10;
    };
    // The cases mark the limits: a neighbour 3 m from the target is accepted and one at 2.5 m
    // isn't, and then he doesn't take the second nearest instead. A wall 0.9 m higher is still on
    // the ground, one at 1 m is a terrace. A hop must bring him nearer, except when he is already
    // past the target.
    const Case cases[] = {
        {"the nearest", {{0, 0, -6}, {0, 0, -3}, {0, 0, -4}}, 1},
        {"the nearest is too near", {{0, 0, -4}, {0, 0, -2.5f}}, -1},
        {"not up a terrace", {{0, 1, -4}, {0, 0.9f, -5}}, 1},
        {"not past the target", {{0, 0, 4}, {0, 0, -8}}, 1},
        {"no gain", {{0, 0, -10}, {0, 0, -12}}, -1},
        {"any way back from behind it", {{0, 0, -12}}, 0, 4},
    };
    for (const Case& each : cases) {
        Cover& current = *AddCover({0, 0, each.from}, true, true);
        auto& links = current.link()->links;
        for (size_t i = 0; i < each.neighbours.size(); ++i) links[i].covered = AddCover(each.neighbours[i], true, true);
        // Two places he must refuse in every case: one that is taken, and one that is linked as
        // visible but not as covered. In the terrace case, for example, either would beat the
        // right answer at 5 m if it were considered. The cases use at most the first three links,
        // so these two don't overwrite any.
        links[6].covered = AddCover({0, 0, -3.1f}, true, true);
        links[6].covered->actor = hero.get();
        links[7].visible = AddCover({0, 0, -3.1f});
        const Cover* next = HoppingRusher::GetNextCover({-Vector3::Forward, Vector3::Zero}, current, Vector3::Zero);
        EXPECT_EQ(next, each.chosen < 0 ? nullptr : links[size_t(each.chosen)].covered.get()) << each.what;
    }
}

TEST_F(RushersTest, ShotgunRusherHoldsHisFireUntilHeIsThereButOnlyInHisFirstLife) {
    auto& rusher = Send<RusherShotgun>();
    EXPECT_TRUE(Reaches(rusher, *near.left));
    // He was at the wall on the left before, so his first shot could have come from there. That it
    // comes within 0.6 m of the front place shows that he waited.
    ASSERT_TRUE(Within(30, [&] { return Fires(rusher); }));
    EXPECT_LT(Gap(rusher, *front[true].best), 0.6f);
    EXPECT_FALSE(Within(25, [&] { return rusher.walker().currentCover() != front[true].best.get(); }));
    EXPECT_TRUE(Within(8, [&] { return Fires(rusher); })) << "he has reloaded";

    // Now the second front place is the nearer one, which gives him a reason to leave after he has
    // held the first for 25 s.
    MoveOpponent({-5, 0, 11});
    EXPECT_TRUE(Reaches(rusher, *front[true].second, 12));

    rusher.DestroySelf();
    ASSERT_EQ(&Send<RusherShotgun>(), &rusher);
    ASSERT_TRUE(Within(30, [&] { return Fires(rusher); }));
    // The same object in its second life no longer waits and opens fire from the first wall.
    EXPECT_EQ(rusher.walker().currentCover(), near.left.get());
}

TEST_F(RushersTest, ShotgunRushersAbilityFindsHimAWallAtTheEnd) {
    Cover* wall = AddCover({5, 0, 4}, true, true);
    for (const float chance : {0.f, 0.5f}) {
        if (chance > 0) Unlock(UnitNames::RusherShotgun);
        auto& rusher = Send<RusherShotgun>();
        // Puts him at the last wall without the walk there, so that SelectCover can be asked two
        // hundred times from the same spot.
        rusher.walker().setCurrentCover(near.ahead.get());
        const auto goesBehindIt = [&] {
            rusher.SelectCover();
            return rusher.walker().input().changeCover() == wall;
        };
        // Never without the ability; with it, between 0.35 and 0.65 of the choices.
        EXPECT_NEAR(ShareOf(200, goesBehindIt), chance, 0.3f * chance);
        rusher.DestroySelf();
    }
}

// ---- Those who destroy themselves ----

TEST_F(RushersTest, BomberFollowsACommanderWhoHasMovedOnAndDiesAMomentAfterHisCharge) {
    auto& bomber = Send<InvaderRusherSuicide>();
    ASSERT_TRUE(Within(30, [&] { return Gap(bomber, *opponent) < 4; }));
    for (const Vector3& refuge : {Vector3(12, 0, 16), Vector3(6, 0, 20)}) { // one beyond his reach, and one within it
        const Vector3 was = opponent->place().position();
        MoveOpponent(refuge);
        // He first runs to where the commander was and only then follows to the new place, so both
        // have to be seen in this order.
        ASSERT_TRUE(Within(10, [&] { return HorizontalDistance(bomber.place().position(), was) < 1.5f; }));
        ASSERT_TRUE(Within(10, [&] { return Gap(bomber, *opponent) < 4; }));
    }
    // Kept now, because the inventory is empty as soon as he has let go of the charge, and the
    // last check still needs it.
    const Ref<GameWeapon> charge = bomber.inventory()->equippedWeapon();
    ASSERT_TRUE(Within(6, [&] { return !bomber.inventory()->equippedWeapon(); }));
    EXPECT_LT(Gap(bomber, *opponent), 1.5f);
    // Armour must not save him from his own charge. He dies between 0.55 and 0.65 s after he has
    // let go of it.
    bomber.health()->setKevlar(1'000);
    EXPECT_FALSE(Within(0.55f, [&] { return bomber.isDead(); }));
    EXPECT_TRUE(Within(0.1f, [&] { return bomber.isDead(); }));
    // The opponent began with 1e6, so this is the sum of all harm he has taken: one explosion,
    // give or take a fifth.
    EXPECT_NEAR(1e6f - opponent->health()->currentHealth(), bomber.info().damage, 0.2f * bomber.info().damage);
    EXPECT_EQ(bomber.lastHit()->source, HitSource::Enemy);
    Play(2);
    EXPECT_FALSE(charge->object().FindBelow<Engine::Renderer>()->enabled()) << "nothing is left of it";
}

TEST_F(RushersTest, BomberWhoIsDrivenFromHisWallFindsAnotherWay) {
    auto& bomber = Send<InvaderRusherSuicide>();
    ASSERT_TRUE(Within(20, [&] { return bomber.walker().bodyState().isInCover; }));
    const Cover* wall = bomber.walker().currentCover();
    bomber.ForceChangeCover();
    // The wall is released within the call, so that others can use it while he looks for another
    // way.
    EXPECT_EQ(wall->actor, nullptr);
    EXPECT_TRUE(Within(30, [&] { return bomber.isDead(); }));
    EXPECT_LT(Gap(bomber, *opponent), 1.5f);
    EXPECT_EQ(Complaints(), "");
}

TEST_F(RushersTest, WheelyBurstsAtItsTargetOrThreeSecondsAfterItHasComeNear) {
    // Distance in metres and seconds until it bursts; 99 stands for not at all. At 1.4 m it bursts
    // within 1.1 s, at 2 m between 3 and 4.1 s, and at 2.6 m it's still whole after 6.1 s.
    const std::tuple<float, float> cases[] = {{1.4f, 0}, {2, 3}, {2.6f, 99}};
    for (const auto& [distance, seconds] : cases) {
        auto& wheely = Send<RusherWheely>();
        // A wheely that can't drive keeps the distance that the test has set.
        wheely.Find<TankController>()->maxSpeed = 0;
        Play(0.9f);
        MoveOpponent(wheely.place().position() + Vector3::Forward * distance);
        EXPECT_FALSE(Within(std::min(seconds, 5.f), [&] { return wheely.isDead(); })) << distance;
        EXPECT_EQ(Within(1.1f, [&] { return wheely.isDead(); }), seconds < 5) << distance;
        if (wheely.isDead()) {
            EXPECT_EQ(wheely.lastHit()->source, HitSource::Enemy);
        }
        wheely.DestroySelf();
        // Back to his usual place, or the next wheely would start right beside him.
        MoveOpponent({0, 0, 11});
    }
}

TEST_F(RushersTest, WheelyDrivesALongStretchAtFullSpeedWithoutSwerving) {
    MoveOpponent({-12, 0, 25});
    auto& wheely = Send<RusherWheely>({-15, 0, -14});
    Play(2);
    const TankController& engine = *wheely.Find<TankController>();
    const Vector3 heading = wheely.place().forward();
    // The heading is taken after two seconds, when the first turn towards the target is over. From
    // then on a single degree is the most it may deviate.
    EXPECT_FALSE(Within(2, [&] { return Vector3::Angle(wheely.place().forward(), heading) > 1; }));
    EXPECT_GT(engine.speed(), 0.95f * engine.maxSpeed);
}

TEST_F(RushersTest, WheelyShowsOneOfItsLoadsInEachLifeAsItWasBuilt) {
    std::set<std::string> seen;
    for (int life = 0; life < 20; ++life) {
        auto& wheely = Send<RusherWheely>();
        const std::vector<WheelyExplosiveStuff*> shown = wheely.object().FindAllBelow<WheelyExplosiveStuff>();
        ASSERT_EQ(shown.size(), 1u);
        seen.insert(shown[0]->object().name);
        EXPECT_NEAR(shown[0]->place().localPosition().y, 0.48f, 0.01f);
        // Spoils the load's position before the wheely returns to its pool. When the same load is
        // shown again, its height of 0.48 must have been restored.
        shown[0]->place().setLocalPosition({0, 9, 0});
        wheely.DestroySelf();
    }
    // If the three loads are equally likely, the chance that one of them is missing after twenty
    // lives is below one in a thousand.
    EXPECT_EQ(seen.size(), 3u);

    auto& load = *Send<RusherWheely>().object().FindBelow<WheelyExplosiveStuff>();
    // A tag that is never closed. Restore must answer with a message in the log and leave the
    // program running.
    load.hData = "<Root";
    load.Restore();
    EXPECT_EQ(Engine::Log::recent().back().message, "Invalid Hierarchy Data");
}

} // namespace
