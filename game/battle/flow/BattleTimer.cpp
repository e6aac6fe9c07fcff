#include "game/battle/flow/BattleTimer.h"

#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"
#include "game/database/GameDatabase.h"

namespace Olvex::Game {

using Framework::UniversalTime;

void BattleTimer::Created() {
    instance_ = this;
    duration_ = GameDatabase::instance()->battleDuration * 60;
    ResetTime();
}

int BattleTimer::timePassed() const {
    return Engine::Round::TowardsZero((UniversalTime::now() - startTime_).totalSeconds());
}

int BattleTimer::timeLeft() const { return std::max(duration_ - timePassed(), 0); }

void BattleTimer::ResetTime() { startTime_ = UniversalTime::now(); }

} // namespace Olvex::Game
