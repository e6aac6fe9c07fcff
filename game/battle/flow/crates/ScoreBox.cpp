/*
 * Takes a crate from hanging on its drone, through its fall, to the landing that gives out its
 * bonus. Reboot holds the body still; HandleDie copies the bonus, detaches the crate and lets it
 * drop; ContactBegan ends the fall, raises the score streak event with the winner that Getter
 * names, and removes the crate. isFalling_ ties these steps together, so contacts before the crate
 * is shot down have no effect. In a battle of two devices the relay shares the crate's health and
 * tells the guest who hit it on the host.
 */
#include "game/battle/flow/crates/ScoreBox.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Contact.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

using namespace Framework;

bool ScoreBox::isPlayer() const { return IsTaggedPlayer(object()); }

void ScoreBox::setDrone(ScoreBoxDrone* drone) { drone_ = drone; }

float ScoreBox::distanceToPlayer() const { return HorizontalDistanceTo(ActorManager::mainPlayer()); }

// While the crate hangs, it moves as its drone does; once dead it falls by itself and the drone's
// speed no longer applies.
Engine::Vector3 ScoreBox::velocity() const { return drone_ && !isDead() ? drone_->velocity() : Actor::velocity(); }

void ScoreBox::Reboot() {
    Actor::Reboot();
    setFalling(false);
    GameEvents::RaiseIncomingScoreStreak(isPlayer());
}

void ScoreBox::HandleDie(EventManager::Sender sender) {
    Actor::HandleDie(sender);
    if (drone_) bonus_ = drone_->bonus();
    // Detached before the body is released, so that the crate drops freely instead of following
    // its former parent.
    object().setParent(nullptr);
    setFalling(true);
}

void ScoreBox::setFalling(bool falling) {
    isFalling_ = falling;
    // A kinematic body ignores forces, so both switches must change together for the crate to hang
    // still or to fall.
    physicsBody()->setKinematic(!falling);
    physicsBody()->setGravity(falling);
}

void ScoreBox::ContactBegan(const Engine::Contact& contact) {
    if (!isFalling_ || !contact.other || !Layers::GroundAndCollision.Has(contact.other->object().layer())) return;
    // Cleared before anything is given out: a crate that touches ground and wall together would
    // otherwise pay its bonus twice.
    isFalling_ = false;
    if (isReported()) {
        GameEvents::RaiseScoreStreak(
            {isPlayer(), Getter(), bonus_.type, bonus_.value, place().position(), controllerId});
    }
    // A crate that the host hasn't reported still bursts and disappears here, only without a
    // bonus.
    CacheManager::Spawn(explosion.get(), place().position(), {});
    DestroySelf();
}

bool ScoreBox::isReported() const {
    // A hitter of 0 from the relay means that no report has come.
    return BattleManager::isServer() || !Relay::current || Relay::current->HitterOf(object()) != 0;
}

ActorType ScoreBox::Getter() const {
    const GameMode mode = BattleManager::gameMode;
    if (!BattleManager::isServer() && Relay::current) {
        // The host decides, or both could get it, or nobody. In a battle his own side is the guest's enemy.
        const auto onHost = static_cast<ActorType>(Relay::current->HitterOf(object()));
        const bool isHosts = onHost == ActorType::Player;
        // The two are opponents here, so whatever the host didn't win himself goes to the guest.
        if (mode == GameMode::FriendBattle) return isHosts ? ActorType::Enemy : ActorType::Player;
        // As partners the roles are mirrored: the host's Player is the guest's PlayerFriend and
        // the other way round, and anything else is the enemy's.
        if (isHosts) return ActorType::PlayerFriend;
        return onHost == ActorType::PlayerFriend ? ActorType::Player : ActorType::Enemy;
    }
    // The guest's shots may miss on the host. Then the crate falls by his report, and nobody has hit it here.
    const HitEventArgs* hit = health()->lastHit();
    // With a hit on record its source decides. Without one, the crate is the enemy's in a friend
    // battle, since the guest is the enemy there.
    if (hit ? !IsOfPlayerSide(hit->source) : mode == GameMode::FriendBattle) return ActorType::Enemy;
    const Actor* partner = mode == GameMode::CoopDaily ? GameActorManager::coopFriend() : nullptr;
    // The partner is null outside the cooperative mode, so the result is then Player. In that mode
    // a crate without a hit here goes to the partner.
    return partner && (!hit || FindHitter(hit) == partner) ? ActorType::PlayerFriend : ActorType::Player;
}

void ScoreBoxHealth::GetReferences() {
    Health::GetReferences();
    if (BattleManager::isMultiplayer() && Relay::current) Relay::current->ShareHealth(object());
}

void ScoreBoxHealth::OnDamage(const Engine::Vector3& point, float amount, HitEventArgs& hit) {
    if (BattleManager::isServer() || hit.source == HitSource::Player) Health::OnDamage(point, amount, hit);
}

} // namespace Olvex::Game
