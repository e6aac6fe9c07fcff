// The web service's records for reports about players and errors.
#pragma once

#include <cstdint>
#include <string>

#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct AbuseUserData {
    int32_t id = 0; // assigned by the service
    std::string sender;
    std::string userId; // the reported player
    AbuseType reason = AbuseType::UnusualName;
    std::string message;

    static const ServerEncoding::WireTable& wireTable();
};

struct ErrorData {
    int32_t id = 0; // assigned by the service
    std::string appId;
    std::string userId;
    uint8_t type = 0;      // the kind of log entry
    std::string condition; // the logged message
    std::string stacktrace;
    std::string device;  // the device's model
    int32_t version = 0; // the version of the app

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
