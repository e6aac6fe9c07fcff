/*
 * Pays the player for what he does outside battles by changing the game's own state. These
 * functions keep no state themselves: what has been collected is noted in the profile, the
 * assignments or the skirmish slots. Cash and gold go through Earn, experience through the
 * profile's AddXp. For daily missions the caller gets the data from MissionsOfToday, passes it to
 * FinishSoloMission for each win, and to TakeSoloReward after the last.
 */
#include "app/career/Rewards.h"

#include <ranges>

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/state/RewardType.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::App::Rewards {

using namespace Game;
using Engine::Random;

namespace {

constexpr float Hour = 3600; // seconds

void Earn(CurrencyType currency, int count) { GameDatabase::instance()->AddCurrency(currency, count); }

// A random number between the two limits, scaled by the player's rank. At rank 50 the scale is 1.
int DrawForRank(int least, int beyond) {
    // At rank 25 the factor is 0.5, so a draw of 6,000 becomes 3,000.
    const float factor = static_cast<float>(GameDatabase::instance()->rank()) / 50;
    return Engine::Round::HalfToEven(factor * static_cast<float>(Random::Range(least, beyond)));
}

// Takes the active assignment of the slot that has most of them left, so that all slots advance alike.
AssignmentEntity* NextAssignment(Assignments& all) {
    // During the starter series the slots are left alone. Otherwise the first of the fullest slots
    // wins: with 3, 5 and 5 left it is slot 1. The caller has to expect null.
    if (all.isStarter()) return all.ActiveStarter();
    const auto turnsLeft = [&](int slot) { return all.GetNumberOfAvailableInSlot(slot); };
    return all.GetActive(std::ranges::max(std::views::iota(0, Assignments::SlotCount), {}, turnsLeft));
}

void TakeStarterReward(Assignments& all) {
    constexpr int BandPercent = 15;
    all.starterRewardWeapon->Add(1);
    all.starterRewardHelmet->setCount(all.starterRewardHelmet->parts());
    Earn(CurrencyType::Cash, all.starterRewardMoney);
    Warcards::instance()->OpenPack(Warcards::instance()->goldPack);
    SaveGame::profile().AddHealthPower(24 * static_cast<float>(all.starterRewardPowerHealth), BandPercent);
    SaveGame::profile().playerInfo()->starterClaimed = true;
}

void TakeMegaReward() {
    Earn(CurrencyType::Cash, Random::Range(70'000, 120'000));
    Earn(CurrencyType::Gold, Random::Range(101, 151));
    GameDatabase::instance()->BuyVIP(24 * Hour);
    Warcards::instance()->OpenPack(Warcards::instance()->goldPack);
    // Set to 0 rather than reduced, so points beyond the goal are lost.
    SaveGame::profile().assignmentPoints = 0;
}

} // namespace

void TakeRankRewards() {
    Saved<uint16_t>& rewarded = SaveGame::profile().player()->lastRankReward;
    // The rank is counted up before its gold is looked up. With 3 rewarded and rank 5 reached,
    // this pays for 4 and 5 and refills the dogtags twice; a second call then does nothing.
    while (rewarded() < GameDatabase::instance()->rank()) {
        ++rewarded.Edit();
        Earn(CurrencyType::Gold, GameDatabase::GetRewardRankGolds(rewarded()));
        Dogtags::instance()->RefillAll();
    }
}

// VisitMenus calls this many times a day and no claim is noted here, so the limit of one a day
// rests with DailyRewards.
void TakeDailyReward() {
    DailyRewards::CheckDailyRewards();
    DailyRewards::ClaimTodayReward();
}

void PlaySkirmish() {
    Skirmishes& slots = *Skirmishes::instance();
    const int count = slots.count();
    if (count == 0 || GameDatabase::instance()->rank() < slots.unlockRank) return;
    slots.Clear();
    // One draw serves all filled slots: 2 slots at rank 25 and a draw of 6,000 bring 2 * 3,000 =
    // 6,000 XP. The count was read before Clear for this reason.
    SaveGame::profile().AddXp(count * DrawForRank(4'000, 12'000));
    Earn(CurrencyType::Cash, count * DrawForRank(2'000, 7'000));
    if (count == slots.maxCount()) RewardGenerator::ApplyReward(slots.generator()->Generate());
}

void CompleteAnAssignment() {
    Assignments& all = *Assignments::instance();
    all.ActivateAssignments();
    if (AssignmentEntity* assignment = NextAssignment(all)) {
        assignment->setCount(assignment->conditionCount());
        assignment->Claim();
    }
    // Both checks follow the claim, since it can complete the series or fill the progress.
    if (all.isStarter() && all.isStarterCompleted()) TakeStarterReward(all);
    if (all.claimProgress() >= 1) TakeMegaReward();
}

DailyMissionData& MissionsOfToday() {
    DailyMissionData& day = SaveGame::profile().dailyMissions;
    // The age of the missions counts, not the date: a set begun in the evening is still in use the
    // next morning.
    const bool isOver = (Framework::UniversalTime::now() - day.startTime()).totalDays() > 1;
    if (isOver || day.needRegenerate()) MissionGenerator::RegenerateMissions(day);
    return day;
}

void FinishSoloMission(DailyMissionData& day) {
    // The number of finished missions is also the index of the next one: with 1 done, index 1 is
    // finished and index 2 opened. With all done the index would lie past the end, so the caller
    // must stop by then.
    const auto number = static_cast<size_t>(day.completeSolo());
    DailyMissionData::Mission& mission = *day.soloMissions()[number];
    mission.state = DailyMissionState::Finished;
    if (number + 1 < day.soloMissions().size()) day.soloMissions()[number + 1]->state = DailyMissionState::Open;
    Earn(CurrencyType::Cash, mission.cashReward());
    Earn(CurrencyType::Gold, mission.goldReward());
    SaveGame::profile().AddXp(mission.xpReward());
}

void TakeSoloReward(DailyMissionData& day) {
    // Set for whatever type follows, since PlayMissions loops until it is true. It isn't checked
    // here, so a second call would pay again.
    day.rewardGetted = true;
    switch (day.soloRewardType()) {
        case RewardType::Cash:
            return Earn(CurrencyType::Cash, day.soloReward());
        case RewardType::Gold:
            return Earn(CurrencyType::Gold, day.soloReward());
        case RewardType::XP:
            return SaveGame::profile().AddXp(day.soloReward());
        case RewardType::Warcard:
            Warcards::instance()->OpenPack({.count = 3, .primaryCount = 3}); // for bronze cards
            return;
        case RewardType::VIP:
            // The reward is a number of hours here: 2 gives 7,200 seconds.
            GameDatabase::instance()->BuyVIP(static_cast<float>(day.soloReward()) * Hour);
            return;
        default:
            return;
    }
}

} // namespace Olvex::App::Rewards
