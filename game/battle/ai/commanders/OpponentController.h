// The commander of the other side. Unless another player leads him, the computer does.
#pragma once

#include <optional>
#include <vector>

#include "framework/core/TimeWatch.h"
#include "framework/core/values/MinMax.h"
#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/ai/commanders/OtherCommander.h"

namespace Olvex::Framework::AI {
class Action;
}

namespace Olvex::Game {

class GrenadeBullet;
class OpponentSensor;
class UnitActor;
enum class UnitCategory : int32_t;

// Like a player, the commander only gives orders to his WalkerInput; OpponentBTree has the order in which he decides.
// Nearly all his chances and delays depend on one number, his smart factor. In a battle between friends he decides
// nothing: the other device's messages lead him. Needs an OpponentSensor on the same object.
class OpponentController : public OtherCommander {
public:
    using Result = Framework::AI::BehaviorResult;

    enum class OppType : int32_t { Default, Invader, Buddy };

    enum class StrategyType : int32_t {
        AttackPlayerDistance, // "player": the commander whom he fights
        AttackPlayerNear,
        AttackRushers,
        AttackExplosives, // the units that are worth an explosive
        AttackShooters,
        AttackDefenders,
        Revenge // on the unit that has just hit him
    };

    enum class CoverTravelMode : int32_t { Backward, Near, Forward };

    // Chances (0 to 1). The smartest commander has the maximum.
    Framework::MinMax rpgAvoidance{0.1f, 0.9f};     // that he avoids launchers and snipers while he is in a cover
    Framework::MinMax grenadeAvoidance{0.3f, 0.9f}; // that he avoids grenades there
    Framework::MinMax hitAvoidance{0.2f, 0.75f};    // that he leaves it after a hit
    Framework::MinMax headShotFactor{0.3f, 0.95f};  // that he aims at the head
    Framework::MinMax smartFire{0.2f, 1};           // that he waits for his target to show itself

    // Seconds. The smartest commander has the minimum.
    Framework::MinMax coverInterval{8, 16};          // longest stay in a cover
    Framework::MinMax shootScoreBoxDelay{1, 3};      // from the announcement of a score box until he shoots at it
    Framework::MinMax revengeInterval{3, 8};         // from one revenge to the next
    Framework::MinMax checkHuntersInterval{0.5f, 3}; // between two checks whether the player has picked him

    // Seconds, drawn at random within the range.
    Framework::MinMax waitInCover{0.5f, 2};     // from his arrival until he may fire
    Framework::MinMax coverFireDelay{0.01f, 1}; // for which he looks at his target before he rises

    // ---- Who he is ----

    virtual OppType oppType() const { return OppType::Default; }
    bool isInvader() const { return oppType() == OppType::Invader; }
    ActorType actorType() const override { return ActorType::Enemy; }
    const UserData& data() const override;
    Cover* startCover() const override;
    virtual float healthModifier() const { return 1; }
    virtual float maxSmartFactor() const { return 1; }
    float smartFactor() const { return smartFactor_; } // 0 to 1; set at his start

    // ---- What he is up to ----

    StrategyType strategy() const { return strategy_; }
    CoverTravelMode coverTravelMode() const { return coverTravelMode_; }
    Actor* target() const { return target_.get(); } // or none
    void setTarget(Actor* actor);                   // also picks the point to aim at, for the weapon in his hand

    // ---- For his tree ----

    virtual Result ThinkStrategy(); // once a second at most; always fails, so that the tree goes on to its next node

    virtual bool NeedChangeCover();
    virtual bool NeedGetCover(); // whether he has to duck
    virtual Result SelectCover();
    virtual Result WaitUntileCoverChanged();
    virtual Result StayInCover() { return Result::Success; }

    virtual bool NoAmmo() const;
    virtual bool NeedReload() const;
    virtual Result ReloadWeapon(bool begin);
    virtual Result SelectWeapon(bool begin);

    virtual Result SelectTarget(bool begin);

    virtual bool NeedFireTarget() const;
    virtual Result LookTargetInCover(Framework::AI::Action& sender, bool begin);
    virtual Result AimUp(bool begin) { return Aim(true, begin); }
    virtual Result Fire(bool begin);
    virtual Result AimDown(bool begin) { return Aim(false, begin); }

    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HookEvents() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleHit(Framework::EventManager::Sender sender, Framework::HitEventArgs& hit) override;

    virtual void FillHealth();
    virtual float experience() const; // his share of the greatest smart factor; it may exceed 1
    virtual bool seeksCloseCombat() const { return false; }

private:
    // OpponentController.cpp
    void SettleSmartFactor();
    float inverseSmartFactor() const { return 1 - smartFactor_; }
    HumanControllerBase* rival() const; // the other side's commander, or none
    bool isPickedByPlayer() const;
    bool isAimedAtByPlayer() const;
    float DistanceTo(const Engine::Vector3& point) const; // horizontal
    float distanceToTarget() const { return HorizontalDistanceTo(target()); }

