#include <gtest/gtest.h>

#include "engine/math/Ray.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"
#include "framework/core/CacheBehavior.h"
#include "framework/core/CacheGroup.h"
#include "framework/core/Controller.h"
#include "framework/core/Spawner.h"
#include "framework/core/SpawnerFeed.h"
#include "tests/framework/core/Dummy.h"

using Engine::Object;
using Engine::Vector3;
using namespace Olvex::Framework;

namespace {

// What happened to each recruit, and the course of the whole battle.
struct Report {
    std::map<int, std::string> lives;
    std::string course;
    int figures = 0; // that were made for them

    void Say(int recruit, const std::string& what) {
        lives[recruit] += what + " ";
        course += std::to_string(recruit) + " " + what + "\n";
    }
} report;

class Recruit : public Controller {
public:
    void Created() override {
        Controller::Created();
        ++report.figures;
        health()->kevlarChange.Add(this, &Recruit::LoseArmour);
        health()->healthChange.Add(this, &Recruit::LoseHealth);
    }
    void FrameStep() override {
        if (!leaves_.isEnabledAndOver()) return;
        leaves_.End();
        report.Say(controllerId, Find<AnimatorRagdoller>()->head->place().position().y < 0.6f ? "lay" : "stood");
        DestroySelf();
    }

protected:
    void Reboot() override {
        health()->setKevlar(40);
        Find<Engine::Animator>()->setEnabled(true);
    }
    void HandleDie(EventManager::Sender sender) override {
        Controller::HandleDie(sender);
        report.Say(controllerId, "died");
        auto* ragdoller = Find<AnimatorRagdoller>();
        ragdoller->setIsRagdolled(true);
        ragdoller->rootChildBody->AddForce({0, 0, 3}, Engine::ForceMode::VelocityChange);
        leaves_.Begin(2.2f);
    }

private:
    void LoseArmour(Health&, const HealthChangeEventArgs& args) {
        if (args.deltaHealth > 0) report.Say(controllerId, "armour");
    }
    void LoseHealth(Health&, const HealthChangeEventArgs& args) {
        if (args.deltaHealth > 0) report.Say(controllerId, "health");
    }

    TimeWatch leaves_;
};

class Roster : public SpawnerFeed {
public:
    Engine::Ref<Object> figure;
    uint16_t nextId = 1;

    SpawnData GetNext() override {
        SpawnData next = GetNextLocation();
        next.templateObject = figure;
        next.controllerId = nextId++;
        return next;
    }
};

class Barracks : public Spawner {
protected:
    void InitializeSpawnedObject(Object& recruit, const SpawnData& data) override {
        report.Say(data.controllerId, recruit.Find<AnimatorRagdoller>()->isRagdolled() ? "crawls" : "comes");
    }
};

// Fires at the recruits once a second, and now and then throws a grenade between hips and head.
class Gun : public Engine::Component {
public:
    std::vector<Barracks*> barracks;

    void Started() override { start_ = Engine::Time::now(); }
    void FrameStep() override {
        if (Engine::Time::now() < start_ + 0.2f + static_cast<float>(shots_)) return;
        ++shots_;
        for (const Barracks* each : barracks) {
            if (each->aliveObjects().empty()) continue;
            const Vector3 target =
                each->aliveObjects()[0]->Find<AnimatorRagdoller>()->rootChildBody->place().position();
            shots_ % 4 ? Shoot(target) : Throw(target);
        }
    }

private:
    void Shoot(const Vector3& target) {
        const auto struck = Engine::Physics::CastRay({target - Vector3::Forward * 5, Vector3::Forward});
        ASSERT_TRUE(struck);
        Strike(*struck->collider, HitType::Bullet, 25);
    }
    void Throw(const Vector3& target) {
        for (Engine::Collider* struck : Engine::Physics::FindInSphere(target + Vector3::Up * 0.5f, 0.3f)) {
            Strike(*struck, HitType::Explosion, 30);
        }
    }
    void Strike(Engine::Collider& struck, HitType type, float damage) {
        HitEventArgs hit(&object(), nullptr, type, HitSource::Enemy, nullptr);
        hit.setDamage(damage);
        if (auto* events = struck.Find<EventManager>()) events->RaiseHit(this, hit);
    }

    float start_ = 0;
    int shots_ = 0;
};

Report Fight(int framesPerSecond) {
    report = {};
    Object& figure = Engine::Templates::Make([] {
        Object& recruit = MakeDummy(MakeDummyController());
        recruit.Need<Health>().dieDelay = 0.15f;
        recruit.Add<CacheBehavior>();
        recruit.Add<Recruit>();
    });
    Object::Make("ground").Add<Engine::BoxCollider>([](Engine::BoxCollider& box) {
        box.setCenter({0, -0.5f, 0});
        box.setSize({100, 1, 100});
    });
    Object::Make("pools").Add<CacheGroup>([&](CacheGroup& group) {
        group.caches.emplace_back().templateObject = &figure;
        group.caches[0].cacheSize = 4;
    });
    Gun& gun = Object::Make("gun").Add<Gun>();
    for (const float x : {-10.0f, 10.0f}) {
        Object& camp = Object::Make("camp");
        Roster& roster = camp.Add<Roster>();
        roster.figure = &figure;
        roster.nextId = x < 0 ? 101 : 201;
        roster.cycleLocations = true;
        for (const float beside : {0.0f, 2.0f, 4.0f}) {
            Object& location = camp.MakeChild();
            location.place().setPosition({x + beside, 0, 0});
            roster.locations.push_back(&location);
        }
        gun.barracks.push_back(&camp.Add<Barracks>([&](Barracks& barracks) {
            barracks.feed = &roster;
            barracks.interval = x < 0 ? 2 : 1.4f;
            barracks.spawnCount = 5;
        }));
        gun.barracks.back()->deadInterval = x > 0;
    }
    for (int frame = 0; frame < 50 * framesPerSecond; ++frame) {
        Engine::World::Current().RunFrame(1.0 / framesPerSecond);
    }
    Engine::World::Current().End();
    return report;
}

// No two timers end within a tenth of a second, but those that end together.
TEST(Battle, TakesTheSameCourseAtAnyFrameRate) {
    const Report slow = Fight(30);
    EXPECT_EQ(slow.lives.size(), 10u);
    for (const auto& [recruit, life] : slow.lives) {
        EXPECT_EQ(life, "comes armour armour health health health health health died lay ") << recruit;
    }
    EXPECT_LT(slow.figures, 10) << "the fallen come back";
    for (const int rate : {50, 60}) {
        const Report other = Fight(rate);
        EXPECT_EQ(other.course, slow.course) << rate;
    }
}

} // namespace
