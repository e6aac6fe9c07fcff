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

// The count is the progress since the last claim; its upgrade, on a child object "Upgrade", counts the levels that were
// claimed and has as many as there are. The achievements' screen claims: it pays, upgrades and sets the count to 0.
class AchievementEntity : public Entity {
public:
    std::string achievementId; // at the store's games service
    std::vector<AchievementEntityLevel> levels;

    EntityUpgrade& upgrade() const;
    bool canUpgrade() const;    // a reward waits
    int conditionCount() const; // the target; after the last level still that one's
    Price reward() const;       // nothing after the last level

    std::string descFormatKey() const;                // among the items' texts: with {0} for a colour
    virtual std::string GetDescName(int count) const; // and this, of the target, for {1}

    AchievementState GetSaveState() const;
    void LoadState(const AchievementState& state); // if it is this one's

protected:
    void KeepBest(int value) { setCount(std::max(count(), value)); }

private:
    const AchievementEntityLevel* currentLevel() const; // none after the last

    mutable Engine::Ref<EntityUpgrade> upgrade_;
};

} // namespace Olvex::Game
