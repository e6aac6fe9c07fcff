// Asks the gift service for gifts that wait for the player.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::ServerControl {

// Asks once when it starts. After a failure, which is logged, the last answer stays.
class GiftChecker : public Engine::Component, public Framework::Singleton<GiftChecker> {
public:
    void Check(); // does nothing while a check runs, or without a user id or an address

    bool isChecking() const { return isChecking_; }
    int32_t giftId() const { return giftId_; }
    const std::optional<std::vector<int32_t>>& gifts() const { return gifts_; }

    void Created() override { Claim(*this); }
    void Started() override { Check(); }

private:
    Engine::Routine Ask(std::string address, std::string userId);
    void Take(const std::string& answer);

    int32_t giftId_ = 0;
    std::optional<std::vector<int32_t>> gifts_;
    bool isChecking_ = false;
};

} // namespace Olvex::ServerControl
