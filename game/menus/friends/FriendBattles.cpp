// The part of the friends page that brings two players into a battle: sending and answering invitations.
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/SceneLoader.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/menus/friends/BattleInvitation.h"
#include "game/menus/friends/FriendItem.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/search/FindOpponentPage.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/AccountCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuChrome.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;
using Framework::InfoDialog;
using ServerControl::AppVersionManager;
using Zub::MPServer::InviteToBattleMSG;

namespace {

// Seconds.
constexpr float BeforeWhatWaits = 1;
constexpr float PollInterval = 0.1f;
constexpr float AnswerAfter = 0.2f, CanceledAfter = 0.3f;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
ClientManager& Client() { return *ClientManager::instance(); }
OpponentFinder& Finder() { return *Menu().findOpponent->finder; }

bool HasDogtag() { return Dogtags::instance()->count() > 0; }

// Also false once the invitation is gone or another player's has taken its place.
bool IsInviting(const std::string& userId) {
    const auto& invitation = Client().invitedMessage();
    return invitation && invitation->inviterId == userId;
}

void TellOfInvitation(const std::string& text, float delay = AnswerAfter) {
    InfoDialog::Show(Texts::ChallengeInvitation(), text, InfoDialog::DialogSize::Small, delay);
}

// None if the record can't be loaded or read.
std::shared_ptr<UserData> Read(const ZubClient::GetPlayerData& call) {
    if (!call.success() || call.result().state != Zub::Service::PlayerState::Normal) return nullptr;
    auto user = std::make_shared<UserData>();
    user->info = std::make_shared<UserInfo>();
    // The player's data and his info are separate parts of the record, and it counts as readable
    // only if both can be read.
    const bool isReadable =
        ListedPlayers::Read(call.result().data, *user) && ListedPlayers::Read(call.result().info, *user->info);
    return isReadable ? user : nullptr;
}

} // namespace

// An invitation that the player has received is shown first. The one that he wants to send waits for the next refresh.
Routine PlayWithFriendsPage::ShowWhatWaits() {
    section_ = 12;
    if (Client().invitedMessage() && !hasShownInvitation_ && Menu().isAtRestOn(this)) {
        co_await Seconds(BeforeWhatWaits);
        co_await ShowInvitation();
    } else if (challengingPlayer_) {
        co_await Seconds(BeforeWhatWaits);
        section_ = 17;
        // Taken out after the pause, because several of these routines may be waiting at once. The
        // first gets the player, and the others find none and do nothing.
        if (const auto player = std::exchange(challengingPlayer_, nullptr)) Play(player);
    }
}

// ---- Inviting ----

void PlayWithFriendsPage::ChallengePlayer(std::shared_ptr<UserData> player) {
    BattleManager::gameMode =
        GameMode::RankedBattle; // he becomes an opponent, and not the partner for a mission chosen earlier
    challengingPlayer_ = std::move(player);
    if (menu->topPage() == this) Start(ShowWhatWaits()); // otherwise the page does this when it opens
}

// Each check that fails ends the attempt, and the player isn't put back into challengingPlayer_,
// so he has to be chosen again.
void PlayWithFriendsPage::Play(const std::shared_ptr<UserData>& user) {
    if (!HasDogtag()) return TopBar::instance()->ShowDogtags();
    if (AppVersionManager::HasNewVersion()) {
        return InfoDialog::Show(Texts::VersionMissmatch(), Texts::PleaseUpgradeGame());
    }
    if (!Menu().isAtRestOn(this)) return;
    invitingFriend_ = user;
    // The mode is fixed here and captured by the response, so the invitation that is sent matches
    // the one the dialog showed.
    const InviteBattleMode mode =
        BattleManager::isDailyMission() ? InviteBattleMode::CoopDailyBattle : InviteBattleMode::FriendBattle;
    invitationDialog->ShowDialog(user, true, InvitePlayerBattleDialog::Side::Inviting, mode,
                                 [page = Ref(this), mode](DialogResult answer) {
                                     if (answer == DialogResult::Yes) page->SendInvitation(mode);
                                 });
}

void PlayWithFriendsPage::SendInvitation(InviteBattleMode mode) {
    // Any amount of time may have passed while the dialog was open, so the connection is checked
    // only now.
    if (!Client().isConnected()) return TellConnectionError(AnswerAfter);
    const bool isCoop = mode == InviteBattleMode::CoopDailyBattle;
    Client().InviteToBattle(*invitingFriend_, invitationDialog->equalSettings(),
                            isCoop ? BattleManager::dailyMission->scene() : SceneLoader::GetRandomScene(), mode);
    waitDialog->ShowDialog(Texts::WaitingForOpponent(), Texts::WaitingForAnswer(),
                           {this, &PlayWithFriendsPage::OnWaitingEnded});
}

