/*
 * Assembles what a weapon shows when it fires: flash, cartridge cases, kick, shake, laser and
 * flame. Most builders add a framework component to the weapon, its muzzle or its model, tell it
 * which weapon to follow and scale its values by a size or strength. AddFlame works on a single
 * slot instead. It links the particles, a volume that does the damage, and a component that
 * shortens the particles' lives at walls.
 */
#include "content/arsenal/WeaponParts.h"

#include "content/arsenal/Layers.h"
#include "content/arsenal/Stock.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/effects/Lines.h"
#include "engine/math/Ray.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/weapons/WeaponDamageTrigger.h"
#include "framework/gameplay/weapons/WeaponFlame.h"
#include "framework/gameplay/weapons/aiming/WeaponLaser.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"
#include "framework/gameplay/weapons/effects/MuzzleStart.h"
#include "framework/gameplay/weapons/effects/ShakeOnFire.h"
#include "framework/gameplay/weapons/effects/WeaponKick.h"
#include "framework/gameplay/weapons/effects/WeaponShellParticle.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;

namespace Olvex::Content::Arsenal {

namespace {

// The length of the flame effect at size 1. A slot with a range of 14 gets it at 14 / 7 = 2 times
// that size.
constexpr float FlameModelLength = 7;

// Ends a flame's particles early where the scenery blocks it, since particles themselves collide with nothing.
class FlameStop : public Component {
public:
    struct Jet {
        Ref<ParticleSystem> system;
        ParticleSystem::Spread lifeTime; // if nothing is in the way
    };

    std::vector<Jet> jets;
    float length = 0;
    LayerMask layers;

