// The start of a computer-led commander's life, and how smart he is.
#include "game/battle/ai/commanders/OpponentController.h"

#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/TreePool.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentBTree.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/army/PlayerEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float SmartestRank = 60;

// If the player has upgraded nothing for days, every other opponent is smarter. Returns the share (0 to 1) of the gap
// between his smart factor and the highest one by which that grows.
float DrawAbsenceBoost() {
    const auto days =
        static_cast<float>((UniversalTime::now() - SaveGame::profile().lastUpdateActivityTime()).totalDays());
    return days > 2 && Engine::Random::value() < 0.5f ? std::min(days / 8, 1.0f) : 0;
}

} // namespace

const UserData& OpponentController::data() const { return Required(GameBoard::opponent()); }

Cover* OpponentController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    return start ? start->opponent.get() : nullptr;
}

// ---- The other commanders ----

HumanControllerBase* OpponentController::rival() const { return GameActorManager::CommanderOf(!playerSide()); }

bool OpponentController::isPickedByPlayer() const { return Hud::Get().selectedEnemy() == this; }

bool OpponentController::isAimedAtByPlayer() const {
    return !playerSide() && isPickedByPlayer() && Glance::IsAiming(GameActorManager::player());
}

float OpponentController::DistanceTo(const Engine::Vector3& point) const {
    return MathHelper::HorizontalDistance(place().position(), point);
}

// ---- A life ----

void OpponentController::GetReferences() {
    OtherCommander::GetReferences();
    sensor_ = Find<OpponentSensor>();
}

void OpponentController::HookEvents() {
    OtherCommander::HookEvents();
    GameEvents::incomingScoreStreak.Add(this, &OpponentController::OnBoxAnnounced);
    GameEvents::dropBox.Add(this, &OpponentController::OnBoxAnnounced);
}

void OpponentController::Started() {
    OtherCommander::Started();
    if (BattleManager::gameMode == GameMode::RankedBattle || isInvader()) {
        setBehavior(TreePool<OpponentBTree>::Create(*this));
    }
    FillHealth();
    SettleSmartFactor();
}

void OpponentController::FillHealth() {
    const float full = PlayerEntity::instance()->opponentHealth() * healthModifier();
    health()->Reset(full, full);
}

float OpponentController::experience() const {
    return static_cast<float>(data().rank()) / SmartestRank + SaveGame::profile().extraSmartFactor();
}

void OpponentController::SettleSmartFactor() {
    smartFactor_ = std::min(maxSmartFactor() * std::clamp(experience(), 0.0f, 1.0f), 1.0f);
    if (!isInvader() && !playerSide()) smartFactor_ += DrawAbsenceBoost() * inverseSmartFactor();
}

void OpponentController::FrameStep() {
    OtherCommander::FrameStep();
    if (!isFighting() || !behavior()) return;
    NoticeArrival();
    if (!isInvader() || InvasionManager::invaderEnable) behavior()->Update();
    AimAtTarget();
}

void OpponentController::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    OtherCommander::HandleHit(sender, hit);
    if (hit.damage() > 0) ++hitsWhileFiring_;
    if (hit.bone == HitBone::Head) {
        headHitWatch_.Begin(0.5f);
        const GameWeapon* special = Glance::WeaponOf(GameActorManager::player(), WeaponClassType::Special);
        if (!isInvader() && !playerSide() && special && hit.shooter.get() == special) {
            snipedWatch_.Begin(7 + 13 * smartFactor_);
        }
    }
    GameEvents::RaiseOpponentHit(*this);
}

void OpponentController::HandleDie(EventManager::Sender sender) {
    OtherCommander::HandleDie(sender);
    if (oppType() != OppType::Buddy) GameEvents::RaiseOpponentKilled(*this);
}

void OpponentController::Destroyed() {
    OtherCommander::Destroyed();
    setBehavior(nullptr);
}

} // namespace Olvex::Game
