/*
 * Tracks progress towards the present level of an achievement and says when its reward can be
 * claimed. The current level of the upgrade is the index into the levels, so the target, the
 * reward and the claim test all go through currentLevel.
 */
#include "game/database/goals/achievements/AchievementEntity.h"

#include "engine/objects/Object.h"
#include "framework/managers/Database.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"

namespace Olvex::Game {

EntityUpgrade& AchievementEntity::upgrade() const {
    if (!upgrade_) upgrade_ = GetUpgrade("Upgrade");
    return *upgrade_;
}

const AchievementEntityLevel* AchievementEntity::currentLevel() const {
    const int level = upgrade().currentLevel();
    // After three claims of three levels the index is 3, past the end, and the result is null.
    return level >= 0 && level < std::ssize(levels) ? &levels[static_cast<size_t>(level)] : nullptr;
}

bool AchievementEntity::canUpgrade() const {
    const AchievementEntityLevel* level = currentLevel();
    return upgrade().canLevelUp() && level && count() >= level->count;
}

int AchievementEntity::conditionCount() const {
    const AchievementEntityLevel* level = currentLevel();
    // With no levels at all, size() - 1 wraps to a huge index and at() throws.
    return (level ? *level : levels.at(levels.size() - 1)).count;
}

Price AchievementEntity::reward() const {
    const AchievementEntityLevel* level = currentLevel();
    return level ? level->reward : Price();
}

std::string AchievementEntity::descFormatKey() const { return "Ach_" + object().name; }

std::string AchievementEntity::GetDescName(int count) const { return Framework::Format::Convert(count); }

AchievementState AchievementEntity::GetSaveState() const {
    AchievementState state;
    state.id = id;
    state.count = count();
    state.upgradeLevel = upgrade().currentLevel();
    return state;
}

void AchievementEntity::LoadState(const AchievementState& state) {
    if (state.id() != id) return;
    setCount(state.count());
    // Count and level are restored together, since the count only has meaning against the target
    // of its level.
    database()->SetUpgradeLevel(upgrade().id, state.upgradeLevel());
}

} // namespace Olvex::Game
