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
    bool MustDuck(const OpponentFire& fire, TravelMode mode); // also in order to leave
    bool mayRise() const;
    bool isPlayerDangerous() const { return !playerWatch_.isOver(); }

    void Remember(const Framework::HitEventArgs& hit);
    bool GetHit(const OpponentFire& fire); // whether he reacts to a hit that has just landed; he ignores the next ones
    void IgnorePlayersFire();              // until the next check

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
