// Health that warcards add to new units, or take from them.
#pragma once

#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class UnitHealthModifier {
public:
    void SetNext(int percent);                // for the next unit, and those that come within 3 s of it
    void SetSuper(int percent, int duration); // for all that come within `duration` seconds; it never lowers health

    float Apply(float health); // called for a unit that comes now

private:
    int nextPercent_ = 0;
    int superPercent_ = 0;
    Framework::TimeWatch nextWatch_;
    Framework::TimeWatch superWatch_;
};

} // namespace Olvex::Game
