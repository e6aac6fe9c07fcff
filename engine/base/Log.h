// The log of the whole system.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {

enum class LogKind : uint8_t { Error, Assert, Warning, Plain, Exception };

struct LogEntry {
    LogKind kind = LogKind::Plain;
    std::string message;
    std::string stack;  // where an exception came from, as far as known
    Ref<Tracked> about; // the object or component that it concerns, or none
};

namespace Log {

void Plain(const std::string& message, Tracked* about = nullptr);
void Warning(const std::string& message, Tracked* about = nullptr);
void Error(const std::string& message, Tracked* about = nullptr);
void Assert(bool condition, const std::string& message, Tracked* about = nullptr); // writes when it does not hold
void Exception(const std::exception& exception, const std::string& where, Tracked* about = nullptr);

// Runs the call; an exception that leaves it is written to the log with `where`. True when it came to its end.
bool Contain(const char* where, Tracked* about, const std::function<void()>& call) noexcept;

// One listener for all entries. What it logs itself is written, but never handed to it.
void Listen(std::function<void(const LogEntry&)> listener);

// The last 1,000 entries, oldest first.
std::vector<LogEntry> recent();
void Forget();

// Whether entries also go to the standard error stream (on by default).
void setEcho(bool on);

} // namespace Log
} // namespace Engine
