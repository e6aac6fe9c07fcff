// The base of calls by which the player pays or gets something.
//
//     ZubClient::FreeHostagedUser call(userId);
//     co_await Answered(call);
//     if (call.result()) Till::Pay(price, "Hostage");
#pragma once

#include <functional>

#include "game/net/AccountCalls.h"

namespace ZubClient {

// If another device may have taken over the account, it first asks whose turn it is. If it isn't this one's, the call
// fails without being sent: what the player pays or gets here would be lost with this device's record.
template <class Request, class Answer>
class DealCall : public ServiceCall<Request, Answer> {
public:
    std::function<void()> beforeSending; // notes the deal, for a call whose answer must not be lost: see OpenDeal

protected:
    using ServiceCall<Request, Answer>::ServiceCall;

    BaseServiceInstruction::Readiness Prepare(float patience) override {
        using enum BaseServiceInstruction::Readiness;
        if (!ActivateDevice::isOwnTurn()) {
            if (!renewal_) renewal_ = std::make_unique<ActivateDevice>();
            if (!renewal_->done(patience)) return Waits;
            if (!ActivateDevice::isOwnTurn()) return GivesUp;
        }
        if (beforeSending) beforeSending();
        return Sends;
    }

private:
    std::unique_ptr<ActivateDevice> renewal_;
};

} // namespace ZubClient
