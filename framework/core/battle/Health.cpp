/*
 * Turns hits into lost armour and health, and lost health into death. HandleHit passes living
 * targets to TakeHit, which calls OnDamage at once or leaves the hit to LateStep. OnDamage lets
 * the armour absorb its share, then calls setCurrentHealth, which starts the death at 0, either
 * directly or through a delay that FrameStep watches. OnDie raises the event, and HandleDie
 * completes the state.
 */
#include "framework/core/battle/Health.h"

#include "engine/objects/Object.h"
#include "engine/physics/Collider.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/DamageModifier.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework {

using Engine::Vector3;

namespace {

using Templates = std::vector<Engine::Ref<Engine::Object>>;

int DrawIndex(const Templates& templates) {
    const Engine::Random::ForShow chance;
    return templates.empty() ? -1 : Engine::Random::Range(0, static_cast<int>(templates.size()));
}

void Spawn(const Templates& templates, int index, const Vector3& position, const Vector3& direction) {
    // The index may come from an override of the Select methods, so it is checked here; -1 spawns
    // nothing.
    if (index < 0 || static_cast<size_t>(index) >= templates.size()) return;
    const Engine::Ref<Engine::Object>& chosen = templates[static_cast<size_t>(index)];
    if (chosen) CacheManager::Spawn(chosen.get(), position, Engine::Quaternion::LookRotation(direction));
}

} // namespace

void Health::Created() {
    DynamicBehaviour::Created();
    // Comes first because std::clamp needs an upper bound that isn't below the lower one.
    maxHealth = std::max(maxHealth, 0.0f);
    initialHealth = std::clamp(initialHealth, 0.0f, maxHealth);
    ResetParams();
    // Set directly, so the starting value raises no healthChange and can't start a death.
    currentHealth_ = initialHealth;
}

void Health::HookEvents() {
    DynamicBehaviour::HookEvents();
    if (!events()) return;
    events()->hit.Add(this, &Health::HandleHit);
    events()->cached.Add(this, &Health::HandleCached);
    events()->die.Add(this, &Health::HandleDie);
}

// ---- Health and armour ----

void Health::setCurrentHealth(float health) {
    // The lower limit is applied last, so it wins if minHealth_ is above maxHealth.
    health = std::max(std::min(health, maxHealth), minHealth_);
    if (health == currentHealth_) return;
    // The field changes before the event is raised, so listeners read the new value. A fall from
    // 100 to 70 gives a delta of 30; healing gives a negative one.
    OnHealthChange(std::exchange(currentHealth_, health) - health);
    if (currentHealth_ != 0 || isDead_) return;
    if (dieDelay > 0) {
        // The delay runs out in FrameStep, so the component has to be enabled for it.
        setEnabled(true);
        dieDelayWatch_.Begin(dieDelay);
    } else {
        OnDie();
    }
}

void Health::setKevlar(float kevlar) {
    kevlar = std::max(kevlar, 0.0f);
    if (kevlar != kevlar_) OnKevlarChange(std::exchange(kevlar_, kevlar) - kevlar);
}

void Health::OnHealthChange(float delta) { healthChange(*this, {delta}); }

void Health::OnKevlarChange(float delta) { kevlarChange(*this, {delta}); }

// With an initial health of 100, 0.25 adds 25, up to maxHealth. This doesn't clear isDead_; Reset
// does.
void Health::Refill(float percent) { setCurrentHealth(currentHealth_ + initialHealth * percent); }

void Health::Reset(float percent) {
    ResetParams();
    setCurrentHealth(initialHealth * percent);
}

// The new limit is stored before the refill, which it caps: Reset(150, 200) gives 150 even if
// maxHealth was 100.
void Health::Reset(float initial, float max) {
    maxHealth = max;
    initialHealth = initial;
    Reset(1);
}

void Health::ResetParams() {
    if (isDead_) setEnabled(true); // the component was disabled at death
    isDead_ = false;
    deadTime_ = 0;
    dieDelayWatch_.End();
    hitCount_ = 0;
    lastHit_.reset();
    singleDamageTag_ = true;
    pendingHit_ = nullptr;
    pendingDamage_ = 0;
}

void Health::HandleCached(EventManager::Sender, const CacheEventArgs&) { Reset(1); }

// ---- Hits ----

