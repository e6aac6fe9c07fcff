#include "servers/web/Inbox.h"

#include "servers/web/Friends.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

using namespace Zub::Service;

namespace {

constexpr int MostMessages = 100; // in one answer; the game gets the others after it has read these

} // namespace

void Inbox::Offer(Methods& methods) {
    methods.Add("SendMessage", *this, &Inbox::SendMessage);
    methods.Add("GetMessages", *this, &Inbox::GetMessages);
    methods.Add("ReadMessages", *this, &Inbox::ReadMessages);
    methods.Add("ReportAbuseUser", *this, &Inbox::ReportAbuseUser);
    methods.Add("ReportError", *this, &Inbox::ReportError);
}

void Inbox::SendMessage(const MessageData& request) {
    players_.Require(request.senderId);
    const bool isAnswered = players_.Require(request.recieverId)["made_up"];
    const int64_t number = database_.AskOne(
        "INSERT INTO messages (sender, receiver, type, data, sent) VALUES (?, ?, ?, ?, ?) RETURNING number",
        {request.senderId, request.recieverId, request.type, request.data, Players::now()})["number"];
    // The game of a player who rejects somebody for ever only sends this message.
    if (request.type == MessageType::FriendshipBlock) {
        friends_.CancelFriendship({request.senderId, request.recieverId, true});
    }
    if (request.type == MessageType::RequestFriendship) { // whoever asks a player no longer blocks him
        database_.Run("DELETE FROM blocks WHERE player = ? AND other = ?", {request.senderId, request.recieverId});
    }
    if (!isAnswered) return;
    const int64_t pause = Habits::FastestAnswer + number % (Habits::SlowestAnswer - Habits::FastestAnswer);
    database_.Run("UPDATE messages SET answered = sent + ? WHERE number = ?",
                  {pause * Engine::TimeSpan::TicksPerSecond, number});
}

MessageCollectionData Inbox::GetMessages(const std::string& userId) {
    players_.Require(userId);
    MessageCollectionData answer;
    // Messages of types that no game knows are never read. So they come last: else they could keep the others away.
    for (const Database::Row& message : database_.Ask("SELECT * FROM messages WHERE receiver = ? AND length(data) <= ?"
                                                      " ORDER BY type BETWEEN ? AND ? DESC, number LIMIT ?",
                                                      {userId, Methods::LargestRequest, MessageType::InvitedToSquad,
                                                       MessageType::FriendshipBlock, MostMessages})) {
        answer.messages.push_back(
            {message["number"], message["sender"], message["receiver"], message["type"], message["data"]});
    }
    return answer;
}

void Inbox::ReadMessages(const ReadMessageInput& request) {
    for (const int64_t id : request.messageIds) database_.Run("DELETE FROM messages WHERE number = ?", {id});
}

void Inbox::ReportAbuseUser(const AbuseUserData& request) {
    players_.Require(request.sender);
    database_.Run("INSERT INTO abuse_reports (sender, player, reason, message) VALUES (?, ?, ?, ?)",
                  {request.sender, request.userId, request.reason, request.message});
}

// Needs no player, since errors may also happen before there is one.
void Inbox::ReportError(const ErrorData& request) {
    database_.Run(
        "INSERT INTO error_reports (app, player, type, condition, stack, device, version) VALUES (?, ?, ?, ?, ?, ?, ?)",
        {request.appId, request.userId, request.type, request.condition, request.stacktrace, request.device,
         request.version});
}

} // namespace Olvex::Servers