// Withdraws the invitation only when the waiting ends with Cancel, which is also what the dialog
// reports when its time runs out. With any other result the friend is just forgotten.
void PlayWithFriendsPage::OnWaitingEnded(DialogResult answer) {
    const std::shared_ptr<UserData> invited = std::exchange(invitingFriend_, nullptr);
    if (answer == DialogResult::Cancel && invited) Client().CancelInvitation(*invited);
}

// For an end that comes from outside, such as an answer or a lost connection. The friend is
// cleared and the result is OK, so OnWaitingEnded doesn't withdraw an invitation that is already
// settled. Does nothing if the dialog isn't open, so callers needn't check.
void PlayWithFriendsPage::CloseWaitDialog() {
    if (!waitDialog->isBusy()) return;
    invitingFriend_ = nullptr;
    waitDialog->Close(DialogResult::OK);
}

void PlayWithFriendsPage::OnAnswered(const std::string& userId, const std::string& name, InviteBattleMode mode,
                                     InvittationResult result) {
    // Drops late answers and those of other players. invitingFriend_ alone proves nothing, since
    // Play sets it before the player has agreed to send; the open waiting dialog shows that an
    // invitation is out. The ids have to be compared before CloseWaitDialog clears the friend.
    if (!waitDialog->isBusy() || !invitingFriend_ || invitingFriend_->userId() != userId) return;
    CloseWaitDialog();
    switch (result) {
        case InvittationResult::Rejected: {
            const bool isCoop = mode == InviteBattleMode::CoopDailyBattle;
            const std::string& format = isCoop ? Texts::CoopInviteRejected() : Texts::ChallengeInviteRejected();
            return TellOfInvitation(NumberText::Format(format, "#00A7FF", UserData::ShownName(name)));
        }
        case InvittationResult::Accepted:
            return; // the relay prepares the battle and then calls OnPrepareBattle
        case InvittationResult::Disconnected:
            return TellOfInvitation(Texts::PlayerDisconnected());
        case InvittationResult::IsBusy:
            return TellOfInvitation(Texts::PlayerIsBusy());
        case InvittationResult::IsNotInLobby:
            return TellOfInvitation(Texts::PlayerIsNotInLobby());
        case InvittationResult::VersionMissmatch: {
            // Either of the two games may be the older one. The advice to upgrade is added only if
            // it is this player's.
            const bool isOutdated = AppVersionManager::HasNewVersion();
            return TellOfInvitation(Texts::VersionMissmatch() +
                                    (isOutdated ? "\n" + Texts::PleaseUpgradeGame() : std::string()));
        }
    }
}

// ---- Being invited ----

// If another page is on top, the invitation is shown when this page is refreshed.
void PlayWithFriendsPage::OnInvited(const std::string&, const std::string&, InviteBattleMode, bool) {
    // Marks the new invitation as not yet shown, even if an earlier one was. ShowWhatWaits relies
    // on this when the page is refreshed later.
    hasShownInvitation_ = false;
    if (menu->topPage() == this && object().activeInTree()) Start(ShowInvitation());
}

// Waits until no dialog is in the way and then shows the invitation once. If several of these
// routines wait, the first to get through sets hasShownInvitation_ and the others leave. From
// there on, the invitation is rejected, put to the player, or dropped because it is no longer the
// current one.
Routine PlayWithFriendsPage::ShowInvitation() {
    section_ = 13;
    while (menu->topDialog() || invitationDialog->isBusy()) co_await Seconds(PollInterval);
    // The invitation may have been withdrawn or shown meanwhile.
    if (!Client().invitedMessage() || std::exchange(hasShownInvitation_, true)) co_return;
    // A copy, because the client's invitation may disappear or change while the routine waits for
    // the player's record below.
    const InviteToBattleMSG invitation = *Client().invitedMessage();
    if (!HasDogtag()) {
        section_ = 16;
        TopBar::instance()->ShowDogtags();
        co_return Client().RejectBattle(true);
    }

    // A friend on the list is already loaded, so the server is asked only about other players.
    const std::shared_ptr<FriendEntry> listed = FindItem(invitation.inviterId);
    std::shared_ptr<UserData> inviter = listed ? listed->user : nullptr;
    if (!inviter) {
        ZubClient::GetPlayerData call(invitation.inviterId);
        co_await Answered(call);
        section_ = 14;
        // Checked again after the wait. Without this, the dialog could offer an invitation that
        // has been withdrawn, or a rejection could hit a newer one.
        if (!IsInviting(invitation.inviterId)) co_return;
        inviter = Read(call);
    }
    // Without a record there is nothing to show, so the inviter gets a rejection and isn't left
    // waiting.
    if (!inviter) co_return Client().RejectBattle(false);

    section_ = 15;
    // Set from here until the dialog is answered or closed. OnInviteCanceled and
    // OnPlayerDisconnected use it to tell whether there is an invitation to close, and whose it
    // is.
    inviterFriend_ = inviter;
    invitationDialog->ShowDialog(inviter, invitation.equalSettings, InvitePlayerBattleDialog::Side::Invited,
                                 invitation.battleMode, {this, &PlayWithFriendsPage::OnInvitationAnswered});
}

