// Tests the pools that reuse objects.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/core/pool/CacheManager.h"

using Engine::Object;
using namespace Olvex::Framework;

namespace {

// Tests pools with a template whose component counts how often copies are created, enabled and
// returned. The fixture makes groups of a given size and tag, takes copies at a fixed position and
// runs frames, while returns go through CacheManager. The counters are static and nothing here
// sets them back, so the tests that expect absolute numbers rely on starting in a process of their
// own.
class Blast : public DynamicBehaviour {
public:
    static inline int created = 0;
    static inline int enabled = 0;
    static inline int cached = 0;

    void Enabled() override {
        DynamicBehaviour::Enabled();
        ++enabled;
    }

protected:
    void HookEvents() override {
        ++created;
        events()->cached.Add(this, &Blast::OnCached);
    }

private:
    void OnCached(EventManager::Sender, const CacheEventArgs&) { ++cached; }
};

class ObjectPool : public testing::Test {
protected:
    CacheGroup& MakeGroup(int size, bool growable = true, const std::string& tag = "") {
        Object& pools = Object::Make("pools");
        pools.setTag(tag);
        // The cache is described in the callback because the group fills its pool before Add
        // returns.
        return pools.Add<CacheGroup>([&](CacheGroup& group) {
            CacheObject& cache = group.caches.emplace_back();
            cache.templateObject = &blast;
            cache.cacheSize = size;
            cache.growable = growable;
        });
    }
    Object& Spawn(const std::string& tag = "", bool active = true) {
        return *CacheManager::Spawn(&blast, {1, 2, 3}, Engine::Quaternion::Identity, tag, active);
    }
    static void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }

    Object& blast = Engine::Templates::Make([] {
        Object& object = Object::Make("blast");
        object.Add<EventManager>();
        object.Add<CacheBehavior>();
        object.Add<Blast>();
    });
};

TEST_F(ObjectPool, CopiesAreReusedInTheOrderInWhichTheyCameBack) {
    CacheGroup& group = MakeGroup(2);
    EXPECT_EQ(Blast::created, 2);
    EXPECT_EQ(Blast::enabled, 0) << "a pooled blast must not go off while the pool is filled";
    Object& a = Spawn();
    // "Untagged" means the same pool as an empty tag.
    Object& b = Spawn("Untagged");
    EXPECT_EQ(a.parent(), &group.object());
    EXPECT_EQ(a.place().position(), (Engine::Vector3{1, 2, 3}));
    // Taken here so that only the returns below are counted.
    const int cachedBefore = Blast::cached;
    CacheManager::DestroyCache(&b);
    // Returning a copy twice must have no effect, or it would be queued twice and handed out to
    // two users.
    CacheManager::DestroyCache(&b);
    CacheManager::DestroyCache(&a);
    EXPECT_EQ(Blast::cached, cachedBefore + 2);
    EXPECT_EQ(&Spawn(), &b);
    EXPECT_EQ(&Spawn(), &a);
    EXPECT_EQ(Blast::created, 2);
    // Two first uses and two reuses make four, while the number created stays at two.
    EXPECT_EQ(Blast::enabled, 4);
}

TEST_F(ObjectPool, GrowsAndIsTrimmed) {
    CacheGroup& group = MakeGroup(1);
    Object* copies[] = {&Spawn(), &Spawn(), &Spawn()};
    for (Object* copy : copies) CacheManager::DestroyCache(copy);
    EXPECT_EQ(group.object().children().size(), 3u);
    // Exactly 60 seconds of idling leave the extra copies in place; the next second trims the pool
    // to its size of 1. The one kept is the last that came back.
    Pass(1);
    Pass(59);
    EXPECT_EQ(group.object().children().size(), 3u) << "they may soon be needed again";
    Pass(1);
    EXPECT_EQ(group.object().children().size(), 1u);
    EXPECT_EQ(&Spawn(), copies[2]);
}

TEST_F(ObjectPool, AFixedPoolTakesCopiesAwayByTurns) {
    MakeGroup(2, false);
    Object& a = Spawn();
    Object& b = Spawn();
    // The pool can't grow, so it takes back the copy that has been in use longest, first one and
    // then the other.
    EXPECT_EQ(&Spawn(), &a);
    EXPECT_EQ(&Spawn(), &b);
    EXPECT_EQ(&Spawn(), &a);
    EXPECT_EQ(Blast::enabled, 5);
    // With all its copies destroyed, even a fixed pool has to make a new one.
    a.Destroy();
    b.Destroy();
    Pass(0.1);
    EXPECT_EQ(Spawn().name, "blast");
}

