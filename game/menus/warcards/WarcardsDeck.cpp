/*
 * Moves cards between the player's collection and his battle deck. Select looks for a fitting
 * slot, writes the card's number into it and lowers the count; TakeOut does the reverse. Slot and
 * count must change together, or copies would be lost or doubled. After either, UpdateContent
 * rebuilds the list and then the slots from the Warcards instance, which holds the deck.
 */
#include "game/menus/warcards/WarcardsDeck.h"

#include "engine/canvas/controls/ScrollView.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"

namespace Olvex::Game {

namespace {

// False if the slot has no card that can be removed.
bool TakeOut(int slot) {
    WarcardEntity* card = Warcards::instance()->GetDeckSlot(slot);
    if (!card || card->type == WarcardType::Player) return false;
    Warcards::instance()->SetDeckSlot(slot, 0);
    // An ordinary card with two copies left goes back to three. A squad mate's card exists once,
    // so its count is set to 1. Number 0 above empties the slot.
    card->setCount(card->isOrdinary() ? card->count() + 1 : 1);
    return true;
}

// The first free slot of the deck that fits the card, or -1.
int FreeSlotFor(const WarcardEntity& card) {
    const Warcards& cards = *Warcards::instance();
    if (card.isOrdinary()) return card.count() >= 1 ? cards.GetEmptyDeckSlot() : -1;
    // A squad mate's card fits only its own slot, and the player's own card fits none.
    return card.type == WarcardType::Buddy && cards.isDeckBuddycardEmpty() ? Warcards::BuddyCardIndex : -1;
}

} // namespace

void WarcardsDeck::Created() {
    WarcardsView::Created();
    GameEvents::vipStateChanged.Add(this, &WarcardsDeck::OnVIPStateChanged);
}

void WarcardsDeck::OnVIPStateChanged() {
    if (running()) Enabled();
}

void WarcardsDeck::Enabled() {
    const bool isVIP = Warcards::IsSlotOpen(Warcards::VIPCardIndex);
    // Must come before the base call, which lists the cards by count; the returned card would
    // otherwise be missing or show too few copies.
    if (!isVIP) TakeOut(Warcards::VIPCardIndex);
    WarcardsView::Enabled();
    getVIP->setActive(!isVIP);
    unlockSlot->setActive(!Warcards::IsSlotOpen(Warcards::ValuePackCardIndex));
}

// ---- The list ----

bool WarcardsDeck::IncludeBuddyCards() const { return BattleManager::gameMode == GameMode::RankedBattle; }

int WarcardsDeck::GetCandidate(const WarcardEntity& card) const {
    // A card whose last copy is in the deck has count 0 but stays listed as a candidate.
    return card.count() > 0 || Warcards::instance()->IsInDeck(card) ? 0 : -1;
}

void WarcardsDeck::CatChanged(bool on) {
    WarcardsView::CatChanged(on);
    // Consumed by the next UpdateContent, so only a change of filter scrolls back to the start;
    // adding or removing a card keeps the position.
    resetScroll_ = true;
}

void WarcardsDeck::UpdateContent() {
    WarcardsView::UpdateContent();
    RefreshSlots();
    if (std::exchange(resetScroll_, false)) scrollView->scrollView()->SetScrollPosition(Engine::Axis::Horizontal, 0);
}

// ---- The slots ----

void WarcardsDeck::RefreshSlots() {
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->SetData(Warcards::instance()->GetDeckSlot(static_cast<int>(i)));
    slots[Warcards::BuddyCardIndex]->object().setActive(IncludeBuddyCards());
}

void WarcardsDeck::Select(WarcardItem& item) {
    WarcardEntity& card = *Engine::Ref(item.entity());
    const int slot = FreeSlotFor(card);
    if (slot < 0) return;
    Warcards::instance()->SetDeckSlot(slot, card.cardNumber());
    // The counterpart of TakeOut: three copies become two, and a squad mate's card goes to 0.
    card.setCount(card.isOrdinary() ? card.count() - 1 : 0);
    UpdateContent();
}

void WarcardsDeck::SlotSelect(int index) {
    if (TakeOut(index)) UpdateContent();
}

} // namespace Olvex::Game
