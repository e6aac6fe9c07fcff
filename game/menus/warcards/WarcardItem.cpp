/*
 * Fills the rows and slots that show a warcard. A row keeps the list that contains it and asks it
 * how many copies are free and whether the row is selected; a tap goes back to that list. SetData
 * binds a card and ends in RefreshUI, which can be called again at any time to show new counts
 * without binding anew. Copies lying in craft slots still belong to the card's count, so they are
 * subtracted for display and spared when cards are dropped.
 */
#include "game/menus/warcards/WarcardItem.h"

#include "engine/base/Log.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/menus/store/Till.h"
#include "game/menus/warcards/WarcardsView.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

namespace {

constexpr float DimmedAlpha = 0.6f;

} // namespace

int IWarcadsView::CountFree(const WarcardEntity& card) const {
    // With three copies, two of them in craft slots, one is free.
    return card.count() - SaveGame::profile().GetCraftSlotCount(card.cardNumber());
}

// ---- WarcardItem ----

void WarcardItem::SetData(WarcardEntity* card, IWarcadsView* container) {
    // Stored first, because RefreshUI asks the container for the free copies and the selection.
    container_ = container;
    SetData(card);
    if (!card) {
        Log::Warning("Invalid warcard");
        // Undoes the dimming and the number that a previous card may have left on this row.
        canvas->setAlpha(1);
        if (countBg) countBg->setActive(false);
        return;
    }
    object().name = card->object().name;
    if (!card->isOrdinary()) ShowOwner();
    if (dropButton) dropButton->setActive(dynamic_cast<MyWarcadsTab*>(container) != nullptr);
    RefreshUI();
}

// For an unknown squad mate the player's own portrait is shown.
void WarcardItem::ShowOwner() {
    auto& portrait = icon->object().Need<SoldierIconLoader>();
    if (!portrait.data()) portrait.SetData(SaveGame::profile().player());
    if (rankIcon) rankIcon->setRank(portrait.data()->rank());
    if (rank) rank->setText(Convert(portrait.data()->rank()));
}

void WarcardItem::RefreshUI() {
    const WarcardEntity* card = entity();
    if (!card) return;
    if (name) name->setText(card->uiName()); // set again, because the language may have changed
    if (description) description->setText(card->uiDesc());
    // A row without a number or a container counts as having one copy, so it is neither dimmed nor
    // locked. Otherwise 0 dims it and hides the button, 1 shows it without a number, and 3 shows
    // "3".
    const int available = countBg && container_ ? container_->CountFree(*card) : 1;
    canvas->setAlpha(available < 1 ? DimmedAlpha : 1);
    if (button) button->setActive(available >= 1);
    if (countBg) {
        countBg->setActive(available > 1);
        count->setText(Convert(available));
    }
    border->setActive(container_ && container_->IsSelected(*this));
    if (timer && card->type == WarcardType::Player) ShowRefillTime();
}

void WarcardItem::ShowRefillTime() const {
    const DateTime end = SaveGame::profile().buddyCardDonateTime() + TimeSpan::FromHours(Warcards::BuddyCardRefillTime);
    // The time left, which falls to zero or below once the refill time has passed since the last
    // donation; then the timer is hidden.
    const auto seconds = static_cast<float>((end - Framework::UniversalTime::now()).totalSeconds());
    timer->object().setActive(seconds > 0);
    if (seconds > 0) timer->setElapsedTime(seconds);
}

bool WarcardItem::isDisable() const { return disable->active(); }
void WarcardItem::setIsDisable(bool on) { disable->setActive(on); }

void WarcardItem::Select() {
    if (container_) container_->Select(*this);
}

void WarcardItem::Drop() {
    // Null in any list but the player's collection, so a call from elsewhere does nothing.
    const Ref<MyWarcadsTab> collection = dynamic_cast<MyWarcadsTab*>(container_.get());
    if (!collection || !entity()) return;
    const int copies = collection->CountFree(*entity());
    std::string title = Texts::DropWarcard();
    if (copies > 1) title = TextFormat::InReadingOrder(title, "×" + Convert(copies));
    // The answer comes later, when the row may show another card or the list may be gone. So the
    // card is captured instead of the row, and the list is checked again.
    Till::Ask(std::move(title), Texts::AYSDropWarcardMSG(), [collection, card = Ref(entity())] {
        // With five copies, two of them in craft slots, the question says ×3 and the count becomes
        // 2. The slots are read when the answer comes, not when the question is asked.
        card->setCount(SaveGame::profile().GetCraftSlotCount(card->cardNumber())); // cards in a craft slot are kept
        if (collection) collection->UpdateContent();
    });
}

// ---- WarcardSlot ----

void WarcardSlot::SetData(WarcardEntity* card, bool isLocked) {
    face->setActive(card != nullptr);
    WarcardInfo::SetData(card);
    // Set on every call, so that a slot which held a locked card gets its full opacity back.
    icon->setColor(Color::White.withAlpha(isLocked ? DimmedAlpha : 1));
}

} // namespace Olvex::Game
