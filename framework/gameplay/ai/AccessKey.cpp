/*
 * Two ways to refuse a key: one counts its holders, the other has a single holder and a pause.
 * Neither remembers who holds it, so Unlock belongs only after a Lock that returned true.
 */
#include "framework/gameplay/ai/AccessKey.h"

#include "engine/base/Errors.h"

namespace Olvex::Framework::AI {

AccessKey::AccessKey(std::string key) : key_(std::move(key)) {
    if (key_.empty()) throw Engine::ArgumentError("you must provide valid key");
}

CounterLimitAccessKey::CounterLimitAccessKey(std::string key, int maxAccessCount)
    : AccessKey(std::move(key)), maxAccessCount_(std::max(maxAccessCount, 1)) {}

bool CounterLimitAccessKey::Lock() {
    if (holders_ >= maxAccessCount_) return false;
    ++holders_;
    return true;
}

// Stops at zero, so a surplus call can't raise the limit.
void CounterLimitAccessKey::Unlock() { holders_ = std::max(holders_ - 1, 0); }

TimeLimitAccessKey::TimeLimitAccessKey(std::string key, float timeInterval)
    : AccessKey(std::move(key)), timeInterval_(std::max(timeInterval, 0.1f)) {
    pause_.Begin(timeInterval_);
}

bool TimeLimitAccessKey::Lock() {
    if (isHeld_ || !pause_.isOver()) return false;
    isHeld_ = true;
    return true;
}

void TimeLimitAccessKey::Unlock() {
    // The pause counts from the release, not from the lock.
    pause_.Begin(timeInterval_);
    isHeld_ = false;
}

} // namespace Olvex::Framework::AI
