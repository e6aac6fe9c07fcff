// Tests actors and the list of all actors in a battle.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"

using namespace Olvex::Framework;
using namespace Olvex::Game;
using Engine::Object;
using Engine::Ref;
using Engine::Vector3;
using enum ActorType;

namespace {

class PlainActor : public Actor {
public:
    // Open to the tests, so that an actor can change sides after it has been registered.
    ActorType side{};

    ActorType actorType() const override { return side; }
    float distanceToPlayer() const override { return HorizontalDistanceTo(ActorManager::mainPlayer()); }
};

class ActorTest : public testing::Test {
protected:
    ActorTest() { Global::Register(manager); }
    // This runs before the manager member is released, so actors that leave with the world still
    // find it.
    ~ActorTest() override { Engine::World::Current().End(); }

    static void Frame() { Engine::World::Current().RunFrame(0.1); }

    static PlainActor& Add(ActorType side, uint16_t id, const Vector3& position = {},
                           const std::vector<HitBone>& bones = {}) {
        Object& object = Object::Make("actor");
        object.place().setPosition(position);
        object.Add<EventManager>();
        object.Add<Health>();
        // The side and the id are set before the actor registers, because the manager files it by
        // them. The frame below lets it start, so the actor returned is already in the lists.
        auto& actor = object.Add<PlainActor>([&](PlainActor& added) {
            added.side = side;
            added.controllerId = id;
            for (const HitBone bone : bones) added.targets.push_back({.bone = bone});
        });
        Frame();
        return actor;
    }

    static std::vector<int> Ids(auto&& actors) {
        std::vector<int> ids;
        for (const auto& actor : actors) ids.push_back(actor->controllerId);
        return ids;
    }

    const std::shared_ptr<ActorManager> manager = std::make_shared<ActorManager>();
};

using Numbers = std::vector<int>;

} // namespace

// ---- An actor ----

TEST_F(ActorTest, OffersTheAimPointThatComesNearestToTheWish) {
    const Actor& machine = Add(Enemy, 1, {3, 0, 4}, {HitBone::Chest, HitBone::AnyBone});
    EXPECT_EQ(machine.GetTargetOrAny(HitBone::Chest)->bone, HitBone::Chest);
    // GetTargetOrAny falls back on the AnyBone point when the wanted one is missing, whereas
    // GetTarget insists on the exact bone.
    EXPECT_EQ(machine.GetTargetOrAny(HitBone::Head)->bone, HitBone::AnyBone);
    EXPECT_EQ(machine.GetTarget(HitBone::Head), nullptr);
    // The point has only a bone and no place of its own, so the actor's position is used. The same
    // holds for an actor without any points.
    EXPECT_EQ(machine.GetTargetPosition(HitBone::Head), Vector3(3, 0, 4));

    EXPECT_EQ(Add(Enemy, 2, {}, {HitBone::Chest, HitBone::Head}).GetTargetOrAny(HitBone::Neck)->bone, HitBone::Chest);
    EXPECT_EQ(Add(None, 3, {1, 2, 3}).GetTargetPosition(HitBone::Head), Vector3(1, 2, 3));
}

TEST_F(ActorTest, AnswersForTheHitsOfItsParts) {
    Actor& rifleman = Add(PlayerFriend, 1);
    HitEventArgs hit;
    EXPECT_EQ(Actor::FindHitter(&hit), nullptr);
    hit.hitter = &Object::Make("Barrel");
    EXPECT_EQ(Actor::FindHitter(&hit), nullptr);
    // The search climbs from the part that hit to the actor above it. Without a hitter, or with
    // one that belongs to no actor, the answer is null.
    hit.hitter = &rifleman.object().MakeChild("Fist");
    EXPECT_EQ(Actor::FindHitter(&hit), &rifleman);
}

// ---- All of them ----

TEST_F(ActorTest, TheLivingAndTheDeadAreKnownBySide) {
    // The actor was registered as it started, and the second time must not list it twice.
    manager->Register(Add(PlayerFriend, 1)); // registered twice
    Add(PlayerFriend, 2).health()->Kill();
    Actor& his = Add(EnemyFriend, 3);
    Add(None, 4);
    // The dead stay in the full lists and are missing only from those of the living. The argument
    // of FriendsAlive chooses the player's side with true and the enemy's with false.
    EXPECT_EQ(Ids(ActorManager::PlayerFriends()), Numbers({1, 2}));
    EXPECT_EQ(Ids(ActorManager::FriendsAlive(true)), Numbers{1});
    EXPECT_EQ(Ids(ActorManager::GetPlayerFriends<PlainActor>(true)), Numbers{1});
    EXPECT_EQ(Ids(ActorManager::FriendsAlive(false)), Numbers{3});
    EXPECT_EQ(Ids(ActorManager::OthersAlive()), Numbers{4});

    his.object().Destroy();
    Frame();
    EXPECT_TRUE(ActorManager::EnemyFriends().empty());
    ActorManager::Clear();
    EXPECT_EQ(ActorManager::GetActor(1), nullptr);
}

TEST_F(ActorTest, WhoHasChangedSidesLeavesHisOldList) {
    PlainActor& turncoat = Add(PlayerFriend, 1);
    turncoat.side = EnemyFriend;
    // The manager must look for him in the list he was filed under, as his current side no longer
    // names it.
    manager->Register(turncoat);
    EXPECT_TRUE(ActorManager::PlayerFriends().empty());

    // He stands in the list of enemy friends but now says otherwise. Removing him by his current
    // side would leave him there.
    turncoat.side = PlayerFriend;
    manager->UnRegister(turncoat);
    EXPECT_TRUE(ActorManager::EnemyFriends().empty());
}

