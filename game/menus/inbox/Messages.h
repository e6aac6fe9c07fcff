// The entries of a player's inbox, and the contents of the messages that players send each other.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <tuple>
#include <vector>

#include "framework/managers/Price.h"
#include "game/wire/DBinaryReader.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/service/Enumerations.h"

namespace Olvex::Game {

using Zub::Service::JoinSquadState;
using Zub::Service::MessageType;

class Message {
public:
    virtual ~Message() = default;

    virtual MessageType type() const = 0;
    virtual float sizeFactor() const { return 1; } // the row's height relative to a normal one
};

// A message from one player to another. The web service passes its content on without reading it.
class GameMessage : public Message {
public:
    int64_t id = 0; // assigned by the service; 0 before it was sent

    float sizeFactor() const override { return 0.6f; }
    // The sender's id as written in the message, or "" if the message has none.
    virtual std::string senderId() const { return {}; }

    virtual void Read(ServerEncoding::IBinaryReader& reader) = 0;
    virtual void Write(ServerEncoding::IBinaryWriter& writer) const = 0;
    std::vector<uint8_t> GetBinaryData() const;
    void ReadFromBinary(std::span<const uint8_t> data); // throws if the data can't be read

    // An empty message; none for types that players can't send.
    static std::shared_ptr<GameMessage> MakeOf(MessageType type);
};

// A message that reads and writes the members listed by Content::fields, in this order.
template <class Content, MessageType Type>
class MessageOf : public GameMessage, public Content {
public:
    MessageOf() = default;
    explicit MessageOf(Content content) : Content(std::move(content)) {}

    MessageType type() const override { return Type; }
    std::string senderId() const override {
        if constexpr (requires { this->userId; }) return this->userId;
        return {};
    }

    void Read(ServerEncoding::IBinaryReader& reader) override {
        std::apply([&](auto&... field) { (Take(reader, field), ...); }, Content::fields(*this));
    }
    void Write(ServerEncoding::IBinaryWriter& writer) const override {
        std::apply([&](const auto&... field) { (Put(writer, field), ...); }, Content::fields(*this));
    }

private:
    static void Take(ServerEncoding::IBinaryReader& reader, std::string& text) { text = reader.ReadString(); }
    static void Take(ServerEncoding::IBinaryReader& reader, int32_t& number) { number = reader.ReadInt32(); }
    static void Take(ServerEncoding::IBinaryReader& reader, bool& flag) { flag = reader.ReadBoolean(); }
    static void Take(ServerEncoding::IBinaryReader& reader, JoinSquadState& state) {
        state = JoinSquadState{reader.ReadByte()};
    }
    static void Take(ServerEncoding::IBinaryReader& reader, Framework::Managers::CurrencyType& currency) {
        currency = Framework::Managers::CurrencyType{reader.ReadInt32()};
    }

    static void Put(ServerEncoding::IBinaryWriter& writer, const std::string& text) {
        writer.Write(std::string_view(text));
    }
    static void Put(ServerEncoding::IBinaryWriter& writer, int32_t number) { writer.Write(number); }
    static void Put(ServerEncoding::IBinaryWriter& writer, bool flag) { writer.Write(flag); }
    static void Put(ServerEncoding::IBinaryWriter& writer, JoinSquadState state) {
        writer.Write(static_cast<uint8_t>(state));
    }
    static void Put(ServerEncoding::IBinaryWriter& writer, Framework::Managers::CurrencyType currency) {
        writer.Write(static_cast<int32_t>(currency));
    }
};

// ---- The contents. Ids and names are those of the sender ----

struct SquadInvitation {
    int32_t squadIcon = 0;
    std::string squadId;
    std::string squadName;
    std::string callerName;

    static auto fields(auto& m) { return std::tie(m.squadIcon, m.squadId, m.squadName, m.callerName); }
};

struct JoinAnswer {
    int32_t squadIcon = 0;
    std::string squadName;
    JoinSquadState result{};

    static auto fields(auto& m) { return std::tie(m.squadIcon, m.squadName, m.result); }
};

struct PlayersNotice {
    std::string userId;
    std::string userName;

    static auto fields(auto& m) { return std::tie(m.userId, m.userName); }
};

struct FriendshipAnswer {
    std::string userId;
    std::string userName;
    bool accepted = false;

    static auto fields(auto& m) { return std::tie(m.userId, m.userName, m.accepted); }
};

// A gift of gold. 30 units of "loyalty" stand for a subscription card of 30 days.
struct Gift {
    std::string senderName;
    Framework::Managers::CurrencyType currency{};
    int32_t count = 0;

    bool isCard() const { return currency == Framework::Managers::CurrencyType::Loyalty && count == 30; }

    static auto fields(auto& m) { return std::tie(m.senderName, m.currency, m.count); }
};

using InvitedToSquadMessage = MessageOf<SquadInvitation, MessageType::InvitedToSquad>;
using JoinRequestAnsweredMessage = MessageOf<JoinAnswer, MessageType::JoinRequestAnswered>;
using RequestFriendshipMessage = MessageOf<PlayersNotice, MessageType::RequestFriendship>;
using FriendshipRequestAnsweredMessage = MessageOf<FriendshipAnswer, MessageType::FriendshipRequestAnswered>;
using FriendshipCanceledMessage = MessageOf<PlayersNotice, MessageType::FriendshipCanceled>;
using SendCurrencyMessage = MessageOf<Gift, MessageType::SendCurrency>;
using LastBattleCanceledMessage = MessageOf<PlayersNotice, MessageType::LastBattleCanceled>;
using FriendshipBlockMessage = MessageOf<PlayersNotice, MessageType::FriendshipBlock>;

} // namespace Olvex::Game