    // OpponentStrategy.cpp
    std::optional<StrategyType> FindUrgentStrategy() const;
    bool TakeRevenge();
    std::optional<StrategyType> DrawStrategy() const;
    void Adopt(StrategyType chosen);

    // OpponentDangers.cpp
    bool DodgesPlayersLock();
    GrenadeBullet* FindGrenadeAtFeet() const; // or none
    bool IsOutflankedBy(const Actor* enemy) const;
    bool isUnderThreat() const;
    bool isHunted() const;
    bool isInPlayersBlast() const;
    bool fearsHeadShot() const;
    bool DucksFromPlayersFire();
    bool GetHit(); // whether he reacts to a hit that has just landed; after that he ignores hits for a while
    const UnitActor* huntingSniper() const;

    // OpponentCovers.cpp
    void NoticeArrival();
    bool isInStartCover() const;
    Result FleeFrom(const GrenadeBullet& grenade, const Cover& current);
    bool LiesOnHisWay(const Cover& cover, const Cover& current) const;

    // OpponentWeapons.cpp
    bool WaitsForReload(bool begin);
    WeaponClassType ChooseWeapon();
    bool mustUseHandgun() const;
    std::optional<WeaponClassType> ChooseForStrategy(const GameWeapon& special, const GameWeapon& explosive) const;
    std::optional<WeaponClassType> ChooseAgainstUnit(const GameWeapon& special, const GameWeapon& explosive) const;

    // OpponentTargets.cpp
    void OnBoxAnnounced(bool player);
    Actor* FindScoreBox();
    bool isTargetAScoreBox() const;
    Actor* FindTargetOfStrategy();
    Actor* FindLastShooter() const;
    Actor* FindOffender();
    UnitActor* PickTarget(UnitCategory wanted, UnitCategory otherwise) const;
    static UnitActor* PickTarget(const std::vector<UnitActor*>& units);
    const ActorTarget* SelectActorTarget() const;
    void AimAtTarget();

    // OpponentFire.cpp
    Result Aim(bool up, bool begin);
    bool isGoodMomentToRise() const;
    void BeginBurst();
    bool KeepsFiring();
    bool FiresToKill();
    bool IsHitWhileFire();
    bool isReadyToShoot() const;
    void PullTrigger();
    void Snipe();

    Engine::Ref<OpponentSensor> sensor_;
    float smartFactor_ = 0.2f;

    StrategyType strategy_ = StrategyType::AttackPlayerDistance;
    CoverTravelMode coverTravelMode_ = CoverTravelMode::Near;
    Framework::TimeWatch thinkWatch_;
    Framework::TimeWatch revengeWatch_;
    Framework::TimeWatch focusPlayerWatch_; // while it runs, he attacks the player before all others

    // For the cover that he has reached last.
    Engine::Ref<Cover> reachedCover_;
    bool avoidsRpg_ = false;
    bool avoidsGrenade_ = false;
    bool avoidsHit_ = false;
    Framework::TimeWatch waitInCoverWatch_;
    Framework::TimeWatch stayWatch_;
    Framework::TimeWatch breathWatch_; // since he last ran; while it runs, no unit makes him leave his cover
    bool forceChangeCover_ = false;    // he has ducked in order to leave

    Framework::TimeWatch hitWatch_;     // while it runs, he ignores further hits
    Framework::TimeWatch headHitWatch_; // since a hit on his head
    Framework::TimeWatch snipedWatch_;  // since a hit by the player's special weapon
    Framework::TimeWatch grenadeCheckWatch_;
    Framework::TimeWatch checkHuntersWatch_;

    Engine::Ref<Actor> target_;
    std::optional<ActorTarget> aimPoint_;
    Engine::Ref<UnitActor> targetUnit_;          // of the target, or none
    Engine::Ref<WalkerLocomotion> targetWalker_; // of the target, or none
    bool fireToKill_ = false;
    Framework::TimeWatch scoreBoxWatch_; // once it is over, he looks for a box

    Framework::TimeWatch reloadDelayWatch_;
    bool waitsForTarget_ = false; // until it shows itself
    Framework::TimeWatch patienceWatch_;
    Framework::TimeWatch burstWatch_;
    Framework::TimeWatch fireDelayWatch_;     // before the first shot of a burst
    Framework::TimeWatch stayUpWatch_;        // after a sniper's shot
    Framework::TimeWatch coveredTargetWatch_; // for which he waits for a target in cover; begun once in his life
    int hitsToBear_ = 0;                      // hits in this burst after which he ducks
    int hitsWhileFiring_ = 0;
};

} // namespace Olvex::Game
