// The record of one hit.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "engine/math/Vector3.h"

namespace Engine {
class Collider;
class Object;
} // namespace Engine

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Framework {

// These are flags, so a hit can have several.
enum class HitType : int32_t { None = 0, Bullet = 1, Raycast = 2, Collision = 4, Explosion = 8, Flame = 16, Hit1 = 32 };

// These are flags, too.
enum class HitSource : int32_t {
    None = 0,
    Player = 1,
    Enemy = 2,
    PlayerFriend = 4,
    EnemyFriend = 8,
    Environment = 16,
    Custom1 = 32
};

enum class HitBone : int32_t {
    Hips,
    LeftUpperLeg,
    RightUpperLeg,
    LeftLowerLeg,
    RightLowerLeg,
    LeftFoot,
    RightFoot,
    Spine,
    Chest,
    Neck,
    Head,
    LeftShoulder,
    RightShoulder,
    LeftUpperArm,
    RightUpperArm,
    LeftLowerArm,
    RightLowerArm,
    LeftHand,
    RightHand,
    AnyBone = 99999999
};

enum class PainDegree : int32_t { None, Small, Medium, Large, Huge };

constexpr HitType operator|(HitType a, HitType b) { return HitType(int32_t(a) | int32_t(b)); }
constexpr HitType operator&(HitType a, HitType b) { return HitType(int32_t(a) & int32_t(b)); }
constexpr HitSource operator|(HitSource a, HitSource b) { return HitSource(int32_t(a) | int32_t(b)); }
constexpr HitSource operator&(HitSource a, HitSource b) { return HitSource(int32_t(a) & int32_t(b)); }

// Filled by whatever causes the hit: a bullet, an explosion, a flame, the battle timer or a message from the host.
class HitEventArgs {
public:
    HitEventArgs();
    HitEventArgs(Engine::Object* hitter, const Engine::Ref<Weapons::Weapon>& shooter, HitType hitType, HitSource source,
                 Engine::Collider* causedCollider);
    virtual ~HitEventArgs() = default;
    HitEventArgs(const HitEventArgs&) = default;
    HitEventArgs& operator=(const HitEventArgs&) = default;

    virtual void Copy(const HitEventArgs& other); // copies all but affectedCollider
    virtual void Reset();                         // resets all but affectedCollider
    // Handlers that keep a hit must keep a clone, as the sender reuses the original.
    virtual std::unique_ptr<HitEventArgs> Clone() const { return std::make_unique<HitEventArgs>(*this); }

    HitType hitType() const { return hitType_; }
    bool IntersectWith(HitType mask) const { return (hitType_ & mask) != HitType::None; }
    bool ContainsOf(HitType mask) const { return (hitType_ & mask) == mask; }
    bool ContainedIn(HitType mask) const { return (hitType_ & mask) == hitType_; }
    float damage() const { return damage_; }
    void setDamage(float damage) { damage_ = damage > 0 ? damage : 0; }
    float elapsedTime() const; // game seconds since the hit

    HitSource source = HitSource::None;
    Engine::Ref<Engine::Object> hitter; // for a bullet, the owner of the weapon
    Engine::Ref<Weapons::Weapon> shooter;
    Engine::Ref<Engine::Collider> causedCollider;   // the collider that struck
    Engine::Ref<Engine::Collider> affectedCollider; // the collider that was struck
    Engine::Ref<Engine::Tracked> userData;
    float time = 0; // game time of the hit
    HitBone bone = HitBone::AnyBone;
    std::string tag; // of the hitting object
    Engine::Vector3 point;
    Engine::Vector3 normal;
    PainDegree pain = PainDegree::None;
    bool causeParticle = false; // show hit particles and decals

private:
    HitType hitType_ = HitType::None;
    float damage_ = 0;
};

} // namespace Olvex::Framework
