#include "game/net/relay/ClientHealth.h"

#include "framework/core/BusyFlag.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/database/army/PlayerEntity.h"
#include "game/net/relay/ClientManager.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float LastBreath = 0.01f; // the health of an actor who may not die yet
constexpr float MostBoosted = 2;    // times a commander's health at the last rank; no boost gives as much

bool IsCommander(const Actor& actor) { return dynamic_cast<const HumanControllerBase*>(&actor); }
bool IsGuest() { return BattleManager::isMultiplayer() && !BattleManager::isServer(); }

// Such a crate has a single winner, whom the other device heals, too. If each device healed only its own player, the
// lower one of two different healths would soon count for both players.
bool Heals(const ScoreBox& crate) {
    const BonusType bonus = crate.drone() ? crate.drone()->bonus().type : BonusType::Health;
    return bonus == BonusType::Health || bonus == BonusType::Kevlar;
}

} // namespace

void ClientHealth::Created() {
    health_ = &object().Need<Health>();
    if (!BattleManager::isMultiplayer()) return;
    health_->healthChange.Add(this, &ClientHealth::OnHealthChange);
    if (Find<PlayerController>()) Relay::startBattle.Add(this, &ClientHealth::Introduce);
    if (BattleManager::isServer()) object().Need<EventManager>().die.Add(this, &ClientHealth::OnDie);
}

void ClientHealth::Enabled() {
    if (IsGuest()) health_->setMinHealth(LastBreath);
}

// The actor has just got the full health of his level, which may be more than the template's. That is no healing.
void ClientHealth::Started() { unansweredHealing_ = 0; }

// A pooled unit is used again for another one, which must not die from the old values.
void ClientHealth::Disabled() {
    serverHealth_ = Unreported;
    hitter = 0;
    applyWatch_.End();
    unansweredHealing_ = 0;
    orphanWatch_.End();
}

// ---- Before the battle ----

// Each device computes the full health of both commanders, but only the player's own one knows all that counts: his
// soldier, his boost, and his rank. So it tells the other one.
void ClientHealth::Introduce() {
    if (const Actor* actor = SharedActor())
        ClientManager::instance()->HealthChanged(actor->controllerId, health_->currentHealth());
}

void ClientHealth::TakeFullHealth(float full) {
    if (Find<PlayerController>()) return;
    full = std::max(std::min(MostBoosted * PlayerEntity::instance()->maxHealth(), full), 1.0f);
    health_->Reset(full, full);
}

// ---- In the battle ----

void ClientHealth::SetHealth(float serverHealth) {
    if (BattleManager::isAhead()) return TakeFullHealth(serverHealth);
    if (serverHealth > serverHealth_) NoteHealing(serverHealth_ - serverHealth);
    serverHealth_ = serverHealth;
    const auto* commander = dynamic_cast<const HumanHealth*>(health_.get());
    const bool isDecidedThere = commander && commander->isDecidedElsewhere();
    applyWatch_.Begin(isDecidedThere ? 0 : ServerHealthDelay, true);
    orphanWatch_.End();
}

// Reports have no time stamp. If the other device sent its value before it knew of a healing, this value is too low by
// the amount healed.
void ClientHealth::NoteHealing(float health) {
    unansweredHealing_ += health;
    healingWatch_.Begin(Patience, true);
}

void ClientHealth::FrameStep() {
    if (healingWatch_.isEnabledAndOver()) {
        healingWatch_.End();
        unansweredHealing_ = 0;
        applyWatch_.Begin(0);
    }
    if (orphanWatch_.isEnabledAndOver()) {
        orphanWatch_.End();
        health_->Kill();
    }
    if (!applyWatch_.isEnabledAndOver()) return;
    applyWatch_.End();
    Settle();
}

// An invincible actor can't be killed by a report. After one commander has fallen, the other one must stay alive.
void ClientHealth::Settle() {
    const float there = serverHealth_ + std::max(unansweredHealing_, 0.0f);
    const float settled = std::min(health_->currentHealth(), health_->invincible ? std::max(there, LastBreath) : there);
    if (settled <= 0) {
        // A crate that falls only by the other player's report is his, even if it was grazed here.
        const auto* crate = health_->currentHealth() > 0 ? Find<ScoreBox>() : nullptr;
        if (crate && (!BattleManager::isDailyMission() || Heals(*crate))) health_->ResetParams();
        health_->setMinHealth(0);
        ReportFall();
    }
    const BusyFlag settling(ignoreHealthChange_);
    health_->setCurrentHealth(settled);
}

// ---- Reports ----

// Reports a commander's death before it ends the battle, so that the guest knows to whom the final hit belongs.
void ClientHealth::ReportFall() const {
    const Actor* actor = IsGuest() ? nullptr : SharedActor();
    if (actor && IsCommander(*actor)) ClientManager::instance()->HealthChanged(actor->controllerId, 0);
}

const Actor* ClientHealth::SharedActor() const {
    if (!ClientManager::instance() || !running()) return nullptr;
    for (const Actor* actor : object().FindAll<Actor>()) {
        if (actor->controllerId != 0 && actor->isRegistered()) return actor;
    }
    return nullptr;
}

void ClientHealth::OnHealthChange(Health& health, const HealthChangeEventArgs& change) {
    isBattleOn_ = BattleManager::battleEnable;
    const Actor* actor = ignoreHealthChange_ || BattleManager::isAhead() ? nullptr : SharedActor();
    if (!actor) return;
    if (change.deltaHealth < 0) NoteHealing(-change.deltaHealth);
    const bool isDying = IsGuest() && health.currentHealth() <= LastBreath;
    ClientManager::instance()->HealthChanged(actor->controllerId, isDying ? 0 : health.currentHealth());
    applyWatch_.Begin(ServerHealthDelay, true);
    // The unit may have died on the host before it appeared here, and then no report will come. For commanders there
    // always is one.
    if (isDying && !IsCommander(*actor)) orphanWatch_.Begin(Patience, true);
}

void ClientHealth::OnDie(EventManager::Sender) {
    const Actor* actor = SharedActor();
    // Kills after the end of the battle don't count, but this may be the one that has ended it.
    if (!actor || (!isBattleOn_ && !IsCommander(*actor))) return;
    const HitEventArgs* hit = health_->lastHit();
    if (const auto* crate = Find<ScoreBox>()) {
        // In a mission both may win it: the partner, too, if he has hit it (his device reports only his own hits), or
        // if it has fallen by a unit, which fights for both.
        const bool isPartners = serverHealth_ != Unreported || (hit && hit->source == HitSource::PlayerFriend);
        const bool isShared = BattleManager::isDailyMission() && isPartners;
        const uint8_t getter = isShared && !Heals(*crate) ? ByPartner : static_cast<uint8_t>(crate->Getter());
        return ClientManager::instance()->UnitKilled(actor->controllerId, getter);
    }
    const bool byHost = hit ? IsOfPlayerSide(hit->source) : actor->actorType() != ActorType::Player;
    ClientManager::instance()->UnitKilled(actor->controllerId, byHost ? ByHost : ByOtherSide);
}

} // namespace Olvex::Game
