/*
 * Lets the player edit his donation and sends the difference to the service. data_ is what the
 * slots show and preData_ what was last saved; Enabled loads both from the squad's record, and
 * Select and SlotSelect change data_ alone. Close compares the two and, if they differ, has Save
 * run a CardLoan, after which both are loaded again. A change is passed as a function that is
 * applied to the service's current donation, so cards that mates have taken in the meantime are
 * not put back by an outdated list.
 */
#include "game/menus/cardpool/DonateWarcads.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/UniversalTime.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/cardpool/PanelFades.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/ServerConnectErrorDialog.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::InfoDialog;
using Framework::UniversalTime;

namespace {

constexpr float AfterClosing = 0.5f; // seconds

SquadLeagueLoader& Squad() { return *LeagueManager::squad(); }
WarcardEntity& Figure() { return *Warcards::instance()->playerCard(); }

// An id without a warcard becomes 0, which is an empty slot, so PutIn can use the slot again.
void DropUnknownCards(CardLoan::Donation& lent) {
    for (uint8_t& id : lent.donatedCards) {
        if (!Warcards::instance()->GetWarcard(id)) id = 0;
    }
}

// Returns a copy, so edits in the panel don't touch the squad's record. Without a record of the
// player, the donation is empty but for his user id.
CardLoan::Donation SavedDonation() {
    const auto& player = Squad().player();
    auto lent = player ? player->warcards : CardLoan::Donation{.userId = SaveGame::profile().userId()};
    DropUnknownCards(lent);
    return lent;
}

// True if some id is not 0. The figure doesn't count.
bool HasCards(const CardLoan::Donation& lent) { return lent.donatedCards != decltype(lent.donatedCards){}; }

// Cards for which there is no free slot stay with the player.
void PutIn(CardLoan::Donation& lent, const std::vector<uint8_t>& cards) {
    DropUnknownCards(lent);
    lent.Rearrange();
    for (const uint8_t card : cards) {
        // With one free slot and the cards {3, 9}, 3 takes the slot. For 9 the slot is then
        // negative, and it is left out.
        if (const int slot = lent.GetFirstEmptySlot(); slot >= 0) lent.donatedCards[static_cast<size_t>(slot)] = card;
    }
}

void Refuse(const std::string& reason) { InfoDialog::Show(Texts::Error(), reason, InfoDialog::DialogSize::Small, 0); }

} // namespace

// ---- Opening ----

void DonateWarcads::Show() { FadeIn(object()); }

void DonateWarcads::Enabled() {
    saving->setActive(false);
    // Set before the base class is enabled, because the overrides for listing and counting cards
    // read both.
    data_ = preData_ = SavedDonation();
    // Tried on a temporary copy, so that a request is sent only if there is something to
    // rearrange. Save then applies it to the donation that the service has by then.
    if (Donation(data_).Rearrange()) Start(Save([](Donation& lent) { return lent.Rearrange(); }));
    Reload();
    WarcardsView::Enabled();
}

void DonateWarcads::Reload() {
    for (size_t i = 0; i < FigureSlot; ++i) {
        slots[i]->SetData(Warcards::instance()->GetWarcard(data_.donatedCards[i]), preData_.donatedCards[i] != 0);
    }
    slots[FigureSlot]->SetData(data_.donatedBuddy ? &Figure() : nullptr, preData_.donatedBuddy);
    // Depends on preData_, because WithdrawAll empties the donation at the service. Cards not yet
    // sent are taken back through their slots.
    withdrawAllButton->setActive(HasCards(preData_));
}

int DonateWarcads::GetCandidate(const WarcardEntity& card) const {
    const bool isListed = !card.isOrdinary() || std::ranges::count(data_.donatedCards, card.cardNumber()) > 0;
    return isListed ? 0 : -1;
}

bool DonateWarcads::IsSelected(const WarcardItem& item) const {
    return item.entity() && std::ranges::count(data_.donatedCards, item.entity()->cardNumber()) > 0;
}

int DonateWarcads::CountFree(const WarcardEntity& card) const {
    if (!card.isOrdinary()) return data_.donatedBuddy ? 0 : 1;
    // Cards in unsaved slots still belong to the player's collection, so they are subtracted here:
    // if the base class counts 3 and 2 of them lie in unsaved slots, 1 is free. Saved ones have
    // already left the collection and must not be subtracted again.
    return WarcardsView::CountFree(card) - static_cast<int>(std::ranges::count(unsavedCards(), card.cardNumber()));
}

int DonateWarcads::CountCards(WarcardType tier) const {
    // GetWarcard is not checked here, because unsaved ids come from Select, which takes them from
    // listed cards.
    const auto isOfTier = [=](uint8_t id) { return Warcards::instance()->GetWarcard(id)->type == tier; };
    return WarcardsView::CountCards(tier) - static_cast<int>(std::ranges::count_if(unsavedCards(), isOfTier));
}

// ---- Editing ----

