// Keys that limit how many behaviour trees may do something at the same time.
#pragma once

#include <cstdint>
#include <string>

#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::AI {

enum class AccessKeyType : int32_t { CounterLimit, TimeLimit };

// Decorators that share a key compete for it.
class AccessKey {
public:
    virtual ~AccessKey() = default;

    const std::string& key() const { return key_; }
    virtual AccessKeyType type() const = 0;

    virtual bool Lock() = 0; // takes the key; false if that is refused
    virtual void Unlock() = 0;

protected:
    explicit AccessKey(std::string key);

private:
    std::string key_;
};

// Allows a limited number of holders at the same time, at least one.
class CounterLimitAccessKey : public AccessKey {
public:
    CounterLimitAccessKey(std::string key, int maxAccessCount);

    int maxAccessCount() const { return maxAccessCount_; }
    AccessKeyType type() const override { return AccessKeyType::CounterLimit; }

    bool Lock() override;
    void Unlock() override;

private:
    int maxAccessCount_;
    int holders_ = 0;
};

// Allows one holder at a time. After it was created or released, the key is blocked for an interval of at least 0.1 s.
class TimeLimitAccessKey : public AccessKey {
public:
    TimeLimitAccessKey(std::string key, float timeInterval);

    float timeInterval() const { return timeInterval_; } // seconds of game time
    AccessKeyType type() const override { return AccessKeyType::TimeLimit; }

    bool Lock() override;
    void Unlock() override;

private:
    float timeInterval_;
    TimeWatch pause_;
    bool isHeld_ = false;
};

} // namespace Olvex::Framework::AI
