// A membership that shortens all waiting.
#pragma once

#include "engine/base/Event.h"
#include "engine/time/DateTime.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

// It has no timer: whoever asks compares its end with the server's clock.
class SubscriptionCardEntity : public Entity, public Framework::Singleton<SubscriptionCardEntity> {
public:
    static constexpr int Days = 30; // of one purchase

    int upgradeSpeed = 20; // percent off the time of upgrades
    int dogtagSpeed = 50;  // and off that of refilling dogtags
    int price = 0;         // in real money

    static inline Engine::Event<> refresh; // its effect has been worked out anew

    static bool isTimeEnable(); // it has not ended
    static bool isWorkEnable(); // it works for one more day
    bool isAutoRenewing() const { return false; }

    // The earliest date when it was never bought. No more than 33 days ahead, as far as the clock can be trusted.
    Engine::DateTime endTime() const;
    void setEndTime(const Engine::DateTime& time);
    void RestoreEndTime(int64_t stored); // if that is later

    bool isBought() const;
    void setBought(bool bought);

    void Bought(bool force = false); // so many more days
    void Cancel() {}
    void Check() { UpdateParameters(); }
    void UpdateParameters(); // sets how long upgrades take that begin from now on

    void Created() override;
};

} // namespace Olvex::Game
