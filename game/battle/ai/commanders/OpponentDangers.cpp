/*
 * Judges, call by call, whether a commander should run from his cover or get down behind it.
 * MustDuck asks MustLeave first and notes a yes in hasDuckedToLeave_, so that the next MustLeave
 * still lets him go once he is down. The watches carry memory between calls: they space out
 * checks, limit how often hits count and keep the player marked as dangerous for some seconds.
 * Several of these questions therefore change state when asked, and the order within a condition
 * matters. What he fears is drawn by stay_ for each cover, while the sensor tells which units aim
 * at him.
 */
#include "game/battle/ai/commanders/OpponentDangers.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentCovers.h"
#include "game/battle/ai/commanders/OpponentFire.h"
#include "game/battle/ai/commanders/OpponentSensor.h"
#include "game/battle/ai/commanders/SmartCommander.h"
#include "game/battle/flow/cards/TimedCards.h"

namespace Olvex::Game {

using namespace Framework;

namespace {

constexpr float BlastReach = 1.5f; // metres around the point at which the player aims a launcher
constexpr float RocketWarning = 2; // seconds before a soldier fires his RPG
constexpr float FreshHit = 0.2f;   // seconds

const GameWeapon* PlayersWeapon() { return Glance::WeaponOf(GameActorManager::player()); }

bool IsVehicleAboutToFire(const UnitActor& unit) {
    return unit.entity()->isVehicle && unit.isAboutFiring() && !unit.isDead();
}

} // namespace

// ---- Leaving ----

bool OpponentDangers::MustLeave(const OpponentFire& fire, TravelMode mode) {
    if (commander_->isInvader() && commander_->isInStartCover()) return true;
    // Read and cleared in one step, so a decision made by MustDuck holds for one call. It is spent
    // even if the freeze below then keeps him where he is.
    const bool hasDuckedToLeave = std::exchange(hasDuckedToLeave_, false);
    if (!commander_->playerSide() && Freeze::isOpponentFreezed()) return false;
    if (hasDuckedToLeave || DodgesPlayersLock()) return true;
    // Begun only after DodgesPlayersLock has looked at it, since that method considers a grenade
    // in the player's hand only while this watch is over. With an inverse factor of 0.5 the next
    // look comes after 7 seconds.
    if (grenadeCheckWatch_.isOver()) grenadeCheckWatch_.Begin(4 + 6 * commander_->inverseSmartFactor());
    if (stay_.avoidsGrenade() && commander_->sensor().GetGrenadeAtFeet()) return true;

    const BodyState& body = commander_->walker().bodyState();
    // GetHit stands first and uses up the hit even if the other tests fail, for instance while he
    // aims. In a stay of 10 seconds, hits drive him out only after the fourth second.
    if (GetHit(fire) && body.isInCover && !body.isAim && stay_.percent() > 0.4f) return true;
    if (commander_->IsOutflankedBy(commander_->rival()) || isUnderThreat()) return true;
    if (IsTimeToMove(mode)) return true;
    // A running commander picks no other target, so a dead one behind him must not keep him running.
    const Actor* target = commander_->target();
    return commander_->targetWalker() && Foes::IsAlive(target) && commander_->IsOutflankedBy(target);
}

// Running costs health. So a commander who avoids hits doesn't leave while the player aims at him, and stays on once if
// no cover suits his strategy better.
bool OpponentDangers::IsTimeToMove(TravelMode mode) {
    if (commander_->input().isAim() || !stay_.isOver()) return false;
    if (!stay_.avoidsHit()) return true;
    if (commander_->isAimedAtByPlayer()) return false;
    // StayOn is reached only if no cover leads on, because it spends the single extension. The
    // first time it returns true and he stays; when that time is over too, it returns false and he
    // leaves.
    return OpponentCovers::LeadOn(*commander_, mode) || !stay_.StayOn();
}

bool OpponentDangers::DodgesPlayersLock() {
    if (!stay_.avoidsRpg() || !commander_->isAimedAtByPlayer()) return false;
    const bool isLauncher = Glance::IsLauncher(PlayersWeapon());
    const bool isGrenade = Glance::Is(PlayersWeapon(), WeaponType::Grenade) && grenadeCheckWatch_.isOver();
    if (!isLauncher && !isGrenade) return false;

    // Marks the player as dangerous for 2 seconds even if the lock is still too weak to dodge.
    playerWatch_.Begin(2);
    // The lower his inverse factor, the weaker the lock that he notices. At 0.5 he dodges a
    // launcher above 0.55 and a grenade above 0.7.
    const MinMax noticedFrom = isLauncher ? MinMax{0.4f, 0.7f} : MinMax{0.5f, 0.9f};
    if (Hud::Get().lockPercent() <= noticedFrom.Lerp(commander_->inverseSmartFactor())) return false;
    if (isGrenade) Engine::Log::Plain("Grenade Avoided");
    return true;
}

bool OpponentDangers::isUnderThreat() const {
    if (commander_->playerSide() || !stay_.avoidsRpg() || !Foes::IsAlive(GameActorManager::player())) return false;
    // The player's blast counts at any time, whereas units make him run again only once he has his
    // breath back.
    return isInPlayersBlast() || (stay_.mayRunFromUnits() && isHunted());
}

// Whether a unit that is worth running from has locked on to him.
bool OpponentDangers::isHunted() const {
    if (commander_->sensor().GetHunter(IsVehicleAboutToFire)) return true;
    const UnitActor* rocketeer = commander_->sensor().GetHunter(&UnitActor::timeToFireRocket);
    // The test above only finds a unit that has a firing time at all. Here 1.5 seconds is a threat
    // and 2 is not.
    if (rocketeer && *rocketeer->timeToFireRocket() < RocketWarning) return true;

    const AI::BehaviorTreeState* state = commander_->behavior() ? commander_->behavior()->currentState() : nullptr;
    // A sniper drives him out only in this state of the behaviour tree. It is matched by name, so
    // renaming the state would silently switch this off.
    return state && state->name() == "GetCover" && huntingSniper() && stay_.mayFire();
}

// Whether the player aims a launcher at somebody next to him.
bool OpponentDangers::isInPlayersBlast() const {
    if (!Glance::IsLauncher(PlayersWeapon()) || commander_->isPickedByPlayer()) return false;
    const Engine::Vector3& aim = GameActorManager::player()->walker().input().target();
    // Height is left out, so an aim 1 metre beside him and 2 metres above him still counts.
    return MathHelper::HorizontalDistance(commander_->place().position(), aim) < BlastReach;
}

const UnitActor* OpponentDangers::huntingSniper() const { return commander_->sensor().GetHunter(&UnitActor::isSniper); }

// ---- Ducking ----

bool OpponentDangers::mayRise() const { return stay_.mayFire() && !(stay_.avoidsHit() && huntingSniper()); }

bool OpponentDangers::MustDuck(const OpponentFire& fire, TravelMode mode) {
    if (MustLeave(fire, mode)) {
        hasDuckedToLeave_ = true;
        return true;
    }
    // DucksFromPlayersFire comes last because asking it can restart its check watch.
    return fearsHeadShot() || (!commander_->isInvader() && !commander_->playerSide() && DucksFromPlayersFire());
}

bool OpponentDangers::fearsHeadShot() const {
    if (stay_.avoidsRpg()) {
        const UnitActor* sniper = huntingSniper();
        if (!headHitWatch_.isOver() || (sniper && sniper->isAboutFiring())) return true;
    }
    return !snipedWatch_.isOver() && commander_->isAimedAtByPlayer() &&
           Glance::Is(PlayersWeapon(), WeaponType::SniperRifle);
}

// The commander notices a launcher at once, and any other weapon only at his next check.
bool OpponentDangers::DucksFromPlayersFire() {
    if (commander_->isAimedAtByPlayer() && Glance::IsLauncher(PlayersWeapon())) return true;
    if (!checkHuntersWatch_.isOver()) return false;
    // Restarted before the outcome is known, so a check that finds nothing also costs him the
    // whole interval.
    IgnorePlayersFire();

    if (!commander_->isPickedByPlayer()) return false;
    if (PlayersWeapon() && PlayersWeapon()->isFiring()) return true;
    if (commander_->isAimedAtByPlayer()) playerWatch_.Begin(3);
    return false;
}

void OpponentDangers::IgnorePlayersFire() {
    checkHuntersWatch_.Begin(commander_->checkHuntersInterval.Lerp(commander_->inverseSmartFactor()));
}

// ---- Hits ----

void OpponentDangers::Remember(const HitEventArgs& hit) {
    if (hit.bone != HitBone::Head) return;
    headHitWatch_.Begin(0.5f);
    const GameWeapon* special = Glance::WeaponOf(GameActorManager::player(), WeaponClassType::Special);
    // The weapon is compared by identity, not by kind, so a head hit from somebody else starts
    // only the short watch above. Without the null test, a hit without a shooter would match a
    // player who has no special weapon.
    if (!commander_->isInvader() && !commander_->playerSide() && special && hit.shooter.get() == special) {
        // With a smart factor of 0.5 he stays wary for 13.5 seconds.
        snipedWatch_.Begin(7 + 13 * commander_->smartFactor());
    }
}

bool OpponentDangers::GetHit(const OpponentFire& fire) {
    if (!stay_.avoidsHit() || !hitWatch_.isOver() || fire.isSniping()) return false;
    const HitEventArgs* hit = commander_->health()->lastHit();
    if (!hit || hit->hitType() == HitType::None || hit->elapsedTime() >= FreshHit) return false;
    // Begun only when a hit is reported. Whichever caller asks first gets the hit, and later ones
    // are told no for 1 to 3 seconds.
    hitWatch_.Begin(Engine::Random::Range(1.0f, 3.0f));
    return true;
}

} // namespace Olvex::Game
