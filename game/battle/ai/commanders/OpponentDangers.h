// Decides when a computer-led commander has to leave his cover, and when he has to duck.
#pragma once

#include "game/battle/ai/commanders/OpponentStay.h"
#include "game/battle/ai/commanders/OpponentStrategy.h"

namespace Olvex::Framework {
class HitEventArgs;
}

namespace Olvex::Game {

class OpponentFire;
class UnitActor;

class OpponentDangers {
public:
    using TravelMode = OpponentStrategy::CoverTravelMode;

    explicit OpponentDangers(SmartCommander& commander) : commander_(&commander), stay_(commander) {}

    OpponentStay& stay() { return stay_; }

    bool MustLeave(const OpponentFire& fire, TravelMode mode);
    bool MustDuck(const OpponentFire& fire, TravelMode mode); // also before he leaves: he gets down first
    bool mayRise() const;
    bool isPlayerDangerous() const { return !playerWatch_.isOver(); }

    void Remember(const Framework::HitEventArgs& hit);
    // Whether he reacts to a hit that has just landed. If so, he ignores those of the next seconds.
    bool GetHit(const OpponentFire& fire);
    void IgnorePlayersFire(); // for checkHuntersInterval

private:
    bool IsTimeToMove(TravelMode mode);
    bool DodgesPlayersLock();
    bool isUnderThreat() const;
    bool isHunted() const;
    bool isInPlayersBlast() const;
    bool fearsHeadShot() const;
    bool DucksFromPlayersFire();
    const UnitActor* huntingSniper() const;

    Engine::Ref<SmartCommander> commander_;
    OpponentStay stay_;
    bool hasDuckedToLeave_ = false;
    Framework::TimeWatch playerWatch_;  // since the player aimed at him
    Framework::TimeWatch hitWatch_;     // while it runs, he ignores further hits
    Framework::TimeWatch headHitWatch_; // since a hit on his head
    Framework::TimeWatch snipedWatch_;  // since a hit by the player's special weapon
    Framework::TimeWatch grenadeCheckWatch_;
    Framework::TimeWatch checkHuntersWatch_;
};

} // namespace Olvex::Game
