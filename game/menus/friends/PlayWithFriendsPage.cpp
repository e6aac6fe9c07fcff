/*
 * Keeps the lists of friends and recent opponents in step with the web service and the relay, and
 * unlocks the button that leads to them. One routine, RefreshAll, does the steps of a refresh in
 * order. It loads the friends first, so that a recent opponent who is also a friend gets no second
 * row. The relay's answers arrive later as events, and are matched to the entries by user id.
 * Lists, rows and `selected_` share the same FriendEntry objects, so an entry that leaves its list
 * must also leave the selection.
 */
#include "game/menus/friends/PlayWithFriendsPage.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/app/Logger.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/friends/FriendItem.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/presentation/behaviours/ControlDelays.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/wire/relay/ChatMessages.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DynamicScrollView;
using Framework::RowData;
using Zub::Service::FriendUserData;

namespace {

// The limit for DisableLoading, counted from the start of a refresh.
constexpr float LongestLoading = 10; // seconds
// RestoreLastBattles waits one second per turn, so this is also its number of turns.
constexpr int RoomListPatience = 5;  // seconds

std::string RoomWith(const std::string& userId) {
    return Zub::MPServer::TextMessageMSG::GetUserRoomId(SaveGame::profile().userId(), userId);
}

// A room's name consists of two user ids. Returns the one that isn't the player's, or "" if the player isn't in the
// room.
std::string OtherUserOf(std::string_view room) {
    // With the own id "ab", the room "ab--cd" gives substr(4) = "cd", and "cd--ab" gives its first
    // 6 - 2 - 2 = 2 characters, also "cd".
    constexpr size_t Separator = 2; // the number of characters between the ids
    const std::string own = SaveGame::profile().userId();
    // Every name starts with an empty id, so without the first test any room would seem to be the
    // player's. The second keeps substr within the name and the subtraction below from going under
    // zero.
    if (own.empty() || room.size() < own.size() + Separator) return "";
    if (room.starts_with(own)) return std::string(room.substr(own.size() + Separator));
    return room.ends_with(own) ? std::string(room.substr(0, room.size() - own.size() - Separator)) : "";
}

std::vector<std::string> IdsOf(const std::vector<FriendUserData>& users) {
    std::vector<std::string> ids;
    for (const FriendUserData& each : users) ids.push_back(each.userId);
    return ids;
}

std::shared_ptr<FriendEntry> EntryAt(const DynamicScrollView& list, int index) {
    return list.at(index).As<FriendEntry>();
}

} // namespace

// ---- Showing ----

void PlayWithFriendsPage::Created() {
    FadePage::Created();
    // Both lists share one handler, since their entries differ just in isInFriends.
    friends->initialize.Add(this, &PlayWithFriendsPage::FillRow);
    battles->initialize.Add(this, &PlayWithFriendsPage::FillRow);
    Framework::Localization::languageChanged().Add(this, &PlayWithFriendsPage::OnLanguageChanged);
    // Hiding the page doesn't detach these handlers. That is why OnInboxReloaded and
    // RefreshFriends test whether the page is active.
    MessageManager::reloaded.Add(this, &PlayWithFriendsPage::OnInboxReloaded);
    ClientManager::playersState.Add(this, &PlayWithFriendsPage::OnPlayersState);
    ClientManager::roomList.Add(this, &PlayWithFriendsPage::OnRoomList);
    ClientManager::invited.Add(this, &PlayWithFriendsPage::OnInvited);
    ClientManager::answered.Add(this, &PlayWithFriendsPage::OnAnswered);
    ClientManager::inviteCanceled.Add(this, &PlayWithFriendsPage::OnInviteCanceled);
    ClientManager::playerDisconnected.Add(this, &PlayWithFriendsPage::OnPlayerDisconnected);
    ClientManager::prepareBattle.Add(this, &PlayWithFriendsPage::OnPrepareBattle);
    GameMainMenu::instance()->findOpponent->finder->error.Add(this, &PlayWithFriendsPage::OnMissionFailed);
}

void PlayWithFriendsPage::OnLanguageChanged() {
    friends->MakeRowsAnew();
    battles->MakeRowsAnew();
}

// The page's routines have ended with it, so nothing else would hide `loading` or show the invitation again.
void PlayWithFriendsPage::Disabled() {
    loading->setActive(false);
    hasShownInvitation_ = false;
}

void PlayWithFriendsPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    // A page that comes back from the stack keeps its lists and selection.
    if (wasInStack) return;
    SaveGame::myInstance()->SaveToServer(); // friends see him as he is now
    // A refresh ends by showing what waits. If it is refused because the last one was too recent,
    // that step has to be started here.
    if (!RefreshFriends(true)) Start(ShowWhatWaits());
    ConnectToRelay();
}

// Whoever looked for a partner has given his mission up, unless it is being prepared. It stays known, in case that the
// partner accepts too late.
void PlayWithFriendsPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    const bool isComing = GameMainMenu::instance()->findOpponent->finder->isBusy() ||
                          Framework::SceneLoadManager::instance()->isLeaving();
    if (!pushToStack && !isComing) BattleManager::gameMode = GameMode::RankedBattle;
}

