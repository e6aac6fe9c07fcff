// All achievements.
#pragma once

#include <span>
#include <vector>

#include "framework/managers/Entity.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

class AchievementEntity;

// They stand below this entity, in the order in which they are shown.
class Achievements : public Framework::Managers::Entity {
public:
    static Achievements* instance() { return instance_.get(); }

    auto begin() const { return achievements_.begin(); }
    auto end() const { return achievements_.end(); }

    std::vector<AchievementState> GetSaveState() const;
    void LoadState(std::span<const AchievementState> states); // skips those of achievements that are not there

    void Created() override;

private:
    static inline Engine::Ref<Achievements> instance_;

    std::vector<Engine::Ref<AchievementEntity>> achievements_;
};

} // namespace Olvex::Game
