/*
 * Draws a commander's length of stay, his pause before firing and the dangers he avoids, once for
 * each new cover, and restarts the stay while he runs.
 */
#include "game/battle/ai/commanders/OpponentStay.h"

#include "engine/time/Random.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/commanders/SmartCommander.h"

namespace Olvex::Game {

using Engine::Random;

namespace {

constexpr float Breath = 3; // seconds

}

// While the commander runs, the times of his stay and of his rest begin again.
void OpponentStay::Update() {
    const WalkerLocomotion& walker = commander_->walker();
    if (walker.isGoingToCover()) {
        Prolong();
        breathWatch_.Begin(Breath);
    }
    Cover* cover = walker.currentCover();
    // Without this test each frame would draw everything below afresh, and the stay would never
    // run out.
    if (cover == cover_.get() || !walker.bodyState().isInCover) return;
    cover_ = cover;
    hasStayedOn_ = false;

    avoidsRpg_ = Random::value() < commander_->rpgAvoidance.Lerp(commander_->smartFactor());
    avoidsGrenade_ = Random::value() < commander_->grenadeAvoidance.Lerp(commander_->smartFactor());
    avoidsHit_ = Random::value() < commander_->hitAvoidance.Lerp(commander_->smartFactor());
    pauseWatch_.Begin(commander_->waitInCover.Random());
    const float longest = commander_->coverInterval.Lerp(commander_->inverseSmartFactor());
    // If longest is 10, he stays for 8 to 10 seconds.
    watch_.Begin(Random::Range(0.8f * longest, longest));
}

bool OpponentStay::StayOn() {
    // The first call finds false and sets the flag. Until a new cover clears it, later calls
    // change nothing and return false.
    if (std::exchange(hasStayedOn_, true)) return false;
    Prolong();
    return true;
}

} // namespace Olvex::Game
