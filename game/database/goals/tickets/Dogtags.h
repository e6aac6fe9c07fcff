// Dogtags: tickets for ranked battles and for invasions.
#pragma once

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/database/goals/tickets/Tickets.h"

namespace Olvex::Game {

// The base class of both kinds. A subscription card makes the tags come back faster.
class DogtagCounter : public Tickets {
public:
    int duration() const; // minutes for each tag

    void Use();           // takes one tag, if there is one
    void AddFree();       // adds one, unless the counter is full
    void Load(int count); // sets the count from a loaded record

    float TimeLeftToNextTag(); // seconds; 0 if full. Also starts a missing refill, once Open has ended
    void GoEnd();              // shortens the refill to ten seconds, if it can be shortened

    void Started() override { Start(Open()); }

protected:
    virtual int fullDuration() const = 0; // minutes for each tag without a subscription card

    std::string_view taskName() const override { return "Create Dogtag"; }
    int periodMinutes() const override { return duration(); }
    void OnRefilled(Task& task) override;

private:
    Engine::Routine Open();
    void MakeUp(); // adds the tags that came due while the game was closed, once in a run

    bool initialized_ = false;
};

// Tickets for ranked battles.
class Dogtags : public DogtagCounter, public Framework::Singleton<Dogtags> {
public:
    int vipCount = 7;     // the maximum for a VIP
    int defaultCount = 5; // the maximum for all others
    int priceCount = 27;  // gold for refilling all

    int maxCount() const override;
    Price refillPrice() const { return {priceCount, CurrencyType::Gold}; }

    void Created() override;

protected:
    int fullDuration() const override { return 10; }
    Saved<int64_t>& nextTime() override;
};

// Tickets for attacks on an invader of the player's squad.
class InvasionDogtags : public DogtagCounter, public Framework::Singleton<InvasionDogtags> {
public:
    static constexpr int Duration = 120; // minutes

    Price refillPrice{27, CurrencyType::Gold}; // for refilling all

    int maxCount() const override { return 3; }

    void Created() override;

protected:
    int fullDuration() const override { return Duration; }
    Saved<int64_t>& nextTime() override;
};

} // namespace Olvex::Game
