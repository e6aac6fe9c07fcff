/*
 * Offers a video for a random reward and then makes the player wait. Refresh compares the time of
 * the last reward with the interval and shows either the available sign or a countdown; FrameStep
 * calls it again when the countdown ends. Click starts the video, and GetReward stores the new
 * time, grants the reward and refreshes the button.
 */
#include "game/menus/store/GoldenCaseButton.h"

#include "engine/canvas/controls/Button.h"
#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "game/app/ads/InterstitialUI.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using Framework::UniversalTime;

void GoldenCaseButton::Click() {
    // The sign's active state, set by Refresh, doubles as the record of whether the wait is over.
    if (available->active()) InterstitialUI::Watch(VideoPlace::GoldenCase, this, &GoldenCaseButton::GetReward);
}

void GoldenCaseButton::Refresh() {
    // With an interval of 15 the wait is 900 seconds, so a reward taken 10 minutes ago leaves 300.
    // Zero or less means ready.
    const double left = interval * 60 - (UniversalTime::now() - SaveGame::profile().lastGoldenBoxTime()).totalSeconds();
    available->setActive(left <= 0);
    object().Need<Engine::Button>().setInteractable(left <= 0);
    timer->object().setActive(left > 0);
    if (left > 0) {
        timer->setElapsedTime(static_cast<float>(left));
    } else {
        InterstitialUI::Prepare(VideoPlace::GoldenCase);
    }
    updateWatch_.Begin(1);
}

void GoldenCaseButton::FrameStep() {
    if (!updateWatch_.isOver()) return;
    updateWatch_.Begin(1);
    if (!available->active() && timer->elapsedTime() < 0.01f) Refresh();
}

void GoldenCaseButton::GetReward() {
    using enum RewardType;
    // Must be stored before Refresh below, which would otherwise find the old wait over and offer
    // the next video at once.
    SaveGame::profile().lastGoldenBoxTimeL = UniversalTime::now().toBinary();
    const RewardGenerator::Reward reward = object().Need<RewardGenerator>().Generate();
    constexpr RewardType Granted[] = {Cash, Gold, VIP, HealthPowerBand, DamagePowerband, ReloadPowerband, Lootbox};
    if (std::ranges::count(Granted, reward.type) > 0) {
        RewardGenerator::ApplyReward(reward);
        GameMainMenu::instance()->transaction->ShowReward(reward.type, static_cast<float>(reward.value));
    }
    Refresh();
    // Loot boxes are kept in the preferences, which might be stored without the rest of the reward.
    SaveGame::myInstance()->Save(false);
}

} // namespace Olvex::Game
