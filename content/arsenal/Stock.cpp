/*
 * Holds a table that gives each kind of spawned object a name, a pool size and a function that
 * builds it. TemplateOf looks up a row, builds its template at the first request and keeps it for
 * later ones. MakePools goes through the whole table, so it also builds the templates that nobody
 * has asked for yet. Bullets and blasts get their shape from the builders of other headers, while
 * simple effects, debris, fire and shells are put together here.
 */
#include "content/arsenal/Stock.h"

#include "content/arsenal/Blasts.h"
#include "content/arsenal/Bullets.h"
#include "content/arsenal/Layers.h"
#include "content/arsenal/Noise.h"
#include "content/models/Materials.h"
#include "content/models/Rows.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Markers.h"
#include "content/models/weapons/WeaponModel.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/gameplay/bullets/AutoTargetBullet.h"
#include "framework/gameplay/bullets/RaycastBullet.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "framework/gameplay/weapons/Mortar.h"
#include "framework/presentation/audio/RandomSound.h"
#include "game/presentation/bodies/Leftovers.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;

namespace Olvex::Content::Arsenal {

namespace {

// A bullet that bounces on a little after landing, and explodes a moment later.
class FusedBullet : public Bullet {
public:
    // A pooled grenade flies more than once. If the flag stayed set from the last flight, the next
    // landing would be ignored and would start no fuse.
    void StartJourney() override {
        Bullet::StartJourney();
        landed_ = false;
    }