void Health::HandleHit(EventManager::Sender, HitEventArgs& hit) {
    // Hits during the delay before death aren't counted either, since health is already 0. Their
    // particles are still shown.
    if (!isDead_ && currentHealth_ > 0) TakeHit(hit);
    if (hit.causeParticle) ShowHit(hit);
}

void Health::TakeHit(HitEventArgs& hit) {
    // Has to run before lastHit_ is replaced. Once two tags differ, the result stays false until
    // ResetParams. A previous hit without a tag isn't compared.
    if (singleDamageTag_ && lastHit_ && !lastHit_->tag.empty()) singleDamageTag_ = lastHit_->tag == hit.tag;
    ++hitCount_;
    lastHit_ = hit;
    if (invincible || hit.damage() <= 0) return;

    const float amount = hit.damage() * (modifier ? modifier->GetFactor(hit) : 1);
    if (!hit.IntersectWith(perFrameDamage)) {
        OnDamage(hit.point, amount, hit);
    } else if (amount > pendingDamage_) {
        pendingDamage_ = amount;
        pendingHit_ = hit.Clone();
    }
}

void Health::LateStep() {
    if (!*pendingHit_) return;
    // Hit and amount are both taken out before OnDamage, so a hit that a listener causes meanwhile
    // starts afresh and isn't lost.
    const std::unique_ptr<HitEventArgs> hit = std::move(*pendingHit_);
    OnDamage(hit->point, std::exchange(pendingDamage_, 0.0f), *hit);
}

void Health::OnDamage(const Vector3& point, float amount, HitEventArgs& hit) {
    if (amount <= 0) return;
    if (kevlar_ > 0) {
        // Example: 50 damage to the head with 10 armour. The armour's share is 20 and direct is
        // 30; rest is -10, which setKevlar turns into 0. The missing 10 goes to the health, so
        // amount becomes 40.
        const float direct = (1 - GetKevlarPercent(hit.bone)) * amount;
        const float rest = kevlar_ - (amount - direct);
        setKevlar(rest);
        amount = direct + std::max(-rest, 0.0f);
    }
    setCurrentHealth(currentHealth_ - amount);
    // Raised after the health has changed, so the target may already be dead when listeners run.
    // The amount may exceed the health that was left.
    damage(point, amount, hit);
}

float Health::GetKevlarPercent(HitBone bone) const {
    switch (bone) {
        case HitBone::Head:
            return 0.4f;
        case HitBone::Neck:
            return 0.5f;
        default:
            return 1;
    }
}

void Health::ShowHit(const HitEventArgs& hit) {
    Spawn(hitParticles, SelectHitParticleToSpawn(hit), hit.point, inverseHit ? -hit.normal : hit.normal);
    if (!hit.causedCollider) return;
    const Engine::Ref<Engine::Collider>& struck = hit.affectedCollider ? hit.affectedCollider : hit.causedCollider;
    // Uses the collider's bounds rather than its exact shape, so the decal starts from the nearest
    // point of those bounds.
    const Vector3 surface = struck->bounds().Nearest(hit.point);
    Spawn(decals, SelectDecalToSpawn(hit), surface + hit.normal * decalOffset, hit.normal);
}

int Health::SelectHitParticleToSpawn(const HitEventArgs&) const { return DrawIndex(hitParticles); }

int Health::SelectDecalToSpawn(const HitEventArgs&) const { return DrawIndex(decals); }

// ---- Death ----

void Health::Kill() {
    // Without this, the next line would stop at minHealth_. The limit stays 0 afterwards.
    setMinHealth(0);
    setCurrentHealth(0);
}

void Health::FrameStep() {
    // A delay that runs out during a pause takes effect in the first step after it.
    if (Global::isGamePaused || !dieDelayWatch_.isEnabledAndOver()) return;
    dieDelayWatch_.End();
    OnDie();
}

void Health::OnDie() {
    isDead_ = true;
    setEnabled(false);
    if (events()) events()->RaiseDie(this);
}

void Health::HandleDie(EventManager::Sender) {
    // The event may also be raised by something other than OnDie. Setting the flag first keeps
    // setCurrentHealth from starting a second death.
    isDead_ = true;
    setCurrentHealth(0);
    deadTime_ = Engine::Time::now();
}

} // namespace Olvex::Framework
