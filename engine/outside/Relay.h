// Fast messages between players through a relay server. Each has a tag, which says what it is, and its content as
// bytes.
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
    Unreliable, // may be lost; dropped if a newer message arrives first
    Reliable
};

enum class RelayState : uint8_t { Disconnected, Connecting, Connected };

// Longer messages are refused by the sender and by the receiver.
constexpr size_t LongestRelayMessage = 256 * 1024;

// The player's end. What comes from the server is reported at the beginning of a frame, in the order of arrival.
class RelayClient : public Component {
public:
    ~RelayClient() override;

    std::string host = "localhost";
    uint16_t port = 0;

    void Connect();    // in the background; does nothing unless disconnected
    void Disconnect(); // messages that were sent before still arrive
    void Send(uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode); // does nothing unless connected

    // For the end of the program: without frames, the servers wouldn't hear that their clients have gone.
    static void SayGoodbye();

    RelayState state() const { return *state_; }
    const std::string& error() const { return *error_; } // why the connection failed or was lost; else empty

    Event<> connected;
    Event<> disconnected; // also when connecting failed; raised within Disconnect(), too
    Event<uint16_t, std::span<const uint8_t>> received;

private:
    void Close(const std::string& error);

    Transient<RelayState> state_;
    Transient<std::string> error_;
    Transient<std::shared_ptr<RelayLine>> line_;
};

// The server's end. Each client gets a number that is never used again.
class RelayServer {
public:
    enum class Reach : uint8_t {
        ThisProgram, // serves all clients of this program without a socket, whatever their host; messages take a frame
        ThisMachine,
        Everywhere
    };
    class PortTaken : public InputOutputError {
    public:
        using InputOutputError::InputOutputError;
    };

    static void CutInMemory(bool cut); // simulates a network failure: connections break, and new ones get no answer
    static void DelayInMemory(double seconds); // delays each message by so many seconds of real time

    explicit RelayServer(uint16_t port = 0, Reach reach = Reach::ThisMachine); // 0: any free port
    ~RelayServer();
    RelayServer(const RelayServer&) = delete;
    RelayServer& operator=(const RelayServer&) = delete;

    // Lets all servers of this program work while no frames run.
    static void ServeAll();

    uint16_t port() const;

    void Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode);
    void Drop(uint32_t client);   // after delivering what was sent to it; nothing more is accepted from it
    void Forget(uint32_t client); // at once and without telling it, as if the connection were lost
    // Seconds since anything was received from the client. Clients answer automatically as long as their frames run.
    double silence(uint32_t client) const;
    size_t untaken(uint32_t client) const;   // bytes sent to it that haven't arrived
    uint32_t address(uint32_t client) const; // of its machine, or of all machines behind the same router

    std::function<void(uint32_t client)> joined;
    std::function<void(uint32_t client)> left; // after it left, was dropped or forgotten, or its connection was lost
    std::function<void(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode)> received;
    std::function<void()> served; // all received messages have been reported

private:
    std::shared_ptr<RelayLine> line_;
};

} // namespace Engine
