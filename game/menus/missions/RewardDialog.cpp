#include "game/menus/missions/RewardDialog.h"

#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/TransactionDialog.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// Seconds.
constexpr float Breath = 0.2f;
constexpr float PollInterval = 0.1f;

} // namespace

// The transaction dialog is busy until it has faded out. It announces cards which are shown only after that.
bool RewardDialog::isCovered() const { return GameMainMenu::instance()->topDialog() || transaction->isBusy(); }

void RewardDialog::FrameStep() {
    if (isShowing_ || rewards_.empty() || isCovered()) return;
    const RewardData next = rewards_.front();
    rewards_.erase(rewards_.begin());
    Start(Show(next));
}

Routine RewardDialog::Show(RewardData next) {
    isShowing_ = true;
    co_await Seconds(Breath);
    while (isCovered()) co_await Seconds(PollInterval);
    transaction->ShowReward(next.reward, next.value, next.cards);
    while (isCovered()) co_await Seconds(PollInterval);
    isShowing_ = false;
}

} // namespace Olvex::Game
