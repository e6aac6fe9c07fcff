#include "tests/battle/Referee.h"

#include <bit>

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/spawning/SceneUnitState.h"

using namespace Engine;
using namespace Olvex::Game;

namespace {

constexpr float LongestRest = 30; // seconds
constexpr Vector3 MapReach{20, 4, 34};

int ClipOf(const Actor& figure) {
    const WalkerInventory* inventory = figure.Find<WalkerInventory>();
    const GameWeapon* weapon = inventory ? inventory->equippedWeapon() : nullptr;
    return weapon ? weapon->selectedProjectile().clipAmmo() : 0;
}

bool IsOnMap(const Vector3& place) {
    return std::abs(place.x) < MapReach.x && std::abs(place.z) < MapReach.z && place.y > -0.5f && place.y < MapReach.y;
}

} // namespace

Referee::Referee() {
    Log::setEcho(false);
    Log::Listen([this](const LogEntry& entry) {
        if (entry.kind != LogKind::Plain) Note("logged: " + entry.message + " " + entry.stack);
    });
}

Referee::~Referee() { Log::Listen(nullptr); }

void Referee::Note(const std::string& fault) {
    if (std::ranges::find(faults_, fault) == faults_.end()) faults_.push_back(fault);
}

void Referee::Sum(float value) { checksum_ = (checksum_ ^ std::bit_cast<uint32_t>(value)) * 0x100000001b3; }

void Referee::CountHits() {
    for (const Ref<Actor>& unit : ActorManager::EnemyFriends()) {
        const auto* hit = unit->isDead() ? unit->health()->lastHit() : nullptr;
        const WeaponEntity* weapon = hit ? GameWeapon::EntityOf(*hit) : nullptr;
        if (!weapon || weapon->type != WeaponType::AssaultRifle || hit->damage() <= 0) continue;
        hitsToKill_ = static_cast<int>(std::ceil(unit->health()->maxHealth / hit->damage()));
    }
}

void Referee::Watch() {
    if (!BattleManager::battleEnable) return signs_.clear();
    battleSeconds_ += Time::frameTime();
    sawOvertime_ |= BattleTimer::instance()->timeLeft() == 0;

    CountHits();

    const SceneUnitState& energy = *SceneUnitState::instnace();
    if (energy.playerUnits() + energy.opponentUnits() + energy.playerUnitsAlive() + energy.opponentUnitsAlive() != 12) {
        Note("the energy does not add up");
    }

    using enum ActorType;
    for (const ActorType type : {Player, Enemy, PlayerFriend, EnemyFriend}) {
        for (const Ref<Actor>& figure : ActorManager::Alive(ActorManager::ActorsOf(type))) {
            const Sign now{figure->place().position(), ClipOf(*figure), Time::now()};
            for (const float value : {now.place.x, now.place.y, now.place.z, figure->health()->currentHealth()})
                Sum(value);

            const auto name = [&] { return figure->object().name + " " + std::to_string(figure->controllerId); };
            if (!IsOnMap(now.place)) Note(name() + " has left the map");
            Sign& last = signs_.try_emplace(figure->controllerId, now).first->second;
            if (now.clip != last.clip || Vector3::Distance(now.place, last.place) > 1) last = now;
            if (now.time - last.time > LongestRest) Note(name() + " neither moves nor fires");
        }
    }
}
