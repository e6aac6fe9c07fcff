/*
 * Shows what the squad members lend and opens the panel for lending or taking. Fill hands the
 * loader's shared member records to the scroll view, FillRow ties a row to one of them, and a tap
 * goes through the row to CardPool::Select, which picks the panel. Rows keep the shared record and
 * not a copy, so Refresh shows a changed donation without a new Fill. Rows and pool both ask
 * CardPoolWithdrawTimer whether the wait between two cards is over.
 */
#include "game/menus/cardpool/CardPool.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/UniversalTime.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/menus/cardpool/DonateWarcads.h"
#include "game/menus/cardpool/WithdrawWarcads.h"
#include "game/menus/shell/Calls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/leagues/Loaded.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr const char* TimeColor = "EF3DF7";
constexpr float PollInterval = 0.5f; // seconds

using SquadUser = SquadLeagueLoader::SquadUser;

} // namespace

// ---- CardPoolMemberItem ----

void CardPoolMemberItem::SetData(CardPool& owner, PoolMember member) {
    owner_ = &owner;
    member_ = std::move(member);
    SetUser(member_->data);
    position->setText(TextFormat::GetOrder(member_->order));
    Refresh();
}

// Reads the member's record anew, so SetData must have set member_ before.
void CardPoolMemberItem::Refresh() {
    const bool isOwn = member_->data->isPlayer();
    const Zub::Service::WarcardData& lent = member_->warcards;
    donateButton->setActive(isOwn);
    withdrawButton->setActive(!isOwn && lent.HasDonatedCard() && CardPoolWithdrawTimer::isAvailable());
    donated->setActive(lent.HasDonatedCard());
    notDonated->setActive(!lent.HasDonatedCard());
    figure->setActive(lent.donatedBuddy);
    buddyCard->SetData(lent.donatedBuddy ? member_->data : nullptr);

    // Zeros are empty slots and are skipped, so the cards close up: {0, 5, 0, 7} puts 5 into
    // cards[0] and 7 into cards[1]. Widgets left over get null, and ids beyond the last widget are
    // not shown.
    size_t next = 0;
    for (const uint8_t id : lent.donatedCards) {
        if (id != 0 && next < cards.size()) cards[next++]->SetData(Warcards::instance()->GetWarcard(id));
    }
    while (next < cards.size()) cards[next++]->SetData(nullptr);
}

void CardPoolMemberItem::Click() {
    if (owner_) owner_->Select(member_);
}

// ---- CardPool ----

LeagueLoaderBase* CardPool::loader() const { return LeagueManager::squad(); }

bool CardPool::Fill() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (!squad) return false;
    for (const PoolMember& member : squad->users()) scrollView->Add(member);
    return squad->members() > 0;
}

void CardPool::FillRow(Object& row, const Framework::RowData& data) {
    row.Need<CardPoolMemberItem>().SetData(*this, data.As<SquadUser>());
}

bool CardPool::IsOwn(const Framework::RowData& data) const { return data.As<SquadUser>()->data->isPlayer(); }

// Leaving the tab ends a running PrepareDonation, which then doesn't hide `loading`. So that is done here.
void CardPool::Enabled() {
    StandingsBoard::Enabled();
    loading->setActive(!isFilled());
}

void CardPool::FrameStep() {
    const bool canWithdraw = CardPoolWithdrawTimer::isAvailable();
    // The exchange yields the last frame's value, so a refresh falls due in the frame in which the
    // wait begins or ends. An earlier request from Select is kept by the |=.
    pendRefresh_ |= std::exchange(couldWithdraw_, canWithdraw) != canWithdraw;
    if (!pendRefresh_ || donate->object().activeInTree() || withdraw->object().activeInTree()) return;
    pendRefresh_ = false;
    for (Object* row : scrollView->Items()) {
        if (row) row->Need<CardPoolMemberItem>().Refresh();
    }
}

void CardPool::Select(PoolMember member) {
    pendRefresh_ = true;
    if (member->data->isPlayer()) return DonateCards();
    if (member->warcards.HasDonatedCard() && CardPoolWithdrawTimer::isAvailable()) return withdraw->Show(member);
    // Turned off first, because a notice still shown from the last tap would otherwise not be
    // activated again and its animation would not restart.
    notifyTime->setActive(false);
    notifyTime->setActive(true);
}

void CardPool::DonateCards() {
    if (!isPreparing_) Start(PrepareDonation());
}

Routine CardPool::PrepareDonation() {
    const Framework::BusyFlag preparing(isPreparing_);
    loading->setActive(true);
    // Settled before the fetch, so that the donation is not read while an earlier change is still
    // unresolved. The fetch must end before Show, because the panel copies the squad's record as
    // soon as it is enabled.
    co_await CardLoan::Settle();
    LeagueManager::squad()->UpdateMyWarcards();
    while (LeagueManager::squad()->isUpdatingWarcards()) co_await Seconds(PollInterval);
    loading->setActive(false);
    if (CardLoan::isAnyOpen()) co_return TellConnectionError();
    donate->Show();
}

// ---- CardPoolWithdrawTimer ----

float CardPoolWithdrawTimer::timeLeft() {
    const TimeSpan interval = TimeSpan::FromHours(GameDatabase::instance()->warcardWithdrawInvertal);
    const DateTime next = SaveGame::profile().lastCardWithdrawTime() + interval;
    // Negative once the wait is over: with an interval of 4 hours and a card taken 5 hours ago,
    // the result is -3600.
    return static_cast<float>((next - Framework::UniversalTime::now()).totalSeconds());
}

bool CardPoolWithdrawTimer::isAvailable() { return timeLeft() < 0; }

void CardPoolWithdrawTimer::Created() { GameEvents::lookAgain.Add(this, &CardPoolWithdrawTimer::CheckAvailability); }

void CardPoolWithdrawTimer::CheckAvailability() {
    const float seconds = timeLeft();
    wasAvailable_ = isAvailable();
    if (panel) panel->setActive(!wasAvailable_);
    // Passing "{0}" as an argument leaves a placeholder in the finished text, for the time that
    // the timer fills in.
    timer->format = NumberText::Format(Texts::AvailableIn(), TimeColor, "{0}");
    timer->setElapsedTime(std::max(seconds, 0.0f));
}

void CardPoolWithdrawTimer::FrameStep() {
    if (wasAvailable_ != isAvailable()) CheckAvailability();
}

} // namespace Olvex::Game
