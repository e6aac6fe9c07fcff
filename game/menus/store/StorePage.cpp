/*
 * Runs the store page, either for the player himself or for buying something for a squad mate.
 * Each Show decides the mode from the static targetUser and hides what can't be sent. In the gift
 * mode the relay is asked about the mate's subscription, and its answer may bring the subscription
 * offer back. Leaving the page in this mode needs a Yes, which clears the target and goes back
 * again.
 */
#include "game/menus/store/StorePage.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/shell/Errands.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

namespace NumberText = Engine::NumberText;
using Engine::Object;
using Engine::Ref;

namespace {

constexpr int LastDays = 3; // with at most this many days left of his subscription, the mate can be given another one

// Null if the id is empty, no squad is loaded or the squad doesn't know the user.
std::shared_ptr<UserData> FindMember(const std::string& userId) {
    const SquadLeagueLoader* squad = LoadedSquad();
    return squad && !userId.empty() ? squad->GetUser(userId) : nullptr;
}

} // namespace

void StorePage::Created() {
    FadePage::Created();
    ClientManager::storeState.Add(this, &StorePage::OnStoreState);
}

void StorePage::SetTab(CurrencyType type) {
    // A currency without a tab here leaves the selected tab as it is.
    if (type == CurrencyType::Gold) SetTab(GoldTab);
    if (type == CurrencyType::Cash) SetTab(CashTab);
    if (type == CurrencyType::ValuePack) SetTab(ValuePackTab);
}

void StorePage::SetTab(int index) { tabs->setSelectedTab(index); }

void StorePage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    // Applies a value pack that was bought but not yet given. This happens only when the page is
    // newly opened, not when the player returns to it.
    if (!wasInStack && ValuePackEntity::instance()->needApplyBought()) {
        ValuePackEntity::instance()->OnBought();
        GameSaver::SavePurchase();
    }
    ChooseMode();
}

// ---- Buying for a squad mate ----

bool StorePage::IsForAnother() { return FindMember(targetUser) != nullptr; }

bool StorePage::CanSendTo(const std::string& userId) {
    return sendG && userId != SaveGame::profile().userId() && FindMember(userId);
}

bool StorePage::SendPackage(CurrencyType currency, int count) {
    const StorePage& page = *GameMainMenu::instance()->store;
    // Relies on the mode chosen at the last Show. On false nothing was sent, and the caller has to
    // give the package to the player.
    if (!page.sendGoldEnable()) return false;
    const std::string caption = page.sendPackageTitle->text();
    // Captures copies, because it is handed to the errand and may run after this function has
    // returned.
    const auto thank = [=] {
        if (currency == CurrencyType::Gold) return GameMainMenu::instance()->ShowTransaction(currency, count, caption);
        Framework::InfoDialog::Show(caption, Texts::SubscriptionCard());
    };
    GameMainMenu::instance()->Start(Errands::SendGift(targetUser, currency, count, {}, thank));
    return true;
}

void StorePage::ChooseMode() {
    sendGoldEnable_ = CanSendTo(targetUser);
    sendPackageObject->setActive(sendGoldEnable_);
    subscriptionButton->setActive(!sendGoldEnable_);
    for (const Ref<Object>& offer : noSendPackages) offer->setActive(!sendGoldEnable_);
    if (!sendGoldEnable_) return;

    // Can't be null here, since CanSendTo has just found the same user.
    sendPlayerName_ = FindMember(targetUser)->shownName();
    sendPackageTitle->setText(NumberText::Format(Texts::SendPackageTitle(), sendPlayerName_));
    if (ClientManager* relay = ClientManager::instance()) relay->GetStoreInfo(targetUser);
}

void StorePage::OnStoreState(const std::string& userId, int subscriptionDays) {
    // Ignores an answer about someone who is no longer the target. With 2 days left the offer
    // appears, with 4 it stays hidden, and a negative number doesn't count as an answer.
    if (userId == targetUser && IsForAnother() && subscriptionDays >= 0 && subscriptionDays <= LastDays) {
        subscriptionButton->setActive(true);
        tabs->buttons[ValuePackTab]->object().setActive(true);
    }
}

bool StorePage::AllowBack() {
    if (!sendGoldEnable_ || targetUser.empty()) return FadePage::AllowBack();
    Till::Ask(Texts::SendPackage(), NumberText::Format(Texts::LeaveSendPkgMSG(), sendPlayerName_), [page = Ref(this)] {
        if (page) page->StopSending();
    });
    // The page stays for now. If the player says Yes, StopSending leaves it.
    return false;
}

void StorePage::StopSending() {
    // Must be reset before Back, because AllowBack asks its question as long as the gift mode is
    // on.
    sendGoldEnable_ = false;
    targetUser.clear();
    Back();
}

} // namespace Olvex::Game
