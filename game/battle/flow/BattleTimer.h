// The clock of a battle.
#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

namespace Olvex::Game {

// It runs on the server's clock: neither slow motion nor a pause holds it up.
class BattleTimer : public Engine::Component {
public:
    static BattleTimer* instance() { return instance_.get(); } // of the loaded battle, or none

    // In whole seconds.
    int timePassed() const;
    int timeLeft() const; // 0 in overtime

    void ResetTime();

    void Created() override;

private:
    static inline Engine::Ref<BattleTimer> instance_;

    int duration_ = 0; // seconds
    Engine::DateTime startTime_;
};

} // namespace Olvex::Game
