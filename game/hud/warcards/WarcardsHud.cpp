/*
 * Shows the playable cards of the deck in a bar that slides open and shut, and carries out the
 * choice of a card. Opening, closing and playing are routines that span several frames, and a flag
 * for each keeps a second one from starting. After a card was played, FrameStep leads through the
 * reload with two watches and opens the bar again. In ranked battles the buddies of both sides are
 * loaded into fields that belong to the class, so Destroyed has to empty them.
 */
#include "game/hud/warcards/WarcardsHud.h"

#include <utility>

#include "engine/objects/Routine.h"
#include "framework/core/Utility.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/values/MathHelper.h"
#include "framework/ui/layout/FixedLayouts.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/values/Fills.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/hud/warcards/BuddyLoaders.h"
#include "game/hud/warcards/WarcardsHudItem.h"
#include "game/state/player/UserData.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Fading;
using Framework::InOutTransform;

namespace {

bool IsRanked() { return BattleManager::gameMode == GameMode::RankedBattle; }

// The buddy card counts only in ranked battles: a deck of three with a buddy gives 4 there and 3
// elsewhere.
int CardCount() {
    const Warcards& cards = *Warcards::instance();
    return cards.deckCount() + (IsRanked() && !cards.isDeckBuddycardEmpty() ? 1 : 0);
}

bool HasAnyCard() { return CardCount() > 0; }
// On a guest's device a card that is being played still counts, so more than one is needed to be
// sure that another remains.
bool HasSeveralCards() { return CardCount() > 1; }

} // namespace

void WarcardsHud::Created() {
    buttonIO_ = &button->Need<InOutTransform>();
    layoutGroup_ = &content->Need<Framework::FixedHorizontalLayoutGroup>();
}

void WarcardsHud::Started() {
    if (GameDatabase::instance()->rank() < Warcards::UnlockAtRank) return setEnabled(false);
    // Sets the closed state, from which Open starts below.
    buttonIO_->OutNow();
    Slide(false);
    if (!HasAnyCard() || BattleManager::isDailyMissionOrInvasion()) return object().setActive(false);
    Open();
    reload->object().setActive(false);
    RebuildCards();
    GameEvents::warcardDeckChanged.Add(this, &WarcardsHud::OnDeckChanged);
    if (!IsRanked()) return;
    LoadPlayersBuddy();
    LoadOpponentsBuddy();
}

void WarcardsHud::FrameStep() {
    if (reloadWatch_.isEnabledAndOver()) {
        // Must end before the bar can return, because Open refuses while this watch is enabled.
        // The second watch leaves time for the fade: if that takes 0.5 seconds, the bar opens
        // after 0.7.
        reloadWatch_.End();
        reload->fading->FadeToZero(false);
        reopenWatch_.Begin(reload->fading->fadeInTime + 0.2f);
    }
    if (reopenWatch_.isEnabledAndOver()) {
        reopenWatch_.End();
        reload->object().setActive(false);
        if (HasAnyCard()) Open();
    }
    // The handle is hidden while the bar is open. If it is visible, the bar has to be opened here.
    const Fading& handle = *buttonIO_->fading();
    if (!isOpen_ && handle.alpha() > 0.98f && !handle.isFadeIn() && HasAnyCard()) Open();
}

void WarcardsHud::Destroyed() {
    for (std::shared_ptr<UserData>* buddy : {&playerBuddy, &opponentBuddy}) {
        // The field is emptied before the icons are destroyed, so it no longer leads to a record
        // without them.
        if (const auto gone = std::exchange(*buddy, nullptr)) gone->DestroyIcons();
    }
}

// ---- The deck ----

void WarcardsHud::RebuildCards() {
    // A card that is being played is no longer among these children, since TakeOut has moved it to
    // the canvas. Its animation therefore survives a rebuild.
    for (Object* old : content->children()) {
        old->setActive(false);
        old->Destroy();
    }
    for (int slot = 0; slot <= Warcards::BuddyCardIndex; ++slot) {
        WarcardEntity* card = Warcards::instance()->GetDeckSlot(slot);
        // The last slot holds the buddy and depends on the game mode; the others must be open.
        // Empty slots get no item.
        if (!card || !(slot == Warcards::BuddyCardIndex ? IsRanked() : Warcards::IsSlotOpen(slot))) continue;
        auto& item = prefab->Copy(*content).Need<WarcardsHudItem>();
        item.object().name = "Warcard " + std::to_string(slot + 1);
        item.hud = this;
        item.SetData(card);
    }
}

// On a guest's device a card leaves the deck only when the host has confirmed it. By then the bar may be open again,
// without any card to show.
void WarcardsHud::OnDeckChanged() {
    RebuildCards();
    if (HasSeveralCards()) Open();
    if (!HasAnyCard()) Close();
}

void WarcardsHud::LoadPlayersBuddy() {
    // Gives null for an empty slot as well as for a card of another kind.
    const auto* card = dynamic_cast<BuddyCardEntity*>(Warcards::instance()->GetDeckSlot(Warcards::BuddyCardIndex));
    if (!card) return;
    // The squad may already hold the record. Without it everything is loaded, with a record that
    // lacks its info only that is added, and a complete one needs no call.
    playerBuddy = LoadedSquad() ? LoadedSquad()->GetUser(card->userId()) : nullptr;
    if (!playerBuddy) {
        Start(BuddyLoaders::LoadUser(card->userId(), BuddyLoaders::Tries, [](auto user) { playerBuddy = user; }));
    } else if (!playerBuddy->info) {
        Start(BuddyLoaders::LoadInfo(playerBuddy));
    }
}

