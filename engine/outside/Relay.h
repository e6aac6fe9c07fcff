// Quick messages between players by way of a relay server: each is a tag that says what it is, and its bytes.
//
//     relay.received.Add(this, &Chat::Take); // void Take(uint16_t tag, std::span<const uint8_t> bytes)
//     relay.Connect();
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Errors.h"
#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {

class RelayLine;

enum class DeliveryMode : uint8_t {
    Unreliable, // may be lost; one that newer messages have overtaken is dropped
    Reliable
};

enum class RelayState : uint8_t { Disconnected, Connecting, Connected };

// What is longer is refused at both ends.
constexpr size_t LongestRelayMessage = 256 * 1024;

// The player's end. All of it happens at the head of a frame, and messages come in the order of arrival.
class RelayClient : public Component {
public:
    ~RelayClient() override;

    std::string host = "localhost";
    uint16_t port = 0;

    void Connect();    // in the background; does nothing unless disconnected
    void Disconnect(); // what was sent before still arrives
    void Send(uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode); // does nothing unless connected

    RelayState state() const { return *state_; }
    const std::string& error() const { return *error_; } // why the connection failed or broke; else empty

    Event<> connected;
    Event<> disconnected; // also when connecting failed
    Event<uint16_t, std::span<const uint8_t>> received;

private:
    void Close(const std::string& error);

    Transient<RelayState> state_;
    Transient<std::string> error_;
    Transient<std::shared_ptr<RelayLine>> line_;
};

// The server's end, for the players of one machine or of all. A client has a number that is never used again.
class RelayServer {
public:
    enum class Reach : uint8_t {
        ThisProgram, // serves all of its clients, whatever their host, without a socket: a message takes one frame
        ThisMachine,
        Everywhere
    };
    class PortTaken : public InputOutputError {
    public:
        using InputOutputError::InputOutputError;
    };

    static void CutInMemory(bool cut); // as when the network fails: connections break, and new ones get no answer
    static void DelayInMemory(double seconds); // real time that each message takes more, to the server or from it

    explicit RelayServer(uint16_t port = 0, Reach reach = Reach::ThisMachine); // 0: any port that is free
    ~RelayServer();
    RelayServer(const RelayServer&) = delete;
    RelayServer& operator=(const RelayServer&) = delete;

    // All of this program go on, while its own world stands still.
    static void ServeAll();

    uint16_t port() const;

    void Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode);
    void Drop(uint32_t client);   // once it has what was sent to it; nothing more is taken from it
    void Forget(uint32_t client); // at once: it isn't told, and finds that the line is lost
    // Seconds since anything came from there. A client answers by itself, as long as its frames run.
    double silence(uint32_t client) const;
    size_t untaken(uint32_t client) const;   // bytes that were sent there and haven't arrived
    uint32_t address(uint32_t client) const; // of its machine, or of all that share a line

    std::function<void(uint32_t client)> joined;
    std::function<void(uint32_t client)> left; // of itself, dropped, forgotten or lost
    std::function<void(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode)> received;
    std::function<void()> served; // all that had arrived has been told

private:
    std::shared_ptr<RelayLine> line_;
};

} // namespace Engine
