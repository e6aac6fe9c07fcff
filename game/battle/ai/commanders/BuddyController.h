// The commander of a squad mate, whom a buddy card has called.
#pragma once

#include "game/battle/ai/commanders/OpponentController.h"

namespace Olvex::Game {

// The buddy fights for the side of his tag, and has much less health than the side's own commander.
class BuddyController : public OpponentController {
public:
    void SetData(std::shared_ptr<UserData> record); // before his start; from then on he is in the battle

    const std::shared_ptr<UserData>& record() const { return data_; }

    OppType oppType() const override { return OppType::Buddy; }
    ActorType actorType() const override;
    const UserData& data() const override { return Required(data_); }
    Cover* startCover() const override;
    float healthModifier() const override { return 0.3f; }

private:
    std::shared_ptr<UserData> data_;
};

} // namespace Olvex::Game
