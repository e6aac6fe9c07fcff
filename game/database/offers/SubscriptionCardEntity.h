// A subscription that shortens all waiting times.
#pragma once

#include "engine/base/Event.h"
#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

// The subscription has no timer: each check compares its end with the server's time. Its effect on upgrades is set
// again whenever the open screens look again.
class SubscriptionCardEntity : public Entity, public Framework::Singleton<SubscriptionCardEntity> {
public:
    static constexpr int Days = 30; // of one purchase

    int upgradeSpeed = 20; // percent off the time of upgrades
    int dogtagSpeed = 50;  // percent off the time for refilling dogtags
    int price = 0;         // in real money

    static inline Engine::Event<> refresh; // its effects have been set again

    static bool isTimeEnable(); // the subscription has not ended
    static bool isWorkEnable(); // its effects last one day longer
    bool isAutoRenewing() const { return false; }

    // The earliest date if it was never bought. At most 33 days ahead, as far as the clock can be trusted.
    Engine::DateTime endTime() const;
    void setEndTime(const Engine::DateTime& time);
    void RestoreEndTime(int64_t stored); // used only if it is later than the present end

    // The whole days that another purchase would add. Fewer than `Days` if the end would then lie too far ahead.
    int daysToGain() const;
    bool hasRoom() const { return daysToGain() >= Days - 1; } // another purchase would lose less than a day

    bool isBought() const;
    void setBought(bool bought);

    void Bought(bool force = false); // extends it by `Days`
    void Cancel() {}
    void Check() { UpdateParameters(); }
    void UpdateParameters(); // sets how long upgrades take if they begin from now on

    void Created() override;
};

} // namespace Olvex::Game
