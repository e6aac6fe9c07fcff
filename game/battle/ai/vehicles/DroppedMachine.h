// The base class of machines that drop from the sky onto a cover: the turrets and the robot.
#pragma once

#include "engine/objects/RoutineId.h"
#include "framework/core/values/Lerp.h"
#include "game/battle/ai/ArmedMachine.h"

namespace Olvex::Game {

class GroundInput;
class SoundList;

// On both devices the machine falls, lands and unfolds as the cover and the destination of its input say. It can fight
// only when it is equipped after that.
class DroppedMachine : public ArmedMachine<UnitActor> {
public:
    Engine::Ref<Engine::Object> dust; // a template, or none

    UnitFightMode fightMode() const override { return UnitFightMode::Mechanical; }

    bool isEquipped() const { return stage_ == Stage::Equipped; }
    GroundInput& input() const;
    Cover* currentCover() const; // the one that it holds, or none
    virtual void setCurrentCover(Cover* cover);

    virtual Result GoToGround() { return isEquipped() ? Result::Success : Result::Running; } // for trees

protected:
    virtual Engine::Routine Unfold() = 0;      // begins when it stands on the ground
    virtual void EnableDirectors(bool on) = 0; // the components that turn its guns

    void FollowDescent();
    Result RequestFirstCover(Cover* cover); // returns Running without a cover, so that the next pass searches again

    void GetReferences() override;
    void HookEvents() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;
    void Destroyed() override;

private:
    enum class Stage : uint8_t { New, Falling, Unfolding, Equipped, Gone };

    void HandleDestinationChanged();
    Engine::Routine GroundAndEquipC();
    void TouchDown();
    void Leave();

    Stage stage_ = Stage::Gone;
    Engine::RoutineId landing_;
    Framework::Lerp positionY_;
    Engine::Ref<Cover> currentCover_;
    Engine::Ref<SoundList> soundList_;
};

} // namespace Olvex::Game
