// Keeps the player's inbox in step with the web service.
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

// It stands at the root of the menu's scene and lasts for the rest of the run.
class MessageManager : public Engine::Component, public Framework::Singleton<MessageManager> {
public:
    using Entry = std::shared_ptr<GameMessage>;

    // ---- The unread messages, as they came ----

    const std::vector<Entry>& messages() const { return messages_; }
    int count() const { return static_cast<int>(messages_.size()); }
    bool HasMessage(int64_t id) const;
    static inline Engine::Event<> reloaded; // they may have changed; also after a reload that has failed

    void Reload(); // unless it is under way
    void Add(const Entry& message);
    // None for what is not to be listed. What can't be read, or was sent in another player's name, is marked as read.
    Entry Create(const Zub::Service::MessageData& record);

    // ---- Reading them ----

    void ReadMessage(Entry message, bool notify); // takes it off the list, and has the service told
    void AcceptGift(const std::shared_ptr<SendCurrencyMessage>& gift);
    bool IsReaded(const GameMessage& message) const { return !pendingReadMessages_.contains(message.id); }
    void ReadMessages(const std::vector<int64_t>& ids); // tells the service, unless it is being told
    void RejectInvitations();                           // to squads, if the player doesn't want any; without a notice

    // ---- To others ----

    void SendMessage(const std::string& recieverId, const GameMessage& message); // nobody hears of a failure

    void Created() override;
    void FrameStep() override;

private:
    struct SendMessageData {
        std::string reciever;
        MessageType type;
        std::vector<uint8_t> data;
    };

    Engine::Routine LoadMessages();
    Engine::Routine TakeRequest(std::shared_ptr<RequestFriendshipMessage> request);
    Engine::Routine ReportRead(std::vector<int64_t> ids);
    Engine::Routine SendInTurn();

    std::vector<Entry> messages_;
    std::set<int64_t> readMessages_;        // in this run
    std::set<int64_t> pendingReadMessages_; // of which the service doesn't know yet
    AcceptedGifts gifts_;
    std::deque<SendMessageData> sendMessages_;

    Framework::TimeWatch reloadInterval_;
    Framework::TimeWatch readInterval_;
    bool hasEverLoaded_ = false;
    bool isReloading_ = false;
    bool isReadingMessages_ = false;
    bool isSendingMessage_ = false;
};

PlayersNotice OwnNotice(); // the player's id and name, with which most messages begin

} // namespace Olvex::Game
