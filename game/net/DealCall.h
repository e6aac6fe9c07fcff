// The base of calls by which the player pays or gets something.
//
// Most are sent by an OpenDeal, so that a lost answer costs nobody anything.
#pragma once

#include <functional>

#include "game/net/AccountCalls.h"

namespace ZubClient {

// If another device may have taken over the account, it first asks whose turn it is. If it isn't this one's, the call
// fails without being sent: what the player pays or gets here would be lost with this device's record.
template <class Request, class Answer>
class DealCall : public ServiceCall<Request, Answer> {
public:
    // The service carries out only the first call with this number, and gives the same answer to all others. A call
    // without an OpenDeal has none.
    int64_t number = 0;
    std::function<void()> beforeSending; // notes the deal: see OpenDeal

    bool isCarriedOut() const {
        if constexpr (std::is_same_v<Answer, bool>) return this->result();
        return this->success();
    }
    // Its own answer was lost, but the service says that it was carried out.
    void Confirm() {
        this->success_ = true;
        if constexpr (std::is_same_v<Answer, bool>) this->result_ = true;
    }

protected:
    using ServiceCall<Request, Answer>::ServiceCall;

    std::vector<uint8_t> data() const override {
        if (number == 0) return ServiceCall<Request, Answer>::data();
        const ServerEncoding::DealNumber deal{number};
        if constexpr (std::is_same_v<Request, Nothing>) {
            return ServerEncoding::Encoder::Encode(deal);
        } else {
            return ServerEncoding::Encoder::Encode(this->request, deal);
        }
    }

    BaseServiceInstruction::Readiness Prepare(float patience) override {
        using enum BaseServiceInstruction::Readiness;
        if (!ActivateDevice::isOwnTurn()) {
            if (!renewal_) renewal_ = std::make_unique<ActivateDevice>();
            if (!renewal_->done(patience)) return Waits;
            if (!ActivateDevice::isOwnTurn()) return GivesUp;
        }
        return Begin();
    }
    BaseServiceInstruction::Readiness Begin() {
        if (beforeSending) beforeSending();
        return BaseServiceInstruction::Readiness::Sends;
    }

private:
    std::unique_ptr<ActivateDevice> renewal_;
};

// Returns whether the call with this number was carried out. If not, it won't be any more, even if it is still on its
// way.
struct SettleDeal : DealCall<Nothing, bool> {
    SettleDeal() : DealCall("SettleDeal") {}
};

} // namespace ZubClient
