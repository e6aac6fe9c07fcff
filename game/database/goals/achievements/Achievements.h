// All achievements.
#pragma once

#include <span>
#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

class AchievementEntity;

// They stand below this entity, in the order in which they are shown.
class Achievements : public Entity, public Framework::Singleton<Achievements> {
public:
    auto begin() const { return achievements_.begin(); }
    auto end() const { return achievements_.end(); }

    std::vector<AchievementState> GetSaveState() const;
    void LoadState(std::span<const AchievementState> states); // skips those of achievements that are not there

    void Created() override;

private:
    std::vector<Engine::Ref<AchievementEntity>> achievements_;
};

} // namespace Olvex::Game
