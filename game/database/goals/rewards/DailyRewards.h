// A reward for each day on which the player comes back.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class WarcardEntity;
struct CardPack;

// The days form a cycle. The first reward can be claimed at once, each further one 24 hours after the last. A player
// who stays away for more than 48 hours loses the cycle's last three days, and begins again when they would come.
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
    enum class DoubleType : int32_t { None, VIP, GooglePlay }; // only VIP doubles rewards, and never a pack

    struct DailyReward {
        DailyRewardType type = DailyRewardType::Cash;
        DoubleType doubleType = DoubleType::None;
        int value1 = 0; // cash, gold, hours of VIP, or percent of a power band
        int value2 = 0; // hours of the power band
        Engine::Ref<WarcardEntity> warcard = {};

        // Fixed at creation.
        int day = 0;      // from 1
        int value1_2 = 0; // `value1` as it is granted
    };

    static DailyRewards* instance() { return instance_.get(); }

    static constexpr int DaysForTheFaithful = 3; // the cycle's last days, which a player loses by staying away

    std::vector<DailyReward> rewards; // the cycle

    static int rewardCount();
    static const DailyReward& GetReward(int day); // from 1

    static void BeginVisit(); // with a start of the game, or when another player or record comes in the same run
    static bool isOpen() { return !instance_->isFirstVisit_; }
    static void CheckDailyRewards(); // finds out which day can be claimed now. An open menu does this by itself
    static int activeRewardToday() { return activeRewardToday_; } // the day that can be claimed now, or 0
    static void setActiveRewardToday(int day) { activeRewardToday_ = day; }
    static int timeToNextReward(); // seconds
    static void ClaimTodayReward();

    static void GetWarcardPack(const CardPack& pack); // gives the player the pack's cards and shows them

    void Created() override;
    void Started() override { BeginVisit(); }
    void FrameStep() override;

private:
    void Grant(const DailyReward& reward, int times);

    static inline Engine::Ref<DailyRewards> instance_;
    static inline int activeRewardToday_ = 0;

    bool isFirstVisit_ = false; // it began before the first win after the boot camp, and has no reward
};

} // namespace Olvex::Game
