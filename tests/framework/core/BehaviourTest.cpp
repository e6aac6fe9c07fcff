// Tests the base class of the framework's components, and components of which there is only one.
#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/EventManager.h"
#include "framework/core/Singleton.h"
#include "framework/core/battle/PhysicsHitEventArgs.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

class Target : public DynamicBehaviour {
public:
    float damage = 0;
    int unhooked = 0;
    bool hasBody() const { return physicsBody(); }

protected:
    void HookEvents() override {
        if (events()) events()->hit.Add(this, &Target::OnHit);
    }
    void UnhookEvents() override { ++unhooked; }

private:
    void OnHit(EventManager::Sender, HitEventArgs& hit) { damage += hit.damage(); }
};

TEST(Behaviour, FindsItsSiblingsBeforeItSubscribes) {
    Object& object = Object::Make();
    EventManager& events = object.Add<EventManager>();
    object.Add<Engine::Body>();
    Target& target = object.Add<Target>();
    Target& alone = Object::Make().Add<Target>();
    HitEventArgs hit;
    hit.setDamage(-3);
    events.RaiseHit(nullptr, hit);
    hit.setDamage(3);
    events.RaiseHit(nullptr, hit);
    EXPECT_EQ(target.damage, 3);
    EXPECT_TRUE(target.hasBody());
    EXPECT_FALSE(alone.hasBody());
}

TEST(Behaviour, UnsubscribesOnceWhenDestroyed) {
    Target& target = Object::Make().Add<Target>();
    target.DestroySelf();
    target.DestroySelf();
    EXPECT_EQ(target.unhooked, 0);
    target.Destroyed();
    target.Destroyed();
    EXPECT_EQ(target.unhooked, 1);
    EXPECT_TRUE(target.isDestroyed());
    Engine::World::Current().RunFrame(0.1);
}

TEST(Hits, CopyAllButTheStruckCollider) {
    Object& hitter = Object::Make();
    RaycastHitEventArgs ray(&hitter, nullptr, HitType::Flame | HitType::Bullet, HitSource::Enemy, nullptr);
    EXPECT_EQ(ray.bone, HitBone::AnyBone);
    EXPECT_FALSE(ray.causeParticle);
    ray.raycastHit.distance = 5;
    ray.tag = "tank";
    RaycastHitEventArgs copy;
    copy.Copy(ray);
    EXPECT_EQ(copy.hitter, &hitter);
    EXPECT_EQ(copy.tag, "tank");
    EXPECT_EQ(copy.raycastHit.distance, 5);
    EXPECT_TRUE(copy.IntersectWith(HitType::Explosion | HitType::Flame));
    EXPECT_FALSE(copy.ContainsOf(HitType::Explosion | HitType::Flame));
    EXPECT_FALSE(copy.ContainedIn(HitType::Explosion | HitType::Flame));
    copy.Reset();
    EXPECT_EQ(copy.hitType(), HitType::None);
    EXPECT_EQ(copy.hitter, nullptr);
}

class Manager : public DynamicBehaviour {
public:
    void Created() override {
        DynamicBehaviour::Created();
        Singleton<Manager>::Claim(*this);
    }
};

TEST(Singleton, TheFirstStaysAndLaterOnesAtTheRootGo) {
    Manager& first = Object::Make("first").Add<Manager>();
    Object& below = Object::Make("menu").MakeChild("below");
    below.Add<Manager>();
    Object& second = Object::Make("second");
    second.Add<Manager>();
    EXPECT_EQ(Singleton<Manager>::instance(), &first);
    EXPECT_TRUE(second.doomed());
    EXPECT_FALSE(below.doomed());
    Engine::World::Current().RunFrame(0.1);
}

} // namespace
