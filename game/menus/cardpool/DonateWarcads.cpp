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
#include "game/menus/store/Till.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/ServerConnectErrorDialog.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::InfoDialog;
using Framework::UniversalTime;

namespace {

constexpr float SquadPatience = 10; // seconds
constexpr float AfterClosing = 0.5f;
constexpr int FigureIsReady = 2 * Warcards::BuddyCardRefillTime; // hours ago: long enough to lend it again

SquadLeagueLoader& Squad() { return *LeagueManager::squad(); }
WarcardEntity& Figure() { return *Warcards::instance()->playerCard(); }

// Ids that name no card are dropped.
Zub::Service::WarcardData SavedDonation() {
    const auto& player = Squad().player();
    auto donation = player ? player->warcards : Zub::Service::WarcardData{.userId = SaveGame::profile().userId()};
    for (uint8_t& id : donation.donatedCards) {
        if (!Warcards::instance()->GetWarcard(id)) id = 0;
    }
    return donation;
}

auto CountOf(const Zub::Service::WarcardData& donation) {
    return std::ranges::count_if(donation.donatedCards, [](uint8_t id) { return id != 0; });
}

void SetFigureLentAt(const DateTime& time) { SaveGame::profile().playerInfo()->buddyCardDonateTime = time.toBinary(); }

void GiveBack(uint8_t cardId) {
    WarcardEntity* card = Warcards::instance()->GetWarcard(cardId);
    if (!card) return;
    card->setCount(card->count() + 1);
    GameSaver::SetDirty();
}

void GiveBackFigure() {
    Figure().setCount(1);
    SetFigureLentAt(UniversalTime::now() - TimeSpan::FromHours(FigureIsReady));
}

void Refuse(const std::string& reason) { InfoDialog::Show(Texts::Error(), reason, InfoDialog::DialogSize::Small, 0); }

} // namespace

// ---- Opening ----

void DonateWarcads::Created() {
    WarcardsView::Created();
    Squad().leagueLoaded.Add(this, &DonateWarcads::OnSquadLoaded);
}

void DonateWarcads::Show() { FadeIn(object()); }

void DonateWarcads::Enabled() {
    saving->setActive(false);
    isUnheard_ = false;
    data_ = preData_ = SavedDonation();
    if (preData_.Rearrange()) Start(SaveCompacted());
    data_ = preData_;
    Reload();
    WarcardsView::Enabled();
}

// If it fails, the next opening finds the gaps again.
Routine DonateWarcads::SaveCompacted() {
    saving->setActive(true);
    ZubClient::SaveWarcards call(preData_);
    co_await Until(call);
    saving->setActive(false);
}

void DonateWarcads::Reload() {
    Figure().setCount(data_.donatedBuddy ? 0 : 1);
    for (size_t i = 0; i < FigureSlot; ++i) {
        slots[i]->SetData(Warcards::instance()->GetWarcard(data_.donatedCards[i]), preData_.donatedCards[i] != 0);
    }
    slots[FigureSlot]->SetData(data_.donatedBuddy ? &Figure() : nullptr, preData_.donatedBuddy);
    withdrawAllButton->setActive(CountOf(preData_) > 0);
}

int DonateWarcads::GetCandidate(const WarcardEntity& card) const {
    const bool isListed = !card.isOrdinary() || std::ranges::count(data_.donatedCards, card.cardNumber()) > 0;
    return isListed ? 0 : -1;
}

bool DonateWarcads::IsSelected(const WarcardItem& item) const {
    return item.entity() && std::ranges::count(data_.donatedCards, item.entity()->cardNumber()) > 0;
}

// ---- Editing ----

void DonateWarcads::Select(WarcardItem& item) {
    WarcardEntity& card = *Ref(item.entity());
    if (card.count() - SaveGame::profile().GetCraftSlotCount(card.cardNumber()) < 1) return;
    const int slot = data_.GetFirstEmptySlot();
    if (!card.isOrdinary()) {
        LendFigure();
    } else if (slot >= 0) {
        card.setCount(card.count() - 1);
        data_.donatedCards[static_cast<size_t>(slot)] = card.cardNumber();
    }
    Reload();
    UpdateContent();
}

void DonateWarcads::LendFigure() {
    const TimeSpan since = UniversalTime::now() - SaveGame::profile().buddyCardDonateTime();
    if (since.totalHours() < Warcards::BuddyCardRefillTime) return Refuse(Texts::BuddyCardIsNotReady());
    data_.donatedBuddy = true;
    SetFigureLentAt(UniversalTime::now());
}

