// A call to the game's web service: one object for one exchange.
//
//     GetPlayerInfo call(friendId);
//     co_await Answered(call);
//     if (call.success()) Show(call.result());
//
// The request leaves when the waiting begins. Nothing is ever repeated: whoever wants to try again makes a new call.
// The service may have carried out a call that has failed: only the answer was lost.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/outside/Http.h"

namespace ZubClient {

class BaseServiceInstruction {
public:
    BaseServiceInstruction(const BaseServiceInstruction&) = delete;
    BaseServiceInstruction& operator=(const BaseServiceInstruction&) = delete;
    virtual ~BaseServiceInstruction() = default;

    // Sends the request when it is first asked. The exchange itself has no end; for the patience see Http::Request.
    bool done(float patience = Engine::Http::Endless);

    // Whether the answer came and could be read. What went wrong stands in the log.
    bool success() const { return success_; }

protected:
    // The name is that of the class. The method is a row of the settings "ZbMethods", which say what the service calls
    // it; none: the row has the class's name.
    explicit BaseServiceInstruction(std::string_view name, std::string_view method = {});

    virtual std::vector<uint8_t> data() const { return {}; } // what the request carries
    virtual void ProcessResult(std::span<const uint8_t> content) = 0;

    std::string serverAddress_;

private:
    std::vector<uint8_t> Body() const;
    void Send();
    void Finish();

    std::string_view name_;
    std::string_view method_;
    Engine::Http::Request request_; // while it is under way
    bool executed_ = false;
    bool success_ = false;
};

// With this one waits who holds up the player, or the next call of its kind: after a long silence the call has failed,
// and is broken off.
using Engine::Http::Answered;

} // namespace ZubClient
