// Holds the gifts that the player has accepted from the inbox until the web service has marked their messages as read.
// Only then does he get them.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/menus/inbox/Messages.h"

namespace Olvex::Game {

class AcceptedGifts {
public:
    using Ids = std::vector<int64_t>; // ids of messages

    void Add(const std::shared_ptr<SendCurrencyMessage>& gift) { gifts_[gift->id] = gift; }
    bool hasCard() const; // one of them is a subscription card
    // Stores the gifts on the device, before the service is told that these messages are read.
    void Note(const Ids& ids) const;
    void Grant(const Ids& ids); // gives the player the gifts; call it when the service has confirmed

    // Gives the player the gifts of an earlier run that ended before the service had confirmed. `unread`: the messages
    // that the service still lists.
    static void CatchUp(const Ids& unread);

private:
    std::map<int64_t, std::shared_ptr<SendCurrencyMessage>> gifts_;
};

} // namespace Olvex::Game
