// The walking war machine.
#pragma once

#include "framework/core/values/Smoothing.h"
#include "game/battle/ai/vehicles/DroppedMachine.h"

namespace Engine {
class NavigationAgent;
}
namespace Olvex::Framework::Weapons {
class WeaponDirector;
}

namespace Olvex::Game {

class ShooterRobotAnimatorManager;
class ShooterRobotInput;

// The robot sweeps the minigun over a commander, even while it walks from one open cover to the next. Its ability is
// the chance to fire rockets after a burst.
class ShooterRobot : public DroppedMachine {
public:
    static constexpr float MaxYCover = 0.5f; // metres; it lands only on lower ground

    // Ranges by how smart it is. The comments say which end the smartest robot has.
    Framework::MinMax fireTime{1, 2};           // seconds of a burst: the longest
    Framework::MinMax fireInterval{1, 3};       // seconds between two: the shortest
    Framework::MinMax rotationSmooting{10, 15}; // degrees a second: the slowest

    Framework::MinMax coverInterval{5, 10}; // seconds for which it stays in a cover
    float coverThreshold = 0.1f;            // metres from its cover within which it has arrived
    Engine::Ref<Framework::Weapons::Weapon> minigun;
    Engine::Ref<Framework::Weapons::Weapon> launcher; // fired by an event of its clip
    Engine::Ref<Framework::Weapons::WeaponDirector> minigunDirector;

    UnitNames unitId() const override { return UnitNames::ShooterRobot; }
    bool isAboutFiring() const override;
    Engine::Vector3 velocity() const override;
    void StopBattle() override;

    ShooterRobotInput& input() const;
    void FireRocket();

    // ---- For its tree ----

    virtual Result SelectTarget() { return Choose(RandomCommanderOrUnit()); }
    virtual Result Fire(bool begin);
    virtual Result WaitFireInterval(Framework::AI::Action& sender, bool begin);
    virtual Result WaitIfFire();
    virtual bool CheckRocketFire();
    virtual Result RocketFire();
    virtual bool CheckChangeCover();
    virtual Result SelectCover(); // returns Running until it has its first cover
    virtual Result WaitReachCover(bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override { AimAtBestPoint(); }
    void Operate() override;
    void PullTriggers() override;
    void ReleaseTriggers() override;
    Engine::Routine Unfold() override;
    void EnableDirectors(bool on) override;

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    Cover* FindFirstCover() const;
    Cover* FindNextCover() const;
    float distanceToCover() const; // 0 without one

    void AimGuns();
    void TurnBody();
    void FollowCover();
    void ShowWalk();
    void FollowRocketOrder();
    void Halt();

    Engine::Ref<ShooterRobotAnimatorManager> animator_;
    Engine::Ref<Engine::NavigationAgent> agent_; // enabled only while it stands alive on the ground
    Framework::LinearSmoothingAngle angle_;
    Framework::TimeWatch changeCoverWatch_;
    Framework::TimeWatch fireRocketWatch_;
};

} // namespace Olvex::Game
