/*
 * Runs a crate from Reboot, which starts its time and announces it, to its end: shot open or run
 * out of time. HandleDie blows it up and hands what is in it to the commander of its side through
 * Apply, which each kind of crate fills in. Without a last hit there is neither explosion nor
 * bonus here.
 */
#include "game/battle/actors/props/DropBox.h"

#include "engine/math/Round.h"
#include "framework/core/battle/Health.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/props/Bonus.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/WeaponCards.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

void ShowBonus(BonusType bonus, const Actor& receiver) {
    Hud::Get().ShowBonus(bonus, 0, receiver.actorType() == ActorType::Player);
}

} // namespace

bool DropBox::isPlayer() const { return IsTaggedPlayer(object()); }

float DropBox::distanceToPlayer() const { return HorizontalDistanceTo(ActorManager::mainPlayer()); }

void DropBox::Reboot() {
    Actor::Reboot();
    lifeWatch_.Begin(lifeTime);
    GameEvents::RaiseDropBox(isPlayer());
}

void DropBox::FrameStep() {
    if (!lifeWatch_.isEnabledAndOver()) return;
    // Ended first, so that the crate is destroyed for its age just once.
    lifeWatch_.End();
    DestroySelf();
}

void DropBox::HandleDie(EventManager::Sender sender) {
    Actor::HandleDie(sender);
    if (const HitEventArgs* hit = health()->lastHit()) {
        CacheManager::Spawn(explosion.get(), place().position(), {});
        Actor* owner = isPlayer() ? ActorManager::mainPlayer() : ActorManager::mainEnemy();
        if (owner && hit->source == CommanderSource(isPlayer())) Apply(*owner);
    }
    DestroySelf();
}

void AmmoDropBox::Apply(Actor& actor) {
    // AddAmmo gets whole percents: 0.25 becomes 25, and 0.125, which is 12.5, becomes 12.
    AmmoBox::AddAmmo(&actor, Engine::Round::HalfToEven<int>(percent * 100));
    ShowBonus(BonusType::Ammo, actor);
}

void HealthDropBox::Apply(Actor& actor) {
    if (!actor.isDead()) actor.health()->Refill(percent);
    ShowBonus(BonusType::Health, actor);
}

} // namespace Olvex::Game
