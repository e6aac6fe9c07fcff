#include "game/net/relay/ClientHealth.h"

#include "game/battle/actors/Actor.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/relay/ClientManager.h"

namespace Olvex::Game {

using namespace Framework;

void ClientHealth::Created() {
    health_ = &object().Need<Health>();
    if (!BattleManager::isMultiplayer()) return;
    health_->healthChange.Add(this, &ClientHealth::OnHealthChange);
    if (BattleManager::isServer()) object().Need<EventManager>().die.Add(this, &ClientHealth::OnDie);
}

// In its next life it is another one, and the low health of this one must not kill it.
void ClientHealth::Disabled() {
    serverHealth_ = Unreported;
    hitter = 0;
    applyWatch_.End();
}

void ClientHealth::SetHealth(float serverHealth) {
    serverHealth_ = serverHealth;
    applyWatch_.Begin(ServerHealthDelay);
}

void ClientHealth::FrameStep() {
    if (!applyWatch_.isEnabledAndOver()) return;
    applyWatch_.End();
    serverHealth_ = std::min(health_->currentHealth(), serverHealth_);
    ignoreHealthChange_ = true;
    health_->setCurrentHealth(serverHealth_);
    ignoreHealthChange_ = false;
}

// ---- Reports ----

const Actor* ClientHealth::SharedActor() const {
    if (!ClientManager::instance() || !running()) return nullptr;
    for (const Actor* actor : object().FindAll<Actor>()) {
        if (actor->controllerId != 0 && actor->isRegistered()) return actor;
    }
    return nullptr;
}

void ClientHealth::OnHealthChange(Health& health, const HealthChangeEventArgs&) {
    const Actor* actor = ignoreHealthChange_ ? nullptr : SharedActor();
    if (!actor) return;
    ClientManager::instance()->HealthChanged(actor->controllerId, health.currentHealth());
    applyWatch_.Begin(ServerHealthDelay);
}

void ClientHealth::OnDie(EventManager::Sender) {
    const Actor* actor = SharedActor();
    if (!actor) return;
    const HitEventArgs* hit = health_->lastHit();
    const bool byHost = hit ? IsOfPlayerSide(hit->source) : actor->actorType() != ActorType::Player;
    ClientManager::instance()->UnitKilled(actor->controllerId, byHost ? ByHost : ByOtherSide);
}

} // namespace Olvex::Game
