#include "game/net/relay/GuestWishes.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/UnitCandidator.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"

namespace Olvex::Game {

namespace {

constexpr auto Turret = static_cast<uint8_t>(UnitNames::Turret);

constexpr int LargestGroup = 3;
constexpr float Pace = 1;      // seconds between two units of a group; by then the last one has appeared on the field
constexpr float Patience = 10; // seconds until a unit that finds no room is dropped

constexpr int SlotsOfACategory = 2; // a covert slot allows one more unit of any category
// The slot for a squad mate's card isn't used in battles between friends.
constexpr int DeckSlots = Warcards::ValuePackCardIndex + 1;
constexpr int CopiesOfACard = 2;

bool IsFriendBattle() { return BattleManager::gameMode == GameMode::FriendBattle; }

// Units from cards and crates don't count, because the guest may have chosen this one before they appeared.
bool HasRoomFor(const UnitEntity& unit) {
    int same = 0, vehicles = 0, machines = 0;
    for (const UnitActor* each : ActorManager::GetEnemyFriends<UnitActor>(true)) {
        const UnitEntity* kind = each->entity();
        if (!kind || kind->category == UnitCategory::Extra) continue;
        same += kind == &unit;
        vehicles += kind->isVehicle;
        machines += kind->isMechanical;
    }
    return same < unit.maxAlive && !(unit.isVehicle && vehicles >= UnitCandidator::MostVehicles) &&
           !(unit.isMechanical && machines >= UnitCandidator::MostMachines) &&
           unit.energyCost <= SceneUnitState::instnace()->FreeEnergyOf(false);
}

} // namespace

// ---- Units ----

void GuestWishes::AddUnits(uint8_t unitId, int count) {
    const SceneSpawners* spawners = SceneSpawners::instance();
    const UnitEntity* unit = Units::instance()->GetUnit(unitId);
    if (!spawners || !unit) return;
    if (!spawners->GetSpawner(unitId, !IsFriendBattle())) {
        return Engine::Log::Warning(Engine::NumberText::Format("UnitSpawners does not support unit type: {0}({1})",
                                                               unitId, unit->object().name));
    }
    if (unitId != Turret && !IsInArmy(*unit)) return;
    const auto waiting = static_cast<int>(std::ranges::count(waiting_, unitId, &Wish::unitId));
    for (int added = 0; added < std::min(std::max(count, 1), LargestGroup - waiting); ++added) {
        waiting_.push_back({unitId, {}});
        waiting_.back().patience.Begin(Patience);
    }
    Step();
}

void GuestWishes::Step() {
    std::erase_if(waiting_, [](const Wish& wish) { return wish.patience.isOver(); });
    if (!BattleManager::battleEnable || !paceWatch_.isOver()) return;
    const auto next = std::ranges::find_if(waiting_, [this](const Wish& wish) { return Deploy(wish.unitId); });
    if (next == waiting_.end()) return;
    waiting_.erase(next);
    paceWatch_.Begin(Pace);
}

bool GuestWishes::Deploy(uint8_t unitId) {
    const SceneSpawners* spawners = SceneSpawners::instance();
    UnitEntity& unit = *Units::instance()->GetUnit(unitId);
    const bool isPartner = !IsFriendBattle();
    const bool isFair = unitId == Turret ? turrets_ > 0 : IsInArmy(unit) && HasRoomFor(unit);
    UnitSpawner* spawner = isFair && spawners ? spawners->GetSpawner(unitId, isPartner) : nullptr;
    if (!spawner || !spawner->spawnerFeed()->isEmpty()) return false;

    BattleManager::CacheUnits({&unitId, 1}, isPartner); // the guest's army may differ from the one in his record
    spawner->SpawnUnit(unit, isPartner ? ActorType::PlayerFriend : ActorType::EnemyFriend, 1);
    unitId == Turret ? void(--turrets_) : void(kinds_.insert(unitId));
    return true;
}

bool GuestWishes::IsInArmy(const UnitEntity& unit) const {
    if (!IsFriendBattle() || unit.category == UnitCategory::Extra) return false;
    std::set<uint8_t> army = kinds_;
    army.insert(unit.unitId);
    std::map<UnitCategory, int> slots;
    for (const uint8_t kind : army) ++slots[Units::instance()->GetUnit(kind)->category];
    int covert = 0;
    for (const auto& [category, taken] : slots) covert += std::max(taken - SlotsOfACategory, 0);
    return covert <= 1;
}

void GuestWishes::NoteCrate(const ScoreStreakInfo& box) {
    const ActorType guest = IsFriendBattle() ? ActorType::Enemy : ActorType::PlayerFriend;
    if (box.bonus == BonusType::Turret && box.hitter == guest) ++turrets_;
}

// ---- Cards and crates ----

bool GuestWishes::TakeCard(const WarcardEntity& card) {
    if (card.type == WarcardType::Player || cards_ >= DeckSlots + CopiesOfACard * copycats_) return false;
    ++cards_;
    if (card.cardId == WarcardNames::Copycat) copycats_ = std::min(copycats_ + 1, DeckSlots);
    return true;
}

// Allows one more crate than the score known here, because the guest's device may have counted more hits.
bool GuestWishes::TakeCrate() {
    const int score = GameBoard::instance()->factors().enemyAccolads.score();
    if (!IsFriendBattle() || crates_ > score / ScoreBoxManager::Box) return false;
    ++crates_;
    return true;
}

} // namespace Olvex::Game
