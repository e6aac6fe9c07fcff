/*
 * Searches for players by name, lists those found and sends an inbox message to the ones the
 * player picks. Find() fills the scroll view with search results, and the view hands each row's
 * data to InitializeItem(), which ties the row to the list. A pressed row calls back with the
 * user's id, and the list's mode decides which message is sent.
 */
#include "game/menus/profiles/PlayerSearch.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/text/Localization.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Zub::Service::SearchUserData;

// ---- A row ----

void PlayerSearchItem::SetData(IPlayerSearchView& view, const SearchUserData& found) {
    view_ = &view;
    SetUser(found.userId, found.data, found.isOnline);
    id->setText(found.userId);
    // Invite() disables the button, so a row that is filled again has to enable it.
    inviteButton->setInteractable(true);
}

void PlayerSearchItem::Invite() {
    view_->Invite(user()->userId());
    inviteButton->setInteractable(false);
}

// ---- The list ----

void PlayerSearchTab::Created() { scrollView->initialize.Add(this, &PlayerSearchTab::InitializeItem); }

void PlayerSearchTab::InitializeItem(Engine::Object& row, int, const Framework::RowData& data) {
    if (const auto found = data.As<const SearchUserData>()) row.Need<PlayerSearchItem>().SetData(*this, *found);
}

void PlayerSearchTab::Invite(const std::string& userId) {
    MessageManager& inbox = *MessageManager::instance();
    // RequestFriendship sends only the player's own notice, while any other mode describes his
    // squad and adds his name as the sender.
    if (mode_ == InviteMode::RequestFriendship) {
        return inbox.SendMessage(userId, RequestFriendshipMessage(OwnNotice()));
    }
    const SquadLeagueLoader& squad = *LeagueManager::squad();
    inbox.SendMessage(userId,
                      InvitedToSquadMessage({squad.icon(), squad.squadId(), squad.name(), OwnNotice().userName}));
}

// ---- By name ----

void NamePlayerSearchTab::Enabled() {
    scrollView->Clear();
    ShowResult(false);
    infoText->setText(Framework::Localization::GetText("FindPlayersHint"));
}

void NamePlayerSearchTab::Search() {
    const std::string name = playerName->Read();
    // The loading sign doubles as the mark of a running search, so another press is ignored until
    // Find() hides it.
    if (!loading->active() && !name.empty()) Start(Find(name));
}

Engine::Routine NamePlayerSearchTab::Find(std::string name) {
    scrollView->Clear();
    ShowResult(true);
    // The player's own id is in the set from the start, so he never appears in his own results.
    std::set<std::string> listed{SaveGame::profile().userId()};
    // The service is asked for the name as it was read and for the form that StoredPart() makes of
    // it. An empty form is dropped, and somebody found by both calls is listed once.
    std::vector<std::string> parts{name, UserData::StoredPart(name)};
    std::erase(parts, "");
    bool isAnswered = true;
    for (std::string part : parts) {
        ZubClient::SearchPlayer call(std::move(part), 0, false, 0);
        co_await Answered(call);
        isAnswered = isAnswered && call.success();
        for (const SearchUserData& found : call.result().users) {
            if (listed.insert(found.userId).second) scrollView->Add(std::make_shared<const SearchUserData>(found));
        }
    }
    ShowResult(false);
    // Nobody counts as found only if both calls were answered. After a failed call the hint
    // returns instead. With rows in the list the text stays hidden, because ShowResult() has
    // switched its object off.
    infoText->setText(isAnswered ? Texts::UserNotFound() : Framework::Localization::GetText("FindPlayersHint"));
}

void NamePlayerSearchTab::ShowResult(bool isSearching) {
    loading->setActive(isSearching);
    // Reads the list's count, so the rows must be cleared or added before this call.
    info->setActive(!isSearching && scrollView->count() == 0);
}

} // namespace Olvex::Game
