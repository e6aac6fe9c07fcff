// Tests the rifleman of the defenders: covers, targets and bursts.
#include "game/battle/ai/soldiers/DefenderRifleSoldier.h"

#include "engine/objects/Scene.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "tests/content/battle/ai/Duel.h"
#include "tests/content/catalogue/army/BestAbility.h"

using namespace Duelling;
using Olvex::Framework::CacheManager;

namespace {

// The battle is already open when a test body starts, and the opponent's commander has lost his
// tree by then. The soldiers sent decide for themselves, while he mostly serves as a target.
class DefenderRifleSoldierTest : public Duel {
protected:
    // The pool for the player's side holds a single rifleman. Once he has gone back, the next Send
    // hands out the same object, which the test of his second life relies on.
    DefenderRifleSoldierTest() {
        OpenForHandlers();
        Object& pools = Object::Make("riflemen");
        pools.setTag("Player");
        pools.Add<Olvex::Framework::CacheGroup>().Add(*model, 1);
        Play(0.1f);
    }

    // The 0.1 s of play lets his tree make its first decision, so a caller can read his orders as
    // soon as he is returned.
    DefenderRifleSoldier& Send(const Vector3& from = {-8, 0, -9}, bool player = true) {
        Object& object = *CacheManager::Spawn(model.get(), from, {}, player ? "Player" : "Opponent");
        object.setTag(player ? "Player" : "Opponent");
        Play(0.1f);
        return object.Need<DefenderRifleSoldier>();
    }

    // Reads the cover he has been ordered to, not one he has reached. He is then removed and a
    // second is played, so that the next call doesn't find him in the way.
    Cover* FirstCoverFrom(const Vector3& position) {
        DefenderRifleSoldier& soldier = Send(position);
        Cover* cover = soldier.walker().input().changeCover();
        soldier.DestroySelf();
        Play(1);
        return cover;
    }

    // Asks for the order to fire, not for shots that have left the barrel.
    static bool Fires(const DefenderRifleSoldier& soldier) { return soldier.walker().input().isFiring(); }
    static int ClipOf(const DefenderRifleSoldier& soldier) {
        return soldier.inventory()->equippedWeapon()->selectedProjectile().clipAmmo();
    }

