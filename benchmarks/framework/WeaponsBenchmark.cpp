/*
 * Times weapons at work: frames with a steady number of bullets, rockets or grenades in the air,
 * and single shots with a flash, a shell and a sound. The first three share Fly and differ in
 * their count, projectile type, speed and the function that equips a projectile. Fly shoots until
 * Census counts enough of them, then runs a frame. Both ways repeat their work many times before
 * allocations are counted.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Random.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"
#include "framework/gameplay/weapons/effects/WeaponShellParticle.h"
#include "framework/gameplay/weapons/sounds/WeaponSound.h"
#include "tests/Allocations.h"
#include "tests/framework/gameplay/Armoury.h"

using namespace Armoury;
using namespace Olvex::Testing;

namespace {

constexpr int BulletLayer = 15;

// A list may still grow once in a long while.
void ReportAllocations(benchmark::State& state, size_t before) {
    const auto count = static_cast<double>(allocations() - before);
    // The count is divided by the iterations, so one allocation in 1,000 of them comes out as
    // 0.001.
    Report(state, "allocations each", {count, benchmark::Counter::kAvgIterations}, 0.01);
}

// Counts the bullets in flight.
class Census : public Component {
public:
    // Counts by Enabled and Disabled instead of by lifetime, since a pooled bullet goes on
    // existing while it is away. Nothing sets it back to 0, so each Enabled needs its Disabled
    // before the next benchmark starts.
    static inline int flying = 0;

    void Enabled() override { ++flying; }
    void Disabled() override { --flying; }
};

// A frame at 60 a second over a field with 300 colliders. Each bullet that ends is replaced by a new shot.
void Fly(benchmark::State& state, double microseconds, int count, ProjectileType type, float speed,
         void (*add)(Object&)) {
    LimitTime(state, microseconds);
    // Bullets don't meet each other, so their collisions are with the field.
    Physics::SetLayersMeet(BulletLayer, BulletLayer, false);
    // Obstacles, weapon and targets all lie at height 1 in a square of 60 by 60, so that shots can
    // hit something.
    const auto somewhere = [] { return Vector3(Random::Range(-30.0f, 30.0f), 1, Random::Range(-30.0f, 30.0f)); };
    for (int i = 0; i < 300; ++i) {
        Object& obstacle = Object::Make();
        obstacle.place().setPosition(somewhere());
        obstacle.Add<BoxCollider>().setSize({0.5f, 2, 0.5f});
        obstacle.Add<EventManager>();
    }
    const auto build = [add](Object& object) {
        object.setLayer(BulletLayer);
        object.Add<Census>();
        add(object);
        // Has to come after add, which brings the bullet. Two seconds are 120 frames, so to keep
        // 1,000 in the air at least eight or so are shot in a frame, and more when some hit early.
        object.Need<Bullet>().lifeTime = 2;
    };
    Weapon& weapon = MakeWeapon(type, Pooled(build, count));
    weapon.selectedProjectile().initialSpeed = speed;
    const auto frame = [&] {
        // Ends only because each shot switches a bullet on at once and so raises the count. A shot
        // that did so later would keep this loop running forever.
        while (Census::flying < count) {
            weapon.place().setPosition(somewhere());
            weapon.target = somewhere();
            weapon.ShootBulletsInstantly(1);
        }
        World::Current().RunFrame(1 / 60.0);
    };
    // 1200 frames are 20 seconds, ten lifetimes of a bullet, so the mix of young and old ones has
    // settled and the pool has been in full use.
    for (int i = 0; i < 1200; ++i) frame();
    const size_t before = allocations();
    for (auto _ : state) frame();
    ReportAllocations(state, before);
    World::Current().End();
}

void ThousandRaycastBullets(benchmark::State& state) {
    // The lambda captures nothing, which is what lets it become the plain function pointer that
    // Fly takes.
    Fly(state, 500, 1000, ProjectileType::Raycast, 80, [](Object& object) { object.Add<RaycastBullet>(); });
}
BENCHMARK(ThousandRaycastBullets)->Unit(benchmark::kMicrosecond);

void TwoHundredRockets(benchmark::State& state) {
    Fly(state, 600, 200, ProjectileType::StraightLine, 20, [](Object& object) { AddRocket<AutoTargetBullet>(object); });
}
BENCHMARK(TwoHundredRockets)->Unit(benchmark::kMicrosecond);

void TwoHundredGrenades(benchmark::State& state) {
    Fly(state, 600, 200, ProjectileType::Curve, 20, [](Object& object) { AddBall(object, true); });
}
BENCHMARK(TwoHundredGrenades)->Unit(benchmark::kMicrosecond);

// Makes OnShoot callable from the benchmark and remembers the bullet of each shot, so that the
// benchmark can end it.
class HairTrigger : public Weapon {
public:
    using Weapon::OnShoot;

    Ref<Bullet> last;

    void PrepareBullet(Bullet* bullet) override {
        Weapon::PrepareBullet(bullet);
        last = bullet;
    }
};

// With putting the bullet, the flash and the shell away again.
void ShotWithFlashShellAndSound(benchmark::State& state) {
    ManualClock clock;
    Object::Make().Add<Global>();
    Object& object = Object::Make();
    auto& weapon = object.Add<HairTrigger>([&](Weapon& made) {
        WeaponProjectile& slot = made.projectiles.emplace_back();
        slot.type = ProjectileType::Raycast;
        slot.spawnPoint = &object;
        slot.bulletPrefab = &Tracer();
        slot.accuracy = 0;
        slot.spread = {1, 1};
    });
    object.Add<SoundSource>();
    object.Add<WeaponSound>([](WeaponSound& sound) { sound.sounds = {{{}, {}, {Assets::Create<SoundClip>(0.35)}}}; });
    auto& shells = object.Add<ParticleSystem>();
    object.Add<WeaponShellParticle>([&](WeaponShellParticle& made) { made.weapon = &weapon; });
    Object& flash = object.MakeChild();
    flash.Add<MeshRenderer>();
    flash.Add<MuzzleFlash>([&](MuzzleFlash& made) { made.weapon = &weapon; });

    const auto shot = [&] {
        weapon.OnShoot();
        // Relies on OnShoot having gone through PrepareBullet, which sets last. Together with the
        // next two lines it puts the weapon back as it was, so bullets and shells don't pile up
        // from shot to shot.
        weapon.last->Kill();
        flash.setActive(false);
        shells.Clear();
        // No frame runs between the shots, so the audio time is moved on by hand.
        clock.audioSeconds += 0.1;
    };
    for (int i = 0; i < 1000; ++i) shot();
    const size_t before = allocations();
    for (auto _ : state) shot();
    LimitTime(state, 2000);
    ReportAllocations(state, before);
    World::Current().End();
}
BENCHMARK(ShotWithFlashShellAndSound);

} // namespace
