/*
 * Sells the release of a hostage: it asks the service for the price in gold, waits for the button,
 * pays, opens the jail and closes. The value of cost_ steers the dialog: negative means that the
 * question is still open, 0 closes the dialog, and a positive price enables the button. Release
 * and ShowCost both close through Leave, which also has the squad reloaded.
 */
#include "game/menus/invasions/FreeHostageDialog.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/net/AccountCalls.h"
#include "game/net/InvasionCalls.h"
#include "game/net/RetryDelay.h"
#include "game/state/player/UserData.h"
#include "game/widgets/ServerConnectErrorDialog.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;

void FreeHostageDialog::Created() {
    FadeDialog::Created();
    GameEvents::lookAgain.Add(this, &FreeHostageDialog::LookAgain);
}

void FreeHostageDialog::Show(std::shared_ptr<UserData> hostage) {
    if (isBusy()) return;
    user_ = std::move(hostage);
    userIcon->SetData(user_);
    jailUp->setActive(false);
    // Rewinds what an earlier release has played, so that the jail opens from the beginning again.
    for (auto* animation : jailUp->FindAllBelow<Framework::ComponentAnimation>(true)) animation->SetTime(0);
    ShowDialog();
}

void FreeHostageDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (!wasInStack) AskForCost();
}

// ---- The price ----

void FreeHostageDialog::LookAgain() {
    if (isBusy() && !isGoing() && !isFreeing_) AskForCost();
}

void FreeHostageDialog::AskForCost() {
    cost_ = -1;
    loading->setActive(true);
    freeButton->setInteractable(false);
    cost->setText("?");
    // Otherwise an older request could still write its answer to cost_ beside the new one.
    Stop(loading_);
    loading_ = Start(LoadCost());
}

Routine FreeHostageDialog::LoadCost() {
    co_await AskOnce();
    // A failed call leaves cost_ at -1, so the question is repeated until an answer comes.
    while (cost_ < 0) {
        co_await Seconds(ZubClient::RetryDelay);
        co_await AskOnce();
    }
    ShowCost();
}

void FreeHostageDialog::ShowCost() {
    if (cost_ == 0) return Leave(Framework::DialogResult::Cancel);
    loading->setActive(false);
    freeButton->setInteractable(true);
    Till::ShowPrice(*cost, {cost_, CurrencyType::Gold});
}

Routine FreeHostageDialog::AskOnce() {
    ZubClient::GetFreeHostagedCost call(user_->userId());
    co_await Answered(call);
    if (call.success()) cost_ = call.result();
}

// ---- Freeing him ----

void FreeHostageDialog::Free() {
    // Excludes an unknown price (-1) and a hostage who is already free (0), and keeps a second tap
    // from paying again.
    if (cost_ > 0 && !isFreeing_ && Till::Afford({cost_, CurrencyType::Gold})) Start(Release());
}

Routine FreeHostageDialog::Release() {
    constexpr float OpeningTime = 2;
    isFreeing_ = true;
    freeButton->setInteractable(false);
    const auto call = std::make_shared<ZubClient::FreeHostagedUser>(user_->userId());
    const Price price{cost_, CurrencyType::Gold};
    co_await Till::PayFor(call, price, "Hostage");
    if (!call->result()) {
        // After a refusal the price is asked for again: if it is 0 now, ShowCost closes the dialog
        // and no error appears. If the call itself failed, the old price stays and the error is
        // shown.
        if (call->success()) co_await AskOnce(); // his time may just have ended
        isFreeing_ = false;
        ShowCost();
        if (cost_ > 0) GameMainMenu::instance()->serverConnectError->ShowDialog();
        co_return;
    }
    jailUp->setActive(true);
    co_await Seconds(OpeningTime);
    isFreeing_ = false;
    Leave(Framework::DialogResult::OK);
}

void FreeHostageDialog::Leave(Framework::DialogResult result) {
    Close(result);
    LeagueManager::squad()->ReloadAfterChange();
}

} // namespace Olvex::Game
