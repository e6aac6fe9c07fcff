// What the director puts on the field before a battle.
#include "engine/base/Log.h"
#include "engine/math/Round.h"
#include "engine/objects/Scene.h"
#include "framework/core/pool/CacheManager.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/commanders/CoopFriendController.h"
#include "game/battle/ai/commanders/InvaderController.h"
#include "game/battle/ai/commanders/OpponentWarcardPlayer.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/SoldierEntity.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/WeaponClass.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/state/BootcampState.h"
#include "game/state/UnitNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Object;

namespace {

using UnitIds = std::vector<uint8_t>;

constexpr float StrongestSquadRank = 45; // the rank against which invaders have their highest levels

// Doesn't look for duplicates, since CacheUnits pools a model once even if its id comes twice.
void Add(UnitIds& units, std::initializer_list<UnitNames> more) {
    for (const UnitNames unit : more) units.push_back(static_cast<uint8_t>(unit));
}

// Includes the turret, which can come from a score box.
UnitIds ArmyOf(const UserData& record) {
    // Works on a copy, so the additions never get into the player's or opponent's record.
    UnitIds units = record.selectedUnits();
    units.push_back(record.covertSlot());
    Add(units, {UnitNames::Turret});
    return units;
}

UnitIds EnemiesOfMission() {
    const auto& mission = BattleManager::dailyMission;
    // Without a mission the list is empty, and the caller still adds the turret.
    if (!mission) return {};
    UnitIds units = mission->units();
    const DailyMissionBattleType type = mission->battleType();
    if (type == DailyMissionBattleType::SurviveDuration) Add(units, {UnitNames::ExplosiveGrenadeSoldier});
    // The boss comes from the profile's daily missions and not from the mission's own unit list,
    // so he has to be added here to be pooled.
    if (type == DailyMissionBattleType::SurviveWavesAndBoss)
        Add(units, {SaveGame::profile().dailyMissions.heroicBoss()});
    return units;
}

void CacheWithCrews(UnitIds units, bool player) {
    // The helicopter's crew are units of their own that no list has to name, so they are pooled
    // along with it. The list is taken by value because it grows here.
    if (std::ranges::count(units, static_cast<uint8_t>(UnitNames::DefenderHelicopter)) > 0) {
        Add(units, {UnitNames::HelicopterGunner, UnitNames::HelicopterRopeSoldier});
    }
    BattleManager::CacheUnits(units, player);
}

template <class Controller>
Controller& SpawnCommander(const UserData& record, const Cover& start, uint16_t id) {
    const MultipartEntity* soldier = Soldiers::instance()->GetItem(record.selectedCharacter());
    // A record can name a character that the database doesn't have. Soldier 1 then stands in, and
    // he must exist, since his path is used without a check.
    if (!soldier) soldier = Soldiers::instance()->GetItem(1);
    const Engine::Vector3 rear = start.place().forward();
    // The commander stands two units along the cover's forward direction and looks back at it.
    // With a cover at z = 10 whose forward is +z, he appears at z = 12 and faces -z.
    Object& figure = Engine::Templates::at(soldier->gamePath())
                         .Copy(start.place().position() + rear * 2, Engine::Quaternion::LookRotation(-rear));
    // The locomotion and the controller must carry the same id, as both belong to one actor.
    figure.Need<WalkerLocomotion>().controllerId = id;
    return figure.Add<Controller>([id](Controller& controller) { controller.controllerId = id; });
}

void GiveArmyAndCards(Object& opponent) {
    const BootcampState camp = SaveGame::profile().bootcamp();
    // In Camp1 the spawner is added but disabled, so the opponent has the component and sends no
    // units. Warcards need both a completed boot camp and a sufficient rank.
    opponent.Add<OpponentUnitSpawner>([camp](auto& army) { army.setEnabled(camp != BootcampState::Camp1); });
    if (camp >= BootcampState::Completed && GameDatabase::instance()->rank() >= Warcards::UnlockAtRank) {
        opponent.Add<OpponentWarcardPlayer>();
    }
}

// Rounds down, so a level is reached only with its full share: strength 0.2 with 12 levels gives
// 2.4 and so level 2. Strength must be from 0 to 1, which keeps the result between 0 and the level
// count.
uint8_t LevelAt(float strength, const EntityUpgrade& upgrade) {
    return Engine::Round::Down<uint8_t>(strength * static_cast<float>(upgrade.levelCount()));
}

void ArmInvader(UserData& invader, uint8_t weaponId, float strength) {
    const WeaponEntity* weapon = Weapons::instance()->GetWeapon(weaponId);
    // With an unknown weapon the invader stays unarmed, because his equipment has been taken off
    // before. The battle goes on.
    if (!weapon) return Engine::Log::Warning("the invader's weapon is unknown: " + std::to_string(weaponId));
    *Weapons::SlotOf(invader, weapon->weaponClass().type) = weaponId;
    WeaponState state;
    state.id = weaponId;
    state.upgradeLevel = LevelAt(strength, weapon->upgrade());
    // Replaces the whole list, so this weapon is the only one with a state.
    invader.info->weapons = std::vector{state};
}

void GiveInvaderUnits(UserData& invader, float strength) {
    invader.selectedUnits = UnitIds{51, 52, 53, 54, 55, 56, 57, 0};
    std::vector<UnitState> states;
    for (const uint8_t id : invader.selectedUnits()) {
        const UnitEntity* unit = Units::instance()->GetUnit(id);
        // Ids without a unit get no state but stay among the selected ones. CacheUnits skips them
        // in the same way.
        if (!unit) continue;
        UnitState& state = states.emplace_back();
        state.id = id;
        state.level = LevelAt(strength, unit->upgrade());
        // The ability has its own number of levels, so the same strength can give it another level
        // than the unit. Each unit found here must have an ability.
        state.abilityLevel = LevelAt(strength, unit->ability()->upgrade());
    }
    invader.info->units = states;
}

} // namespace

