// A goal for the whole career, in several levels.
#pragma once

#include <string>
#include <vector>

#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

struct AchievementEntityLevel {
    int count = 0; // the target
    Price reward;
};

// `count` is the progress since the last claim. The upgrade on the child "Upgrade" has one level for each level of the
// achievement, and its current level is the number of claims. The achievements' screen does a claim: it pays, upgrades
// and sets the count to 0.
class AchievementEntity : public Entity {
public:
    std::string achievementId; // id at the store's games service
    std::vector<AchievementEntityLevel> levels;

    EntityUpgrade& upgrade() const;
    bool canUpgrade() const;    // whether a reward can be claimed
    int conditionCount() const; // the target; after the last level still that level's target
    Price reward() const;       // nothing after the last level

    std::string descFormatKey() const; // key of the description among the items' texts; {0} in it is a colour
    virtual std::string GetDescName(int count) const; // the target as {1} of the description shows it

    AchievementState GetSaveState() const;
    void LoadState(const AchievementState& state); // does nothing with another achievement's state

protected:
    void KeepBest(int value) { setCount(std::max(count(), value)); }

private:
    const AchievementEntityLevel* currentLevel() const; // none after the last

    mutable Engine::Ref<EntityUpgrade> upgrade_;
};

} // namespace Olvex::Game
