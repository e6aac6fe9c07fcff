// The base class of commanders whom the computer can lead: how smart they are, and whom they fight.
#pragma once

#include <optional>
#include <vector>

#include "framework/core/values/MinMax.h"
#include "game/battle/ai/commanders/OtherCommander.h"

namespace Olvex::Game {

class OpponentSensor;
class UnitActor;

// This is all that the classes which decide for an OpponentController know of him. Nearly all his chances and delays
// depend on one number, his smart factor.
class SmartCommander : public OtherCommander {
public:
    enum class OppType : int32_t { Default, Invader, Buddy };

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
    Framework::MinMax waitInCover{0.5f, 2};     // from when he sets off until he may fire
    Framework::MinMax coverFireDelay{0.01f, 1}; // for which he looks at his target before he rises

    // ---- Who he is ----

    virtual OppType oppType() const { return OppType::Default; }
    bool isInvader() const { return oppType() == OppType::Invader; }
    virtual bool seeksCloseCombat() const { return false; }
    virtual float maxSmartFactor() const { return 1; }
    float smartFactor() const { return smartFactor_; } // 0 to 1; set at his start
    float inverseSmartFactor() const { return 1 - smartFactor_; }

    // ---- His place in the battle ----

    using OtherCommander::input;
    using OtherCommander::weapon;
    OpponentSensor& sensor() const { return *sensor_; }
    bool isInStartCover() const;
    HumanControllerBase* rival() const; // the other side's commander, or none
    bool isPickedByPlayer() const;
    bool isAimedAtByPlayer() const;
    bool IsOutflankedBy(const Actor* enemy) const; // whether the enemy stands behind the line of his cover

    // ---- His target ----

    Actor* target() const { return target_.get(); } // or none
    void setTarget(Actor* actor);                   // also picks the point to aim at, for the weapon in his hand
    UnitActor* targetUnit() const { return targetUnit_.get(); }            // of the target, or none
    WalkerLocomotion* targetWalker() const { return targetWalker_.get(); } // of the target, or none
    float distanceToTarget() const { return HorizontalDistanceTo(target()); }
    bool fireToKill() const { return fireToKill_; } // drawn for each target: he would rather kill it than duck
    static UnitActor* PickTarget(const std::vector<UnitActor*>& units); // who is about to fire, else anybody; or none

protected:
    void GetReferences() override;

    virtual float experience() const; // his share of the greatest smart factor; it may exceed 1
    void SettleSmartFactor();
    void AimAtTarget();

private:
    const ActorTarget* SelectActorTarget() const;

    Engine::Ref<OpponentSensor> sensor_;
    float smartFactor_ = 0.2f;

    Engine::Ref<Actor> target_;
    Engine::Ref<UnitActor> targetUnit_;
    Engine::Ref<WalkerLocomotion> targetWalker_;
    std::optional<ActorTarget> aimPoint_;
    bool fireToKill_ = false;
};

} // namespace Olvex::Game