TEST_F(ActorTest, ACommanderIsFoundByHisIdWheneverHeComes) {
    ActorManager::setMainPlayerId(1);
    // The main player needs both the right id and the side Player. This one has only the id, and
    // the decoy has only the side.
    Add(EnemyFriend, 1);
    Add(Player, 7); // his decoy
    EXPECT_EQ(ActorManager::mainPlayer(), nullptr);

    // The id is set once and outlasts the commander, so a second one is recognised without setting
    // it again. GetActor must also prefer him to the enemy friend with the same id.
    for (int battle = 0; battle < 2; ++battle) {
        Actor& commander = Add(Player, 1);
        EXPECT_EQ(ActorManager::mainPlayer(), &commander);
        EXPECT_EQ(ActorManager::GetActor(1), &commander);
        commander.object().Destroy();
        Frame();
        EXPECT_EQ(ActorManager::mainPlayer(), nullptr);
    }
}

TEST_F(ActorTest, ChancePicksAnyOfTheLiving) {
    Add(Enemy, 1).health()->Kill();
    EXPECT_EQ(ActorManager::GetRandomAliveEnemy(), nullptr);
    Add(Enemy, 2);
    Add(Enemy, 3);
    std::set<int> picked;
    // If both are equally likely, forty picks miss one of them with a chance of 2 in 2 to the
    // power of 40.
    for (int i = 0; i < 40; ++i) picked.insert(ActorManager::GetRandomAliveEnemy()->controllerId);
    EXPECT_EQ(picked, std::set({2, 3}));
}

TEST_F(ActorTest, AListIsSortedOverTheGroundOrThroughTheAir) {
    Add(EnemyFriend, 1, {9, 0, 0});
    const Actor& flyer = Add(EnemyFriend, 2, {3, 20, 0});
    Add(EnemyFriend, 3, {0, 0, 5});
    // Over the ground the distances are 9, 3 and 5, as the flyer's height of 20 is ignored.
    // Through the air he is about 20.2 away, the root of 9 + 400, and moves to the end. Sorting
    // also stores the distance in each actor.
    ActorManager::Sort(EnemyFriend, {}, true);
    EXPECT_EQ(Ids(ActorManager::EnemyFriends()), Numbers({2, 3, 1}));
    EXPECT_EQ(flyer.distance, 3);
    ActorManager::Sort(EnemyFriend, {}, false);
    EXPECT_EQ(Ids(ActorManager::EnemyFriends()), Numbers({3, 1, 2}));
}

TEST_F(ActorTest, ASideIsKilledThroughItsArmour) {
    Add(EnemyFriend, 1).health()->setKevlar(500);
    Add(Enemy, 2);
    Add(PlayerFriend, 3);
    ActorManager::KillAllEnemies(true);
    EXPECT_EQ(ActorManager::enemyAliveCount() + ActorManager::enemyFriendAliveCount(), 0);
    EXPECT_EQ(ActorManager::playerFriendAliveCount(), 1);
}

TEST_F(ActorTest, AFaultInAHitLeavesNobodyAliveAndTheGameAudible) {
    class Faulty : public Engine::Component {
    public:
        // Listens for the hit on the same object, where Add has already placed the EventManager.
        void Created() override { object().Need<EventManager>().hit.Add(this, &Faulty::Fail); }

    private:
        void Fail(EventManager::Sender, HitEventArgs&) { throw std::runtime_error("a fault"); }
    };
    Engine::Log::setEcho(false);
    Settings& settings = Object::Make().Add<Global>().settings();
    settings.masterVolume = 0.5f;
    Add(Enemy, 1).object().Add<Faulty>();
    Add(Enemy, 2);
    // The exception from the first enemy's hit must neither spare him nor stop the round before
    // the second. The volume has to be back at 0.5 afterwards as well.
    ActorManager::KillAllEnemies(true);
    EXPECT_EQ(settings.masterVolume(), 0.5f);
    EXPECT_EQ(ActorManager::enemyAliveCount(), 0);
}

TEST_F(ActorTest, SurplusBodiesAreClearedAway) {
    ActorManager::setMainPlayerId(1);
    Add(Player, 1).health()->Kill();
    Add(EnemyFriend, 9, {50, 0, 0});
    // Each Add runs a frame before the kill, so the deaths are 0.1 seconds apart in the order 5,
    // 2, 6, 3, 4. The id is also the distance from the player, which lets one list serve both ways
    // of clearing.
    for (const uint16_t id : {5, 2, 6, 3, 4}) Add(EnemyFriend, id, {float(id), 0, 0}).health()->Kill();

    // The three who died last stay, so 5 and 2 go. Actor 9 is alive and does not count.
    ActorManager::CleanSceneRelativeToDeadTime(3);
    Frame();
    EXPECT_EQ(Ids(ActorManager::EnemyFriends()), Numbers({9, 6, 3, 4}));
    // Of 6, 3 and 4 only the nearest to the player stays. His own body lies at the origin and is
    // not cleared, as the last check shows.
    ActorManager::CleanSceneRelativeToPlayer(1);
    Frame();
    EXPECT_EQ(Ids(ActorManager::EnemyFriends()), Numbers({9, 3}));
    ActorManager::CleanSceneRelativeToPlayer(0);
    Frame();
    EXPECT_EQ(Ids(ActorManager::EnemyFriends()), Numbers({9, 3})) << "a single one stays";
    EXPECT_NE(ActorManager::mainPlayer(), nullptr);
}