void WarcardsHud::LoadOpponentsBuddy() {
    const std::shared_ptr<WarcardDeckData> deck =
        GameBoard::opponent() ? GameBoard::opponent()->warcardDeck() : nullptr;
    if (!deck || deck->buddyCards().empty()) return;
    // The reference points into the deck, which the shared pointer above keeps alive until
    // LoadUser has copied the id. A failed call isn't repeated here, unlike for the player's
    // buddy.
    const std::string& mate = Framework::Utility::Random(deck->buddyCards());
    if (!mate.empty()) Start(BuddyLoaders::LoadUser(mate, 1, [](auto user) { opponentBuddy = user; }));
}

// ---- Opening and closing ----

void WarcardsHud::Open() {
    // Also does nothing while the bar is closing, because isOpen_ stays true until that has ended.
    if (!isOpening_ && !isOpen_ && !reloadWatch_.isEnabled()) Start(Opening());
}

Routine WarcardsHud::Opening() {
    // Cancels a planned reopening, which this one makes needless.
    reopenWatch_.End();
    // Covers the wait below, during which isOpen_ is still false and FrameStep could start a
    // second opening.
    isOpening_ = true;
    if (buttonIO_->fading()->alpha() < 0.1f) {
        buttonIO_->Out();
        // The content starts to slide 0.1 seconds before the handle's time is up: a fade of 0.5
        // seconds is waited for during 0.4.
        co_await Seconds(buttonIO_->fading()->fadeInTime - 0.1f);
    }
    Slide(true);
    isOpening_ = false;
    isOpen_ = true;
}

void WarcardsHud::Close() {
    if (isOpen_ && !isClosing_) Start(Closing());
}

Routine WarcardsHud::Closing() {
    isClosing_ = true;
    Slide(false);
    // The flags change only after this wait, so the bar can't be reopened halfway through its
    // slide.
    co_await Seconds(0.9);
    if (HasSeveralCards()) buttonIO_->In();
    isClosing_ = false;
    isOpen_ = false;
}

void WarcardsHud::Slide(bool in) {
    contentOut->setActive(!in);
    contentIn->setActive(in);
}

// ---- Playing a card ----

bool WarcardsHud::Select(WarcardsHudItem& item) {
    // One card at a time; the result tells the caller whether his card was accepted.
    if (isExecuting_) return false;
    Start(Executing(&item));
    return true;
}

Routine WarcardsHud::Executing(Ref<WarcardsHudItem> item) {
    isExecuting_ = true;
    layoutGroup_->setEnabled(false); // the other cards stay where they are
    const Ref<InOutTransform> way = &TakeOut(*item);
    item->ShowExecuteAnimation();
    co_await Seconds(0.5);
    way->In();
    Close();
    // Without another card there is nothing to reload for, and the bar stays closed. With one, the
    // next choice is possible after 0.5 + 1 seconds, otherwise after 0.5.
    if (HasSeveralCards()) {
        BeginReload();
        co_await Seconds(1);
    }
    layoutGroup_->setEnabled(true);
    isExecuting_ = false;
}

// Prepares the card's way to the middle of the screen: its present position is "out", the middle is "in".
InOutTransform& WarcardsHud::TakeOut(WarcardsHudItem& item) {
    constexpr float Growth = 3;
    Object& card = item.object();
    auto& rect = card.Need<CanvasRect>();
    // Read before the card changes its parent and set again afterwards, so that it keeps its size
    // under the canvas.
    const Vector2 size = rect.size();
    card.setParent(canvas.get());
    rect.setSize(size);
    const Framework::RectTransformData out = Framework::MathHelper::GetRelative(rect);
    // Half of the enlarged size, as a share of the canvas: a card 0.1 wide gets 0.15, so it ends
    // between 0.35 and 0.65, three times as wide.
    const Vector2 middle(0.5f, 0.5f), half = (out.anchorMax - out.anchorMin) * (Growth / 2);

    card.Add<Fading>([](Fading& fading) {
        fading.fadeInTime = fading.fadeOutTime = 1;
        fading.smoothStep = true;
    });
    auto& way = card.Add<InOutTransform>([&](InOutTransform& each) {
        // Both ends start as copies of the present place, and then only the anchors of "in" are
        // replaced.
        each.inData = each.outData = out;
        each.inData.anchorMin = middle - half;
        each.inData.anchorMax = middle + half;
    });
    // Starts the card where it already is, so it doesn't jump before In is called.
    way.OutNow();
    return way;
}

void WarcardsHud::BeginReload() {
    reload->object().setActive(true);
    reload->fading->FadeToOne(true);
    // This watch also blocks Open until FrameStep ends it. The fill takes its length from it, so
    // both finish together.
    reloadWatch_.Begin(Warcards::ExecuteInterval);
    reloadFill->Fill(reloadWatch_.length());
}

} // namespace Olvex::Game
