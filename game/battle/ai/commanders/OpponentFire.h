// Decides when a computer-led commander rises from his cover, and how long he fires.
#pragma once

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class SmartCommander;

// A burst ends early when it misses. The owner of this object also ends it when the commander is hit too often.
class OpponentFire {
public:
    explicit OpponentFire(SmartCommander& commander) : commander_(&commander) {}

    // ---- Rising ----

    float BeginLooking(); // returns the seconds for which he looks at his target at least
    bool isGoodMomentToRise() const;

    // ---- A burst, for a commander with a weapon ----

    void Begin();
    bool GoesOn();
    bool isReadyToShoot() const;
    void PullTrigger();
    void End();

    bool hasToGoOn() const { return hasToGoOn_; } // he fires on even if he is hit
    void CountHit() { ++hitsTaken_; }
    bool isHitTooOften() const { return hitsTaken_ > hitsToBear_; }

    bool isThrowing() const; // a grenade
    bool isSniping() const;  // he takes his time for a shot

private:
    bool FiresToKill();
    void Snipe();

    Engine::Ref<SmartCommander> commander_;
    bool waitsForTarget_ = false; // he rises only once his target shows itself
    Framework::TimeWatch patienceWatch_;
    Framework::TimeWatch burstWatch_;
    Framework::TimeWatch delayWatch_;         // before the first shot of a burst
    Framework::TimeWatch stayUpWatch_;        // after a sniper's shot
    Framework::TimeWatch coveredTargetWatch_; // for which he insists on a target in cover; begun once in his life
    bool hasToGoOn_ = false;
    int hitsToBear_ = 0; // hits in this burst after which he ducks
    int hitsTaken_ = 0;
};

} // namespace Olvex::Game
