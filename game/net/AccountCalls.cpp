#include "game/net/AccountCalls.h"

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
        missMatch_ = answer.counter >= 1 && answer.counter != counter_;
    }
}

GetPlayerData::GetPlayerData(std::string userId, bool isOpponent)
    : ServiceCall("GetPlayerData", {}, "GetPlayerDataNew") {
    const Caller& caller = Caller::current();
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
