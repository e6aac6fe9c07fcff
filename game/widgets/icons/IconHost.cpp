/*
 * Finds shared pictures in the lists of the current instance, or loads them by a path built from
 * the unit or the squad's id. A bad index has different results: ranks and accolades take the
 * nearest entry, currencies give none, and unit types and weapon classes throw. The locks of
 * emblems compare the rank of the player's loaded squad with squadLocks.
 */
#include "game/widgets/icons/IconHost.h"

#include "engine/base/Log.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"
#include "game/database/army/UnitEntity.h"
#include "game/widgets/leagues/Loaded.h"

using namespace Engine;

namespace Olvex::Game {

namespace {

IconHost::Picture Nearest(const std::vector<IconHost::Picture>& list, int64_t index) {
    if (list.empty()) return {};
    // The index is signed so that one below the list goes to its start. Rank 0 arrives as -1 and
    // gets entry 0; of ten ranks, rank 15 arrives as 14 and gets entry 9.
    return list[static_cast<size_t>(std::clamp<int64_t>(index, 0, std::ssize(list) - 1))];
}

} // namespace

IconHost::Picture IconHost::GetRankIcon(int rank) { return Nearest(instance_->ranks, int64_t{rank} - 1); }

IconHost::Picture IconHost::GetAccoladIcon(int index) { return Nearest(instance_->accolads, index); }

IconHost::Picture IconHost::GetCurrencyIcon(CurrencyType currency) {
    const auto index = static_cast<size_t>(currency);
    return index < instance_->currencies.size() ? instance_->currencies[index] : nullptr;
}

IconHost::Picture IconHost::GetUnitTypeIcon(UnitCategory category) {
    return instance_->unitTypes.at(static_cast<size_t>(category));
}

IconHost::Picture IconHost::GetWPClassIcon(WeaponClassType classType) {
    return instance_->weaponClass.at(static_cast<size_t>(classType));
}

IconHost::Picture IconHost::GetEnemyIcon(const UnitEntity& unit) { return Icon{unit.icon.asset + "/Enemy"}.Load(); }

IconHost::Picture IconHost::GetSquadIcon(int id) {
    if (id < 0 || id > SquadIconCount) {
        Log::Warning(
            NumberText::Format("Invalid squad id: '{0}'. Squad Icon Id must be beween 1 , {1}", id, SquadIconCount));
        id = 1;
    }
    return Assets::Load<Sprite>(NumberText::Format("Squads/menu-squad-{0}", id));
}

bool IconHost::IsSquadIconLocked(int id) {
    const SquadLeagueLoader* squad = LoadedSquad();
    return squad && squad->rank() < GetSquadIconUnLockRank(id);
}

int IconHost::GetSquadIconUnLockRank(int id) {
    if (!LoadedSquad()) return 0;
    const auto lock = std::ranges::find(instance_->squadLocks, id, &SquadIconLock::id);
    // An emblem without an entry needs rank 0, so it isn't locked for a squad of rank 0 or higher.
    return lock == instance_->squadLocks.end() ? 0 : lock->rank;
}

} // namespace Olvex::Game
