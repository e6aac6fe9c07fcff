/*
 * Fetches the player's messages at intervals, keeps the list of those to show, and sends read
 * marks and messages to others. LoadMessages turns new records into entries through Create.
 * ReadMessage takes an entry off the list and puts its id into pendingReadMessages_, which
 * FrameStep hands to ReportRead until the service confirms it. Loading, reporting and sending run
 * as routines, each with a busy flag that keeps a second one of its kind from starting. Changes
 * reach the page through the reloaded event.
 */
#include "game/menus/inbox/MessageManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "framework/core/BusyFlag.h"
#include "game/battle/flow/GameEvents.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Routine;
using Framework::BusyFlag;
using Zub::Service::MessageCollectionData;
using Zub::Service::MessageData;

namespace {

// Seconds.
constexpr float FirstReload = 5;
constexpr float ReloadInterval = 100;
constexpr float IntervalAfterFailure = 15;
constexpr float ReadInterval = 5;

// Applies only to a player who is in a squad already; without one, Create lets the invitation
// through.
bool IsUnwanted(const GameMessage& message) {
    return message.type() == MessageType::InvitedToSquad && PrefsData::autoRejectInvites() &&
           !SaveGame::profile().player()->squadId().empty();
}

} // namespace

void MessageManager::Created() {
    // An instance that can't claim the singleton sets up neither the timer nor the listener.
    if (!Claim(*this)) return;
    reloadInterval_.Begin(FirstReload);
    GameEvents::lookAgain.Add(this, &MessageManager::LookAgain);
}

// The first messages come once the menu is open. They may bring a dialog, which would keep the first page away.
void MessageManager::LookAgain() {
    if (hasEverLoaded_) Reload();
}

// An answer that is still to come must not give the former player's gifts to the new one. The menu uses the inbox until
// its scene has gone.
void MessageManager::ForgetAccount() {
    MessageManager* former = instance();
    if (!former) return;
    former->setEnabled(false);
    former->StopRoutines();
    // As a child of the menu's object, the former inbox is destroyed together with it. Without a
    // menu nothing there uses it any more, so it can go at once.
    if (GameMainMenu* menu = GameMainMenu::instance()) {
        former->object().setParent(&menu->object());
    } else {
        former->object().Destroy();
    }
}

void MessageManager::FrameStep() {
    if (reloadInterval_.isOver()) {
        // Has to come before Reload, since a failed load sets the same timer to the shorter wait.
        // If a load fails after 2 seconds, the next one starts 15 seconds later, not after the
        // remaining 98.
        reloadInterval_.Begin(ReloadInterval);
        Reload();
    }
    if (readInterval_.isOver()) {
        readInterval_.Begin(ReadInterval);
        if (!pendingReadMessages_.empty()) ReadMessages({pendingReadMessages_.begin(), pendingReadMessages_.end()});
    }
}

// ---- The list ----

bool MessageManager::HasMessage(int64_t id) const {
    return std::ranges::any_of(messages_, [=](const Entry& message) { return message->id == id; });
}

void MessageManager::Add(const Entry& message) {
    if (message) messages_.push_back(message);
}

MessageManager::Entry MessageManager::Create(const MessageData& record) {
    const Entry message = GameMessage::MakeOf(record.type);
    // A record of an unknown type is skipped without being marked as read, unlike the refusals
    // below.
    if (!message) return nullptr;
    // The id must be set before anything can be refused, because ReadMessage reports by id.
    message->id = record.messageId;
    const auto refuse = [&](const std::string& why) {
        Engine::Log::Warning("message " + std::to_string(record.messageId) + " from " + record.senderId + ": " + why);
        ReadMessage(message, false);
        return nullptr;
    };
    try {
        if (!record.data.empty()) message->ReadFromBinary(record.data);
    } catch (const std::exception& error) {
        return refuse(error.what());
    }
    const std::string author = message->senderId();
    // The names are compared only if both are known. A message that names A inside a record from B
    // is refused; one that names nobody passes.
    if (!author.empty() && !record.senderId.empty() && author != record.senderId)
        return refuse("it names " + author + " as its sender");
    if (!IsUnwanted(*message)) return message;
    // No notice is needed for a single record, since LoadMessages sends reloaded once at its end.
    ReadMessage(message, false);
    return nullptr;
}

void MessageManager::Reload() {
    if (!isReloading_) Start(LoadMessages());
}