void PlayWithFriendsPage::OnInvitationAnswered(DialogResult answer) {
    // Cleared for every answer, but kept locally because Ignore still needs the id below.
    const std::shared_ptr<UserData> inviter = std::exchange(inviterFriend_, nullptr);
    if (answer == DialogResult::Yes) return Client().AcceptBattle();
    Client().RejectBattle(false);
    // Ignore is a rejection with a further step: the relay is told first, then the inviter's id
    // goes to SendCancelFriendship.
    if (answer == DialogResult::Ignore && inviter) Start(SendCancelFriendship(inviter->userId(), true));
}

void PlayWithFriendsPage::CloseInvitation(const std::string& why, float noticeAfter) {
    // Cleared first, so that a cancellation followed by a disconnection doesn't close the dialog
    // and tell the player twice.
    inviterFriend_ = nullptr;
    invitationDialog->Close(DialogResult::Abort);
    TellOfInvitation(why, noticeAfter);
}

// Covers two cases: a received invitation was withdrawn, or the connection broke while the player
// waited for an answer to his own. While the client is connected, the waiting dialog stays open.
void PlayWithFriendsPage::OnInviteCanceled() {
    if (inviterFriend_) CloseInvitation(Texts::InvitationCanceled(), CanceledAfter);
    if (!waitDialog->isBusy() || Client().isConnected()) return;
    CloseWaitDialog();
    TellConnectionError(AnswerAfter);
}

// ---- Into the battle ----

void PlayWithFriendsPage::OnPrepareBattle(const std::string& opponentId) {
    // The opponent has to be set before the search starts, whether the opponent page or the lines
    // below start it.
    Finder().SetOpponent(opponentId);
    CloseWaitDialog();
    if (!BattleManager::isDailyMission()) {
        Menu().Start(Menu().ShowPastDialogs(Menu().findOpponent));
        return;
    }
    // A mission skips the opponent page, so the search is started here, the loading sign covers
    // the wait, and the player is reported ready at once.
    Finder().Find();
    loading->setActive(true);
    Finder().PlayerIsReady();
}

// A mission has no page that would report the error, so this page does.
void PlayWithFriendsPage::OnMissionFailed() {
    if (!BattleManager::isDailyMission()) return;
    loading->setActive(false);
    Client().LeaveBattle();
    TellConnectionError();
}

// The same player may be the next opponent, the invited friend and the inviter, so each role is
// checked on its own and not as alternatives.
void PlayWithFriendsPage::OnPlayerDisconnected(const std::string& userId) {
    // If the search hasn't begun yet, it must not wait for this player.
    if (!Finder().isBusy() && Finder().opponentId() == userId) Finder().SetOpponent("");
    if (waitDialog->isBusy() && invitingFriend_ && invitingFriend_->userId() == userId) {
        CloseWaitDialog();
        TellOfInvitation(Texts::PlayerDisconnected());
    }
    if (inviterFriend_ && inviterFriend_->userId() == userId) {
        CloseInvitation(Texts::PlayerDisconnected(), AnswerAfter);
    }
    // Only a search that is already running has to be cancelled here; for one that hasn't begun,
    // the opponent was cleared above.
    if (BattleManager::isDailyMission() && Finder().isBusy() && Finder().opponentId() == userId) {
        Finder().Cancel();
        loading->setActive(false);
        InfoDialog::Show(Texts::BattleCanceled(), Texts::BattleCanceledMsg());
    }
    RefreshFriends(false);
}

} // namespace Olvex::Game
