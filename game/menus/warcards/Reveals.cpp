/*
 * Shows newly received warcards and turns them over, by tapping or by itself. A dialog lays cards
 * out with NewWarcard::SetData; NewWarcard::Show then turns one over and raises `shown`, on which
 * the pack dialog unlocks its button and the daily one starts its closing delay. The pack dialog
 * queues packs and takes one whenever it opens afresh, while the crafted dialog makes its cards
 * anew and reveals them in a routine. `wasInStack` tells a fresh opening from a return from under
 * another dialog, where the pack and daily dialogs must not lay the cards out again.
 */
#include "game/menus/warcards/Reveals.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/canvas/controls/Button.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/menus/warcards/WarcardsView.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;

namespace {

// A pack of n cards uses the first n of these positions.
constexpr size_t OrderOfUse[CardpackResultDialog::Positions] = {0, 1, 5, 6, 2, 7, 3, 8, 4};

constexpr float DailyAbundance = 20; // the highest abundance of these cards

// Seconds.
constexpr float DailyClosingDelay = 1.5f;
// With three cards the turns come after about 0.5, 0.62 and 0.74 seconds.
constexpr float FirstRevealAfter = 0.5f, RevealInterval = 0.12f;

// Inactive cards count as shown: a pack of four leaves five of the nine positions inactive, and
// waiting for those would keep the dialog open forever.
bool AreAllShown(const NewWarcards& cards) {
    return std::ranges::all_of(cards, [](const auto& card) { return card->isShowed() || !card->object().active(); });
}

} // namespace

// ---- NewWarcard ----

void NewWarcard::SetData(WarcardEntity* card) {
    // Cleared before the object is activated, because Enabled calls Turn, which picks its trigger
    // by this flag.
    isShowed_ = false;
    object().setActive(true);
    if (!card) Log::Warning("Invalid warcard");
    WarcardInfo::SetData(card);
    // An object that was already active gets no Enabled from the activation above, so the card is
    // laid face down here.
    if (running()) Turn();
}

void NewWarcard::Show() {
    // The flag is set before `shown` is raised, so a listener that calls AreAllShown already
    // counts this card.
    if (std::exchange(isShowed_, true)) return;
    Turn();
    shown();
}

// Also called when the dialog reappears from under another one, where a card that was turned over must stay so.
void NewWarcard::Turn() {
    auto& animator = object().Need<Animator>();
    // A trigger that the animator hasn't consumed yet stays set and could turn the card back
    // later, so the opposite one is cleared first.
    animator.ResetTrigger(isShowed_ ? "Reset" : "Show");
    animator.Trigger(isShowed_ ? "Show" : "Reset");
}

// ---- CardpackResultDialog ----

void CardpackResultDialog::Started() {
    for (const Ref<NewWarcard>& card : cards) card->shown.Add(this, &CardpackResultDialog::CheckContinue);
}

void CardpackResultDialog::ShowCards(std::string caption, Warcards::Cards drawn) {
    // Queued before the dialog is opened, because Show takes its pack from the front of this
    // queue.
    packs_.push_back(std::move(drawn));
    ShowDialog(std::move(caption), "");
}

void CardpackResultDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (!wasInStack && !packs_.empty()) {
        LayOut(packs_.front());
        packs_.pop_front();
    }
    // Freshly laid out cards lie face down, so this locks the button until the last of them is
    // turned over.
    CheckContinue();
}

void CardpackResultDialog::LayOut(const Warcards::Cards& drawn) {
    for (const Ref<NewWarcard>& card : cards) card->object().setActive(false);
    // The positions are already hidden here, so after this error the dialog is empty and can still
    // be closed.
    if (drawn.size() > Positions) return Log::Error("Invalid number of warcard types");

    // Sorting keeps the drawn order along the positions. Five cards use 0, 1, 5, 6, 2, sorted to
    // 0, 1, 2, 5, 6, so the third card goes to position 2 and the fifth to 6.
    std::vector<size_t> used(OrderOfUse, OrderOfUse + drawn.size());
    std::ranges::sort(used);
    for (size_t i = 0; i < drawn.size(); ++i) cards[used[i]]->SetData(drawn[i].get());
}

void CardpackResultDialog::CheckContinue() { continueButton->setInteractable(AreAllShown(cards)); }

// The collection is refreshed only after all cards were turned over, so that it doesn't reveal them.
void CardpackResultDialog::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    // A list that isn't running needs no refresh here, as it updates itself when it is enabled or
    // started.
    if (warcads->running() && packs_.empty() && AreAllShown(cards)) warcads->UpdateContent();
}

// ---- DailyVIPWarcardsDialog ----

void DailyVIPWarcardsDialog::Started() {
    for (const Ref<NewWarcard>& card : cards) card->shown.Add(this, &DailyVIPWarcardsDialog::OnCardShown);
}

void DailyVIPWarcardsDialog::Give(Response response) {
    drawn_.clear();
    while (drawn_.size() < cards.size()) {
        drawn_.push_back(Warcards::instance()->GetRandomWarcard(DailyAbundance));
        // The cards are added before the dialog opens, so the reveal is only a display and the
        // player has them however it ends.
        drawn_.back()->Add(1);
    }
    ShowDialog(std::move(response));
}

void DailyVIPWarcardsDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    if (wasInStack) return;
    for (size_t i = 0; i < drawn_.size(); ++i) cards[i]->SetData(drawn_[i].get());
}

void DailyVIPWarcardsDialog::OnCardShown() {
    if (AreAllShown(cards)) closing_.Begin(DailyClosingDelay);
}

void DailyVIPWarcardsDialog::FrameStep() {
    FadeDialog::FrameStep();
    // While another dialog lies on top the watch isn't ended, so this one closes as soon as it is
    // on top again.
    if (!closing_.isEnabledAndOver() || menu->topDialog() != this) return;
    closing_.End();
    Close(DialogResult::OK);
}

// ---- CraftedWarcard ----

void CraftedWarcard::ShowCards(WarcardsView* view, std::string caption, const Warcards::Cards& drawn) {
    view_ = view;
    // The cards of the previous craft are destroyed first, since `content` keeps its children
    // between openings.
    for (const Ref<NewWarcard>& card : std::exchange(warcards_, {})) card->object().Destroy();
    for (const Ref<WarcardEntity>& entity : drawn) {
        auto& card = warcardPrefab->Copy(*content).Need<NewWarcard>();
        card.SetData(entity.get());
        warcards_.emplace_back(&card);
    }
    ShowDialog(std::move(caption), "");
}

void CraftedWarcard::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    continueButton->setActive(false);
    // Also runs on a return from under another dialog. Cards that were turned over ignore the
    // second Show, and the button comes back at the end of the pass.
    Start(Reveal());
}

Routine CraftedWarcard::Reveal() {
    co_await Seconds(FirstRevealAfter);
    for (size_t i = 0; i < warcards_.size(); ++i) {
        if (i > 0) co_await Seconds(RevealInterval);
        warcards_[i]->Show();
    }
    continueButton->setActive(true);
}

void CraftedWarcard::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    if (view_) view_->UpdateContent();
}

} // namespace Olvex::Game
