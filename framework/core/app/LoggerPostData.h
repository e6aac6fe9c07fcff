// Reports of errors, as they wait in their file.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace Olvex::Framework {

namespace IO {
class RecordTable;
}

struct LoggerPostData {
    int32_t version = 0; // the code of the game's version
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
