/*
 * Carries out what the computer decides for a commander. FrameStep runs the tree, whose handlers
 * question the fields and write orders to the WalkerInput, while HandleHit feeds the fields with
 * what happens to him. Handlers such as ReloadWeapon and Aim give their order when `begin` is true
 * and return Running, then succeed at a later call.
 */
#include "game/battle/ai/commanders/OpponentController.h"

#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/ai/Action.h"
#include "game/battle/actors/TreePool.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentBTree.h"
#include "game/battle/ai/commanders/OpponentCovers.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/database/army/PlayerEntity.h"

namespace Olvex::Game {

using namespace Framework;
using enum AI::BehaviorResult;

namespace {

constexpr float RusherAlarm = 10; // metres within which a rusher matters more than being hit

}

const UserData& OpponentController::data() const { return Required(GameBoard::opponent()); }

Cover* OpponentController::startCover() const {
    const PlayerStart* start = PlayerStart::instance();
    return start ? start->opponent.get() : nullptr;
}

// ---- A life ----

void OpponentController::HookEvents() {
    SmartCommander::HookEvents();
    GameEvents::incomingScoreStreak.Add(this, &OpponentController::OnBoxAnnounced);
    GameEvents::dropBox.Add(this, &OpponentController::OnBoxAnnounced);
}

void OpponentController::Started() {
    SmartCommander::Started();
    // Without a tree, FrameStep returns before it decides or aims.
    if (BattleManager::gameMode == GameMode::RankedBattle || isInvader()) {
        setBehavior(TreePool<OpponentBTree>::Create(*this));
    }
    // Virtual: an invader fills in the health that is left to him.
    FillHealth();
    SettleSmartFactor();
}

void OpponentController::FillHealth() {
    // With 1000 for an opponent, a buddy's modifier of 0.3 gives 300.
    const float full = PlayerEntity::instance()->opponentHealth() * healthModifier();
    health()->Reset(full, full);
}

void OpponentController::FrameStep() {
    SmartCommander::FrameStep();
    if (!isFighting() || !behavior()) return;
    dangers_.stay().Update();
    // An invader's tree waits for invaderEnable, but his stay is updated and he aims even before
    // that.
    if (!isInvader() || InvasionManager::invaderEnable) behavior()->Update();
    AimAtTarget();
}

void OpponentController::HandleHit(EventManager::Sender sender, HitEventArgs& hit) {
    SmartCommander::HandleHit(sender, hit);
    // A hit without damage doesn't count against his fire, but is still remembered below.
    if (hit.damage() > 0) fire_.CountHit();
    dangers_.Remember(hit);
}

void OpponentController::HandleDie(EventManager::Sender sender) {
    SmartCommander::HandleDie(sender);
    // An invader's death is reported as an opponent's, a buddy's isn't.
    if (oppType() != OppType::Buddy) GameEvents::RaiseOpponentKilled(*this);
}

void OpponentController::Destroyed() {
    SmartCommander::Destroyed();
    setBehavior(nullptr);
}

// ---- In his cover ----

OpponentController::Result OpponentController::ThinkStrategy() {
    strategy_.Think(dangers_.isPlayerDangerous());
    return Failure;
}

OpponentController::Result OpponentController::SelectCover() {
    // ChooseNext dereferences the current cover, so this must be checked before it.
    if (!walker().currentCover()) return Failure;
    input().setWeaponLaser(false);
    // There are three answers: nothing fails without an order, null orders him to stay, and a
    // cover orders him to go there.
    const std::optional<Cover*> next = OpponentCovers::ChooseNext(*this, coverTravelMode());
    if (!next) return Failure;
    input().setChangeCover(*next);
    if (!*next) dangers_.stay().Prolong(); // else he would only go on trying to leave
    return Success;
}

// When he is told to go, his body still reports the old cover for a moment.
OpponentController::Result OpponentController::WaitUntileCoverChanged() {
    if (walker().changeCoverRequest() || walker().isGoingToCover()) return Running;
    return walker().bodyState().isInCover ? Success : Running;
}

// Having no weapon counts as having no ammunition, so that the tree selects one.
bool OpponentController::NoAmmo() const { return !weapon() || weapon()->selectedProjectile().totalAmmo() == 0; }

bool OpponentController::NeedReload() const {
    // A reload under way isn't ordered a second time, though the clip is still empty.
    return weapon() && !Glance::IsReloading(weapon()) && weapon()->selectedProjectile().clipAmmo() == 0;
}

OpponentController::Result OpponentController::ReloadWeapon(bool begin) {
    if (!begin) return Success;
    input().setReload(true);
    return Running;
}

// ---- Against a target ----

bool OpponentController::NeedFireTarget() const {
    // An invader, or a commander on the player's side, doesn't open fire until he has left his
    // first cover.
    if ((isInvader() || playerSide()) && isInStartCover()) return false;
    return dangers_.mayRise();
}

OpponentController::Result OpponentController::SelectWeapon(bool begin) {
    // Asked first, so that the selection doesn't change while he waits for a reload.
    if (weapons_.WaitsForReload(begin)) return Running;
    const WeaponClassType chosen = weapons_.Choose(strategy(), targets_.isShootingBox());
    // Falls back to Primary if he carries no weapon of the chosen class.
    input().setSelectedWeapon(Glance::WeaponOf(this, chosen) ? chosen : WeaponClassType::Primary);
    return Success;
}

OpponentController::Result OpponentController::SelectTarget(bool begin) {
    if (!begin) return Success;
    Actor* found = targets_.Find(strategy_);
    setTarget(found ? found : rival());
    return Running;
}

OpponentController::Result OpponentController::LookTargetInCover(AI::Action& sender, bool begin) {
    if (!begin) return fire_.isGoodMomentToRise() ? Success : Running;
    // The looking time is set anew at each start. After that he still waits for a good moment to
    // rise.
    sender.minDuration = fire_.BeginLooking();
    return Running;
}

OpponentController::Result OpponentController::Aim(bool up, bool begin) {
    // The aim is ordered at every call, the laser only at the first.
    input().setIsAim(up);
    if (!begin) return Success;
    input().setWeaponLaser(up);
    return Running;
}

OpponentController::Result OpponentController::Fire(bool begin) {
    // Checked at each call, since everything below relies on a weapon.
    if (!weapon()) return Failure;
    if (begin) {
        fire_.Begin();
        return Running;
    }
    // While he has to go on, hits aren't even asked about. Both ways out pass through End.
    if (!fire_.GoesOn() || (!fire_.hasToGoOn() && IsHitWhileFire())) {
        fire_.End();
        return Success;
    }
    if (fire_.isReadyToShoot()) {
        dangers_.IgnorePlayersFire(); // or he would often duck before his first shot
        fire_.PullTrigger();
    }
    return Running;
}

bool OpponentController::IsHitWhileFire() {
    // With a rusher as his target 8 metres away he keeps firing though he is hit; at 12 metres
    // hits can make him stop.
    const bool isRushed = targetUnit() && targetUnit()->IsOf(UnitCategory::Rusher) && distanceToTarget() < RusherAlarm;
    return !isRushed && dangers_.GetHit(fire_) && fire_.isHitTooOften();
}

} // namespace Olvex::Game
