// A reward for each day on which the player comes back.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class WarcardEntity;
struct CardPack;

// The days form a cycle. The next one can be claimed 24 hours after the last; who stays away for more than 48 loses the
// cycle's last three days and begins anew when they come up.
class DailyRewards : public Engine::Component {
public:
    enum class DailyRewardType : int32_t {
        Cash,
        Gold,
        VIP,
        Warcard,
        HealthPower,
        DamagePower,
        ReloadPower,
        BronzePack,
        SilverPack,
        GoldPack
    };
    enum class DoubleType : int32_t { None, VIP, GooglePlay }; // only VIP doubles anything, and never a pack

    struct DailyReward {
        DailyRewardType type = DailyRewardType::Cash;
        DoubleType doubleType = DoubleType::None;
        int value1 = 0; // cash, gold, hours of VIP, or a band's percent
        int value2 = 0; // a band's hours
        Engine::Ref<WarcardEntity> warcard = {};

        // Fixed at creation.
        int day = 0;      // from 1
        int value1_2 = 0; // the first value, as it is granted
    };

    static DailyRewards* instance() { return instance_.get(); }

    static constexpr int DaysForTheFaithful = 3; // the cycle's last ones

    std::vector<DailyReward> rewards; // the cycle

    static int rewardCount();
    static const DailyReward& GetReward(int day); // from 1

    static void CheckDailyRewards();                              // works out which day can be claimed now
    static int activeRewardToday() { return activeRewardToday_; } // that day, or 0
    static void setActiveRewardToday(int day) { activeRewardToday_ = day; }
    static int timeToNextReward(); // seconds
    static void ClaimTodayReward();

    static void GetWarcardPack(const CardPack& pack); // gives and shows the player its cards

    void Created() override;
    void Started() override;

private:
    void Grant(const DailyReward& reward, int times);

    static inline Engine::Ref<DailyRewards> instance_;
    static inline int activeRewardToday_ = 0;

    bool firstSession_ = false; // this run began before the first win after the boot camp: it has no reward
};

} // namespace Olvex::Game
