/*
 * Carries out errands that several screens share: joining a squad, accepting a friend, sending a
 * gift and paying for a left battle. Each routine sends its call, waits for the answer, then
 * changes the profile or the inbox and refreshes what is shown. Local state follows the service's
 * answer, so nothing is changed in advance. The routines take their arguments by value because
 * they outlive the caller's statement.
 */
#include "game/menus/shell/Errands.h"

#include "framework/ui/pages/InfoDialog.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/boards/BestWinnerUsers.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/inbox/Messages.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadPage.h"
#include "game/menus/store/Till.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::InfoDialog;
using Zub::Service::JoinSquadState;

namespace {

// Lets a notice appear shortly after the loading dialog was closed, instead of in the same moment.
constexpr float NoticeAfterLoading = 0.1f; // seconds

// All unread messages of type Kind whose `field` has the value `id`.
template <class Kind>
std::vector<MessageManager::Entry> Unread(std::string Kind::* field, const std::string& id) {
    // Returns a list of its own, so that callers can mark messages as read while they loop,
    // without walking through the inbox's own list.
    std::vector<MessageManager::Entry> found;
    for (const MessageManager::Entry& message : MessageManager::instance()->messages()) {
        const auto* fitting = dynamic_cast<const Kind*>(message.get());
        if (fitting && fitting->*field == id) found.push_back(message);
    }
    return found;
}

// Stores whether the player is in a squad now, or has asked to join one.
void Store(const auto& answer) {
    // Serves the answers of both JoinSquad and GetSquadState. States other than these two change
    // no field, but the profile is still saved and the squad page refreshed.
    Profile& profile = SaveGame::profile();
    if (answer.state == JoinSquadState::Joined) {
        profile.player()->squadId = answer.squadId;
        LeagueManager::squad()->ReloadAfterChange();
    }
    if (answer.state == JoinSquadState::Requested) {
        profile.joinRequestedSquadId = answer.squadId;
        profile.joinRequestedSquadName = answer.squadName;
    }
    GameSaver::SaveNow(false);
    GameMainMenu::instance()->squad->RefreshPage();
}

void ShowResult(const Zub::Service::JoinSquadOutput& result) {
    switch (result.state) {
        case JoinSquadState::None:
            return TellConnectionError();
        case JoinSquadState::Joined:
            return GameEvents::RaiseSquadJoined(result.squadId);
        case JoinSquadState::Requested:
            return InfoDialog::Show(Texts::JoinSquad(), Texts::RequestHasBeenSent());
        case JoinSquadState::Rejected:
            return InfoDialog::Show(Texts::JoinSquad(), Texts::RequestJoinRejected());
        default:
            return SquadPage::TellRefusal(result.state);
    }
}

} // namespace

Routine Errands::JoinSquad(std::string squadId, std::string title) {
    Waiting waiting(title);
    ZubClient::JoinSquad call(std::move(squadId));
    co_await Answered(call);
    waiting.End();
    if (!call.success()) {
        TellConnectionError(NoticeAfterLoading);
        // The service may have carried out the request although its answer got lost, so it is
        // asked for the actual state.
        co_await LookForSquad();
        co_return;
    }
    // The id is read from the request because squadId was moved into the call. Invitations to this
    // squad are settled by any answer, even a refusal.
    for (const auto& invitation :
         Unread<InvitedToSquadMessage>(&InvitedToSquadMessage::squadId, call.request.squadId)) {
        MessageManager::instance()->ReadMessage(invitation, true);
    }
    Store(call.result());
    ShowResult(call.result());
    const JoinSquadState state = call.result().state;
    // Both states say that the service knows of a squad which the profile may lack.
    if (state == JoinSquadState::AlreadyJoined || state == JoinSquadState::JoinedAnotherSquad) co_await LookForSquad();
}

Routine Errands::LookForSquad() {
    ZubClient::GetSquadState call;
    co_await Answered(call);
    // Checked after the answer, since the squad may have become known in the meantime. A squad
    // that is already known is not overwritten.
    if (SaveGame::profile().player()->squadId().empty()) Store(call.result());
}

// Answers the request only when the service has stored the friendship. Until then it stays in the inbox.
Routine Errands::AcceptMakeFriends(std::string friendId) {
    ZubClient::MakeFriends call(friendId, ZubClient::OwnId());
    co_await Answered(call);
    if (!call.success()) co_return TellConnectionError();
    MessageManager& inbox = *MessageManager::instance();
    // The same friend may have asked several times, and all those requests are settled together.
    for (const auto& request : Unread<RequestFriendshipMessage>(&RequestFriendshipMessage::userId, friendId)) {
        inbox.ReadMessage(request, true);
        const auto [userId, userName] = OwnNotice();
        // The friend is told only if the service answered with true. The request counts as read in
        // either case.
        if (call.result()) inbox.SendMessage(friendId, FriendshipRequestAnsweredMessage({userId, userName, true}));
    }
    GameMainMenu::instance()->playWithFriends->Refresh(); // shows the new friend if the page is open
}

Routine Errands::SendGift(std::string userId, Framework::Managers::CurrencyType currency, int count,
                          Framework::Managers::Price price, std::function<void()> onSent) {
    Waiting waiting(Texts::SendPackage());
    const SendCurrencyMessage gift({SaveGame::profile().player()->playerName(), currency, count});
    // Shared, because the call is handed to Till and its success is still read here after the
    // payment step.
    const auto call = std::make_shared<ZubClient::SendGift>(std::move(userId), gift.GetBinaryData());
    co_await Till::PayFor(call, price);
    waiting.End();
    if (!call->success()) co_return TellConnectionError(NoticeAfterLoading);
    // Runs after a successful call only, with the loading dialog already closed. It may be empty.
    if (onSent) onSent();
}

Routine Errands::ReportExitBattle(bool error, int toldCost) {
    ZubClient::ReportExitBattle cost(error);
    co_await Answered(cost);
    // The player loses no more than he was told: if the service says 5 and he was told 3, he loses
    // 3. With a streak of 2 the result would be -1, so it is held at 0.
    const int32_t lost = std::min(cost.result(), toldCost);
    if (lost <= 0) co_return;
    UserData& player = *SaveGame::profile().player();
    player.winstreak = std::max(player.winstreak() - lost, 0);
    // Reached only when the streak was charged; the board must not go on showing the old one.
    BestWinnerUsers::Invalidate();
}

} // namespace Olvex::Game
