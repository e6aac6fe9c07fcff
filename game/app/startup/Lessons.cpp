#include "game/app/startup/Lessons.h"

#include "game/database/GameDatabase.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/tutorials/MainTutorial.h"
#include "game/state/BootcampState.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr int CampTutorials[] = {1, 2};
constexpr int LaterTutorials[] = {3, 5, 6, 7};

GameDatabase& Economy() { return *GameDatabase::instance(); }
UnitEntity& Unit(UnitNames name) { return *Engine::Ref(Units::instance()->GetUnit(name)); }
WeaponEntity& Grenade() { return *Engine::Ref(Weapons::instance()->GetWeapon(WeaponNames::Grenade)); }

// Makes sure that the player owns a unit that he has trained. A unit of a higher base tier begins with the levels of
// the tiers below, which are no sign of training.
void BuyIfUpgraded(const UnitEntity& unit) {
    if (unit.currentLevel() > Units::GetUnitMaxUpgradeInTier(unit.baseTier - 1) + 1) Economy().Buy(unit.id);
}

// The lessons' two purchases cost the money with which a player begins. Whoever begins anew has it again, and keeps
// what he has beyond that: he may have paid for it.
void FillPurse() {
    const auto beginning = Profile::CreateDefaultPlayerData()->info->cash();
    if (Economy().GetCurrencyCount(CurrencyType::Cash) >= beginning) return;
    Economy().SetCurrencyCount(CurrencyType::Cash, beginning);
}

void MarkAsSeen(std::span<const int> tutorials) {
    Profile& profile = SaveGame::profile();
    for (const int tutorial : tutorials) {
        if (!profile.IsUnlocked(MainTutorial::GetId(tutorial))) profile.Unlock(MainTutorial::GetId(tutorial));
    }
}

} // namespace

void Lessons::ResetTutorials() {
    SaveGame::profile().player()->xp = 0;
    Economy().Sell(Unit(UnitNames::DefenderRifleSoldier).id);
    Economy().Sell(Grenade().id);
    FillPurse();
    Economy().RemoveAllTasks();
    Grenade().setCount(0);
    for (const int tutorial : CampTutorials) SaveGame::profile().Lock(MainTutorial::GetId(tutorial));
}

void Lessons::PassTutorials() {
    Economy().Buy(Unit(UnitNames::DefenderRifleSoldier).id);
    Economy().Buy(Grenade().id);
    Grenade().setCount(1);
    BuyIfUpgraded(Unit(UnitNames::ExplosiveGrenadeSoldier));
    BuyIfUpgraded(Unit(UnitNames::RusherShotgun));
    MarkAsSeen(CampTutorials);
}

void Lessons::PassBootCamp() {
    SaveGame::profile().bootcamp = BootcampState::None; // this isn't a newcomer's first visit
    SaveGame::profile().restoreBattles = true;
    SaveGame::profile().getInvitationCode = true;
    PassTutorials();
    MarkAsSeen(LaterTutorials);
}

} // namespace Olvex::Game
