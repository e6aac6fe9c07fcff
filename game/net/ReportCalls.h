// Calls to the web service that report players who misbehave, and errors of the game.
#pragma once

#include "engine/base/Log.h"
#include "engine/outside/Device.h"
#include "game/net/ServiceCall.h"
#include "game/wire/service/ReportRecords.h"

namespace ZubClient {

// The first id is that of the player who reports, the second that of the reported one. Both are
// strings, so the compiler wouldn't notice if they were swapped.
struct ReportAbuseUser : ServiceCall<Service::AbuseUserData, Nothing> {
    ReportAbuseUser(std::string userId, Service::AbuseType reason, std::string message)
        : ServiceCall("ReportAbuseUser", {0, OwnId(), std::move(userId), reason, std::move(message)}) {}
};

// Can only be made while a caller is set, since OwnId() and Caller::current() throw otherwise. The
// kind is sent as the number it has in Engine::LogKind, so reordering that enum changes what the
// service receives.
struct ReportError : ServiceCall<Service::ErrorData, Nothing> {
    ReportError(std::string appId, std::string condition, std::string stackTrace, Engine::LogKind type)
        : ServiceCall("ReportError", {.appId = std::move(appId),
                                      .userId = OwnId(),
                                      .type = static_cast<uint8_t>(type),
                                      .condition = std::move(condition),
                                      .stacktrace = std::move(stackTrace),
                                      .device = Engine::Device::model(),
                                      .version = Caller::current().version()}) {}
};

} // namespace ZubClient
