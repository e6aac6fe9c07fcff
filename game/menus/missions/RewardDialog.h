// Shows rewards in the transaction dialog, one after the other.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/state/RewardType.h"

namespace Olvex::Game {

class TransactionDialog;
class WarcardEntity;

// The player already has the rewards. The next one is shown when no other dialog is open.
class RewardDialog : public Engine::Component {
public:
    static RewardDialog* instance() { return instance_.get(); } // none outside the menu's scene

    Engine::Ref<TransactionDialog> transaction;

    void Add(RewardType reward, float value, std::vector<Engine::Ref<WarcardEntity>> cards = {}) {
        rewards_.push_back({reward, value, std::move(cards)});
    }

    void Created() override { instance_ = this; }
    void FrameStep() override;

private:
    struct RewardData {
        RewardType reward;
        float value;
        std::vector<Engine::Ref<WarcardEntity>> cards; // the cards of a pack
    };

    bool isCovered() const;
    Engine::Routine Show(RewardData next);

    static inline Engine::Ref<RewardDialog> instance_;

    std::vector<RewardData> rewards_; // the oldest first
    bool isShowing_ = false;
};

} // namespace Olvex::Game