TEST_F(ObjectPool, CopiesDestroyedByOtherCodeAreSkipped) {
    MakeGroup(2);
    Object& a = Spawn();
    Object& b = Spawn();
    CacheManager::DestroyCache(&a);
    CacheManager::DestroyCache(&b);
    // This one is first in the queue but on its way to destruction, so the pool must pass over it.
    a.Destroy();
    EXPECT_EQ(&Spawn(), &b);
}

TEST_F(ObjectPool, ComesBackWholeFromWhatIsDestroyed) {
    MakeGroup(1);
    Object& unit = Object::Make("unit");
    Object& carried = Spawn();
    carried.setParent(&unit);
    unit.Destroy();
    // Destruction waits for the end of the frame, so returning the copy now still takes it out of
    // the doomed parent, and the pool can hand it out again.
    CacheManager::DestroyCache(&carried);
    Pass(0.1);
    EXPECT_EQ(&Spawn(), &carried);
    EXPECT_EQ(Blast::enabled, 2);
}

TEST_F(ObjectPool, EachTagHasItsPool) {
    Engine::Log::setEcho(false);
    // Without a pool for the tag, the caller still gets a plain copy that belongs to no group, and
    // a message is logged.
    Object& plain = Spawn();
    EXPECT_EQ(plain.parent(), nullptr);
    EXPECT_EQ(Engine::Log::recent().size(), 1u);
    CacheGroup& red = MakeGroup(1, true, "Red");
    CacheGroup& blue = MakeGroup(1, true, "Blue");
    EXPECT_EQ(Spawn("Red").parent(), &red.object());
    EXPECT_EQ(Spawn("Blue").parent(), &blue.object());
    EXPECT_EQ(Spawn("Green").parent(), nullptr);
    EXPECT_FALSE(Spawn("Red", false).active());
    red.object().Destroy();
    Pass(0.1);
    // The template must forget the pool along with its group, or later spawns would ask for one
    // that is gone.
    EXPECT_EQ(blast.Find<CacheBehavior>()->GetCacheId("Red"), -1);
}

// An object that creates a pool for its own shots when it is created.
class Gun : public DynamicBehaviour {
public:
    Engine::Ref<CacheGroup> group;
    Engine::Ref<Object> shot;

protected:
    void HookEvents() override {
        // The id is negative as long as the shot has no pool, so only the first gun adds one. This
        // happens while the group is still being filled with guns.
        if (shot->Find<CacheBehavior>()->GetCacheId("") < 0) group->Add(*shot, 3);
    }
};

TEST_F(ObjectPool, APoolAddedWhileOthersAreFilledIsFilledOnce) {
    Object& pools = Object::Make("pools");
    Object& gun = Engine::Templates::Make([] { Object::Make("gun").Add<CacheBehavior>(); });
    pools.Add<CacheGroup>([&](CacheGroup& group) {
        gun.Add<Gun>([&](Gun& made) {
            made.group = &group;
            made.shot = &blast;
        });
        group.caches.emplace_back().templateObject = &gun;
    });
    EXPECT_EQ(Blast::created, 3);
    // Three shots and ten guns: the gun's cache sets no size and gets the default of 10.
    EXPECT_EQ(pools.children().size(), 13u);
}

TEST_F(ObjectPool, ATemplateWithoutMarkerIsAnError) {
    Engine::Log::setEcho(false);
    Object& bare = Engine::Templates::Make([] { Object::Make("bare"); });
    CacheGroup& group = MakeGroup(1);
    EXPECT_THROW(group.Add(bare, 1), Engine::MissingComponent);
    EXPECT_EQ(CacheManager::Spawn(nullptr, {}, {}), nullptr);
}

TEST_F(ObjectPool, ObjectsReturnWhenTheirTimeIsUpAndNobodyLooks) {
    // The template must be complete before the group is made, since the pool copies it at that
    // moment.
    blast.Add<CacheLifeTime>().cacheInvisible = true;
    const Engine::Ref<Engine::Mesh> box = Engine::Assets::Create<Engine::Mesh>();
    Engine::MeshBuilder builder;
    builder.AddBox({1, 1, 1});
    builder.Build(*box);
    blast.Add<Engine::MeshRenderer>().setMesh(box);
    MakeGroup(1);
    Object& camera = Object::Make("camera");
    camera.Add<Engine::Camera>();
    Object& spawned = Spawn();
    // Ahead of the camera, which looks along z from the origin, so the copy stays out for 6
    // seconds although its time may be up.
    spawned.place().setPosition({0, 0, 10});
    Pass(1);
    Pass(5);
    EXPECT_TRUE(spawned.active());
    // With the camera off nobody sees the copy, and it returns to the pool within two short
    // frames.
    camera.setActive(false);
    Pass(0.1);
    Pass(0.5);
    EXPECT_FALSE(spawned.active());
}

} // namespace
