// What is reported to the service: other players, and errors.
#pragma once

#include <cstdint>
#include <string>

#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct AbuseUserData {
    int32_t id = 0; // given by the service
    std::string sender;
    std::string userId; // who is reported
    AbuseType reason = AbuseType::UnusualName;
    std::string message;

    static const ServerEncoding::WireTable& wireTable();
};

struct ErrorData {
    int32_t id = 0; // given by the service
    std::string appId;
    std::string userId;
    uint8_t type = 0;      // of the log's entry
    std::string condition; // the logged message
    std::string stacktrace;
    std::string device;  // its model
    int32_t version = 0; // of the app

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
