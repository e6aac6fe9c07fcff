// The base of all calls to the game's web service. An object stands for one request and its answer.
//
//     GetPlayerInfo call(friendId);
//     co_await Answered(call);
//     if (call.success()) Show(call.result());
//
// The request is sent when the waiting begins. It is never repeated: to try again, make a new call. If a call has
// failed, the service may still have carried it out, since only the answer may have been lost.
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

    // The first call sends the request. The request fails after `patience` seconds in which no byte came or went;
    // usually it waits for ever.
    bool done(float patience = Engine::Http::Endless);

    // Whether the answer has arrived and could be read. Errors are logged.
    bool success() const { return success_; }

protected:
    // `name`: the name of the class. `method`: the row in the settings "ZbMethods" that has the service's name for this
    // call; empty if the row has the class's name.
    explicit BaseServiceInstruction(std::string_view name, std::string_view method = {});

    enum class Readiness { Waits, Sends, GivesUp };
    // Called in each frame until the request is sent or given up. The default sends it at once.
    virtual Readiness Prepare(float) { return Readiness::Sends; }

    virtual std::vector<uint8_t> data() const { return {}; } // the content of the request
    virtual void ProcessResult(std::span<const uint8_t> content) = 0;

    std::string serverAddress_;
    bool success_ = false;

private:
    std::vector<uint8_t> Body() const;
    void Send();
    void Finish();

    std::string_view name_;
    std::string_view method_;
    Engine::Http::Request request_; // while it is running
    bool executed_ = false;
};

// Waits for a call with a time limit. Use it where the player or the next call has to wait: after a long silence the
// call is aborted and has failed.
using Engine::Http::Answered;

} // namespace ZubClient