bool PlayWithFriendsPage::AllowBack() { return !loading->active() && FadePage::AllowBack(); }

void PlayWithFriendsPage::InviteFriend() { searchDialog->ShowDialog(InviteMode::RequestFriendship); }

// ---- The refresh ----

bool PlayWithFriendsPage::RefreshFriends(bool firstTime) {
    // Also refuses while the page is hidden. The interval begins after this test, so a refused
    // call doesn't prolong it.
    if (!refreshInterval_.isOver() || !object().activeInTree()) return false;
    refreshInterval_.Begin(refreshDelay->delay);
    Start(RefreshFriendsCoroutine(firstTime));
    Start(DisableLoading());
    return true;
}

// Runs beside the refresh, not within it, so `loading` goes away after 10 seconds even if an
// answer is missing or the refresh has thrown. Otherwise AllowBack would hold the player on the
// page.
Routine PlayWithFriendsPage::DisableLoading() {
    co_await Seconds(LongestLoading);
    loading->setActive(false);
}

Routine PlayWithFriendsPage::RefreshFriendsCoroutine(bool firstTime) {
    try {
        co_await RefreshAll(firstTime);
    } catch (const NullReference&) {
        if (Framework::Logger* logger = Framework::Logger::instance()) {
            // `section_` tells how far the refresh came: 2 after the friends' answer, 3 and 4 in
            // Follow for the friends, 7 after the answer about battles, 8 and 9 in Follow for
            // them, 10 to 12 while asking who is online.
            const std::string where =
                NumberText::Format("Object: {0}, RefreshFriends Section: {1}", object().name, section_);
            logger->AddPost("NullReferenceException", where, LogKind::Exception);
        }
        // Thrown on after logging, so the routine still ends with the error.
        throw;
    }
}

Routine PlayWithFriendsPage::RefreshAll(bool firstTime) {
    section_ = 0;
    loading->setActive(true);
    section_ = 1;
    // Isn't awaited: the messages come through the `reloaded` event while the refresh goes on.
    MessageManager::instance()->Reload();
    ZubClient::GetFriends call;
    co_await Answered(call);
    section_ = 2;
    std::vector<std::string> friendIds;
    // If the call fails, the friends already listed keep their rows.
    if (call.success()) {
        Follow(*friends, call.result().friends, true);
        friendIds = IdsOf(call.result().friends);
        areFriendsKnown_ = true;
    }

    if (SaveGame::profile().restoreBattles()) co_await RestoreLastBattles(friendIds);
    co_await RefreshLastBattles();
    AskWhoIsOnline();
    co_await ShowWhatWaits();
    if (firstTime) co_await SelectLastOpponent();
    loading->setActive(false);
}

// On a new phone the list of recent opponents is restored from the player's chat rooms. This is tried only once.
Routine PlayWithFriendsPage::RestoreLastBattles(std::vector<std::string> friendIds) {
    // Forgets an earlier list, which would end the waiting below before the relay has answered.
    rooms_.reset();
    ClientManager::instance()->GetRoomList();
    // An empty list from the relay also ends the waiting, because `rooms_` then has a value. After
    // five seconds without an answer, the loop below has no rooms to go through.
    for (int wait = 0; !rooms_ && wait < RoomListPatience; ++wait) co_await Seconds(1);
    section_ = 6;
    Profile& profile = SaveGame::profile();
    for (const std::string& room : rooms_.value_or(std::vector<std::string>())) {
        const std::string other = OtherUserOf(room);
        const auto isListed = [&](const std::vector<std::string>& ids) { return std::ranges::count(ids, other) > 0; };
        // Friends are left out because they have their own list. lastBattles() is read anew for
        // each room, so that a player registered a moment ago isn't registered twice.
        if (!other.empty() && !isListed(friendIds) && !isListed(profile.lastBattles())) profile.RegisterBattle(other);
    }
    profile.restoreBattles = false;
}

Routine PlayWithFriendsPage::RefreshLastBattles() {
    // With nobody to ask about, the call is spared and the list just emptied.
    if (SaveGame::profile().lastBattles().empty()) co_return RemoveOthers(*battles, {});
    ZubClient::GetBattleInfo call(SaveGame::profile().lastBattles());
    co_await Answered(call);
    section_ = 7;
    Follow(*battles, call.success() ? call.result().friends : Answer(), false);
}

