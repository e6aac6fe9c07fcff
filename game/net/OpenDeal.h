// An exchange with the web service that changes both the service's data and the player's: he pays for something, or he
// gets it.
//
//     const OpenDeal Payment("PAYMENT", TakePrice); // a constant of the source file
//     ...
//     const auto call = std::make_shared<ZubClient::FreeHostagedUser>(userId);
//     co_await Payment.Strike(call, terms);
//     if (call->result()) OpenJail();
//
// Each deal is noted on the device before its call. So if the answer is lost, or the game ends before it arrives, the
// service can be asked what has become of the deal, and the player pays or gets what belongs to it exactly once.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/outside/Http.h"
#include "framework/core/BusyFlag.h"

namespace Olvex::Game {

class OpenDeal {
public:
    using Terms = std::vector<uint8_t>;

    // `complete` changes the player's record by the terms of a deal that the service has carried out. It may run long
    // after the player's tap, and in another scene. The record is saved and uploaded after it.
    OpenDeal(const char* name, void (*complete)(const Terms& terms));
    // For a report that changes nothing in the player's record.
    explicit OpenDeal(const char* name) : name_(name) {}

    // Only one deal of each name can be open for a player.
    bool isOpen() const { return !terms().empty(); }
    Terms terms() const { return Find().terms; }

    bool isBusy() const { return isBusy_; }   // a call about it is running
    bool wasDone() const { return wasDone_; } // whether the service is known to have carried out the last one

    // Makes a deal that the player wants now or never. If the answer is lost, asks for it at once. If the last deal of
    // this name is open and can't be settled, the call fails without being sent. If that one had the same terms and was
    // carried out, the call counts as answered.
    template <class Call>
    Engine::Routine Strike(std::shared_ptr<Call> call, Terms terms) const {
        constexpr float QuestionPatience = 5;           // seconds; he has waited for the answer already
        const bool isRepeated = terms == this->terms(); // the player tries again, since he was told of a failure
        co_await Settle();
        if (isRepeated && wasDone_) call->Confirm();
        if (isOpen() || call->success()) co_return;
        co_await Send(call, std::move(terms), Engine::Http::UsualPatience);
        if (!isOpen()) co_return;
        co_await Settle(QuestionPatience);
        if (wasDone_) call->Confirm();
    }

    // Finds out what has become of an open deal. What the service hasn't carried out by now is dropped.
    Engine::Routine Settle(float patience = Engine::Http::UsualPatience) const;
    static Engine::Routine SettleAll(); // of all names that change the player's record

    // Sends a call that must arrive, but only once. It stays open until the service answers. If one is open, this has
    // to be the same again. Must not be called while it is busy.
    template <class Call>
    Engine::Routine Send(std::shared_ptr<Call> call, Terms terms, float patience) const {
        const Framework::BusyFlag busy(isBusy_);
        wasDone_ = false;
        const int64_t open = Find().number;
        call->number = open != 0 ? open : MakeNumber();
        call->beforeSending = [this, note = Note{call->number, std::move(terms)}] { Store(note); };
        co_await Answered(*call, patience);
        const bool isNoted = Find().number == call->number; // false if another player uses the device now
        if (call->success() && isNoted) Close(call->isCarriedOut());
    }

private:
    struct Note {
        int64_t number = 0; // 0 in notes of earlier versions
        Terms terms;
    };

    static int64_t MakeNumber(); // a random one
    std::string key() const;
    Note Find() const;
    void Store(const Note& note) const; // at once
    void Close(bool isDone) const;

    const char* name_;
    void (*complete_)(const Terms&) = nullptr;
    mutable bool isBusy_ = false;
    mutable bool wasDone_ = false;
};

} // namespace Olvex::Game
