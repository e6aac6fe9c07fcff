/*
 * Lets the player choose one card of a mate's donation and takes it through a CardLoan. Show keeps
 * the mate's record and Offer lists his cards; Select locks the choice and starts Take, which
 * moves the card to the middle and repeats the loan until it is over. If the card was gone, Take
 * returns to Offer with the new donation, otherwise it shows the taken card. The record is shared
 * with the pool's rows, so they see the new donation too.
 */
#include "game/menus/cardpool/WithdrawWarcads.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/text/NumberText.h"
#include "framework/core/TimeWatch.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/menus/cardpool/CardLoan.h"
#include "game/menus/cardpool/PanelFades.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/UserData.h"
#include "game/text/Texts.h"
#include "game/widgets/ServerConnectErrorDialog.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::InfoDialog;

namespace {

// Seconds.
constexpr float BeforeTaking = 0.5f;
constexpr float SavingIsSeen = 2;
constexpr float AfterClosing = 0.2f;

// True while the player has this mate's figure in use, so that ListCards doesn't offer it a second
// time.
bool HoldsBuddy(const std::string& userId) {
    return std::ranges::any_of(Warcards::instance()->buddyCards(),
                               [&](const auto& card) { return card->userId() == userId && !CardLoan::IsFree(*card); });
}

// Returns the old flag, so the result is false if another mate has already taken the figure.
bool TakeFigure(CardLoan::Donation& lent) { return std::exchange(lent.donatedBuddy, false); }

bool TakeCard(CardLoan::Donation& lent, uint8_t card) {
    const auto slot = std::ranges::find(lent.donatedCards, card);
    // Only the first match is cleared, as a card may be lent more than once: taking 5 from {5, 7,
    // 5} leaves {0, 7, 5}. Without a match the loan ends as Vain.
    if (slot == lent.donatedCards.end()) return false;
    *slot = 0;
    return true;
}

} // namespace

void WithdrawWarcads::Created() { scrollView->initialize.Add(this, &WithdrawWarcads::InitializeItem); }

void WithdrawWarcads::InitializeItem(Object& row, int, const Framework::RowData& data) {
    row.Need<WarcardItem>().SetData(data.As<WarcardEntity>(), this);
}

// ---- The offer ----

void WithdrawWarcads::Show(PoolMember donor) {
    user_ = std::move(donor);
    FadeIn(object());
    name->setText(user_->data->shownName());
    fromName->setText(NumberText::Format(Texts::FromPlayer(), user_->data->shownName()));
    icon->SetData(user_->data);
    Offer();
}

// Also runs after a vain attempt, so it undoes all that Select and Take have changed: the lock,
// the buttons, the moved card and the faded list.
void WithdrawWarcads::Offer() {
    isWithdrawed_ = false;
    for (const auto& later : {closeButton, saving, selectedPanel, Ref(&selectedWarcard->object())}) {
        later->setActive(false);
    }
    leaveButton->setActive(true);
    FadeIn(*selectPanel);
    ListCards();
}

void WithdrawWarcads::ListCards() {
    scrollView->Clear();
    const std::string& donor = user_->data->userId();
    if (user_->warcards.donatedBuddy && !HoldsBuddy(donor)) {
        buddyEntity->setUserId(donor);
        buddyEntity->candidate = 0;
        // Without a free buddy card the figure is still listed, but with a count of 0, and Select
        // ignores it.
        buddyEntity->setCount(CardLoan::FreeBuddyCard() ? 1 : 0);
        scrollView->Add(buddyEntity);
    }
    for (const uint8_t id : user_->warcards.donatedCards) {
        if (WarcardEntity* card = Warcards::instance()->GetWarcard(id)) scrollView->Add(card);
    }
}

// ---- The choice ----