// ---- Units ----

void BattleManager::CacheUnits(std::span<const uint8_t> unitIds, bool player) {
    Framework::CacheGroup* pools = UnitCache::GetGroup(player);
    // Without a group for this side nothing is pooled, and that is no error.
    if (!pools) return;
    for (const uint8_t id : unitIds) {
        const UnitEntity* unit = Units::instance()->GetUnit(id);
        Object* model = unit ? Engine::Templates::Find(unit->gamePath()) : nullptr;
        // Unknown units and missing templates are skipped. A model that the group already holds
        // isn't added again, so overlapping lists don't enlarge its pool. The pool's size is the
        // number that may be alive at once.
        if (model && !pools->Holds(*model)) pools->Add(*model, unit->maxAlive);
    }
}

void BattleManager::CacheRequiredUnits() {
    using enum UnitNames;
    if (isDailyMissionOrInvasion()) {
        // The opponent's record must already hold the invader's units here, which is why
        // PrepareMode runs before the caching.
        UnitIds enemies = isInvasion() ? GameBoard::opponent()->selectedUnits() : EnemiesOfMission();
        Add(enemies, {Turret}); // they can get one by hitting the player's score box
        CacheWithCrews({static_cast<uint8_t>(Turret)}, true);
        CacheWithCrews(enemies, false);
    } else {
        UnitIds own = ArmyOf(*SaveGame::profile().player());
        UnitIds enemies = ArmyOf(*GameBoard::opponent());
        if (SaveGame::profile().bootcamp() <= BootcampState::Camp3) {
            Add(enemies, {ExplosiveRpgSoldier, ExplosiveGrenadeSoldier, ShooterLMGSoldier, DefenderRifleSoldier});
            Add(own, {ShooterLMGSoldier, DefenderRifleSoldier}); // the boot camp sends them, whatever his record has
        }
        CacheWithCrews(own, true);
        CacheWithCrews(enemies, false);
    }
}

// ---- Commanders ----

void BattleManager::SpawnCommanders() const {
    // The map must have a PlayerStart. It is used without a check.
    const PlayerStart& start = *Engine::Ref(PlayerStart::instance());
    auto& player = SpawnCommander<PlayerController>(*SaveGame::profile().player(), *start.player, playerId);
    ActorManager::setMainPlayerId(playerId);
    // The player fights alone here, so there is no second commander, no main enemy and nothing to
    // send. Everything below can rely on other being set.
    if (gameMode == GameMode::SoloDaily) return;

    const UserData& record = *GameBoard::opponent();
    HumanControllerBase* other = nullptr;
    if (gameMode == GameMode::CoopDaily) {
        other = &SpawnCommander<CoopFriendController>(record, *(isServer() ? start.playerFriend : start.player),
                                                      opponentId);
    } else if (isInvasion()) {
        other = &SpawnCommander<InvaderController>(record, *start.opponentInvader, opponentId);
    } else {
        other = &SpawnCommander<OpponentController>(record, *start.opponent, opponentId);
    }
    // In a co-op mission the second commander is a friend and must not become the main enemy.
    if (hasOpponent()) ActorManager::setMainEnemyId(opponentId);

    if (isMultiplayer()) {
        // Each device sends the input of its own commander only. If it sent the other's as well,
        // the input would go back to the device it came from.
        player.walker().input().SendToServer();
        other->walker().input().DoNotSendToServer();
    }
    // In the other modes with a second commander, he gets neither the unit spawner nor the
    // warcards here.
    if (gameMode == GameMode::RankedBattle) GiveArmyAndCards(other->object());
}

// The invader gets a record of his own, since that of the last opponent still has his portraits.
void BattleManager::ApplyInvasionToOpponent() {
    // The new record must be in place before it is validated and changed, or the changes would hit
    // the last opponent's.
    GameBoard::setOpponent(GameBoard::TwinOf(*SaveGame::profile().player()));
    GameBoard::ValidateOpponent();
    UserData& invader = *GameBoard::opponent();
    const SquadLeagueLoader& squad = *LeagueManager::squad();

    // If no soldier matches the kind of invasion, the name and character of the twin record
    // remain.
    if (const SoldierEntity* soldier = Soldiers::instance()->GetInvader(squad.invasion().invadeType)) {
        invader.playerName = soldier->uiName();
        invader.selectedCharacter = soldier->localId;
    }
    // Must come before ArmInvader, or it would take off the new weapon, too.
    invader.TakeOffAll();
    invader.userId = "AAAAAA";

    // Rank 9 gives 9 / 45 = 0.2, and rank 45 or more gives 1. The clamp keeps LevelAt from
    // exceeding the number of levels.
    const float strength = std::clamp(static_cast<float>(squad.rank()) / StrongestSquadRank, 0.0f, 1.0f);
    ArmInvader(invader, squad.invasion().weaponType, strength);
    GiveInvaderUnits(invader, strength);
}

} // namespace Olvex::Game
