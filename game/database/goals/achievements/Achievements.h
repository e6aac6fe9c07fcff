// All achievements.
#pragma once

#include <span>
#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

class AchievementEntity;

// The achievements are on objects below this one, in the order in which the screen shows them.
class Achievements : public Entity, public Framework::Singleton<Achievements> {
public:
    auto begin() const { return achievements_.begin(); }
    auto end() const { return achievements_.end(); }

    std::vector<AchievementState> GetSaveState() const;
    void LoadState(std::span<const AchievementState> states); // skips unknown achievements

    void Created() override;

private:
    std::vector<Engine::Ref<AchievementEntity>> achievements_;
};

} // namespace Olvex::Game
