/*
 * Reads the answers about the connection and the device, and fills the request for a player's
 * data. ActivateDevice keeps its counter and the time of its last renewal in static fields, so
 * successive calls and isOwnTurn share them.
 */
#include "game/net/AccountCalls.h"

#include "game/database/MainMenu.h"

namespace ZubClient {

void ConnectServer::ProcessResult(std::span<const uint8_t> content) {
    result_ = ServerEncoding::Encoder::Decode<TextData>(content).text == "success";
}

void ActivateDevice::ProcessResult(std::span<const uint8_t> content) {
    const auto answer = ServerEncoding::Encoder::Decode<Service::ActiveResult>(content);
    result_ = answer.ok;
    if (counter_ == 0) {
        counter_ = answer.counter;
    } else {
        // With counter_ at 7, an answer of 8 is a mismatch and renews nothing, while 0 isn't taken
        // as one.
        missMatch_ = answer.counter >= 1 && answer.counter != counter_;
    }
    if (result_ && !missMatch_) {
        // Counted from the asking, not the answer, so a slow reply can't stretch the 75 s.
        renewed_ = asked_;
    } else if (request.counter != 0) { // otherwise the game is only just starting, and may try again
        Olvex::Game::MainMenu::playerAlreadyConnected = true;
    }
}

bool ActivateDevice::isOwnTurn() {
    // Milliseconds. The service keeps the account for 90 s, and what is sent now has to arrive before that.
    constexpr uint32_t CertainFor = 75'000;
    return counter_ == 0 || Engine::DeviceClock::ticks() - renewed_ < CertainFor;
}

// Returns no verdict. Ask isOwnTurn again afterwards, since the renewal may fail.
Engine::Routine ActivateDevice::AskWhoseTurn(float patience) {
    if (isOwnTurn()) co_return;
    ActivateDevice renewal;
    co_await Answered(renewal, patience);
}

GetPlayerData::GetPlayerData(std::string userId, bool isOpponent)
    : ServiceCall("GetPlayerData", {}, "GetPlayerDataNew") {
    const Caller& caller = Caller::current();
    // Has to come before userId is moved from.
    request.startUp = userId == caller.userId();
    request.userId = std::move(userId);
    request.deviceId = Engine::Device::id();
    request.version = caller.version();
    request.ib = isOpponent;
    if (request.startUp) {
        request.market = caller.market();
        request.marketId = caller.marketId();
    }
}

} // namespace ZubClient
