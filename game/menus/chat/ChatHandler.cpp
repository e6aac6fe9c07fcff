#include "game/menus/chat/ChatHandler.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/objects/Object.h"
#include "engine/text/Text.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/pages/Dialog.h"
#include "game/menus/chat/ChatMessageItem.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/relay/ClientManager.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/Loaded.h"

namespace Olvex::Game {

using namespace Zub::MPServer;
using Framework::DialogResult;

namespace {

constexpr uint32_t Newest = std::numeric_limits<uint32_t>::max();
constexpr size_t BatchLoad = 10; // the relay sends at most this many messages at once

// Scroll positions: 1 is the top.
constexpr float LoadAbove = 0.95f;
constexpr float LoadAgainBelow = 0.94f;
constexpr float LoadPause = 1; // second

} // namespace

void ChatHandler::Created() {
    ClientManager::textReceived.Add(this, &ChatHandler::ReceiveMessage);
    ClientManager::textsReceived.Add(this, &ChatHandler::ReceiveMessage);
    ClientManager::textDeleted.Add(this, &ChatHandler::ReceiveMessage);
    ClientManager::featuresReported.Add(this, &ChatHandler::OnConnected);
}

// ---- Whether the chat can be used ----

bool ChatHandler::isConnected() const {
    const ClientManager* relay = ClientManager::instance();
    return relay && relay->isConnected() && !relay->isBanned();
}

void ChatHandler::Disable(bool disable) {
    isDisabled_ = disable;
    if (available) available->setActive(!disable);
    if (notAvailable) notAvailable->setActive(disable);
    loading->setActive(false);
}

void ChatHandler::Enabled() {
    Disable(!isAvailable() || !isConnected());
    if (!isDisabled_) OnSelectedRoomChanged();
}

// The relay tells a new connection nothing of a squad's room until it is asked for its messages.
void ChatHandler::OnConnected() {
    if (running() && !isDisabled_) LoadNewMessages();
}

void ChatHandler::FrameStep() {
    if (isDisabled_ && isAvailable() && isConnected()) ChatHandler::Enabled(); // the connection has been established
    if (isDisabled_) return;
    if (!isConnected()) loading->setActive(false); // the request will not be answered
    if (scrollTo_) return;                         // the new rows have not been laid out yet
    const float position = scrollRect->scrollPosition().y;
    if (!disableLoad_.isEnabled() && position > LoadAbove) {
        LoadPreMessages();
        disableLoad_.Begin(LoadPause);
    } else if (disableLoad_.isEnabledAndOver() && position < LoadAgainBelow) {
        disableLoad_.End();
    }
}

// ---- Rooms ----

void ChatHandler::setSelectedRoom(const std::string& roomId) {
    const std::string found = rooms_.contains(roomId) ? roomId : "";
    if (std::exchange(selectedRoom_, found) != found) OnSelectedRoomChanged();
}

void ChatHandler::AddRoom(const std::string& roomId) {
    rooms_.try_emplace(roomId);
    if (selectedRoom_.empty()) setSelectedRoom(roomId);
}

void ChatHandler::OnSelectedRoomChanged() {
    for (const auto& [id, room] : rooms_) {
        for (const auto& [number, row] : room.messages) row->object().setActive(id == selectedRoom_);
    }
    scrollTo_ = 0;
    disableLoad_.End(); // usually scrolling down ends this pause, but the last room may have been too short for that
    LoadNewMessages();
}

// ---- Requests to the relay ----

void ChatHandler::LoadNewMessages() {
    if (!selectedRoom_.empty()) LoadPreMessages(rooms_.at(selectedRoom_).maxMessageId, Newest);
}

void ChatHandler::LoadPreMessages() {
    if (!selectedRoom_.empty()) LoadPreMessages(0, rooms_.at(selectedRoom_).minMessageId);
}

void ChatHandler::LoadPreMessages(uint32_t minId, uint32_t maxId) {
    if (!isAvailable() || !isConnected()) return;
    loading->setActive(true);
    ClientManager::instance()->GetTextMessages(selectedRoom_, roomType(), minId, maxId);
}

void ChatHandler::SendMessage() {
    if (selectedRoom_.empty() || !isAvailable()) return;
    const std::string shaped = Framework::Persian::ConvertTyped(input->text());
    const std::string text(Engine::Trim(shaped));
    if (!text.empty()) {
        if (!isConnected()) return;
        ClientManager::instance()->SendTextMessage(selectedRoom_, roomType(), text);
    }
    input->setText("");
}

void ChatHandler::DeleteMessage(const ChatMessageItem& row) {
    if (!isAvailable()) return;
    const auto answered = [self = Engine::Ref(this), roomId = row.message().roomId,
                           messageId = row.message().messageId](DialogResult answer) {
        if (answer != DialogResult::Yes || !self) return;
        self->Remove(roomId, messageId);
        if (self->isConnected()) ClientManager::instance()->DeleteTextMessage(roomId, self->roomType(), messageId);
    };
    GameMainMenu::instance()->askSmall->ShowDialog(
        Texts::DeleteMsg(), Texts::AYS(), answered,
        {{Texts::Yes(), DialogResult::Yes}, {Texts::No(), DialogResult::No}});
}

// ---- Messages from the relay ----

void ChatHandler::ReceiveMessage(const TextMessageMSG& message) {
    if (!Takes(message.roomType)) return;
    ForgetBeforeGap(rooms_[message.roomId], message.messageId);
    AddMessage(message);
    if (message.roomId != selectedRoom_) return;
    SortMessages();
    scrollTo_ = 0;
}

void ChatHandler::ReceiveMessage(const TextMessageCollectionMSG& batch) {
    if (!Takes(batch.roomType)) return;
    loading->setActive(false);
    if (batch.messages.empty()) return;
    const float below = heightBelow();
    if (batch.messages.size() >= BatchLoad) { // a full batch: there may be messages between it and the older ones
        ForgetBeforeGap(rooms_[batch.roomId], batch.messages.front().messageId);
    }
    for (const TextMessageMSG& message : batch.messages) AddMessage(message);
    if (batch.roomId != selectedRoom_) return;
    SortMessages();
    if (!scrollTo_) scrollTo_ = below;
}

void ChatHandler::ReceiveMessage(const DeleteMessageMSG& deletion) {
    if (Takes(deletion.roomType)) Remove(deletion.roomId, deletion.messageId);
}

// ---- The rows ----

void ChatHandler::AddMessage(const TextMessageMSG& message) {
    Room& room = rooms_[message.roomId];
    room.maxMessageId = std::max(room.maxMessageId, message.messageId);
    room.minMessageId = std::min(room.minMessageId, message.messageId);
    const auto [place, isNew] = room.messages.try_emplace(message.messageId);
    if (!isNew) return;
    place->second = &itemPrefab->object().Copy(content->object()).Need<ChatMessageItem>();
    place->second->SetData(*this, message);
    place->second->object().setActive(message.roomId == selectedRoom_);
}

void ChatHandler::Remove(const std::string& roomId, uint32_t messageId) {
    const auto room = rooms_.find(roomId);
    if (room == rooms_.end()) return;
    if (const auto entry = room->second.messages.extract(messageId)) entry.mapped()->Discard();
}

// Removes the room's messages if some may be missing between them and `next`, for example after a lost connection. They
// are loaded again when the player scrolls up.
void ChatHandler::ForgetBeforeGap(Room& room, uint32_t next) {
    if (room.maxMessageId == 0 || next <= room.maxMessageId + 1) return;
    for (const auto& [id, row] : room.messages) row->Discard();
    room = {};
    disableLoad_.End();
}

void ChatHandler::SortMessages() {
    for (const auto& [id, row] : rooms_.at(selectedRoom_).messages) row->object().MoveLast();
}

// ---- Scrolling ----

float ChatHandler::heightBelow() const {
    const Engine::CanvasRect& rows = *scrollRect->content;
    const float hidden = std::max(rows.height() - rows.parent()->height(), 0.0f);
    return hidden * scrollRect->scrollPosition().y;
}

// Scrolls before the frame is drawn, so that the visible rows don't jump when older ones are inserted above them.
void ChatHandler::LateStep() {
    if (!scrollTo_) return;
    content->LayOutNow();
    const Engine::CanvasRect& rows = *scrollRect->content;
    const float hidden = std::max(rows.height() - rows.parent()->height(), 1.0f);
    scrollRect->SetScrollPosition(Engine::Axis::Vertical, std::min(*scrollTo_ / hidden, 1.0f));
    scrollTo_.reset();
}

// ---- The two types of chat ----

bool UserChatHandler::isAvailable() const { return ClientManager::userChatEnable; }

bool SquadDiscussHandler::isAvailable() const { return ClientManager::groupChatEnable; }

void SquadDiscussHandler::Enabled() {
    ConnectToRelay();
    ChatHandler::Enabled();
}

void SquadDiscussHandler::FrameStep() {
    const SquadLeagueLoader* squad = LoadedSquad();
    if (squad && squad->isExpired() && squad->hasRested()) LeagueManager::squad()->Reload(); // he may have been removed
    if (squad && squad->squadId() != selectedRoom()) {
        AddRoom(squad->squadId());
        setSelectedRoom(squad->squadId());
    }
    ChatHandler::FrameStep();
}

} // namespace Olvex::Game
