// The pictures that many screens share.
#pragma once

#include "engine/objects/Component.h"
#include "game/database/Economy.h"
#include "game/database/army/UnitCategory.h"
#include "game/database/equipment/WeaponType.h"

namespace Engine {
class Material;
class Sprite;
} // namespace Engine

namespace Olvex::Game {

class UnitEntity;

// A scene with screens has one; without it the static operations throw NullReference.
class IconHost : public Engine::Component {
public:
    using Picture = Engine::Ref<Engine::Sprite>;

    static constexpr int SquadIconCount = 147; // emblems are numbered from 1

    static Engine::Ref<IconHost> instance() { return instance_; } // the newest

    static int maxRank() { return static_cast<int>(instance_->ranks.size()); }
    static Picture GetRankIcon(int rank);                  // held to the list
    static Picture GetAccoladIcon(int index);              // the same
    static Picture GetCurrencyIcon(CurrencyType currency); // none outside the list
    static Picture GetUnitTypeIcon(UnitCategory category);
    static Picture GetWPClassIcon(WeaponClassType classType);
    static Picture GetEnemyIcon(const UnitEntity& unit); // in the colour of the player's enemies

    // ---- The emblems of squads ----

    static Picture GetSquadIcon(int id); // the first, with a warning, for what is no emblem
    // For the player's squad. While that is not loaded, nothing is locked and all ranks are 0.
    static bool IsSquadIconLocked(int id);
    static int GetSquadIconUnLockRank(int id);

    // ---- Set by its builder ----

    Engine::Ref<Engine::Object> loading; // the template of a spinner
    Engine::Ref<Engine::Material> grayMaterial;
    Picture unknown, xp, lootbox, transparent;
    Picture healthPowerBand, damagePowerBand, reloadPowerBand;
    Picture health, damage, reload;
    Picture facebook, googlePlay;

    std::vector<Picture> ranks;                                        // from rank 1
    std::vector<Picture> currencies, unitTypes, accolads, weaponClass; // by the numbers of their kinds

    struct SquadIconLock {
        int id = 0;
        int rank = 0; // of the squad, from which on it may bear the emblem
    };
    std::vector<SquadIconLock> squadLocks;

    void Created() override { instance_ = this; }

private:
    static inline Engine::Ref<IconHost> instance_;
};

} // namespace Olvex::Game