// Players who are already in one of the lists keep their row. Only a recent opponent who has become a friend gets a new
// one, among the friends.
void PlayWithFriendsPage::Follow(DynamicScrollView& list, const Answer& answer, bool areFriends) {
    ++section_;
    for (const FriendUserData& each : answer) {
        // Looks in both lists, so a friend found among the recent opponents of an answer gets no
        // second row, nor does an id that the answer repeats.
        Entry known = FindItem(each.userId);
        if (areFriends && known && !known->isInFriends) {
            battles->Remove(known);
            // Clearing the selection lets the last line of the loop select the same player's new
            // entry, so he stays selected as a friend.
            if (selected_ == known) selected_ = nullptr;
            known = nullptr;
        }
        if (!each.userId.empty() && !known) {
            list.Add(std::make_shared<FriendEntry>(
                FriendEntry{ListedPlayers::MakeRecord(each.userId, each.data), each.wins, each.loses, areFriends}));
            chat->AddRoom(RoomWith(each.userId));
        }
        // Without a selection, the first friend of the answer is taken. Recent opponents aren't
        // selected this way.
        if (areFriends && !selected_) Select(FindItem(each.userId));
    }
    ++section_;
    RemoveOthers(list, IdsOf(answer));
}

void PlayWithFriendsPage::RemoveOthers(DynamicScrollView& list, const std::vector<std::string>& staying) {
    // Goes backwards because RemoveAt moves up the rows behind it: once row 1 of three is gone,
    // the old row 2 is row 1, and a forward loop would skip it.
    for (int i = list.count() - 1; i >= 0; --i) {
        // A pointer of its own keeps the entry alive for the comparison after its row has been
        // removed.
        const Entry entry = EntryAt(list, i);
        if (std::ranges::count(staying, entry->user->userId()) > 0) continue;
        list.RemoveAt(i);
        if (selected_ == entry) selected_ = nullptr;
    }
}

Routine PlayWithFriendsPage::SelectLastOpponent() {
    // There may be no opponent, or one who is in neither list. Then the selection made by Follow
    // stays.
    const std::shared_ptr<UserData> opponent = GameBoard::opponent();
    const Entry entry = opponent ? FindItem(opponent->userId()) : nullptr;
    if (!entry) co_return;
    tabs->setSelectedTab(entry->isInFriends ? FriendsTab : BattlesTab);
    // Gives the tab the rest of this frame to open before its list is scrolled.
    co_await EndOfFrame();
    Select(entry);
    (entry->isInFriends ? friends : battles)->ScrollTo(entry);
}

// ---- The rows ----

PlayWithFriendsPage::Entry PlayWithFriendsPage::FindItem(const std::string& userId) const {
    for (const Ref<DynamicScrollView>& list : {friends, battles}) {
        for (int i = 0; i < list->count(); ++i) {
            const Entry entry = EntryAt(*list, i);
            if (entry->user->userId() == userId) return entry;
        }
    }
    return nullptr;
}

void PlayWithFriendsPage::FillRow(Object& row, int, const RowData& data) {
    row.Need<FriendItem>().SetData(*this, data.As<FriendEntry>());
}

// Reaches just the rows that exist now. A row made later gets its state from FillRow, as SetData
// ends with UpdateState.
void PlayWithFriendsPage::UpdateRows() const {
    for (const Ref<DynamicScrollView>& list : {friends, battles}) {
        for (Object* row : list->Items()) {
            if (row) row->Need<FriendItem>().UpdateState();
        }
    }
}

void PlayWithFriendsPage::Select(const Entry& entry) {
    // A second click on the selected row neither redraws the rows nor sets the chat room again.
    if (entry == selected_) return;
    // Has to be set before UpdateRows, because each row compares its entry with selectedFriend().
    // Selecting none clears the borders but leaves the chat room as it was.
    selected_ = entry;
    UpdateRows();
    if (entry) chat->setSelectedRoom(RoomWith(entry->user->userId()));
}

void PlayWithFriendsPage::AskWhoIsOnline() {
    section_ = 10;
    std::vector<std::string> ids;
    for (const Ref<DynamicScrollView>& list : {friends, battles}) {
        for (int i = 0; i < list->count(); ++i) ids.push_back(EntryAt(*list, i)->user->userId());
        ++section_;
    }
    // The answer comes to OnPlayersState. Until then the rows show the online states known before.
    ClientManager::instance()->GetPlayerState(ids);
}

void PlayWithFriendsPage::OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    // The two lists belong together by index, so an answer with different lengths is dropped as a
    // whole.
    if (users.size() != states.size()) return;
    for (size_t i = 0; i < users.size(); ++i) {
        // A player whose row was removed since the question is skipped.
        if (const Entry entry = FindItem(users[i])) entry->user->setOnline(states[i]);
    }
    UpdateRows();
}

// ---- PlayWithFriendsButton ----

namespace {

// The rank itself counts: at 6 the page is locked, at 7 it is open.
bool IsUnlocked() { return GameDatabase::instance()->rank() >= PlayWithFriendsButton::UnlockRank; }

} // namespace

// Lock and button change just here, so a new rank shows once Follow runs again.
void PlayWithFriendsButton::Follow() {
    button->setActive(IsUnlocked());
    lock->setActive(!IsUnlocked());
    if (!IsUnlocked()) lockTitle->setText(TextFormat::GetUnlockAtRank(UnlockRank));
}

void PlayWithFriendsButton::Click() {
    // Tests the rank itself instead of relying on the button being hidden.
    if (!IsUnlocked()) return;
    page->menu->Show(page.get());
}

} // namespace Olvex::Game
