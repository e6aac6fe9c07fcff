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
    std::string stack;  // the calls that led to an error, an assert or an exception; see Backtrace
    Ref<Tracked> about; // the object or component that it concerns, or none
};

namespace Log {

void Plain(const std::string& message, Tracked* about = nullptr);
void Warning(const std::string& message, Tracked* about = nullptr);
void Error(const std::string& message, Tracked* about = nullptr);
void Assert(bool condition, const std::string& message, Tracked* about = nullptr); // writes if the condition is false
void Exception(const std::exception& exception, const std::string& where, Tracked* about = nullptr);

// Runs the call. An exception is caught and logged with `where`. Returns whether the call came to its end.
bool Contain(const char* where, Tracked* about, const std::function<void()>& call) noexcept;

// Sets the one listener for all entries. What the listener itself logs is written, but not passed to it.
void Listen(std::function<void(const LogEntry&)> listener);

// The last 1,000 entries, oldest first.
std::vector<LogEntry> recent();
void Forget();

// Whether entries also go to the standard error stream (on by default).
void setEcho(bool on);

} // namespace Log
} // namespace Engine
