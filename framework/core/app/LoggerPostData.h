// An error report, and the list of those that wait to be sent.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace Olvex::Framework {

namespace IO {
class RecordTable;
}

struct LoggerPostData {
    int32_t version = 0; // the game's version code
    std::string condition;
    std::string stackTrace;
    Engine::LogKind logType = Engine::LogKind::Error;

    static const IO::RecordTable& recordTable();
};

struct LoggerPostDataCollection {
    std::vector<LoggerPostData> posts; // oldest first

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework
