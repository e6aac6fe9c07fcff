// Tests when the computer's commander changes his cover, and where he goes.
#include <set>

#include "engine/navigation/NavigationAgent.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "tests/content/battle/ai/Duel.h"

using namespace Duelling;
using Result = OpponentController::Result;

namespace {

// Puts a commander behind the far side's covers, changes one condition at a time, and asks him
// whether he would leave, whether he would duck and which covers he would pick. Time moves on only
// where a test calls Play or waits with Within. The order of the questions matters, because an
// answer can change him: a NeedChangeCover that has just said yes may say no to the next call, and
// a successful SelectCover can end his wish to leave.
class CommanderCoverTest : public Duel {
protected:
    using Covers = std::set<Cover*>;

    // Both numbers of each pair are equal, so a value drawn between them can only be 1 and chance
    // has no part in his reactions.
    static void MindAll(OpponentController& commander) {
        commander.rpgAvoidance = commander.grenadeAvoidance = commander.hitAvoidance = {1, 1};
    }

    // The covers that he may choose. No frame passes between the choices, so he stays where he is.
    Covers Choices() {
        // A set shows which covers are possible, not how often they come up. An empty set means
        // that no SelectCover succeeded, while a set with nullptr in it means that one succeeded
        // without a goal.
        Covers chosen;
        // If three covers are equally likely, 30 tries miss one of them about once in 64,000 runs.
        for (int i = 0; i < 30; ++i) {
            if (opponent->SelectCover() == Result::Success) chosen.insert(opponent->walker().input().changeCover());
        }
        // A successful choice leaves its goal in the input. Putting his present cover back keeps
        // the questions from sending him off when the test plays on.
        opponent->walker().input().setChangeCover(opponent->walker().currentCover());
        return chosen;
    }

    void ThinkUntil(OpponentController::CoverTravelMode mode) {
        // A new strategy is thought up before each check, so he is still in the wanted mode when
        // this returns. A failed ASSERT leaves only this helper, and the calling test runs on.
        ASSERT_TRUE(Within(60, [&] {
            opponent->ThinkStrategy();
            return opponent->coverTravelMode() == mode;
        }));
    }
};

TEST_F(CommanderCoverTest, HisStrategyGivesTheDirection) {
    using enum OpponentController::CoverTravelMode;
    OpenForHandlers();
    ThinkUntil(Forward);
    EXPECT_EQ(Choices(), Covers{far.ahead.get()});

    AddDummy(Gunner, {0, 0, -14});
    ThinkUntil(Near);
    EXPECT_EQ(Choices(), (Covers{far.left.get(), far.right.get()}));

    ThinkUntil(Backward);
    // With no cover behind him, Backward falls back to all three neighbours instead of failing.
    EXPECT_EQ(Choices().size(), 3u) << "nothing lies behind him";
    // Moves him one cover forward, so that far.start now lies behind him.
    opponent->walker().input().setChangeCover(far.ahead.get());
    Play(4);
    // Rules out the other neighbours, each in its own way: one link now leads to a cover of the
    // near side, the left one is occupied, and the right one isn't marked as a playerCover.
    far.ahead->link()->links[3].covered = near.ahead;
    far.left->actor = hero.get();
    far.right->playerCover = false;
    EXPECT_EQ(Choices(), Covers{far.start.get()});
}

TEST_F(CommanderCoverTest, WithoutAFreeNeighbourHeStays) {
    OpenForHandlers([](OpponentController& commander) { commander.coverInterval = {3, 3}; });
    // An actor entered in a cover marks it as taken, even though the hero stands elsewhere.
    for (const Ref<Cover>& cover : {far.left, far.right, far.ahead}) cover->actor = hero.get();
    ASSERT_TRUE(Within(20, [&] { return opponent->NeedChangeCover(); }));
    EXPECT_EQ(Choices(), Covers{nullptr});
    EXPECT_FALSE(opponent->NeedChangeCover()) << "he fights on where he is";
    // Now each link leads to the same taken cover. The choice then fails outright, where before it
    // succeeded with nullptr, and so his wish to leave isn't settled.
    for (CoverLink::LinkAngle& link : far.start->link()->links) link.covered = far.left;
    EXPECT_EQ(Choices(), Covers{}) << "he tries again";
}

TEST_F(CommanderCoverTest, HeFleesFromAGrenadeAlongHisRowIfHeCan) {
    OpenForHandlers(MindAll);
    DropGrenade({0, 0, 7.5f});
    EXPECT_FALSE(opponent->NeedChangeCover());

    GrenadeBullet& grenade = DropGrenade({-2.3f, 0, 11});
    EXPECT_TRUE(opponent->NeedChangeCover());
    // far.left is free all through this test, yet he doesn't choose it, not even when the right
    // one and the one ahead are taken. He would rather fail than settle for it.
    EXPECT_EQ(Choices(), Covers{far.right.get()});
    far.right->actor = hero.get();
    EXPECT_EQ(Choices(), Covers{far.ahead.get()});
    far.ahead->actor = hero.get();
    EXPECT_EQ(Choices(), Covers{});

    grenade.object().Destroy();
    // Longer than one frame of 1/60 s, so that the destroyed grenade is gone before he is asked.
    // The reference to it is dead from here on.
    Play(0.02f);
    EXPECT_FALSE(opponent->NeedChangeCover());
}

TEST_F(CommanderCoverTest, ACarelessOneIgnoresGrenadesLaunchersAndHits) {
    OpenForHandlers([](OpponentController& commander) { commander.coverInterval = {10, 10}; });
    PlayerAimsWith(WeaponClassType::Explosive);
    Play(5);
    picker->picked = opponent.get();
    picker->lock = 1;
    DropGrenade({1, 0, 11});
    Hit(*opponent);
    EXPECT_FALSE(opponent->NeedChangeCover());
    Play(5);
    EXPECT_TRUE(opponent->NeedChangeCover()) << "his time there is up";
}

TEST_F(CommanderCoverTest, AFreshHitDrivesHimOutOnceHeHasStayedAWhile) {
    OpenForHandlers([](OpponentController& commander) {
        MindAll(commander);
        // The test plays less than 9 seconds, so a stay of 20 can't be what drives him out.
        commander.coverInterval = {20, 20};
    });
    Hit(*opponent);
    EXPECT_FALSE(opponent->NeedChangeCover());
    Play(8.5f);
    Hit(*opponent);
    // A quarter of a second is enough to make the hit stale. He reacts to the next one because he
    // is asked at once.
    Play(0.25f);
    EXPECT_FALSE(opponent->NeedChangeCover());
    Hit(*opponent);
    EXPECT_TRUE(opponent->NeedChangeCover());
    Hit(*opponent);
    EXPECT_FALSE(opponent->NeedChangeCover()) << "one hit counts in a second";
}

TEST_F(CommanderCoverTest, ARunEndsInItsCoverAndHisStayBeginsThere) {
    Open([](OpponentController& commander) {
        KeepCalm(commander);
        MindAll(commander);
        commander.coverInterval = {4, 4};
    });
    Dummy& tank = AddDummy(Tank, {0, 0, -19});
    const WalkerLocomotion& walker = opponent->walker();
    for (const bool isHunted : {true, true, true, false, false, false}) {
        tank.isAboutToFire = isHunted;
        tank.Hunt(*opponent);
        ASSERT_TRUE(Within(6, [&] { return walker.isGoingToCover(); }));
        const Cover* goal = walker.currentCover();
        ASSERT_TRUE(Within(6, [&] { return !walker.isGoingToCover(); }));
        EXPECT_EQ(walker.currentCover(), goal) << "he doesn't turn back halfway";
        // Shorter than his stay of 4 seconds. In the first three rounds the tank is still about to
        // fire, and even that has to wait.
        EXPECT_FALSE(Within(2.9f, [&] { return walker.isGoingToCover(); })) << "nor runs on at once";
    }
}

TEST_F(CommanderCoverTest, WhoMindsHitsLeavesWhenThePlayerLooksAway) {
    for (const bool minds : {true, false}) {
        OpenForHandlers([minds](OpponentController& commander) {
            commander.coverInterval = {3, 3};
            if (minds) commander.hitAvoidance = {1, 1};
        });
        ThinkUntil(OpponentController::CoverTravelMode::Forward); // where a cover is free
        PlayerAimsWith(WeaponClassType::Primary);
        picker->picked = opponent.get();
        Play(3);
        // His 3 seconds are up in both rounds. The careless one wants to go, while the other waits
        // as long as the player's aim is on him.
        EXPECT_EQ(opponent->NeedChangeCover(), !minds);
        picker->picked = nullptr;
        EXPECT_TRUE(opponent->NeedChangeCover());
        // Clears both commanders away, so that the next round opens with a new pair.
        hero->object().Destroy();
        opponent->object().Destroy();
        Play(0.1f);
    }
}

TEST_F(CommanderCoverTest, WhoMindsHitsStaysOnOnceWhenNoCoverSuitsHisStrategy) {
    OpenForHandlers([](OpponentController& commander) {
        commander.coverInterval = {3, 3};
        commander.hitAvoidance = {1, 1};
    });
    Play(3);
    ThinkUntil(OpponentController::CoverTravelMode::Backward); // nothing lies behind him
    const auto leaves = [&] { return opponent->NeedChangeCover(); };
    // His time was up before, so the wait has begun anew: he stays for 2.3 seconds more and leaves
    // by 3.1, which fits another interval of 3.
    EXPECT_FALSE(Within(2.3f, leaves));
    EXPECT_TRUE(Within(0.8f, leaves));
}

TEST_F(CommanderCoverTest, HeDodgesALauncherWhenItsLockIsFarEnough) {
    OpenForHandlers(MindAll);
    picker->picked = opponent.get();
    // With 0.54 below, this brackets the limit: above it he has time to run, under it he can only
    // duck.
    picker->lock = 0.56f;
    EXPECT_FALSE(opponent->NeedChangeCover()) << "the player hides";
    PlayerAimsWith(WeaponClassType::Explosive);
    EXPECT_TRUE(opponent->NeedChangeCover());
    picker->lock = 0.54f;
    EXPECT_FALSE(opponent->NeedChangeCover());
    EXPECT_TRUE(opponent->NeedGetCover()) << "but he ducks";

    picker->picked = nullptr;
    EXPECT_FALSE(opponent->NeedGetCover());
    hero->walker().input().setTarget({1, 1, 11});
    EXPECT_TRUE(opponent->NeedChangeCover()) << "it is aimed at his side";
}

TEST_F(CommanderCoverTest, HeLeavesBeforeHeavyHuntersFire) {
    OpenForHandlers(MindAll);
    Dummy& tank = AddDummy(Tank, {0, 0, -19});
    Dummy& rifleman = AddDummy(Rifleman, {2, 0, -19});
    Dummy& rocketeer = AddDummy(UnitNames::ExplosiveRpgSoldier, {4, 0, -19});
    rifleman.isAboutToFire = true;
    // Together with 1.9 below, this puts the limit at about 2 seconds. The rifleman is about to
    // fire as well, but he doesn't count.
    rocketeer.rocketIn = 2.1f;
    for (Dummy* unit : {&tank, &rifleman, &rocketeer}) unit->Hunt(*opponent);
    EXPECT_FALSE(opponent->NeedChangeCover());

    rocketeer.rocketIn = 1.9f;
    EXPECT_TRUE(opponent->NeedChangeCover());
    // Takes the rocketeer out of account, so that the next yes is owed to the tank alone.
    rocketeer.rocketIn = 5;
    tank.isAboutToFire = true;
    EXPECT_TRUE(opponent->NeedChangeCover());
}

TEST_F(CommanderCoverTest, ASniperKeepsHimDownAndThenDrivesHimOut) {
    Open([](OpponentController& commander) {
        KeepCalm(commander);
        MindAll(commander);
        commander.waitInCover = {1, 1};
    });
    Dummy& sniper = AddDummy(Sniper, {0, 0, -19});
    sniper.Hunt(*opponent);
    EXPECT_TRUE(Within(1.5f, [&] { return StateOf(*opponent) == "ChangeCover"; }));
    EXPECT_FALSE(Within(10, [&] { return opponent->walker().input().isAim(); }));

    // The sniper still hunts him. It was the raised aim that kept him down.
    sniper.Find<WalkerInput>()->setIsAim(false);
    EXPECT_TRUE(Within(10, [&] { return opponent->walker().input().isAim(); }));
}

TEST_F(CommanderCoverTest, AnEnemyBehindHisLineDrivesHimOutUnlessHeIsFrozen) {
    OpenForHandlers();
    hero->place().setPosition({9, 0, 12.5f});
    // Keeps the agent from moving the hero away from the places that are set by hand.
    hero->Find<Engine::NavigationAgent>()->setEnabled(false);
    EXPECT_TRUE(opponent->NeedGetCover());

    hero->place().setPosition({9, 0, 11.5f});
    // At 11.5 the hero no longer counts as behind the line. This yes comes from the ducking before
    // it and uses it up, so the same question gets a no right after.
    EXPECT_TRUE(opponent->NeedChangeCover()) << "he has ducked in order to leave";
    EXPECT_FALSE(opponent->NeedChangeCover());

    hero->place().setPosition({9, 0, 12.5f});
    EXPECT_TRUE(opponent->NeedGetCover());
    Freeze::Cast(false, 5);
    EXPECT_FALSE(opponent->NeedChangeCover());
}

TEST_F(CommanderCoverTest, ATargetBehindHisLineCountsOnlyWhileItLives) {
    OpenForHandlers();
    auto& intruder = AddCommander<PlayerController>();
    Play(0.1f);
    intruder.place().setPosition({9, 0, 13});
    opponent->setTarget(&intruder);
    EXPECT_TRUE(opponent->NeedChangeCover());
    intruder.health()->Kill();
    EXPECT_FALSE(opponent->NeedChangeCover());
}

TEST_F(CommanderCoverTest, AHeadShotByThePlayersSniperRifleMakesHimShyOfItForLong) {
    OpenForHandlers();
    PlayerAimsWith(WeaponClassType::Special);
    picker->picked = opponent.get();
    // Each of these two hits lacks one condition: the first is to the head but from the primary
    // weapon, the second is from the sniper rifle but to the chest.
    Hit(*opponent, hero.get(), HitBone::Head, Glance::WeaponOf(hero.get(), WeaponClassType::Primary));
    Hit(*opponent, hero.get(), HitBone::Chest, Glance::WeaponOf(hero.get()));
    EXPECT_FALSE(opponent->NeedGetCover());

    Hit(*opponent, hero.get(), HitBone::Head, Glance::WeaponOf(hero.get()));
    Play(13);
    EXPECT_TRUE(opponent->NeedGetCover());
    Play(1);
    EXPECT_FALSE(opponent->NeedGetCover());
}

TEST_F(CommanderCoverTest, HeNoticesRifleFireOnlyWhenHeLooks) {
    OpenForHandlers();
    opponent->health()->invincible = true;
    PlayerAimsWith(WeaponClassType::Primary);
    picker->picked = opponent.get();
    EXPECT_FALSE(opponent->NeedGetCover());

    hero->walker().input().setIsFiring(true);
    // He notices the fire between 1.6 and 1.9 seconds after it begins, not at the first shot.
    EXPECT_FALSE(Within(1.6f, [&] { return opponent->NeedGetCover(); }));
    EXPECT_TRUE(Within(0.3f, [&] { return opponent->NeedGetCover(); }));

    Play(1.6f);
    opponent->setTarget(hero.get());
    opponent->Fire(true);
    opponent->Fire(false); // firing has begun
    EXPECT_FALSE(Within(1.6f, [&] { return opponent->NeedGetCover(); })) << "he has risen in order to fire";
}

} // namespace
