// Draws a reward from a table, and grants it.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/state/RewardType.h"

namespace Olvex::Game {

// The skirmishes and the golden case have such a table. A screen generates a reward, shows it, and then grants it.
class RewardGenerator : public Engine::Component {
public:
    struct RewardDef {
        std::string name = {}; // for the designer only
        RewardType type = RewardType::Cash;
        float weight = 0; // relative to the others' weights
        // The value grows from `min` to `max` up to rank 40. For warcards it is a random number of cards between them.
        int min = 0;
        int max = 0;
    };
    struct Reward {
        RewardType type = RewardType::Cash;
        int value = 0;                       // cash, gold or XP; hours of a power band or of VIP; 1 for a pack
        float multiplier = 0;                // multiplies `value`; set by the screen; below 1 it counts as 1
        std::vector<uint8_t> entityIds = {}; // the ids of the warcards
    };

    static constexpr int BandPercent = 15; // strength of the power bands that are given

    std::vector<RewardDef> definitions; // at least one

    RewardDef GetDef(RewardType type) const; // the first of the type, or one without weight and value
    Reward Generate() const;
    static void ApplyReward(const Reward& reward); // for all but packs, whose cards the screen has to show

    void Created() override;

private:
    std::vector<float> weights_;
    float totalWeight_ = 0;
};

} // namespace Olvex::Game
