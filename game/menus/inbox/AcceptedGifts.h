// Holds the gifts that the player has accepted from the inbox until the web service has marked their messages as read.
// Only then does he get them.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/objects/Routine.h"
#include "game/menus/inbox/Messages.h"

namespace ZubClient {
struct ReadMessages;
}

namespace Olvex::Game {

class AcceptedGifts {
public:
    void Add(const std::shared_ptr<SendCurrencyMessage>& gift) { gifts_[gift->id] = gift; }
    bool hasCard() const; // one of them is a subscription card
    // Tells the service that messages are read, and gives the player the gifts among them once it has confirmed.
    Engine::Routine Report(std::shared_ptr<ZubClient::ReadMessages> call);

private:
    void ForgetGiven();

    std::map<int64_t, std::shared_ptr<SendCurrencyMessage>> gifts_;
    std::vector<int64_t> noted_; // the messages in the last report
};

} // namespace Olvex::Game
