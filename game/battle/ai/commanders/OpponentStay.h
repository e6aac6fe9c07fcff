// A computer-led commander's stay in a cover: how long it lasts, and which dangers he avoids meanwhile.
#pragma once

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class Cover;
class SmartCommander;

class OpponentStay {
public:
    explicit OpponentStay(SmartCommander& commander) : commander_(&commander) {}

    void Update(); // to be called in each frame
    bool StayOn(); // begins his time here anew, but only once in each cover; else returns false
    void Prolong() { watch_.Begin(watch_.length()); } // begins his time here anew

    // Drawn anew for each cover, so that the player can't count on them.
    bool avoidsRpg() const { return avoidsRpg_; }
    bool avoidsGrenade() const { return avoidsGrenade_; }
    bool avoidsHit() const { return avoidsHit_; }

    bool mayFire() const { return pauseWatch_.isOver(); }
    bool mayRunFromUnits() const { return breathWatch_.isOver(); }
    float percent() const { return watch_.percent(); } // of his time there, 0 to 1
    bool isOver() const { return watch_.isOver(); }

private:
    Engine::Ref<SmartCommander> commander_;
    Engine::Ref<Cover> cover_; // the last one he set off for
    bool avoidsRpg_ = false;
    bool avoidsGrenade_ = false;
    bool avoidsHit_ = false;
    bool hasStayedOn_ = false;
    Framework::TimeWatch watch_;
    Framework::TimeWatch pauseWatch_;  // from when he sets off until he may fire
    Framework::TimeWatch breathWatch_; // since he last ran
};

} // namespace Olvex::Game
