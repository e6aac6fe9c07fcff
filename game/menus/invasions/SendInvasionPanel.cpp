/*
 * Lets the player choose an invader and pay gold to send it to the squad in squadId. Each
 * activation loads the costs for that squad and then selects the first invader; Select keeps the
 * marked item, cost_ and the button in step. ConfirmSendInvasion checks the gold and hands Send to
 * the menu, which may outlive the panel's activation. A success or a failed loading of the costs
 * ends in CancelSendInvasion, while a refused invasion returns to the choice.
 */
#include "game/menus/invasions/SendInvasionPanel.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/net/AccountCalls.h"
#include "game/net/InvasionCalls.h"
#include "game/widgets/ServerConnectErrorDialog.h"

namespace Olvex::Game {

using namespace Engine;
using Zub::Service::InvadeType;

// ---- InvaderItem ----

void InvaderItem::SetData(SendInvasionPanel& panel, const InvaderEntity& invader) {
    panel_ = &panel;
    invader_ = invader.invadeType;
    selectAnim->setActive(false);
    name->setText(invader.uiName());
    icon->setSprite(invader.icon.Load());
}

bool InvaderItem::isSelected() const { return selectAnim->active(); }
void InvaderItem::setIsSelected(bool on) { selectAnim->setActive(on); }
void InvaderItem::Select() { panel_->Select(*this); }

// ---- SendInvasionPanel ----

void SendInvasionPanel::Enabled() {
    // The items are made at the first activation and kept; they don't depend on the squad, unlike
    // the costs.
    if (items_.empty()) {
        // Covers the values from 0 to HandGunner, so a type added behind it needs a new limit
        // here.
        for (int i = 0; i <= static_cast<int>(InvadeType::HandGunner); ++i) CreateItem(static_cast<InvadeType>(i));
    }
    sent_ = false;
    notEnough->setActive(false);
    failed->setActive(false);
    Start(LoadCosts());
}

void SendInvasionPanel::CreateItem(InvadeType invader) {
    const auto* entity = dynamic_cast<InvaderEntity*>(Soldiers::instance()->GetInvader(invader));
    // Types without an InvaderEntity get no item.
    if (!entity) return;
    Object& copy = itemPrefab->Copy(*invaderContent);
    copy.name = entity->object().name;
    items_.emplace_back(&copy.Need<InvaderItem>());
    items_.back()->SetData(*this, *entity);
}

void SendInvasionPanel::ShowChoice(bool on) {
    loading->setActive(!on);
    invaderContent->setActive(on);
    costPanel->setActive(on);
    // Showing the choice doesn't enable the button again; that is left to Select or RefreshButton,
    // which know the price.
    if (!on) sendButton->setInteractable(false);
}

void SendInvasionPanel::RefreshButton() { sendButton->setInteractable(selectedItem_ && cost_ > 0); }

Routine SendInvasionPanel::LoadCosts() {
    ShowChoice(false);
    ZubClient::GetInvasionCosts call(squadId);
    co_await Answered(call);
    if (!call.success()) {
        CancelSendInvasion();
        GameMainMenu::instance()->serverConnectError->ShowDialog();
        co_return;
    }
    costs_ = call.result().costs;
    ShowChoice(true);
    if (!items_.empty()) Select(*items_.front());
}

int SendInvasionPanel::GetCost(InvadeType invader) const {
    // The list is indexed by the type's number: with three costs, type 3 gives 0, and
    // RefreshButton then disables sending.
    const auto index = static_cast<size_t>(invader);
    return index < costs_.size() ? costs_[index] : 0;
}

void SendInvasionPanel::Select(InvaderItem& item) {
    for (const Ref<InvaderItem>& each : items_) each->setIsSelected(each.get() == &item);
    selectedItem_ = &item;
    cost_ = GetCost(item.invader());
    notEnough->setActive(false);
    failed->setActive(false);
    Till::ShowPrice(*costValue, {cost_, CurrencyType::Gold});
    RefreshButton();
}

void SendInvasionPanel::ConfirmSendInvasion() {
    if (!selectedItem_ || cost_ <= 0) return;
    failed->setActive(false);
    const Price price{cost_, CurrencyType::Gold};
    if (!GameDatabase::instance()->CanBuy(price)) {
        notEnough->setActive(true);
        return RefreshButton();
    }
    GameMainMenu::instance()->Start(Send(selectedItem_->invader(), price));
}

// The menu owns this routine, because the player must pay even if he closes the panel before the service answers.
Routine SendInvasionPanel::Send(InvadeType invader, Price price) {
    constexpr float RefusalTime = 1;
    // A copy, because the panel may be set to another squad while the service is answering.
    const std::string target = squadId;
    ShowChoice(false);
    const auto call = std::make_shared<ZubClient::CreateInvasion>(invader, target);
    co_await Till::PayFor(call, price, "Invasion");
    // The payment is settled by now; a panel that was closed or shows another squad must be left
    // as it is.
    if (!object().activeInTree() || squadId != target) co_return;

    if (call->result()) {
        // Set before closing, so that whoever closes the panel can already read it.
        sent_ = true;
        co_return CancelSendInvasion();
    }
    failed->setActive(true);
    // The refusal stands beside the waiting sign for a second before the choice returns.
    co_await Seconds(RefusalTime);
    ShowChoice(true);
    RefreshButton();
}

void SendInvasionPanel::CancelSendInvasion() {
    if (auto* dialog = object().FindAbove<SquadInfoDialog>()) dialog->CloseSendInvasion();
}

} // namespace Olvex::Game
