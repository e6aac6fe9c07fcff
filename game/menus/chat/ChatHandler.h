// The panels of the chat rooms.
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

// Shows one of its rooms at a time. Collects the messages of all rooms of its type once it has been opened, and
// requests older messages when the player scrolls to the top.
class ChatHandler : public Engine::Component {
public:
    using RoomType = Zub::MPServer::RoomType;

    // ---- Set by whoever builds the panel ----

    Engine::Ref<ChatMessageItem> itemPrefab;
    Engine::Ref<Engine::LayoutGroup> content; // the parent of the messages' rows, inside the scroll view
    Engine::Ref<Engine::ScrollView> scrollRect;
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> available, notAvailable; // one of them is shown

    virtual RoomType roomType() const = 0;
    virtual bool isAvailable() const = 0; // whether the relay allows this type of chat

    // ---- Rooms ----

    const std::string& selectedRoom() const { return selectedRoom_; } // a room's id, or empty
    void setSelectedRoom(const std::string& roomId);                  // selects no room if this one was not added
    void AddRoom(const std::string& roomId);                          // the first room added is selected

    // ---- Messages ----

    void LoadPreMessages(); // requests some older messages
    void SendMessage();     // sends the typed text, which stays in the field if it can't be sent
    void DeleteMessage(const ChatMessageItem& row); // asks the player first

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void LateStep() override;

private:
    struct Room {
        std::map<uint32_t, Engine::Ref<ChatMessageItem>> messages; // by id; newer messages have higher ids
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
    void OnConnected();
    void LoadNewMessages();
    void LoadPreMessages(uint32_t minId, uint32_t maxId);
    void AddMessage(const Zub::MPServer::TextMessageMSG& message);
    void Remove(const std::string& roomId, uint32_t messageId);
    void ForgetBeforeGap(Room& room, uint32_t next);
    void SortMessages();
    float heightBelow() const;

    std::map<std::string, Room> rooms_;
    std::string selectedRoom_;
    bool isDisabled_ = false;
    Framework::TimeWatch disableLoad_; // the pause between two requests for older messages
    std::optional<float> scrollTo_;    // the height of the rows that the next layout has to leave hidden below the view
};

class UserChatHandler : public ChatHandler { // a chat with one other player
public:
    RoomType roomType() const override { return RoomType::User; }
    bool isAvailable() const override;
};

class SquadDiscussHandler : public ChatHandler { // the chat of the player's squad
public:
    RoomType roomType() const override { return RoomType::Squad; }
    bool isAvailable() const override;

    void Enabled() override;
    void FrameStep() override;
};

} // namespace Olvex::Game
