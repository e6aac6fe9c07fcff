// Tests the framework's spawners: limits, reuse and the end of a wave.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/IControllerManager.h"
#include "framework/core/battle/Spawner.h"
#include "framework/core/battle/SpawnerFeed.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/gameplay/ai/BehaviorTree.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

// Runs spawners against a pool of soldiers and a simulated roll of controllers. A soldier writes
// the callbacks it gets into one text, so a test can check their order over several lives, and the
// roll lists who is registered. The fixture puts the roll and the pool in place before any spawner
// is made; then the tests move time with Pass and compare the spawner's counter and its lists of
// the living and the dead.
class Soldier : public Controller {
public:
    bool registers = true;
    std::string life;

protected:
    bool registerable() const override { return registers; }
    void Initialize() override { life += "initialized "; }
    void Reboot() override { life += isRegistered() ? "rebooted " : "rebooted-alone "; }
    // The text tells a call made on behalf of a spawner from one without any.
    void OnSpawned() override { life += spawner() ? "spawned " : "reported "; }
};

class Roll : public IControllerManager {
public:
    std::vector<Controller*> present;

    void Register(Controller& controller) override { present.push_back(&controller); }
    // Erasing removes every entry of the controller, so a double registration would show only in
    // the list itself, not in this result.
    bool UnRegister(Controller& controller) override { return std::erase(present, &controller) > 0; }
};

class SpawnerTest : public testing::Test {
protected:
    // The roll and the soldier are declared further down, but all members are initialised before
    // this body runs.
    SpawnerTest() {
        Global::Register(roll);
        Object& pools = Object::Make("pools");
        pools.Add<CacheGroup>([&](CacheGroup& group) { group.caches.emplace_back().templateObject = &soldier; });
    }

    Spawner& MakeSpawner(const std::function<void(Spawner&)>& configure = nullptr) {
        Object& object = Object::Make("spawner");
        // The first entry has no template and a weight of 0, so it must never be drawn.
        RandomSpawnerFeed& feed = object.Add<RandomSpawnerFeed>(
            [&](RandomSpawnerFeed& each) { each.objects = {{"none", nullptr, 0}, {"soldier", &soldier, 1}}; });
        return object.Add<Spawner>([&](Spawner& spawner) {
            spawner.feed = &feed;
            // Runs last, so a test can override what is set above and reach the feed through the
            // spawner.
            if (configure) configure(spawner);
        });
    }
    static void Pass(double seconds, int frames = 1) {
        // Splits the time into equal frames, because intervals and limits may act differently in
        // one long frame than in many short ones.
        for (int i = 0; i < frames; ++i) Engine::World::Current().RunFrame(seconds / frames);
    }

    const std::shared_ptr<Roll> roll = std::make_shared<Roll>();
    Object& soldier = Engine::Templates::Make([] {
        Object& object = Object::Make("soldier");
        object.Add<EventManager>();
        object.Add<CacheBehavior>();
        object.Add<Health>();
        object.Add<Soldier>();
    });
};

TEST_F(SpawnerTest, ASoldierIsReportedOnceAndComesBackAsNew) {
    Spawner& spawner = MakeSpawner();
    Pass(0.1);
    // Must stop the test on failure, since the next line takes the first element.
    ASSERT_EQ(spawner.aliveObjects().size(), 1u);
    Object& spawned = *spawner.aliveObjects()[0];
    Soldier& controller = *spawned.Find<Soldier>();
    Pass(0.1);
    EXPECT_EQ(roll->present, (std::vector<Controller*>{&controller}));
    // Death moves the soldier to the other list at once but leaves it on the roll; only
    // DestroySelf takes it off.
    controller.health()->Kill();
    EXPECT_EQ(spawner.deadObjects().size(), 1u);
    EXPECT_TRUE(controller.isRegistered()) << "the dead stay on the roll";
    controller.DestroySelf();
    EXPECT_TRUE(roll->present.empty());
    EXPECT_EQ(controller.life, "spawned initialized rebooted reported ");

    controller.life.clear();
    // Allows enough further spawns for the loop below, which goes on until the pool hands out the
    // first soldier again.
    spawner.spawnCount = 10;
    while (!spawned.active()) spawner.Spawn();
    // A reused soldier is rebooted but not initialized a second time, and it is no longer counted
    // among the dead.
    EXPECT_EQ(controller.life, "rebooted spawned ");
    EXPECT_TRUE(spawner.deadObjects().empty());
    EXPECT_FALSE(controller.health()->isDead());
    // A soldier destroyed without being killed must also leave the roll and count as dead.
    spawned.Destroy();
    Pass(0.1);
    EXPECT_EQ(std::ranges::count(roll->present, &controller), 0);
    EXPECT_EQ(spawner.deadObjects().size(), 1u);
}

