// A queue of rewards for the transaction dialog.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/state/RewardType.h"

namespace Olvex::Game {

class TransactionDialog;

// It shows one at a time, and only while no other dialog is open. What still waits when the scene ends is lost.
class RewardDialog : public Engine::Component {
public:
    static RewardDialog* instance() { return instance_.get(); } // none outside the menu's scene

    Engine::Ref<TransactionDialog> transaction;

    void Add(RewardType reward, float value) { rewards_.push_back({reward, value}); }

    void Created() override { instance_ = this; }
    void FrameStep() override;

private:
    struct RewardData {
        RewardType reward;
        float value;
    };

    bool isCovered() const;
    Engine::Routine Show(RewardData next);

    static inline Engine::Ref<RewardDialog> instance_;

    std::vector<RewardData> rewards_; // oldest first
    bool isShowing_ = false;
};

} // namespace Olvex::Game
