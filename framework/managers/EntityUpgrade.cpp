#include "framework/managers/EntityUpgrade.h"

#include "framework/managers/Database.h"

namespace Olvex::Framework::Managers {

// A saved game may have a higher level, from a time when the upgrade had more of them.
int EntityUpgrade::currentLevel() const { return std::min(database()->GetUpgradeLevel(id), levelCount()); }

float EntityUpgrade::progress() const {
    return levels.empty() ? 1 : static_cast<float>(currentLevel()) / static_cast<float>(levels.size());
}

const EntityUpgrade::UpgradeLevel& EntityUpgrade::next() const {
    const int level = currentLevel();
    if (level < 0 || level >= levelCount()) throw Engine::InvalidOperation("upgrade can not level up");
    return levels[static_cast<size_t>(level)];
}

} // namespace Olvex::Framework::Managers