Routine MessageManager::LoadMessages() {
    const BusyFlag busy(isReloading_);
    ZubClient::GetMessages call;
    co_await Answered(call);
    if (!call.success()) reloadInterval_.Begin(IntervalAfterFailure);
    if (call.success()) {
        const MessageCollectionData answer = call.result();
        const std::vector<int64_t> unread = answer.GetInput();
        hasEverLoaded_ = true;
        // Drops entries that the service no longer lists as unread; those without a positive id
        // are exempt. With 3, 5 and 0 in the list and an answer of 5 and 8, entry 3 goes, 0 and 5
        // stay, and 8 is added below.
        std::erase_if(messages_, [&](const Entry& message) {
            return message->id > 0 && std::ranges::find(unread, message->id) == unread.end();
        });
        for (const MessageData& record : answer.messages) {
            // A message read here may still come as unread until the report has gone through, and
            // must not return to the list. Known entries keep their object, by which the page
            // recognises its rows.
            if (HasMessage(record.messageId) || readMessages_.contains(record.messageId)) continue;
            const Entry message = Create(record);
            if (auto request = std::dynamic_pointer_cast<RequestFriendshipMessage>(message)) {
                // Waits for the check before the next record is taken, so the list keeps the order
                // of the answer.
                co_await TakeRequest(request);
            } else {
                Add(message);
            }
        }
    }
    reloaded();
}

// A request from a player whom this player has blocked is refused at once and never shown.
Routine MessageManager::TakeRequest(std::shared_ptr<RequestFriendshipMessage> request) {
    ZubClient::IsFriendshipBlocked check(request->userId, SaveGame::profile().userId());
    co_await Answered(check);
    // If the check itself fails, the request is shown rather than lost.
    if (!check.success() || !check.result()) {
        Add(request);
        co_return;
    }
    ReadMessage(request, true);
    SendMessage(request->userId, FriendshipBlockMessage(OwnNotice()));
}

// ---- Reading ----

void MessageManager::AcceptGift(const std::shared_ptr<SendCurrencyMessage>& gift) {
    // Must run before ReadMessage, which adds the id to readMessages_. A second call for the same
    // gift finds the id there and adds nothing. Gifts without a positive id are left out, since a
    // report finds gifts by their ids.
    if (gift->id > 0 && !readMessages_.contains(gift->id)) gifts_.Add(gift);
    ReadMessage(gift, true);
}

bool MessageManager::isCardComing() { return instance() && instance()->gifts_.hasCard(); }

// Takes the pointer by value, so that the message stays alive while the list's own pointer to it
// is erased.
void MessageManager::ReadMessage(Entry message, bool notify) {
    // insert().second is true only the first time, so an id that was already confirmed is not
    // queued for another report.
    if (message->id > 0 && readMessages_.insert(message->id).second) pendingReadMessages_.insert(message->id);
    std::erase_if(messages_,
                  [&](const Entry& each) { return each == message || (message->id > 0 && each->id == message->id); });
    if (notify) reloaded();
}

void MessageManager::ReadMessages(const std::vector<int64_t>& ids) {
    if (!isReadingMessages_) Start(ReportRead(ids));
}

void MessageManager::RejectInvitations() {
    if (!PrefsData::autoRejectInvites()) return;
    // Goes through a copy, because ReadMessage erases from messages_. It sends no notice, since
    // the page calls this from its own handler of reloaded and would be called again from within.
    for (const Entry& message : std::vector(messages_)) {
        if (message->type() == MessageType::InvitedToSquad) ReadMessage(message, false);
    }
}

// The ids are passed by value, since the routine goes on after its caller's vector has gone.
Routine MessageManager::ReportRead(std::vector<int64_t> ids) {
    const BusyFlag busy(isReadingMessages_);
    const auto call = std::make_shared<ZubClient::ReadMessages>(ids);
    co_await gifts_.Report(call);
    if (!call->success()) co_return; // they will be sent again with the next ones
    // Only the reported ids are taken out. If 4 and 7 were sent and 9 was read during the wait, 9
    // stays for the next report.
    for (const int64_t id : ids) pendingReadMessages_.erase(id);
}

// ---- Messages to other players ----

void MessageManager::SendMessage(const std::string& recieverId, const GameMessage& message) {
    sendMessages_.push_back({recieverId, message.type(), message.GetBinaryData()});
    // A routine that is already running picks up the new message in its loop.
    if (!isSendingMessage_) Start(SendInTurn());
}

Routine MessageManager::SendInTurn() {
    const BusyFlag busy(isSendingMessage_);
    while (!sendMessages_.empty()) {
        // A copy, since pop_front destroys the element. The message leaves the queue before it is
        // sent, so a failed one is not tried again and doesn't hold up the next.
        const SendMessageData next = sendMessages_.front();
        sendMessages_.pop_front();
        ZubClient::SendMessage call(next.reciever, next.type, next.data);
        co_await Answered(call);
    }
}

PlayersNotice OwnNotice() { return {SaveGame::profile().userId(), SaveGame::profile().player()->playerName()}; }

} // namespace Olvex::Game
