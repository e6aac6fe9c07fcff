// Carries messages between the ends of the relay: over a socket, or in memory. Only for Relay.cpp.
#pragma once

#include "engine/outside/Relay.h"

namespace Engine {

// One end, with its connections. For a client's end the server has the number 1.
class RelayLine {
public:
    // Null if no socket can be opened.
    static std::shared_ptr<RelayLine> OpenSocket(uint16_t port, RelayServer::Reach reach);
    static std::shared_ptr<RelayLine> OpenSocketTo(const std::string& host, uint16_t port);
    // OpenInMemory is for a server. OpenInMemoryToServer is for its clients, and returns null if there is no such
    // server.
    static std::shared_ptr<RelayLine> OpenInMemory();
    static std::shared_ptr<RelayLine> OpenInMemoryToServer();

    RelayLine(const RelayLine&) = delete;
    RelayLine& operator=(const RelayLine&) = delete;
    virtual ~RelayLine() = default;

    virtual uint16_t port() const = 0;
    void Send(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode);
    virtual void Drop(uint32_t client) = 0;
    virtual void Forget(uint32_t client) = 0;
    virtual double silence(uint32_t /*client*/) const { return 0; }
    virtual size_t untaken(uint32_t /*client*/) const { return 0; }
    virtual uint32_t address(uint32_t /*client*/) const { return 0; }

    // Both end the connections: handlers are no longer called, and the other ends are told. Close does so at once;
    // after Leave, messages that were sent before still arrive.
    void Close();
    void Leave();

    static void CloseAbandoned(); // those that still wait for an answer to their goodbye
    static void ServeAll();       // polls the lines of this program's servers, without a frame
    bool isServers = false;

    std::function<void(uint32_t client)> joined;
    std::function<void(uint32_t client, const std::string& error)> left;
    std::function<void(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode)> received;
    std::function<void()> served;

protected:
    static constexpr const char* NoAnswer = "no answer from the relay server";
    static constexpr const char* Lost = "the connection to the relay server is lost";
    static constexpr const char* Ended = "the relay server has ended the connection";

    RelayLine() = default;
    static void Keep(std::shared_ptr<RelayLine> line); // the line is polled from then on

    bool abandoned() const { return abandoned_; }
    void Tell(const std::function<void()>& call) const; // logs exceptions, so that the next message is still handled
    void TellServed() const {
        if (served) Tell(served);
    }

private:
    static void PollAll();
    static void FlushAll();

    virtual void Carry(uint32_t client, uint16_t tag, std::span<const uint8_t> bytes, DeliveryMode mode) = 0;
    virtual void HangUp() = 0;
    virtual bool isConnected() const = 0;
    virtual void Poll() = 0; // at the beginning of each frame
    virtual void Flush() {}  // before the frame is drawn

    bool abandoned_ = false;
};

} // namespace Engine
