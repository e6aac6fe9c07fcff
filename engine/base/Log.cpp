/*
 * Keeps the log's entries in one state shared by the whole process. The public functions build an
 * entry and hand it to Write, which echoes it to the standard error stream, stores it and then
 * passes it to the listener, in that order. Errors, failed asserts and exceptions also carry a
 * stack text. Contain turns an exception from a call into an entry and a return value of false.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <deque>

#include "engine/base/Backtrace.h"
#include "engine/base/RepeatCounter.h"

namespace Engine::Log {

namespace {

constexpr size_t Kept = 1000;

struct State {
    std::deque<LogEntry> entries;
    std::shared_ptr<const std::function<void(const LogEntry&)>> listener;
    bool listening = false;
    bool echo = true;
    // Keeps the standard error stream short: data from outside may cause any number of exceptions.
    RepeatCounter exceptions;
};

State& state() {
    static auto* state = new State; // never destroyed: static objects may still log
    return *state;
}

const char* label(LogKind kind) {
    switch (kind) {
        case LogKind::Error:
            return "error: ";
        case LogKind::Assert:
            return "assert: ";
        case LogKind::Warning:
            return "warning: ";
        case LogKind::Exception:
            return "exception: ";
        case LogKind::Plain:
            break;
    }
    return "";
}

// Only exceptions are thinned out: Count returns an empty text for a repeat that isn't due, and
// then nothing is printed. An empty message of another kind is still printed.
void Echo(const LogEntry& entry) {
    const bool isException = entry.kind == LogKind::Exception;
    const std::string message = isException ? state().exceptions.Count(entry.message) : entry.message;
    if (!isException || !message.empty()) std::fprintf(stderr, "%s%s\n", label(entry.kind), message.c_str());
}

void Write(LogEntry entry) {
    State& log = state();
    if (log.echo) Echo(entry);
    // Stores a copy. The listener gets the local entry, which stays valid even if the listener
    // calls Forget.
    log.entries.push_back(entry);
    if (log.entries.size() > Kept) log.entries.pop_front();
    // Entries logged by the running listener end here, already echoed and stored. Otherwise a
    // listener that logs would call itself without end.
    if (!log.listener || log.listening) return;
    log.listening = true;
    const auto listener = log.listener; // keeps the listener alive, since it may replace itself
    // Nothing may escape from here, or `listening` would stay true and the listener would never be
    // called again.
    try {
        (*listener)(entry);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "error: the log's listener failed: %s\n", failure.what());
    } catch (...) {
        std::fprintf(stderr, "error: the log's listener failed\n");
    }
    log.listening = false;
}

} // namespace

void Plain(const std::string& message, Tracked* about) { Write({LogKind::Plain, message, "", about}); }
void Warning(const std::string& message, Tracked* about) { Write({LogKind::Warning, message, "", about}); }
void Error(const std::string& message, Tracked* about) {
    Write({LogKind::Error, message, Backtrace().ToText(), about});
}

void Assert(bool condition, const std::string& message, Tracked* about) {
    if (!condition) Write({LogKind::Assert, message, Backtrace().ToText(), about});
}

void Exception(const std::exception& exception, const std::string& where, Tracked* about) {
    Write({LogKind::Exception, exception.what(), where + "\n" + Backtrace::Of(exception).ToText(), about});
}

// Being noexcept, it ends the program if the logging in the handlers throws.
bool Contain(const char* where, Tracked* about, const std::function<void()>& call) noexcept {
    try {
        call();
        return true;
    } catch (const std::exception& failure) {
        Exception(failure, where, about);
    } catch (...) {
        Write({LogKind::Exception, "unknown exception", where + std::string("\n") + Backtrace().ToText(), about});
    }
    return false;
}

void Listen(std::function<void(const LogEntry&)> listener) {
    // An empty function is stored as a null pointer, which Write checks, so passing one removes
    // the listener.
    state().listener =
        listener ? std::make_shared<const std::function<void(const LogEntry&)>>(std::move(listener)) : nullptr;
}

std::vector<LogEntry> recent() { return {state().entries.begin(), state().entries.end()}; }
void Forget() { state().entries.clear(); }
void setEcho(bool on) { state().echo = on; }

} // namespace Engine::Log