void DonateWarcads::Select(WarcardItem& item) {
    const WarcardEntity& card = *Ref(item.entity());
    if (CountFree(card) < 1) return;
    // Negative if all slots are taken; an ordinary card then changes nothing. The figure has a
    // slot of its own and doesn't need this one.
    const int slot = data_.GetFirstEmptySlot();
    if (!card.isOrdinary()) {
        LendFigure();
    } else if (slot >= 0) {
        data_.donatedCards[static_cast<size_t>(slot)] = card.cardNumber();
    }
    Reload();
    UpdateContent();
}

void DonateWarcads::LendFigure() {
    const TimeSpan since = UniversalTime::now() - SaveGame::profile().buddyCardDonateTime();
    if (since.totalHours() < Warcards::BuddyCardRefillTime) return Refuse(Texts::BuddyCardIsNotReady());
    data_.donatedBuddy = true;
}

void DonateWarcads::SlotSelect(int index) {
    const auto slot = static_cast<size_t>(index);
    if (!slots[slot]->entity()) return;
    const bool isFigure = slot == FigureSlot;
    // The figure also counts as lent while IsBuddycardInUse reports it, even if preData_ doesn't
    // have it.
    const bool isSaved = isFigure ? preData_.donatedBuddy || Squad().IsBuddycardInUse(SaveGame::profile().userId())
                                  : preData_.donatedCards[slot] != 0;
    if (isSaved) return Refuse(Texts::CanNotGetDonatedCard());
    if (isFigure) {
        data_.donatedBuddy = false;
    } else {
        // Leaves a gap and doesn't move the other cards, because isEdited and unsavedCards compare
        // data_ and preData_ slot by slot.
        data_.donatedCards[slot] = 0;
    }
    Reload();
    UpdateContent();
}

bool DonateWarcads::isEdited() const {
    return data_.donatedBuddy != preData_.donatedBuddy || data_.donatedCards != preData_.donatedCards;
}

// A card is new if its slot is empty in preData_: {4, 0, 0} saved and {4, 4, 7} shown give {4, 7}.
// This relies on SlotSelect never emptying a saved slot.
std::vector<uint8_t> DonateWarcads::unsavedCards() const {
    std::vector<uint8_t> cards;
    for (size_t i = 0; i < FigureSlot; ++i) {
        if (data_.donatedCards[i] != 0 && preData_.donatedCards[i] == 0) cards.push_back(data_.donatedCards[i]);
    }
    return cards;
}

// ---- Saving ----

// The menu owns the routines, because they must finish even if an accepted battle takes the player to another page.
void DonateWarcads::Close() {
    GameMainMenu::instance()->Start(isEdited() ? SaveAndLeave() : FadeAway(&object(), AfterClosing));
}

bool DonateWarcads::StepBack() {
    if (!saving->active()) Close();
    return true;
}

Routine DonateWarcads::SaveAndLeave() {
    const bool lendsFigure = data_.donatedBuddy && !preData_.donatedBuddy;
    // Sends only what was added. The values are captured because the loan may apply the change
    // after data_ and preData_ have moved on.
    Routine saved = Save([cards = unsavedCards(), lendsFigure](Donation& lent) {
        PutIn(lent, cards);
        lent.donatedBuddy |= lendsFigure;
        return true;
    });
    co_await saved;
    // Once the loan is over, Save has made both copies equal, so the panel fades. After a failure
    // the edits are still there, and the panel stays open for another try unless Save has closed
    // it.
    if (!isEdited()) co_await FadeAway(&object(), AfterClosing);
}

void DonateWarcads::WithdrawAll() {
    GameMainMenu::instance()->askSmall->ShowDialog(
        Texts::WithdrawAll(), Texts::WithdrawAllAsk(),
        [panel = Ref(this)](Framework::DialogResult answer) {
            if (panel && answer == Framework::DialogResult::Yes) {
                GameMainMenu::instance()->Start(panel->Save([](Donation& lent) {
                    // If mates have already taken all the cards, this returns false and there is
                    // nothing to write. The figure stays lent.
                    const bool hasCards = HasCards(lent);
                    lent.donatedCards = {};
                    return hasCards;
                }));
            }
        },
        {{Texts::Yes(), Framework::DialogResult::Yes}, {Texts::Cancel(), Framework::DialogResult::No}});
}

// If it is unknown whether the service has saved the change, nothing can be edited, so the panel closes.
Routine DonateWarcads::Save(CardLoan::Change change) {
    saving->setActive(true);
    CardLoan loan(SaveGame::profile().userId(), std::move(change));
    co_await loan.Run();
    saving->setActive(false);

    if (loan.isOver()) {
        // Comes first, because SavedDonation reads this record. It also applies if there was
        // nothing to change: the panel then catches up with what the service has.
        if (const auto& player = Squad().player()) player->warcards = loan.donation();
        data_ = preData_ = SavedDonation();
    } else if (MainMenu::playerAlreadyConnected) {
        TellOtherDevice();
    } else {
        GameMainMenu::instance()->serverConnectError->ShowDialog();
    }
    Reload();
    UpdateContent();
    Squad().ReloadAfterChange();
    const bool isUnclear = loan.outcome() == CardLoan::Outcome::Unknown;
    if (isUnclear || MainMenu::playerAlreadyConnected) co_await FadeAway(&object(), AfterClosing);
}

} // namespace Olvex::Game
