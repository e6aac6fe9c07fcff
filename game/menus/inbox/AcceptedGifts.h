// The gifts from the inbox that the player has accepted, until the web service knows it. Then they are his.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/menus/inbox/Messages.h"

namespace Olvex::Game {

class AcceptedGifts {
public:
    using Ids = std::vector<int64_t>; // of messages

    void Add(const std::shared_ptr<SendCurrencyMessage>& gift) { gifts_[gift->id] = gift; }
    void Note(const Ids& ids) const; // before the service is told that these have been read
    void Grant(const Ids& ids);      // it knows it

    // Grants what the service was told of in a run that ended before it had the answer.
    static void CatchUp(const Ids& unread);

private:
    std::map<int64_t, std::shared_ptr<SendCurrencyMessage>> gifts_;
};

} // namespace Olvex::Game