TEST_F(SpawnerTest, WhoDoesNotRegisterIsNeverOnTheRoll) {
    // The flag is set in the callback because the component asks for it when it starts. Each
    // enabling reboots it, while the initialization happens only once.
    Soldier& driver = Object::Make().Add<Soldier>([](Soldier& each) { each.registers = false; });
    Pass(0.1);
    driver.setEnabled(false);
    driver.setEnabled(true);
    EXPECT_EQ(driver.life, "initialized rebooted-alone rebooted-alone ");
    EXPECT_TRUE(roll->present.empty());
}

TEST_F(SpawnerTest, AReplacedTreeIsReset) {
    struct Tree : AI::BehaviorTree {
        int resets = 0;
        std::string_view name() const override { return "Tree"; }
        std::string_view defaultState() const override { return "Idle"; }
        States CreateTree() override { return {&MakeNode<AI::BehaviorTreeState>("Idle")}; }
        void Reset() override { ++resets; }
    };
    Soldier& driver = Object::Make().Add<Soldier>();
    const auto first = Tree::Make<Tree>();
    const auto second = Tree::Make<Tree>();
    driver.setBehavior(first);
    EXPECT_EQ(first->resets, 0);
    // Setting the same tree again resets it just like replacing it does, so the two later calls
    // make two resets. The tree that comes in isn't reset.
    driver.setBehavior(first);
    driver.setBehavior(second);
    EXPECT_EQ(first->resets, 2);
    EXPECT_EQ(second->resets, 0);
}

TEST_F(SpawnerTest, KeepsItsPaceAndItsLimits) {
    for (const int frames : {30, 50, 60}) {
        SCOPED_TRACE(frames);
        Spawner& spawner = MakeSpawner([](Spawner& each) {
            each.interval = 0.99f;
            each.spawnCount = 42;
            each.maxAlive = 40;
        });
        // The number of frames keeps each of them at 1/frames of a second: for 30 it is 30 * 387 /
        // 10 = 1161. The first unit comes at once, so the 40th needs 39 intervals of 0.99 seconds.
        Pass(38.7, frames * 387 / 10); // the 40th unit comes after 38.61 s, or one frame later
        EXPECT_EQ(spawner.spawnCounter(), 40);
        // Two of the 42 are still to come, but with 40 alive the limit holds them back however
        // long it takes.
        Pass(5, 5 * frames);
        EXPECT_EQ(spawner.spawnCounter(), 40);
        spawner.KillAllAlives();
        EXPECT_EQ(spawner.aliveObjects().size(), 0u);
        EXPECT_EQ(spawner.deadObjects().size(), 40u);
        // The deaths have made room, and 5 seconds are ample for the last two.
        Pass(5, 5 * frames);
        EXPECT_TRUE(spawner.isAllSpawned());
        // All rounds share one world, so this spawner must be gone before the next round runs its
        // frames.
        spawner.object().Destroy();
        Pass(0.1);
    }
}

// Listens from an object of its own, so it outlives the spawner and could still be told of a
// victory.
class Judge : public Engine::Component {
public:
    int victories = 0;

    void CountVictory(Spawner&) { ++victories; }
};

TEST_F(SpawnerTest, TheEndOfASceneIsNoVictory) {
    Spawner& spawner = MakeSpawner();
    Judge& judge = Object::Make().Add<Judge>();
    spawner.allDead.Add(&judge, &Judge::CountVictory);
    Pass(0.1);
    Object& alive = *spawner.aliveObjects().at(0);
    // The spawner goes first and its only soldier after it, as when a scene is cleared. The wave
    // was fully spawned, so the soldier's end would otherwise look like a win.
    spawner.object().Destroy();
    alive.Destroy();
    Pass(0.1);
    EXPECT_EQ(judge.victories, 0);
}

TEST_F(SpawnerTest, ADeathCanMakeItWaitAnew) {
    Spawner& spawner = MakeSpawner([](Spawner& each) {
        each.spawnCount = 3;
        each.maxAlive = 1;
        each.deadInterval = true;
    });
    // The wait starts at the death: 1.8 seconds after the first spawn there is still one unit, and
    // the second comes 1.1 seconds after the kill.
    Pass(0.9, 9);
    spawner.KillAllAlives();
    Pass(0.9, 9);
    EXPECT_EQ(spawner.spawnCounter(), 1);
    Pass(0.2, 2);
    EXPECT_EQ(spawner.spawnCounter(), 2);
}

