/*
 * Readies the player's commander and passes his fate on to the rest of the battle. Started lets
 * the base class place him, then sets the pace of his behaviour tree, his side, his health and his
 * smartFactor. Hits and death go through the base class first and are then raised as game events.
 * He listens to the deaths on both sides as well, which is how the survivor becomes invincible.
 */
#include "game/battle/actors/commanders/PlayerController.h"

#include "framework/core/battle/Health.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "game/battle/actors/commanders/SmartestRank.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/PlayerEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float ReactionTime = 0.01f; // seconds between two updates of his behaviour tree

// The catalogue sets the commander's health for missions of the usual length. In longer ones he gets more.
float HealthInMission() {
    constexpr float UsualDuration = 120;
    const auto& mission = BattleManager::dailyMission;
    if (BattleManager::gameMode != GameMode::SoloDaily || !mission) return 1;
    // Missions shorter than usual count as 1, so they never lower his health.
    const float length = std::max(static_cast<float>(mission->duration()) / UsualDuration, 1.0f);
    const Engine::Curve& byRank =
        PlayerEntity::instance()->healthInMission.at(static_cast<size_t>(mission->battleType()));
    // The exponent lets health grow more slowly than duration: 240 seconds give a length of 2 and
    // a factor of about 1.68, which the curve's value for his rank then multiplies.
    return std::pow(length, 0.75f) * byRank.at(static_cast<float>(GameDatabase::instance()->rank()));
}

float FullHealth() {
    const float health = PlayerEntity::instance()->playerHealth() * HealthInMission();
    const PowerBand& band = SaveGame::profile().healthPW();
    // The percentage comes on top: 200 health with 10 percent gives 220.
    return band.enable() ? health + health * static_cast<float>(band.percent()) / 100 : health;
}

} // namespace

const UserData& PlayerController::data() const { return *SaveGame::profile().player(); }

Cover* PlayerController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    if (!start) return nullptr;
    // In a cooperative mission the device that isn't the server takes the friend's cover; in all
    // other cases it is the player's.
    const bool isGuest = BattleManager::gameMode == GameMode::CoopDaily && !BattleManager::isServer();
    return (isGuest ? start->playerFriend : start->player).get();
}

void PlayerController::Started() {
    HumanControllerBase::Started();
    // The cast yields null for a behaviour of another kind, which then keeps its own interval.
    if (auto* tree = dynamic_cast<AI::BehaviorTree*>(walker().behavior().get())) {
        tree->updateTimeInterval = ReactionTime;
    }
    JoinSide(true);
    const float full = FullHealth();
    health()->Reset(full, full);
    // Rank 30 gives 0.5; from rank 60 on it stays 1.
    smartFactor = std::clamp(static_cast<float>(GameDatabase::instance()->rank()) / SmartestRank, 0.0f, 1.0f);
}

void PlayerController::HookEvents() {
    HumanControllerBase::HookEvents();
    GameEvents::opponentKilled.Add(this, &PlayerController::OnOpponentKilled);
    GameEvents::playerKilled.Add(this, &PlayerController::OnPlayerKilled);
}

void PlayerController::HandleDie(EventManager::Sender sender) {
    HumanControllerBase::HandleDie(sender);
    GameEvents::RaisePlayerKilled(*this);
}

void PlayerController::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    HumanControllerBase::HandleHit(sender, hit);
    // Asked after the base class has dealt with the hit, so a commander who is dead by then raises
    // no hit event.
    if (!isDead()) GameEvents::RaisePlayerHit(*this);
}

// The first death decides the battle, so the survivor can't die any more.
void PlayerController::OnOpponentKilled(OpponentController&) { health()->invincible = true; }

void PlayerController::OnPlayerKilled(PlayerController&) {
    // HandleDie raises this event for his own death too, so the check leaves the dead commander's
    // health alone.
    if (!isDead()) health()->invincible = true;
}

} // namespace Olvex::Game
