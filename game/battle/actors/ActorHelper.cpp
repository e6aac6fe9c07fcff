/*
 * Chooses between neck and chest as the point to aim at, depending on chance and on the smartness
 * of the commander who fights the target.
 */
#include "game/battle/actors/ActorHelper.h"

#include "engine/time/Random.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/OpponentController.h"

namespace Olvex::Game {

using Framework::HitBone;

namespace {

// Without such a commander this is 0, so no chance from 0 up is low enough for the neck.
float SmartnessAgainst(ActorType target) {
    if (target == ActorType::EnemyFriend) {
        const PlayerController* player = GameActorManager::player();
        return player ? player->smartFactor : 0;
    }
    const OpponentController* opponent = target != ActorType::None ? GameActorManager::opponent() : nullptr;
    return opponent ? opponent->smartFactor() : 0;
}

} // namespace

const Actor::ActorTarget* ActorHelper::GetNeckButChest(const Actor& actor, float chance) {
    if (actor.actorType() != ActorType::Enemy) {
        if (chance < 0) chance = Engine::Random::Range(0.0f, 1.0f);
        const Actor::ActorTarget* neck = actor.GetTarget(HitBone::Neck);
        // A smartness of 0.8 gives a threshold of 0.6: a chance of 0.5 picks the neck, 0.7 the
        // chest.
        if (neck && chance < SmartnessAgainst(actor.actorType()) * 0.75f) return neck;
    }
    return actor.GetTargetOrAny(HitBone::Chest);
}

} // namespace Olvex::Game