    // Casts one ray along the flame in each frame and limits the lifetimes so that the fastest
    // particles just reach the wall. With lifetimes from 0.4 to 0.6 and a wall 0.5 seconds away,
    // they become 0.4 to 0.5; at 0.3 seconds, both ends become 0.3. It starts from the values kept
    // in the jet, not from the system's current ones, or the flame couldn't grow again once the
    // way is free.
    void FrameStep() override {
        const auto wall = Physics::CastRay({place().position(), place().forward()}, length, layers, Triggers::Ignored);
        for (const auto& [system, lifeTime] : jets) {
            const float longest = wall ? SecondsTo(*system, wall->distance) : lifeTime.max;
            system->lifeTime = {std::min(lifeTime.min, longest), std::min(lifeTime.max, longest)};
        }
    }

private:
    // Solves distance = speed / drag * (1 - e^(-drag * t)) for t, the path of a particle that drag
    // slows in proportion to its speed. With speed 10, drag 1 and a wall at 5, undragged and
    // speedLeft are both 0.5, and t is 0.69. If speedLeft is zero or less, the particle comes to
    // rest before the wall, and infinity leaves its lifetime unchanged. The logarithm would have
    // no valid result there. The system's greatest speed must not be zero.
    static float SecondsTo(const ParticleSystem& system, float distance) {
        const float undragged = distance / system.speed.max;
        if (system.drag <= 0) return undragged;
        const float speedLeft = 1 - undragged * system.drag;
        return speedLeft > 0 ? -std::log(speedLeft) / system.drag : Math::Infinity;
    }
};

WeaponDamageTrigger& AddFlameVolume(Object& flame, float length) {
    Object& volume = flame.MakeChild("Volume");
    // This layer's row in Layers.cpp pairs it with the bodies of both sides and not with scenery.
    volume.setLayer(Layer::FXColider);
    volume.setActive(false);
    // Kinematic, so that the volume follows the weapon and isn't moved by gravity or pushes.
    volume.Add<Body>().setKinematic(true);
    auto& shape = volume.Add<CapsuleCollider>();
    shape.setTrigger(true);
    shape.setAxis(2);
    shape.setRadius(0.6f);
    shape.setHeight(length);
    // A capsule extends both ways from its centre. Half the length forward, 3.5 for a length of 7,
    // puts its near end at the start of the flame.
    shape.setCenter({0, 0, length / 2});
    auto& trigger = volume.Add<WeaponDamageTrigger>();
    trigger.tags.clear();
    trigger.unlimite = true;
    return trigger;
}

} // namespace

// The flash's object must be active at first: its MuzzleEffect hides it in Created.
void AddFlash(Weapon& weapon, Object& muzzle, Flash kind, float size) {
    Object& object = muzzle.MakeChild("Flash");
    if (kind == Flash::Launch) {
        Effects::Add(object, Effect::MuzzleFlash, 2 * size);
        auto& start = object.Add<MuzzleStart>();
        start.weapon = &weapon;
        start.lifeTime = 0.1f;
        // One entry for each slot that the weapon has now, so add the slots before the flash.
        start.particle.assign(weapon.projectiles.size(), &TemplateOf(Stock::LaunchSmoke));
        return;
    }
    const Effect effect = kind == Flash::Rapid    ? Effect::RapidFlash
                          : kind == Flash::Cannon ? Effect::CannonFlash
                                                  : Effect::MuzzleFlash;
    Effects::Add(object, effect, size);
    auto& flash = object.Add<MuzzleFlash>();
    flash.weapon = &weapon;
    flash.lifeTime = kind == Flash::Cannon ? Effects::Duration(effect) : 0.06f;
    flash.continues = kind == Flash::Rapid;
}

// The port is a position relative to the weapon's object, not to its muzzle.
void AddShells(Weapon& weapon, const Vector3& port, Effect shells) {
    Object& object = Effects::Add(weapon.object(), shells);
    object.name = "Shells";
    object.place().setLocalPosition(port);
    object.Add<WeaponShellParticle>().weapon = &weapon;
}

void AddKick(Weapon& weapon, Object& model, float strength) {
    auto& fading = model.Add<Fading>();
    fading.startValue = 0;
    fading.fadeOutTime = 0.025f;
    fading.fadeInTime = 0.05f + 0.03f * strength;
    auto& kick = model.Add<WeaponKick>();
    kick.weapon = &weapon;
    // Backwards, as the barrel lies along z. A strength of 2 doubles the push to 0.05 and the tilt
    // to 3, while fadeInTime only grows from 0.08 to 0.11.
    kick.deltaPosition = {0, 0, -0.025f * strength};
    kick.rotationEnable = true;
    kick.deltaRotation = {-1.5f * strength, 0, 0};
}

void AddShake(Weapon& weapon, float strength) {
    // A reference into the component, so the lines below change its own settings. The duration has
    // a fixed part: 0.11 at strength 1, 0.17 at strength 3.
    CameraShakeParams& shake = weapon.object().Add<ShakeOnFire>().shake;
    shake.duration = 0.08f + 0.03f * strength;
    shake.frequency = 0.08f;
    shake.roll = 0.08f * strength;
    shake.range = 20;
    shake.directions = {Vector3(0, 0.006f, -0.02f) * strength};
}

void AddLaserSight(Weapon& weapon, const Vector3& muzzle, LayerMask layers) {
    Object& object = weapon.object();
    LineRenderer& line = Effects::AddLine(object, Effects::Line::Laser);
    // Both ends start at the muzzle, so the line has no length until the laser finds its target.
    line.setPoint(0, muzzle);
    line.setPoint(1, muzzle);
    const auto addDot = [](Model& m) { m.Lump({}, Vector3::One, 0xff3020, 0); };
    auto& laser = object.Add<WeaponLaser>();
    laser.laserPoint = &Show(object.MakeChild("Laser"), Model::Shared("Arsenal/Dot", addDot), Finish::Glowing).object();
    laser.laserPoint->setActive(false);
    laser.minPointScale = 0.04f;
    laser.maxPointScale = 0.4f;
    laser.range = 60;
    laser.layers = layers;
}

void AddFlame(WeaponProjectile& slot) {
    Object& object = Effects::Add(*slot.spawnPoint, Effect::Flame, slot.range / FlameModelLength);
    auto& flame = object.Add<WeaponFlame>();
    auto& stop = object.Add<FlameStop>();
    // Range and layers are copied here, so later changes to the slot don't reach the flame. Only
    // scenery is kept from the mask: bodies must not cut the flame short.
    stop.length = slot.range;
    stop.layers = slot.layerMask & Layer::Scenery;
    for (ParticleSystem* system : object.FindAll<ParticleSystem>()) {
        system->emitting = false;
        flame.emitters.push_back(system);
        // Takes the lifetimes before FlameStop first changes them.
        stop.jets.push_back({system, system->lifeTime});
    }
    slot.type = ProjectileType::Flame;
    slot.hitType = HitType::Flame;
    slot.flameParticle = &flame;
    slot.flameTrigger = &AddFlameVolume(object, slot.range);
    flame.activers = {&slot.flameTrigger->object()};
}

} // namespace Olvex::Content::Arsenal