void WithdrawWarcads::Select(WarcardItem& item) {
    const bool isFigure = item.entity() == buddyEntity.get();
    if (isWithdrawed_ || (isFigure && !CardLoan::FreeBuddyCard())) return;
    // Set before the routine starts, because the list can still be tapped while it fades out. With
    // leaveButton hidden too, StepBack closes nothing until Take shows closeButton or Offer brings
    // leaveButton back.
    isWithdrawed_ = true;
    leaveButton->setActive(false);
    // The menu owns this routine, so that it finishes even if an accepted battle takes the player to another page.
    GameMainMenu::instance()->Start(Take(&item));
}

Routine WithdrawWarcads::Take(Ref<WarcardItem> row) {
    // Read before the first wait, so that the change below captures plain values and not the row.
    const bool isFigure = row->entity() == buddyEntity.get();
    const uint8_t card = row->entity()->cardNumber();
    FlyFrom(*row);
    co_await FadeAway(selectPanel, BeforeTaking);

    CardLoan loan(user_->data->userId(), [=](CardLoan::Donation& lent) {
        // Decided on the service's present donation, not on the list that the player saw. A taken
        // card adds 1 to the reputation, a missing one 0.
        const bool isTaken = isFigure ? TakeFigure(lent) : TakeCard(lent, card);
        lent.reputation += isTaken; // the service can't tell who takes a card, so it couldn't raise it by itself
        return isTaken;
    });
    const Ref<ServerConnectErrorDialog> error = GameMainMenu::instance()->serverConnectError;
    while (!loan.isOver()) {
        // Keeps the saving sign visible for at least SavingIsSeen: if Run takes 0.5 seconds, the
        // wait adds the other 1.5.
        Framework::TimeWatch seen;
        seen.Begin(SavingIsSeen);
        saving->setActive(true);
        co_await loan.Run();
        co_await Seconds(seen.timeLeft());
        saving->setActive(false);
        if (!loan.isOver() && MainMenu::playerAlreadyConnected) {
            TellOtherDevice();
            co_return Close();
        }
        // The same loan is run again after the dialog, so that an unconfirmed change is settled
        // and not simply made twice.
        if (!loan.isOver()) error->ShowDialog();
        while (error->isBusy()) co_await NextFrame();
    }
    // Must come before Offer, because ListCards reads it; a card that another mate took is then no
    // longer listed.
    user_->warcards = loan.donation();
    if (loan.outcome() == CardLoan::Outcome::Vain) {
        InfoDialog::Show(Texts::Error(), Framework::Localization::GetText("NothingToWithdraw"),
                         InfoDialog::DialogSize::Small, 0);
        co_return Offer();
    }
    FadeIn(*selectedPanel);
    closeButton->setActive(true);
}

void WithdrawWarcads::FlyFrom(const WarcardItem& row) {
    const CanvasRect& place = *CanvasRect::Of(row.object());
    // The centre is in the row's own coordinates and is converted to world coordinates below, so
    // the pivot doesn't matter: in a row 200 wide with its pivot at the left edge, x is 100.
    const Vector2 middle = place.rect().center();
    row.object().setActive(false);
    selectedWarcard->object().setActive(true);
    selectedWarcard->SetData(row.entity());
    selectedWarcard->place().setPosition(row.place().PointToWorld({middle.x, middle.y, 0}));
    auto& flight = selectedWarcard->object().Need<Framework::InOutTransform>();
    // Copied after the card has been put over the row, since this is where the flight starts.
    // OutNow and In then move it from there to its resting place.
    flight.outData.CopyFrom(*CanvasRect::Of(flight.object()));
    flight.OutNow();
    flight.In();
}

// Run by the menu, like Take, so that the panel is still deactivated if the player is taken to
// another page during the fade.
void WithdrawWarcads::Close() { GameMainMenu::instance()->Start(Leave()); }

bool WithdrawWarcads::StepBack() {
    if (leaveButton->active() || closeButton->active()) Close();
    return true;
}

Routine WithdrawWarcads::Leave() {
    // Also asked for if no card was taken.
    LeagueManager::squad()->ReloadAfterChange();
    co_await FadeAway(&object(), AfterClosing);
}

} // namespace Olvex::Game
