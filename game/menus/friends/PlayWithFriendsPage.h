// The player's friends and last opponents: talking with them, and fighting against or beside them.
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

// A refresh asks the web service for both lists, and the relay for who is online. It also brings up what waits for the
// player: an invitation, or one that he wishes to send.
class PlayWithFriendsPage : public FadePage {
public:
    using InviteBattleMode = Zub::MPServer::InviteBattleMode;
    using InvittationResult = Zub::MPServer::InviteBattleAnswerMSG::InvittationResult;

    enum Tab { FriendsTab, BattlesTab };

    Engine::Ref<Framework::TabPanel> tabs;
    Engine::Ref<Framework::DynamicScrollView> friends, battles; // of FriendItems
    Engine::Ref<Engine::Object> loading;                        // while it is shown the page can't be left
    Engine::Ref<ButtonRepeatDelay> refreshDelay;                // no refresh follows another one any sooner
    Engine::Ref<UserChatHandler> chat;                          // with the selected player

    Engine::Ref<SearchPlayerDialog> searchDialog;
    Engine::Ref<Framework::Dialog> askCancelDialog; // Yes, No, or Ignore: for ever
    Engine::Ref<InvitePlayerBattleDialog> invitationDialog;
    Engine::Ref<WaitingForAnswerDialog> waitDialog;

    // ---- The lists ----

    void Refresh() { RefreshFriends(false); }
    void InviteFriend(); // by a search for him

    const std::shared_ptr<FriendEntry>& selectedFriend() const { return selected_; } // or none
    void Select(const std::shared_ptr<FriendEntry>& entry);

    void CancelFriendship(const std::string& userId, const std::string& name); // asks first
    void RemoveFromLastBattles(const std::string& userId, const std::string& name);

    // ---- Battles ----

    // Who is invited from now on is an opponent, and not a partner for the mission that was chosen before.
    static void ForgetMission();
    void ChallengePlayer(std::shared_ptr<UserData> player); // invites him as soon as the page is open
    void Play(const std::shared_ptr<UserData>& user);       // invites him now

    void Created() override;
    void Disabled() override;
    void Show(bool wasInStack) override;
    bool AllowBack() override;

private:
    using Answer = std::vector<Zub::Service::FriendUserData>;
    using Entry = std::shared_ptr<FriendEntry>;

    // PlayWithFriendsPage.cpp
    bool RefreshFriends(bool firstTime); // false: it is too soon
    Engine::Routine RefreshFriendsCoroutine(bool firstTime);
    Engine::Routine RefreshAll(bool firstTime);
    Engine::Routine DisableLoading();
    Engine::Routine RestoreLastBattles(std::vector<std::string> friendIds);
    Engine::Routine RefreshLastBattles();
    Engine::Routine SelectLastOpponent();
    void Follow(Framework::DynamicScrollView& list, const Answer& answer, bool areFriends);
    void RemoveOthers(Framework::DynamicScrollView& list, const std::vector<std::string>& staying);
    Entry FindItem(const std::string& userId) const; // of either list, or none
    void AskWhoIsOnline();
    void UpdateRows() const;
    void FillRow(Engine::Object& row, int index, const Framework::RowData& data);
    void OnPlayersState(const std::vector<std::string>& users, const std::vector<bool>& states);
    void OnRoomList(const std::vector<std::string>& rooms) { rooms_ = rooms; }

    // Friendships.cpp
    void OnInboxReloaded();
    Engine::Routine ShowMessages();
    void Show(const MessageManager::Entry& message);
    void AskAboutFriendship(const MessageManager::Entry& message);
    Engine::Routine SendCancelFriendship(std::string userId, bool block);

    // FriendBattles.cpp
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
    int section_ = 0;                               // that the refresh has reached, for reports of its errors
    std::optional<std::vector<std::string>> rooms_; // of the relay's chat; none until it has answered
    Entry selected_;
    Engine::RoutineId messages_;

    std::shared_ptr<UserData> challengingPlayer_; // yet to be invited
    std::shared_ptr<UserData> invitingFriend_;    // until he answers
    std::shared_ptr<UserData> inviterFriend_;     // until the player answers
    bool hasShownInvitation_ = false;             // the one that the relay's client holds
};

// On the main page.
class PlayWithFriendsButton : public Framework::FollowsLanguage {
public:
    static constexpr int UnlockRank = 7;

    Engine::Ref<PlayWithFriendsPage> page;
    Engine::Ref<Engine::Object> lock, button; // its looks below that rank, and from it on
    Engine::Ref<Engine::Label> lockTitle;

    void Click();

private:
    void Follow() override;
};

} // namespace Olvex::Game
