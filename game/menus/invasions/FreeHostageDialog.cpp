#include "game/menus/invasions/FreeHostageDialog.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/text/Format.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/net/InvasionCalls.h"
#include "game/net/RetryDelay.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/widgets/ServerConnectErrorDialog.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;

void FreeHostageDialog::Show(std::shared_ptr<UserData> hostage) {
    if (isBusy()) return;
    user_ = std::move(hostage);
    cost_ = -1;
    userIcon->SetData(user_);
    loading->setActive(true);
    freeButton->setInteractable(false);
    cost->setText("?");
    jailUp->setActive(false);
    for (auto* animation : jailUp->FindAllBelow<Framework::ComponentAnimation>(true)) animation->SetTime(0);
    ShowDialog();
}

void FreeHostageDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (!wasInStack) Start(LoadCost());
}

Routine FreeHostageDialog::LoadCost() {
    ZubClient::GetFreeHostagedCost call(user_->userId());
    co_await Answered(call);
    if (!call.success()) {
        co_await Seconds(ZubClient::RetryDelay);
        Start(LoadCost());
        co_return;
    }
    cost_ = call.result();
    loading->setActive(false);
    freeButton->setInteractable(true);
    cost->setText(Framework::Format::Convert(cost_));
}

void FreeHostageDialog::Free() {
    if (cost_ >= 0 && !isFreeing_ && Till::Afford({cost_, CurrencyType::Gold})) Start(Release());
}

Routine FreeHostageDialog::Release() {
    constexpr float OpeningTime = 2;
    isFreeing_ = true;
    freeButton->setInteractable(false);
    ZubClient::FreeHostagedUser call(user_->userId());
    co_await Answered(call);
    if (!call.success() || !call.result()) {
        isFreeing_ = false;
        freeButton->setInteractable(true);
        GameMainMenu::instance()->serverConnectError->ShowDialog();
        co_return;
    }
    Till::Pay({cost_, CurrencyType::Gold}, "Hostage");
    GameSaver::SaveNow(true);
    jailUp->setActive(true);
    co_await Seconds(OpeningTime);
    isFreeing_ = false;
    Close(Framework::DialogResult::OK);
    LeagueManager::squad()->Reload();
}

} // namespace Olvex::Game