TEST_F(SpawnerTest, OnlySpawnsWhereNobodyLooks) {
    Object& eye = Object::Make("eye");
    eye.setTag(Engine::Camera::MainTag);
    // From here the camera looks along z at the spawner in the origin, so nothing may appear.
    // Turned by 180 degrees it has the spawner behind it.
    eye.place().setPosition({0, 0, -5});
    eye.Add<Engine::Camera>();
    Spawner& spawner = MakeSpawner([](Spawner& each) { each.onlySpawnHidden = true; });
    Pass(5, 10);
    EXPECT_EQ(spawner.spawnCounter(), 0);
    eye.place().setEulerAngles({0, 180, 0});
    Pass(1);
    EXPECT_EQ(spawner.spawnCounter(), 1);
}

TEST_F(SpawnerTest, EachSpawnerIsFoundUnderItsId) {
    Spawner* spawners[] = {&MakeSpawner(), &MakeSpawner(), &MakeSpawner()};
    // No id is set by hand. The first spawner gets 0 and the later ones count up from 60535. The
    // list above is built from left to right, so the order is certain.
    const uint16_t ids[] = {0, 60535, 60536};
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(spawners[i]->spawnerId, ids[i]);
        EXPECT_EQ(Spawner::GetSpawner(ids[i]), spawners[i]);
    }
    spawners[1]->object().Destroy();
    Pass(0.1);
    // A destroyed spawner must also leave the register, or the lookup would return a dead object.
    EXPECT_EQ(Spawner::GetSpawner(60535), nullptr);
    EXPECT_EQ(Spawner::AllSpawners().size(), 2u);
}

TEST_F(SpawnerTest, AFeedGoesThroughItsLocations) {
    Object& object = Object::Make();
    object.place().setPosition({9, 0, 0});
    RandomSpawnerFeed& feed = object.Add<RandomSpawnerFeed>();
    feed.objects = {{"soldier", &soldier, 1}};
    // The entries were changed after the feed was made, so their weights have to be summed anew.
    feed.RecalculateWeights();
    feed.cycleLocations = true;
    // Without locations the feed uses its own place.
    EXPECT_EQ(feed.GetNext().position.x, 9);
    for (const float x : {1.0f, 2.0f, 6.0f}) {
        Object& location = Object::Make();
        location.place().Set({x, 0, 0}, Engine::Quaternion::Euler(0, 90, 0));
        feed.locations.push_back(&location);
    }
    // The mean of 1, 2 and 6 is 3; the loop after it shows the cycle returning to the first
    // location.
    EXPECT_EQ(feed.centerOfLocations().x, 3);
    for (const float x : {1.0f, 2.0f, 6.0f, 1.0f}) EXPECT_EQ(feed.GetNext().position.x, x);
    // Enabling the feed again restarts the cycle, so the next location is the one at 1 and not at
    // 2.
    feed.setEnabled(false);
    feed.setEnabled(true);
    feed.spawnRadius = 3;
    const SpawnData next = feed.GetNext();
    EXPECT_EQ(next.templateObject, &soldier);
    EXPECT_NEAR(next.position.x, 1, 1e-5f);
    // A turn of 90 degrees about y points forward along x and right along negative z, so the
    // random offset lies between -3 and 0.
    EXPECT_LT(next.position.z, 0) << "to the right of a location that looks along x";
    EXPECT_GT(next.position.z, -3);
    feed.objects[0].weight = -1;
    EXPECT_THROW(feed.RecalculateWeights(), Engine::OutOfRange);
}

TEST_F(SpawnerTest, AMissingTemplateUsesUpASpawn) {
    Engine::Log::setEcho(false);
    Spawner& spawner = MakeSpawner([](Spawner& each) {
        auto& feed = static_cast<RandomSpawnerFeed&>(*each.feed);
        feed.objects = {{"gone", nullptr, 1}};
        feed.RecalculateWeights();
    });
    // The only entry is sure to be drawn. The failed attempt still counts, so the spawner finishes
    // rather than trying again in each frame.
    Pass(0.1);
    EXPECT_TRUE(spawner.isAllSpawned());
    EXPECT_TRUE(spawner.aliveObjects().empty());
    EXPECT_EQ(Engine::Log::recent().back().message, "invalid object to spawn");
}

} // namespace
