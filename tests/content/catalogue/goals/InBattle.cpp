/*
 * Plays battles by hand for tests: units and actors are placed under a field object, and the
 * game's events are raised directly instead of coming from a simulation. Begin has to come first,
 * because it makes the field that Deploy, DeployEnemy, Kill with a shot and MakeActor build on.
 * End destroys that field, while the board stays, so one test can run several battles in a row.
 * The mode and the enabled flag are static members of BattleManager and thus shared with the code
 * under test.
 */
#include "tests/content/catalogue/goals/InBattle.h"

#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/BootcampState.h"
#include "tests/content/catalogue/PlainUnit.h"

using namespace Olvex::Game;
using namespace Olvex::Framework;
using Engine::Object;

namespace {

class PlainActor : public Actor {
public:
    ActorType side{};

    ActorType actorType() const override { return side; }
};

} // namespace

InBattle::InBattle() {
    profile().bootcamp = BootcampState::None;
    // A disabled GameBoard keeps the results that a test writes into it.
    if (GameBoard::instance()) GameBoard::instance()->object().Destroy();
    Pass(0);
    Object::Make("Board").Add<GameBoard>().setEnabled(false);
}

void InBattle::Begin(GameMode mode) {
    field_ = &Object::Make("Field");
    field_->Add<BattleTimer>();
    BattleManager::gameMode = mode;
    BattleManager::battleEnable = true;
    GameEvents::RaiseBattleStarted();
}

void InBattle::End(const GameBoardResults& results, BattleStatus status) {
    // The results and the status are written before the events are raised, so that listeners which
    // read the board find the values of this battle.
    GameBoard::instance()->results = results;
    GameBoard::instance()->battleStatus = status;
    BattleManager::battleEnable = false;
    GameEvents::RaiseBattleEnded();
    GameEvents::RaiseBattleResult();
    field_->Destroy();
    Pass(0);
}

UnitActor& InBattle::Deploy(UnitNames unit) { return Spawn(unit, "Player"); }

UnitActor& InBattle::DeployEnemy(UnitNames unit) { return Spawn(unit, "Opponent"); }

UnitActor& InBattle::Spawn(UnitNames unit, const char* tag) {
    Object& object = field_->MakeChild("Unit");
    object.setTag(tag);
    object.Add<EventManager>();
    object.Add<Health>();
    auto& actor = object.Add<PlainUnit>([&](PlainUnit& added) { added.kind = unit; });
    Pass(0); // in this frame the unit joins its side
    return actor;
}

Actor& InBattle::MakeActor(ActorType type) {
    return field_->MakeChild("Actor").Add<PlainActor>([&](PlainActor& added) { added.side = type; });
}

void InBattle::Kill(UnitActor& unit, const std::optional<Shot>& shot) {
    if (shot) {
        HitEventArgs hit;
        // Any shooter other than the player counts as a friend of the player.
        hit.source = shot->by == ActorType::Player ? HitSource::Player : HitSource::PlayerFriend;
        hit.hitter = &MakeActor(shot->by).object();
        hit.bone = shot->bone;
        if (shot->weapon) {
            Object& gun = hit.hitter->MakeChild("Gun");
            gun.setActive(false); // inactive, as it has no projectile
            auto& weapon = gun.Add<GameWeapon>();
            weapon.entity = Olvex::Game::Weapons::instance()->GetFirstWeapon(*shot->weapon);
            hit.shooter = &weapon;
        }
        // The hit is only an announcement and comes before the death, so that listeners already
        // know the shot when the unit dies. The call below does the killing.
        unit.events()->RaiseHit(nullptr, hit);
    }
    unit.health()->Kill();
}
