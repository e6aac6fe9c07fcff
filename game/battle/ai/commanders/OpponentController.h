// The commander of the other side. Unless another player leads him, the computer does.
#pragma once

#include "framework/gameplay/ai/Behavior.h"
#include "game/battle/ai/commanders/OpponentDangers.h"
#include "game/battle/ai/commanders/OpponentFire.h"
#include "game/battle/ai/commanders/OpponentStrategy.h"
#include "game/battle/ai/commanders/OpponentTargets.h"
#include "game/battle/ai/commanders/OpponentWeapons.h"
#include "game/battle/ai/commanders/SmartCommander.h"

namespace Olvex::Framework::AI {
class Action;
}

namespace Olvex::Game {

// Like a player, the commander only gives orders to his WalkerInput. OpponentBTree has the order in which he decides,
// and each of his fields decides one thing for him, seeing him only as a SmartCommander. In a battle between friends he
// decides nothing: the other device's messages lead him. Needs an OpponentSensor on the same object.
class OpponentController : public SmartCommander {
public:
    using Result = Framework::AI::BehaviorResult;
    using StrategyType = OpponentStrategy::StrategyType;
    using CoverTravelMode = OpponentStrategy::CoverTravelMode;

    ActorType actorType() const override { return ActorType::Enemy; }
    const UserData& data() const override;
    Cover* startCover() const override;
    virtual float healthModifier() const { return 1; }

    StrategyType strategy() const { return strategy_.type(); }
    CoverTravelMode coverTravelMode() const { return strategy_.travelMode(); }

    // ---- For his tree ----

    virtual Result ThinkStrategy(); // always fails, so that the tree goes on to its next node

    virtual bool NeedChangeCover() { return dangers_.MustLeave(fire_, coverTravelMode()); }
    virtual bool NeedGetCover() { return !fire_.isThrowing() && dangers_.MustDuck(fire_, coverTravelMode()); }
    virtual Result SelectCover();
    virtual Result WaitUntileCoverChanged();
    virtual Result StayInCover() { return Result::Success; }

    virtual bool NoAmmo() const;
    virtual bool NeedReload() const;
    virtual Result ReloadWeapon(bool begin);
    virtual Result SelectWeapon(bool begin);

    virtual Result SelectTarget(bool begin);

    virtual bool NeedFireTarget() const;
    virtual Result LookTargetInCover(Framework::AI::Action& sender, bool begin);
    virtual Result AimUp(bool begin) { return Aim(true, begin); }
    virtual Result Fire(bool begin);
    virtual Result AimDown(bool begin) { return Aim(false, begin); }

    void Started() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void HookEvents() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleHit(Framework::EventManager::Sender sender, Framework::HitEventArgs& hit) override;

    virtual void FillHealth();

private:
    Result Aim(bool up, bool begin);
    bool IsHitWhileFire();
    void OnBoxAnnounced(bool player) { targets_.AnnounceBox(player); }

    OpponentStrategy strategy_{*this};
    OpponentTargets targets_{*this};
    OpponentWeapons weapons_{*this};
    OpponentFire fire_{*this};
    OpponentDangers dangers_{*this};
};

} // namespace Olvex::Game