    Ref<Object> model = &Engine::Templates::at("Units/Game/DefenderRifleSoldier");
};

TEST_F(DefenderRifleSoldierTest, TakesTheNearestOpenPlaceWithinReachTheMiddleRowFirst) {
    // From (3, -12.5) the back place at (9, -14) is 6.2 m away and the middle one at (-8, -3) 14.5
    // m, yet the middle row wins. From (9, -20) the middle one is 24 m away and out of reach, so
    // the back one is taken.
    EXPECT_EQ(FirstCoverFrom({3, 0, -12.5f}), near.openMiddle.get());
    EXPECT_EQ(FirstCoverFrom({9, 0, -20}), near.openBack.get());
    // An occupant closes a place. With the back one closed, the middle one is chosen even at 27.8
    // m.
    near.openBack->actor = hero.get();
    EXPECT_EQ(FirstCoverFrom({9, 0, -25}), near.openMiddle.get()) << "however far";
}

TEST_F(DefenderRifleSoldierTest, HisAbilityTakesHimBehindWalls) {
    UnitState state = WithBestAbility(Rifleman);
    for (const auto& [tier, chance] : {std::pair(0, 0.f), {10, 0.5f}}) {
        state.tier = static_cast<uint8_t>(tier);
        const auto goesBehindAWall = [&] {
            info().units = std::vector{state}; // set again, because each save replaces the list
            return FirstCoverFrom({3, 0, -8}) == near.ahead.get();
        };
        // At a chance of one half, 100 tries have a standard deviation of 0.05. The tolerance is
        // three of those, so about 35 to 65 successes pass.
        EXPECT_NEAR(ShareOf(100, goesBehindAWall), chance, 0.15f);
    }
}

TEST_F(DefenderRifleSoldierTest, WithoutACoverHeFightsFromWhereHeIs) {
    // Without these two, the registered covers on his side are the walled ones, which he takes
    // only through his ability.
    CoverHost::Unregister(*near.openMiddle);
    CoverHost::Unregister(*near.openBack);
    DefenderRifleSoldier& soldier = Send();
    EXPECT_TRUE(Within(3, [&] { return Fires(soldier); }));
    EXPECT_EQ(soldier.walker().currentCover(), nullptr);
}

TEST_F(DefenderRifleSoldierTest, FiresAtTheNearestUnitAndAtTheCommanderLast) {
    Dummy& distant = AddDummy(Gunner, {0, 0, 19}, false);
    Dummy& nearest = AddDummy(Gunner, {0, 0, 15}, false);
    DefenderRifleSoldier& soldier = Send();
    // The list is in the expected order of victims. From (-8, -9) the commander is the closest at
    // 21.5 m, against 25.3 m and 29.1 m for the dummies, and still comes last.
    for (Actor* victim : std::initializer_list<Actor*>{&nearest, &distant, opponent.get()}) {
        ASSERT_TRUE(Within(15, [&] { return Fires(soldier); }));
        EXPECT_EQ(soldier.targetActor(), victim);
        // After a step aside and a single frame the aim must be on the chest again, so it has to
        // follow the target while he fires.
        victim->place().setPosition(victim->place().position() + Vector3(0.3f, 0, 0));
        Play(1 / 60.0f);
        EXPECT_LT(Vector3::Distance(soldier.walker().input().target(), victim->GetTargetPosition(HitBone::Chest)),
                  0.1f);
        victim->health()->Kill();
        EXPECT_TRUE(Within(0.6f, [&] { return !Fires(soldier); }));
    }
    Play(4);
    EXPECT_EQ(StateOf(soldier), "Idle");
}

TEST_F(DefenderRifleSoldierTest, WarnsBeforeHisBurstsPausesBetweenThemAndReloads) {
    AddDummy(Gunner, {0, 0, 19}, false);
    DefenderRifleSoldier& soldier = Send();
    // Keeps him from changing his cover of his own accord, which would upset the timings below. He
    // must still be in the same place after reloading.
    soldier.changeCoverFactor = 0;
    ASSERT_TRUE(Within(10, [&] { return soldier.walker().input().isAim(); }));
    const int fullClip = ClipOf(soldier);
    // An expected false uses up its whole span, while an expected true stops at the first frame
    // that fits, so the spans add up. The warning comes 0.7 to 0.9 s after aiming, and the burst
    // within 0.8 s of it.
    EXPECT_FALSE(Within(0.7f, [&] { return soldier.isAboutFiring(); }));
    EXPECT_TRUE(Within(0.2f, [&] { return soldier.isAboutFiring() && !Fires(soldier); }));
    ASSERT_TRUE(Within(0.8f, [&] { return Fires(soldier); }));
    // A burst may end early only because the clip is empty. Otherwise it lasts from 2.9 s to 5.6
    // s, the sum of this span and the next.
    EXPECT_FALSE(Within(2.9f, [&] { return !Fires(soldier) && ClipOf(soldier) > 0; }));
    EXPECT_TRUE(Within(2.7f, [&] { return !Fires(soldier); }));
    EXPECT_FALSE(Within(1.9f, [&] { return Fires(soldier); }));

    ASSERT_TRUE(Within(60, [&] { return StateOf(soldier) == "Reload"; }));
    EXPECT_TRUE(Within(6, [&] { return ClipOf(soldier) == fullClip; }));
    EXPECT_TRUE(Within(6, [&] { return ClipOf(soldier) < fullClip; }));
    EXPECT_EQ(soldier.walker().currentCover(), near.openMiddle.get());

    // An occupant drives him out even with a factor of 0, and the other open place is the one left
    // to him.
    near.openMiddle->actor = hero.get();
    EXPECT_TRUE(Within(60, [&] { return soldier.walker().currentCover() == near.openBack.get(); }));
}

TEST_F(DefenderRifleSoldierTest, TwoOfThemFightItOut) {
    // Neither commander can die, so the fight goes on until one of the riflemen falls.
    opponent->health()->invincible = hero->health()->invincible = true;
    DefenderRifleSoldier& ours = Send();
    DefenderRifleSoldier& theirs = Send({-8, 0, 9}, false);
    EXPECT_TRUE(Within(30, [&] { return ours.isDead() || theirs.isDead(); }));
}

TEST_F(DefenderRifleSoldierTest, HisTreeGoesBackWithHimAndBeginsAnew) {
    DefenderRifleSoldier& soldier = Send();
    ASSERT_TRUE(Within(10, [&] { return Fires(soldier); }));
    // Kept only to compare addresses. It is not read through after the soldier has gone back.
    const void* tree = soldier.behavior().get();
    soldier.health()->Kill();
    Play(1);
    soldier.DestroySelf();
    EXPECT_EQ(soldier.behavior(), nullptr);

    ASSERT_EQ(&Send(), &soldier);
    EXPECT_EQ(soldier.behavior().get(), tree);
    EXPECT_EQ(StateOf(soldier), "ChangeCover");
    EXPECT_FALSE(soldier.isAboutFiring());
    // The first soldier is still out, so the pool of one has to supply another, with a tree of his
    // own. The first must go on fighting undisturbed.
    EXPECT_NE(Send().behavior().get(), tree);
    EXPECT_TRUE(Within(10, [&] { return Fires(soldier); }));
}

TEST_F(DefenderRifleSoldierTest, DecidesNothingOutsideTheBattleOrOnTheGuestsDevice) {
    BattleManager::battleEnable = false;
    DefenderRifleSoldier& early = Send();
    Play(2);
    EXPECT_EQ(early.walker().currentCover(), nullptr);

    // The battle is on again, but with player 2 on this device. The new soldier gets no tree, and
    // the one sent earlier must not start to fire either.
    BattleManager::battleEnable = true;
    BattleManager::playerId = 2;
    DefenderRifleSoldier& copy = Send();
    EXPECT_EQ(copy.behavior(), nullptr);
    EXPECT_FALSE(Within(5, [&] { return Fires(copy) || Fires(early); }));
}

} // namespace
