// The page of the player's friends and recent opponents, where he can chat with them and invite them to battles.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/localized/FollowsLanguage.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/widgets/FadePage.h"
#include "game/wire/relay/LobbyMessages.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
class TabPanel;
} // namespace Olvex::Framework
namespace Zub::Service {
struct FriendUserData;
struct PlayerLoadData;
} // namespace Zub::Service

namespace Olvex::Game {

struct FriendEntry;
class ButtonRepeatDelay;
class InvitePlayerBattleDialog;
class SearchPlayerDialog;
class UserChatHandler;
class UserData;
class WaitingForAnswerDialog;

// A refresh loads both lists from the web service and asks the relay who is online. Then it shows an invitation that
// has arrived, or the dialog for one that the player wants to send.
class PlayWithFriendsPage : public FadePage {
public:
    using InviteBattleMode = Zub::MPServer::InviteBattleMode;
    using InvittationResult = Zub::MPServer::InviteBattleAnswerMSG::InvittationResult;

    enum Tab { FriendsTab, BattlesTab };

    Engine::Ref<Framework::TabPanel> tabs;
    Engine::Ref<Framework::DynamicScrollView> friends, battles; // the rows need a FriendItem
    Engine::Ref<Engine::Object> loading;                        // while it is shown, the page can't be left
    Engine::Ref<ButtonRepeatDelay> refreshDelay; // its delay is also the shortest time between two refreshes
    Engine::Ref<UserChatHandler> chat;           // with the selected player

    Engine::Ref<SearchPlayerDialog> searchDialog;
    Engine::Ref<Framework::Dialog> askCancelDialog; // answers: Yes, No, or Ignore to block the player for good
    Engine::Ref<InvitePlayerBattleDialog> invitationDialog;
    Engine::Ref<WaitingForAnswerDialog> waitDialog;

    // ---- The lists ----

    void Refresh() { RefreshFriends(false); }
    void InviteFriend();                                      // opens the search for players
    bool areFriendsKnown() const { return areFriendsKnown_; } // false: the service hasn't told yet who they are

    const std::shared_ptr<FriendEntry>& selectedFriend() const { return selected_; } // none while no row is selected
    void Select(const std::shared_ptr<FriendEntry>& entry);

    void CancelFriendship(const std::string& userId, const std::string& name); // asks the player first
    void RemoveFromLastBattles(const std::string& userId, const std::string& name);

    // ---- Battles ----

    // Calls Play as soon as this page is shown, but doesn't open the page.
    void ChallengePlayer(std::shared_ptr<UserData> player);
    void Play(const std::shared_ptr<UserData>& user); // opens the dialog to invite him

    void Created() override;
    void Disabled() override;
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;

private:
    using Answer = std::vector<Zub::Service::FriendUserData>;
    using Entry = std::shared_ptr<FriendEntry>;

    // Defined in PlayWithFriendsPage.cpp:
    void OnLanguageChanged();
    bool RefreshFriends(bool firstTime); // false: the last refresh was too recent
    Engine::Routine RefreshFriendsCoroutine(bool firstTime);
    Engine::Routine RefreshAll(bool firstTime);
    Engine::Routine DisableLoading();
    Engine::Routine RestoreLastBattles(std::vector<std::string> friendIds);
    Engine::Routine RefreshLastBattles();
    Engine::Routine SelectLastOpponent();
    void Follow(Framework::DynamicScrollView& list, const Answer& answer, bool areFriends);
    void RemoveOthers(Framework::DynamicScrollView& list, const std::vector<std::string>& staying);
    Entry FindItem(const std::string& userId) const; // in either list, or none
    void AskWhoIsOnline();
    void UpdateRows() const;
    void FillRow(Engine::Object& row, int index, const Framework::RowData& data);
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);
    void OnRoomList(const std::vector<std::string>& rooms) { rooms_ = rooms; }

    // Defined in Friendships.cpp:
    void OnInboxReloaded();
    Engine::Routine ShowMessages();
    void Show(const MessageManager::Entry& message);
    void AskAboutFriendship(const MessageManager::Entry& message);
    Engine::Routine SendCancelFriendship(std::string userId, bool block);

    // Defined in FriendBattles.cpp:
    Engine::Routine ShowWhatWaits();
    Engine::Routine ShowInvitation();
    void SendInvitation(InviteBattleMode mode);
    void OnWaitingEnded(Framework::DialogResult answer);
    void CloseWaitDialog();
    void OnInvitationAnswered(Framework::DialogResult answer);
    void CloseInvitation(const std::string& why, float noticeAfter);
    void OnMissionFailed();
    void OnInvited(const std::string&, const std::string&, InviteBattleMode, bool);
    void OnAnswered(const std::string&, const std::string& name, InviteBattleMode mode, InvittationResult result);
    void OnInviteCanceled();
    void OnPlayerDisconnected(const std::string& userId);
    void OnPrepareBattle(const std::string& opponentId);

    Framework::TimeWatch refreshInterval_;
    bool areFriendsKnown_ = false;
    int section_ = 0;                               // the step that the refresh has reached, for error reports
    std::optional<std::vector<std::string>> rooms_; // the chat rooms that the relay has listed; none until it answers
    Entry selected_;
    Engine::RoutineId messages_;

    std::shared_ptr<UserData> challengingPlayer_; // to be passed to Play when the page is shown
    std::shared_ptr<UserData> invitingFriend_;    // invited by the player; none once he has answered
    std::shared_ptr<UserData> inviterFriend_;     // has invited the player; none once the player has answered
    bool hasShownInvitation_ = false;             // whether the invitation held by ClientManager was shown
};

// The button on the main page that opens the friends page.
class PlayWithFriendsButton : public Framework::FollowsLanguage {
public:
    static constexpr int UnlockRank = 7;

    Engine::Ref<PlayWithFriendsPage> page;
    Engine::Ref<Engine::Object> lock, button; // `lock` is shown below UnlockRank, `button` from it on
    Engine::Ref<Engine::Label> lockTitle;

    void Click();

private:
    void Follow() override;
};

} // namespace Olvex::Game
