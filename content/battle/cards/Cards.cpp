#include "content/battle/cards/Cards.h"

#include "content/Templates.h"
#include "content/arsenal/Blasts.h"
#include "content/arsenal/Bullets.h"
#include "content/battle/cards/Signs.h"
#include "content/battle/weapons/Guns.h"
#include "content/models/Materials.h"
#include "content/models/machines/BattleProps.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "engine/physics/CapsuleCollider.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/bullets/RaycastBullet.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"

namespace Olvex::Content {

using namespace Engine;

using Arsenal::Stock;
using Framework::HitBone;

namespace {

constexpr const char* ClusterGrenade = "Cards/ClusterGrenade";

// A shell flies as long as its sound lasts. This sound is so short that each shell lands before the next one is fired,
// and the last one before the airstrike kills all units that are left.
void BuildMortar(Object& object) {
    auto& mortar = object.Add<Framework::Weapons::Mortar>();
    Arsenal::ShapeMortar(mortar);
    mortar.incomingSounds = Sounds::TakesOf("Flight/Bomb");
    mortar.bulletDistance = 16;
}

void BuildClusterGrenade(Object& object) {
    auto& grenade = object.Add<Game::GrenadeBullet>();
    Arsenal::ShapeGrenade(grenade, MeshOf(Projectile::ClusterGrenade));
    grenade.dieOnCollision = false;
}

// The thrower itself is invisible; only its grenades are seen.
void BuildGrenadeThrower(Object& object) {
    object.MakeChild("Muzzle");
    auto& weapon = object.Add<Game::GrenadeWeapon>();
    weapon.fuseTime = {0.4f, 0.7f};
    Guns::AddGrenades(weapon, Templates::at(ClusterGrenade)).curveParams.torque = 2;
    Sounds::OfWeapon launcher;
    launcher.shots = Sounds::TakesOf("Shot/Launcher");
    launcher.AddTo(object);
}

void BuildExplosiveRound(Object& object) {
    auto& round = object.Add<Framework::Weapons::RaycastBullet>();
    Arsenal::ShapeTracer(round, true);
    Show(object.MakeChild("Model"), MeshOf(Projectile::ExplosiveRound));
    round.explosions = {&Arsenal::TemplateOf(Stock::SmallBlast)};
    round.explosionPos = &object;
    round.explosionOffset = -0.15f; // in front of the surface that it hit, which would otherwise shield everybody
    round.trail = &Arsenal::TemplateOf(Stock::GrenadeTrail);
    round.trailPosition = &object;
}

Object& PointAt(Object& figure, const char* name, float height) {
    Object& point = figure.MakeChild(name);
    point.place().setLocalPosition(Vector3::Up * height);
    return point;
}

// A straw figure that no shot destroys. It has a Health only because nobody aims at a target without one.
void BuildDecoy(Object& figure) {
    BattleProps::Add(figure, BattleProp::Decoy);
    auto& trunk = figure.Add<CapsuleCollider>();
    trunk.setRadius(0.28f);
    trunk.setHeight(1.8f);
    trunk.setCenter(Vector3::Up * 0.9f);

    figure.Add<Framework::EventManager>();
    auto& health = figure.Add<Framework::Health>();
    health.invincible = true;
    health.hitParticles = {&Arsenal::TemplateOf(Stock::HitWood)};
    figure.Add<Game::DecoyActor>().targets = {{.target = &PointAt(figure, "Chest", 1.2f), .bone = HitBone::Chest},
                                              {.target = &PointAt(figure, "Head", 1.56f), .bone = HitBone::Head}};
}

} // namespace

void Cards::Register() {
    RegisterTemplate(Mortar, BuildMortar);
    RegisterTemplate(ClusterGrenade, BuildClusterGrenade);
    RegisterTemplate(GrenadeThrower, BuildGrenadeThrower);
    RegisterTemplate(ExplosiveRound, BuildExplosiveRound);
    RegisterTemplate(Decoy, BuildDecoy);
    Signs::Register();
}

void Cards::AddPools(Framework::CacheGroup& group) {
    for (const char* name : {Mortar, ClusterGrenade, ExplosiveRound}) group.Add(Templates::at(name), 1);
}

} // namespace Olvex::Content
