/*
 * Carries out an explosion at the moment its object is enabled. SetOff spawns a copy, hands it the
 * cause through Config and then activates it, which leads through Enabled to ApplyExplosion. That
 * gathers the colliders in reach and passes them one by one to Affect, which checks tags, layers
 * and cover, raises a hit and pushes the body. The cause stays in the fields until the pool takes
 * the object back and HandleCached clears it.
 */
#include "framework/gameplay/explosions/Explosion.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

namespace {

// Disables colliders for as long as this object exists.
class OutOfTheWay {
public:
    explicit OutOfTheWay(const std::vector<Ref<Collider>>& colliders) {
        for (const Ref<Collider>& collider : colliders) {
            // Colliders that are already off stay out of the list; otherwise the destructor would
            // switch them on.
            if (!collider || !collider->enabled()) continue;
            collider->setEnabled(false);
            switchedOff_.push_back(collider.get());
        }
    }
    ~OutOfTheWay() {
        for (Collider* collider : switchedOff_) collider->setEnabled(true);
    }

private:
    std::vector<Collider*> switchedOff_;
};

} // namespace

void Explosion::GetReferences() {
    StaticBehaviour::GetReferences();
    defaultParams_ = Find<ExplosionParams>();
    if (!defaultParams_) throw MissingComponent("Explosion needs a ExplosionParams component");
}

void Explosion::HookEvents() {
    StaticBehaviour::HookEvents();
    if (events()) events()->cached.Add(this, &Explosion::HandleCached);
}

void Explosion::Enabled() {
    StaticBehaviour::Enabled();
    ApplyExplosion();
}

// ---- The cause ----

Object& Explosion::SetOff(Object& templateObject, const Vector3& position, const Quaternion& rotation,
                          const ExplosionCause& cause) {
    Object& spawned = *CacheManager::Spawn(&templateObject, position, rotation, "", false);
    if (auto* explosion = spawned.Find<Explosion>()) {
        // The cause must be set before setActive, because activation runs the explosion, which
        // reads these values.
        explosion->Config(cause.hitter, cause.shooter, cause.source, cause.tag, cause.params);
        explosion->userData = cause.userData;
    }
    spawned.setActive(true);
    return spawned;
}

void Explosion::Config(Object* newHitter, Weapons::Weapon* newShooter, HitSource newSource, std::string_view tag,
                       ExplosionParams* params) {
    // Recorded on the first call only. Otherwise a second call would save the source and tag of an
    // earlier cause as the explosion's own.
    if (!ownSide_) ownSide_ = {source, object().tag()};
    hitter = newHitter;
    shooter = newShooter;
    source = newSource;
    if (!tag.empty()) object().setTag(tag);
    givenParams_ = params;
}

// Without this, a reused copy that is spawned without a call of Config would still carry the
// previous cause and its settings.
void Explosion::HandleCached(EventManager::Sender, const CacheEventArgs&) {
    givenParams_ = nullptr;
    hitter = nullptr;
    shooter = nullptr;
    userData = nullptr;
    if (!ownSide_) return;
    source = ownSide_->source;
    object().setTag(ownSide_->tag);
}

ExplosionParams& Explosion::params() const {
    if (!givenParams_ && !defaultParams_) throw NullReference("ExceptionParams is null");
    return givenParams_ ? *givenParams_ : *defaultParams_;
}

// ---- The explosion ----

void Explosion::ApplyExplosion() {
    ExplosionParams& numbers = params();
    // Disabled colliders are found neither by the query below nor by the lines cast in IsShielded.
    // The destructor switches them on again when the function ends, even through an exception.
    const OutOfTheWay own(selfColliders);
    numbers.radius = Reach;
    numbers.falloffThickness = Reach - FullStrength;
    const Vector3 center = place().position() + offset;
    for (Collider* collider : Physics::FindInSphere(center, numbers.radius, numbers.affectedLayer)) {
        Affect(*collider, center);
    }
}

// Runs once for each collider, so an object with two colliders in reach can get two hits, each
// with the strength for its own distance.
void Explosion::Affect(Collider& collider, const Vector3& center) {
    const ExplosionParams& numbers = params();
    const Object& other = collider.object();
    // An earlier hit may have returned the object to its pool, where it must not be hit again.
    if (!other.activeInTree() || !IsAffectedByExplosion(other.tag(), other.layer())) return;
    const Box bounds = collider.bounds();
    const Vector3 point = bounds.Nearest(center);
    const float distance = Vector3::Distance(center, point);
    if (distance > numbers.radius || IsShielded(collider, center, point)) return;

    const Vector3 inwards = (center - point).normalized();
    // Full strength up to 1 metre, then linear down to 0 at 2 metres. At 1.5 metres it is 1 - (1.5
    // - 1) / 1 = 0.5.
    const float strength = 1 - Math::Clamp01((distance - FullStrength) / numbers.falloffThickness);
    if (auto* struck = other.Find<EventManager>()) {
        HitEventArgs hit(hitter ? hitter.get() : &object(), shooter, HitType::Explosion, source, nullptr);
        hit.setDamage(strength * numbers.damage);
        hit.tag = object().tag();
        hit.affectedCollider = &collider;
        hit.point = center;
        hit.normal = inwards;
        hit.userData = userData;
        hit.pain = GetPainDegree(strength);
        struck->RaiseHit(this, hit);
    }
    Body* body = other.Find<Body>();
    if (body && body->running() && numbers.force > 0 && IsUsedForForce(other.tag())) {
        // If the centre lies inside the bounds, it is its own nearest point and `inwards` is zero.
        // The push then goes towards the middle of the bounds.
        const Vector3 outwards = inwards != Vector3::Zero ? -inwards : (bounds.center - center).normalized();
        body->AddForceAt(outwards * (strength * numbers.force), point, numbers.forceMode);
    }
}

// The line ends on the collider's bounds, so it may hit the collider itself. That doesn't count.
bool Explosion::IsShielded(const Collider& collider, const Vector3& center, const Vector3& point) const {
    if (!params().raycast || !IsUsedForRaycast(collider.object().tag())) return false;
    const std::optional<RayHit> between = Physics::CastLine(center, point, params().blockLayer, Triggers::Ignored);
    return between && between->collider != &collider;
}

PainDegree Explosion::GetPainDegree(float strength) const {
    // A strength equal to a limit gets the lower degree: 0.5, at 1.5 metres, is Medium, while 0.6,
    // at 1.4 metres, is Large.
    if (strength > 0.75f) return PainDegree::Huge;
    if (strength > 0.5f) return PainDegree::Large;
    return strength > 0.25f ? PainDegree::Medium : PainDegree::Small;
}

bool Explosion::IsAffectedByExplosion(std::string_view tag, int layer) const {
    return !IsTagExist(tag, params().ignoreExplosion) && params().affectedLayer.Has(layer);
}

bool Explosion::IsUsedForRaycast(std::string_view tag) const { return !IsTagExist(tag, params().ignoreRaycast); }

bool Explosion::IsUsedForForce(std::string_view tag) const { return !IsTagExist(tag, params().ignoreForce); }

bool Explosion::IsTagExist(std::string_view tag, const std::vector<std::string>& tags) {
    // Tags must match exactly, including case; an empty list excludes nothing.
    return std::ranges::find(tags, tag) != tags.end();
}

} // namespace Olvex::Framework::Dynamics
