#include "tests/floods/Floods.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <string>

#include "game/wire/relay/ChatMessages.h"
#include "game/wire/relay/LobbyMessages.h"
#include "servers/relay/ChatRooms.h"
#include "tests/floods/RelayLines.h"

namespace Olvex::Floods {

using namespace Zub::MPServer;

namespace {

constexpr size_t ManyLines = 300;
constexpr size_t Lively = 1'000;   // messages that an attack keeps in flight
constexpr size_t LivelyLarge = 25; // the same, of 60,000 bytes each

std::string Stranger(size_t number) { return std::to_string(1'000 + number); }

void DoNothing(const ServerAddresses&) { pause(); }

// ---- At the relay ----

// Lets all connections tell a name when the relay asks for it.
void NameAll(RelayLines& lines) {
    lines.heard = [&lines](size_t line, MessageType type, RelayLines::Bytes) {
        if (type == MessageType::PlayerInfo) lines.Say(line, PlayerInfoMSG{Stranger(line), "Stranger"});
    };
}

void SayNothing(const ServerAddresses& servers) {
    RelayLines lines(servers.relayPort, ManyLines);
    while (true) lines.Serve(1);
}

void SayNamesOnly(const ServerAddresses& servers) {
    RelayLines lines(servers.relayPort, ManyLines);
    NameAll(lines);
    while (true) lines.Serve(1);
}

// Sends the same message again and again, as fast as possible.
template <class T>
void Repeat(const ServerAddresses& servers, const T& message) {
    RelayLines lines(servers.relayPort, 1);
    NameAll(lines);
    while (true) {
        lines.Serve();
        while (lines.isOpen(0) && lines.underWay(0) < Lively) lines.Say(0, message);
    }
}

void AskForRooms(const ServerAddresses& servers) { Repeat(servers, RoomListMSG{}); }

void Chatter(const ServerAddresses& servers) {
    Repeat(servers, TextMessageMSG{.roomType = RoomType::Squad, .roomId = "1", .message = std::string(1'900, 'x')});
}

void TalkNonsense(const ServerAddresses& servers) {
    RelayLines lines(servers.relayPort, 1);
    NameAll(lines);
    const std::vector<uint8_t> nonsense = {0, 1, 0xFF, 0xFF, 0xFF, 0xFF, 7};
    while (true) {
        lines.Serve();
        while (lines.isOpen(0) && lines.underWay(0) < Lively) lines.Say(0, MessageType::TextMessage, nonsense);
    }
}

// Requests more data than can be sent, and doesn't read the answers.
void AskForHistory(const ServerAddresses& servers) {
    RelayLines lines(servers.relayPort, 1);
    NameAll(lines);
    for (int i = 0; i < 100 || !lines.isOpen(0); ++i) lines.Serve(1);
    const GetTextMessagesMSG question{
        .maxMessageId = UINT32_MAX, .roomId = TextMessageMSG::GetUserRoomId(Stranger(0), Stranger(1)), .count = 60};
    const std::vector<uint8_t> body = MessageEncoder::Write(question);
    while (true) {
        lines.Say(0, question.type, body, Engine::DeliveryMode::Unreliable);
        lines.Flush();
        usleep(1'000);
    }
}

// Two players are in a battle, and one of them doesn't read what the other one sends.
void FightTheDeaf(const ServerAddresses& servers) {
    RelayLines deaf(servers.relayPort, 1), loud(servers.relayPort, 1);
    bool isPrepared = false;
    deaf.heard = [&](size_t, MessageType type, RelayLines::Bytes body) {
        if (type == MessageType::PlayerInfo) deaf.Say(0, PlayerInfoMSG{Stranger(0), ""});
        if (type != MessageType::InviteToBattle) return;
        deaf.Say(0, InviteBattleAnswerMSG{MessageEncoder::Read<InviteToBattleMSG>(body),
                                          InviteBattleAnswerMSG::InvittationResult::Accepted});
    };
    loud.heard = [&](size_t, MessageType type, RelayLines::Bytes) {
        if (type == MessageType::PlayerInfo) loud.Say(0, PlayerInfoMSG{Stranger(1), ""});
        isPrepared = type == MessageType::PrepareForBattle || (isPrepared && type != MessageType::PlayerInfo);
    };
    InviteToBattleMSG invitation;
    invitation.invitedId = Stranger(0);
    const std::vector<uint8_t> body(60'000);
    while (true) {
        if (!isPrepared) loud.Say(0, invitation); // again if the relay has closed the connection
        for (int i = 0; i < 20 && !isPrepared; ++i) {
            loud.Serve(1);
            deaf.Serve(1);
        }
        loud.Serve();
        while (isPrepared && loud.isOpen(0) && loud.underWay(0) < LivelyLarge) {
            loud.Say(0, MessageType::BulletDead, body);
        }
    }
}

// ---- At the web service ----

int Connect(uint16_t port) {
    const int line = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    const sockaddr_in place{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}};
    connect(line, reinterpret_cast<const sockaddr*>(&place), sizeof place);
    return line;
}

// Opens many connections at once, sends these words on each of them, and then nothing more. Closed connections are
// opened again.
void KeepLines(const ServerAddresses& servers, size_t count, const std::string& words) {
    struct Line {
        int socket = -1;
        size_t said = 0;
    };
    std::vector<Line> lines(count);
    char answer[4096];
    while (true) {
        for (Line& line : lines) {
            if (line.socket < 0) line = {Connect(servers.webPort), 0};
            const ssize_t said = send(line.socket, words.data() + line.said, words.size() - line.said, MSG_NOSIGNAL);
            if (said > 0) line.said += static_cast<size_t>(said);
            const ssize_t heard = recv(line.socket, answer, sizeof answer, 0);
            if (heard > 0 || (heard < 0 && (errno == EAGAIN || errno == ENOTCONN))) continue;
            close(line.socket);
            line.socket = -1;
        }
        usleep(1'000);
    }
}

std::string Form(const std::string& content, size_t length) {
    return "POST / HTTP/1.1\r\nHost: here\r\nContent-Type: multipart/form-data; boundary=XY\r\nContent-Length: " +
           std::to_string(length) + "\r\n\r\n--XY\r\nContent-Disposition: form-data; name=\"a\"\r\n\r\n" + content;
}

void CallSilently(const ServerAddresses& servers) { KeepLines(servers, 400, ""); }
void SendHalfForms(const ServerAddresses& servers) {
    KeepLines(servers, 200, Form(std::string(3'900'000, 'x'), 4'000'000));
}

} // namespace

const std::vector<Flood>& AllFloods() {
    static const std::vector<Flood> floods = {
        {"none", "nobody floods them: so busy is the machine", &DoNothing},
        {"nameless", "300 connections to the relay never say who they are", &SayNothing},
        {"named", "300 players come to the relay and stay", &SayNamesOnly},
        {"rooms", "a player asks the relay for his rooms, endlessly", &AskForRooms},
        {"history", "a player asks for old messages, and takes none", &AskForHistory},
        {"chatter", "a player writes to a squad, endlessly", &Chatter},
        {"nonsense", "a player sends the relay what can't be read", &TalkNonsense},
        {"deaf", "a player takes nothing of what his opponent sends", &FightTheDeaf},
        {"silent", "400 connections to the web service say nothing", &CallSilently},
        {"half-forms", "200 calls end before their last byte", &SendHalfForms},
    };
    return floods;
}

void FillChats(const std::string& file) {
    Servers::ChatRooms rooms(file);
    for (size_t other = 1; other <= 200; ++other) {
        const std::string room = TextMessageMSG::GetUserRoomId(Stranger(0), Stranger(other));
        for (int i = 0; i < 100; ++i) {
            TextMessageMSG message{.senderId = Stranger(0), .roomId = room, .message = std::string(1'900, 'x')};
            rooms.Add(message);
        }
    }
}

} // namespace Olvex::Floods
