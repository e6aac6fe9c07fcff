/*
 * Fills three lists of streaks from one answer and counts down to the end time it names. When the
 * count reaches 0, FrameStep asks for a new answer with new lists and a new end, so an open board
 * passes into the next season by itself. Other code reaches the board through the static methods,
 * which have no effect or give 0 before one has been created.
 */
#include "game/menus/boards/BestWinnerUsers.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Routine.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/net/LeagueCalls.h"
#include "game/state/saving/ServiceState.h"
#include "game/widgets/texts/TimerText.h"

using namespace Engine;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::RowData;
using Olvex::Framework::Format::Convert;
using Zub::Service::BestWinnerUserData;
using Zub::Service::TopDiehardUserData;

namespace Olvex::Game {

namespace {

// An end that has passed gives 0, which makes FrameStep ask again. An end 200 days away is cut to
// 150 days, or 12,960,000 seconds, which a float still holds exactly.
float SecondsUntil(const DateTime& end) {
    constexpr double Longest = 150 * 86'400;
    return static_cast<float>(std::clamp((end - Framework::UniversalTime::now()).totalSeconds(), 0.0, Longest));
}

} // namespace

// ---- Rows ----

void BestWinnerUserItem::SetData(const RowData& data) {
    const auto row = data.As<BestWinnerUserData>();
    if (!SetUser(row->bestUserId, row->userData, row->isOnline)) return;
    ShowOrder(row->order);
    winStreaks->setText(Convert(row->bestWinStreaks));
}

void AllTimeWinnerUserItem::SetData(const RowData& data) {
    const auto row = data.As<TopDiehardUserData>();
    if (!SetUser(row->userId, row->data, false)) return;
    ShowOrder(row->order);
    winStreaks->setText(Convert(row->bestWinStreaks));
    absStreaks->setText(Convert(row->bestAbsWinStreaks));
    medals->setText(Convert(row->medals));
}

// ---- The board ----

void BestWinnerUsers::Created() {
    RankedBoard::Created();
    if (!instance_) instance_ = this;
}

// After the end of a season, it asks until the next one has begun.
void BestWinnerUsers::FrameStep() {
    // The value of elapsedTime() is used as the time left. Reload keeps to the pause of 20 seconds
    // after an answer, so this doesn't send a request in each frame.
    if (timer->elapsedTime() == 0 && !ServiceState::isServerBusy) Reload();
}

void BestWinnerUsers::Invalidate() {
    if (instance_) instance_->ReloadAfter(1);
}

int BestWinnerUsers::GetWinStreaksIfExist(const std::string& userId) {
    if (!instance_) return 0;
    const DynamicScrollView& list = *instance_->memberScrollView;
    const int index = IndexOf(list, userId);
    return index < 0 ? 0 : list.at(index).As<BestWinnerUserData>()->bestWinStreaks;
}

std::vector<DynamicScrollView*> BestWinnerUsers::lists() const {
    // Keep this in the order of the tabs, because FindPlayer uses shownList() as an index into it.
    // AskWhoIsOnline takes its players from the first list.
    return {memberScrollView.get(), absoluteScrollView.get(), allTimeScrollView.get()};
}

size_t BestWinnerUsers::shownList() const { return static_cast<size_t>(tab->selectedTab()); }

Routine BestWinnerUsers::Load() {
    ZubClient::GetBestWinnerUsers call;
    co_await Answered(call);
    if (!call.success()) co_return;
    Refill(*memberScrollView, call.result().users);
    Refill(*absoluteScrollView, call.result().absoluteUsers);
    Refill(*allTimeScrollView, call.result().topUsers);
    timer->CountToEnd(SecondsUntil(call.result().endTime));
}

void BestWinnerUsers::OnLanguageChanged() {
    RankedBoard::OnLanguageChanged();
    timer->CountToEnd(timer->elapsedTime());
}

} // namespace Olvex::Game
