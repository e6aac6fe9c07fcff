/*
 * Offers one reward a day in a repeating cycle and grants it when claimed. CheckDailyRewards
 * derives activeRewardToday_ from the saved day and time of the last claim, where 0 means that
 * nothing can be claimed. FrameStep repeats this check while the menu is open. ClaimTodayReward
 * relies on its answer, saves the claim, grants the reward and tells the listeners. Created must
 * have run first, since the static methods work through instance_.
 */
#include "game/database/goals/rewards/DailyRewards.h"

#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::UniversalTime;

namespace {

constexpr int HoursToWait = 24;
constexpr int HoursToBreak = 48;

Engine::TimeSpan TimeSinceClaim() {
    const Engine::DateTime claimed = SaveGame::profile().drClaimedTime();
    return UniversalTime::now() - claimed;
}

} // namespace

void DailyRewards::Created() {
    instance_ = this;
    GameEvents::lookAgain.Add(this, &DailyRewards::FrameStep); // before any page looks again
    int day = 0;
    for (DailyReward& reward : rewards) {
        // Days follow from the position in the list and start at 1, which leaves 0 free to mean
        // that no day of the cycle has been claimed.
        reward.day = ++day;
        reward.value1_2 = reward.value1;
    }
}

void DailyRewards::BeginVisit() {
    // For the whole of such a visit, CheckDailyRewards offers nothing.
    instance_->isFirstVisit_ = SaveGame::profile().bootcamp() <= BootcampState::Completed;
}

int DailyRewards::rewardCount() { return static_cast<int>(instance_->rewards.size()); }

const DailyRewards::DailyReward& DailyRewards::GetReward(int day) {
    if (day < 1 || day > rewardCount()) throw Engine::OutOfRange("the daily rewards have no such day");
    return instance_->rewards[static_cast<size_t>(day - 1)];
}

// Time also passes while the menu stays open. Until the clock is right again after a sleep, the last answer is kept.
void DailyRewards::FrameStep() {
    // The clock is tested here although CheckDailyRewards tests it, too: that method clears the
    // active reward before it returns, which would lose the last answer.
    if (MainMenu::current && UniversalTime::isCurrentlySynced()) CheckDailyRewards();
}

void DailyRewards::CheckDailyRewards() {
    activeRewardToday_ = 0;
    if (instance_->isFirstVisit_ || !UniversalTime::isCurrentlySynced()) return;

    Profile& profile = SaveGame::profile();
    Saved<uint8_t>& claimedDay = profile.playerInfo()->claimedDayR;
    const double hours = TimeSinceClaim().totalHours();
    // After day 3, for instance, 20 hours offer nothing, 30 hours offer day 4, and 50 hours offer
    // day 4 as well but end the unbroken run.
    if (claimedDay() > 0) {
        if (hours <= HoursToWait) return;
        if (hours > HoursToBreak) profile.continuousDR = false;
    }
    // The last DaysForTheFaithful days are reached only by an unbroken run; otherwise the cycle
    // starts over before them.
    if (claimedDay() >= rewardCount() - (profile.continuousDR() ? 0 : DaysForTheFaithful)) claimedDay = 0;
    if (claimedDay() == 0) profile.continuousDR = true; // a new cycle, whose first day can be claimed at once
    activeRewardToday_ = claimedDay() + 1;
}

int DailyRewards::timeToNextReward() {
    if (SaveGame::profile().playerInfo()->claimedDayR() == 0) return 0;
    const double passed = std::trunc(TimeSinceClaim().totalSeconds());
    // One hour after a claim, 86,400 - 3,600 leaves 82,800 seconds. Once the wait is over, the
    // result stays at 0.
    return std::max(0, Engine::Round::TowardsZero(HoursToWait * 3600 - passed));
}

void DailyRewards::ClaimTodayReward() {
    if (activeRewardToday_ < 1) return;
    const DailyReward& reward = GetReward(activeRewardToday_);
    UserInfo& info = *SaveGame::profile().playerInfo();
    // The last day is saved as 0, which starts the next cycle.
    info.claimedDayR = CappedByte(reward.day < rewardCount() ? reward.day : 0);
    info.drClaimedTime = UniversalTime::now().toBinary();
    // VIP status is read before Grant runs, so a reward that itself brings VIP isn't doubled by
    // it.
    instance_->Grant(reward, reward.doubleType == DoubleType::VIP && info.vip().enable() ? 2 : 1);

    // Cleared before the event, so that listeners already find nothing left to claim, and a second
    // call returns at once.
    activeRewardToday_ = 0;
    GameEvents::RaiseDailyRewardsClaimed();
}

void DailyRewards::Grant(const DailyReward& reward, int times) {
    using enum DailyRewardType;
    GameDatabase& database = *GameDatabase::instance();
    Profile& profile = SaveGame::profile();
    // Widened before the multiplication, so that a doubled amount can't overflow an int.
    const int64_t amount = int64_t{times} * reward.value1_2;
    // Doubling a power reward extends its hours; its strength, value1_2, stays the same.
    const auto bandHours = static_cast<float>(times * reward.value2);
    switch (reward.type) {
        case Cash:
            return database.AddCurrency(CurrencyType::Cash, amount);
        case Gold:
            return database.AddCurrency(CurrencyType::Gold, amount);
        case VIP:
            // The amount is in hours: 2 become 7,200 seconds.
            database.BuyVIP(static_cast<float>(amount * 3600));
            return;
        case Warcard:
            if (!reward.warcard) return Engine::Log::Error("Invalid warcard for daily reward", this);
            return reward.warcard->Add(times);
        case HealthPower:
            return profile.AddHealthPower(bandHours, reward.value1_2);
        case DamagePower:
            return profile.AddDamagePower(bandHours, reward.value1_2);
        case ReloadPower:
            return profile.AddReloadPower(bandHours, reward.value1_2);
        case BronzePack:
            return GetWarcardPack(Warcards::instance()->bronzePack);
        case SilverPack:
            return GetWarcardPack(Warcards::instance()->silverPack);
        case GoldPack:
            return GetWarcardPack(Warcards::instance()->goldPack);
    }
}

void DailyRewards::GetWarcardPack(const CardPack& pack) {
    const Warcards::Cards cards = Warcards::instance()->OpenPack(pack);
    // The pack is opened in either case; without a menu, only the display is left out.
    if (MainMenu::current) MainMenu::current->ShowCardpack(pack.uiName(), cards);
}

} // namespace Olvex::Game
