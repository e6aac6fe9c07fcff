// The pictures that are used by many screens.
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

// Every scene with screens needs one. Without it the static operations throw NullReference.
class IconHost : public Engine::Component {
public:
    using Picture = Engine::Ref<Engine::Sprite>;

    static constexpr int SquadIconCount = 147; // emblems are numbered from 1

    static Engine::Ref<IconHost> instance() { return instance_; } // the one created last

    static int maxRank() { return static_cast<int>(instance_->ranks.size()); }
    static Picture GetRankIcon(int rank);                  // a rank outside the list gets the nearest icon
    static Picture GetAccoladIcon(int index);              // an accolade outside the list gets the nearest icon
    static Picture GetCurrencyIcon(CurrencyType currency); // none for values outside the list
    static Picture GetUnitTypeIcon(UnitCategory category);
    static Picture GetWPClassIcon(WeaponClassType classType);
    static Picture GetEnemyIcon(const UnitEntity& unit); // in the colour of the enemy

    // ---- The emblems of squads ----

    static Picture GetSquadIcon(int id); // returns the first emblem and logs a warning if the id is invalid
    // For the player's squad. While it isn't loaded, no emblem is locked and all ranks are 0.
    static bool IsSquadIconLocked(int id);
    static int GetSquadIconUnLockRank(int id);

    // ---- Set by whoever builds the scene ----

    Engine::Ref<Engine::Object> loading; // a template for the sign shown while something loads
    Engine::Ref<Engine::Material> grayMaterial;
    Picture unknown, xp, lootbox, transparent;
    Picture healthPowerBand, damagePowerBand, reloadPowerBand;
    Picture health, damage, reload;
    Picture facebook, googlePlay;

    std::vector<Picture> ranks;                                        // ranks[0] is for rank 1
    std::vector<Picture> currencies, unitTypes, accolads, weaponClass; // indexed by their enumerations

    struct SquadIconLock {
        int id = 0;
        int rank = 0; // the squad's rank that unlocks the emblem
    };
    std::vector<SquadIconLock> squadLocks;

    void Created() override { instance_ = this; }

private:
    static inline Engine::Ref<IconHost> instance_;
};

} // namespace Olvex::Game
