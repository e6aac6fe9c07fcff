/*
 * Two components work together to put a health bar over an actor. The spawner waits until its
 * actor has started, checks the options, copies the prefab and binds the copy with SetHealth. From
 * then on the bar refills on changes of health or kevlar and moves after its reference in
 * LateStep. SetHealth must be called before the first LateStep, because Follow destroys a bar that
 * has no health or no reference.
 */
#include "game/hud/health/ActorHealthHud.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Camera.h"
#include "framework/core/battle/Health.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/health/KevlarBars.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Health;

namespace {

constexpr Color OwnColor{0, 0.62f, 0, 1};
constexpr Color FoeColor{0.62f, 0, 0, 1};

// A BuddyController may have the type of a commander, so the class is checked as well: he follows
// the same option as the units of his side, while a real commander is refused.
bool GetsBar(const Actor& actor) {
    const bool isBuddy = dynamic_cast<const BuddyController*>(&actor) != nullptr;
    switch (actor.actorType()) {
        case ActorType::Player:
            return isBuddy && GlobalSettings::myUnitsHB();
        case ActorType::Enemy:
            return isBuddy && GlobalSettings::opUnitsHB();
        case ActorType::PlayerFriend:
            return GlobalSettings::myUnitsHB();
        case ActorType::EnemyFriend:
            return GlobalSettings::opUnitsHB();
        case ActorType::None:
            break;
    }
    // Only an actor of type None gets here, and he gets a bar whatever the options say.
    return true;
}

} // namespace

// ---- The bar ----

void ActorHealthHud::SetHealth(Health& health, Object& reference, const Vector3& offset, const Color& color) {
    fill->setColor(color);
    border->setColor(color);
    health_ = &health;
    reference_ = &reference;
    offset_ = offset;
    // Kevlar changes lead to the same update, which also checks whether the unit is still alive
    // and active.
    health.healthChange.Add(this, &ActorHealthHud::OnChange);
    health.kevlarChange.Add(this, &ActorHealthHud::OnChange);
    if (kevlarBar) kevlarBar->SetHealth(health);
    UpdateFill();
    Follow();
}

void ActorHealthHud::Enabled() {
    StaticBehaviour::Enabled();
    // The bar may be enabled before SetHealth has been called. UpdateFill would then destroy it
    // for want of a health.
    if (health_) UpdateFill();
}

void ActorHealthHud::UpdateFill() {
    if (!health_ || !health_->object().active() || health_->currentHealth() == 0) return DestroySelf();
    fill->setFillAmount(HealthShare(*health_));
}

void ActorHealthHud::Follow() {
    if (!health_ || !reference_ || !BattleManager::battleEnable) return DestroySelf();
    // A unit that is inactive only because of a parent keeps its bar, which is merely hidden and
    // returns with it. UpdateFill destroys the bar if the unit's own object is inactive.
    background->setActive(health_->object().activeInTree());
    if (!background->active()) return;

    place().setPosition(reference_->place().position() + Vector3::Up * offset_.y);
    if (const Camera* camera = Camera::Main()) {
        const Vector3 view = camera->place().forward();
        // Without the height the bar stays upright while the camera looks down: a view of (0,
        // -0.6, 0.8) becomes (0, 0, 0.8).
        place().setForward({view.x, 0, view.z});
    }
}

// ---- Who gets one ----

// A unit that went back to its pool alive may still have a bar, perhaps in the colour of the other side.
void ActorHealthHudSpawner::Enabled() {
    if (*bar_) (*bar_)->DestroySelf();
    if (Hud::current) Start(Spawn());
}

// Waits at least one frame: an actor from a pool counts as started before his health is restored.
Routine ActorHealthHudSpawner::Spawn() {
    Ref<Actor> actor;
    do {
        co_await EndOfFrame();
        actor = Find<Actor>();
    } while (!actor || !actor->isStartInitialized());

    // Checked after the wait, since the battle may have ended in the meantime.
    if (!BattleManager::battleEnable || !GetsBar(*actor)) co_return;
    if (!prefab || !head) {
        Log::Warning("invalid data for ActorHealthHudSpawner component of '" + object().name + "'", this);
        co_return;
    }
    auto& bar = prefab->Copy().Need<ActorHealthHud>();
    *bar_ = &bar;
    // The colour goes by the object's tag, whereas GetsBar goes by the actor's type.
    bar.SetHealth(object().Need<Health>(), *head, offset, object().tag() == PlayerTag ? OwnColor : FoeColor);
    if (auto* unit = dynamic_cast<UnitActor*>(actor.get())) unit->setHealthHud(&bar);
}

} // namespace Olvex::Game
