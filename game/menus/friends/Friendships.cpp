// The part of the friends page that begins and ends friendships: it shows the messages about them as questions and
// notices.
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/menus/chat/ChatHandler.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/inbox/MessageItems.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::DialogResult;
using Framework::InfoDialog;
using NumberText::Format;

namespace {

// How often ShowMessages looks whether the open dialog has been closed.
constexpr float PollInterval = 0.2f; // seconds

void SendTo(const std::string& userId, const GameMessage& message) {
    MessageManager::instance()->SendMessage(userId, message);
}

void Tell(const std::string& title, const std::string& text) {
    InfoDialog::Show(title, text, InfoDialog::DialogSize::Medium);
}

// The cast isn't checked at run time, so the caller must know from type() that the message is of
// this Kind.
template <class Kind>
const Kind& As(const MessageManager::Entry& message) {
    return static_cast<const Kind&>(*message);
}

} // namespace

// ---- Messages ----

void PlayWithFriendsPage::OnInboxReloaded() {
    // `messages_` is the id of the routine started last. While that one still runs, a second one
    // would show the same messages again.
    const bool isUnderWay = messages_ && !RoutineEnd{messages_.number()}.done();
    if (!isUnderWay && menu->topPage() == this && object().activeInTree()) messages_ = Start(ShowMessages());
}

// Shows the messages one after the other, waiting each time until the player has dealt with the last one.
Routine PlayWithFriendsPage::ShowMessages() {
    while (menu->topDialog()) co_await Seconds(PollInterval);
    // A copy, because the loop sleeps between the messages, and meanwhile the inbox can be
    // reloaded or a message marked as read.
    const std::vector<MessageManager::Entry> messages = MessageManager::instance()->messages();
    for (const MessageManager::Entry& message : messages) {
        Show(message);
        // Waits at least once, even after a message that opened no dialog: five messages that Show
        // passes over take 5 * 0.2 = 1 second.
        do {
            co_await Seconds(PollInterval);
        } while (menu->topDialog());
    }
}

// Messages that are not about friends stay in the inbox.
void PlayWithFriendsPage::Show(const MessageManager::Entry& message) {
    bool isRefreshed = true;
    switch (message->type()) {
        case MessageType::RequestFriendship:
            // Leaves before ReadMessage below, since the message has to stay unread until the
            // player has answered the question.
            return AskAboutFriendship(message);
        case MessageType::FriendshipRequestAnswered: {
            const auto& answer = As<FriendshipRequestAnsweredMessage>(message);
            // A refusal changes neither list, so it needs no refresh.
            isRefreshed = answer.accepted;
            Tell(Texts::RequestFriendship(), TextOf(answer));
            break;
        }
        case MessageType::FriendshipCanceled:
            Tell(Texts::RequestFriendship(), TextOf(As<FriendshipCanceledMessage>(message)));
            break;
        case MessageType::FriendshipBlock:
            Tell(Texts::RequestFriendship(), TextOf(As<FriendshipBlockMessage>(message)));
            break;
        case MessageType::LastBattleCanceled: {
            const auto& notice = As<LastBattleCanceledMessage>(message);
            Tell(Texts::LastBattles(), TextOf(notice));
            // Has to come before the refresh below, which asks the service about the opponents
            // that the profile still lists.
            SaveGame::profile().UnregisterBattle(notice.userId);
            break;
        }
        default:
            return;
    }
    MessageManager::instance()->ReadMessage(message, false);
    if (isRefreshed) RefreshFriends(false);
}

void PlayWithFriendsPage::AskAboutFriendship(const MessageManager::Entry& message) {
    // Runs long after Show has returned, so it holds its own copy of the entry instead of a
    // reference.
    const auto answered = [message](DialogResult answer) {
        const std::string& requester = As<RequestFriendshipMessage>(message).userId;
        // Accepting is left to the main menu, and the message isn't marked as read here. Each
        // other answer goes on to ReadMessage.
        if (answer == DialogResult::Yes) return GameMainMenu::instance()->AcceptMakeFriends(requester);
        // Rejecting for good is a rejection with one step more: the requester is told of the
        // block, then the message is read as after a plain No.
        if (answer == DialogResult::Ignore) SendTo(requester, FriendshipBlockMessage(OwnNotice()));
        MessageManager::instance()->ReadMessage(message, true);
    };
    askCancelDialog->ShowDialog(Texts::RequestFriendship(), TextOf(As<RequestFriendshipMessage>(message)), answered,
                                {{Texts::Accept(), DialogResult::Yes},
                                 {Texts::Reject(), DialogResult::No},
                                 {Texts::RejectForever(), DialogResult::Ignore}});
}

// ---- Ending a friendship ----

void PlayWithFriendsPage::CancelFriendship(const std::string& userId, const std::string& name) {
    // The page and the id are captured by value, because the dialog answers after this method and
    // its caller's arguments are gone.
    const auto answered = [page = Ref(this), userId](DialogResult answer) {
        // Ignore ends the friendship just as Yes does, and blocks the friend as well. No leaves
        // everything as it is.
        const bool isBlocked = answer == DialogResult::Ignore;
        if (answer == DialogResult::Yes || isBlocked) page->Start(page->SendCancelFriendship(userId, isBlocked));
    };
    askCancelDialog->ShowDialog(Texts::CancelFriendship(), Format(Texts::CancelFriendshipMsg(), name), answered,
                                {{Texts::Yes(), DialogResult::Yes},
                                 {Texts::No(), DialogResult::No},
                                 {Texts::RejectForever(), DialogResult::Ignore}});
}

// Takes the id by value: the routine goes on after its caller has returned, when a reference could
// point to nothing.
Routine PlayWithFriendsPage::SendCancelFriendship(std::string userId, bool block) {
    ZubClient::CancelFriendship call(SaveGame::profile().userId(), userId, block);
    co_await Answered(call);
    // The call must have got through and the service must have agreed. Otherwise the friend gets
    // no notice and the lists stay as they are.
    if (!call.success() || !call.result()) co_return;
    SendTo(userId, FriendshipCanceledMessage(OwnNotice()));
    RefreshFriends(false);
    // A room's name contains the ids of both users, so finding this id means that the open chat is
    // the one with the former friend.
    if (chat->selectedRoom().find(userId) != std::string::npos) chat->setSelectedRoom("");
}

void PlayWithFriendsPage::RemoveFromLastBattles(const std::string& userId, const std::string& name) {
    const auto answered = [page = Ref(this), userId](DialogResult answer) {
        if (answer != DialogResult::Yes) return;
        // Comes first, because the next line keeps just those rows whose players are still in
        // lastBattles().
        SaveGame::profile().UnregisterBattle(userId);
        // Takes the row away at once. The refresh after it may be refused if the last one was too
        // recent, and the row would stay until the next.
        page->RemoveOthers(*page->battles, SaveGame::profile().lastBattles());
        page->RefreshFriends(false);
        ClientManager::instance()->RemoveFromLastBattles(userId);
        SendTo(userId, LastBattleCanceledMessage(OwnNotice()));
    };
    // This question offers no answer for blocking, so the callback has to deal with Yes alone.
    GameMainMenu::instance()->askSmall->ShowDialog(
        Texts::RemoveFromLastBattles(), Format(Texts::RemoveFromLastBattlesMsg(), name), answered,
        {{Texts::Yes(), DialogResult::Yes}, {Texts::No(), DialogResult::No}});
}

} // namespace Olvex::Game
