// What score boxes can hold, and the draw of the next one's bonus.
#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/actors/props/Bonus.h"
#include "game/database/Icon.h"

namespace Olvex::Game {

class ScoreBoxBonus : public Engine::Component {
public:
    struct BonusInfo {
        BonusType type = BonusType::Cash;
        Framework::MinMaxInt value; // its maximum is never drawn
        float chance = 1;           // its weight in draws
        Icon icon;
    };

    static ScoreBoxBonus* instance() { return instance_.get(); } // of the loaded battle, or none

    std::vector<BonusInfo> bonus; // the first of each type counts; a booby trap is never drawn by chance

    // What the player badly needs in a mission or an invasion; else what was set for the side; else a random bonus.
    Bonus Get(bool player);
    Bonus WithinLimits(Bonus reported) const; // a bonus from another device, held to what could be drawn here

    // Sets the content of one box. The start and the end of a battle clear it.
    static void SetNext(bool player, BonusType type) { NextFor(player) = type; }
    static void SetNextForPlayer(BonusType type) { SetNext(true, type); }
    static void SetNextForOpponent(BonusType type) { SetNext(false, type); }

    // For a buddy, the portrait of that side's commander. May be none.
    static Engine::Ref<Engine::Sprite> GetIcon(BonusType type, bool player);

    void Created() override;

private:
    static std::optional<BonusType>& NextFor(bool player) { return player ? nextForPlayer_ : nextForOpponent_; }
    void ForgetNext() { nextForPlayer_ = nextForOpponent_ = std::nullopt; }

    // Each may be none.
    const BonusInfo* InfoOf(std::optional<BonusType> type) const;
    const BonusInfo* Draw() const;

    static inline Engine::Ref<ScoreBoxBonus> instance_;
    static inline std::optional<BonusType> nextForPlayer_;
    static inline std::optional<BonusType> nextForOpponent_;

    // The types that can be drawn, and their weights.
    std::vector<BonusType> available_;
    std::vector<float> chances_;
};

} // namespace Olvex::Game
