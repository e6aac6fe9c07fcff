#include "game/menus/cardpool/WithdrawWarcads.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/motion/InOutTransform.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/menus/cardpool/PanelFades.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/ServerConnectErrorDialog.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// Seconds.
constexpr float BeforeTaking = 0.5f;
constexpr float BeforeSaving = 0.4f;
constexpr float SavingIsSeen = 2;
constexpr float AfterClosing = 0.2f;

// A buddy in the deck is not counted, but held all the same.
bool IsFree(const BuddyCardEntity& card) { return card.count() < 1 && !Warcards::instance()->IsInDeck(card); }

BuddyCardEntity* FreeBuddyCard() {
    for (const Ref<BuddyCardEntity>& card : Warcards::instance()->buddyCards()) {
        if (IsFree(*card)) return card.get();
    }
    return nullptr;
}

bool HoldsBuddy(const std::string& userId) {
    return std::ranges::any_of(Warcards::instance()->buddyCards(),
                               [&](const auto& card) { return card->userId() == userId && !IsFree(*card); });
}

} // namespace

void WithdrawWarcads::Created() { scrollView->initialize.Add(this, &WithdrawWarcads::InitializeItem); }

void WithdrawWarcads::InitializeItem(Object& row, int, const Framework::RowData& data) {
    row.Need<WarcardItem>().SetData(data.As<WarcardEntity>(), this);
}

// ---- The offer ----

void WithdrawWarcads::Show(PoolMember donor) {
    user_ = std::move(donor);
    isWithdrawed_ = false;
    FadeIn(object());
    for (const auto& later : {closeButton, saving, selectedPanel, Ref(&selectedWarcard->object())}) {
        later->setActive(false);
    }
    leaveButton->setActive(true);
    FadeIn(*selectPanel);
    name->setText(user_->data->shownName());
    fromName->setText(NumberText::Format(Texts::FromPlayer(), user_->data->shownName()));
    icon->SetData(user_->data);
    ListCards();
}

void WithdrawWarcads::ListCards() {
    scrollView->Clear();
    const std::string& donor = user_->data->userId();
    if (user_->warcards.donatedBuddy && !HoldsBuddy(donor)) {
        buddyEntity->setUserId(donor);
        buddyEntity->candidate = 0;
        buddyEntity->setCount(FreeBuddyCard() ? 1 : 0);
        scrollView->Add(buddyEntity);
    }
    for (const uint8_t id : user_->warcards.donatedCards) {
        if (WarcardEntity* card = Warcards::instance()->GetWarcard(id)) scrollView->Add(card);
    }
}

// ---- The choice ----

void WithdrawWarcads::Select(WarcardItem& item) {
    const bool isFigure = item.entity() == buddyEntity.get();
    if (isWithdrawed_ || (isFigure && !FreeBuddyCard())) return;
    isWithdrawed_ = true;
    leaveButton->setActive(false);
    GameMainMenu::instance()->Start(Take(&item)); // also when an accepted battle takes the player to another page
}

Routine WithdrawWarcads::Take(Ref<WarcardItem> row) {
    const Ref<WarcardEntity> card = row->entity();
    FlyFrom(*row);
    co_await FadeAway(selectPanel, BeforeTaking);
    Receive(*card);
    SaveGame::profile().lastCardWithdrawTimeL = Framework::UniversalTime::now().toBinary();
    FadeIn(*selectedPanel);
    co_await Seconds(BeforeSaving);
    co_await SaveDonation();
}

void WithdrawWarcads::FlyFrom(const WarcardItem& row) {
    const CanvasRect& place = *CanvasRect::Of(row.object());
    const Vector2 middle = place.rect().center();
    row.object().setActive(false);
    selectedWarcard->object().setActive(true);
    selectedWarcard->SetData(row.entity());
    selectedWarcard->place().setPosition(row.place().PointToWorld({middle.x, middle.y, 0}));
    auto& flight = selectedWarcard->object().Need<Framework::InOutTransform>();
    flight.outData.CopyFrom(*CanvasRect::Of(flight.object()));
    flight.OutNow();
    flight.In();
}

void WithdrawWarcads::Receive(WarcardEntity& card) {
    Zub::Service::WarcardData& donation = user_->warcards;
    if (&card == buddyEntity.get()) {
        donation.donatedBuddy = false;
        BuddyCardEntity* own = FreeBuddyCard();
        if (!own) return;
        own->setUserId(user_->data->userId());
        own->setCount(1);
        return;
    }
    const auto slot = std::ranges::find(donation.donatedCards, card.cardNumber());
    if (slot == donation.donatedCards.end()) return;
    *slot = 0;
    card.setCount(card.count() + 1);
}

// Until the service has taken it.
Routine WithdrawWarcads::SaveDonation() {
    const Ref<ServerConnectErrorDialog> error = GameMainMenu::instance()->serverConnectError;
    for (bool isSaved = false; !isSaved;) {
        Framework::TimeWatch seen;
        seen.Begin(SavingIsSeen);
        saving->setActive(true);
        ZubClient::SaveWarcards call(user_->warcards);
        co_await Until(call);
        co_await Seconds(seen.timeLeft());
        saving->setActive(false);
        isSaved = call.success() && call.result();
        if (!isSaved) error->ShowDialog();
        while (error->isBusy()) co_await NextFrame();
    }
    closeButton->setActive(true);
    GameSaver::SetDirty();
}

void WithdrawWarcads::Close() { GameMainMenu::instance()->Start(Leave()); }

Routine WithdrawWarcads::Leave() {
    LeagueManager::squad()->Reload();
    co_await FadeAway(&object(), AfterClosing);
}

} // namespace Olvex::Game
