/*
 * Links relay clients and servers to the lines that carry their messages. Lines given to Keep are
 * held in one list: PollAll receives for them at the beginning of a frame, and FlushAll sends at
 * Stage::Layout what the frame's steps produced. A client or server sets callbacks on its line;
 * the client turns them into its state, the server passes them to its own handlers. An abandoned
 * line tells its owner nothing more through Tell.
 */
#include "engine/outside/Relay.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/outside/RelayLine.h"

namespace Engine {

// ---- Connections ----

namespace {

// Never deleted: a server that exists until the program ends closes its line only then.
std::vector<std::shared_ptr<RelayLine>>& Lines() {
    static auto& lines = *new std::vector<std::shared_ptr<RelayLine>>;
    return lines;
}

} // namespace

void RelayLine::Keep(std::shared_ptr<RelayLine> line) {
    Lines().push_back(std::move(line));
    World::Current().SetStage(Stage::Arrivals, &PollAll);
    World::Current().SetStage(Stage::Layout, &FlushAll);
}

void RelayLine::PollAll() {
    static std::vector<std::shared_ptr<RelayLine>> polled; // static, to use its memory again in each frame
    polled = Lines();                                      // a copy, since handlers may open or close lines
    for (const auto& line : polled) line->Poll();
    // Otherwise this static copy would keep closed lines alive until the next frame.
    polled.clear();
    // A line that was left stays in the list, and is polled and flushed, until it is no longer
    // connected.
    std::erase_if(Lines(), [](const auto& line) { return line->abandoned_ && !line->isConnected(); });
}

// Sends all messages of the frame's steps together, before the frame is drawn.
void RelayLine::FlushAll() {
    for (const auto& line : Lines()) line->Flush();
}

void RelayLine::CloseAbandoned() {
    // Unlike PollAll, doesn't wait until the lines are disconnected.
    std::erase_if(Lines(), [](const auto& line) { return line->abandoned_; });
}

void RelayLine::ServeAll() {
    // Goes through a copy, since handlers may open or close lines. Flushing right after polling
    // sends the handlers' replies in the same call.
    for (const auto& line : std::vector(Lines())) {
        if (!line->isServers) continue;
        line->Poll();
        line->Flush();
    }
}

void RelayLine::Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
    if (bytes.size() > LongestRelayMessage) throw ArgumentError("the message is too long for the relay");
    Carry(client, tag, bytes, mode);
}

// Takes the line out of the list at once, whereas Leave hangs up and lets PollAll remove it later.
void RelayLine::Close() {
    abandoned_ = true;
    std::erase_if(Lines(), [this](const auto& line) { return line.get() == this; });
}

void RelayLine::Leave() {
    abandoned_ = true;
    HangUp();
}

void RelayLine::Tell(const std::function<void()>& call) const {
    // The callbacks hold plain pointers to their client or server, which may be destroyed once the
    // line is abandoned.
    if (!abandoned_) Log::Contain("relay", nullptr, call);
}

// ---- Client and server ----

RelayClient::~RelayClient() {
    if (*line_) (*line_)->Leave();
}

void RelayClient::Connect() {
    // Does nothing while a connection exists or is being made.
    if (state() != RelayState::Disconnected) return;
    line_ = RelayLine::OpenInMemoryToServer();
    if (!*line_) line_ = RelayLine::OpenSocketTo(host, port);
    // Here disconnected() is called before Connect returns.
    if (!*line_) return Close("no network");
    state_ = RelayState::Connecting;
    error_ = std::string();
    RelayLine& line = **line_;
    line.joined = [this](uint32_t) {
        // Set before connected(), so that its handlers can already send: Send drops messages in
        // any other state.
        state_ = RelayState::Connected;
        connected();
    };
    line.left = [this](uint32_t, const std::string& error) { Close(error); };
    line.received = [this](uint32_t, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode) {
        received(tag, bytes);
    };
}

void RelayClient::Disconnect() {
    if (state() != RelayState::Disconnected) Close("");
}

void RelayClient::SayGoodbye() { RelayLine::CloseAbandoned(); }

void RelayClient::Close(const std::string& error) {
    if (*line_) (*line_)->Leave();
    line_ = nullptr;
    // The state changes before disconnected(), so that a handler can call Connect again right
    // away.
    state_ = RelayState::Disconnected;
    error_ = error;
    disconnected();
}

void RelayClient::Send(uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
    if (state() == RelayState::Connected) (*line_)->Send(1, tag, bytes, mode);
}

RelayServer::RelayServer(uint16_t port, Reach reach) {
    line_ = reach == Reach::ThisProgram ? RelayLine::OpenInMemory() : RelayLine::OpenSocket(port, reach);
    if (!line_) throw PortTaken("can't open port " + std::to_string(port) + " for the relay");
    // ServeAll passes over lines without this mark.
    line_->isServers = true;
    line_->joined = [this](uint32_t client) {
        // A handler may be unset; the event is then ignored.
        if (joined) joined(client);
    };
    line_->left = [this](uint32_t client, const std::string&) {
        if (left) left(client);
    };
    line_->received = [this](uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
        if (received) received(client, tag, bytes, mode);
    };
    line_->served = [this] {
        if (served) served();
    };
}

// The callbacks point to this server, so the line is abandoned before the server is gone.
RelayServer::~RelayServer() { line_->Close(); }

void RelayServer::ServeAll() { RelayLine::ServeAll(); }

uint16_t RelayServer::port() const { return line_->port(); }

void RelayServer::Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) {
    line_->Send(client, tag, bytes, mode);
}

void RelayServer::Drop(uint32_t client) { line_->Drop(client); }

void RelayServer::Forget(uint32_t client) { line_->Forget(client); }

double RelayServer::silence(uint32_t client) const { return line_->silence(client); }

size_t RelayServer::untaken(uint32_t client) const { return line_->untaken(client); }

uint32_t RelayServer::address(uint32_t client) const { return line_->address(client); }

} // namespace Engine
