/*
 * Gathers the achievements below its object once, on creation, and converts their progress to a
 * list of states and back. The states are matched by id and not by position, so the achievements
 * can be reordered without mixing up their progress.
 */
#include "game/database/goals/achievements/Achievements.h"

#include "engine/objects/Object.h"
#include "game/database/goals/achievements/AchievementEntity.h"

namespace Olvex::Game {

void Achievements::Created() {
    Entity::Created();
    Claim(*this);
    const std::vector<AchievementEntity*> found = object().FindAllBelow<AchievementEntity>();
    achievements_.assign(found.begin(), found.end());
}

std::vector<AchievementState> Achievements::GetSaveState() const {
    std::vector<AchievementState> states;
    states.reserve(achievements_.size());
    for (const auto& achievement : achievements_) states.push_back(achievement->GetSaveState());
    return states;
}

void Achievements::LoadState(std::span<const AchievementState> states) {
    for (const AchievementState& state : states) {
        // The cast also refuses an id that belongs to another sort of entity. An achievement
        // without a state in the list keeps the progress it has.
        auto* achievement = dynamic_cast<AchievementEntity*>(GetEntityInChildren(state.id()));
        if (achievement) achievement->LoadState(state);
    }
}

} // namespace Olvex::Game
