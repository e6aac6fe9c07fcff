// Keeps the player's inbox in step with the web service, and sends his messages to others.
#pragma once

#include <deque>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/Singleton.h"
#include "framework/core/TimeWatch.h"
#include "game/menus/inbox/AcceptedGifts.h"

namespace Zub::Service {
struct MessageData;
}

namespace Olvex::Game {

// Belongs on a root object of the menu's scene. Lives until the end of the run, or until the player changes his
// account.
class MessageManager : public Engine::Component, public Framework::Singleton<MessageManager> {
public:
    using Entry = std::shared_ptr<GameMessage>;

    // ---- The unread messages, in the order of their arrival ----

    const std::vector<Entry>& messages() const { return messages_; }
    int count() const { return static_cast<int>(messages_.size()); }
    bool HasMessage(int64_t id) const;
    static inline Engine::Event<> reloaded; // the list may have changed; also sent after a failed reload

    void Reload(); // does nothing while a reload is running
    void Add(const Entry& message);
    // None for messages that are not to be listed. A message that can't be read, or whose sender claims to be another
    // player, is marked as read.
    Entry Create(const Zub::Service::MessageData& record);

    // ---- Marking messages as read ----

    // Removes the message from the list, and tells the service within some seconds. `notify`: send `reloaded`.
    void ReadMessage(Entry message, bool notify);
    void AcceptGift(const std::shared_ptr<SendCurrencyMessage>& gift);
    static bool isCardComing(); // the player has accepted a subscription card and will get it in some seconds
    bool IsReaded(const GameMessage& message) const { return !pendingReadMessages_.contains(message.id); }
    void ReadMessages(const std::vector<int64_t>& ids); // tells the service, unless an earlier call is still running
    void RejectInvitations(); // removes invitations to squads without a notice, if the player doesn't want any

    // ---- Messages to other players ----

    void SendMessage(const std::string& recieverId, const GameMessage& message); // failures are not reported

    // Call it when the device changes to another account. This inbox does no more, and ends with the menu's scene.
    static void ForgetAccount();

    void Created() override;
    void FrameStep() override;

private:
    struct SendMessageData {
        std::string reciever;
        MessageType type;
        std::vector<uint8_t> data;
    };

    void LookAgain();
    Engine::Routine LoadMessages();
    Engine::Routine TakeRequest(std::shared_ptr<RequestFriendshipMessage> request);
    Engine::Routine ReportRead(std::vector<int64_t> ids);
    Engine::Routine SendInTurn();

    std::vector<Entry> messages_;
    std::set<int64_t> readMessages_;        // all messages read in this run
    std::set<int64_t> pendingReadMessages_; // read messages of which the service doesn't know yet
    AcceptedGifts gifts_;
    std::deque<SendMessageData> sendMessages_;

    Framework::TimeWatch reloadInterval_;
    Framework::TimeWatch readInterval_;
    bool hasEverLoaded_ = false;
    bool isReloading_ = false;
    bool isReadingMessages_ = false;
    bool isSendingMessage_ = false;
};

PlayersNotice OwnNotice(); // the player's id and name, as most messages contain them

} // namespace Olvex::Game
