// The slots of the menu's shooting range.
#pragma once

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/database/goals/tickets/Tickets.h"

namespace Olvex::Game {

class RewardGenerator;

// Each filled slot gives the next skirmish one target, and the skirmish empties all slots.
class Skirmishes : public Tickets, public Framework::Singleton<Skirmishes> {
public:
    int unlockRank = 5;
    int duration = 60;                         // minutes for each slot
    Price refillPrice{35, CurrencyType::Gold}; // for refilling all

    int maxCount() const override { return 5; }
    float timeLeftToNextSlot() const;   // seconds; 0 when no refill runs
    RewardGenerator* generator() const; // of the bonus for a skirmish with all targets; on the same object

    void Clear(); // empties the slots; the refill begins again

    void Created() override;
    void Started() override { Start(Open()); }

protected:
    std::string_view taskName() const override { return "Create Skirmish"; }
    int periodMinutes() const override { return duration; }
    Saved<int64_t>& nextTime() override;

private:
    Engine::Routine Open();

    Engine::Ref<RewardGenerator> generator_;
};

} // namespace Olvex::Game
