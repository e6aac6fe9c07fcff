// Draws a reward from a table, and grants it.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/state/RewardType.h"

namespace Olvex::Game {

// The skirmishes have one, and so has the golden case. A screen draws, shows what was drawn, and grants it then.
class RewardGenerator : public Engine::Component {
public:
    struct RewardDef {
        std::string name = {}; // for the designer
        RewardType type = RewardType::Cash;
        float weight = 0; // its chance against the others
        // The value grows from the one to the other up to rank 40. Of warcards: how many, by chance.
        int min = 0;
        int max = 0;
    };
    struct Reward {
        RewardType type = RewardType::Cash;
        int value = 0;                       // cash, gold or XP; hours of a band or of VIP; 1 of a pack
        float multiplier = 0;                // of the value, for the screen to set; below 1 it counts as 1
        std::vector<uint8_t> entityIds = {}; // of warcards
    };

    static constexpr int BandPercent = 15; // by which a power band helps

    std::vector<RewardDef> definitions; // at least one

    RewardDef GetDef(RewardType type) const; // the first of the type, or one without weight and value
    Reward Generate() const;
    static void ApplyReward(const Reward& reward); // but for packs, whose cards the screen has to show

    void Created() override;

private:
    std::vector<float> weights_;
    float totalWeight_ = 0;
};

} // namespace Olvex::Game
