// The transport helicopter.
#pragma once

#include "framework/core/values/Lerp.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Framework::Dynamics {
class SwingRope;
}

namespace Olvex::Game {

class HelicopterGunner;
class HelicopterRopeSoldier;

// The helicopter flies to a cover of its side and hovers there, with its door towards the enemy. It has no guns, but
// carries a gunner, and replaces him after his death. With its ability it lets soldiers down a rope, one after the
// other.
class DefenderHelicopter : public TreeUnit<FlyerUnit> {
public:
    enum class SubUnit : uint8_t { Gunner = 1, RopeSoldier = 2 }; // the numbers are sent to the other device

    static constexpr size_t MostRopeSoldiers = 5; // alive at a time

    Engine::Ref<Engine::Object> gunnerSoldierPrefab;
    Engine::Ref<Engine::Object> ropeSoldierPrefab;
    Engine::Ref<Engine::Object> gunnerSpawnPoint; // where gunners and rope soldiers appear; the gunner stays there
    float gunnerInterval = 5;                     // seconds until a dead one is replaced
    Engine::Ref<Framework::Dynamics::SwingRope> rope;

    HelicopterGunner* gunner() const { return gunner_.get(); } // or none

    UnitNames unitId() const override { return UnitNames::DefenderHelicopter; }
    UnitFightMode fightMode() const override { return UnitFightMode::InAir | UnitFightMode::Mechanical; }
    bool isAboutFiring() const override { return false; }
    void StopBattle() override {}
    void SpawnSubUnit(uint8_t type, uint16_t id) override;

    // ---- For its tree, which only flies it to its cover ----

    Result GotoAttackPosition(bool begin);
    Result DropRope(bool begin) { return begin ? Result::Running : Result::Success; }
    bool HasUnit() const { return false; }
    Result RopeUnit();
    Result StayIdle() { return Result::Success; }

    void FrameStep() override;

protected:
    Tree TakeTree() override;
    void Steer() override;

    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void SetOff();
    void LeaveCover();

    void KeepGunnerAboard();
    void TakeGunnerAlong(); // he dies with his helicopter
    void SendRopeSoldier();
    void Launch(SubUnit type, uint16_t id); // here and on the other device
    template <class Soldier>
    Soldier& Spawn(Engine::Object& prefab, uint16_t id);

    void LowerRope();
    void PullRopeIn();

    Engine::Ref<Cover> selectedCover_;

    Engine::Ref<HelicopterGunner> gunner_;
    uint16_t gunnerId_ = 0; // all its gunners in one life share this id
    Framework::TimeWatch gunnerWatch_;

    std::vector<Engine::Ref<HelicopterRopeSoldier>> ropeSoldiers_;
    Framework::TimeWatch ropeSoldierWatch_;
    Framework::Lerp ropeLength_;
    bool hasFlown_ = false;   // it has moved in this life
    bool isRopeDown_ = false; // or on its way
};

} // namespace Olvex::Game
