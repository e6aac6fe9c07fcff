/*
 * Begins timed upgrades as tasks of the database and finds them again by tag, together with the
 * item's id where one upgrade is meant. Create() and Find() use the upgrade's own database, while
 * Count(), First() and FirstIfDue() need GameDatabase::instance() to exist.
 */
#include "game/database/UpgradeTaskKind.h"

#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"

namespace Olvex::Game {

using Framework::Managers::Database;

namespace {

// No task counts as not over, so callers can pass on the null that a search may give.
bool IsOver(const std::shared_ptr<UpgradeTask>& task) { return task && task->totalProgress() >= 1; }

} // namespace

void UpgradeTaskKind::Create(const EntityUpgrade& upgrade) const {
    upgrade.database()->CreateTask({
        .name = std::string(name),
        .itemId = upgrade.id,
        .interval = upgrade.duration(),
        .repeatCount = 1,
        .actionValue = upgrade.currentLevel() + 1,
        .action = Database::TaskAction::UpgradeEntity,
        .priceMode = Database::TaskPriceMode::BuyAtBegin,
        .tag = std::string(tag),
        .repeatPrice = upgrade.price(),
        .reducible = true,
    });
}

std::shared_ptr<UpgradeTask> UpgradeTaskKind::Find(const EntityUpgrade& upgrade) const {
    return upgrade.database()->GetTaskById(upgrade.id, tag);
}

bool UpgradeTaskKind::IsDue(const EntityUpgrade& upgrade) const { return IsOver(Find(upgrade)); }

int UpgradeTaskKind::Count() const { return static_cast<int>(GameDatabase::instance()->GetTasksByTag(tag).size()); }

std::shared_ptr<UpgradeTask> UpgradeTaskKind::First() const {
    const auto tasks = GameDatabase::instance()->GetTasksByTag(tag);
    return tasks.empty() ? nullptr : tasks.front();
}

// Looks at the first task only: if the second is over but the first still runs, the result is
// null.
EntityUpgrade* UpgradeTaskKind::FirstIfDue() const {
    const auto task = First();
    return IsOver(task) ? GameDatabase::instance()->GetUpgradeInChildren(task->itemId()) : nullptr;
}

} // namespace Olvex::Game
