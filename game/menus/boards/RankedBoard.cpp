/*
 * Loads a board and keeps its rows up to date, while subclasses supply the lists, the condition,
 * the pause and Load. Enabled and LookAgain lead to Reload, which starts Refresh unless a load is
 * running or the last answer is recent. Refresh repeats Load until isAnswered_ is set and then
 * asks the relay who is online; the reply arrives in OnPlayersState.
 */
#include "game/menus/boards/RankedBoard.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/BusyFlag.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/net/Relay.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/service/LeaderBoards.h"

using namespace Engine;
using namespace Zub::Service;
using Olvex::Framework::DynamicScrollView;
using Olvex::Framework::RowData;

namespace Olvex::Game {

namespace {

constexpr int LastPlace = 50;
constexpr float RetryPause = 10; // seconds

// What the records of all boards contain, each under other names.
struct Listed {
    std::string userId;
    bool* isOnline = nullptr; // none if the service doesn't send it
};

// The kinds of record are tried in turn, so a board with a new kind needs a case here. The pointer
// leads into the list's own record, so writing through it changes what later rows show.
Listed Of(const RowData& data) {
    if (const auto row = data.As<BestSquadUserData>()) return {row->bestUserId, &row->isOnline};
    if (const auto row = data.As<BestWinnerUserData>()) return {row->bestUserId, &row->isOnline};
    const auto row = data.As<TopDiehardUserData>();
    return {row ? row->userId : ""};
}

} // namespace

void RankedRow::ShowOrder(int order) {
    ShowPlace(order + 1, LastPlace);
    // Order 0 is place 1 and shows the first medal; an order past the last medal hides them all.
    for (int i = 0; const Ref<Object>& medal : placeMedals) medal->setActive(i++ == order);
}

// ---- Loading ----

void RankedBoard::Created() {
    for (DynamicScrollView* list : lists()) list->initialize.Add(this, &RankedBoard::OnRowMade);
    Relay::playersState.Add(this, &RankedBoard::OnPlayersState);
    GameEvents::lookAgain.Add(this, &RankedBoard::LookAgain);
    Framework::Localization::languageChanged().Add(this, &RankedBoard::OnLanguageChanged);
}

// Deactivating the object ends a running request, which then doesn't hide `loading`. So that is done here.
void RankedBoard::Enabled() {
    loading->setActive(false);
    Reload();
}

void RankedBoard::Reload() {
    // Without an answer the pause doesn't count, so a board that was closed during a request asks
    // again as soon as it is opened.
    const bool isRecent = isAnswered_ && !pause_.isOver();
    if (isBusy_ || isRecent || !canLoad()) return;
    pause_.Begin(pause());
    Start(Refresh());
}

Routine RankedBoard::Refresh() {
    // Covers the waits between tries as well, so Reload can't start a second loop beside this one.
    const Framework::BusyFlag busy(isBusy_);
    for (isAnswered_ = false; !isAnswered_;) {
        loading->setActive(true);
        co_await Load();
        loading->setActive(false);
        if (!isAnswered_) co_await Seconds(RetryPause);
    }
    AskWhoIsOnline();
}

void RankedBoard::LookAgain() {
    // A closed board ignores the event, since Enabled calls Reload when it opens.
    if (running()) Reload();
}

void RankedBoard::OnRowMade(Object& row, int, const RowData& data) { row.Need<RankedRow>().SetData(data); }

void RankedBoard::OnLanguageChanged() {
    for (DynamicScrollView* list : lists()) list->MakeRowsAnew();
}

// ---- Players ----

int RankedBoard::IndexOf(const DynamicScrollView& list, const std::string& userId) {
    for (int i = 0; i < list.count(); ++i) {
        if (Of(list.at(i)).userId == userId) return i;
    }
    return -1;
}

void RankedBoard::FindPlayer() {
    if (!running() || shownList() >= lists().size()) return;
    DynamicScrollView& list = *lists()[shownList()];
    const int own = IndexOf(list, SaveGame::profile().userId());
    if (own >= 0) Start(PointAtRow(&list, list.at(own)));
}

void RankedBoard::AskWhoIsOnline() const {
    std::vector<std::string> ids;
    // Only the first list's players are asked about, but OnPlayersState enters the answer wherever
    // they are listed.
    for (const RowData& row : lists().front()->entries()) ids.push_back(Of(row).userId);
    if (Relay::current && !ids.empty()) Relay::current->GetPlayerState(ids);
}

void RankedBoard::OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    for (const DynamicScrollView* list : lists()) {
        for (int i = 0; i < list->count(); ++i) {
            const Listed player = Of(list->at(i));
            const auto state = ListedPlayers::OnlineStateOf(player.userId, users, states);
            if (!state || !player.isOnline) continue;
            *player.isOnline = *state;
            // The record has been set for rows made later; a row that exists now must be told
            // separately.
            if (const Object* row = list->GetObject(i)) row->Need<PlayerRow>().setOnline(*state);
        }
    }
}

} // namespace Olvex::Game
