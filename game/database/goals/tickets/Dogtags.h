// The tickets for ranked battles and for invasions.
#pragma once

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/database/goals/tickets/Tickets.h"

namespace Olvex::Game {

// What both kinds have in common. A subscription card makes them come faster.
class DogtagCounter : public Tickets {
public:
    int duration() const; // minutes for each tag

    void Use();           // one, if there is one
    void AddFree();       // one, unless the counter is full
    void Load(int count); // of a record that is adopted

    float TimeLeftToNextTag(); // seconds; 0 when full. Once the counter is open, it starts a refill that is missing
    void GoEnd();              // leaves ten seconds of a refill that can be shortened

    void Started() override { Start(Open()); }

protected:
    virtual int fullDuration() const = 0; // without a subscription card

    std::string_view taskName() const override { return "Create Dogtag"; }
    int periodMinutes() const override { return duration(); }
    void OnRefilled(Task& task) override;

private:
    Engine::Routine Open();

    bool initialized_ = false;
    bool isMadeUpFor_ = false; // the opening has added what the restored task has missed
};

// One for each ranked battle.
class Dogtags : public DogtagCounter, public Framework::Singleton<Dogtags> {
public:
    int vipCount = 7;     // the maximum of a VIP
    int defaultCount = 5; // and of all others
    int priceCount = 27;  // gold for all at once

    int maxCount() const override;
    Price refillPrice() const { return {priceCount, CurrencyType::Gold}; }

    void Created() override;

protected:
    int fullDuration() const override { return 10; }
    Saved<int64_t>& nextTime() const override;
};

// One for each attack on an invader of the player's squad.
class InvasionDogtags : public DogtagCounter, public Framework::Singleton<InvasionDogtags> {
public:
    static constexpr int Duration = 120; // minutes

    Price refillPrice{27, CurrencyType::Gold}; // for all at once

    int maxCount() const override { return 3; }

    void Created() override;

protected:
    int fullDuration() const override { return Duration; }
    Saved<int64_t>& nextTime() const override;
};

} // namespace Olvex::Game