void DonateWarcads::SlotSelect(int index) {
    const auto slot = static_cast<size_t>(index);
    if (!slots[slot]->entity()) return;
    const bool isFigure = slot == FigureSlot;
    const bool isSaved = isFigure ? preData_.donatedBuddy || Squad().IsBuddycardInUse(SaveGame::profile().userId())
                                  : preData_.donatedCards[slot] != 0;
    if (isSaved) return Refuse(Texts::CanNotGetDonatedCard());
    if (isFigure) {
        data_.donatedBuddy = false;
        GiveBackFigure();
    } else {
        GiveBack(std::exchange(data_.donatedCards[slot], 0));
    }
    Reload();
    UpdateContent();
}

bool DonateWarcads::isEdited() const {
    return data_.donatedBuddy != preData_.donatedBuddy || data_.donatedCards != preData_.donatedCards;
}

std::vector<uint8_t> DonateWarcads::unsavedCards() const {
    std::vector<uint8_t> cards;
    for (size_t i = 0; i < FigureSlot; ++i) {
        if (data_.donatedCards[i] != 0 && preData_.donatedCards[i] == 0) cards.push_back(data_.donatedCards[i]);
    }
    return cards;
}

void DonateWarcads::DropEdits() {
    for (const uint8_t card : unsavedCards()) GiveBack(card);
    if (data_.donatedBuddy && !preData_.donatedBuddy) GiveBackFigure();
    data_ = preData_;
}

// There are more than before.
bool DonateWarcads::hasArrived() const { return isUnheard_ && CountOf(SavedDonation()) > CountOf(preData_); }

// Before the player can take back what is lent already.
void DonateWarcads::OnSquadLoaded() {
    if (!hasArrived()) return;
    Rebase();
    Reload();
    UpdateContent();
}

// Puts the edits on top of what is saved by now: mates may have taken cards.
void DonateWarcads::Rebase() {
    const std::vector<uint8_t> added = hasArrived() ? std::vector<uint8_t>() : unsavedCards();
    const bool lendsFigure = data_.donatedBuddy && !preData_.donatedBuddy;
    isUnheard_ = false;
    preData_ = SavedDonation();
    preData_.Rearrange();
    data_ = preData_;
    data_.donatedBuddy |= lendsFigure;
    for (const uint8_t card : added) {
        const int slot = data_.GetFirstEmptySlot();
        if (slot < 0) {
            GiveBack(card);
        } else {
            data_.donatedCards[static_cast<size_t>(slot)] = card;
        }
    }
}

// ---- Saving ----

// The menu sees each of them through: an accepted battle can take the player to another page meanwhile.
void DonateWarcads::Close() {
    GameMainMenu::instance()->Start(isEdited() ? SaveAndLeave() : FadeAway(&object(), AfterClosing));
}

Routine DonateWarcads::SaveAndLeave() {
    saving->setActive(true);
    co_await LoadAnew(&Squad(), SquadPatience);
    if (!Squad().isLoaded()) co_return End(false);
    Rebase();
    co_await Send();
    if (isEdited()) co_return End(false);
    co_await FadeAway(&object(), AfterClosing);
    Squad().Reload();
}

// What is under way counts as saved, so that a panel that is switched off meanwhile doesn't give it back.
Routine DonateWarcads::Send() {
    const Donation before = std::exchange(preData_, data_);
    ZubClient::SaveWarcards call(data_);
    co_await Until(call);
    if (call.success() && call.result()) {
        Squad().player()->warcards = data_;
        GameSaver::SaveNow(false);
    } else {
        preData_ = before;
        isUnheard_ = !call.success();
    }
}

void DonateWarcads::End(bool success) {
    saving->setActive(false);
    if (!success) GameMainMenu::instance()->serverConnectError->ShowDialog();
    if (!object().activeInTree()) DropEdits();
    Reload();
    UpdateContent();
    Squad().Reload();
}

void DonateWarcads::WithdrawAll() {
    GameMainMenu::instance()->askSmall->ShowDialog(
        Texts::WithdrawAll(), Texts::WithdrawAllAsk(),
        [panel = Ref(this)](Framework::DialogResult answer) {
            if (panel && answer == Framework::DialogResult::Yes) {
                GameMainMenu::instance()->Start(panel->TakeAllBack());
            }
        },
        {{Texts::Yes(), Framework::DialogResult::Yes}, {Texts::Cancel(), Framework::DialogResult::No}});
}

Routine DonateWarcads::TakeAllBack() {
    saving->setActive(true);
    co_await LoadAnew(&Squad(), SquadPatience);
    if (!Squad().isLoaded()) co_return End(false);
    Rebase();
    DropEdits();

    const Donation saved = preData_;
    Donation rest = saved;
    rest.donatedCards = {};
    ZubClient::SaveWarcards call(rest);
    co_await Until(call);
    const bool isDone = call.success() && call.result();
    if (isDone) {
        for (const uint8_t card : saved.donatedCards) GiveBack(card);
        data_ = preData_ = rest;
        GameSaver::SaveNow(false);
    }
    End(isDone);
}

} // namespace Olvex::Game