    // Only the first contact of a flight counts; later bounces return at once, so they can't put
    // off the explosion. The landing keeps a tenth of the velocity and adds 2 upwards: (10, -8, 0)
    // becomes (1, 1.2, 0). The lifetime then starts anew with 0.7 seconds, whatever was left of
    // it.
    void ContactBegan(const Contact&) override {
        if (std::exchange(landed_, true)) return;
        physicsBody()->setVelocity(physicsBody()->velocity() * 0.1f + Vector3::Up * 2);
        RescheduleLifeTime(0.7f);
    }

protected:
    // Doesn't look at the collider, so the explosion is the same whatever the grenade lies on.
    Object* GetExplosion(Collider*) override { return DrawExplosion(); }

private:
    bool landed_ = false;
};

void BuildMissile(Object& object) {
    auto& missile = object.Add<AutoTargetBullet>();
    ShapeRocket(missile, Projectile::Missile, Stock::SmallBlast);
    // Set after ShapeRocket, so that these values are the ones that last.
    missile.weaponTarget = true;
    missile.rotationSpeed = {1.5f, 6};
    missile.rotationDistance = {4, 25};
}

void BuildGrenade(Object& object) {
    auto& grenade = object.Add<FusedBullet>();
    ShapeGrenade(grenade, WeaponModel::Of(UnitWeapon::Grenade).body);
    AddKnock(object, "Hit/Bounce");
    AddDangerMarker(object);
}

void BuildLauncherGrenade(Object& object) {
    // A plain Bullet, without the bounce and the fuse of FusedBullet. FlyNoseFirst comes after
    // ShapeGrenade, since that makes the grenade tumble.
    auto& grenade = object.Add<Bullet>();
    ShapeGrenade(grenade, MeshOf(Projectile::LauncherGrenade));
    FlyNoseFirst(grenade);
}

void BuildEffect(Object& object, Effect effect) {
    Effects::Add(object, effect);
    // The copy goes back to its pool when the effect has run its course.
    MakePoolable(object, Effects::Duration(effect));
}

void BuildHit(Object& object, Effect effect, const char* sound) {
    BuildEffect(object, effect);
    AddNoise(object, sound, 0.6f);
}

// Only stone gets a bullet hole: it never moves, so the mark stays where it belongs.
void BuildStoneHit(Object& object) {
    BuildHit(object, Effect::HitStone, "Hit/Stone");
    object.Need<RandomSound>().sounds.push_back(Sounds::Of("Hit/Ricochet")); // each hit plays one sound at random
    // Lifted a little along z, since a hole exactly in the plane of the wall would flicker against
    // it.
    Effects::AddBulletHole(object).place().setLocalPosition({0, 0, 0.01f});
    // Replaces the effect's duration, which BuildHit has set as the lifetime, so that the bullet
    // hole stays for 3 seconds. Need finds the component only because MakePoolable has added it by
    // then.
    object.Need<CacheLifeTime>().lifeTime = 3;
}

void BuildDebris(Object& object) {
    // This layer's own row in Layers.cpp names only scenery, so that pieces land on the ground and
    // against walls.
    object.setLayer(Layer::Weapons);
    object.place().setLocalScale(Vector3::One * 0.45f);
    Show(object, MeshOf(Projectile::Scrap), Finish::Solid, Renderer::Shadow::Moving);
    object.Add<BoxCollider>().setSize({0.8f, 0.3f, 0.8f});
    // A small, fast piece could otherwise pass through the ground between two physics steps.
    object.Add<Body>().setDetection(Detection::Continuous);
    object.Add<Game::StopOnCollide>(); // otherwise it would slide on
    MakePoolable(object, 4);
}

void BuildFire(Object& object) {
    Effects::Add(object, Effect::Fire);
    AddHum(object, "Fire/Burning", 0.6f);
    // The flare-up needs a child of its own, since AddHum has already put a looping source on the
    // object.
    AddNoise(object.MakeChild("Flare"), "Blast/Fire", 0.6f);
    MakePoolable(object);
}

void BuildMortarShell(Object& object) {
    Show(object, MeshOf(Projectile::MortarShell));
    Effects::Add(object, Effect::GrenadeTrail, 2);
    // Has no lifetime, so the shell must be returned to its pool by whoever took it.
    MakePoolable(object);
}

// The function gets a new, empty object that already bears the name. It must add all components
// itself, those for the pool included.
struct Row {
    Stock id;
    const char* name;
    int poolSize;
    void (*build)(Object&);
};

// clang-format off
constexpr Row Rows[] = {
    {Stock::Tracer,          "Tracer",          32, [](Object& it) { ShapeTracer(it.Add<RaycastBullet>()); }},
    {Stock::FoeTracer,       "FoeTracer",       16, [](Object& it) { ShapeTracer(it.Add<RaycastBullet>(), true); }},
    {Stock::LineShot,        "LineShot",         2, [](Object& it) { ShapeLineShot(it.Add<StraightLineBullet>()); }},
    {Stock::Rocket,          "Rocket",           3, [](Object& it) { ShapeRocket(it.Add<StraightLineBullet>()); }},
    {Stock::Missile,         "Missile",          6, BuildMissile},
    {Stock::Grenade,         "Grenade",          3, BuildGrenade},
    {Stock::LauncherGrenade, "LauncherGrenade",  4, BuildLauncherGrenade},
    {Stock::RocketTrail,     "RocketTrail",      8, [](Object& it) { ShapeTrail(it, Effect::RocketTrail); }},
    {Stock::GrenadeTrail,    "GrenadeTrail",     6, [](Object& it) { ShapeTrail(it, Effect::GrenadeTrail); }},
    {Stock::ShotLine,        "ShotLine",         2, ShapeShotLine},
    {Stock::LaunchSmoke,     "LaunchSmoke",      3, [](Object& it) { BuildEffect(it, Effect::LaunchSmoke); }},
    {Stock::HitGround,       "HitGround",       16, [](Object& it) { BuildHit(it, Effect::HitGround, "Hit/Ground"); }},
    {Stock::HitStone,        "HitStone",        32, BuildStoneHit},
    {Stock::HitWood,         "HitWood",         16, [](Object& it) { BuildHit(it, Effect::HitWood, "Hit/Wood"); }},
    {Stock::HitMetal,        "HitMetal",        16, [](Object& it) { BuildHit(it, Effect::HitMetal, "Hit/Metal"); }},
    {Stock::HitBody,         "HitBody",          8, [](Object& it) { BuildHit(it, Effect::HitBody, "Hit/Body"); }},
    {Stock::HitBlood,        "HitBlood",         8, [](Object& it) { BuildHit(it, Effect::HitBlood, "Hit/Body"); }},
    {Stock::SmallBlast,      "SmallBlast",       6, [](Object& it) { ShapeBlast(it.Add<Dynamics::Explosion>()); }},
    {Stock::LargeBlast,      "LargeBlast",       6,
                             [](Object& it) { ShapeBlast(it.Add<Dynamics::Explosion>(), BlastSize::Large); }},
    {Stock::Debris,          "Debris",          16, BuildDebris},
    {Stock::Fire,            "Fire",             4, BuildFire},
    {Stock::Dust,            "Dust",             2, [](Object& it) { BuildEffect(it, Effect::Dust); }},
    {Stock::Mortar,          "Mortar",           3, [](Object& it) { ShapeMortar(it.Add<Mortar>()); }},
    {Stock::MortarShell,     "MortarShell",      3, BuildMortarShell},
    {Stock::MortarRing,      "MortarRing",       3, ShapeMortarRing},
};
// clang-format on

} // namespace

// The templates are stored by the position of their row, not by the value of the id, so the table
// may be in another order than the enum. For FoeTracer, the second row, the difference of the
// addresses gives 1. This works only as long as NeedRow returns a reference into Rows and not to a
// copy.
Object& TemplateOf(Stock id) {
    static Ref<Object> made[std::size(Rows)];
    const Row& row = NeedRow(Rows, id, "template");
    Ref<Object>& one = made[&row - Rows];
    if (!one) one = &Templates::Make([&] { row.build(Object::Make(row.name)); });
    return *one;
}

// After this, TemplateOf only looks templates up. A new row gets its pool here without further
// changes.
CacheGroup& MakePools() {
    return Object::Make("Pools").Add<CacheGroup>([](CacheGroup& group) {
        for (const Row& row : Rows) group.Add(TemplateOf(row.id), row.poolSize);
    });
}

// Keeps an EventManager that a builder has added before. CacheBehavior is added without such a
// check, so call this once for each object.
void MakePoolable(Object& object) {
    if (!object.Find<EventManager>()) object.Add<EventManager>();
    object.Add<CacheBehavior>();
}

void MakePoolable(Object& object, float lifeTime) {
    MakePoolable(object);
    object.Add<CacheLifeTime>().lifeTime = lifeTime;
}

} // namespace Olvex::Content::Arsenal
