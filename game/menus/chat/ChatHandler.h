// The rooms in which players talk.
#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "game/wire/relay/ChatMessages.h"

namespace Engine {
class InputField;
class LayoutGroup;
class ScrollView;
} // namespace Engine

namespace Olvex::Game {

class ChatMessageItem;

// Shows one of its rooms at a time. It takes what the relay sends for rooms of its type from its first opening on, and
// asks for older messages when the player scrolls up to the first.
class ChatHandler : public Engine::Component {
public:
    using RoomType = Zub::MPServer::RoomType;

    // ---- Set by its builder ----

    Engine::Ref<ChatMessageItem> itemPrefab;
    Engine::Ref<Engine::LayoutGroup> content; // with a row for each message; the scroll view's
    Engine::Ref<Engine::ScrollView> scrollRect;
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> available, notAvailable; // one of them is shown

    virtual RoomType roomType() const = 0;
    virtual bool isAvailable() const = 0; // the relay has this kind of chat switched on

    // ---- Rooms ----

    const std::string& selectedRoom() const { return selectedRoom_; } // its id, or empty
    void setSelectedRoom(const std::string& roomId);                  // one that was not added: none
    void AddRoom(const std::string& roomId);                          // the first one is selected

    // ---- Messages ----

    void LoadPreMessages();                         // some older ones
    void SendMessage();                             // what has been typed; it stays there while it can't be sent
    void DeleteMessage(const ChatMessageItem& row); // once the player is sure

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void LateStep() override;

private:
    struct Room {
        std::map<uint32_t, Engine::Ref<ChatMessageItem>> messages; // by their ids, which rise with time
        uint32_t maxMessageId = 0;
        uint32_t minMessageId = std::numeric_limits<uint32_t>::max();
    };

    void ReceiveMessage(const Zub::MPServer::TextMessageMSG& message);
    void ReceiveMessage(const Zub::MPServer::TextMessageCollectionMSG& batch);
    void ReceiveMessage(const Zub::MPServer::DeleteMessageMSG& deletion);
    bool Takes(RoomType type) const { return type == roomType() && isAvailable(); }

    bool isConnected() const;
    void Disable(bool disable);
    void OnSelectedRoomChanged();
    void LoadPreMessages(uint32_t minId, uint32_t maxId);
    void AddMessage(const Zub::MPServer::TextMessageMSG& message);
    void Remove(const std::string& roomId, uint32_t messageId);
    void ForgetBeforeGap(Room& room, uint32_t next);
    void SortMessages();
    float heightBelow() const;

    std::map<std::string, Room> rooms_;
    std::string selectedRoom_;
    bool isDisabled_ = false;
    Framework::TimeWatch disableLoad_; // between two loads of older messages
    std::optional<float> scrollTo_;    // so high above the end, once the rows have their places
};

class UserChatHandler : public ChatHandler { // with one other player
public:
    RoomType roomType() const override { return RoomType::User; }
    bool isAvailable() const override;
};

class SquadDiscussHandler : public ChatHandler { // of the player's squad
public:
    RoomType roomType() const override { return RoomType::Squad; }
    bool isAvailable() const override;

    void Enabled() override;
    void FrameStep() override;
};

} // namespace Olvex::Game
