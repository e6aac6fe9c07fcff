// The rows of the inbox, one class for each type of message.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"
#include "game/menus/inbox/MessageManager.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class CurrencyIcon;
class SquadIcon;

class MessageItem : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Object> buttons; // the buttons for the player's answer

    virtual MessageType type() const = 0;                            // the type of message that this row shows
    virtual void SetData(const std::shared_ptr<Message>& entry) = 0; // ignores messages of another type
};

// The text to show for a message; empty if there is nothing to tell.
std::string TextOf(const InvitedToSquadMessage& message);
std::string TextOf(const JoinRequestAnsweredMessage& message);
std::string TextOf(const RequestFriendshipMessage& message);
std::string TextOf(const FriendshipRequestAnsweredMessage& message);
std::string TextOf(const FriendshipCanceledMessage& message);
std::string TextOf(const SendCurrencyMessage& message);
std::string TextOf(const LastBattleCanceledMessage& message);
std::string TextOf(const FriendshipBlockMessage& message);

// The base of the rows for messages from players. Messages that need no answer use it directly.
template <class Shown>
class GameMessageItem : public MessageItem {
public:
    Engine::Ref<Engine::Label> message;

    void Ok() { MarkRead(); }

    MessageType type() const override { return Shown().type(); }
    void SetData(const std::shared_ptr<Message>& entry) override;

protected:
    const Shown& shown() const { return *shown_; }
    const std::shared_ptr<Shown>& shownMessage() const { return shown_; }
    void MarkRead(); // removes the message from the list
    virtual void ShowIcon() {}

private:
    void Follow() override;

    std::shared_ptr<Shown> shown_;
};

class InvitedToSquadMessageItem : public GameMessageItem<InvitedToSquadMessage> {
public:
    Engine::Ref<SquadIcon> icon;

    void Accept(); // only for players without a squad; the menu then removes the message
    void Reject() { MarkRead(); }

private:
    void ShowIcon() override;
};

class JoinRequestAnsweredMessageItem : public GameMessageItem<JoinRequestAnsweredMessage> {
public:
    Engine::Ref<SquadIcon> icon;

private:
    void ShowIcon() override;
};

class RequestFriendshipMessageItem : public GameMessageItem<RequestFriendshipMessage> {
public:
    void Accept(); // the menu then removes the message
    void Reject();
    void RejectForever(); // and tells the other player so
};

class SendGoldMessageItem : public GameMessageItem<SendCurrencyMessage> {
public:
    Engine::Ref<CurrencyIcon> icon;

    void Accept(); // the player gets the gift once the service knows that he took it

private:
    void ShowIcon() override;
};

class LastBattleCanceledMessageItem : public GameMessageItem<LastBattleCanceledMessage> {
public:
    void Ok();
};

using FriendshipRequestAnsweredMessageItem = GameMessageItem<FriendshipRequestAnsweredMessage>;
using FriendshipCanceledMessageItem = GameMessageItem<FriendshipCanceledMessage>;
using FriendshipBlockMessageItem = GameMessageItem<FriendshipBlockMessage>;

} // namespace Olvex::Game
